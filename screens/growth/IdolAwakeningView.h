// Lists cards that aren't awakened yet, with the items that each needs, and awakens them.
#pragma once
#include <array>
#include <span>

#include "frame/popups/ViewPopupContentBase.h"
#include "screens/cards/CardParam.h"
#include "shell/views/ViewBase.h"
#include "wire/Account.h"

class Image;
class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

// Asks before a card is awakened.
class ALConfirmContent : public ViewPopupContentBase {
    COMPONENT(ALConfirmContent, ViewPopupContentBase)
public:
    Ref<SceneObject> CardObject;  // its children Parts0 to Parts5 show the art
    std::vector<Ref<Image>> ItemIconImageList;
    Connection::CardStatus CardStatus;
    std::vector<int> UseItemStatusList, AmountList;  // UseItemStatusList: ids of the needed items; AmountList: how many of each

    void Initialize() override;
};

namespace Lumeth {

class IdolAwakeningView : public ViewBase {
    COMPONENT(IdolAwakeningView, ViewBase)
public:
    struct RequireItemInfo {
        int ItemID, UseVal, PossessVal;
    };
    struct AwakeningCardInfo {
        Connection::CardStatus CardStatus;
        std::vector<RequireItemInfo> RequireItemInfoList;
        bool EnableAwakeningFlg = false;  // the gauge is full, and the player has enough items
    };
    // Cards that aren't awakened yet, the highest gauges first. Leaves out cards that have no recipe or need an item missing in `items`.
    static std::vector<AwakeningCardInfo> List(std::span<const Connection::CardStatus> cards, std::span<const Connection::ItemStatus> items,
                                               std::span<const Connection::AwakeningConfig> recipes);

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> Tab;  // 0: cards that can be awakened now, 1: all cards of List
    Ref<Vyxo::CustomGUI::VyxoScroll> Scroll;
    Ref<Text> NoneMessageText, CardValueText;

    void OnChangeTab(int iSelectToggleID, int iPrevToggleID);
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    void _OnLongPressItem(int item);
    Routine _AwakeningLesson(AwakeningCardInfo card);

    std::array<std::vector<AwakeningCardInfo>, 2> awakeningCardInfoList_;  // indexed by tab
    int allCardVal_ = 0;
};

}  // namespace Lumeth
}  // namespace Ovra
