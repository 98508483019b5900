/*
 * Shows a label and an image in a scene with a small translation table and checks what they
 * display as arguments, letters, IDs and the language change. The fixture writes the table and a
 * template into a content folder, then makes the label from that template. The language is set
 * through static calls on Localizator, so the fixture puts it back to English before each test.
 */
#include "packages/localization/LocalizeText.h"
#include "packages/localization/LocalizeImage.h"

#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "packages/localization/RegisterLocalization.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Korvane::Localization;

namespace {

class LocalizeTextTest : public testing::Test {
protected:
    LocalizeTextTest() {
        RegisterLocalization();
        content.Write("Resources/Localization/general.json",
                      R"({"$type": "Korvane.Localization.LocalizationTable", "table": "general"})");
        // The Russian row swaps the placeholders, so the arguments 3 and "ten" must give "ten: 3"
        // there. The unclosed brace in "broken" can't be filled in.
        content.Write("Tables/general.tsv", "key\tEnglish\tRussian\n"
                                            "rooms\t{0} of {1} rooms\t{1}: {0}\n"
                                            "beds\tbeds\tкровати\n"
                                            "broken\tbroken {\tbroken {\n");
        Localizator::SetLanguage(SystemLanguage::English);
        content.Write("Templates/Label.json", R"({"localize": "rooms"})");
        label = Engine::Template("Label").Make(Engine::Scenes::Current().Add("Test").Root()).Get<LocalizeText>();
    }
    const std::string& Shown() const { return label->Object().Get<Engine::Text>()->GetText(); }

    ContentFolder content;
    Engine::Program program{content.Options()};
    LocalizeText* label;
};

TEST_F(LocalizeTextTest, KeepsUpWithArgumentsLettersAndLanguage) {
    EXPECT_EQ(Shown(), "{0} of {1} rooms") << "without arguments the translation stays as it is";
    label->SetArguments({3, "ten"});
    EXPECT_EQ(Shown(), "3 of ten rooms");
    // The letters apply to the translation before the arguments go in, so "ten" stays small.
    label->SetLetters(CaseType::UpperCase);
    EXPECT_EQ(Shown(), "3 OF ten ROOMS");

    // A disabled label misses the change of language and catches up when it is enabled.
    label->SetEnabled(false);
    Localizator::SetLanguage(SystemLanguage::Russian);
    EXPECT_EQ(Shown(), "3 OF ten ROOMS");
    label->SetEnabled(true);
    EXPECT_EQ(Shown(), "ten: 3");
    Localizator::SetLanguage(SystemLanguage::English);
    EXPECT_EQ(Shown(), "3 OF ten ROOMS");
}

TEST_F(LocalizeTextTest, FillsUpMissingArguments) {
    label->SetArgument(0, 3, 1);
    EXPECT_EQ(Shown(), "3 of  rooms");
    EXPECT_EQ(label->Arguments().size(), 10u);
    label->SetArguments({});
    // Index 3 in an emptied list makes four arguments, 0 to 3.
    label->SetArgument(3, 1);
    EXPECT_EQ(label->Arguments().size(), 4u);
    label->SetID("broken");
    EXPECT_EQ(Shown(), "broken {");
    EXPECT_EQ(Engine::Log::Entries().back().level, Engine::LogLevel::Exception);
}

TEST_F(LocalizeTextTest, ShowsWhatHasNoTranslation) {
    // An ID missing from the table is shown itself, with the ID in its braces translated.
    label->SetID("all {beds}");
    EXPECT_EQ(Shown(), "all beds");
    label->SetID(" ");
    EXPECT_EQ(Shown(), "Undefined");
}

TEST_F(LocalizeTextTest, ImagesChangeWithTheLanguage) {
    content.Write("Templates/Flag.json",
                  R"({"icon": "", "LocalizeImage": {"sprites": {"German": "oak", "Russian": "bear"}}})");
    Engine::SceneObject& flag = Engine::Template("Flag").Make(Engine::Scenes::Current().Active().Root());
    auto& image = *flag.Get<LocalizeImage>();
    // A reference, so it follows the later changes of the icon's name.
    const std::string& shown = flag.Get<Engine::Icon>()->GetName();
    image.SetDefaultSprite("lion");
    EXPECT_EQ(shown, "lion");
    Localizator::SetLanguage(SystemLanguage::Russian);
    EXPECT_EQ(shown, "bear");
    // A position shared by Languages() and Sprites(), not a truth value: 0 would be a hit, and -1
    // is a miss.
    const int position = image.HasTranslations(SystemLanguage::Russian);
    EXPECT_EQ(*std::next(image.Languages().begin(), position), SystemLanguage::Russian);
    EXPECT_EQ(*std::next(image.Sprites().begin(), position), "bear");
    EXPECT_EQ(image.HasTranslations(SystemLanguage::English), -1);
}

} // namespace
