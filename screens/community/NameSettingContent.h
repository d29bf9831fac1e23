// Popups that ask for a text. If the server doesn't accept it, they stay open, so that the player can correct or resend it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra::Lumeth {

class InputFieldWrap;

class TextSettingContent : public ViewPopupContentBase {
    COMPONENT(TextSettingContent, ViewPopupContentBase)
public:
    std::function<RoutineOf<bool>(const std::string& text)> Send;  // true: the text was accepted, and the popup closes with Ok

    void OnClickButton(PopupAnswer answer) override;

protected:
    virtual InputFieldWrap& Field() const = 0;
    void CheckText() const;  // disables the confirm button while there is no text

private:
    Routine SendAndClose(std::string text);
};

// Asks for the name of a producer or a lounge.
class NameSettingContent : public TextSettingContent {
    COMPONENT(NameSettingContent, TextSettingContent)
public:
    Ref<InputFieldWrap> nameField;
    std::string InputName;  // the present name

    void Initialize() override;
    void ChangeString() { CheckText(); }

protected:
    InputFieldWrap& Field() const override;
};

// Asks for the comment of a producer or a lounge, or for a chat message.
class CommentSettingContent : public TextSettingContent {
    COMPONENT(CommentSettingContent, TextSettingContent)
public:
    Ref<InputFieldWrap> commentField;
    std::string InputComment;  // the present comment

    void Initialize() override;
    void CheckInput() { CheckText(); }

protected:
    InputFieldWrap& Field() const override;
};

}  // namespace Ovra::Lumeth
