/*
 * Runs the title screen: it dresses it with what the server sends, plays its music and waits for
 * the player to start. OnInitialize fetches versionReply_, which the picture and later PlayMusic
 * depend on. A touch goes through OnClickNext, with popups in between if the account is missing or
 * unknown, to Begin, which only sets isTouched_ and starts the animation; OnUpdate then makes the
 * jump to the login. isLock_ stops OnUpdate and OnClickNext while the quit popup is open or longer
 * work runs.
 */
#include "title/TitleView.h"

#include "assets/AssetBundleManager.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/core/Application.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Stopwatch.h"
#include "engine/data/Files.h"
#include "engine/data/Preferences.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/GameService.h"
#include "engine/link/WebRequest.h"
#include "engine/motion/StateController.h"
#include "engine/toolkit/AspectFitter.h"
#include "engine/toolkit/Image.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/SimpleTextAndButtonContent.h"
#include "net/ConnectionManager.h"
#include "net/ConnectionUtility.h"
#include "net/web/WebviewUrl.h"
#include "screens/missions/Achievements.h"
#include "shell/popups/MessagePopupUtility.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "shell/views/UIManager.h"
#include "sound/SonexGeneralSoundUtility.h"
#include "sound/SonexSoundUtility.h"
#include "sound/SoundManager.h"
#include "title/AccountPages.h"
#include "title/TitleMenuContent.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {
namespace {

using Sonex::SoundManager;

constexpr std::string_view FirstInstall = SoundManager::FirstInstallCuesheetName, TitleMusic = "mainbgm", TitleCall = "se_titlecall";
// Counted in passes of the state "Base.Enter", not in seconds, so the wait in OnUpdate depends on
// the length of that animation.
constexpr double PassesBeforeLeaving = 20;

// Returns false if the sheet hasn't been downloaded yet or can't be added.
bool AddGeneralSheet(std::string_view name) {
    // The file is looked for first, so a sheet that isn't on the device is never handed to the
    // SoundManager.
    return Files::Exists(SonexGeneralSoundUtility::GetGeneralSoundInfoByCuesheetName(name).VoiceFullPath) &&
           SoundManager::Instance()->AddGeneralCueSheet(name);
}

}  // namespace

Routine TitleView::OnInitialize() {
    t2sAnimationController_ = irT2SBtn_->Get<StateController>();
    ShowSignIn();
    // Read once here; OnClickNext relies on this value for as long as the title is open.
    isUnregistered_ = !ConnectionUtility::IsUserRegisted();
    irTakeOverBtn_->SetActive(!isUnregistered_);

    // A search ID left in the preferences is not shown if there is no user ID to go with it.
    const std::string searchId = ConnectionUtility::UserId().empty() ? "" : Preferences::GetString(PlayerPrefsKey::UserSearchId);
    Vyxo::GetGUI(irUserId).SetText(searchId.empty() ? "" : TextOf("title_04", searchId));
    Vyxo::GetGUI(irAppVersion).SetText(TextOf("title_03", DeviceInfo::Get().appVersion, 0, 0));
    irLogoU->SetActive(false);
    irLogoD->SetActive(true);

    // Must come before the picture and the music, as both read versionReply_.
    co_await GetVersion();
    if (versionReply_ && !versionReply_->title_image_url.empty()) co_await ShowServerPicture();
    SceneTransitionManager::Reset();
    // The music's sheet is too large to be read within a frame.
    const std::string music = SonexGeneralSoundUtility::getFullPathForGeneral("bgm_system");
    if (Files::Exists(music)) co_await SoundRegistry::AddInBackground("bgm_system", music);
}

// If there is no reply, the title keeps its built-in look.
Routine TitleView::GetVersion() {
    versionReply_ = co_await ConnectionManager::Instance()->Try(&Connection::ServerCalls::GetVersion);
    if (!versionReply_) co_return;
    WebviewUrl::SetTermsUrl(versionReply_->terms_url);
    WebviewUrl::SetPolicyUrl(versionReply_->policy_url);
}

Routine TitleView::ShowServerPicture() {
    constexpr double Patience = 5;  // seconds; after that the title opens without the picture
    const WebRequest request = WebRequest::Get(versionReply_->title_image_url);
    Stopwatch waited;
    waited.Start();
    while (!request.IsDone() && waited.ElapsedSeconds() < Patience) co_await NextFrame();
    const std::string& bytes = request.Data();
    // The status is checked too, because an error page such as a 404 arrives as a finished request
    // with a body. Late, failed and undecodable pictures all end as null.
    const auto picture = request.IsDone() && request.Error().empty() && request.Status() < 400
                             ? Texture::Decode("title", {reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()})
                             : nullptr;
    // PlayMusic reads this flag again to decide whether the server's music may play.
    irOverwriteTitle->Host()->SetActive(bool(picture));
    if (!picture) co_return;
    irOverwriteTitle->sprite = Sprite::Make("title", picture);
    // The casts keep the fraction: 1920 by 1080 gives about 1.78, where whole numbers would give
    // 1.
    irOverwriteTitle->Host()->Get<AspectFitter>()->SetRatio(float(picture->Width()) / float(picture->Height()));
    irLogoU->SetActive(true);
    irLogoD->SetActive(false);
}

// ---- sound ----

Routine TitleView::OnBeginView() {
    PlayMusic();
    PlayTitleCall();
    co_return;
}

void TitleView::PlayMusic() {
    const auto sounds = SoundManager::Instance();
    // The server's music is used only while the overwriting picture is shown. If its file is
    // missing or can't be added, control falls through to the title's usual music.
    if (versionReply_ && !versionReply_->title_cue_name.empty() && irOverwriteTitle->Host()->IsActive()) {
        const std::string& cue = versionReply_->title_cue_name;
        if (Files::Exists(SonexSoundUtility::GetSoundInfoByCuesheetname(cue).VoiceFullPath) && sounds->AddBGMInstCuesheet(cue))
            return sounds->playDirectBGM(cue, cue, 0, false);
    }
    // The title's music also ships with the program, for the time before the first download.
    sounds->playDirectBGM(AddGeneralSheet("bgm_system") ? "bgm_system" : FirstInstall, TitleMusic, 0, false);
}

void TitleView::PlayTitleCall() {
    const auto sounds = SoundManager::Instance();
    if (AddGeneralSheet(TitleCall)) sounds->PlayTitleCallRandom();
    else sounds->playDirectSE(FirstInstall, "title_call_all");
}

// ---- waiting for the player ----

void TitleView::OnUpdate() {
    // The lock also holds back the jump to the login, not just the back key.
    if (isLock_) return;
    if (isTouched_) {
        const StateRecord& state = t2sAnimationController_->Current();
        // The state's name is checked as well as its passes, since the controller may still be in
        // another state just after the touch, with a count of its own.
        if (state.Is("Base.Enter") && state.Passes() >= PassesBeforeLeaving) JumpView(Ovra::ViewType::RegisterAndLogin);
    } else if (GeneralUtility::IsPressBackKey() && Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal() == 0) {
        ShowQuitPopup();
    }
    // Repeated on each unlocked update, because signing in or out reports no result to this class;
    // the buttons simply follow the current state.
    ShowSignIn();
}

// Shows neither button on platforms without a game service.
void TitleView::ShowSignIn() {
    const bool isThere = GameService::Instance().IsAvailable(), isSignedIn = Achievements::authenticated();
    irGooglePlaySignInBtn->SetActive(isThere && !isSignedIn);
    irGooglePlaySignOutBtn->SetActive(isThere && isSignedIn);
}

// An unknown account is handled before a missing one, so if both are true the player sees the
// unknown account popup first. Further touches are ignored once isTouched_ is set.
void TitleView::OnClickNext() {
    if (!t2sAnimationController_) return JumpView(Ovra::ViewType::RegisterAndLogin);
    if (isLock_ || isTouched_) return;
    const bool isUnknown = ConnectionUtility::IsAccountUnknown();
    if (!isUnknown && !isUnregistered_) return Begin();
    SystemSounds::Play(SEType::Decide);
    if (isUnknown) ShowUnknownAccountPopup();
    else ShowGameStartPopup();
}

// Doesn't change the screen itself. It sets the flag that OnUpdate watches and the switch that
// moves the animation on; without the switch, the wait for "Base.Enter" might never end.
void TitleView::Begin() {
    isTouched_ = true;
    SoundManager::Instance()->playDirectSE(FirstInstall, "start");
    t2sAnimationController_->SetSwitch("touched", true);
}

// 0 signs out and 1 signs in; other numbers are ignored.
void TitleView::OnGooglePlayBtn(int iVal) {
    if (iVal == 0) Achievements::SignOut();
    else if (iVal == 1) Achievements::SignIn();
}

// Once the player has touched to start, the coming change of screens would close what these two buttons open.
void TitleView::OnTakeoverBtn() {
    if (!isTouched_) StartRoutine(Takeover());
}

void TitleView::OnMenuBtn() {
    if (isTouched_) return;
    PopupManager::Instance()->ShowCommonPopup("Title/TitleMenuContent", [this](PopupAnswer answer) {
        // The menu closes with this result only after the player has confirmed the question, so
        // clearing starts without asking again.
        if (answer == TitleMenuContent::ClearsCache) StartRoutine(CacheClear());
        return true;
    });
}

void TitleView::OnJumpViewing(Ovra::ViewType) {
    const auto frame = UIManager::Instance();
    frame->NowLoading->DisplayLoadingType = LoadingType::None;
    frame->Filter->Show(0.4f);
}

Routine TitleView::OnEndView() {
    SoundManager::Instance()->stopBGM();
    co_return;
}

// ---- popups ----

void TitleView::ShowQuitPopup() {
    // Keeps the back key from opening a second popup and a touch from starting the game. It is
    // released on every answer but Ok, after which the program is quitting.
    isLock_ = true;
    KeyPopup::Show("title_close_00", "title_close_01",
                   {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_cancel"), KeyPopup::Red(PopupAnswer::Ok, "title_close_02")},
                   [this](PopupAnswer answer) {
                       if (answer == PopupAnswer::Ok) Application::Quit();
                       else isLock_ = false;
                   });
}

// Asks first, because a new game would replace the account on this device.
void TitleView::ShowUnknownAccountPopup() {
    KeyPopup::Show("title_start_13", "title_start_14",
                   {KeyPopup::White(PopupAnswer::Cancel, "title_start_15"), KeyPopup::Red(PopupAnswer::Ok, "common_popup_error_btn_0")},
                   [this](PopupAnswer answer) {
                       // Cancel is the button that goes on to a new game here, not the one that
                       // closes the popup; Ok tries the same account again. Any other answer
                       // leaves the title as it was.
                       if (answer == PopupAnswer::Cancel) return ShowGameStartPopup();
                       if (answer != PopupAnswer::Ok) return;
                       // Comes before Begin, which leads to the login.
                       ConnectionUtility::TryAccountAgain();
                       Begin();
                   });
}

void TitleView::ShowGameStartPopup() {
    constexpr PopupAnswer NewGame{1}, OtherDevice{2};
    // Closing the popup matches neither value, so the player stays on the title and can touch
    // again.
    const auto onAnswer = [this](PopupAnswer answer) {
        if (answer == NewGame) ShowToSPopup();
        else if (answer == OtherDevice) StartRoutine(Transfer());
    };
    SimpleTextAndButtonContent::ShowPopup("title_start_00", TextOf("title_start_01"),
                                          {{NewGame, PopupButtonType::White, PopupButtonClickSE::Decide, "title_start_02"},
                                           {OtherDevice, PopupButtonType::White, PopupButtonClickSE::Decide, "title_start_03"}},
                                          {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_close")}, {}, onAnswer);
}

void TitleView::ShowToSPopup() {
    // The game begins only through the first callback; the second quits the program.
    MessagePopupUtility::ShowTermsPopup({"title_start_05", "title_start_10", [this] { Begin(); }, [] { Application::Quit(); }});
}

// ---- longer work ----

Routine TitleView::CacheClear() {
    // Held until the routine ends, which includes the wait for the last popup's answer, so the
    // login can't start while files are being deleted.
    const FlagLock lock(isLock_);
    // Has no buttons, so the player can't dismiss it during the work; the handler of the closing
    // message hides it.
    const auto waiting = KeyPopup::Show("", "title_menu_popup_23", std::vector<PopupButtonInfo>());
    // Gives the popup a frame to appear before the work begins.
    co_await NextFrame();
    // Set before any file is deleted: if clearing is interrupted, the next login still updates the files.
    Preferences::SetString(PlayerPrefsKey::AssetVersion, "0");
    Preferences::Save();
    co_await AssetBundles::AssetBundleManager::CleanAllCacheSystem();
    SoundManager::RemoveAllLocalFiles();
    co_await AnswerTo(KeyPopup::Show("", "title_menu_popup_22", MessagePopupButtonType::Close, {}, [waiting](PopupAnswer) {
        if (waiting) waiting->Hidden();
        return true;
    }));
}

// Links the account on this device, in a fixed order: log in, store the login, check for an
// existing link, then open the page. The replies are used without a null check, unlike the one
// from Try in GetVersion, so each step relies on Require not returning without a reply.
Routine TitleView::Takeover() {
    const TouchLock touches;
    const FlagLock lock(isLock_);
    const auto server = ConnectionManager::Instance();
    const auto login = co_await server->Require(&Connection::ServerCalls::Login);
    // If the login can't be stored, nothing is linked and the player is told.
    if (!ConnectionUtility::StoreLogin(*login)) {
        KeyPopup::Show("title_storage_free_00", "title_storage_free_01", MessagePopupButtonType::Close);
        co_return;
    }
    const auto self = co_await server->Require(&Connection::ServerCalls::GetSelf);
    // An account that is already linked gets a message, and no page is requested.
    if (self->is_connected_zelqid) co_return MessagePopupUtility::ShowConnectedZelqidPopup();
    const auto page = co_await server->Require(&Connection::ServerCalls::GetConnectURL);
    if (!page->url.empty()) co_await AccountPages::ConnectZelqid(page->url);
}

// Doesn't log in first as Takeover does: it is reached from the game start popup, where this
// device may have no account yet. An empty address ends it without a message.
Routine TitleView::Transfer() {
    const TouchLock touches;
    const FlagLock lock(isLock_);
    const auto page = co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetTransferURL);
    if (!page->url.empty()) co_await AccountPages::Transfer(page->url);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::TitleView,
         FIELDS(irT2SBtn_, irTakeOverBtn_, irAppVersion, irUserId, irGooglePlaySignInBtn, irGooglePlaySignOutBtn, irOverwriteTitle, irLogoU, irLogoD),
         HANDLERS(OnClickNext, OnMenuBtn, OnTakeoverBtn, OnGooglePlayBtn))
