// What files can attach to windows and buttons so that the analytics hear of them, without a line of code.
#pragma once

#include "Core/Trade/IMoney.h"
#include "engine/scene/Component.h"

namespace Core {

class IAnalyticsController;

// Counts how often its object has started, and for how many seconds it was there.
class AnalyticalBehaviour final : public Engine::Component {
public:
    // The names of both numbers; either may be blank. They count from the first frame on.
    std::string& StartProperty() { return startProperty; }
    std::string& LifetimeProperty() { return lifetimeProperty; }

    static void Describe(Engine::Description<AnalyticalBehaviour>& d);

protected:
    void OnStart() override;

private:
    Engine::Task<> CountSeconds();

    std::string startProperty, lifetimeProperty;
    IAnalyticsController* analytics = nullptr;
};

class AnalyticalManualEvent final : public Engine::Component {
public:
    void LogEvent();
    void LogEventOf(const std::string& id);

    static void Describe(Engine::Description<AnalyticalManualEvent>& d);

private:
    std::string eventName;
    IAnalyticsController* analytics = nullptr;
};

// A number that is there from the start of its object.
class AnalyticalManualProperty final : public Engine::Component {
public:
    void IncProperty();
    void DecProperty();
    void Set(int value);

    static void Describe(Engine::Description<AnalyticalManualProperty>& d);

protected:
    void OnStart() override;

private:
    bool HasProperty() const;

    std::string property;
    IAnalyticsController* analytics = nullptr;
};

// Tells what was bought with the TradeButton on the same object: "soft_spent".
class AnalyticalTradeButton final : public Engine::Component {
public:
    // Nothing is told as long as it is blank.
    const std::string& ItemId() const { return itemId; }
    void SetItemId(const std::string& id) { itemId = id; }

    static void Describe(Engine::Description<AnalyticalTradeButton>& d);

protected:
    void OnCreate() override;

private:
    void OnTraded(const Money& price, bool isPaid);

    std::string itemId;
    std::vector<std::string> currencies; // that matter; all when there are none
    IAnalyticsController* analytics = nullptr;
};

// Says from where the player came to a shop: what is bought there is told with it.
class PurchaseSource final : public Engine::Component {
public:
    // Whoever opens the shop from somewhere else puts one into its scope.
    struct Override {
        std::string sourceName;
    };

    static void Describe(Engine::Description<PurchaseSource>& d);

protected:
    void OnCreate() override;

private:
    std::string defaultSourceName;
    Override* source = nullptr;
    IAnalyticsController* analytics = nullptr;
};

} // namespace Core
