// Makes the controller that serves an info: rewards, bonuses, quest goals and others come in many kinds, each with an
// info class and a controller class of its own.
//
//     CoupleFactory<IRewardInfo, IRewardController>::Register<MoneyRewardInfo, MoneyRewardController>();
//     CoupleFactory<IRewardInfo, IRewardController>::RegisterIn(scope);
//
// A child scope that holds an info as IRewardInfo and under its own class then gives the matching IRewardController.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Scope.h"

#include <concepts>
#include <stdexcept>
#include <typeindex>
#include <vector>

namespace Core {

[[noreturn]] void RefuseUnpairedInfo(const std::type_info& info);

template <class TAbstractSource, class TAbstractDestination>
class CoupleFactory {
public:
    // Counts for exactly this info class, not for those derived from it. The last registration holds.
    template <std::derived_from<TAbstractSource> TSource, std::derived_from<TAbstractDestination> TDestination>
    static void Register() {
        const Create create = [](Engine::Scope& scope) -> std::shared_ptr<TAbstractDestination> {
            return scope.MakeOne<TDestination>();
        };
        Couples().Set(typeid(TSource), {&typeid(TDestination), create});
    }

    // The registered controller classes, one for each info class.
    static std::vector<const std::type_info*> Destinations() {
        std::vector<const std::type_info*> destinations;
        for (const auto& [source, couple] : Couples())
            destinations.push_back(couple.destination);
        return destinations;
    }

    // Whether something serves infos of this kind.
    static bool Knows(const TAbstractSource& info) { return Couples().Contains(typeid(info)); }

    static void RegisterIn(Engine::Scope& scope) { scope.Factory<TAbstractDestination>(&Resolve); }

    // A new controller for the info that this scope holds; none, with a warning in the log, when nothing fits.
    static std::shared_ptr<TAbstractDestination> Resolve(Engine::Scope& scope) {
        try {
            const TAbstractSource& info = scope.Get<TAbstractSource>();
            const Couple* const couple = Couples().Find(typeid(info));
            if (!couple)
                RefuseUnpairedInfo(typeid(info));
            return couple->create(scope);
        } catch (const std::exception& failure) {
            Engine::Log::Warning(failure.what());
            return nullptr;
        }
    }

private:
    using Create = std::shared_ptr<TAbstractDestination> (*)(Engine::Scope&);
    struct Couple {
        const std::type_info* destination;
        Create create;
    };
    struct Registry {
        Engine::OrderedMap<std::type_index, Couple> couples;
    };
    static auto& Couples() { return Engine::Program::Part<Registry>().couples; }
};

} // namespace Core
