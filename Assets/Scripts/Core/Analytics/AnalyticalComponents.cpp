#include "Core/Analytics/AnalyticalComponents.h"

#include "Core/Analytics/IAnalyticsController.h"
#include "Core/Trade/TradeButton.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Letters.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Words.h"

#include <algorithm>

namespace Core {

using Engine::IsBlank;

constexpr double CountedStep = 0.25; // seconds

void AnalyticalBehaviour::OnStart() {
    if (!IsBlank(startProperty))
        analytics->Inc(startProperty);
    if (!IsBlank(lifetimeProperty))
        CountSeconds().Forget();
}

Engine::Task<> AnalyticalBehaviour::CountSeconds() {
    for (;;) {
        co_await Engine::Delay(CountedStep);
        analytics->Add(lifetimeProperty, CountedStep);
    }
}

void AnalyticalManualEvent::LogEvent() {
    analytics->LogEvent(eventName, {});
}

void AnalyticalManualEvent::LogEventOf(const std::string& id) {
    analytics->LogEvent(eventName, {{"id", id}});
}

bool AnalyticalManualProperty::HasProperty() const {
    return !IsBlank(property);
}

void AnalyticalManualProperty::OnStart() {
    if (HasProperty())
        analytics->SetDefault(property, 0);
}

void AnalyticalManualProperty::IncProperty() {
    if (HasProperty())
        analytics->Inc(property);
}

void AnalyticalManualProperty::DecProperty() {
    if (HasProperty())
        analytics->Dec(property);
}

void AnalyticalManualProperty::Set(int value) {
    if (HasProperty())
        analytics->Set(property, value);
}

void AnalyticalTradeButton::OnCreate() {
    if (auto* const button = Object().Get<TradeButton>())
        button->OnTraded.AddListener(this, &AnalyticalTradeButton::OnTraded);
}

void AnalyticalTradeButton::OnTraded(const Money& price, bool isPaid) {
    if (!isPaid || IsBlank(itemId) || !price)
        return;
    const std::string currency(price->Currency());
    if (currencies.empty() || std::ranges::find(currencies, currency) != currencies.end())
        analytics->LogEvent(Engine::ToLower(currency) + "_spent", {{"price", price->Amount()}, {"item", itemId}});
}

void PurchaseSource::OnCreate() {
    const std::string& name = source ? source->sourceName : defaultSourceName;
    Engine::Log::Info("Purchase source " +
                      (source ? "is overriden with '" + name + "'" : "'" + name + "' is not overriden"));
    analytics->SetImpressionEventData({{"source", name}});
}

void AnalyticalBehaviour::Describe(Engine::Description<AnalyticalBehaviour>& d) {
    d.Bases<Component>();
    d.Authored<&AnalyticalBehaviour::startProperty, &AnalyticalBehaviour::lifetimeProperty>();
    d.Injected(&AnalyticalBehaviour::analytics);
}

void AnalyticalManualEvent::Describe(Engine::Description<AnalyticalManualEvent>& d) {
    d.Bases<Component>();
    d.Authored<&AnalyticalManualEvent::eventName>();
    d.Injected(&AnalyticalManualEvent::analytics);
}

void AnalyticalManualProperty::Describe(Engine::Description<AnalyticalManualProperty>& d) {
    d.Bases<Component>();
    d.Authored<&AnalyticalManualProperty::property>();
    d.Injected(&AnalyticalManualProperty::analytics);
}

void AnalyticalTradeButton::Describe(Engine::Description<AnalyticalTradeButton>& d) {
    d.Bases<Component>();
    d.Authored<&AnalyticalTradeButton::itemId, &AnalyticalTradeButton::currencies>();
    d.Injected(&AnalyticalTradeButton::analytics);
}

void PurchaseSource::Describe(Engine::Description<PurchaseSource>& d) {
    d.Bases<Component>();
    d.Authored<&PurchaseSource::defaultSourceName>();
    d.Injected(&PurchaseSource::analytics);
    d.Injected(&PurchaseSource::source, false);
}

} // namespace Core
