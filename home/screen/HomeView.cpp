/*
 * Loads the home with its room scene, runs its opening popups and takes it all down again.
 * HomeView follows the view's life cycle and hands loading and clearing to HomeViewImpl, which it
 * looks up in OnInitialize. GameData's enableHomeManager decides whether the room scene survives:
 * if set, leaving only hides it and the next visit resumes it; otherwise it is unloaded and built
 * anew. After loading, the popups come in a fixed order: explaining slides, rewards, then the
 * server's announcement.
 */
#include "home/screen/HomeView.h"

#include "assets/AssetBundleManager.h"
#include "chara/runtime/CharItemManager.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"
#include "engine/data/Preferences.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/SequenceManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/How2SlidePopup.h"
#include "frame/popups/KeyPopup.h"
#include "home/scene/LumethBgMask.h"
#include "home/scene/LumethHomeManager.h"
#include "home/scene/LumethLog.h"
#include "home/scene/LumethManager.h"
#include "home/screen/HomeButtons.h"
#include "home/screen/LumethUI.h"
#include "home/screen/ProcessReward.h"
#include "net/UserData.h"
#include "net/web/WebViewContent.h"
#include "rooms/RoomManager.h"
#include "rooms/RoomObjManager.h"
#include "screens/cards/AlbumMarks.h"
#include "session/GameData.h"
#include "shell/popups/PopupUtility.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIManager.h"
#include "sound/GeneralSoundLoader.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using namespace Home;

namespace {

// A full path, since this layer is looked up in the scenes and not below Host() like the others.
constexpr const char* NotificationLayer = "/UICanvas/LumethNotificationGroup";

// Whether touch input is on: neither a popup nor a TouchLock has locked it.
bool IsFree() { return UIManager::Instance()->IsEnableCollisionUIDisplay(); }

// Whether touch input is on and the controls are visible. A touch on the room hides them.
bool SeesScreen() {
    const auto manager = LumethManager::Instance();
    // Without a manager there is no mode that could hide the controls, so only the first two
    // checks count.
    return IsFree() && !UIManager::Instance()->IsAnimUI() && (!manager || manager->GetCurrentMode() == LumethManager::Mode::HUD);
}

}  // namespace

// ---- beginning ----

Routine HomeViewImpl::InitializeImpl() {
    const auto sounds = Sonex::SoundManager::Instance();
    co_await sounds->initialize();
    // Not awaited, so a second failure or a slow load doesn't hold up the home.
    if (!sounds->GeneralSoundLoader->Error.empty()) sounds->StartRoutine(sounds->GeneralSoundLoader->LoadAndAddAll());  // retries a failed load
    co_await AssetBundles::AssetBundleManager::InitDefaultSettings();
    lumethUI_ = Host()->Get<LumethUI>();
    // InitBanner watches for list changes forever; awaiting it here would keep the home from ever
    // finishing its loading.
    lumethUI_->StartRoutine(lumethUI_->InitBanner());
    LumethLog::Instance()->StartRoutine(LumethLog::Instance()->SendToServer());
    co_await CharItemManager::Init();
    co_await RoomObjManager::Init();
    co_await RoomManager::Init();

    const auto game = GameData::Instance();
    // Decided before the update, which is told whether a kept room will be resumed.
    const bool resumes = game->enableHomeManager && LumethManager::Instance();
    co_await game->StartRoutine(game->UpdateLumethGameData(false, resumes));
    // Taking the idol and setting it to 0 in one step makes the request work once. The room must
    // be changed before Resume or Init below reads currentRoomID; an idol without arrangement data
    // leaves it as it was.
    if (const int idol = std::exchange(game->awaitingIdolId, 0))
        if (const auto place = game->idolArrangement.GetData(idol)) game->currentRoomID = place->entryRoomId;
    // The scene may still be loaded from the last visit, as TerminateImpl keeps it when
    // enableHomeManager is set.
    if (!Scenes::IsLoaded(LumethHomeManager::SceneName)) co_await Scenes::LoadInBackground(LumethHomeManager::SceneName, LoadMode::Additive);

    CreateLayers();
    co_await LumethBgMask::Init();
    co_await lumethUI_->StartRoutine(lumethUI_->Init());
    if (game->playSongId_ > 0) lumethUI_->OpenSoundPlayerButton(game->playSongId_);

    const auto manager = LumethManager::Instance();
    // The setting alone isn't enough: on a first visit the manager exists but isn't initialized,
    // so it has to go through Init.
    if (game->enableHomeManager && manager->IsInitialized()) {
        manager->SetShown(true);
        co_await manager->StartRoutine(manager->Resume(game->currentRoomID));
    } else {
        // Both switches are set before Init starts, so that they already hold while it runs.
        manager->enableAutoEntry = manager->enableInitialLot = true;
        co_await manager->StartRoutine(manager->Init(game->currentRoomID));
    }
    co_await NextFrame();
}

// Clones each blueprint into its layer under a fixed name. The names matter: TerminateImpl finds
// the notifications by "NotificationBase".
void HomeViewImpl::CreateLayers() {
    const auto put = [](const Asset<SceneObject>& blueprint, SceneObject* layer, const char* name) { Clone(blueprint.Get(), layer)->SetName(name); };
    put(lumethTextWindow, Host()->Find("LumethTextWindowLayer"), "LumethTextWindow");
    put(idolAppearanceIcon, Host()->Find("LumethTextWindowLayer"), "IdolAppearanceIcon");
    put(lumethBgMask, Host()->Find("LumethBgMaskLayer"), "LumethBgMask");
    put(lumethNotification, Scenes::FindObject(NotificationLayer), "NotificationBase");
    put(produceGauge, Host()->Find("ProduceGaugeLayer"), "ProduceGauge");
    put(velisaNaviWindow, Host()->Find("VelisaNaviWindowLayer"), "VelisaNaviWindow");
    put(skipButton, Host()->Find("SkipButtonLayer"), "LumethHomeSkipButton");
}

// Opens the popups that the end of a story has requested, once all rewards have been shown.
void HomeViewImpl::UpdateImpl() {
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    const auto manager = LumethManager::Instance();
    // Waits for a quiet moment: no dialog open and no move between rooms. The requests stay set
    // until then.
    if (!dialogs || dialogs->GetDialogVal() > 0 || (manager && manager->IsMoveRoomNow())) return;
    const auto rewards = ProcessReward::Instance();
    if (rewards && (rewards->IsExecuting() || ProcessReward::IsExistRewardData())) return;
    const auto game = GameData::Instance();
    // Each request is cleared as it is taken, so its popup opens once. If both are set, the
    // expired event comes first and the story panel waits for a later call, when that dialog is
    // closed.
    if (std::exchange(game->isExpireEventDate, false)) lumethUI_->OpenExpireEventPopup(false);
    else if (std::exchange(game->openGotoMainStoryFlag, false)) lumethUI_->OpenGoToMainStoryPanel();
}

// ---- ending ----

void HomeViewImpl::CancelRewards() {
    if (const auto rewards = ProcessReward::Instance()) rewards->Cancel();
}

Routine HomeViewImpl::TerminateImpl() {
    // CreateLayers adds a new clone on each visit, so the old one has to go or they would pile up
    // in this layer.
    if (SceneObject* layer = Scenes::FindObject(NotificationLayer))
        if (SceneObject* notes = layer->Find("NotificationBase")) Destroy(notes);
    if (GameData::Instance()->enableHomeManager) {
        if (const auto manager = LumethManager::Instance()) manager->SetShown(false);
        co_await NextFrame();
    } else {
        // The manager must finish leaving before its scene is unloaded below.
        if (const auto manager = LumethManager::Instance()) co_await manager->StartRoutine(manager->Exit(false));
        co_await NextFrame();
        if (Scenes::IsLoaded(LumethHomeManager::SceneName)) co_await Scenes::Unload(LumethHomeManager::SceneName);
    }
    if (const auto sounds = Sonex::SoundManager::Instance()) {
        sounds->stopSE();
        sounds->stopEnv();
        sounds->stopVoice();
    }
    Touches::SetMultiTouch(false);
}

// ---- the view ----

Routine HomeView::OnInitialize() {
    UserData::Instance()->Refresh();
    AlbumMarks::MarkOwnedAsSeen();
    // OnEndView and OnTerminate use this pointer without a check, so it has to be set before
    // either runs.
    homeViewImpl_ = Host()->Get<HomeViewImpl>();
    co_await homeViewImpl_->InitializeImpl();
}

Routine HomeView::OnBeginView() {
    SequenceManager::Instance()->OnViewStart(SequenceManager::Mode::Home);
    // Makes this a coroutine although it awaits nothing; without it the function would have to
    // return a Routine itself.
    co_return;
}

Routine HomeView::OnUpdateCoroutine() {
    using PopupUtility::How2SlideType;
    // The order of the conditions saves work: the wait and the download in WaitForRoom happen only
    // if the record times are cached and the slides are still due.
    if (connection_->GetRecordTimeListFromCache() && !PopupUtility::IsCheckHow2SlidePopup(How2SlideType::Home) && co_await WaitForRoom())
        co_await PopupUtility::CheckAndShowHow2SlidePopup(How2SlideType::Home);
    co_await Until(IsFree);
    ProcessReward::Instance()->StartUpdate();  // it also shows rewards while the controls are hidden
    // The announcement would cover rewards.
    co_await Until([] { return SeesScreen() && !ProcessReward::Instance()->IsExecuting(); });
    // Reached only when touch is on, the controls are visible and no reward is running.
    ShowAnnouncement();
    co_await EndOfFrame();
}

// Lets the player see the home before the slides explain it. False if the slides can't be loaded, or if the player opened something meanwhile.
RoutineOf<bool> HomeView::WaitForRoom() {
    constexpr double Patience = 10;  // seconds; LumethBgMask covers the room while it loads
    constexpr double Look = 1.5;
    const double late = FrameTime::RealTime() + Patience;
    // After 10 seconds it goes on even if the mask is still closed, so a slow room can't block the
    // popups that follow.
    co_await Until([late] { return !LumethBgMask::IsClosed() || FrameTime::RealTime() > late; });
    // The slides are fetched during the look, not after it. If the mask opens at 20, the look ends
    // at 21.5; a download of 0.6 seconds leaves 0.9 to wait, and one of 2 seconds has used it up.
    const double seen = FrameTime::Time() + Look;
    if (!co_await How2SlidePopup::Fetch(How2SlidePopup::FileOf(int(PopupUtility::How2SlideType::Home)))) co_return false;
    // If a popup is open or the controls are hidden, this waits until that is over; only a failed
    // Fetch leads to false.
    co_await Until(SeesScreen);
    // Has to come after the wait for SeesScreen, which needs touch input and would never come true
    // under this lock. It is released on return, before the slides open.
    const TouchLock look;  // a touch would hide the controls that are explained
    co_await Seconds(seen - FrameTime::Time());
    co_return true;
}

// Shows the server's latest announcement, unless the player has already seen it.
void HomeView::ShowAnnouncement() {
    using enum TimeUtility::NewIconTimeStampType;
    const auto dates = GameData::Instance()->lastUpdateDateListReply;
    if (!dates) return;
    const Connection::AnnouncePopUpStatus news = dates->announce_pop_up_status;
    const DateTime date = TimeUtility::GetDateTime(news.last_update_date);
    // Nothing is shown without a link, without a positive type, or if the stored stamp has already
    // reached the announcement's date.
    if (news.announce_web_view_link.empty() || int(news.announce_type) <= 0 || TimeUtility::GetNewIconTimeStamp(ForceInfomation) >= date) return;
    // Indexed by the type modulo 4: type 1 opens Events, 2 Bugs and 3 Updates, while 4 wraps round
    // to the first entry, Bugs. The modulo keeps unknown larger types inside the table.
    constexpr WebViewContent::News pages[] = {WebViewContent::Bugs, WebViewContent::Events, WebViewContent::Bugs, WebViewContent::Updates};
    const auto page = WebViewContent::ShowNews(pages[int(news.announce_type) % std::size(pages)], news.announce_web_view_link);
    if (page)
        page->Window->OnHiddenCallback = [page, date, button = Ref(Host()->GetBelow<InformationButton>())](PopupAnswer) {
            // A page that never appeared isn't stamped as seen, so the announcement can come
            // again.
            if (!page->HasShownPage()) return true;
            // Stamps the announcement's own date rather than the present time, so one dated even
            // slightly later still counts as new. Both stamps are set because this page also
            // counts as read for InformationButton.
            for (const auto type : {ForceInfomation, Infomation}) TimeUtility::SetNewIconTimeStamp(type, date);
            if (button) button->SetNewBadge(false);
            Preferences::Save();
            return true;
        };
}

Routine HomeView::OnEndView() {
    co_await EndOfFrame();
    // Rewards are stopped before the room is covered and before OnTerminate removes it.
    homeViewImpl_->CancelRewards();
    UIManager::Instance()->SetBackgroundActive(true);  // the background replaces the room
}

Routine HomeView::OnTerminate() {
    UIManager::Instance()->Footer->FadeIn(0);
    co_await EndOfFrame();
    co_await homeViewImpl_->TerminateImpl();
}

// From the home, return leads to the title, and only after the player has confirmed it with Ok.
void HomeView::OnClickViewReturn() {
    KeyPopup::Show("navi_back2title_popup_title_00", "navi_back2title_popup_msg_00", MessagePopupButtonType::YesNo, {}, [](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) GeneralUtility::JumpTitle();
        return true;
    });
}

}  // namespace Ovra::Lumeth

// These are the seven blueprints that CreateLayers clones; a new layer needs an entry here as well
// as a call there.
DESCRIBE(Ovra::Lumeth::HomeViewImpl,
         FIELDS(lumethTextWindow, lumethNotification, lumethBgMask, idolAppearanceIcon, produceGauge, velisaNaviWindow, skipButton))
DESCRIBE(Ovra::Lumeth::HomeView)
