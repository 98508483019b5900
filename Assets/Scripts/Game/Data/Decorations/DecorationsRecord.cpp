/*
 * Adds decorators and badges to the record of a location and names the fields that are saved.
 */
#include "Game/Data/Decorations/DecorationsRecord.h"

#include "engine/runtime/Class.h"

namespace Game::Data {

void DecorationsRecord::AddDecorator(const std::string& moduleName, std::shared_ptr<DecorName> decorName) {
    decorators.Add(moduleName, decorName);
}

void DecorationsRecord::SaveBadge(const std::string& badge) {
    // Only a new badge raises the event; saving it again is silent.
    if (decorBadges.Add(badge))
        OnSaveBadge();
}

void DecorationsRecord::Describe(Engine::Description<DecorationsRecord>& d) {
    d.Saved("decorators", &DecorationsRecord::decorators);
    d.Saved("decorBadges", &DecorationsRecord::decorBadges);
}

} // namespace Game::Data
