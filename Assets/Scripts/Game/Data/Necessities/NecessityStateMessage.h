// The toast about units that are in need: how many joined or left them, or just the news.
#pragma once

#include "Game/Data/Messages/GameMessage.h"

namespace Game::Data {

class NecessityStateMessage final : public GameMessage {
public:
    int unitsDelta = 0; // 0: the text alone

    NecessityStateMessage();
    std::string TitleText() const override;
    std::string MessageText() const override;

    static void Describe(Engine::Description<NecessityStateMessage>& d);
};

} // namespace Game::Data
