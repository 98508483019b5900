#include "Game/View/Locations/SceneCheck.h"

#include "Game/View/RegisterClasses.h"
#include "engine/runtime/Complaints.h"
#include "engine/runtime/Program.h"
#include "tests/ContentFolder.h"
#include "tests/ProjectPath.h"

#include <gmock/gmock.h>

static std::vector<std::string> Check(const ContentFolder& content) {
    const Engine::Program program({.contentFolders = {content.Path(), ProjectPath("Assets")}});
    Game::View::RegisterClasses();
    Engine::Complaints complaints;
    Game::View::CheckScenes(complaints);
    return complaints.Lines();
}

TEST(SceneCheck, ScenesHaveNoMistakes) {
    EXPECT_THAT(Check(ContentFolder()), testing::IsEmpty());
}

TEST(SceneCheck, ScenesArrangeModulesAsTheGameNeedsThem) {
    const ContentFolder content;
    content.Write("Scenes/Garden.json", R"({"name": "Garden", "kids": [
        {"name": "Room", "ModuleView": {"id": "Room"}, "kids": [
            {"name": "Bed", "ModuleView": {"id": "Bed"}, "ModuleParamsContainer": {}}]},
        {"name": "Ward", "ModuleView": {"id": "Infirmary"}, "kids": [{"name": "Bed", "ModuleView": {"id": "Bed"}}]}]})");
    EXPECT_THAT(
        Check(content),
        testing::IsSupersetOf({testing::HasSubstr("Bed stands below ModuleId::Room and below ModuleId::Infirmary"),
                               testing::HasSubstr("Bed must exclude ParamId::GuestsCapacity"),
                               testing::HasSubstr("no ModuleId::Kitchen in its scene, the home of UnitId::Chef")}));
}
