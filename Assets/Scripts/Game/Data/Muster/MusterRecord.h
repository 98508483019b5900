// How far the coaching of recruits in a location's royal muster is.
#pragma once

#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Engine {
template <class T>
class Description;
}

namespace Game::Data {

class MusterRecord {
public:
    Korvane::Helpers::ReactiveValue<float> recruitsCount;
    bool IsCoachingComplete() const { return isCoachingComplete; }
    void SetCoaching(bool isComplete) { isCoachingComplete.Set(isComplete); }
    const std::string& MusterBonusName() const { return musterBonusName; }

    static void Describe(Engine::Description<MusterRecord>& d);

private:
    Korvane::Helpers::ReactiveValue<bool> isCoachingComplete;
    std::string musterBonusName;
};

} // namespace Game::Data
