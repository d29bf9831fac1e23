/*
 * Receives stories as JSON text over a socket and starts them at once. A thread of its own waits
 * for data, and the main queue runs Play, which builds a ticket, makes it the current story and
 * loads the scene. The subclasses choose between UDP and TCP through Open.
 */
#include "story/engine/ScenarioReceiver.h"

#include "engine/core/Log.h"
#include "engine/core/MainQueue.h"
#include "engine/core/Scenes.h"
#include "engine/data/Json.h"
#include "engine/data/Settings.h"
#include "engine/link/Sockets.h"
#include "session/CommuSettings.h"
#include "story/engine/CommuUtility.h"
#include "story/engine/ScenarioData.h"

namespace Ovra {

ScenarioReceiver::ScenarioReceiver() = default;
ScenarioReceiver::~ScenarioReceiver() { OnDestroyed(); }

void ScenarioReceiver::OnWake() {
    if (!Settings::Flag("ReceiveStories")) return;
    receiver_ = Open();
    if (!receiver_->IsOpen()) return Log::Warning("No stories can be received: the port is in use");
    thread_ = std::thread([this] {
        // Only the text goes to the main queue, not this object, so a queued story doesn't depend
        // on the receiver still being there.
        while (!ends_)
            if (auto text = receiver_->Receive(3000)) MainQueue::Post([text = std::move(*text)] { Play(text); });
    });
}

void ScenarioReceiver::OnDestroyed() {
    // Must be set before join, or the loop would go on and join would never return. The destructor
    // calls this method too, because destroying a std::thread that is still joinable ends the
    // program; after the first join, joinable is false.
    ends_ = true;
    if (receiver_) receiver_->Close();
    if (thread_.joinable()) thread_.join();
}

bool ScenarioReceiver::Play(const std::string& scenario) {
    const auto ticket = std::make_shared<LumethADVScenario>();
    try {
        ticket->DebugScenarioData = std::make_shared<ScenarioData>(Json::Read<ScenarioData>(scenario));
        ticket->scenarioFileName = ticket->DebugScenarioData->header.title;
        ticket->ScenarioType = CommuUtility::GetScenarioInfoByInput(ticket->scenarioFileName).ScenarioType;
    } catch (const std::exception& error) {
        Log::Warning(std::string("The received data isn't a scenario: ") + error.what());
        return false;
    }
    // Up to here only the new ticket has been filled, so data that is refused leaves the current
    // story as it is.
    if (ticket->DebugScenarioData->datas.Scenario.empty()) return false;
    ticket->isDebug = true;
    ticket->ProducerNameWithoutP = "Editor";
    CommuSettings::SetStory(ticket, CommuType::archive_story);
    Scenes::Load("LumethCommu");
    return true;
}

std::unique_ptr<SocketReceiver> CommuServer::Open() { return std::make_unique<UdpReceiver>(port); }
std::unique_ptr<SocketReceiver> CommuTcpServer::Open() { return std::make_unique<TcpReceiver>(port); }

}  // namespace Ovra

DESCRIBE(Ovra::ScenarioReceiver)
DESCRIBE(Ovra::CommuServer, FIELDS(port))
DESCRIBE(Ovra::CommuTcpServer, FIELDS(port))
