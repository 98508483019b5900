/*
 * Finds icons and texts that the content names but that don't exist. CheckLooks first holds the
 * names of icons against the list in Icons.json, then asks the Localizator about the keys of
 * texts. Both steps walk the identifiers and infos and hand each name to a small lambda together
 * with its owner, so that a line tells what is absent and who wants it. A name with several owners
 * is reported for each of them.
 */
#include "Game/Data/Check/CheckedContent.h"
#include "Game/Data/Research/ModuleResearchInfo.h"
#include "Game/Data/Research/TalentResearchInfo.h"
#include "engine/runtime/Content.h"
#include "packages/localization/Localizator.h"

namespace Game::Data {

static void CheckIcons(CheckedContent& c) {
    // Read once for the whole walk. The file must have a member "icons", since each search goes
    // through it.
    const Engine::Json icons = Engine::Content::ReadJson("Resources/Interface/Icons.json");
    const auto check = [&](const std::string& icon, const std::string& owner) {
        if (!icons.Find("icons")->Find(icon))
            c.Report("{0}: there is no icon '{1}'", owner, icon);
    };
    for (const ParamInfo& info : c.params->Params())
        check(info.icon, info.id->ToString());
    // Units, jobs and items are listed per location, so one that stands in three locations with an
    // unknown icon gives three lines.
    for (const LocationId* const location : LocationIds::All()) {
        for (const auto& unit : c.units->Get(location))
            check(unit->Icon(), unit->unit->ToString());
        for (const auto& job : c.schedule->Get(location))
            check(job->Icon(), job->job->ToString());
        for (const auto& item : c.items->Get(location))
            check(item->common.icon, item->id->ToString());
    }
    // A quest without Common() is passed over before its icon is asked for.
    for (const auto& quest : c.quests->Quests())
        if (quest->Common())
            check(quest->Icon(), quest->LocalizationId());
    for (const auto& chest : c.quests->Chests())
        for (const std::string& icon : {chest->closed, chest->opened})
            check(icon, chest->id->ToString());
    for (const auto& group : c.research->GroupsInfo())
        for (const std::string& icon : {group.icon, group.preview})
            check(icon, group.researchGroup->ToString());
    // The type decides which icons count: a talent has one of its own, a module's research has one
    // for each module it requires. Research of another type is passed over.
    for (const auto& research : c.research->AllResearchInfo())
        if (const auto* const talent = dynamic_cast<const TalentResearchInfo*>(research.get()))
            check(talent->Icon(), research->ResearchId());
        else if (const auto* const area = dynamic_cast<const ModuleResearchInfo*>(research.get()))
            for (const RequiredModuleInfo& required : area->RequiredModulesInfo())
                check(required.spriteName, research->ResearchId());
    // Only the preview for index 0 is looked up, whatever other indexes a module has. The Root may
    // go without a preview, but if it has one, its icon must exist too.
    for (ModuleId* const module : ModuleIds::All())
        if (const ModulePreview* const preview = c.modules->TryGetModuleView({module, 0}))
            check(preview->icon, module->ToString());
        else if (module != ModuleIds::Root())
            c.Report("{0} has no preview in ModulesInfo", *module);
}

static void CheckTexts(CheckedContent& c) {
    const auto check = [&](const std::string& key, const std::string& owner) {
        if (!Korvane::Localization::Localizator::IsLocalizable(key))
            c.Report("{0}: there is no text for '{1}'", owner, key);
    };
    // isDescribed is tested while running, not while compiling, so each kind of identifier passed
    // here needs ToLocalizationDescriptionId even where false is given.
    const auto checkAll = [&](const auto& ids, bool isDescribed) {
        for (const auto* const id : ids) {
            check(id->ToLocalizationId(), id->ToString());
            if (isDescribed)
                check(id->ToLocalizationDescriptionId(), id->ToString());
        }
    };
    checkAll(LocationIds::All(), true);
    checkAll(UnitIds::All(), true);
    checkAll(UnitsGroups::All(), false);
    checkAll(ParamIds::All(), false);
    checkAll(ItemIds::All(), false);
    checkAll(JobIds::All(), false);
    checkAll(IntentIds::All(), false);
    checkAll(ChestsIds::All(), false);
    checkAll(ResearchGroups::All(), true);
    checkAll(TalentIds::All(), true);
    // Talents were covered by their identifiers above. Research of modules is asked for its own
    // keys instead: a short one, a full one and any number of teasers.
    for (const auto& research : c.research->AllResearchInfo())
        if (const auto* const area = dynamic_cast<const ModuleResearchInfo*>(research.get())) {
            check(area->LocalizeKey(), research->ResearchId());
            check(area->LocalizeKeyFull(), research->ResearchId());
            for (const std::string& teaser : area->Teasers())
                check(teaser, research->ResearchId());
        }
    // The Root needs a name but no description, which is why modules don't go through checkAll.
    for (const ModuleId* const module : ModuleIds::All()) {
        check(module->ToLocalizationId(), module->ToString());
        if (module != ModuleIds::Root())
            check(module->ToLocalizationDescriptionId(), module->ToString());
    }
    for (const auto& location : c.locations->All())
        for (const std::string& teaser : location->teasers)
            check(teaser, location->id->ToString());
    // Both messages must be set in the schedule, since their keys are read straight from them.
    check(c.schedule->positiveIncomeMessage->messageId, "ScheduleInfo");
    check(c.schedule->negativeIncomeMessage->messageId, "ScheduleInfo");
}

void CheckLooks(CheckedContent& c) {
    CheckIcons(c);
    CheckTexts(c);
}

} // namespace Game::Data
