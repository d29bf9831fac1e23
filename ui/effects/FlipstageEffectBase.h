// Base of the 2D effects that play above the screens. See FlipstageEffectUtility for how a screen plays one.
//
//   class TicketGetEffect : public FlipstageEffectBase {
//   protected:
//       Routine OnRun() override {
//           const auto main = GetChild("main");
//           if (!main) co_return;
//           main->Play("start1");
//           co_await main->WaitAnimation();
//       }
//   };
#pragma once
#include "ui/effects/FlipstageInstance.h"

namespace Ovra {

// A part for a new effect: the template to copy, and the layer that shows the copy.
struct FlipstageEffectAnimation {
    Ref<SceneObject> mSceneObject;
    std::shared_ptr<FlipstageEffectLayer> mLayer;
};

struct FlipstageEffectListener {
    int mAnimation;    // the index of the part whose layer has the button
    uint64_t mAction;  // the id of the listener in the button's onClick
};

class FlipstageEffectBase : public std::enable_shared_from_this<FlipstageEffectBase> {
public:
    using Animation = FlipstageEffectPart;
    using Listener = std::shared_ptr<FlipstageEffectListener>;

    virtual ~FlipstageEffectBase() = default;

    std::vector<std::shared_ptr<Animation>> mAnimation;  // its parts
    int EffectID = -1;                                   // -1 after DestroyEffect
    bool IsAutoDestroy = false;                          // destroys the effect at the end of Run
    bool IsPlaying = false;

    // Start it as a routine of the screen. It also waits for the routine that the end callback returns.
    Routine Run(std::function<Routine()> iEndCallback = {});
    Routine WaitInitialize();
    Routine WaitRun();  // until the effect plays
    Routine WaitFinish();

    Routine SetActive(bool isActive);
    bool SetPartActive(int iPartIndex, bool isActive);
    std::shared_ptr<FlipstageInstance> GetRootInstance(int iAnimationIndex) const;

    // ---- touches on the button of a part's layer ----

    Routine WaitTouch(int iAnimationIndex, bool isEnableSkip);
    void SetDisableTouchTime(float iDisableTouchTime, int iAnimationIndex);
    float GetDisableTouchTime(int iAnimationIndex) const;
    void SetTouchSkip(bool isSkip, int iAnimationIndex);
    Listener AddTouchListener(std::function<void()> iTouchCall, int iAnimationIndex);  // null if the layer has no button
    bool RemoveTouchListener(const Listener& iListenerInfo);

protected:
    virtual Routine OnRun() = 0;
    virtual void OnTerminate() {}
    virtual void OnUpdate() {}

    // An animation that is nested in the first part's root, or null.
    std::shared_ptr<FlipstageInstance> GetChild(std::string_view name) const;

private:
    friend class FlipstageEffectManager;
    void Initialize(std::span<const FlipstageEffectAnimation> iAnimationArray, int iEffectID, bool isAutoDestroy);
    Routine RunInitializeTree();
    void Update();
    void Terminate(bool isDestroySceneObject);
    Animation* Part(int index) const { return index >= 0 && index < int(mAnimation.size()) ? mAnimation[size_t(index)].get() : nullptr; }

    bool isInitialized_ = false, isActive_ = false;
    std::vector<Listener> listenerList_;
};

}  // namespace Ovra
