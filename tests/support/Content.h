// Packed files made of texts, for tests that need content of their own.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/data/AssetStore.h"

using Texts = std::vector<std::pair<std::string, std::string>>;  // path and content

inline std::string Packed(const std::string& name, const Texts& texts) {
    AssetStore::Index index{name, {}};
    std::vector<std::string_view> contents;
    for (const auto& [path, content] : texts) {
        index.entries.emplace_back().path = path;
        contents.push_back(content);
    }
    return AssetStore::Pack(std::move(index), contents);
}

// Replaces the content that ships with the program.
inline void UseContent(const Texts& texts) { AssetStore::SetBuiltIn(AssetStore::FromBytes(Packed("built-in", texts))); }
