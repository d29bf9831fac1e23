// Where the game server is, and how its replies are read.
#pragma once
#include <string>

#include "net/ServerCalls.h"
#include "wire/JsonResponse.h"

namespace Ovra::Connection::API {

enum class EntryPoint { Auth, Rpc };

// The root ends in "/". A new one holds until the version is asked for again.
std::string GetRootURL();
std::string GetAuthURL();
std::string GetRpcURL();
void SetGameServerUrl(std::string game_url);

// 0, or the error of a call that brought no readable body.
int GetClientErrorFromResponse(const HttpRequest& request);

// Notes what the headers tell: the server's time, and whether the day, the assets or the master data have changed.
// An error when a date is none.
int ReadHeaders(const HttpRequest& request);

void ReadResult(const HttpRequest& request, const TypeInfo& type, void* response, void (*setError)(void* response, int code));

// The reply of a call that has ended; every failure becomes an error code in it.
template <class T>
JsonResponse<T> GetResult(const Sent<T>& request) {
    JsonResponse<T> response;
    ReadResult(*request, fields::bareInfo<JsonResponse<T>>, &response,
               [](void* failed, int code) { static_cast<JsonResponse<T>*>(failed)->SetError(code); });
    return response;
}

}  // namespace Ovra::Connection::API
