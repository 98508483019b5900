#include "Game/Data/Merge/MergeInfo.h"

#include "Core/Extensions/To.h"
#include "packages/helpers/Tables/TableReader.h"

#include <algorithm>

namespace Game::Data {

using Korvane::Helpers::TableReader;

namespace {
// Four lists side by side.
enum Column : size_t { Wanted, Reward, Thing, Place, Sticky, EnergyMax, EnergyPeriod, OfferPrice, SellPrice };
} // namespace

std::shared_ptr<MergeEntityInfo> MergeEntityInfo::Create(const QuestArgs& args) {
    const auto info = std::make_shared<MergeEntityInfo>();
    for (const std::string& text : QuestInfoFactory::Positional(args))
        if (const MergableDescriptor wanted(text); wanted.id)
            info->mergables.push_back({wanted.id, wanted.index});
    return info->mergables.empty() ? nullptr : info;
}

std::vector<std::string> MergeEntityInfo::EnumerateLocalizationSuffixes() const {
    std::vector<std::string> suffixes;
    for (const Mergable& mergable : mergables)
        suffixes.push_back(mergable.id->ToLocalizationId());
    suffixes.push_back("mergable");
    return suffixes;
}

void MergeEntityInfo::Describe(Engine::Description<MergeEntityInfo>& d) {
    d.Bases<IEntityInfo>();
}

double MergeInfo::GetCost(int level) const {
    return costs.empty() ? 0 : costs[size_t(std::clamp(level, 1, int(costs.size())) - 1)];
}

void MergeInfo::OnData(TableReader& table) {
    table.SetTitleRows(2);
    quests.clear();
    initialCells.clear();
    costs.clear();
    bool hasQuests = true, hasCells = true, hasCosts = true;
    for (bool isFirst = true; table.Next(); isFirst = false) {
        const auto goesOn = [&](bool& has, size_t column) { return has = has && !Engine::IsBlank(table.Cell(column)); };
        if (goesOn(hasQuests, Wanted))
            ReadQuest(table);
        if (goesOn(hasCells, Thing))
            ReadCell(table);
        if (isFirst)
            ReadSettings(table);
        if (goesOn(hasCosts, SellPrice))
            costs.push_back(table.Double(SellPrice));
    }
    if (costs.empty())
        table.Complain("Nothing has a price");
}

void MergeInfo::ReadQuest(TableReader& table) {
    const auto entity = QuestInfoFactory::TryCreateEntity("False", MergeEntityInfo::Key, table.Cell(Wanted));
    const auto reward = QuestInfoFactory::TryCreateReward("Merge", table.Cell(Reward));
    if (!entity)
        table.Complain(Wanted, "Unknown quest entity: {0}", table.Cell(Wanted));
    else if (!reward)
        table.Complain(Reward, "Unknown quest reward: {0}", table.Cell(Reward));
    else
        quests.push_back({entity, reward});
}

void MergeInfo::ReadCell(TableReader& table) {
    const MergableDescriptor what(table.Cell(Thing));
    const std::string_view place = table.Cell(Place);
    const size_t middle = place.find(';');
    const auto x = Core::To::Int(place.substr(0, middle));
    const auto y = middle == place.npos ? std::nullopt : Core::To::Int(place.substr(middle + 1));
    const auto sticky = Core::To::Bool(table.Cell(Sticky));
    if (!what.id)
        table.Complain(Thing, "Unknown mergable: {0}", table.Cell(Thing));
    else if (!x || !y)
        table.Complain(Place, "Incorrect position for: {0}", what.id->ToString());
    else if (!sticky)
        table.Complain(Sticky, "Incorrect sticky value for: {0}", what.id->ToString());
    else
        initialCells.push_back({{what.id, std::max(1, what.index)}, {*x, *y}, *sticky});
}

void MergeInfo::ReadSettings(TableReader& table) {
    energyRange = {0, table.Double(EnergyMax, energyRange.max)};
    if (const int period = table.Int(Column::EnergyPeriod, energyPeriod); period > 0)
        energyPeriod = period;
    else
        table.Complain(Column::EnergyPeriod, "Energy takes time to come back");
    energyOfferPrice = table.Int(OfferPrice, energyOfferPrice);
}

void MergeInfo::Describe(Engine::Description<MergeInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&MergeInfo::mergeParamId, &MergeInfo::energyParamId, &MergeInfo::energyRate, &MergeInfo::energyPeriod,
               &MergeInfo::energyRange, &MergeInfo::energyOfferPrice>();
}

} // namespace Game::Data
