/*
 * Registers dancers under the names of body and head, releases them and looks them up again. A
 * lookup finds a dancer only after its release and puts it back into use. The test then exceeds
 * the limit to see which idle dancer is given up. The scene must be empty at the start, because
 * objects are checked by their position and by their absence.
 */
#include "assets/InstanceCacheManager.h"

#include "chara/model/DanceIdolInfo.h"
#include "tests/support/Recorder.h"

using namespace Ovra;

TEST(InstanceCacheManager, IdleDancersAreUsedAgainAndTheLeastUsedGoes) {
    FrameLoop::Shutdown();
    std::vector<SceneObject*> bodies;
    const auto add = [&](const std::string& body) {
        bodies.push_back(SceneObject::Create("new"));
        const auto info = std::make_shared<Live::DanceIdolInfo>();
        InstanceCacheManager::RegisterDanceIdolInfo(body, "head", info, bodies.back(), SceneObject::Create("eyes"));
        return info;
    };
    const auto find = [](const std::string& body) { return InstanceCacheManager::FindDanceIdolInfo(body, "head"); };
    const auto release = [](const std::string& body) { InstanceCacheManager::ReleaseDanceIdolInfo(body, "head"); };

    const auto first = add("0");
    EXPECT_EQ(find("0"), nullptr);  // this dancer is in use
    for (int i = 0; i < 2; ++i) {
        release("0");
        EXPECT_EQ(bodies[0]->Name(), "head:0");
        EXPECT_FALSE(bodies[0]->IsActive());
        // The eyes were created right after the body, so they are the second object of the scene.
        EXPECT_TRUE(Scenes::TopObjects()[1]->Name() == "eyes_head:0");
        EXPECT_EQ(find("0"), first);
    }
    for (size_t i = 1; i < InstanceCacheManager::MAX_CACHE_NUM + 1; ++i) add(std::to_string(i));  // one more than the limit, all in use
    // Of the three idle dancers, 0 has been found twice, while 4 and 5 have never been used again.
    // That puts 4 and 5 before 0, and 4 was released first.
    for (const char* body : {"0", "4", "5"}) release(body);
    add("new");
    FrameLoop::Frame();
    EXPECT_EQ(find("4"), nullptr);  // used less often than 0, and older than 5
    EXPECT_TRUE(find("0") && find("5"));

    InstanceCacheManager::ClearAll();
    FrameLoop::Frame();
    EXPECT_TRUE(Scenes::TopObjects().empty());
    FrameLoop::Shutdown();
}
