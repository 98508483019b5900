#include "Core/Trade/MoneyKinds.h"
#include "Game/Data/Check/CheckedContent.h"
#include "engine/runtime/Content.h"

namespace Game::Data {

static bool HoldsSoft(const Engine::Json& json) {
    if (json.IsList())
        return std::ranges::any_of(json.Items(), HoldsSoft);
    if (!json.IsObject())
        return false;
    const Engine::Json* const type = json.Find(Engine::Class::TypeKey);
    return (type && type->IsText() && type->AsText() == Engine::Class::Of<Core::MoneySoft>().Name()) ||
           std::ranges::any_of(json.Members(), [](const auto& member) { return HoldsSoft(member.value); });
}

// Crowns are a parameter of their location. The soft money that every game has is a purse that nothing here shows or
// spends: a price in it can't be paid, and a reward in it is never seen again.
void CheckMoney(CheckedContent& c) {
    for (const char* const folder : {"Resources", "Scenes", "Templates"})
        for (const std::string& file : Engine::Content::List(folder, ".json"))
            if (HoldsSoft(Engine::Content::ReadJson(file)))
                c.Report("{0}: Core.MoneySoft isn't the location's money; write a Game.Data.MoneyParam of {1}", file,
                         ParamIds::MoneySoft()->Name());
}

} // namespace Game::Data
