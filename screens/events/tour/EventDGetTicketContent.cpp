/*
 * Fills a popup about event tickets in one of two ways, chosen by which pointer ShowPopup
 * receives. Both go through Fill, which builds the row of step panels, and differ in the texts:
 * the present state has one value for steps and one for tickets, while a result has each of them
 * before and after. The texts are written at once, so the passed objects are needed only during
 * the call.
 */
#include "screens/events/tour/EventDGetTicketContent.h"

#include "assets/SpriteAssetManager.h"
#include "catalog/EventCommon.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

using Lumeth::EventCommon::TicketIconType;

// Only shown as the limit beside the count; nothing here cuts a higher count down to it.
static constexpr int MostTickets = 99;

template <class... Values>
static std::string TicketText(std::string_view name, const Values&... values) {
    return TextOf(Format("eventview_event_d_get_eventticket_{0}", name), values...);
}

Ref<CommonPopupWindow> EventDGetTicketContent::ShowPopup(const Connection::ResultEventTour* result, const Connection::EventTourStatus* tour,
                                                         HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<EventDGetTicketContent>("Event/EventD/EventDGetTicketContent",
                                                                                       std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // With both pointers or neither set, no Show runs and the popup opens unfilled.
    if (result && !tour) content->Show(*result);
    if (tour && !result) content->Show(*tour);
    return content->Window;
}

void EventDGetTicketContent::Show(const Connection::EventTourStatus& tour) {
    for (const auto& group : {progressTop, countTop}) group->SetActive(true);
    for (const auto& group : {progressResult, countResult}) group->SetActive(false);
    Fill(tour.mst_event_id, tour.playable_count_required_step, tour.playable_count_step);
    curentProgressTetx->text = TicketText("progress_value", tour.playable_count_step, tour.playable_count_required_step);
    curentCountTetx->text = TicketText("top_value", tour.playable_count, MostTickets);
}

// Unlike the other Show, this one switches no groups, so it relies on the ...Result ones being
// active from the start.
void EventDGetTicketContent::Show(const Connection::ResultEventTour& result) {
    const int required = result.playable_count_required_step;
    Fill(result.mst_event_id, required, result.playable_count_step);
    SystemSounds::Play("get_item");
    // Any difference counts, also a fall: from 4 to 1 of 5, the new value gets the diff text too.
    // The panels don't follow these two fields but playable_count_step.
    const bool isStep = result.before_playable_count_step != result.after_playable_count_step;
    beforeProgressTetx->text = TicketText("progress_value", result.before_playable_count_step, required);
    afterProgressText->text = TicketText(isStep ? "progress_diff_value" : "progress_value", result.after_playable_count_step, required);
    const auto count = [](int tickets) { return TextOf("common_unit_003", tickets); };
    beforeCountTetx->text = count(result.before_playable_count);
    const bool isTicket = result.before_playable_count != result.after_playable_count;
    afterCountText->text = isTicket ? TicketText("diff_value", result.after_playable_count) : count(result.after_playable_count);
}

void EventDGetTicketContent::Fill(int event, int required, int reached) {
    Lumeth::EventCommon::AttachTicketIconSprite(event, TicketIconType::LargeIcon, ticketIcon.Get());
    // For 5 steps with 2 reached, this makes panels numbered 1 to 5 and marks the first two. Zero
    // steps make none. Panels from an earlier call aren't removed, so Fill suits one call per
    // popup.
    for (int i = 0; i < required; ++i) {
        const Vyxo::VyxoGUI panel = Clone(baseObject.Get(), progressIconsParent.Get());
        panel.SetActive(true);
        panel.GetGUI("Header").SetText(TicketText("acquired_panel_title", i + 1));
        const auto mark = panel.GetGUI("Acquired");
        mark.SetActive(i < reached);
        if (i < reached)
            SpriteAssetManager::Instance()->AttachSprite(Lumeth::EventCommon::bundleName_event_common, "acquired_mark", mark.Image.Get());
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::EventDGetTicketContent,
         FIELDS(progressIconsParent, baseObject, ticketIcon, progressResult, progressTop, countResult, countTop, curentProgressTetx, curentCountTetx,
                beforeProgressTetx, afterProgressText, beforeCountTetx, afterCountText))
