/*
 * Shows a live with still pictures of the stage and the idols instead of moving models.
 * InitializeOne queues the bundles; once they are downloaded, InitializeTwo builds the stage from
 * them and has it drawn into two pictures, one lit and one dimmed. Prepare then starts the
 * fade-in, OnUpdate moves the fade on, and scenario events and appeal requests switch effects and
 * light. The objects in stageParts_ are hidden while a finished picture stands in for them. The
 * fader serves both to dim that picture and to fade the stage, so DrawPictures has to restore it.
 */
#include "live/direction/VisualManager2d.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "assets/AssetBundleManager.h"
#include "catalog/IdolUtility.h"
#include "catalog/SongUtility.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/AspectFitter.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Picture.h"
#include "frame/data/PerformanceController.h"
#include "live/core/AssetBundleLoader.h"
#include "live/core/LiveParams.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/SceneTervel.h"
#include "live/core/SequencePlayer.h"
#include "live/hud/RotatedCanvasFitter.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

namespace {

using AssetBundles::AssetBundleTag;
using AssetBundles::CachePriority;

constexpr const char *StageBundle = "stage2d", *StageBlueprint = "Stage2d", *PlainBackground = "bg2d_t0012", *PictureEnding = ".png";
// From fully covered to clear takes 1 / 0.1 = 10 seconds; covering the stage again takes about
// 3.3.
constexpr float FadeInSpeed = 0.1f, FadeOutSpeed = 0.3f;  // per second
constexpr float DarkestStage = 0.4f;
// Fills the stage from the middle: place 0 stands in the centre column 2, place 1 to its left,
// place 2 to its right, and places 3 and 4 at the edges.
constexpr int Columns = 5, ColumnOf[Columns] = {2, 1, 3, 0, 4};  // the column of each place, counted from the left
constexpr const char* UsualCostume = "ex001";

// A bundle that failed to load gives an empty list, so callers end up with null sprites and need
// no error path of their own.
VisualManager2d::Sprites SpritesOf(const AssetBundleDownloader& downloader, const std::string& bundle, const std::string& picture) {
    const auto* loaded = downloader.Result[bundle];
    return loaded && loaded->Asset ? loaded->Asset->GetParts<Sprite>(picture) : VisualManager2d::Sprites();
}

Asset<Sprite> EndingIn(const VisualManager2d::Sprites& sprites, std::string_view ending) {
    const auto found = std::ranges::find_if(sprites, [&](const Asset<Sprite>& sprite) { return sprite->Name().ends_with(ending); });
    return found == sprites.end() ? nullptr : *found;
}

}  // namespace

// ---- loading ----

std::string VisualManager2d::PictureOf(int place) const {
    const Connection::IdolStatus* idol = IdolUtility::GetStatus(param_->idolIds[size_t(place)]);
    const std::string code = idol ? idol->resource_id : std::string();
    // The number is padded to three digits: costume "ex", number 2 and code "abc" give
    // "chara2d_ex002_abc". An unknown idol leaves the code empty.
    const std::string name = Format("chara2d_{0}{1:D3}_{2}", param_->costumeName[size_t(place)], param_->costumeNumber[size_t(place)], code);
    // Some costumes have no picture.
    const bool isDrawn = AssetBundles::AssetBundleManager::HasAssetBundleName(name + std::string(Bundle::Extension));
    // Falls back to the usual costume of the same idol, here "chara2d_ex001_abc". Whether that
    // bundle exists isn't checked.
    return isDrawn ? name : std::string("chara2d_") + UsualCostume + "_" + code;
}

Routine VisualManager2d::InitializeOne(SceneBehaviour&, LiveSceneParameterData& settings, AssetBundleDownloader& downloader) {
    instance = this;
    param_ = Asset<LiveSceneParameterData>(&settings);
    AssetBundleLoader& loader = AssetBundleLoader::inst();
    loader.isLoadJsonOnly = true;
    co_await loader.MakeLoadList(LiveSettings::inst->live);
    // The request can set err as well, so the test after it catches a failure of either step.
    if (!loader.err) loader.AssetBundleRequest(downloader);
    if (loader.err) co_return void(err_ = LoadError::ConnectionTimeOut);

    const auto add = [&](const std::string& name, CachePriority priority) { downloader.AddFile({name}, true, priority, AssetBundleTag::Live2D); };
    // InitializeTwo can't go on without this bundle and reports an error. For the other bundles, a
    // failed download just leaves pictures empty.
    add(StageBundle, CachePriority::High);
    if (!HasIdols()) {
        stageBaseName_ = PlainBackground;
        // The ending is added for the download but not stored in stageBaseName_, because
        // InitializeTwo needs the name both with it, for the bundle, and without it, for the
        // picture.
        co_return add(stageBaseName_ + PictureEnding, CachePriority::Low);
    }
    const Connection::SongStatus* song = SongUtility::GetStatus(param_->songId);
    // Stage 7 gives "stage2d_stage007_l" in portrait and "stage2d_stage007_w" otherwise. An
    // unknown song uses stage 1.
    stageBaseName_ = Format("stage2d_stage{0:D3}_{1}", song ? song->stage_id : 1, IsPortrait() ? "l" : "w");
    add(stageBaseName_, CachePriority::Low);
    // Portrait shows place 0 alone. Empty places, with id 0, leave no gap in idolAbNames_, so an
    // index in that list can be lower than the idol's place.
    for (int place = 0; place < (IsPortrait() ? 1 : Columns); ++place)
        if (param_->idolIds[size_t(place)] != 0) add(idolAbNames_.emplace_back(PictureOf(place)), CachePriority::Low);
}

// Must run after the download that InitializeOne prepared, because it reads the results from the
// same downloader.
Routine VisualManager2d::InitializeTwo(SceneBehaviour&, AssetBundleDownloader& downloader) {
    AssetBundleLoader::inst().Load(downloader);
    const auto* stage = downloader.Result[StageBundle];
    const Asset<SceneObject> blueprint = stage && stage->Asset ? stage->Asset->Get<SceneObject>(StageBlueprint) : nullptr;
    // One test covers a missing bundle, an empty one and one without the blueprint. It comes
    // before anything is built, so root_ and the members found through it stay unset.
    if (!blueprint) co_return void(err_ = LoadError::ConnectionTimeOut);

    root_ = &UtilTervel::InstantiateBlueprint(*blueprint, nullptr, StageBlueprint);
    stageCamera_ = root_->Find("StageCamera")->Get<Camera>();
    auto& panel = *root_->Find("StageCamera/Canvas/RotatePanel")->Get<RotatedCanvasFitter>();
    panel.rotateMode = IsPortrait() ? RotatedCanvasFitter::RotateMode::Rotate90 : RotatedCanvasFitter::RotateMode::None;
    // Applies the rotation at once, before the idols are placed inside this panel.
    panel.UpdateRect();
    bgPanel_ = root_->Find("StageCamera/Canvas/BG");
    ShowBackground(SpritesOf(downloader, HasIdols() ? stageBaseName_ : stageBaseName_ + PictureEnding, stageBaseName_));
    if (HasIdols()) ShowIdols(downloader);

    faderPanel_ = root_->Find("StageCamera/Canvas/Fader")->Get<Image>();
    // With idols the stage starts fully covered, and the fade-in uncovers it. The plain background
    // is visible from the start.
    SetFade(HasIdols() ? 1 : 0);
    panel.Host()->Find("ParticleFor2d")->SetActive(false);
    // The effect camera is optional. Without it the effect objects stay null, and the appeal
    // methods leave effects and light alone.
    effectCameraObj_ = Scenes::FindObject("EffectCamera");
    if (effectCameraObj_) {
        effApLoopObj_ = effectCameraObj_->Find("EffectCanvas/eff_AP_loop");
        effApEndObj_ = effectCameraObj_->Find("EffectCanvas/eff_AP_end");
        for (const Ref<SceneObject>& object : {effectCameraObj_, effApLoopObj_, effApEndObj_})
            if (object) object->SetActive(false);
        // With still pictures, a spotlight on the middle idol replaces the lights at the edges.
        if (SceneObject* edges = effectCameraObj_->Find("EffectCanvas/eff_AP_loop/Edges")) edges->SetActive(false);
        if (SceneObject* spot = effectCameraObj_->Find("EffectCanvas/eff_AP_loop/Spot")) spot->SetActive(true);
    }
    // Comes after the background, the idols and the fader are set up, since the pictures are drawn
    // from them.
    co_await Prerender();
    if (const auto performance = PerformanceController::Instance()) performance->SetupLive2DLightweightLevel();
}

void VisualManager2d::ShowBackground(const Sprites& sprites) {
    for (const char* part : {"0", "1"}) {
        SceneObject* object = bgPanel_->Find(std::string("Part") + part);
        // "Part0" gets the sprite whose name ends in "_0", "Part1" the one ending in "_1". If
        // there is none, the sprite is null.
        object->Get<Image>()->sprite = EndingIn(sprites, std::string("_") + part);
        stageParts_.emplace_back(object);
    }
}

void VisualManager2d::ShowIdols(const AssetBundleDownloader& downloader) {
    SceneObject& panel = *root_->Find("StageCamera/Canvas/RotatePanel");
    for (size_t i = 0; i < idolAbNames_.size(); ++i) {
        SceneObject& holder = IsPortrait() ? AddUprightHolder(panel) : AddColumn(panel, int(i));
        AddParts(holder, idolAbNames_[i], SpritesOf(downloader, idolAbNames_[i], idolAbNames_[i]));
    }
    if (!IsPortrait()) AddLines(panel, int(idolAbNames_.size()) - 1);
}

// In portrait there is one picture, as wide as the portrait screen.
SceneObject& VisualManager2d::AddUprightHolder(SceneObject& panel) {
    SceneObject& holder = UtilTervel::CreateSceneObject("Idol", panel, {0, 0}, {1, 1});
    const auto place = [&rect = *holder.place.Rect()] {
        // In portrait the panel is turned by 90 degrees, so the screen's height is the panel's
        // width and the screen's width its height. `height` is the picture's height as a share of
        // the panel's.
        const float scale = Screen::Height() / idolImageWidth, width = Screen::Width(), height = idolImageHeight * scale / width;
        constexpr float Needed = 1281, Above = 80;  // heights in the picture; Above: its top, which may be cut off; Needed: the rest
        const bool reachesBeyond = Needed * scale > width;
        // With scale 1 and a screen width of 1200, the needed 1281 don't fit: the top goes to 1 +
        // 80 / 1200, about 1.067, which cuts off the upper 80 and lets the rest run out at the
        // bottom. With a width of 1300 they fit, and the picture stands on the lower edge.
        const float top = reachesBeyond ? 1 + Above * scale / width : height;
        rect.SetAnchors({0, reachesBeyond ? top - height : 0}, {1, top});
        rect.SetPivot({0.5f, reachesBeyond ? 0.0f : 1.0f});
    };
    place();
    // The anchors depend on the screen size and are computed again when it changes. `place` holds
    // a reference to the holder's rectangle, so it must not be called after the holder is gone.
    Screen::Changed().Add(&holder, place);
    UtilTervel::SetAspectRatio(holder, RectAspect::WidthSetsHeight, idolImageWidth / idolImageHeight);
    stageParts_.emplace_back(&holder);
    return holder;
}

SceneObject& VisualManager2d::AddColumn(SceneObject& panel, int place) {
    const auto column = float(ColumnOf[place]);
    const std::string number = std::to_string(place);
    // Each column takes a fifth of the width: place 0, in column 2, spans 0.4 to 0.6, and place 3,
    // in column 0, spans 0 to 0.2. The mask cuts off what sticks out of the column.
    SceneObject& mask = UtilTervel::CreateSceneObject("IdolMask" + number, panel, {column / Columns, 0}, {(column + 1) / Columns, 1});
    UtilTervel::SetRectMask(mask);
    // The holder and its parts lie below the mask, so switching the mask hides and shows them all.
    stageParts_.emplace_back(&mask);
    SceneObject& holder = UtilTervel::CreateSceneObject("Idol" + number, mask, {0, 0}, {1, 1});
    // Centred horizontally, so that a width derived from the height spreads evenly to both sides.
    holder.place.Rect()->SetPivot({0.5f, 0});
    UtilTervel::SetAspectRatio(holder, RectAspect::HeightSetsWidth, idolImageWidth / idolImageHeight);
    return holder;
}

void VisualManager2d::AddLines(SceneObject& panel, int count) {
    const Asset<Sprite> line = SpritePool(*root_->Find("SpritePool")).Get("Line");
    for (int i = 0; i < count; ++i) {
        // With five idols, the lines stand at 0.2, 0.4, 0.6 and 0.8, the borders between the
        // columns.
        const Vector2 middle(float(i + 1) / Columns, 0.5f);
        Image& image = UtilTervel::CreateImage("Line" + std::to_string(i), panel, middle, middle, line);
        image.Place().Rect()->SetSizeDelta({28, 390});
        image.takesTouches = false;
        stageParts_.emplace_back(image.Host());
    }
}

void VisualManager2d::AddParts(SceneObject& holder, const std::string& name, const Sprites& sprites) {
    // The idol's picture comes in four pieces: one over the full width above the lowest 339 units,
    // and three side by side below it, two of them 300 wide and the last taking the rest. As
    // shares of the whole, they fit a holder of any size.
    constexpr float lower = 339 / idolImageHeight, wide = 300 / idolImageWidth;
    constexpr Rect places[] = {{0, lower, 1, 1 - lower}, {0, 0, wide, lower}, {wide, 0, wide, lower}, {2 * wide, 0, 1 - 2 * wide, lower}};
    for (size_t i = 0; i < std::size(places); ++i) {
        const std::string number = std::to_string(i);
        const auto found = std::ranges::find_if(sprites, [&](const Asset<Sprite>& sprite) { return sprite->Name() == name + "_" + number; });
        Image& part = UtilTervel::CreateImage("Part" + number, holder, places[i].Min(), places[i].Max(), found == sprites.end() ? nullptr : *found);
        part.takesTouches = false;
        // A part without a sprite is disabled. If the whole bundle is missing, this applies to all
        // four.
        part.SetEnabled(part.sprite != nullptr);
    }
}

Routine VisualManager2d::Prerender() {
    co_await EndOfFrame();  // all parts have started by then
    // Lies below bgPanel_, which isn't in stageParts_ itself, so the picture stays visible when
    // the parts are switched off.
    prerender_ = UtilTervel::CreateSceneObject("PrerenderImage", *bgPanel_, {0, 0}, {1, 1}).Add<Picture>();
    prerender_->takesTouches = false;
    prerender_->Host()->SetActive(false);
    DrawPictures();
    Screen::Changed().Add(prerender_, [this] { DrawPictures(); });
    // The camera rests until Prepare switches it on again.
    stageCamera_->SetEnabled(false);
}

// Draws two pictures of the whole stage: in full light, and dimmed as the player has set it. If there is no memory for them, the
// parts are drawn each frame.
void VisualManager2d::DrawPictures() {
    const auto makeTarget = [] {
        const Asset<Target> target = Target::Make("Prerender2d", {.width = int(Screen::Width()), .height = int(Screen::Height())});
        target->SetDensity(Screen::PixelsPerUnit());
        return target;
    };
    const Asset<Target> lit = makeTarget(), dimmed = makeTarget();
    // The members change only once both targets exist. If one fails, the former pictures stay in
    // use, or the parts stay visible if there were none.
    if (!lit->Create() || !dimmed->Create()) return;
    litStage_ = lit;
    dimmedStage_ = dimmed;
    const auto showParts = [this](bool on) {
        for (const Ref<SceneObject>& part : stageParts_) part->SetActive(on);
        prerender_->Host()->SetActive(!on);
    };
    // Needed when the screen changes later: the parts are hidden by then, and the old picture
    // would be drawn in their place.
    showParts(true);
    const Color32 blend = param_->bg2dBlendColor;
    // The fader lies over the stage and darkens it by its alpha: a brightness of 0.7 gives 0.3. A
    // brightness of 0.1 is raised to 0.4, so the alpha never exceeds 0.6.
    const Color dim{blend.r / 255.0f, blend.g / 255.0f, blend.b / 255.0f, 1 - std::clamp(param_->bg2dBright, DarkestStage, 1.0f)};
    const Color before = std::exchange(faderPanel_->color, dim);
    // Prepare sets the camera to clear nothing, but a new target has to be cleared before it is
    // drawn into.
    const CameraClear clear = std::exchange(stageCamera_->clear, CameraClear::Color);
    for (const Asset<Target>& picture : {litStage_, dimmedStage_}) {
        // Off for the lit picture, on for the dimmed one.
        faderPanel_->Host()->SetActive(picture == dimmedStage_);
        stageCamera_->SetTarget(picture);
        stageCamera_->Render();
    }
    stageCamera_->SetTarget(nullptr);
    stageCamera_->clear = clear;
    faderPanel_->color = before;
    // The loop has changed whether the fader is active, so restoring its colour alone isn't
    // enough; SetFade derives both from fade_.
    SetFade(fade_);
    showParts(false);
    // The image may still point to the former targets, so it has to be given the new ones.
    ShowLight();
}

void VisualManager2d::ShowLight() {
    // Full light belongs to a running appeal; at other times the dimmed picture is shown.
    if (prerender_) prerender_->texture = onAppeal_ ? litStage_ : dimmedStage_;
}

void VisualManager2d::Prepare() {
    // Without idols fade_ is already 0, and the first OnUpdate ends this mode.
    fadeMode_ = FadeMode::FadeIn;
    stageCamera_->SetEnabled(true);
    stageCamera_->clear = CameraClear::Nothing;
}

// ---- playing ----

void VisualManager2d::SetFade(float value) {
    fade_ = std::clamp(value, 0.0f, 1.0f);
    faderPanel_->color.a = fade_;
    // A fully transparent fader is switched off instead of being drawn for nothing.
    faderPanel_->Host()->SetActive(fade_ > 0);
}

void VisualManager2d::OnUpdate(double) {
    if (fadeMode_ == FadeMode::None) return;
    const bool isOut = fadeMode_ == FadeMode::FadeOut;
    SetFade(fade_ + FrameTime::Delta() * (isOut ? FadeOutSpeed : -FadeInSpeed));
    // The exact comparison works because SetFade clamps to precisely 0 or 1. A step of 0.1 seconds
    // adds 0.03 when fading out and takes away 0.01 when fading in.
    if (fade_ == (isOut ? 1 : 0)) fadeMode_ = FadeMode::None;
}

void VisualManager2d::OnScenarioEvent(const EventScenarioData& ev) {
    switch (ev.type) {
        case EventScenarioData::FINE_START:
            if (HasIdols()) fadeMode_ = FadeMode::FadeOut;
            break;
        case EventScenarioData::APPEAL_POSE:
            // Ignored outside an appeal, for instance when Seek has already ended it.
            if (!onAppeal_ || !effApEndObj_) break;
            effApLoopObj_->SetActive(false);
            effApEndObj_->SetActive(true);
            UtilTervel::StartChildParticles(*effApEndObj_);
            break;
        case EventScenarioData::APPEAL_END: return EndAppeal();
        default: break;
    }
}

void VisualManager2d::EndAppeal() {
    // Clears the flag and tests its former value in one step, so a second call, from the event
    // after Seek or the other way round, does nothing.
    if (!std::exchange(onAppeal_, false) || !effApEndObj_) return;
    effApEndObj_->SetActive(false);
    effectCameraObj_->SetActive(false);
    // onAppeal_ is false by now, so this brings back the dimmed picture.
    ShowLight();
}

bool VisualManager2d::RequestSpecialAppeal(SpecialAppealType) {
    // A request during a running appeal doesn't restart the effect. The answer is true in each
    // case, even without effect objects.
    if (std::exchange(onAppeal_, true) || !effApLoopObj_) return true;
    ShowLight();
    // The loop effect lies below this object and can't be seen while it is inactive.
    effectCameraObj_->SetActive(true);
    effApLoopObj_->SetActive(true);
    UtilTervel::StartChildParticles(*effApLoopObj_);
    return true;
}

// Catches up with the player, whose time may have moved on in the meantime.
void VisualManager2d::Resume() { Seek(MainLoop::player->GetCurrentHighPrecisionTime(), MainLoop::player->scenarioMgr); }

// Moves the fade-in forward to `sec`, ends the appeal if it is over by then, and sets who sings.
void VisualManager2d::Seek(double sec, ScenarioMgr& scenarioMgr) {
    // Second 4 gives 1 - 0.4 = 0.6. The minimum keeps a stage that is already brighter from
    // darkening again. From second 10 on the value is 0 or less, which SetFade clamps to 0.
    if (fadeMode_ == FadeMode::FadeIn) SetFade(std::min(fade_, 1 - float(sec) * FadeInSpeed));
    if (scenarioMgr.IsAppealOverAt(sec)) EndAppeal();
    const EventScenarioData* last = nullptr;
    // Relies on the events being sorted by time, because the first later one ends the search.
    // Appeal events are skipped before that test and so can't end it. Just the last song switch
    // counts, as it replaces the earlier ones.
    for (const ScenarioEvent& ev : scenarioMgr.Events()) {
        if (ev->appeal) continue;
        if (ev->absTime > sec) break;
        if (ev->type == EventScenarioData::SONG_SWITCH) last = ev.get();
    }
    // Nothing is sent if no switch has happened by then or if there is no sound director.
    if (last && LiveSoundDirector::instance) LiveSoundDirector::instance->OnScenarioEvent(*last);
}

void VisualManager2d::OnDestroy() {
    // InitializeOne set this pointer; clearing it keeps other code from reaching a destroyed
    // object.
    instance = nullptr;
    AssetBundleLoader::DisposeAll();
}

}  // namespace Ovra::Live
