#include "Game/View/Effects/StyleView.h"

#include "Game/Data/StyleInfo.h"
#include "engine/runtime/FrameLoop.h"

#include <cmath>

namespace Game::View {

void StyleView::OnFrame() {
    const double seconds = Engine::FrameLoop::Current().Now(Engine::Clock::Unscaled);
    Show(0.5f + 0.5f * float(std::sin(seconds * double(info->blinkSpeed))));
}

void StyleView::Show(float moment) const {
    for (Data::BlinkingMaterial* const look : {&info->highlightOwned, &info->highlightVacant})
        look->material.color = look->colors.Evaluate(moment);
}

void StyleView::Describe(Engine::Description<StyleView>& d) {
    d.Bases<Component>();
    d.Injected(&StyleView::info);
}

} // namespace Game::View
