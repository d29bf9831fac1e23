// Steers one animation of a 2D effect, and carries out what its makers wrote on its frames:
//
//   stop();   gotoAndPlay("loop");   gotoAndStop("end");   this.star.gotoAndPlay("in");   _root.stop();
//   sendMessage("hide", 2);   playSE("se_gasha_open");
//
// Nested animations bear the names of the parts that hold them: root->Item("main")->Play("start1").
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

// One part of an effect; effects write it as Animation.
struct FlipstageEffectPart {
    std::shared_ptr<FlipstageInstance> mRootInstance;  // none before the effect is initialised, or without an animation
    Vyxo::VyxoGUI EffectGUI;
    std::shared_ptr<FlipstageEffectLayer> Layer;
    bool IsEffectActive = true;      // else it is neither played nor stopped
    bool mIsTouch = false, mIsTouchSkip = false;
    bool mIsDisableAutoSE = false;   // the animation's own sounds are not played
    float DisableTouchTime = 0;      // seconds for which taps don't count
};

class FlipstageInstance : public std::enable_shared_from_this<FlipstageInstance> {
public:
    std::function<void(const std::vector<std::string>&)> ReceiveMessageEvent;
    std::function<bool(const std::string&)> PlaySoundEvent;  // false: that sound is not played

    void Initialize(SpriteMotion& root, std::shared_ptr<FlipstageEffectPart> part);
    void Terminate();  // also those nested in it; from then on it does nothing

    std::shared_ptr<FlipstageInstance> Item(std::string_view name) const;  // none when there is none
    std::vector<std::string> ChildNameList() const;
    SpriteMotion* GetFlipstageRoot() const { return root_; }
    Ref<SceneObject> SceneObject() const { return root_ ? root_->Host() : nullptr; }

    void Play(std::string_view iLabel = {});  // from a label to the end; from the beginning when there is none
    void Stop(std::string_view iLabel = {});  // on a label's frame, or where it is
    bool IsPlay() const { return root_ && root_->IsPlaying(); }
    Routine WaitAnimation(bool isEnableSkip = false);
    // Plays it once from its beginning, until another one is playing and so many frames more.
    Routine Prepare(std::shared_ptr<FlipstageInstance> iCheckInstance = nullptr, int iWaitCount = 0);
    void SetWaitSkip(bool isSkip, bool isChild);  // ends the waits that allow it

    int GetPartsNumber(std::string_view iPartsName) const { return root_ ? root_->Part(iPartsName) : -1; }
    bool SetVisible(int iPartsNumber, bool isVisible, bool isSubParts = true);
    bool SetVisible(std::string_view iPartsName, bool isVisible, bool isSubParts = true) {
        return SetVisible(GetPartsNumber(iPartsName), isVisible, isSubParts);
    }
    bool SetAnimationPartActive(bool isActive);
    bool SetRootActive(bool isActive);  // the object that holds the animation

    // In all materials whose names contain the key between two "_". False when there are none.
    bool ReplaceMaterialTextures(std::string_view iMaterialFindKey, const Asset<Texture>& iReplaceTexture);
    bool ReleaseMaterialTextures(std::string_view iMaterialFindKey);
    void ReleaseMaterialTexturesAll() { Release([](const Material&) { return true; }); }

private:
    void FindNested(::SceneObject& object);
    void OnUserData(std::string_view text);
    void RunCommand(std::string_view line);
    void PlaySE(const std::string& name) const;
    bool Release(const std::function<bool(const Material&)>& isMeant);

    Ref<SpriteMotion> root_;
    FlipstageInstance* parent_ = nullptr;  // holds this one
    std::map<std::string, std::shared_ptr<FlipstageInstance>, std::less<>> instanceList_;
    std::shared_ptr<FlipstageEffectPart> animation_;
    std::map<size_t, Asset<Material>> replaceMaterials_;  // what stood there at first, by number
    bool isPrepare_ = false, isWaitSkip_ = false;
};

}  // namespace Ovra
