// The amount of a reward as a text of its own: "+1.5K".
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Text;
}
namespace Game::Data {
class ParamsInfo;
}

namespace Game::UI {

class RewardTextView : public Engine::Component {
public:
    // Written like soft money, whatever it is.
    void SetReward(double amount);

    static void Describe(Engine::Description<RewardTextView>& d);

private:
    Engine::Ref<Engine::Text> infoText;
    std::string positivePrefix, negativePrefix;
    const Data::ParamsInfo* paramsInfo = nullptr;
};

} // namespace Game::UI
