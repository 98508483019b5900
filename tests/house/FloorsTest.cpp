// Floors stand on the floors below them. Linking shows the arrows that run up through a function; this finds those that
// run up through a header. The plan is the list of libraries in the top CMakeLists.txt.
#include "Sources.h"
#include "tests/ProjectPath.h"

#include <gmock/gmock.h>

#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace {

// Reads the house_library calls of a CMake text from top to bottom and keeps, for a library, the
// names of those it stands on, directly or through others. The sets are complete only if a library
// is listed after the ones it links, as nothing is added to a set later.
class Plan {
public:
    explicit Plan(const std::string& cmake) {
        // The arguments run to the first closing parenthesis, line breaks included, so a call may
        // spread over several lines.
        static const std::regex library(R"(house_library\(([^)]*)\))");
        for (std::sregex_iterator found(cmake.begin(), cmake.end(), library), end; found != end; ++found)
            AddLibrary((*found)[1]);
    }

    // What is wrong with an include in a source; empty when all is well.
    std::string Fault(const std::string& path, const std::string& include) const {
        // An include is looked up as it is written, from the root, and if that finds no library
        // once more below Assets/Scripts: "Core/Clock.h" is found as
        // "Assets/Scripts/Core/Clock.h".
        const std::string user = LibraryOf(path);
        std::string used = LibraryOf(include);
        if (used.empty())
            used = LibraryOf("Assets/Scripts/" + include);
        // Paths outside the libraries pass. The lookup with at() can't throw, because AddLibrary
        // enters a name in both maps.
        if (user.empty() || used.empty() || user == used || below.at(user).contains(used))
            return "";
        return user + " doesn't stand on " + used;
    }
    size_t Size() const { return below.size(); }

private:
    void AddLibrary(const std::string& arguments) {
        std::istringstream words(arguments);
        std::string folder, word, name;
        words >> folder;
        // "engine/runtime" becomes "engine_runtime", and "Assets/Scripts/Core" becomes "Core".
        name = std::regex_replace(folder, std::regex("^Assets/Scripts/"), "");
        name = std::regex_replace(name, std::regex("/"), "_");
        // The slash at the end keeps a folder from matching a longer name that begins the same
        // way.
        folders[folder + "/"] = name;
        std::set<std::string>& floors = below[name];
        while (words >> word) {
            // Words such as LINKS or Json::Json are no libraries of the plan and are passed over.
            if (const auto linked = below.find(word); linked != below.end()) {
                floors.insert(word);
                floors.insert(linked->second.begin(), linked->second.end());
            }
        }
    }
    std::string LibraryOf(const std::string& path) const {
        for (const auto& [folder, library] : folders)
            if (path.starts_with(folder))
                return library;
        return "";
    }

    std::map<std::string, std::string> folders; // folder to library
    std::map<std::string, std::set<std::string>> below;
};

TEST(Floors, TheCheckKnowsTheWaysDownAndUp) {
    const Plan plan("house_library(engine/runtime LINKS Json::Json)\n"
                    "house_library(engine/scene LINKS engine_runtime)\n"
                    "house_library(engine/canvas LINKS engine_scene)\n"
                    "house_library(engine/render LINKS engine_scene)\n"
                    "house_library(Assets/Scripts/Core\n    LINKS engine_canvas)\n");
    EXPECT_EQ(plan.Fault("engine/canvas/Text.cpp", "engine/canvas/Text.h"), "");
    EXPECT_EQ(plan.Fault("engine/canvas/Text.cpp", "engine/runtime/Event.h"), "");
    EXPECT_EQ(plan.Fault("Assets/Scripts/Core/Clock.h", "engine/runtime/Event.h"), "");
    EXPECT_EQ(plan.Fault("engine/runtime/Event.h", "engine/scene/Scene.h"),
              "engine_runtime doesn't stand on engine_scene");
    EXPECT_EQ(plan.Fault("engine/canvas/Text.h", "engine/render/Gl.h"), "engine_canvas doesn't stand on engine_render");
    EXPECT_EQ(plan.Fault("engine/canvas/Text.h", "Core/Clock.h"), "engine_canvas doesn't stand on Core");
}

TEST(Floors, NoIncludeRunsUp) {
    std::ifstream file(ProjectPath("CMakeLists.txt"));
    const Plan plan(std::string(std::istreambuf_iterator<char>(file), {}));
    // An empty plan would find no fault in any include, so a file that can't be read or parsed has
    // to fail here.
    ASSERT_GT(plan.Size(), 10u);
    static const std::regex include("^\\s*#include \"([^\"]+)\"");
    for (const SourceFile& source : ReadSources({"engine", "packages", "Assets"})) {
        for (size_t i = 0; i < source.lines.size(); i++) {
            std::smatch found;
            if (!std::regex_search(source.lines[i], found, include))
                continue;
            EXPECT_EQ(plan.Fault(source.path, found[1]), "") << source.path << ":" << i + 1;
        }
    }
}

} // namespace
