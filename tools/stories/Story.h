// Converts the text of a story into a scenario. content/stories/README.md tells how to write one.
#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "story/engine/ScenarioData.h"
#include "tools/stories/Staging.h"

namespace tools::stories {

using Idols = std::map<std::string, std::string, std::less<>>;  // name to code
Idols ReadIdols(const JsonValue& list);

class Story {
public:
    // `name`: the scenario's name. Raises an error with a line number if the text has a mistake.
    Story(std::string name, std::string_view text, Idols idols, Staging staging = {});

    Ovra::ScenarioData scenario;
    using Texts = std::vector<std::pair<std::string, std::string>>;
    Texts lines;   // texts that players read in the story, each with its key
    Texts titles;  // the story's title, synopsis, place and situation, each with its key

    struct SpokenLine {
        std::string cue, idol, text;
    };
    std::vector<SpokenLine> voices;

private:
    using Words = std::vector<std::string>;
    struct Option {
        std::string text, label, effect, points;
        int line;
    };
    struct Way {  // a label to which a row can jump; if an answer leads there, also its points and its line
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
        bool isTold;   // the author has written the frames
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
    void Arrange(const StageRows& rows);  // adds the rows to the next cut's beginning
    void Bring(const std::string& sheet, std::string_view begin);
    void AddToCut(const StageRows& rows, int from);
    void LoadCast();
    std::string IdolOf(const std::string& name) const;
    std::vector<std::string> IdolsOf(const Words& names) const;
    void Check() const;
    void CheckWays(const std::map<std::string, size_t>& labels) const;
    void CheckPoints(const std::map<std::string, size_t>& labels) const;
    void CheckNewcomers() const;

    void Add(const std::string& command, const Words& arguments = {});  // adds a row to datas.Scenario
    void AddToCut(const std::string& command, int from, int to, const std::string& who, const Words& arguments);
    void BeginCut(const char* type, const char* name = nullptr);
    std::string AddText(const std::string& text, std::string key = {});  // returns its key
    std::string Label(const std::string& name);

    const std::string name_;
    const Idols idols_;
    Staging staging_;
    StageRows waiting_;           // rows for the next cut
    StageRows nextResets_;        // rows that reset mouths and eyes when the next cut begins
    StageRows allResets_;         // all such rows so far, one of each kind for each idol
    bool hasSet_ = false;         // the 3D entrance is one of the story's places
    bool isPanned_ = false;       // `pan` has put the pictures of two places side by side
    int stageFrom_ = 0;           // the frame at which actions of the present cut begin by default
    int sceneCut_ = 0, castCut_ = 0;  // the cuts in which the latest place, and the latest cast, appear
    std::map<std::string, int> newcomers_;  // idols whom `cast` has added, but who haven't come in yet; each with the line of that `cast`
    std::map<std::string, int> posed_;  // idols whom Relax will return to the idle pose; each with the cut from which Relax counts
    std::set<std::string> moved_;       // idols who may be in a pose at the next label, depending on how the story gets there
    std::set<std::string> out_;         // idols who have walked out, and not in again, since the latest scene, cast or label
    std::map<std::string, int> busy_;   // the frame of the present cut until which an idol moves
    std::map<std::string, std::string> holding_;  // what each idol has in her hands
    std::map<std::string, std::string> wearing_;  // what each idol has on her face
    std::set<std::string> held_;        // all items that the story uses
    Words particles_;             // names of the visible particles
    std::map<std::string, std::vector<std::pair<std::string, std::string>>> wardrobe_;  // each idol's costumes: kind and number
    std::map<std::string, std::string, std::less<>> symbols_;  // pictures of speakers who are no idols
    int line_ = 0;
    size_t spoken_ = 0;           // length of the latest text passed to Say, in bytes
    std::string cut_, speaker_;   // the present cut, and the code of the idol who speaks in it; empty if none does
    bool isStage_ = false;        // an action that isn't indented joins the present cut; if false, it begins a new one
    int cuts_ = 0;
    std::map<std::string, std::string, std::less<>> others_;  // speakers who are no idols: name to code
    std::vector<Option> options_;
    std::string asked_;           // the present choice: "type", or flags for shuffled, shares and timed, as "010"; empty if there is none
    int choices_ = 0;
    std::map<std::string, int> jumps_;  // labels that are jumped to, and the line of the first jump
    std::map<size_t, std::vector<Way>> ways_;  // labels to which rows can jump; key: the row's index
    std::vector<int> written_;                 // for each row, the line of the text at which it was added
};

}  // namespace tools::stories
