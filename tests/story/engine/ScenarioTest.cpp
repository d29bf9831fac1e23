#include <gtest/gtest.h>

#include "engine/core/Strings.h"
#include "engine/data/Json.h"
#include "engine/motion/StateMachine.h"
#include "frame/data/TextManager.h"
#include "session/CommuSettings.h"
#include "story/actors/FadeActor.h"
#include "story/actors/PlainActors.h"
#include "story/actors/TextActor.h"
#include "story/engine/Cut.h"
#include "story/engine/LumethScenarioLoader.h"
#include "tests/support/Failures.h"
#include "tests/support/Recorder.h"

using namespace Ovra;

namespace {

// The actor of "note" rows: records its calls, or raises errors if named "bad".
class NoteActor : public ICutActorInterface {
public:
    explicit NoteActor(const Sequences& row) : ICutActorInterface(row), name(row.arg5) {}
    void onEnter() override { Tell("+"); }
    void update() override { Tell("."); }
    void onExit() override { Tell("-"); }
    void onBreak() override { Tell("!"); }
    void onSkip() override { Tell("?"); }
    void OnPause() override { Tell("p"); }
    const std::string name;

private:
    void Tell(const char* what) {
        if (name == "bad") throw std::runtime_error("on purpose");
        trace.push_back(name + what);
    }
};
const CutRow note({"note"}, [](const Sequences& row, Cut& cut) { AddToCut(cut, std::make_unique<NoteActor>(row), 0); });

}  // namespace

struct Scenario : World0 {
    void SetUp() override {
        World0::SetUp();
        host = SceneObject::Create("ScenarioFlowmark");
        host->Add<TextManager>();
        host->Add<StateMachine>();
        sequence = host->Add<CommuCommandSequence>();
        loader = host->Add<LumethScenarioLoader>();
        CommuSettings::TARGET_FRAME_RATE = 60;
        CommuSettings::SetStory(std::make_shared<LumethADVScenario>(), CommuType::debug);
        CommuSettings::isVoice = false;
    }
    // Both lists have rows as "command,arg1,arg2,...", numbered from 1.
    void Compose(std::initializer_list<std::string> cuts, std::initializer_list<std::string> walk) {
        const auto read = [](std::initializer_list<std::string> rows) {
            std::vector<Sequences> all;
            for (const std::string& text : rows) {
                Sequences& row = all.emplace_back();
                row.seq_id = int(all.size());
                const auto parts = Strings::Split(text, ",");
                row.command = parts[0];
                for (size_t i = 1; i < parts.size(); ++i) row.Text(int(i)) = parts[i];
            }
            return all;
        };
        loader->loaded = std::make_shared<ScenarioData>();
        loader->loaded->datas = {read(cuts), read(walk)};
        loader->ComposeScriptData();
    }
    static std::string Play(Cut& cut, int frames) {
        for (int i = 0; i < frames; ++i) cut.update(cut.frameCount + 1);
        return Traced();
    }
    SceneObject* host = nullptr;
    LumethScenarioLoader* loader = nullptr;
    CommuCommandSequence* sequence = nullptr;
};

TEST_F(Scenario, ActorsRunFromTheirFirstFrameToTheirLast) {
    const ExpectedFailure expected("on purpose");
    Compose({"create_cut,1,,,,60,n", "note,1,1,3,,a", "note,1,2,2,,b", "note,1,0,9,,bad"}, {"play_cut,1"});
    Cut& cut = *CutManager::FindCut("1");
    EXPECT_EQ(Play(cut, 5), "a+ a. b+ a- b-");  // "b" ends where it begins, but lasts one frame; errors of "bad" don't stop the others
    EXPECT_EQ(cut.playFrameCount, 60);          // a cut lasts 60 frames at least
    for (int frame = 5; frame <= 60; ++frame) EXPECT_EQ(cut.update(frame), Cut::CUT_RTN::NORMAL);
    EXPECT_EQ(cut.update(61), Cut::CUT_RTN::TIME_OVER);
    CutManager::reloadActor();
    cut.frameCount = -1;
    EXPECT_EQ(Play(cut, 2), "a+");
}

TEST_F(Scenario, ASkipLeavesAllAsAtTheEnd) {
    Compose({"create_cut,1,,,,60,n", "actor_wait,1,0,90", "note,1,0,80,,a", "note,1,0,1,,b", "note,1,70,71,,c"}, {"play_cut,1"});
    CutManager::currentCutId = "1";
    Cut& cut = *CutManager::FindCut("1");
    Play(cut, 2);
    CutManager::OnPause();
    EXPECT_EQ(Traced(), "ap");  // b is over, c hasn't begun
    cut.mADVActorList.WordSkipExecute();
    EXPECT_EQ(Traced(), "a! c?");
    EXPECT_TRUE(cut.mADVActorList.First<WaitActor>()->isExit);
}

TEST_F(Scenario, CutsLastAsLongAsTheirLinesAndAMoment) {
    const std::string line = ",1,0,300,001mir,null,key,se_system,telop_loop";
    Compose({"create_cut,1,,,,60,n", "actor_text" + line, "actor_wait,1,0,300", "create_cut,2,,,,60,a", "actor_wait,2,10,11"},
            {"play_cut,1", "play_cut,2"});
    EXPECT_EQ(CutManager::FindCut("1")->playFrameCount, 300 + 150);
    EXPECT_TRUE(CutManager::FindCut("1")->enableSkip);
    EXPECT_FALSE(CutManager::FindCut("2")->enableSkip);
    CommuSettings::TARGET_FRAME_RATE = 30;
    Compose({"create_cut,2,,,,60,a", "actor_wait,2,10,11"}, {"play_cut,2"});
    const auto* wait = CutManager::FindCut("2")->mADVActorList.First<WaitActor>();
    EXPECT_EQ(CutManager::FindCut("2")->playFrameCount, 30);
    EXPECT_EQ(std::pair(wait->from_cut, wait->to), std::pair(5, 6));
}

TEST_F(Scenario, TheOpeningUncoversTheScreen) {
    Compose({"create_cut,open,,,,60,n", "actor_wait,open,0,200", "create_cut,1,,,,60,n"}, {"play_cut,open", "*here", "play_cut,1"});
    const Cut& open = *CutManager::FindCut("open");
    const auto* fade = open.mADVActorList.First<OpenCutAutoFadeInActor>();
    EXPECT_EQ(std::pair(fade->from_cut, fade->to), std::pair(200, 320));
    EXPECT_EQ(open.playFrameCount, 320);
    EXPECT_FALSE(open.IsMessageWindow);
    EXPECT_TRUE(CutManager::FindCut("1")->IsMenubar);
}

TEST_F(Scenario, BrokenOnesAreRefused) {
    const auto refusal = [&](std::initializer_list<std::string> cuts, std::initializer_list<std::string> walk) {
        return ErrorOf([&] { Compose(cuts, walk); });
    };
    EXPECT_EQ(refusal({"note,1,0,1"}, {}), "row 1 note: there is no cut \"1\" yet");
    EXPECT_EQ(refusal({"create_cut,1,,,,60", "create_cut,1,,,,60"}, {}), "the cut \"1\" is there twice");
    EXPECT_EQ(refusal({"create_cut,1,,,,60", "note,1,x,1"}, {}), "row 2 note: argument 2 \"x\" isn't a whole number");
    EXPECT_EQ(refusal({}, {"*a", "*a"}), "row 2 *a is there twice");
    EXPECT_EQ(refusal({}, {"play_cut,1"}), "row 1 play_cut: there is no cut \"1\"");
    EXPECT_EQ(refusal({}, {"fade_screen,1,true,maybe"}), "row 1 fade_screen: argument 3 \"maybe\" isn't true or false");
    EXPECT_EQ(refusal({"unheard_of,1"}, {"wait_select"}), "");  // unknown commands are ignored
}

TEST_F(Scenario, CommandsKnowTheirArguments) {
    Compose({}, {"set_transform,parent,child,1,2,3,0,90,0", "tselect3,a,b,c,*x,*x,*x", "*x", "jump,*x"});
    const auto place = std::dynamic_pointer_cast<SetTransformCommand>(sequence->GetCommandList()[1]);
    EXPECT_EQ(place->position, Vector3(1, 2, 3));
    EXPECT_NEAR(place->rotation.y, 0.7071f, 1e-4f);
    EXPECT_EQ(loader->Find("*x"), 3);
    EXPECT_THROW(loader->Find("*gone"), std::invalid_argument);
    sequence->SetCurrentSequenceID(4);
    EXPECT_EQ(sequence->GetCurrentCommand<JumpCommand>()->jumpLabel, "*x");
    EXPECT_EQ(sequence->GetCurrentCommand<FadeCommand>(), nullptr);
    EXPECT_EQ(sequence->GetNextCommand("tselect3"), nullptr);
    EXPECT_EQ(sequence->GetCommandFromAll("*x")->seq_id, 3);
    EXPECT_THROW(Compose({}, {"jump,*gone"}), std::invalid_argument);  // the story is refused at loading, not at the jump
}

TEST(Choices, TellTheirOptions) {
    using enum CommuSelectUtility::SelectedEffect;
    Select3Command choice;
    choice.str_option = "010";
    choice.jumpLabel1 = "*a", choice.jumpLabel2 = "*b", choice.jumpLabel3 = "*c";
    choice.str_button1_option = "1,10", choice.str_button2_option = "0,0", choice.str_button3_option = "7,5";
    EXPECT_FALSE(choice.GetCtrlOption().bRandom);
    EXPECT_TRUE(choice.GetCtrlOption().bShowAnswerRate);
    EXPECT_EQ(choice.GetButton1Option().SelectedEffect, CORRECT);
    EXPECT_EQ(choice.GetButton3Option().SelectedEffect, NOTHING);
    EXPECT_EQ(choice.GetTimeoutOption().JumpLabel, "*b");  // the answer with the fewest points
    choice.str_option = "01";
    EXPECT_THROW(choice.GetCtrlOption(), std::invalid_argument);
    choice.str_button1_option = "1";
    EXPECT_THROW(choice.GetButton1Option(), std::invalid_argument);
}

TEST(Ticket, JudgesByPointsAndKeepsEachAnswerOnce) {
    using enum Connection::Evaluation;
    LumethADVScenario ticket;
    for (const auto& [points, evaluation] : {std::pair(20, PERFECT), {19, GOOD}, {14, NORMAL}, {9, BAD}, {4, None}, {-3, None}}) {
        ticket.EvaluationPoint = points;
        ticket.FixCommuEvaluation();
        EXPECT_EQ(ticket.Evaluation, evaluation) << points;
    }
    for (const char* key : {"a", "b", "a"}) ticket.AddAnswerKey(key);
    ticket.FixAnswerKey();
    EXPECT_EQ(ticket.answerKey, (std::vector<std::string>{"a", "b"}));
    ticket.ClearBeforeScriptStart();
    ticket.FixAnswerKey();
    EXPECT_TRUE(ticket.answerKey.empty());
}
