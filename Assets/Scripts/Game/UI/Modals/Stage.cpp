#include "Game/UI/Modals/Stage.h"

#include <algorithm>

namespace Game::UI {

bool Stage::IsFree() const {
    return !speaking &&
           std::ranges::none_of(waiting, [](const Turn* turn) { return !turn->isReady || turn->isReady(); });
}

Stage::Turn::Turn(Stage& stage, std::function<bool()> isReady) : stage(&stage), isReady(std::move(isReady)) {
    stage.waiting.push_back(this);
}

Stage::Turn::~Turn() {
    if (!stage)
        return;
    std::erase(stage->waiting, this);
    if (HasBegun())
        stage->speaking = nullptr;
}

bool Stage::Turn::TryBegin() {
    if (!stage || HasBegun())
        return HasBegun();
    if (stage->speaking || (isReady && !isReady()))
        return false;
    std::erase(stage->waiting, this);
    stage->speaking = this;
    return true;
}

} // namespace Game::UI
