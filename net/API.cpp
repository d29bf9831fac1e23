/*
 * Keeps the server's root URL, and turns a finished request into either a filled response or an
 * error code. ReadResult goes through the stages in order: HTTP status, decryption, headers, JSON;
 * the first that fails sets the code and ends the reading. The headers also feed the server's
 * clock and the change flags of the Connection singleton.
 */
#include "net/API.h"

#include <charconv>
#include <stdexcept>

#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"
#include "engine/data/Preferences.h"
#include "engine/data/Settings.h"
#include "engine/link/HttpRequest.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "wire/Account.h"
#include "wire/BodyCipher.h"

namespace Ovra::Connection::API {
namespace {

// The setting is read on first use; after that the static keeps the URL until SetGameServerUrl
// replaces it.
std::string& RootUrl() {
    static std::string rootUrl = Settings::Text("ServerRoot");
    return rootUrl;
}

// Gives 0 for text that doesn't begin with a number or is out of range, since from_chars then
// leaves the variable as it was. Characters after the number are ignored.
int Number(const std::string& text) {
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

DateTime ReadDate(const std::string& text) {
    const auto date = DateTime::Parse(text);
    if (!date) throw std::runtime_error("not a date: " + text);
    return date->ToUtc();
}

void ReadDates(const HttpRequest& request) {
    const auto connection = Connection::Instance();
    const HttpHeaders& headers = request.Response()->headers;

    // The standard date header can stand in for the clock, but only x-server-date can announce a
    // new day.
    const std::string* gameTime = headers.Find("x-server-date");
    std::optional<DateTime> now;
    if (const std::string* date = gameTime ? gameTime : headers.Find("date")) {
        now = ReadDate(*date);
        TimeUtility::SetLastServerTime(*now);
        if (gameTime && connection->GetNextLoginDate() < *now) connection->changeDateFlag = true;
    }

    // Without a stored version, the "0" differs from any other version on offer and raises the
    // flag. A stored empty string switches the comparison off.
    const std::string held = Preferences::GetString(PlayerPrefsKey::AssetVersion, "0");
    const std::string* offered = headers.Find("x-asset-version");
    if (!held.empty() && offered && *offered != held) connection->updateAssetFlag = true;

    if (const std::string* date = headers.Find("x-force-update-date"); date && now) {
        const DateTime forced = ReadDate(*date);
        const auto self = connection->GetSelfFromCache();
        const auto lastLogin = self ? DateTime::Parse(self->last_login_date) : std::nullopt;
        // With a forced date of 10:00, a last login at 09:00 raises the flag from 10:00 on; a
        // login at 10:01 doesn't.
        if (*now >= forced && lastLogin && lastLogin->ToUtc() < forced) connection->updateMasterDataFlag = true;
    }
}

}  // namespace

std::string GetRootURL() { return RootUrl(); }
std::string GetAuthURL() { return RootUrl() + "auth"; }
std::string GetRpcURL() { return RootUrl() + "rpc"; }
void SetGameServerUrl(std::string game_url) { RootUrl() = std::move(game_url); }

int GetClientErrorFromResponse(const HttpRequest& request) {
    const auto& response = request.Response();
    if (!response) return ErrorClient::ConnectionTimeout;
    if (response->status == 503)
        return Number(response->headers.Get("x-server-maintenance")) >= 1 ? ErrorClient::Maintenance : ErrorClient::FrontServerReturn503;
    // The status stays recognisable in the code: 404 gives the offset minus 404.
    if (response->status != 200) return ErrorClient::HttpStatusErrorOffset - response->status;
    return response->data.empty() ? ErrorClient::ServerResponseEmpty : 0;
}

int ReadHeaders(const HttpRequest& request) {
    try {
        ReadDates(request);
        return 0;
    } catch (const std::exception& error) {
        // What ReadDates stored before the bad date, such as the server's time, stays stored.
        Log::Warning(error.what());
        return ErrorClient::ParseUnknownError;
    }
}

void ReadResult(const HttpRequest& request, const TypeInfo& type, void* response, void (*setError)(void* response, int code)) {
    if (const int code = GetClientErrorFromResponse(request)) return setError(response, code);
    const auto json = BodyCipher::DecryptStringFromBytes(request.Response()->data, BodyCipher::ReplyEnd);
    if (!json) return setError(response, ErrorClient::DecryptError);
    // Comes before the JSON, so a reply whose body can't be parsed still updates the clock and the
    // flags.
    if (const int code = ReadHeaders(request)) return setError(response, code);
    try {
        Json::Read(*json, type, response);
    } catch (const JsonError&) {
        setError(response, ErrorClient::ParseError);
    }
}

}  // namespace Ovra::Connection::API
