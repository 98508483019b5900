// Notices that the player's device shows while the game is away. Where there is no such device the journal takes them,
// and the settings say which notice opened the game.
#pragma once

#include <cstdint>
#include <string>

namespace Core::LocalNotification {

// The pictures that a device knows for them.
enum class AndroidSmallIcon { Cat, Done, Chest, Crystal, Flash, Info, Lamp, Plane, Tank, Target, Train, Pill };

struct Notice {
    int64_t delaySeconds = 0;
    std::string title, message;
    AndroidSmallIcon smallIcon = AndroidSmallIcon::Pill;
    std::string bigIcon;
    std::string key; // by which the game knows it again when it was tapped
    bool sound = true, vibrate = false;
};

// The device knows 32 of them: a later one with the same number takes its place. Gives the number that counts.
int SendNotification(int id, const Notice& notice);
void CancelNotification(int id);
// Those that wait.
void CancelAllNotifications();
// Those that are shown.
void ClearAllNotifications();
// Whether there is a device that shows them.
bool IsDeviceThere();
bool IsDeviceNotificationEnabled();

// Whether a notice was tapped to open the game; its key, and when that was.
bool IsLaunchedFromNotification();
std::string GetNotificationKey();
int64_t GetLaunchNotificationTime();

} // namespace Core::LocalNotification
