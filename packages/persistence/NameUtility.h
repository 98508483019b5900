// How the names of slot classes, slots and slot files follow from each other.
#pragma once

#include <string>
#include <string_view>
#include <utility>

namespace Korvane::Persistence::NameUtility {

// "TradeSlot" is "Trade": every "Slot" is taken out, and so is what stands before the class's own name.
std::string UnifyType(std::string_view typeName);
// The key of a slot: its name, or the unified type for a slot without one.
std::string UnifySlot(std::string_view typeName, std::string_view slotName);
// The stem of a slot's file: "Trade", or "Location_City" for a LocationSlot named City.
std::string GetFullName(std::string_view typeName, std::string_view slotName, char separator = '_');
// The unified type and the slot's name in such a stem; both are the whole stem for a slot without a name of its own.
std::pair<std::string, std::string> SeparateFullName(const std::string& stem, char separator = '_');

} // namespace Korvane::Persistence::NameUtility
