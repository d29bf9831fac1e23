// The popups for buying jewels: the packs on sale, the question to minors, and the result.
#pragma once
#include "catalog/purse/PurchaseManager.h"
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class BuyJewelContent : public ViewPopupContentBase {
    COMPONENT(BuyJewelContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> Scroll;

    void Initialize() override;
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElement);
    void OnShowPaymentServicesAct();
    void OnShowSpecifiedCommercialTransactionLaw();

private:
    Routine _BuyJewel(Purchase::PurchaseProductData iProductData);
    void _RefreshJewelVal();

    std::vector<Purchase::PurchaseProductData> productDataList_;
};

// Asks minors whether they are allowed to buy.
class ConsentCheckContent : public ViewPopupContentBase {
    COMPONENT(ConsentCheckContent, ViewPopupContentBase)
public:
    void OnClickTermsOfService();
};

class ErrorJewelContent : public ViewPopupContentBase {
    COMPONENT(ErrorJewelContent, ViewPopupContentBase)
};

class BuyJewelFinishContent : public ViewPopupContentBase {
    COMPONENT(BuyJewelFinishContent, ViewPopupContentBase)
public:
    Ref<Text> MessageText, AmountText;
    int BuyAmount = 0;

    void Initialize() override;
};

}  // namespace Ovra
