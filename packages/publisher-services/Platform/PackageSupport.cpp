/*
 * Finds the package's folder and version for the build tools, and gives the test panel, the log
 * listener and the advertisement button what little they do here. The paths all rest on
 * IsSubmodule, which looks for a folder relative to the working directory, so the answers depend
 * on where the program runs.
 */
#include "packages/publisher-services/Platform/PackageSupport.h"

#include "engine/device/Files.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Words.h"
#include "engine/scene/Collider.h"
#include "engine/scene/Scene.h"

#include <algorithm>

namespace Korvane::Services {

using namespace Engine;

constexpr char OwnFolder[] = "Assets/Korvane/Ads";

bool KorvaneSDKConstants::IsSubmodule() {
    return std::filesystem::is_directory(OwnFolder);
}

std::string KorvaneSDKConstants::PATH_TO_LIB() {
    return IsSubmodule() ? OwnFolder
                         : std::filesystem::absolute(std::filesystem::path("Packages") / SDK_BUNDLE).string();
}

std::string KorvaneSDKConstants::PATH_ANDROID_PLUGINS() {
    return PATH_TO_LIB() + "/Plugins/Android/";
}

std::string KorvaneSDKConstants::SDK_VERSION() {
    if (IsSubmodule())
        return std::string(Trimmed(Files::Read(PATH_TO_LIB() + "/Editor/SdkVersion.txt")));
    const std::string description = Files::Read(PATH_TO_LIB() + "/package.json");
    // The first line that has both "version" and a colon decides. From "version": "4.7.1", the
    // part after the colon is taken, and dropping all but digits and dots leaves 4.7.1.
    for (const std::string_view line : WordsOf(description, '\n')) {
        const auto parts = WordsOf(line, ':');
        if (line.find("version") == line.npos || parts.size() < 2)
            continue;
        std::string version(parts[1]);
        std::erase_if(version, [](char c) { return c != '.' && (c < '0' || c > '9'); });
        return version;
    }
    return "Unknown";
}

KorvaneTestSuite& KorvaneTestSuite::Instance() {
    // Only when the search finds none is one made, under the lasting object, so that later calls
    // find it again.
    if (auto* const suite = Scenes::Current().FindFirst<KorvaneTestSuite>(true))
        return *suite;
    return Scenes::Current().Lasting().AddChild("KorvaneTestSuite").Add<KorvaneTestSuite>();
}

void KorvaneTestSuite::Describe(Description<KorvaneTestSuite>& d) {
    d.Bases<Component>();
}

void IosLogger::Init() {
    Engine::Log::OnMessage().AddListener(&Program::Part<IosLogger>(), &IosLogger::Log);
}

void KorvaneButton::UnregisterFromClickable(SceneObject& object) {
    // Without its collider the object can't be hit; one that has none is left alone.
    if (auto* const collider = object.Get<Collider>())
        collider->Destroy();
}

} // namespace Korvane::Services
