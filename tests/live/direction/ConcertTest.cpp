// Concerts as texts: the camera's cuts, the dancers' places and what mouths do.
#include <gtest/gtest.h>

#include <fstream>

#include "chara/runtime/FaceCtrl.h"
#include "engine/data/Files.h"
#include "engine/data/JsonValue.h"
#include "tools/concerts/Concert.h"
#include "tools/concerts/Lips.h"

using namespace concerts;

namespace {

constexpr const char* Craft = R"(
shot wide from 0,6,9 to 0,5,8
shot low from 0,0,4 to 0,0,0.5 aim 1.2
shot bust of one from 0,3,2.8 to 20,3,2.5 lens 50>60 aim bust
shot side of one from 90,2,2.8 aim bust
formation line 0,0 1.2,0 -1.2,0 2.4,0 -2.4,0
formation file 0,0 0,1.5 0,-1.5 2,0 -2,0
light calm idols 0.5
  back 1 0.5 every 1
)";
constexpr const char* Score = R"(tempo 120
key c
part voice voice at c4
tune song
  | 1 - 2 . | 3 4 . .
  > shi a yo n
section verse
  chords C C
  voice song
form verse
)";

struct Concerts : testing::Test {
    static std::string Write(const std::string& name, std::string_view text) {
        const std::string path = Files::Join(Files::TemporaryFolder(), name);
        EXPECT_TRUE(Files::Replace(path, text));
        return path;
    }
    Concerts() : craft(Write("craft.txt", Craft)), chart((Write("song.score", Score), Write("song.chart", "score song.score\nat 1 FINE_START\n"))) {}

    std::string FaultOf(std::string_view text) const {
        try {
            Concert(Write("song.concert", text), chart, craft);
        } catch (const std::exception& fault) {
            return std::string(fault.what()).substr(std::string(fault.what()).rfind("song.concert"));
        }
        return "";
    }

    Stagecraft craft;
    charts::Chart chart;
};

}  // namespace

TEST_F(Concerts, CamerasNeitherRunIntoDancersNorHideThem) {
    const auto told = [&](const std::string& formation, const std::string& shot) {
        return FaultOf("colors #FFFFFF\nsection verse\n  stand " + formation + "\n  cam 2 " + shot + "\n");
    };
    EXPECT_EQ(told("line", "wide"), "");
    EXPECT_EQ(told("line", "low"), "song.concert:4: \"low\" in \"line\": the camera runs into dancer 1");
    EXPECT_EQ(told("line", "side 1"), "song.concert:4: \"side\" in \"line\": dancer 3 stands before dancer 1");
    EXPECT_EQ(told("file", "bust 3"), "song.concert:4: \"bust\" in \"file\": dancer 1 stands before dancer 3");
    EXPECT_EQ(told("line", "bust 1"), "");
    EXPECT_EQ(FaultOf("colors #FFFFFF\nsection verse\n  stand line\n  cam 1 wide\n"), "song.concert:2: its shots last 1 bars, its music 2");
}

TEST_F(Concerts, BecomeDirectionAndCameraWork) {
    const Concert concert(Write("song.concert", "colors #FF0000 #00FF00\nsection verse\n  stand line\n  light calm\n  sing 1 3\n  cam 1 wide\n  cam 1 bust 2\n"), chart, craft);
    std::string lips;
    int cuts = 0, lamps = 0;
    const JsonValue direction = JsonValue::Parse(concert.DirectionJson(false));
    for (const JsonValue& order : direction["scenario"]) {
        const std::string_view type = order["type"].Text();
        if (type == "LIP_CHANGE") lips += std::string(order["str"].Text()) + " ";
        cuts += type == "CAMERA_RANGE";
        lamps += order["target"].Text() == "LT_SPOT_01";
        if (type == "SONG_SWITCH") EXPECT_TRUE(order["mute"][0].Flag() && !order["mute"][1].Flag() && order["mute"][2].Flag());
    }
    EXPECT_EQ(lips, "シ ア ＿ ヨ ン ＿ ");
    EXPECT_EQ(cuts, 2);
    EXPECT_EQ(lamps, 2);  // one each bar

    // The picture jumps from one cut to the next within one moment.
    const Asset<Clip> work = concert.SongWork();
    const auto track = std::ranges::find_if(work->Tracks(), [](const Clip::Track& one) { return one.node == "CamBaseS"; });
    for (size_t i = 4; i < track->keys.size(); i += 4)
        if (track->keys[i] == 2) EXPECT_GT(track->keys[i - 4], 1.999f);
    EXPECT_GE(work->Length(), 4);
}

TEST(Lips, EverySyllableHasItsKana) {
    constexpr std::pair<const char*, const char*> cases[] = {{"a", "ア"}, {"ka", "カ"}, {"shi", "シ"}, {"tsu", "ツ"}, {"cchi", "チ"}, {"ji", "シ"},
                                                             {"fu", "フ"}, {"kyo", "コ"}, {"wo", "ヲ"}, {"n", "ン"}, {"be", "ヘ"}};
    for (const auto& [syllable, kana] : cases) {
        EXPECT_EQ(KanaOf(syllable), kana) << syllable;
        EXPECT_NE(std::ranges::find(Ovra::FaceCtrl::lipChar, std::string_view(kana)), Ovra::FaceCtrl::lipChar.end()) << kana;
    }
}
