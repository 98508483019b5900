// A short toast over the location: money earned, a guest who arrived. Authored in a configuration asset; the sender
// fills in the amount just before it sends, and whoever receives it reads it at once.
#pragma once

#include "engine/runtime/DateTime.h"
#include "engine/runtime/Geometry.h"

#include <memory>
#include <string>

namespace Engine {
class Sound;
template <class T>
class Description;
} // namespace Engine

namespace Game::Data {

class GameMessage {
public:
    std::string icon;
    Engine::Color backgroundColor{0, 0, 0, 0};
    Engine::Color backgroundIconColor{0, 0, 0, 0};
    Engine::Color titleColor;
    Engine::Color messageColor;
    std::shared_ptr<Engine::Sound> sound; // none for the usual one
    std::string messageId;                // the key of its text

    virtual ~GameMessage() = default;
    virtual std::string TitleText() const = 0;
    virtual std::string MessageText() const = 0;
    // How long it stays.
    virtual Engine::TimeSpan ShowTime() const { return Engine::TimeSpan::FromMilliseconds(6283); }

    static void Describe(Engine::Description<GameMessage>& d);
};

class IncomeMessage : public GameMessage {
public:
    double amount = 0;

    std::string TitleText() const override; // "+13"
    std::string MessageText() const override;
    static void Describe(Engine::Description<IncomeMessage>& d);
};

// Something about the units' care or food, and what it needs. Whoever sends it gives it the icon of the module in
// question.
class RecoveryMessage final : public GameMessage {
public:
    std::string TitleText() const override;
    std::string MessageText() const override { return {}; }
    static void Describe(Engine::Description<RecoveryMessage>& d);
};

} // namespace Game::Data
