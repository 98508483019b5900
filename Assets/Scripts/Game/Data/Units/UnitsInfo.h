// All units of the game, by location: the table Tables/units.tsv, and how their groups are shown.
//
// Rows are shared: who holds one keeps it when a new table arrives.
#pragma once

#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Tables/NamedRows.h"
#include "packages/helpers/Tables/RemoteData.h"

namespace Game::Data {

class UnitInfo;
class UnitIncomeMessage;
class UnitsGroupInfo;

class UnitsInfo final : public Korvane::Helpers::RemoteData {
public:
    using Row = std::shared_ptr<UnitInfo>;

    UnitsInfo();

    std::vector<std::shared_ptr<UnitsGroupInfo>> groupInfos;
    std::vector<ParamId*> unitCommonParams;    // what every unit has
    std::vector<UnitId*> unitsHomeModuleOwned; // they stay only while a home module of theirs is owned

    // In the order of the table; empty for a location without units.
    std::vector<Row> Get(const LocationId* location) const { return units.Get(location); }
    // Those whose group is that one or lies below it.
    std::vector<Row> Get(const LocationId* location, const UnitsGroup& group) const;
    // None when the location doesn't know the kind.
    Row TryGet(const LocationId* location, const UnitId* unit) const { return units.TryGet(location, unit); }
    // None when the group isn't shown at all.
    std::shared_ptr<UnitsGroupInfo> TryGet(const UnitsGroup* group) const;

    // The toast for units of a group that come or go; none when there is none for it or a group above it.
    UnitIncomeMessage* TryGetEnterMessage(const UnitsGroup& group) const;
    UnitIncomeMessage* TryGetExitMessage(const UnitsGroup& group) const;
    // Whether units have this parameter themselves.
    bool IsUnitParamId(const ParamId* param) const;

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<UnitsInfo>& d);

protected:
    void OnData(Korvane::Helpers::TableReader& table) override;

private:
    using Messages = std::vector<std::shared_ptr<UnitIncomeMessage>>;

    void Present(UnitInfo& row) const;

    ParamsContainerId* paramsContainerId = nullptr;
    std::shared_ptr<UnitsGroupInfo> unknownUnitsGroupInfo; // for kinds that no group lists
    std::vector<ParamId*> ignoreParamIds;                  // effects of 0 on them are left out
    Messages unitEnterIncomeMessages, unitExitIncomeMessages;
    NamedRows<UnitId, UnitInfo> units;
};

} // namespace Game::Data
