// The screen frame around the views: background, header, footer, view area, filter and loading screen, and the lock that
// keeps the player's touches from them.
#pragma once
#include "frame/views/UIFilter.h"
#include "frame/views/UINowLoading.h"
#include "frame/views/UIView.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class UIFooter;
class UIHeader;

class UIManager : public Vyxo::SceneBehaviourSingleton<UIManager> {
    COMPONENT(UIManager, SceneBehaviour)
public:
    Ref<SceneObject> BackgroundObject;
    Ref<SceneObject> UIDisplayGroupObject;  // holds header, footer and view area; carries the lock
    Ref<UIHeader> Header;
    Ref<UIFooter> Footer;
    Ref<UIView> View;
    Ref<UIFilter> Filter;
    Ref<UINowLoading> NowLoading;  // made by Initialize

    void Initialize();

    // Counted: each false needs its true. Routines hold a TouchLock instead, which can't be forgotten.
    void SetEnableCollisionUIDisplay(bool iEnable);
    bool IsEnableCollisionUIDisplay() const { return mEnableCollisionUIDisplayCount == 0; }
    void ResetEnableCollisionUIDisplay();
    int TouchLockCount() const { return mEnableCollisionUIDisplayCount; }

    Routine WaitUIAnim();
    bool IsAnimUI() const;

    void SetBackgroundActive(bool iActiveFlg);
    void OnClickBackButton();  // of the header; the back key does the same

    void OnStep() override;

private:
    int mEnableCollisionUIDisplayCount = 0;
};

}  // namespace Ovra
