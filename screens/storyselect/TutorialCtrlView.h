// Leads a new player through the tutorial. It is never visible: each time it opens, it reports the finished step if any, starts the next
// one and leaves. Steps return to it, some with the next step as argument.
// The steps are:
//   a story that asks for name and type, how to play notes, a story, the first live, its result, calibration if wanted, a story, the end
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

    struct Progress {
        int running = 0;                                         // the step that was started last; 0 after a login
        int stored = 1;                                          // the step at which the tutorial goes on after the next login
        Connection::IdolType type = Connection::IdolType::None;  // chosen in the first story
        std::string name;
    };
    static Step Decide(Progress& progress, std::optional<Step> asked, CommuAttrSelectResult chosen);

    static Routine PlayStory(std::string scenario, std::string producer);

    void OnDummyBtn() { StartRoutine(_FinishTutorial()); }  // for developers: ends the tutorial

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
