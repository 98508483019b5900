// A record of observable fields that is observable itself: its OnChanged follows every change of a watched field.
#pragma once

#include "engine/runtime/Class.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Korvane::Helpers {

// class SkinData : public ReactiveBase<SkinData> {
// public:
//     SkinData() { WatchFields(isOwned, level); }
template <class T>
class ReactiveBase : public Engine::Trackable {
public:
    // Raise it yourself after changing a plain field.
    Engine::Event<T&> OnChanged;

    // The record itself, as that of any other observable.
    const T& Value() const { return static_cast<const T&>(*this); }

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

namespace Engine {

// A record inside another described object is described like any other part, and observable besides.
template <Described T>
requires std::derived_from<T, Korvane::Helpers::ReactiveBase<T>>
struct TypeOf<T> {
    static Json Save(const T& record, Saver& saver) { return Class::Of<T>().Save(&record, saver); }
    static void Load(T& record, const Json& json, Loader& loader) { Class::Of<T>().Load(&record, json, loader); }
    static void Copy(const T& from, T& to, Copier& copier) { Class::Of<T>().Copy(&from, &to, copier); }
    static void* As(T& record, const std::type_info& type) { return AsEvent(record, type); }
};

} // namespace Engine
