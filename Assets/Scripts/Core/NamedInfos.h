// Configuration that comes as a list of small items, each with an identifier: intents, events, profiles. The asset that
// holds the list keeps NamedInfos beside it, to find an item by its identifier.
//
//     void IntentsInfo::OnEnable() { namedIntents.Recache(*this, intents); }
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Log.h"

#include <unordered_map>
#include <vector>

namespace Core {

// The base of such items. Derived ones describe their own fields after calling Info::Describe.
template <class TId>
class Info {
public:
    TId* Id() const { return id; }

    template <class TInfo>
    static void Describe(Engine::Description<TInfo>& d) {
        d.Authored("id", &TInfo::id);
    }

protected:
    TId* id = nullptr;
};

template <class TInfo>
class NamedInfos {
    using Id = decltype(std::declval<const TInfo&>().Id());

public:
    // Call it whenever the list was filled; the list holds the items themselves or shared pointers to them. Of several
    // items with one identifier the first one counts. Faulty ones are left out with a warning.
    void Recache(const Engine::Asset& asset, auto& infos) {
        named.clear();
        for (size_t i = 0; i < infos.size(); ++i) {
            TInfo* const info = Address(infos[i]);
            const Id id = info ? info->Id() : nullptr;
            if (!info)
                Warn(asset, Engine::Format("Infos[{0}] = null", i));
            else if (!id)
                Warn(asset, Engine::Format("Infos[{0}].Id = null", i));
            else if (!named.emplace(id, info).second)
                Warn(asset, Engine::Format("{0}[{1}].Id=`{2}` is duplicate", Engine::Class::NameOf(typeid(*info)), i,
                                           id->ToString()));
        }
    }

    // None for an unknown identifier and for none.
    TInfo* TryGet(Id id) const {
        const auto found = named.find(id);
        return found == named.end() ? nullptr : found->second;
    }

private:
    static TInfo* Address(TInfo& info) { return &info; }
    static TInfo* Address(const std::shared_ptr<TInfo>& info) { return info.get(); }
    static void Warn(const Engine::Asset& asset, const std::string& fault) {
        Engine::Log::Warning(
            Engine::Format("{0}: {1} in `{2}`", Engine::Class::NameOf(typeid(asset)), fault, asset.Name()));
    }

    std::unordered_map<Id, TInfo*> named;
};

} // namespace Core
