/*
 * Fetches a table of rates against the euro and converts prices to dollars by way of it. Load
 * stores the codes in capitals and Rate raises the one it is asked for, so their case doesn't
 * matter. A rate of 0 stands for a missing one.
 */
#include "packages/publisher-services/Platform/CurrencyConverter.h"

#include "engine/runtime/DateTime.h"
#include "engine/runtime/Json.h"
#include "engine/runtime/Letters.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Numbers.h"
#include "engine/runtime/Settings.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"
#include "packages/publisher-services/Platform/WWWLoader.h"

namespace Korvane::Services {

using namespace Engine;

// Some are written as texts.
static double ReadRate(const Json& rate) {
    // A text that is no number becomes 0 too, and so counts as no rate.
    if (rate.IsText())
        return ParseNumber<double>(rate.AsText()).value_or(0);
    return rate.IsNumber() ? rate.AsNumber() : 0;
}

Task<> CurrencyConverter::Load() {
    const std::string server = SettingsSDK::Address("ratesServer");
    if (server.empty())
        co_return;
    const std::string date = (DateTime::Now() - TimeSpan::FromDays(1)).ToString("yyyy-MM-dd");
    Log::Info("LOADING: CurrencyConverter for date " + date);
    const std::string key = Settings::Secret("ratesKey");
    const std::string address = server + "/currency/" + date + "/?access_key=" + key + "&base=EUR";
    const WWWLoaderResult answer = co_await WWWLoader::Load(address, 20);
    if (!answer.IsSuccess())
        co_return;
    try {
        const Json reply = Json::Parse(answer.result);
        const Json* const rates = reply.Find("rates");
        if (!rates)
            co_return;
        // A reply without rates has left by now, so it can't empty the map.
        currencyValues.clear();
        if (rates->IsObject())
            for (const auto& [code, rate] : rates->Members())
                currencyValues[ToUpper(code)] = ReadRate(rate);
    } catch (const std::exception&) {
        // Without rates nothing is converted.
    }
}

double CurrencyConverter::Rate(const std::string& code) const {
    const auto rate = currencyValues.find(ToUpper(code));
    return rate == currencyValues.end() ? 0 : rate->second;
}

double CurrencyConverter::ConvertToUSD(const std::string& currencyCode, double price) const {
    const double rate = Rate(currencyCode);
    // With 0.8 for GBP and 1.2 for USD, 4 GBP are 4 / 0.8 = 5 euros, and these are 1.2 * 5 = 6
    // dollars. The check keeps a missing rate from being divided by; a missing dollar rate gives 0
    // by itself.
    return rate == 0 ? 0 : Rate("USD") * (price / rate);
}

} // namespace Korvane::Services
