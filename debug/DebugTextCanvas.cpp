/*
 * Measures the frame rate, shows the live's time and watches for a closing tap, all from OnStep
 * and only while `visible` is set. The methods here only ever clear that flag, and waking destroys
 * the object. The static members are shared by all instances, and the labelled texts in `dic` are
 * handed out by getText and put back by clear.
 */
#include "debug/DebugTextCanvas.h"

#include <algorithm>

#include "debug/DebugStartBtn.h"
#include "engine/core/Application.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Touches.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"

namespace Ovra {

// Members are initialized in the order of their declaration: `valid` needs txt, and str0 needs
// both, so that order must be kept.
DebugTextCanvas::ObjTxt::ObjTxt(SceneObject* object)
    : obj(object), txt(object->Get<Text>()), valid(txt != nullptr), active0(object->IsActive()), str0(valid ? txt->text : "") {}

void DebugTextCanvas::OnWake() {
    if (dtCanvas) Destroy(dtCanvas.Get());
    dtCanvas = nullptr;
    Destroy(Host());
}

void DebugTextCanvas::OnStart() {
    prevRealTime_ = FrameTime::UnscaledTime();
    setVisible(false);
}

void DebugTextCanvas::OnDestroyed() {
    // An instance that isn't the registered one must leave the shared state alone.
    if (dtCanvas != this) return;
    dic.clear();
    ready = false;
    dtCanvas = nullptr;
}

Text* DebugTextCanvas::getText(std::string_view label, bool activate, float lifetime) {
    const auto found = dic.find(label);
    if (found == dic.end() || !found->second.obj || !found->second.txt) return nullptr;
    const Ref<SceneObject> line = found->second.obj;
    if (activate) {
        line->SetActive(true);
        // The function captures nothing and takes its values as parameters, since those are kept
        // in the routine, while captures would vanish with the temporary function object.
        if (lifetime > 0)
            StartRoutine([](Ref<SceneObject> line, float seconds) -> Routine {
                co_await Seconds(seconds);
                if (line) line->SetActive(false);
            }(line, lifetime));
    }
    return found->second.txt;
}

// The argument is ignored: each call hides the canvas.
void DebugTextCanvas::setVisible(bool) {
    visible = false;
    if (panelObj) panelObj->SetActive(false);
}

void DebugTextCanvas::clear() {
    for (auto& [label, line] : dic) {
        if (line.obj) line.obj->SetActive(line.active0);
        if (line.txt) line.txt->text = line.str0;
    }
    totalDelta_ = delta8_ = totalFrame_ = 0;
    nFrame_ = 0;
}

void DebugTextCanvas::ResetAvarageFps() { totalFrame_ = averageFps_ = totalDelta_ = 0; }

void DebugTextCanvas::OnStep() {
    if (!visible) return;
    Measure();
    ShowLiveTime();
    TakeTap();
}

void DebugTextCanvas::Measure() {
    ++nFrame_;
    const double now = FrameTime::UnscaledTime();
    // When time is nearly stopped, the scaled delta says little about the real frame, so the
    // clock's difference is used.
    delta8_ += FrameTime::Scale() > 0.1f ? FrameTime::Delta() : float(now - prevRealTime_);
    prevRealTime_ = now;
    // Averages groups of eight frames: 0.16 s in all gives 0.02 s, shown as 50 fps. totalFrame_
    // counts groups, so groups of 0.02 and 0.04 s average 2 / 0.06 = 33.3 fps.
    if (nFrame_ % 8 == 0) {
        delta_ = delta8_ / 8;
        delta8_ = 0;
        totalFrame_ += 1;
        totalDelta_ += delta_;
        averageFps_ = totalFrame_ / totalDelta_;
    }
    // delta_ starts at 0.016, so there is no division by zero before the first group is complete.
    if (fpsText) fpsText->text = Format("{0:F1} fps {1}({2}),Avg:{3:F1}", 1 / delta_, nFrame_ % 8, Application::TargetFrameRate(), averageFps_);
}

void DebugTextCanvas::ShowLiveTime() {
    const Live::SequencePlayer* player = Live::MainLoop::instance ? Live::MainLoop::player : nullptr;
    if (!player) return;
    const double time = player->GetCurrentTime();
    // A time below zero is shown as 0.
    if (secText) secText->text = Format("{0:0.0} sec", std::max(time, 0.0));
    const auto chart = player->noteMgr.nobj();
    if (meterText && chart && !chart->ct.empty()) meterText->text = player->GetMeterString(time);
}

void DebugTextCanvas::TakeTap() {
    mouseDown0 = Touches::IsDown(0);
    if (!mouseDown0) return;
    const Vector2 at = Touches::Position();
    mousePosition = {at.x, at.y, 0};
    if (!btnBounds.Contains(at)) return;
    setVisible(false);
    if (Live::DebugStartBtn::dsbtn) Live::DebugStartBtn::dsbtn->Host()->SetActive(false);
}

}  // namespace Ovra

DESCRIBE(Ovra::DebugTextCanvas, FIELDS(panelObj, fpsText, secText, meterText, btnBounds))
