// For developers' tools: a list of characters for each idol.
#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "chara/runtime/Character.h"

namespace Ovra {

class CommuCharaManager {
public:
    // Inserts at this index of her list, or at the end of a shorter list.
    static void AddCharacter(const std::string& charaId, size_t index, Character* character) {
        auto& hers = characters_[charaId];
        hers.emplace(hers.begin() + ptrdiff_t(std::min(index, hers.size())), character);
    }
    static Character* FindCharacter(std::string_view charaId, size_t num) {  // null if the list is shorter
        const auto hers = characters_.find(charaId);
        return hers == characters_.end() || num >= hers->second.size() ? nullptr : hers->second[num].Get();
    }
    static void Clear() { characters_.clear(); }

private:
    static inline std::map<std::string, std::vector<Ref<Character>>, std::less<>> characters_;
};

}  // namespace Ovra
