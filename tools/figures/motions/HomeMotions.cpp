// What idols do at home, and how they walk: see MotionBundles.h.
#include "tools/figures/motions/MotionBundles.h"

#include "tools/figures/motions/Clips.h"
#include "tools/figures/motions/Transitions.h"
#include "tools/figures/motions/Walk.h"
#include "tools/shared/Curve.h"
#include "tools/shared/WriteFile.h"

namespace tools::figures {

using namespace Dials;

namespace {

// She goes ahead, through these places at these times.
std::function<Vector3(float)> Ahead(std::vector<PathPoint> points) {
    return [points = std::move(points)](float time) { return Vector3(0, 0, Through(points, time)); };
}
// She turns on the spot, by this angle.
std::function<Vector3(float)> Turning(float degrees, float end) {
    return [=](float time) { return Vector3(0, degrees * SmoothStep(0.08f, end, time), 0); };
}

// A quarter turn to either side, in two small steps.
void AddTurns(ClipBundle& bundle, const std::string& stance, const PoseValues& start) {
    for (const int side : Sides) {
        const Walk turn{.length = 0.9f,
                        .framesPerSecond = FramesPerSecond,
                        .path = Turning(90 * SignOf(side), 0.78f),
                        .steps = {{side, 0.1f, 0.42f}, {side == Left ? Right : Left, 0.42f, 0.76f}},
                        .start = start,
                        .carries = true};
        bundle.Add(stance + (side == Right ? "_trnr90_act_ver02" : "_trnl90_act_ver02"), JoinedToRest(Walked(turn, Manner()), start, Joint::End));
    }
}

// How idols walk, in centimetres. CharacterManager_Lumeth has the same distances in metres.
struct Gait {
    const char *ending, *manner;
    float start, loop, end;  // how far she goes while she begins, in each round of the loop, and while she stops
    float first;             // and in her first step
    float frames;            // the loop's length, in 1/60 s
    bool carries = false;

    // Each foot makes a step in a round of the loop.
    float Round() const { return frames / 60; }
    float Speed() const { return loop / Round(); }
    float StepTakes() const { return Round() / 2; }
    float FootIsUp() const { return StepTakes() * 0.78f; }
};
constexpr Gait gaits[] = {{"cut01", "cute", 94.00239f, 127.274f, 75.70891f, 34.56805f, 67},
                          {"col01", "cool", 87.91016f, 113.061f, 76.34907f, 36.71535f, 71},
                          {"pas01", "passion", 79.63356f, 128.073f, 84.7441f, 34.56805f, 61},
                          {"ver01", "cute", 87.45848f, 118.1f, 226.7387f, 26.8231f, 76, true}};

float WholeFrames(float seconds) { return std::round(seconds * 60) / 60; }

// From standing, she steps with the left foot, then with the right one. The loop begins when the right foot lands.
Walk Beginning(const Gait& gait) {
    constexpr float first = 0.5833333f;
    const float length = WholeFrames(first + gait.StepTakes());
    return {.length = length,
            .path = Ahead({{0, 0, 0}, {first, gait.first, gait.Speed() * 0.9f}, {length, gait.start, gait.Speed()}}),
            .steps = {{Left, first - 0.36f, first}, {Right, length - gait.FootIsUp(), length}}};
}

Walk GoingOn(const Gait& gait) {
    const float half = gait.StepTakes(), length = gait.Round();
    return {.length = length,
            .loops = true,
            .path = Ahead({{0, 0, gait.Speed()}}),
            .steps = {{Left, half - gait.FootIsUp(), half}, {Right, length - gait.FootIsUp(), length}}};
}

// At its begin, the right foot has just landed.
Walk Stopping(const Gait& gait) {
    const float steps = gait.carries ? 3 : 1, stop = 0.5f + gait.StepTakes() * (steps - 1), length = WholeFrames(stop + 0.75f);
    Walk walk{.length = length,
              .path = Ahead({{0, 0, gait.Speed()},
                             {stop, gait.end - gait.end * 0.305f / steps, gait.Speed() * 0.55f},
                             {length - 0.12f, gait.end, 0},
                             {length, gait.end, 0}}),
              .steps = {{Right, -gait.FootIsUp(), 0}}};
    int side = Left;
    for (float land = 0.5f; land < stop + 0.01f; land += gait.StepTakes()) {
        walk.steps.push_back({side, land - gait.FootIsUp(), land});
        side = side == Left ? Right : Left;
    }
    walk.steps.push_back({side, stop + 0.08f, stop + 0.5f});
    return walk;
}

// Returns the bundle's line for the lists.
std::string WriteGait(const MotionBook& book, const Gait& gait, const std::string& folder) {
    const std::string stem = gait.carries ? "zoq_stdcry_walk_" : "zoq_standd_walk_", ending = std::string("_") + gait.ending;
    const Manner manner = MannerOf(gait.manner);
    const PoseValues start = gait.carries ? book.GetPose("carry") : Standing();
    const PoseValues rest = Played(gait.carries ? Staying(book, "carry") : book.Get("01z_lop"), Manner())[0];
    const auto walked = [&](Walk walk) {
        walk.start = start;
        walk.carries = gait.carries;
        return Walked(walk, manner);
    };
    ClipBundle bundle(folder, "chr_anim_" + stem + gait.ending, manner);
    bundle.Add(stem + "str" + ending, JoinedToRest(walked(Beginning(gait)), rest, Joint::Begin));
    bundle.Add(stem + "lop" + ending, walked(GoingOn(gait)));
    bundle.Add(stem + "end" + ending, JoinedToRest(walked(Stopping(gait)), rest, Joint::End));
    if (gait.carries) {  // she also carries things while she stands and turns
        bundle.Add("zoq_stdcry_base_lop_ver01", Staying(book, "carry"));
        AddTurns(bundle, "zoq_stdcry", start);
    }
    return bundle.Line();
}

// What idols do at home has a start, a loop and an end. Returns the bundle's line for the lists.
std::string WriteAct(const MotionBook& book, const std::string& act, const std::string& folder) {
    const bool sits = act.starts_with("sit");
    const std::string stem = (sits ? "zoq_sitchr_" : "zoq_standd_") + act;
    ClipBundle bundle(folder, "chr_anim_" + stem + "_ver01", Manner());
    const Motion& staying = book.Get("act_" + act + "_lop");
    const PoseValues pose = PlayedPlain(staying)[0], rest = sits ? book.Get("sit_lop").start : book.GetPose("stand");
    const auto put = [&](const char* part, const Motion& usual) {
        const Motion* own = book.Find("act_" + act + "_" + part);
        bundle.Add(stem + "_" + part + "_ver01", own ? *own : usual);
    };
    put("str", Between(rest, pose, 0.8f));
    put("lop", staying);
    put("end", Between(pose, rest, 0.8f));
    return bundle.Line();
}

// For views of costumes, and for developers' trials.
void WriteOtherMotions(const MotionBook& book, const std::string& folder) {
    const Manner plain;
    ClipBundle login(folder, "chr_anim_test_login", plain);
    constexpr std::pair<const char*, const char*> clips[] = {
        {"zoq_std_cut_01z_all", "01z_lop"},        {"zoq_talk_r_aisatu", "talk_r"},           {"zoq_talk_l_aisatu", "talk_l"},
        {"zoq_talk_r_aisatu2", "talk_r2"},         {"zoq_talk_l_aisatu2", "talk_l2"},         {"zoq_log_std_wnd_all_srt", "window_str"},
        {"zoq_log_std_wnd_all_lop", "window_lop"}, {"zoq_log_std_wnd_all_end", "window_end"},
    };
    for (const auto& [clip, motion] : clips) login.Add(clip, book.Get(motion));
    const Walk walk{.length = 1.1166667f, .loops = true, .path = Ahead({{0, 0, 114}}), .steps = {{Left, 0.12f, 0.5583f}, {Right, 0.68f, 1.1166667f}}};
    login.Add("zoq_walk_aisatu", Walked(walk, plain));
    const Walk turn{.length = 1.2f,
                    .framesPerSecond = FramesPerSecond,
                    .path = Turning(180, 1),
                    .steps = {{Right, 0.1f, 0.45f}, {Left, 0.45f, 0.8f}, {Right, 0.8f, 1.05f}}};
    login.Add("zoq_turn180_r", Walked(turn, plain));
    const Walk run{.length = 0.62f, .path = Ahead({{0, 0, 260}}), .steps = {{Left, -0.02f, 0.31f}, {Right, 0.29f, 0.62f}}, .runs = true};
    for (const char* clip : {"zoq_run_aisatu_srt", "zoq_run_aisatu_lop"}) login.Add(clip, Walked(run, plain));

    for (const auto& [clip, motion] : {std::pair("com_cut_01z_lop", "shown_lop"), {"res_grd_gut_1_srt", "guts"}})
        WriteClip(folder + "/../Motion/Etc", clip, Frames{.poses = Played(book.Get(motion), MannerOf("cute")), .loops = book.Get(motion).loops});
}

// How she stands and turns. Like the next ones, returns the bundle's line for the lists.
std::string WriteStanding(const MotionBook& book, const std::string& folder) {
    ClipBundle bundle(folder, "chr_anim_zoq_standd_base_ver01", Manner());
    bundle.Add("zoq_standd_base_lop_ver01", book.Get("01z_lop"));
    AddTurns(bundle, "zoq_standd", book.GetPose("stand"));
    return bundle.Line();
}

// How she sits, sits down and rises.
std::string WriteSitting(const MotionBook& book, const std::string& folder) {
    ClipBundle bundle(folder, "chr_anim_zoq_sitchr_base_ver01", Manner());
    bundle.Add("zoq_sitchr_base_lop_ver01", book.Get("sit_lop"));
    for (const std::string name : {"sitl_str", "sitl_end", "sitr_str", "sitr_end"}) bundle.Add("zoq_standd_" + name + "_ver01", book.Get(name));
    return bundle.Line();
}

// She walks from the door's side to a place in front of the camera. Where she begins, the camera doesn't see her yet.
std::string WriteComingIn(const MotionBook& book, const std::string& folder) {
    const Manner plain;
    ClipBundle bundle(folder, "chr_anim_zoq_standd_comein_ver01", plain);
    const PoseValues rest = Played(book.Get("01z_lop"), plain)[0];
    bundle.Add("zoq_standd_comein_act_ver01", Passing({.isIn = true, .isRight = true, .distance = 240}, plain, rest));
    return bundle.Line();
}

}  // namespace

void WriteHomeMotions(const std::string& texts, const std::string& folder) {
    const MotionBook book = ReadMotions(texts + "/motions", "Home");
    WriteOtherMotions(book, folder);
    WriteControllers(book, folder);
    std::string stand, sit = WriteSitting(book, folder);  // lines of the lists
    for (const Gait& gait : gaits) stand += WriteGait(book, gait, folder);
    stand += WriteStanding(book, folder);
    for (const auto& [name, motion] : book.motions)
        if (name.starts_with("act_") && name.ends_with("_lop")) {
            const std::string act = name.substr(4, name.size() - 8);
            (act.starts_with("sit") ? sit : stand) += WriteAct(book, act, folder);
        }
    stand += WriteComingIn(book, folder);
    const std::string lists = folder + "/chr_anim_ctrl_zoq.engine3d/";
    WriteFile(lists + "chr_anim_zoq_stand.bundle_contents.txt", stand);
    WriteFile(lists + "chr_anim_zoq_sit.bundle_contents.txt", sit);
}

}  // namespace tools::figures
