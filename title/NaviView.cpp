/*
 * Turns a tap on a menu entry into another screen or a popup over this one. OnClick doesn't change
 * the screen itself: LeaveFor puts the request into nextView_, and OnUpdate carries it out. Popup
 * callbacks that lead to the title take the same path. Work that spans several frames, such as
 * linking the account or clearing data, runs in routines of its own. Clearing the cache ends the
 * login, so it leads back to the title.
 */
#include "title/NaviView.h"

#include "assets/AssetBundleManager.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "engine/data/Preferences.h"
#include "engine/toolkit/Image.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/popups/KeyPopup.h"
#include "home/scene/LumethHomeManager.h"
#include "net/ConnectionManager.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "screens/songs/LiveSettingContent.h"
#include "shell/popups/MessagePopupUtility.h"
#include "sound/SoundLoader.h"
#include "sound/SoundManager.h"
#include "title/AccountPages.h"
#include "title/DataClearContent.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using AssetBundles::AssetBundleManager;
using enum MessagePopupButtonType;

Routine NaviView::OnInitialize() {
    // With a ViewType given, this screen is just a stop on the way, so the menu isn't set up at
    // all.
    if (const auto* next = Given<Ovra::ViewType>()) {
        JumpView(*next);
        co_return;
    }
    FitWidth(*Host()->Find("Menu"));
    if (irAndroidIcon_) irPerformanceIcon_->sprite = irAndroidIcon_;
}

void NaviView::OnClick(int iIndex) {
    // The index is cast without a check. None, Num and unknown numbers reach the default case and
    // do nothing.
    switch (Menu(iIndex)) {
        case Menu::Shop: return LeaveFor(Ovra::ViewType::Shop);
        case Menu::Item: return LeaveFor(Ovra::ViewType::Item);
        case Menu::Performance: return LeaveFor(Ovra::ViewType::Achievement);
        case Menu::Profile: return LeaveFor(Ovra::ViewType::Profile);
        case Menu::Support: return LeaveFor(Ovra::ViewType::Support);
        case Menu::SystemSetting: PopupManager::Instance()->ShowCommonPopup("Navi/SystemSettingContent"); return;
        case Menu::LiveSetting: return ShowLiveSetting();
        case Menu::DataClear: return ShowDataClear();
        case Menu::TakeOver: return TakeOver();
        case Menu::Help: WebViewContent::ShowPopup("navi_09", WebviewUrl::GetHelp()); return;
        case Menu::Back2Title: return AskBack2Title();
        default: return;
    }
}

void NaviView::OnUpdate() {
    if (!nextView_) return;
    // Emptied before the jump, so that one request opens one screen and later frames don't repeat
    // it.
    const Ovra::ViewType next = *std::exchange(nextView_, std::nullopt);
    if (next == Ovra::ViewType::Title) StartRoutine(Back2Title());
    else if (next != Ovra::ViewType::Profile) JumpView(next);
    else if (const auto self = ProfileUtility::GetSelf()) JumpView(next, self->user_id);
}

void NaviView::ShowLiveSetting() {
    LiveSettingContent::ShowPopup(LiveSettingContent::InitMode::Navi, 0, {}, [this](PopupAnswer answer) {
        if (answer == LiveSettingContent::Adjust) StartRoutine(MeasureDelay());
    });
}

Routine NaviView::MeasureDelay() {
    // Lives as long as the routine, so touches stay locked across the wait below, until the
    // routine ends.
    const TouchLock touches;
    co_await LiveSettingContent::LoadLiveCalibrationScene(Ovra::ViewType::Navi, false);
}

// ---- back to the title ----

void NaviView::AskBack2Title() {
    KeyPopup::Show("navi_back2title_popup_title_00", "navi_back2title_popup_msg_00", YesNo, [this](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) LeaveFor(Ovra::ViewType::Title);
    });
}

Routine NaviView::Back2Title() {
    const TouchLock touches;
    // The filter comes first and the jump after it, so the menu is covered before the title takes
    // over.
    co_await ShowFilter(0.4f);
    GeneralUtility::JumpTitle();
    co_await NextFrame();
}

// ---- account link ----

void NaviView::TakeOver() {
    const auto self = ProfileUtility::GetSelf();
    if (!self) return;
    // The cached state saves a request when the link is already known. ConnectZelqid asks the
    // server again, since the cache may be out of date.
    if (self->is_connected_zelqid) MessagePopupUtility::ShowConnectedZelqidPopup();
    else StartRoutine(ConnectZelqid());
}

Routine NaviView::ConnectZelqid() {
    const TouchLock touches;
    const auto page = co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::GetConnectURL);
    // Without a reply there is no address to open, and the link stays as it was.
    if (!page) co_return;
    if (page->connected) co_return MessagePopupUtility::ShowConnectedZelqidPopup();
    co_await AccountPages::ConnectZelqid(page->url);
    // Refreshed after the page whatever the player did there, so that the next TakeOver sees the
    // present state of is_connected_zelqid.
    co_await ConnectionManager::Instance()->Refresh(Connection::Connection::MakeCacheFlag::Self);
}

// ---- data clear ----

void NaviView::ShowDataClear() {
    // Kept in a member because SoundClear later asks this content which songs were chosen. Sounds
    // are cleared at once, while clearing the cache needs a second confirmation.
    dataClearContent_ = PopupManager::Instance()->ShowContent<DataClearContent>("Navi/DataClear/DataClearContent", [this](PopupAnswer chosen) {
        if (chosen == DataClearContent::SoundClear) StartRoutine(SoundClear());
        else if (chosen == DataClearContent::CacheClear)
            KeyPopup::Show("navi_dataclear_08", "navi_dataclear_09", YesNo, [this](PopupAnswer answer) {
                if (answer == PopupAnswer::Ok) StartRoutine(CacheClear());
            });
        return true;
    });
}

namespace {

// The player can't close the returned popup. It closes together with the popup that ShowDone opens.
Ref<CommonPopupWindow> ShowWorking() { return KeyPopup::Show("", "navi_dataclear_06", std::vector<PopupButtonInfo>()); }

void ShowDone(std::string_view messageKey, Ref<CommonPopupWindow> working, DestroyCallback onDestroyed = {}) {
    KeyPopup::Show("", messageKey, Ok, std::move(onDestroyed), [working](PopupAnswer) {
        // The popup is tested first, since it may be gone by the time the player answers.
        if (working) working->Hidden();
        return true;
    });
}

}  // namespace

Routine NaviView::SoundClear() {
    // The choice is read before the first wait, while the popup that holds it has just answered.
    const auto songs = dataClearContent_->GetClearList();
    const auto working = ShowWorking();
    co_await NextFrame();
    for (const auto& song : songs) {
        Sonex::SoundLoader::RemoveFile(SongUtility::GetCueSheetName(song.song.resource_id));
        // One song for each frame, so the game keeps drawing: 30 songs take at least 30 frames.
        co_await NextFrame();
    }
    ShowDone("navi_dataclear_07", working);
}

Routine NaviView::CacheClear() {
    co_await NextFrame();
    const auto working = ShowWorking();
    co_await NextFrame();
    // Set before any file is deleted: if clearing is interrupted, the next login still updates the files.
    Preferences::SetString(PlayerPrefsKey::AssetVersion, "0");
    // Written out at once, because a value that is only in memory would be lost if the game were
    // ended during the deletion.
    Preferences::Save();
    co_await Home::LumethHomeManager::UnloadLumethHome();  // the rooms use files of the cache
    GeneralUtility::EndLogin();
    co_await NextFrame();
    co_await AssetBundleManager::CleanAllCacheSystem();
    Sonex::SoundManager::RemoveAllLocalFiles();
    // LeaveFor only notes the title here; the next OnUpdate goes there, through Back2Title.
    ShowDone("navi_dataclear_10", working, [this](PopupAnswer) { LeaveFor(Ovra::ViewType::Title); });
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::NaviView, FIELDS(irAndroidIcon_, irPerformanceIcon_), HANDLERS(OnClick))
