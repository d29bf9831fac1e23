/*
 * Attaches pictures from bundles to images and checks what the images show once loading has ended.
 * Pictures arrive some frames after they are asked for, and in the meantime an image may get
 * another picture, be recoloured or be destroyed. The manager must then leave the image alone. The
 * tests also cover the fade, failed downloads, waiting and the limit of the cache.
 */
#include "assets/SpriteAssetManager.h"

#include "engine/core/FrameTime.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Image.h"
#include "tests/support/ContentTest.h"

using Ovra::SpriteAssetManager;

struct SpriteAssetManagerTest : ContentTest {
    void SetUp() override {
        ContentTest::SetUp();
        const std::vector<uint8_t> bytes = Texture::Blank("blank", 4, 4)->EncodePng();
        const std::string png(bytes.begin(), bytes.end());
        // All pictures have the same content; the tests tell them apart by the names of their
        // sprites.
        server.Serve("one", {{"a.png", png}, {"b.png", png}});
        server.Serve("two", {{"c.png", png}});
        StartUp();
        SpriteAssetManager::ResetInstance();
        manager = SceneObject::Create("manager")->Add<SpriteAssetManager>();
        // The loop variable is a reference to the pointer, so this fills the array of the fixture.
        for (Image*& image : images) image = SceneObject::Create("image")->Add<Image>();
        Frames(1);
    }
    // An image that is fully transparent counts as showing nothing, even if it has a sprite.
    static std::string Shown(const Image* image) { return image->sprite && image->color.a > 0 ? image->sprite->Name() : ""; }
    // Loading and fading run as routines, so everything has come to rest when none is left. The
    // limit on the frames turns an endless routine into a failure.
    void Settle() {
        for (int i = 0; i < 1000 && Routines::Count() > 0; ++i) Frames(1);
        EXPECT_EQ(Routines::Count(), 0u);
    }
    SpriteAssetManager* manager = nullptr;
    Image* images[2]{};
};

std::vector<std::string> InOrder(const std::string& list) {
    std::vector<std::string> names;
    // Without another separator, find returns npos and substr takes the rest. The position then
    // lies behind the end and the loop stops. For "GET one.engine3d, GET two.engine3d", the second
    // name starts at 16 + 2 = 18.
    for (size_t at = 0; at < list.size(); at += names.back().size() + 2) names.push_back(list.substr(at, list.find(", ", at) - at));
    std::ranges::sort(names);
    return names;
}

TEST_F(SpriteAssetManagerTest, LateArrivals) {
    using Step = void (*)(SpriteAssetManager&, Image& first, Image& second);
    // Every case starts with empty images and an empty cache. In the case with AttachSprites the
    // numbers are positions in the bundle: 1 is b, and 7 lies beyond its two pictures, so the
    // second image stays empty.
    const struct {
        const char* what;
        Step step;
        const char *first, *second;
        const char* asked;
    } cases[] = {
        {"two pictures of one bundle",
         [](auto& sprites, auto& first, auto& second) {
             // A folder before the name of the picture is ignored, and the bundle may be named
             // with or without its ending. Both calls lead to the same download.
             sprites.AttachSprite("one", "icons/a", &first);
             sprites.AttachSprite("one.engine3d", "b", &second);
         },
         "a", "b", "GET one.engine3d"},
        {"another picture asked for meanwhile",
         [](auto& sprites, auto& first, auto& second) {
             // The request for a isn't cancelled, as both bundles are fetched. But the image
             // belongs to the request made last, whichever bundle arrives first.
             sprites.AttachSprite("one", "a", &first);
             sprites.AttachSprite("two", "c", &first);
         },
         "c", "", "GET one.engine3d, GET two.engine3d"},
        {"one that is there already in place of one on its way",
         [](auto& sprites, auto& first, auto& second) {
             // Now c is in the cache, so attaching it takes effect at once, while a is still on
             // its way and must not replace it later.
             Run(sprites.LoadSpriteAsset("two", "c"));
             sprites.AttachSprite("one", "a", &first);
             sprites.AttachSprite("two", "c", &first);
             EXPECT_EQ(Shown(&first), "c");
         },
         "c", "", "GET two.engine3d, GET one.engine3d"},
        {"another picture shown meanwhile",
         [](auto& sprites, auto& first, auto& second) {
             Run(sprites.LoadSpriteAsset("two", "c"));
             sprites.AttachSprite("one", "a", &first);
             // Here the sprite is set past the manager, which has to notice on arrival that the
             // image has changed.
             first.sprite = sprites.GetSpriteFromCache("c");
             EXPECT_EQ(Shown(&first), "c");
         },
         "c", "", "GET two.engine3d, GET one.engine3d"},
        {"cleared while loading, then asked for again",
         [](auto& sprites, auto& first, auto& second) {
             sprites.AttachSprite("one", "a", &first);
             sprites.AttachSprite("one", "a", &second);
             // Clearing drops both requests. Only the second image asks again, and it joins the
             // download that is already running, so there is one GET.
             sprites.RemoveFromCacheAll();
             sprites.AttachSprite("one", "a", &second);
         },
         "", "a", "GET one.engine3d"},
        {"removed while loading",
         [](auto& sprites, auto& first, auto& second) {
             sprites.AttachSprite("one", "a", &first);
             sprites.AttachSprite("one", "b", &second);
             // Removing a picture cancels just that one; b comes from the same bundle and still
             // arrives.
             sprites.RemoveFromCache("a");
         },
         "", "b", "GET one.engine3d"},
        {"all pictures of a bundle, in another order",
         [](auto& sprites, auto& first, auto& second) { sprites.AttachSprites("one", {&first, &second}, {1, 7}); }, "b", "", "GET one.engine3d"},
        {"neither such a bundle nor such a picture",
         [](auto& sprites, auto& first, auto& second) {
             // The catalogue doesn't list the first bundle, so nothing is requested for it. The
             // second exists and is downloaded before its lack of b is noticed.
             sprites.AttachSprite("three", "a", &first);
             sprites.AttachSprite("two", "b", &second);
         },
         "", "", "GET two.engine3d"},
    };
    for (const auto& [what, step, first, second, asked] : cases) {
        SCOPED_TRACE(what);
        for (Image* image : images) image->sprite = nullptr, image->color = {1, 1, 1, 1};
        server.Asked();
        step(*manager, *images[0], *images[1]);
        Settle();
        EXPECT_EQ(Shown(images[0]), first);
        EXPECT_EQ(Shown(images[1]), second);
        EXPECT_EQ(InOrder(server.Asked()), InOrder(asked));  // simultaneous requests may arrive in any order
        for (const char* bundle : {"one.engine3d", "two.engine3d"}) {
            // The manager keeps the sprites but lets go of the bundle once they are loaded.
            EXPECT_FALSE(AssetBundles::AssetBundleManager::GetLoadedAssetBundle(bundle));
            // Makes the next case download again. The result is true even if the case didn't use
            // this bundle.
            EXPECT_EQ(AssetBundles::AssetBundleManager::RemoveCacheFile(bundle, AssetBundles::CachePriority::Low), true);
        }
        manager->RemoveFromCacheAll();
    }
    manager->AttachSprite("one", "a", images[0]);
    // The image is gone before its picture arrives. The load must still end, without touching the
    // image.
    Destroy(images[0]->Host());
    Settle();
}

TEST_F(SpriteAssetManagerTest, ALatePictureFadesInUntilItsImageIsChanged) {
    // Scaled time stands still now, so a fade that relied on it would never end.
    FrameTime::SetScale(0);  // as while a live is paused
    manager->AttachSprites("one", {images[0], images[1]}, {0, 1});
    for (int i = 0; i < 1000 && Shown(images[0]).empty(); ++i) Frames(1);
    EXPECT_LT(images[0]->color.a, 1);
    // The new colour ends the fade of this image. The other one fades on to full opacity.
    images[1]->color = {};
    Settle();
    EXPECT_EQ(images[0]->color, Color(1, 1, 1));
    EXPECT_EQ(images[1]->color, Color());
}

TEST_F(SpriteAssetManagerTest, APictureThatAnOutageHasKeptAwayIsLoadedWhenItIsWantedAgain) {
    server.Answer("one.engine3d", 503);
    manager->AttachSprite("one", "a", images[0]);
    Settle();
    EXPECT_EQ(Shown(images[0]), "");
    server.Answer("one.engine3d", ContentServer::Script());
    // The failure wasn't kept as a result: attaching the same picture again starts a new download.
    manager->AttachSprite("one", "a", images[0]);
    Settle();
    EXPECT_EQ(Shown(images[0]), "a");
}

TEST_F(SpriteAssetManagerTest, WhoWaitsForAllPicturesDoesSoOnlySoLong) {
    manager->AttachSprite("one", "a", images[0]);
    Run(SpriteAssetManager::WaitForAll(30));
    EXPECT_TRUE(manager->GetSpriteFromCache("a"));
    server.Answer("two.engine3d", [](auto& answer) { answer.Stall(); });
    manager->AttachSprite("two", "c", images[1]);
    // The server never completes its answer, so this returns because its time is up and not
    // because the picture is there.
    Run(SpriteAssetManager::WaitForAll(0.1));
    EXPECT_TRUE(manager->IsExistCache("c"));  // still loading
}

TEST_F(SpriteAssetManagerTest, TheOldestPictureMakesRoom) {
    const auto coming = manager->GetFromCacheOrLoad("one", "a");
    // With a, these are one more than the cache may hold. The bundle isn't in the catalogue, so
    // these entries are finished at once and may be removed, unlike a.
    for (size_t i = 1; i <= SpriteAssetManager::CacheLimit; ++i) manager->GetFromCacheOrLoad("missing", std::to_string(i));
    EXPECT_TRUE(manager->IsExistCache("a") && !coming->loaded);  // a is still loading, so 1 was removed instead
    EXPECT_FALSE(manager->IsExistCache("1"));
    EXPECT_TRUE(manager->IsExistCache("2"));
    Settle();
    manager->GetFromCacheOrLoad("missing", "new");
    // Loading is over and a is the oldest, so now it goes. Whoever kept the entry, as coming does,
    // still has the sprite.
    EXPECT_FALSE(manager->IsExistCache("a"));
    EXPECT_TRUE(manager->IsExistCache("2") && coming->sprite);
}
