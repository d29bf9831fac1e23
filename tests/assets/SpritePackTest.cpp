/*
 * Checks how a sprite pack finds its entries by position and by name, and what it does with
 * entries that are missing.
 */
#include "assets/SpritePack.h"

#include "engine/core/SceneObject.h"
#include "engine/data/AssetStore.h"
#include "engine/toolkit/Image.h"
#include "tests/support/Recorder.h"

using Ovra::SpritePack;

struct SpritePackTest : World0 {};

TEST_F(SpritePackTest, SpritesByPlaceAndByName) {
    const auto sprite = [](const char* name) { return Sprite::Make(name, Texture::Blank(name, 2, 2)); };
    const Asset<SpritePack> pack = SpritePack::Load("there is none");
    const Asset<Sprite> first = sprite("same"), other = sprite("other");
    // The null leaves a gap at index 1, and of the two sprites called "same" the first one gets
    // the name.
    pack->SetList({first, nullptr, sprite("same"), other});
    EXPECT_EQ(pack->Get(3), other);
    EXPECT_FALSE(pack->Get("same")->Texture());  // names aren't found before CreateDictionary
    pack->CreateDictionary();
    EXPECT_EQ(pack->Get("same"), first);

    Image* image = SceneObject::Create("image")->Add<Image>();
    // Below the list, the null entry and one past the end. Each hides the image by alpha alone and
    // leaves its old sprite in place; Paste(3) makes it opaque again for the next round.
    for (const int missing : {-1, 1, 4}) {
        pack->Paste(3, image);
        EXPECT_TRUE(image->sprite == other && image->color.a == 1);
        pack->Paste(missing, image);
        EXPECT_TRUE(image->sprite == other && image->color.a == 0);
    }
    EXPECT_EQ(SpritePack::Get("there is none", "same"), nullptr);
}

TEST_F(SpritePackTest, ThoseThatShipWithTheProgram) {
    AssetStore::SetBuiltIn(nullptr);
    const Asset<SpritePack> ranks = SpritePack::Load("PRankSpritePack", true);
    // After Load with true, names are found without a call to CreateDictionary.
    EXPECT_EQ(ranks->Get("producer-s")->Name(), "producer-s");
    EXPECT_EQ(ranks->Get("producer-s"), ranks->Get(7));
    EXPECT_EQ(SpritePack::Get("PRankSpritePack", "producer-s"), ranks->Get(7));
}
