// Looks up which variations of an animation bundle exist.
#pragma once
#include <array>
#include <map>
#include <string>

#include "chara/runtime/AnimBundleTypes.h"

namespace Ovra {

// One flag per variation, with the enum value as the index. The index isn't checked, so None or
// Num must not be passed.
class CharacterMotionVarieBundle {
public:
    void SetHasVarie(AnimBundleVarie varie_type, bool has_varie) { hasVaries_[int(varie_type)] = has_varie; }
    bool HasVarie(AnimBundleVarie varie_type) const { return hasVaries_[int(varie_type)]; }

private:
    // The initializer sets element 0 and leaves the others false, so Normal must stay the first
    // value of the enum.
    std::array<bool, int(AnimBundleVarie::Num)> hasVaries_{true};  // by default, only the normal variation exists
};

class CharacterMotionVarieCategory {
public:
    CharacterMotionVarieBundle* FindBundle(const std::string& bundle_name) {
        // Uses find, since operator[] would add an entry for an unknown name.
        const auto found = bundles_.find(bundle_name);
        return found == bundles_.end() ? nullptr : &found->second;
    }
    CharacterMotionVarieBundle& AddBundle(const std::string& bundle_name) { return bundles_[bundle_name]; }  // the entry may exist already

private:
    // A map keeps its elements in place, so pointers and references handed out earlier stay valid
    // when bundles are added.
    std::map<std::string, CharacterMotionVarieBundle> bundles_;
};

class CharacterMotionVaries {
public:
    CharacterMotionVarieCategory& GetCategory(AnimBundleCategory bundle_category) { return categories_[int(bundle_category)]; }

private:
    std::array<CharacterMotionVarieCategory, int(AnimBundleCategory::Num)> categories_;
};

}  // namespace Ovra
