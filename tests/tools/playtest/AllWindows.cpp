#include "AllWindows.h"

#include "Core/Rewards/MoneyReward.h"
#include "Core/Trade/MoneyKinds.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Skins/SkinsController.h"
#include "Game/Data/Chests/ChestInfo.h"
#include "Game/Data/Merge/Mergable.h"
#include "Game/Data/Muster/RoyalMusterInfo.h"
#include "Game/Data/Quests/QuestsInfo.h"
#include "Game/Data/Research/ModuleResearchInfo.h"
#include "Game/Data/Research/ResearchGeneralInfo.h"
#include "Game/Data/Research/TalentResearchInfo.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ModuleView.h"
#include "Game/View/Units/UnitView.h"
#include "tests/ProjectPath.h"

#include <set>
#include <typeindex>

using namespace Game;
using Engine::Scenes;

Core::ModalArguments AllWindowsTest::WhatWindowsAreAbout() {
    Core::ModalArguments arguments;
    arguments.Add(Scenes::Current().FindFirst<View::LocationView>()->TryGet(Data::ModuleDescriptor("Room")));
    arguments.Add(Scenes::Current().FindFirst<View::UnitView>());
    arguments.Add(Data::Mergable{Data::MergableIds::TryGet("Sock"), 1});
    arguments.Add(Logic<Controller::SkinsController>().GetSkins().front().second.front());
    std::set<std::type_index> kinds; // an area and a talent
    for (const auto& research : Logic<Data::ResearchGeneralInfo>().AllResearchInfo())
        if (kinds.insert(typeid(*research)).second)
            arguments.Add(research);
    arguments.Add(1);
    arguments.Add(Logic<Data::QuestsInfo>().Chests().front());
    arguments.Add(Logic<Data::ChestsInfo>().All().front());
    const auto& bonus = Logic<Data::RoyalMusterInfo>().ParamBonusInfos().front();
    arguments.Add(&bonus);
    arguments.Add(City().RootModule().TryGetParam(Data::ParamIds::MoneySoft()));
    arguments.Add<Core::IRewardInfo>(std::make_shared<Core::MoneyRewardInfo>(std::make_shared<Core::MoneyHard>(1500)));
    return arguments;
}

std::vector<std::string> AllWindowsTest::WindowsAboutThese() {
    const std::set<std::string> others = {"HUDModal",    "BattleOutcomeModal",  "QuestArchiveModal",
                                          "RewardModal", "SpecializationModal", "SpecializationResetModal",
                                          "WardModal"};
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(ProjectPath("Assets/Templates/Modals")))
        if (const std::string name = file.path().stem(); !others.contains(name))
            names.push_back("Modals/" + name);
    std::ranges::sort(names);
    return names;
}
