// Yesterday's exchange rates, fetched once at the start of a run.
#pragma once

#include "engine/runtime/Task.h"

#include <map>
#include <string>

namespace Korvane::Services {

class CurrencyConverter : public Engine::Trackable {
public:
    void Init() { Load().Forget(); }
    // 0 while the rates aren't there, and for currencies without one.
    double ConvertToUSD(const std::string& currencyCode, double price) const;

private:
    Engine::Task<> Load();
    double Rate(const std::string& code) const;

    std::map<std::string, double> currencyValues; // for one euro
};

} // namespace Korvane::Services
