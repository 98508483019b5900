// What the publisher's package offers besides, and the running game has no use for: how its build tools for phones are
// steered, and what advertisements within a screen are made of.
#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace Engine {
class SceneObject;
struct LogEntry;
} // namespace Engine

namespace Korvane::Services {

namespace KorvaneSDKConstants {

// Whether the package lies among the project's own files, in the folder where the tools run.
bool IsSubmodule();
std::string PATH_TO_LIB();
std::string PATH_ANDROID_PLUGINS();
// "4.7.1", or "Unknown".
std::string SDK_VERSION();

inline constexpr char SDK_BUNDLE[] = "com.korvane.sdk";
inline constexpr char GRADLE_REFERENCE_STRING[] = "**DEPS**";
inline constexpr char PATH_BASE_PROJECT_TEMPLATE_GRADLE[] = "baseProjectTemplate-6000.1.gradle";
inline constexpr char PATH_LAUNCHER_GRADLE_CORRECT_NAME[] = "launcherTemplate-6000.1.gradle";
inline constexpr char PATH_SETTINGS_GRADLE_CORRECT_NAME[] = "settingsTemplate-6000.1.gradle";
inline constexpr char PATH_DEX_CONFIG_CORRECT_NAME[] = "mainTemplate-6000.1.gradle";
inline constexpr char PATH_LAUNCHER_GRADLE_TARGET_NAME[] = "launcherTemplate.gradle";
inline constexpr char PATH_SETTINGS_GRADLE_TARGET_NAME[] = "settingsTemplate.gradle";
inline constexpr char PATH_DEX_CONFIG_TARGET_NAME[] = "mainTemplate.gradle";
inline constexpr char PATH_DEX_CONFIG_DEPS_FILE[] = "deps.gradle";
inline constexpr char PATH_BASE_PROJECT_GRADLE[] = "baseProjectTemplate.gradle";
inline constexpr char PATH_MANIFEST_NAME[] = "AndroidManifest.xml";

// Switches of the build.
inline constexpr char SDK_USE_FACEBOOK[] = "USE_FACEBOOK";
inline constexpr char SDK_USE_FIREBASE[] = "USE_FIREBASE";
inline constexpr char SDK_USE_FIREBASE_EVENTS[] = "USE_FIREBASE_EVENTS";
inline constexpr char SDK_USE_ADJUST[] = "USE_ADJUST";
inline constexpr char SDK_AMPLITUDE_DONT_INCREASE_SESSION[] = "SDK_AMPLITUDE_DONT_INCREASE_SESSION";
inline constexpr char SDK_USE_AMPLITUDE_SESSION[] = "USE_AMPLITUDE_SESSIONS";
inline constexpr char SDK_USE_FACEBOOK_EVENTS[] = "USE_FACEBOOK_EVENTS";
inline constexpr char SDK_NOADS_DEFINE[] = "DISABLE_ADS";
inline constexpr char SDK_CUSTOM_NETWORK_LIST_DEFINE[] = "CUSTOM_NETWORK_LIST";
inline constexpr char SDK_GDPR_EXTENDED_SCENE[] = "USE_GDPR_EXTENDED_SCENE";
inline constexpr char SDK_USE_KORVANEMETRICS[] = "USE_KORVANEMETRICS";

} // namespace KorvaneSDKConstants

// Installs the package for one platform.
class AbstractPlatfrom {
public:
    virtual ~AbstractPlatfrom() = default;

    std::vector<std::string> PluginsList, ClassesFilesList;

    virtual void SetParameters() = 0;
    virtual void InstallPlugins() = 0;
    virtual void InstallClasses() = 0;
    virtual void RemovePlugins() = 0;
    virtual void RemoveClasses() = 0;
    virtual void SetDefines(bool remove) = 0;
    virtual bool Check() = 0;
};

// Devices that get trial advertisements. Which those are is the testers' own business.
namespace KorvaneTestDevices {
inline const std::vector<std::string> AdmobTestDevices;
}

// Buttons for testers of the package. The game has a panel of its own, so they go nowhere.
class KorvaneTestSuite final : public Engine::Component {
public:
    static KorvaneTestSuite& Instance();
    void AddButton(const std::string& /*title*/, const Engine::Callback<void()>&) {}
    void Clear() {}

    static void Describe(Engine::Description<KorvaneTestSuite>& d);
};

// Hands the log to the console of another platform. This one has none.
class IosLogger : public Engine::Trackable {
public:
    static void Init();
    static void Log(const Engine::LogEntry&) {}
    static void Print(const std::string& /*message*/) {}
};

// The button of an advertisement within a screen.
struct KorvaneButton {
    std::string Texture; // an icon
    std::string Text, Text2, CallToActionText;
    Engine::Callback<void()> Action;
    bool RegisterIconAsClickable = false, RegisterLabelAsClickable = false;

    const std::string& GetSprite() const { return Texture; }
    // Fingers don't hit that object any more.
    static void UnregisterFromClickable(Engine::SceneObject& object);
};

} // namespace Korvane::Services
