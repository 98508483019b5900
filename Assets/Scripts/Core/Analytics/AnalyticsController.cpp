#include "Core/Analytics/AnalyticsController.h"

#include "Core/Ads/AdsController.h"
#include "Core/Time/TimeController.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Program.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/KorvaneLocator.h"

namespace Core {

using Engine::Format;
using Korvane::Helpers::AddListener;
using Korvane::Services::AnalyticsNetwork;
using Korvane::Services::AnalyticsProperties;

static constexpr auto MainNetworks = {AnalyticsNetwork::Amplitude, AnalyticsNetwork::KorvaneMetrics};

#ifdef NDEBUG
constexpr bool IsDevelopment = false;
#else
constexpr bool IsDevelopment = true;
#endif

namespace {

struct Session {
    bool isCounted = false;
};

AnalyticsProperties ToProperties(const IAnalyticsController::Arguments& arguments) {
    AnalyticsProperties properties;
    for (const auto& [name, value] : arguments)
        properties.Set(name, value);
    return properties;
}

std::string ToText(const IAnalyticsController::Arguments& arguments) {
    std::string all;
    for (const auto& [name, value] : arguments)
        all.append(all.empty() ? "(" : ",(")
            .append(name)
            .append(", ")
            .append(Korvane::Services::AsText(value))
            .append(")");
    return all;
}

} // namespace

AnalyticsController::AnalyticsController(AnalyticsInfo& info, AnalyticsSlot& slot, TimeController& time,
                                         TradeController& trade, AdsController& ads)
    : Controller(info, slot), services(Korvane::Services::KorvaneLocator::GetPlugin()) {
    slot.numbers.OnItemChanged.AddListener(
        this, [this](const std::string& name, const auto& number) { SetUntracked(name, number->Value()); });
    WatchSession(time);
    WatchMoney(trade);
    WatchAds(ads);
    for (const PropertyInfo<double>& property : info.numberProperties)
        SetDeclared(property);
}

void AnalyticsController::WatchSession(TimeController& time) {
    Slot().sessionsCount.OnChanged.AddListener(this,
                                               [this](int count) { SetUntracked(Info().propAppSessionsCount, count); });
    if (Slot().firstSessionTime != Engine::DateTime())
        return;
    if (time.IsSynchronized())
        Slot().firstSessionTime.Set(time.Now());
    else
        time.OnSynchronized.AddListenerOnce(this, [this](Engine::DateTime now) { Slot().firstSessionTime.Set(now); });
}

void AnalyticsController::WatchMoney(TradeController& trade) {
    using Balance = std::shared_ptr<TradeSlot::Balance>;
    auto& money = trade.Slot().money;
    const auto onBalance = [this](const std::string& currency, const Balance& balance) {
        const std::string name = Info().GetPropMoney(currency);
        SetUntracked(name, balance->Value());
        if (Info().logPropMoneyMax)
            Max(name + "_max", *balance);
    };
    AddListener(money.OnItemChanged, this, onBalance, TradeSlot::Balances::Map(money.Value()));
    if (!Info().logPropMoneySpend)
        return;
    money.WatchItems(this, [this](const std::string& currency, const Balance& balance) {
        balance->OnChange.AddListener(this, [this, currency](double before, double now) {
            if (now < before)
                Add(Info().GetPropMoneySpend(currency), before - now);
        });
    });
}

void AnalyticsController::WatchAds(AdsController& ads) {
    ads.OnInterstitialWillShow.AddListener(this, [this](const std::string& place) {
        SetImpressionEventData({{"interstitial_ad_type", place}, {"revenueType", "ads"}});
        Inc(Info().propAdsInterstitialCount);
    });
    ads.OnRewardedVideoWillShow.AddListener(this, [this](const std::string& place) {
        SetImpressionEventData({{"reward_ad_type", place}, {"revenueType", "ads"}});
    });
    ads.OnRewardedVideoShowed.AddListener(this, [this](const std::string&, bool success) {
        if (success)
            Inc(Info().propAdsRewardedCount);
    });
}

void AnalyticsController::SetDeclared(const PropertyInfo<double>& property) {
    const auto& [name, tracked, value, lifetime] = property;
    if (lifetime == PropertyLifetime::Session)
        return tracked ? Set(name, value) : SetUntracked(name, value);
    if (lifetime != PropertyLifetime::Unlimited)
        return Error(Format("Property '{0}' lifetime '{1}' is not implemented", name, lifetime));
    if (!tracked)
        return Error(Format("Property '{0}' default value is not implemented", name));
    SetDefault(name, value);
}

Engine::Task<> AnalyticsController::StartAsync(Engine::CancellationToken) {
    if (!std::exchange(Engine::Program::Part<Session>().isCounted, true)) {
        const int session = Slot().sessionsCount + 1;
        Slot().sessionsCount.Set(session);
        LogEventForced(Info().eventAppStart,
                       {{"session", session}, {"dev", IsDevelopment}, {"push_notification", pushNotificationState}});
        Log(Format("Session #{0} is started", session));
    }
    for (;;) {
        co_await Engine::Delay(1);
        Add(Info().propAppLifeTime, 1.0 / Info().propAppLifeTimeUnitRatio);
    }
}

void AnalyticsController::LogEvent(const std::string& eventName, const Arguments& arguments) {
    Send(eventName, arguments, MainNetworks);
}

void AnalyticsController::LogEventFirebase(const std::string& eventName, const Arguments& arguments) {
    Send(eventName, arguments, {Network::Firebase});
}

void AnalyticsController::LogEventForced(const std::string& eventName, const Arguments& arguments) {
    Send(eventName, arguments, MainNetworks, true);
}

// The game goes on whatever becomes of an event.
void AnalyticsController::Send(const std::string& eventName, const Arguments& arguments,
                               std::initializer_list<Network> networks, bool forced) {
    try {
        const AnalyticsProperties properties = ToProperties(arguments);
        for (const Network network : networks)
            if (forced)
                services.SendEventForced(eventName, properties, {network});
            else
                services.SendEvent(eventName, properties, {network});
    } catch (const std::exception& failure) {
        Engine::Log::Exception(failure, eventName);
    }
    Log((forced ? "Event (forced) generated: " : "Event generated: ") + eventName + "[" + ToText(arguments) + "]");
}

void AnalyticsController::SetImpressionEventData(const Arguments& arguments) {
    const auto properties = std::make_shared<AnalyticsProperties>(ToProperties(arguments));
    for (const Network network : MainNetworks)
        services.SetImpressionEventData(properties, network);
}

void AnalyticsController::SetImpressionEventDataParam(const Arguments& arguments) {
    for (const auto& [name, value] : arguments)
        for (const Network network : MainNetworks)
            services.SetImpressionEventDataParam(name, value, network);
}

void AnalyticsController::SetUntracked(const std::string& propertyName, const Value& value) {
    for (const Network network : MainNetworks)
        services.SetUserProperty(propertyName, value, network);
}

double AnalyticsController::Get(const std::string& propertyName) const {
    const auto number = Slot().numbers[propertyName];
    return number ? number->Value() : 0;
}

void AnalyticsController::SetDefault(const std::string& propertyName, double value) {
    if (!Slot().numbers.Contains(propertyName))
        Set(propertyName, value);
}

void AnalyticsController::Set(const std::string& propertyName, double value) {
    Slot().numbers.GetOrAdd(propertyName)->Set(value);
}

double AnalyticsController::Add(const std::string& propertyName, double value) {
    const auto number = Slot().numbers.GetOrAdd(propertyName);
    number->Set(*number + value);
    return *number;
}

bool AnalyticsController::Max(const std::string& propertyName, double value) {
    const bool isNew = !Slot().numbers.Contains(propertyName) || value > Get(propertyName);
    if (isNew)
        Set(propertyName, value);
    return isNew;
}

bool AnalyticsController::Min(const std::string& propertyName, double value) {
    const bool isNew = !Slot().numbers.Contains(propertyName) || value < Get(propertyName);
    if (isNew)
        Set(propertyName, value);
    return isNew;
}

} // namespace Core
