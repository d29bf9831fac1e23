/*
 * Builds a short chart in code and plays it in a loop without input. Each step advances a clock,
 * makes pieces for the notes that NoteMgr reports, and keeps them in shown_ until their time is
 * over, when they get their hit effects and go. The setup in OnStart depends on its order: the
 * targets give the positions for the lanes, the field draws along the lanes, and the timing lines
 * need the field.
 */
#include "debug/NoteTrial.h"

#include "engine/core/FrameTime.h"
#include "live/hud/SpritePool.h"
#include "session/LiveSceneParameter.h"

DESCRIBE(Ovra::Live::NoteTrial, FIELDS(lane, isPortrait, noteDesign, appearMode, opaqueNotes, speed))

namespace Ovra::Live {

namespace {

// Two beats a second, so a beat is 480 ticks. The tempo of 120 given to the chart in OnStart must
// agree with this.
constexpr int TicksPerSecond = 960;  // at 120 beats a minute
constexpr double Length = 14;
constexpr float StartY = 380;

// Track of the leftmost place for a lane count: 4 lanes use tracks 9 to 12, 6 lanes 25 to 30.
// Other counts start at 1.
int FirstTrack(int lane) { return lane == 2 ? 1 : lane == 4 ? 9 : lane == 6 ? 25 : 1; }

}  // namespace

// Takes times in seconds and stores ticks: a length of 0.75 becomes 720. Places count from 0, so
// one at lane or above is off the row and adds nothing.
void NoteTrial::Add(double time, int at, int type, double length, int endType, std::vector<PolyPoint> poly) {
    if (at >= lane) return;
    EventNoteData& note =
        chart_->evts.emplace_back(FirstTrack(lane) + at, type, int(length * TicksPerSecond), float(at), float(at), 1.0f, std::move(poly), endType);
    note.tick = int64_t(time * TicksPerSecond);
}

void NoteTrial::ListNotes() {
    using enum EventNoteData::Type;
    using Note = EventNoteData;
    const auto tick = [](double seconds) { return int(seconds * TicksPerSecond); };
    const int last = lane - 1;
    for (int i = 0; i < lane; ++i) Add(1 + i * 0.25, i, SMALL);
    Add(2.5, 0, SMALL), Add(2.5, last, SMALL);
    Add(3, 0, LARGE), Add(3, last, LARGE);
    Add(3.5, 0, FLICK_LEFT), Add(3.75, lane / 2, FLICK_UP), Add(4, last, FLICK_RIGHT);
    Add(4.5, 0, HOLD, 1), Add(4.75, last, LARGE_HOLD, 0.75, Note::END_FLICK_UP);
    // Each point is a tick counted from the start of the hold, and a lane. This one reaches the
    // last lane after 480 ticks, stays there until 960, passes between the first two lanes (0.5)
    // and ends at 1920, which equals its length of 2 s.
    Add(6, 0, VARIABLE_HOLD, 2, Note::END_FLICK_RIGHT,
        {{0, 0}, {tick(0.5), float(last)}, {tick(1), float(last)}, {tick(1.5), 0.5f}, {tick(2), float(last)}});
    Add(8.5, 0, VARIABLE_HOLD, 1, Note::END_NORMAL, {{0, 0}, {tick(0.33), 0.5f}, {tick(0.66), 0}, {tick(1), 0.5f}});
    Add(8.75, last, HOLD, 0.75, Note::END_FLICK_LEFT);
    Add(11, 0, SPECIAL);
    // With 4 lanes the places run 0, 3, 2, 1 and repeat. The last note comes at 12.875 s, which
    // leaves over a second before Length for shown_ to empty.
    for (int i = 0; i < 8; ++i) Add(12 + i * 0.125, i * 3 % lane, i % 2 ? SMALL : FLICK_UP);
}

void NoteTrial::OnStart() {
    SceneObject& screen = *Host();
    const SpritePool sprites(*screen.Find("Sprites"));
    targets_.Initialize(*screen.Find("Target"), sprites, {.lane = lane, .isPortrait = isPortrait, .noteDesign = noteDesign, .expandTarget6 = true});
    targets_.Animate(TargetPanel::AnimationType::FadeIn);

    lanes_.maxLane = lane;
    std::vector<LaneGeometry::LanePoints> points;
    // A lane begins at half the x of its target, so a target at 400 has its start at 200 and the
    // lanes spread out toward the targets.
    for (const Vector2 target : targets_.GetTargetPosition()) points.push_back({{target.x / 2, StartY, 1}, target});
    lanes_.SetPosInfo(points, targets_.ExpandW(), false);
    field_ = MakeNoteField({.noteLayer = *screen.Find("Notes"),
                            .effectLayer = *screen.Find("Effects"),
                            .sprites = *screen.Find("Sprites"),
                            .lanes = lanes_,
                            .noteDesign = noteDesign,
                            .visualMode = VisualMode::Normal3D,
                            .appearMode = appearMode,
                            .opaqueNotes = opaqueNotes});
    lines_.emplace(*field_);

    chart_ = MakeAsset<NoteScrObj>();
    chart_->ct.emplace_back(120, 4, 4);
    chart_->scoreSpeed.fill(1);
    chart_->judgeRange.fill(10);
    ListNotes();
    auto param = MakeAsset<LiveSceneParameterData>();
    param->rhythmGameData.lane = lane;
    notes_.SetNoteObj(chart_, *param);
    notes_.SetSpeedMultipleAndDelay(1, 0);
}

void NoteTrial::Restart() {
    time_ = 0;
    notes_.Reset();
}

void NoteTrial::OnStep() {
    time_ += FrameTime::Delta() * speed;
    if (time_ > Length) Restart();
    notes_.OnUpdate(time_, [this](const EventNoteData& note) {
        // The index comes from the note's address, so the callback must receive elements of
        // chart_->evts itself, and the vector must not grow while shown_ points into it. A hold is
        // stored twice, as the piece and as the hold.
        HoldPiece* hold = note.IsHold() ? field_->CreateHold(note, notes_, true) : nullptr;
        shown_.push_back({int(&note - chart_->evts.data()), &note, hold ? hold : field_->CreateNote(note, true), hold});
    });
    lines_->Join(time_, shown_);
    field_->Begin();
    // The predicate also does the work of the frame for each note, and returns true for one that
    // is over. A hold shows a hit when t reaches 0 and another at its end; other notes end at
    // absTime.
    std::erase_if(shown_, [this](const LiveNote& one) {
        const double t = one.data->CourseAt(time_), end = one.hold ? one.hold->GetEndAbsTime() : one.data->absTime;
        const Vector2 place = lanes_.GetTouchPosFromLaneScaled(one.piece->GetTargetLane(t));
        if (one.hold && t >= 0 && !one.hold->isTouching) {
            one.hold->isTouching = true;
            field_->ShowHit(place, HitEffectType::Hit);
        }
        if (time_ >= end) {
            field_->ShowHit(place, HitEffectType::Hit);
            const bool isFlick = one.data->IsFlick() || one.data->EndsWithFlick();
            field_->ShowBound(place, isFlick ? BoundCourse::Curve : BoundCourse::Straight, {place.x, 200});
            // Remove gets the note with its piece, so it comes before the piece is destroyed.
            lines_->Remove(one);
            one.piece->Destroy();
            return true;
        }
        one.piece->UpdateFromGame(t);
        if (one.hold && one.hold->isTouching) {
            if (FrameTime::Count() % 5 == 0) field_->ShowSparks(place, 1);
            if (!one.hold->EnableHoldParticle()) targets_.EnableHoldParticle(int(one.piece->GetTargetLane(t)), true);
        }
        return false;
    });
    lines_->Update(time_);
    field_->RequestDrawAll();
    using enum TargetPanel::AnimationType;
    // The preparation starts 1.25 s ahead of the SPECIAL note at 11. The row fades in again after
    // 11.7, in time for the notes from 12.
    const bool isSpecial = time_ > 9.75 && time_ < 11;
    if (isSpecial && targets_.GetStatus() == TargetPanel::Status::Normal) targets_.Animate(SpecialAppealPrepare);
    if (!isSpecial && targets_.GetStatus() == TargetPanel::Status::SpecialAppeal) targets_.Animate(SpecialAppealHit);
    if (time_ > 11.7 && targets_.GetStatus() == TargetPanel::Status::Hide) targets_.Animate(FadeIn);
    targets_.Update();
}

}  // namespace Ovra::Live
