// Popups that ask for a text. They stay open until the server accepts it, so that the player can correct or resend it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra::Lumeth {

class InputFieldWrap;

class TextSettingContent : public ViewPopupContentBase {
    COMPONENT(TextSettingContent, ViewPopupContentBase)
public:
    std::function<RoutineOf<bool>(const std::string& text)> Send;  // returns whether the server accepts it; then it closes with 1

    void OnClickButton(int iButtonID) override;

protected:
    virtual InputFieldWrap& Field() const = 0;
    void CheckText() const;  // disables the button while there is no text

private:
    Routine SendAndClose(std::string text);
};

// A name: of a producer or a lounge.
class NameSettingContent : public TextSettingContent {
    COMPONENT(NameSettingContent, TextSettingContent)
public:
    Ref<InputFieldWrap> nameField;
    std::string InputName;  // the present one

    void Initialize() override;
    void ChangeString() { CheckText(); }

protected:
    InputFieldWrap& Field() const override;
};

// A comment, or a line of a chat.
class CommentSettingContent : public TextSettingContent {
    COMPONENT(CommentSettingContent, TextSettingContent)
public:
    Ref<InputFieldWrap> commentField;
    std::string InputComment;  // the present one

    void Initialize() override;
    void CheckInput() { CheckText(); }

protected:
    InputFieldWrap& Field() const override;
};

}  // namespace Ovra::Lumeth
