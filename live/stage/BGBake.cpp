/*
 * Switches the hall, its alternative backgrounds and the fog, and connects the buttons of the
 * debug panel to these and to CyaGen. OnWake registers the hall and collects the panel's buttons
 * by name; OnStart binds the clicks. The toggles then write their state back to the buttons
 * through setBtnOnOff and setBtnText.
 */
#include "live/stage/BGBake.h"

#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Fog.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "live/core/CanvasManager.h"
#include "live/stage/CyaGen.h"

DESCRIBE(Ovra::Live::BGBake, FIELDS(bgs))

namespace Ovra::Live {

void BGBake::OnWake() {
    bgbake = this;
    Zaseki = Host()->Find("Zaseki");
    wallMask_ = Scenes::FindObject("/SpriteTop/Wall_Mask");
    bgEf_ = Scenes::FindObject("/SpriteTop/BG_EF");
    SceneObject* panel = CanvasManager::GetPanel("CLightDebugPanel", false);
    // Without the panel buttons_ stays empty, and setBtnText then does nothing.
    if (!panel) return;
    for (SceneObject* child : panel->Children()) {
        const auto button = child->Get<Button>();
        const auto image = child->Get<Image>();
        SceneObject* label = child->Find("Text");
        // A button is taken only if it has all three parts, so setBtnText can use them without a
        // check.
        if (Text* text = button && image && label ? label->Get<Text>() : nullptr) buttons_[child->Name()] = {button, image, text};
    }
}

void BGBake::OnStart() {
    const auto bind = [](std::string_view button, std::function<void()> call) { CanvasManager::AddListener2Button(button, std::move(call), true); };
    bind("BGCanvasButton", [this] { on_BGCanvas(); });
    bind("FogButton", [this] { SetFog(); });
    bind("QuiverButton", [this] { TestQuiver(); });
    // These handlers keep the CyaGen that is present now, whereas TestQuiver looks it up at each
    // click.
    const Ref<CyaGen> audience = CyaGen::cyagen;
    bind("PaletteButton", [audience] { audience->TestPalette(); });
    bind("FillRatioButton", [audience] { audience->TestFillRatio(); });
    bind("ShowAnimButton", [audience] { audience->showAnim(); });
    bind("AnimButton", [audience] { audience->TestAnim(); });
}

void BGBake::OnDestroyed() {
    // If another hall has registered itself in the meantime, its entry is kept.
    if (bgbake == this) bgbake = nullptr;
    FrameTime::SetScale(1);
}

void BGBake::on_BGCanvas() {
    // Read before the loop, because the loop switches this very object first. If the hall was
    // active, it goes off together with mask and effect, and `bgs` come on.
    const bool wasActive = Host()->IsActive();
    for (SceneObject* object : {Host(), wallMask_.Get(), bgEf_.Get()})
        if (object) object->SetActive(!wasActive);
    for (const Ref<SceneObject>& object : bgs)
        if (object) object->SetActive(wasActive);
}

void BGBake::on_BGBake() { Host()->SetActive(!Host()->IsActive()); }

void BGBake::SetFog() {
    fogOn_ = !fogOn_;
    Fog::SetOn(fogOn_);
    setBtnOnOff("FogButton", "Fog", fogOn_);
}

void BGBake::TestQuiver() {
    if (!CyaGen::cyagen) return;
    CyaGen::cyagen->quiverOn = !CyaGen::cyagen->quiverOn;
    setBtnOnOff("QuiverButton", "ゆらぎ", CyaGen::cyagen->quiverOn);
}

// Writes the present states to the buttons without switching anything.
void BGBake::TestInit() {
    setBtnOnOff("FogButton", "Fog", fogOn_);
    setBtnOnOff("QuiverButton", "ゆらぎ", CyaGen::cyagen && CyaGen::cyagen->quiverOn);
}

void BGBake::setBtnOnOff(std::string_view btnName, std::string_view str, bool flag) {
    // "Fog" and true give "Fog" with "now ON" on a second line.
    setBtnText(btnName, std::string(str) + "\nnow " + (flag ? "ON" : "off"), flag);
}

void BGBake::setBtnText(std::string_view btnName, std::string str, bool flag) {
    const auto found = buttons_.find(std::string(btnName));
    if (found == buttons_.end()) return;
    found->second.txt->text = std::move(str);
    found->second.img->color = flag ? colBtnOn : colBtnOff;
}

}  // namespace Ovra::Live
