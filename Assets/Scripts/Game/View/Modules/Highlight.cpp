#include "Game/View/Modules/Highlight.h"

#include "Game/Data/StyleInfo.h"
#include "packages/helpers/Utils/Const.h"

#include <algorithm>

namespace Game::View {

using Engine::Color;

void Highlight::Show(const Engine::SceneObject& object, const Data::HighlightMaterial& material) {
    const auto& [color, cover, glow] = material;
    const Color pure = color.Faded(1 / std::max(color.a, Korvane::Helpers::Const::Tiny));
    for (Engine::ModelView* const model : object.GetAllInChildren<Engine::ModelView>()) {
        const Look& own = OwnLook(*model);
        model->tint = own.tint * Engine::Mix(Color(), pure, std::max(color.a, cover));
        model->glow = std::max(own.glow, glow + color.a / 2);
    }
}

void Highlight::End() {
    for (const Look& own : looks)
        if (own.model) {
            own.model->tint = own.tint;
            own.model->glow = own.glow;
        }
    looks.clear();
}

auto Highlight::OwnLook(Engine::ModelView& model) -> const Look& {
    const auto known = std::ranges::find(looks, &model, [](const Look& look) { return look.model.Get(); });
    return known != looks.end() ? *known : looks.emplace_back(&model, model.tint, model.glow);
}

} // namespace Game::View
