#include "assets/ContentRequest.h"

namespace AssetBundles {

Routine ContentRequest::Send(std::string url, Method method, HttpHeaders headers) {
    still_.Restart();
    for (int sends = 0; sends < MAX_RETRY && !IsAnswered(); ++sends) {
        answer = method == Method::Head ? WebRequest::Head(url, headers) : WebRequest::Get(url, headers);
        float progress = 0;
        for (double end = Silence() + StallSeconds; !answer.IsDone() && Silence() <= end;) {
            co_await NextFrame();
            if (answer.Progress() == progress) continue;
            progress = answer.Progress();
            still_.Restart();
            ofAll_.Restart();
            end = StallSeconds;
        }
        if (!answer.IsDone()) answer = nullptr;
    }
    if (IsAnswered()) ofAll_.Restart();
    still_.Reset();
}

std::string ContentRequest::Failure() const { return answer ? "server response:[" + std::to_string(answer.Status()) + "]" : "TimeOut"; }

}  // namespace AssetBundles
