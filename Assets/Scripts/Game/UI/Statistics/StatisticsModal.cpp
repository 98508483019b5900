#include "Game/UI/Statistics/StatisticsModal.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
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
    return Engine::FormatNumber(amount, "+#,0.##;-#,0.##;0");
}

void StatisticsModal::OnStart() {
    moneySoftGenerator = dynamic_cast<Controller::ParamAccumulator*>(
        params->TryGetLinkedParam(Data::ParamIds::MoneySoft(), Data::LinkedParamPurpose::Generator));
    if (!moneySoftGenerator)
        return;
    moneySoftGenerator->OnChanged.AddListener(this, [this] { Update(); });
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

double StatisticsModal::GetSummaryEffect(const Sources& sources) const {
    double sum = 0;
    for (const std::string& source : sources)
        sum += moneySoftGenerator->GetAddition(source);
    return sum;
}

void StatisticsModal::Update() {
    const double income = *moneySoftGenerator, base = location->Info().moneySoftBaseIncome;
    const double wards = GetSummaryEffect(Wards()), guests = GetSummaryEffect(UnitsOf(*guestsGroup)),
                 staff = GetSummaryEffect(UnitsOf(*staffGroup));
    hourlyIncomePanel->SetBox(income > 0 ? "books" : "books.red");
    hourlyIncomeLabel->SetText(Signed(income));
    Write(locationBaseIncomeLabel, base);
    Write(wardsIncomeLabel, wards);
    Write(guestsDailyIncomeLabel, guests);
    Write(staffIncomeLabel, staff);
    Write(servicesIncomeLabel, moneySoftGenerator->Sum() - base - wards - guests - staff);
    WriteCount(wardsCapacityLabel, *guestsGroup);
    WriteCount(staffCapacityLabel, *staffGroup);
}

void StatisticsModal::Write(const Engine::Ref<Engine::Text>& label, double amount) const {
    if (!label)
        return;
    label->SetText(Signed(amount));
    label->SetColor(amount < 0 ? styleInfo->darkNegativeTextColor : styleInfo->darkPositiveTextColor);
}

void StatisticsModal::WriteCount(const Engine::Ref<Engine::Text>& label, const Data::UnitsGroup& group) const {
    if (label)
        label->SetText(Engine::Format("{0}/{1}", groups->GetCountPersistent(&group), groups->GetCapacity(&group)));
}

void StatisticsModal::Describe(Engine::Description<StatisticsModal>& d) {
    d.Bases<Component>();
    d.Authored<&StatisticsModal::wardModuleId, &StatisticsModal::guestsGroup, &StatisticsModal::staffGroup,
               &StatisticsModal::hourlyIncomePanel, &StatisticsModal::hourlyIncomeLabel,
               &StatisticsModal::locationBaseIncomeLabel, &StatisticsModal::wardsIncomeLabel,
               &StatisticsModal::guestsDailyIncomeLabel, &StatisticsModal::staffIncomeLabel,
               &StatisticsModal::servicesIncomeLabel, &StatisticsModal::wardsCapacityLabel,
               &StatisticsModal::staffCapacityLabel>();
    d.Injected(&StatisticsModal::params);
    d.Injected(&StatisticsModal::location);
    d.Injected(&StatisticsModal::units);
    d.Injected(&StatisticsModal::groups);
    d.Injected(&StatisticsModal::styleInfo);
}

} // namespace Game::UI
