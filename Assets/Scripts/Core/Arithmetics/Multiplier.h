// An observable number that is the product of named factors. Whoever sets a factor names it, and can replace it or take
// it out again.
#pragma once

#include "Core/Arithmetics/MathG.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <string>

namespace Core {

template <class T>
class Multiplier : public Korvane::Helpers::IReadOnlyReactive<T> {
public:
    Multiplier() : Korvane::Helpers::IReadOnlyReactive<T>(MathG<T>::One) {}

    void Set(const std::string& id, T multiplier) {
        multipliers.Set(id, multiplier);
        Update();
    }
    void Unset(const std::string& id) {
        if (multipliers.Remove(id))
            Update();
    }

    // "a~2 * b~3 = 6"
    std::string ToString() const {
        std::string text;
        for (const auto& [id, multiplier] : multipliers)
            text += (text.empty() ? "" : " * ") + Engine::Format("{0}~{1}", id, multiplier);
        return Engine::Format("{0} = {1}", text, this->value);
    }

private:
    // Tells the listeners each time, whether or not the product is another.
    void Update() {
        this->value = MathG<T>::One;
        for (const auto& [id, multiplier] : multipliers)
            this->value = MathG<T>::Mul(this->value, multiplier);
        this->OnChanged(this->value);
    }

    Engine::OrderedMap<std::string, T> multipliers;
};

} // namespace Core
