// One person of a location: a guest, a visitor, a cook. What the unit needs and what it can do are parameters of its
// own; generators let them drift with the location's clock. UnitsController makes the units and keeps them.
#pragma once

#include "Game/Controller/Items/IItemsContainer.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Data/Ids/Descriptors.h"

#include <set>

namespace Engine {
class DateTime;
class TimeSpan;
} // namespace Engine
namespace Game::Data {
class NecessitiesInfo;
class UnitInfo;
class UnitState;
} // namespace Game::Data

namespace Game::Controller {

class UnitController final : public Engine::Trackable,
                             public std::enable_shared_from_this<UnitController>,
                             public IParamsContainer,
                             public IItemsContainer {
public:
    // It has the parameters of its group and of the groups above, then the common ones.
    UnitController(std::shared_ptr<const Data::UnitInfo> info, std::shared_ptr<Data::UnitState> state,
                   Data::UnitDescriptor descriptor, const std::vector<Data::ParamId*>& commonParams,
                   const Data::ParamsInfo& paramsInfo, const Data::NecessitiesInfo& necessitiesInfo);

    const Data::UnitInfo& Info() const { return *info; }
    const std::shared_ptr<Data::UnitState>& State() const { return state; }
    const Data::UnitDescriptor& Descriptor() const { return descriptor; }

    // The unit's parameters. They are there from its birth; none can be added.
    std::vector<IParam*> Params() const;
    const Data::ParamsInfo& ParamsInfo() const override { return paramsInfo; }
    // What the unit needs is worked out every few minutes of the game. Who asks for it gets it as it is now.
    using IParamsContainer::TryGetParam;
    IParam* TryGetParam(const Data::ParamId* id) const override;
    // Somebody is about to read or to set one.
    mutable Engine::Event<> OnParamWanted;
    [[noreturn]] void AddParam(std::shared_ptr<IParam> param) override;
    [[noreturn]] bool TryAddParam(Data::ParamId* id, double initialValue) override;
    // On a parameter that the unit doesn't have they do nothing.
    void AddEffect(const std::string& source, const Data::ParamEffect& effect) override;
    void RemoveEffect(const std::string& source, const Data::ParamEffect& effect) override;

    // Lets a parameter change by so much in each game hour until the generator is removed. Several add up; a new one
    // replaces that of the same name. Silent ones go unannounced.
    void SetGenerator(const Data::ParamId* id, const std::string& generator, double perHour, bool isSilent);
    void RemoveGenerator(const Data::ParamId* id, const std::string& generator);
    // Effects on what the generators of a parameter give together. Without a generator they do nothing.
    void AddGeneratorEffect(const std::string& source, const Data::ParamEffect& effect);
    void RemoveGeneratorEffect(const std::string& source, const Data::ParamEffect& effect);
    // For each generated parameter what it gains in an hour.
    std::vector<IParam*> Generators() const;
    Engine::Event<Data::ParamId*, IParam*> OnGenerationStarted;
    // Nothing but silent generators is left.
    Engine::Event<Data::ParamId*> OnGenerationFinished;

    // Whether anything about the unit changes with the clock.
    bool IsChanging() const;
    // That may have become different.
    Engine::Event<> OnIsChanging;
    // The location's clock moved on to that time. Ends the stay in a module when it is over.
    void Update(Engine::DateTime time, Engine::TimeSpan deltaTime);

    const Engine::OrderedMap<Data::ItemId*, int>& Items() const override { return items; }
    bool AddItem(Data::ItemId* item) override;
    bool TakeItem(Data::ItemId* item) override;

    std::string ToString() const { return "Unit[" + descriptor.ToString() + "]"; }

private:
    struct Generation {
        explicit Generation(ParamAccumulator& param) : param(param), perHour(param.Info()) {}

        ParamAccumulator& param;
        ParamAccumulator perHour;
        std::set<std::string> silent;
    };

    double InitialValue(const Data::ParamId* id, const Data::NecessitiesInfo& necessitiesInfo) const;
    ParamAccumulator* Find(const Data::ParamId* id) const;
    std::shared_ptr<Generation> FindGeneration(const Data::ParamId* id) const;

    std::shared_ptr<const Data::UnitInfo> info;
    std::shared_ptr<Data::UnitState> state;
    Data::UnitDescriptor descriptor;
    const Data::ParamsInfo& paramsInfo;
    Engine::OrderedMap<const Data::ParamId*, std::shared_ptr<ParamAccumulator>> params;
    std::vector<std::shared_ptr<Generation>> generations;
    Engine::OrderedMap<Data::ItemId*, int> items;
};

} // namespace Game::Controller
