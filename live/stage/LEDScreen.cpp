/*
 * Works through the materials alone: their textures, tilings, offsets and colours. start() looks
 * up the LED material, gives it default settings through SetVJParam() and collects the other
 * moving materials; later calls of SetVJParam() replace those settings. OnStep() waits until
 * start() is done, then moves both kinds. The first cell that the direction sets, vjOffInx_,
 * shifts the other materials' cells as well.
 */
#include "live/stage/LEDScreen.h"

#include <algorithm>

#include "chara/model/GlobalColorCtrl.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Shape.h"
#include "engine/draw/Target.h"
#include "frame/data/SettingUtility.h"
#include "live/core/LiveParams.h"
#include "live/direction/EventScenarioData.h"
#include "live/stage/DofLx.h"
#include "shell/boot/EarlyAdopter.h"

DESCRIBE(Ovra::Live::LEDScreen, FIELDS(alone))

namespace Ovra::Live {

namespace {

const NameId id_MainTex("_MainTex"), id_ScreenSubTex("_SubTex"), id_Row("_Row"), id_Clm("_Clm"), id_Speed("_Speed"), id_AnimMethod("_AnimMethod"),
    id_AnimTex("_AnimTex"), id_LerpTargetColor("_LerpTargetColor"), id_Live("_Live");

enum AnimMethod { Cells, CellsOfOwnSize, ScrollAcross, ScrollAlong };  // numbers above these scroll, too

constexpr float BeforeNext = 0.001f;  // keeps a cell's index below the number of cells

}  // namespace

// Texture coordinates run upward but cells run downward, so the row is counted from the top. With
// 4 rows and 2 columns, cell 3 gives (1 * 0.5, (4 - 1 - 1) * 0.25), which is (0.5, 0.5).
Vector2 LEDScreen::Sheet::OffsetOf(int cell) const {
    const Vector2 scale = Scale();
    return {float(cell % col) * scale.x, float(row - cell / col - 1) * scale.y};
}

void LEDScreen::OnStart() {
    SceneObject* const own[] = {Host()};
    if (alone) start(own);
}

void LEDScreen::start(std::span<SceneObject* const> objs) {
    // Must be set before the loop below, because TakeMaterial() compares with it to leave this
    // material out.
    ledScreenMat_ = GlobalColorCtrl::gcol ? GlobalColorCtrl::gcol->LED_Screen_mat : nullptr;
    if (ledScreenMat_) lastTex_ = Asset<Texture>(ledScreenMat_->MainTexture());  // the stage's own texture, until a song sets another
    VjParam usual;
    usual.use = true;
    SetVJParam(usual, nullptr);
    for (SceneObject* obj : objs)
        if (obj)
            for (Shape* ren : obj->GetAllBelow<Shape>()) TakeMaterial(*ren);
    ready_ = true;
}

void LEDScreen::TakeMaterial(Shape& ren) {
    Material* smat = ren.Materials().size() == 1 ? ren.FirstMaterial() : nullptr;
    if (!smat || smat == ledScreenMat_.Get()) return;
    for (const NameId needed : {id_Row, id_Clm, id_Speed, id_AnimMethod})
        if (!smat->Has(needed)) return;
    const int texture = smat->Has(id_AnimTex) ? smat->Int(id_AnimTex) : 1, method = smat->Int(id_AnimMethod);
    Sheet sheet{smat->Int(id_Row), smat->Int(id_Clm)};
    // With no rows and columns, Move() scrolls sideways. The other methods need at least two
    // cells, or the material is left out.
    if (method == ScrollAcross) sheet = {0, 0};
    else if (sheet.row * sheet.col < 2) return;
    if (texture < 1 || std::ranges::find(matAnims_, smat, [](const MatAnim& anim) { return anim.mat.Get(); }) != matAnims_.end()) return;
    // Here each shape gets a material of its own, so that moving it leaves the shared one as it
    // was.
    if (alone) {
        const std::string name = smat->Name();
        smat = ren.OwnMaterial();
        smat->SetName(name + "(LEDScreen)");
    }
    MatAnim anim{smat, sheet, 0, texture == 1 ? id_MainTex : id_ScreenSubTex, method};
    if (method == Cells) smat->SetTiling(anim.id_Tex, sheet.Scale());
    if (method != ScrollAcross) smat->SetOffset(anim.id_Tex, sheet.OffsetOf(0));
    matAnims_.push_back(anim);
}

// Gives the screen's shader a square from the middle of the cameras' picture. The shader shows the dancer in this square.
void LEDScreen::ShowStage(Texture& picture) {
    // At 1920 by 1080, a is 0.5625, and the square spans 0.21875 to 0.78125 of the width. The
    // caller must have checked ledScreenMat_.
    const float a = float(picture.Height()) / float(picture.Width());
    ledScreenMat_->SetMainTexture(Asset<Texture>(&picture));
    ledScreenMat_->SetOffset(id_MainTex, {0.5f * (1 - a), 0});
    ledScreenMat_->SetTiling(id_MainTex, {a, 1});
}

void LEDScreen::SetVJParam(const VjParam& vj, const Asset<Texture>& tex, float passed) {
    const DofLx* dof = DofLx::getEnabledDofLx();
    const bool isPortrait = LiveSettings::inst && LiveSettings::inst->live.CheckTate();
    const bool isCopied = dof && dof->enablePostEff && !SettingUtility::IsForceDisablePostEffect();  // whether DofLx fills SubRT(1)
    vjRenderTex_ = vj.renderTex && !isPortrait && isCopied;
    // While the stage is shown, the colour and cells of the previous call stay as they are.
    if (!vjRenderTex_) {
        vj_color = vj.color;
        const VjParam usual;
        const VjParam& cells = vj.use ? vj : usual;
        vjSheet_ = {std::max(cells.row, 1), std::max(cells.col, 1)};
        vjOffInx_ = cells.begin;
        vjSpeed_ = cells.speed;
        // Dates the start back, so that a late call joins at the cell now due: with speed 2 and
        // passed 3, the count is already 6 cells beyond begin.
        vjStart_ = EarlyAdopter::time - passed;
        // No cell has this number, so the next MoveScreen() that shows cells writes the offset
        // even if the cell's index hasn't changed.
        vjCell_ = -1;
    }
    if (tex) lastTex_ = tex;
    if (!ledScreenMat_) return;
    if (ledScreenMat_->Has(id_LerpTargetColor)) ledScreenMat_->SetColor(id_LerpTargetColor, vj_color);
    if (ledScreenMat_->Has(id_Live)) ledScreenMat_->SetFloat(id_Live, vjRenderTex_ ? 1 : 0);
    if (vjRenderTex_) {
        if (Target* picture = DofLx::SubRT(1)) ShowStage(*picture);
        return;
    }
    if (lastTex_) ledScreenMat_->SetMainTexture(lastTex_);
    if (lastTex_ || vj.use) ledScreenMat_->SetTiling(id_MainTex, vjSheet_.Scale());
}

// ---- every frame ----

void LEDScreen::MoveScreen(double now) {
    if (!ledScreenMat_) return;
    if (!vjRenderTex_ && vjSheet_.col > 0) {
        // With 4 cells, speed 2 and begin 1, place is 3.4 after 1.2 seconds, so cell 3 is shown.
        // After 2 seconds it is 5, which wraps to about 1.001, cell 1.
        const auto place = float(now - vjStart_) * float(vjSpeed_) + float(vjOffInx_);
        const int cell = int(Maths::Wrap(place, float(vjSheet_.row * vjSheet_.col) - BeforeNext));
        if (std::exchange(vjCell_, cell) != cell) ledScreenMat_->SetOffset(id_MainTex, vjSheet_.OffsetOf(cell));
    }
    ledScreenMat_->SetColor(id_LerpTargetColor, vj_color);
}

void LEDScreen::Move(MatAnim& anim, double now) const {
    Material& mat = *anim.mat;
    const double place = now * mat.Float(id_Speed), cells = anim.sheet.row * anim.sheet.col;
    if (anim.animMethod >= ScrollAcross) {
        // Thanks to floor(), a negative speed works too: a place of -0.25 gives 0.75.
        const auto passed = float(place - std::floor(place));
        return mat.SetOffset(anim.id_Tex, anim.sheet.col < anim.sheet.row ? Vector2(0, passed) : Vector2(passed, 0));
    }
    // The remainder is taken in double, before a long running time could cost the float its
    // fraction. With 8 cells, 10.4 leaves 2.4, to which the first cell is added.
    const int cell = int(Maths::Wrap(float(std::fmod(place, cells)) + float(vjOffInx_), float(cells) - BeforeNext));
    if (std::exchange(anim.cell, cell) != cell) mat.SetOffset(anim.id_Tex, anim.sheet.OffsetOf(cell));
}

void LEDScreen::OnStep() {
    if (!ready_) return;
    MoveScreen(EarlyAdopter::time);
    for (MatAnim& anim : matAnims_)
        if (anim.mat) Move(anim, EarlyAdopter::time);
}

}  // namespace Ovra::Live
