/*
 * Works out what the carts would hold by now instead of simulating the work while nobody looks. On
 * activation the item counts are wiped, then UpdateCards gathers the owned producers and the rooms
 * to serve for food and for linen, and Fill turns the time worked into pieces and shares them out
 * among the carts. Pieces go in through CartController::AddItem, so the limits of cart and
 * location hold here as well.
 */
#include "Game/Controller/Items/CartsController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Items/CartsInfo.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Items/ItemsRecord.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "engine/runtime/Letters.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

#include <cmath>

namespace Game::Controller {

using Data::ItemIds;
using Data::ModuleIds;

CartsController::CartsController(const Data::CartsInfo& info, ItemsController& items, ScheduleController& schedule,
                                 LocationController& location, const Data::ItemsInfo& itemsInfo,
                                 Data::ItemsRecord& saved, const UnitsController& units)
    : info(info), schedule(schedule), location(location), itemsInfo(itemsInfo), saved(saved), units(units) {
    // Only ids that have a row for this location get a cart.
    for (const Data::CartId* const id : Data::CartIds::All())
        if (const auto row = info.TryGet(&location.Id(), id))
            carts[id] = Engine::Make<CartController>(row, items);
    // The new carts are empty, so counts left over in the record would take up capacity for pieces
    // that no cart holds.
    ForgetItems();
    schedule.OnJobFinished.AddListener(this, &CartsController::OnJobFinished);
    location.OnActivated.AddListener(this, &CartsController::OnActivated);
}

CartController* CartsController::TryGet(const Data::CartId* cartId) const {
    const auto* const cart = carts.Find(cartId);
    return cart ? cart->get() : nullptr;
}

void CartsController::OnJobFinished(JobController* job) {
    // Carts with no jobs are left alone here; the check for that must precede back().
    for (const auto& [id, cart] : carts)
        if (const auto& jobs = cart->Info().activeJobs; !jobs.empty() && jobs.back() == job->Info().job)
            cart->Clear();
}

void CartsController::OnActivated(bool isActive) {
    // Clearing comes before ForgetItems, as each piece taken out also lowers the record.
    // ForgetItems must in turn come before UpdateCards, or it would wipe the counts of the pieces
    // just added.
    for (const auto& [id, cart] : carts)
        cart->Clear();
    if (!isActive)
        return;
    ForgetItems();
    UpdateCards();
}

void CartsController::ForgetItems() {
    for (const Data::ItemId* const item : ItemIds::All())
        saved.Clear(*item);
}

// Washers are worked by cooks, as far as this goes.
void CartsController::UpdateCards() {
    const Data::UnitsGroup* const group = Data::UnitsGroups::TryGet("Chefs");
    const int chefs = group ? int(units.Get(group).size()) : 0;
    if (chefs == 0 || ItemIds::All().empty())
        return;
    auto stoves = GetOwned("KitchenBurner");
    std::ranges::copy(GetOwned("KitchenFryer"), std::back_inserter(stoves));
    // Food is the first of the item ids and linen the last, so the order of that list matters.
    Fill({"Food", ItemIds::All().front(), stoves, CountWithOwned("Sector", "DinningRoom")}, chefs);
    Fill({"Cloth", ItemIds::All().back(), GetOwned("LaundryWasher"), CountWithOwned("Rooms", "Bathroom")}, chefs);
}

std::vector<ModuleController*> CartsController::GetOwned(std::string_view moduleName) const {
    std::vector<ModuleController*> modules = location.Get(ModuleIds::TryGet(moduleName));
    std::erase_if(modules, [](ModuleController* module) { return !module->IsOwned(); });
    return modules;
}

int CartsController::CountWithOwned(std::string_view moduleName, std::string_view submoduleName) const {
    const Data::ModuleId* const part = ModuleIds::TryGet(submoduleName);
    const auto isPart = [&](ModuleController* each) { return each->Descriptor().id == part && each->IsOwned(); };
    // Counts modules and not their parts: a room with two owned bathrooms counts once.
    return int(std::ranges::count_if(location.Get(ModuleIds::TryGet(moduleName)), [&](ModuleController* module) {
        return std::ranges::any_of(module->Submodules(), isPart);
    }));
}

// A job missing from the schedule gives 0, one that isn't running its full duration. A job of 3600
// seconds gives 900 while its progress is 0.25.
double CartsController::ElapsedOf(const Data::JobId* job) const {
    const auto row = std::ranges::find(schedule.Schedule(), job, &Data::JobInfo::job);
    if (row == schedule.Schedule().end())
        return 0;
    const double seconds = (*row)->Duration().TotalSeconds();
    const auto isRunning = [&](const auto& running) { return running->Info().job == job; };
    const auto running = std::ranges::find_if(schedule.ActiveJobs(), isRunning);
    return running == schedule.ActiveJobs().end() ? seconds : seconds * double((*running)->Progress());
}

// The first accumulator among a module's parameters is the time that an item takes there.
static double CountMade(const ModuleController& module, double elapsed) {
    // A time of zero or less yields nothing, which avoids a division by zero. Halves go to the
    // even number under the default rounding mode: 900 seconds at 200 each are 4.5 and count as 4.
    for (const auto& [id, param] : module.Params())
        if (dynamic_cast<const ParamAccumulator*>(param.get()))
            return *param > 0 ? std::nearbyint(elapsed / *param) : 0;
    return 0;
}

void CartsController::Fill(const Goods& goods, int chefs) {
    std::vector<CartController*> targets;
    for (const auto& [id, cart] : carts)
        if (Engine::ContainsIgnoringCase(id->Name(), goods.cartSuffix))
            targets.push_back(cart.get());
    if (targets.empty())
        return;
    // The jobs of the first matching cart stand for those of the others. If there are none, the
    // check below returns, so jobs.front() is never reached on an empty list.
    const auto& jobs = targets.front()->Info().activeJobs;
    const auto isTheirs = [&](const auto& running) { return std::ranges::count(jobs, running->Info().job) > 0; };
    if (std::ranges::none_of(schedule.ActiveJobs(), isTheirs))
        return;

    auto producers = goods.producers;
    // Each cook works one module. With five stoves and two cooks, two stoves picked at random
    // count; shuffling a copy leaves the caller's goods as they were.
    Korvane::Helpers::Shuffle(producers);
    producers.resize(std::min(producers.size(), size_t(chefs)));
    double made = 0;
    for (const ModuleController* const producer : producers)
        made += CountMade(*producer, ElapsedOf(jobs.front()));

    const Data::ItemsInfo::Row row = itemsInfo.TryGet(&location.Id(), goods.item);
    const IParam* const capacity = row ? location.Params().TryGetParam(row->common.capacityParamId) : nullptr;
    if (!capacity)
        return;
    const int shares = std::max(goods.consumers, 1);
    // With 17 made, 5 consumers and a capacity of 8, a share is min(floor(3.4), ceil(1.6)) = 2.
    // Rounding up can promise more than the location takes; AddItem then refuses the surplus.
    const double share = std::min(std::floor(made / shares), std::ceil(*capacity / shares));
    // No more carts are filled than there are consumers. With no consumers the list stays whole
    // and a single share is reckoned with.
    if (goods.consumers > 0 && targets.size() > size_t(goods.consumers))
        targets.resize(size_t(goods.consumers));
    for (CartController* const cart : targets)
        for (int i = 0; i < share && !cart->IsFull(); i++)
            cart->AddItem(goods.item);
}

} // namespace Game::Controller
