#include "packages/publisher-services/Platform/PackageSupport.h"

#include "tests/ContentFolder.h"

#include <gtest/gtest.h>

using namespace Korvane::Services;

TEST(PackageSupport, FindsItsVersionWhereverItLies) {
    const ContentFolder project;
    const std::filesystem::path before = std::filesystem::current_path();
    std::filesystem::current_path(project.Path());
    project.Write("Packages/com.korvane.sdk/package.json", "{\n \"name\": \"sdk\"\n}");
    EXPECT_EQ(KorvaneSDKConstants::SDK_VERSION(), "Unknown");
    project.Write("Packages/com.korvane.sdk/package.json", "{\n \"name\": \"sdk\",\n \"version\": \"4.7.1\",\n}");
    EXPECT_EQ(KorvaneSDKConstants::SDK_VERSION(), "4.7.1");
    project.Write("Assets/Korvane/Ads/Editor/SdkVersion.txt", " 5.0\n");
    EXPECT_EQ(KorvaneSDKConstants::SDK_VERSION(), "5.0");
    EXPECT_EQ(KorvaneSDKConstants::PATH_ANDROID_PLUGINS(), "Assets/Korvane/Ads/Plugins/Android/");
    std::filesystem::current_path(before);
}
