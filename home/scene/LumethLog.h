// Counts the player's touches on idols in the home, and reports them to the server.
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
        std::string startTimeUtc, lastTimeUtc;  // of the first and the last of them

        void AddTouchCount();
        void Forget(int count);
        void Load();
        void Save() const;
        void Clear() { *this = {}; }
    };

    void AddTouchReactionCount() { logData_.AddTouchCount(); }
    void ClearLogData() { logData_.Clear(); }
    const LogData& Data() const { return logData_; }
    Routine SendToServer();  // after a failure the next call sends them

    void OnStart() override;
    void OnDestroyed() override { logData_.Save(); }

private:
    LogData logData_;
    bool isSending_ = false;
};

}  // namespace Ovra::Lumeth::Home
