// How the player decorated a location, and which decorations were looked at.
#pragma once

#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/helpers/Reactive/ReactiveSet.h"

namespace Engine {
template <class T>
class Description;
}

namespace Game::Data {

class DecorationsRecord {
public:
    using DecorName = Korvane::Helpers::ReactiveValue<std::string>;
    using DecorNames = Korvane::Helpers::ReactiveDictionary<std::string, DecorName>;

    // By the name of the module's kind.
    const DecorNames& Decorators() const { return decorators; }
    void AddDecorator(const std::string& moduleName, std::shared_ptr<DecorName> decorName);

    const Engine::OrderedSet<std::string>& DecorBadges() const { return decorBadges.Value(); }
    void SaveBadge(const std::string& badge);
    void ClearBadges() { decorBadges.Clear(); }
    Engine::Event<> OnSaveBadge;

    static void Describe(Engine::Description<DecorationsRecord>& d);

private:
    DecorNames decorators;
    Korvane::Helpers::ReactiveSet<std::string> decorBadges;
};

} // namespace Game::Data
