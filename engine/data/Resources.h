// The content that ships with the program, found by whole path: Resources::Get<SceneObject>("UI/Common/NowLoading").
// An exact match is preferred to one that ignores case. The last extension may be missing. Main thread only.
//
// A record asset of the built-in content exists once and is never freed: all code and all templates that refer to it get the
// same object, and what code writes into it stays.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/data/Loading.h"

namespace Resources {

Asset<Object> Get(std::string_view path, const ClassInfo* type);  // without a type, any asset fits
std::vector<Asset<Object>> GetAll(std::string_view folder, const ClassInfo* type);
std::vector<Asset<Object>> GetParts(std::string_view path, const ClassInfo* type);
std::shared_ptr<LoadingWork> BeginGet(std::string_view path, const ClassInfo* type);

template <class T> Asset<T> Get(std::string_view path) { return Asset<T>(static_cast<T*>(Get(path, &T::Info()).Held())); }
// All assets of a type in a folder and below, sorted by path.
template <class T> std::vector<Asset<T>> GetAll(std::string_view folder) {
    std::vector<Asset<T>> all;
    for (const auto& asset : GetAll(folder, &T::Info())) all.emplace_back(static_cast<T*>(asset.Held()));
    return all;
}
// The parts of one asset in their order, such as a picture's sprites.
template <class T> std::vector<Asset<T>> GetParts(std::string_view path) {
    std::vector<Asset<T>> all;
    for (const auto& asset : GetParts(path, &T::Info())) all.emplace_back(static_cast<T*>(asset.Held()));
    return all;
}
template <class T> Loading<T> GetInBackground(std::string_view path) { return Loading<T>(BeginGet(path, &T::Info())); }
std::optional<std::string> GetBytes(std::string_view path);  // the stored bytes of any asset

// All loaded assets, and the objects and components of all scenes or moved by Keep, also inactive ones.
std::vector<Object*> AllLoaded();
// The first loaded object of type T with this name, or null.
template <class T> T* FindLoaded(std::string_view name) {
    for (Object* object : AllLoaded())
        if (object->Name() == name && object->Class().Is(T::Info())) return static_cast<T*>(object);
    return nullptr;
}

// Frees the assets that nobody holds any more, except built-in record assets. This happens in the frame loop's next
// phase Results; await the result to continue after it.
Loading<Object> FreeUnused();

// Replaces the built-in content by another file; for tests.
bool Open(const std::string& path);

}  // namespace Resources
