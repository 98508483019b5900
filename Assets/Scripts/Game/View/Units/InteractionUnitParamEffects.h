// Lets a unit get from the module that serves it what that module has: rest from a bed, food at a table. One whole
// usage gives as much as the module's parameter says.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/scene/Component.h"

#include <memory>

namespace Game::View {

class IAction;
class Usage;

class InteractionUnitParamEffects final : public Engine::Component {
public:
    // "excludeParams": what usages don't change; may be left out.
    static void Describe(Engine::Description<InteractionUnitParamEffects>& d);

protected:
    void OnStart() override;
    void OnDestroy() override { Remove(); }

private:
    void ListenAction(const std::shared_ptr<IAction>& action);
    void ApplyProgress(bool isInProgress);
    void Remove();

    std::vector<Data::ParamId*> excludeParams;

    std::shared_ptr<Usage> usage; // the last one that gave or gives anything
    std::string source;           // its module
    std::vector<const Data::ParamId*> drivenParams;
};

} // namespace Game::View
