// Shows what a coin draw gave, then the rewards for the number of coins used. The player can draw again.
#pragma once
#include "screens/events/coins/CoinGashaParam.h"
#include "shell/views/ViewBase.h"

namespace Ovra {
class OvraButton;
}

namespace Ovra::Lumeth {

class CoinGashaResultView : public ViewBase {
    COMPONENT(CoinGashaResultView, ViewBase)
public:
    Ref<SceneObject> ElementGroupObject;  // its children "Element0", "Element1" and so on each show one result
    Ref<OvraButton> AgainButton;

    void OnClickAgain();
    void OnClickOK();
    void OnLongTouchIcon(int itemId);
    void OnClickViewReturn() override { OnClickOK(); }

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;
    Routine OnTerminate() override;

private:
    int Count() const { return int(param_->CastGashaReply.coin_gasha_result_list.size()); }
    Routine LoadPictures() const;
    void ShowResult(int slot);
    void ShowAgainButton() const;
    Routine DrawAgain();

    CoinGashaParamPtr param_;
};

}  // namespace Ovra::Lumeth
