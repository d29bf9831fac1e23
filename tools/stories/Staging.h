// Places idols on a story's stage, turns their eyes, and sets the camera. The results are rows of a cut.
#pragma once
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Vector.h"
#include "engine/data/JsonValue.h"
#include "tools/shared/WriteJson.h"

namespace tools::stories {

struct StageRow {
    std::string command;
    std::string who;  // an idol's code
    std::vector<std::string> arguments;
    int from = 0, to = 1;  // frames, counted from the frame at which the row is added to the cut
};
using StageRows = std::vector<StageRow>;

class Staging {
public:
    Staging() = default;
    // places: commu_preset_transform, the places on the stage. souls: chara_soul, which has the idols' heights.
    Staging(const JsonValue& places, const JsonValue& souls);

    JsonPart Heights() const;  // the content of commu_chara_height: the heights of all idols

    const std::vector<std::string>& Cast() const { return cast_; }  // the idols on the stage, from left to right
    // Up to three idols take their places, and everybody else leaves. The camera shows the whole cast.
    StageRows SetCast(std::vector<std::string> cast);
    StageRows ShowAll();
    StageRows Refresh();  // sets cast, background and camera again, for a label that the story can reach in several ways
    // Moves the camera closer to one idol, or to two side by side.
    StageRows Show(const std::vector<std::string>& idols);
    bool ShowsAll() const { return shown_.empty(); }                       // false while the camera is nearer
    bool IsNear() const { return !shown_.empty() && !shown_[0].empty(); }  // after Show(), but not after Push()
    // Lowers an idol in her place, as if she sat, until she rises or gets a new place. If isSeen, she moves slowly.
    StageRows Seat(const std::string& idol, bool isSeen);
    StageRows Rise(const std::string& idol);
    // Moves an idol in or out over the upper or lower edge of the picture, as if she climbed a tree or hid behind a chimney.
    StageRows Climb(const std::string& idol, bool isAbove, bool comes);
    bool Push(bool isNearer);  // notes that the camera moves nearer, or back; returns false if it should move nearer, but is near already
    void SetAway(const std::string& idol, bool isAway) {  // isAway: she has left, but keeps her place
        if (isAway) away_.insert(idol);
        else away_.erase(idol);
    }
    bool IsAway(const std::string& idol) const { return away_.contains(idol); }
    StageRows Return(const std::string& idol);  // shows an idol again, unless a close shot hides her
    // The others look at the speaker. If the speaker isn't on the stage, or alone there, all look ahead.
    StageRows LookAt(std::string speaker);
    void LookElsewhere() { lookedAt_.reset(); }  // notes that an idol looks aside, until the next LookAt

private:
    Vector3 PlaceOf(const std::string& idol) const;
    float SizeOf(const std::string& idol) const;  // 1 is the usual height
    float FaceOf(const std::string& idol) const;  // how high her face is above the floor
    StageRow Sink(const std::string& idol, float depth, int from) const;
    StageRows SinkSlowly(const std::string& idol, float depth, float end, int frames) const;
    StageRows Background(float scale, float shift);

    std::map<std::string, Vector3, std::less<>> places_;
    std::map<std::string, float, std::less<>> sizes_;
    std::vector<std::string> cast_, seen_;  // seen_: all who were on stage
    // Whom a close shot shows and hides; an empty name in shown_: the camera has to move again for the same shot.
    std::vector<std::string> shown_, hidden_;
    std::set<std::string> seated_, away_;
    bool isPushed_ = false;
    std::optional<std::string> lookedAt_;  // by all the others; "": they look ahead; none: unknown
    float scale_ = 1, shift_ = 0;
};

}  // namespace tools::stories
