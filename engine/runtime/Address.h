// Addresses of services and pages on the network.
#pragma once

#include <string>
#include <string_view>

namespace Engine {

// Whether it may be opened: https, or http on this very computer, and nothing in it that ends a line or a word.
bool IsSafeAddress(std::string_view address);

// Whether letters can be sent there: one mailbox, and nothing that would add to the letter.
bool IsMailAddress(std::string_view address);

// The text as a part of an address: everything but letters, digits and "-._~" becomes %20 and the like.
std::string EscapeForAddress(std::string_view text);

} // namespace Engine
