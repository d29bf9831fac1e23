/*
 * Checks how a colour variation relates to the usual model: by the name of its base texture, and
 * by what its bundles contain. The first test needs no content; the others serve bundles, start
 * up, and then load a head and a body together through ColorBundles.
 */
#include "chara/runtime/ColorVariation.h"
#include "tests/support/ContentTest.h"

namespace Ovra {
namespace {

using Contain = ColorVariationAsset::Contain;
using Result = CharacterResult::ID;

TEST(ColorVariationTest, PicturesGoByTheNameOfTheUsualOnes) {
    // The first of three digits becomes 0, as in 123 to 023. Two or four digits, or the costume
    // "sr", give no base name.
    for (const auto& [costume, name, base] : std::initializer_list<std::array<const char*, 3>>{
             {"ss", "cb_ss123_a", "cb_ss023_a"},
             {"ss", "cb_ss12_a", ""},
             {"ss", "cb_ss1234_a", ""},
             {"ss", "dress_ss101_a", "dress_ss001_a"},
             {"sr", "cb_sr201", ""},
         })
        EXPECT_EQ(ColorVariation::GetBaseTextureName(costume, name), base) << name;
}

struct ColorBundles : ContentTest {
    // Runs the asynchronous load to its end, so the returned result is final.
    ColorVariationAssets Load(const char* head, const char* body) {
        CharaInternal::PartsAssembleInfo info;
        info.head_additional_bundle_names = {head};
        info.body_additional_bundle_names = {body};
        ColorVariationAssets colors(info, false, AssetBundles::AssetBundleTag::Chara_Model);
        Run(colors.LoadAsync());
        return colors;
    }
};

TEST_F(ColorBundles, AreWholeModelsOrOnlyAddToTheUsualOnes) {
    server.Serve("whole", {{"whole.blueprint", "{}"}});
    server.Serve("pictures", {{"note.txt", ""}});
    StartUp();
    const ColorVariationAssets colors = Load("pictures", "whole");
    // The bundle with a blueprint counts as Full, the one with only a note as Additional.
    EXPECT_EQ(colors.creation_result, Result::Success);
    EXPECT_EQ(colors.head.contain, Contain::Additional);
    EXPECT_EQ(colors.body.contain, Contain::Full);
    // A good body doesn't make up for a missing head.
    EXPECT_EQ(Load("missing", "whole").creation_result, Result::Error_HeadModelBundleNotFound);
}

}  // namespace
}  // namespace Ovra
