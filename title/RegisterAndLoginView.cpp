#include "title/RegisterAndLoginView.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "assets/Utility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SoundUtility.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/data/Preferences.h"
#include "engine/device/Identity.h"
#include "engine/device/System.h"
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

// She has just accepted the terms, and what a producer begins with isn't new. But the latest news greets her, and so do songs that
// she can buy, and those who wait for her answer.
void KnowBeginnings() {
    using Type = TimeUtility::NewIconTimeStampType;
    constexpr Type greeting[] = {Type::ForceInfomation, Type::SongShop, Type::FriendRequest, Type::LoungeInvite};
    for (int type = 0; type < int(Type::Num); ++type)
        if (std::ranges::find(greeting, Type(type)) == std::end(greeting)) TimeUtility::SetNewIconTimeStamp(Type(type), TimeUtility::GetNowTime());
}

AssetBundles::Utility::SubTarget SubTargetOf(std::string_view assetTag) {
    using enum AssetBundles::Utility::SubTarget;
    if (assetTag == "iPhone5s") return iPhone5s;
    if (assetTag == "iPhone6") return iPhone6;
    return assetTag == "AndroidZ1" ? AndroidZ1 : Normal;
}

}  // namespace

// ---- the way into the game ----

Routine RegisterAndLoginView::OnInitialize() {
    const auto frame = UIManager::Instance();
    frame->NowLoading->DisplayLoadingType = LoadingType::Default;

    co_await GetVersion();
    if (!getVersionReply_) co_await LeaveForTitle();
    isEnableVersion_ = IsSupported(Identity::Get().appVersion, getVersionReply_->support_client_version);
    if (!isEnableVersion_) co_return;
    TakeAddresses();
    Sonex::SoundManager::DeleteCommuVoice();
    co_await NextFrame();

    co_await RegisterAndLogin();
    if (!isStorageFree_) co_return;
    co_await CheckAsset();
    co_await InitAssetBundleInfo();
    if (!isABInitComp_) co_return;
    CheckStorageFree();
    if (!isStorageFree_) co_return;

    co_await ConnectionManager::Instance()->Refresh(Server::MakeCacheFlag::All, "Login");
    mConnection->updateMasterDataFlag = false;
    co_await PreLoadAsset();

    if (isNewAsset_ && ConnectionUtility::IsTutorialFinished()) {
        if (isShowAssetUpdatePopup_) co_return;
        mConnection->updateAssetFlag = false;
        frame->NowLoading->DisplayLoadingType = LoadingType::None;
        co_return Leave(Ovra::ViewType::DownLoad);
    }

    frame->Header->Reset();
    frame->Footer->Reset();
    const auto data = GameData::Instance();
    if (data) data->Init();
    StorePlayer();
    if (!ConnectionUtility::IsTutorialFinished()) {
        frame->NowLoading->DisplayLoadingType = LoadingType::None;
        if (data) data->tutorialStep = 0;
        co_return Leave(Ovra::ViewType::TutorialCtrl);
    }
    CheckToS();
    if (isNewToS_) co_return;

    if (const auto notices = LocalPush::Instance()) notices->Enable = true;
    co_await ExecuteLoginBonus();
    if (!isDayFristLogin_) co_return Leave(Ovra::ViewType::RestartCheck);
    frame->NowLoading->Hidden(0);
    frame->NowLoading->DisplayLoadingType = LoadingType::IntoLumeth;
    frame->NowLoading->Show(0.4f);
    Leave(Ovra::ViewType::Greeting, std::move(loginBonusList_));
}

void RegisterAndLoginView::Leave(Ovra::ViewType next, std::any parameter) {
    JumpView(next, std::move(parameter));
}

// A call that nothing goes on without has brought no answer. The player knows it from a popup, which may lead to the title
// by itself.
Routine RegisterAndLoginView::LeaveForTitle() {
    co_await Frames(2);
    GeneralUtility::JumpTitle();
    co_await Until([] { return false; });
}

// ---- version ----

Routine RegisterAndLoginView::GetVersion() {
    co_await ConnectionManager::Instance()->Request<Connection::GetVersionReply>(
        [](auto& connection) { return connection.GetVersion(); }, 0,
        [this](auto& reply) { getVersionReply_ = reply; });
    co_await NextFrame();
}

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
    const Connection::GetVersionReply& reply = *getVersionReply_;
    if (!reply.game_url.empty()) Connection::API::SetGameServerUrl(reply.game_url);
    if (!reply.webview_url.empty()) WebviewUrl::SetWebviewUrl(reply.webview_url);
    WebviewUrl::SetTermsUrl(reply.terms_url);
    WebviewUrl::SetPolicyUrl(reply.policy_url);
}

// ---- account ----

Routine RegisterAndLoginView::RegisterAndLogin() {
    if (!ConnectionUtility::IsUserRegisted()) {
        // Without room for an account the server isn't asked to make one. The old token is nobody's any more.
        isStorageFree_ = ConnectionUtility::StoreLogin({});
        if (!isStorageFree_) co_return;
        bool isRegistered = false;
        co_await ConnectionManager::Instance()->Request<Connection::RegisterReply>(
            [](auto& connection) { return connection.Register(); }, 0, [&](auto& reply) {
                isRegistered = true;
                isStorageFree_ = ConnectionUtility::StoreAccount(reply.user_id, reply.secret);
                if (!isStorageFree_) return;
                PlayerPrefsKey::ForgetPlayer();  // of a lost account that had the same id
                // At once: the login may fail, and the next one doesn't know that she is new.
                KnowBeginnings();
                Preferences::SetInt(PlayerPrefsKey::InitUserSetting, 1);
                Preferences::Save();
            });
        if (!isRegistered) co_await LeaveForTitle();
        if (!isStorageFree_) co_return;
    }
    bool isLoggedIn = false;
    co_await ConnectionManager::Instance()->Request<Connection::LoginReply>(
        [](auto& connection) { return connection.Login(); }, 0,
        [&](auto& reply) {
            isLoggedIn = true;
            isStorageFree_ = ConnectionUtility::StoreLogin(reply);
        });
    if (!isLoggedIn) co_await LeaveForTitle();
    if (!isStorageFree_) co_return;

    mConnection->cache = {};  // nothing of the last login, or of another player, counts any more
    co_await ConnectionManager::Instance()->Refresh(Server::MakeCacheFlag::Self, "BeforeLogin");
    const auto self = ProfileUtility::GetSelf();
    if (const auto data = GameData::Instance()) data->SetUser(self->user_id);
    if (Preferences::GetInt(PlayerPrefsKey::InitUserSetting) == 1) {
        SetDefaults(*self);
        Preferences::DeleteKey(PlayerPrefsKey::InitUserSetting);
    }
    SetExtraVisualModes(*self);
    AssetBundles::Utility::subtarget = SubTargetOf(self->asset_tag);
}

// What the server holds this device to be good for.
void RegisterAndLoginView::SetDefaults(const Connection::GetSelfReply& self) {
    UserSetting::LiveSetting live = UserSetting::LoadLiveSetting();
    live.liveVisualMode = UserSetting::LiveDefS2C(self.default_live_quality);
    if (live.liveVisualMode == VisualMode::None) live.liveVisualMode = VisualMode::Simple3D;
    live.mvVisualMode = UserSetting::MvDefS2C(self.default_mv_quality);
    if (live.mvVisualMode == VisualMode::None)
        live.mvVisualMode = live.liveVisualMode <= VisualMode::Normal3D ? VisualMode::Rich3D : VisualMode::Normal3D;
    UserSetting::SaveLiveSetting(live);

    UserSetting::SystemSetting system = UserSetting::LoadSystemSetting();
    system.lumethDisplayType = self.default_lumeth_quality == Connection::LumethQuality::High ? LumethQualityLevel::High : LumethQualityLevel::Normal;
    UserSetting::SaveSystemSetting(system);
    UserSetting::SetSystemSetting();
}

void RegisterAndLoginView::SetExtraVisualModes(const Connection::GetSelfReply& self) {
    UserSetting::LiveSetting live = UserSetting::LoadLiveSetting();
    VisualMode limit = UserSetting::MvDefS2C(Connection::MvQuality(self.mv_quality_limit));
    if (limit == VisualMode::None) limit = VisualMode::Rich3D;
    SettingUtility::SetMVVisualModeLimit(limit);
    const VisualMode tutorial = UserSetting::LiveDefS2C(self.tutorial_live_quality);
    SettingUtility::SetTutorialVisualMode(tutorial == VisualMode::None ? live.liveVisualMode : tutorial);
    if (live.mvVisualMode == VisualMode::Rich3D && limit == VisualMode::Normal3D) {
        live.mvVisualMode = limit;
        UserSetting::SaveLiveSetting(live);
    }
}

void RegisterAndLoginView::StorePlayer() {
    const auto self = ProfileUtility::GetSelf();
    if (!self || self->search_id.empty()) return;
    Preferences::SetString(PlayerPrefsKey::UserSearchId, self->search_id);
    Preferences::Save();
    System::SetReportUser(self->search_id);
}

// ---- assets ----

Routine RegisterAndLoginView::CheckAsset() {
    const auto device = AssetBundleManager::GetAssetVersionParam();
    bool isAnswered = false;
    co_await ConnectionManager::Instance()->Request<Connection::GetAssetVersionReply>(
        [&](auto& connection) { return connection.GetAssetVersion({device.osName, device.engineVersion, device.environment}); }, 0,
        [&](auto& reply) {
            AssetBundleManager::SetSourceAssetBundleURL(reply.asset_url);
            AssetBundleManager::SetAssetsInfoName(reply.asset_index_name);
            isAnswered = true;
        });
    if (!isAnswered) co_await LeaveForTitle();
    isNewAsset_ = mConnection->updateAssetFlag;
    isShowAssetUpdatePopup_ = Preferences::GetString(PlayerPrefsKey::AssetVersion, "0") != "0";
    co_await NextFrame();
}

Routine RegisterAndLoginView::InitAssetBundleInfo() {
    co_await AssetBundleManager::InitDefaultSettings(true);
    isABInitComp_ = !AssetBundleManager::IsInitError();
}

void RegisterAndLoginView::CheckStorageFree() {
    const auto size = AssetBundleManager::GetStorageSize();
    isStorageFree_ = size.free + size.low + size.high >= StorageNeeded;
}

Routine RegisterAndLoginView::PreLoadAsset() {
    co_await TextManager::Instance()->LoadSystemText();
    co_await LocalData::Instance()->LoadData();
    co_await SoundUtility::LoadGenelalSound();
    AssetBundleDownloader downloader;
    if (AssetBundleManager::HasAssetBundleName("hitokoma.engine3d")) downloader.AddFile({"hitokoma"});
    co_await downloader.Run();
    if (downloader.Result.IsError()) co_return;
    for (const auto& bundle : downloader.Result.DownloadList) bundle.Unload();  // only their files are wanted
}

// ---- terms and login bonus ----

void RegisterAndLoginView::CheckToS() {
    const std::string& changed = getVersionReply_->policy_last_update_date;
    isNewToS_ = !changed.empty() && TimeUtility::GetNewIconTimeStamp(TimeUtility::NewIconTimeStampType::ToS) < TimeUtility::JSONTime2DateTime(changed);
    if (!isNewToS_) Preferences::DeleteKey(PlayerPrefsKey::Transfer2ToS);  // she has accepted them here before
}

Routine RegisterAndLoginView::ExecuteLoginBonus() {
    const auto live = UserSetting::LoadLiveSetting();
    Connection::ExecuteLoginBonusArgs args;
    args.user_live_quality = UserSetting::LiveDefC2S(live.liveVisualMode);
    args.user_mv_quality = Connection::MvQuality(UserSetting::LiveDefC2S(live.mvVisualMode));  // the server expects this scale here, too
    args.user_lumeth_quality = UserSetting::LoadSystemSetting().lumethDisplayType == LumethQualityLevel::High ? Connection::LumethQuality::High
                                                                                                              : Connection::LumethQuality::Standard;
    bool isAnswered = false;
    co_await ConnectionManager::Instance()->Request<Connection::ExecuteLoginBonusReply>(
        [&](auto& connection) { return connection.ExecuteLoginBonus(args); }, 0, [&](auto& reply) {
            const auto data = GameData::Instance();
            if (!reply.login_bonus_list.empty()) {
                isDayFristLogin_ = true;
                loginBonusList_ = reply.login_bonus_list;
                if (data) data->SetPosterData(&reply.lumeth_poster);
            }
            // Also later on a day: for the home to tell.
            if (data && !reply.mission_list.empty()) data->rewardList.push_back({.loginbonusReply = std::make_shared<Connection::ExecuteLoginBonusReply>(reply)});
            if (!reply.next_login_date.empty()) mConnection->SetNextLoginDate(reply.next_login_date);
            mConnection->changeDateFlag = false;
            isAnswered = true;
        });
    if (!isAnswered) co_await LeaveForTitle();  // nor would anybody know when the next day begins
    co_await NextFrame();
}

// ---- what is told of a failed check ----

Routine RegisterAndLoginView::OnUpdateCoroutine() {
    constexpr std::string_view downloadTitle = "common_popup_ab_error_title";
    if (!isEnableVersion_) ShowAppUpdatePopup();
    else if (isNewToS_) ShowToSPopup();
    else if (!isStorageFree_) ShowTitlePopup("title_storage_free_00", "title_storage_free_01");
    else if (!isABInitComp_) ShowTitlePopup(downloadTitle, "common_popup_ab_error_msg_03");
    else if (isShowAssetUpdatePopup_) ShowAssetUpdatePopup();
    else GeneralUtility::JumpTitle();
    co_await NextFrame();
}

void RegisterAndLoginView::ShowTitlePopup(std::string_view titleKey, std::string_view messageKey) {
    KeyPopup::Show(titleKey, messageKey, {KeyPopup::Red(0, "common_popup_btn_title")}, [](int) { GeneralUtility::JumpTitle(); });
}

void RegisterAndLoginView::ShowAssetUpdatePopup() {
    KeyPopup::Show("title_update_10", "title_update_11", {KeyPopup::Red(0, "common_popup_btn_title")}, [](int) {
        Preferences::SetString(PlayerPrefsKey::AssetVersion, "0");
        GeneralUtility::JumpTitle();
    });
}

void RegisterAndLoginView::ShowAppUpdatePopup() {
    KeyPopup::Show("title_update_00", "title_update_01", {KeyPopup::Red(0, "title_update_02")}, [url = getVersionReply_->store_url](int) {
        System::OpenAddress(url);
        GeneralUtility::JumpTitle();
    });
}

void RegisterAndLoginView::ShowToSPopup() {
    const bool isMoved = Preferences::GetInt(PlayerPrefsKey::Transfer2ToS) == 1;
    // This machine's clock may be behind the terms.
    const DateTime read = std::max(TimeUtility::GetNowTime(), TimeUtility::JSONTime2DateTime(getVersionReply_->policy_last_update_date));
    const auto accept = [this, read] {
        UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::None;
        Preferences::SetInt(PlayerPrefsKey::Transfer2ToS, 0);
        TimeUtility::SetNewIconTimeStamp(TimeUtility::NewIconTimeStampType::ToS, read);
        JumpView(Ovra::ViewType::RegisterAndLogin);
    };
    MessagePopupUtility::ShowTermsPopup({isMoved ? "title_start_12" : "title_start_11", "common_popup_btn_title", accept, [] { GeneralUtility::JumpTitle(); }});
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::RegisterAndLoginView)
