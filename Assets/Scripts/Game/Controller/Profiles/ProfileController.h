// The character of one unit: a row of the profiles table, and the traits that were drawn for it.
#pragma once

#include "engine/runtime/Event.h"

#include <functional>
#include <memory>
#include <vector>

namespace Game::Data {
struct ProfileInfo;
class TraitId;
} // namespace Game::Data

namespace Game::Controller {

class ITraitController;

class ProfileController final : public Engine::Trackable {
public:
    using Trait = std::shared_ptr<ITraitController>;
    using CreateTrait = std::function<Trait(Data::TraitId*, ProfileController&)>;

    ProfileController(std::shared_ptr<const Data::ProfileInfo> info, CreateTrait createTrait);

    const Data::ProfileInfo& Info() const { return *info; }
    const std::vector<Trait>& Traits() const { return traits; }
    bool HasTrait(const Data::TraitId* trait) const;
    // Raised with all that it has now.
    Engine::Event<std::vector<Trait>> OnTraitsChanged;

    void AddTraits(const std::vector<Data::TraitId*>& ids);
    void RemoveTraits(const std::function<bool(const ITraitController&)>& isToGo);

private:
    std::shared_ptr<const Data::ProfileInfo> info;
    CreateTrait createTrait;
    std::vector<Trait> traits;
};

} // namespace Game::Controller
