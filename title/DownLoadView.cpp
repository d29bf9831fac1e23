#include "title/DownLoadView.h"

#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/data/Preferences.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Image.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/LocalData.h"
#include "frame/data/PlayerPrefsKey.h"
#include "net/ConnectionManager.h"
#include "session/GameData.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {
namespace {

using Vyxo::Easing::VyxoEaseInQuad;
using Vyxo::Easing::VyxoEaseOutQuad;

constexpr std::string_view Progress = "UI/AssetBundleDownloader/AssetBundlePreloadProgress";
constexpr float HalfChange = 0.3f;  // seconds that a picture takes to go, and the next one to come

}  // namespace

Routine DownLoadView::OnInitialize() {
    FitScreen(*Host()->Find("Body"));
    GameData::Instance()->assetUpdated = true;
    co_await GetAssetVersion();
    if (!CharacterSpriteList.empty()) {
        CharacterImage->sprite = CharacterSpriteList[0];
        ProfileImage->sprite = ProfileSpriteList.at(0);
    }
    co_await NextFrame();
    if (mNewAssetVersion.empty()) co_return;

    mDownloader.ProgressObjectParent = Host();
    mDownloader.ProgressBlueprintPath = Progress;
    mDownloader.IsProgressTouchOK = true;
    mDownloader.AddFile(LocalData::Instance()->GetDataList("PreDownload"));
    if (!mDownloader.IsCacheAll()) co_return mDownloader.CreateProgress();
    Finish();
}

Routine DownLoadView::GetAssetVersion() {
    const auto device = AssetBundles::AssetBundleManager::GetAssetVersionParam();
    const auto reply = co_await ConnectionManager::Instance()->Request(
        [&](auto& connection) { return connection.GetAssetVersion({device.osName, device.engineVersion, device.environment}); });
    if (reply) mNewAssetVersion = reply->asset_version;
}

// The music of the title goes on, until the greeting has its own.
Routine DownLoadView::OnBeginView() {
    constexpr std::string_view Music = "mainbgm";
    const auto sounds = Sonex::SoundManager::Instance();
    const auto source = sounds->SoundSourceBGM;
    sounds->playDirectBGM(Sonex::SoundManager::FirstInstallCuesheetName, Music, source->CueName() == Music ? int(source->Time()) : 0, false);
    co_return;
}

Routine DownLoadView::OnUpdateCoroutine() {
    if (mNewAssetVersion.empty()) co_return GeneralUtility::JumpTitle();
    StartRoutine(Carousel());
    co_await mDownloader.Run();
    UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::None;
    Finish();
}

void DownLoadView::Finish() {
    mConnection->updateAssetFlag = false;
    Preferences::SetString(PlayerPrefsKey::AssetVersion, mNewAssetVersion);
    Preferences::Save();
    JumpView(Ovra::ViewType::RegisterAndLogin);
}

// ---- pictures ----

Routine DownLoadView::Carousel() {
    mRemainMoveTime = NextCharacterMoveTime;
    for (;; co_await NextFrame()) {
        if (mChangingCharacter) continue;
        mRemainMoveTime -= FrameTime::Delta();
        if (mRemainMoveTime < 0) MoveCharacter(true);
    }
}

void DownLoadView::OnClick(bool iNextFlg) {
    if (!mChangingCharacter) MoveCharacter(iNextFlg);
}

void DownLoadView::OnSwipe(SwipeDirection iDirection) { OnClick(iDirection != SwipeDirection::Right); }

void DownLoadView::MoveCharacter(bool next) {
    mRemainMoveTime = NextCharacterMoveTime;
    const int last = int(CharacterSpriteList.size()) - 1;
    if (last < 0) return;
    mDisplayCharacterIndex = Vyxo::Loop(mDisplayCharacterIndex + (next ? 1 : -1), 0, last, false);
    StartRoutine(ChangeCharacter(mDisplayCharacterIndex));
}

// The picture slides out to the left and comes back as the next one, while its card turns round.
Routine DownLoadView::ChangeCharacter(int index) {
    const FlagLock changing(mChangingCharacter);
    const auto picture = Vyxo::GetGUI(CharacterImage), card = Vyxo::GetGUI(ProfileImage);
    const float home = picture.GetPositionX(), screen = std::max(Screen::Width(), Vyxo::GetGUI(Host(), "Body").GetWidth());
    picture.AnimMoveXTo(-(screen + picture.GetWidth()) / 2, HalfChange, 0, VyxoEaseOutQuad(), [=, this] {
        CharacterImage->sprite = CharacterSpriteList[size_t(index)];
        picture.AnimMoveXTo(home, HalfChange, 0, VyxoEaseOutQuad());
    });
    card.AnimRotateY(0, -90, HalfChange, 0, VyxoEaseInQuad(), [=, this] {
        ProfileImage->sprite = ProfileSpriteList.at(size_t(index));
        card.AnimRotateY(90, 0, HalfChange, 0, VyxoEaseOutQuad());
    });
    co_await Seconds(2 * HalfChange);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::DownLoadView, FIELDS(CharacterImage, ProfileImage, CharacterSpriteList, ProfileSpriteList), HANDLERS(OnClick, OnSwipe))
