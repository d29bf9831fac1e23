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
}

class UseJewelPopupContent : public ViewPopupContentBase {
    COMPONENT(UseJewelPopupContent, ViewPopupContentBase)
public:
    static constexpr PopupAnswer BuyJewels{2};  // offered in place of Ok to a player with too few jewels

    void Initialize() override;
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

class UseStaminaItemPopupContent : public ViewPopupContentBase {
    COMPONENT(UseStaminaItemPopupContent, ViewPopupContentBase)
public:
    Ref<Image> IconImage;
    Connection::ItemStatus ItemStatus;
    void Initialize() override;
};

class UseStaminaItemResultPopupContent : public ViewPopupContentBase {
    COMPONENT(UseStaminaItemResultPopupContent, ViewPopupContentBase)
public:
    Connection::RecoverVitalityByItemReply UseItemReply;
    void Initialize() override;
};

}  // namespace Ovra
