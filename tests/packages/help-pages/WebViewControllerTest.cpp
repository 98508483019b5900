/*
 * Starts games with help pages and checks which page is opened for the language of the device and
 * what the panel behind the page shows. The language comes from LC_ALL, the pages from the
 * settings or from a template. Opened pages are caught at the Device's OnLink, and the panel is
 * read from the active state of its parts while the loop runs on.
 */
#include "packages/help-pages/WebViewController.h"

#include "engine/device/Device.h"
#include "engine/scene/ObjectBuilder.h"
#include "engine/scene/RegisterScene.h"
#include "engine/scene/Template.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Engine;
using Korvane::WebViewFaq::WebViewController;

namespace {

struct HelpPages : testing::Test {
    // The variable belongs to the whole process and would reach the tests that run afterwards.
    ~HelpPages() override { unsetenv("LC_ALL"); }

    // The pages that are opened when the game runs in that language.
    std::vector<std::string> Opened(const char* locale, const std::string& settings) {
        // Set before the program is made, so the game finds the language from its start.
        setenv("LC_ALL", locale, 1);
        const Program program({.settings = settings});
        auto& controller = Scenes::Current().Lasting().AddChild("Help").Add<WebViewController>();
        std::vector<std::string> opened;
        Program::Part<Device>().OnLink.AddListener(&controller,
                                                   [&](const std::string& page) { opened.push_back(page); });
        WebViewController::Show();
        return opened;
    }
};

} // namespace

TEST_F(HelpPages, OpenInTheLanguageOfTheDevice) {
    const std::string pages = R"({"helpPages": {"English": "https://a.b/en", "German": "https://a.b/de"}})";
    EXPECT_THAT(Opened("de_AT.UTF-8", pages), testing::ElementsAre("https://a.b/de"));
    // There is no French page, so the English one is opened.
    EXPECT_THAT(Opened("fr_FR.UTF-8", pages), testing::ElementsAre("https://a.b/en"));
    EXPECT_THAT(Opened("de_AT.UTF-8", ""), testing::IsEmpty());
}

// Ten seconds after the latest page the panel says that it can't be loaded; the page covers it if it was.
TEST_F(HelpPages, APanelWaitsBehindThem) {
    const ContentFolder content;
    // The template is written before the program starts on this folder.
    content.Write("Templates/Help.json", R"({"name": "Help",
        "WebViewController": {"languages": [{"language": "English", "url": "https://a.b/en"}],
            "backgoundCanvas": "Panel", "loadingMessage": "Panel/Loading", "errorMessage": "Panel/Error"},
        "kids": [{"name": "Panel", "kids": [{"name": "Loading"}, {"name": "Error"}]}]})");
    Program program(content.Options());
    RegisterScene();
    Korvane::WebViewFaq::RegisterHelpPages();
    SceneObject& help = Template("Help").Make(Scenes::Current().Lasting());
    const auto isShown = [&](const char* part) { return help.Find(part)->IsActive(); };
    EXPECT_FALSE(isShown("Panel"));
    WebViewController::Show();
    program.Loop().Run(6);
    // The second page starts the ten seconds anew: after 6 + 6 seconds the first page is 12 old,
    // but the second only 6, so the panel is still loading. Five more make 11, and the error takes
    // the place of the loading message.
    WebViewController::Show("https://a.b/more");
    program.Loop().Run(6);
    EXPECT_TRUE(isShown("Panel/Loading"));
    EXPECT_FALSE(isShown("Panel/Error"));
    program.Loop().Run(5);
    EXPECT_FALSE(isShown("Panel/Loading"));
    EXPECT_TRUE(isShown("Panel/Error"));

    auto* const view = help.Get<Korvane::WebViewFaq::WebView>();
    EXPECT_TRUE(view->isVisible);
    // The message hides the page and leaves the panel standing; Hide takes the panel away.
    view->OnMessage("close");
    EXPECT_FALSE(view->isVisible);
    EXPECT_TRUE(isShown("Panel"));
    WebViewController::Hide();
    EXPECT_FALSE(isShown("Panel"));
}
