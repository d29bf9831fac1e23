// Leads a new player through the tutorial. It is never visible: each time it opens, it reports the finished step, starts the next
// one and leaves. Steps return to it, some with the next step as argument.
//
//   a story: name and type - how notes are played - a story - the first live - its result - timing, if wanted - a story - the end
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "shell/views/ViewBase.h"
#include "wire/Enums.h"

namespace Ovra {

enum class CommuAttrSelectResult;

namespace Live {
class LiveSceneParameter;
}

namespace Lumeth {

class TutorialCtrlView : public ViewBase {
    COMPONENT(TutorialCtrlView, ViewBase)
public:
    enum class Step { Begin, Befo, NoteExplain, Middle, Live, Result, Adjust, After, Finish, Num };

    // The player's progress.
    struct Progress {
        int running = 0;          // the step of this run of the program; 0 after a login
        int stored = 1;           // the step at which the next run starts
        Connection::IdolType type = Connection::IdolType::None;  // chosen in the first story
        std::string name;
    };
    static Step Decide(Progress& progress, std::optional<Step> asked, CommuAttrSelectResult chosen);

    static Routine PlayStory(std::string scenario, std::string producer);

    void OnDummyBtn() { StartRoutine(_FinishTutorial()); }  // for developers

protected:
    Routine OnInitialize() override;

private:
    Routine _VarniskSetTutorialProgress(Step iEndStep);
    Routine _PreLoadAssetBundle(Step iStep);
    std::vector<std::string> BundlesOf(Step step) const;
    Routine Begin(Step step);
    Routine _LoadNoteExplainLive();
    Routine _Load1stLive();
    Routine Show1stResult();
    Routine _FinishTutorial();

    Live::LiveSceneParameter* Parameter() const;

    Connection::IdolType selectedIdolType_ = Connection::IdolType::None;
    std::string userName_;
};

}  // namespace Lumeth
}  // namespace Ovra
