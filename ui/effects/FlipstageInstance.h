// Controls one animation of a 2D effect, and executes the commands that its frames contain:
//
//   stop();   gotoAndPlay("loop");   gotoAndStop("end");   this.star.gotoAndPlay("in");   _root.stop();
//   sendMessage("hide", 2);   playSE("se_decide");
//
// Nested animations are found by the names of the parts that contain them: root->Item("main")->Play("start1").
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/motion/SpriteMotion.h"
#include "ui/core/VyxoGUI.h"

namespace Ovra {

class FlipstageEffectLayer;
class FlipstageInstance;

// One part of an effect. FlipstageEffectBase calls this type Animation.
struct FlipstageEffectPart {
    std::shared_ptr<FlipstageInstance> mRootInstance;  // null until the effect is initialised, or if the part has no animation
    Vyxo::VyxoGUI EffectGUI;
    std::shared_ptr<FlipstageEffectLayer> Layer;
    bool IsEffectActive = true;  // if false, Play and Stop do nothing
    bool mIsTouch = false, mIsTouchSkip = false;
    bool mIsDisableAutoSE = false;  // if true, playSE commands only call PlaySoundEvent
    float DisableTouchTime = 0;     // seconds for which WaitTouch ignores taps; other listeners get them
};

class FlipstageInstance : public std::enable_shared_from_this<FlipstageInstance> {
public:
    std::function<void(const std::vector<std::string>&)> ReceiveMessageEvent;
    std::function<bool(const std::string&)> PlaySoundEvent;  // if it returns false, the sound is not played

    void Initialize(SpriteMotion& root, std::shared_ptr<FlipstageEffectPart> part);
    void Terminate();  // ends this animation and all nested ones; Play and Stop then do nothing

    std::shared_ptr<FlipstageInstance> Item(std::string_view name) const;  // the nested animation in the part of this name, or null
    std::vector<std::string> ChildNameList() const;
    SpriteMotion* GetFlipstageRoot() const { return root_; }
    Ref<SceneObject> SceneObject() const { return root_ ? root_->Host() : nullptr; }

    void Play(std::string_view iLabel = {});  // from a label to the end; without one, from the beginning
    void Stop(std::string_view iLabel = {});  // shows a label's frame; without a label, stops where it is
    bool IsPlay() const { return root_ && root_->IsPlaying(); }
    Routine WaitAnimation(bool isEnableSkip = false);
    // Starts this animation, waits until iCheckInstance plays, then for iWaitCount frames. Once Prepare has ended, further calls do nothing.
    Routine Prepare(std::shared_ptr<FlipstageInstance> iCheckInstance = nullptr, int iWaitCount = 0);
    void SetWaitSkip(bool isSkip, bool isChild);  // isSkip: ends WaitAnimation(true); isChild: also in nested animations

    int GetPartsNumber(std::string_view iPartsName) const { return root_ ? root_->Part(iPartsName) : -1; }
    bool SetVisible(int iPartsNumber, bool isVisible, bool isSubParts = true);
    bool SetVisible(std::string_view iPartsName, bool isVisible, bool isSubParts = true) {
        return SetVisible(GetPartsNumber(iPartsName), isVisible, isSubParts);
    }
    bool SetAnimationPartActive(bool isActive);
    bool SetRootActive(bool isActive);  // switches the parent of the animation's object on or off

    // Replaces the texture of all materials whose names contain the key between two "_". False if none was replaced.
    bool ReplaceMaterialTextures(std::string_view iMaterialFindKey, const Asset<Texture>& iReplaceTexture);
    bool ReleaseMaterialTextures(std::string_view iMaterialFindKey);
    void ReleaseMaterialTexturesAll() {
        Release([](const Material&) { return true; });
    }

private:
    void FindNested(::SceneObject& object);
    void OnUserData(std::string_view text);
    void RunCommand(std::string_view line);
    void PlaySE(const std::string& name) const;
    bool Release(const std::function<bool(const Material&)>& isMeant);

    Ref<SpriteMotion> root_;
    FlipstageInstance* parent_ = nullptr;  // the animation in which this one is nested
    std::map<std::string, std::shared_ptr<FlipstageInstance>, std::less<>> instanceList_;
    std::shared_ptr<FlipstageEffectPart> animation_;
    std::map<size_t, Asset<Material>> replaceMaterials_;  // the original materials, by index
    bool isPrepare_ = false, isWaitSkip_ = false;
};

}  // namespace Ovra
