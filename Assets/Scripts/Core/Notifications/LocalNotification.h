// Notices that the player's device shows while the game is away. Here the journal takes them.
#pragma once

#include <cstdint>
#include <string>

namespace Core::LocalNotification {

// The device knows 32 of them: a later one with the same number takes its place. Gives the number that counts.
int SendNotification(int id, int64_t delaySeconds, const std::string& title, const std::string& message,
                     const std::string& key);
// Those that wait and those that are shown.
void ClearAll();

} // namespace Core::LocalNotification
