// 300 cards: sorted, shown page by page, and scrolled fast as one long list. A frame should take at most 16 ms.
#include <benchmark/benchmark.h>

#include "assets/SpriteAssetManager.h"
#include "catalog/CardUtility.h"
#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/data/AssetStore.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Canvas.h"
#include "frame/data/TextManager.h"
#include "net/Connection.h"
#include "screens/cards/CardIconParamList.h"
#include "screens/cards/CardListDisplay.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Cards.h"

using namespace Ovra;

namespace {

constexpr int Cards = 300;

void Frame() {
    FrameLoop::Frame();
    Clock::WaitForFrame(60);
}

// Creates a screen and the player's cards. The pictures of the cards are missing.
SceneObject* Begin() {
    FrameLoop::Shutdown();
    TestClock::Use();
    AssetStore::SetBuiltIn(nullptr);
    SceneObject* screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    screen->Add<SpriteAssetManager>();
    screen->Add<TextManager>();
    auto reply = std::make_shared<Connection::GetCardListReply>();
    // Rarity and type together repeat after 12 cards. As 37 and 1000 share no factor, the 300
    // vocal values are all different and out of order: card 27 has 999, card 28 has 36. The sort
    // therefore has work to do and meets no ties.
    for (int i = 0; i < Cards; ++i) {
        Connection::CardStatus& card = reply->card_list.emplace_back();
        card.mst_card_id = i;
        card.resource_id = Format("{0:D3}abc0012", i);
        card.rarity = Connection::Rarity(1 + i % 4);
        card.idol_type = Connection::IdolType(1 + i % 3);
        card.vocal = i * 37 % 1000;
        card.create_date = "2021-03-04T00:00:00+0000";
    }
    // CardUtility::GetStatusList reads the cards from this cache, so it must be filled before
    // Sorted is called.
    screen->Add<Connection::Connection>()->cache.getCardListReply = reply;
    return screen;
}

// Only gathers the cards and chooses the sort type. The ordered list comes from GetParamList,
// which is what SortCards times.
CardIconParamList Sorted() {
    CardIconParamList list;
    for (const auto& card : CardUtility::GetStatusList()) list.CardParamList.emplace_back(card, false);
    list.SortType = SortType::Vocal;
    return list;
}

void SortCards(benchmark::State& state) {
    Begin();
    const CardIconParamList list = Sorted();
    for (auto _ : state) benchmark::DoNotOptimize(list.GetParamList());
}
BENCHMARK(SortCards)->Unit(benchmark::kMicrosecond);

// A page of 30 icons, and the frame that shows it.
void TurnPage(benchmark::State& state) {
    SceneObject* screen = Begin();
    const auto display = Clone(Resources::Get<SceneObject>("UI/Cards/CardListDisplay").Get(), screen)->Get<Lumeth::CardListDisplay>();
    CardIconM::DisplayOption option;
    option.SetSortType(SortType::Vocal);
    display->SetCardParamList(Sorted().GetParamList(), option);
    // Untimed frames, so that the first set-up of the display is not counted.
    for (int i = 0; i < 3; ++i) Frame();
    int page = 0;
    for (auto _ : state) {
        // 300 cards make ten pages of 30. The index runs 1, 2, up to 9, then 0, so each pass turns
        // to a different page than the one shown.
        display->SetPageIndex(++page % 10);
        Frame();
    }
}
BENCHMARK(TurnPage)->Unit(benchmark::kMicrosecond);

void FlingCards(benchmark::State& state) {
    SceneObject* screen = Begin();
    SceneObject* object = Clone(Resources::Get<SceneObject>("UI/Common/List").Get(), screen);
    object->place.Rect()->SetSizeDelta({1200, 500});
    const auto list = object->Get<Vyxo::CustomGUI::VyxoScroll>();
    SceneObject* icon = Clone(Resources::Get<SceneObject>("UI/Cards/CardIconM").Get(), object);
    // The icon is the pattern for the list's elements and should not be seen itself.
    icon->SetActive(false);
    list->ScrollElementObject = icon;
    const std::vector<CardParam> cards = Sorted().GetParamList();
    int comers = 0;
    list->RefreshElementCallback.Add([&](int item, int, SceneObject* element) {
        ++comers;
        element->Get<CardIconM>()->SetCardParam(cards[size_t(item)]);
    });
    list->SetScrollItemVal(Cards);
    for (int i = 0; i < 3; ++i) Frame();
    // Forgets the icons that were filled while the list was set up.
    comers = 0;
    for (auto _ : state) {
        // Goes back to the start at the end of the list, since a list that stands still would
        // bring no new icons.
        if (list->GetScrollPosition() == list->MaxScrollPosition()) list->SetScrollPosition(0);
        // Set again in every pass, so each frame starts at the same speed whatever the frame
        // before did to it.
        list->Scroll()->SetVelocity({0, 3000});
        Frame();
    }
    // Divided by the number of iterations: 500 icons in 1000 frames show as 0.5.
    state.counters["new icons"] = benchmark::Counter(comers, benchmark::Counter::kAvgIterations);
}
BENCHMARK(FlingCards)->Unit(benchmark::kMicrosecond);

}  // namespace
