// Receives a whole scenario file from an editor on this machine, and plays it at once.
//
//   ./play --ReceiveStories        then: nc -N 127.0.0.1 5556 < build/release/generated/Bundles/main_intro_001.engine3d/main_intro_001.json
#pragma once
#include <atomic>
#include <memory>
#include <thread>

#include "engine/core/SceneBehaviour.h"

class SocketReceiver;

namespace Ovra {

class ScenarioReceiver : public SceneBehaviour {
    COMPONENT(ScenarioReceiver, SceneBehaviour)
public:
    static bool Play(const std::string& scenario);  // false if it isn't a scenario

    void OnWake() override;  // listens only when the setting ReceiveStories asks for it
    void OnDestroyed() override;
    ~ScenarioReceiver() override;

protected:
    ScenarioReceiver();
    virtual std::unique_ptr<SocketReceiver> Open() { return nullptr; }

private:
    std::unique_ptr<SocketReceiver> receiver_;
    std::thread thread_;
    std::atomic<bool> ends_{false};
};

class CommuServer : public ScenarioReceiver {  // receives by UDP
    COMPONENT(CommuServer, ScenarioReceiver)
public:
    int port = 59999;

protected:
    std::unique_ptr<SocketReceiver> Open() override;
};

class CommuTcpServer : public ScenarioReceiver {
    COMPONENT(CommuTcpServer, ScenarioReceiver)
public:
    int port = 5556;

protected:
    std::unique_ptr<SocketReceiver> Open() override;
};

}  // namespace Ovra
