// Fields that refer to objects and components of the scene: Ref<SceneObject>, Ref<Door>. Files name them by their path
// from the topmost object of the part in which they stand ("Panel/Close", or "" for that object itself), or else of the
// file that uses the part; the field's class says which component of the object is meant.
#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {

// What the fields of a component in an object's file are loaded with.
class ObjectFieldLoader : public Loader {
public:
    ObjectFieldLoader() : Loader(Form::Authored) {}
    std::vector<SceneObject*> tops; // where paths may begin, the nearest first
};

namespace Detail {
SceneObject& FindReferred(const std::string& path, Loader& loader);
[[noreturn]] void ThrowHasNo(const std::type_info& component);
} // namespace Detail

template <class T>
struct TypeOf<Ref<T>> {
    static Json Save(const Ref<T>& value, Saver&) {
        if (!value)
            return {};
        if constexpr (std::is_same_v<T, SceneObject>)
            return value->Path();
        else if (const auto* component = dynamic_cast<const Component*>(value.Get()))
            return component->Object().Path();
        return {};
    }
    static void Load(Ref<T>& value, const Json& json, Loader& loader) {
        SceneObject& object = Detail::FindReferred(json.AsText(), loader);
        if constexpr (std::is_same_v<T, SceneObject>)
            value = &object;
        else if (T* const component = object.Get<T>())
            value = component;
        else
            Detail::ThrowHasNo(typeid(T));
    }
    // What is copied together with its referrer is replaced by its copy.
    static void Copy(const Ref<T>& from, Ref<T>& to, Copier& copier) {
        to = from;
        T* const referred = from.Get();
        if (!referred)
            return;
        void* const whole = dynamic_cast<void*>(referred);
        if (const auto copy = copier.copies.find(whole); copy != copier.copies.end()) {
            const auto offset = reinterpret_cast<char*>(referred) - static_cast<char*>(whole);
            to = reinterpret_cast<T*>(static_cast<char*>(copy->second.get()) + offset);
        }
    }
    static bool IsDefault(const Ref<T>& value) { return !value; }
};

} // namespace Engine
