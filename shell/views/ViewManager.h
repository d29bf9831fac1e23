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
    Ref<SceneObject> mParentObject;  // of the view
    float mFadeTime = 0.4f;          // of the filter before the loading screen
    Ref<Picture> mLastPicture;       // what was seen before a fade

    // The parameter becomes the new view's JumpParam. A change that is running is finished first.
    void JumpView(ViewType iViewType, std::any iParameter = {});
    // To the screen before; nothing happens when there is none or a change runs.
    void JumpViewReturn(std::any iParameter = {});

    void ClearViewStack() { viewTypeStack_.clear(); }
    void ClearViewStack(ViewType iViewType);  // its last occurrence and what lies above it
    void SetViewStack(std::vector<ViewType> iViewTypeList) { viewTypeStack_ = std::move(iViewTypeList); }
    const std::vector<ViewType>& GetViewStack() const { return viewTypeStack_; }  // without the current view, the oldest first
    ViewType GetRootViewType() const;  // the first screen of the stack, else the current one

    Ref<ViewBase> CurrentView() const { return currentView_; }  // null between two screens
    ViewType PrevViewType() const { return prevViewType_; }
    bool IsChanging() const { return doneChanges_ != askedChanges_; }

private:
    struct Turn;
    struct SavedScreen {  // how a screen was left towards another one
        ViewType type = ViewType::Initialize;
        std::any memory;
        std::vector<float> places;  // of its lists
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
    bool IsCovered() const;  // then nothing needs to slide
    int CheckForceJump(const ViewBase& next) const;
    const ViewBase* Blueprint(ViewType type) const;

    Ref<ViewBase> currentView_;
    ViewType prevViewType_ = ViewType::Initialize;
    std::vector<ViewType> viewTypeStack_;
    std::vector<SavedScreen> savedScreens_;  // by their places in the stack
    uint32_t askedChanges_ = 0, doneChanges_ = 0;  // they run one after the other, as they were asked for
};

}  // namespace Ovra
