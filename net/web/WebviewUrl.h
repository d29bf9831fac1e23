// Addresses of the web pages that the game opens. Nearly all begin with the same address, which the server can change at every login.
#pragma once
#include <string>

namespace Ovra::WebviewUrl {

void SetWebviewUrl(std::string url);  // ends in "/"
void SetTermsUrl(std::string url);
void SetPolicyUrl(std::string url);
std::string GetTermsUrl();
inline std::string GetPolicy() { return GetTermsUrl(); }  // the terms, not the privacy policy
std::string GetPolicyUrl();                               // the privacy policy

// ---- support and linked accounts, which can be on other sites ----
std::string GetInquiry();
std::string GetFaq();
std::string GetKorvaneId();  // where linked accounts are managed

// ---- news ----
std::string GetInfoUrl();
std::string GetUpdateInfo();
std::string GetEventInfo();
std::string GetBugInfo();

std::string GetTransfer(int iPage);
std::string GetHelp();
std::string GetEventHelp(int mstEventId);
std::string GetCopyright();
std::string GetPsa();
std::string GetSctl();

// ---- gashas and events ----
std::string GetGashaUrl(int mstGashaId);
std::string GetGashaDetail(int mstGashaId);
std::string GetGashaNotice(int mstGashaId);
std::string GetGashaIdolLimited(int mstGashaId, bool isAwaking);
std::string GetGashaIdolNew(int mstGashaId, bool isAwaking);
std::string GetGashaIdolRatio(int mstGashaId);
std::string GetTicketGashaIdolRatio(int mstGashaId, int mstGashaTicketID);
std::string GetCoinGashaGashaNotes();
std::string GetCampaignGashaCardDatail(int iGashaTicketItemID);
std::string GetCampaignGashaGashaDatail(int iGashaTicketItemID);
std::string GetCampaignGashaGashaNotes(int iGashaTicketItemID);
std::string GetEventCardDatail(int mst_event_id);
std::string GetSelectionTicketDetail(int mstSelectionTicketID);
std::string GetSelectionTicketNotes(int mstSelectionTicketID);
std::string GetSelectionTicketCard(int mstSelectionTicketID);

}  // namespace Ovra::WebviewUrl
