#include "engine/device/Device.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Program.h"
#include "tests/ContentFolder.h"

#include <gtest/gtest.h>
#include <stdexcept>

using namespace Engine;

TEST(Device, OnlySafeLinksAreOpenedAndNoted) {
    const ContentFolder folder;
    Program program({.saveFolder = folder.Path()});
    auto& device = Program::Part<Device>();
    device.OpenLink("https://example.org/help");
    for (const char* address : {"file:///etc/passwd", "javascript:alert(1)", "/bin/sh", "rowdy://time", "",
                                "http://example.org/help", "https://example.org/\nhelp", "mailto:a@example.org\tb"})
        EXPECT_THROW(device.OpenLink(address), std::invalid_argument) << address;
    const std::vector<Json> lines = Program::Part<Journal>().Read();
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_EQ(lines[0].Find("open")->AsText(), "https://example.org/help");
}
