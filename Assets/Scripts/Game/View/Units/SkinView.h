// Dresses a unit in what its group wears. Stands beside the unit's model.
#pragma once

#include "engine/scene/ModelView.h"
#include "engine/scene/References.h"

namespace Game::Controller {
class SkinsController;
}
namespace Game::Data {
class UnitsGroup;
}

namespace Game::View {

class SkinView final : public Engine::Component {
public:
    static void Describe(Engine::Description<SkinView>& d);

protected:
    void OnStart() override;

private:
    void UpdateSkin();

    Controller::SkinsController* skins = nullptr;
    const Data::UnitsGroup* group = nullptr;
    Engine::ModelNode bare; // the model as it was made
};

} // namespace Game::View
