// A list of songs and ways to play them: ./play --View.Initialize=Trials/Live/Live
#pragma once
#include "session/LiveSceneParameter.h"
#include "shell/views/ViewBase.h"

namespace Ovra {

class LiveTrial : public ViewBase {
    COMPONENT(LiveTrial, ViewBase)
public:
    Ref<SceneObject> row;  // copied for each button
    Ref<SceneObject> songs, ways;

    // Fills the parameters of a live with a song and the player's cards.
    static void Fill(Live::LiveSceneParameterData& param, int songId, int lane, int difficulty);
    static void Start();     // starts a live with the parameters in the asset Live/LiveSceneParameter
    static Routine Login();  // logs in without the title's screens; loads the player's data, texts and sounds

protected:
    Routine OnInitialize() override;
};

}  // namespace Ovra
