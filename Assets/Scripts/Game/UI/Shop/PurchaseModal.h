// Shows what was bought.
#pragma once

#include "Core/SerializableType.h"
#include "engine/scene/References.h"

namespace Core {
class CanvasModal;
class IRewardInfo;
} // namespace Core
namespace Engine {
class Icon;
class Text;
} // namespace Engine
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ParamsUITargetProvider;

class PurchaseModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<PurchaseModal>& d);

protected:
    void OnStart() override;

private:
    // The picture for one kind of reward, and the key of what is said about it.
    struct Kind {
        Core::SerializableType reward = nullptr;
        std::string icon, line;
        static void Describe(Engine::Description<Kind>& d);
    };

    Engine::Ref<Engine::Text> rewardLabel;
    Engine::Ref<Engine::Icon> rewardImage;
    Engine::Ref<Korvane::Localization::LocalizeText> rewardLine;
    std::vector<Kind> kinds; // for others all stays as it is
    Core::IRewardInfo* rewardInfo = nullptr;
    Engine::Ref<ParamsUITargetProvider> targetProvider;
    Core::CanvasModal* modal = nullptr;
};

} // namespace Game::UI
