#include "Core/UI/Layout/CoversScene.h"

#include "engine/canvas/Interface.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Program.h"

#include <algorithm>

namespace Core {

using namespace Engine;

namespace {

struct Covers {
    std::vector<const CoversScene*> all;
    std::vector<Rect> seen; // in the frame in which somebody asked last
    uint64_t frame = 0;
};

} // namespace

void CoversScene::OnEnable() {
    Program::Part<Covers>().all.push_back(this);
}

void CoversScene::OnDisable() {
    std::erase(Program::Part<Covers>().all, this);
}

void CoversScene::Join(Element& element) {
    isSeen = element.alpha > 0;
}

bool CoversScene::Hides(const Rect& pixels) {
    Covers& covers = Program::Part<Covers>();
    if (std::exchange(covers.frame, FrameLoop::Current().Frame()) != FrameLoop::Current().Frame()) {
        covers.seen.clear();
        for (const CoversScene* const cover : covers.all)
            if (cover->isSeen) {
                const auto [size, toScreen] = Interface::Current().SpotOf(&cover->Area());
                covers.seen.push_back(toScreen.Bounds({0, 0, size.x, size.y}));
            }
    }
    return std::ranges::any_of(covers.seen, [&](const Rect& cover) { return cover.Overlaps(pixels); });
}

void CoversScene::Describe(Description<CoversScene>& d) {
    d.Bases<InterfaceComponent>();
}

} // namespace Core
