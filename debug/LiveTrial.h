// A list of songs and ways to play them, until the player can choose them on a screen of their own.
#pragma once
#include "session/LiveSceneParameter.h"
#include "shell/views/ViewBase.h"

namespace Ovra {

class LiveTrial : public ViewBase {
    COMPONENT(LiveTrial, ViewBase)
public:
    Ref<SceneObject> row;  // copied for each line
    Ref<SceneObject> songs, ways;

    // Sets up a live with a song and cards of the player.
    static void Fill(Live::LiveSceneParameterData& param, int songId, int lane, int difficulty);
    static void Start();  // with the shared record
    static Routine Login();  // all that a live needs of the servers

protected:
    Routine OnInitialize() override;

private:
};

}  // namespace Ovra
