// A price that is paid by watching a rewarded video.
#pragma once

#include "Core/Trade/ITrader.h"
#include "engine/runtime/Class.h"
#include "engine/runtime/Task.h"

namespace Core {

class AdsController;

class MoneyAds final : public IMoney {
public:
    static constexpr std::string_view CurrencyName = "Ads";

    MoneyAds() = default;
    explicit MoneyAds(std::string context) : context(std::move(context)) {}

    // The place that the video is shown from, for analytics; empty is the current one.
    const std::string& Context() const { return context; }

    std::string_view Currency() const override { return CurrencyName; }
    double Amount() const override { return 0; }
    void SetAmount(double newAmount) override;
    std::string Formatted() const override;
    std::shared_ptr<IMoney> Clone() const override { return std::make_shared<MoneyAds>(*this); }

    static void Describe(Engine::Description<MoneyAds>& d);

private:
    std::string context;
    AdsController* ads = nullptr;
};

class TraderAds final : public Engine::Trackable, public ITrader {
public:
    std::string_view Currency() const override { return MoneyAds::CurrencyName; }
    // A video has become available, or there is none any more.
    Engine::EventBase* OnChanged() override;
    bool CanPay(const Money&) override;
    void Earn(const Money&) override {}
    // Reports after the video, a failure a second later.
    void Pay(const Money& price, const std::shared_ptr<TradeReactionBuilder>& outcome) override;

    static void Describe(Engine::Description<TraderAds>& d);

private:
    // Does nothing when it was left already.
    void Leave(const std::weak_ptr<const std::string>& place);
    Engine::Task<> Fail(std::shared_ptr<TradeReactionBuilder> outcome);

    AdsController* ads = nullptr;
    std::weak_ptr<const std::string> lastPlace; // only the controller keeps it
};

} // namespace Core
