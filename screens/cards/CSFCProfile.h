// The part of a card list's sort and filter popup that filters by the idols' profiles.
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
    std::array<int, ProfileKinds> SettingParamIndexList{};  // the index is a ProfileKind. 0: any value; from 1 on: the number of the chosen entry

    void SetToCardParamList(CardIconParamList& list) const;
};

class CSFCProfile : public SceneBehaviour {
    COMPONENT(CSFCProfile, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> TypeToggleGroup;  // toggle IDs: 0 for all, 1 to 3 for the idol types
    std::vector<Ref<Text>> DropDownTextList;

    bool SetProfile(ProfileInfo* info);  // null: hides this part and returns false
    void Apply();
    void OnClickDropDown(int kind);

private:
    void ShowChoice(int kind);

    ProfileInfo* profileInfo_ = nullptr;      // kept alive by the popup
    std::array<int, ProfileKinds> chosen_{};  // what the player has chosen; Apply stores it in profileInfo_
};

}  // namespace Ovra::CardSortFilterContentDef
