/*
 * Puts together page addresses from a base and a path. The base is what the server sent, else a
 * setting, else a folder on the game server's site. Nothing is cached: each getter builds its
 * address anew, so a value from a setter counts from the next call on, while strings handed out
 * earlier keep the old address.
 */
#include "net/web/WebviewUrl.h"

#include "engine/core/Format.h"
#include "engine/data/Settings.h"
#include "net/API.h"

namespace Ovra::WebviewUrl {
namespace {

// Empty means that nothing was sent, so setting an empty string brings the fallback back.
std::string webviewUrl, termsUrl, policyUrl;  // as sent by the server

// The address in the setting, or else the page's place on the game server's site.
std::string Page(std::string_view setting, std::string_view path) {
    // "web/" is joined on directly, so the root address has to end in a slash. With path "terms"
    // the fallback is the root followed by "web/terms".
    return Settings::Text(setting, Connection::API::GetRootURL() + "web/" + std::string(path));
}

// The empty path leaves an address that ends in "web/". The getters below add their path without a
// slash, so an address in the setting WebPages must end in one too.
std::string Base() { return webviewUrl.empty() ? Page("WebPages", "") : webviewUrl; }

}  // namespace

void SetWebviewUrl(std::string url) { webviewUrl = std::move(url); }
void SetTermsUrl(std::string url) { termsUrl = std::move(url); }
void SetPolicyUrl(std::string url) { policyUrl = std::move(url); }
// The terms and the policy don't use Base(), so a new webviewUrl doesn't move them.
std::string GetTermsUrl() { return termsUrl.empty() ? Page("TermsPage", "terms") : termsUrl; }
std::string GetPolicyUrl() { return policyUrl.empty() ? Page("PolicyPage", "policy") : policyUrl; }

// Here the added path brings its own slash, so unlike WebPages the setting SupportSite must not
// end in one.
std::string GetInquiry() { return Page("SupportSite", "support") + "/contact/inquiry"; }
std::string GetFaq() { return Page("SupportSite", "support") + "/faq"; }
std::string GetKorvaneId() { return Page("AccountServicePage", "account"); }

// What follows the "#" is a fragment, which a browser keeps to itself. The update, event and bug
// addresses therefore request the same document and differ only in what its script reads.
std::string GetInfoUrl() { return Base() + "info/google#/"; }
std::string GetUpdateInfo() { return GetInfoUrl() + "update"; }
std::string GetEventInfo() { return GetInfoUrl() + "event"; }
std::string GetBugInfo() { return GetInfoUrl() + "bug"; }

std::string GetTransfer(int iPage) { return Format("{0}transfer_confirm/{1}", Base(), iPage); }
std::string GetHelp() { return Base() + "help"; }
std::string GetEventHelp(int mstEventId) { return Format("{0}help/{1}", Base(), mstEventId); }
std::string GetCopyright() { return Base() + "copyright"; }
std::string GetPsa() { return Base() + "settlement/google"; }
std::string GetSctl() { return Base() + "asct/google"; }

// Ends in a slash, as the getters that build on it add only the last part: GetGashaDetail(7) gives
// the base and "gasha/7/detail".
std::string GetGashaUrl(int mstGashaId) { return Format("{0}gasha/{1}/", Base(), mstGashaId); }
std::string GetGashaDetail(int mstGashaId) { return GetGashaUrl(mstGashaId) + "detail"; }
std::string GetGashaNotice(int mstGashaId) { return GetGashaUrl(mstGashaId) + "notes"; }
std::string GetGashaIdolLimited(int mstGashaId, bool isAwaking) {
    // The flag is only in the fragment, so the server gets the same request for both values.
    return GetGashaUrl(mstGashaId) + (isAwaking ? "limited_idol#1" : "limited_idol#0");
}
std::string GetGashaIdolNew(int mstGashaId, bool isAwaking) { return GetGashaUrl(mstGashaId) + (isAwaking ? "new_idol#1" : "new_idol#0"); }
std::string GetGashaIdolRatio(int mstGashaId) { return GetGashaUrl(mstGashaId) + "rate"; }
std::string GetTicketGashaIdolRatio(int mstGashaId, int mstGashaTicketID) {
    // Base() is already inside GetGashaUrl and must not be added again. Gasha 7 with ticket 3
    // gives "gasha/7/gasha_ticket/3/rate" after the base.
    return Format("{0}gasha_ticket/{1}/rate", GetGashaUrl(mstGashaId), mstGashaTicketID);
}
std::string GetCoinGashaGashaNotes() { return Base() + "coin_gasha/notes"; }
std::string GetCampaignGashaCardDatail(int iGashaTicketItemID) { return Format("{0}ticket_gasha/{1}/new_idol", Base(), iGashaTicketItemID); }
std::string GetCampaignGashaGashaDatail(int iGashaTicketItemID) { return Format("{0}gasha/{1}/detail", Base(), iGashaTicketItemID); }
std::string GetCampaignGashaGashaNotes(int iGashaTicketItemID) { return Format("{0}gasha/{1}/notes", Base(), iGashaTicketItemID); }
std::string GetEventCardDatail(int mst_event_id) { return Format("{0}event/{1}/limited_idol", Base(), mst_event_id); }
// The three pages of a selection ticket differ only in their last part: ticket 4 has
// "selection_ticket/4/detail", "selection_ticket/4/notes" and "selection_ticket/4/card".
std::string GetSelectionTicketDetail(int mstSelectionTicketID) { return Format("{0}selection_ticket/{1}/detail", Base(), mstSelectionTicketID); }
std::string GetSelectionTicketNotes(int mstSelectionTicketID) { return Format("{0}selection_ticket/{1}/notes", Base(), mstSelectionTicketID); }
std::string GetSelectionTicketCard(int mstSelectionTicketID) { return Format("{0}selection_ticket/{1}/card", Base(), mstSelectionTicketID); }

}  // namespace Ovra::WebviewUrl
