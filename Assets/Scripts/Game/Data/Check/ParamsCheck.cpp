/*
 * Checks the parameters, then the groups of units that count with them, then the list of those a
 * location makes. CheckParams must finish its first loop before the other steps, which look into
 * descriptions without asking whether there is one. The rules turn on two properties: whether a
 * parameter is Simple or an Accumulator, and whether modules save it. What is built up again at
 * each start must not be saved as well.
 */
#include "Game/Data/Check/CheckedContent.h"

#include <set>

namespace Game::Data {

static void CheckBehaviours(CheckedContent& c) {
    // Behaviour and saving are tested apart, so one parameter can give two lines.
    for (const ParamId* const param : {ParamIds::MoneySoft(), ParamIds::Level(), ParamIds::Merge()}) {
        if (!c.Is(param, ParamBehaviour::Simple))
            c.Report("{0} must be Simple: an accumulator would take every price again", *param);
        if (!c.IsSavedByModules(param))
            c.Report("{0} must be saved by modules: it would be lost at each restart", *param);
    }
    if (c.IsSavedByModules(ParamIds::UpgradeDuration()))
        c.Report("{0} must not be saved: it is built up again at each start", *ParamIds::UpgradeDuration());
    for (const ParamInfo& info : c.params->Params())
        for (const LinkedParam& link : info.links) {
            // The tests below look up the linked parameter's description, so an empty link ends
            // here.
            if (!link.param) {
                c.Report("{0} has a link to nothing", *info.id);
                continue;
            }
            // Holds for a link of either purpose. If A links B as its capacity, neither A nor B
            // may be saved; if A links B as its generator, A may be saved, but B may not and must
            // be an Accumulator.
            if (c.IsSavedByModules(link.param))
                c.Report("{0} must not be saved: capacities and generators are built up again at each start",
                         *link.param);
            if (link.purpose == LinkedParamPurpose::Capacity && c.IsSavedByModules(info.id))
                c.Report("{0} must not be saved: its units are counted again at each start", *info.id);
            if (link.purpose == LinkedParamPurpose::Generator && !c.Is(link.param, ParamBehaviour::Accumulator))
                c.Report("{0} generates {1} and must be an Accumulator", *link.param, *info.id);
        }
}

static void CheckGroups(CheckedContent& c) {
    for (UnitsGroup* const group : UnitsGroups::All()) {
        const bool hasSubgroups = !group->subgroups.empty();
        // A group may leave out any of these parameters: null is passed over, and so is one that
        // isn't needed.
        const auto accumulates = [&](const ParamId* param, bool isNeeded) {
            if (param && isNeeded && !c.Is(param, ParamBehaviour::Accumulator))
                c.Report("{0} of {1} must be an Accumulator", *param, *group);
        };
        accumulates(group->countParam, true);
        accumulates(group->capacityParam, true);
        // Only a group with subgroups must add up its exits; without them the behaviour is free,
        // though the next test still wants the parameter saved.
        accumulates(group->exitsCountParam, hasSubgroups);
        if (group->exitsCountParam && !c.IsSavedByModules(group->exitsCountParam))
            c.Report("{0} of {1} must be saved by modules", *group->exitsCountParam, *group);
        // The capacity is named twice, by the group and by the link of its count. Both must be the
        // same parameter, or the count would be limited by another one than the group says.
        if (group->countParam && group->capacityParam &&
            c.params->TryGet(group->countParam)->TryGet(LinkedParamPurpose::Capacity) != group->capacityParam)
            c.Report("{0} must link its capacity {1}", *group->countParam, *group->capacityParam);
        // Limits form a chain: the count is held by the capacity, and the capacity by a maximum of
        // its own. That last one must be Simple.
        if (group->capacityParam) {
            const ParamId* const maximum = c.params->TryGet(group->capacityParam)->TryGet(LinkedParamPurpose::Capacity);
            if (!maximum || !c.Is(maximum, ParamBehaviour::Simple))
                c.Report("{0} must link a Simple parameter as its own capacity", *group->capacityParam);
        }
        // A group that only gathers subgroups needs no entry in UnitsInfo.
        if (!c.units->TryGet(group) && !hasSubgroups)
            c.Report("{0} isn't shown in UnitsInfo", *group);
        // Exits are handed up by the parameter of each group on the way.
        if (!group->exitsCountParam && !group->GetExitsCountParamIds(false).empty())
            c.Report("{0} needs an exitsCountParam of its own: its exits would be lost at each restart", *group);
    }
}

// A location makes these parameters in this order, each with its generator and its capacity, and never again.
static void CheckRootParams(CheckedContent& c) {
    // Holds what is made so far, including the parameter at hand, so a link to itself is reported
    // too. If the list is A, B and B links A, then A is already there when B is reached, and the
    // line asks for A behind B.
    std::set<const ParamId*> made;
    for (const ParamId* const param : c.locations->rootParams) {
        if (!made.insert(param).second)
            c.Report("{0} stands twice among the rootParams", *param);
        for (const LinkedParam& link : c.params->TryGet(param)->links)
            if (made.contains(link.param))
                c.Report("{0} must stand behind {1} among the rootParams", *link.param, *param);
    }
    for (const UnitsGroup* const group : UnitsGroups::All())
        if (c.locations->IsRootParamId(group->capacityParam))
            c.Report("{0} must not be among the rootParams: {1} brings it along", *group->capacityParam,
                     *group->countParam);
    // Null is passed over, so optional parameters of groups and items can be handed in as they
    // are.
    const auto isRoot = [&](const ParamId* param, std::string_view what) {
        if (param && !c.locations->IsRootParamId(param))
            c.Report("{0} must be among the rootParams: it is {1}", *param, what);
    };
    isRoot(ParamIds::MoneySoft(), "the location's money");
    isRoot(c.locations->requirePreviousParamId, "what opens the next location");
    // Items are asked one by one, so a capacity that several share is reported for each of them.
    for (const LocationId* const location : LocationIds::All())
        for (const auto& item : c.items->Get(location))
            isRoot(item->common.capacityParamId, "how many items a location holds");
    for (const UnitsGroup* const group : UnitsGroups::All()) {
        isRoot(group->countParam, "how many units there are");
        isRoot(group->exitsCountParam, "how many units have left");
    }
}

void CheckParams(CheckedContent& c) {
    // Ends at the first parameter without a description, so one run names one at most, and none of
    // the later rules are tested.
    for (const ParamId* const param : ParamIds::All())
        if (!c.params->TryGet(param)) {
            c.Report("{0} isn't described in ParamsInfo: nothing can have it", *param);
            return; // what follows looks up all of them
        }
    CheckBehaviours(c);
    CheckGroups(c);
    CheckRootParams(c);
}

} // namespace Game::Data
