// The tool that makes a song's direction from its .concert file: what it refuses, and what it writes.
#include <gtest/gtest.h>

#include <fstream>
#include <map>

#include "chara/runtime/FaceCtrl.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/JsonValue.h"
#include "live/direction/ScenarioText.h"
#include "tests/support/Failures.h"
#include "tools/concerts/Concert.h"

namespace charts = tools::charts;

using namespace tools::concerts;

namespace {

// Shots, formations and a light shared by most tests. The third number of a shot's position is the
// distance. In "line" dancers 2 and 3 stand 1.2 to either side of dancer 1; in "file" they stand
// 1.5 before and behind her. The tests count on these places to make a shot good in one formation
// and bad in another, so a changed number here can change which fault is found.
constexpr const char* Craft = R"(
shot wide from 0,6,9 to 0,5,8
shot low of one from 0,0,4 to 0,0,0.5 aim 1.2
shot bust of one from 0,3,2.8 to 20,3,2.5 lens 50>60 aim 1.24
shot side of one from 90,2,2.8 aim 1.24
shot double of one from 0,-5,5.5 lens 52 aim 1.05
shot pair of two from 0,3,4 lens 50 aim 1.24
shot eyes of one from 0,2,2.4 aim 1.34 follow center
shot cut from 0,2,3 lens 50 aim 1.24
formation line 0,0 1.2,0 -1.2,0 2.4,0 -2.4,0
formation file 0,0 0,1.5 0,-1.5 2,0 -2,0
formation slope 0,0 1.2,1.5 -1.2,-1.5 2.4,0 -2.4,0
light calm idols 0.5
  back 1 0.5 every 1
  screen 1 0.5
)";
// Two bars of 2 s each. A bar of the tune has four places of 0.5 s: "shi" is held from 0 to 1, "a"
// starts at 1, "yo" at 2 and "n" at 2.5. The times expected for lips, cuts and calls below follow
// from this.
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
    // The comma operator writes the score before the chart that names it, and both before the
    // chart is read. The members are initialised in the order of their declaration, not of this
    // list.
    Concerts()
        : craft(Write("craft.txt", Craft)),
          chart((Write("song.score", Score), Write("song.chart", "score song.score\npictures film_sky\nat 1 UI_IN\nat 1 FINE_START\n"))) {}

    // Returns the message of the error, or an empty text if the concert is accepted. The folder is
    // given to ErrorOf so that messages start with the bare file name.
    std::string FaultOf(std::string_view text) const {
        return ErrorOf([&] { Concert(Write("song.concert", text), chart, craft); }, Files::TemporaryFolder() + "/");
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
    // This shot ends 0.5 from the dancer it looks at.
    EXPECT_EQ(told("line", "low 1"), "song.concert:4: \"low\" in \"line\": the camera runs into dancer 1");
    // From the side, the camera is 2.8 away from dancer 1, and dancer 3 at -1.2 stands between
    // them.
    EXPECT_EQ(told("line", "side 1"), "song.concert:4: \"side\" in \"line\": dancer 3 stands before dancer 1");
    EXPECT_EQ(told("file", "bust 3"), "song.concert:4: \"bust\" in \"file\": dancer 1 stands before dancer 3");
    EXPECT_EQ(told("file", "wide"), "song.concert:4: \"wide\" in \"file\": dancer 2 hides dancer 1");
    EXPECT_EQ(told("line", "bust 1"), "");
    EXPECT_EQ(told("line", "pair 1 2"), "");
    EXPECT_EQ(told("file", "pair 1 2"), "song.concert:4: \"pair\" in \"file\": dancer 2 hides dancer 1");
    // Dancers 4 and 5 are 4.8 apart, too wide for a camera 4 away with this lens.
    EXPECT_EQ(told("line", "pair 4 5"), "song.concert:4: \"pair\" in \"line\": the picture's edge runs through the head of dancer 4");
    // In "slope" dancer 2 stands 1.5 nearer to the camera than dancer 1, who therefore looks much
    // smaller.
    EXPECT_EQ(told("slope", "pair 1 2"), "song.concert:4: \"pair\" in \"slope\": dancer 1 looks like a child beside another");
    EXPECT_EQ(told("line", "pair 1"), "song.concert:4: whom it shows is missing");
    EXPECT_EQ(told("line", "pair 1 1"), "song.concert:4: it names dancer 1 twice");
    EXPECT_EQ(told("line", "cut"), "song.concert:4: \"cut\" in \"line\": the picture's edge runs through the head of dancer 2");
    // Too few bars are a fault of the whole section, so the message names the section's line and
    // not that of a shot.
    EXPECT_EQ(FaultOf("colors #FFFFFF\nsection verse\n  stand line\n  cam 1 wide\n"), "song.concert:2: its shots last 1 bars, its music 2");
    EXPECT_EQ(FaultOf("colors #FFFFFF\nsection verse\n  stand line\n  cam 2 wide\nsection verse+1\n"),
              "song.concert:5: the score has no section \"verse+1\"");
}

TEST_F(Concerts, SlipsAreTold) {
    for (const auto& [order, fault] :
         {std::pair("stand line line", "\"line\" is unknown here"), {"cam 1 wide 3", "\"3\" is unknown here"}, {"sing", "who sings is missing"}})
        EXPECT_EQ(FaultOf("colors #FFFFFF\nsection verse\n  stand line\n  " + std::string(order) + "\n  cam 2 wide\n"),
                  "song.concert:4: " + std::string(fault));
    for (const auto& [shot, fault] :
         {std::pair("from 0,6,9 lens 5", "\"lens\" is from 10 to 400"), {"from 0,6,0", "the distance is from 0.5 to 40"}}) {
        // Here ErrorOf gets no folder to cut off, so the whole path is part of the expected
        // message.
        const std::string path = Write("slips.txt", "shot odd " + std::string(shot));
        EXPECT_EQ(ErrorOf([&] { Stagecraft{path}; }), path + ":1: " + fault);
    }
}

TEST_F(Concerts, WhoIsShownAloneSings) {
    const auto told = [&](const std::string& singer) {
        return FaultOf("colors #FFFFFF\nsection verse\n  stand line\n  sing 1\n  cam 1 bust 1\n  sing " + singer + "\n  cam 1 bust 2\n");
    };
    EXPECT_EQ(told("2 3"), "");
    EXPECT_EQ(told("3"), "song.concert:7: dancer 2 is shown with her mouth closed while others sing");
    // Dancer 2 sings throughout. The first pair has her in the picture and passes; the second
    // shows two dancers who are both silent, and the message names the first of them.
    EXPECT_EQ(FaultOf("colors #FFFFFF\nsection verse\n  stand line\n  sing 2\n  cam 1 pair 1 2 smile\n  cam 1 pair 1 3\n"),
              "song.concert:6: dancer 1 is shown with her mouth closed while others sing");
    EXPECT_EQ(told("7"), "song.concert:6: who sings is a whole number from 1 to 5");
    EXPECT_EQ(told("all 2"), "song.concert:6: \"2\" is unknown here");
}

TEST_F(Concerts, TheAudienceHoldsWhatThereIs) {
    const auto told = [&](const std::string& order) { return FaultOf("colors #FFFFFF\n" + order + "\nsection verse\n  stand line\n  cam 2 wide\n"); };
    EXPECT_EQ(told("sticks 2 1 50\nhands 10 40 30 15 5"), "");
    EXPECT_EQ(told("sticks 2 1 99"), "song.concert:2: a colour of the sticks is a whole number from 0 to 50");
    // Five numbers are needed, one for each count of sticks from none to four.
    EXPECT_EQ(told("hands 10 40 30"), "song.concert:2: write how many people hold no, one, two, three and four sticks: \"hands 10 40 30 15 5\"");
}

TEST_F(Concerts, BecomeDirectionAndCameraWork) {
    const Concert concert(
        Write("song.concert", "colors #FF0000 #00FF00\nsection verse\n  stand line\n  light calm\n  sing 1 3\n  cam 1 wide\n  cam 1 bust 3\n"), chart,
        craft);
    std::string lips;
    int cuts = 0, lamps = 0;
    const JsonValue direction = JsonValue::Parse(concert.DirectionJson(false));
    for (const JsonValue& order : direction["scenario"]) {
        const std::string_view type = order["type"].Text();
        if (type == "LIP_CHANGE") lips += std::string(order["str"].Text()) + " " + std::string(order["absTime"].Text()) + " ";
        // The bool counts as 0 or 1, so this adds one for each order of that type.
        cuts += type == "CAMERA_RANGE";
        lamps += order["target"].Text() == "LT_SPOT_01";
        // Despite its name, "mute" is set for those who sing: places 0 and 2 are dancers 1 and 3.
        if (type == "SONG_SWITCH") EXPECT_TRUE(order["mute"][0].Flag() && !order["mute"][1].Flag() && order["mute"][2].Flag());
    }
    // "a" starts at 1 s and so appears at 0.9, and the rest at 1.5 s closes the mouth at 1.4. The
    // first syllable stays at 0, as there is no time before it.
    EXPECT_EQ(lips, "シ 0 ア 0.9 ＿ 1.4 ヨ 1.9 ン 2.4 ＿ 2.9 ");  // lips move 0.1 s early, except at the start of the song
    EXPECT_EQ(cuts, 2);
    EXPECT_EQ(lamps, 2);  // one order in each bar

    // The camera jumps from one shot to the next: its track has two keys of the same time.
    const Asset<Clip> work = concert.SongClip();
    const auto track = std::ranges::find_if(work->Tracks(), [](const Clip::Track& one) { return one.node == "CamBaseS"; });
    int keysAtCut = 0;
    // A key takes four numbers, the first of which is its time. The cut comes after one bar, at 2
    // s, which a float holds exactly, so == is enough.
    for (size_t i = 0; i < track->keys.size(); i += 4) keysAtCut += track->keys[i] == 2;
    EXPECT_EQ(keysAtCut, 2);
    EXPECT_GE(work->Length(), 4);
}

// Cannons are switched off again, the audience calls on two beats and then once a bar, and the camera stops following a dancer when the shot ends.
TEST_F(Concerts, OrdersThatEndByThemselves) {
    const Concert concert(
        Write("song.concert",
              "colors #FF0000\nsection verse\n  stand line\n  face smile\n  cannon on\n  shout 2\n  wave 1\n  cam 1 eyes 1\n  cam 1 wide\n"),
        chart, craft);
    std::string cameras, calls;
    bool isFalling = false;
    const JsonValue direction = JsonValue::Parse(concert.DirectionJson(false));
    int blinks = 0;
    for (const JsonValue& order : direction["scenario"]) {
        const std::string_view type = order["type"].Text();
        if (type == "CAMERA_CHANGE") cameras += std::string(order["param"].Text()) + " ";
        if (type == "SHOUT_IN" || type == "OTEFURI_IN") calls += std::to_string(std::lround(order["absTime"].Number() * 100)) + " ";
        // Later orders overwrite earlier ones, so what remains is the state in which the song
        // leaves the cannon.
        if (order["target"].Text() == "EFF_CANON") isFalling = order["switch"].Int() == 1;
        blinks += type == "FACE_CHANGE" && order["eyeclose"].Flag();
    }
    // The last order brings back the value that held before the shot that follows a dancer.
    EXPECT_EQ(cameras, "1 0 1 ");
    // In hundredths of a second. The shouts belong to 0 and 0.5 s and the waves to 0 and 2 s; each
    // comes 0.06 s early except at the start, where nothing can be earlier.
    EXPECT_EQ(calls, "0 0 44 194 ");  // a little early, as a crowd isn't loud at once
    EXPECT_FALSE(isFalling);
    EXPECT_GE(blinks, Dancers);
    EXPECT_EQ(concert.DirectionJson(true).find("UP_CAMERA_SET"), std::string::npos);
}

TEST_F(Concerts, LipsWaitForWhoeverTakesOver) {
    const Concert concert(Write("song.concert", "colors #FF0000\nsection verse\n  stand line\n  sing 1\n  cam 1 wide\n  sing 2\n  cam 1 wide\n"),
                          chart, craft);
    std::string orders;
    const JsonValue direction = JsonValue::Parse(concert.DirectionJson(false));
    for (const JsonValue& order : direction["scenario"]) {
        // Keeps the orders around the change of singers at 2 s. The closed mouth at 1.4 s is left
        // out by the lower limit.
        if (order["absTime"].Number() < 1.5 || order["absTime"].Number() > 2.1) continue;
        if (order["type"].Text() == "SONG_SWITCH") orders += "switch ";
        if (order["type"].Text() == "LIP_CHANGE") orders += order["str"].Text();
    }
    // The syllable at 2 s would normally move the lips at 1.9 s. It has to come after the switch,
    // or the dancer who has just finished would form it instead of the one who takes over.
    EXPECT_EQ(orders, "switch ヨ");
}

// If a close-up would show only an arm of a dancer, she is moved behind the camera. This isn't done right before and after a shot
// that follows a dancer, since such a shot doesn't start and end exactly on time.
TEST_F(Concerts, OfNobodyAnArmAloneIsSeen) {
    // The lengths add up to the section's 2 bars. The close-up at cut 1 has no following shot
    // beside it; those at cuts 3 and 5 are on either side of "eyes", which is cut 4.
    const std::string shots = "  cam 0.5 wide\n  cam 0.5 bust 1\n  cam 0.25 wide\n  cam 0.25 bust 1\n  cam 0.25 eyes 1\n  cam 0.25 bust 1\n";
    const Concert concert(Write("song.concert", "colors #FF0000\nsection verse\n  stand line\n" + shots), chart, craft);
    std::string away;
    const JsonValue direction = JsonValue::Parse(concert.DirectionJson(false));
    for (const JsonValue& order : direction["scenario"]) {
        if (order["type"].Text() != "SET_FORMATION") continue;
        away += "cut " + std::string(order["camCut"].Text()) + ": ";
        for (int dancer = 0; dancer < Dancers; ++dancer)
            if (Ovra::Live::ScenarioText::ReadFormationEntry(order["formation"][size_t(dancer)].Text()).z > 3)
                away += std::to_string(dancer + 1) + " ";
    }
    // Dancers 2 and 3 leave for cut 1 and are back at cut 2. The later cuts have no order, so
    // nobody moves for the close-ups beside "eyes".
    EXPECT_EQ(away, "cut 0: cut 1: 2 3 cut 2: ");
}

TEST_F(Concerts, DancersGoToTheNextFormationDuringAShot) {
    const char* text = "colors #FF0000\nsection verse\n  stand line\n  cam 0.5 wide\n  go slope\n  cam 1 wide\n  cam 0.5 wide\n";
    const Concert concert(Write("song.concert", text), chart, craft);
    std::string second;
    const JsonValue direction = JsonValue::Parse(concert.DirectionJson(false));
    // The formation lists where the five dancers start and then where they go, so places 1 and 6
    // both belong to dancer 2.
    for (const JsonValue& order : direction["scenario"])
        if (order["type"].Text() == "SET_FORMATION")
            second += std::string(order["camCut"].Text()) + " for " + std::string(order["duration"].Text()) + ": " +
                      std::string(order["formation"][1].Text()) + " to " + std::string(order["formation"][6].Text()) + "\n";
    // A bar is 1920 units of duration. The first order only places the dancers, so its duration
    // and target are empty. The last shot needs no order, as they have already arrived.
    EXPECT_EQ(second, "0 for : 1.2,0,0,0 to \n1 for 1920: 1.2,0,0,0 to 1.2,0,1.5,0\n");
    // Without a shot after it, a change of formation has no time in which to happen. As with
    // missing bars, the section's line is named.
    for (const std::string order : {"stand", "go"})
        EXPECT_EQ(FaultOf("colors #FF0000\nsection verse\n  stand line\n  cam 2 wide\n  " + order + " slope\n"),
                  "song.concert:2: a line \"cam\" must come after the last \"stand\" or \"go\"");
}

// The big screen shows the stage only in shots of the first dancer alone, with room for both of her pictures. Otherwise it shows the song's film.
TEST_F(Concerts, TheScreenShowsNoBodiesWithoutHeads) {
    const Concert concert(Write("song.concert",
                                "colors #FF0000\nfilm sky\nsection verse\n  stand line\n  film live\n  light calm\n  cam 0.5 double 1\n  cam 0.5 "
                                "bust 1\n  cam 0.5 double 2\n  cam 0.5 wide\n"),
                          chart, craft);
    std::string live;
    const JsonValue direction = JsonValue::Parse(concert.DirectionJson(false));
    for (const JsonValue& order : direction["scenario"])
        if (order["target"].Text() == "LED_SCREEN")
            live += std::string(order["absTime"].Text()) + (order["vjparam"]["renderTex"].Flag() ? " live " : " film ");
    // Each shot lasts 1 s. Only the first fits: the second is a close-up, the third shows dancer
    // 2, and the fourth shows everyone.
    EXPECT_EQ(live, "0 live 1 film 2 film 3 film ");
    // A live picture needs a film to return to when a shot doesn't suit it.
    EXPECT_EQ(FaultOf("colors #FF0000\nsection verse\n  stand line\n  film live\n  cam 2 wide\n"),
              "song.concert:4: \"film live\" needs a film before it");
}

// A shot that follows a dancer begins and ends near its planned time, not exactly on it, so the shots around it last a little longer.
TEST_F(Concerts, NoOtherShotFlashesUpBesideOneThatFollows) {
    const Concert concert(Write("song.concert", "colors #FF0000\nsection verse\n  stand line\n  cam 0.5 wide\n  cam 1 eyes 1\n  cam 0.5 bust 1\n"),
                          chart, craft);
    const Asset<Clip> work = concert.SongClip();
    const auto track = std::ranges::find_if(work->Tracks(), [](const Clip::Track& one) { return one.node == "CamBaseS"; });
    // Finds the last key at or before `time` and returns its fourth number without blending
    // towards the next key. Of two keys at the same time the later one counts, which is the new
    // shot after a cut.
    const auto distanceAt = [&](float time) {
        size_t i = 0;
        while (i + 4 < track->keys.size() && track->keys[i + 4] <= time) i += 4;
        return track->keys[i + 3];
    };
    // "eyes" is planned from 1 to 3 s. The wide shot must still stand at 1.1 s and the close-up
    // already at 2.9 s.
    EXPECT_NEAR(distanceAt(1.1f), distanceAt(0.99f), 0.1f);
    EXPECT_NEAR(distanceAt(2.9f), distanceAt(3.01f), 0.1f);
    // Makes sure that the two sides really differ: the wide shot is 8 to 9 away, the close-up
    // under 3.
    EXPECT_GT(distanceAt(1.1f), distanceAt(2.9f) + 2);
}

// What the stage shows at `time` when the game plays the orders. An appeal planned for `start` lasts from `begin` to `end`.
static std::map<std::string, std::string> ShownAt(const JsonValue& direction, double time, double begin = 1e9, double end = 1e9, double start = 1e9) {
    // Keeps the last state of each effect and of each dancer's face and eyes, so a later order
    // replaces an earlier one. The orders must be sorted by time. With the default times no appeal
    // ever begins, and its orders are left out.
    std::map<std::string, std::string> shown;
    const auto take = [&](const JsonValue& order) {
        const std::string type(order["type"].Text());
        if (type == "STAGE_CONTROL" && order["target"].Text().starts_with("EFF_"))
            shown[std::string(order["target"].Text())] = order["switch"].Text();
        if (type == "FACE_CHANGE" || type == "EYE_DIR_CHANGE")
            shown[type + std::string(order["idol"].Text())] = std::string(order["str"].Text()) + (order["eyeclose"].Flag() ? " closed" : "");
    };
    bool hasBegun = false;
    for (const JsonValue& order : direction["scenario"]) {
        const double at = order["absTime"].Number();
        // Orders planned for the very start of the appeal don't go by their own time: they are
        // played when the appeal really begins, early or late.
        const bool isOfAppeal = order["appeal"].Flag(), waits = isOfAppeal && at == start;
        // The old value is tested before the new one, so this holds once, at the first order at or
        // after `begin`. The inner loop then plays all that was waiting for the start.
        if (!std::exchange(hasBegun, at >= begin) && hasBegun)
            for (const JsonValue& first : direction["scenario"])
                if (first["appeal"].Flag() && first["absTime"].Number() == start) take(first);
        if (at > time) break;
        // Orders of the appeal count only while it runs, the others only while it doesn't. If it
        // begins at 9.8 instead of 10, an ordinary order at 9.9 is dropped.
        if (!waits && isOfAppeal == (at >= begin && at < end)) take(order);
    }
    return shown;
}

TEST(Concert, NothingIsLeftOfAnAppeal) {
    const Stagecraft craft("content/concerts/stagecraft.txt");
    for (const std::string& song : Files::List("content/concerts")) {
        if (!song.ends_with(".concert")) continue;
        // The replacement changes both folder and ending: content/concerts/x.concert becomes
        // content/charts/x.chart.
        const charts::Chart chart(Strings::Replace(song, "concert", "chart"));
        const JsonValue direction = JsonValue::Parse(Concert(song, chart, craft).DirectionJson(false));
        // Both events are dereferenced without a test, so a song in this folder needs a chart with
        // an appeal.
        const double start = chart.Seconds(*chart.FindEvent("APPEAL_START")), end = chart.Seconds(*chart.FindEvent("APPEAL_END"));
        for (const double off : {-0.2, 0.2})  // seconds by which the special note is hit early or late
            for (const double later : {0.1, 8.0}) {
                // Compares the same moment after an appeal and without one. At 0.1 s it shows what
                // the end itself puts back, at 8 s what later orders leave.
                auto with = ShownAt(direction, end + later, start + off, end, start), without = ShownAt(direction, end + later);
                if (later < 1) with.erase("EFF_CANON"), without.erase("EFF_CANON");  // paper from the cannon may still be falling
                // The loop starts at 1, so the entries for number 0 are still compared.
                for (int dancer = 1; dancer < Dancers; ++dancer)  // after an appeal, the game itself resets these dancers' faces and eyes
                    for (const char* type : {"FACE_CHANGE", "EYE_DIR_CHANGE"})
                        with.erase(type + std::to_string(dancer)), without.erase(type + std::to_string(dancer));
                // An effect that was switched off in one run and never mentioned in the other
                // counts as equal, since both mean that it is off. The [] adds an empty entry for
                // it.
                for (auto& [what, state] : without)
                    if (with[what] != state && !(state == "0" && with[what].empty()))
                        ADD_FAILURE() << song << " " << off << " +" << later << ": " << what << " " << with[what] << ", not " << state;
            }
    }
}

TEST(Lips, EverySyllableHasItsKana) {
    constexpr std::pair<const char*, const char*> cases[] = {
        {"a", "ア"},  {"ka", "カ"},  {"shi", "シ"}, {"tsu", "ツ"}, {"cchi", "チ"}, {"ji", "シ"},
        {"fu", "フ"}, {"kyo", "コ"}, {"wo", "ヲ"},  {"n", "ン"},   {"be", "ヘ"},
    };
    for (const auto& [syllable, kana] : cases) {
        // Sounds with the same mouth shape share a kana: "ji" gives that of "shi", "be" that of
        // "he" and "kyo" that of "ko". A doubled consonant changes nothing.
        EXPECT_EQ(KanaOf(syllable), kana) << syllable;
        // A kana that isn't in the face's own list would have no mouth shape to select. The
        // string_view makes find compare the characters and not the pointers.
        EXPECT_NE(std::ranges::find(Ovra::FaceCtrl::lipChar, std::string_view(kana)), Ovra::FaceCtrl::lipChar.end()) << kana;
    }
}
