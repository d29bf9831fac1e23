/*
 * Chooses a notice about the result of a draw and shows it in a popup that slides in and out.
 * GetGashaNoticeType picks the type by lot from the drawn cards, and ShowPopup puts the matching
 * text into the window. Appear and Disappear move the window and keep isAppear_, which WaitAppear
 * watches.
 */
#include "screens/gasha/GashaNoticePopup.h"

#include "engine/data/Resources.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "screens/gasha/GashaUtility.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "wire/Items.h"

namespace Ovra {

namespace {

constexpr float AppearTime = 0.3f, DisappearTime = 0.15f;
constexpr Vector2 Outside{720, -32}, Inside{0, -32};

}  // namespace

// Returns null if the blueprint or the popup can't be had, so callers must test the result.
Ref<GashaNoticePopup> GashaNoticePopup::ShowPopup(NoticeType iType, int iMonth, HiddenCallback iOnHiddenCallback,
                                                  DestroyCallback iOnDestroyCallback) {
    const auto blueprint = Resources::Get<SceneObject>("Popup/Gasha/GashaNoticePopup");
    const auto shown =
        blueprint ? PopupManager::Instance()->ShowPopup(blueprint.Get(), std::move(iOnHiddenCallback), std::move(iOnDestroyCallback)) : nullptr;
    GashaNoticePopup* popup = shown ? shown->Host()->Get<GashaNoticePopup>() : nullptr;
    if (popup) popup->SetWindow(iType, iMonth);
    return popup;
}

std::string GashaNoticePopup::GetMessageKey(NoticeType iType, int iMonth) {
    switch (iType) {
        case NoticeType::None: return "";
        case NoticeType::Type3: return "gasha_notice_sr";
        case NoticeType::Type4: return "gasha_notice_ssr";
        case NoticeType::Monthly:
            // Month 3 gives gasha_notice_03. A month outside 1 to 12 falls through to the general
            // text, like any type without a case of its own.
            if (iMonth >= 1 && iMonth <= 12) return Format("gasha_notice_{0:D2}", iMonth);
            [[fallthrough]];
        default: return "gasha_notice_r";
    }
}

void GashaNoticePopup::SetWindow(NoticeType iType, int iMonth) {
    const auto window = Vyxo::GetGUI(this, "Window");
    if (!window) return;
    const std::string key = GetMessageKey(iType, iMonth);
    // An empty key, as for None, leaves the message as it is.
    if (const auto message = window.GetGUI("Message"); message && !key.empty()) message.SetText(TextOf(key));
    if (const auto name = window.GetGUI("Name")) name.SetText(TextOf("gasha_photo_name"));
}

// Also ends if the popup dies or its status reaches Active, so a caller can't hang on a popup that
// never finishes appearing.
Routine GashaNoticePopup::WaitAppear() {
    while (!isAppear_ && IsAlive() && Status < Vyxo::Dialog::DialogStatus::Active) co_await EndOfFrame();
}

void GashaNoticePopup::Initialize() {
    PopupBase::Initialize();
    isAppear_ = false;
}

Routine GashaNoticePopup::Appear() {
    co_await EndOfFrame();
    const auto window = Vyxo::GetGUI(this, "Window"), background = Vyxo::GetGUI(this, "Background");
    Vyxo::GetGUI(this).SetAlpha(1);
    window.AnimFade(0, 1, AppearTime);
    window.AnimMove(Outside, Inside, AppearTime);
    background.AnimFade(0, 1, AppearTime);
    SystemSounds::Play("gacha_info_rare");
    co_await window.WaitAnimation();
    // Set only after the window has stopped moving; Disappear clears it before moving the window
    // out.
    isAppear_ = true;
}

Routine GashaNoticePopup::Disappear() {
    isAppear_ = false;
    const auto window = Vyxo::GetGUI(this, "Window");
    window.AnimFadeTo(0, DisappearTime);
    Vyxo::GetGUI(this, "Background").AnimFadeTo(0, DisappearTime);
    co_await window.WaitAnimation();
}

namespace GashaUtility {

// The weights needn't add up to 100. With 20, 40, 40 a draw of 50 passes the first entry, leaving
// 30, and 30 is below 40, so the second wins. An empty table or one of zeros gives None.
GashaNoticeType LotteryGashaNotice(std::span<const GashaNoticeLottery> table) {
    int sum = 0;
    for (const GashaNoticeLottery& entry : table) sum += entry.ratioValue;
    if (sum <= 0) return GashaNoticeType::None;
    int drawn = Random::Int(0, sum);
    for (const GashaNoticeLottery& entry : table) {
        if (drawn < entry.ratioValue) return entry.notice;
        drawn -= entry.ratioValue;
    }
    return GashaNoticeType::None;
}

GashaNoticeType GetGashaNoticeType(const ExecuteResult* result) {
    using enum GashaNoticeType;
    if (!result || result->result != GashaResult::Success || !result->gashaReply) return None;
    auto best = Connection::Rarity::None;
    for (const GashaCardStatus& card : result->gashaReply->card_list) {
        // Costumes count neither as pickup cards nor towards the best rarity.
        if (IsCostumeGashaCard(card)) continue;
        if (result->gashaReply->notify_num != 0 && card.is_pickup) {
            const auto ratio = [](const char* key) { return LocalData::Instance()->GetInt(key, 50); };
            // Each pickup card draws its own lot, and the first win ends the search. With the
            // default of 50 against 50, two pickup cards give Monthly three times out of four.
            const GashaNoticeLottery table[] = {{ratio("param_pickup_notice_ratio"), Monthly}, {ratio("param_pickup_non_notice_ratio"), None}};
            if (LotteryGashaNotice(table) == Monthly) return Monthly;
        }
        best = std::max(best, card.rarity);
    }
    // Type4 is missing here, so it appears only when an SSR card was drawn. The other types don't
    // rule one out, as ofSSR contains them too.
    static constexpr GashaNoticeLottery ofSR[] = {{20, None}, {40, Type2}, {40, Type3}};
    static constexpr GashaNoticeLottery ofSSR[] = {{25, None}, {25, Type2}, {25, Type3}, {25, Type4}};
    // Reached when no pickup lot was won; if the best card is below SR, there is no notice.
    return best == Connection::Rarity::SSR ? LotteryGashaNotice(ofSSR) : best == Connection::Rarity::SR ? LotteryGashaNotice(ofSR) : None;
}

}  // namespace GashaUtility
}  // namespace Ovra

DESCRIBE(Ovra::GashaNoticePopup)
