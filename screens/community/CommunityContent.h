// Leads from the home to friends and lounges, and marks those with news.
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
