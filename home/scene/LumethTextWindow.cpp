#include "home/scene/LumethTextWindow.h"

#include <algorithm>

#include "catalog/IdolUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/FrameTime.h"
#include "engine/motion/Tween.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/Text.h"
#include "home/scene/LumethManager.h"
#include "home/screen/ProduceGauge.h"
#include "rooms/LumethUtil.h"
#include "session/GameData.h"

namespace Ovra::Lumeth {
namespace {
constexpr float FadeDuration = 0.5f, Speed = 10;
constexpr float AboveFooter = 124, AboveButton = 104, AtBottom = 28, Border = 12;  // Border: the shadow around its back
constexpr float WideEnough = 1200;                            // from this width of the screen on, MoveRoomButton fits beside the window
constexpr float Most = 740, LeftOfIt = 292, RightOfIt = 124;  // Most: the window's greatest width; the others: the free space beside it
}  // namespace

void LumethTextWindow::OnWake() {
    SceneObject* base = Host()->Find("PanelBase");
    canvasGroup_ = base->Get<Group>();
    canvasGroup_->alpha = 0;
    nameText_ = base->Find("Panel/Name")->Get<Text>();
    textComponent_ = base->Find("Panel/Text")->Get<Text>();
    back_ = base->Find("Panel/Back");
}

void LumethTextWindow::SetText(const std::string& txt, float duration, int mst_idol_id, Priority priority) {
    const auto window = Instance();
    if (!window || priority < window->currentPriority_) return;
    window->currentPriority_ = priority;
    window->nameText_->text = IdolUtility::GetFullName(mst_idol_id);
    window->textComponent_->text = ProfileUtility::ReplaceProducerName(txt, Home::LumethUtil::GetResourceId(mst_idol_id));
    window->textDuration_ = duration;
}

bool LumethTextWindow::IsBusy() {
    const auto window = Instance();
    return window && window->textDuration_ > 0;
}

void LumethTextWindow::Cancel() {
    if (const auto window = Instance()) {
        window->textDuration_ = 0;
        window->currentPriority_ = Priority::Low;
    }
}

// Places the window as low as possible, since the speaker stands behind it.
void LumethTextWindow::UpdatePosition() {
    const Rectangle* screen = Host()->Parent() ? Host()->Parent()->place.Rect() : nullptr;
    if (!screen) return;
    using Mode = Home::LumethManager::Mode;
    const auto manager = Home::LumethManager::Instance();
    const Mode mode = manager ? manager->GetCurrentMode() : Mode::None;
    const auto gauge = Home::ProduceGauge::Instance();
    const bool hasGauge = gauge && gauge->IsShown();  // also for a while after a talk
    const bool hasSong = mode == Mode::Lumeth && GameData::Instance()->playSongId_ > 0;
    const bool isBeside = mode == Mode::HUD || hasGauge || hasSong;
    const float width = isBeside ? std::min(Most, screen->Width() - LeftOfIt - RightOfIt) : Most;
    const float x = isBeside ? std::max(0.0f, LeftOfIt + (width - screen->Width()) / 2) : 0;
    const bool isAboveButton = mode == Mode::Lumeth && screen->Width() < WideEnough;
    const Vector2 place{x, mode == Mode::HUD ? AboveFooter : isAboveButton ? AboveButton : AtBottom};
    const float way = isPanelActive_ ? std::min(FrameTime::Delta() * Speed, 1.0f) : 1;  // moves smoothly while it is visible
    Rectangle& own = *Place().Rect();
    own.SetWidth(own.Width() + (width - own.Width()) * way);
    own.SetAnchoredPosition(own.AnchoredPosition() + (place - own.AnchoredPosition()) * way);
    // At the bottom its back reaches beyond the screen's edge. Otherwise a strip of the speaker's legs would show below.
    back_->place.Rect()->SetOffsetMin({-Border, -Border - std::max(0.0f, 3 * AtBottom - own.AnchoredPosition().y)});
}

void LumethTextWindow::OnStep() {
    const auto manager = Home::LumethManager::Instance();
    const bool shows = textDuration_ > 0 && !(manager && manager->IsTextCovered());
    if (shows || isPanelActive_) UpdatePosition();
    if (shows != isPanelActive_) Show(shows);
    textDuration_ = std::max(0.0f, textDuration_ - FrameTime::Delta());
    if (textDuration_ == 0) currentPriority_ = Priority::Low;
}

void LumethTextWindow::Show(bool shows) {
    isPanelActive_ = shows;
    Tween::Alpha(canvasGroup_, shows, FadeDuration);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LumethTextWindow)
