// Creates a lounge: asks for its name, and whether members need the master's approval. The master can set the rest later.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
}

namespace Ovra {

namespace Lumeth {
class InputFieldWrap;
}

class LoungeCreateContent : public ViewPopupContentBase {
    COMPONENT(LoungeCreateContent, ViewPopupContentBase)
public:
    Ref<Lumeth::InputFieldWrap> irName;
    Ref<Vyxo::CustomGUI::VyxoToggle> irCheck;

    static Ref<LoungeCreateContent> ShowPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void ChangeString();
    void OnClickButton(PopupAnswer answer) override;

private:
    void OnClickCreate();
};

// Shows the input once more for confirmation, then sends it.
class LoungeCreateConfirmContent : public ViewPopupContentBase {
    COMPONENT(LoungeCreateConfirmContent, ViewPopupContentBase)
public:
    Ref<SceneObject> irName, irSetting;

    static Ref<LoungeCreateConfirmContent> ShowPopup(Connection::CreateLoungeArgs arg, std::function<void()> onCreated);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;

private:
    Routine StartApi();

    Connection::CreateLoungeArgs paramCreateLoungeArgs_;
};

}  // namespace Ovra
