// The events of a song's direction.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Numbers.h"
#include "tools/charts/Chart.h"
#include "tools/shared/WriteJson.h"

namespace tools::concerts {

constexpr double AppealMargin = 0.6;      // seconds by which the special appeal can begin or end early or late, as players hit the special note
constexpr double BarsAfterAppeal = 0.01;  // from its end until the song's own light and effects are set again
constexpr double Applause = 4;            // seconds after the music in which the last cut still moves, and dancers still blink

// In bars, or in seconds, from the song's beginning. Without an appeal, both are equal.
struct Appeal {
    double begin = 0, end = 0;
    bool Exists() const { return end > begin; }
};

// A gorgeous appeal plays its own events in place of those that the song has at the same time.
struct Moment {
    double bar = 0;
    bool isOfAppeal = false;
};

// The tracks that an event's `track` names in the game's files (EventScenarioData::Track).
constexpr int CameraTrack = 10, EyeTrack = 11, StageTrack = 12, SingerTrack = 13;

struct Event {
    double time;       // seconds
    JsonPart members;  // without the times and "appeal", which DirectionJson adds
    bool isOfAppeal = false;
    bool isForPortrait = true;  // as well as for landscape
};

class EventList {
public:
    explicit EventList(const charts::Chart& chart) : chart_(chart) {}
    void Add(Moment at, JsonPart members, bool isForPortrait = true) {
        all_.push_back({chart_.Seconds(at.bar), std::move(members), at.isOfAppeal, isForPortrait});
    }
    const std::vector<Event>& All() const { return all_; }

private:
    const charts::Chart& chart_;
    std::vector<Event> all_;
};

inline double BeatOf(const charts::Chart& chart) { return 1 / double(chart.Score().beats); }  // in bars
inline std::string Short(double number) { return Numbers::ToText(Rounded(number, 1000.0)); }

// An event that switches to the animated camera, or to the program's own (CameraCtrl).
inline JsonPart CameraChange(bool isToAnimated) { return {{"type", "CAMERA_CHANGE"}, {"track", CameraTrack}, {"param", int(isToAnimated)}}; }
// An event that changes a lamp, an effect or another part of the stage.
inline JsonPart StageControl(std::string_view target) { return {{"type", "STAGE_CONTROL"}, {"track", StageTrack}, {"target", target}}; }

}  // namespace tools::concerts
