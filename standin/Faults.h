// Makes the server misbehave on purpose, for tests. Each order is the body of a POST request to "control":
//
//   fail WHAT HOW [TIMES]        once, unless a number or "always" follows
//   fail nothing                 cancels all faults ordered so far
//
// WHAT is a call's name (GashaService.CastGasha), MakeCacheBatchRequest, "catalogue", the last part of the URL of a bundle, picture or web
// page, or * for any. Batched calls can only get error codes; pictures and pages only a status, maintenance, silent and drop. HOW is one of:
//
//   -42601        the server's error of this code, in place of a result
//   401, 500...   this HTTP status
//   maintenance   503 as while the service is closed
//   silent        no answer, until the client gives up
//   drop          the connection ends before anything is done
//   lost          the call is executed, but the connection ends without an answer
//   empty         an answer without a body
//   cut           the end is missing: a few bytes of a call's answer, or half of a file
//   broken        the right length, the wrong bytes
//   slow:N        N bytes a second
#pragma once
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace StandIn {

struct Fault {
    enum class Kind { Error, Status, Maintenance, Silent, Drop, Lost, Empty, Cut, Broken, Slow };
    std::string what;
    Kind kind;
    int number = 0;  // an error code, a status, a speed
    int times = 1;   // -1: always
};

class Faults {
public:
    bool Order(std::string_view line);  // false if the line isn't a valid order

    // Both return the fault that applies now, if any, and count its use. TakeError looks only for faults of Kind::Error, which also apply
    // to the single calls of a batch. Take looks for all others.
    std::optional<Fault> TakeError(std::string_view call) { return Take(call, true); }
    std::optional<Fault> Take(std::string_view what) { return Take(what, false); }

private:
    std::optional<Fault> Take(std::string_view what, bool isError);

    std::mutex lock_;
    std::vector<Fault> faults_;
};

}  // namespace StandIn
