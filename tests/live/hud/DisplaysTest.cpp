// The displays of a live with the game's own content, over simulated frames.
#include "engine/data/AssetStore.h"
#include "engine/data/Resources.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "live/hud/GameHud.h"
#include "live/hud/SpritePool.h"
#include "tests/support/Allocations.h"
#include "tests/support/Recorder.h"

using namespace Ovra::Live;

namespace {

// Builds the panel, rows and fader under one canvas and connects them to a GameHud. The tests then
// call its methods, let frames go by with Pass, and look up parts of the panel by path to see what
// is shown.
struct Displays : World0 {
    void SetUp() override {
        World0::SetUp();
        AssetStore::SetBuiltIn(nullptr);
        SceneObject* screen = SceneObject::Create("screen");
        screen->Add<Canvas>();
        const auto add = [&](const char* path) { return Clone(Resources::Get<SceneObject>(path).Get(), screen); };
        add("Live/BlackPanel")->SetName("BlackPanel");
        SceneObject* rows = add("Live/Targets");
        const SpritePool sprites(*add("Live/SpritePool"));
        panel = add("Live/Hud/GamePanel");
        hud.Initialize(*panel, sprites);
        hud.targets.Initialize(*rows, sprites, {.lane = 4});
        hud.fader.Fade(false, 0);
        Pass(1);
    }
    void Pass(int frames) {
        // The hud is updated before the frame runs, so a change made by a test reaches its first
        // update within Pass(1).
        for (int i = 0; i < frames; ++i) {
            hud.Update();
            Frames(1);
        }
    }
    bool IsShown(const char* path) { return panel->Find(path)->IsActiveInTree(); }
    Image& Picture(const std::string& path) { return *panel->Find(path)->Get<Image>(); }
    static std::string Look(const Image& image) { return image.sprite ? image.sprite->Name() : "none"; }
    // The digits of the score from the left; faint ones are in brackets.
    std::string Score() {
        // n7 is the leftmost digit and n1 the ones. Sprite names such as "ScoreNumD0" have nine
        // characters before the digit, which substr(9) cuts off. A digit without a sprite would
        // make it throw.
        std::string all;
        for (int i = 7; i > 0; --i) {
            const Image& digit = Picture("ScorePanel/Score/n" + std::to_string(i) + "/Sprite");
            all += digit.color.a < 1 ? "(" + Look(digit).substr(9) + ")" : Look(digit).substr(9);
        }
        return all;
    }

    SceneObject* panel = nullptr;
    GameHud hud;
};

TEST_F(Displays, WhatHasFadedAwayIsSwitchedOff) {
    const char* parts[] = {"InfoPanelLeft", "ScorePanel", "Combo", "TitlePanel", "ResultPanel"};
    for (const char* part : parts) EXPECT_FALSE(IsShown(part)) << part;
    hud.ShowResult(GameHud::ResultType::FullCombo);  // hides the combo, which SetCombo shows again
    hud.SetCombo(5);
    hud.HideUI(true);
    hud.ShowUI(false);
    hud.ShowTitle();
    for (const char* part : parts) EXPECT_TRUE(IsShown(part)) << part;
    Pass(90);
    for (const char* part : parts) EXPECT_TRUE(IsShown(part)) << part;
    hud.HideUI(false);
    hud.HideTitle(false);
    hud.HideResult();
    // Hiding gradually leaves the parts switched on while they fade. They go off once the fade is
    // over, within 40 frames.
    for (const char* part : parts) EXPECT_TRUE(IsShown(part)) << part;
    Pass(40);
    for (const char* part : parts) EXPECT_FALSE(IsShown(part)) << part;

    hud.SetEvaluation(Evaluation::GREAT, 100);
    EXPECT_EQ(Look(Picture("Evaluation/eval")), "EvalGreat");
    // A judgement goes away by itself, some time between 10 and 50 frames after it was set.
    Pass(10);
    EXPECT_TRUE(IsShown("Evaluation"));
    Pass(40);
    EXPECT_FALSE(IsShown("Evaluation"));
    hud.SetJudgementsShown(false);
    hud.SetEvaluation(Evaluation::GREAT, 100);
    EXPECT_FALSE(IsShown("Evaluation"));
}

TEST_F(Displays, ShownAgainWhileItFadesAPartStays) {
    hud.ShowUI(true);
    hud.HideUI(false);
    Pass(3);
    // The fade is three frames old here. Its end must not switch off what has been shown again, so
    // the test waits longer than a whole fade takes.
    hud.ShowUI(true);
    Pass(60);
    EXPECT_TRUE(IsShown("ScorePanel"));
    EXPECT_TRUE(IsShown("InfoPanelLeft"));
}

TEST_F(Displays, ScoreHasTheLookOfItsRank) {
    EXPECT_EQ(Score(), "(0)(0)(0)(0)(0)(0)0");
    hud.ShowUI(true);
    hud.SetScore(1234, ScoreRank::E, false);
    Pass(1);
    EXPECT_EQ(Score(), "(0)(0)(0)1234");
    EXPECT_FALSE(IsShown("ScorePanel/ScoreRank/Effect"));

    hud.SetScore(10000, ScoreRank::D, false);
    Pass(1);
    EXPECT_EQ(Look(Picture("ScorePanel/Score/n1/Sprite")), "ScoreNumD0");
    EXPECT_EQ(Look(Picture("ScorePanel/ScoreRank/Image")), "ScoreRankD");
    EXPECT_TRUE(IsShown("ScorePanel/ScoreRank/Effect"));
    Pass(60);
    EXPECT_FALSE(IsShown("ScorePanel/ScoreRank/Effect"));

    hud.SetScore(10001, ScoreRank::D, true);  // during a hold, the digits flash
    // The flash lasts one frame: digit 1 has the W look now and is back to the rank's D look in
    // the next.
    Pass(1);
    EXPECT_EQ(Look(Picture("ScorePanel/Score/n1/Sprite")), "ScoreNumW1");
    Pass(1);
    EXPECT_EQ(Look(Picture("ScorePanel/Score/n1/Sprite")), "ScoreNumD1");
    // The display has seven digits, so a larger number is held at 9999999 instead of losing its
    // first digit.
    hud.SetScore(12345678, ScoreRank::D, false);
    Pass(1);
    EXPECT_EQ(Score(), "9999999");

    hud.HideUI(true);
    hud.SetScore(9, ScoreRank::S, false);  // the new rank's effect waits until the score is shown
    // These 60 frames would be enough for the effect to run out, as they were for rank D above.
    // Seeing it after ShowUI proves that it hadn't begun while hidden.
    Pass(60);
    hud.ShowUI(true);
    Pass(1);
    EXPECT_TRUE(IsShown("ScorePanel/ScoreRank/Effect"));
}

TEST_F(Displays, CombosBeginWithTwoAndRoundOnesShine) {
    const struct {
        int combo;
        bool isShown, shines;
    } cases[] = {{1, false, false}, {2, true, false}, {50, true, true}, {150, true, false}, {200, true, true}, {0, false, false}};
    for (const auto& [combo, isShown, shines] : cases) {
        // Gives the previous effect time to end. Otherwise the shine of 50 could still be visible
        // when 150 is checked, which must not shine.
        Pass(180);
        hud.SetCombo(combo);
        EXPECT_EQ(IsShown("Combo"), isShown) << combo;
        EXPECT_EQ(IsShown("Combo/Effect01"), shines) << combo;
    }
    hud.SetCombo(12);
    EXPECT_TRUE(IsShown("Combo/n1/Sprite"));
    // Combo digits count from n0, unlike those of the score: 12 uses n0 and n1, and n2 would be
    // the hundreds.
    EXPECT_FALSE(IsShown("Combo/n2/Sprite"));
    hud.hasCombo = false;
    // Without hasCombo, even a combo of 0 leaves the display as it was.
    hud.SetCombo(0);
    EXPECT_TRUE(IsShown("Combo"));
}

TEST_F(Displays, LowLifeIsRedAndBlinks) {
    hud.ShowUI(true);
    // The gauge is drawn by moving its right anchor, so life 25 of 100 is an anchor of 0.25.
    const auto gauge = [&] { return panel->Find("InfoPanelLeft/LifeGaugeBase/GaugeRange/Gauge")->place.Rect()->AnchorMax().x; };
    const auto isRed = [&] { return Picture("InfoPanelLeft/LifeGaugeBase/GaugeRange/Gauge/GaugeSprite").color.r == 1; };
    hud.SetLife(25, true);
    EXPECT_FLOAT_EQ(gauge(), 0.25f);
    EXPECT_FALSE(isRed());
    // The limit for red lies between 15 and 21. With false the gauge slides, and after one frame
    // it is still above 0.2 on its way from 0.25 to 0.15.
    hud.SetLife(15, false);
    Pass(1);
    EXPECT_GT(gauge(), 0.2f);  // it falls gradually
    Pass(120);
    EXPECT_FLOAT_EQ(gauge(), 0.15f);
    EXPECT_TRUE(isRed());
    EXPECT_TRUE(panel->Find("InfoPanelLeft/LifeGaugeBase")->Get<ClipPlayer>()->IsPlaying());
    hud.SetLife(21, true);
    EXPECT_FALSE(isRed());
    // The blinking may finish its round, so it is checked some frames after the colour, which
    // changes at once.
    Pass(30);
    EXPECT_FALSE(panel->Find("InfoPanelLeft/LifeGaugeBase")->Get<ClipPlayer>()->IsPlaying());
    // A life that isn't a number is drawn as an empty gauge.
    hud.SetLife(std::nanf(""), true);
    EXPECT_FLOAT_EQ(gauge(), 0);
}

TEST_F(Displays, TheBannerShowsTheLastSkill) {
    hud.ShowUI(true);
    hud.ShowSkill(0, SkillType::ScoreUp);
    EXPECT_TRUE(IsShown("SkillPanel"));
    EXPECT_TRUE(IsShown("InfoPanelLeft/IdolIconPanel/Idol2/Flare"));  // the first idol's icon is in the middle
    hud.ShowSkill(1, SkillType::ComboBonus);
    EXPECT_EQ(Look(Picture("SkillPanel/Base")), "SkillComboBonus");
    // Ending the first idol's skill puts out her flare, but the banner stays because the second
    // idol's skill is still running. It goes when that one ends too.
    hud.ShowSkill(0, SkillType::None);
    EXPECT_TRUE(IsShown("SkillPanel"));
    EXPECT_FALSE(IsShown("InfoPanelLeft/IdolIconPanel/Idol2/Flare"));
    hud.ShowSkill(1, SkillType::None);
    EXPECT_FALSE(IsShown("SkillPanel"));

    hud.ShowSkill(2, SkillType::LifeRecover);
    Pass(200);
    EXPECT_FALSE(IsShown("SkillPanel"));  // it disappears after a while
    // The flare isn't tied to the banner's time and stays lit while the skill lasts.
    EXPECT_TRUE(IsShown("InfoPanelLeft/IdolIconPanel/Idol3/Flare"));
}

TEST_F(Displays, TheFaderRunsWhileTimeStandsStill) {
    // Stopping the game's time shows that the fader counts real frame time.
    FrameTime::SetScale(0);
    Pass(2);
    hud.fader.Fade(true, 0.5f);
    // Half a second is 30 frames, with two to spare. After 15 frames of the way back, the black is
    // half gone, and it is switched off when the fade is complete.
    Pass(32);
    EXPECT_FLOAT_EQ(Picture("Fader").color.a, 1);
    hud.fader.Fade(false, 0.5f);
    Pass(15);
    EXPECT_TRUE(IsShown("Fader"));
    EXPECT_NEAR(Picture("Fader").color.a, 0.5f, 0.05f);
    Pass(20);
    EXPECT_FALSE(IsShown("Fader"));
}

TEST_F(Displays, PlayingTakesNoMemory) {
    hud.ShowUI(true);
    int combo = 0;
    // The remainders go through the judgements, idols and skills in changing combinations: 5 idols
    // and 7 skills repeat after 35 hits. The rank reaches its highest value at combo 100.
    const auto play = [&](int hits) {
        for (int i = 0; i < hits; ++i) {
            ++combo;
            hud.SetEvaluation(Evaluation(combo % 6), 731);
            hud.SetCombo(combo);
            hud.SetScore(combo * 731, ScoreRank(std::min(5, combo / 20)), combo % 7 == 0);
            hud.SetLife(float(100 - combo % 100), false);
            hud.ShowSkill(combo % 5, SkillType(combo % 7));
            Pass(4);
        }
    };
    // The first round may allocate while things are used for the first time. It already reaches
    // three combo digits, six score digits and the last rank, so the second round needs nothing
    // new and any allocation in it comes from playing itself.
    play(150);
    const size_t before = AllocationCount();
    play(150);
    EXPECT_EQ(AllocationCount(), before);
}

}  // namespace
