// The home's controls over the 3D home. This much switches between the screen and the room, and opens the room's questions.
#pragma once
#include "home/scene/LumethManager.h"

namespace Ovra::Lumeth::Home {

class LumethUI : public Vyxo::SceneBehaviourSingleton<LumethUI> {
    COMPONENT(LumethUI, SceneBehaviour)
public:
    using Mode = LumethManager::Mode;

    Routine Init();
    bool IsPopupOpen() const { return isPopupOpen; }
    void OnOpenPopup() { isPopupOpen = true; }
    void OnClosePopup();

    void OnClickHudOutButton();
    void OnClickHudInButton();
    void OnChangeLumethMode(Mode org_mode, Mode new_mode);
    void OnStartMoveRoom();
    void OnFinishMoveRoom();
    void OpenGoToMainStoryPanel();
    void OpenExpireEventPopup(bool jump_title);

private:
    bool isPopupOpen = false;
};

}  // namespace Ovra::Lumeth::Home
