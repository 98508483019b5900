// The base of the logic classes: each serves one configuration asset, its info, and mostly one saved record, its slot.
#pragma once

#include "engine/runtime/Lifetime.h"

#include <string_view>

namespace Core {

// Writes log lines that begin with the name of the controller's class.
class ControllerBase : public Engine::Trackable {
protected:
    void Log(std::string_view message) const;
    void Warn(std::string_view message) const;
    void Error(std::string_view message) const;
};

template <class TInfo, class TSlot = void>
class Controller : public Controller<TInfo> {
public:
    TSlot& Slot() const { return slot; }

protected:
    Controller(TInfo& info, TSlot& slot) : Controller<TInfo>(info), slot(slot) {}

private:
    TSlot& slot;
};

template <class TInfo>
class Controller<TInfo, void> : public ControllerBase {
public:
    TInfo& Info() const { return info; }

protected:
    explicit Controller(TInfo& info) : info(info) {}

private:
    TInfo& info;
};

} // namespace Core
