// What a room can be devoted to, beyond what its kind does.
#pragma once

#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

class SpecializationIds;
class SpecializationId final : public Core::Entry<SpecializationIds, SpecializationId> {
public:
    ModuleId* targetModuleId = nullptr; // the kind of module that can take it
    ModuleId* moduleId = nullptr;       // the kind of module that it stands for
    ParamId* necessityId = nullptr;     // the need that it serves
    std::string grayIcon, colorIcon;

    static void Describe(Engine::Description<SpecializationId>& d);

private:
    std::string LocalizationPrefix() const override { return "specialization"; }
};

class SpecializationIds final : public Core::ScriptableEnum<SpecializationIds, SpecializationId> {
public:
    // The entry that means: no specialization.
    static SpecializationId* None() { return Instance().none; }
    // The first one that stands for that kind of module; none when there is none.
    static SpecializationId* TryGetOf(const ModuleId* moduleId);
    // All that a module of that kind can take.
    static std::vector<SpecializationId*> TryGetFor(const ModuleId* targetModuleId);

    static void Describe(Engine::Description<SpecializationIds>& d);

private:
    SpecializationId* none = nullptr;
};

} // namespace Game::Data

// Compiled once, in Register.cpp.
extern template class Core::ScriptableEnum<Game::Data::SpecializationIds, Game::Data::SpecializationId>;
