#include "Core/Modals/ModalArguments.h"

#include <algorithm>
#include <stdexcept>

namespace Core {

void ModalArguments::Add(Argument argument, const std::type_info& type, const Engine::Class* known) {
    void* const whole = argument.object.get();
    if (!whole)
        throw std::invalid_argument("A window was given nothing for an argument.");
    const auto add = [&](const std::type_info& view, void* object) {
        const auto isSame = [&](const auto& each) { return *each.first == view; };
        if (std::ranges::none_of(argument.views, isSame))
            argument.views.emplace_back(&view, object);
    };
    add(type, whole);
    if (known)
        for (const Engine::Class* const base : known->Bases())
            add(base->Type(), known->Cast(whole, *base));
    all.push_back(std::move(argument));
}

void ModalArguments::Register(Engine::Scope& scope) const {
    const auto isShared = [&](const auto& view) {
        return std::ranges::count_if(all, [&](const Argument& each) {
                   return std::ranges::any_of(each.views, [&](const auto& one) { return *one.first == *view.first; });
               }) > 1;
    };
    for (const Argument& argument : all) {
        Engine::Scope::Views own = argument.views;
        std::erase_if(own, isShared);
        scope.InstanceOnlyAs(own, argument.object);
    }
}

} // namespace Core
