#include "Core/UI/RandomSpriteImage.h"

#include "engine/canvas/Icon.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

namespace Core {

void RandomSpriteImage::Randomize() {
    if (auto* const image = Object().Get<Engine::Icon>())
        image->SetName(Korvane::Helpers::GetRandom(sprites));
}

void RandomSpriteImage::Describe(Engine::Description<RandomSpriteImage>& d) {
    d.Bases<Component>();
    d.Authored<&RandomSpriteImage::sprites>();
}

} // namespace Core
