#include "tools/concerts/Faces.h"

#include <algorithm>
#include <map>

namespace tools::concerts {

namespace {

struct Face {
    const char* name;  // as the game calls it
    int cheeks = 0;    // how red they are
};
const std::map<std::string, Face> Names{
    {"plain", {"通常"}}, {"bright", {"明るい"}}, {"relieved", {"安堵"}}, {"shy", {"照れる", 2}}, {"smile", {"微笑み"}}, {"wry", {"困り笑い"}},
    {"serious", {"真剣"}}, {"bold", {"不敵な笑い"}}, {"thinking", {"考える"}}, {"surprised", {"驚き"}}, {"sad", {"哀しみ"}}, {"wink_r", {"右ウィンク"}},
    {"wink_l", {"左ウィンク"}}};

constexpr double LidsDown = 0.1;           // seconds that lids need to close
constexpr double BetweenBlinks[] = {3.1, 4.4, 2.7, 4.9, 3.6};
constexpr double AroundSpecialNote = 0.6;  // seconds without blinks around an appeal's start and end: the special note may be hit early or late
constexpr double Posing = 1.2;             // seconds without blinking at the end of an appeal
constexpr double AfterAppeal = 0.03;       // seconds until the first dancer's face and gaze are set again

JsonPart FaceEvent(int dancer, const std::string& face, bool isClosed) {
    const Face& known = Names.at(face);
    JsonPart event{{"type", "FACE_CHANGE"}, {"idol", dancer}, {"str", known.name}, {"cheeklv", known.cheeks}};
    return isClosed ? event.Add("eyeclose", true) : event;
}
JsonPart LookEvent(int dancer, bool atCamera) { return {{"type", "EYE_DIR_CHANGE"}, {"track", 11}, {"idol", dancer}, {"str", atCamera ? "LookCamera" : "Front"}}; }

}  // namespace

void Faces::Show(const TextLine& line, int dancer, const std::string& face, double time, bool isOfAppeal) {
    if (!Names.contains(face)) line.Fail("there is no face \"" + face + "\"");
    last_[size_t(dancer)] = face;
    changes_.push_back({time, dancer, isOfAppeal, face, {}, {}});
}
void Faces::Close(int dancer, bool isClosed, double time, bool isOfAppeal) { changes_.push_back({time, dancer, isOfAppeal, "", isClosed, {}}); }
void Faces::Look(int dancer, bool atCamera, double time, bool isOfAppeal) { changes_.push_back({time, dancer, isOfAppeal, "", {}, atCamera}); }

std::vector<Faces::Moment> Faces::MomentsOf(int dancer, bool isOfAppeal) const {
    std::vector<Change> own;
    for (const Change& change : changes_)
        if (change.dancer == dancer && change.isOfAppeal == isOfAppeal && !change.atCamera) own.push_back(change);
    std::ranges::stable_sort(own, {}, &Change::time);
    std::vector<Moment> moments;
    for (const Change& change : own) {
        Moment next = moments.empty() ? Moment() : moments.back();
        next.time = change.time;
        if (!change.face.empty()) next.face = change.face;
        if (change.isClosed) next.isClosed = *change.isClosed;
        if (!moments.empty() && moments.back().time == next.time) moments.pop_back();
        moments.push_back(next);
    }
    return moments;
}

void Faces::Write(double end, const Appeal& appeal, bool isPortrait, const Add& add) const {
    for (int dancer = 0; dancer < Dancers; ++dancer) {
        for (const bool isOfAppeal : {false, true}) {
            const std::vector<Moment> moments = MomentsOf(dancer, isOfAppeal);
            for (const Moment& moment : moments) add(moment.time, FaceEvent(dancer, moment.face, moment.isClosed), isOfAppeal);
            if (isOfAppeal) WriteBlinks(dancer, moments, appeal.begin + AroundSpecialNote, appeal.end - Posing, {}, true, add);
            else WriteBlinks(dancer, moments, 0, end, appeal, false, add);
            // After an appeal the game itself restores the faces of all but the first dancer.
            if (isOfAppeal || dancer != 0 || appeal.end <= appeal.begin) continue;
            Moment then;
            for (const Moment& moment : moments)
                if (moment.time <= appeal.end) then = moment;
            add(appeal.end + AfterAppeal, FaceEvent(0, then.face, then.isClosed), false);
        }
        if (!isPortrait) WriteLooks(dancer, appeal, add);
    }
    if (isPortrait) WriteUprightLooks(end, appeal, add);
}

// Each dancer blinks in her own rhythm, but not when an appeal begins or ends: a gorgeous appeal could skip the event that opens her eyes.
void Faces::WriteBlinks(int dancer, const std::vector<Moment>& moments, double begin, double end, const Appeal& without, bool isOfAppeal, const Add& add) const {
    if (moments.empty()) return;
    int count = dancer;
    for (double time = begin + 0.4 + 0.55 * dancer; time < end; time += BetweenBlinks[size_t(count++) % std::size(BetweenBlinks)]) {
        const auto isNear = [&](double other) { return std::abs(time - other) < AroundSpecialNote; };
        if (without.end > without.begin && (isNear(without.begin) || isNear(without.end))) continue;
        const Moment* now = nullptr;
        bool isBusy = false;
        for (const Moment& moment : moments)
            if (moment.time <= time) now = &moment;
            else isBusy = isBusy || moment.time < time + 3 * LidsDown;
        if (!now || isBusy || now->isClosed || now->face.starts_with("wink")) continue;
        add(time, FaceEvent(dancer, now->face, true), isOfAppeal);
        add(time + LidsDown, FaceEvent(dancer, now->face, false), isOfAppeal);
    }
}

void Faces::WriteLooks(int dancer, const Appeal& appeal, const Add& add) const {
    const Change* then = nullptr;
    std::vector<Change> own;
    for (const Change& change : changes_)
        if (change.dancer == dancer && change.atCamera) own.push_back(change);
    std::ranges::stable_sort(own, {}, &Change::time);
    for (const Change& change : own) {
        add(change.time, LookEvent(dancer, *change.atCamera), change.isOfAppeal);
        if (!change.isOfAppeal && change.time <= appeal.end) then = &change;
    }
    if (dancer == 0 && appeal.end > appeal.begin) add(appeal.end + AfterAppeal, LookEvent(0, then && *then->atCamera), false);
}

// In portrait, the first dancer is the only one visible, so she looks away from the camera just for moments.
void Faces::WriteUprightLooks(double end, const Appeal& appeal, const Add& add) {
    constexpr double Away = 0.9;
    add(0, LookEvent(0, true), false);
    if (appeal.end > appeal.begin) {
        add(appeal.begin, LookEvent(0, true), true);
        add(appeal.end + AfterAppeal, LookEvent(0, true), false);
    }
    int count = 0;
    for (double time = 6; time < end; time += 2 * BetweenBlinks[size_t(count++) % std::size(BetweenBlinks)]) {
        if (time + Away > appeal.begin - AroundSpecialNote && time < appeal.end + AroundSpecialNote) continue;
        add(time, LookEvent(0, false), false);
        add(time + Away, LookEvent(0, true), false);
    }
}

}  // namespace tools::concerts
