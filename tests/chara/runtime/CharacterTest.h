// A character manager and a content server with the least that characters are made of.
#pragma once
#include "chara/model/CharacterSkeleton.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Format.h"
#include "tests/support/ContentTest.h"

namespace Ovra {

struct CharacterTest : ContentTest {
    using Result = CharacterManager::Result::ID;
    using Mode = CharacterDescriptor::Mode;

    void SetUp() override {
        ContentTest::SetUp();
        server.Serve("facial_chara", {{"facial_chara_sobj.txt", "[]"}});
        for (const char* table : {"chara_soul", "chara_motion"}) server.Serve(table, {{std::string(table) + ".txt", R"({"means": ["CharacterId"], "characters": [{"values": ["x"]}]})"}});
        server.Serve("chara_costume_release", {{"chara_costume_release.txt", R"({"costumes": [{"category": "ex", "number": "2"}]})"}});
        server.Serve("chara_commu_pose_set", {{"chara_commu_pose_set.txt", "{}"}});
        server.Serve("chara_shadow", {{"none.txt", ""}});
        server.Serve("cb_ex002_a", {{"cb_ex002_a.blueprint", Body()}});
        for (const char* id : ids) ServeHead(id);
        server.Serve("chr_anim_ctrl_test", {{"AnimCtrl_Test.controller", R"({"states": [["anim00", "dmy"]]})"}});
        StartUp();
        manager = SceneObject::Create("Characters")->Add<CharacterManager>();
    }

    void ServeHead(const std::string& id) {
        const std::string name = "ch_ex002_" + id;
        server.Serve(name, {{name + ".blueprint", R"({"children": [{"name": "KUBI", "children": [{"name": "ATAMA", "children": [{"name": "KAMI"}]}]}, {"name": "obj_head_GP"}]})"}});
    }
    // The skeleton as a template.
    static std::string Body() {
        const std::function<std::string(std::string_view)> below = [&](std::string_view parent) {
            std::string children;
            for (const auto& bone : CharacterSkeleton::GetAnimatedBones()) {
                std::string path = bone.bone;
                if (const size_t at = path.find("BODY_SCALE/"); at != path.npos) path.erase(at, 11);
                const size_t slash = path.rfind('/');
                if ((slash == path.npos ? "" : path.substr(0, slash)) != parent) continue;
                children += (children.empty() ? "" : ", ") + Format(R"({{"name": "{0}", "children": [{1}]}})", path.substr(slash + 1), below(path));
            }
            return children;
        };
        return Format(R"({{"children": [{0}, {{"name": "obj_body_GP"}}]}})", below(""));
    }

    static CharacterDescriptor Describe(std::string id, Mode mode = Mode::Test) {
        CharacterDescriptor desc;
        desc.id = std::move(id);
        desc.costumeVariation = "a";
        desc.mode = mode;
        desc.createDrawer = desc.dispLoadProgressBar = false;
        return desc;
    }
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
