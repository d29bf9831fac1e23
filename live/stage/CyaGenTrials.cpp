// Developers' controls for the audience: colours, empty seats, and a panel with all motions.
#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Pattern.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Toggle.h"
#include "live/core/CanvasManager.h"
#include "live/direction/UtilPelkin.h"
#include "live/stage/AnimWatcher.h"
#include "live/stage/LightColors.h"

namespace Ovra::Live {

namespace {

// The order must match funcNames. Motion n has the toggle Functions + n, so motion 0 belongs to
// "Toggle3".
enum Function { Repeat, Dual, ClearAll, Functions };  // the first toggles; those of the motions follow

}  // namespace

void CyaGen::TestPalette() {
    const auto colors = LightColors::lightColors;
    if (!colors || colors->idleColors.size() < 2) return;
    const std::vector<Color>& all = colors->idleColors;
    // Alternates between the full palette and a single colour. The colour at index 0 is left out
    // of the draw, being the special one that uoRatio controls: of five colours, one of 1 to 4 is
    // taken.
    if (std::exchange(sameCol_, !sameCol_)) return SetPalette(all);
    const Color one = all[size_t(1 + UtilPelkin::RandomInt(int(all.size()) - 1))];
    SetPalette({&one, 1});
}

void CyaGen::TestFillRatio() {
    // Mode 1 sweeps silRatio. Leaving it restores the ratio saved on entry: from 0.7, the first
    // call starts the sweep, the second brings back 0.7, and the third returns to mode 0.
    if (fillRatioTestMode_ == 1) silRatio = orgSilRatio_;
    fillRatioTestMode_ = (fillRatioTestMode_ + 1) % 3;
    if (fillRatioTestMode_ == 1) orgSilRatio_ = silRatio;
    if (fillRatioTestMode_ > 0) testFillRatio_ = 1, fillRatioUp_ = true;
}

void CyaGen::SweepFillRatio() {
    if (fillRatioTestMode_ == 0) return;
    // Clamping makes the ends exactly 0 and 1, so the comparisons below can turn the direction
    // round. A sweep starts at 1 going up, hits the limit at once and then falls, reaching 0 after
    // about 50 frames.
    testFillRatio_ = std::clamp(testFillRatio_ + (fillRatioUp_ ? 0.02f : -0.02f), 0.0f, 1.0f);
    if (testFillRatio_ == 0 || testFillRatio_ == 1) fillRatioUp_ = !fillRatioUp_;
    if (fillRatioTestMode_ == 1) silRatio = testFillRatio_;
}

void CyaGen::showAnim() {
    if (animWatcher_) animWatcher_->show_anim();
}

// ---- motions ----

void CyaGen::TestAnim() {
    if (!ToggleOrg) ToggleOrg = CanvasManager::GetUIObject("ToggleOrg");
    SceneObject* panel = ToggleOrg ? ToggleOrg->Parent() : nullptr;
    if (!panel) return;
    panel->SetActive(!panel->IsActive());
    if (panel->IsActive() && toggles_.empty()) MakeToggles();
}

void CyaGen::MakeToggles() {
    AnimToggles = ToggleOrg->Parent();
    const Vector2 size = ToggleOrg->place.Rect()->Size(), step(float(int(size.x) + 4), float(int(size.y) - 1));
    const Vector3 first = ToggleOrg->place.LocalPosition() + Vector3(0, 130);
    Vector3 at = first;
    toggles_.resize(Functions + ChemicalLightMotion::motion.size());
    for (size_t i = 0; i < toggles_.size(); ++i) {
        const MotionCell* cell = i < Functions ? nullptr : &ChemicalLightMotion::motion[i - Functions];
        // The entry in toggles_ stays null, which keeps the indices in step with the motion table.
        if (cell && cell->mid.empty()) continue;
        if (i == Functions) at.y -= 3;
        SceneObject* object = Clone(ToggleOrg.Get(), ToggleOrg->Parent());
        object->SetName("Toggle" + std::to_string(i));
        object->place.SetLocalPosition(at);
        if (SceneObject* label = object->Find("Label")) label->Get<Text>()->text = cell ? cell->label : funcNames[i];
        const auto toggle = object->Get<Toggle>();
        toggle->SetOn(i == Repeat);
        toggle->onChanged.Add(this, [this, toggle](bool) { toggleChanged(*toggle); });
        toggles_[i] = toggle;
        at.y -= step.y;
        // Starts the next column at the top when a further step down would reach a height of 10 or
        // less.
        if (object->place.Position().y - step.y <= 10) at = {at.x + step.x, first.y, at.z};
    }
    repeat_ = true;
    ToggleOrg->SetActive(false);
    // Until this is set, toggleChanged and RepeatMotions do nothing, so they don't meet a
    // half-filled list.
    toggleReady_ = true;
}

void CyaGen::toggleChanged(Toggle& toggle) {
    static const Pattern number("Toggle(\\d+)");
    const auto found = number.Find(toggle.Host()->Name());
    if (!toggleReady_ || !found) return;
    const int n = Numbers::ParseInt(found->Group(1)).value_or(ClearAll);
    // The name gives the index: "Toggle7" is motion 4. The first two toggles react to being
    // switched on and off, the others only to being switched on.
    if (n == Repeat) repeat_ = toggle.IsOn();
    else if (n == Dual) clearToggles();
    else if (!toggle.IsOn()) return;
    else if (n == ClearAll) clearToggles();
    else PlayMotion(animKickID_ = n - Functions);
}

void CyaGen::clearToggles() {
    animKickID_ = -1;
    // Starts at ClearAll, so Repeat and Dual keep their state while the clear toggle itself goes
    // off again.
    for (size_t i = ClearAll; i < toggles_.size(); ++i)
        if (toggles_[i]) toggles_[i]->SetOn(false);
}

void CyaGen::RepeatMotions() {
    if (!toggleReady_ || !repeat_ || IsPlaying()) return;
    const int count = int(ChemicalLightMotion::motion.size());
    for (int i = 1; i <= count; ++i) {
        // Searches from the motion after the latest one and wraps round: after 74 of 75 comes 0.
        // The latest is tried last, so a motion that is the only one switched on repeats itself.
        const int id = (animKickID_ + i) % count;
        const Ref<Toggle>& toggle = toggles_[size_t(Functions + id)];
        if (toggle && toggle->IsOn()) return PlayMotion(animKickID_ = id);
    }
}

}  // namespace Ovra::Live
