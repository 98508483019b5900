/*
 * Fills the list that ParamIds hands out unchanged from authored data.
 */
#include "Game/View/Modules/ParamsContainer.h"

namespace Game::View {

void ParamsContainer::Describe(Engine::Description<ParamsContainer>& d) {
    d.Bases<Component, IParamIdsContainer>();
    d.Authored<&ParamsContainer::params>();
}

} // namespace Game::View
