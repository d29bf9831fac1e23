// The popups of stamina recovery: the confirmation with price and gain, the list of items, and the result.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Account.h"

class Image;

namespace Vyxo {
class VyxoGUI;
}
namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

namespace RecoverStamina {
struct Preview;
bool IsRecoverItem(const Connection::ItemStatus& item);  // whether the item restores stamina and the player has at least one
}  // namespace RecoverStamina

// Asks whether to refill stamina, and shows the values before and after. Updates them, since stamina rises by itself meanwhile.
class RecoverPopupContent : public ViewPopupContentBase {
    COMPONENT(RecoverPopupContent, ViewPopupContentBase)
public:
    void Initialize() override;
    void ContentUpdate() override;

protected:
    virtual void ShowGain() {}

private:
    void Update();

    int vitality_ = 0;  // the stamina that is shown
};

class UseJewelPopupContent : public RecoverPopupContent {
    COMPONENT(UseJewelPopupContent, RecoverPopupContent)
public:
    static constexpr PopupAnswer BuyJewels{2};  // offered in place of Ok to a player with too few jewels

    void Initialize() override;
    void ShowGain() override;
    void OnShowSpecifiedCommercialTransactionLaw();
};

class UseJewelResultPopupContent : public ViewPopupContentBase {
    COMPONENT(UseJewelResultPopupContent, ViewPopupContentBase)
public:
    Connection::RecoverVitalityByJewelReply UseJewelReply;
    void Initialize() override;
};

class UseStaminaItemSelectPopupContent : public ViewPopupContentBase {
    COMPONENT(UseStaminaItemSelectPopupContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> Scroll;
    std::function<void(const Connection::ItemStatus&)> OnSelectItemCallback;

    void Initialize() override;
    void RefreshScroll();
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    std::vector<Connection::ItemStatus> itemList_;
};

class UseStaminaItemPopupContent : public RecoverPopupContent {
    COMPONENT(UseStaminaItemPopupContent, RecoverPopupContent)
public:
    Ref<Image> IconImage;
    Connection::ItemStatus ItemStatus;
    void Initialize() override;
    void ShowGain() override;
};

class UseStaminaItemResultPopupContent : public ViewPopupContentBase {
    COMPONENT(UseStaminaItemResultPopupContent, ViewPopupContentBase)
public:
    Connection::RecoverVitalityByItemReply UseItemReply;
    void Initialize() override;
};

}  // namespace Ovra
