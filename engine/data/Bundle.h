// A file of named assets. Main thread only.
//
// Assets are found by their whole path or its last part, with or without the last extension. An exact match is preferred to
// one that ignores case. Assets of other types are skipped, so a picture and a template may share a name. Get<Object>
// gives the first with that name; for a picture, its texture.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/data/Loading.h"

class Bundle : public Object {
    OBJECT(Bundle, void)
public:
    static constexpr std::string_view Extension = ".engine3d";

    // Null when the file is missing, incomplete or damaged. The bundle's name, which ends in the extension, is the one that
    // it was packed with, even if the file has another name.
    static Asset<Bundle> Open(const std::string& path);
    static Asset<Bundle> FromBytes(std::string bytes);
    static Loading<Bundle> OpenInBackground(const std::string& path);
    static Loading<Bundle> FromBytesInBackground(std::string bytes);

    // Assets that were taken from it live on while anyone holds them.
    void Close();

    // The paths that the bundle's order.txt lists come first, in that order, then the others.
    std::vector<std::string> AssetPaths() const;  // with folder and extension; without the scenes
    std::vector<std::string> ScenePaths() const;

    template <class T> Asset<T> Get(std::string_view name) { return Cast<T>(Get(name, Type<T>())); }
    template <class T> std::vector<Asset<T>> GetAll() { return CastAll<T>(GetAll(Type<T>())); }
    // The parts of one asset in their order, such as a picture's sprites.
    template <class T> std::vector<Asset<T>> GetParts(std::string_view name) { return CastAll<T>(GetParts(name, Type<T>())); }
    template <class T> Loading<T> GetInBackground(std::string_view name) { return Loading<T>(Begin(name, Type<T>(), false)); }
    // Reads all assets of a type, so that Get and GetAll then give them at once. Don't use the result: it may be of another type.
    template <class T> Loading<T> GetAllInBackground() { return Loading<T>(Begin({}, Type<T>(), true)); }

    std::optional<std::string> GetBytes(std::string_view name);  // the stored bytes of any asset
    bool Contains(std::string_view name) const;

    // All open bundles, the latest first.
    static const std::vector<Bundle*>& AllOpen();

    class AssetStore& Store() { return *store_; }  // for those who look through all open bundles

private:
    friend class BundleLoading;
    explicit Bundle(std::shared_ptr<AssetStore> store);
    ~Bundle() override;
    static Asset<Bundle> From(std::shared_ptr<AssetStore> store);

    template <class T> static const ClassInfo* Type() {
        if constexpr (std::is_same_v<T, Object>) return nullptr;
        else return &T::Info();
    }
    template <class T> static Asset<T> Cast(const Asset<Object>& asset) { return Asset<T>(static_cast<T*>(asset.Held())); }
    template <class T> static std::vector<Asset<T>> CastAll(const std::vector<Asset<Object>>& assets) {
        std::vector<Asset<T>> all;
        for (const auto& asset : assets) all.push_back(Cast<T>(asset));
        return all;
    }
    Asset<Object> Get(std::string_view name, const ClassInfo* type);
    std::vector<Asset<Object>> GetAll(const ClassInfo* type);
    std::vector<Asset<Object>> GetParts(std::string_view name, const ClassInfo* type);
    std::shared_ptr<LoadingWork> Begin(std::string_view name, const ClassInfo* type, bool all);

    std::shared_ptr<AssetStore> store_;
};
