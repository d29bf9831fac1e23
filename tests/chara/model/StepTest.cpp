/*
 * Tests the small state machine `Step`, a property that notes when it is set, and a queue of
 * poses. `Frame` plays the part of the owner of a `Step`: a transition, then the start of
 * requested steps, then execution, in this order once a frame. Its text shows the three results
 * between colons, so "-:I:I" means that Idle began and was executed.
 */
#include "chara/model/Step.h"

#include <gtest/gtest.h>

#include <string>

#include "chara/model/PassiveProperty.h"
#include "chara/model/PoseQueue.h"

using namespace Ovra;
using namespace Ovra::CharaInternal;

namespace {

enum class Act { None = -1, Idle, Greet, Walk };
// None is -1, so adding 1 gives the index. The letters must keep the order of the enum.
char Letter(Act act) { return "-IGW"[int(act) + 1]; }

// Runs a frame. Returns letters for the continued step, the steps that begin, and the executed step; "-" is none. Greet requests Walk at once.
std::string Frame(Step<Act>& step, float delta = 0.25f) {
    std::string told{Letter(step.do_transition()), ':'};
    // A loop, because starting a step can request another: Greet asks for Walk, which then begins
    // in the same frame and is the one executed.
    while (step.is_has_next()) {
        const Act begun = step.do_initialize();
        told += Letter(begun);
        if (begun == Act::Greet) step.set_next(Act::Walk);
    }
    return told + ':' + Letter(step.do_execution(delta));
}

TEST(StepTest, RequestsAreEnteredInTheSameFrame) {
    Step<Act> step(Act::None);
    EXPECT_EQ(Frame(step), "-::-");
    step.set_next(Act::Idle);
    EXPECT_EQ(Frame(step), "-:I:I");
    EXPECT_EQ(Frame(step), "I::I");
    step.set_next(Act::Idle);
    step.set_next(Act::Greet);  // the later request counts
    EXPECT_EQ(Frame(step), "-:GW:W");
    EXPECT_EQ(step.get_previous(), Act::Greet);
}

TEST(StepTest, ADelayHoldsAllBack) {
    Step<Act> step(Act::None);
    step.set_next(Act::Idle);
    Frame(step);
    step.set_next(Act::Greet);
    step.set_next_delay(Act::Walk, 0.5f);  // replaces the request for Greet
    // No step is executed while the delay runs, not even Idle. Two frames of 0.25 use up the 0.5,
    // and the third begins Walk.
    EXPECT_EQ(Frame(step), "-::-");
    EXPECT_EQ(Frame(step), "-::-");
    EXPECT_EQ(Frame(step), "-:W:W");
    step.set_next_delay(Act::Idle, 0);
    EXPECT_EQ(Frame(step), "-:I:I");
}

TEST(StepTest, TimesArePassedOnce) {
    Step<Act> step(Act::None);
    step.set_next(Act::Idle);
    Frame(step);
    // The frame in which a step begins leaves its time at 0 and counts as passing 0. The next goes
    // from 0 to 0.25 and passes 0.25, but not 0 again.
    EXPECT_TRUE(step.is_acrossing_time(0));
    EXPECT_FALSE(step.is_acrossing_cycle(2));
    Frame(step);
    EXPECT_FALSE(step.is_acrossing_time(0));
    EXPECT_TRUE(step.is_acrossing_time(0.25f));
    // A cycle counts as soon as time leaves its start, so going from 0 to 0.25 is enough for a
    // length of 1.
    EXPECT_TRUE(step.is_acrossing_cycle(1));
    EXPECT_EQ(step.get_time(), 0.25f);
}

TEST(StepTest, SettingTheSameValueCounts) {
    PassiveProperty<int> width(3);
    EXPECT_FALSE(width.isDirty);
    width = 3;
    EXPECT_TRUE(width.isDirty);
    // Clears the mark only; the value stays.
    width.Reset();
    EXPECT_FALSE(width.isDirty);
    EXPECT_EQ(width.value(), 3);
}

TEST(StepTest, AFullQueueOfPosesTakesNoMore) {
    PoseQueue queue;
    EXPECT_EQ(queue.get_front(), PoseQueue::Pose());
    // The queue holds ten, so the eleventh, p10, is dropped and p9 stays last.
    for (int i = 0; i < 11; ++i) queue.push_back("p" + std::to_string(i), false);
    EXPECT_EQ(queue.get_last().id, "p9");
    queue.pop_front();
    EXPECT_EQ(queue.get_front().id, "p1");
    queue.push_back("p10", true);
    // The -1 is what a pose has when `push_back` isn't given that value.
    EXPECT_EQ(queue.get_last(), (PoseQueue::Pose{"p10", -1, true}));
    queue.clear();
    // Taking from an empty queue does nothing, and the count stays at 0.
    queue.pop_front();
    EXPECT_EQ(queue.GetCount(), 0);
}

}  // namespace
