// Answers the calls for campaigns, banners, and what the navigator at home says.
#include "engine/core/Format.h"
#include "standin/EventRules.h"

namespace StandIn {

using namespace Method;

void AddNoticeCalls(Calls& calls) {
    calls.On(CampaignService::GetCampaignList, [](Session& session, const GetCampaignListArgs&) {
        // EventCampaign: the campaign's id, which determines its text; LiveButton: the footer button that shows the text
        constexpr int EventCampaign = 2, LiveButton = 40;
        GetCampaignListReply reply{session.world.campaign_list};
        if (const EventMaster* event = EventNow(session))
            reply.campaign_list.push_back({.mst_campain_id = EventCampaign,
                                           .footer_button = {LiveButton},
                                           .start_date = event->event.begin_date,
                                           .end_date = event->event.end_date});
        return reply;
    });
    calls.On(BannerService::GetBannerList, [](Session& session, const GetBannerListArgs&) {
        GetBannerListReply reply{{}, session.world.fixed_banner};
        const std::vector<ItemStatus> items = ListItems(session);
        for (const BannerMaster& banner : session.world.banner_list)
            if (banner.mst_item_id == 0 ||
                std::ranges::any_of(items, [&](const ItemStatus& item) { return item.mst_item_id == banner.mst_item_id && item.amount > 0; }))
                reply.banner_list.push_back(banner);
        const auto complete = [&](BannerStatus& banner) {
            if (!banner.banner_image_link.empty()) banner.banner_image_link = session.root + "pictures/" + banner.banner_image_link;
        };
        if (const EventMaster* event = EventOpen(session)) {  // its banner comes first, also while its results are shown
            static constexpr const char* screens[] = {"", "EventA", "EventB", "EventC", "EventD"};
            const BannerStatus banner{
                .banner_id = Format("event-{0}", event->event.mst_event_id),
                .jump = screens[int(event->event.event_type)],
                .open_date = event->event.page_begin_date,
                .close_date = event->event.page_end_date,
                .banner_image_link = event->banner,
            };
            reply.banner_list.insert(reply.banner_list.begin(), banner);
        }
        for (BannerStatus& banner : reply.banner_list) complete(banner);
        complete(reply.fixed_banner);
        return reply;
    });
    calls.On(NaviService::GetNaviList, [](Session& session, const GetNaviListArgs&) { return GetNaviListReply{session.world.navi_list}; });
}

}  // namespace StandIn
