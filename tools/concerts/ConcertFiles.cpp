#include <algorithm>
#include <cmath>

#include "tools/concerts/Concert.h"

namespace tools::concerts {

namespace {

constexpr double AfterSong = 10;       // seconds by which the camera's clip is longer than the song
constexpr double Applause = 4;         // seconds after the music in which the last cut still moves, and dancers still blink
constexpr double SamplesPerSecond = 15;
constexpr double NoTime = 0.00005;     // seconds from a cut's last key to the next cut's first one; tiny, as a frame drawn in between mixes both cuts
constexpr double ForNote = 0.06;       // seconds by which the song's cut at the appeal's start is delayed, so that it isn't seen before the appeal's camera

}  // namespace

// The places of the dancers, and the range of the camera, in each cut.
void Concert::AddCutEvents(std::vector<Event>& events, bool isAppeal, bool isPortrait) const {
    const std::vector<Cut>& cuts = isAppeal ? appealCuts_ : cuts_;
    const bool isMiddle = isPortrait && !isAppeal;  // then only the first dancer is visible, always in the middle
    std::optional<std::array<Vector3, Dancers>> stand;
    for (size_t i = 0; i < cuts.size(); ++i) {
        const Cut& cut = cuts[i];
        const double time = chart_.Seconds(cut.bar);
        // No dancer is moved behind the camera (CameraPath::Places) in cuts of appeals; in the first cut, as its places stay if the player
        // moves the camera; and right before and after a shot of the program's camera, as that shot starts and ends a frame late.
        const auto isByProgram = [&](size_t other) { return other < cuts.size() && cuts[other].shot->follow; };
        const bool keepsAll = isAppeal || i == 0 || isByProgram(i - 1) || isByProgram(i + 1);
        const auto begin = keepsAll ? cut.from->at : cut.Path().Places(0), end = keepsAll ? cut.to->at : cut.Path().Places(1);
        if ((begin != stand || end != begin) && !(isMiddle && i > 0)) {
            std::vector<std::string> places;
            const auto write = [&](const std::array<Vector3, Dancers>& all) {
                for (const Vector3& at : all) places.push_back(Short(isMiddle ? 0 : at.x) + ",0," + Short(isMiddle ? 0 : at.z) + ",0");
            };
            write(begin);
            JsonPart event{{"type", "SET_FORMATION"}, {"track", 10}, {"param", cut.to->number}, {"camCut", i}};
            if (end != begin && !isMiddle) {
                write(end);
                event.Add("duration", std::llround(cut.bars * double(chart_.BarTicks())));
            }
            events.push_back({time, event.Add("formation", places), isAppeal});
            stand = end;
        }
        const JsonPart range{{"type", "CAMERA_RANGE"}, {"track", 10}, {"param", cut.shot->reach}, {"idol", cut.dancer + 1}, {"switch", 0}, {"camCut", i}};
        events.push_back({time, range, isAppeal});
    }
}

std::string Concert::DirectionJson(bool isPortrait) const {
    std::vector<Event> events;
    AddCutEvents(events, false, isPortrait);
    AddCutEvents(events, true, isPortrait);
    events.push_back({0, {{"type", "CAMERA_CHANGE"}, {"track", 10}, {"param", int(!isPortrait)}}, false});
    std::ranges::copy_if(events_, std::back_inserter(events), [&](const Event& event) { return event.way == Way::Both || !isPortrait; });
    faces_.Write(chart_.Seconds(end_) + Applause, {chart_.Seconds(appealBegin_), chart_.Seconds(appealEnd_)}, isPortrait,
                 [&](double time, JsonPart members, bool isOfAppeal) { events.push_back({time, std::move(members), isOfAppeal}); });
    std::ranges::stable_sort(events, {}, &Event::time);

    JsonList scenario;
    for (Event& event : events) {
        event.members.Add("tick", std::llround(event.time / chart_.Seconds(1) * double(chart_.BarTicks()))).Add("absTime", event.time);
        scenario.Add(event.isOfAppeal ? event.members.Add("appeal", true) : event.members);
    }
    return std::string(JsonPart{{"texs", chart_.PicturesJson()}, {"scenario", scenario}});
}

Asset<Clip> Concert::MakeClip(const std::string& name, const std::vector<Cut>& cuts, double seconds, bool isPortrait) const {
    Clip::Track base{"CamBaseS", Clip::Drive::Position}, turn{"CamBaseS", Clip::Drive::Angles}, aim{"CamTgtS", Clip::Drive::Position};
    Clip::Track lens{"CamBase", Clip::Drive::Field, "CamLookAt", "focalLength"};
    Clip::Track number{"CamBase", Clip::Drive::Field, "CamLookAt", "camCut", Clip::Shape::Stepped};
    bool hasRoll = false;
    const auto put = [](Clip::Track& track, double time, std::initializer_list<float> values) {
        track.keys.push_back(float(time));
        track.keys.insert(track.keys.end(), values);
    };
    const bool isSong = &cuts == &cuts_;
    const auto timeOf = [&](double bar) {
        const bool beginsAppeal = isSong && appealEnd_ > appealBegin_ && std::abs(bar - appealBegin_) < 0.01;
        return chart_.Seconds(bar - cuts[0].bar) + (beginsAppeal ? ForNote : 0);
    };
    for (size_t i = 0; i < cuts.size(); ++i) {
        const Cut& cut = cuts[i];
        // While the program's camera shows a cut, the animated camera first stays where the previous cut ended, then where the next one
        // begins: the switch between the cameras can be a frame or two early or late.
        const bool isElsewhere = cut.shot->follow && i > 0 && i + 1 < cuts.size();
        const CameraPath path = cut.Path(), before = cuts[i - isElsewhere].Path(), after = cuts[i + isElsewhere].Path();
        const double begin = timeOf(cut.bar), length = timeOf(cut.bar + cut.bars) - begin + (isSong && i + 1 == cuts.size() ? Applause : 0);
        const int samples = std::max(1, int(length * SamplesPerSecond));
        for (int k = 0; k <= samples; ++k) {
            const double time = begin + (k == samples ? length - NoTime : length * k / samples);
            const CameraPlace place = !isElsewhere ? path.At(float(k) / float(samples)) : 2 * k < samples ? before.At(1) : after.At(0);
            put(base, time, {place.at.x, place.at.y, place.at.z});
            put(turn, time, {0, 0, place.roll});
            put(aim, time, {place.aim.x, place.aim.y, place.aim.z});
            put(lens, time, {place.lens * (isPortrait ? cut.shot->upright : 1)});
            hasRoll = hasRoll || place.roll != 0;
        }
        put(number, begin, {float(i)});
    }
    const Asset<Clip> clip = Clip::Make(name, float(seconds));
    for (Clip::Track* track : {&base, &aim, &lens, &number}) clip->AddTrack(std::move(*track));
    if (hasRoll) clip->AddTrack(std::move(turn));
    return clip;
}

Asset<Clip> Concert::SongClip() const { return MakeClip("cam", cuts_, chart_.Seconds(end_) + AfterSong, false); }

Asset<Clip> Concert::AppealClip(bool isPortrait) const {
    if (appealCuts_.empty()) return Clip::Make("apg", 1);  // the song has no appeal
    double bars = 1;
    for (const Cut& cut : appealCuts_) bars = cut.bar + cut.bars - appealCuts_[0].bar;
    return MakeClip("apg", appealCuts_, chart_.Seconds(bars), isPortrait);
}

Asset<Clip> Concert::IdleClip() {
    const Asset<Clip> clip = Clip::Make("idl", 1, true);
    clip->AddTrack({.node = "CamBase", .drive = Clip::Drive::Field, .component = "CamLookAt", .field = "camCut", .shape = Clip::Shape::Stepped, .keys = {0, 0}});
    return clip;
}

}  // namespace tools::concerts
