/*
 * Builds a list of buttons, one for each effect and direction, and plays the effect of the button
 * clicked. Play creates the effect on a layer that it switches on just for that time, and sets the
 * two flags that ShownEffect reads when it runs.
 */
#include "debug/EffectTrial.h"

#include "assets/FlipstageEffectUtility.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {

// Plays an effect as screens do: its beginning, a pause, and its end. A wipe is played whole, in the other direction if isReversed is set.
class ShownEffect : public FlipstageEffectBase {
public:
    bool isWipe = false, isReversed = false;

protected:
    Routine OnRun() override {
        const auto main = GetChild("main");
        if (!main) co_return;
        main->Play(isReversed ? "start2" : "start1");
        co_await main->WaitAnimation();
        // A wipe is a single animation, so it ends here; other effects go on to their closing one.
        if (isWipe) co_return;
        co_await Seconds(0.6f);
        main->Play("start2");
        co_await main->WaitAnimation();
    }
};

constexpr const char* Controls[] = {"scene_change1",  "scene_change2", "adv_com_perfect", "adv_com_good",
                                    "adv_com_normal", "adv_com_bad",   "adv_right",       "adv_wrong"};

}  // namespace

Routine EffectTrial::OnInitialize() {
    // The click handler copies the name, because the reference is no longer valid when the click
    // comes.
    const auto add = [this](const std::string& control, bool isReversed) {
        const auto gui = Vyxo::GetGUI(Clone(row.Get(), rows.Get()));
        gui.SetActive(true);
        gui.GO->SetName(control + (isReversed ? " back" : ""));
        gui.GetGUI("Text").SetText(gui.GO->Name());
        gui.VyxoButton->SetOnClickEvent([this, control, isReversed] { StartRoutine(Play(control, isReversed)); });
    };
    for (const char* control : Controls) {
        add(control, false);
        // Wipes get a second row for the way back, so eight controls make ten rows.
        if (std::string_view(control).starts_with("scene")) add(control, true);
    }
    co_return;
}

Routine EffectTrial::Play(std::string control, bool isReversed) {
    using namespace FlipstageEffectUtility;
    SetLayerActive(OverPopup, true);
    const auto effect = CreateEffect<ShownEffect>(GetRootControl(control + "/root_Control"), OverPopup, true);
    if (effect) {
        effect->isWipe = control.starts_with("scene");
        effect->isReversed = isReversed;
        co_await effect->Run();
    }
    // Reached even if no effect could be created, so the layer doesn't stay on.
    SetLayerActive(OverPopup, false);
}

}  // namespace Ovra

DESCRIBE(Ovra::EffectTrial, FIELDS(row, rows))
