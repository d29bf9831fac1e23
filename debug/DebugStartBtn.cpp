/*
 * Runs a short countdown on a button that reopens panels hidden at the start of a live. CountDown
 * waits for the canvas, hides the panels, waits for the live's initialization and then counts
 * until time runs out or the button is deactivated. OnPressButton shows the same panels again.
 */
#include "debug/DebugStartBtn.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Text.h"
#include "live/core/CanvasManager.h"
#include "live/core/MainLoop.h"

namespace Ovra::Live {

// Indexed by the whole seconds left: red for 0, yellow for 1, cyan for 2.
constexpr Color LastSeconds[] = {{1, 0, 0, 0.8f}, {1, 1, 0, 0.8f}, {0, 1, 1, 0.8f}};

void DebugStartBtn::OnWake() {
    dsbtn = this;
    Host()->SetActive(false);
}

void DebugStartBtn::OnDestroyed() { dsbtn = nullptr; }

void DebugStartBtn::OnPressButton() {
    // Negative means that the time is up. Before the countdown it is 0, so a press counts then
    // too.
    if (lifeTimef_ < 0) return;
    for (const Ref<SceneObject>& panel : panels_)
        if (panel) panel->SetActive(true);
    if (MainLoop::instance) MainLoop::instance->ShowDebugDisp(true);
    Host()->SetActive(false);
}

Routine DebugStartBtn::CountDown() {
    started = true;
    co_await Until([] { return CanvasManager::ready; });
    panels_ = {CanvasManager::GetPanel("PausePanel", false), CanvasManager::GetUIObject("PostEffBtn"), CanvasManager::GetUIObject("CLightBtn"),
               CanvasManager::GetUIObject("BackScrBtn")};
    for (const Ref<SceneObject>& panel : panels_)
        if (panel) panel->SetActive(false);
    if (SceneObject* caption = Host()->Find("Text")) text_ = caption->Get<Text>();
    btn_ = Host()->Get<Button>();
    co_await Until([] { return MainLoop::instance && MainLoop::instance->IsInitOK(); });
    // Just below the whole number, so that 4 shows as 3 even if the first frame takes no time.
    lifeTimef_ = float(lifeTime) - 0.0001f;
    for (;;) {
        co_await NextFrame();
        if (!Host()->IsActive()) co_return;
        // A frame of a whole second while loading costs only 0.05 s of the countdown.
        lifeTimef_ -= std::min(FrameTime::Delta(), 0.05f);
        if (lifeTimef_ < 0) Host()->SetActive(false);
        // After the last frame the value lies between -0.05 and 0, which int() cuts to 0, so the
        // index into the colors stays valid.
        ShowSeconds(int(lifeTimef_));
    }
}

void DebugStartBtn::ShowSeconds(int left) {
    if (btn_ && left < int(std::size(LastSeconds))) {
        ControlColors colors = btn_->Colors();
        colors.normal = colors.over = LastSeconds[left];
        btn_->SetColors(colors);
    }
    if (text_) text_->text = Format("DEBUG {0}", left);
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::DebugStartBtn, FIELDS(lifeTime), HANDLERS(OnPressButton))
