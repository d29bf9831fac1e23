// The kit's scenes come up whole. With KEEP_PICTURES naming a folder, a picture of each is left there.
#include "engine/core/Scenes.h"
#include "engine/data/AssetStore.h"
#include "tests/support/Pictures.h"

struct Kit : Pictured {};

TEST_F(Kit, Show) {
    AssetStore::SetBuiltIn(nullptr);
    Scenes::Load("KitShow");
    Frames(40);
    ASSERT_TRUE(Scenes::IsLoaded("KitShow"));
}
