// A full window has to be laid out and batched in well under a millisecond, since it happens in every frame.
#include "engine/canvas/Interface.h"
#include "engine/canvas/InterfaceKeys.h"
#include "engine/canvas/Look.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "tests/ProjectPath.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

class Crowd : public benchmark::Fixture {
public:
    // Runs before each run of a benchmark, also those by which the library finds its number of
    // iterations, so each starts with a new program and window.
    void SetUp(benchmark::State&) override {
        const std::filesystem::path root = ProjectPath(".");
        program = std::make_unique<Program>(
            ProgramOptions{.contentFolders = {root / "tests/engine/canvas/Content", root / "Assets"}});
        RegisterInterface();
        window = &Template("Crowd").Make(Scenes::Current().Add("Bench").Root());
        // One frame ahead, so that the first layout and the first filling of the atlas stay out of
        // the measured loops.
        Frame();
    }
    void TearDown(benchmark::State& state) override {
        // The counts have to be taken before the program is reset, because the window lives in one
        // of its scenes.
        state.counters["elements"] = double(window->GetAllInChildren<Rectangle>().size());
        int signs = 0;
        for (Text* text : window->GetAllInChildren<Text>())
            signs += text->Characters();
        state.counters["signs"] = signs;
        state.counters["quads"] = double(Interface::Current().Draw().Quads());
        program.reset();
    }
    // Lays out before it draws, as the batches are made from the places that the layout gives.
    // DoNotOptimize keeps the compiler from dropping a result that nobody reads.
    static void Frame() {
        Interface::Current().LayOut();
        benchmark::DoNotOptimize(Interface::Current().Draw());
    }

    std::unique_ptr<Program> program;
    SceneObject* window = nullptr;
};

} // namespace

BENCHMARK_F(Crowd, NothingChanged)(benchmark::State& state) {
    for (auto _ : state)
        Frame();
}

BENCHMARK_F(Crowd, EveryTextChanged)(benchmark::State& state) {
    const auto texts = window->GetAllInChildren<Text>();
    // Becomes true in the first round, so a dot is added before one is ever cut off: "abc",
    // "abc.", "abc". Even an empty text is therefore never shortened below nothing, and the texts
    // don't grow with the number of rounds.
    bool isLonger = false;
    for (auto _ : state) {
        isLonger = !isLonger;
        for (Text* text : texts)
            text->SetText(isLonger ? text->GetText() + "." : text->GetText().substr(0, text->GetText().size() - 1));
        Frame();
    }
}

// What a window needs that opens for the first time: pictures that aren't in the atlas yet.
BENCHMARK_F(Crowd, NewPictures)(benchmark::State& state) {
    Look& look = Program::Part<Look>();
    for (auto _ : state) {
        // Has to be done in every round, otherwise only the first would find its pictures missing.
        look.atlas.Clear();
        Frame();
        // Four sizes of one icon, on top of what the window itself shows.
        for (const int size : {24, 50, 92, 122})
            look.IconSprite(look.icons.Find("money_soft"), size, 3);
    }
}

// Nothing is laid out here, so the search goes through the places that the frame in SetUp left.
BENCHMARK_F(Crowd, Touch)(benchmark::State& state) {
    for (auto _ : state)
        benchmark::DoNotOptimize(Interface::Current().At({270, 480}));
}
