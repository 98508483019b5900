// What the checks of several infos have in common.
#pragma once

#include "Game/Data/Params/ParamsInfo.h"
#include "engine/runtime/Complaints.h"

namespace Game::Data {

// The only asset of that class: Info<ParamsInfo>() is Resources/Infos/ParamsInfo.json.
template <class T>
const T& Info() {
    return *Engine::Assets::Load<T>("Infos/" + Engine::Class::Of<T>().ShortName());
}

bool Is(const ParamId* param, ParamBehaviour behaviour);
bool IsSavedByModules(const ParamId* param);

// What a new location has of a parameter: from its Root, and from the modules that stand there from the start.
double AtStart(LocationId& location, const ParamId* param);

void CheckIcon(Engine::Complaints& complaints, const std::string& icon, const std::string& owner);
// Whether the key has a text.
void CheckText(Engine::Complaints& complaints, const std::string& key, const std::string& owner);

} // namespace Game::Data
