// A character manager, and a content server with the smallest set of files that characters need.
#pragma once
#include "chara/actors/CharacterActorBase.h"
#include "chara/actors/CommuPoseSet.h"
#include "chara/model/CharacterCommuMotionCategory.h"
#include "chara/model/CharacterSkeleton.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "tests/support/ContentTest.h"

namespace Ovra {

// The pairs are assigned by key, so a pose that is listed twice keeps its last variation.
inline CommuPoseSet MakePoseSet(CharacterCommuMotionCategory category, std::initializer_list<std::pair<std::string, std::string>> variations) {
    CommuPoseSet set{category, "", {}};
    for (const auto& [pose, variation] : variations) set.variations[pose] = variation;
    return set;
}

// The fixture registers the smallest content first, then starts up, and creates the manager last.
// A test usually takes a descriptor from Describe, with one of the `ids`, and passes it to Make,
// which creates the character and steps frames until she is ready. Watch and Listed turn what
// happened into one line of text, so that a test can compare a whole sequence at once.
struct CharacterTest : ContentTest {
    using Result = CharacterManager::Result::ID;
    using Mode = CharacterDescriptor::Mode;

    void SetUp() override {
        ContentTest::SetUp();
        server.Serve("facial_chara", {{"facial_chara_sobj.txt", "[]"}});
        for (const char* table : {"chara_soul", "chara_motion"})
            server.Serve(table, {{std::string(table) + ".txt", R"({"means": ["CharacterId"], "characters": [{"values": ["x"]}]})"}});
        server.Serve("chara_costume_release", {{"chara_costume_release.txt", R"({"costumes": [{"category": "ex", "number": "2"}]})"}});
        server.Serve("chara_commu_pose_set", {{"chara_commu_pose_set.txt", "{}"}});
        server.Serve("chara_shadow", {{"none.txt", ""}});
        server.Serve("cb_ex002_a", {{"cb_ex002_a.blueprint", Body()}});
        // Only these ids have a head bundle, for example "ch_ex002_001mir". A test with another id
        // has to call ServeHead for it.
        for (const char* id : ids) ServeHead(id);
        server.Serve("chr_anim_ctrl_test", {{"AnimCtrl_Test.controller", R"({"states": [["anim00", "dmy"]]})"}});
        StartUp();
        manager = SceneObject::Create("Characters")->Add<CharacterManager>();
    }

    // Without `drawInfo` the bundle has no draw info file at all, rather than an empty one.
    void ServeHead(const std::string& id, const char* drawInfo = nullptr) {
        const std::string name = "ch_ex002_" + id;
        Texts texts{
            {name + ".blueprint",
             R"({"children": [{"name": "KUBI", "children": [{"name": "ATAMA", "children": [{"name": "KAMI"}]}]}, {"name": "obj_head_GP"}]})"}};
        if (drawInfo) texts.emplace_back(name + ".draw_info.txt", drawInfo);
        server.Serve(name, texts);
    }
    // A body model, whose skeleton is written as a template.
    static std::string Body() {
        // The lambda calls itself through the captured reference, so it needs a std::function with
        // a name and not plain `auto`. Each call scans the whole bone list for the direct children
        // of `parent` and nests their own children in them. A bone whose parent path isn't itself
        // listed is never reached and so is left out.
        const std::function<std::string(std::string_view)> below = [&](std::string_view parent) {
            std::string children;
            for (const auto& bone : CharacterSkeleton::GetAnimatedBones()) {
                std::string path = bone.bone;
                // The 11 letters of "BODY_SCALE/" are cut out, so "A/BODY_SCALE/B" becomes "A/B"
                // and the bone hangs directly on A.
                if (const size_t at = path.find("BODY_SCALE/"); at != path.npos) path.erase(at, 11);
                const size_t slash = path.rfind('/');
                // A path without a slash belongs to the root, whose path is "".
                if ((slash == path.npos ? "" : path.substr(0, slash)) != parent) continue;
                // For a root bone `slash` is npos, and npos + 1 wraps around to 0, so the name is
                // the whole path.
                children += (children.empty() ? "" : ", ") + Format(R"({{"name": "{0}", "children": [{1}]}})", path.substr(slash + 1), below(path));
            }
            return children;
        };
        // The comma after the bones needs at least one root bone in front of it, or the text is no
        // valid JSON.
        return Format(R"({{"children": [{0}, {{"name": "obj_body_GP"}}]}})", below(""));
    }

    // A clip that moves its character `way` metres ahead.
    static std::pair<std::string, std::string> Clip(const std::string& name, float length = 0.2f, float way = 0) {
        // The length is used twice, as the clip's length and as the time of its last key, so the
        // movement ends exactly with the clip. A name that contains "_lop" makes the clip loop.
        return {
            name + ".clip",
            Format(
                R"({{"length": {0}, "loop": {1}, "tracks": [{{"node": "POSITION", "drives": "position", "keys": [[0, 0, 0, 0], [{0}, 0, 0, {2}]]}}]}})",
                length, name.find("_lop") != name.npos ? "true" : "false", way)};
    }
    // Prefix "a_" and names "b c_lop" put "a_b.clip" and the looping "a_c_lop.clip" into one
    // bundle. They have the default length and don't move the character.
    void ServeClips(const std::string& bundle, const std::string& prefix, const std::string& names) {
        Texts clips;
        for (const std::string& name : Strings::Split(names, " ")) clips.push_back(Clip(prefix + name));
        server.Serve(bundle, clips);
    }
    // A controller with a placeholder clip for each state, such as "dmy_com_p05_start" for "p05.start", and transitions such as "p05.start>p05.loop".
    static std::string Controller(std::string_view standIn, const std::string& states, const std::string& moves) {
        std::string stateList, moveList;
        for (const std::string& state : Strings::Split(states, " ")) {
            std::string clip = std::string(standIn) + state;
            // This runs over the whole clip name, so a dot in `standIn` is replaced too. The state
            // itself keeps its dot.
            std::ranges::replace(clip, '.', '_');
            stateList += Format(R"({0}["{1}", "{2}"])", stateList.empty() ? "" : ", ", state, clip);
        }
        // A move without '>' becomes a transition from a state to itself, since npos + 1 is 0 and
        // both parts are then the whole word.
        for (const std::string& move : Strings::Split(moves, " "))
            moveList += Format(R"({0}{{"from": "{1}", "to": "{2}", "blend": 0.05}})", moveList.empty() ? "" : ", ", move.substr(0, move.find('>')),
                               move.substr(move.find('>') + 1));
        return Format(R"({{"states": [{0}], "moves": [{1}]}})", stateList, moveList);
    }
    // Runs some frames. Returns the names of the clips that the character plays in them, without their first `prefix` letters.
    static std::string Watch(const Character& character, int frames, size_t prefix) {
        std::string all, last;
        for (int i = 0; i < frames; ++i) {
            // The frame runs before the clip is read, so the clip from before the call shows up
            // only if it is still playing after the first frame.
            Frames(1);
            // The member function Clip hides the type of the same name here, hence the leading
            // colons.
            const Ref<::Clip>& clip = character.GetActor()->GetAnimator()->Entered().clip;
            // A clip name shorter than `prefix` makes substr throw.
            const std::string now = clip ? std::string(clip->Name()).substr(prefix) : "none";
            // Only changes are written: frames with a, a, b, a give "a b a". A clip that starts
            // again right after itself can't be seen.
            if (now != last) all += (all.empty() ? "" : " ") + now;
            last = now;
        }
        return all;
    }

    static CharacterDescriptor Describe(std::string id, Mode mode = Mode::Test) {
        CharacterDescriptor desc;
        desc.id = std::move(id);
        desc.costumeVariation = "a";
        desc.mode = mode;
        desc.createDrawer = desc.dispLoadProgressBar = false;
        return desc;
    }
    // The limit turns a character that never gets ready into a failure instead of an endless loop.
    // ASSERT_LT only leaves this function, so Make still returns the unready character afterwards.
    static void Finish(Character* character) {
        for (int frames = 0; !character->IsReady(); ++frames) {
            ASSERT_LT(frames, 3000) << "she doesn't get ready";
            Frames(1);
        }
    }
    Character* Make(const CharacterDescriptor& desc) {
        Character* character = manager->CreateCharacter(desc);
        Finish(character);
        return character;
    }
    // Gives the ids in the manager's order, with "~" after those who sleep, such as "001mir
    // 002tov~". It also checks on the way that each index equals the place in the list.
    std::string Listed() {
        std::string all;
        for (int i = 0; i < manager->GetCharacterCount(); ++i) {
            const Character& one = *manager->GetCharacter(i);
            EXPECT_EQ(one.GetIndex(), i);
            all += (all.empty() ? "" : " ") + one.GetCharacterID() + (one.IsSleep() ? "~" : "");
        }
        return all;
    }

    static constexpr const char* ids[] = {"001mir", "002tov", "003sel"};
    Ref<CharacterManager> manager;
};

}  // namespace Ovra
