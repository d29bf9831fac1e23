// Plays a Controller, a graph of states with clips, on its object.
#pragma once
#include <memory>

#include "engine/core/SceneBehaviour.h"
#include "engine/motion/Overrides.h"

// A state and how far it has played, as of the latest step or Evaluate.
struct StateRecord {
    NameId name, nameInLayer;                  // "idle" and "Base.idle"; 0 before the first step or Evaluate
    Ref<Clip> clip;                            // the clip that plays; with Overrides, the replacement
    float length = Controller::ShortestState;  // in seconds, whatever the speed; never 0
    double time = 0;                           // seconds from the clip's beginning; keeps growing after its end, also when it loops

    bool Is(NameId other) const { return other != 0 && (name == other || nameInLayer == other); }
    double Passes() const { return time / length; }  // 1 or more: played through
};

class StateController : public SceneBehaviour {
    COMPONENT(StateController, SceneBehaviour)
public:
    StateController();
    ~StateController() override;

    ::Controller* Controller() const { return controller.Get(); }
    // The controller may be Overrides. If the graph stays the same, the state plays on; a new graph begins with its start state.
    void SetController(Asset<::Controller> controller);
    // Looks up again the objects and fields that the clips drive: needed after some were added or replaced, not after moves in the tree.
    void Bind();

    float speed = 1;

    bool HasState(NameId state) const;
    // These start a state; false if there is none of that name. Of several calls before the next step, the last successful one counts.
    bool Play(NameId state, double atSeconds = 0);
    bool PlayAtPass(NameId state, double passes);
    bool Blend(NameId state, float blendSeconds, double atSeconds = 0);
    // Writes the pose at once, also while disabled, without advancing time or calling events.
    void Evaluate();

    // While blending, the old state is the current one.
    const StateRecord& Current() const;
    const StateRecord& Entered() const;  // while blending, the new state; otherwise the same as Current
    bool IsBlending() const;

    void SetTrigger(NameId trigger);  // stays set until it causes a change of state or is cleared
    void ClearTrigger(NameId trigger);
    void SetSwitch(NameId name, bool on);
    bool IsOn(NameId name) const;

    bool animatesWhenHidden = true, takesOverTravel = false;  // without effect

    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Overrides;
    template <class> friend class Stepped;
    struct Player;
    Player& Need() const;
    void Move(double delta);
    void TakeClips();  // called when Overrides have replaced a clip

    Asset<::Controller> controller;
    std::unique_ptr<Player> player_;
};
