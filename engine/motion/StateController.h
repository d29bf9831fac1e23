// Plays a controller on its object.
#pragma once
#include <memory>

#include "engine/core/SceneBehaviour.h"
#include "engine/motion/Overrides.h"

// What a state has come to, as of the last evaluation. A plain value that may be kept.
struct StateRecord {
    NameId name, nameInLayer;                  // "idle" and "Base.idle"; 0 before the first evaluation
    Ref<Clip> clip;                            // the one in effect
    float length = Controller::ShortestState;  // in seconds, whatever the speed; never 0
    double time = 0;                           // seconds since its start, growing for ever

    bool Is(NameId other) const { return other != 0 && (name == other || nameInLayer == other); }
    double Passes() const { return time / length; }  // 1 or more: played through
};

class StateController : public SceneBehaviour {
    COMPONENT(StateController, SceneBehaviour)
public:
    StateController();
    ~StateController() override;

    ::Controller* Controller() const { return controller.Get(); }
    // Or overrides. The same graph goes on where it stands, another one begins.
    void SetController(Asset<::Controller> controller);
    // Looks up anew what the clips name. From then on they follow their nodes, wherever these go.
    void Bind();

    float speed = 1;

    // Start a state; false, and nothing changes, when there is none. The last call before an evaluation counts.
    bool HasState(NameId state) const;
    bool Play(NameId state, double atSeconds = 0);
    bool PlayAtPass(NameId state, double passes);
    bool Blend(NameId state, float blendSeconds, double atSeconds = 0);
    // Writes the pose inside the call, also while disabled. Time stands, events wait.
    void Evaluate();

    // While blending, the old state is the current one.
    const StateRecord& Current() const;
    const StateRecord& Entered() const;  // the one blended in; otherwise the same as Current
    bool IsBlending() const;

    void SetTrigger(NameId trigger);  // until a move takes it
    void ClearTrigger(NameId trigger);
    void SetSwitch(NameId name, bool on);
    bool IsOn(NameId name) const;

    bool animatesWhenHidden = true, takesOverTravel = false;  // only stored

    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Overrides;
    template <class> friend class Stepped;
    struct Player;
    Player& Need() const;
    void Move(double delta);
    void TakeClips();  // some have been replaced

    Asset<::Controller> controller;
    std::unique_ptr<Player> player_;
};
