// Campaigns as the footer's buttons show them.
#pragma once
#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "ui/core/Extensions.h"
#include "wire/Missions.h"

namespace Ovra {

// Finds the campaign text for a footer button and shows it there. The constructor takes the cached
// list and the current time once, so Of judges each campaign by the same moment. A caller passes
// the result of Of to TextOf, and that text to Show.
class FooterCampaigns {
public:
    FooterCampaigns() : reply_(Connection::Connection::Instance()->GetCampaignListFromCache()), now_(TimeUtility::GetNowTime()) {}

    // The first campaign of this button that isn't over; null if there is none, or if it hasn't begun.
    const Connection::CampaignStatus* Of(int button) const {
        if (!reply_) return nullptr;
        // Only the first entry of footer_button counts. The first match that isn't over ends the
        // search: if it begins tomorrow, a later one that already runs isn't returned.
        for (const auto& campaign : reply_->campaign_list)
            if (!campaign.footer_button.empty() && campaign.footer_button[0] == button && !IsOver(campaign))
                return Begin(campaign) <= now_ ? &campaign : nullptr;
        return nullptr;
    }
    static DateTime Begin(const Connection::CampaignStatus& campaign) { return TimeUtility::GetDateTime(campaign.start_date); }
    static std::string TextOf(const Connection::CampaignStatus& campaign) {
        return Ovra::TextOf(Format("ld_campaign_text_{0}", campaign.mst_campain_id));
    }
    static void Show(SceneObject* button, std::string_view text) {
        const auto label = Vyxo::GetGUI(button, "Campaign");
        label.SetActive(!text.empty());
        if (!text.empty()) label.GetGUI("Text").SetText(text);
    }

private:
    // A campaign that ends exactly at now_ isn't over yet.
    bool IsOver(const Connection::CampaignStatus& campaign) const { return TimeUtility::GetEndTime(campaign.end_date) < now_; }

    std::shared_ptr<Connection::GetCampaignListReply> reply_;
    DateTime now_;
};

}  // namespace Ovra
