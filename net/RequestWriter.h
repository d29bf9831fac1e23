// Writes calls to the game server (envelope, cipher and headers) and sends them.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Fields.h"
#include "net/API.h"
#include "net/ServerCalls.h"

namespace Ovra::Connection::RequestWriter {

constexpr double CONNECT_TIME_OUT = 20, TIME_OUT = 30;

// {"jsonrpc":"2.0","method":"UserService.GetSelf","params":[{}],"id":""}
std::string CreateJsonRequest(std::string_view method, const TypeInfo& type, const void* args, std::string_view request_id);
template <class T>
std::string CreateJsonRequest(std::string_view method, const T& args, std::string_view request_id = {}) {
    return CreateJsonRequest(method, fields::bareInfo<T>, &args, request_id);
}

std::string GetOSVersion();  // the third word of the system's name, "0" without one

// Returns a request with all headers but without a body. It isn't sent yet.
RequestHandle CreateRequest(std::string url);

// Sends the same body once more. It begins with random bytes, by which the server recognises a repetition: it answers again, but does
// the work only once.
RequestHandle SendAgain(const HttpRequest& request);
RequestHandle SendAgain(std::string_view method, std::string body);  // sends a stored body, also after a restart of the program

RequestHandle Send(std::string_view method, const TypeInfo& type, const void* args, API::EntryPoint entry);

}  // namespace Ovra::Connection::RequestWriter
