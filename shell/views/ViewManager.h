// Shows one screen at a time and keeps the stack of screens to go back to.
#pragma once
#include <any>
#include <optional>

#include "engine/toolkit/Picture.h"
#include "shell/views/ViewAssets.h"
#include "shell/views/ViewBase.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

//   ViewManager::Instance()->JumpView(ViewType::Gasha, GashaType::Medal);
class ViewManager : public Vyxo::SceneBehaviourSingleton<ViewManager> {
    COMPONENT(ViewManager, SceneBehaviour)
public:
    Asset<ViewAssets> mViewAssets;
    Ref<SceneObject> mParentObject;  // the new view's parent
    float mFadeTime = 0.4f;          // seconds that the filter takes to fade in; then the loading screen appears
    Ref<Picture> mLastPicture;       // covers the change from a screen with Fades: shows its last picture, which then fades out

    // The parameter becomes the new view's JumpParam. A change that is running is finished first.
    void JumpView(ViewType iViewType, std::any iParameter = {});
    // Goes back to the previous screen. Does nothing if there is none or if a change is running.
    void JumpViewReturn(std::any iParameter = {});

    void ClearViewStack() { viewTypeStack_.clear(); }
    void ClearViewStack(ViewType iViewType);  // removes the latest screen of this type, and all screens after it
    void SetViewStack(std::vector<ViewType> iViewTypeList) { viewTypeStack_ = std::move(iViewTypeList); }
    const std::vector<ViewType>& GetViewStack() const { return viewTypeStack_; }  // the screens to go back to, the oldest first
    ViewType GetRootViewType() const;  // the first screen of the stack; the current one if the stack is empty

    Ref<ViewBase> CurrentView() const { return currentView_; }  // null between two screens
    ViewType PrevViewType() const { return prevViewType_; }
    bool IsChanging() const { return doneChanges_ != askedChanges_; }

private:
    struct Turn;
    struct SavedScreen {  // state of a screen that the player left for another one
        ViewType type = ViewType::Initialize;
        std::any memory;
        std::vector<float> places;  // scroll positions of its lists
    };
    void SaveScreen();
    void ChangeView(ViewType type, std::any parameter, std::optional<SavedScreen> back, bool loading);
    Routine ChangeViewProc(uint32_t number, ViewType type, std::any parameter, std::optional<SavedScreen> back, bool loading);
    Routine RunStage(Routine stage);
    Routine CloseDialogs();
    Routine DisplayLoading();
    Routine DestroyView(ViewType next, bool isBack);
    void Free();
    Routine ForceJump(int status);
    Routine CreateView(ViewType type, std::any parameter, SavedScreen saved);
    Routine Disappear(ViewType next, bool isBack);
    Routine Appear(bool isBack);
    void KeepLastPicture();
    Routine FadeLastPicture();
    bool IsCovered() const;  // whether the filter or mLastPicture hides the views; they then change without sliding
    int CheckForceJump(const ViewBase& next) const;
    const ViewBase* Blueprint(ViewType type) const;

    Ref<ViewBase> currentView_;
    ViewType prevViewType_ = ViewType::Initialize;
    std::vector<ViewType> viewTypeStack_;
    std::vector<SavedScreen> savedScreens_;        // index: the screen's place in the stack
    uint32_t askedChanges_ = 0, doneChanges_ = 0;  // numbers of requested and finished changes of screen, which run one after the other
};

}  // namespace Ovra
