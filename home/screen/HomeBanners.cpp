// The home's banners: a rotating group, and one fixed banner.
#include <algorithm>

#include "catalog/JobUtility.h"
#include "engine/core/FrameTime.h"
#include "engine/link/WebRequest.h"
#include "frame/data/TimeUtility.h"
#include "home/screen/BannerJump.h"
#include "home/screen/LumethUI.h"
#include "home/screen/ScrollBannar.h"
#include "net/ConnectionManager.h"
#include "net/web/WebViewContent.h"
#include "shell/views/ViewManager.h"
#include "wire/Account.h"

namespace Ovra::Lumeth::Home {

namespace {

// The same pause separates attempts to fetch the banner list and rounds of picture downloads.
constexpr float BannerPause = 20;     // seconds of pause after each attempt to download
constexpr int PanelMissionsDone = 3;  // a value of current_panel_mission_sheet_state

// False while the player's own data isn't in the cache yet, so a banner for these missions is then
// left out.
bool HasPanelMissions() {
    const auto self = Connection::Connection::Instance()->GetSelfFromCache();
    return self && self->mission_summary.current_panel_mission_sheet_state != PanelMissionsDone;
}

// JobSelect has its own check, PanelMisson needs unfinished sheets, and every other view counts as
// open.
bool IsOpen(ViewType view) {
    if (view == ViewType::JobSelect) return JobUtility::IsOpen();
    return view != ViewType::PanelMisson || HasPanelMissions();
}

// Replaces whatever the place held before, so it can be called again when more pictures have
// arrived.
void ShowBanners(std::vector<ScrollBannar::BannarInfo> banners, SceneObject* place, bool fix) {
    for (const auto& before : place->Children()) Destroy(before);
    SceneObject* widget = ScrollBannar::Create(std::move(banners), fix);
    widget->SetParent(place);
    widget->place.SetLocalPosition({});
    widget->place.SetLocalScale({1, 1, 1});
    // Outside HUD mode the controls are hidden, so a banner that arrives late must not appear on
    // its own. InitBannerSub waits for the manager to exist before it calls this.
    if (LumethManager::Instance()->GetCurrentMode() != LumethManager::Mode::HUD) place->SetActive(false);
}

}  // namespace

// Shows the banners, and the rotating ones again after each change of their list: some are listed only while the player has a certain item.
Routine LumethUI::InitBanner() {
    const auto connection = Connection::Connection::Instance();
    // The pause runs only after a round that left the cache without a list; a successful one
    // breaks out at once.
    for (;; co_await Seconds(BannerPause)) {
        co_await ConnectionManager::Instance()->TryRefresh(Connection::Connection::MakeCacheFlag::BannerList, "Banner");
        if (connection->GetBannerListFromCache()) break;
    }
    // A copy, because haveChanged later compares it with whatever the cache holds by then.
    Connection::GetBannerListReply banners = *connection->GetBannerListFromCache();
    if (!banners.fixed_banner.banner_id.empty()) {
        bannerPivotTrans2_ = Host()->Find("BannerPivot2");
        // Started without waiting, so slow pictures here don't delay the rotating group. It runs
        // once; later list changes affect only the rotating group.
        StartRoutine(InitBannerSub({banners.fixed_banner}, bannerPivotTrans2_, true));
    }
    bannerPivotTrans_ = Host()->Find("BannerPivot");
    // Compares only the ids and their order: a banner that keeps its id but gets a new picture or
    // link doesn't count as a change. An empty cache doesn't either, which keeps the dereference
    // in the loop below valid.
    const auto haveChanged = [&] {
        const auto now = connection->GetBannerListFromCache();
        constexpr auto id = &Connection::BannerStatus::banner_id;
        return now && !std::ranges::equal(now->banner_list, banners.banner_list, {}, id, id);
    };
    for (;; banners = *connection->GetBannerListFromCache()) {
        RoutineHandle showing = StartRoutine(InitBannerSub(banners.banner_list, bannerPivotTrans_, false));
        co_await Until(haveChanged);
        // Stops the old run first, or its late downloads could replace the new list's banners.
        showing.Stop();
    }
}

Routine LumethUI::InitBannerSub(std::vector<Connection::BannerStatus> banner_list, Ref<SceneObject> target_transform, bool fix) {
    // Seconds to wait for all pictures before showing those that have arrived.
    constexpr float Patience = 10;
    struct Asked {
        ScrollBannar::BannarInfo banner;
        std::string address;
        WebRequest picture;
        float progress = 0;  // the download's progress when it was last checked
    };
    // The time is taken once, so a banner's period is checked when the run starts and not again
    // during it.
    const DateTime now = TimeUtility::GetNowTime();
    std::vector<Asked> asked;
    for (const Connection::BannerStatus& status : banner_list) {
        if (!TimeUtility::BetweenA2B(now, status.open_date, status.close_date) || status.banner_image_link.empty()) continue;
        ScrollBannar::BannarInfo banner{.name = status.banner_id};
        if (const std::string& page = status.announce_web_view_link; !page.empty()) {
            // The link is captured by value, since the click comes long after this loop's status
            // is gone.
            banner.onClickCallBcak = [page](int) { WebViewContent::ShowPopup("title_menu_popup_10", page); };
        } else {
            const auto to = BannerJump::Read(status.jump);
            // A banner whose jump can't be read or leads to a closed view is dropped, while a dead
            // one is still shown, just without a click action.
            if (!to || !IsOpen(to->view)) continue;
            if (!to->isDead) banner.onClickCallBcak = [to = *to](int) { ViewManager::Instance()->JumpView(to.view, to.parameter); };
        }
        asked.push_back({std::move(banner), status.banner_image_link, WebRequest::Get(status.banner_image_link)});
    }
    const auto isDone = [](const Asked& one) { return one.picture.IsDone(); };
    // Each round waits up to 10 seconds, then shows what is there. With three banners and two
    // pictures loaded, two are shown; if the third arrives in the next round, 3 > 2 rebuilds the
    // widget and the routine ends.
    for (size_t shown = 0;; co_await Seconds(BannerPause)) {
        for (float waited = 0; waited < Patience && !std::ranges::all_of(asked, isDone); waited += FrameTime::UnscaledDelta()) co_await NextFrame();
        bool isWhole = true;
        std::vector<ScrollBannar::BannarInfo> there;
        for (auto& [banner, address, picture, progress] : asked) {
            const float before = std::exchange(progress, picture.Progress());
            // Asks again after an error, or when an unfinished download hasn't moved since the
            // last check: 0.4 and again 0.4 restarts it, 0.4 and then 0.6 lets it go on.
            if (picture.IsDone() ? !picture.Error().empty() : progress == before) picture = WebRequest::Get(address);
            isWhole &= picture.IsDone();
            if (!banner.texture && picture.IsDone() && picture.Status() == 200) {
                const auto bytes = std::make_shared<std::string>(picture.Data());  // kept until the picture is decoded
                banner.texture = Texture::DecodeLater("Banner", {reinterpret_cast<const uint8_t*>(bytes->data()), bytes->size()}, bytes,
                                                      TextureWrap::Clamp, false);
            }
            if (banner.texture) there.push_back(banner);
        }
        while (!LumethManager::Instance()) co_await EndOfFrame();
        // Rebuilds only when the number has grown, so a round without new pictures leaves the
        // widget alone.
        if (there.size() > std::exchange(shown, there.size())) ShowBanners(std::move(there), target_transform, fix);
        if (isWhole) co_return;
    }
}

}  // namespace Ovra::Lumeth::Home
