// Counts how often idols in the home react to a touch, and reports it to the server. Talks and stories don't count.
#pragma once
#include <string>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth::Home {

class LumethLog : public Vyxo::SceneBehaviourSingleton<LumethLog> {
    COMPONENT(LumethLog, SceneBehaviour)
public:
    struct LogData {
        RECORD(LogData)
        int touchReactionCount = 0;
        std::string startTimeUtc, lastTimeUtc;  // times of the first and the last touch

        void AddTouchCount();
        void Forget(int count);
        void Load();
        void Save() const;
        void Clear() { *this = {}; }
    };

    void AddTouchReactionCount() { logData_.AddTouchCount(); }
    void ClearLogData() { logData_.Clear(); }
    const LogData& Data() const { return logData_; }
    Routine SendToServer();  // what couldn't be sent is sent by the next call

    void OnStart() override;
    void OnDestroyed() override { logData_.Save(); }

private:
    LogData logData_;
    bool isSending_ = false;
};

}  // namespace Ovra::Lumeth::Home
