/*
 * Builds the pages of the game's web site and sends them. SendWebPage handles "link" itself, as it
 * changes the account and redirects to the game, and leaves other paths to WebPage. That tries the
 * pages made in code first, then those of GashaPage and EventPage, and last a file in the folder,
 * where Filled replaces the placeholders with news from the session. The page "connect" passes its
 * query on to "link", which finds the player by it.
 */
#include <set>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "standin/EventPages.h"
#include "standin/EventRules.h"
#include "standin/GashaPages.h"
#include "standin/Server.h"

namespace StandIn {
namespace {

// The ampersand must be replaced first: otherwise the one in a new "&lt;" would be replaced again,
// and the page would show "&lt;" instead of "<".
std::string AsHtml(const std::string& text) {
    return Strings::Replace(Strings::Replace(Strings::Replace(text, "&", "&amp;"), "<", "&lt;"), "\"", "&quot;");
}

// Title and body go in as HTML, unchanged, so a caller must pass plain text such as a player's
// name through AsHtml first.
std::string Page(std::string_view title, std::string_view body) {
    return Format("<!DOCTYPE html><html><head><title>{0}</title></head><body><h1>{0}</h1>{1}</body></html>", title, body);
}

// Shows the date in the local time of the server's machine; a date that can't be parsed gives an
// empty text.
std::string TimeOf(const std::string& date, std::string_view format = "yyyy/MM/dd HH:mm") {
    const auto day = DateTime::Parse(date);
    return day ? day->ToLocal().Text(format) : "";
}

std::string Banner(const std::string& picture) {
    return picture.empty() ? "" : Format("<img src=\"/pictures/{0}\" width=480 height=193 alt=\"\">", picture);
}

std::string EventNews(const Session& session) {
    // An event can still be open here when its play is over, because its pages and coins last
    // longer. The state tells the two apart: anything but Session means that play has ended.
    const EventMaster* master = EventOpen(session);
    if (!master) return "";
    const RankingReleaseState state = StateOf(*master, session.now);
    std::string news = Format("<b>{0}</b> is on until {1}.", master->name, TimeOf(master->event.end_date));
    if (state != RankingReleaseState::Session) {
        news = Format("<b>{0}</b> is over. Thank you for playing!", master->name);
        if (master->coin_gasha.mst_coin_gasha_id) news += Format(" Its coins can be used until {0}.", TimeOf(master->event.page_end_date));
        // Only events with rivals have rankings to speak of.
        if (master->rival_count) news += state == RankingReleaseState::Fix ? " The results are out on its pages." : " Rankings are being finalised.";
    }
    return "<p>" + Banner(master->banner) + "</p><p>" + news + "</p>";
}

std::string GashaNews(const Session& session) {
    std::string news, banners;
    for (const BannerMaster& banner : session.world.banner_list)
        if (!banner.mst_item_id && banner.jump.find("Gasha") != banner.jump.npos &&
            Calendar{session.now}.IsWithin(banner.open_date, banner.close_date))
            banners += Banner(banner.banner_image_link);
    std::set<int> told;  // each gasha is listed once, with its first offer
    for (const GashaMaster& gasha : session.world.gasha_list)
        if (Calendar{session.now}.IsWithin(gasha.begin_date, gasha.end_date) && told.insert(gasha.mst_gasha_kind_id).second)
            news += Format("<p><b>{0}</b>, until {1}<br>{2}</p>", gasha.name, TimeOf(gasha.end_date, "yyyy/MM/dd"), gasha.about);
    return "<p>" + banners + "</p>" + news;
}

// Fills in the parts of a page that come from the server's data.
std::string Filled(const Session& session, std::string page) {
    const int seconds = session.world.start.self.auto_recover_interval;
    // 60 seconds become "minute", 300 become "5 minutes", and 90, which isn't a whole number of
    // minutes, stays "90 seconds".
    page = Strings::Replace(page, "{stamina}",
                            seconds == 60  ? "minute"
                            : seconds % 60 ? Format("{0} seconds", seconds)
                                           : Format("{0} minutes", seconds / 60));
    // The news is only put together for pages that show it. {gashas} is filled in only on a page
    // that has {events}, too.
    if (page.find("{events}") == page.npos) return page;
    return Strings::Replace(Strings::Replace(page, "{events}", EventNews(session)), "{gashas}", GashaNews(session));
}

std::string WebPage(Session& session, const std::string& folder, const std::string& path, const std::string& query) {
    // Moves an account to this device: the player taps the account's link, and the game does the rest. Accounts that she hasn't linked are
    // listed, too: if this device has lost its settings, there is no other way back to them.
    if (path == "transfer") {
        std::string links;
        for (auto& [id, player] : session.accounts.All()) {
            if (player.transfer_secret.empty()) {  // a secret stays until it is used, so pages opened earlier still work
                player.transfer_secret = NewSecret();
                session.accounts.Save(player);
            }
            // The name is the player's own text, so it is escaped. The separators in the link are
            // written as &amp; because they stand in an HTML attribute.
            links += Format("<p><a href=\"lumethquay://transfer?result=1&amp;uid={0}&amp;secret={1}\">{2} ({3})</a></p>", id, player.transfer_secret,
                            player.self.name.empty() ? "New producer" : AsHtml(player.self.name), player.self.search_id);
        }
        return Page("Choose an account", links.empty() ? "<p>There is no account here yet.</p>" : links);
    }
    if (path == "connect")
        return Page("Link your account", Format("<p><img src=\"/pictures/moving.jpg\" width=400 height=161 alt=\"\"></p>"
                                                "<p>If this device is lost or replaced, your idols, cards and jewels come along: tap the new one's "
                                                "title screen, and choose \"Transfer my data\".</p>"
                                                "<p><a href=\"link?{0}\">Link now</a></p>",
                                                AsHtml(query)));
    // An empty text from either function means that the path isn't one of its pages, and the
    // search goes on.
    if (const std::string page = GashaPage(session.world, path); !page.empty()) return page;
    if (const std::string page = EventPage(session.world, path); !page.empty()) return page;
    // The folder is flat: the path "help/stamina" is looked up as "help_stamina.html". A name that
    // can't be joined gives an empty page, and a missing file gives the "Nothing here" page.
    const auto file = Files::JoinUntrusted(folder, Strings::Replace(path, "/", "_") + ".html");
    return file ? Filled(session, Files::Read(*file).value_or(Page("Nothing here", "<p>This page hasn't been written yet.</p>"))) : "";
}

}  // namespace

void SendWebPage(Session& session, const std::string& folder, const std::string& path, const std::string& query, HttpServer::Answer& answer) {
    if (path != "link") return answer.Send(200, WebPage(session, folder, path, query));
    // The account is only linked by this last step: if the player closes the page earlier, nothing changes.
    Player* player = session.accounts.LoggedIn(query);
    if (player) {
        player->self.is_connected_zelqid = true;
        session.accounts.Save(*player);
    }
    // The redirect leads back into the game, with result=1 if the query belonged to a player and
    // result=0 if not.
    answer.headers.Add("Location", Format("lumethquay://connect_zelqid?result={0}", int(player != nullptr)));
    answer.Send(302);
}

}  // namespace StandIn
