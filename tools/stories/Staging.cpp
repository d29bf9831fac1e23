/*
 * Keeps a model of what the stage shows and turns each wanted change into the rows that lead there
 * from the present state. Since calls compare with that model and may return few rows or none,
 * their rows have to be played in the order of the calls. SetCast starts afresh: it fixes the
 * places that later calls look up, ends sitting and absence, and goes on to ShowAll. Show and
 * ShowAll skip a shot that shown_ already describes, so Seat, Rise and Push append an empty name
 * to it, which makes the next shot move the camera.
 */
#include "tools/stories/Staging.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Format.h"

namespace tools::stories {
namespace {

std::string Number(float value) { return Format("{0:F3}", value); }
constexpr float EyeHeight = 1.42f, SeatDepth = 0.09f;  // SeatDepth: how much lower she is when she sits
constexpr int SittingDown = 24;                        // frames that it takes to sit down or rise
constexpr float UsualHeight = 1.56f;
// A count of 0 gives "trio" too, but then SetCast has nobody to place and ShowAll returns early.
const char* GroupOf(size_t count) { return count == 1 ? "solo" : count == 2 ? "duo" : "trio"; }

}  // namespace

Staging::Staging(const JsonValue& places, const JsonValue& souls) {
    for (const JsonValue& place : places["List"])
        places_[std::string(place["id"].Text())] = {float(place["position_x"].Number()), float(place["position_y"].Number()),
                                                    float(place["position_z"].Number())};
    // The column is found by its title in "means"; the same index then picks the size from each
    // idol's "values".
    size_t scale = 0;
    while (scale < souls["means"].Size() && souls["means"][scale].Text() != "BodyScale") ++scale;
    for (const JsonValue& idol : souls["characters"]) sizes_[std::string(idol["values"][0].Text())] = float(idol["values"][scale].Number(1));
}

// An idol who is alone on the stage is moved up or down, so that her eyes are where the camera looks.
JsonPart Staging::Heights() const {
    JsonList list;
    // For a size of 0.95, the height is 1.56 * 0.95 = 1.482 and the correction 1.42 * 0.05 =
    // 0.071.
    for (const auto& [idol, size] : sizes_)
        list.Add(
            {{"idle6id", idol}, {"height", Rounded(UsualHeight * size, 1000.0f)}, {"correction_value", Rounded(EyeHeight * (1 - size), 1000.0f)}});
    return {{"Title", "How tall idols are, and by how much a single one is lifted to the camera"}, {"List", list}};
}

// The order of cast_ decides the place: the second of two gets "duo_2", while a single idol gets
// "solo" without a number.
Vector3 Staging::PlaceOf(const std::string& idol) const {
    const size_t at = size_t(std::ranges::find(cast_, idol) - cast_.begin());
    const std::string group = GroupOf(cast_.size());
    const auto place = places_.find(cast_.size() == 1 ? group : group + "_" + std::to_string(at + 1));
    return place == places_.end() ? Vector3() : place->second;
}

float Staging::SizeOf(const std::string& idol) const {
    const auto size = sizes_.find(idol);
    return size == sizes_.end() ? 1 : size->second;
}

float Staging::FaceOf(const std::string& idol) const {
    // A lone idol is lifted to the usual eye height, so her size drops out. In a group, a size of
    // 0.95 gives 1.349, or 1.259 when seated.
    return EyeHeight * (cast_.size() == 1 ? 1 : SizeOf(idol)) - (seated_.contains(idol) ? SeatDepth : 0);
}

StageRows Staging::SetCast(std::vector<std::string> cast) {
    StageRows rows;
    for (const std::string& idol : seen_)
        if (std::ranges::find(cast, idol) == cast.end()) rows.push_back({"actor_visible_character", idol, {"off"}});
    const std::string group = GroupOf(cast.size());
    for (size_t i = 0; i < cast.size(); ++i) {
        // Compares with the old cast, so cast_ may only be replaced after this loop. An idol who
        // is away is still in cast_ but invisible, so she needs the "on" row as well.
        const bool isNew = std::ranges::find(cast_, cast[i]) == cast_.end() || away_.contains(cast[i]);
        rows.push_back({"actor_character_set_position_preset", cast[i], {group, std::to_string(i + 1)}});
        if (isNew) rows.push_back({"actor_visible_character", cast[i], {"on"}});
        if (std::ranges::find(seen_, cast[i]) == seen_.end()) seen_.push_back(cast[i]);
    }
    cast_ = std::move(cast);
    // Those who stay but were hidden by a close shot remain listed, so that ShowAll below shows
    // them; those who left must not reappear.
    std::erase_if(hidden_, [&](const std::string& idol) { return std::ranges::find(cast_, idol) == cast_.end(); });
    lookedAt_.reset();
    seated_.clear();
    away_.clear();
    shown_ = {"nobody"};  // so that ShowAll moves the camera, whatever it shows now
    const StageRows camera = ShowAll();
    rows.insert(rows.end(), camera.begin(), camera.end());
    return rows;
}

StageRows Staging::Refresh() {
    scale_ = shift_ = -1;                                        // unknown, so that Background sets both
    const std::set<std::string> seated = seated_, away = away_;  // SetCast forgets them, and would show all
    // With cast_ emptied first, SetCast takes each idol for new and writes her "on" row again.
    StageRows rows = SetCast(std::exchange(cast_, {}));
    // A preset position would undo the lowering of a seated idol, so her row is dropped.
    std::erase_if(rows, [&](const StageRow& row) { return row.command == "actor_character_set_position_preset" && seated.contains(row.who); });
    for (StageRow& row : rows)
        if (row.command == "actor_visible_character" && away.contains(row.who)) row.arguments = {"off"};
    seated_ = seated;
    away_ = away;
    return rows;
}

StageRows Staging::Background(float scale, float shift) {
    StageRows rows;
    if (scale != scale_) rows.push_back({"actor_doscale_2dbg", "", {Number(scale), Number(scale), "linear"}});
    if (shift != shift_) rows.push_back({"actor_domove_2dbg", "", {Number(shift), "0", "linear"}});
    scale_ = scale;
    shift_ = shift;
    return rows;
}

StageRows Staging::ShowAll() {
    if (cast_.empty() || shown_.empty()) return {};
    shown_.clear();
    isPushed_ = false;
    StageRows rows = Background(1, 0);
    // An idol who is away leaves hidden_ without a row, so a later Return can show her.
    for (const std::string& idol : std::exchange(hidden_, {}))
        if (!away_.contains(idol)) rows.push_back({"actor_visible_character", idol, {"on"}});
    rows.push_back({"actor_camera_set_position_preset", "", {GroupOf(cast_.size())}});
    return rows;
}

// The background grows and moves less than the idols, since it is farther away. The other idols are hidden: the picture's edge could cut them.
StageRows Staging::Show(const std::vector<std::string>& idols) {
    // Needs at least one idol, because an empty shown_ stands for the shot of the whole cast.
    if (shown_ == idols) return {};
    shown_ = idols;
    isPushed_ = false;
    StageRows rows;
    for (const std::string& idol : cast_) {
        const bool isShown = std::ranges::find(idols, idol) != idols.end();
        const auto hidden = std::ranges::find(hidden_, idol);
        // Skips an idol whose state already fits: shown and not hidden, or hidden and not wanted.
        if (isShown != (hidden != hidden_.end())) continue;
        rows.push_back({"actor_visible_character", idol, {isShown ? "on" : "off"}});
        if (isShown) hidden_.erase(hidden);
        else hidden_.push_back(idol);
    }
    Vector3 middle;
    for (const std::string& idol : idols) {
        const Vector3 place = PlaceOf(idol);
        middle += Vector3(place.x, FaceOf(idol), place.z) / float(idols.size());
    }
    const bool isOne = idols.size() == 1;
    const float distance = isOne ? 1.75f : 2.4f, below = isOne ? 0.09f : 0.14f;
    // A middle at x = 0.4 shifts the background by 52.
    const StageRows background = Background(isOne ? 1.16f : 1.07f, std::round(middle.x * 130));
    rows.insert(rows.end(), background.begin(), background.end());
    // The camera aims a little below the face and stands 0.05 higher than its aim: for one face at
    // 1.42, it looks from 1.38 to 1.33.
    rows.push_back({"actor_camera_set_position_lookat",
                    "",
                    {Number(middle.x * 0.9f), Number(middle.y - below + 0.05f), Number(middle.z + distance), Number(middle.x),
                     Number(middle.y - below), Number(middle.z)}});
    return rows;
}

// A negative depth raises her. The lift repeats the correction from Heights, so that a lone idol's
// eyes stay where FaceOf expects them.
StageRow Staging::Sink(const std::string& idol, float depth, int from) const {
    const Vector3 place = PlaceOf(idol);
    const float lift = cast_.size() == 1 ? EyeHeight * (1 - SizeOf(idol)) : 0;
    return {"actor_set_position", idol, {Number(place.x), Number(place.y - depth + lift), Number(place.z)}, from, from + 1};
}

// One row per frame, slow at both ends: sitting down in 24 frames reaches 0.014 of 0.09 at step 6,
// 0.045 at step 12 and the full depth at the last.
StageRows Staging::SinkSlowly(const std::string& idol, float depth, float end, int frames) const {
    StageRows rows;
    for (int i = 1; i <= frames; ++i) {
        const float part = float(i) / float(frames);
        rows.push_back(Sink(idol, depth + (end - depth) * part * part * (3 - 2 * part), i - 1));
    }
    return rows;
}

StageRows Staging::Seat(const std::string& idol, bool isSeen) {
    if (!seated_.insert(idol).second) return {};
    shown_.emplace_back();  // so that the next Show moves the camera, which has to look lower
    return isSeen ? SinkSlowly(idol, 0, SeatDepth, SittingDown) : StageRows{Sink(idol, SeatDepth, 0)};
}

StageRows Staging::Rise(const std::string& idol) {
    if (!seated_.erase(idol)) return {};
    shown_.emplace_back();
    return SinkSlowly(idol, SeatDepth, 0, SittingDown);
}

StageRows Staging::Climb(const std::string& idol, bool isAbove, bool comes) {
    const float away = isAbove ? -1.75f : 0.9f;
    const int frames = isAbove ? 72 : 40;
    StageRows rows = comes ? SinkSlowly(idol, away, 0, frames) : SinkSlowly(idol, 0, away, frames);
    // She appears as the movement begins, but disappears only after its last step.
    rows.push_back({"actor_visible_character", idol, {comes ? "on" : "off"}, comes ? 0 : frames, comes ? 1 : frames + 1});
    if (isAbove) {  // there's no ground below her feet
        rows.push_back({"actor_visible_shadow", idol, {"off"}});
        if (comes) rows.push_back({"actor_visible_shadow", idol, {"on"}, frames - 10, frames - 9});
    }
    if (!comes) {  // she is hidden now, and moves back to her place, so that she can return in any way
        // This comes one frame after the row that hides her, so the jump back isn't seen.
        rows.push_back(Sink(idol, 0, frames + 1));
        if (isAbove) rows.push_back({"actor_visible_shadow", idol, {"on"}, frames + 1, frames + 2});
    }
    SetAway(idol, !comes);
    seated_.erase(idol);
    return rows;
}

StageRows Staging::Return(const std::string& idol) {
    away_.erase(idol);
    // A close shot still hides her; as she is no longer away, the next ShowAll will show her.
    if (std::ranges::find(hidden_, idol) != hidden_.end()) return {};
    return {{"actor_visible_character", idol, {"on"}}};
}

bool Staging::Push(bool isNearer) {
    // Only a repeated move nearer is refused; Show and ShowAll clear isPushed_ and so allow it
    // again.
    if (isNearer && isPushed_) return false;
    isPushed_ = isNearer;
    shown_.emplace_back();
    return true;
}

StageRows Staging::LookAt(std::string speaker) {
    const bool isThere = cast_.size() > 1 && std::ranges::find(cast_, speaker) != cast_.end();
    if (!isThere) speaker.clear();
    // After a reset, lookedAt_ holds no value and differs even from "", so the rows are written
    // again.
    if (speaker == lookedAt_) return {};
    lookedAt_ = speaker;
    StageRows rows;
    for (const std::string& idol : cast_) {
        const bool isAhead = !isThere || idol == speaker;
        // Whoever looks ahead turns slightly towards the middle, x = 0. With idols at -0.5 and 0.5
        // and the left one speaking, she turns by 12 with her eyes straight; the other turns by
        // -34, with her eyes at -45.
        const float x = PlaceOf(idol).x, distance = isAhead ? -x : PlaceOf(speaker).x - x;
        const int side = distance > 0.1f ? 1 : distance < -0.1f ? -1 : 0;
        rows.push_back({"actor_chara_dorotate", idol, {"0", std::to_string(side * (isAhead ? 12 : 34)), "0", "easeInOutSine", "abs"}, 4, 34});
        rows.push_back({"actor_eye_direction", idol, {std::to_string(isAhead ? 0 : side * 45), "0"}, 0, 10});
    }
    return rows;
}

}  // namespace tools::stories
