// The publisher's own metrics: each event becomes a record with everything that is known about the game, the device and
// the player, as far as he allows it. Records wait among the preferences until the service has taken them, also for
// months, but only the latest 2000; each goes out signed, four at a time.
#pragma once

#include "engine/runtime/Class.h"
#include "packages/publisher-services/Analytics/AbstractAnalytics.h"
#include "packages/publisher-services/Analytics/ClientLibrary.h"

#include <memory>

namespace Korvane::Services {

class KorvaneMetricsAnalitycs final : public AbstractAnalyticsWithImpressionLevel {
public:
    ~KorvaneMetricsAnalitycs() override;

    AnalyticsNetwork GetType() const override { return AnalyticsNetwork::KorvaneMetrics; }
    void Init(bool allowPersonalized, bool isNewUser) override;
    // From now on records name the device, or nobody.
    void SetCollectDataAvailable(bool isAvailable) override { collectPersonalData = isAvailable; }
    void SetUserProperty(const std::string& title, const AnalyticsValue& value) override;
    void SetCustomerUserID(const std::string& id) override;
    void IncreaseSessionId() override;
    void SendEvent(const std::string& name, const AnalyticsProperties& properties) override;
    void OnPause() override;
    void OnSecondTick() override;
    void TrackRevenue(const std::string& item, double revenue, const std::string& currency, const std::string& title,
                      const std::string& category, float loadTime) override;

    // By which the service knows the player.
    const std::string& GetUuid() const { return cachedUuid; }

    // Of a record that is sent at that second.
    static std::string Signature(int64_t uploadTime, const std::string& salt, const std::string& euid);

private:
    // A property in the form in which it is kept: only the value of its kind counts.
    struct Tuple {
        std::string key, stringValue;
        int64_t longValue = 0;
        double doubleValue = 0;
        bool boolValue = false;
        int type = 0; // whole number, other number, truth value, text

        void Set(const AnalyticsValue& value);
        Engine::Json Value() const;
        static void Describe(Engine::Description<Tuple>& d);
    };
    struct Record {
        enum State { Waiting, Due, OnItsWay };

        std::string event; // as it was made; what is known only when it goes out comes later
        State state = Waiting;
    };

    Engine::Json MakeEvent(const std::string& name, const AnalyticsProperties& properties, double revenue);
    void Add(const std::string& name, const AnalyticsProperties& properties, double revenue = 0);
    void Flush();
    void SendNext();
    Engine::Task<> Send(std::shared_ptr<Record> record);
    // Whether the service has it. Throws for what is no record.
    Engine::Task<bool> Upload(const Record& record);
    void Complete(Engine::Json& event) const;

    Engine::Task<> AskInstallTime();
    void KeepInstallTime(const std::string& seconds);
    void CacheIds();
    void CountRunningTime();
    Engine::Json UserProperties() const;

    void Load();
    void Keep();
    void KeepSoon();

    ClientLibrary client{"KorvaneMetrics"};           // while no service has an address
    std::vector<std::shared_ptr<Record>> toSendQueue; // the oldest first
    Engine::OrderedMap<std::string, Tuple> userProperties;
    std::string sessionGuid, cachedUuid, cachedAdvId;
    bool collectPersonalData = true, attStatus = false;
    bool isKept = true; // else the preferences don't know the latest yet
    int sending = 0;
    float playTime = 0, activePlayTime = 0; // seconds in all runs
    double countedUntil = 0;                // of this run's seconds
};

} // namespace Korvane::Services
