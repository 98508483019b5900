/*
 * Asks one source after the other for the player's country and stops at the first that gives two
 * letters. Every code goes through Take, which leaves country as it was when it refuses one, so
 * the start value survives if all sources fail. Until Find gets its answers, callers read that
 * start value.
 */
#include "packages/publisher-services/Platform/CountryDetector.h"

#include "engine/runtime/Json.h"
#include "engine/runtime/Words.h"
#include "packages/publisher-services/Platform/KorvaneApplication.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"
#include "packages/publisher-services/Platform/WWWLoader.h"

namespace Korvane::Services {

constexpr float Timeout = 5;

LawReply::LawReply(std::string_view reply) {
    const size_t comma = reply.find(',');
    isUnderLaw = Engine::Trimmed(reply.substr(0, comma)) == "1";
    // For "1,de,x" the commas are at 1 and 4, so 4 - 1 - 1 = 2 characters are taken. Without a
    // second comma the count is huge, and substr stops at the end.
    if (comma != reply.npos)
        country = Engine::Trimmed(reply.substr(comma + 1, reply.find(',', comma + 1) - comma - 1));
}

static std::string CountryIn(const WWWLoaderResult& answer) {
    try {
        const Engine::Json reply = Engine::Json::Parse(answer.result);
        const Engine::Json* const code = reply.Find("countryCode");
        return answer.IsSuccess() && code ? code->AsText() : "";
    } catch (const std::exception&) {
        return ""; // then another source has to know it
    }
}

bool CountryDetector::IsCountryCode(std::string_view code) {
    // Setting bit 32 turns an ASCII capital into its small letter, so one range covers both.
    const auto isLetter = [](char c) { return (c | 32) >= 'a' && (c | 32) <= 'z'; };
    return code.size() == 2 && isLetter(code[0]) && isLetter(code[1]);
}

bool CountryDetector::Take(const std::string& code) {
    if (!IsCountryCode(code))
        return false;
    country = code;
    return true;
}

Engine::Task<> CountryDetector::Find() {
    if (Take(KorvaneApplication::GetCountry()))
        co_return;
    const WWWLoaderResult law = co_await WWWLoader::Load(SettingsSDK::Address("countryServer"), Timeout);
    if (law.IsSuccess() && Take(LawReply(law.result).country))
        co_return;
    const WWWLoaderResult place = co_await WWWLoader::Load(SettingsSDK::Address("ipCountryServer"), Timeout);
    if (!Take(CountryIn(place)))
        Take(KorvaneApplication::GetCountryFromLocale());
}

} // namespace Korvane::Services
