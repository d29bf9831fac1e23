/*
 * Checks the helpers that search and change a tree of scene objects, and some small sums. The tree
 * has two branches that repeat a name at different depths, so the results show both the order of
 * the search and how names are matched. The later steps switch off and insert objects, so they
 * depend on the sequence.
 */
#include "live/direction/UtilPelkin.h"

#include "gtest/gtest.h"

namespace Ovra::UtilPelkin {

TEST(UtilPelkin, SearchesLevelByLevel) {
    const Ref<SceneObject> top = SceneObject::Create("top");
    const auto add = [](SceneObject* parent, const char* name) { return SceneObject::Create(name, parent); };
    SceneObject* left = add(top, "lamp");
    SceneObject* right = add(top, "stand");
    SceneObject* deep = add(left, "Lamp_far");
    SceneObject* last = add(right, "lamp");
    const auto names = [](const std::vector<SceneObject*>& objects) {
        std::string all;
        for (const SceneObject* object : objects) all += object->Name() + " ";
        return all;
    };
    // Going branch by branch would put Lamp_far before stand.
    EXPECT_EQ(names(GetTransformsInChildren(*top, true)), "top lamp stand Lamp_far lamp ");
    EXPECT_EQ(FindPartsByName(top, "lamp", true), (std::vector{left, last}));
    EXPECT_EQ(FindPartsByName(top, "^lamp_", true, true, true), std::vector{deep});
    left->SetActive(false);
    // The left lamp is now inactive and is passed over.
    EXPECT_EQ(FindPartByName(top, "lamp", false), last);
    EXPECT_EQ(names(GetRoots(*deep)), "top lamp Lamp_far ");
    SceneObject* between = insertObject(*last, "joint");
    EXPECT_EQ(last->Parent(), between);
    EXPECT_EQ(between->Parent(), right);
    Destroy(top);
}

TEST(UtilPelkin, Sums) {
    EXPECT_EQ(NormInt(0.0f, 4), 0);
    EXPECT_EQ(NormInt(0.99f, 4), 3);
    // A full turn wraps to 0, so the result stays a valid index below 4.
    EXPECT_EQ(NormInt(1.0f, 4), 0);
    EXPECT_EQ(div(7, 0), 0);
    EXPECT_EQ(getMin(std::vector{4, -2, 9}), -2);
    for (int i = 0; i < 100; ++i) EXPECT_LT(RandomInt(3), 3);
    const std::vector<Vector3> path{{0, 0, 0}, {1, 2, 0}, {3, 2, 0}, {4, 0, 0}};
    EXPECT_EQ(CubicBezier3(path, 0), path.front());
    EXPECT_EQ(CubicBezier3(path, 1), path.back());
    // (0 + 3 * 1 + 3 * 3 + 4) / 8 = 2.
    EXPECT_EQ(CubicBezier3(path, 0.5f).x, 2);
}

}  // namespace Ovra::UtilPelkin
