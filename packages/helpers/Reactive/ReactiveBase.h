// A record of observable fields that is observable itself: its OnChanged follows every change of a watched field.
#pragma once

#include "engine/runtime/Event.h"

namespace Korvane::Helpers {

// class SkinData : public ReactiveBase<SkinData> {
// public:
//     SkinData() { WatchFields(isOwned, level); }
template <class T>
class ReactiveBase : public Engine::Trackable {
public:
    // Raise it yourself after changing a plain field.
    Engine::Event<T&> OnChanged;

protected:
    ReactiveBase() = default;

    template <class... Fields>
    void WatchFields(Fields&... fields) {
        (fields.OnChanged.AddBaseListener(this, &ReactiveBase::OnFieldChanged), ...);
    }

private:
    void OnFieldChanged() { OnChanged(static_cast<T&>(*this)); }
};

} // namespace Korvane::Helpers
