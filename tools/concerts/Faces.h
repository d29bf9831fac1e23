// The faces of all dancers during a song: expressions, eyes, and blinking.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "tools/charts/Chart.h"
#include "tools/concerts/Events.h"
#include "tools/concerts/Stagecraft.h"

namespace tools::concerts {

class Faces {
public:
    Faces(const charts::Chart& chart, const Appeal& appeal);  // appeal: in bars

    bool Read(const TextLine& line, Moment at);  // false if the line is about something else
    // dancer: 0 is the first one.
    void Show(const TextLine& line, int dancer, const std::string& face, Moment at);
    void Look(int dancer, bool atCamera, Moment at);
    const std::string& Last(int dancer) const { return last_[size_t(dancer)]; }  // the last expression set; "" at first

    void AddEvents(std::vector<Event>& events, bool isPortrait) const;

private:
    struct Change {
        double time;  // seconds
        int dancer;
        bool isOfAppeal;
        std::string face;  // "": unchanged
        std::optional<bool> isClosed, atCamera;
    };
    struct Expression {  // what applies from `time` on
        double time = 0;
        std::string face = "normal";
        bool isClosed = false;
    };
    void Close(int dancer, bool isClosed, Moment at);
    std::vector<Change> ChangesOf(int dancer, bool ofGaze) const;
    std::vector<Expression> ExpressionsOf(int dancer, bool isOfAppeal) const;
    void AddExpressions(std::vector<Event>& events, int dancer, bool isOfAppeal) const;
    void AddBlinks(std::vector<Event>& events, int dancer, const std::vector<Expression>& expressions, bool isOfAppeal) const;
    void AddGaze(std::vector<Event>& events, int dancer) const;
    void AddGazeInPortrait(std::vector<Event>& events) const;

    const charts::Chart& chart_;
    const Appeal appeal_;  // in seconds
    std::vector<Change> changes_;
    std::array<std::string, Dancers> last_;
};

}  // namespace tools::concerts
