// The home's popup with a button for friends and one for lounges. A mark on a button means that there is news.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class CommunityContent : public ViewPopupContentBase {
    COMPONENT(CommunityContent, ViewPopupContentBase)
public:
    Ref<SceneObject> loungeNewIcon, colleagueNewIcon;

    static bool IsNewLounge();
    static bool IsNewColleague();
    void OnFriendBtn();
    void OnLoungeBtn();

    void Initialize() override;
};

}  // namespace Ovra
