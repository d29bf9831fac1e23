#include "tools/figures/motions/MotionBundles.h"

#include "tools/figures/motions/Transitions.h"
#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"

namespace tools::figures {

namespace {

// An animation controller. Most of its clips are placeholders, which the program replaces.
class Graph {
public:
    void State(const std::string& name, const std::string& clip) { states_.Add(JsonList{name, clip}); }
    void Move(const std::string& from, const std::string& to, float blend = 0.15f) { moves_.Add({{"from", from}, {"to", to}, {"blend", blend}}); }
    JsonPart Written(const std::string& start) const { return {{"start", start}, {"states", states_}, {"moves", moves_}}; }

private:
    JsonList states_, moves_;
};

}  // namespace

void WriteControllers(const MotionBook& book, const std::string& folder) {
    const auto write = [&](const char* bundle, const char* name, const JsonPart& controller) {
        WriteFile(folder + "/" + bundle + ".engine3d/" + name + ".controller.json", controller);
    };
    {
        Graph story;
        const auto put = [&](const std::string& state, const std::string& clip) { story.State(state, "dmy_com_" + clip); };
        put("p01", "p01"), put("p01_yes", "p01_yes"), put("p01_no", "p01_no");
        story.Move("p01_yes", "p01"), story.Move("p01_no", "p01");
        const auto pose = [&](const std::string& name) {
            for (const char* part : {"start", "loop", "end", "yes", "no"}) put(name + "." + part, name + "_" + part);
            story.Move(name + ".start", name + ".loop", 0.1f);
            story.Move(name + ".end", "p01");
            story.Move(name + ".yes", name + ".loop"), story.Move(name + ".no", name + ".loop");
        };
        const auto action = [&](const std::string& name) { put(name + ".action", name + "_action"), story.Move(name + ".action", "p01"); };
        for (const char* name : {"p02", "p03", "p04", "p05", "p06", "p07", "p08", "p09", "p11", "p13", "p15", "p17", "p22", "priv00"}) pose(name);
        for (const std::string& name : HoldingPoses(book)) pose(name);
        for (const char* name : {"p02", "a10", "a12", "a14", "a16", "a19", "a21", "priv00"}) action(name);
        for (const std::string name : {"p11", "p13", "p15", "p17", "p22", "priv00"})
            put(name + ".switch", name + "_switch"), story.Move(name + ".switch", name + ".loop", 0.1f);
        for (const char* extra : {"01", "02", "03", "04"}) {
            const std::string name = std::string("priv_etc") + extra;
            for (const char* part : {"start", "loop", "end", "action"}) put(name + "." + part, name + "_" + part);
            story.Move(name + ".start", name + ".loop", 0.1f), story.Move(name + ".end", "p01"), story.Move(name + ".action", "p01");
        }
        for (const std::string way : {"in", "out", "run_in", "run_out"})
            for (const char* side : {"right", "left"}) {
                put(way + "." + side, way + "_" + side);
                if (way.ends_with("in")) story.Move(way + "." + side, "p01");
            }
        write("chr_anim_ctrl_com", "AnimCtrl_Commu", story.Written("p01"));
    }
    {
        Graph home;
        const auto put = [&](const std::string& state, const std::string& clip) { home.State(state, "dmy_zoq_" + clip); };
        for (const char* name : {"idle", "idle_sit", "reac", "come_in", "greeting"}) put(name, name);
        for (const char* name : {"sitdown", "standup", "turn"})
            for (const char* side : {"left", "right"}) put(std::string(name) + "." + side, std::string(name) + "_" + side);
        for (const char* part : {"start", "loop", "end"}) put(std::string("walk00.") + part, std::string("walk00_") + part);
        home.Move("reac", "idle");
        for (int slot = 0; slot < 4; ++slot) {
            const std::string act = "act0" + std::to_string(slot), touch = "t_react0" + std::to_string(slot);
            for (const char* part : {"come_in", "start", "loop_0", "loop_1", "loop_2", "loop_3", "loop_4", "loop_5", "end"})
                put(act + "." + part, act + "_" + part);
            for (const char* part : {"start", "loop", "end"}) put(touch + "." + part, touch + "_" + part);
            home.Move(touch + ".start", touch + ".loop", 0.1f);
        }
        write("chr_anim_ctrl_zoq", "AnimCtrl_Lumeth", home.Written("idle"));
    }
    {
        Graph login;
        for (const char* name : {"idle", "walk", "talk_r", "talk_l", "stand_st", "stand_lp", "stand_ed", "turn", "aisatsu_st", "aisatsu_lp",
                                 "talk2_r", "talk2_l"})
            login.State(name, std::string("dmy_log_") + name);
        write("chr_anim_ctrl_login", "AnimCtrl_Login", login.Written("idle"));
    }
    Graph test;
    test.State("anim00", "dmy_test_anim00"), test.State("idle", "dmy_test_anim00"), test.State("result", "Motion/Etc/res_grd_gut_1_srt");
    test.Move("result", "idle", 0.3f);
    write("chr_anim_ctrl_test", "AnimCtrl_Test", test.Written("anim00"));
    Graph dance;
    dance.State("Normal", "dance_normal"), dance.State("Appeal", "dance_appeal");
    write("dance_base", "Motion/Dance/Controller/dance_base", dance.Written("Normal"));
}

}  // namespace tools::figures
