// The player's nine units: their cards, costumes and names. Changes are sent to the server at once. If that fails, they are sent
// again later.
#pragma once
#include "screens/units/UnitSettingInfo.h"
#include "shell/views/ViewBase.h"
#include "ui/controls/VyxoSwipe.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

class CardIconL;
class CostumeIconL;

namespace Lumeth {

class IdolUnitSettingView : public ViewBase {
    COMPONENT(IdolUnitSettingView, ViewBase)
public:
    using SettingInfo = UnitSettingInfo;

    // ---- set in the template ----
    Ref<SceneObject> body;                      // all but the header and the footer
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> Tab;  // a toggle for each unit, Tab0 to Tab8
    Ref<SceneObject> CardIconGroupObject;       // with CardIcon0 to CardIcon4
    Ref<SceneObject> CostumeIconGroupObject;    // with Costume0 to Costume4
    Ref<SceneObject> ParamDisplayObject;
    Ref<Vyxo::CustomGUI::VyxoToggle> ChangeDisplayTypeToggle;  // off: values, on: costumes
    Ref<SceneObject> LiveObject;                               // marks the tab of the unit that plays lives
    Ref<SceneObject> centreArt;                                // shows the card of the unit's centre
    std::vector<Ref<Text>> TextList;                           // life, vocal, dance, visual, the centre effect's name and text, the unit's name

    void OnChangeTab(int iSelectToggleID, int iPrevToggleID);
    void OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection);
    void OnChangeToggleState(int iToggleID, bool iIsOn);
    void OnClickEditUnitName();
    void OnClickRecommend();
    void OnClickGuestSelect();

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;
    Routine OnEndView() override;

private:
    bool TakeReceived();
    void _ChangeTab(int unit);
    void _Refresh();
    void OnClickCardIcon(int iIconIndex);
    void OnClickCostumeIcon(int iIconIndex);
    void ApplyRecommendation(const std::vector<Connection::CardStatus>& cards);
    Routine _EditUnitName();

    std::shared_ptr<SettingInfo> settingInfo_;
    std::vector<Ref<CardIconL>> cardIconList_;
    std::vector<Ref<CostumeIconL>> costumeIconList_;
    bool isTwice_ = false;  // the picked card's idol is now in the unit twice
    bool saveFlg_ = true;   // false when the player leaves to pick a card or costume: then the changes are saved later
};

}  // namespace Lumeth
}  // namespace Ovra
