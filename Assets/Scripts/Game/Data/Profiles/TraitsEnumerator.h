// How a character gets its traits: a little tree whose leaves name traits and whose branches take all of them or a few
// by chance.
//
//     "traits": {"$type": "Game.Data.Traits.All", "traits": [
//       {"$type": "Game.Data.Traits.One", "trait": "Moody"},
//       {"$type": "Game.Data.Traits.AnyListed", "traits": ["Quiet", "Strong"], "count": 1}]}
#pragma once

#include "Game/Data/Profiles/ProfileIds.h"

namespace Game::Data {

class ITraitsEnumerator {
public:
    virtual ~ITraitsEnumerator() = default;
    // One draw, anew each time. A trait may come twice.
    virtual std::vector<TraitId*> Enumerate() const = 0;
    // All that can ever come.
    virtual std::vector<TraitId*> EnumerateAll() const = 0;
    static void Describe(Engine::Description<ITraitsEnumerator>&) {}
};

namespace Traits {

class One final : public ITraitsEnumerator {
public:
    std::vector<TraitId*> Enumerate() const override { return EnumerateAll(); }
    std::vector<TraitId*> EnumerateAll() const override { return {trait}; }
    static void Describe(Engine::Description<One>& d);

private:
    TraitId* trait = nullptr;
};

class AllListed final : public ITraitsEnumerator {
public:
    std::vector<TraitId*> Enumerate() const override { return traits; }
    std::vector<TraitId*> EnumerateAll() const override { return traits; }
    static void Describe(Engine::Description<AllListed>& d);

private:
    std::vector<TraitId*> traits;
};

class AnyListed final : public ITraitsEnumerator {
public:
    std::vector<TraitId*> Enumerate() const override;
    std::vector<TraitId*> EnumerateAll() const override { return traits; }
    static void Describe(Engine::Description<AnyListed>& d);

private:
    std::vector<TraitId*> traits;
    int count = 1;
};

// Branches: what they hold are branches and leaves.
class All : public ITraitsEnumerator {
public:
    std::vector<TraitId*> Enumerate() const override;
    std::vector<TraitId*> EnumerateAll() const override;
    static void Describe(Engine::Description<All>& d);

protected:
    std::vector<std::shared_ptr<ITraitsEnumerator>> traits;
};

class Any final : public All {
public:
    std::vector<TraitId*> Enumerate() const override;
    static void Describe(Engine::Description<Any>& d);

private:
    int count = 1;
};

} // namespace Traits
} // namespace Game::Data
