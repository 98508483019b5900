/*
 * Reads the merge board's quests, first things, prices and energy settings from one table. OnData
 * goes through the rows once: quests, things and prices each run until their first blank cell,
 * while energy is read from the first row alone. ReadQuest and ReadCell make one entry of a row,
 * or complain and give nothing. The results gather in local variables and replace the old ones
 * after the last row.
 */
#include "Game/Data/Merge/MergeInfo.h"

#include "Core/Extensions/To.h"
#include "packages/helpers/Tables/TableReader.h"

#include <algorithm>

namespace Game::Data {

using Korvane::Helpers::TableReader;

namespace {
// Four lists side by side.
enum Column : size_t { Wanted, Reward, Thing, Place, Sticky, EnergyMax, Period, OfferPrice, SellPrice };
} // namespace

std::shared_ptr<MergeEntityInfo> MergeEntityInfo::Create(const QuestArgs& args) {
    const auto info = std::make_shared<MergeEntityInfo>();
    // Parts that name no known kind are skipped. If none is left the result is null, so there is
    // no entity that asks for nothing.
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
    // Levels outside the list get the nearest price: with costs 5, 10, 20, level 0 gives 5 and
    // level 9 gives 20. The empty list is handled first, as std::clamp needs an upper bound no
    // smaller than the lower one.
    return costs.empty() ? 0 : costs[size_t(std::clamp(level, 1, int(costs.size())) - 1)];
}

static MergeInfo::Quest ReadQuest(TableReader& table) {
    const auto entity = QuestInfoFactory::TryCreateEntity("False", MergeEntityInfo::Key, table.Cell(Wanted));
    const auto reward = QuestInfoFactory::TryCreateReward("Merge", table.Cell(Reward));
    if (!entity)
        table.Complain(Wanted, "Unknown quest entity: {0}", table.Cell(Wanted));
    else if (!reward)
        table.Complain(Reward, "Unknown quest reward: {0}", table.Cell(Reward));
    else
        return std::make_shared<MergeQuestInfo>(MergeQuestInfo{entity, reward});
    return nullptr;
}

static std::optional<InitialCell> ReadCell(TableReader& table) {
    // A plain "Sock" has index 0; the cell made below raises it to 1, the first level.
    const MergableDescriptor what(table.Cell(Thing));
    const std::string_view place = table.Cell(Place);
    const size_t middle = place.find(';');
    const auto x = Core::To::Int(place.substr(0, middle));
    // "2;5" gives x 2 and y 5. Without a semicolon y stays empty, and the place is complained of
    // below.
    const auto y = middle == place.npos ? std::nullopt : Core::To::Int(place.substr(middle + 1));
    const auto sticky = Core::To::Bool(table.Cell(Sticky));
    if (!what.id)
        table.Complain(Thing, "Unknown mergable: {0}", table.Cell(Thing));
    else if (!x || !y)
        table.Complain(Place, "Incorrect position for: {0}", what.id->ToString());
    else if (!sticky)
        table.Complain(Sticky, "Incorrect sticky value for: {0}", what.id->ToString());
    else
        return InitialCell{{what.id, std::max(1, what.index)}, {*x, *y}, *sticky};
    return std::nullopt;
}

void MergeInfo::OnData(TableReader& table) {
    table.SetTitleRows(2);
    std::vector<Quest> newQuests;
    std::vector<InitialCell> newCells;
    std::vector<double> newCosts;
    double energyMax = energyRange.max;
    int newPeriod = energyPeriod, newPrice = energyOfferPrice;
    bool hasQuests = true, hasCells = true, hasCosts = true;
    for (bool isFirst = true; table.Next(); isFirst = false) {
        // Once a list has met a blank cell, its flag stays false and later cells in that column
        // are ignored. A row that merely can't be read doesn't end the list: only that entry is
        // missing.
        const auto goesOn = [&](bool& has, size_t column) { return has = has && !Engine::IsBlank(table.Cell(column)); };
        if (goesOn(hasQuests, Wanted))
            if (const Quest quest = ReadQuest(table))
                newQuests.push_back(quest);
        if (goesOn(hasCells, Thing))
            if (const auto cell = ReadCell(table))
                newCells.push_back(*cell);
        if (isFirst) {
            energyMax = table.Double(EnergyMax, energyMax);
            newPeriod = table.Int(Period, newPeriod);
            newPrice = table.Int(OfferPrice, newPrice);
            if (newPeriod <= 0)
                table.Complain(Period, "Energy takes time to come back");
        }
        if (goesOn(hasCosts, SellPrice))
            newCosts.push_back(table.Double(SellPrice));
    }
    // Thrown before any member is touched, so the old board data stays whole.
    if (newCosts.empty())
        throw std::runtime_error("Nothing has a price.");
    quests = std::move(newQuests);
    initialCells = std::move(newCells);
    costs = std::move(newCosts);
    energyRange = {0, energyMax};
    // A period of 0 or less was complained of above; the old one stays, while the rest of the
    // table is taken.
    if (newPeriod > 0)
        energyPeriod = newPeriod;
    energyOfferPrice = newPrice;
}

void MergeInfo::Describe(Engine::Description<MergeInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&MergeInfo::mergeParamId, &MergeInfo::energyParamId, &MergeInfo::energyRate, &MergeInfo::energyPeriod,
               &MergeInfo::energyRange, &MergeInfo::energyOfferPrice>();
}

} // namespace Game::Data
