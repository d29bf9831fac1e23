// Which variations of each animation bundle there are, for looking up.
#pragma once
#include <array>
#include <map>
#include <string>

#include "chara/runtime/AnimBundleTypes.h"

namespace Ovra {

class CharacterMotionVarieBundle {
public:
    void SetHasVarie(AnimBundleVarie varie_type, bool has_varie) { has_varies[int(varie_type)] = has_varie; }
    bool HasVarie(AnimBundleVarie varie_type) const { return has_varies[int(varie_type)]; }

private:
    std::array<bool, int(AnimBundleVarie::Num)> has_varies{true};  // the normal one
};

class CharacterMotionVarieCategory {
public:
    CharacterMotionVarieBundle* FindBundle(const std::string& bundle_name) {
        const auto found = bundles.find(bundle_name);
        return found == bundles.end() ? nullptr : &found->second;
    }
    CharacterMotionVarieBundle& AddBundle(const std::string& bundle_name) { return bundles[bundle_name]; }  // or the one there is

private:
    std::map<std::string, CharacterMotionVarieBundle> bundles;
};

class CharacterMotionVaries {
public:
    CharacterMotionVarieCategory& GetCategory(AnimBundleCategory bundle_category) { return categories[int(bundle_category)]; }

private:
    std::array<CharacterMotionVarieCategory, int(AnimBundleCategory::Num)> categories;
};

}  // namespace Ovra
