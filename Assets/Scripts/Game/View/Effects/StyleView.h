// Lets everything that is highlighted in a location pulse together.
#pragma once

#include "engine/scene/Component.h"

namespace Game::Data {
class StyleInfo;
}

namespace Game::View {

class StyleView final : public Engine::Component {
public:
    static void Describe(Engine::Description<StyleView>& d);

protected:
    void OnFrame() override;
    // The next location begins with the colours at rest.
    void OnDestroy() override { Show(0); }

private:
    void Show(float moment) const;

    Data::StyleInfo* info = nullptr;
};

} // namespace Game::View
