// The show of one song: places of the dancers, camera, light, faces and mouths. It is computed from a text, the song's score and
// the events in its chart. content/concerts/README.md tells how to write the text. Concert.cpp reads it, ConcertFiles.cpp makes
// the content of the game's files, the other files hold one subject each.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/motion/Clip.h"
#include "tools/charts/Chart.h"
#include "tools/concerts/CameraPath.h"
#include "tools/concerts/Events.h"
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
    struct Section {
        Line head;
        std::vector<Line> lines;
    };
    struct Text {
        Line first;  // errors that concern the whole text name it
        std::map<std::string, Section> sections;
    };
    struct Cut {
        Moment begin;
        double bars = 0;
        const Shot* shot = nullptr;
        const Formation *from = nullptr, *to = nullptr;  // the dancers' places when it begins and ends
        Group shown;       // the first one is in focus
        std::string face;  // that they make meanwhile; "": they keep theirs
        bool isMirrored = false;
        Line line;
        Moment End() const { return {begin.bar + bars, begin.isOfAppeal}; }
        CameraPath Path() const { return {*shot, *from, *to, shown, isMirrored}; }
    };
    struct Singers {  // who sings from `bar` on
        double bar;
        std::array<bool, Dancers> sings;
    };
    struct SwingAt {  // how the audience moves from `bar` on
        double bar;
        int motion, beats;  // beats: the motion's length
    };
    struct EffectAt {
        Moment at;
        std::string_view target;
        bool isOn;
    };
    // The pictures on the big screen and on the floor.
    struct Pictures {
        std::string film, floor;  // names from the chart's list; "": none is set
        double filmBegin = 0, filmBeats = 8;  // the bar in which the film begins, and how many beats one run of it takes
        bool isLive = false;      // the screen shows the stage itself where ShowsStage allows it
        double turns = 1;         // speed factor for the floor's picture
    };
    struct LightAt {
        Moment at;
        const Light* light;
        Pictures pictures;
    };
    struct SectionState {  // while the lines of a section are read
        double begin, end;  // bars
        Moment next;        // when the next shot begins
        std::vector<Cut>& cuts;
        const Formation *from = nullptr, *to = nullptr;  // the dancers' places when it begins and ends
        std::vector<LightAt> lights{};
    };
    struct LampNow {
        const Lamp& lamp;
        const LightAt& light;
        int color;  // number of its present colour
    };

    // Concert.cpp
    Text Read(const std::string& path);
    void AddSections(Text text);
    void AddSection(const Section& section, Moment begin, double end);
    void ReadLine(SectionState& section, const Line& written);
    void AddLights(const std::vector<LightAt>& lights, double sectionEnd);
    Cut ReadCut(const Line& line, Moment begin, const Formation& from, const Formation& to) const;
    void AddCut(const Cut& cut);
    // ReadFace and the other functions Read... that return a bool return false if the line is about something else.
    bool ReadFace(const Line& line, Moment at);
    // Audience.cpp
    bool ReadAudience(const Line& line, Moment at, double end);
    void AddCall(Moment at, std::string_view type, int call);
    void AddSwings();
    // StageEffects.cpp
    bool ReadEffect(const Line& line, Moment at);
    void AddEffects();
    void AddEffect(const EffectAt& effect);
    // Singers.cpp
    bool ReadSingers(const Line& line, Moment at);
    const Singers* SingersAt(double bar) const;
    void AddLips();
    double SilentSeconds(const Cut& cut) const;
    void CheckVoices() const;
    // StageLight.cpp
    const Color& ColorOf(int number) const;  // from 1 on
    std::string ColorText(int number, float strength) const;  // 0: white
    bool ReadPicture(const Line& line, double bar);
    bool ShowsStage(double bar) const;
    void AddPicture(JsonPart& event, const Pictures& pictures, std::string_view target, double bar) const;
    void AddLight(const LightAt& light, double end);
    void AddLamp(const Lamp& lamp, const LightAt& light, double end);
    JsonPart LampEvent(const LampNow& now, double bar, double fadeBeats, float brightness = 1) const;
    void AddScreenChanges(const LampNow& now, Moment begin, double end);
    void AddFlashes(const LampNow& now, Moment begin, double end);
    void AddIdolLight(const Light& light, Moment begin, double end);
    // ConcertFiles.cpp
    std::pair<Places, Places> PlacesIn(const std::vector<Cut>& cuts, size_t i) const;
    void AddCutEvents(std::vector<Event>& events, const std::vector<Cut>& cuts, bool isPortrait) const;
    static CameraPlace CameraIn(const std::vector<Cut>& cuts, size_t i, float share);
    Asset<Clip> MakeClip(const std::string& name, const std::vector<Cut>& cuts, double seconds, bool isPortrait) const;

    double Beat() const { return 1 / double(chart_.Score().beats); }  // in bars
    void Add(Moment at, JsonPart members) { events_.push_back({chart_.Seconds(at.bar), std::move(members), at.isOfAppeal}); }

    const charts::Chart& chart_;
    const Stagecraft& craft_;
    const Appeal appeal_;  // in bars
    std::vector<Color> colors_;
    std::vector<Cut> cuts_, appealCuts_;
    std::vector<Event> events_;
    std::vector<Singers> singers_;
    std::vector<SwingAt> swings_;
    std::vector<EffectAt> effects_;
    Pictures pictures_;  // the pictures set so far; the next light uses them
    Faces faces_;
};

}  // namespace tools::concerts
