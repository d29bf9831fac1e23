// The show of one song: places of the dancers, camera, light, faces and mouths. It is computed from a text, the song's score and
// the events in its chart. content/concerts/README.md tells how to write the text. Concert.cpp reads it, ConcertFiles.cpp makes
// the content of the game's files, the other files hold one subject each.
#pragma once
#include <array>
#include <string>
#include <tuple>
#include <vector>

#include "engine/motion/Clip.h"
#include "tools/charts/Chart.h"
#include "tools/concerts/CameraPath.h"
#include "tools/concerts/Faces.h"

namespace tools::concerts {

std::string Short(double number);  // rounded to three decimals
std::string_view KanaOf(std::string_view syllable);  // the katakana of a sung syllable such as "shi", as FaceCtrl knows it; "ン" if it has no vowel

class Concert {
public:
    // Mistakes in the text raise an error that names the line, as do faults of a shot, such as a camera that runs into a dancer.
    Concert(const std::string& path, const charts::Chart& chart, const Stagecraft& craft);

    // The direction for landscape or portrait. In portrait, the program's camera (CameraCtrl) follows one dancer, except in gorgeous appeals.
    std::string DirectionJson(bool isPortrait) const;
    // The camera's clips for the song, for a gorgeous appeal, and for the time before the song, when the camera stands still.
    Asset<Clip> SongClip() const;
    Asset<Clip> AppealClip(bool isPortrait) const;
    static Asset<Clip> IdleClip();

private:
    using Line = TextLine;
    struct Cut {
        double bar = 0, bars = 0;
        const Shot* shot = nullptr;
        const Formation *from = nullptr, *to = nullptr;  // the dancers' places when it begins and ends
        int dancer = -1;
        bool isMirrored = false;
        Line line;
        CameraPath Path() const { return {*shot, *from, *to, dancer, isMirrored}; }
    };
    struct Singers {  // who sings from `bar` on
        double bar;
        std::array<bool, Dancers> sings;
    };
    enum class Way { Both, Landscape };
    struct Event {  // of the direction
        double time;       // seconds
        JsonPart members;  // JSON; DirectionJson adds the times and "appeal"
        bool isOfAppeal = false;
        Way way = Way::Both;
    };
    // The pictures on the big screen and on the floor.
    struct Pictures {
        std::string film, floor;  // names from the chart's list; "": none is set
        double filmBegin = 0, filmBeats = 8;  // the bar in which the film begins, and how many beats one run of it takes
        bool isLive = false;      // the screen shows the stage itself where ShowsStage allows it
        double turns = 1;         // speed factor for the floor's picture
    };
    struct LightAt {
        double bar;
        const Light* light;
        Pictures pictures;
    };
    struct EffectAt {
        double bar;
        std::string target;
        bool isOn, isOfAppeal;
    };
    struct Section {
        Line head;
        std::vector<Line> lines;
    };

    void Play(const Section& section, double begin, double bars, bool isAppeal);
    void AddCut(const Line& line, size_t word, double bar, const Formation& from, const Formation& to, std::vector<Cut>& cuts);
    bool ReadFace(const Line& line, size_t word, double bar);
    bool ReadAudience(const Line& line, size_t word, double bar, double end);
    void AddSwings();
    bool ReadEffect(const Line& line, size_t word, double bar);
    void AddEffects();
    void AddEffect(const std::string& target, bool isOn, double bar, bool isOfAppeal);
    // Singers.cpp
    void AddSingers(const Line& line, size_t word, double bar);
    const Singers* SingersAt(double bar) const;
    void AddLips(const synth::Score& score);
    void CheckVoices(const synth::Score& score) const;
    // StageLight.cpp
    std::string ColorText(int color, float strength) const;
    bool ReadPicture(const Line& line, size_t word, double bar);
    bool ShowsStage(double bar) const;
    void AddPicture(JsonPart& event, const Pictures& pictures, std::string_view target, double bar) const;
    void AddLight(const LightAt& light, double end);
    void AddLamp(const Lamp& lamp, const LightAt& at, double end);
    void AddIdolLight(const Light& light, double begin, double end);
    // ConcertFiles.cpp
    void AddCutEvents(std::vector<Event>& events, bool isAppeal, bool isPortrait) const;
    Asset<Clip> MakeClip(const std::string& name, const std::vector<Cut>& cuts, double seconds, bool isPortrait) const;

    void Add(double bar, JsonPart members, Way way = Way::Both) { events_.push_back({chart_.Seconds(bar), std::move(members), isAppeal_, way}); }

    const charts::Chart& chart_;
    const Stagecraft& craft_;
    std::vector<Color> colors_;
    std::vector<Cut> cuts_, appealCuts_;
    std::vector<Event> events_;
    std::vector<Singers> singers_;
    std::vector<std::tuple<double, int, int>> swings_;  // first bar, motion, length in beats
    std::vector<EffectAt> effects_;
    Pictures pictures_;  // the pictures set so far; the next light uses them
    Faces faces_;
    bool isAppeal_ = false;
    double end_ = 0;  // bars
    double appealBegin_ = 0, appealEnd_ = 0;  // bars; equal if the song has no appeal
};

}  // namespace tools::concerts
