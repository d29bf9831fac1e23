// An idol of the greeting: she stands at her place, and plays the acts of her script with their lines.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/Playback.h"
#include "engine/core/SceneObject.h"
#include "home/screen/GreetingTables.h"

namespace Ovra {

class Character;
class CharacterActorLumeth;
namespace CharaLumethActScript {
struct Script;
struct TrackEvent;
}  // namespace CharaLumethActScript

namespace Lumeth::Greeting {

class GreetingScriptHandler;
class GreetingViewImpl;

class GreetingCharacter {
public:
    Routine Init(GreetingViewImpl* view, int idol_id, int pattern_id, bool is_center);
    Routine Exit();
    ~GreetingCharacter();
    bool IsThere() const { return bool(character_); }
    bool IsCenter() const { return isCenter_; }  // the greeting ends after her first line
    int idolId() const { return idolId_; }

    void PlayStart();
    void PlayAct(std::string_view act_name, float animation_offset_time);
    void SetPosition(Vector3 pos);
    void SetAngle(float angle);
    void PlayIdlePose();
    void SetLipMode(std::string_view mode);
    void SetLipMumble(float seconds);
    void SetExpression(std::string_view name);

private:
    Routine LoadVoices(std::string cuesheet);
    void TrackEventReceiver(const CharaLumethActScript::TrackEvent& event);
    void PlayVoice(const CharaLumethActScript::TrackEvent& event);

    Ref<GreetingViewImpl> view_;
    int idolId_ = 0;
    bool isCenter_ = false;
    Ref<Character> character_;
    CharacterActorLumeth* actor_ = nullptr;  // belongs to character_
    std::shared_ptr<const CharaLumethActScript::Script> actScript_;
    Ref<GreetingScriptHandler> script_;
    std::vector<std::string> addedCuesheet_;
    Playback voicePlayBack_;
};

// A component of the idol's object: runs the commands of her script at their times.
class GreetingScriptHandler : public SceneBehaviour {
    COMPONENT(GreetingScriptHandler, SceneBehaviour)
public:
    void Init(GreetingCharacter* owner, const GreetingMotionScript::Sheet& script_sheet, float start_offset_time);
    void Play();

    void OnStep() override;

private:
    Routine Run();

    GreetingCharacter* character_ = nullptr;  // its Exit destroys this component
    GreetingMotionScript::Sheet scriptSheet_;
    float startOffsetTime_ = 0, elapsedTime_ = 0;
};

}  // namespace Lumeth::Greeting
}  // namespace Ovra
