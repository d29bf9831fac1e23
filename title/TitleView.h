// The title: art, music and the idols' call, until the player touches to start. New players accept the terms here or
// bring their account from another device.
#pragma once
#include <memory>

#include "shell/views/ViewBase.h"
#include "wire/Names.h"

class Image;
class StateController;

namespace Ovra::Lumeth {

class TitleView : public ViewBase {
    COMPONENT(TitleView, ViewBase)
public:
    Ref<SceneObject> irT2SBtn_;  // "touch to start"; the switch "touched" of its controller leads to the state "Enter"
    Ref<SceneObject> irTakeOverBtn_;
    Ref<SceneObject> irAppVersion, irUserId;
    Ref<SceneObject> irGooglePlaySignInBtn, irGooglePlaySignOutBtn;
    Ref<Image> irOverwriteTitle;        // the server's picture, over the built-in art
    Ref<SceneObject> irLogoU, irLogoD;  // irLogoU: the logo on the server's picture; irLogoD: the one on the built-in art

    void OnClickNext();
    void OnMenuBtn();
    void OnTakeoverBtn();
    void OnGooglePlayBtn(int iVal);  // 0 signs out, 1 in

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    void OnUpdate() override;
    void OnJumpViewing(Ovra::ViewType to) override;
    Routine OnEndView() override;

private:
    Routine GetVersion();
    void ShowSignIn();
    Routine ShowServerPicture();
    void PlayMusic();
    void PlayTitleCall();
    void Begin();

    void ShowQuitPopup();
    void ShowUnknownAccountPopup();
    void ShowGameStartPopup();
    void ShowToSPopup();

    Routine CacheClear();
    Routine Takeover();
    Routine Transfer();

    Ref<StateController> t2sAnimationController_;
    bool isTouched_ = false;  // the player has touched to start: an animation runs, then the login opens
    bool isLock_ = false;     // true while the quit popup or an account page is open, or the cache is being cleared
    bool isUnregistered_ = false;
    std::shared_ptr<Connection::GetVersionReply> versionReply_;
};

}  // namespace Ovra::Lumeth
