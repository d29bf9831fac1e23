// Places idols on a story's stage, turns their eyes, and sets the camera. The results are rows of a cut.
#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vector.h"
#include "engine/data/JsonValue.h"
#include "tools/WriteJson.h"

namespace stories {

struct StageRow {
    std::string command;
    std::string who;  // an idol's code
    std::vector<std::string> arguments;
    int from = 0, to = 1;  // frames of the cut
};
using StageRows = std::vector<StageRow>;

class Staging {
public:
    Staging() = default;
    // The stage's places, as stories download them, and the table that tells how tall idols are: "chara_soul".
    Staging(const JsonValue& places, const JsonValue& souls);

    JsonPart Heights() const;  // of all idols, as stories download them

    const std::vector<std::string>& Cast() const { return cast_; }  // from left to right
    // One to three idols take their places, everybody else leaves; the camera shows all.
    StageRows SetCast(std::vector<std::string> cast);
    StageRows ShowAll();
    StageRows Refresh();  // everything again, for a point that the story can reach from several places
    // Moves the camera closer: to one of them, or two side by side.
    StageRows Show(const std::vector<std::string>& idols);
    // Lowers her in her place until she rises or gets a new place. Takes some frames if it is visible.
    StageRows Seat(const std::string& idol, bool isSeen);
    StageRows Rise(const std::string& idol);
    // Over the upper or lower edge of the picture: out of a tree, from behind a chimney.
    StageRows Climb(const std::string& idol, bool isAbove, bool comes);
    bool Push(bool isNearer);  // moves the camera from its position; never nearer twice
    void SetAway(const std::string& idol, bool isAway) { isAway ? void(away_.insert(idol)) : void(away_.erase(idol)); }  // she has left, but keeps her place
    bool IsAway(const std::string& idol) const { return away_.contains(idol); }
    StageRows Return(const std::string& idol);  // she is visible again, unless the camera is too close to others
    // The others look at the speaker; "": all look ahead.
    StageRows LookAt(const std::string& speaker);

private:
    Vector3 PlaceOf(const std::string& idol) const;
    float SizeOf(const std::string& idol) const;  // as a share of the usual
    float FaceOf(const std::string& idol) const;  // its height
    StageRow Sink(const std::string& idol, float depth, int from) const;
    StageRows SinkSlowly(const std::string& idol, float depth, float end, int frames) const;
    StageRows Background(float scale, float shift);

    std::map<std::string, Vector3, std::less<>> places_;
    std::map<std::string, float, std::less<>> sizes_;
    std::vector<std::string> cast_, seen_, shown_, hidden_;  // seen at any time; shown by a nearer camera, and hidden meanwhile
    std::set<std::string> seated_, away_;
    bool isPushed_ = false;
    std::string lookedAt_;
    float scale_ = 1, shift_ = 0;
};

}  // namespace stories
