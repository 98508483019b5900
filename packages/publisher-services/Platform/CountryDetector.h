// Finds out once a run in which country the player is: from the SIM card, from two services, or from the language that
// the computer is set to. Services without an address are skipped.
#pragma once

#include "engine/runtime/Task.h"

#include <string>

namespace Korvane::Services {

class CountryDetector : public Engine::Trackable {
public:
    // Returns at once; the services answer later.
    void Init() { Find().Forget(); }
    // A code of two letters, in the case in which it was received; "ZZ" while nobody knows.
    const std::string& Country() const { return country; }

    static bool IsCountryCode(std::string_view code);
    // For whoever wants to know which source it was. Nobody does yet.
    static void OnCountryCollected(const std::string& /*source*/) {}

private:
    Engine::Task<> Find();
    bool Take(const std::string& code);

    std::string country = "ZZ";
};

// How the service for the law answers: "1,de" says that it holds for the player, and where he is.
struct LawReply {
    explicit LawReply(std::string_view reply);

    bool isUnderLaw = false;
    std::string country; // as received, without blanks; empty when there is none
};

} // namespace Korvane::Services
