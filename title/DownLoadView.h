// For a new asset version: downloads the bundles of the list "PreDownload", while the player can look at pictures of the idols. Then
// it opens the login again.
#pragma once
#include <vector>

#include "assets/AssetBundleDownloader.h"
#include "engine/draw/Sprite.h"
#include "shell/views/ViewBase.h"
#include "ui/controls/VyxoSwipe.h"
#include "ui/core/VyxoGUI.h"

class Image;

namespace Ovra::Lumeth {

class DownLoadView : public ViewBase {
    COMPONENT(DownLoadView, ViewBase)
public:
    using SwipeDirection = Vyxo::Components::VyxoSwipe::SwipeDirection;
    static constexpr float NextCharacterMoveTime = 5;  // seconds until the next picture comes by itself

    Ref<Image> CharacterImage, ProfileImage;
    std::vector<Asset<Sprite>> CharacterSpriteList, ProfileSpriteList;  // a profile for each picture

    void OnClick(bool iNextFlg);
    void OnSwipe(SwipeDirection iDirection);

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;

private:
    Routine GetAssetVersion();
    void Finish();  // stores the new version and opens the login

    Routine Carousel();
    void MoveCharacter(bool next);
    Routine ChangeCharacter(int index);

    AssetBundleDownloader downloader_{Wanted::Optional};
    RoutineHandle download_;
    std::string newAssetVersion_;
    bool changingCharacter_ = false;
    int displayCharacterIndex_ = 0;
    float remainMoveTime_ = 0;
};

}  // namespace Ovra::Lumeth
