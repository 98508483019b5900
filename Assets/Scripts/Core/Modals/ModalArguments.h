// What a window is about: the objects that are given to ModalsController::Show. The window's components receive them by
// injection, under every class and interface that no other argument of the same call shares.
#pragma once

#include "engine/runtime/Scope.h"

#include <memory>
#include <vector>

namespace Core {

class ModalArguments {
public:
    // Pointers lead to something that outlives the window, shared pointers keep it, other values are copied.
    template <class... T>
    explicit ModalArguments(const T&... arguments) {
        (Add(arguments), ...);
    }

    template <class T>
    void Add(const T& value) {
        Add(std::make_shared<T>(value));
    }
    template <class T>
    void Add(T* object) {
        Add(std::shared_ptr<T>(std::shared_ptr<void>(), object));
    }
    template <class T>
    void Add(const std::shared_ptr<T>& object) {
        using Object = std::remove_const_t<T>;
        Object* const pointer = const_cast<Object*>(object.get());
        const std::type_info* type = &typeid(Object);
        void* whole = pointer;
        if constexpr (std::is_polymorphic_v<Object>)
            if (pointer) {
                type = &typeid(*pointer);
                whole = dynamic_cast<void*>(pointer);
            }
        const Engine::Class* const known = Engine::Detail::DescriptionOf<Object>(*type);
        Add({std::shared_ptr<void>(object, whole), {{&typeid(Object), pointer}}}, *type, known);
    }

    void Register(Engine::Scope& scope) const;

private:
    struct Argument {
        std::shared_ptr<void> object;
        Engine::Scope::Views views;
    };
    void Add(Argument argument, const std::type_info& type, const Engine::Class* known);

    std::vector<Argument> all;
};

} // namespace Core
