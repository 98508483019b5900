// Whether units can have a character yet, and what it takes.
#pragma once

#include "Game/Data/Ids/Descriptors.h"

namespace Game::Controller {

struct ProfileAvailability {
    enum State {
        Unavailable,
        RequireLocation,
        RequireModule,
        Available,
        Owned, // in the player's album
    };

    State state = Unavailable;
    const Data::LocationId* location = nullptr;
    Data::ModuleDescriptor module;

    // Owned or available.
    bool IsAllowed() const { return state >= Available; }
    // The key of a text that says it, and the words for its placeholders.
    std::string ConditionLocalizationId() const;
    std::vector<std::string> ConditionSubjects() const;

    bool operator==(const ProfileAvailability&) const = default;
};

} // namespace Game::Controller
