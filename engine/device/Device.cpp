#include "engine/device/Device.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Address.h"
#include "engine/runtime/Program.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {

void Device::OpenLink(const std::string& address) {
    const bool isMailOrStore = address.starts_with("mailto:") || address.starts_with("market://");
    const bool isOneWord = std::ranges::none_of(address, [](unsigned char c) { return c <= ' ' || c == 0x7F; });
    if (!IsSafeAddress(address) && !(isMailOrStore && isOneWord))
        throw std::invalid_argument("'" + address + "' is no address that players may be sent to.");
    Program::Part<Journal>().Write("Browser", {{"open", address}});
    OnLink(address);
}

void Device::SetClipboard(std::string text) {
    clipboard = std::move(text);
    OnClipboard(clipboard);
}

} // namespace Engine
