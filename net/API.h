// Where the game server is, and how its replies are read.
#pragma once
#include <string>

#include "net/ServerCalls.h"
#include "wire/JsonResponse.h"

namespace Ovra::Connection::API {

enum class EntryPoint { Auth, Rpc };

// The root ends in "/". ServerCalls::GetVersion resets it to the configured one.
std::string GetRootURL();
std::string GetAuthURL();
std::string GetRpcURL();
void SetGameServerUrl(std::string game_url);

// 0, or the error of a call that brought no readable body.
int GetClientErrorFromResponse(const HttpRequest& request);

// Stores what the headers say: the server's time, and whether the day, the assets or the master data have changed. Returns an error
// code for an invalid date.
int ReadHeaders(const HttpRequest& request);

void ReadResult(const HttpRequest& request, const TypeInfo& type, void* response, void (*setError)(void* response, int code));

// Reads the reply of a finished call. Every failure becomes an error code in it.
template <class T>
JsonResponse<T> GetResult(const Sent<T>& request) {
    JsonResponse<T> response;
    ReadResult(*request, fields::bareInfo<JsonResponse<T>>, &response,
               [](void* failed, int code) { static_cast<JsonResponse<T>*>(failed)->SetError(code); });
    return response;
}

}  // namespace Ovra::Connection::API
