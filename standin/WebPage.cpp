#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "standin/EventPages.h"
#include "standin/GashaPages.h"
#include "standin/Server.h"

namespace StandIn {
namespace {

std::string AsHtml(const std::string& text) { return Strings::Replace(Strings::Replace(text, "&", "&amp;"), "<", "&lt;"); }

std::string Page(std::string_view title, std::string_view body) {
    return Format("<!DOCTYPE html><html><head><title>{0}</title></head><body><h1>{0}</h1>{1}</body></html>", title, body);
}

}  // namespace

std::string WebPage(Session& session, const std::string& folder, const std::string& path, const std::string& query) {
    // The way of an account to this device: the player picks it, and the game takes the address.
    if (path == "transfer") {
        std::string links;
        for (const auto& [id, player] : session.accounts.All())
            links += Format("<p><a href=\"lumethquay://transfer?result=1&amp;uid={0}&amp;secret={1}\">{2} ({3})</a></p>", id, player.secret,
                            player.self.name.empty() ? "New producer" : AsHtml(player.self.name), player.self.search_id);
        return Page("Choose an account", links.empty() ? "<p>There is no account yet.</p>" : links);
    }
    if (path == "connect") {
        if (Player* player = session.accounts.Find(query)) {
            player->self.is_connected_zelqid = true;
            session.accounts.Save(*player);
        }
        return Page("Link your account", "<p><a href=\"lumethquay://connect_zelqid?result=1\">Link it</a></p>");
    }
    if (const std::string page = GashaPage(session.world, path); !page.empty()) return page;
    if (const std::string page = EventPage(session.world, path); !page.empty()) return page;
    const auto file = Files::JoinOutside(folder, Strings::Replace(path, "/", "_") + ".html");
    return file ? Files::Read(*file).value_or(Page("Nothing here", "<p>This page hasn't been written yet.</p>")) : "";
}

}  // namespace StandIn
