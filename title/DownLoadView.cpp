/*
 * Asks for the current asset version, downloads the files needed before login, and shows a
 * carousel of characters meanwhile. OnInitialize starts the download and leaves at once if it is
 * short; otherwise OnUpdateCoroutine waits for its end with the pictures running beside it. An
 * empty newAssetVersion_ stands for a failed request and leads back to the title. Finish alone
 * stores the version, so it must not run before the download has ended.
 */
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
constexpr float HalfChange = 0.3f;  // seconds that a picture takes to slide out; the next one takes as long to slide in
constexpr double Unseen = 1;        // seconds: a shorter download doesn't show this screen, since nobody could read it
constexpr double Shortest = 2;      // seconds that the screen stays once it is shown, also if the download ends earlier

}  // namespace

Routine DownLoadView::OnInitialize() {
    FitScreen(*Host()->Find("Body"));
    GameData::Instance()->assetUpdated = true;
    co_await GetAssetVersion();
    if (!CharacterSpriteList.empty()) {
        CharacterImage->sprite = CharacterSpriteList[0];
        // Each character picture needs a profile picture at the same index; at() throws if the
        // second list is shorter.
        ProfileImage->sprite = ProfileSpriteList.at(0);
    }
    co_await NextFrame();
    // No download without a version. OnUpdateCoroutine sees the same empty string and returns to
    // the title.
    if (newAssetVersion_.empty()) co_return;

    downloader_.ProgressObjectParent = Host();
    downloader_.ProgressBlueprintPath = Progress;
    downloader_.IsProgressTouchOK = true;
    downloader_.AddFile(LocalData::Instance()->GetDataList("PreDownload"));
    // With the files already cached, neither the progress display nor a download is started.
    if (downloader_.IsCacheAll()) co_return Finish();
    downloader_.CreateProgress();
    download_ = StartRoutine(downloader_.Run());
    const double end = FrameTime::RealTime() + Unseen;
    // Ends with the download or after one second, whichever comes first. A download of 0.6 seconds
    // goes straight to Finish below; one of 5 seconds lets the view appear while it runs on.
    co_await Until([this, end] { return download_.IsDone() || FrameTime::RealTime() > end; });
    if (download_.IsDone()) Finish();
}

Routine DownLoadView::GetAssetVersion() {
    const auto device = AssetBundles::AssetBundleManager::GetAssetVersionParam();
    const auto reply = co_await ConnectionManager::Instance()->Request(
        [&](auto& connection) { return connection.GetAssetVersion({device.osName, device.engineVersion, device.environment}); });
    if (reply) newAssetVersion_ = reply->asset_version;
}

// Plays the music "mainbgm". If the title has just played it, the music continues from where it stopped.
Routine DownLoadView::OnBeginView() {
    constexpr std::string_view Music = "mainbgm";
    const auto sounds = Sonex::SoundManager::Instance();
    const auto source = sounds->SoundSourceBGM;
    sounds->playDirectBGM(Sonex::SoundManager::FirstInstallCuesheetName, Music, source->CueName() == Music ? int(source->Time()) : 0, false);
    co_return;
}

Routine DownLoadView::OnUpdateCoroutine() {
    if (newAssetVersion_.empty()) co_return GeneralUtility::JumpTitle();
    // Started without waiting, so the pictures move while this routine watches the download.
    StartRoutine(Carousel());
    const double end = FrameTime::RealTime() + Shortest;
    // Both conditions must hold. A download that ends after 0.5 seconds still leaves the screen up
    // for 2; one that takes 10 keeps it for 10.
    co_await Until([this, end] { return download_.IsDone() && FrameTime::RealTime() > end; });
    UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::None;
    Finish();
}

// Called when the files were cached already or the download routine is done. If the game is closed
// before that, the old version stays stored.
void DownLoadView::Finish() {
    connection_->updateAssetFlag = false;
    Preferences::SetString(PlayerPrefsKey::AssetVersion, newAssetVersion_);
    Preferences::Save();
    JumpView(Ovra::ViewType::RegisterAndLogin);
}

// ---- pictures ----

Routine DownLoadView::Carousel() {
    remainMoveTime_ = NextCharacterMoveTime;
    // The wait stands in the loop's head so that continue passes through it too. In the body it
    // would be skipped during a change, and the loop would never give up the frame.
    for (;; co_await NextFrame()) {
        if (changingCharacter_) continue;
        // Time counts only between changes, so each picture stands for the full interval after it
        // has slid in.
        remainMoveTime_ -= FrameTime::Delta();
        if (remainMoveTime_ < 0) MoveCharacter(true);
    }
}

void DownLoadView::OnClick(bool iNextFlg) {
    // A click during a change is dropped, not kept for later.
    if (!changingCharacter_) MoveCharacter(iNextFlg);
}

void DownLoadView::OnSwipe(SwipeDirection iDirection) { OnClick(iDirection != SwipeDirection::Right); }

void DownLoadView::MoveCharacter(bool next) {
    // Set for each move, so a picture that the player chose also stays for the full time.
    remainMoveTime_ = NextCharacterMoveTime;
    const int last = int(CharacterSpriteList.size()) - 1;
    if (last < 0) return;
    // The index has to stay within 0 and last, 0 to 3 for four pictures, because ChangeCharacter
    // uses it unchecked for the character.
    displayCharacterIndex_ = Vyxo::Loop(displayCharacterIndex_ + (next ? 1 : -1), 0, last, false);
    StartRoutine(ChangeCharacter(displayCharacterIndex_));
}

// The picture slides out to the left, and the next one slides in from there. Meanwhile the profile turns over like a card.
Routine DownLoadView::ChangeCharacter(int index) {
    // Holds the flag until the coroutine ends, which the wait on its last line puts off until both
    // halves are over.
    const FlagLock changing(changingCharacter_);
    const auto picture = Vyxo::GetGUI(CharacterImage), card = Vyxo::GetGUI(ProfileImage);
    // Home is read while the picture is at rest. A second change during the slide would take a
    // place on the way for home, and the picture would stay there; the flag prevents this.
    const float home = picture.GetPositionX(), screen = std::max(Screen::Width(), Vyxo::GetGUI(Host(), "Body").GetWidth());
    // Far enough to hide the whole picture, with positions counted from the middle: for a screen
    // of 1000 and a picture of 400 it is -700, which puts the right edge at -500, the screen's
    // border.
    picture.AnimMoveXTo(-(screen + picture.GetWidth()) / 2, HalfChange, 0, VyxoEaseOutQuad(), [=, this] {
        CharacterImage->sprite = CharacterSpriteList[size_t(index)];
        picture.AnimMoveXTo(home, HalfChange, 0, VyxoEaseOutQuad());
    });
    // At -90 degrees the card is seen edge-on, so the change of the sprite goes unnoticed. It
    // continues from 90 instead of -90, so that it keeps turning the same way and ends unmirrored
    // at 0.
    card.AnimRotateY(0, -90, HalfChange, 0, VyxoEaseInQuad(), [=, this] {
        ProfileImage->sprite = ProfileSpriteList.at(size_t(index));
        card.AnimRotateY(90, 0, HalfChange, 0, VyxoEaseOutQuad());
    });
    co_await Seconds(2 * HalfChange);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::DownLoadView, FIELDS(CharacterImage, ProfileImage, CharacterSpriteList, ProfileSpriteList), HANDLERS(OnClick, OnSwipe))
