// Records of the calls for gashas, items, presents, the shop and its payments.
#pragma once
#include "wire/Common.h"

namespace Ovra::Connection {

// ---- GashaService ----

struct CastGashaArgs {
    RECORD(CastGashaArgs)
    CurrencyType currency_type = CurrencyType::None;
    // mst_gasha_ticket_item_id and ticket_item_id are different fields of the same type, so
    // swapping them compiles without a warning. Assign them by name.
    int times = 0, mst_gasha_id = 0, mst_gasha_ticket_item_id = 0, ticket_item_id = 0;
};

// Describes a card as part of a gasha. It is used for the cards in CastGashaReply and for the card
// of a history entry, so a new field reaches both.
struct GashaCardStatus {
    RECORD(GashaCardStatus)
    int mst_gasha_card_id = 0, mst_gasha_id = 0, mst_card_id = 0, mst_idol_id = 0;
    std::string resource_id;
    Rarity rarity = Rarity::None;
    std::string card_name;
    int level_max = 0;
    IdolType idol_type = IdolType::None;
    std::string text;
    int life = 0, vocal_max = 0, dance_max = 0, visual_max = 0;
    std::string leader_skill_name, card_skill_name;
    bool is_awakened = false, is_pickup = false, is_new = false, is_double = false;
    std::vector<ItemStatus> item_list;
    CostumeStatus costume;
    double percent = 0;
    int sort_id = 0;
};

struct CastGashaReply {
    RECORD(CastGashaReply)
    std::vector<GashaCardStatus> card_list;
    int notify_num = 0;
    std::vector<MissionStatus> mission_list;
    // Entries here are CardStatus, while card_list above holds GashaCardStatus. The lists may
    // differ in length, so do not match them up by index.
    std::vector<CardStatus> new_card_list;
    std::vector<PresentStatus> gasha_bonus_present_list;
};

// Has no currency_type, unlike CastGashaArgs: the ticket item named here takes its place.
struct CastGashaTicketArgs {
    RECORD(CastGashaTicketArgs)
    int mst_gasha_id = 0, ticket_item_id = 0, times = 0;
    std::string last_request_token;  // the client leaves it empty
};

struct GetGashaArgs {
    RECORD(GetGashaArgs)
    int mst_gasha_id = 0, mst_gasha_ticket_item_id = 0;
};

struct GashaStatus {
    RECORD(GashaStatus)
    int mst_gasha_id = 0, mst_gasha_ticket_item_id = 0;
    std::string name;
    int display_category = 0;
    std::string begin_date, end_date;
    // A gasha can accept several currencies, whereas CastGashaArgs carries one. The caller picks
    // one of these for the draw and must allow for an empty list.
    std::vector<CurrencyType> currency_type_list;
    bool is_paid_jewel_only = false;
    int draw1_jewel_value = 0, draw10_jewel_value = 0, draw1_mst_item_id = 0, draw10_mst_item_id = 0, daily_limit = 0, total_limit = 0,
        sr_passport = 0, ssr_passport = 0;
    bool has_new_idol = false, has_limited = false;
    // today_count goes with daily_limit and total_count with total_limit. With a daily limit of 3
    // and a count of 2, one is left for the day.
    int notify_num = 0, today_count = 0, total_count = 0, mst_gasha_kind_id = 0;
    std::vector<ItemStatus> ticket_item_list;
};

struct GetGashaReply {
    RECORD(GetGashaReply)
    GashaStatus gasha;
};

struct GetGashaCardHistoryArgs {
    RECORD(GetGashaCardHistoryArgs)
    std::string cursor;
};

// Holds a GashaCardStatus by value, so that struct has to be defined above this one.
struct GashaCardHistoryStatus {
    RECORD(GashaCardHistoryStatus)
    int mst_gasha_id = 0, mst_gasha_ticket_item_id = 0, mst_selection_ticket_id = 0;
    std::string name, begin_date, end_date, create_date;
    CurrencyType currency_type = CurrencyType::None;
    GashaCardStatus gasha_card;
    std::string comment;
};

struct GetGashaCardHistoryReply {
    RECORD(GetGashaCardHistoryReply)
    std::vector<GashaCardHistoryStatus> gasha_card_history_list;
    std::string cursor;
};

struct GetGashaListArgs {
    RECORD(GetGashaListArgs)
};

struct GetGashaListReply {
    RECORD(GetGashaListReply)
    std::vector<GashaStatus> gasha_list;
};

// ---- GashaMedalService ----

struct GetGashaMedalArgs {
    RECORD(GetGashaMedalArgs)
};

struct GashaMedalStatus {
    RECORD(GashaMedalStatus)
    int point_amount = 0;
    // A list of its own, not tied to point_amount by anything here. Do not use one as the length
    // of the other.
    std::vector<std::string> expire_date_list;
};

struct GetGashaMedalReply {
    RECORD(GetGashaMedalReply)
    GashaMedalStatus gasha_medal;
    int gasha_medal_max = 0;
};

struct GetGashaMedalHistoryArgs {
    RECORD(GetGashaMedalHistoryArgs)
};

struct GashaMedalHistoryStatus {
    RECORD(GashaMedalHistoryStatus)
    std::string gasha_medal_history_id, expire_date;
    GashaMedalState state = GashaMedalState::None;
    std::string cast_date;
};

struct GetGashaMedalHistoryReply {
    RECORD(GetGashaMedalHistoryReply)
    std::vector<GashaMedalHistoryStatus> gasha_medal_history_list;
};

// ---- ItemService ----

struct GetItemListArgs {
    RECORD(GetItemListArgs)
    std::string cursor;
};

struct GetItemListReply {
    RECORD(GetItemListReply)
    std::vector<ItemStatus> item_list;
};

// The item is named by a text id, not by a numeric mst_item_id. Both fields start out empty or 0,
// so the caller has to set each of them.
struct UseItemArgs {
    RECORD(UseItemArgs)
    std::string item_id;
    int amount = 0;
};

struct UseItemReply {
    RECORD(UseItemReply)
    ItemStatus item;
};

// ---- JewelService ----

struct GetJewelArgs {
    RECORD(GetJewelArgs)
};

// Free and paid jewels are kept apart because some gashas set is_paid_jewel_only. With 200 free
// and 300 paid, the player has 500 in all but just 300 for such a gasha.
struct JewelStatus {
    RECORD(JewelStatus)
    int free_jewel_amount = 0, paid_jewel_amount = 0;
};

struct GetJewelReply {
    RECORD(GetJewelReply)
    JewelStatus jewel;
};

// ---- PaymentService ----

struct PaymentPrepareReceiptArgs {
    RECORD(PaymentPrepareReceiptArgs)
    std::string product_id;
    // Month and day need their leading zeros, so March is 03 and the text is always eight digits
    // long. Kept as text, it is not altered by number formatting.
    std::string birthday;  // yyyyMMdd
};

// This id ties a purchase together: the verify and result requests both send it, so it has to be
// kept until the purchase is settled.
struct PaymentPrepareReceiptReply {
    RECORD(PaymentPrepareReceiptReply)
    std::string receipt_id;
};

struct PaymentResultReceiptArgs {
    RECORD(PaymentResultReceiptArgs)
    std::string receipt_id;
};

struct PaymentResultReceiptReply {
    RECORD(PaymentResultReceiptReply)
    std::string receipt_id;
    // Starts as Prepared, where the other enums in these records start as None. A reply that
    // leaves the state out therefore reads as a receipt still in preparation, with no error code.
    // Test for the wanted state instead of taking a missing error as success.
    ReceiptState receipt_state = ReceiptState::Prepared;
    ReceiptErrorCode receipt_error_code = ReceiptErrorCode::None;
};

struct PaymentVerifyReceiptArgs {
    RECORD(PaymentVerifyReceiptArgs)
    std::string receipt_id, receipt_data, currency;
    // Many decimal prices have no exact double, 0.1 among them, so do not compare prices with ==.
    double unit_price = 0;
    std::string data_signature, transaction_id, product_id;
};

// Has the same fields as PaymentResultReceiptReply but is a separate type, so a change to the
// state or error fields belongs in both.
struct PaymentVerifyReceiptReply {
    RECORD(PaymentVerifyReceiptReply)
    std::string receipt_id;
    ReceiptState receipt_state = ReceiptState::Prepared;
    ReceiptErrorCode receipt_error_code = ReceiptErrorCode::None;
};

// ---- PresentService ----

struct GetPresentHistoryArgs {
    RECORD(GetPresentHistoryArgs)
    std::string cursor;
    int limit = 0;
};

struct PresentHistoryStatus {
    RECORD(PresentHistoryStatus)
    std::string present_history_id;
    PresentStatus present;
    std::string create_date;
};

struct GetPresentHistoryReply {
    RECORD(GetPresentHistoryReply)
    std::vector<PresentHistoryStatus> present_history;
    std::string cursor;
};

struct GetPresentListArgs {
    RECORD(GetPresentListArgs)
    std::string cursor;
    int limit = 0;
    // False by default, so a caller that wants ascending order has to ask for it.
    bool is_sort_asc = false;
    PresentEndDateType present_end_date_type = PresentEndDateType::None;
    PresentFilterType present_filter_type = PresentFilterType::None;
};

struct GetPresentListReply {
    RECORD(GetPresentListReply)
    std::vector<PresentStatus> present_list;
    std::string cursor;
};

struct ReceivePresentArgs {
    // One call can name several presents. The ids are text, and an empty list names none.
    RECORD(ReceivePresentArgs)
    std::vector<std::string> id_list;
};

struct ReceivePresentReply {
    RECORD(ReceivePresentReply)
    std::vector<PresentStatus> present_list;
    std::vector<MissionStatus> mission_list;
};

// ---- SelectionTicketService ----

struct BuyTicketArgs {
    RECORD(BuyTicketArgs)
    int mst_sales_ticket_price_id = 0;
    std::string last_request_token;
};

struct SalesTicketPriceStatus {
    RECORD(SalesTicketPriceStatus)
    int mst_sales_ticket_price_id = 0;
    std::string name, comment;
    SalesType sales_type = SalesType::None;
    int price = 0, limit = 0, count = 0;
    std::string begin_date, end_date;
    std::vector<ItemStatus> item_list;
    // Comes with the record, beside the two dates, so the offer can be shown as open or closed
    // without comparing them with the device's clock.
    bool is_within_time = false;
};

struct BuyTicketReply {
    RECORD(BuyTicketReply)
    SalesTicketPriceStatus sales_ticket_price;
    std::vector<ItemStatus> item_list;
};

struct GetSalesTicketPriceListArgs {
    RECORD(GetSalesTicketPriceListArgs)
};

struct GetSalesTicketPriceListReply {
    RECORD(GetSalesTicketPriceListReply)
    std::vector<SalesTicketPriceStatus> sales_ticket_price_list;
};

struct GetSelectionTicketListArgs {
    RECORD(GetSelectionTicketListArgs)
};

// Offers the cards to choose from. The choice goes back in UseSelectionTicketArgs as this record's
// mst_selection_ticket_id and the mst_card_id of one card.
struct SelectionTicketStatus {
    RECORD(SelectionTicketStatus)
    int mst_selection_ticket_id = 0;
    ItemStatus ticket_item;
    std::vector<CardStatus> card_list;
};

struct GetSelectionTicketListReply {
    RECORD(GetSelectionTicketListReply)
    std::vector<SelectionTicketStatus> selection_ticket_list;
};

struct UseSelectionTicketArgs {
    RECORD(UseSelectionTicketArgs)
    int mst_selection_ticket_id = 0, mst_card_id = 0;
    std::string last_request_token;
};

// ---- ShopService ----

struct GetShopItemListArgs {
    RECORD(GetShopItemListArgs)
    std::string bundle_id;
};

// mst_shop_item_id and product_id both name the item. Payment requests use the text product_id, so
// keep it with the entry when a purchase starts.
struct ShopItemStatus {
    RECORD(ShopItemStatus)
    int mst_shop_item_id = 0;
    std::string platform, product_id;
    int mst_item_id = 0, amount = 0;
    // A reference figure for display; the price sent with a receipt is unit_price in
    // PaymentVerifyReceiptArgs, a separate field.
    double reference_price = 0;
    std::string begin_date, end_date;
};

struct GetShopItemListReply {
    RECORD(GetShopItemListReply)
    std::vector<ShopItemStatus> shop_item_list;
};

struct ShopPurchaseHistoryStatus {
    RECORD(ShopPurchaseHistoryStatus)
    std::string id, create_date, platform;
    int mst_shop_item_id = 0, mst_item_id = 0, amount = 0;
    double unit_price = 0;
    // Prepared by default as in the payment replies, so an entry without a state looks unfinished
    // and not failed.
    ReceiptState receipt_state = ReceiptState::Prepared;
};

struct GetShopPurchaseHistoryArgs {
    RECORD(GetShopPurchaseHistoryArgs)
    std::string cursor;
    int limit = 0;
};

struct GetShopPurchaseHistoryReply {
    RECORD(GetShopPurchaseHistoryReply)
    std::vector<ShopPurchaseHistoryStatus> shop_purchase_history;
    std::string cursor;
};

}  // namespace Ovra::Connection
