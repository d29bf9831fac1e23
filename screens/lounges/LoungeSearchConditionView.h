// Asks for the conditions of a lounge search, or for a lounge's id.
#pragma once
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra::Lumeth {

class InputFieldWrap;

class LoungeSearchConditionView : public ViewBase {
    COMPONENT(LoungeSearchConditionView, ViewBase)
public:
    Ref<InputFieldWrap> irIdInputField;
    Ref<Vyxo::CustomGUI::VyxoButton> irIdInputButton;
    Ref<SceneObject> irCondition;  // holds Line_1 to Line_3

    void OnClickChange();
    void OnClickSearch();
    void OnClickRecommend();
    void OnClickIdSearch();
    void ChangeString();

protected:
    Routine OnInitialize() override;

private:
    void ReloadSearchCondition();

    Connection::GetLoungeListArgs paramGetLoungeListArgs_;
};

}  // namespace Ovra::Lumeth
