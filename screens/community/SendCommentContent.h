// Sends a short comment to another producer.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/community/FriendParameter.h"

namespace Ovra {

namespace Lumeth {
class InputFieldWrap;
}

class SendCommentContent : public ViewPopupContentBase {
    COMPONENT(SendCommentContent, ViewPopupContentBase)
public:
    static constexpr int CommentMax = 40;

    Ref<SceneObject> goProFile;  // the receiver
    Ref<Lumeth::InputFieldWrap> inputField;

    // When the comment has been sent, a message tells the player.
    static void ShowPopup(const Lumeth::FriendParameter& receiver, std::function<void()> onClosed = {});
    void SetFriendData(const Lumeth::FriendParameter& param) { friendParameter_ = param; }

    void Initialize() override;
    void CheckInput();
    void OnClickButton(PopupAnswer answer) override;

private:
    Routine SendComment();

    Lumeth::FriendParameter friendParameter_;
};

}  // namespace Ovra
