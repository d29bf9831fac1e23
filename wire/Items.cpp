/*
 * Gives the engine a description of the records declared in wire/Items.h, one entry per record.
 * Each entry names the type in full and then its members, so the records themselves stay plain
 * data and the knowledge of their fields sits here. The entries follow the header's order, from
 * gashas through items, jewels, payments and presents to tickets and the shop, and so do the
 * fields within each entry. Header and list are kept in step by hand: a member that is added,
 * renamed or removed there needs the same change here.
 */
#include "wire/Items.h"

#include "engine/core/WholeRecord.h"

// Types are written with their full namespace because these lines stand outside any namespace
// block. A record without members, such as GetJewelArgs, is named without FIELDS but still has its
// entry. Members that are records themselves, such as `gasha` in GetGashaReply, are listed by name
// alone, and their own fields appear in the entry of their own type. When adding a record, place
// its entry where the header declares it and list the members in the same order, so that the two
// can be compared side by side and a forgotten field stands out.
DESCRIBE_WHOLE(Ovra::Connection::CastGashaArgs, FIELDS(currency_type, times, mst_gasha_id, mst_gasha_ticket_item_id, ticket_item_id))
DESCRIBE_WHOLE(Ovra::Connection::GashaCardStatus,
         FIELDS(mst_gasha_card_id, mst_gasha_id, mst_card_id, mst_idol_id, resource_id, rarity, card_name, level_max, idol_type,
                text, life, vocal_max, dance_max, visual_max, leader_skill_name, card_skill_name, is_awakened, is_pickup, is_new,
                is_double, item_list, costume, percent, sort_id))
DESCRIBE_WHOLE(Ovra::Connection::CastGashaReply, FIELDS(card_list, notify_num, mission_list, new_card_list, gasha_bonus_present_list))
DESCRIBE_WHOLE(Ovra::Connection::CastGashaTicketArgs, FIELDS(mst_gasha_id, ticket_item_id, times, last_request_token))
DESCRIBE_WHOLE(Ovra::Connection::GetGashaArgs, FIELDS(mst_gasha_id, mst_gasha_ticket_item_id))
DESCRIBE_WHOLE(Ovra::Connection::GashaStatus,
         FIELDS(mst_gasha_id, mst_gasha_ticket_item_id, name, display_category, begin_date, end_date, currency_type_list,
                is_paid_jewel_only, draw1_jewel_value, draw10_jewel_value, draw1_mst_item_id, draw10_mst_item_id, daily_limit,
                total_limit, sr_passport, ssr_passport, has_new_idol, has_limited, notify_num, today_count, total_count,
                mst_gasha_kind_id, ticket_item_list))
DESCRIBE_WHOLE(Ovra::Connection::GetGashaReply, FIELDS(gasha))
DESCRIBE_WHOLE(Ovra::Connection::GetGashaCardHistoryArgs, FIELDS(cursor))
DESCRIBE_WHOLE(Ovra::Connection::GashaCardHistoryStatus,
         FIELDS(mst_gasha_id, mst_gasha_ticket_item_id, mst_selection_ticket_id, name, begin_date, end_date, create_date,
                currency_type, gasha_card, comment))
DESCRIBE_WHOLE(Ovra::Connection::GetGashaCardHistoryReply, FIELDS(gasha_card_history_list, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetGashaListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetGashaListReply, FIELDS(gasha_list))
DESCRIBE_WHOLE(Ovra::Connection::GetGashaMedalArgs)
DESCRIBE_WHOLE(Ovra::Connection::GashaMedalStatus, FIELDS(point_amount, expire_date_list))
DESCRIBE_WHOLE(Ovra::Connection::GetGashaMedalReply, FIELDS(gasha_medal, gasha_medal_max))
DESCRIBE_WHOLE(Ovra::Connection::GetGashaMedalHistoryArgs)
DESCRIBE_WHOLE(Ovra::Connection::GashaMedalHistoryStatus, FIELDS(gasha_medal_history_id, expire_date, state, cast_date))
DESCRIBE_WHOLE(Ovra::Connection::GetGashaMedalHistoryReply, FIELDS(gasha_medal_history_list))
DESCRIBE_WHOLE(Ovra::Connection::GetItemListArgs, FIELDS(cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetItemListReply, FIELDS(item_list))
DESCRIBE_WHOLE(Ovra::Connection::UseItemArgs, FIELDS(item_id, amount))
DESCRIBE_WHOLE(Ovra::Connection::UseItemReply, FIELDS(item))
DESCRIBE_WHOLE(Ovra::Connection::GetJewelArgs)
DESCRIBE_WHOLE(Ovra::Connection::JewelStatus, FIELDS(free_jewel_amount, paid_jewel_amount))
DESCRIBE_WHOLE(Ovra::Connection::GetJewelReply, FIELDS(jewel))
DESCRIBE_WHOLE(Ovra::Connection::PaymentPrepareReceiptArgs, FIELDS(product_id, birthday))
DESCRIBE_WHOLE(Ovra::Connection::PaymentPrepareReceiptReply, FIELDS(receipt_id))
DESCRIBE_WHOLE(Ovra::Connection::PaymentResultReceiptArgs, FIELDS(receipt_id))
DESCRIBE_WHOLE(Ovra::Connection::PaymentResultReceiptReply, FIELDS(receipt_id, receipt_state, receipt_error_code))
DESCRIBE_WHOLE(Ovra::Connection::PaymentVerifyReceiptArgs,
         FIELDS(receipt_id, receipt_data, currency, unit_price, data_signature, transaction_id, product_id))
DESCRIBE_WHOLE(Ovra::Connection::PaymentVerifyReceiptReply, FIELDS(receipt_id, receipt_state, receipt_error_code))
DESCRIBE_WHOLE(Ovra::Connection::GetPresentHistoryArgs, FIELDS(cursor, limit))
DESCRIBE_WHOLE(Ovra::Connection::PresentHistoryStatus, FIELDS(present_history_id, present, create_date))
DESCRIBE_WHOLE(Ovra::Connection::GetPresentHistoryReply, FIELDS(present_history, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetPresentListArgs, FIELDS(cursor, limit, is_sort_asc, present_end_date_type, present_filter_type))
DESCRIBE_WHOLE(Ovra::Connection::GetPresentListReply, FIELDS(present_list, cursor))
DESCRIBE_WHOLE(Ovra::Connection::ReceivePresentArgs, FIELDS(id_list))
DESCRIBE_WHOLE(Ovra::Connection::ReceivePresentReply, FIELDS(present_list, mission_list))
DESCRIBE_WHOLE(Ovra::Connection::BuyTicketArgs, FIELDS(mst_sales_ticket_price_id, last_request_token))
DESCRIBE_WHOLE(Ovra::Connection::SalesTicketPriceStatus,
         FIELDS(mst_sales_ticket_price_id, name, comment, sales_type, price, limit, count, begin_date, end_date, item_list,
                is_within_time))
DESCRIBE_WHOLE(Ovra::Connection::BuyTicketReply, FIELDS(sales_ticket_price, item_list))
DESCRIBE_WHOLE(Ovra::Connection::GetSalesTicketPriceListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetSalesTicketPriceListReply, FIELDS(sales_ticket_price_list))
DESCRIBE_WHOLE(Ovra::Connection::GetSelectionTicketListArgs)
DESCRIBE_WHOLE(Ovra::Connection::SelectionTicketStatus, FIELDS(mst_selection_ticket_id, ticket_item, card_list))
DESCRIBE_WHOLE(Ovra::Connection::GetSelectionTicketListReply, FIELDS(selection_ticket_list))
DESCRIBE_WHOLE(Ovra::Connection::UseSelectionTicketArgs, FIELDS(mst_selection_ticket_id, mst_card_id, last_request_token))
DESCRIBE_WHOLE(Ovra::Connection::GetShopItemListArgs, FIELDS(bundle_id))
DESCRIBE_WHOLE(Ovra::Connection::ShopItemStatus,
         FIELDS(mst_shop_item_id, platform, product_id, mst_item_id, amount, reference_price, begin_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::GetShopItemListReply, FIELDS(shop_item_list))
DESCRIBE_WHOLE(Ovra::Connection::ShopPurchaseHistoryStatus,
         FIELDS(id, create_date, platform, mst_shop_item_id, mst_item_id, amount, unit_price, receipt_state))
DESCRIBE_WHOLE(Ovra::Connection::GetShopPurchaseHistoryArgs, FIELDS(cursor, limit))
DESCRIBE_WHOLE(Ovra::Connection::GetShopPurchaseHistoryReply, FIELDS(shop_purchase_history, cursor))
