// Reads the text with a song's charts and the main events of its direction, and makes the game's files from it.
// content/charts/README.md tells how to write the text.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "tools/shared/Lines.h"
#include "tools/shared/WriteJson.h"
#include "tools/synth/Score.h"

namespace tools::charts {

constexpr int TicksPerBeat = 480;

class Chart {
public:
    explicit Chart(const std::string& path);  // an error names the file, and the line if one is wrong

    std::string NotesJson() const;
    std::string ScenarioJson() const;
    JsonList PicturesJson() const;  // target and name of each picture, for "texs" in the files of the song's direction

    struct PolyPoint {
        int subtick;
        int lane;
    };
    struct Note {
        int64_t tick = 0;
        int lane = 0, from = 0;  // lane: where the player hits it; from: the lane in which it appears
        double speed = 1;
        std::string type;
        int duration = 0;
        std::string endType;
        std::vector<PolyPoint> poly;
        TextLine line;  // error messages name it
        bool IsHold() const { return duration > 0; }
    };
    struct Course {
        std::string name;  // lanes and difficulty: 4A
        int lanes = 0, firstTrack = 0;
        double speed = 1;
        std::vector<double> judge{4, 8, 11, 15};  // frames that a hit may be early or late: perfect, great, good, bad
        std::vector<Note> notes;                  // sorted by time
        int Combo() const;                        // the highest possible combo: a hold counts twice
    };
    const std::vector<Course>& Courses() const { return courses_; }
    const std::vector<std::string>& Pictures() const { return pictures_; }  // names of the stage's pictures: film_NAME, floor_NAME
    const synth::Score& Score() const { return *score_; }
    std::optional<double> FindEvent(std::string_view type) const;  // when the first event of that type comes, in bars from the song's beginning
    int64_t BarTicks() const { return int64_t(TicksPerBeat) * score_->beats; }
    double Seconds(double bar) const { return bar * score_->beats * 60 / score_->tempo; }

private:
    struct Bar {
        TextLine line;
        std::vector<std::string> tokens;  // each takes an equal share of the bar's time
    };
    struct Section {
        TextLine head;
        std::vector<Bar> bars;
    };
    using Sections = std::map<std::string, Section>;
    struct Event {  // an event of the direction
        double bar;
        std::string type, text;
    };

    double ReadBar(const TextLine& line) const;
    void ReadEvent(const TextLine& line);
    void ReadLyric(const TextLine& line);
    void ReadCourse(const std::vector<TextLine>& lines, size_t& at);
    static Sections ReadSections(const std::vector<TextLine>& lines, size_t& at);
    void PlaceNotes(Course& course, const Sections& sections);
    // Checks.cpp
    void Check(const Course& course) const;
    void CheckThumbs(const Course& course) const;
    void CheckFlicks(const Course& course) const;
    std::string Where(const Course& course, const Note& note) const;  // the place that error messages name
    double Ticks(double seconds) const { return seconds * TicksPerBeat * score_->tempo / 60; }

    std::optional<synth::Score> score_;
    std::vector<Event> events_;
    std::vector<std::string> pictures_;
    std::vector<Course> courses_;
};

}  // namespace tools::charts
