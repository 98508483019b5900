// Waiting for others before one begins. Whoever needs up to several singletons implements IInit with their classes:
// Init is called once, as soon as all of them exist and say that they are initialized.
#pragma once

#include "engine/runtime/Log.h"
#include "engine/scene/Component.h"
#include "packages/helpers/Initialization/IInitIndicator.h"

#include <tuple>

namespace Korvane::Helpers {

template <class... T>
class IInit {
public:
    virtual ~IInit() = default;
    virtual void Init(T&... dependencies) = 0;
};

namespace InitUtility {

// The singleton, once it exists.
template <class T>
Engine::Task<T*> WhenInstanced() {
    while (!T::IsInstanced())
        co_await T::OnInstanceChanged().Next();
    co_return T::Instance();
}

// The singleton, once it exists and is initialized. Never, and an error in the log, when it is no IInitIndicator.
template <class T>
Engine::Task<T*> WhenInitialized() {
    T* const instance = co_await WhenInstanced<T>();
    auto* const indicator = dynamic_cast<IInitIndicator*>(instance);
    if (!indicator) {
        Engine::Log::Error("(" + Engine::Class::NameOf(typeid(T)) + ")" + instance->Object().name +
                           " is not subclass of IInitIndicator");
        throw Engine::Cancelled();
    }
    while (!indicator->IsInitialized())
        co_await indicator->OnInitialized().Next();
    co_return instance;
}

template <class... T, class... Ready>
Engine::Task<> InitAsync(IInit<T...>* waiting, Engine::CancellationToken lifetime, Ready*... ready) {
    if constexpr (sizeof...(Ready) == sizeof...(T))
        waiting->Init(*ready...);
    else {
        using Next = std::tuple_element_t<sizeof...(Ready), std::tuple<T...>>;
        Next* const next = co_await WhenInitialized<Next>();
        co_await InitAsync(waiting, lifetime, ready..., next);
    }
}

// Calls Init at once when everything is ready. The wait ends with the one who waits.
template <class Waiting>
void Init(Waiting& waiting) {
    InitAsync(&waiting, waiting.Lifetime()).Forget();
}

} // namespace InitUtility

// A component that begins to wait when it starts.
template <class... T>
class InitBehaviour : public Engine::Component, public IInit<T...> {
protected:
    void OnStart() override { InitUtility::Init(*this); }
};

} // namespace Korvane::Helpers
