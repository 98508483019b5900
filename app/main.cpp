// Rowdy Retreat in a window.
#include "app/Game.h"
#include "app/Options.h"
#include "engine/device/Audio.h"
#include "engine/device/Window.h"
#include "engine/render/Painter.h"

#include <iostream>
#include <random>

static void Play(std::span<char*> words) {
    Engine::ProgramOptions options{.saveFolder = App::UsualSaveFolder(), .seed = std::random_device()()};
    if (const auto others = App::ReadOptions(words, options); !others.empty())
        throw std::invalid_argument("'" + others.front() + "' is no option. There are:\n" + App::OptionsHelp);

    App::Game game(std::move(options));
    Engine::Window window("Rowdy Retreat");
    Engine::Painter painter(Engine::GlContext::OfWindow());
    Engine::Program::Part<Engine::Audio>().Open();
    while (window.BeginFrame()) {
        game.Loop().Step(window.FrameSeconds());
        painter.Draw();
        window.Show();
    }
}

int main(int count, char** words) {
    if (count > 1 && words[1] == std::string_view("--help")) {
        std::cout << "Rowdy Retreat takes these options:\n" << App::OptionsHelp;
        return 0;
    }
    try {
        Play({words + 1, size_t(count - 1)});
    } catch (const std::exception& failure) {
        std::cerr << "rowdy-retreat: " << failure.what() << '\n';
        return 1;
    }
}
