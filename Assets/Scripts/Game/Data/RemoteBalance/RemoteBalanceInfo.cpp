#include "Game/Data/RemoteBalance/RemoteBalanceInfo.h"

#include "engine/runtime/Letters.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Words.h"

namespace Game::Data {

using Engine::Json;

// What the class has of an object's members. They go by their names in any letter case; unknown ones don't matter.
template <class T>
static Json KnownMembers(const Json& object) {
    Json known = Json::Object();
    for (const auto& [key, value] : object.Members())
        for (const Engine::Field& field : Engine::Class::Of<T>().Fields())
            if (Engine::ToLower(key) == Engine::ToLower(field.Name()))
                known[field.Name()] = value;
    return known;
}

// A new section with what the text says. TElement: what its lists are made of.
template <class T, class TElement = void>
static T SectionOf(const Json& text, const char* name) {
    const Json* const given = text.Find(name);
    if (!given)
        throw std::runtime_error(std::string("The remote balance has no ") + name);
    T section;
    if (given->IsNull())
        return section;
    Json known = KnownMembers<T>(*given);
    if constexpr (!std::is_void_v<TElement>)
        for (auto& [key, value] : known.Members())
            if (value.IsList())
                for (Json& element : value.Items())
                    element = KnownMembers<TElement>(element);
    Engine::FromJson(section, known, Engine::Form::Authored);
    return section;
}

template <class T>
static void FindIds(std::vector<T>& elements, const std::string& kind) {
    for (T& element : elements) {
        element.id = std::remove_pointer_t<decltype(element.id)>::FindNamed(element.key);
        if (!element.id)
            Engine::Log::Error("Not found " + kind + " " + element.key);
    }
}

void RemoteBalanceInfo::OnData(const std::string& data) {
    if (Engine::IsBlank(data))
        return;
    const Json text = Json::Parse(data, "the remote balance");
    std::tuple sections{SectionOf<Data::BasePatientRevenue>(text, "BasePatientRevenue"),
                        SectionOf<Data::TimeEstimations>(text, "TimeEstimations"),
                        SectionOf<Data::Buildings>(text, "Buildings"),
                        SectionOf<Data::Boosters, BoostersBaseRevenue>(text, "Boosters"),
                        SectionOf<Data::Staff, Employees>(text, "Staff")};
    std::tie(basePatientRevenue, timeEstimations, buildings, boosters, staff) = std::move(sections);
    if (text.Find("Buildings")->IsNull())
        buildings.reset();
    FindIds(boosters.boostersBaseRevenue, "Module");
    FindIds(staff.employees, "Unit");
}

void RemoveEventConfig::OnData(const std::string& data) {
    if (!Engine::IsBlank(data))
        generalEventsParameters =
            SectionOf<GeneralEventsParameters>(Json::Parse(data, "the events' switch"), "GeneralEventsParameters");
}

void BasePatientRevenue::Describe(Engine::Description<BasePatientRevenue>& d) {
    using T = BasePatientRevenue;
    d.Authored<&T::government, &T::passive, &T::welcome, &T::exit>();
}
void TimeEstimations::Describe(Engine::Description<TimeEstimations>& d) {
    using T = TimeEstimations;
    d.Authored<&T::healTime, &T::registrationTime, &T::secondRoomBuildTime>();
}
void Buildings::Describe(Engine::Description<Buildings>& d) {
    using T = Buildings;
    d.Authored<&T::laundryTargetRoom, &T::infirmaryTargetRoom, &T::coefficientA, &T::coefficientB>();
}
void BoostersBaseRevenue::Describe(Engine::Description<BoostersBaseRevenue>& d) {
    d.Authored("id", &BoostersBaseRevenue::key);
    d.Authored<&BoostersBaseRevenue::revenue, &BoostersBaseRevenue::price>();
}
void Boosters::Describe(Engine::Description<Boosters>& d) {
    using T = Boosters;
    d.Authored<&T::boosterRevenueCoefficient, &T::boosterPriceCoefficient, &T::boostersBaseRevenue>();
}
void Employees::Describe(Engine::Description<Employees>& d) {
    d.Authored("id", &Employees::key);
    d.Authored<&Employees::workLoad, &Employees::salary>();
}
void Staff::Describe(Engine::Description<Staff>& d) {
    d.Authored<&Staff::employees>();
}

void RemoteBalanceInfo::Describe(Engine::Description<RemoteBalanceInfo>& d) {
    using T = RemoteBalanceInfo;
    d.Bases<Core::FirebaseRemoteData>();
    d.Authored<&T::basePatientRevenue, &T::timeEstimations, &T::buildings, &T::boosters, &T::staff>();
}

void RemoveEventConfig::GeneralEventsParameters::Describe(Engine::Description<GeneralEventsParameters>& d) {
    d.Authored<&GeneralEventsParameters::isEnabledAllEvents>();
}

void RemoveEventConfig::Describe(Engine::Description<RemoveEventConfig>& d) {
    d.Bases<Core::FirebaseRemoteData>();
    d.Authored<&RemoveEventConfig::generalEventsParameters>();
}

} // namespace Game::Data
