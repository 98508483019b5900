#include "app/Game.h"

#include "Core/RegisterCore.h"
#include "Game/Controller/RegisterClasses.h"
#include "Game/Data/RegisterClasses.h"
#include "Game/UI/RegisterClasses.h"
#include "Game/View/RegisterClasses.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/InterfaceKeys.h"
#include "engine/device/RegisterDevice.h"
#include "engine/navigation/RegisterNavigation.h"
#include "engine/scene/RegisterScene.h"
#include "engine/scene/Scene.h"
#include "packages/localization/RegisterLocalization.h"
#include "packages/persistence/RegisterPersistence.h"
#include "packages/publisher-services/KorvanePlugin.h"
#include "packages/test-panel/RegisterTestPanel.h"

#include <stdexcept>

namespace App {
namespace {

Engine::ProgramOptions Completed(Engine::ProgramOptions options) {
    options.contentFolders.emplace_back(OWN_CONTENT);
    if (!options.saveFolder.empty())
        create_directories(options.saveFolder);
    return options;
}

// In the order of the floors.
void RegisterEverything() {
    Engine::RegisterDevice();
    Engine::RegisterScene();
    Engine::RegisterNavigation();
    Engine::RegisterInterface();
    Korvane::Persistence::RegisterPersistence();
    Korvane::Localization::RegisterLocalization();
    Korvane::Services::RegisterPublisherServices();
    Korvane::TestingGameplay::RegisterTestPanel();
    Core::RegisterCore();
    ::Game::Data::RegisterClasses();
    ::Game::Controller::RegisterClasses();
    ::Game::View::RegisterClasses();
    ::Game::UI::RegisterClasses();
}

} // namespace

Game::Game(Engine::ProgramOptions options) : program(Completed(std::move(options))) {
    if (const std::filesystem::path& folder = program.Options().saveFolder; !folder.empty())
        if (!lock.emplace(folder).IsOurs())
            throw std::runtime_error("A game is running on the save folder '" + folder.string() +
                                     "' already. Close that one first, or name another folder with --save.");
    RegisterEverything();
    Engine::Interface::Current(); // from now on it takes part in every frame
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
