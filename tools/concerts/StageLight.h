// The stage's light during a song, and the pictures on the big screen and the floor.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "tools/concerts/Cut.h"

namespace tools::concerts {

// The colours of the song's light. Lamps name them by number: from 1 on, 0 is white.
class SongColors {
public:
    void Read(const TextLine& line);  // "colors #7FD8FF #FF8FD0"
    bool IsEmpty() const { return colors_.empty(); }
    const Color& At(int number) const { return colors_[size_t(number - 1) % colors_.size()]; }  // from 1 on
    int After(int number) const { return number % int(colors_.size()) + 1; }
    std::string Text(int number, float strength) const;

private:
    std::vector<Color> colors_;
};

class StageLight {
public:
    // cuts: those of the song; more are added later.
    StageLight(const charts::Chart& chart, const Appeal& appeal, const SongColors& colors, const std::vector<Cut>& cuts, EventList& events)
        : chart_(chart), appeal_(appeal), colors_(colors), cuts_(cuts), events_(events) {}

    bool ReadPicture(const TextLine& line, double bar);                                      // false if the line is about something else
    void Set(Moment at, const Light& light) { lights_.push_back({at, &light, pictures_}); }  // until the next light, or the section's end
    void EndSection(double end);                                                             // adds the events of the section's lights

private:
    // The pictures on the big screen and on the floor.
    struct Pictures {
        std::string film, floor;              // names from the chart's list; "": none is set
        double filmBegin = 0, filmBeats = 8;  // the bar in which the film begins, and how many beats one run of it takes
        bool isLive = false;                  // the screen shows the stage itself where ShowsStage allows it
        double turns = 1;                     // speed factor for the floor's picture
    };
    struct LightAt {
        Moment at;
        const Light* light;
        Pictures pictures;
    };
    struct LampNow {
        const Lamp& lamp;
        const LightAt& light;
        int color;  // number of its present colour
    };
    bool ShowsStage(double bar) const;
    void AddPicture(JsonPart& event, const Pictures& pictures, std::string_view target, double bar) const;
    void AddLight(const LightAt& light, double end);
    void AddLamp(const Lamp& lamp, const LightAt& light, double end);
    JsonPart LampEvent(const LampNow& now, double bar, double fadeBeats, float brightness = 1) const;
    void AddScreenChanges(const LampNow& now, Moment begin, double end);
    void AddFlashes(const LampNow& now, Moment begin, double end);
    void AddIdolLight(const Light& light, Moment begin, double end);

    const charts::Chart& chart_;
    const Appeal& appeal_;  // in bars
    const SongColors& colors_;
    const std::vector<Cut>& cuts_;
    EventList& events_;
    Pictures pictures_;            // the pictures set so far; the next light uses them
    std::vector<LightAt> lights_;  // of the present section
};

}  // namespace tools::concerts
