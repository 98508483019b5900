// A short notice with one button, over everything else. Its template is GDPR/KorvaneDialog.
#pragma once

#include "engine/scene/Operations.h"

namespace Engine {
class Text;
}

namespace Korvane::Services {

class KorvaneDialog final : public Engine::Component {
public:
    // The open one, or else a new one.
    static KorvaneDialog& Instance();
    void Show(const std::string& title, const std::string& message, const std::string& buttonText);
    void Hide() { Object().Destroy(); }

    static void Describe(Engine::Description<KorvaneDialog>& d);

protected:
    void OnFrame() override;

private:
    Engine::Ref<Engine::Text> header, text, button;
};

} // namespace Korvane::Services
