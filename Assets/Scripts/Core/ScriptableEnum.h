// Identifiers: enumerations whose values are authored and can carry fields. Each value, an entry, is an asset of its
// own; code and other assets refer to it by pointer, files by its name.
//
//     class ItemIds;
//     class ItemId : public Core::Entry<ItemIds, ItemId> {};
//     class ItemIds : public Core::ScriptableEnum<ItemIds, ItemId> {};
//
// Resources/Ids/ItemIds.json then lists the entries: {"all": ["Porridge", {"name": "Stew", "price": 5}]}
// Entries may refer to each other. A class with fields of its own describes them after calling its base's Describe.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/runtime/Program.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Core {

// What is left of a name when it is looked up: its ASCII letters and digits in lower case. "Guard Room", "guard_room"
// and "GuardRoom" are the same.
std::string ToLookupName(std::string_view name);

class EntryBase : public Engine::Asset {
public:
    // "LocationId::City"
    const std::string& ToString() const;

    // The key of its translation: "item_porridge".
    const std::string& ToLocalizationId() const;
    std::string ToLocalizationId(std::string_view postfix) const;
    const std::string& ToLocalizationDescriptionId() const;

protected:
    // The class's name in lower case, unless it says otherwise. Without a prefix the key is the suffix alone.
    virtual std::string LocalizationPrefix() const;
    // The entry's name in lower case.
    virtual std::string LocalizationSuffix() const;

private:
    template <class, class>
    friend class ScriptableEnum;
    // Each is made when first asked for.
    mutable std::string stringCache, localizationId, localizationDescriptionId;
};

template <class TEnum, class TEntry>
class Entry : public EntryBase {
public:
    static TEntry* FindNamed(std::string_view name);

    static void Describe(Engine::Description<TEntry>& d);
};

// The entries of one enumeration in authored order. Of those whose names look alike, the last one is found.
template <class TEntry>
class EntryList {
public:
    const std::vector<TEntry*>& All() const { return all; }
    TEntry* Find(std::string_view name) const {
        const auto found = named.find(ToLookupName(name));
        return found == named.end() ? nullptr : found->second;
    }

    void Load(const Engine::Json& json, Engine::Loader& loader) {
        const Engine::Class& type = Engine::Class::Of<TEntry>();
        const size_t first = all.size();
        // All are there by name before any is filled.
        for (const Engine::Json& item : json.Items()) {
            const Engine::Json* const name = item.IsText() ? &item : item.Find("name");
            if (!name)
                throw std::invalid_argument("Each entry needs a name.");
            const std::shared_ptr<TEntry> entry = type.Named(item, type).template Create<TEntry>();
            entry->SetName(name->AsText());
            owned.push_back(entry);
            all.push_back(entry.get());
            named[ToLookupName(entry->Name())] = entry.get();
        }
        for (size_t i = 0; i < json.Items().size(); ++i)
            if (json.Items()[i].IsObject())
                Engine::Whole::Of(*all[first + i]).Load(json.Items()[i], loader);
    }

private:
    std::vector<std::shared_ptr<TEntry>> owned;
    std::vector<TEntry*> all;
    std::unordered_map<std::string, TEntry*> named;
};

template <class TEnum, class TEntry>
class ScriptableEnum : public Engine::Asset {
public:
    // Loaded when first asked for.
    static TEnum& Instance();

    static const std::vector<TEntry*>& All();
    // None when no entry has that name.
    static TEntry* TryGet(std::string_view entryName);

    static void Describe(Engine::Description<TEnum>& d);

protected:
    void OnEnable() override;

private:
    EntryList<TEntry> all;
    bool isEnabled = false;
};

template <class TEnum, class TEntry>
TEntry* Entry<TEnum, TEntry>::FindNamed(std::string_view name) {
    return TEnum::TryGet(name);
}

template <class TEnum, class TEntry>
void Entry<TEnum, TEntry>::Describe(Engine::Description<TEntry>& d) {
    d.template Bases<Engine::Asset>();
}

template <class TEnum, class TEntry>
TEnum& ScriptableEnum<TEnum, TEntry>::Instance() {
    struct Singleton {
        TEnum* instance = nullptr;
    };
    auto& [instance] = Engine::Program::Part<Singleton>();
    if (!instance) {
        TEnum* const loaded = Engine::Assets::Load<TEnum>("Ids/" + Engine::Class::Of<TEnum>().ShortName()).get();
        // Its own entries ask for it while they are being loaded.
        if (!loaded->isEnabled)
            return *loaded;
        instance = loaded;
    }
    return *instance;
}

template <class TEnum, class TEntry>
const std::vector<TEntry*>& ScriptableEnum<TEnum, TEntry>::All() {
    return Instance().all.All();
}

template <class TEnum, class TEntry>
TEntry* ScriptableEnum<TEnum, TEntry>::TryGet(std::string_view entryName) {
    return Instance().all.Find(entryName);
}

template <class TEnum, class TEntry>
void ScriptableEnum<TEnum, TEntry>::Describe(Engine::Description<TEnum>& d) {
    d.template Bases<Engine::Asset>();
    d.Authored("all", &TEnum::all);
}

template <class TEnum, class TEntry>
void ScriptableEnum<TEnum, TEntry>::OnEnable() {
    isEnabled = true;
    for (TEntry* const entry : all.All())
        static_cast<EntryBase*>(entry)->OnEnable();
}

} // namespace Core

template <class TEntry>
struct Engine::TypeOf<Core::EntryList<TEntry>> {
    static Json Save(const Core::EntryList<TEntry>& entries, Saver& saver) {
        return TypeOf<std::vector<TEntry*>>::Save(entries.All(), saver);
    }
    static void Load(Core::EntryList<TEntry>& entries, const Json& json, Loader& loader) { entries.Load(json, loader); }
};
