#include "app/Game.h"

#include "Game/UI/RegisterClasses.h"
#include "app/Options.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Look.h"
#include "engine/scene/Scene.h"

#include <filesystem>
#include <stdexcept>

namespace App {
namespace {

// It lies beside the program, wherever that was installed or moved to. A build folder looks the same.
std::string OwnContent() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "share/rowdy-retreat";
}

Engine::ProgramOptions Completed(Engine::ProgramOptions options) {
    options.applicationId = "com.korvane.rowdyretreat";
    options.version = Version;
    options.product = "Rowdy Retreat";
    options.company = "Korvane";
    options.contentFolders.push_back(OwnContent());
    if (!options.saveFolder.empty())
        std::filesystem::create_directories(options.saveFolder);
    return options;
}

} // namespace

Game::Game(Engine::ProgramOptions options) : program(Completed(std::move(options))) {
    if (const std::filesystem::path& folder = program.Options().saveFolder; !folder.empty())
        if (!lock.emplace(folder).IsOurs())
            throw std::runtime_error("A game is running on the save folder '" + folder.string() +
                                     "' already. Close that one first, or name another folder with --save.");
    ::Game::UI::RegisterClasses();
    Engine::Program::Part<Engine::Look>(); // what is wrong in its files is no mistake of whoever needs them first
    Engine::Interface::Current();          // from now on it takes part in every frame
    auto& scenes = Engine::Scenes::Current();
    scenes.Load("Main").Forget();
    if (!scenes.Find("Main"))
        throw std::runtime_error("The main scene can't be opened; what is wrong with it stands above.");
}

// The scenes end while everything is still there that their objects hold on to: sounds, pictures, other assets.
Game::~Game() {
    auto& scenes = Engine::Scenes::Current();
    while (!scenes.Open().empty())
        scenes.Close(*scenes.Open().back());
    Loop().Step(0);
}

} // namespace App
