// Shows which kinds of news the lounge posts in its chat.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Social.h"

namespace Ovra {

class LoungeChatNoticeContent : public ViewPopupContentBase {
    COMPONENT(LoungeChatNoticeContent, ViewPopupContentBase)
public:
    std::vector<Ref<SceneObject>> irItem;  // three rows: news of the lounge, of its members, of the game's events
    Connection::LoungeStatus _paramLoungeStatus;

    void Initialize() override;
};

}  // namespace Ovra
