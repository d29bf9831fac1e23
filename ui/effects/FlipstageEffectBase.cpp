/*
 * Runs the life of an effect made of parts, each with a copy of a template, a layer and the
 * animation found in the copy. FlipstageEffectManager calls Initialize, starts RunInitializeTree
 * and then calls Update in its own step. Run waits for this setup, switches the parts on, plays
 * OnRun and the end callback, and destroys the effect if IsAutoDestroy is set. Terminate empties
 * the parts, which also ends a waiting WaitTouch.
 */
#include "ui/effects/FlipstageEffectBase.h"

#include "engine/core/FrameTime.h"
#include "engine/toolkit/Button.h"
#include "ui/effects/FlipstageEffectManager.h"

namespace Ovra {

namespace {
constexpr int LongestWait = 60;  // frames that an effect waits for its layers to be switched on; then it begins anyway
}

void FlipstageEffectBase::Initialize(std::span<const FlipstageEffectAnimation> iAnimationArray, int iEffectID, bool isAutoDestroy) {
    EffectID = iEffectID;
    IsAutoDestroy = isAutoDestroy;
    for (const FlipstageEffectAnimation& made : iAnimationArray) {
        auto& part = mAnimation.emplace_back(std::make_shared<Animation>());
        part->Layer = made.mLayer;
        part->EffectGUI = made.mSceneObject.Get();
        part->EffectGUI.SetParent(made.mLayer->ViewGUI, false);
        part->EffectGUI.SetActive(true);
    }
}

Routine FlipstageEffectBase::RunInitializeTree() {
    const auto isShown = [](const auto& part) { return part->Layer && part->Layer->LayerGUI && part->Layer->LayerGUI.GO->IsActiveInTree(); };
    for (int i = 0; i < LongestWait && !std::ranges::all_of(mAnimation, isShown); ++i) co_await EndOfFrame();
    co_await EndOfFrame();
    // Reached even if a layer is still off. A part without a SpriteMotion keeps a null
    // mRootInstance, and parts that Terminate emptied during the wait are passed over.
    for (const auto& part : mAnimation) {
        if (!part->EffectGUI) continue;
        const auto roots = part->EffectGUI.GetComponentsInChildren<SpriteMotion>(false, true);
        if (roots.empty()) continue;
        part->mRootInstance = std::make_shared<FlipstageInstance>();
        part->mRootInstance->Initialize(*roots.front(), part);
    }
    isInitialized_ = true;
}

void FlipstageEffectBase::Update() {
    // The time can end a little below zero, which is why WaitTouch tests for <= 0. OnUpdate sees
    // the new value.
    for (const auto& part : mAnimation)
        if (part->DisableTouchTime > 0) part->DisableTouchTime -= FrameTime::Delta();
    OnUpdate();
}

// The parts stay in memory for routines that still run, but are emptied.
void FlipstageEffectBase::Terminate(bool isDestroySceneObject) {
    while (!listenerList_.empty()) RemoveTouchListener(listenerList_.back());
    // The listeners went first, as their removal needs the layer. Layers and instances are still
    // in place here, for OnTerminate to use.
    OnTerminate();
    for (const auto& part : mAnimation) {
        if (part->mRootInstance) part->mRootInstance->Terminate();
        part->mRootInstance = nullptr;
        if (isDestroySceneObject) Destroy(part->EffectGUI.GO.Get());
        part->EffectGUI = {};
        part->Layer = nullptr;
    }
}

// ---- running ----

Routine FlipstageEffectBase::Run(std::function<Routine()> iEndCallback) {
    // A guard object, since the routine can also end early: when the screen that runs it is destroyed.
    struct Playing {
        FlipstageEffectBase& effect;
        explicit Playing(FlipstageEffectBase& effect) : effect(effect) { effect.IsPlaying = true; }
        ~Playing() {
            // If DestroyEffect ran earlier, the id is -1, which no registered effect has, so this
            // call finds nothing. IsPlaying is cleared afterwards, so OnTerminate still sees it as
            // true.
            if (effect.IsAutoDestroy)
                if (const auto manager = FlipstageEffectManager::Instance()) manager->DestroyEffect(effect.EffectID);
            effect.IsPlaying = false;
        }
    } playing(*this);
    // RunInitializeTree can take 61 frames, so 62 are allowed here. After that OnRun starts even
    // without instances, and GetChild gives null.
    for (int i = 0; i < LongestWait + 2 && !isInitialized_; ++i) co_await EndOfFrame();
    if (!isActive_) co_await SetActive(true);
    co_await OnRun();
    if (iEndCallback) co_await iEndCallback();
}

Routine FlipstageEffectBase::WaitInitialize() {
    while (!isInitialized_) co_await EndOfFrame();
}
Routine FlipstageEffectBase::WaitRun() {
    while (!IsPlaying) co_await EndOfFrame();
}
// Ends at once if the effect hasn't begun yet, so await WaitRun first where the start may still
// lie ahead.
Routine FlipstageEffectBase::WaitFinish() {
    while (IsPlaying) co_await EndOfFrame();
}

Routine FlipstageEffectBase::SetActive(bool isActive) {
    isActive_ = isActive;
    for (int i = 0; i < int(mAnimation.size()); ++i) SetPartActive(i, isActive);
    co_await EndOfFrame();
}

bool FlipstageEffectBase::SetPartActive(int iPartIndex, bool isActive) {
    Animation* part = Part(iPartIndex);
    // True only if the flag really changed; an unknown index gives false.
    return part && std::exchange(part->IsEffectActive, isActive) != isActive;
}

std::shared_ptr<FlipstageInstance> FlipstageEffectBase::GetRootInstance(int iAnimationIndex) const {
    const Animation* part = Part(iAnimationIndex);
    return part ? part->mRootInstance : nullptr;
}

std::shared_ptr<FlipstageInstance> FlipstageEffectBase::GetChild(std::string_view name) const {
    // Null until RunInitializeTree has made the instances, and again after Terminate.
    const auto root = GetRootInstance(0);
    return root ? root->Item(name) : nullptr;
}

// ---- touches ----

static ::Button* ButtonOf(const FlipstageEffectBase::Animation* part) {
    return part && part->Layer && part->Layer->Button ? part->Layer->Button.Button.Get() : nullptr;
}

FlipstageEffectBase::Listener FlipstageEffectBase::AddTouchListener(std::function<void()> iTouchCall, int iAnimationIndex) {
    const Animation* part = Part(iAnimationIndex);
    ::Button* button = ButtonOf(part);
    if (!button) return nullptr;
    const uint64_t id = button->onClick.Add(std::move(iTouchCall));
    // The layer counts its listeners across the effects that use it: the first one switches the
    // button on and the last to go switches it off. With two listeners, removing one leaves the
    // button on.
    if (part->Layer->TouchListenerCount++ == 0) part->Layer->Button.SetActive(true);
    return listenerList_.emplace_back(std::make_shared<FlipstageEffectListener>(iAnimationIndex, id));
}

bool FlipstageEffectBase::RemoveTouchListener(const Listener& iListenerInfo) {
    const Listener listener = iListenerInfo;  // a copy: the given one may be in the list that is changed
    // The entry leaves the list before the button is looked up, so the loop in Terminate comes to
    // an end even when the button is gone.
    if (!listener || std::erase(listenerList_, listener) == 0) return false;
    const Animation* part = Part(listener->mAnimation);
    ::Button* button = ButtonOf(part);
    if (!button) return false;
    button->onClick.Remove(listener->mAction);
    if (--part->Layer->TouchListenerCount == 0) part->Layer->Button.SetActive(false);
    return true;
}

Routine FlipstageEffectBase::WaitTouch(int iAnimationIndex, bool isEnableSkip) {
    if (!Part(iAnimationIndex)) co_return;
    const std::shared_ptr<Animation> part = mAnimation[size_t(iAnimationIndex)];
    // Touches from before the wait don't count, nor do those made while DisableTouchTime runs. The
    // routine and the lambda both hold the part, so it stays in memory as long as they need it.
    part->mIsTouch = false;
    const Listener listener = AddTouchListener([part] { part->mIsTouch |= part->DisableTouchTime <= 0; }, iAnimationIndex);
    if (!listener) co_return;
    while (part->Layer && !part->mIsTouch && !(isEnableSkip && part->mIsTouchSkip)) co_await EndOfFrame();
    RemoveTouchListener(listener);
}

void FlipstageEffectBase::SetDisableTouchTime(float iDisableTouchTime, int iAnimationIndex) {
    if (Animation* part = Part(iAnimationIndex)) part->DisableTouchTime = iDisableTouchTime;
}
float FlipstageEffectBase::GetDisableTouchTime(int iAnimationIndex) const {
    const Animation* part = Part(iAnimationIndex);
    return part ? part->DisableTouchTime : 0;
}
void FlipstageEffectBase::SetTouchSkip(bool isSkip, int iAnimationIndex) {
    // WaitTouch doesn't clear this flag, so while it is on, later waits with isEnableSkip end at
    // once.
    if (Animation* part = Part(iAnimationIndex)) part->mIsTouchSkip = isSkip;
}

}  // namespace Ovra
