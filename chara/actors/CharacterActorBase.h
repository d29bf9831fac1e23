// Base of the actors, the classes that move a character: there is one for stories, one for the home and so on. The base plays the
// states of her animation controller, replaces its clips, detects their ends, and controls face, eyes and items in her hands.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "chara/actors/ActorTypes.h"
#include "chara/actors/Glances.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Bundle.h"
#include "engine/motion/Clip.h"
#include "engine/motion/StateController.h"

class Overrides;

namespace Ovra {

class Character;
namespace CharaLumethActScript {
struct Track;
struct TrackEvent;
namespace Internal {
class TrackPlayer;
}
}  // namespace CharaLumethActScript

class CharacterActorBase {
public:
    explicit CharacterActorBase(Character& chr);
    virtual ~CharacterActorBase();
    CharacterActorBase(const CharacterActorBase&) = delete;

    Character& GetCharacter() const { return chr_; }

    // ---- animation; states are those of her controller ----

    bool HasAnimationState(std::string_view state_name) const;
    bool PlayAnimation(std::string_view state_name, float blend_duration, float start_time = 0);  // false if the controller lacks the state
    void SetAnimationState(std::string_view state_name);  // call it when the controller has changed its state by itself
    bool LoopCurrentAnimation();                          // plays the clip again, if it doesn't loop by itself
    Clip* GetCurrentAnimation() const;
    const std::string& GetCurrentAnimationStateName() const { return currentStateName_; }
    float GetCurrentAnimationTime() const;  // seconds in the present pass of the clip; -1 when nothing plays
    void SetCurrentAnimationTime(float time);
    void SetCurrentAnimationTimeToEnd();
    int GetAnimationLoopCount() const { return animLoopCount_; }
    bool IsNowAnimationLooped() const { return status_.is_now_anim_looped; }  // a clip has just ended
    bool IsNowAnimationStateChanged() const { return status_.is_now_anim_state_changed; }
    bool IsAnimationEnded() const { return status_.is_anim_ended; }  // a clip has ended since the current state was set or replayed
    bool IsNowCurrentAnimationLooped() const;                        // the current state's clip has just ended
    bool IsCurrentAnimationEnded() const;
    bool IsIn(std::string_view state_name) const;  // also false during a transition
    bool IsWillAnimationLoop(std::string_view state_name, float delta_time) const;
    Clip* GetAnimationAtState(std::string_view state_name) const;
    StateController* GetAnimator() const { return anim_; }

    void SetKeepTPose(bool is_keep);
    bool IsPlayingTPose() const { return isKeepTPose_; }
    void SetPause(bool is_pause);
    bool IsPaused() const { return status_.is_paused; }

    // ---- face ----

    void SetExpression(int expressionId, bool isInterpolate = true);  // 1 to 28
    void SetExpression(CharacterExpressionID expressionId, bool isInterpolate = true) { SetExpression(int(expressionId), isInterpolate); }
    int GetExpression() const { return expressionId_; }
    void SetLipMode(CharacterLipMode mode, bool isInterpolate = true);
    CharacterLipMode GetLipMode() const { return lipMode_; }
    void SetLip(int n);            // a syllable, as an index into FaceCtrl::lipChar
    void SetHoutLip(float value);  // for CharacterLipMode::Corvault: 0 closed, 1 open
    void SetCheekRedden(bool enable);
    void SetCheekRedden(int level);
    int GetCheekRedden() const { return cheekReddenLevel_; }
    void SetEyeMode(CharacterEyeMode mode, bool isInterpolate = true);
    CharacterEyeMode GetEyeMode() const { return eyeMode_; }

    // ---- where she looks ----

    void SetEyeTarget(SceneObject* target, float duration);  // turns her eyes to it within `duration` seconds, then keeps following it
    void SetEyeTargetOneShot(SceneObject* target, float duration);
    SceneObject* GetEyeTarget() const { return eyeLookAt_.target; }
    void SetEyeDirectionByRate(float hRate, float vRate);  // 0 is straight ahead, -1 and 1 are the ends of the eyes' range
    Vector2 GetEyeDirectionRate() const { return eyeDirRate_; }
    void StopEyeDirectionControl(float duration);  // turns her eyes straight ahead within `duration` seconds
    CharacterEyeDirectionMode GetEyeDirectionMode() const { return eyeDirMode_; }

    // ---- things in her hands ----

    struct AttachedItem {
        Ref<SceneObject> go;
        Ref<StateController> anim;  // null if the item has no clips
        Asset<Overrides> anim_over_ctrl;
        std::vector<Asset<Clip>> clips;
    };
    static constexpr std::string_view CharaRoot = "$CHARA_ROOT";  // a joint_name for AttachItem: the root of the character's model
    bool AttachItem(SceneObject* item, std::string_view joint_name, Vector3 position, Quaternion rotation, std::vector<Asset<Clip>> clips);
    SceneObject* GetItem(std::string_view item_name) const;  // item_name: the name of the item's object
    std::vector<SceneObject*> GetAllItems() const;
    bool DetachItem(SceneObject* item);  // it stays where it is
    std::vector<SceneObject*> DetachAllItems();
    void DeleteAllItems();
    void PlayItemAnimation(std::string_view item_name, std::string_view anim_name);

    // ---- act scripts: home and gasha ----

    void SetMainCamera(SceneObject* camera) { mainCamera_ = camera; }
    SceneObject* GetMainCamera() const { return mainCamera_; }
    CharaLumethActScript::Internal::TrackPlayer* GetTrackPlayer() const { return trackPlayer_.get(); }
    void SetTrackEventReceiver(std::function<void(const CharaLumethActScript::TrackEvent&)> receiver);
    void PlayRoomInTrack(const CharaLumethActScript::Track& room_in_track);

    // ---- called by the character ----

    void OnCreate() { on_create_entity(); }  // actors request their animation bundles here
    virtual void OnAnimatorAttached();
    void OnCreateCharacterFinished() { on_create_character_finished(); }
    void Execute(float delta_time);
    void LateExecute(float delta_time);
    void OnAnimationEndFrame(Clip* clip);
    void OnFinishReloadAnimBundle();
    void OnDestroy();
    void SetAnimatorEnable(bool is_enable);

protected:
    virtual void on_create_entity() {}
    virtual void on_create_character_finished() {}
    virtual void execute_entity(float delta_time) {}
    virtual void late_execute_entity(float delta_time) {}
    virtual void on_finish_reload_anim_bundle_entity() {}

    Overrides& create_animator_override_controller();
    bool override_animation(std::string_view org_name, Asset<Clip> clip);  // replaces the clip `org_name` in every state that plays it
    void reset_animation_override(std::string_view org_name);
    static void insert_event_to_clip(Clip* clip);  // if the clip has no events, adds one at its end, which calls OnAnimationEndFrame
    void add_event_to_overrides();

    struct AnimStateClipInfo {
        std::string org_clip_name, clip_name;  // a clip of the controller, and its replacement
    };

    Character& chr_;
    Ref<StateController> anim_;
    Asset<Controller> animCtrl_;
    Asset<Overrides> animOverCtrl_;
    struct {
        bool is_now_anim_looped = false, is_now_anim_state_changed = false, is_anim_ended = false;
        bool is_anim_reach_end_frame = false, is_anim_calced_once = false, is_paused = false;
    } status_;
    Ref<Clip> animReachEndAnimClip_;
    std::string currentStateName_, currentClipName_;
    std::unique_ptr<CharaLumethActScript::Internal::TrackPlayer> trackPlayer_;
    std::optional<Glances> eyeGlances_;  // random glances while the eyes follow nothing

private:
    void do_height_scale_modify();
    void execute_eye_control(float delta_time);
    void look_at(float delta_time);
    void create_item_animation(AttachedItem& item, std::vector<Asset<Clip>> clips);
    SceneObject* EyeNode() const;
    void AimEyes(Vector2 point);

    NameId currentAnimatorState_;
    int animLoopCount_ = 0;
    OrderedMap<std::string, AnimStateClipInfo> animStateClipInfos_;
    bool isKeepTPose_ = false;
    float reqAnimationStartTime_ = 0;
    struct {
        float scale_point_y = 0, timer = 0;
        bool anim_looped_prev = false;
    } heightModify_;

    int expressionId_ = 1, cheekReddenLevel_ = 0;
    CharacterEyeMode eyeMode_ = CharacterEyeMode::Open;
    CharacterLipMode lipMode_ = CharacterLipMode::Close;
    CharacterEyeDirectionMode eyeDirMode_ = CharacterEyeDirectionMode::Off;
    Vector2 eyeDirRate_, eyeTargetPos_;
    struct {
        Ref<SceneObject> target;
        float duration = 1, time = 0;
        Vector3 start{0, 0, 1}, goal{0, 0, 1}, current{0, 0, 1};  // directions in the world
    } eyeLookAt_;

    Ref<SceneObject> mainCamera_;
    std::vector<AttachedItem> attachedItems_;
};

}  // namespace Ovra
