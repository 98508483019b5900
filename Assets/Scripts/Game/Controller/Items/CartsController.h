// The carts of a location. Each is emptied when its last job of the day ends, and all when the player looks elsewhere.
// When he comes back, they hold what cooks and washers have made meanwhile.
#pragma once

#include "Game/Controller/Items/CartController.h"
#include "Game/Data/Ids/CartId.h"
#include "Game/Data/Ids/Ids.h"

#include <vector>

namespace Game::Data {
class CartsInfo;
class ItemsInfo;
class ItemsRecord;
} // namespace Game::Data

namespace Game::Controller {

class JobController;
class LocationController;
class ModuleController;
class ScheduleController;
class UnitsController;

class CartsController final : public Engine::Trackable {
public:
    // It must be there before the player looks at the location for the first time.
    CartsController(const Data::CartsInfo& info, ItemsController& items, ScheduleController& schedule,
                    LocationController& location, const Data::ItemsInfo& itemsInfo, Data::ItemsRecord& saved,
                    const UnitsController& units);

    const Data::CartsInfo& Info() const { return info; }
    // None when the location has no such cart.
    CartController* TryGet(const Data::CartId* cartId) const;

private:
    // What is made in the same modules for the same rooms.
    struct Goods {
        std::string_view cartSuffix; // in the names of its carts
        Data::ItemId* item;
        std::vector<ModuleController*> producers; // owned ones
        int consumers;                            // rooms in which somebody needs it
    };

    void OnJobFinished(JobController* job);
    void OnActivated(bool isActive);
    void ForgetItems();
    void UpdateCards();
    void Fill(const Goods& goods, int chefs);
    std::vector<ModuleController*> GetOwned(std::string_view moduleName) const;
    int CountWithOwned(std::string_view moduleName, std::string_view submoduleName) const;
    // Game seconds for which that job has been going on today. Beside another job of the carts it is over.
    double ElapsedOf(const Data::JobId* job) const;

    const Data::CartsInfo& info;
    ScheduleController& schedule;
    LocationController& location;
    const Data::ItemsInfo& itemsInfo;
    Data::ItemsRecord& saved;
    const UnitsController& units;
    Engine::OrderedMap<const Data::CartId*, std::shared_ptr<CartController>> carts;
};

} // namespace Game::Controller
