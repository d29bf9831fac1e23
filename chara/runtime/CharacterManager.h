// Creates all 3D idols outside of lives, one after the other, and lists them. It can keep released characters for reuse. Its base classes
// hold what characters share: motions, controllers and drawing.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "chara/model/Step.h"
#include "chara/runtime/AnimBundles.h"
#include "chara/runtime/AnimControllers.h"
#include "chara/runtime/CharacterDescriptor.h"
#include "chara/runtime/CharacterDrawing.h"
#include "chara/runtime/CharacterID.h"
#include "chara/runtime/CharacterResult.h"
#include "chara/runtime/MotionClones.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class Character;
class CharacterManager_Commu;
class CharacterManager_Lumeth;
class CharacterSoul;
class LiveIdolModels;
enum class CharacterCommuMotionCategory : int;
struct FaceBlendParam;
namespace Live {
class FaceScrObj;
}
namespace CharaInternal {
class PartsAssembler;
}

class CharacterManager : public Vyxo::SceneBehaviourSingleton<CharacterManager>,
                         public AnimBundles,
                         public AnimControllers,
                         public CharacterDrawing,
                         public MotionClones {
    COMPONENT(CharacterManager, SceneBehaviour)
public:
    using Result = CharacterResult;
    enum class STEP { None = -1, NotReady, InitialSetup, Normal, Num };
    static constexpr size_t CacheCapacity = 10;

    CharacterManager();
    ~CharacterManager() override;

    // Returns at once; the character is ready some frames later. If released characters are kept for reuse, one with the same id
    // is returned unchanged, in her old costume and mode. If there is none, and CacheCapacity characters exist, returns null.
    Character* CreateCharacter(const CharacterDescriptor& desc);

    int GetCharacterCount() const { return int(chrs_.size()); }
    Character* GetCharacter(int index) const;

    // Whether released characters are kept for reuse. False also destroys those that are kept.
    void SetUseCache(bool is_use);
    bool IsUseCache() const { return isUseCache_; }
    void ClearCache();

    // Loads what every character needs. IsInitialSetupDone calls StartInitialSetup by itself, also again after a failure.
    void StartInitialSetup();
    bool IsInitialSetupDone();
    Result::ID GetInitialSetupResult() const { return initialSetupResult_; }

    void ReleaseResources();  // call it when the screen with the characters closes
    void OnReturnTitle();

    // ---- look-ups; those about an idol work only after the set-up ----

    CharacterSoul GetSoul(const std::string& character_id) const;
    CharacterCommuMotionCategory GetCommuMotionCategory(const std::string& character_id) const;
    CharacterCommuMotionCategory GetLumethWalkMotionCategory(const std::string& character_id) const;
    std::span<const FaceBlendParam> GetFaceBlendParam() const;
    std::string GetHeadAssetName(CharacterDescriptor& desc) const;  // these four set desc.costumeVariation if it is empty
    std::string GetBodyAssetName(CharacterDescriptor& desc) const;
    std::string GetHeadBundleName(CharacterDescriptor& desc) const;
    std::string GetBodyBundleName(CharacterDescriptor& desc) const;

    static const std::vector<std::string>& GetCharaIDs();
    static const std::vector<std::string>& GetCostumeCategories();
    static const std::vector<std::string>& GetCostumeVariations(std::string_view category);
    static std::string CreateUniqueName();  // returns a name that no scene object has yet

    CharaInternal::PartsAssembler* GetPartsAssembler() const { return partAssem_.get(); }
    CharacterManager_Commu& Commu() const { return *commu_; }
    CharacterManager_Lumeth& Lumeth() const { return *lumeth_; }

    // ---- for characters ----

    bool IsNowCharacterCreating() const { return nowCreatingCuid_ != -1; }
    void SetNowCharacterCreating(bool is_creating, int uid);
    void OnSleep(Character& chr);
    void OnDeleteCharacter(Character& chr);

    void OnWake() override;
    void OnStart() override;
    void OnStep() override;
    void OnLateStep() override;

private:
    const std::vector<Ref<Character>>& Characters() const override { return chrs_; }
    Routine Setup();
    void Number();

    int nowCreatingCuid_ = -1, nextChrUid_ = 0;
    std::vector<Ref<Character>> chrs_;
    std::unique_ptr<CharaInternal::PartsAssembler> partAssem_;
    std::unique_ptr<CharacterManager_Commu> commu_;
    std::unique_ptr<CharacterManager_Lumeth> lumeth_;
    std::unique_ptr<LiveIdolModels> liveModels_;
    Asset<Live::FaceScrObj> faceBlendObj_;
    CharaInternal::Step<STEP> step_{STEP::None};
    bool isCreateAsyncDone_ = false, isInitialSetupDone_ = false;
    Result::ID initialSetupResult_ = Result::ID::None;
    double setupTime_ = 0;  // when the set-up ended
    bool isUseCache_ = false;
};

}  // namespace Ovra
