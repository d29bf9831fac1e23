// The charts and the direction of one song as text, and the assets that the game reads. content/charts/README.md tells how
// to write them.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "tools/Lines.h"
#include "tools/WriteJson.h"
#include "tools/synth/Score.h"

namespace charts {

class Chart {
public:
    explicit Chart(const std::string& path);  // raises an error that names the place

    std::string NotesJson() const;
    std::string ScenarioJson() const;
    JsonList PicturesJson() const;  // as all parts of a song's direction list them

    struct PolyPoint {
        int subtick;
        int lane;
    };
    struct Note {
        int64_t tick = 0;
        int lane = 0, from = 0;  // where the note ends, and where it appears
        double speed = 1;
        std::string type;
        int duration = 0;
        std::string endType;
        std::vector<PolyPoint> poly;
        tools::TextLine line;  // for messages
        bool IsHold() const { return duration > 0; }
    };
    struct Course {
        std::string name;  // lanes and difficulty: 4A
        int lanes = 0, firstTrack = 0;
        double speed = 1;
        std::vector<double> judge{4, 8, 11, 15};  // frames
        std::vector<Note> notes;                  // in order
        int Combo() const;                        // the highest possible combo: a hold counts twice
    };
    const std::vector<Course>& Courses() const { return courses_; }
    const std::vector<std::string>& Pictures() const { return pictures_; }  // for the stage: film_NAME, floor_NAME
    const synth::Score& Score() const { return *score_; }
    std::optional<double> FindOrder(std::string_view type) const;  // the bar of the first one, counted from 0
    int64_t BarTicks() const { return int64_t(480) * score_->beats; }
    double Seconds(double bar) const { return bar * score_->beats * 60 / score_->tempo; }

private:
    using Bar = std::vector<std::string>;  // tokens; each takes an equal share of the bar's time
    struct Section {
        tools::TextLine head;
        std::vector<std::pair<tools::TextLine, Bar>> bars;
    };
    struct Order {  // to the stage, the sound or the game
        double bar;
        std::string type, text;
    };
    struct Hold {  // one that has begun
        Note note;
        bool isWinding = false;
    };

    void ReadOrder(const tools::TextLine& line);
    void ReadCourse(const std::vector<tools::TextLine>& lines, size_t& at);
    void Place(Course& course, const std::map<std::string, Section>& sections);
    void PlaceToken(Course& course, std::map<int, Hold>& holds, const tools::TextLine& line, const std::string& token, int64_t tick);
    void Check(const Course& course) const;
    void CheckThumbs(const Course& course) const;
    void CheckFlicks(const Course& course) const;
    std::string Where(const Course& course, const Note& note) const;  // for messages
    double Ticks(double seconds) const { return seconds * 480 * score_->tempo / 60; }

    std::optional<synth::Score> score_;
    std::vector<Order> orders_;
    std::vector<std::string> pictures_;
    std::vector<Course> courses_;
};

}  // namespace charts
