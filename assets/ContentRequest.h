// One request to the content server. A transfer that fails or stalls for 20 seconds is started once more; a request that the
// server refuses isn't repeated.
#pragma once
#include <string>

#include "engine/core/Routine.h"
#include "engine/core/Stopwatch.h"
#include "engine/link/WebRequest.h"

namespace AssetBundles {

class ContentRequest {
public:
    static constexpr int MAX_RETRY = 2;  // attempts in all
    static constexpr double StallSeconds = 20;

    enum class Method { Get, Head };
    Routine Send(std::string url, Method method = Method::Get, HttpHeaders headers = {});

    double Silence() const { return still_.ElapsedSeconds(); }        // seconds since the last progress
    static double SilenceOfAll() { return ofAll_.ElapsedSeconds(); }  // seconds since any request made progress

    // ---- after Send ----

    bool IsAnswered() const { return answer && answer.IsDone() && answer.Error().empty(); }
    bool IsFine() const { return IsAnswered() && answer.Status() < 400; }
    std::string Failure() const;  // in words, for the log

    WebRequest answer;  // null if the request has stalled

private:
    Stopwatch still_;
    static inline Stopwatch ofAll_;
};

}  // namespace AssetBundles
