#include "engine/device/Device.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Program.h"

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

namespace Engine {

Device::Device() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value) {
            language = std::string(value).substr(0, 2);
            break;
        }
    if (language.size() != 2 || language[0] < 'a') // none, or "C"
        language = "en";
}

void Device::OpenLink(const std::string& address) {
    constexpr std::string_view Kinds[] = {"https://", "http://", "mailto:", "market://"};
    if (std::none_of(std::begin(Kinds), std::end(Kinds), [&](auto kind) { return address.starts_with(kind); }))
        throw std::invalid_argument("'" + address + "' is no address that players may be sent to.");
    Program::Part<Journal>().Write("Browser", {{"open", address}});
    OnLink(address);
}

void Device::SetClipboard(std::string text) {
    clipboard = std::move(text);
    OnClipboard(clipboard);
}

} // namespace Engine
