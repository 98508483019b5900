#include "engine/runtime/Address.h"

#include <algorithm>

namespace Engine {

bool IsSafeAddress(std::string_view address) {
    constexpr std::string_view Secure = "https://", Plain = "http://";
    if (std::ranges::any_of(address, [](unsigned char c) { return c <= ' ' || c == '\\' || c == 0x7F; }))
        return false;
    if (address.starts_with(Secure))
        return address.size() > Secure.size();
    if (!address.starts_with(Plain))
        return false;
    // A name in front of an "@" is no host: http://localhost:80@example.org leads far away.
    const std::string_view server =
        address.substr(Plain.size(), address.find_first_of("/?#", Plain.size()) - Plain.size());
    const std::string_view host = server.substr(0, server.find(':'));
    return server.find('@') == server.npos && (host == "127.0.0.1" || host == "localhost");
}

bool IsMailAddress(std::string_view address) {
    constexpr std::string_view Separators = "?&#%,;:/\\<>\"()[]";
    const auto separates = [&](unsigned char c) {
        return c <= ' ' || c >= 0x7F || Separators.find(char(c)) != Separators.npos;
    };
    const size_t at = address.find('@');
    return at != 0 && at < address.size() - 1 && at == address.rfind('@') && std::ranges::none_of(address, separates);
}

std::string EscapeForAddress(std::string_view text) {
    constexpr std::string_view Plain = "-._~", Digits = "0123456789ABCDEF";
    std::string escaped;
    for (const unsigned char c : text) {
        const bool isLetter = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
        if (isLetter || Plain.find(char(c)) != Plain.npos)
            escaped += char(c);
        else
            escaped += {'%', Digits[c >> 4], Digits[c & 15]};
    }
    return escaped;
}

} // namespace Engine
