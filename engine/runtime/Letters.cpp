/*
 * Changes the case of UTF-8 text and searches it regardless of case. The three conversions hand a
 * towupper_l or towlower_l to Map, which walks the text under one fixed locale. The search
 * compares plain ASCII itself and sends other text through ToLower.
 */
#include "engine/runtime/Letters.h"

#include <algorithm>
#include <clocale>
#include <cwchar>
#include <cwctype>

namespace Engine {

// The letters of the platform's neutral culture, whatever the user's locale.
static locale_t Invariant() {
    // Made once, at the first call, and kept for good, so callers must not free it.
    static const locale_t locale = [] {
        const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
        return unicode ? unicode : newlocale(LC_CTYPE_MASK, "C", nullptr);
    }();
    return locale;
}

// Maps up to so many characters from the start; what isn't valid text stays as it is.
static std::string Map(std::string_view text, wint_t (*map)(wint_t, locale_t), size_t count = std::string_view::npos) {
    // mbrtowc and wcrtomb take their encoding from the calling thread's locale, so it is switched
    // here and has to be put back before returning.
    const locale_t previous = uselocale(Invariant());
    std::string result;
    std::mbstate_t reading{}, writing{};
    while (!text.empty() && count-- > 0) {
        if (text.front() > 0) {
            result += char(map(wint_t(text.front()), Invariant()));
            text.remove_prefix(1);
            continue;
        }
        wchar_t character = 0;
        const size_t length = std::mbrtowc(&character, text.data(), text.size(), &reading);
        // 0 means a null character, a value above the size means invalid or cut-off bytes. Either
        // way the rest is appended unchanged.
        if (length == 0 || length > text.size())
            break;
        char bytes[16];
        result.append(bytes, std::wcrtomb(bytes, wchar_t(map(wint_t(character), Invariant())), &writing));
        text.remove_prefix(length);
    }
    uselocale(previous);
    return result.append(text);
}

std::string ToUpper(std::string_view text) {
    return Map(text, towupper_l);
}
std::string ToLower(std::string_view text) {
    return Map(text, towlower_l);
}
std::string ToCapitalized(std::string_view text) {
    return Map(text, towupper_l, 1);
}
bool ContainsIgnoringCase(std::string_view text, std::string_view part) {
    const auto isPlain = [](char letter) { return letter > 0; };
    const auto toLower = [](char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter + 'a' - 'A') : letter; };
    // Needs no converted copies. An empty part is asked about separately, because its match is an
    // empty range and would look like none.
    if (std::ranges::all_of(text, isPlain) && std::ranges::all_of(part, isPlain))
        return part.empty() || !std::ranges::search(text, part, {}, toLower, toLower).empty();
    return ToLower(text).find(ToLower(part)) != std::string::npos;
}

} // namespace Engine
