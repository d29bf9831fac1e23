// Converts a story that people write into a scenario; see content/stories/README.md.
#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "story/engine/ScenarioData.h"
#include "tools/stories/Staging.h"

namespace stories {

using Idols = std::map<std::string, std::string, std::less<>>;  // name to code
Idols ReadIdols(const JsonValue& list);

class Story {
public:
    // The name is the scenario's. Raises an error that tells the line.
    Story(std::string name, std::string_view text, Idols idols, Staging staging = {});

    Ovra::ScenarioData scenario;
    using Texts = std::vector<std::pair<std::string, std::string>>;
    Texts lines;   // all that is read in it, by key
    Texts titles;  // what other screens tell about it

    struct SpokenLine {
        std::string cue, idol, text;
    };
    std::vector<SpokenLine> voices;  // what idols say

private:
    using Words = std::vector<std::string>;
    struct Option {
        std::string text, label, effect, points;
        int line;
    };
    struct Way {  // from a row of the branch to a label
        std::string label;
        int points = 0, line = 0;
    };
    [[noreturn]] void Fail(const std::string& what) const { Fail(what, line_); }
    [[noreturn]] void Fail(const std::string& what, int line) const;

    void TakeLine(const std::string& text);
    bool TakeOrder(const std::string& word, const std::string& rest);
    void TakeOption(const std::string& text);
    void EndChoice();
    void Say(const std::string& speaker, const std::string& text);
    void Direct(const std::string& text);
    void SetScene(const std::string& text, bool isWiped);
    void Shoot(const Words& names);
    void Relax(int after);

    struct Span {
        int from, to;  // frames of the cut
        bool isTold;   // by the author
    };
    Span TakeSpan(Words& words) const;
    void ResetAfterCut(const StageRow& ending);
    void TakeFace(const std::string& who, std::string& face, int from);
    void TakePose(const std::string& who, Words& words, Span& span);
    void Wait(const std::string& who, int frames, Span& span);
    void Pan(const Words& places, int from);
    void Hold(const std::string& who, const Words& words, Span span);
    void PutOn(const std::string& who, const Words& words, Span span);
    void CheckWay(const std::string& who, const Words& words);
    void Climb(const std::string& who, const Words& words, Span span, bool comes);
    void ChangeDress(const std::string& who, const Words& words, int from);
    void Arrange(const StageRows& rows);  // as the next line begins
    void Bring(const std::string& sheet, std::string_view begin);
    void AddToCut(const StageRows& rows, int from);
    void LoadCast();
    std::string IdolOf(const std::string& name) const;
    std::vector<std::string> IdolsOf(const Words& names) const;
    void Check() const;
    void CheckWays(const std::map<std::string, size_t>& labels) const;
    void CheckPoints(const std::map<std::string, size_t>& labels) const;
    void CheckNewcomers() const;

    void Add(const std::string& command, const Words& arguments = {});  // a row of the walk
    void AddToCut(const std::string& command, int from, int to, const std::string& who, const Words& arguments);
    void BeginCut(const char* type, const char* name = nullptr);
    std::string AddText(const std::string& text, std::string key = {});  // tells its key
    std::string Label(const std::string& name);

    const std::string name_;
    const Idols idols_;
    Staging staging_;
    StageRows waiting_;           // for the next cut
    StageRows nextResets_;        // the feelings at the end of the present cut
    StageRows allResets_;         // and those at the end of all cuts before it
    bool hasSet_ = false;         // it is in the entrance once
    bool isPanned_ = false;       // two places are shown side by side
    int stageFrom_ = 0;           // the frame of the present cut from which its place is there
    int sceneCut_ = 0, castCut_ = 0;  // the last cuts in which a place, and a cast, appeared
    std::map<std::string, int> newcomers_;  // by `cast`, in a bright picture: with the line that tells it
    std::map<std::string, int> posed_;  // who holds a pose, and since which cut
    std::set<std::string> moved_;       // who has posed in this scene, on any way through it
    std::set<std::string> out_;         // who has walked out, on this way through it
    std::map<std::string, int> busy_;   // until which frame of the present one somebody moves
    std::map<std::string, std::string> holding_;  // what is in whose hands
    std::map<std::string, std::string> wearing_;  // and what on whose face
    std::set<std::string> held_;        // all things that there ever were
    Words particles_;             // which are there
    std::map<std::string, std::vector<std::pair<std::string, std::string>>> wardrobe_;  // costumes by idol, kind and number
    std::map<std::string, std::string, std::less<>> symbols_;  // pictures of those who are no idols
    int line_ = 0;
    size_t spoken_ = 0;           // how long the present line is
    std::string cut_, speaker_;   // the present cut, and the code of who speaks in it
    bool isStage_ = false;        // nobody speaks in it: more can happen there
    int cuts_ = 0;
    std::map<std::string, std::string, std::less<>> others_;  // names that are no idols'
    std::vector<Option> options_;
    std::string asked_;           // how a choice is asked; empty outside of one
    int choices_ = 0;
    std::map<std::string, int> jumps_;  // to which labels, and in which line
    std::map<size_t, std::vector<Way>> ways_;  // by row
    std::vector<int> written_;                 // in which line each row is
};

}  // namespace stories
