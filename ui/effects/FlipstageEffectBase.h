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

// One part that is to be made: a copy of the template, on a layer.
struct FlipstageEffectAnimation {
    Ref<SceneObject> mSceneObject;
    std::shared_ptr<FlipstageEffectLayer> mLayer;
};

struct FlipstageEffectListener {
    int mAnimation;     // the part whose layer is touched
    uint64_t mAction;   // as the layer's button knows it
};

class FlipstageEffectBase : public std::enable_shared_from_this<FlipstageEffectBase> {
public:
    using Animation = FlipstageEffectPart;
    using Listener = std::shared_ptr<FlipstageEffectListener>;

    virtual ~FlipstageEffectBase() = default;

    std::vector<std::shared_ptr<Animation>> mAnimation;  // its parts
    int EffectID = -1;           // -1 once destroyed
    bool IsAutoDestroy = false;  // at the end of Run
    bool IsPlaying = false;

    // For a screen to start on itself. What the end callback returns is waited for, too.
    Routine Run(std::function<Routine()> iEndCallback = {});
    Routine WaitInitialize();
    Routine WaitRun();     // until it has begun
    Routine WaitFinish();

    Routine SetActive(bool isActive);
    bool SetPartActive(int iPartIndex, bool isActive);
    std::shared_ptr<FlipstageInstance> GetRootInstance(int iAnimationIndex) const;

    // ---- touches, by the button of a part's layer ----

    Routine WaitTouch(int iAnimationIndex, bool isEnableSkip);
    void SetDisableTouchTime(float iDisableTouchTime, int iAnimationIndex);
    float GetDisableTouchTime(int iAnimationIndex) const;
    void SetTouchSkip(bool isSkip, int iAnimationIndex);
    Listener AddTouchListener(std::function<void()> iTouchCall, int iAnimationIndex);  // none when the layer has no button
    bool RemoveTouchListener(const Listener& iListenerInfo);

protected:
    virtual Routine OnRun() = 0;
    virtual void OnTerminate() {}
    virtual void OnUpdate() {}

    // An animation nested in the first part's root; none without either.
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
