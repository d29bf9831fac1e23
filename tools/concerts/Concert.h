// The show of one song: places of the dancers, camera, light, faces and mouths. It is computed from a text, the song's score and
// the events in its chart. content/concerts/README.md tells how to write the text. Concert.cpp reads it, ConcertFiles.cpp makes
// the content of the game's files.
#pragma once
#include <string>
#include <vector>

#include "engine/motion/Clip.h"
#include "tools/concerts/Audience.h"
#include "tools/concerts/Faces.h"
#include "tools/concerts/Singers.h"
#include "tools/concerts/StageEffects.h"
#include "tools/concerts/StageLight.h"

namespace tools::concerts {

class Concert {
public:
    // Mistakes in the text raise an error that names the line, as do faults of a shot, such as a camera that runs into a dancer.
    Concert(const std::string& path, const charts::Chart& chart, const Stagecraft& craft);
    Concert(const Concert&) = delete;  // its parts refer to each other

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
    // What is known while the lines of a section are read.
    struct SectionState {
        double begin, end;  // bars
        Moment next;        // when the next shot begins
        std::vector<Cut>& cuts;
        const Formation *from = nullptr, *to = nullptr;  // the dancers' places when it begins and ends
    };
    // Concert.cpp
    Text Read(const std::string& path);
    void AddSections(Text text);
    void AddSection(const Section& section, Moment begin, double end);
    void ReadLine(SectionState& section, const Line& written);
    Cut ReadCut(const Line& line, Moment begin, const Formation& from, const Formation& to) const;
    void AddCut(const Cut& cut);
    // ConcertFiles.cpp
    std::pair<Places, Places> PlacesIn(const std::vector<Cut>& cuts, size_t i) const;
    void AddCutEvents(std::vector<Event>& events, const std::vector<Cut>& cuts, bool isPortrait) const;
    static CameraPlace CameraIn(const std::vector<Cut>& cuts, size_t i, float share);
    Asset<Clip> MakeClip(const std::string& name, const std::vector<Cut>& cuts, double seconds, bool isPortrait) const;

    const charts::Chart& chart_;
    const Stagecraft& craft_;
    const Appeal appeal_;  // in bars
    std::vector<Cut> cuts_, appealCuts_;
    EventList events_;
    SongColors colors_;
    StageLight light_;
    StageEffects effects_;
    Audience audience_;
    Singers singers_;
    Faces faces_;
};

}  // namespace tools::concerts
