// The shop and its purchases. Each purchase has a number, which the store's receipt repeats. A purchase is credited once, to
// the player who began it, even if the receipt is sent again or by another player.
#include <algorithm>
#include <utility>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/data/JsonValue.h"
#include "engine/link/Codecs.h"
#include "standin/Goods.h"

namespace StandIn {
namespace {

using namespace Method;

constexpr int AgeOfConsent = 20;
constexpr int MonthlyLimit = 20'000;  // yen that players below AgeOfConsent may spend in a month

const ShopItemStatus* ProductOf(const World& world, const std::string& product_id) {
    const auto item = std::ranges::find(world.shop_item_list, product_id, &ShopItemStatus::product_id);
    return item == world.shop_item_list.end() ? nullptr : &*item;
}

double PaidThisMonth(const Player& player, DateTime now) {
    double sum = 0;
    for (const Receipt& receipt : player.receipt_list) {
        const DateTime date = DateTime::Parse(receipt.create_date).value_or(now);
        if (receipt.is_credited && date.Year() == now.Year() && date.Month() == now.Month()) sum += receipt.price;
    }
    return sum;
}

PaymentPrepareReceiptReply PrepareReceipt(Session& session, const PaymentPrepareReceiptArgs& args) {
    Player& player = session.You();
    const ShopItemStatus* item = ProductOf(session.world, args.product_id);
    const auto birthday = DateTime::Parse(args.birthday, "yyyyMMdd");
    if (!item) throw CallError{Error::Shop};
    if (!birthday) throw CallError{Error::PaymentBirthdayLayout};
    const bool isYoung = session.now < birthday->AddMonths(AgeOfConsent * 12);
    const int limit = session.world.monthly_limit ? session.world.monthly_limit : isYoung ? MonthlyLimit : 0;
    if (limit && PaidThisMonth(player, session.now) + item->reference_price > limit) throw CallError{Error::PaymentOverMonthlyPayment};
    if (!HasRoom(session.world, player, item->mst_item_id, item->amount)) throw CallError{Error::PaymentOverItemLimit};
    player.receipt_list.push_back(
        {Format("{0}-receipt-{1}", player.self.user_id, ++player.last_id), args.product_id, Time(session.now), item->reference_price, item->amount});
    return {player.receipt_list.back().receipt_id};
}

// The reason why a receipt is refused, or None.
ReceiptErrorCode Check(const PaymentVerifyReceiptArgs& args, const Receipt& receipt) {
    if (args.data_signature != Codecs::ToBase64(Codecs::Md5(args.receipt_data))) return ReceiptErrorCode::SignatureFail;
    try {
        const JsonValue data = JsonValue::Parse(args.receipt_data);
        if (data["developerPayload"].Text() != receipt.receipt_id) return ReceiptErrorCode::DeveloperPayloadMissMatch;
        if (data["productId"].Text() != receipt.product_id) return ReceiptErrorCode::ProductIDMissMatch;
    } catch (const JsonError&) {
        return ReceiptErrorCode::JSONError;
    }
    return ReceiptErrorCode::None;
}

// The store belongs to the device, so a receipt may belong to any player on it. Both pointers are null if the receipt_id is unknown.
std::pair<Player*, Receipt*> PurchaseOf(Session& session, const std::string& receipt_id) {
    const auto in = [&](Player& player) {
        const auto receipt = std::ranges::find(player.receipt_list, receipt_id, &Receipt::receipt_id);
        return receipt == player.receipt_list.end() ? nullptr : &*receipt;
    };
    if (Receipt* own = in(session.You())) return {&session.You(), own};
    for (auto& [id, player] : session.accounts.All())
        if (Receipt* receipt = in(player)) return {&player, receipt};
    return {};
}

// The number of jewels comes from the receipt, since the shop may no longer offer the product.
int JewelsOf(const Receipt& receipt) {
    constexpr std::string_view pack = "jewel_";  // the number of jewels follows
    return receipt.amount ? receipt.amount : int(Numbers::ParseInt(std::string_view(receipt.product_id).substr(pack.size())).value_or(0));
}

PaymentVerifyReceiptReply VerifyReceipt(Session& session, const PaymentVerifyReceiptArgs& args) {
    const auto [buyer, receipt] = PurchaseOf(session, args.receipt_id);
    if (!receipt) return {args.receipt_id, ReceiptState::Error, ReceiptErrorCode::ReceiptNotFound};  // the purchase stays open in the store
    if (const ReceiptErrorCode error = Check(args, *receipt); error != ReceiptErrorCode::None) return {args.receipt_id, ReceiptState::Failed, error};
    if (!std::exchange(receipt->is_credited, true)) {
        buyer->jewel.paid_jewel_amount += JewelsOf(*receipt);
        session.accounts.Save(*buyer);
    }
    return {args.receipt_id, ReceiptState::Succeeded, ReceiptErrorCode::None};
}

}  // namespace

void AddPaymentCalls(Calls& calls) {
    calls.On(ShopService::GetShopItemList, [](Session& session, const GetShopItemListArgs&) {
        GetShopItemListReply reply{session.world.shop_item_list};
        std::erase_if(reply.shop_item_list, [&](const ShopItemStatus& item) { return !IsOffered(session, item); });
        return reply;
    });
    calls.On(PaymentService::PrepareReceipt, PrepareReceipt);
    calls.On(PaymentService::VerifyReceipt, VerifyReceipt);
}

}  // namespace StandIn
