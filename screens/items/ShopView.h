// The shop: jewels, stamina and songs.
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra::Lumeth {

class ShopView : public ViewBase {
    COMPONENT(ShopView, ViewBase)
public:
    enum class Menu { None = -1, BuyVantorJewel, VitalRecovery, CheckVantorJewel, BuySound, Num, Begin = BuyVantorJewel };

    Ref<SceneObject> irNaviT_;       // where the navigator stands
    Ref<SceneObject> irSoundBuyBtn;  // its child "New" is shown if there are songs that the player hasn't seen yet

    void OnMenuBtn(int iMenuId);

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    Routine OnBuySoundBtn();
};

}  // namespace Ovra::Lumeth
