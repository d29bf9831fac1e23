/*
 * Shows a series of slides with two pictures, a title and a message each. The pictures are loaded
 * first and handed to the new popup, whose Initialize derives the list of slides from their names.
 * Two panels take turns: Shift fills the hidden one and moves it in while the other moves out.
 * Locks on the buttons' parent keep clicks and the back key from interrupting this.
 */
#include "frame/popups/How2SlidePopup.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "assets/SpriteAssetManager.h"
#include "engine/core/Format.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "ui/core/AreaLock.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/TouchLock.h"

namespace Ovra {

namespace {

constexpr float ShiftTime = 0.3f;
constexpr size_t EndingLength = 3;  // length of "_00" and "_01"

}  // namespace

// Pads to two digits: 7 gives tutorial_info07.
std::string How2SlidePopup::FileOf(int iNumber) { return Format("tutorial_info{0:D2}", iNumber); }

Routine How2SlidePopup::ShowPopup(int iNumber, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    return ShowPopup(FileOf(iNumber), TutorialTexts, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback), 0, -1);
}

// Ends once the popup is open, not once it is closed; Run waits for that. An end index of -1 means
// the last slide.
Routine How2SlidePopup::ShowPopup(std::string iFileName, std::string iTextPrefix, HiddenCallback iOnHiddenCallback,
                                  DestroyCallback iOnDestroyCallback, int iStartIndex, int iEndIndex) {
    // A map sorts by name, which gives the slides their order. Initialize relies on it.
    std::map<std::string, Asset<Sprite>> sprites;
    co_await SpriteAssetManager::LoadAllSpriteAsset(
        std::move(iFileName),
        [&](const std::vector<Asset<Sprite>>& loaded) {
            for (const Asset<Sprite>& sprite : loaded) sprites[sprite->Name()] = sprite;
        },
        true);
    const auto blueprint = Resources::Get<SceneObject>("Popup/Tutorial/How2SlidePopup");
    // The destroy callback is copied, not moved, because it is still needed below if no popup
    // opens.
    const auto popup =
        sprites.empty() ? nullptr : PopupManager::Instance()->ShowPopup(blueprint.Get(), std::move(iOnHiddenCallback), iOnDestroyCallback);
    if (!popup) {
        // Answers in place of the popup, so a caller waiting for the callback, such as Run,
        // doesn't wait forever.
        if (iOnDestroyCallback) iOnDestroyCallback(PopupAnswer::Cancel);
        co_return;
    }
    auto& slides = static_cast<How2SlidePopup&>(*popup);
    slides.sprites_ = std::move(sprites);
    slides.textPrefix_ = std::move(iTextPrefix);
    slides.startIndex_ = iStartIndex;
    slides.endIndex_ = iEndIndex;
}

// The function onShown must not be empty. It is skipped if the popup failed to open or has closed
// already.
Routine How2SlidePopup::Run(std::string iFileName, std::string iTextPrefix, std::function<void()> onShown, int iStartIndex, int iEndIndex) {
    const auto isClosed = std::make_shared<bool>(false);
    co_await ShowPopup(std::move(iFileName), std::move(iTextPrefix), {}, [isClosed](PopupAnswer) { *isClosed = true; }, iStartIndex, iEndIndex);
    if (!*isClosed) onShown();
    co_await Until([&] { return *isClosed || isClosed.use_count() == 1; });  // a change of screens removes the callback, which shares isClosed
}

// Gives touches back after half a second of real time, even if the download takes longer. The lock
// is shared because either this routine or Fetch may end first.
static Routine LetGo(std::shared_ptr<TouchLock> lock) {
    constexpr double Patience = 0.5;
    co_await RealSeconds(Patience);
    lock->Release();
}

// Loads the slides ahead of showing them. True only if that succeeded and there are no more touch
// locks and dialogs than before: if one was counted at the start and a second dialog has opened
// since, 2 > 1 gives false.
RoutineOf<bool> How2SlidePopup::Fetch(std::string iFileName) {
    const auto busy = [] { return TouchGate::Instance()->TouchLockCount() + Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal(); };
    // Counted before this routine takes its own lock, which is released again before the second
    // count; otherwise it would count itself.
    const int before = busy();
    AssetBundleDownloader slides(Wanted::Optional);
    slides.AddFile({std::move(iFileName)});
    const auto lock = std::make_shared<TouchLock>();
    PopupManager::Instance()->StartRoutine(LetGo(lock));
    co_await slides.Run();
    lock->Release();
    co_return !slides.Result.IsError() && busy() <= before;
}

void How2SlidePopup::Initialize() {
    // Cuts off the ending and keeps each key once: a_00, a_01, b_00 and b_01 give the slides a and
    // b. Comparing with the last key is enough because the sorted names put a pair side by side.
    for (const auto& [name, sprite] : sprites_) {
        if (name.size() < EndingLength) continue;
        const std::string key = name.substr(0, name.size() - EndingLength);
        if (panelKey_.empty() || panelKey_.back() != key) panelKey_.push_back(key);
    }
    const int last = int(panelKey_.size()) - 1;
    if (last < 0) return Hidden(PopupAnswer::Cancel);
    // The end must be settled before the start, which is clamped to it. With five slides an end of
    // -1 or 9 becomes 4, and a start of 7 then becomes 4 too.
    if (endIndex_ < 0 || endIndex_ > last) endIndex_ = last;
    startIndex_ = currentSlide_ = std::clamp(startIndex_, 0, endIndex_);
    irPanels_[1]->SetActive(false);
    ShowPictures();
    ShowWords();
}

// ---- a slide ----

// If a slide lacks a picture, the panel keeps its previous pictures.
void How2SlidePopup::ShowPictures() {
    const std::string& key = panelKey_[currentSlide_];
    const auto first = sprites_.find(key + "_00"), second = sprites_.find(key + "_01");
    if (first == sprites_.end() || second == sprites_.end()) return;
    irPanels_[currentPanel_]->Find("Image0")->Get<Image>()->sprite = first->second;
    irPanels_[currentPanel_]->Find("Image1")->Get<Image>()->sprite = second->second;
}

void How2SlidePopup::ShowWords() {
    const std::string key = textPrefix_ + panelKey_[currentSlide_];
    irTitle_->text = TextOf(key + "_title");
    // Additions are looked up by the slide's key without the text prefix, and go on a new line
    // below the message.
    const auto addition = additions.find(panelKey_[currentSlide_]);
    irMessageText_->text = TextOf(key) + (addition == additions.end() ? "" : "\n" + addition->second);
    irPrevBtn_->SetActive(currentSlide_ > startIndex_);
    if (HasOneSlide()) Vyxo::GetGUI(irNextBtnText_->Host()->Parent()).SetPositionX(0);
    irNextBtnText_->text = TextOf(currentSlide_ == endIndex_ ? "common_popup_btn_ok" : "common_popup_btn_next");
}

// ---- on and back ----

void How2SlidePopup::OnClick(int iForce) {
    // Going on from the last slide closes the popup; going back from the first does nothing, as
    // Shift finds no other slide.
    if (iForce > 0 && currentSlide_ == endIndex_) return Hidden();
    StartRoutine(Shift(iForce));
}

Routine How2SlidePopup::Shift(int force) {
    // Only the sign of force counts: 3 goes one slide on, -3 one back, 0 nowhere.
    const int next = std::clamp(currentSlide_ + (force > 0) - (force < 0), startIndex_, endIndex_);
    if (next == currentSlide_) co_return;
    // Held until the movement has ended. With only two panels, a second shift would need the one
    // still moving out.
    const AreaLock lock(irPrevBtn_->Parent());
    // The slide and then the panel change before ShowPictures and ShowWords, which read both.
    currentSlide_ = next;
    const auto out = Vyxo::GetGUI(irPanels_[currentPanel_].Get());
    currentPanel_ = 1 - currentPanel_;
    const auto in = Vyxo::GetGUI(irPanels_[currentPanel_].Get());
    in.SetActive(true);
    ShowPictures();
    ShowWords();
    // Going on with a width of 600, the new panel moves from 600 to 0 and the old one from 0 to
    // -600. Going back mirrors this.
    const float width = force > 0 ? in.GetWidth() : -in.GetWidth();
    out.AnimMoveX(0, -width, ShiftTime, 0, Vyxo::Easing::VyxoEaseOutCubic());
    in.AnimMoveX(width, 0, ShiftTime, 0, Vyxo::Easing::VyxoEaseOutCubic());
    // A Tween would stand still while a live is paused.
    for (const auto& words : {Vyxo::GetGUI(irTitle_), Vyxo::GetGUI(irMessageText_)}) {
        words.SetAlpha(0);
        words.AnimFade(0, 1, ShiftTime);
    }
    co_await in.WaitAnimation();
    out.SetActive(false);
}

void How2SlidePopup::OnActiveStep() {
    // The previous button lies within the locked area, so during a shift or a question the back
    // key is ignored.
    if (Group::LetsTouch(*irPrevBtn_) && GeneralUtility::IsPressBackKey()) OnBackKey();
}

void How2SlidePopup::OnBackKey() {
    if (currentSlide_ == startIndex_) {
        StartRoutine(AskOnFirst());
        return;
    }
    SystemSounds::Play(SEType::Decide);
    StartRoutine(Shift(-1));
}

// The back key on the first slide asks whether to go on to the next one or, if there is only one slide, whether to close the popup.
Routine How2SlidePopup::AskOnFirst() {
    {
        const AreaLock lock(irPrevBtn_->Parent());
        const char* question = HasOneSlide() ? "tutorial_pu_text_0020" : "tutorial_pu_text_0021";
        // Closing the question without an answer counts as no, and the slide stays.
        if (co_await AnswerTo(KeyPopup::Show("tutorial_title_0044", question, MessagePopupButtonType::YesNo)) != PopupAnswer::Ok) co_return;
    }
    // The lock above has ended with its block, so Shift takes its own.
    if (HasOneSlide()) Hidden();
    else co_await Shift(1);
}

}  // namespace Ovra

DESCRIBE(Ovra::How2SlidePopup, FIELDS(irPanels_, irTitle_, irMessageText_, irNextBtnText_, irPrevBtn_), HANDLERS(OnClick))
