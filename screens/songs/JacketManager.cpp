/*
 * Shows a song list through a fixed set of jacket objects in a row. PlaceJackets rebuilds the row
 * exactly around one song, while TranslateJacketX shifts it by small amounts and, in a looping
 * list, moves a jacket that leaves one side to the other with a new song. A held arrow repeats an
 * animated step until it is released. The methods share jacketRectTransforms_, whose order changes
 * with each sort, so code that needs an order sorts first. OnWake must run before a list is set,
 * because it records the resting positions.
 */
#include "screens/songs/JacketManager.h"

#include <algorithm>
#include <cmath>

#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Image.h"
#include "screens/songs/Carousel.h"
#include "screens/songs/DragPanel.h"
#include "screens/songs/Jacket.h"
#include "sound/SoundManager.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth::SongSelect {

using Connection::SongStatus;

namespace {

constexpr Color White{1, 1, 1, 1}, Grey{0.5f, 0.5f, 0.5f, 1};

Rectangle& RectOf(SceneObject* object) { return *object->place.Rect(); }
float XOf(SceneObject* object) { return RectOf(object).AnchoredPosition().x; }
float DistanceOf(SceneObject* object) { return std::abs(XOf(object)); }
float ShareOf(SceneObject* object) { return DistanceOf(object) / JacketManager::loopPositionX_; }
void MoveX(SceneObject* object, float x) { RectOf(object).SetAnchoredPosition(RectOf(object).AnchoredPosition() + Vector2(x, 0)); }

// The tolerance is for rounding errors, which add up over many small movements.
bool IsBeyond(float x) { return x > JacketManager::loopPositionX_ - 0.001f; }

}  // namespace

void JacketManager::OnWake() {
    left_.image = irLeftBtn_->GetBelow<Image>();
    right_.image = irRightBtn_->GetBelow<Image>();
    for (const auto& slot : irJacketRectTransforms_) {
        jacketInitPosition_.push_back(RectOf(slot).AnchoredPosition());
        slot->SetActive(false);
    }
}

// ---- the list ----

void JacketManager::SetSongList(Songs list, int iStartIndex) {
    songStatusList_ = std::move(list);
    // An empty list gives start 0; the inner max keeps the upper bound of the clamp from falling
    // below the lower one.
    PlaceJackets(std::clamp(iStartIndex, 0, std::max(0, int(songStatusList_.size()) - 1)));
}

// Puts each jacket in its exact place. `start` is the index of the song in the middle.
void JacketManager::PlaceJackets(int start) {
    for (size_t i = 0; i < irJacketRectTransforms_.size(); ++i) {
        irJacketRectTransforms_[i]->SetActive(false);
        RectOf(irJacketRectTransforms_[i]).SetAnchoredPosition(jacketInitPosition_[i]);
    }
    jacketRectTransforms_.clear();
    const int count = int(songStatusList_.size());
    // Slot 0 is the middle, slot 2k-1 the k-th to the right and slot 2k the k-th to the left. With
    // 7 songs and start 0, the loop puts songs 1 to 4 on the right and 6, 5, 4 on the left, so
    // song 4 is shown twice. Without looping, places past either end of the list stay hidden.
    isLoopOK_ = count >= loopThr_;
    if (count > 0) Use(0, start);
    for (int k = 1; k <= rightJacketNum_; ++k) {
        const int right = start + k, left = start - k;
        if (isLoopOK_) {
            Use(size_t(2 * k - 1), right % count);
            if (k < rightJacketNum_) Use(size_t(2 * k), (left + count) % count);
        } else {
            if (right < count) Use(size_t(2 * k - 1), right);
            if (left >= 0) Use(size_t(2 * k), left);
        }
    }
    SortByX(true);
    left_.isEnd = !isLoopOK_ && start == 0;
    right_.isEnd = !isLoopOK_ && start >= count - 1;
    // An arrow that has reached its end is about to be hidden, so its scrolling is stopped here
    // and does not depend on a release event. With no songs, both arrows count as ended.
    for (Shift* shift : {&left_, &right_})
        if (shift->isRunning && shift->isEnd) {
            shift->isRunning = false;
            EndShift(*shift);
        }
    irLeftBtn_->SetActive(!left_.isEnd);
    irRightBtn_->SetActive(!right_.isEnd);
}

void JacketManager::Use(size_t slot, int song) {
    SceneObject* jacket = irJacketRectTransforms_[slot];
    jacket->SetActive(true);
    jacketRectTransforms_.push_back(jacket);
    jacket->Get<Jacket>()->SetSongId(songStatusList_[size_t(song)].mst_song_id);
}

Jacket* JacketManager::GetCenterJacket() const {
    const auto nearest = std::ranges::min_element(jacketRectTransforms_, {}, DistanceOf);
    return nearest == jacketRectTransforms_.end() ? nullptr : (*nearest)->Get<Jacket>();
}
int JacketManager::GetCenterMstSongId() const {
    const Jacket* centre = GetCenterJacket();
    return centre ? centre->songId : 0;
}

// Needs at least one jacket in use, and leaves the shared list sorted from left to right.
int JacketManager::GetEdgeMstSongId(Direction direction) {
    SortByX(true);
    return (direction == Direction::Left ? jacketRectTransforms_.front() : jacketRectTransforms_.back())->Get<Jacket>()->songId;
}

// Gives the size of the list if the song is not in it.
int JacketManager::PlaceOf(int songId) const {
    return int(std::ranges::find(songStatusList_, songId, &SongStatus::mst_song_id) - songStatusList_.begin());
}

int JacketManager::GetSideMstSongId(int songId, Direction direction) const {
    const int count = int(songStatusList_.size());
    // Going left adds count - 1 instead of subtracting 1, so the dividend never turns negative:
    // with 10 songs, the left neighbour of place 0 is (0 + 9) % 10 = 9. The list must not be
    // empty.
    return songStatusList_.at(size_t((PlaceOf(songId) + (direction == Direction::Right ? 1 : count - 1)) % count)).mst_song_id;
}

void JacketManager::SortByX(bool ascending) {
    std::ranges::sort(jacketRectTransforms_, [=](SceneObject* a, SceneObject* b) { return ascending ? XOf(a) < XOf(b) : XOf(a) > XOf(b); });
}

// ---- movement ----

void JacketManager::PositionCentoring() {
    // Rebuilding from the stored positions also discards the rounding errors of earlier moves.
    // Without songs the id is 0 and nothing happens.
    if (const int song = GetCenterMstSongId()) PlaceJackets(PlaceOf(song));
}

void JacketManager::TranslateJacketX(float x) {
    if (x == 0) return;
    SortByX(x < 0);  // so that the jacket furthest ahead is the first to wrap around
    // Each jacket's step is scaled by the curve at its own distance, so jackets may move by
    // different amounts.
    for (SceneObject* jacket : jacketRectTransforms_) MoveX(jacket, x * jacketXCurve.At(ShareOf(jacket)));
    if (isLoopOK_) WrapAround();
}

void JacketManager::WrapAround() {
    // Iterates over a copy, because GetEdgeMstSongId sorts the shared list inside the loop.
    const std::vector<SceneObject*> jackets = jacketRectTransforms_;
    for (SceneObject* jacket : jackets) {
        const float x = XOf(jacket);
        if (!IsBeyond(std::abs(x))) continue;
        const Direction to = x > 0 ? Direction::Left : Direction::Right;
        // The new song is chosen before the move, while the edge on the far side is still another
        // jacket. A jacket at 700 takes the song before the leftmost one and then lands at 700 -
        // 1394 = -694, which keeps its overshoot of 3.
        jacket->Get<Jacket>()->SetSongId(GetSideMstSongId(GetEdgeMstSongId(to), to));
        MoveX(jacket, std::copysign(2 * loopPositionX_, -x));
    }
}

void JacketManager::TranslateJacketXTween(float x) {
    Sonex::SoundManager::Instance()->stopBGM();
    StartRoutine(Translate(x));
}

// Skips a last step that would go too far. EndDrag then moves the jackets the rest of the way.
Routine JacketManager::Translate(float x) {
    Carousel::Instance()->BeginDrag();
    float elapsed = 0, sum = 0;
    // With a tween of 0.5 s and frames of 0.15 s, each ratio is 0.3. Three steps cover 0.9 of x,
    // and the fourth would bring the sum to 1.2, so it is left out.
    while (elapsed < irJacketTweenTime_) {
        const float time = FrameTime::Delta(), ratio = time / irJacketTweenTime_;
        elapsed += time;
        sum += ratio;
        if (sum < 1) TranslateJacketX(x * ratio);
        co_await EndOfFrame();
    }
    Carousel::Instance()->EndDrag();
}

// A positive x moves the row to the right and brings songs from the left to the middle, so it is
// the left end that blocks it.
bool JacketManager::IsTranslateOK(float x) const { return isLoopOK_ || !((x > 0 && left_.isEnd) || (x < 0 && right_.isEnd)); }

bool JacketManager::IsOnDrag() const {
    return left_.isRunning || right_.isRunning ||
           std::ranges::any_of(jacketRectTransforms_, [](SceneObject* jacket) { return jacket->Get<DragPanel>()->IsDragged(); });
}

// ---- arrows ----

void JacketManager::StartShift(Shift& shift) {
    // A running arrow counts as dragging, so a second arrow cannot start while one is held.
    if (IsOnDrag()) return;
    shift.image->tint = Grey;
    SystemSounds::Play("cursor_sys");
    StartRoutine(RunShift(&shift));
}

// Only asks the routine to stop; RunShift checks isBreak between steps, so the step in progress
// still finishes.
void JacketManager::EndShift(Shift& shift) {
    shift.image->tint = White;
    shift.isBreak = true;
}

Routine JacketManager::RunShift(Shift* shift) {
    const FlagLock running(shift->isRunning);
    shift->isBreak = false;
    while (!shift->isBreak) {
        TranslateJacketXTween(shift->step);
        co_await EndOfFrame();
        co_await Until([] { return Carousel::Instance()->IsStop(); });
    }
}

void JacketManager::OnPause(bool isPaused) {
    if (isPaused) return;
    for (Shift* shift : {&left_, &right_})
        if (shift->isRunning) EndShift(*shift);
}

// ---- looks ----

void JacketManager::OnStep() {
    // Nearest first: with 8 jackets, the nearest gets sibling index 7 and the furthest 0.
    std::ranges::sort(jacketRectTransforms_, {}, DistanceOf);
    int below = int(jacketRectTransforms_.size());
    for (SceneObject* jacket : jacketRectTransforms_) {
        jacket->SetSiblingIndex(--below);  // the one nearest the middle is drawn on top
        const float share = ShareOf(jacket), white = jacketWhiteCurve.At(share), size = centerJacketSize_ * jacketScaleCurve.At(share);
        jacket->Get<Image>()->tint = {white, white, white, jacketAlphaCurve.At(share)};
        RectOf(jacket).SetSizeDelta({size, size});
    }
}

}  // namespace Ovra::Lumeth::SongSelect

DESCRIBE(Ovra::Lumeth::SongSelect::JacketManager,
         FIELDS(irJacketRectTransforms_, irRightBtn_, irLeftBtn_, irJacketTweenTime_, jacketXCurve, jacketScaleCurve, jacketAlphaCurve,
                jacketWhiteCurve),
         HANDLERS(OnRightShiftBtn, OnLeftShiftBtn, OnRightShiftBtnRelease, OnLeftShiftBtnRelease))
