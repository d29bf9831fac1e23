/*
 * Lets the player filter cards by idol type and seven profile values, each picked from a list of
 * texts. SetProfile copies the stored entries into chosen_, OnClickDropDown changes that copy, and
 * Apply writes it back together with the type. ProfileInfo then turns entry numbers into ranges or
 * plain numbers for the card list. The Choices table drives both the texts and the ranges, so an
 * entry number means the same in both.
 */
#include "screens/cards/CSFCProfile.h"

#include <span>

#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/cards/ItemPickerContent.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::CardSortFilterContentDef {
namespace {

using Range = CardIconParamList::Range;

// In these tables -1 marks an open end. The numbers are the ones shown to the player;
// SetToCardParamList scales them for the card list.
constexpr Range HeightFilterList[] = {{-1, 150}, {151, 155}, {156, 160}, {161, 165}, {166, -1}};
constexpr Range AgeFilterList[] = {{-1, 20}, {21, 22}, {23, 24}, {25, 26}, {27, -1}};
constexpr Range BustFilterList[] = {{-1, 75}, {76, 80}, {81, 85}, {86, 90}, {91, -1}};
constexpr Range WaistFilterList[] = {{-1, 53}, {54, 56}, {57, 59}, {60, -1}};
constexpr Range HipFilterList[] = {{-1, 75}, {76, 80}, {81, 85}, {86, 90}, {91, -1}};

struct Choice {
    std::span<const Range> ranges;
    int patterns;  // the number of choices, if there are no ranges
    int textKind;
};
// Indexed by ProfileKind, so the order must match that enum. Height and the three body sizes share
// text kind 0.
const Choice Choices[ProfileKinds] = {{HeightFilterList, 0, 0}, {AgeFilterList, 0, 1},   {{}, 12, 2},          {{}, 4, 3},
                                      {BustFilterList, 0, 0},   {WaistFilterList, 0, 0}, {HipFilterList, 0, 0}};

// The entries of the drop-down list for a ProfileKind. The first one means any value.
std::vector<std::string> TextsOf(int kind) {
    const auto& [ranges, patterns, textKind] = Choices[kind];
    std::vector<std::string> list{TextOf("idol_pop_card_sf_prof_none")};
    // Pattern numbers start at 0 but entries at 1, after the entry for any value: entry 1 of
    // BirthdayMonth uses the key ending in 2_00.
    for (int i = 0; i < patterns; ++i) list.push_back(TextOf(Format("idol_pop_card_sf_prof_{0}_{1:D2}", textKind, i)));
    for (const auto& [min, max] : ranges) {
        const auto key = [&](int part) { return Format("idol_pop_card_sf_prof_{0}_{1}", textKind, part); };
        // The last part of the key tells which ends are set: {-1, 150} uses part 0 with 150, {151,
        // 155} part 1 with both numbers, and {166, -1} part 2 with 166.
        list.push_back(min == -1 ? TextOf(key(0), max) : max == -1 ? TextOf(key(2), min) : TextOf(key(1), min, max));
    }
    return list;
}

}  // namespace

void ProfileInfo::SetToCardParamList(CardIconParamList& list) const {
    list.FilterType = FilterType;
    const auto set = [this](ProfileKind kind, Range& range, int unit) {
        const int entry = SettingParamIndexList[kind];
        // Entry 0 means any value and leaves the range in the list as it was.
        if (entry < 1) return;
        // Entries count from 1, ranges from 0. Entry 2 of Height picks {151, 155}, which becomes
        // {1510, 1550} with unit 10.
        range = Choices[kind].ranges[size_t(entry) - 1];
        // An open end must stay -1; multiplied by 10 it would no longer be recognised as open.
        // This changes the list's copy, not the table.
        for (int& end : range) end = end == -1 ? -1 : end * unit;
    };
    set(Height, list.CheckHeightList, 10);
    set(Age, list.CheckAgeList, 1);
    set(Bust, list.CheckBustSize, 10);
    set(Waist, list.CheckWaistSize, 10);
    set(Hip, list.CheckHipSize, 10);
    if (const int month = SettingParamIndexList[BirthdayMonth]) list.CheckBirthDayMonth = month;
    if (const int type = SettingParamIndexList[BloodType]) list.CheckBloodType = type;
}

bool CSFCProfile::SetProfile(ProfileInfo* info) {
    Host()->SetActive(info);
    if (!info) return false;
    profileInfo_ = info;
    // Works on a copy, so choices are dropped unless Apply is called.
    chosen_ = info->SettingParamIndexList;
    // Toggle IDs are one higher than the FilterType values, and Apply subtracts the one again.
    // With None the toggle group keeps its current selection.
    if (info->FilterType != FilterType::None) TypeToggleGroup->SelectToggleID = int(info->FilterType) + 1;
    TypeToggleGroup->Refresh();
    for (int i = 0; i < ProfileKinds; ++i) ShowChoice(i);
    return true;
}

void CSFCProfile::Apply() {
    // profileInfo_ stays null if this part was never given a profile, and then there is nothing to
    // store.
    if (profileInfo_) *profileInfo_ = {FilterType(TypeToggleGroup->SelectToggleID - 1), chosen_};
}

void CSFCProfile::ShowChoice(int kind) { Vyxo::GetGUI(DropDownTextList.at(size_t(kind))).SetText(TextsOf(kind).at(size_t(chosen_[size_t(kind)]))); }

void CSFCProfile::OnClickDropDown(int kind) {
    SystemSounds::Play(SEType::Decide);
    ItemPickerContent::Show(TextsOf(kind), chosen_.at(size_t(kind)), [self = Ref(this), kind](int chosen) {
        // The answer may come after this object is gone, hence the check of self. An answer of -1
        // leaves the choice unchanged.
        if (!self || chosen == -1) return;
        self->chosen_[size_t(kind)] = chosen;
        self->ShowChoice(kind);
    });
}

}  // namespace Ovra::CardSortFilterContentDef

DESCRIBE(Ovra::CardSortFilterContentDef::CSFCProfile, FIELDS(TypeToggleGroup, DropDownTextList), HANDLERS(OnClickDropDown))
