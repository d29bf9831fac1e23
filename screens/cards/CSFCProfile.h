// The part of the card list's settings that looks for idols by their profiles.
#pragma once
#include "screens/cards/CardIconParamList.h"
#include "ui/core/NestBlueprint.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra::CardSortFilterContentDef {

enum ProfileKind { Height, Age, BirthdayMonth, BloodType, Bust, Waist, Hip, ProfileKinds };

struct ProfileInfo {
    Ovra::FilterType FilterType = Ovra::FilterType::None;
    std::array<int, ProfileKinds> SettingParamIndexList{};  // 0: any; else the entry, counted from 1

    void SetToCardParamList(CardIconParamList& list) const;
};

class CSFCProfile : public SceneBehaviour {
    COMPONENT(CSFCProfile, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> TypeToggleGroup;  // 0 all; the idol types
    std::vector<Ref<Text>> DropDownTextList;

    bool SetProfile(ProfileInfo* info);  // false when there is nothing to choose
    void Apply();
    void OnClickDropDown(int kind);

private:
    void ShowChoice(int kind);

    ProfileInfo* profileInfo_ = nullptr;  // owned by the popup
    std::array<int, ProfileKinds> chosen_{};  // not applied yet
};

}  // namespace Ovra::CardSortFilterContentDef
