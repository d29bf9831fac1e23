// One question to the content server. A transfer that fails or stands still for 20 seconds is begun once more; what the
// server refuses is not asked for again.
#pragma once
#include <string>

#include "engine/core/Routine.h"
#include "engine/core/Stopwatch.h"
#include "engine/link/WebRequest.h"

namespace AssetBundles {

class ContentRequest {
public:
    static constexpr int MAX_RETRY = 2;  // sends in all
    static constexpr double StallSeconds = 20;

    enum class Method { Get, Head };
    Routine Send(std::string url, Method method = Method::Get, HttpHeaders headers = {});

    double Silence() const { return still_.ElapsedSeconds(); }        // since anything has come
    static double SilenceOfAll() { return ofAll_.ElapsedSeconds(); }  // since anything has come of any

    // ---- afterwards ----

    bool IsAnswered() const { return answer && answer.IsDone() && answer.Error().empty(); }
    bool IsFine() const { return IsAnswered() && answer.Status() < 400; }
    std::string Failure() const;  // in words, for the log

    WebRequest answer;  // none when it stood still

private:
    Stopwatch still_;
    static inline Stopwatch ofAll_;
};

}  // namespace AssetBundles
