/*
 * Acts as a worker on the ConstructableModule above it: takes up a construction on start, sets it
 * active, and disposes of it when destroyed.
 */
#include "Game/View/Modules/SiteBuilder.h"

#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/View/Modules/ConstructableModule.h"

namespace Game::View {

void SiteBuilder::OnStart() {
    auto* const module = Object().GetInParents<ConstructableModule>();
    if (!module)
        throw std::logic_error("A SiteBuilder needs a ConstructableModule above it.");
    // This may give nothing; then the builder stays idle and OnDestroy has nothing to end.
    construction = module->TryStartAction(*this, Picking::Fast);
    if (construction)
        construction->isActive.Set(true);
}

void SiteBuilder::OnDestroy() {
    if (construction)
        construction->Dispose();
}

void SiteBuilder::Describe(Engine::Description<SiteBuilder>& d) {
    d.Bases<Component>();
    d.Injected(&SiteBuilder::params);
}

} // namespace Game::View
