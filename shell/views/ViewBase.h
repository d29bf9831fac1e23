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

enum class ViewStatusType { WaitInit, Init, Appear, Begin, Idol, WaitEnd, End, Term, WaitDelete, Cancel };  // Idol: it runs
ENUM_NAMES(ViewStatusType)

//   class GalleryView : public ViewBase {
//       COMPONENT(GalleryView, ViewBase)
//   protected:
//       Routine OnInitialize() override;    behind the scenes: fetch, fill in; or JumpView, then it never appears
//       Routine OnBeginView() override;     it has just appeared; GiveUp leads home from both
//       void OnUpdate() override;           every frame from then on until a jump is asked for
//       Routine OnEndView() override;       before it goes
//       Routine OnTerminate() override;     it is out of sight and about to be destroyed
//   };
//
// A frame follows each of these routines: none needs to wait for one at its end.
class ViewBase : public SceneBehaviour {
    COMPONENT(ViewBase, SceneBehaviour)
public:
    // ---- how the screen frame presents it; set in its template ----

    HeaderGroupType HeaderGroup = HeaderGroupType::Global;
    std::string HeaderTitleKey, HeaderExplanationKey;  // for the title header
    bool EnableBack = false;                // the title header has a back button, and back means the screen before
    bool DisplayFooter = false;
    bool DisplayDefaultBackground = true;
    bool Fades = false;                     // it stays in sight until the next screen has come, and fades into it
    bool BeginsWay = false;                 // jumping here forgets the way back
    bool DisplayLoading = false;            // and shows the loading screen, too
    bool IgnoreJumpTitle = false;           // opens even when the server has news that lead to the title
    bool IgnoreJumpHome = false;            // back does nothing, unless EnableBack says otherwise

    // ---- state ----

    Ovra::ViewType ViewType = ViewType::Initialize;
    std::any JumpParam;                     // what the jump here brought along; the screen itself asks by Given
    ViewStatusType ViewStatus() const { return viewStatus_; }
    void SetViewStatus(ViewStatusType status) { viewStatus_ = status; }
    bool CancelView = false;                // it won't appear: it has asked for another screen meanwhile, or leads out of the frame

    // ---- what the jump here brought ----

    template <class T> const T* Given() const {  // none when there is no T
        const T* given = std::any_cast<T>(&JumpParam);
        isTaken_ |= given != nullptr;
        return given;
    }
    template <class T> const T& Needed() const {
        if (const T* given = Given<T>()) return *given;
        throw std::bad_any_cast();
    }
    const std::any& Given() const {  // to hand it on
        isTaken_ = true;
        return JumpParam;
    }
    void CheckTaken() const;  // raises an error when there is something that the screen hasn't asked for: it is of a wrong type

    // ---- what she has chosen or found on it: order, tab, rows ----

    // There again when she comes back from a screen to which this one has led. Who comes from elsewhere begins anew.
    template <class T> T& Remembered() {
        if (!std::any_cast<T>(&Memory)) Memory = T();
        return *std::any_cast<T>(&Memory);
    }
    std::any Memory;

    // ---- called by the view manager, in this order ----

    Routine Initialize();
    Routine BeginView();
    void StartUpdate();
    void WaitEnd();                          // a change away is asked for: no more updates
    void JumpViewing(Ovra::ViewType to);
    Routine EndView();
    Routine Terminate();

    // The back key and the header's back button.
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
    Routine OrHome(Routine stage);  // what the screen can't be shown without: home without it
    Routine ShowFilter(float fadeTime);
    Routine HiddenFilter(float fadeTime);
    void PlaySystemSE(SEType type) { SystemSounds::Play(type, false); }

    Ref<Connection::Connection> connection_;  // for server calls

private:
    ViewStatusType viewStatus_ = ViewStatusType::WaitInit;
    bool process_ = false;                    // whether OnUpdate is called
    mutable bool isTaken_ = false;            // the value of the jump
};

}  // namespace Ovra
