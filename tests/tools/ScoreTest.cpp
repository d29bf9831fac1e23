// Tests which notes a score's text becomes, the error messages for wrong texts, and that loops have no audible click.
#include <filesystem>
#include <fstream>

#include "engine/data/Files.h"
#include "tests/support/Failures.h"
#include "tools/synth/Effects.h"
#include "tools/synth/Mixdown.h"

using namespace tools;

namespace {

struct ScoreTest : testing::Test {
    std::string Write(const std::string& name, const std::string& text) {
        const std::string path = folder / name;
        std::ofstream(path) << text;
        return path;
    }
    void SetUp() override { std::filesystem::create_directories(folder); }
    void TearDown() override { std::filesystem::remove_all(folder); }
    const std::filesystem::path folder = Files::Join(Files::TemporaryFolder(), "score");
};

// "1+0.5:68lo" for each note: when, how long, which pitch, and the word if it has one.
std::string Notes(const synth::Score& score, const std::string& name) {
    std::string all;
    for (const synth::Score::Part& part : score.parts) {
        if (part.name != name) continue;
        for (const synth::Note& note : part.notes) {
            char text[64];
            std::snprintf(text, sizeof text, "%g+%g:%g%s ", note.at, note.length, note.pitch, note.word.c_str());
            all += text;
        }
    }
    return all;
}

}  // namespace

TEST_F(ScoreTest, TextBecomesNotes) {
    Write("shared.tunes", "pattern hold x---\npattern ladder 1 2 3 4\n");
    const synth::Score score(Write("a.score", R"(
tempo 120           # a bar lasts 2 s
key d
use shared.tunes
part song voice at d4
part low  bass
part keys piano at c4
part kit  drums
tune hook
  | 1 - #4 5, | - . 2' 3
  > la lo la lo la
pattern beat
  kick x...
  hat  ..o.
section a
  chords D G/B,A
  song hook
  low  hold
  keys hold ladder
  kit  beat
form a a+2
)"));
    ASSERT_EQ(score.sections.size(), 2u);
    EXPECT_EQ(score.sections[1].begin, 4);
    EXPECT_EQ(score.End(), 8);
    // The third note is held over the bar line; the second round is two semitones higher.
    EXPECT_EQ(Notes(score, "song"),
              "0+1:62la 1+0.5:68lo 1.5+1:57la 3+0.5:76lo 3.5+0.5:66la "
              "4+1:64la 5+0.5:70lo 5.5+1:59la 7+0.5:78lo 7.5+0.5:68la ");
    // The bass takes the tone after the slash, and strikes again when the chord changes.
    EXPECT_EQ(Notes(score, "low").substr(0, 24), "0+2:38 2+1:35 3+1:33 4+2");
    // Chords stay near c4, the part's place. The ladder's 4 means the fourth tone: in a chord of three, this is the first tone an octave higher.
    EXPECT_EQ(Notes(score, "keys").substr(0, 62), "0+2:57 0+2:62 0+2:66 2+0.5:55 2.5+0.5:59 3+0.5:64 3.5+0.5:69 4");
    EXPECT_EQ(Notes(score, "kit").substr(0, 34), "0+0.5:60kick 1+0.5:60hat 2+0.5:60k");
}

TEST_F(ScoreTest, ASecondVoiceKeepsClearOfTheChord) {
    const synth::Score score(Write("second.score", R"(
tempo 120
key c
part second chorus at c4
tune t | 6 6 5 6
section a
  chords F,Am
  second t~-2
section b
  chords Am
  second t~2
form a b+1
)"));
    // The second voice sings a third below or above the tune. Over A minor, an F would clash with the chord's E, so it sings E.
    EXPECT_EQ(Notes(score, "second"), "0+0.5:65 0.5+0.5:65 1+0.5:64 1.5+0.5:64 2+0.5:73 2.5+0.5:73 3+0.5:73 3.5+0.5:73 ");
}

TEST_F(ScoreTest, ABassAnswersAndLeadsOnWithinItsChords) {
    const synth::Score score(Write("bass.score", R"(
tempo 120
key c
part low bass
pattern walk x 5 . n
section a
  chords C A7/C# D C
  low walk
form a
)"));
    // The fifth of C sharp isn't in the chord A7, so the bass plays A instead. Between the chords D and C, it plays C sharp.
    EXPECT_EQ(Notes(score, "low"),
              "0+0.5:36 0.5+0.5:43 1.5+0.5:36 2+0.5:37 2.5+0.5:45 3.5+0.5:37 "
              "4+0.5:38 4.5+0.5:45 5.5+0.5:37 6+0.5:36 6.5+0.5:43 7.5+0.5:35 ");

    const synth::Score form(Write("form.score", R"(
tempo 120
key c
part low bass
pattern lead x . . n
section a
  chords C
  low lead
section b
  chords G
  low lead
form a b+2 a
loop b+2
)"));
    // Each section's last note leads to the next chord: to A (section b's G, two semitones higher), to C, and at the end to the loop's A.
    EXPECT_EQ(Notes(form, "low"), "0+0.5:36 1.5+0.5:32 2+0.5:33 3.5+0.5:35 4+0.5:36 5.5+0.5:32 ");
}

TEST_F(ScoreTest, OneRoundOfASectionMayHaveMore) {
    const synth::Score score(Write("rounds.score", R"(
tempo 120
key c
part keys piano at c4
part low  bass
pattern hold x---
section a
  chords C
  low hold
section a+2
  keys hold
form a a+2 a
)"));
    EXPECT_EQ(Notes(score, "low"), "0+2:36 2+2:38 4+2:36 ");
    EXPECT_EQ(Notes(score, "keys"), "2+2:57 2+2:62 2+2:66 ");
}

TEST_F(ScoreTest, AScoreTakenInMayHaveMoreRounds) {
    Write("long.score", "use short.score\npart low bass\npattern hold x---\nsection a\n  chords C\nsection a+2\n  low hold\nform a a+2\n");
    EXPECT_EQ(synth::Score(Write("short.score", "use long.score\nform a\n")).sections.size(), 1u);
    const std::string slip = Write("slip.score", "use long.score\nsection a+4\n");
    EXPECT_EQ(ErrorOf([&] { synth::Score{slip}; }), slip + ":2: the form has no \"a+4\"");
}

TEST_F(ScoreTest, FaultsNameTheirPlace) {
    for (const auto& [text, fault] : std::initializer_list<std::pair<const char*, std::string>>{
             {"tempo fast", ":1: \"fast\" is not a number"},
             {"tempo 0", ":1: the tempo is 20 at least"},
             {"part keys harpsichord", ":1: there is no instrument \"harpsichord\""},
             {"part keys piano lout 3", ":1: there is no option \"lout\"; did you mean \"loud\"?"},
             {"tempi 3", ":1: \"tempi\" is unknown here"},
             {"part keys piano\nsection a\n  chords Hm\nform a", ":3: \"Hm\" is not a tone"},
             {"part keys piano\nsection a\n  chords Cx\nform a", ":3: \"Cx\" is not a chord"},
             {"part keys piano\nsection a\n  chords C\n  keys q\nform a", ":4: there is no pattern \"q\""},
             {"part keys piano\npattern p x\nsection a\n  chords C\n  kyes p\nform a", ":5: there is no part \"kyes\"; did you mean \"keys\"?"},
             {"part keys piano\ntune t | 1 9 |\nsection a\n  chords C\n  keys t\nform a", ":2: \"9\" is not a note"},
             {"tune t | 1 - 3 5 |\n  > la lo", ":1: 2 syllables for 3 notes"},
             {"pattern beat\n  hat x...\n  kick", ":3: \"kick\" has no bar"},
             {"pattern beat\n  kcik x...", ":2: there is no drum \"kcik\""},
             {"part keys piano\nsection a\n  chords C\nsection a+1\nform a a+2", ":4: the form has no \"a+1\""},
             {"part kit drums\ntune t | 1 |\nsection a\n  chords C\n  kit t\nform a", ":5: drums need a pattern that names them"},
             {"part keys piano\npattern p\n  kick x...\nsection a\n  chords C,G\n  keys p\nform a", ":6: only drums can play this"},
             {"part low bass\npattern p x . 5 z\nsection a\n  chords C\n  low p\nform a", ":2: a bass can't play \"z\""},
             {"part keys piano at c44\nform a", ":1: \"c44\" is not a pitch"},
             {"use away.score\nform a", ":1: " + (folder / "away.score").string() + ": cannot be read"},
             {"tempo 120", ": the score needs a line \"form\""},
             {"part keys piano\npattern p x\nsection a\n  chords C\n  keys p*1e9\nform a", ":5: \"1e9\" is not a whole number from 1 to 10000"},
             {"part keys piano\npattern p x\nsection a\n  chords C C C\n  keys . p\nform a",
              ":5: its 2 bars can't be repeated to fill the section's 3"},
             {"part keys piano\ntune t | 1 | 3\nsection a\n  chords C\n  keys t\nform a", ":5: its 2 bars can't be repeated to fill the section's 1"},
             {"form b", ":1: there is no section \"b\""},
         }) {
        const std::string path = Write("bad.score", text);
        EXPECT_EQ(ErrorOf([&] { synth::Score{path}; }), path + fault) << text;
    }
}

TEST_F(ScoreTest, ALoopHasNoSeamAndLayersKeepTogether) {
    const synth::Score score(Write("loop.score", R"(
tempo 150
key c
part pad  pad  at c4 room 0.5
part lead flute at c5 in room
pattern hold x---
tune t | 1 3 5 3 |
section a
  chords C F G C
  pad hold
  lead t
form a
loop a
)"));
    const synth::Mixdown mixdown = Play(score, {.loud = -18});
    ASSERT_EQ(mixdown.layers.size(), 2u);
    EXPECT_EQ(mixdown.layers[1].in, std::vector<std::string>{"room"});
    EXPECT_EQ(mixdown.loopEnd - mixdown.loopBegin, synth::Samples(score.End()));
    for (const synth::Mixdown::Layer& layer : mixdown.layers) {
        const std::vector<float>& sound = layer.sound.left;
        ASSERT_EQ(static_cast<int64_t>(sound.size()), mixdown.loopEnd);
        // The loop's end leads into its beginning without a jump.
        const float step = sound[mixdown.loopBegin] - sound[mixdown.loopBegin - 1];
        EXPECT_NEAR(sound[mixdown.loopBegin] - sound[mixdown.loopEnd - 1], step, 0.001);
        EXPECT_LE(synth::effects::Peak(layer.sound), 1);
    }
    synth::Stereo together = mixdown.layers[0].sound;
    together.Add(mixdown.layers[1].sound, 0);
    EXPECT_NEAR(synth::effects::Loudness(together), -18, 0.5);
}

TEST_F(ScoreTest, TheAirOfAPlaceHasNoSeam) {
    const synth::Stereo wind = synth::FindInstrument("wind")->tone({.length = 2, .pitch = 48, .velocity = 1}, 0);
    for (const std::vector<float>& side : {wind.left, wind.right}) {
        float widest = 0;
        for (size_t i = 1; i < side.size(); ++i) widest = std::max(widest, std::fabs(side[i] - side[i - 1]));
        EXPECT_LT(std::fabs(side.front() - side.back()), widest);
    }
}
