// Converts the text of a story into a scenario. content/stories/README.md tells how to write one.
#pragma once
#include <array>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "story/engine/ScenarioData.h"
#include "tools/stories/Flow.h"
#include "tools/stories/Staging.h"

namespace tools::stories {

using Idols = std::map<std::string, std::string, std::less<>>;  // name to code
Idols ReadIdols(const JsonValue& list);
std::vector<std::string> WordsOf(const std::string& text);

class Story {
public:
    // `file`: the text's file without its ending, which also names the scenario. An error names the file and the line.
    Story(std::string file, std::string_view text, Idols idols, Staging staging = {});

    Ovra::ScenarioData scenario;
    using Texts = std::vector<std::pair<std::string, std::string>>;
    Texts lines;   // texts that players read in the story, each with its key
    Texts titles;  // the story's title, synopsis, place and situation, each with its key

    struct SpokenLine {
        std::string cue, idol, text;
    };
    std::vector<SpokenLine> voices;

    using Gestures = std::array<std::string_view, 3>;  // names of poses; some may be empty

private:
    using Words = std::vector<std::string>;
    struct Span {
        int from, to;  // frames of the cut
        bool isTold;   // the author has written the frames
    };
    // A speaker who is no idol.
    struct Other {
        std::string key, symbol;  // symbol: her picture, if there is one
    };
    struct Option {
        std::string text, label, effect, points;
        int line;
    };
    struct Choice {
        int line;
        bool isOfType = false;      // "choose type"
        std::string flags = "000";  // shuffled, shares, timed
        std::vector<Option> options;
    };
    // An idol at this point of the story.
    struct Actor {
        int joined = 0;                                             // the line of the `cast` that has added her, until she comes in
        bool isOut = false;                                         // she has walked out, and not in again, since the latest scene, cast or label
        std::optional<int> posed;                                   // if Relax will return her to the idle pose: the cut from which it counts
        std::string pose;                                           // the code of her latest pose
        bool isFree = false;                                        // she has it by Accompany, not by the text
        bool mayPose = false;                                       // she may be in a pose at the next label, depending on how the story gets there
        std::optional<int> facesSinceBlush;                         // none if she hasn't blushed in this scene
        std::string holds, wears;                                   // the things in her hands and on her face
        std::vector<std::pair<std::string, std::string>> costumes;  // kind and number
    };

    // What happens with one line, or between two lines. Each cut begins with an empty one.
    struct Cut {
        std::string name;           // "open", or its number
        std::string text, speaker;  // speaker: the code of the idol who says the text; both may be empty
        int from = 0;               // the frame at which actions begin by default
        bool isOpen = false;        // an action that isn't indented joins this cut instead of beginning a new one
        struct Part {
            int busy = 0;         // the frame until which she moves
            bool isTold = false;  // the text lets her move
            std::string face;     // the name of the face that the text gives her
        };
        std::map<std::string, Part> parts;  // by idol
    };
    struct Scene {
        int cut = 0, castCut = 0;  // the cuts in which the place, and the latest cast, appear
        int nearCut = 0;           // the latest cut that ShowTenderLine has shown from near, or the first one
        bool isNear = false;       // the camera is still there
        bool isPanned = false;     // `pan` has put the pictures of two places side by side
        Words particles;           // names of the visible ones
    };

    [[noreturn]] void Fail(const std::string& what, int line = 0) const;  // 0: the present line

    // Story.cpp: lines that begin at the margin, and choices
    void TakeLine(const std::string& text);
    bool TakeOrder(const std::string& word, const std::string& rest);
    void PlaySound(const std::string& word, Words words);
    void SetResult(const std::string& name);
    void AddRow(const std::string& text);
    void AddOthers(const std::string& text);
    void SetLabel(const std::string& name);
    void Jump(const std::string& command, const Words& labels);
    void ChangeCast(const Words& names);
    void Say(const std::string& speaker, const std::string& text);
    void SayAsOther(const std::string& speaker);
    std::string AddText(const std::string& text, std::string key = {}, int line = 0);  // returns its key; line: as for Fail
    std::string IdolOf(const std::string& name) const;
    std::vector<std::string> IdolsOf(const Words& names) const;
    void Ask(const Words& how);
    void TakeOption(const std::string& text);
    void EndChoice();
    std::string EffectOf(const Option& option, size_t count) const;

    // Scenes.cpp: rows, cuts and scenes
    void Add(const std::string& command, const Words& arguments = {});  // adds a row to datas.Scenario
    const Actor* Newcomer() const;                                      // who has been added by `cast`, and hasn't come in yet; null if nobody
    void CheckNewcomers() const;
    // The types of cuts. The game goes on after a line when the player taps, and after the others by itself. Hidden ones have no window for texts.
    static constexpr const char *SpokenCut = "n", *SilentCut = "a", *HiddenCut = "l";
    void BeginCut(const char* type, const char* name = nullptr);
    void Arrange(const StageRows& rows);  // adds the rows to the next cut's beginning
    void AddToCut(const StageRow& row, int from = 0);
    void AddToCut(const StageRows& rows, int from = 0);
    void ResetAfterCut(const StageRow& ending);
    void LoadCast();
    void BringSheet(const std::string& sheet, std::string_view begin);
    void Shoot(const Words& names);
    void SetScene(const Words& words, bool isWiped);
    int HideStage(bool isWiped);
    void ClearStage(int at);
    void ShowPlace(const std::string& place, int at);

    // Actions.cpp: what happens in a cut
    // Such as "Mirea pose think @30-90".
    struct Action {
        std::string word, who;  // who: an idol's code; "" if the action is nobody's
        Words words;            // what follows `word`
        Span span{};
    };
    struct ActionKind;
    static const ActionKind* KindOf(std::string_view word);
    static bool IsAction(std::string_view word);
    void ReadAction(const std::string& text);
    void Do(Action& action);
    void CheckLength(const Action& action, size_t usual) const;
    Cut::Part& PartOf(const std::string& who) { return cut_.parts[who]; }
    Span TakeSpan(Words& words) const;
    void CheckUnseen(const Span& span) const;
    void MoveCamera(Action& action);
    void Pan(Action& action);
    void ClearParticles(Action& action);
    void Wait(Action& action, int frames);
    void LookAside(Action& action);
    void Walk(Action& action);
    void Climb(Action& action);
    void Appear(Action& action);
    void Disappear(Action& action);
    void SitDown(Action& action);
    void StandUp(Action& action);
    void Hold(Action& action);
    void PutOn(const Action& action);
    void ChangeDress(Action& action);

    // Poses.cpp
    static constexpr int OutOfPose = 60;       // frames in which an idol returns to the idle pose
    enum class Ending { None, Slow, AtOnce };  // how she returns to it
    void ReadPose(const std::string& who, Words& words) const;
    void TakePose(Action& action);
    Ending TakeBackEnding(const std::string& who, int frame);
    void LeavePoseTo(const std::string& who, const std::string& pose);
    bool IsPoseOfAnother(const std::string& who, std::string_view pose) const;
    void Relax();
    void TakeFace(Action& action);
    void AccompanyLine();
    void Accompany(const std::string& who, const Gestures& gestures, bool isStruck);
    void ShowTenderLine();

    const std::string file_, name_;
    const Idols idols_;
    Staging staging_;
    std::map<std::string, Actor> actors_;               // by code
    std::map<std::string, Other, std::less<>> others_;  // by name
    int line_ = 0;                                      // of the text
    Cut cut_;
    Scene scene_;
    int cuts_ = 0;
    std::optional<Choice> choice_;  // whose answers are being read
    int choices_ = 0;
    Flow flow_;

    bool hasSet_ = false;          // the 3D entrance is one of the story's places
    StageRows waiting_;            // rows for the next cut
    StageRows nextResets_;         // rows that reset mouths and eyes when the next cut begins
    StageRows allResets_;          // all such rows so far, one of each kind for each idol
    std::set<std::string> items_;  // all items that the story uses
};

}  // namespace tools::stories
