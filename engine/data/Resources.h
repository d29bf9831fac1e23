// The content that ships with the program, found by whole path: Resources::Get<SceneObject>("UI/Common/NowLoading").
// Exactly, else ignoring case; with or without the last extension. Main thread only.
//
// A record asset of the built-in content is one object for the whole run: whoever asks for it, or names it in a
// template, gets the same one, and what code writes into it stays.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/data/Loading.h"

namespace Resources {

Asset<Object> Get(std::string_view path, const ClassInfo* type);  // without a type: whatever stands there
std::vector<Asset<Object>> GetAll(std::string_view folder, const ClassInfo* type);
std::vector<Asset<Object>> GetParts(std::string_view path, const ClassInfo* type);
std::shared_ptr<LoadingWork> BeginGet(std::string_view path, const ClassInfo* type);

template <class T> Asset<T> Get(std::string_view path) {
    return Asset<T>(static_cast<T*>(Get(path, &T::Info()).Held()));
}
// All of a type in a folder and below, by name.
template <class T> std::vector<Asset<T>> GetAll(std::string_view folder) {
    std::vector<Asset<T>> all;
    for (const auto& asset : GetAll(folder, &T::Info())) all.emplace_back(static_cast<T*>(asset.Held()));
    return all;
}
// The parts of one asset in their order: a picture's sprites.
template <class T> std::vector<Asset<T>> GetParts(std::string_view path) {
    std::vector<Asset<T>> all;
    for (const auto& asset : GetParts(path, &T::Info())) all.emplace_back(static_cast<T*>(asset.Held()));
    return all;
}
template <class T> Loading<T> GetInBackground(std::string_view path) { return Loading<T>(BeginGet(path, &T::Info())); }
std::optional<std::string> GetBytes(std::string_view path);  // of any asset, as it is stored

// All that is loaded: assets of whatever source, objects and components of all scenes, hidden ones too.
std::vector<Object*> AllLoaded();
// The first of a type that bears the name.
template <class T> T* FindLoaded(std::string_view name) {
    for (Object* object : AllLoaded())
        if (object->Name() == name && object->Class().Is(T::Info())) return static_cast<T*>(object);
    return nullptr;
}

// Drops what nobody holds any more, except built-in record assets. It is done in the next frame, for which the
// answer can be awaited.
Loading<Object> FreeUnused();

// Another file in the place of the built-in content; for tests.
bool Open(const std::string& path);

}  // namespace Resources
