#include "Game/Data/Params/ParamsInfo.h"

#include "engine/runtime/Format.h"

namespace Game::Data {

const ParamInfo* ParamsInfo::TryGet(const ParamId* id) const {
    const auto found = namedParams.find(id);
    return found == namedParams.end() ? nullptr : found->second;
}

void ParamsInfo::OnEnable() {
    for (ParamInfo& info : params) {
        if (!info.id)
            throw std::invalid_argument("Each parameter needs its id.");
        if (!namedParams.emplace(info.id, &info).second)
            Engine::Log::Warning(Engine::Format("{0} {1} is duplicated", "ParamInfo", *info.id));
    }
    for (const ParamInfo& info : params)
        for (const LinkedParam& link : info.links)
            if (const auto target = namedParams.find(link.param); target != namedParams.end())
                target->second->AddBackLink({link.purpose, info.id});
}

void ParamsInfo::Describe(Engine::Description<ParamsInfo>& d) {
    d.Bases<Engine::Asset>();
    d.Authored<&ParamsInfo::params>();
}

} // namespace Game::Data
