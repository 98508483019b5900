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

namespace Game::UI {

class ParamsUITargetProvider;

class PurchaseModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<PurchaseModal>& d);

protected:
    void OnStart() override;

private:
    // The picture for one kind of reward.
    struct Picture {
        Core::SerializableType reward = nullptr;
        std::string icon;
        static void Describe(Engine::Description<Picture>& d);
    };

    Engine::Ref<Engine::Text> rewardLabel;
    Engine::Ref<Engine::Icon> rewardImage;
    std::vector<Picture> pictures; // for others the image stays as it is
    Core::IRewardInfo* rewardInfo = nullptr;
    Engine::Ref<ParamsUITargetProvider> targetProvider;
    Core::CanvasModal* modal = nullptr;
};

} // namespace Game::UI
