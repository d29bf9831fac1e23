// Asks for a name: of a producer or a lounge.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra::Lumeth {

class InputFieldWrap;

class NameSettingContent : public ViewPopupContentBase {
    COMPONENT(NameSettingContent, ViewPopupContentBase)
public:
    Ref<InputFieldWrap> nameField;
    std::string InputName;  // at first the present one; then, when it closes with 1, what was entered

    void Initialize() override;
    void ChangeString();
    void OnClickButton(int iButtonID) override;
};

// Asks for a comment, or a line of a chat.
class CommentSettingContent : public ViewPopupContentBase {
    COMPONENT(CommentSettingContent, ViewPopupContentBase)
public:
    Ref<InputFieldWrap> commentField;
    std::string InputComment;  // as InputName
    bool bChange = false;      // it has closed with a comment

    void Initialize() override;
    void CheckInput();
    void OnClickButton(int iButtonID) override;
};

}  // namespace Ovra::Lumeth
