/*
 * Replaces one screen by another, one change at a time. JumpView and JumpViewReturn update the
 * stack at once, then start a routine that waits for its turn, ends and destroys the old screen,
 * frees memory, and creates and shows the new one. The new screen stays transparent until its data
 * is ready. Header, footer, filter and loading screen follow the settings in the next screen's
 * template. savedScreens_ runs parallel to the stack, so that a return can restore what the player
 * had chosen and how far the lists were scrolled.
 */
#include "shell/views/ViewManager.h"

#include <algorithm>
#include <limits>

#include "assets/AssetBundleManager.h"
#include "assets/SpriteAssetManager.h"
#include "catalog/LumethSoundManager.h"
#include "engine/core/Log.h"
#include "engine/data/Preferences.h"
#include "engine/data/Resources.h"
#include "engine/draw/Afterimage.h"
#include "engine/draw/Target.h"
#include "engine/draw/Window.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "net/Connection.h"
#include "net/UserData.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIHeader.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {
namespace {

constexpr float DisappearTime = 0.3f, AppearTime = 0.4f, FilterFadeTime = 0.4f;
constexpr float LoadingFadeIn = 0.4f, LoadingFadeOut = 0.2f;
constexpr double LongestPictureWait = 0.3;

// The music of an event goes on between these screens, and stops when the player leaves them.
constexpr ViewType BGMUnloadViews[] = {ViewType::EventC, ViewType::EventCRanking, ViewType::EventCReward};
bool KeepsEventMusic(ViewType type) { return std::ranges::find(BGMUnloadViews, type) != std::end(BGMUnloadViews); }

// NoJump must stay 0, as the caller tests the status as a condition. The other values are indices
// into Texts in ForceJump, so both orders must match.
enum ForceJumpStatus { NoJump, DateChanged, AssetsUpdated, DataUpdated };

}  // namespace

// ---- the way back ----

void ViewManager::ClearViewStack(ViewType iViewType) {
    // The search runs from the top, and base() - 1 is the entry found. With Home, Shop, Gallery,
    // Shop on the stack, clearing Shop leaves Home, Shop, Gallery. A type that isn't on the stack
    // changes nothing.
    const auto last = std::find(viewTypeStack_.rbegin(), viewTypeStack_.rend(), iViewType);
    if (last != viewTypeStack_.rend()) viewTypeStack_.erase(last.base() - 1, viewTypeStack_.end());
}

ViewType ViewManager::GetRootViewType() const {
    if (!viewTypeStack_.empty()) return viewTypeStack_.front();
    return currentView_ ? currentView_->ViewType : ViewType::Initialize;
}

static std::vector<Vyxo::CustomGUI::VyxoScroll*> ListsOf(const ViewBase& view) { return view.Host()->GetAllBelow<Vyxo::CustomGUI::VyxoScroll>(); }

void ViewManager::SaveScreen() {
    constexpr float end = std::numeric_limits<float>::max();  // stays at the end even if the list grows
    SavedScreen saved{currentView_->ViewType, currentView_->Memory, {}};
    for (const auto* list : ListsOf(*currentView_)) saved.places.push_back(list->IsAtEnd() ? end : list->GetScrollPosition());
    // Called before the current type is pushed, so entry n here belongs to entry n of the stack.
    // With 2 types on the stack and 4 old entries, the resize drops the stale two and the new one
    // lands at index 2, where the type goes next.
    savedScreens_.resize(viewTypeStack_.size());
    savedScreens_.push_back(std::move(saved));
}

// ---- asking for a change ----

const ViewBase* ViewManager::Blueprint(ViewType type) const {
    // This is the ViewBase of the template, not a living screen: it can be asked for settings
    // before the screen exists.
    const auto blueprint = mViewAssets->GetBlueprint(type);
    return blueprint ? blueprint->Get<ViewBase>() : nullptr;
}

void ViewManager::JumpView(ViewType iViewType, std::any iParameter) {
    // Checked here because the routine of the change uses the template without testing for null. A
    // failed request leaves the stack and the current screen as they were.
    const ViewBase* next = Blueprint(iViewType);
    if (!next) return Log::Error(Format("The view {0} has no template", DescribeEnum(iViewType).NameOf(int(iViewType))));
    if (currentView_) {
        SaveScreen();
        viewTypeStack_.push_back(currentView_->ViewType);
        // Stops the updates at once, although the change itself may have to wait for its turn.
        currentView_->WaitEnd();
    }
    if (next->BeginsWay || next->DisplayLoading) ClearViewStack();
    // The empty third argument marks a way forward; a return passes a SavedScreen, even if it is
    // blank.
    ChangeView(iViewType, std::move(iParameter), {}, next->DisplayLoading);
}

void ViewManager::JumpViewReturn(std::any iParameter) {
    if (IsChanging() || viewTypeStack_.empty()) return;
    if (currentView_) currentView_->WaitEnd();
    const ViewType type = viewTypeStack_.back();
    viewTypeStack_.pop_back();
    const size_t place = viewTypeStack_.size();
    // After the pop, the size is the index of the popped entry: a stack of 3 shrinks to 2, and
    // savedScreens_[2] is looked up. The type is compared too, because ClearViewStack doesn't
    // touch savedScreens_. Without a match, the screen opens with nothing to restore.
    const bool isKnown = place < savedScreens_.size() && savedScreens_[place].type == type;
    ChangeView(type, std::move(iParameter), isKnown ? std::move(savedScreens_[place]) : SavedScreen(), false);
}

void ViewManager::ChangeView(ViewType type, std::any parameter, std::optional<SavedScreen> back, bool loading) {
    // The number is taken at the time of the request, so changes run in the order in which they
    // were asked for.
    StartRoutine(ChangeViewProc(askedChanges_++, type, std::move(parameter), std::move(back), loading));
}

// ---- the change ----

// Lets the next change begin, also when this one fails.
struct ViewManager::Turn {
    // Null once the turn has ended, so the destructor doesn't count the same change a second time.
    uint32_t* done;
    ~Turn() { End(); }
    void End() {
        if (done) ++*done;
        done = nullptr;
    }
};

Routine ViewManager::ChangeViewProc(uint32_t number, ViewType type, std::any parameter, std::optional<SavedScreen> back, bool loading) {
    const bool isBack = back.has_value();
    TouchLock lock;
    // If two requests take the numbers 4 and 5, the second waits until doneChanges_ is 5, which
    // happens when the first ends its turn.
    Turn turn{&doneChanges_};
    while (doneChanges_ != number) co_await EndOfFrame();
    if (currentView_) {
        currentView_->WaitEnd();  // this screen may have opened after the change was requested
        currentView_->JumpViewing(type);
    }
    co_await CloseDialogs();
    if (loading && !UIManager::Instance()->NowLoading->IsShow()) co_await DisplayLoading();

    // Worked out now, as currentView_ is null after DestroyView and the unloading further down
    // still needs the answer.
    const bool stopsBGM = currentView_ && KeepsEventMusic(currentView_->ViewType) && !KeepsEventMusic(type);
    if (stopsBGM) {  // the music fades out with its screen
        // If event music is missing, the home's theme plays.
        if (const auto home = Lumeth::LumethBGMPlayer::Instance()) home->StopMainBGM();
        Sonex::SoundManager::Instance()->stopBGM();
    }
    // The parameter must still be intact here, because it is moved into the new screen later.
    if (const ViewBase* next = Blueprint(type); next->DisplayDefaultBackground)
        Guarded("view", next, [&] { UIManager::Instance()->SetPlace(next->PlaceFor(parameter), next->ShowsPlace); });
    if (currentView_) co_await DestroyView(type, isBack);
    // Comes after the old screen is destroyed, so that what only it used can be released.
    Free();
    if (stopsBGM) Sonex::SoundManager::Instance()->UnloadBGMInstAll();
    if (const int status = CheckForceJump(*Blueprint(type))) {
        co_await ForceJump(status);
        ClearViewStack();
    }

    co_await CreateView(type, std::move(parameter), isBack ? std::move(*back) : SavedScreen());
    // A cancelled screen skips Appear, so it stays transparent and its OnBeginView never runs.
    if (currentView_->CancelView) currentView_->SetViewStatus(ViewStatusType::Cancel);
    else co_await Appear(isBack);
    // From here the next waiting change may start, before this screen gets its first update.
    turn.End();
    lock.Release();
    // Tested again, since a jump requested during Appear cancels the screen after the first test.
    if (!currentView_->CancelView) currentView_->StartUpdate();
}

// An error in a screen's routine doesn't stop the change: a new screen that fails is still shown, so that the player can leave it.
Routine ViewManager::RunStage(Routine stage) {
    try {
        co_await std::move(stage);
    } catch (...) {
        LogFailure("view", currentView_.Get());
    }
    // Reached after a failure as well, so each stage is followed by a frame.
    co_await NextFrame();
}

static Routine WaitDialogs() {
    while (Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal() > 0) co_await EndOfFrame();
}

Routine ViewManager::CloseDialogs() {
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    for (const auto& dialog : dialogs->GetShowDialogList()) {
        // The popup's callbacks may use the old screen, which is about to be destroyed.
        if (auto* popup = Cast<PopupBase>(dialog)) {
            popup->OnHiddenCallback = nullptr;
            popup->OnDestroyCallback = nullptr;
            popup->Hidden();
        } else {
            dialogs->HiddenDialog(dialog);
        }
    }
    // The old screen's last stages begin only when no dialog is left and the frame's animations
    // have finished.
    co_await WaitDialogs();
    co_await UIManager::Instance()->WaitUIAnim();
}

Routine ViewManager::DisplayLoading() {
    const auto frame = UIManager::Instance();
    // The filter has to cover the screen before the loading screen fades in above it. Appear
    // removes the two in the opposite order.
    frame->Filter->Show(mFadeTime);
    co_await frame->Filter->WaitAnimation();
    frame->NowLoading->Show(LoadingFadeIn);
    co_await frame->NowLoading->WaitAnimation();
}

Routine ViewManager::DestroyView(ViewType next, bool isBack) {
    prevViewType_ = currentView_->ViewType;
    co_await RunStage(currentView_->EndView());
    // Must stand between OnEndView and Disappear: the picture shows the screen's final state, and
    // once it is up, IsCovered makes Disappear work without animation.
    if (currentView_->Fades) KeepLastPicture();
    co_await Disappear(next, isBack);
    if (Blueprint(next)->DisplayDefaultBackground) UIManager::Instance()->SetBackgroundActive(true);  // the next screen may take long to load
    co_await RunStage(currentView_->Terminate());
    if (Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal() > 0) {
        // The screen has opened a popup in OnEndView or OnTerminate, and still gets the answer.
        co_await WaitDialogs();
        co_await NextFrame();
    }
    Destroy(currentView_->Host());
    currentView_ = nullptr;
}

void ViewManager::Free() {
    Preferences::Save();  // in case of a later crash or power cut
    SpriteAssetManager::RemoveFromCacheAll();
    Resources::FreeUnused();
    AssetBundles::AssetBundleManager::UnloadAssetBundleTag(AssetBundles::AssetBundleTag::Downloader);
    if (const auto sounds = LumethSoundManager::Instance()) sounds->Reset();
}

// Returns which change on the server requires a return to the title: none if `next` has IgnoreJumpTitle, or if it lacks BeginsWay and the filter is
// hidden.
int ViewManager::CheckForceJump(const ViewBase& next) const {
    const auto connection = Connection::Connection::Instance();
    if (next.IgnoreJumpTitle || !(next.BeginsWay || UIManager::Instance()->Filter->IsShow())) return NoJump;
    // When several flags are set, only the first in this order is reported: new assets and a new
    // date together give AssetsUpdated.
    if (connection->updateAssetFlag) return AssetsUpdated;
    if (connection->changeDateFlag) return DateChanged;
    return connection->updateMasterDataFlag ? DataUpdated : NoJump;
}

Routine ViewManager::ForceJump(int status) {
    const auto connection = Connection::Connection::Instance();
    // Both are cleared whichever text is shown, so a change of date and of data that arrive
    // together lead to one popup.
    connection->changeDateFlag = connection->updateMasterDataFlag = false;  // the asset flag stays set: the login needs it
    // Indexed by ForceJumpStatus: AssetsUpdated is 2 and picks the asset texts. The first pair is
    // only a placeholder for NoJump.
    static constexpr std::pair<std::string_view, std::string_view> Texts[] = {
        {},
        {"common_popup_change_date_title", "common_popup_change_date_msg"},
        {"common_popup_update_asset_title", "common_popup_update_asset_msg"},
        {"common_popup_data_dl_00", "common_popup_data_dl_01"},
    };
    co_await AnswerTo(KeyPopup::Show(Texts[status].first, Texts[status].second, MessagePopupButtonType::Ok));
    if (status == AssetsUpdated) Preferences::SetString(PlayerPrefsKey::AssetVersion, "0");
    GeneralUtility::JumpTitle();
}

Routine ViewManager::CreateView(ViewType type, std::any parameter, SavedScreen saved) {
    UIManager::Instance()->Header->SetGlobalHeaderButtonEnable(true);
    const auto blueprint = mViewAssets->GetBlueprint(type);
    currentView_ = Clone(blueprint.Get(), &*mParentObject)->Get<ViewBase>();
    // The type, argument and memory must be in place before Initialize, as OnInitialize may read
    // them through Given and Remembered.
    currentView_->ViewType = type;
    currentView_->JumpParam = std::move(parameter);
    currentView_->Memory = std::move(saved.memory);
    Vyxo::GetGUI(currentView_).SetAlpha(0);
    co_await EndOfFrame();
    co_await RunStage(currentView_->Initialize());
    // Collected after Initialize, because the screen fills in its content there.
    const auto lists = ListsOf(*currentView_);
    // Lists and saved positions are matched by order alone, and the shorter side sets the limit:
    // with 3 positions and 2 lists, the third position is dropped.
    for (size_t i = 0; i < std::min(lists.size(), saved.places.size()); ++i)
        if (lists[i]->GetScrollPosition() <= 0) lists[i]->SetScrollPosition(saved.places[i]);  // else the screen has set it itself
    co_await SpriteAssetManager::WaitForAll(LongestPictureWait);  // a short wait, so that pictures can appear together with the screen
}

// ---- how the screen frame follows ----

bool ViewManager::IsCovered() const { return UIManager::Instance()->Filter->IsShow() || mLastPicture->Host()->IsActive(); }

void ViewManager::KeepLastPicture() {
    // Under a cover, a copy of the window would show the filter or the earlier picture instead of
    // the screen.
    if (IsCovered()) return;
    mLastPicture->texture = Window::CopyPicture();
    mLastPicture->Host()->SetActive(true);
    Vyxo::GetGUI(mLastPicture).SetAlpha(1);
}

Routine ViewManager::FadeLastPicture() {
    const auto gui = Vyxo::GetGUI(mLastPicture);
    if (!gui.Active()) co_return;
    // Below the filter a fade would only cost time, so the picture is just switched off.
    if (!UIManager::Instance()->Filter->IsShow()) {
        gui.AnimFade(1, 0, AppearTime);
        co_await gui.WaitAnimation();
    }
    gui.SetActive(false);
    mLastPicture->texture = nullptr;
}

Routine ViewManager::Disappear(ViewType next, bool isBack) {
    const auto frame = UIManager::Instance();
    const ViewBase& target = *Blueprint(next);
    const float time = IsCovered() ? 0 : DisappearTime;
    // A header of the same type stays in place, so going from one Global screen to another doesn't
    // move it.
    if (frame->Header->IsShow() && target.HeaderGroup != frame->Header->Type()) frame->Header->Hidden(time, isBack);
    if (frame->Footer->IsShow() && !target.DisplayFooter) frame->Footer->Hidden(time, isBack);
    if (time > 0 && Vyxo::GetGUI(currentView_).GetAlpha() > 0) frame->View->Hidden(time, isBack);  // the view's alpha is 0 if it was never shown
    co_await frame->WaitUIAnim();
}

Routine ViewManager::Appear(bool isBack) {
    const auto frame = UIManager::Instance();
    const ViewBase& view = *currentView_;
    UIHeader& header = *frame->Header;
    frame->SetBackgroundActive(view.DisplayDefaultBackground);
    const float time = IsCovered() ? 0 : AppearTime;
    if (view.HeaderGroup == HeaderGroupType::Title) {
        header.SetTitleText(TextOf(view.HeaderTitleKey));
        header.SetTitleExplanationText(TextOf(view.HeaderExplanationKey));
        header.SetEnableBackButton(view.EnableBack);
    }
    // The previous screen may have hidden the header.
    if (view.HeaderGroup != HeaderGroupType::None && (view.HeaderGroup != header.Type() || !header.IsShow())) header.Show(time, isBack);
    header.SetType(view.HeaderGroup);
    if (view.DisplayFooter) {
        frame->Footer->Refresh();
        if (!frame->Footer->IsShow()) frame->Footer->Show(time, isBack);
    }
    // Ends the transparency set in CreateView. The alpha also tells Disappear later that this
    // screen was shown.
    Vyxo::GetGUI(currentView_).SetAlpha(1);
    frame->View->Show(time, isBack);
    co_await frame->WaitUIAnim();
    // The copied picture goes only when the new screen is fully in place beneath it.
    co_await FadeLastPicture();

    co_await RunStage(currentView_->BeginView());
    // Both OnInitialize and OnBeginView have had their chance to read the argument by now. A
    // return isn't checked, so its argument may stay unread.
    if (!isBack) Guarded("view", currentView_.Get(), [this] { currentView_->CheckTaken(); });
    if (frame->Filter->IsShow()) UserData::Instance()->Refresh();
    frame->Footer->Refresh();
    // After this branch neither the loading screen nor the filter needs a fade; otherwise the two
    // blocks below remove them one after the other.
    if (frame->NowLoading->HidesAll()) {
        Afterimage::Keep(0, FilterFadeTime);  // the loading picture fades directly into the screen, without showing the filter
        frame->NowLoading->Hidden(0);
        frame->Filter->Hidden(0);
    }
    if (frame->NowLoading->IsShow()) {
        frame->NowLoading->Hidden(LoadingFadeOut);
        co_await frame->NowLoading->WaitAnimation();
    }
    if (frame->Filter->IsShow()) {
        frame->Filter->Hidden(FilterFadeTime);
        co_await frame->Filter->WaitAnimation();
    }
}

}  // namespace Ovra

// These fields are set from outside the code: the change relies on mParentObject as the parent of
// new screens and on mLastPicture for the copied picture.
DESCRIBE(Ovra::ViewManager, FIELDS(mViewAssets, mParentObject, mFadeTime, mLastPicture))
