// Everything that the game's files describe can be made.
#include "app/Game.h"

#include "engine/runtime/Content.h"
#include "engine/scene/ModelLibrary.h"
#include "engine/scene/ObjectBuilder.h"
#include "engine/scene/ObjectRecord.h"
#include "packages/localization/Localizator.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

#include <regex>

using namespace Engine;
namespace Localizator = Korvane::Localization::Localizator;

namespace {

struct Mistakes {
    ContentFolder content, player;
    std::vector<std::string> found;

    // A part that only its users can fill is looked at where they use it.
    static bool IsUnfilledPart(const std::string& mistake) {
        return mistake.find("nothing gives $") != std::string::npos;
    }

    void Search() {
        content.Write("Scenes/Main.json", R"({"name": "Main"})");
        const App::Game game({.saveFolder = player.Path(), .contentFolders = {content.Path()}});
        for (const auto& [name, sequence] : Icons().Members())
            if (const std::string model = sequence.AsText(); model.starts_with('@'))
                try {
                    ModelLibrary::Current().Build(ModelNode::Using(model.substr(1)));
                } catch (const std::exception& mistake) {
                    found.push_back("Icons.json." + name + ": " + mistake.what());
                }
        for (const char* const folder : {"Scenes", "Templates"})
            for (const std::string& file : Content::List(folder, ".json"))
                try {
                    Make(file.substr(0, file.size() - 5));
                } catch (const std::exception& mistake) {
                    if (!IsUnfilledPart(mistake.what()))
                        found.push_back(mistake.what());
                }
    }

    static const Json& Icons() {
        static const Json file = Content::ReadJson("Resources/Interface/Icons.json");
        return *file.Find("icons");
    }

    static void Make(const std::string& file) {
        const auto record = ObjectRecords::Load(file);
        ObjectBuilder builder(record, file + ".json");
        while (builder.Step(1000)) {
        }
        try {
            CheckLooks(*record);
        } catch (const std::exception& mistake) {
            throw std::runtime_error(file + ".json: " + mistake.what());
        }
    }

    // Keys are written in small letters; phrases such as "{level} {0}" or "60%" stand for themselves.
    static bool IsKey(const std::string& text) {
        static const std::regex key("[a-z0-9_]+");
        return std::regex_match(text, key);
    }

    static void CheckLooks(const Json& object) {
        if (const Json* const model = object.Find("model")) {
            ModelNode node;
            Loader loader(Form::Authored);
            LoadValue(node, *model, loader);
            ModelLibrary::Current().Share(node);
        }
        const Json* const icon = object.Find("icon");
        if (icon && icon->AsText() != "" && !Icons().Find(icon->AsText()))
            throw std::runtime_error("There is no icon \"" + icon->AsText() + "\".");
        const Json* const text = object.Find("localize");
        if (text && IsKey(text->AsText()) && !Localizator::IsLocalizable(text->AsText()))
            throw std::runtime_error("There is no text for \"" + text->AsText() + "\".");
        if (const Json* const kids = object.Find("kids"))
            for (const Json& kid : kids->Items())
                CheckLooks(kid);
    }
};

} // namespace

TEST(ContentFiles, HaveNoMistakes) {
    Mistakes mistakes;
    mistakes.Search();
    EXPECT_THAT(mistakes.found, testing::IsEmpty());
}

TEST(ContentFiles, MistakesAreFound) {
    struct Case {
        const char *object, *expected;
    };
    Mistakes mistakes;
    std::vector<testing::Matcher<std::string>> expected;
    for (const Case& each : {
             Case{R"("model": "bedd")", "bedd"},
             Case{R"("model": {"use": "bed", "with": {"blanket": "blu"}})", "blu"},
             Case{R"("model": "bed", "ModelView": {"clip": "snore"})", "snore"},
             Case{R"("icon": "bett")", "bett"},
             Case{R"("localize": "quit_stya")", "quit_stya"},
             Case{R"("ModuleVeiw": {})", "ModuleVeiw"},
             Case{R"("ModuleView": {"id": "Bedroom"})", "Bedroom"},
             Case{R"("use": "Modules/Bedchamber")", "Bedchamber"},
         }) {
        const std::string file = "Templates/Wrong" + std::to_string(expected.size()) + ".json";
        mistakes.content.Write(file, std::string("{") + each.object + "}");
        expected.push_back(testing::AllOf(testing::HasSubstr(file), testing::HasSubstr(each.expected)));
    }
    mistakes.Search();
    EXPECT_THAT(mistakes.found, testing::ElementsAreArray(expected));
}

TEST(ContentFiles, MistakesInTheLookBeginWithTheirOwnFile) {
    const ContentFolder content;
    content.Write("Resources/Interface/Icons.json", R"({"discs": {"bed": "bluish"}})");
    try {
        const App::Game game({.contentFolders = {content.Path()}});
        FAIL() << "It has started.";
    } catch (const std::exception& mistake) {
        EXPECT_THAT(mistake.what(), testing::StartsWith("Resources/Interface/Icons.json.bed: 'bluish'"));
    }
}
