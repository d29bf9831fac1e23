#include "tools/figures/motions/MotionBundles.h"

#include "tools/figures/motions/Clips.h"
#include "tools/figures/motions/Transitions.h"
#include "tools/figures/motions/Walk.h"
#include "tools/shared/Curve.h"
#include "tools/shared/WriteFile.h"

namespace tools::figures {

namespace {

// A quarter turn on the spot to either side, in two small steps.
void AddTurns(ClipBundle& bundle, const std::string& stance, const PoseValues& start) {
    Walk turn{.length = 0.9f, .framesPerSecond = FramesPerSecond, .start = start, .carries = true};
    for (int side = 0; side < 2; ++side) {
        const float way = side ? 90.0f : -90.0f;
        turn.way = [=](float time) { return Vector3(0, way * SmoothStep(0.08f, 0.78f, time), 0); };
        turn.steps = {{side, 0.1f, 0.42f}, {1 - side, 0.42f, 0.76f}};
        bundle.Add(stance + (side ? "_trnr90_act_ver02" : "_trnl90_act_ver02"), JoinedToRest(Walked(turn, Manner()), start, true), false);
    }
}

// How idols walk, in centimetres. CharacterManager_Lumeth has the same distances in metres.
struct Gait {
    const char *ending, *manner;
    float start, loop, end;  // how far she goes while she begins, in each round of the loop, and while she stops
    float first;             // and in her first step
    float frames;            // the loop's length, in 1/60 s
    bool carries = false;
};
constexpr Gait gaits[] = {{"cut01", "cute", 94.00239f, 127.274f, 75.70891f, 34.56805f, 67}, {"col01", "cool", 87.91016f, 113.061f, 76.34907f, 36.71535f, 71},
                          {"pas01", "passion", 79.63356f, 128.073f, 84.7441f, 34.56805f, 61}, {"ver01", "cute", 87.45848f, 118.1f, 226.7387f, 26.8231f, 76, true}};

// Returns the bundle's line for the lists.
std::string WriteGait(const MotionBook& book, const Gait& gait, const std::string& folder) {
    const bool carries = gait.carries;
    const std::string stem = carries ? "zoq_stdcry_walk_" : "zoq_standd_walk_", ending = std::string("_") + gait.ending;
    const Manner manner = MannerOf(gait.manner);
    ClipBundle bundle(folder, "chr_anim_" + stem + gait.ending, manner);
    const float cycle = gait.frames / 60, speed = gait.loop / cycle, half = cycle / 2, air = half * 0.78f;
    Walk walk;
    if (carries) walk.start = book.GetPose("carry"), walk.carries = true;
    // From standing, she steps with the left foot, then with the right one. The loop begins when the right foot lands.
    const float first = 0.5833333f;
    walk.length = std::round((first + half) * 60) / 60;
    const std::vector<Place> start{{0, 0, 0}, {first, gait.first, speed * 0.9f}, {walk.length, gait.start, speed}};
    walk.way = [&](float time) { return Vector3(0, 0, Through(start, time)); };
    walk.steps = {{0, first - 0.36f, first}, {1, walk.length - air, walk.length}};
    const PoseValues rest = Played(carries ? Staying(book, "carry") : book.Get("01z_lop"), Manner())[0];
    bundle.Add(stem + "str" + ending, JoinedToRest(Walked(walk, manner), rest, false, 60), false, 60);
    walk.length = cycle;
    walk.loops = true;
    walk.way = [&](float time) { return Vector3(0, 0, speed * time); };
    walk.steps = {{0, half - air, half}, {1, cycle - air, cycle}};
    bundle.Add(stem + "lop" + ending, Walked(walk, manner), true, 60);
    walk.loops = false;
    const float steps = carries ? 3 : 1, stop = 0.5f + half * (steps - 1);
    walk.length = std::round((stop + 0.75f) * 60) / 60;
    const std::vector<Place> end{{0, 0, speed}, {stop, gait.end - gait.end * 0.305f / steps, speed * 0.55f},
                                 {walk.length - 0.12f, gait.end, 0}, {walk.length, gait.end, 0}};
    walk.way = [&](float time) { return Vector3(0, 0, Through(end, time)); };
    // The right foot has just landed.
    walk.steps = {{1, -air, 0}};
    int side = 0;
    for (float land = 0.5f; land < stop + 0.01f; land += half, side = 1 - side) walk.steps.push_back({side, land - air, land});
    walk.steps.push_back({side, stop + 0.08f, stop + 0.5f});
    bundle.Add(stem + "end" + ending, JoinedToRest(Walked(walk, manner), rest, true, 60), false, 60);
    if (carries) {  // she also carries things while she stands and turns
        bundle.Add("zoq_stdcry_base_lop_ver01", Staying(book, "carry"));
        AddTurns(bundle, "zoq_stdcry", walk.start);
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
    const auto add = [&](const char* clip, const char* motion) { login.Add(clip, book.Get(motion)); };
    add("zoq_std_cut_01z_all", "01z_lop");
    const Walk walk{.length = 1.1166667f, .loops = true, .way = [](float time) { return Vector3(0, 0, 114 * time); },
                    .steps = {{0, 0.12f, 0.5583f}, {1, 0.68f, 1.1166667f}}};
    login.Add("zoq_walk_aisatu", Walked(walk, plain), true, 60);
    add("zoq_talk_r_aisatu", "talk_r"), add("zoq_talk_l_aisatu", "talk_l"), add("zoq_talk_r_aisatu2", "talk_r2"), add("zoq_talk_l_aisatu2", "talk_l2");
    add("zoq_log_std_wnd_all_srt", "window_str"), add("zoq_log_std_wnd_all_lop", "window_lop"), add("zoq_log_std_wnd_all_end", "window_end");
    const Walk turn{.length = 1.2f, .framesPerSecond = FramesPerSecond, .way = [](float time) { return Vector3(0, 180 * SmoothStep(0.08f, 1.0f, time), 0); },
                    .steps = {{1, 0.1f, 0.45f}, {0, 0.45f, 0.8f}, {1, 0.8f, 1.05f}}};
    login.Add("zoq_turn180_r", Walked(turn, plain), false);
    const Walk run{.length = 0.62f, .way = [](float time) { return Vector3(0, 0, 260 * time); }, .steps = {{0, -0.02f, 0.31f}, {1, 0.29f, 0.62f}}, .runs = true};
    login.Add("zoq_run_aisatu_srt", Walked(run, plain), false, 60);
    login.Add("zoq_run_aisatu_lop", Walked(run, plain), false, 60);

    const auto built = [&](const std::string& name, const char* motionName) {
        const Motion& motion = book.Get(motionName);
        WriteClip(folder + "/../Motion/Etc", name, Played(motion, MannerOf("cute")), FramesPerSecond, motion.loops);
    };
    built("com_cut_01z_lop", "shown_lop");
    built("res_grd_gut_1_srt", "guts");
}

}  // namespace

void WriteHomeMotions(const std::string& texts, const std::string& folder) {
    const MotionBook book = ReadMotions(texts + "/motions", "Home");
    WriteOtherMotions(book, folder), WriteControllers(book, folder);
    const Manner plain;
    std::string stand, sit;
    for (const Gait& gait : gaits) stand += WriteGait(book, gait, folder);
    {
        ClipBundle base(folder, "chr_anim_zoq_standd_base_ver01", plain);
        base.Add("zoq_standd_base_lop_ver01", book.Get("01z_lop"));
        AddTurns(base, "zoq_standd", book.GetPose("stand"));
        stand += base.Line();
    }
    {
        ClipBundle sitting(folder, "chr_anim_zoq_sitchr_base_ver01", plain);
        sitting.Add("zoq_sitchr_base_lop_ver01", book.Get("sit_lop"));
        for (const char* side : {"l", "r"})
            for (const char* part : {"str", "end"}) {
                const std::string name = std::string("sit") + side + "_" + part;
                sitting.Add("zoq_standd_" + name + "_ver01", book.Get(name));
            }
        sit += sitting.Line();
    }
    for (const auto& [name, motion] : book.motions)
        if (name.starts_with("act_") && name.ends_with("_lop")) {
            const std::string act = name.substr(4, name.size() - 8);
            (act.starts_with("sit") ? sit : stand) += WriteAct(book, act, folder);
        }
    {
        // She walks from the side to a place in front of the camera.
        ClipBundle coming(folder, "chr_anim_zoq_standd_comein_ver01", plain);
        coming.Add("zoq_standd_comein_act_ver01", Passing(plain, Played(book.Get("01z_lop"), plain)[0], true, false, false), false);
        stand += coming.Line();
    }
    const std::string lists = folder + "/chr_anim_ctrl_zoq.engine3d/";
    WriteFile(lists + "chr_anim_zoq_stand.bundle_contents.txt", stand);
    WriteFile(lists + "chr_anim_zoq_sit.bundle_contents.txt", sit);
}

}  // namespace tools::figures
