// Rowdy Retreat in a window.
#include "app/Game.h"
#include "app/Options.h"
#include "engine/device/Audio.h"
#include "engine/device/Window.h"
#include "engine/render/Painter.h"
#include "engine/render/Picture.h"
#include "engine/runtime/Content.h"

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <random>

namespace {

// Leads from the command line to a running game. main answers help and version requests itself,
// Wishes turns the remaining words into options, and Play builds game, window and painter and
// steps them until the window has no next frame. Problems travel as exceptions up to main, which
// ends with exit code 1: bad options are told on the terminal alone, later failures in a box as
// well.
Engine::ProgramOptions Wishes(std::span<char*> words) {
    Engine::ProgramOptions options{.seed = std::random_device()()};
    if (const auto others = App::ReadOptions(words, options); !others.empty())
        throw std::invalid_argument("'" + others.front() + "' is no option. There are:\n" + App::OptionsHelp);
    // Asked for only when no folder was named, because UsualSaveFolder throws where the computer
    // knows none. With a named folder the game starts there all the same.
    if (options.saveFolder.empty())
        options.saveFolder = App::UsualSaveFolder();
    return options;
}

void Play(Engine::ProgramOptions options, bool isSizeWished) {
    // Locals go in reverse order, so the painter is gone before the window whose context it draws
    // with, and the game goes last.
    App::Game game(std::move(options));
    Engine::Window window("Rowdy Retreat", isSizeWished);
    const auto icon = Engine::Picture::ReadPng(Engine::Content::Find("Resources/Interface/Game.png"));
    window.SetIcon(icon.width, icon.height, icon.pixels);
    Engine::Painter painter(Engine::GlContext::OfWindow());
    Engine::Program::Part<Engine::Audio>().Open();
    while (window.BeginFrame()) {
        game.Loop().Step(window.FrameSeconds());
        // A covered window skips the drawing only: the game is still stepped and Show still
        // called.
        if (!window.IsCovered())
            painter.Draw();
        window.Show();
    }
}

// For whoever reads it in a box: what the system itself says about a file helps nobody there.
std::string Plainly(const std::exception& failure) {
    if (const auto* const file = dynamic_cast<const std::filesystem::filesystem_error*>(&failure))
        return "'" + file->path1().string() +
               "' can't be reached. See whether its disk is connected and whether the game may read it.";
    return failure.what();
}

int Fail(const std::exception& failure) {
    std::cerr << "rowdy-retreat: " << failure.what() << '\n';
    return 1;
}

} // namespace

int main(int count, char** words) {
    // The first word is the program's own name. Started without options, count is 1 and the span
    // is empty.
    const std::span<char*> given{words + 1, size_t(count - 1)};
    // Comes before any option is read, so --help is answered even beside a word that Wishes would
    // refuse.
    for (const std::string_view word : given)
        if (word == "--help" || word == "-h") {
            std::cout << "Rowdy Retreat takes these options:\n" << App::OptionsHelp;
            return 0;
        } else if (word == "--version") {
            std::cout << "Rowdy Retreat " << App::Version << '\n';
            return 0;
        }
    Engine::ProgramOptions options;
    try {
        options = Wishes(given);
    } catch (const std::exception& failure) {
        return Fail(failure); // whoever types options sees the answer below them
    }
    try {
        // The string_view makes find compare the letters; two plain char pointers would be
        // compared by address.
        Play(std::move(options), std::ranges::find(given, std::string_view("--size")) != given.end());
    } catch (const std::exception& failure) {
        // Nobody sees a terminal behind a menu.
        Engine::Window::ShowFailure("Rowdy Retreat", Plainly(failure));
        return Fail(failure);
    }
}
