// The strip at the top: the player's numbers, a screen's title with a back button, or the numbers as event screens show them.
#pragma once
#include <array>

#include "engine/core/DateTime.h"
#include "shell/views/HeaderGroupType.h"
#include "shell/views/UIDisplayGroupBase.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra {

class UIHeader : public UIDisplayGroupBase {
    COMPONENT(UIHeader, UIDisplayGroupBase)
public:
    using GroupType = HeaderGroupType;

    Ref<SceneObject> GlobalHeaderObject, TitleHeaderObject, EventHeaderObject, BackButtonObject;
    Ref<Text> TitleTextTarget, TitleExplanationTextTarget;
    // Seven values: level, experience, time to the next stamina point, stamina, jewels, money, gasha tickets.
    std::vector<Ref<Text>> GlobalHeaderTextList, EventHeaderTextList;
    Ref<SceneObject> GlobalHeaderLvBar, GlobalHeaderVitalityBar, EventHeaderLvBar, EventHeaderVitalityBar;
    std::vector<Ref<SceneObject>> GlobalHeaderGashaTicketImageList;  // icons, by the days until the next ticket expires: 4 or more, 1 to 3, 0
    std::vector<Ref<Vyxo::CustomGUI::VyxoButton>> GlobalHeaderButtonList;

    GroupType Type() const { return type_; }
    void SetType(GroupType type);
    void SetTitleText(std::string_view text);
    void SetTitleExplanationText(std::string_view text);
    void SetEnableBackButton(bool enable);
    void SetGlobalHeaderButtonEnable(bool iEnableFlg);
    void Reset() override;

    void OnClickRecoverStamina();
    void OnClickBuyJuwel();
    void OnClickGashaTicketInfo();

    void OnStep() override { RefreshHeader(); }

private:
    void RefreshHeader();

    GroupType type_ = GroupType::None;
    DateTime refreshDate_;  // UserData::LastUpdateDateTime of the numbers shown
};

}  // namespace Ovra
