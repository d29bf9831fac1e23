/*
 * Lets the player draw from a campaign's gasha, paying with one kind of item. The view's parameter
 * names that item, and OnInitialize looks for the gasha that costs it; if there is none, an error
 * popup leads back to the title screen. The draw and the web pages read the gashaStatus_ found
 * there. A draw asks for confirmation, sends the request and hands the result to the lottery view
 * in a shared sequence object.
 */
#include "screens/gasha/CampaignGashaView.h"

#include <algorithm>

#include "assets/BindingAssetBundleUI.h"
#include "catalog/ItemUtility.h"
#include "engine/core/Numbers.h"
#include "engine/toolkit/Text.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionManager.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "screens/gasha/GashaSalesView.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/TouchLock.h"

namespace Ovra::Lumeth {

// Accepts only a std::string that starts with the name: "mst_item_id=42" gives 42. any_cast on a
// pointer returns null for another type instead of throwing, so a missing or different parameter
// gives an empty result.
std::optional<int> CampaignGashaView::ReadItem(const std::any& parameter) {
    constexpr std::string_view Name = "mst_item_id=";
    const auto* text = std::any_cast<std::string>(&parameter);
    return text && text->starts_with(Name) ? Numbers::ParseInt(std::string_view(*text).substr(Name.size())) : std::nullopt;
}

Routine CampaignGashaView::OnInitialize() {
    FitNarrow(*Host()->Find("Body"));
    GashaSalesView::PlayMusic();
    co_await _InitializeGashaStatus();
    if (!gashaStatus_) {
        co_await _Error();
        co_return;
    }
    // The bundle is named after the campaign, so the status must be known first: id 7 loads
    // campaign_gasha_7.
    co_await BindingUI->DownloadAndAttachUI({Format("campaign_gasha_{0}", gashaStatus_->mst_gasha_ticket_item_id)});
    const DateTime end = GashaUtility::GetLocalEndTime(&*gashaStatus_);
    PeriodText->text = TextOfTime("eventview_camp_gsh_msg_00", end);
    const auto* item = ItemUtility::GetStatus(gashaStatus_->draw1_mst_item_id);
    // A player who has none of the item can't start a draw.
    if (!item || item->amount == 0) CastGashaButton->SetEnable(false);
}

// Leaves gashaStatus_ empty if the parameter can't be read or no gasha costs the item;
// OnInitialize takes that as an error. If several gashas match, the first one counts.
Routine CampaignGashaView::_InitializeGashaStatus() {
    const auto item = ReadItem(Given());
    if (!item) co_return;
    const auto reply = co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetGashaList);
    const auto found = std::ranges::find(reply->gasha_list, *item, &Connection::GashaStatus::draw1_mst_item_id);
    if (found != reply->gasha_list.end()) gashaStatus_ = *found;
}

Routine CampaignGashaView::_Error() {
    co_await AnswerTo(KeyPopup::Show("common_popup_error_title", "eventview_camp_gsh_pop_msg_00", MessagePopupButtonType::Close));
    CancelView = true;
    GeneralUtility::JumpTitle();
}

// ---- the draw ----

void CampaignGashaView::OnClickGasha() { StartRoutine(_ExecuteGasha()); }

Routine CampaignGashaView::_ExecuteGasha() {
    const TouchLock lock;
    const Connection::GashaStatus gasha = *gashaStatus_;
    const int campaign = gasha.mst_gasha_ticket_item_id;
    MessagePopupParam param;
    param.ButtonType = MessagePopupButtonType::Custom;
    param.CustomButtonList = {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_cancel"),
                              KeyPopup::Red(PopupAnswer::Ok, "eventview_camp_gsh_pop_btn_00")};
    // The texts are chosen by campaign id, so each campaign needs its own title and message: id 7
    // uses eventview_camp_gsh_pop_title_7.
    param.Title = TextOf(Format("eventview_camp_gsh_pop_title_{0}", campaign));
    param.Message = TextOf(Format("eventview_camp_gsh_pop_msg_{0}", campaign), ItemUtility::GetName(gasha.draw1_mst_item_id));
    // Any answer but Ok ends the routine before the draw is requested, so no item is spent.
    if (co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(std::move(param))) != PopupAnswer::Ok) co_return;

    const Connection::CastGashaArgs args{.currency_type = Connection::CurrencyType::ItemTicket,
                                         .times = 1,
                                         .mst_gasha_id = gasha.mst_gasha_id,
                                         .mst_gasha_ticket_item_id = campaign,
                                         .ticket_item_id = gasha.draw1_mst_item_id};
    // The sequence is held by shared_ptr because the lottery view gets it as its parameter, and
    // this routine ends after the jump.
    const auto sequence = std::make_shared<GashaUtility::SequenceArgs>();
    sequence->argument =
        std::make_shared<GashaUtility::ExecuteArgument>(GashaUtility::ExecuteArgument{.gashaType = GashaUtility::GashaType::Campaign});
    sequence->result = std::make_shared<GashaUtility::ExecuteResult>();
    const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& server) { return server.CastGasha(args); });
    // Without a reply there is no result to show, so the player stays on this screen.
    if (!reply) co_return;
    GashaUtility::Accept(*sequence, *reply);
    JumpView(GashaUtility::GetGashaLotteryViewType(), sequence);
}

// ---- web pages ----

void CampaignGashaView::OnClickCardDetail() {
    WebViewContent::ShowPopup("eventview_camp_gsh_pop_title_0", WebviewUrl::GetCampaignGashaCardDatail(gashaStatus_->mst_gasha_ticket_item_id));
}

void CampaignGashaView::OnClickGashDetail() {
    const int campaign = gashaStatus_->mst_gasha_ticket_item_id;
    WebViewContent::ShowPopup("eventview_camp_gsh_pop_title_1",
                              {{"eventview_camp_gsh_pop_title_3", WebviewUrl::GetCampaignGashaGashaNotes(campaign)},
                               {"eventview_camp_gsh_pop_title_2", WebviewUrl::GetCampaignGashaGashaDatail(campaign)}},
                              1);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CampaignGashaView, FIELDS(BindingUI, CastGashaButton, PeriodText),
         HANDLERS(OnClickGasha, OnClickCardDetail, OnClickGashDetail))
