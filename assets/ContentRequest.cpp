#include "assets/ContentRequest.h"

#include "engine/core/Stopwatch.h"

namespace AssetBundles {

Routine ContentRequest::Send(std::string url, Method method, HttpHeaders headers) {
    for (int sends = 0; sends < MAX_RETRY && !IsAnswered(); ++sends) {
        answer = method == Method::Head ? WebRequest::Head(url, headers) : WebRequest::Get(url, headers);
        Stopwatch still;
        still.Start();
        float progress = 0;
        while (!answer.IsDone() && still.ElapsedSeconds() <= StallSeconds) {
            co_await NextFrame();
            if (answer.Progress() != progress) still.Restart();
            progress = answer.Progress();
        }
        if (!answer.IsDone()) answer = nullptr;
    }
}

std::string ContentRequest::Failure() const {
    return answer ? "server response:[" + std::to_string(answer.Status()) + "]" : "TimeOut";
}

}  // namespace AssetBundles
