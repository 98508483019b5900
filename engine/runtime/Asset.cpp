#include "engine/runtime/Asset.h"

#include "engine/runtime/Content.h"
#include "engine/runtime/Program.h"

#include <map>
#include <set>

namespace Engine {
namespace {

constexpr std::string_view Root = "Resources/";
constexpr std::string_view Ending = ".json";

std::string FileOf(const std::string& path) {
    return std::string(Root) + path + std::string(Ending);
}

struct Entry {
    std::shared_ptr<Asset> asset;
    bool isReady = false;
    // While it is being loaded: its number, and the smallest number among the unfinished assets that it leads to.
    size_t number = 0, reaches = 0;
};

struct Store {
    std::map<std::string, Entry> entries;
    // Files that were only asked for their class.
    std::map<std::string, const Class*> classes;
    // Everything ever made: what failed to load may still be referred to.
    std::vector<std::shared_ptr<Asset>> made;

    size_t count = 0;
    Entry* loading = nullptr;
    // Filled, but they lead to an asset that isn't yet.
    std::vector<Entry*> waiting;
};

Store& TheStore() {
    return Program::Part<Store>();
}

std::shared_ptr<Asset> MakeAsset(const Class& type) {
    return TheStore().made.emplace_back(type.Create<Asset>());
}

} // namespace

void Asset::Describe(Description<Asset>& d) {
    d.Authored<&Asset::name>();
}

bool Assets::Exists(const std::string& path) {
    return TheStore().entries.contains(path) || !Content::Find(FileOf(path)).empty();
}

void Assets::Add(const std::string& path, std::shared_ptr<Asset> asset) {
    asset->path = path;
    if (asset->name.empty())
        asset->name = path.substr(path.rfind('/') + 1);
    TheStore().made.push_back(asset);
    TheStore().entries[path] = {std::move(asset), true};
}

std::shared_ptr<Asset> Assets::Load(const std::string& path, const Class& wanted) {
    Store& store = TheStore();
    const auto check = [&](const std::shared_ptr<Asset>& asset) {
        const Whole whole = Whole::Of(*asset);
        if (!whole.type.Is(wanted))
            throw std::invalid_argument(path + " is a " + whole.type.Name() + ", no " + wanted.Name());
        return asset;
    };
    if (const auto known = store.entries.find(path); known != store.entries.end()) {
        if (!known->second.isReady && store.loading)
            store.loading->reaches = std::min(store.loading->reaches, known->second.reaches);
        return check(known->second.asset);
    }

    const Json json = Content::ReadJson(FileOf(path));
    Entry& entry = store.entries[path];
    Entry* const outer = std::exchange(store.loading, &entry);
    entry.number = entry.reaches = ++store.count;
    try {
        entry.asset = MakeAsset(wanted.Named(json, wanted));
        entry.asset->path = path;
        entry.asset->name = path.substr(path.rfind('/') + 1);
        Loader loader(Form::Authored);
        Whole::Of(*entry.asset).Load(json, loader);
        store.loading = outer;
        store.waiting.push_back(&entry);
        if (outer)
            outer->reaches = std::min(outer->reaches, entry.reaches);
        // An asset wakes up when all that it leads to is filled, so those that form a circle wake up together.
        if (entry.reaches == entry.number) {
            const auto first =
                std::ranges::find_if(store.waiting, [&](const Entry* each) { return each->number >= entry.number; });
            const std::vector<Entry*> circle(first, store.waiting.end());
            store.waiting.erase(first, store.waiting.end());
            for (Entry* each : circle)
                each->isReady = true;
            try {
                for (Entry* each : circle)
                    each->asset->OnEnable();
            } catch (...) {
                for (Entry* each : circle)
                    each->isReady = false;
                throw;
            }
        }
        return entry.asset;
    } catch (const std::exception& failure) {
        const std::string file = Content::Find(FileOf(path)).string();
        store.loading = outer;
        // Whatever isn't ready may lead to the asset that failed.
        const size_t first = entry.number;
        std::erase_if(store.waiting, [&](const Entry* each) { return each->number >= first; });
        std::erase_if(store.entries,
                      [&](const auto& each) { return !each.second.isReady && each.second.number >= first; });
        throw std::runtime_error(file + ": " + failure.what());
    }
}

std::vector<std::string> Assets::PathsOf(const Class& wanted, const std::string& folder) {
    Store& store = TheStore();
    std::set<std::string> paths;
    for (const std::string& file : Content::List(std::string(Root) + folder, Ending)) {
        const std::string path = file.substr(Root.size(), file.size() - Root.size() - Ending.size());
        const auto [known, isNew] = store.classes.try_emplace(path);
        if (isNew) {
            const Json json = Content::ReadJson(file);
            if (const Json* name = json.Find(Class::TypeKey))
                known->second = Class::Find(name->AsText());
        }
        if (known->second && known->second->Is(wanted))
            paths.insert(path);
    }
    for (const auto& [path, entry] : store.entries)
        if (path.starts_with(folder) && Whole::Of(*entry.asset).type.Is(wanted))
            paths.insert(path);
    return {paths.begin(), paths.end()};
}

Asset& Assets::LoadInner(const Json& json, const Class& declared, Loader& loader) {
    const std::shared_ptr<Asset> asset = MakeAsset(declared.Named(json, declared));
    const Whole whole = Whole::Of(*asset);
    whole.type.Load(whole.object, json, loader);
    asset->OnEnable();
    return *asset;
}

Json Assets::Save(const Asset& asset, const Class& declared, Saver& saver) {
    return asset.path.empty() ? Whole::Of(asset).Save(declared, saver) : Json(asset.path);
}

void Assets::ReportMissing(const std::string& name, const Class& declared, const Loader& loader) {
    const std::string message = "There is no " + declared.Name() + " '" + name + "'";
    if (loader.form == Form::Authored)
        throw std::invalid_argument(message);
    Log::Warning(message);
}

} // namespace Engine
