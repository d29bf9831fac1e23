/*
 * Builds the HTTP requests for game calls and starts them. Send writes the arguments into a JSON
 * envelope, encrypts it and passes it to SendTo, which gets a request with headers from
 * CreateRequest, sets the body and sends it. SendAgain enters at SendTo with a finished body, so
 * the body isn't encrypted twice, while token and device time are read afresh.
 */
#include "net/RequestWriter.h"

#include <algorithm>
#include <sstream>

#include "engine/core/DateTime.h"
#include "engine/data/Json.h"
#include "engine/device/DeviceInfo.h"
#include "engine/link/HttpRequest.h"
#include "net/ConnectionUtility.h"
#include "wire/BodyCipher.h"

namespace Ovra::Connection::RequestWriter {

// args must point to an object of the type that the type argument describes, since void* lets the
// compiler check nothing.
std::string CreateJsonRequest(std::string_view method, const TypeInfo& type, const void* args, std::string_view request_id) {
    return R"({"jsonrpc":"2.0","method":)" + Json::Write(std::string(method)) + R"(,"params":[)" + Json::Write(type, args) + R"(],"id":)" +
           Json::Write(std::string(request_id)) + "}";
}

std::string GetOSVersion() {
    std::istringstream words(DeviceInfo::Get().system);
    std::string version = "0";
    words >> version >> version >> version;
    // A failed read leaves the previous word in version, so the stream has to be tested: a name of
    // two words gives "0", not its second word.
    return words ? version : "0";
}

namespace {

// Returns "" if the stored token has characters that a header can't hold. The server then refuses the call, which leads to a new login.
std::string Token() {
    std::string token = ConnectionUtility::LoginToken();
    // Taken as unsigned char, bytes from 128 up don't count as negative and so aren't caught here.
    if (std::ranges::any_of(token, [](unsigned char c) { return c < ' '; })) token.clear();
    return token;
}

}  // namespace

RequestHandle CreateRequest(std::string url) {
    RequestHandle request = HttpRequest::Post(std::move(url));
    request->SetConnectLimit(CONNECT_TIME_OUT);
    request->SetLimit(TIME_OUT);
    const DeviceInfo& device = DeviceInfo::Get();
    HttpHeaders& headers = request->Headers();
    headers.Add("Content-Type", "application/json");
    headers.Add("Authorization", "Bearer " + Token());
    headers.Add("X-Application-Platform", "google");
    headers.Add("X-Application-Version", device.appVersion);
    headers.Add("X-Engine-Version", device.engineVersion);
    headers.Add("X-Device-Time", DateTime::Now().Text("yyyy-MM-ddTHH:mm:ss.FFFFFFFzzz"));
    headers.Add("X-Device-Name", device.model);
    headers.Add("X-Os-Name", "android");
    headers.Add("X-Os-Version", GetOSVersion());
    headers.Add("X-Platform-User-Id", device.deviceId);
    // Set on every request, so a caller of CreateRequest has to supply an encrypted body.
    headers.Add("X-Encryption", "on");
    return request;
}

static RequestHandle SendTo(std::string url, std::string body) {
    RequestHandle request = CreateRequest(std::move(url));
    request->SetBody(std::move(body));
    request->Send();
    return request;
}

RequestHandle SendAgain(const HttpRequest& request) { return SendTo(request.Url(), request.Body()); }
// Goes to the Rpc address, so the stored body must come from a call that was sent there.
RequestHandle SendAgain(std::string_view method, std::string body) { return SendTo(API::GetRpcURL() + "/" + std::string(method), std::move(body)); }

RequestHandle Send(std::string_view method, const TypeInfo& type, const void* args, API::EntryPoint entry) {
    return SendTo((entry == API::EntryPoint::Rpc ? API::GetRpcURL() : API::GetAuthURL()) + "/" + std::string(method),
                  BodyCipher::EncryptStringToBytes(CreateJsonRequest(method, type, args, "")));
}

}  // namespace Ovra::Connection::RequestWriter
