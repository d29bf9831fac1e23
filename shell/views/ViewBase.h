// Base of every screen of the main scene.
#pragma once
#include <any>

#include "engine/core/SceneBehaviour.h"
#include "frame/data/ViewType.h"
#include "shell/views/HeaderGroupType.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

namespace Connection {
class Connection;
}

enum class ViewStatusType { WaitInit, Init, Appear, Begin, Idol, WaitEnd, End, Term, WaitDelete, Cancel };  // Idol ("idle"): the screen is in use
ENUM_NAMES(ViewStatusType)

//   class GalleryView : public ViewBase {
//       COMPONENT(GalleryView, ViewBase)
//   protected:
//       Routine OnInitialize() override;    while hidden: fetch data, fill in. JumpView from here skips this screen
//       Routine OnBeginView() override;     it is in place, maybe under the filter. Throwing GiveUp here or in OnInitialize opens the home
//       void OnUpdate() override;           every frame while the screen is in use
//       Routine OnEndView() override;       before it disappears
//       Routine OnTerminate() override;     it is hidden and about to be destroyed
//   };
//
// The view manager waits a frame after each of these routines, so they needn't do that themselves.
class ViewBase : public SceneBehaviour {
    COMPONENT(ViewBase, SceneBehaviour)
public:
    // ---- how the screen frame presents it; set in its template ----

    HeaderGroupType HeaderGroup = HeaderGroupType::Global;
    std::string HeaderTitleKey, HeaderExplanationKey;  // for the title header
    bool EnableBack = false;                           // shows a back button in the title header; back opens the previous screen
    bool DisplayFooter = false;
    bool DisplayDefaultBackground = true;
    std::string Place;             // the picture of UI/Places behind it; without one, the last screen's place stays
    bool ShowsPlace = false;       // shows it clearly; else it is a mere hint, as texts lie on it
    bool Fades = false;            // its last picture stays until the next screen is ready, then fades out
    bool BeginsWay = false;        // jumping here clears the view stack
    bool DisplayLoading = false;   // jumping here clears the view stack and shows the loading screen
    bool IgnoreJumpTitle = false;  // opens even when the server's changes require a new login
    bool IgnoreJumpHome = false;   // the back key does nothing, unless there is a back button (EnableBack)

    // Called on the template when the player goes there: the place can appear before the screen has loaded. Empty: the last place stays.
    virtual std::string PlaceFor(const std::any& jumpParam) const { return Place; }

    // ---- state ----

    Ovra::ViewType ViewType = ViewType::Initialize;
    std::any JumpParam;  // the argument of JumpView; screens read it by Given
    ViewStatusType ViewStatus() const { return viewStatus_; }
    void SetViewStatus(ViewStatusType status) { viewStatus_ = status; }
    bool CancelView = false;  // the screen never comes into use, mostly because another screen was requested

    // ---- the argument of JumpView ----

    template <class T> const T* Given() const {  // null if the argument isn't a T
        const T* given = std::any_cast<T>(&JumpParam);
        isTaken_ |= given != nullptr;
        return given;
    }
    template <class T> const T& Needed() const {
        if (const T* given = Given<T>()) return *given;
        throw std::bad_any_cast();
    }
    const std::any& Given() const {  // the argument as it is, to pass it on
        isTaken_ = true;
        return JumpParam;
    }
    void CheckTaken() const;  // raises an error if the argument was never read: the screen expects another type, or none

    // ---- what the player has chosen or found on the screen: a sort order, a tab, search results ----

    // The T is restored when the player comes back from a screen that was opened from here. Any other visit starts with a new T.
    template <class T> T& Remembered() {
        if (!std::any_cast<T>(&Memory)) Memory = T();
        return *std::any_cast<T>(&Memory);
    }
    std::any Memory;

    // ---- called by the view manager, in this order ----

    Routine Initialize();
    Routine BeginView();
    void StartUpdate();
    void WaitEnd();  // another screen was requested: no more updates
    void JumpViewing(Ovra::ViewType to);
    Routine EndView();
    Routine Terminate();

    // Called by the back key and the header's back button.
    virtual void OnClickViewReturn();

    void OnStep() override;

protected:
    virtual Routine OnInitialize() { co_return; }
    virtual Routine OnBeginView() { co_return; }
    virtual void OnUpdate() {}
    virtual Routine OnUpdateCoroutine() { co_return; }  // started with the updates; runs on until the view is destroyed
    virtual void OnJumpViewing(Ovra::ViewType to) {}
    virtual Routine OnEndView() { co_return; }
    virtual Routine OnTerminate() { co_return; }

    void JumpView(Ovra::ViewType type, std::any parameter = {});
    void ReturnView(std::any parameter = {});
    Routine OrHome(Routine stage);  // runs OnInitialize or OnBeginView; if it throws GiveUp, the home opens
    Routine ShowFilter(float fadeTime);
    Routine HiddenFilter(float fadeTime);
    void PlaySystemSE(SEType type) { SystemSounds::Play(type); }

    Ref<Connection::Connection> connection_;

private:
    ViewStatusType viewStatus_ = ViewStatusType::WaitInit;
    bool process_ = false;          // whether OnUpdate is called
    mutable bool isTaken_ = false;  // whether the argument of the jump was read
};

}  // namespace Ovra
