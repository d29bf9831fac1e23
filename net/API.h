// The address of the game server, and functions that read its replies.
#pragma once
#include <string>

#include "net/ServerCalls.h"
#include "wire/JsonResponse.h"

namespace Ovra::Connection::API {

enum class EntryPoint { Auth, Rpc };

// The root URL ends in "/". ServerCalls::GetVersion resets it to the setting ServerRoot.
std::string GetRootURL();
std::string GetAuthURL();
std::string GetRpcURL();
void SetGameServerUrl(std::string game_url);

// Returns the client's error code if the reply is missing or empty, or if its HTTP status isn't 200; otherwise 0.
int GetClientErrorFromResponse(const HttpRequest& request);

// Stores what the headers say: the server's time, and whether the day, the assets or the master data have changed. Returns an error
// code for an invalid date.
int ReadHeaders(const HttpRequest& request);

void ReadResult(const HttpRequest& request, const TypeInfo& type, void* response, void (*setError)(void* response, int code));

// Reads the reply of a finished call. Every failure becomes an error code in the returned response.
template <class T>
JsonResponse<T> GetResult(const Sent<T>& request) {
    JsonResponse<T> response;
    ReadResult(*request, fields::bareInfo<JsonResponse<T>>, &response,
               [](void* failed, int code) { static_cast<JsonResponse<T>*>(failed)->SetError(code); });
    return response;
}

}  // namespace Ovra::Connection::API
