// Shows which events the lounge posts in its chat.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Social.h"

namespace Ovra {

class LoungeChatNoticeContent : public ViewPopupContentBase {
    COMPONENT(LoungeChatNoticeContent, ViewPopupContentBase)
public:
    std::vector<Ref<SceneObject>> irItem;  // of the lounge, its members, the game's events
    Connection::LoungeStatus _paramLoungeStatus;

    void Initialize() override;
    void OnClickButton(int iButtonID) override;
};

}  // namespace Ovra
