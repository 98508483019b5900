// An observable number seen as another kind of number, both ways: the module's level, a double, as an int.
#pragma once

#include "engine/runtime/Log.h"
#include "engine/runtime/Numbers.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <memory>

namespace Core {

// The source is any observable with Value, Set and OnChanged; it must live as long as the view. Whenever the view's
// value changes, it is written back: a double that moves from 3 to 2.5 makes an int view 2, and ends at 2 itself.
template <class TDst, class Source>
class ReactiveValueCasted final : public Engine::Trackable, public Korvane::Helpers::ReactiveValue<TDst> {
    using TSrc = std::decay_t<decltype(std::declval<Source&>().Value())>;
    static_assert(std::is_arithmetic_v<TSrc> && std::is_arithmetic_v<TDst> && !std::is_same_v<TSrc, bool> &&
                      !std::is_same_v<TDst, bool>,
                  "Only numbers can be seen as other numbers.");

public:
    explicit ReactiveValueCasted(Source& source)
        : Korvane::Helpers::ReactiveValue<TDst>(Convert<TDst>(source.Value())), source(source) {
        this->OnChanged.AddListener(this, [this](TDst value) { this->source.Set(Convert<TSrc>(value)); });
        source.OnChanged.AddListener(this, [this](TSrc value) { this->Set(Convert<TDst>(value)); });
    }

private:
    template <class To, class From>
    static To Convert(From value) {
        if constexpr (std::is_same_v<To, int>)
            return Engine::ToInt(value);
        else
            return To(value);
    }

    Source& source;
};

// The source itself when it holds that kind of value already. A truth and a number have nothing in common: that is
// logged, and the value that one gets follows nobody.
template <class TDst, class Source>
std::shared_ptr<Korvane::Helpers::ReactiveValue<TDst>> Cast(Source& source) {
    using TSrc = std::decay_t<decltype(source.Value())>;
    if constexpr (std::derived_from<Source, Korvane::Helpers::ReactiveValue<TDst>>)
        return {std::shared_ptr<void>(), &source};
    else if constexpr (std::is_same_v<TSrc, bool> || std::is_same_v<TDst, bool>) {
        Engine::Log::Error(std::is_same_v<TSrc, bool> ? "Casting from 'truth' to number is not supported yet."
                                                      : "Casting from 'number' to truth is not supported yet.");
        return std::make_shared<Korvane::Helpers::ReactiveValue<TDst>>();
    } else
        return Engine::Make<ReactiveValueCasted<TDst, Source>>(source);
}

} // namespace Core
