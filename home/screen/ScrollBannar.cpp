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

SceneObject* ScrollBannar::Create(std::vector<BannarInfo> iBannarInfo, bool fix) {
    if (iBannarInfo.empty()) return nullptr;
    SceneObject* banner = Clone(Resources::Get<SceneObject>(resourcesPath_).Get());
    banner->Get<ScrollBannar>()->Initialize(std::move(iBannarInfo), fix);
    return banner;
}

void ScrollBannar::Initialize(std::vector<BannarInfo> iBannarInfo, bool fix) {
    bannarInfo_ = std::move(iBannarInfo);
    isFixMode_ = fix;
    bannarNum_ = fix ? 1 : int(bannarInfo_.size());
    ShowPicture(0, 0);
    Host()->SetName(bannarInfo_[0].name);
    irToggleGroupObj_->SetActive(bannarNum_ > 1);
    if (fix)
        if (SceneObject* back = Host()->Find("Back")) back->SetActive(false);
    if (bannarNum_ < 2) return;
    for (int i = 1; i < bannarNum_; ++i) {
        auto* mark = Clone(irToggleOrg_->Host(), irToggleGroupObj_.Get())->Get<VyxoToggle>();
        mark->ToggleID = i;
        irToggleGroup_->ToggleList.push_back(mark);
    }
    irToggleGroup_->Refresh();
}

void ScrollBannar::ShowPicture(int panel, int banner) { irPanels_[panel]->GetBelow<Picture>()->texture = bannarInfo_[banner].texture; }

void ScrollBannar::OnBannr() {
    if (isLock_ || size_t(currentBanner_) >= bannarInfo_.size() || !bannarInfo_[currentBanner_].onClickCallBcak) return;
    SystemSounds::Play(SEType::Decide, false);
    bannarInfo_[currentBanner_].onClickCallBcak(0);
}

void ScrollBannar::OnBeginDrag(const PointerEvent& event) {
    if (bannarNum_ >= 2 && event.movement.x != 0) StartRoutine(Shift(event.movement.x > 0 ? 1 : -1));
}

void ScrollBannar::OnStep() {
    const auto frame = UIManager::Instance();
    if (isLock_ || !frame || frame->Filter->IsShow()) return;
    if ((autoShiftTime_ += FrameTime::Delta()) <= irAutoShiftTimeThr) return;
    autoShiftTime_ = 0;
    StartRoutine(Shift(-1));
}

Routine ScrollBannar::Shift(int iForce) {
    if (iForce == 0 || bannarNum_ < 2 || isLock_) co_return;
    autoShiftTime_ = 0;
    currentBanner_ = (currentBanner_ + (iForce < 0 ? 1 : bannarNum_ - 1)) % bannarNum_;
    Host()->SetName(bannarInfo_[currentBanner_].name);
    const int leaving = currentPanel;
    currentPanel = 1 - currentPanel;
    ShowPicture(currentPanel, currentBanner_);

    const FlagLock lock(isLock_);
    co_await Vyxo::Components::SlidePanels(*irPanels_[leaving], *irPanels_[currentPanel], iForce < 0);
    irToggleGroup_->Select(currentBanner_);
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::ScrollBannar, FIELDS(irToggleGroup_, irToggleGroupObj_, irToggleOrg_, irPanels_, irAutoShiftTimeThr), HANDLERS(OnBannr))
