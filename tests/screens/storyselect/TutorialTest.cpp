/*
 * Passes a table of tutorial states to Decide and checks what comes back. Each call returns the
 * next step and also writes the new running and stored numbers into the Progress it was given, so
 * both the result and the changed argument are compared.
 */
#include <gtest/gtest.h>

#include "screens/storyselect/TutorialCtrlView.h"
#include "session/CommuTypes.h"

using namespace Ovra;
using Step = Lumeth::TutorialCtrlView::Step;
using Progress = Lumeth::TutorialCtrlView::Progress;
using Connection::IdolType;

struct Case {
    const char* what;
    Progress before;
    std::optional<Step> asked;
    CommuAttrSelectResult chosen;
    Step next;
    int running, stored;  // the progress after the decision
};

TEST(Tutorial, KnowsTheNextStep) {
    constexpr auto None = CommuAttrSelectResult::None, Fairy = CommuAttrSelectResult::Fairy;
    // Where running is 0, the stored number decides where to go on. Stored 3 resumes at Middle,
    // but stored 5 goes back to Live with running 4 and stays 5 itself. Without a type or a name
    // the tutorial starts again at Befo.
    const Case cases[] = {
        {"the first time", {}, {}, None, Step::Befo, 1, 1},
        {"after the first story", {1, 1, IdolType::None, "Sora"}, {}, Fairy, Step::NoteExplain, 2, 2},
        {"without a choice", {1, 1, IdolType::None, "Sora"}, {}, None, Step::Befo, 1, 1},
        {"on from a step", {3, 3, IdolType::Angel, "Sora"}, {}, None, Step::Live, 4, 4},
        {"a new start", {0, 3, IdolType::Angel, "Sora"}, {}, None, Step::Middle, 3, 3},
        {"a new start where the result was", {0, 5, IdolType::Angel, "Sora"}, {}, None, Step::Live, 4, 5},
        {"a new start without a type", {0, 3, IdolType::None, "Sora"}, {}, None, Step::Befo, 1, 3},
        {"a new start without a name", {0, 3, IdolType::Angel, ""}, {}, None, Step::Befo, 1, 3},
        {"the result leads on", {5, 5, IdolType::Princess, "Sora"}, Step::After, None, Step::After, 7, 7},
        {"asked for without a type", {5, 5, IdolType::None, "Sora"}, Step::After, None, Step::Befo, 1, 0},
        {"the end", {7, 7, IdolType::Princess, "Sora"}, {}, None, Step::Finish, 8, 8},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        // Decide changes its argument, so it gets a copy of the const row.
        Progress progress = one.before;
        EXPECT_EQ(Lumeth::TutorialCtrlView::Decide(progress, one.asked, one.chosen), one.next);
        EXPECT_EQ(progress.running, one.running);
        EXPECT_EQ(progress.stored, one.stored);
    }
}
