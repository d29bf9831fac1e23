// Lists that the login brings besides the player's own: campaigns, banners, missions.
#include "standin/Calls.h"

namespace StandIn {

using namespace Method;

void AddNoticeCalls(Calls& calls) {
    calls.On(CampaignService::GetCampaignList, +[](Session& session, const GetCampaignListArgs&) {
        return GetCampaignListReply{session.world.campaign_list};
    });
    calls.On(BannerService::GetBannerList, +[](Session& session, const GetBannerListArgs&) {
        GetBannerListReply reply{session.world.banner_list, session.world.fixed_banner};
        const auto complete = [&](BannerStatus& banner) {
            if (!banner.banner_image_link.empty()) banner.banner_image_link = session.root + "pictures/" + banner.banner_image_link;
        };
        for (BannerStatus& banner : reply.banner_list) complete(banner);
        complete(reply.fixed_banner);
        return reply;
    });
    calls.On(NaviService::GetNaviList, +[](Session& session, const GetNaviListArgs&) { return GetNaviListReply{session.world.navi_list}; });
}

}  // namespace StandIn
