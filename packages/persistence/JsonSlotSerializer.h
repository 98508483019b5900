// What a slot file holds: plain JSON that anybody can read, or the same as BSON, enciphered. The first byte tells.
#pragma once

#include "engine/device/Cipher.h"
#include "engine/runtime/Json.h"

#include <optional>
#include <string>
#include <string_view>

namespace Korvane::Persistence {

class Slot;

class JsonSlotSerializer {
public:
    explicit JsonSlotSerializer(std::string_view securityKey) : cipher(securityKey) {}

    // Writes enciphered files. Both forms can always be read.
    bool preferSecure = true;

    // Enciphered or plain, as `secure` says, or else as it is preferred.
    std::string Serialize(const Slot& slot, std::optional<bool> secure = {}) const;
    // The whole content of a slot file. Throws when it is damaged, incomplete or enciphered with another key.
    Engine::Json Parse(std::string_view content) const;
    // Fills the slot: what the file doesn't mention stays as it is.
    static void Fill(Slot& slot, const Engine::Json& content);

private:
    Engine::Cipher cipher;
};

} // namespace Korvane::Persistence
