// Tests of tools/figures/hair.
#include "tools/figures/hair/HairParts.h"

using namespace tools;
using namespace tools::figures;

// Takes the inside of a JSON object without its braces. The skeleton is changed, as the hair adds
// its own bones to it.
static Hair Made(const std::string& told, Skeleton& skeleton) {
    const JsonValue text = JsonValue::Parse("{" + told + "}");
    return MakeHair(ReadHairStyle(Details(text), "princess", 17, {1, 0, 0}), {}, skeleton);
}

// Idols don't use all kinds, and authors expect each to fit every length.
TEST(HairTest, EachKindCanBeMadeInAllLengths) {
    std::vector<std::string> told;
    // Reads the names from the tables of the tools, so a new kind is tested as soon as it is in
    // its table.
    const auto tell = [&](const char* what, const auto& table) {
        for (const auto& kind : table) told.push_back('"' + std::string(what) + "\": \"" + std::string(kind.name) + '"');
    };
    tell("fringe", Fringes), tell("cut", HairCuts), tell("tails", TailKinds), tell("ornament", HeadwearKinds);
    const size_t own = Skeleton::Standard().bones.size();
    for (const std::string& kind : told)
        for (const char* length :
             {R"("back": -0.02, "side": -0.05, "tailLength": 0.1)", R"("back": 0.5, "side": 0.4, "tailLength": 0.6, "isMirrored": true)"}) {
            // Each hair needs a fresh skeleton, or the bones of the hairs before it would pile up.
            Skeleton skeleton = Skeleton::Standard();
            const Hair hair = Made(kind + ", " + length, skeleton);
            for (const Vertex& v : hair.solid.vertices) {
                ASSERT_LT(Maths::Distance(v.at, HeadShape::Middle), 0.9f) << kind;  // false for what isn't a number, too
                // Bones from index own on were added by this hair. Its corners must hang first of
                // all on these or on the head, never on another bone of the body.
                ASSERT_TRUE(v.weights.bones[0] == Bones::Head || v.weights.bones[0] >= own) << kind;
            }
        }
}
