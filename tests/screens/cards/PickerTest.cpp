/*
 * Plays the choice of a card or a costume, the search popup and the saving of units against the
 * server of ServerScene. SetUp installs the views, fills the cache and only then reads the units
 * into `saved`, on which the tests build. A screen gets its input as the parameter of JumpView,
 * Click and Confirm act as the player, and the answer is read from the JumpParam of the view that
 * is current afterwards.
 */
#include "catalog/CardUtility.h"
#include "engine/data/Resources.h"
#include "screens/cards/CardIconM.h"
#include "screens/cards/CardSortFilterContent.h"
#include "screens/cards/CostumeIconM.h"
#include "screens/cards/ItemPickerContent.h"
#include "screens/cards/PickerParams.h"
#include "screens/cards/SwapCardContent.h"
#include "screens/cards/SwapCostumeContent.h"
#include "screens/units/UnitSettingInfo.h"
#include "session/GameData.h"
#include "tests/scenes/ServerScene.h"
#include "ui/core/Extensions.h"
#include "wire/Cards.h"

using namespace Ovra;

namespace {

// The real screens for choosing cards and costumes; the others only record their events.
class PickerViews : public TraceViews {
    OBJECT(PickerViews, TraceViews)
public:
    // A test that needs another real screen must add its type to this condition; the name of the
    // type also decides the path, as "Views/" and NameOf(type).
    Asset<SceneObject> GetBlueprint(ViewType type) const override {
        if (type == ViewType::IdolCardSelect || type == ViewType::IdolCostumeSelect)
            return Resources::Get<SceneObject>(Format("Views/{0}", TraceView::NameOf(type)));
        return TraceViews::GetBlueprint(type);
    }
};

struct Pickers : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        ViewManager::Instance()->mViewAssets = views;
        Finish(ConnectionUtility::MakeCache(Connection::Connection::MakeCacheFlag::All, true, true, 3));
        saved = UnitSettingInfo::FromCache();
        // Moves away from slot 0, because Param() passes the card of slot 0 as one that the unit
        // has already selected.
        saved->SettingSlotIndex = 1;
    }
    // Looks once per frame, for up to 600 frames, because a popup can exist before its window is
    // in front. It returns right after the press, so callers must still let the consequences
    // settle. FAIL() ends only this helper, and the test itself goes on.
    template <class Popup>
    static void Confirm(int button) {
        for (int i = 0; i < 600; ++i) {
            Frames(1);
            Popup* popup = Scenes::FindFirst<Popup>();
            if (!popup || !popup->Window->IsInFront()) continue;
            popup->Window->OnClickButton(button);
            return;
        }
        FAIL() << Popup::Info().name << " doesn't come";
    }
    // Presses the first active icon that passes the test, and no further one.
    template <class Icon, class Test>
    static void Click(Test isIt) {
        for (Icon* icon : Scenes::FindAll<Icon>())
            if (icon->Host()->IsActiveInTree() && isIt(*icon)) return Vyxo::GetGUI(icon).VyxoButton->OnClick();
        FAIL() << "there is no such icon";
    }
    // The save function casts its std::any to exactly shared_ptr<UnitSettingInfo>, the type of
    // `saved`; any other type in SaveObject would make the cast throw. The tests look up the two
    // preference keys by the same names.
    Lumeth::CardSelectSendParam Param() {
        return {.SelectCardID = saved->CurrentSlot().Card.resource_id,
                .UnitSelectCardIDList = {saved->CurrentUnit().SlotList[0].Card.resource_id},
                .PopupTitleTextKey = "a",
                .PopupMessageTextKey = "b",
                .SaveObject = saved,
                .FooterJumpFunc = [](std::any info) { return SaveUnits(std::any_cast<std::shared_ptr<UnitSettingInfo>>(info), false); },
                .IdolSettingFilterPrefsKey = "filter",
                .IdolSettingSortPrefsKey = "sort"};
    }
    // The reference points into the current view, so read it before jumping on.
    static const std::any& Returned() { return ViewManager::Instance()->CurrentView()->JumpParam; }

    Asset<PickerViews> views = MakeAsset<PickerViews>();
    std::shared_ptr<UnitSettingInfo> saved;
};

TEST_F(Pickers, ACardComesBackWithWhatWasSaved) {
    Preferences::SetInt("sort", -7);  // by rarity, the lowest first
    ViewManager::Instance()->JumpView(ViewType::IdolCardSelect, Param());
    Settle();
    const auto first = [](const CardIconM& icon) { return icon.Host()->SiblingIndex() == 0; };
    Click<CardIconM>(first);
    Confirm<SwapCardContent>(0);  // No
    Settle();
    ASSERT_EQ(Current(), ViewType::IdolCardSelect);

    Click<CardIconM>(first);
    Confirm<SwapCardContent>(1);
    Settle();
    ASSERT_EQ(Current(), ViewType::Friend);
    // The pointer form of any_cast gives null for a wrong type instead of throwing, so the next
    // line can report it.
    const auto* answer = std::any_cast<Lumeth::CardSelectReceiveParam>(&Returned());
    ASSERT_TRUE(answer);
    EXPECT_EQ(CardUtility::GetStatusFromResourceID(answer->SelectCardID)->rarity, Connection::Rarity::N);
    EXPECT_EQ(std::any_cast<std::shared_ptr<UnitSettingInfo>>(answer->SaveObject), saved);
    EXPECT_EQ(Preferences::GetInt("sort", 0), -7);

    ViewManager::Instance()->JumpView(ViewType::IdolCardSelect, Param());
    Settle();
    PressBack();
    Settle();
    // Going back also sends an answer, in which an empty ID stands for no choice.
    EXPECT_EQ(std::any_cast<const Lumeth::CardSelectReceiveParam&>(Returned()).SelectCardID, "");
}

TEST_F(Pickers, ASearchThatIsCancelledLeavesNoTrace) {
    using namespace CardSortFilterContentDef;
    const auto search = std::make_shared<CardSortFilterContent::SortFilterInfo>(false, true, false);
    // Cancelling has to come first: both rounds share one search object, and confirming leaves 2
    // in it, which would hide whether a cancelled popup had kept its hands off.
    for (const int button : {0, 1}) {
        CardSortFilterContent::Show(search, [](bool) {});
        Frames(60);
        Scenes::FindFirst<CSFCProfile>()->OnClickDropDown(Age);
        Frames(1);
        Scenes::FindFirst<ItemPickerContent>()->SelectIndex = 2;
        Confirm<ItemPickerContent>(1);
        Frames(60);
        Confirm<CardSortFilterContent>(button);
        Settle();
        EXPECT_EQ(search->Profile->SettingParamIndexList[Age], button == 1 ? 2 : 0);
    }
}

TEST_F(Pickers, WhoGoesElsewhereKeepsHerUnits) {
    saved->CurrentUnit().Name = "Nine Lives";
    saved->CurrentUnit().ChangeSettingFlg = true;
    ViewManager::Instance()->JumpView(ViewType::IdolCardSelect, Param());
    Settle();
    server->TakeLog();
    // No card is chosen here, so the name can only be saved by the function that Param() hands
    // over for such jumps.
    ViewManager::Instance()->JumpView(ViewType::Home);
    Settle();
    EXPECT_EQ(Server().GetUnitListFromCache()->unit_list[0].name, "Nine Lives");
    // The 5 would come back if nothing were stored, so -1 proves that the picker has written its
    // filter.
    EXPECT_EQ(Preferences::GetInt("filter", 5), -1);
}

TEST_F(Pickers, ChangesReachTheServerInTheirOrderAndWaitForIt) {
    const auto name = [&](const char* text) {
        saved->CurrentUnit().Name = text;
        saved->CurrentUnit().ChangeSettingFlg = true;
        SaveUnitsInBackground(saved);
    };
    // Asks the server itself, as the cache could already hold a name that was never received.
    const auto kept = [] { return Answer<Connection::GetUnitListReply>(Server().GetUnitList()).unit_list[0].name; };
    name("One");
    name("Two");  // the first name is still being sent
    Finish(SaveUnits(saved, false));
    EXPECT_EQ(kept(), "Two");

    ASSERT_TRUE(server->Order("fail UnitService.SetUnit drop always"));
    name("Three");
    Frames(300);
    EXPECT_TRUE(Scenes::FindAll<CommonPopupWindow>().empty());  // the player isn't interrupted
    server->Order("fail nothing");
    GameData::Instance()->SetUser({});     // as when the same player comes back from the title
    // "Three" has not reached the server yet, so it must outlive both the new user data and a
    // fresh reading of the cache.
    saved = UnitSettingInfo::FromCache();  // as another screen reads the units
    EXPECT_EQ(saved->CurrentUnit().Name, "Three");
    Finish(SaveUnits(saved, false));
    EXPECT_EQ(kept(), "Three");

    ASSERT_TRUE(server->Order("fail MakeCacheBatchRequest drop always"));  // the reply to SetUnit has all units, so no batch is needed
    name("Four");
    Frames(300);
    EXPECT_EQ(UnitSettingInfo::FromCache()->CurrentUnit().Name, "Four");
}

TEST_F(Pickers, ACostumeComesBack) {
    const int worn = saved->CurrentSlot().Costume.mst_costume_id;
    ViewManager::Instance()->JumpView(ViewType::IdolCostumeSelect, Lumeth::CostumeSelectSendParam{.SelectCostumeID = worn, .SaveObject = saved});
    Settle();
    // Takes the first costume that isn't marked as the selected one, so the answer must differ
    // from `worn`.
    Click<CostumeIconM>([](const CostumeIconM& icon) { return !icon.Option->SelectSlot; });
    Confirm<SwapCostumeContent>(1);
    Settle();
    const auto& answer = std::any_cast<const Lumeth::CostumeSelectReceiveParam&>(Returned());
    EXPECT_GT(answer.SelectCostumeID, 0);
    EXPECT_NE(answer.SelectCostumeID, worn);
}

}  // namespace

DESCRIBE(PickerViews)
