#include "Game/UI/Statistics/StatisticsModal.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/StyleInfo.h"
#include "engine/canvas/Shape.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"

namespace Game::UI {

static std::string Signed(double amount) {
    return Engine::FormatNumber(amount, "+0.##;-0.##;0");
}

void StatisticsModal::OnStart() {
    moneySoftGenerator = dynamic_cast<Controller::ParamAccumulator*>(
        params->TryGetLinkedParam(Data::ParamIds::MoneySoft(), Data::LinkedParamPurpose::Generator));
    if (!moneySoftGenerator)
        return;
    moneySoftGenerator->OnChanged.AddListener(this, [this] { Update(); });
    for (Data::ParamId* const id : {energyId, waterId})
        if (Controller::IParam* const used = params->TryGetParam(id))
            used->OnChanged.AddListener(this, [this] { Update(); });
    for (const Data::UnitsGroup* const group : {guestsGroup, staffGroup})
        if (Controller::IParam* const count = groups->TryGetCountPersistent(group))
            count->OnChanged.AddListener(this, [this] { Update(); });
    Update();
}

StatisticsModal::Sources StatisticsModal::Wards() const {
    Sources wards;
    for (Controller::ModuleController* const ward : location->Get(wardModuleId)) {
        wards.insert(ward->Parent()->Descriptor().ToString());
        for (const Controller::ModuleController* const part : ward->EnumerateDescending(true))
            wards.insert(part->Descriptor().ToString());
    }
    return wards;
}

StatisticsModal::Sources StatisticsModal::UnitsOf(const Data::UnitsGroup& group) const {
    Sources sources;
    for (const Controller::UnitController* const unit : units->Get(&group))
        sources.insert(unit->Descriptor().ToString());
    return sources;
}

StatisticsModal::Sources StatisticsModal::Services(const Sources& wards) const {
    Sources services;
    for (const Controller::ModuleController* const module : location->RootModule().EnumerateDescending(true))
        if (const std::string name = module->Descriptor().ToString(); !wards.contains(name))
            services.insert(name);
    return services;
}

double StatisticsModal::GetSummaryEffect(const Controller::ParamAccumulator& param, const Sources& sources) {
    double sum = 0;
    for (const std::string& source : sources)
        sum += param.GetAddition(source);
    return sum;
}

void StatisticsModal::Update() {
    const double income = *moneySoftGenerator, base = location->Info().moneySoftBaseIncome;
    const Sources rooms = Wards(), services = Services(rooms);
    const double wards = GetSummaryEffect(*moneySoftGenerator, rooms),
                 guests = GetSummaryEffect(*moneySoftGenerator, UnitsOf(*guestsGroup)),
                 staff = GetSummaryEffect(*moneySoftGenerator, UnitsOf(*staffGroup));
    hourlyIncomePanel->SetBox(income > 0 ? "books" : "books.red");
    hourlyIncomeLabel->SetText(Signed(income));
    Write(locationBaseIncomeLabel, base);
    Write(wardsDailyIncomeLabel, wards);
    Write(wardsIncomeLabel, wards);
    Write(guestsDailyIncomeLabel, guests);
    Write(staffDailyIncomeLabel, staff);
    Write(staffIncomeLabel, staff);
    Write(servicesIncomeLabel, moneySoftGenerator->Sum() - base - wards - guests - staff);
    Write(bonusesIncomeLabel, income - moneySoftGenerator->Sum());
    WriteUse(wardsEnergyLabel, energyId, rooms);
    WriteUse(wardsWaterLabel, waterId, rooms);
    WriteUse(servicesEnergyLabel, energyId, services);
    WriteUse(servicesWaterLabel, waterId, services);
    WriteCount(wardsCapacityLabel, *guestsGroup, groups->GetCapacity(guestsGroup));
    WriteCount(staffCapacityLabel, *staffGroup, groups->GetCapacityAtHome(*staffGroup));
}

void StatisticsModal::Write(const Engine::Ref<Engine::Text>& label, double amount) const {
    if (!label)
        return;
    label->SetText(Signed(amount));
    label->SetColor(amount < 0 ? styleInfo->darkNegativeTextColor : styleInfo->darkPositiveTextColor);
}

void StatisticsModal::WriteUse(const Engine::Ref<Engine::Text>& label, Data::ParamId* used,
                               const Sources& sources) const {
    const auto* const param = dynamic_cast<const Controller::ParamAccumulator*>(params->TryGetParam(used));
    if (!label || !param)
        return;
    const std::string amount = Engine::FormatNumber(GetSummaryEffect(*param, sources), "0.##;0.##;0");
    label->SetText(param->Info() ? param->Info()->FormatLabel(amount) : amount);
}

void StatisticsModal::WriteCount(const Engine::Ref<Engine::Text>& label, const Data::UnitsGroup& group,
                                 int capacity) const {
    Say(label, Engine::Format("{0}/{1}", groups->GetCountPersistent(&group), capacity));
}

void StatisticsModal::Describe(Engine::Description<StatisticsModal>& d) {
    d.Bases<Component>();
    d.Authored<&StatisticsModal::energyId, &StatisticsModal::waterId, &StatisticsModal::wardModuleId,
               &StatisticsModal::guestsGroup, &StatisticsModal::staffGroup, &StatisticsModal::hourlyIncomePanel,
               &StatisticsModal::hourlyIncomeLabel, &StatisticsModal::locationBaseIncomeLabel,
               &StatisticsModal::wardsDailyIncomeLabel, &StatisticsModal::wardsIncomeLabel,
               &StatisticsModal::guestsDailyIncomeLabel, &StatisticsModal::staffDailyIncomeLabel,
               &StatisticsModal::staffIncomeLabel, &StatisticsModal::servicesIncomeLabel,
               &StatisticsModal::bonusesIncomeLabel, &StatisticsModal::wardsCapacityLabel,
               &StatisticsModal::staffCapacityLabel, &StatisticsModal::wardsEnergyLabel,
               &StatisticsModal::wardsWaterLabel, &StatisticsModal::servicesEnergyLabel,
               &StatisticsModal::servicesWaterLabel>();
    d.Injected(&StatisticsModal::params, &StatisticsModal::location, &StatisticsModal::units, &StatisticsModal::groups,
               &StatisticsModal::styleInfo);
}

} // namespace Game::UI
