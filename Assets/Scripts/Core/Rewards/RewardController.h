// The base of those who deliver rewards. Each kind of reward has a controller, registered for its info:
//
//     RewardFactory::Register<MoneyRewardInfo, MoneyRewardController>();
#pragma once

#include "Core/CoupleFactory.h"
#include "Core/Rewards/IRewardInfo.h"

namespace Core {

class IRewardController {
public:
    virtual ~IRewardController() = default;
    virtual IRewardInfo& Info() const = 0;
    virtual bool CanBeDelivered() const { return true; }
    virtual void Deliver() = 0;
};

using RewardFactory = CoupleFactory<IRewardInfo, IRewardController>;

template <class TInfo>
class RewardController : public IRewardController {
public:
    TInfo& Info() const override { return *info; }

protected:
    explicit RewardController(std::shared_ptr<TInfo> info) : info(std::move(info)) {}

private:
    std::shared_ptr<TInfo> info;
};

} // namespace Core
