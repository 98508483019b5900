// Assets: configuration that people write as files under Resources/. Each is loaded once and lives until the program
// ends, so a plain pointer to an asset is always safe.
//
// In files an asset refers to another by its path ("module": "Infos/Kitchen") or holds it itself
// ("module": {"$type": "Game.Data.ModuleInfo", ...}). A class whose assets are known by name has a
// static T* FindNamed(std::string_view name); then the file writes that name.
#pragma once

#include "engine/runtime/Class.h"

#include <algorithm>
#include <concepts>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

class Complaints;

class Asset : public Trackable {
public:
    // The last part of the path, unless the file says otherwise.
    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }
    // "Infos/UnitsInfo" for Resources/Infos/UnitsInfo.json; empty for an asset without a file.
    const std::string& Path() const { return path; }

    // Complains about what is wrong here although each value by itself is fine. Only the check of the content calls it,
    // when everything is loaded.
    virtual void Check(Complaints&) const {}

    static void Describe(Description<Asset>& d);

protected:
    // Called once after loading, when this asset and all that it refers to are filled.
    virtual void OnEnable() {}

private:
    friend class Assets;
    std::string name, path;
};

class Assets {
public:
    // Throws when there is no such asset, when it is none of that class, or when anything in its file is wrong.
    template <std::derived_from<Asset> T>
    static std::shared_ptr<T> Load(const std::string& path) {
        return std::static_pointer_cast<T>(Load(path, Class::Of<T>()));
    }
    static bool Exists(const std::string& path);
    // All assets of that class below a folder of Resources, in the order of their paths. Only files that begin with
    // their "$type" are found.
    template <std::derived_from<Asset> T>
    static std::vector<std::shared_ptr<T>> All(const std::string& folder = "") {
        std::vector<std::shared_ptr<T>> all;
        for (const std::string& path : PathsOf(Class::Of<T>(), folder))
            all.push_back(Load<T>(path));
        return all;
    }
    // Puts an asset that the program made in the place of a file.
    static void Add(const std::string& path, std::shared_ptr<Asset> asset);

private:
    template <class T>
    friend struct AssetReference;

    static std::shared_ptr<Asset> Load(const std::string& path, const Class& wanted);
    static std::vector<std::string> PathsOf(const Class& wanted, const std::string& folder);
    // An asset that stands within another one's file.
    static Asset& LoadInner(const Json& json, const Class& declared, Loader& loader);
    static Json Save(const Asset& asset, const Class& declared, Saver& saver);
    // Save files may name what is no longer there: a warning and none. Elsewhere it is an exception.
    static void ReportMissing(const std::string& name, const Class& declared, const Loader& loader);
};

template <class T>
struct AssetReference {
    static constexpr bool HasNames = requires { T::FindNamed(std::string_view()); };

    static Json Save(const T* asset, Saver& saver) {
        if (!asset)
            return {};
        if constexpr (HasNames)
            return asset->Name();
        else
            return Assets::Save(*asset, Class::Of<T>(), saver);
    }
    static T* Load(const Json& json, Loader& loader) {
        if (!json.IsText())
            return static_cast<T*>(&Assets::LoadInner(json, Class::Of<T>(), loader));
        const std::string& name = json.AsText();
        if constexpr (HasNames) {
            if (T* const asset = T::FindNamed(name))
                return asset;
        } else if (Assets::Exists(name))
            return Assets::Load<T>(name).get();
        Assets::ReportMissing(name, Class::Of<T>(), loader);
        return nullptr;
    }
};

// Assets that refer to each other don't own each other: circles die with the program. Copies refer to the same asset.
template <class T>
requires std::derived_from<T, Asset>
struct TypeOf<std::shared_ptr<T>> {
    using Reference = AssetReference<std::remove_const_t<T>>;
    static Json Save(const std::shared_ptr<T>& asset, Saver& saver) { return Reference::Save(asset.get(), saver); }
    static void Load(std::shared_ptr<T>& asset, const Json& json, Loader& loader) {
        asset = std::shared_ptr<T>(std::shared_ptr<void>(), Reference::Load(json, loader));
    }
    static bool IsDefault(const std::shared_ptr<T>& asset) { return !asset; }
};

template <class T>
requires std::derived_from<T, Asset>
struct TypeOf<T*> {
    using Reference = AssetReference<std::remove_const_t<T>>;
    static Json Save(const T* asset, Saver& saver) { return Reference::Save(asset, saver); }
    static void Load(T*& asset, const Json& json, Loader& loader) { asset = Reference::Load(json, loader); }
    static bool IsDefault(const T* asset) { return !asset; }
};

} // namespace Engine
