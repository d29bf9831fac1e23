// A 3D idol outside the live. CharacterManager creates her; that takes several frames, and she stays hidden until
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

    // ---- life ----

    bool IsReady() const;  // true when creation has ended; see the result for success
    CharacterResult::ID GetCreationResult() const;
    void Release();  // destroys her, or keeps her asleep for reuse if the manager does so
    void SetVisible(bool is_visible);
    bool IsVisible() const;
    void OnResumeFromView();  // call it when the home is shown again: continues the sounds of her act

    const std::string& GetCharacterID() const;
    CharacterDescriptor& GetDescriptor() const;  // her own
    CharacterCommuMotionCategory GetCommuMotionCategory() const;
    int GetUid() const { return uid_; }
    int GetIndex() const { return index_; }  // in the manager's list

    // ---- place ----

    void SetPosition(Vector3 position);  // all in her parent
    Vector3 GetPosition() const;
    void SetAngle(float angle);  // degrees about the up axis
    float GetAngle() const;
    static float SNormDegree(float degree);  // brought into -180 to 180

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
    void ResetSway();  // stops hair and cloth at the end of her next late step
    BoneLib::SwayManager* GetTopSwayManager() const;
    std::vector<BoneLib::SwayManager*> GetSwayManagerAll() const;

    // ---- parts; null before she is ready ----

    CharacterActorBase* GetActor() const;  // none in mode Dance
    template <class T> T* GetActor() const { return dynamic_cast<T*>(GetActor()); }
    ModelLib::CharacterDrawer* GetDrawer() const;
    DropShadow* GetDropShadow() const;
    FaceCtrl* GetFaceCtrl() const;
    EyeTracking* GetEyeTracking() const;
    CharaInternal::IK::TurnFace* GetIK_TurnFace() const;  // modes Lumeth and Test
    CharaInternal::CharacterMotionPlayer* GetMotionPlayer() const;  // mode Test

    SceneObject* GetRootNode() const;        // of the model
    const std::string& GetHeadAssetName() const;  // of her templates
    const std::string& GetBodyAssetName() const;
    SceneObject* GetModel00Node() const;
    SceneObject* GetBaseNode() const;
    SceneObject* GetPositionNode() const;    // motions move it relative to the root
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
    // The reduced variant if it exists.
    void RegisterRequireAnimBundle(AnimBundleCategory category, const std::string& bundle_name, AnimBundleClassify classify);
    std::vector<RequiredAnimBundle>& RequiredAnimBundles();
    void StartReloadAnimBundle();
    bool IsReloadingAnimBundle() const;  // or about to
    // Call these before and after a new binding of her animation, which must not find other nodes of the same names.
    void BeforeRebindProcess();
    void AfterRebindProcess();

    float GetHeightScale() const;
    TextAsset* GetAnimStateListTextAsset() const;
    void SetSkipFaceCtrlAction(bool is_skip);
    void SetSwayRunning(bool is_on);
    void ApplyInitialPose();  // the pose saved at creation; does nothing if none was saved
    void OnAnimationEndFrame(Clip* clip);

    // ---- for the manager ----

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

    // Making her (CharacterCreation.cpp).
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
