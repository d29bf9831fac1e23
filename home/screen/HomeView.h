// The home's screen. It lies over the 3D home, which it loads, and which usually stays loaded when another screen opens.
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra::Lumeth {

namespace Home {
class LumethUI;
}

// Sets up the controls over the rooms, and shows and hides the 3D home.
class HomeViewImpl : public SceneBehaviour {
    COMPONENT(HomeViewImpl, SceneBehaviour)
public:
    Asset<SceneObject> lumethTextWindow, lumethNotification, lumethBgMask, idolAppearanceIcon, produceGauge, velisaNaviWindow, skipButton;

    Routine InitializeImpl();
    void UpdateImpl();
    void CancelRewards();
    Routine TerminateImpl();

private:
    void CreateLayers();

    Ref<Home::LumethUI> lumethUI_;
};

class HomeView : public ViewBase {
    COMPONENT(HomeView, ViewBase)
public:
    void OnClickViewReturn() override;  // asks whether to go to the title

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    void OnUpdate() override { homeViewImpl_->UpdateImpl(); }
    Routine OnUpdateCoroutine() override;
    void OnJumpViewing(Ovra::ViewType) override { homeViewImpl_->CancelRewards(); }
    Routine OnEndView() override;
    Routine OnTerminate() override;

private:
    static RoutineOf<bool> WaitForRoom();
    void ShowAnnouncement();

    Ref<HomeViewImpl> homeViewImpl_;
};

}  // namespace Ovra::Lumeth
