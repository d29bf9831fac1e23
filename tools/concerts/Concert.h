// The concert of one song: who stands where, what the camera shows, and how light, faces and mouths go along. Made of its text,
// of the song's score and of the orders in its chart. content/concerts/README.md tells how to write one.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <tuple>
#include <vector>

#include "engine/motion/Clip.h"
#include "tools/charts/Chart.h"
#include "tools/concerts/CameraPath.h"

namespace concerts {

class Concert {
public:
    // Raises an error that names the place, also where the camera would run into somebody.
    Concert(const std::string& path, const charts::Chart& chart, const Stagecraft& craft);

    // The direction for one way of holding the screen, as the game reads it. Upright, one dancer is shown by the program's camera.
    std::string DirectionJson(bool isPortrait) const;
    // The camera's work: all of the song, and that of a special appeal.
    Asset<Clip> SongWork() const;
    Asset<Clip> AppealWork(bool isPortrait) const;
    static Asset<Clip> IdleWork();

private:
    using Line = synth::TextLine;
    struct Cut {
        double bar = 0, bars = 0;
        const Shot* shot = nullptr;
        const Formation* formation = nullptr;
        int dancer = -1;
        bool isMirrored = false;
        CameraPath Path() const { return {*shot, *formation, dancer, isMirrored}; }
    };
    struct Order {  // one event
        double bar;
        std::string text;  // its members beside the times
        bool isOfAppeal = false;
    };
    struct Section {
        Line head;
        std::vector<Line> lines;
    };

    void Play(const Section& section, double begin, double bars, bool isAppeal);
    void AddCut(const Line& line, size_t word, double bar, const Formation& formation, std::vector<Cut>& cuts);
    void AddLight(const Light& light, double begin, double end);
    void AddIdolLight(const Light& light, double bar);
    void AddFace(int dancer, const std::string& face, double bar);  // -1: all
    void AddLook(int dancer, bool atCamera, double bar);
    void AddSwitch(const Line& line, size_t word, double bar);
    void AddLips(const synth::Score& score);
    void AddSwings();
    void Add(double bar, std::string text) { orders_.push_back({bar, std::move(text), isAppeal_}); }

    std::string ColorText(int color, float strength) const;
    Asset<Clip> MakeClip(const std::string& name, const std::vector<Cut>& cuts, double seconds, float lensFactor) const;

    const charts::Chart& chart_;
    const Stagecraft& craft_;
    std::vector<Color> colors_;
    std::vector<Cut> cuts_, appealCuts_;
    std::vector<Order> orders_;
    std::vector<std::tuple<double, int, int>> swings_;  // from which bar, which motion, how many beats
    std::array<std::string, Dancers> faces_;  // as last told
    bool isAppeal_ = false;
    double end_ = 0;  // bars
};

}  // namespace concerts
