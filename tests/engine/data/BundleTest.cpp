/*
 * Checks bundles, which pack many assets into one string of bytes: finding assets by name, path
 * and class, how long they live, loading in the background, and refusing damaged bytes. The
 * fixture packs the same small set of assets for each test. Deck and Card are asset classes made
 * for this test, and Deck counts its living objects, which shows when an asset is really freed.
 */
#include "engine/data/Bundle.h"

#include <gtest/gtest.h>

#include <atomic>
#include <random>

#include "engine/data/Files.h"
#include "engine/data/Resources.h"
#include "tests/support/Content.h"
#include "tests/support/Frames.h"
#include "tests/support/Recorder.h"

namespace {

// Assets for this test: a .deck file holds a deck, with the name of a card in each line.
class Card : public Object {
    OBJECT(Card, void)
public:
    // A card holds its deck, so whoever keeps a card keeps the deck alive too.
    Asset<Object> deck;
};
class Deck : public Object {
    OBJECT(Deck, void)
public:
    static inline std::atomic<int> alive = 0;  // atomic, since a worker thread makes some of the decks
    Deck() { ++alive; }
    ~Deck() override { --alive; }
};

// Makes one deck and, as its parts, a card for each line. A card is made when the line break is
// reached, so the last line needs one too: "one\nStar\n" gives the cards one and Star.
Asset<Object> ReadDeck(AssetReader& reader) {
    auto deck = MakeAsset<Deck>();
    deck->SetName(reader.Name());
    std::string name;
    for (char c : reader.Bytes()) {
        if (c != '\n') {
            name += c;
            continue;
        }
        auto card = MakeAsset<Card>();
        // The exchange also empties the name for the next line.
        card->SetName(std::exchange(name, {}));
        card->deck = deck;
        reader.AddPart(card);
    }
    return deck;
}
const AssetKind decks({.ending = ".deck", .type = &Deck::Info, .read = ReadDeck, .partType = &Card::Info, .onAnyThread = true});

// Three assets are called Star if case is ignored, so a search has to choose by class and order.
// The order of the entries matters: the tests expect the paths in this order. The bytes entry
// gives its length because a plain literal would end at its first zero.
const Texts texts = {
    {"b/Star.deck", "one\nStar\n"},
    {"a/Star.blueprint", R"({"children": [{"name": "Below"}]})"},
    {"a/dance.state_list.txt", "list"},
    {"x/STAR.txt", "shouted"},
    {"x/sound.cue.bytes", std::string("\0\1\2", 3)},
    {"x/Room.scene", R"({"roots": [{"name": "Table"}]})"},
    {"b/Other.deck", "two\n"},
};

struct Bundles : World0 {
    void SetUp() override {
        World0::SetUp();
        UseContent({});
    }
    std::string bytes = Packed("songs.engine3d", texts);
};

}  // namespace
DESCRIBE(Card)
DESCRIBE(Deck)

TEST_F(Bundles, FindAmongLikeNamedAssets) {
    Asset<Bundle> bundle = Bundle::FromBytes(bytes);
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->Name(), "songs.engine3d");
    EXPECT_EQ(bundle->AssetPaths(), (std::vector<std::string>{"b/Star.deck", "a/Star.blueprint", "a/dance.state_list.txt", "x/STAR.txt",
                                                              "x/sound.cue.bytes", "b/Other.deck"}));
    EXPECT_EQ(bundle->ScenePaths(), std::vector<std::string>{"x/Room.scene"});

    // Any class will do for Object, so the first Star in the bundle wins, the deck. The next line
    // asks for a SceneObject and so passes over it to the blueprint.
    EXPECT_EQ(bundle->Get<Object>("Star")->Class().ShortName(), "Deck");
    EXPECT_EQ(bundle->Get<SceneObject>("Star")->Children().size(), 1u);
    EXPECT_EQ(bundle->Get<SceneObject>("a/star.BLUEPRINT"), bundle->Get<SceneObject>("star"));
    EXPECT_EQ(bundle->Get<TextAsset>("STAR")->Text(), "shouted");
    // Case is ignored in the search, but the asset keeps its own spelling.
    EXPECT_EQ(bundle->Get<TextAsset>("Star")->Name(), "STAR");
    EXPECT_EQ(bundle->Get<TextAsset>("dance.state_list")->Text(), "list");
    EXPECT_EQ(bundle->GetBytes("sound.cue.bytes")->size(), 3u);
    EXPECT_EQ(bundle->Get<TextAsset>("sound.cue")->Name(), "sound.cue");
    // Only the last ending is left off a name: dance.state_list.txt is found as
    // "dance.state_list", not as "dance".
    EXPECT_FALSE(bundle->Get<TextAsset>("dance"));
    // The path fits, but the asset there is no Deck.
    EXPECT_FALSE(bundle->Get<Deck>("a/Star.blueprint"));

    // Within the deck Star, the card of the same name is preferred to "one", which comes first.
    // Other has no card of its own name, so a search for it gives its card "two". A # in a path
    // picks a part by name.
    EXPECT_EQ(bundle->Get<Card>("Star")->Name(), "Star");
    EXPECT_EQ(bundle->Get<Card>("b/Star#one")->Name(), "one");
    EXPECT_FALSE(bundle->Get<Card>("b/Star#two"));
    EXPECT_EQ(bundle->Get<Card>("Other")->Name(), "two");
    EXPECT_EQ(bundle->GetParts<Card>("Star").size(), 2u);
    EXPECT_EQ(bundle->GetAll<Card>().size(), 3u);
}

TEST_F(Bundles, WhatIsHeldLivesOn) {
    Asset<Bundle> bundle = Bundle::FromBytes(bytes);
    // Doesn't keep the bundle alive: after Close it is empty, although the variable bundle hasn't
    // let go yet.
    Ref<Bundle> other = bundle.Get();
    Asset<Card> card = bundle->Get<Card>("Star");
    Asset<TextAsset> text = bundle->Get<TextAsset>("STAR");
    // Nobody keeps this deck, but it stays loaded until FreeUnused. The deck Star survives that
    // because the card holds it.
    bundle->Get<Deck>("Other");
    EXPECT_EQ(Deck::alive, 2);
    Loading<Object> clearing = Resources::FreeUnused();
    EXPECT_FALSE(clearing.IsDone());
    Frames(1);
    EXPECT_TRUE(clearing.IsDone());
    EXPECT_EQ(Deck::alive, 1);
    EXPECT_EQ(bundle->Get<Card>("Star"), card);

    Asset<Card> given = card;
    Destroy(given);  // releases only this reference
    bundle->Close();
    EXPECT_FALSE(other);
    bundle = nullptr;
    EXPECT_EQ(card->deck->Name(), "Star");
    EXPECT_EQ(text->Text(), "shouted");
    // This was the last hold on the deck Star, since Destroy released the other reference to the
    // card.
    card = nullptr;
    EXPECT_EQ(Deck::alive, 0);
}

TEST_F(Bundles, ComeInTheBackground) {
    const std::string path = Files::Join(Files::TemporaryFolder(), "renamed");
    // The file has another name than the bundle, to show that Name comes from the bytes and not
    // from the path.
    ASSERT_TRUE(Files::Replace(path, bytes));
    Loading<Bundle> opening = Bundle::OpenInBackground(path), failing = Bundle::FromBytesInBackground("none");
    EXPECT_FALSE(opening.IsDone());
    ASSERT_TRUE(FramesUntil([&] { return opening.IsDone() && failing.IsDone(); }));
    EXPECT_FALSE(failing.Get());
    Asset<Bundle> bundle = opening.Get();
    EXPECT_EQ(bundle->Name(), "songs.engine3d");

    auto all = bundle->GetAllInBackground<Deck>();
    auto one = bundle->GetInBackground<Card>("Star"), hurried = bundle->GetInBackground<Card>("Other#two"),
         missing = bundle->GetInBackground<Card>("No");
    // Get on a load that is still under way finishes it at once, without any frames in between.
    EXPECT_EQ(hurried.Get()->Name(), "two");
    ASSERT_TRUE(FramesUntil([&] { return all.IsDone() && one.IsDone() && missing.IsDone(); }));
    EXPECT_EQ(one.Progress(), 1);
    EXPECT_EQ(one.Get(), bundle->Get<Card>("Star"));
    EXPECT_FALSE(missing.Get());

    Scenes::LoadInBackground("Room");
    ASSERT_TRUE(FramesUntil([&] { return Frames(1), Scenes::IsLoaded("Room"); }));
    EXPECT_TRUE(Scenes::FindObject("/Table"));
}

TEST_F(Bundles, CutOrAlteredGiveNone) {
    // The fixed seed gives the same damage in each run, so a failure can be repeated.
    std::mt19937 random(3);
    for (size_t length = 0; length < bytes.size(); ++length) {
        EXPECT_FALSE(Bundle::FromBytes(bytes.substr(0, length))) << length;
        std::string altered = bytes;
        // The XOR value lies between 1 and 255 and is never 0, so the byte really changes.
        altered[length] = char(altered[length] ^ (1 + random() % 255));
        EXPECT_FALSE(Bundle::FromBytes(altered)) << length;
    }
    EXPECT_FALSE(Bundle::Open("/nowhere"));
}
