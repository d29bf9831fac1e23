/*
 * Fills the connection's cache with a made-up player, then builds two lists of buttons: one for
 * the screens, by number, and one for the entries of the Trials table. A button of the first list
 * jumps to its screen, while one of the second calls its entry's function, which opens a popup,
 * changes screens or calls the server. OnInitialize needs its order: the player first, then the
 * refresh of UserData, then the rows. The trials reach popups, screens and the server through
 * singletons, so they take nothing from the ScreenTrial that lists them.
 */
#include "debug/ScreenTrial.h"

#include "assets/SpritePack.h"
#include "catalog/CardUtility.h"
#include "catalog/ItemUtility.h"
#include "debug/TrialRow.h"
#include "engine/toolkit/Grid.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "frame/popups/SimpleIconAndTextContent.h"
#include "frame/popups/SimpleTextAndButtonContent.h"
#include "frame/popups/SimpleToggleGroupContent.h"
#include "net/ConnectionManager.h"
#include "net/UserData.h"
#include "screens/cards/CardInfoContent.h"
#include "screens/events/LoginBonusPanel.h"
#include "screens/storyselect/IdolAnimationListContent.h"
#include "screens/storyselect/IdolVoiceListContent.h"
#include "shell/popups/PopupUtility.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"
#include "wire/Items.h"
#include "wire/Missions.h"

namespace Ovra {
namespace {

using Size = MessagePopupSizeType;
using Buttons = MessagePopupButtonType;

// Splits a screen's name into words: IdolCardList becomes "Idol Card List".
std::string NameOf(ViewType type) {
    std::string name;
    for (const char* c = DescribeEnum(type).NameOf(int(type)); *c; ++c) {
        const bool beginsWord = std::isupper(*c) && !name.empty() && (std::islower(name.back()) || std::islower(c[1]));
        if (beginsWord) name += ' ';
        name += *c;
    }
    return name;
}

void FillPlayer() {
    const auto connection = Connection::Connection::Instance();
    // A cached reply, from a login or from an earlier visit, means that there is a player. The
    // jewels, medals and campaigns below are then left alone as well.
    if (connection->cache.getSelfReply) return;
    const DateTime now = TimeUtility::GetNowTime();
    // Gives a date relative to now, so the made-up data doesn't go out of date. Negative values
    // lie in the past: in(-1, 0) is this time yesterday.
    const auto in = [now](int days, int hours) { return TimeUtility::GetJsonTime(now + TimeSpan::Of(days, hours)); };
    Connection::GetSelfReply self;
    self.user_id = "trial";
    self.name = "Trial";
    self.level = 27;
    self.max_level = 200;
    self.exp = 620;
    self.next_exp = 1450;
    self.money = 1234500;
    self.max_vitality = 96;
    self.auto_recover_interval = 300;
    self.full_recover_date = in(0, 3);
    connection->cache.getSelfReply = std::make_shared<Connection::GetSelfReply>(self);
    // The chained assignment lets the local pointer and the cache share one reply, so the lines
    // below fill in what the cache holds. The next two replies work the same way.
    const auto jewels = connection->cache.getJewelReply = std::make_shared<Connection::GetJewelReply>();
    jewels->jewel.free_jewel_amount = 2150;
    jewels->jewel.paid_jewel_amount = 350;
    const auto tickets = connection->cache.getGashaMedalReply = std::make_shared<Connection::GetGashaMedalReply>();
    tickets->gasha_medal.expire_date_list = {in(2, 1), in(9, 0)};
    tickets->gasha_medal_max = 10;
    const auto campaigns = connection->cache.getCampaignListReply = std::make_shared<Connection::GetCampaignListReply>();
    Connection::CampaignStatus& campaign = campaigns->campaign_list.emplace_back();
    campaign.mst_campain_id = 1;
    campaign.footer_button = {60};
    campaign.start_date = in(-1, 0);
}

// Short form for popups that don't need to decide whether they close: the handler that could
// refuse an answer is null. onDestroyed runs once the popup has gone and gets the answer, as in
// ShowAnswer.
void Message(Size size, Buttons buttons, std::string_view title, std::string_view message, DestroyCallback onDestroyed = {}) {
    PopupManager::Instance()->ShowMessagePopup(size, buttons, title, message, nullptr, std::move(onDestroyed));
}

std::string LongText() {
    std::string text;
    for (int i = 1; i <= 30; ++i) text += Format("{0}. ステージの上では、だれもが主役です。Everyone shines on stage.\n", i);
    return text;
}

void ShowAnswer(PopupAnswer answer) {
    // The name is null for a value that the enum doesn't describe, so the message needs its
    // fallback text.
    const char* name = DescribeEnum(answer).NameOf(int(answer));
    Message(Size::Small, Buttons::Close, "", Format("Closed with {0}", name ? name : "an answer of its own"));
}

void PopupOverPopup() {
    // The result says whether the popup may close. Yes counts as Ok: it opens the second popup and
    // returns false, so the first one stays beneath it. With another answer the first one closes.
    const auto onAnswer = [](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) Message(Size::Small, Buttons::Ok, "The second one", "The first one waits behind it.");
        return answer != PopupAnswer::Ok;
    };
    PopupManager::Instance()->ShowMessagePopup(Size::Small, Buttons::YesNo, "The first one", "Yes opens another one above it.", onAnswer);
}

void Warning() {
    // The warning has its own field in the parameters, which the shorter call has no argument for.
    MessagePopupParam param;
    param.ButtonType = Buttons::OkCancel;
    param.Title = "With a warning";
    param.WarningMessage = "This can't be undone.";
    param.Message = "Three cards will be used up in this lesson.\nDo you want to go on?";
    PopupManager::Instance()->ShowMessagePopup(std::move(param), nullptr, ShowAnswer);
}

void PopupAndAway() {
    Message(Size::Small, Buttons::Close, "On the way", "The next screen closes this by itself.");
    const auto views = ViewManager::Instance();
    // The view manager runs this routine, since it has to go on while screens change. It gets the
    // manager as a parameter, not as a capture: parameters are kept in the coroutine's frame,
    // while the captures would go with the temporary lambda at the first wait.
    views->StartRoutine([](Ref<ViewManager> views) -> Routine {
        co_await Seconds(1);
        views->JumpView(ViewType::Support);
    }(views));
}

void Toggles() {
    static const std::string names[] = {"common_popup_btn_yes", "common_popup_btn_no", "common_popup_btn_cancel"};
    SimpleToggleGroupContent::ShowPopup("common_title", "adv_voice_title", names, {}, 1);
}

Routine ShowVersion() {
    const auto reply = co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::GetVersion);
    // An empty reply shows no message here.
    if (reply) Message(Size::Small, Buttons::Close, "", Format("It serves version {0} and later.", reply->support_client_version));
}
// The table takes plain functions without a result, so this one hands the routine to the
// connection manager and doesn't wait for the answer.
void AskServer() { ConnectionManager::Instance()->StartRoutine(ShowVersion()); }

int AnyCard() {
    const auto cards = CardUtility::GetStatusList();
    // back() must not be called on an empty list, so 0 stands for no card.
    return cards.empty() ? 0 : cards.back().mst_card_id;
}

// Shows a login bonus of seven days. The player has already received the presents of the first two.
void SevenDays() {
    PopupManager::Instance()->StartRoutine([]() -> Routine {
        constexpr int items[] = {12, 202, 51, 34, 12, 203, 71};
        // The icons are awaited before the window opens, so the days can be filled in without a
        // further wait.
        co_await ItemUtility::LoadIconSprite({std::begin(items), std::end(items)});
        const auto window = PopupManager::Instance()->ShowCommonPopup("Event/LoginPanelContent");
        const auto panel = window->Host()->GetAllBelow<Lumeth::LoginBonus::LoginBonusPanel>(Search::All).front();
        using enum Connection::RewardItemState;
        // Days count from 0: 0 and 1 are Achieved, 2 to 6 NotAchieved.
        for (int day = 0; day < int(std::size(items)); ++day)
            panel->SetRewardData(day, {.mst_item_id = items[day], .reward_item_state = day < 2 ? Achieved : NotAchieved});
    }());
}

// Opens a screen and shows an object that is hidden from players.
void ShowHidden(ViewType type, const char* object) {
    const auto views = ViewManager::Instance();
    views->JumpView(type);
    // The routine keeps the pointer to the object's path over several frames, so callers must pass
    // text that lasts, such as the literals in the table.
    views->StartRoutine([](Ref<ViewManager> views, ViewType type, const char* object) -> Routine {
        co_await Until([views] { return !views->IsChanging(); });
        // Another screen may have come up by the time the change is over. The path is looked up
        // only on the screen that was asked for.
        if (const auto view = views->CurrentView(); view && view->ViewType == type) view->Host()->Find(object)->SetActive(true);
    }(views, type, object));
}

// show is a plain function pointer, so a lambda in the table can't capture anything. That also
// lets the whole table be constexpr. The rows appear in the order of the entries.
struct Trial {
    const char *text, *detail;
    void (*show)();
} constexpr Trials[] = {
    {"Message", "One button", [] { Message(Size::Small, Buttons::Close, "Notice", "The stage is set."); }},
    {"Question", "Tells which button closed it",
     [] { Message(Size::Small, Buttons::OkCancel, "Start the live", "The live uses 15 stamina.", ShowAnswer); }},
    {"Without a title", "Small", [] { Message(Size::Small, Buttons::Ok, "", "Nothing but a text."); }},
    {"Long text", "Scrolls", [] { Message(Size::Large, Buttons::Close, "Rules of the troupe", LongText()); }},
    {"Warning", "A line above the message", Warning},
    {"Popup over popup", "The first one refuses to close", PopupOverPopup},
    {"Popup and away", "A change of screens closes it", PopupAndAway},
    {"Something gained", "Picture and text",
     [] {
         SimpleIconAndTextContent::ShowPopup("common_title", GeneralUtility::GetDefaultIconSprite(908), "A photo of the last concert",
                                             "It is in your present box.");
     }},
    {"Buttons in the text", "",
     [] {
         SimpleTextAndButtonContent::ShowPopup("common_title", "Please read the terms before the game begins.",
                                               {{PopupAnswer::Ok, PopupButtonType::White, PopupButtonClickSE::Decide, "title_menu_popup_41"}},
                                               {{PopupAnswer::Cancel, PopupButtonType::White, PopupButtonClickSE::Cancel}}, nullptr, ShowAnswer);
     }},
    {"Choice", "Three switches", Toggles},
    {"An idol's voice", "Lines, one at a time", [] { IdolVoiceListContent::ShowPopup(1); }},
    {"An idol's scenes", "Three tabs", [] { IdolAnimationListContent::ShowPopup(1); }},
    {"A card's effect", "In short", [] { CardInfoContent::ShowPopup(CardInfoContent::Mode::Status, AnyCard()); }},
    {"A card's words", "In short", [] { CardInfoContent::ShowPopup(CardInfoContent::Mode::Profile, AnyCard()); }},
    {"Seven days of presents", "Without an effect", SevenDays},
    {"No jewels", "They couldn't be bought", [] { PopupManager::Instance()->ShowCommonPopup("Common/BuyJewel/ErrorJewelContent"); }},
    {"A changed proposal", "For a unit", [] { PopupManager::Instance()->ShowCommonPopup("Idol/UnitSetting/RecommendEditContent"); }},
    {"An event's stamina", "", [] { PopupManager::Instance()->ShowCommonPopup("Event/EventCStaminaSelectContent"); }},
    {"A producer's rating", "", [] { PopupManager::Instance()->ShowCommonPopup("Navi/Profile/ProducerRatingContent"); }},
    {"Songs that were played", "On the profile", [] { ShowHidden(ViewType::Profile, "Body/Movies"); }},
    {"An event's present again", "While the first event is on", [] { ShowHidden(ViewType::EventA, "Debug"); }},
    {"Settings", "Sound, screen, notices", [] { PopupManager::Instance()->ShowCommonPopup("Navi/SystemSettingContent"); }},
    {"A call to the server", "Asks which version it serves", AskServer},
    {"Two screens at once", "One after the other",
     [] {
         // Both jumps are requested in one call, so the second doesn't wait for the first to
         // finish.
         ViewManager::Instance()->JumpView(ViewType::Item);
         ViewManager::Instance()->JumpView(ViewType::Support);
     }},
    {"A new day", "The server leads to the title",
     [] {
         // The flag is set before the jump, so this change of screens already finds it.
         Connection::Connection::Instance()->changeDateFlag = true;
         ViewManager::Instance()->JumpView(ViewType::Home);
     }},
    {"Back to the title", "Through the reset", [] { GeneralUtility::JumpTitle(); }},
};

}  // namespace

Routine ScreenTrial::OnInitialize() {
    FillPlayer();
    // Comes after FillPlayer, so that the refresh finds the cached replies.
    UserData::Instance()->Refresh();
    // Relies on the values of ViewType running from 0 to ViewTypeVal - 1 without gaps. The button
    // copies i, which has moved on by the time it is pressed.
    for (int i = 0; i < ViewTypeVal; ++i)
        AddTrialRow(row, screens, NameOf(Ovra::ViewType(i)), Format("Screen {0}", i), [this, i] { JumpView(Ovra::ViewType(i)); });
    for (const Trial& trial : Trials) AddTrialRow(row, popups, trial.text, trial.detail, trial.show);
    // Nothing is awaited here, but without a co_return the function wouldn't be a coroutine.
    co_return;
}

}  // namespace Ovra

DESCRIBE(Ovra::ScreenTrial, FIELDS(row, screens, popups))
