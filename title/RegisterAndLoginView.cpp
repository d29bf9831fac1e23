/*
 * Takes the player from the title into the game: version, account, assets, player data, terms and
 * login bonus, in this order, as each step needs what the earlier ones have set. OnInitialize runs
 * Enter, which ends with a jump to the next screen or is cut short by a GiveUp exception. Refuse
 * throws it after storing a popup in tell_, which OnUpdateCoroutine shows once this screen is up.
 * Several of these popups lead back to the title or open this screen again, so the whole sequence
 * must bear being run repeatedly.
 */
#include "title/RegisterAndLoginView.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "assets/Utility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SoundUtility.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/data/Preferences.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/System.h"
#include "engine/draw/Afterimage.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/LocalData.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/SettingUtility.h"
#include "frame/data/TimeUtility.h"
#include "frame/data/UserSetting.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionManager.h"
#include "net/ConnectionUtility.h"
#include "net/web/WebviewUrl.h"
#include "session/GameData.h"
#include "shell/popups/MessagePopupUtility.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIHeader.h"
#include "shell/views/UIManager.h"
#include "title/LocalPush.h"

namespace Ovra::Lumeth {
namespace {

using AssetBundles::AssetBundleManager;
using Server = Connection::Connection;
using Live::VisualMode;

// For a new player: all that exists now counts as seen, also the terms, which she has just accepted. Only the home's announcement,
// songs on sale, friend requests, comments and lounge invitations stay new.
void ClearNewMarks() {
    using Type = TimeUtility::NewIconTimeStampType;
    // A type added to the enum later counts as seen for new players unless it is listed here.
    constexpr Type greeting[] = {Type::ForceInfomation, Type::SongShop, Type::FriendRequest, Type::FriendComment, Type::LoungeInvite};
    for (int type = 0; type < int(Type::Num); ++type)
        if (std::ranges::find(greeting, Type(type)) == std::end(greeting)) TimeUtility::SetNewIconTimeStamp(Type(type), TimeUtility::GetNowTime());
}

// The tag must match exactly, including upper and lower case. An unknown or empty one gives
// Normal.
AssetBundles::Utility::SubTarget SubTargetOf(std::string_view assetTag) {
    using enum AssetBundles::Utility::SubTarget;
    if (assetTag == "iPhone5s") return iPhone5s;
    if (assetTag == "iPhone6") return iPhone6;
    return assetTag == "AndroidZ1" ? AndroidZ1 : Normal;
}

}  // namespace

// ---- the way into the game ----

Routine RegisterAndLoginView::OnInitialize() {
    try {
        co_await Enter();
    } catch (const GiveUp&) {
        // A filled tell_ means that Refuse ended the login. The routine returns normally, so that
        // the screen opens and OnUpdateCoroutine can show the popup.
        if (tell_) co_return;  // this screen appears and tells why
        CancelView = true;     // the player has been told already
        GeneralUtility::JumpTitle();
    }
}

Routine RegisterAndLoginView::Enter() {
    const auto frame = UIManager::Instance();
    frame->NowLoading->DisplayLoadingType = LoadingType::Default;
    co_await CheckVersion();
    // Must come before the first request to the game server, since the version reply may name a
    // different address for it.
    TakeAddresses();
    Sonex::SoundManager::DeleteCommuVoice();
    co_await NextFrame();

    co_await RegisterAndLogin();
    // Follows the login, which has set the subtarget of the asset bundles from the player's asset
    // tag.
    co_await CheckAsset();
    const bool isNewAsset = connection_->updateAssetFlag;
    co_await InitAssetBundleInfo();

    co_await PreLoadAsset();

    // Checked after PreLoadAsset, so the texts, local data and common sounds are loaded before the
    // download screen opens. A player who is still in the tutorial goes on without it, and
    // updateAssetFlag stays set.
    if (isNewAsset && ConnectionUtility::IsTutorialFinished()) {
        // May throw. The flag is then still set, since the next line is skipped.
        CheckOldAssets();
        connection_->updateAssetFlag = false;
        frame->NowLoading->DisplayLoadingType = LoadingType::None;
        co_return JumpView(Ovra::ViewType::DownLoad);  // the download screen opens this one again at its end
    }
    // Taken before the request, not after it: if the day changes while the data is on its way, the
    // comparison below must treat that data as old.
    const DateTime fetched = TimeUtility::GetNowTime();
    co_await ConnectionManager::Instance()->Refresh(Server::MakeCacheFlag::All, "Login");
    connection_->updateMasterDataFlag = false;

    frame->Header->Reset();
    frame->Footer->Reset();
    const auto data = GameData::Instance();
    data->Init();
    StorePlayer();
    // Comes before the check of the terms and the login bonus, so a player in the tutorial meets
    // neither.
    if (!ConnectionUtility::IsTutorialFinished()) {
        frame->NowLoading->DisplayLoadingType = LoadingType::None;
        data->tutorialStep = 0;
        co_return JumpView(Ovra::ViewType::TutorialCtrl);
    }
    // Throws if the player has to accept new terms. Until then no bonus is requested and
    // notifications stay as they are.
    CheckToS();

    LocalPush::Instance()->Enable = true;
    co_await ExecuteLoginBonus();
    // The data may be from the previous day. No error popup here: if it led to the title, the player would never see the new day's bonus.
    if (connection_->GetNextLoginDate().AddDays(-1) > fetched)
        co_await ConnectionManager::Instance()->TryRefresh(Server::MakeCacheFlag::All, "NewDay");
    // Without a bonus there is nothing to greet with, so the greeting screen is left out.
    if (loginBonusList_.empty()) co_return JumpView(Ovra::ViewType::RestartCheck);
    Afterimage::Keep(0, 0.4f);
    frame->NowLoading->Hidden(0);
    frame->NowLoading->DisplayLoadingType = LoadingType::IntoLumeth;
    frame->NowLoading->Show(0.4f);
    JumpView(Ovra::ViewType::Greeting, std::move(loginBonusList_));
}

// Doesn't return, so callers need no return after it and code below a failed check can rely on the
// check. The popup can't be shown here, because this runs during OnInitialize, before the screen
// appears.
void RegisterAndLoginView::Refuse(std::function<void()> tell) {
    tell_ = std::move(tell);
    throw GiveUp();
}

void RegisterAndLoginView::RefuseForTitle(std::string_view titleKey, std::string_view messageKey) {
    // The keys are captured as views and read only when tell_ runs, after the caller has ended.
    // Pass string literals or other text that lives as long.
    Refuse([=] {
        KeyPopup::Show(titleKey, messageKey, {KeyPopup::Red(PopupAnswer::Ok, "common_popup_btn_title")},
                       [](PopupAnswer) { GeneralUtility::JumpTitle(); });
    });
}

Routine RegisterAndLoginView::OnUpdateCoroutine() {
    if (tell_) tell_();
    else GeneralUtility::JumpTitle();
    co_return;
}

// ---- version ----

Routine RegisterAndLoginView::CheckVersion() {
    // The reply is used without a test for null, as are the others from Require in this class.
    // Request and TryRefresh are for calls whose failure the caller handles.
    version_ = *co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetVersion);
    if (IsSupported(DeviceInfo::Get().appVersion, version_.support_client_version)) co_return;
    Refuse([this] {
        KeyPopup::Show("title_update_00", "title_update_01", {KeyPopup::Red(PopupAnswer::Ok, "title_update_02")},
                       [url = version_.store_url](PopupAnswer) {
                           System::OpenAddress(url);
                           GeneralUtility::JumpTitle();
                       });
    });
}

// Compares the three parts as numbers from left to right, and the first difference decides. Thus
// 1.10.0 satisfies 1.9.5, since 10 is greater than 9, though as text it would come first. Equal
// versions are supported. A version that hasn't exactly three numeric parts is refused.
bool RegisterAndLoginView::IsSupported(std::string_view appVersion, std::string_view supportedVersion) {
    const auto app = Strings::Split(appVersion, "."), supported = Strings::Split(supportedVersion, ".");
    if (app.size() != 3 || supported.size() != 3) return false;
    for (size_t i = 0; i < 3; ++i) {
        const auto mine = Numbers::ParseInt(app[i]), needed = Numbers::ParseInt(supported[i]);
        if (!mine || !needed) return false;
        if (*mine != *needed) return *mine > *needed;
    }
    return true;
}

void RegisterAndLoginView::TakeAddresses() {
    // An empty address keeps the one in use. The addresses of the terms and the policy are taken
    // over as they come.
    if (!version_.game_url.empty()) Connection::API::SetGameServerUrl(version_.game_url);
    if (!version_.webview_url.empty()) WebviewUrl::SetWebviewUrl(version_.webview_url);
    WebviewUrl::SetTermsUrl(version_.terms_url);
    WebviewUrl::SetPolicyUrl(version_.policy_url);
}

// ---- account ----

Routine RegisterAndLoginView::RegisterAndLogin() {
    const auto server = ConnectionManager::Instance();
    if (!ConnectionUtility::IsUserRegisted()) {
        // Removes the old token, which is no longer valid. If this fails, a new account couldn't be stored either, so none is requested.
        CheckStored(ConnectionUtility::StoreLogin({}));
        const auto account = co_await server->Require(&Server::Register);
        CheckStored(ConnectionUtility::StoreAccount(account->user_id, account->secret));
        // The old player's values go first and the new one's are written after it, so that the
        // deletion can't take the new marks and the flag with it.
        PlayerPrefsKey::ForgetPlayer();  // deletes values of a lost account that had the same id
        // Done before the login: if the login fails, the next one doesn't know that the player is new.
        ClearNewMarks();
        // Remembers across a failed login that this player still needs the default settings. By
        // then the account is registered and this block is skipped.
        Preferences::SetInt(PlayerPrefsKey::InitUserSetting, 1);
        Preferences::Save();
    }
    CheckStored(ConnectionUtility::StoreLogin(*co_await server->Require(&Server::Login)));

    connection_->cache = {};  // drops data of the previous login, maybe another player's
    // Only the player's own data, which the lines below need. Enter loads the rest after the
    // assets are settled.
    co_await server->Refresh(Server::MakeCacheFlag::Self, "BeforeLogin");
    const auto self = ProfileUtility::GetSelf();
    GameData::Instance()->SetUser(self->user_id);
    if (Preferences::GetInt(PlayerPrefsKey::InitUserSetting) == 1) {
        SetDefaults(*self);
        // Deleted only after the defaults are stored, so they are applied once and later logins
        // keep what the player has chosen.
        Preferences::DeleteKey(PlayerPrefsKey::InitUserSetting);
    }
    // Follows SetDefaults, because it reads the stored live settings and may lower the MV mode
    // that was just written.
    SetExtraVisualModes(*self);
    AssetBundles::Utility::subtarget = SubTargetOf(self->asset_tag);
}

void RegisterAndLoginView::CheckStored(bool isStored) {
    if (!isStored) RefuseForTitle("title_storage_free_00", "title_storage_free_01");
}

// Stores the quality settings that the server recommends for this device.
void RegisterAndLoginView::SetDefaults(const Connection::GetSelfReply& self) {
    UserSetting::LiveSetting live = UserSetting::LoadLiveSetting();
    live.liveVisualMode = UserSetting::LiveDefS2C(self.default_live_quality);
    // Settled before the MV mode, which is derived from it when the server recommends none.
    if (live.liveVisualMode == VisualMode::None) live.liveVisualMode = VisualMode::Simple3D;
    live.mvVisualMode = UserSetting::MvDefS2C(self.default_mv_quality);
    // The fallback depends on the order of the values in VisualMode: a live mode up to Normal3D
    // gives Rich3D for the MV, a later one gives Normal3D. Keep this in mind when adding a mode.
    if (live.mvVisualMode == VisualMode::None)
        live.mvVisualMode = live.liveVisualMode <= VisualMode::Normal3D ? VisualMode::Rich3D : VisualMode::Normal3D;
    UserSetting::SaveLiveSetting(live);

    UserSetting::SystemSetting system = UserSetting::LoadSystemSetting();
    system.lumethDisplayType = self.default_lumeth_quality == Connection::LumethQuality::High ? LumethQualityLevel::High : LumethQualityLevel::Normal;
    UserSetting::SaveSystemSetting(system);
    UserSetting::SetSystemSetting();
}

// Runs at each login, not just the first, so changed limits from the server take effect. No limit
// from the server counts as Rich3D, and no tutorial mode means the player's own live mode.
void RegisterAndLoginView::SetExtraVisualModes(const Connection::GetSelfReply& self) {
    UserSetting::LiveSetting live = UserSetting::LoadLiveSetting();
    VisualMode limit = UserSetting::MvDefS2C(Connection::MvQuality(self.mv_quality_limit));
    if (limit == VisualMode::None) limit = VisualMode::Rich3D;
    SettingUtility::SetMVVisualModeLimit(limit);
    const VisualMode tutorial = UserSetting::LiveDefS2C(self.tutorial_live_quality);
    SettingUtility::SetTutorialVisualMode(tutorial == VisualMode::None ? live.liveVisualMode : tutorial);
    // Only this pair is corrected; other stored modes stay. The lower mode is saved, so a limit
    // raised later doesn't bring Rich3D back by itself.
    if (live.mvVisualMode == VisualMode::Rich3D && limit == VisualMode::Normal3D) {
        live.mvVisualMode = limit;
        UserSetting::SaveLiveSetting(live);
    }
}

void RegisterAndLoginView::StorePlayer() {
    const auto self = ProfileUtility::GetSelf();
    // Without a search id, the one stored earlier remains.
    if (!self || self->search_id.empty()) return;
    Preferences::SetString(PlayerPrefsKey::UserSearchId, self->search_id);
    Preferences::Save();
    System::SetReportUser(self->search_id);
}

// ---- assets ----

Routine RegisterAndLoginView::CheckAsset() {
    const auto device = AssetBundleManager::GetAssetVersionParam();
    // The lambda refers to device in this routine's frame, which stays alive because the routine
    // waits for the reply.
    const auto reply = co_await ConnectionManager::Instance()->Require(
        [&](auto& connection) { return connection.GetAssetVersion({device.osName, device.engineVersion, device.environment}); });
    // The address and the index name must be set before InitAssetBundleInfo initialises the
    // bundles with them.
    AssetBundleManager::SetSourceAssetBundleURL(reply->asset_url);
    AssetBundleManager::SetAssetsInfoName(reply->asset_index_name);
    co_await NextFrame();
}

Routine RegisterAndLoginView::InitAssetBundleInfo() {
    co_await AssetBundleManager::InitDefaultSettings(true);
    if (AssetBundleManager::IsInitError()) RefuseForTitle("common_popup_ab_error_title", "common_popup_ab_error_msg_03");
    const auto size = AssetBundleManager::GetStorageSize();
    // All three sizes count, so the check can pass although free alone is below StorageNeeded.
    CheckStored(size.free + size.low + size.high >= StorageNeeded);
}

void RegisterAndLoginView::CheckOldAssets() {
    // "0" means that no old version is left to deal with. With any other value the player is told
    // first. Her answer writes "0" and leads to the title, so the next login passes here and
    // reaches the download screen.
    if (Preferences::GetString(PlayerPrefsKey::AssetVersion, "0") == "0") return;
    Refuse([] {
        KeyPopup::Show("title_update_10", "title_update_11", {KeyPopup::Red(PopupAnswer::Ok, "common_popup_btn_title")}, [](PopupAnswer) {
            Preferences::SetString(PlayerPrefsKey::AssetVersion, "0");
            GeneralUtility::JumpTitle();
        });
    });
}

Routine RegisterAndLoginView::PreLoadAsset() {
    co_await TextManager::Instance()->LoadSystemText();
    co_await LocalData::Instance()->LoadData();
    co_await SoundUtility::LoadGenelalSound();
    AssetBundleDownloader downloader(Wanted::Optional);
    // Added only if the index knows the bundle, so asset versions without it cause no download
    // error.
    if (AssetBundleManager::HasAssetBundleName("hitokoma.engine3d")) downloader.AddFile({"hitokoma"});
    co_await downloader.Run();
    // The bundle is optional: an error ends the preloading quietly and the login goes on.
    if (downloader.Result.IsError()) co_return;
    for (const auto& bundle : downloader.Result.DownloadList) bundle.Unload();  // only their files are wanted
}

// ---- terms and login bonus ----

void RegisterAndLoginView::CheckToS() {
    using enum TimeUtility::NewIconTimeStampType;
    const std::string& changed = version_.policy_last_update_date;
    // New players pass here, because ClearNewMarks has stamped the terms with the time of
    // registration.
    if (TimeUtility::GetNewIconTimeStamp(ToS) >= TimeUtility::JSONTime2DateTime(changed)) {
        Preferences::DeleteKey(PlayerPrefsKey::Transfer2ToS);  // there are no new terms to accept
        return;
    }
    const bool isMoved = Preferences::GetInt(PlayerPrefsKey::Transfer2ToS) == 1;
    // The terms may have a date in the future. If the present time were stored, each login before that date would ask again.
    const DateTime read = std::max(TimeUtility::GetNowTime(), TimeUtility::JSONTime2DateTime(changed));
    // Runs from the popup, long after Enter has ended. It can't resume the login, so it opens this
    // screen again; the stored date then passes the test above. For terms dated 1 May and accepted
    // on 28 April, 1 May is stored, which equals the date of the change.
    const auto accept = [this, read] {
        UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::None;
        Preferences::SetInt(PlayerPrefsKey::Transfer2ToS, 0);
        TimeUtility::SetNewIconTimeStamp(ToS, read);
        JumpView(Ovra::ViewType::RegisterAndLogin);
    };
    Refuse([=] {
        // The transfer flag only selects the message; the date decides whether the player is
        // asked.
        MessagePopupUtility::ShowTermsPopup(
            {isMoved ? "title_start_12" : "title_start_11", "common_popup_btn_title", accept, [] { GeneralUtility::JumpTitle(); }});
    });
}

Routine RegisterAndLoginView::ExecuteLoginBonus() {
    const auto live = UserSetting::LoadLiveSetting();
    Connection::ExecuteLoginBonusArgs args;
    args.user_live_quality = UserSetting::LiveDefC2S(live.liveVisualMode);
    args.user_mv_quality = Connection::MvQuality(UserSetting::LiveDefC2S(live.mvVisualMode));  // the server expects a number of LiveQuality here
    args.user_lumeth_quality = UserSetting::LoadSystemSetting().lumethDisplayType == LumethQualityLevel::High ? Connection::LumethQuality::High
                                                                                                              : Connection::LumethQuality::Standard;
    // Required, since the reply tells when the next day begins.
    const auto reply = co_await ConnectionManager::Instance()->Require([&](auto& connection) { return connection.ExecuteLoginBonus(args); });
    const auto data = GameData::Instance();
    loginBonusList_ = reply->login_bonus_list;
    if (!loginBonusList_.empty()) data->SetPosterData(&reply->lumeth_poster);
    // Holds the whole reply, since the home needs it after this routine has ended.
    if (!reply->mission_list.empty()) data->rewardList.push_back({.loginbonusReply = reply});  // the home shows it later
    // If the reply names no date, the previous one stays and Enter compares with that.
    if (!reply->next_login_date.empty()) connection_->SetNextLoginDate(reply->next_login_date);
    connection_->changeDateFlag = false;
    co_await NextFrame();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::RegisterAndLoginView)
