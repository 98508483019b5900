#include "engine/device/Device.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Program.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {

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
