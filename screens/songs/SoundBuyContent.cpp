/*
 * Fetches the songs on sale, shows them in a scrolling list and takes the player through a
 * purchase. Open fetches before the popup exists, so the list and the error code wait in static
 * members until Initialize reads them. A tap on a buy button runs OnBuyButtonClickEvent, which
 * asks through Confirm and pays through BuySong. After that the list is fetched and shown again,
 * unless the player goes straight to the new song.
 */
#include "screens/songs/SoundBuyContent.h"

#include <algorithm>

#include "assets/SpritePack.h"
#include "catalog/ItemUtility.h"
#include "catalog/SongJumpParam.h"
#include "catalog/SongUtility.h"
#include "catalog/purse/BuyJewel.h"
#include "engine/core/AtEnd.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/items/SimpleItemUseContent.h"
#include "screens/songs/SoundBuyPlayerContent.h"
#include "screens/songs/SoundBuyResult.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/ErrorCodes.h"

namespace Ovra {

using Connection::Error;
using Connection::SalesType;
using enum TimeUtility::NewIconTimeStampType;

std::vector<SoundBuyContent::Song> SoundBuyContent::soundData_;
// Holds the result of the fetch in Open only. The fetch after a purchase leaves it alone, so
// HasList tells how the window was opened.
int SoundBuyContent::firstErrorCode = 0;

namespace {

std::string CurrencyName(const Connection::SalesSongStatus& song) {
    return TextOf(song.sales_type == SalesType::PaidJewel ? "navi_shop_04_306" : "navi_shop_04_307");
}
std::string Unit() { return TextOf("common_unit_005", ""); }

}  // namespace

// ---- calls ----

bool SoundBuyContent::IsMaintenanceErrorCode(int errorCode) { return errorCode == int(Error::SongShopMaintenance); }
bool SoundBuyContent::IsBuySongErrorCode(int errorCode) {
    return errorCode == int(Error::SongInvalidPrice) || errorCode == int(Error::SongNotForSale);
}

void SoundBuyContent::SortSongs(std::vector<Song>& songs) {
    // Owned songs sink because the comparison is true when only b is owned. With A owned from May,
    // B not owned from March and C not owned from April, the order is C, B, A. Songs with equal
    // dates keep the order of the reply.
    std::ranges::stable_sort(songs, [](const Song& a, const Song& b) {
        if (a.has_song != b.has_song) return b.has_song;
        return TimeUtility::GetDateTime(a.begin_date) > TimeUtility::GetDateTime(b.begin_date);
    });
}

// If the call fails, soundData_ keeps the previous list.
RoutineOf<int> SoundBuyContent::CommGetSoundList() {
    int errorCode = 0;
    // The callback stores the code for the caller and returns false for maintenance, which Open
    // and ShowSongList handle themselves.
    const auto reply = co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::GetSalesSongList, [&](int code) {
        errorCode = code;
        return !IsMaintenanceErrorCode(code);
    });
    if (!reply) co_return errorCode;
    soundData_ = reply->sales_song_list;
    SortSongs(soundData_);
    co_return 0;
}

// Takes the song by value, so the coroutine has its own copy across the wait even if soundData_ is
// replaced.
RoutineOf<int> SoundBuyContent::CommBuySong(Song song) {
    int errorCode = 0;
    const auto reply = co_await ConnectionManager::Instance()->Request(
        [&](auto& connection) { return connection.BuySong({.mst_sales_song_id = song.id, .mst_sales_song_price_id = song.mst_sales_song_price_id}); },
        [&](int code) {
            errorCode = code;
            return !IsBuySongErrorCode(code);
        });
    if (!reply) co_return errorCode;
    // Puts the bought song into the cached song list, the one that song look-ups read.
    Connection::Connection::Instance()->UpdateSongListCache(reply->song);
    co_return 0;
}

Routine SoundBuyContent::Open() {
    // Lives in the coroutine until it ends, so touches stay locked during the fetch as well as the
    // opening.
    TouchLock lock;
    firstErrorCode = co_await CommGetSoundList();
    if (firstErrorCode == 0 || IsMaintenanceErrorCode(firstErrorCode)) PopupManager::Instance()->ShowCommonPopup("Navi/SoundBuy/SoundBuyContent");
}

// ---- the list ----

void SoundBuyContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // Must be read before Terminate writes the new time, since the New marks compare each song
    // with the previous visit.
    lastOpenedDateTime_ = TimeUtility::GetNewIconTimeStamp(SongShop);
    songTypeIcon_ = SpritePack::Load("IdolTypeSpritePack");
    // Registered before ShowSongList sets the number of items, so that elements refreshed from
    // then on get their contents.
    irScroll_->RefreshElementCallback.Add(this, [this](int item, int, const Ref<SceneObject>& element) { RefreshElementEvent(item, element); });
    ShowSongList(firstErrorCode);
    SetJewelNum();
    irInputBlocker_->SetActive(false);
}

void SoundBuyContent::Terminate() {
    // Leaves the time as it was if the shop was closed, so songs the player couldn't see are still
    // marked as new next time.
    if (HasList()) TimeUtility::SetNewIconTimeStamp(SongShop, TimeUtility::GetNowTime());
}

void SoundBuyContent::ShowSongList(int errorCode) {
    const bool isClosed = IsMaintenanceErrorCode(errorCode);
    // Other errors leave the display as it is. Maintenance goes on and hides the list, even if
    // soundData_ still holds songs from an earlier fetch.
    if (errorCode != 0 && !isClosed) return;
    const bool hasSongs = !isClosed && !soundData_.empty();
    irScroll_->Host()->SetActive(hasSongs);
    irEmpryMsg_->SetActive(!hasSongs);
    if (hasSongs) irScroll_->SetScrollItemVal(int(soundData_.size()));
    else Vyxo::GetGUI(irEmpryMsg_, "Text").SetText(TextOf(isClosed ? "navi_shop_04_305" : "navi_shop_04_301"));
}

void SoundBuyContent::SetJewelNum() {
    irPaidJewelNum_->text = TextOf("common_unit_005", ItemUtility::GetPaymentQuilvarJewelAmount());
    irFreeJewelNum_->text = TextOf("common_unit_005", ItemUtility::GetFreeQuilvarJewelAmount());
}

void SoundBuyContent::RefreshElementEvent(int iElementIndex, SceneObject* iElementObject) {
    const Song& song = soundData_.at(iElementIndex);
    const auto gui = Vyxo::GetGUI(iElementObject);
    gui.GetGUI("Title").SetText(SongUtility::GetName(song.mst_song_id));
    gui.GetGUI("Comment").SetText(song.comment);
    gui.GetGUI("PriceType").SetText(CurrencyName(song));
    gui.GetGUI("PriceValue").SetText("{0}{1}", song.price, Unit());
    SongUtility::AttachJacketSprite(song.resource_id, gui.GetGUI("Jacket").Image);
    gui.GetGUI("New").SetActive(!song.has_song && lastOpenedDateTime_ < TimeUtility::GetDateTime(song.begin_date));
    // The click handlers copy the song instead of keeping the reference, which would dangle once a
    // later fetch replaces soundData_.
    gui.GetGUI("ListenBtn").VyxoButton->SetOnClickEvent([song] { SoundBuyPlayerContent::ShowPopup(song.mst_song_id, song.resource_id); });
    const auto buy = gui.GetGUI("BuyBtn").VyxoButton;
    buy->SetOnClickEvent([this, song] { StartRoutine(OnBuyButtonClickEvent(song)); });
    buy->SetText(song.has_song ? "navi_shop_04_207" : "navi_shop_04_202");
    buy->SetEnable(!song.has_song);
    buy->Refresh();
}

// ---- buying ----

// Keeps the window open, since closing it would end the purchase and lose the reply.
Routine SoundBuyContent::OnBuyButtonClickEvent(Song song) {
    const WindowLock lock(Window);
    irInputBlocker_->SetActive(true);
    // Lifts the blocker however the coroutine ends, whether the player cancels or the purchase
    // goes through. Being declared after the window lock, it is destroyed first.
    const AtEnd unblocked([this] { irInputBlocker_->SetActive(false); });
    if (co_await Confirm(song)) co_await BuySong(song);
}

// If there aren't enough jewels, opens the jewel shop and asks again, as often as the player wants.
RoutineOf<bool> SoundBuyContent::Confirm(Song song) {
    const auto buttons = [](std::string_view buyKey) {
        return std::vector<PopupButtonInfo>{
            {.ID = PopupAnswer::Cancel, .ClickSE = PopupButtonClickSE::Cancel, .TextKey = "common_popup_btn_cancel"},
            {.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = std::string(buyKey)},
        };
    };
    // A free song needs no balance check, so a plain message with the price 0 is enough.
    if (song.price <= 0) {
        MessagePopupParam param{.ButtonType = MessagePopupButtonType::Custom, .CustomButtonList = buttons("navi_shop_04_203")};
        param.Title = TextOf("navi_shop_04_102");
        param.Message = TextOf("navi_shop_04_303", 0);
        param.MessageTextAnchor = TextAnchor::MiddleCentre;
        co_return co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(param)) == PopupAnswer::Ok;
    }
    for (;;) {
        const bool paidOnly = song.sales_type == SalesType::PaidJewel;
        // Read anew on each turn, because a visit to the jewel shop can change the balance. Songs
        // sold for paid jewels count those alone.
        const int jewels = paidOnly ? ItemUtility::GetPaymentQuilvarJewelAmount() : ItemUtility::GetQuilvarJewelAmount();
        const bool isEnough = jewels >= song.price;
        const std::string currency = CurrencyName(song);
        const PopupAnswer answer = co_await AnswerTo(SimpleItemUseContent::ShowPopup(
            "navi_shop_04_102", TextOf(paidOnly ? "navi_shop_04_304" : "navi_shop_04_303", song.price), currency, Unit(), jewels, song.price,
            isEnough ? "" : TextOf("navi_shop_04_308", currency), true, buttons(isEnough ? "navi_shop_04_203" : "navi_shop_04_309")));
        // Only Ok without enough jewels gets past this line. At a price of 50 with 30 jewels, Ok
        // leads to the jewel shop; if the balance is then 80, the question comes again and Ok
        // returns true. Any other answer returns false.
        if (answer != PopupAnswer::Ok || isEnough) co_return answer == PopupAnswer::Ok;
        co_await BuyJewel::Run();
        SetJewelNum();
    }
}

Routine SoundBuyContent::BuySong(Song song) {
    int errorCode = co_await CommBuySong(song);
    if (errorCode == 0) {
        const std::string text = TextOf("navi_shop_04_300", SongUtility::GetName(song.mst_song_id));
        // Ok leads to the song select screen with the new song and skips the refresh below. Any
        // other answer stays in the shop and goes on to it.
        if (co_await AnswerTo(SoundBuyResult::ShowPopup(song.resource_id, songTypeIcon_->Get(int(song.idol_type)), text)) == PopupAnswer::Ok) {
            ViewManager::Instance()->JumpView(ViewType::SongSelect, Lumeth::SongJumpParam{song.mst_song_id});
            co_return;
        }
    } else if (IsBuySongErrorCode(errorCode)) {
        // Isn't awaited, so the refresh below starts while the message is up. It runs after
        // failures too, since a wrong price or a withdrawn song means that the list shown is out
        // of date.
        KeyPopup::Show("common_popup_error_title", "navi_shop_04_302", MessagePopupButtonType::Close);
    }

    SetJewelNum();
    // From here errorCode is the result of the fetch and no longer that of the purchase.
    errorCode = co_await CommGetSoundList();
    if (errorCode != 0 && !IsMaintenanceErrorCode(errorCode)) Hidden(PopupAnswer::Cancel);  // the old list may still offer the bought song
    else ShowSongList(errorCode);
}

}  // namespace Ovra

// These references are used from Initialize on without a null check, so all five must be set
// before the window opens.
DESCRIBE(Ovra::SoundBuyContent, FIELDS(irScroll_, irEmpryMsg_, irPaidJewelNum_, irFreeJewelNum_, irInputBlocker_))
