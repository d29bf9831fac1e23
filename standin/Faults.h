// Makes the server misbehave on purpose, for tests. Orders come as POST control, a line each:
//
//   fail WHAT HOW [TIMES]        once, unless a number or "always" follows
//   fail nothing                 forgets all that was ordered
//
// WHAT is a call's name (GashaService.CastGasha), MakeCacheBatchRequest, the file name of a bundle, a picture, a web page or the
// catalogue, or * for any of them. A call's name also applies to that item of a batch, but only with an error code. HOW is one of:
//
//   -42601        the server's error of this code, in place of a result
//   401, 500...   this HTTP status
//   maintenance   503 as while the service is closed
//   silent        no answer, until the client gives up
//   drop          the connection ends before anything is done
//   lost          the connection ends after all is done
//   empty         an answer without a body
//   cut           the last bytes are missing: of a call's answer a few, of a file half of it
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
    bool Order(std::string_view line);  // false when it is none

    // Returns the fault that applies now and uses it up. Errors of calls have a function of their own, as they also apply to
    // items of batches.
    std::optional<Fault> TakeError(std::string_view call) { return Take(call, true); }
    std::optional<Fault> Take(std::string_view what) { return Take(what, false); }

private:
    std::optional<Fault> Take(std::string_view what, bool isError);

    std::mutex lock_;
    std::vector<Fault> faults_;
};

}  // namespace StandIn
