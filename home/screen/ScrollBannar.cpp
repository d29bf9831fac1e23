/*
 * Shows a list of banners on two panels that take turns. OnStep's timer and a swipe both start
 * Shift, which picks the next or previous banner, puts its picture on the other panel and slides
 * the two. While isLock_ is set, the timer, swipes and touches have no effect.
 */
#include "home/screen/ScrollBannar.h"

#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Picture.h"
#include "shell/views/UIManager.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth::Home {

using Vyxo::CustomGUI::VyxoToggle;

SceneObject* ScrollBannar::Create(std::vector<BannarInfo> iBannerInfo, bool fix) {
    if (iBannerInfo.empty()) return nullptr;
    SceneObject* banner = Clone(Resources::Get<SceneObject>(resourcesPath_).Get());
    banner->Get<ScrollBannar>()->Initialize(std::move(iBannerInfo), fix);
    return banner;
}

// iBannerInfo must not be empty, as its first entry is read at once; Create checks this. With fix,
// bannerNum_ is 1, so Shift returns early and the first banner stays, but a touch can still open
// its target.
void ScrollBannar::Initialize(std::vector<BannarInfo> iBannerInfo, bool fix) {
    bannerInfo_ = std::move(iBannerInfo);
    isFixMode_ = fix;
    bannerNum_ = fix ? 1 : int(bannerInfo_.size());
    ShowPicture(0, 0);
    Host()->SetName(bannerInfo_[0].name);
    irToggleGroupObj_->SetActive(bannerNum_ > 1);
    if (fix)
        if (SceneObject* back = Host()->Find("Back")) back->SetActive(false);
    if (bannerNum_ < 2) return;
    // irToggleOrg_ stands for banner 0, so three banners need two clones, with the ids 1 and 2.
    for (int i = 1; i < bannerNum_; ++i) {
        const auto mark = Clone(irToggleOrg_->Host(), irToggleGroupObj_.Get())->Get<VyxoToggle>();
        mark->ToggleID = i;
        irToggleGroup_->ToggleList.push_back(mark);
    }
    irToggleGroup_->Refresh();
}

void ScrollBannar::ShowPicture(int panel, int banner) { irPanels_[panel]->GetBelow<Picture>()->texture = bannerInfo_[banner].texture; }

void ScrollBannar::OnBannr() {
    if (isLock_ || size_t(currentBanner_) >= bannerInfo_.size() || !bannerInfo_[currentBanner_].onClickCallBcak) return;
    SystemSounds::Play(SEType::Decide);
    bannerInfo_[currentBanner_].onClickCallBcak(0);
}

void ScrollBannar::OnBeginDrag(const PointerEvent& event) {
    if (bannerNum_ >= 2 && event.movement.x != 0) StartRoutine(Shift(event.movement.x > 0 ? 1 : -1));
}

void ScrollBannar::OnStep() {
    const auto frame = UIManager::Instance();
    if (isLock_ || !frame || frame->Filter->IsShow()) return;
    if ((autoShiftTime_ += FrameTime::Delta()) <= irAutoShiftTimeThr) return;
    autoShiftTime_ = 0;
    StartRoutine(Shift(-1));
}

Routine ScrollBannar::Shift(int iForce) {
    if (iForce == 0 || bannerNum_ < 2 || isLock_) co_return;
    autoShiftTime_ = 0;
    // Adding bannerNum_ - 1 steps back without a negative remainder: with 4 banners, 0 goes to (0
    // + 3) % 4 = 3. Forward, 3 goes to 0.
    currentBanner_ = (currentBanner_ + (iForce < 0 ? 1 : bannerNum_ - 1)) % bannerNum_;
    Host()->SetName(bannerInfo_[currentBanner_].name);
    const int leaving = currentPanel_;
    currentPanel_ = 1 - currentPanel_;
    ShowPicture(currentPanel_, currentBanner_);

    // The routine doesn't wait between its check of isLock_ and this line, so two shifts can't
    // overlap.
    const FlagLock lock(isLock_);
    co_await Vyxo::Components::SlidePanels(*irPanels_[leaving], *irPanels_[currentPanel_], iForce < 0);
    irToggleGroup_->Select(currentBanner_);
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::ScrollBannar, FIELDS(irToggleGroup_, irToggleGroupObj_, irToggleOrg_, irPanels_, irAutoShiftTimeThr), HANDLERS(OnBannr))
