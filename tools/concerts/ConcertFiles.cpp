// The files that the game reads of a Concert: its direction, and the clips of the camera.
#include <algorithm>
#include <cmath>

#include "tools/concerts/Concert.h"

namespace tools::concerts {

namespace {

constexpr double AfterSong = 10;  // seconds by which the camera's clip is longer than the song
constexpr double SamplesPerSecond = 15;
// Seconds by which the song's cut at the appeal's start is late, so that it isn't seen before the appeal's camera.
constexpr double AppealDelay = 0.06;

void AddPlaces(std::vector<std::string>& texts, const Places& places) {
    for (const Vector3& at : places) texts.push_back(Short(at.x) + ",0," + Short(at.z) + ",0");
}

// The animated parts of the camera.
struct CameraTracks {
    Clip::Track place{"CamBaseS", Clip::Drive::Position}, roll{"CamBaseS", Clip::Drive::Angles}, aim{"CamTgtS", Clip::Drive::Position};
    Clip::Track lens{"CamBase", Clip::Drive::Field, "CamLookAt", "focalLength"};
    Clip::Track cut{"CamBase", Clip::Drive::Field, "CamLookAt", "camCut", Clip::Shape::Stepped};
    bool hasRoll = false;

    static void AddKey(Clip::Track& track, double time, std::initializer_list<float> values) {
        track.keys.push_back(float(time));
        track.keys.insert(track.keys.end(), values);
    }
    void Add(double time, const CameraPlace& at, float lensFactor) {
        AddKey(place, time, {at.at.x, at.at.y, at.at.z});
        AddKey(roll, time, {0, 0, at.roll});
        AddKey(aim, time, {at.aim.x, at.aim.y, at.aim.z});
        AddKey(lens, time, {at.lens * lensFactor});
        hasRoll = hasRoll || at.roll != 0;
    }
};

}  // namespace

// The dancers' places when a cut begins and ends.
std::pair<Places, Places> Concert::PlacesIn(const std::vector<Cut>& cuts, size_t i) const {
    // No dancer is moved behind the camera (CameraPath::PlacesAt) in cuts of appeals; in the first cut, as its places stay if the player
    // moves the camera; and right before and after a shot of the program's camera, as the switch can be a frame or two early or late.
    const Cut& cut = cuts[i];
    const auto isByProgram = [&](size_t other) { return other < cuts.size() && cuts[other].shot->follow; };
    if (cut.begin.isOfAppeal || i == 0 || isByProgram(i - 1) || isByProgram(i + 1)) return {cut.from->at, cut.to->at};
    return {cut.Path().PlacesAt(0), cut.Path().PlacesAt(1)};
}

// Adds the places of the dancers, and the range of the camera, in each cut.
void Concert::AddCutEvents(std::vector<Event>& events, const std::vector<Cut>& cuts, bool isPortrait) const {
    std::optional<Places> standing;  // where the dancers are, once they were placed
    for (size_t i = 0; i < cuts.size(); ++i) {
        const Cut& cut = cuts[i];
        const double time = chart_.Seconds(cut.begin.bar);
        const bool isAlone = isPortrait && !cut.begin.isOfAppeal;  // then only the first dancer is visible, always in the middle
        const auto [begin, end] = isAlone ? std::pair<Places, Places>() : PlacesIn(cuts, i);
        if (begin != standing || end != begin) {
            JsonPart event{{"type", "SET_FORMATION"}, {"track", CameraTrack}, {"param", cut.to->number}, {"camCut", i}};
            std::vector<std::string> places;
            AddPlaces(places, begin);
            if (end != begin) {
                AddPlaces(places, end);
                event.Add("duration", std::llround(cut.bars * double(chart_.BarTicks())));
            }
            events.push_back({time, event.Add("formation", places), cut.begin.isOfAppeal});
            standing = end;
        }
        const JsonPart range{{"type", "CAMERA_RANGE"},
                             {"track", CameraTrack},
                             {"param", cut.shot->reach},
                             {"idol", cut.shown.empty() ? 0 : cut.shown[0] + 1},
                             {"switch", 0},
                             {"camCut", i}};
        events.push_back({time, range, cut.begin.isOfAppeal});
    }
}

std::string Concert::DirectionJson(bool isPortrait) const {
    std::vector<Event> events;
    AddCutEvents(events, cuts_, isPortrait);
    AddCutEvents(events, appealCuts_, isPortrait);
    events.push_back({0, CameraChange(!isPortrait)});
    std::ranges::copy_if(events_.All(), std::back_inserter(events), [&](const Event& event) { return event.isForPortrait || !isPortrait; });
    faces_.AddEvents(events, isPortrait);
    std::ranges::stable_sort(events, {}, &Event::time);

    JsonList scenario;
    for (Event& event : events) {
        event.members.Add("tick", std::llround(event.time / chart_.Seconds(1) * double(chart_.BarTicks()))).Add("absTime", event.time);
        scenario.Add(event.isOfAppeal ? event.members.Add("appeal", true) : event.members);
    }
    return std::string(JsonPart{{"texs", chart_.PicturesJson()}, {"scenario", scenario}});
}

// Where the animated camera is when this share of the cut's time has passed.
CameraPlace Concert::CameraIn(const std::vector<Cut>& cuts, size_t i, float share) {
    // While the program's camera shows a cut, the animated one first stays where the previous cut ended, then where the next one begins: the
    // switch between the cameras can be a frame or two early or late.
    const bool isElsewhere = cuts[i].shot->follow && i > 0 && i + 1 < cuts.size();
    if (!isElsewhere) return cuts[i].Path().At(share);
    return share < 0.5f ? cuts[i - 1].Path().At(1) : cuts[i + 1].Path().At(0);
}

Asset<Clip> Concert::MakeClip(const std::string& name, const std::vector<Cut>& cuts, double seconds, bool isPortrait) const {
    CameraTracks tracks;
    const auto timeOf = [&](Moment at) {
        const bool beginsAppeal = !at.isOfAppeal && appeal_.Exists() && std::abs(at.bar - appeal_.begin) < 0.01;
        return chart_.Seconds(at.bar - cuts[0].begin.bar) + (beginsAppeal ? AppealDelay : 0);
    };
    for (size_t i = 0; i < cuts.size(); ++i) {
        const Cut& cut = cuts[i];
        const bool isLast = i + 1 == cuts.size();
        const double begin = timeOf(cut.begin);
        const double end = isLast ? timeOf(cut.End()) + (cut.begin.isOfAppeal ? 0 : Applause) : timeOf(cuts[i + 1].begin);
        const int samples = std::max(1, int((end - begin) * SamplesPerSecond));
        // The last key has the time of the next cut's first one, as a frame between them would mix both cuts.
        for (int k = 0; k <= samples; ++k) {
            const double share = double(k) / samples;
            tracks.Add(std::lerp(begin, end, share), CameraIn(cuts, i, float(share)), isPortrait ? cut.shot->upright : 1);
        }
        CameraTracks::AddKey(tracks.cut, begin, {float(i)});
    }
    const Asset<Clip> clip = Clip::Make(name, float(seconds));
    for (Clip::Track* track : {&tracks.place, &tracks.aim, &tracks.lens, &tracks.cut}) clip->AddTrack(std::move(*track));
    if (tracks.hasRoll) clip->AddTrack(std::move(tracks.roll));
    return clip;
}

Asset<Clip> Concert::SongClip() const { return MakeClip("cam", cuts_, chart_.Seconds(chart_.Score().Bars()) + AfterSong, false); }

Asset<Clip> Concert::AppealClip(bool isPortrait) const {
    if (appealCuts_.empty()) return Clip::Make("apg", 1);  // the song has no appeal
    const double bars = appealCuts_.back().End().bar - appealCuts_.front().begin.bar;
    return MakeClip("apg", appealCuts_, chart_.Seconds(bars), isPortrait);
}

Asset<Clip> Concert::IdleClip() {
    const Asset<Clip> clip = Clip::Make("idl", 1, true);
    clip->AddTrack(
        {.node = "CamBase", .drive = Clip::Drive::Field, .component = "CamLookAt", .field = "camCut", .shape = Clip::Shape::Stepped, .keys = {0, 0}});
    return clip;
}

}  // namespace tools::concerts
