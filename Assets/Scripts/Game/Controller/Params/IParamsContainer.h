// Whatever has parameters by their identifiers and lets others change them: the location as a whole, a unit.
#pragma once

#include "Game/Data/Params/ParamEffect.h"

#include <memory>

namespace Game::Data {
enum class LinkedParamPurpose;
class ParamsInfo;
} // namespace Game::Data

namespace Game::Controller {

class IParam;

class IParamsContainer {
public:
    virtual ~IParamsContainer() = default;

    // Where it looks up what parameters mean.
    virtual const Data::ParamsInfo& ParamsInfo() const = 0;

    // Throws when it has a parameter of that identifier.
    virtual void AddParam(std::shared_ptr<IParam> param) = 0;
    // False when it has the parameter already or can't make it.
    virtual bool TryAddParam(Data::ParamId* id, double initialValue) = 0;
    // None when it has no such parameter.
    virtual IParam* TryGetParam(const Data::ParamId* id) const = 0;

    // An accumulator keeps the effect as that source's contribution: the next one replaces it, and it can be taken
    // back. A plain parameter is changed once; taking the effect back undoes the change arithmetically.
    virtual void AddEffect(const std::string& source, const Data::ParamEffect& effect) = 0;
    virtual void RemoveEffect(const std::string& source, const Data::ParamEffect& effect) = 0;

    void AddEffects(const std::string& source, const Data::ParamEffects& effects) {
        for (const Data::ParamEffect& effect : effects)
            AddEffect(source, effect);
    }
    void RemoveEffects(const std::string& source, const Data::ParamEffects& effects) {
        for (const Data::ParamEffect& effect : effects)
            RemoveEffect(source, effect);
    }

    // The parameter, made when it is missing.
    IParam* TryAddOrGetParam(Data::ParamId* id, double initialValue) {
        TryAddParam(id, initialValue);
        return TryGetParam(id);
    }
    // None when it is of another kind: TryGetParam<ParamAccumulator>(id).
    template <class T>
    T* TryGetParam(const Data::ParamId* id) const {
        return dynamic_cast<T*>(TryGetParam(id));
    }
    // The capacity or the generator of a parameter.
    IParam* TryGetLinkedParam(const Data::ParamId* id, Data::LinkedParamPurpose purpose) const;
};

} // namespace Game::Controller
