/*
 * Carries out the script rows that choose, show, move and scale the pictures behind the idols. The
 * table ties each command to an actor class, whose onEnter changes one of the groups on the
 * background canvas or the canvas itself. The script's scales are kept in ADV2DBGManager without
 * the factor that fits a group to the screen. SetScale and GroupMove multiply that factor in only
 * when they write to a group, so FitBackgrounds can start again from the stored scales.
 */
#include "story/actors/BackgroundActors.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Layers.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "frame/data/LocalData.h"
#include "story/actors/ADV2DBGManager.h"
#include "story/actors/ADVBGMPlayer.h"
#include "story/actors/ADVLightLogic.h"
#include "story/engine/CommuUtility.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

static const CutRow rows[] = {
    {{"actor_2d_bg"}, AddActor<Set2dBGActor>},
    {{"actor_p2d_bg"}, AddActor<SetPanorama2dBGActor>},
    {{"actor_vp2d_bg"}, AddActor<SetVertiaclPanorama2DActor>},
    {{"actor_job_2dbg"}, AddActor<Job2DBGActor>},
    {{"actor_visible_2dbg"}, AddActor<Visible2DBGActor>},
    {{"actor_visible_p2dbg"}, AddActor<VisiblePanorama2DBGActor>},
    {{"actor_visible_vp2dbg"}, AddActor<VisibleVerticalPanorama2DBGActor>},
    {{"actor_domove_2dbg"}, AddActor<DoMove2DBGActor>},
    {{"actor_domove_p2dbg"}, AddActor<DoMovePanorama2DBGActor>},
    {{"actor_domove_vp2dbg"}, AddActor<DoMoveVerticalPanorama2DBGActor>},
    {{"actor_doscale_2dbg"}, AddActor<DoScale2DBGActor>},
    {{"actor_doscale_p2dbg"}, AddActor<DoScalePanorama2DBGActor>},
    {{"actor_doscale_vp2dbg"}, AddActor<DoScaleVerticalPanorama2DBGActor>},
    {{"actor_distance_2dbg"}, AddActor<Distance2DBGActor>},
    {{"actor_chmode_2dbg"}, AddActor<Chmode2DBGActor>},
    {{"actor_2dbg_layer"}, AddActor<TwoDBGActor>},
};

namespace {

SceneObject* Group(const char* name) { return ADVManager::Instance()->bgCanvas->Host()->Find(name); }

// Sets only the picture and size of the two pieces; where they stand and how they are rotated
// comes from the scene.
void Show(SceneObject& group, const char* main, const char* sub, const ADV2DBG& background) {
    constexpr Vector2 mainSize{1022, 720}, subSize{720, 258};  // "sub" is rotated and stands beside "main"
    const auto paste = [&](const char* part, const Asset<Sprite>& picture, Vector2 size) {
        SceneObject* piece = group.Find(part);
        piece->Get<Image>()->sprite = picture;
        piece->place.Rect()->SetSize(size);
    };
    paste(main, background.Main, mainSize);
    paste(sub, background.Sub, subSize);
}

const ADV2DBG* Loaded(const std::string& id) {
    const ADV2DBG* background = ADV2DBGManager::Find(id);
    if (!background) Log::Warning("The background \"" + id + "\" wasn't loaded");
    return background;
}

// The scale at which a group fills the screen. A picture is a bit less than 1280 wide, since its two pieces overlap.
float Cover(SceneObject& group) {
    // The main piece is 1022 wide and the rotated sub piece adds 258, which makes 1280, less 2 for
    // the overlap.
    constexpr float width = 1278, height = 720;
    const Vector2 screen = group.Parent()->place.Rect()->Size();
    // The larger ratio wins, so the picture runs over the edge on one axis rather than leaving a
    // gap on the other. A parent of 1917 by 720 gives max(1, 1.5, 1) = 1.5. The 1 keeps small
    // screens from shrinking the group.
    return std::max({1.0f, screen.x / width, screen.y / height});
}
void SetScale(SceneObject& group, Vector2 scale) {
    const float cover = Cover(group);
    group.place.SetLocalScale({scale.x * cover, scale.y * cover, 1});
}

}  // namespace

// Starts from the stored scales, not from the groups' present ones, so repeated calls don't pile
// up the cover factor. "PBG" and "VPBG" share one stored scale.
void FitBackgrounds() {
    SetScale(*Group("BG"), ADV2DBGManager::Scale);
    for (const char* two : {"PBG", "VPBG"}) SetScale(*Group(two), ADV2DBGManager::PanoramaScale);
}

// ---- which picture ----

BackgroundActor::BackgroundActor(const Sequences& row, int firstSwitch)
    : ICutActorInterface(row), isBGM_(row.Text(firstSwitch) != "off"), isAmbient_(row.Text(firstSwitch + 1) == "on"),
      isLight_(row.Text(firstSwitch + 2) == "on") {}

// Music plays unless its switch is "off", while light and ambience need an "on". The light comes
// first: if it raises an error, no sound has been started yet.
void BackgroundActor::ApplyAll(const std::string& bgid) const {
    if (isLight_) ADVLightLogic::ApplyLight(bgid);
    const auto play = [&](const char* kind, void (ADVBGMPlayer::*start)(std::string_view, std::string_view)) {
        // For the background "room" the keys are "bgm_cuesheet_room" and "bgm_cue_room". If either
        // has no value, the player isn't called.
        const auto sheet = LocalData::Instance()->GetString(std::string(kind) + "_cuesheet_" + bgid);
        const auto cue = LocalData::Instance()->GetString(std::string(kind) + "_cue_" + bgid);
        if (sheet && cue) (ADVBGMPlayer::Instance().Get()->*start)(*sheet, *cue);
    };
    if (isBGM_) play("bgm", &ADVBGMPlayer::PlayBGM);
    if (isAmbient_) play("amb", &ADVBGMPlayer::PlayAMB);
}

void Set2dBGActor::onEnter() {
    SceneObject* group = Group("BG");
    group->SetActive(true);
    if (const ADV2DBG* background = Loaded(bgid_)) Show(*group, "main", "sub", *background);
    ADV2DBGManager::LastBg2dID = bgid_;
    SetScale(*group, ADV2DBGManager::Scale);
    ApplyAll(bgid_);
}

// The two pictures are looked up separately, so if one isn't loaded, the other still appears.
// Light and sound follow the first.
void TwoBackgrounds::onEnter() {
    SceneObject* group = Group(group_);
    group->SetActive(true);
    if (const ADV2DBG* first = Loaded(bgid1_)) Show(*group, "m1", "s1", *first);
    if (const ADV2DBG* second = Loaded(bgid2_)) Show(*group, "m2", "s2", *second);
    SetScale(*group, ADV2DBGManager::PanoramaScale);
    ApplyAll(bgid1_);
}

// Changes neither the scale nor the light and sound. With nothing loaded it returns before it
// activates the group.
void Job2DBGActor::onEnter() {
    if (ADV2DBGManager::List.empty()) return;
    SceneObject* group = Group("BG");
    group->SetActive(true);
    Show(*group, "main", "sub", ADV2DBGManager::List.front());
}

// ---- groups ----

void GroupVisible::onEnter() {
    // Any text but "on" and "off" leaves the group as it is.
    if (SceneObject* group = Group(group_); group && (visible_ == "on" || visible_ == "off")) group->SetActive(visible_ == "on");
}

void GroupMove::onEnter() {
    SceneObject* group = Group(group_);
    const float seconds = CommuUtility::GetCutTime(*this);
    const EaseType ease = CommuUtility::GetEase(easingType_);
    if (!scales_) {
        tweener_ = Tween::AnchoredPosition(group, end_, seconds, ease);
    } else {
        (group->Name() == "BG" ? ADV2DBGManager::Scale : ADV2DBGManager::PanoramaScale) = end_;
        // The script's scale has been stored by now, without the cover factor; only the tween's
        // goal includes it. A scale of 1.2 on a screen with a cover of 1.5 is stored as 1.2 and
        // tweened to 1.8.
        const float cover = Cover(*group);
        tweener_ = Tween::Scale(group, {end_.x * cover, end_.y * cover, 1}, seconds, ease);
    }
    if (to - from_cut <= 1) tweener_.Complete();  // at once, so that it changes in the same frame as the camera
}

// ---- the canvas ----

void Distance2DBGActor::onEnter() { ADVManager::Instance()->bgCanvas->SetPlaneDistance(distance_); }

void Chmode2DBGActor::onEnter() {
    // Checked before the canvas is touched, since the choice below would take any unknown text for
    // "camera".
    if (mode_ != "world" && mode_ != "camera") throw std::invalid_argument("not found mode:" + mode_);
    ADVManager::Instance()->bgCanvas->SetMode(mode_ == "world" ? CanvasMode::World : CanvasMode::Camera);
}

void TwoDBGActor::onEnter() {
    // The images sit on pieces below the group, so the layer has to reach the children as well. An
    // unknown layer changes nothing.
    if (Layers::Find(layerName_) != Layers::None) Layers::Set(*Group("BG"), layerName_, Layers::Reach::WithChildren);
    else Log::Warning("There is no render layer \"" + layerName_ + "\"");
}

}  // namespace Ovra
