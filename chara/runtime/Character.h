// A 3D idol outside of lives. CharacterManager creates her; that takes several frames, and she stays hidden until
// SetVisible(true). Her actor (chara/actors) moves her.
//
//   CharacterDescriptor desc;
//   desc.id = "001mir";
//   desc.mode = CharacterDescriptor::Mode::Commu;
//   Ref<Character> idol = CharacterManager::Instance()->CreateCharacter(desc);
//   co_await Until([=] { return !idol || idol->IsReady(); });
//   if (idol && idol->GetCreationResult() == CharacterManager::Result::ID::Success) idol->SetVisible(true);
#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "chara/runtime/AnimBundleTypes.h"
#include "chara/runtime/CharacterDescriptor.h"
#include "chara/runtime/CharacterResult.h"
#include "engine/core/SceneObject.h"

class Camera;
class Clip;
class TextAsset;

namespace Ovra {

class CharacterActorBase;
class CharacterManager;
class DropShadow;
class EyeTracking;
class FaceCtrl;
enum class CharacterCommuMotionCategory : int;
namespace BoneLib {
class JointBodyHead;
class SwayManager;
}  // namespace BoneLib
namespace CharaInternal {
class CharacterMotionPlayer;
namespace IK {
class TurnFace;
}
}  // namespace CharaInternal
namespace ModelLib {
class CharacterDrawer;
}

class Character : public SceneBehaviour {
    COMPONENT(Character, SceneBehaviour)
public:
    using AnimBundleCategory = Ovra::AnimBundleCategory;
    using AnimBundleClassify = Ovra::AnimBundleClassify;
    using AnimBundleVarie = Ovra::AnimBundleVarie;
    enum class STEP { None = -1, CreateASync, Normal, Sleep, CreationFailed, ReloadAnimBundleASync, Num };

    Character();
    ~Character() override;

    // ---- creation and release ----

    bool IsReady() const;  // true when creation has ended, even if it has failed
    CharacterResult::ID GetCreationResult() const;
    void Release();  // destroys her, or puts her to sleep so that CharacterManager can reuse her
    void SetVisible(bool is_visible);
    bool IsVisible() const;
    void OnResumeFromView();  // call it when the home is shown again: repeats the PlayChance::Room sounds of her acts

    const std::string& GetCharacterID() const;
    CharacterDescriptor& GetDescriptor() const;  // her own copy
    CharacterCommuMotionCategory GetCommuMotionCategory() const;
    int GetUid() const { return uid_; }
    int GetIndex() const { return index_; }  // in CharacterManager's list

    // ---- place, relative to her parent ----

    void SetPosition(Vector3 position);
    Vector3 GetPosition() const;
    void SetAngle(float angle);  // degrees about the up axis
    float GetAngle() const;
    static float SNormDegree(float degree);  // the same angle between -180 and 180

    // ---- looks ----

    void SetDrawShadow(bool is_draw);
    void SetDrawCamera(Camera* camera);
    void SetLayerId(int layerId);
    int GetLayerId() const;
    void SetOutlineWidth(float width);
    float GetOutlineWidth() const;
    float GetDefaultOutlineWidth() const;
    void SetIdolColor(bool is_enable, const Color& color);
    void SetRimLight(bool is_enable, const Color& color);

    void SetSwayEnable(bool is_calc);
    bool IsSwayEnable() const;
    void ResetSway();  // brings hair and cloth to rest in her next OnLateStep
    BoneLib::SwayManager* GetTopSwayManager() const;
    std::vector<BoneLib::SwayManager*> GetSwayManagerAll() const;

    // ---- parts; complete once she is ready ----

    CharacterActorBase* GetActor() const;  // null in mode Dance
    template <class T> T* GetActor() const { return dynamic_cast<T*>(GetActor()); }
    ModelLib::CharacterDrawer* GetDrawer() const;
    DropShadow* GetDropShadow() const;
    FaceCtrl* GetFaceCtrl() const;
    EyeTracking* GetEyeTracking() const;
    CharaInternal::IK::TurnFace* GetIK_TurnFace() const;            // null except in modes Lumeth and Test
    CharaInternal::CharacterMotionPlayer* GetMotionPlayer() const;  // null except in mode Test

    SceneObject* GetRootNode() const;  // the model's root
    const std::string& GetHeadAssetName() const;
    const std::string& GetBodyAssetName() const;
    SceneObject* GetModel00Node() const;
    SceneObject* GetBaseNode() const;
    SceneObject* GetPositionNode() const;  // motions move it relative to the root
    SceneObject* GetScalePointNode() const;
    SceneObject* GetAtamaNode() const;
    SceneObject* GetEyeNode() const;
    SceneObject* GetHeadModelNode() const;
    SceneObject* GetBodyModelNode() const;
    SceneObject* FindJoint(std::string_view name) const;

    // ---- for her actor ----

    struct RequiredAnimBundle {
        std::string name;
        AnimBundleClassify classify = AnimBundleClassify::Unknown;
    };
    void RegisterRequireAnimBundle(const std::string& bundle_name, AnimBundleClassify classify = AnimBundleClassify::Unknown);
    // Registers the bundle's reduced variant instead, if it exists.
    void RegisterRequireAnimBundle(AnimBundleCategory category, const std::string& bundle_name, AnimBundleClassify classify);
    std::vector<RequiredAnimBundle>& RequiredAnimBundles();
    void StartReloadAnimBundle();
    bool IsReloadingAnimBundle() const;  // also true if it begins in her next OnStep
    // Call these before and after her animation is bound again. Meanwhile, TurnFace is detached, as clips find bones by their paths.
    void BeforeRebindProcess();
    void AfterRebindProcess();

    float GetHeightScale() const;
    TextAsset* GetAnimStateListTextAsset() const;
    void SetSkipFaceCtrlAction(bool is_skip);
    void SetSwayRunning(bool is_on);  // false stops hair and cloth; true lets them move again, but only if IsSwayEnable()
    void ApplyInitialPose();          // the pose saved at creation; does nothing if none was saved
    void OnAnimationEndFrame(Clip* clip);

    // ---- for CharacterManager ----

    void StartSpawn(const CharacterDescriptor& desc);
    bool IsSleep() const;
    void Sleep();
    void UnSleep();
    void ReleaseByForce();

    void OnWake() override;
    void OnStart() override;
    void OnStep() override;
    void OnLateStep() override;
    void OnDestroyed() override;

private:
    friend class CharacterManager;
    struct State;
    struct Making;

    // Her creation (CharacterCreation.cpp).
    Routine Create();
    RoutineOf<CharacterResult::ID> Build(Ref<CharacterManager> manager);
    Routine TakeActor(Making& making);
    Routine LoadModels(Making& making);
    Routine MakeFigure(Making& making);
    Routine Animate(Making& making);
    Routine PrepareDrawing(Making& making);
    Routine CreateDrawer(Making& making);
    std::unique_ptr<CharacterActorBase> CreateActor();
    void FindNodes();

    Routine LoadAnimBundles(Ref<CharacterManager> manager);
    Routine Reload();
    void ResetSwayNow();

    int uid_ = -1, index_ = -1;
    std::unique_ptr<State> state_;
};

}  // namespace Ovra
