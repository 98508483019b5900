#include "Game/Data/Params/ParamsInfo.h"

#include "Game/Data/Check/Rules.h"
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

static void CheckLinks(const ParamInfo& info, Engine::Complaints& complaints) {
    for (const LinkedParam& link : info.links) {
        if (!link.param) {
            complaints.Add("{0} has a link to nothing", *info.id);
            continue;
        }
        if (IsSavedByModules(link.param))
            complaints.Add("{0} must not be saved: capacities and generators are built up again at each start",
                           *link.param);
        if (link.purpose == LinkedParamPurpose::Capacity && IsSavedByModules(info.id))
            complaints.Add("{0} must not be saved: its units are counted again at each start", *info.id);
        if (link.purpose == LinkedParamPurpose::Generator && !Is(link.param, ParamBehaviour::Accumulator))
            complaints.Add("{0} generates {1} and must be an Accumulator", *link.param, *info.id);
    }
}

void ParamsInfo::Check(Engine::Complaints& complaints) const {
    for (const ParamId* const param : ParamIds::All())
        if (!TryGet(param))
            complaints.Add("{0} isn't described in ParamsInfo: nothing can have it", *param);
    for (const ParamId* const param : {ParamIds::MoneySoft(), ParamIds::Level(), ParamIds::Merge()}) {
        if (!Is(param, ParamBehaviour::Simple))
            complaints.Add("{0} must be Simple: an accumulator would take every price again", *param);
        if (!IsSavedByModules(param))
            complaints.Add("{0} must be saved by modules: it would be lost at each restart", *param);
    }
    if (IsSavedByModules(ParamIds::UpgradeDuration()))
        complaints.Add("{0} must not be saved: it is built up again at each start", *ParamIds::UpgradeDuration());
    for (const ParamInfo& info : params) {
        CheckIcon(complaints, info.icon, info.id->ToString());
        CheckLinks(info, complaints);
    }
}

void ParamsInfo::Describe(Engine::Description<ParamsInfo>& d) {
    d.Bases<Engine::Asset>();
    d.Authored<&ParamsInfo::params>();
}

} // namespace Game::Data
