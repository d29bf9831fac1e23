// The graphs of clips that the program plays: see MotionBundles.h.
#include "chara/actors/CommuPoseNames.h"
#include "engine/core/Strings.h"
#include "tools/figures/motions/MotionBundles.h"
#include "tools/figures/motions/Transitions.h"
#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"

namespace tools::figures {

namespace {

// An animation controller. Most of its clips are placeholders, which the program replaces.
class Graph {
public:
    // Without a prefix, callers name each clip themselves through the Add with two arguments, as
    // the test and dance graphs do.
    explicit Graph(std::string clips = "") : clips_(std::move(clips)) {}

    // States are kept as pairs of state and clip, in the order of the calls. Nothing here looks
    // for a state that was added before.
    void Add(const std::string& state, const std::string& clip) { states_.Add(JsonList{state, clip}); }
    // The placeholder of the state "walk.start" is named `clips` + "walk_start".
    void Add(const std::string& state) { Add(state, clips_ + Strings::Replace(state, ".", "_")); }
    // Adds only states. Moves between the parts must be added separately, since some parts, such
    // as loops, are to have none.
    void AddParts(const std::string& group, std::initializer_list<const char*> parts) {
        for (const char* part : parts) Add(group + "." + part);
    }
    // When the state "from" ends, "to" follows.
    void Move(const std::string& from, const std::string& to, float blend = 0.15f) { moves_.Add({{"from", from}, {"to", to}, {"blend", blend}}); }
    void AddWithMove(const std::string& state, const std::string& to, float blend = 0.15f) {
        Add(state);
        Move(state, to, blend);
    }
    // The start and the ends of moves are plain names that aren't checked against the states, so a
    // misspelt one is written as it is.
    JsonPart Written(const std::string& start) const { return {{"start", start}, {"states", states_}, {"moves", moves_}}; }

private:
    std::string clips_;
    JsonList states_, moves_;
};

// Everything in this graph leads back to the rest pose p01 or into the loop of a held pose. A
// state without a move, such as a loop, is left only when the program asks for another one.
JsonPart StoryController(const MotionBook& book) {
    const std::string rest = "p01";
    Graph story("dmy_com_");
    story.Add(rest);
    for (const char* answer : {"p01_yes", "p01_no"}) story.AddWithMove(answer, rest);
    std::vector<std::string> held, actions{"p02"}, switchedTo;  // some idols hold p02, others do it once
    // The three tests are independent, so one pose can land in several lists and get the states of
    // each. The rest pose is kept out of `held` because it is a single state "p01", with no start
    // or end.
    for (const Ovra::CommuPoseName& pose : Ovra::CommuPoseNames) {
        if (pose.IsHeld() && pose.name != rest) held.emplace_back(pose.name);
        if (pose.IsAction()) actions.emplace_back(pose.name);
        if (pose.IsSwitch()) switchedTo.emplace_back(pose.To());
    }
    // priv00 gets the states of all three kinds: start, loop, end, yes and no, then action, then
    // switch.
    for (auto* poses : {&held, &actions, &switchedTo}) poses->emplace_back("priv00");
    std::ranges::copy(HoldingPoses(book), std::back_inserter(held));
    // For priv00 this adds "priv00.start" with the placeholder "dmy_com_priv00_start", and so on.
    // The start runs on into the loop, and the end leads to rest.
    for (const std::string& pose : held) {
        story.AddParts(pose, {"start", "loop", "end", "yes", "no"});
        story.Move(pose + ".start", pose + ".loop", 0.1f);
        story.Move(pose + ".end", rest);
        // An answer returns to the loop, not to rest, so that she keeps holding the pose after a
        // yes or no.
        for (const char* answer : {".yes", ".no"}) story.Move(pose + answer, pose + ".loop");
    }
    for (const std::string& action : actions) story.AddWithMove(action + ".action", rest);
    // A switch leads straight into the loop and skips the start. That loop exists only if the pose
    // is also in `held`.
    for (const std::string& pose : switchedTo) story.AddWithMove(pose + ".switch", pose + ".loop", 0.1f);
    for (const std::string extra : {"priv_etc01", "priv_etc02", "priv_etc03", "priv_etc04"}) {
        story.AddParts(extra, {"start", "loop", "end", "action"});
        story.Move(extra + ".start", extra + ".loop", 0.1f);
        for (const char* part : {".end", ".action"}) story.Move(extra + part, rest);
    }
    // "in" and "run_in" end with "in" and go on to rest; "out" and "run_out" get no move, so
    // nothing brings her back by itself once she has left.
    for (const std::string move : {"in", "out", "run_in", "run_out"}) {
        story.AddParts(move, {"right", "left"});
        for (const char* side : {".right", ".left"})
            if (move.ends_with("in")) story.Move(move + side, rest);
    }
    return story.Written(rest);
}

// Only "reac" and the starts of the four "t_react" groups have a move here; the program must
// choose what follows any other state. There are 14 single states and 12 for each of the four
// slots, 62 in all.
JsonPart HomeController() {
    Graph home("dmy_zoq_");
    for (const char* state : {"idle", "idle_sit", "reac", "come_in", "greeting"}) home.Add(state);
    for (const char* group : {"sitdown", "standup", "turn"}) home.AddParts(group, {"left", "right"});
    home.AddParts("walk00", {"start", "loop", "end"});
    home.Move("reac", "idle");
    for (const std::string slot : {"00", "01", "02", "03"}) {
        // Only dots become underscores in the placeholder: "act00.loop_0" has the clip
        // "dmy_zoq_act00_loop_0".
        home.AddParts("act" + slot, {"come_in", "start", "loop_0", "loop_1", "loop_2", "loop_3", "loop_4", "loop_5", "end"});
        home.AddParts("t_react" + slot, {"start", "loop", "end"});
        home.Move("t_react" + slot + ".start", "t_react" + slot + ".loop", 0.1f);
    }
    return home.Written("idle");
}

}  // namespace

void WriteControllers(const MotionBook& book, const std::string& folder) {
    // A name may contain folders, as for the dance, whose file is
    // dance_base.engine3d/Motion/Dance/Controller/dance_base.controller.json.
    const auto write = [&](const char* bundle, const char* name, const JsonPart& controller) {
        WriteFile(folder + "/" + bundle + ".engine3d/" + name + ".controller.json", controller);
    };
    write("chr_anim_ctrl_com", "AnimCtrl_Commu", StoryController(book));
    write("chr_anim_ctrl_zoq", "AnimCtrl_Lumeth", HomeController());
    Graph login("dmy_log_");
    for (const char* state :
         {"idle", "walk", "talk_r", "talk_l", "stand_st", "stand_lp", "stand_ed", "turn", "aisatsu_st", "aisatsu_lp", "talk2_r", "talk2_l"})
        login.Add(state);
    write("chr_anim_ctrl_login", "AnimCtrl_Login", login.Written("idle"));
    Graph test;
    // Both states name the same clip, so the start state and "idle", to which "result" returns,
    // look alike until it is replaced.
    for (const char* state : {"anim00", "idle"}) test.Add(state, "dmy_test_anim00");
    test.Add("result", "Motion/Etc/res_grd_gut_1_srt");
    test.Move("result", "idle", 0.3f);
    write("chr_anim_ctrl_test", "AnimCtrl_Test", test.Written("anim00"));
    // The two states have no moves between them, so the change from "Normal" to "Appeal" and back
    // is left to the program.
    Graph dance;
    dance.Add("Normal", "dance_normal");
    dance.Add("Appeal", "dance_appeal");
    write("dance_base", "Motion/Dance/Controller/dance_base", dance.Written("Normal"));
}

}  // namespace tools::figures
