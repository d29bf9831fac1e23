// The show of one song: places of the dancers, camera, light, faces and mouths. It is computed from a text, the song's score and
// the orders in its chart. content/concerts/README.md tells how to write one. Two files share the work: this one's reads,
// ConcertFiles writes what the game gets.
#pragma once
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <tuple>
#include <vector>

#include "engine/motion/Clip.h"
#include "tools/charts/Chart.h"
#include "tools/concerts/CameraPath.h"
#include "tools/concerts/Faces.h"

namespace concerts {

std::string Short(double number);  // to a thousandth

class Concert {
public:
    // Raises an error that names the place in the text, also if the camera would hit a dancer.
    Concert(const std::string& path, const charts::Chart& chart, const Stagecraft& craft);

    // The direction for landscape or portrait, as the game reads it. In portrait, the program's camera shows a single dancer.
    std::string DirectionJson(bool isPortrait) const;
    // The camera's work: all of the song, and that of a special appeal.
    Asset<Clip> SongWork() const;
    Asset<Clip> AppealWork(bool isPortrait) const;
    static Asset<Clip> IdleWork();

private:
    using Line = tools::TextLine;
    struct Cut {
        double bar = 0, bars = 0;
        const Shot* shot = nullptr;
        const Formation* formation = nullptr;
        int dancer = -1;
        bool isMirrored = false;
        Line line;
        CameraPath Path() const { return {*shot, *formation, dancer, isMirrored}; }
    };
    struct Switch {  // who sings from then on
        double bar;
        std::array<bool, Dancers> sings;
    };
    enum class Way { Both, Landscape };
    struct Order {  // one event
        double bar;
        JsonPart members;  // but the times
        bool isOfAppeal = false;
        Way way = Way::Both;
    };
    // The pictures on the big screen, which also lights the surroundings, and on the floor.
    struct Pictures {
        std::string film, floor;  // names from the chart's list; "": the stage's own
        double filmBegin = 0, filmBeats = 8;  // filmBegin in bars; filmBeats: length of one run
        bool isLive = false;      // the screen shows the stage itself
        double turns = 1;         // speed of the floor's picture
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
    void AddCut(const Line& line, size_t word, double bar, const Formation& formation, std::vector<Cut>& cuts);
    bool ReadAudience(const Line& line, size_t word, double bar, double end);
    bool ReadFace(const Line& line, size_t word, double bar);
    bool ReadPicture(const Line& line, size_t word, double bar);
    bool ReadEffect(const Line& line, size_t word, double bar);
    void AddLight(const LightAt& light, double end);
    void AddIdolLight(const Light& light, double bar);
    void AddPicture(JsonPart& order, const Pictures& pictures, std::string_view target, double bar) const;
    void AddSwitch(const Line& line, size_t word, double bar);
    const Switch* SwitchAt(double bar) const;
    void AddLips(const synth::Score& score);
    void CheckVoices(const synth::Score& score) const;
    bool ShowsStage(double bar) const;
    void AddSwings();
    void AddEffects();
    void AddEffect(const std::string& target, bool isOn, double bar, bool isOfAppeal);
    void Add(double bar, JsonPart members, Way way = Way::Both) { orders_.push_back({bar, std::move(members), isAppeal_, way}); }

    std::string ColorText(int color, float strength) const;
    Asset<Clip> MakeClip(const std::string& name, const std::vector<Cut>& cuts, double seconds, bool isPortrait) const;

    const charts::Chart& chart_;
    const Stagecraft& craft_;
    std::vector<Color> colors_;
    std::vector<Cut> cuts_, appealCuts_;
    std::vector<Order> orders_;
    std::vector<Switch> switches_;
    std::vector<std::tuple<double, int, int>> swings_;  // first bar, motion, length in beats
    std::vector<EffectAt> effects_;
    Pictures pictures_;  // as last told
    Faces faces_;
    bool isAppeal_ = false;
    double end_ = 0;  // bars
    double appealBegin_ = 0, appealEnd_ = 0;  // in bars, too; equal if there is none
};

}  // namespace concerts
