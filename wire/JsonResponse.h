// The JSON envelope of each reply, and the errors that the client itself detects.
#pragma once
#include <string>

#include "engine/core/Fields.h"

namespace Ovra::Connection {

// These codes don't overlap with the server's, which are in wire/ErrorCodes.h.
struct ErrorClient {
    enum Code {
        HttpStatusErrorOffset = -10000,  // the HTTP status is subtracted: -10404 for 404
        Maintenance = -10503,
        FrontServerReturn503 = -10901,
        ConnectionTimeout = -11001,  // no response at all
        ParseError = -11002,
        ServerResponseEmpty = -11003,
        ParseUnknownError = -11004,
        ChangeDateError = -11005,
        DecryptError = -11006,
    };
};
constexpr bool IsConnectionError(int errorCode) { return errorCode <= -10000 && errorCode > -12000; }

struct JsonErrorResponse {
    RECORD(JsonErrorResponse)
    struct Data {
        RECORD(Data)
        std::string message;
    };
    int code = 0;  // 0: no error
    std::string message;
    Data data;
};

template <class T>
struct JsonResponse {
    RECORD(JsonResponse)
    std::string jsonrpc;
    T result;
    JsonErrorResponse error;
    std::string id;

    bool IsSuccess() const { return error.code == 0; }
    int GetErrorCode() const { return error.code; }
    const T& GetReply() const { return result; }
    void SetError(int code) { error = {code, "ClientError : " + std::to_string(code), {}}; }
};

template <class T>
const ClassInfo& JsonResponse<T>::Info() {
    static const fields::Member reply{{"result", "result", uint32_t(offsetof(Self, result)), &fields::bareInfo<T>}, {}};
    static const ClassInfo info = fields::Build("JsonResponse", nullptr, sizeof(Self), {FIELD(jsonrpc), reply, FIELD(error), FIELD(id)});
    return info;
}

}  // namespace Ovra::Connection
