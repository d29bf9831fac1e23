// What a draw for coins has brought.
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
    Ref<SceneObject> ElementGroupObject;  // with a slot for each result, from "Element0" on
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
