// Owns the layers above the screens on which 2D effects are shown, and all effects that live. Screens use
// FlipstageEffectUtility.
#pragma once
#include "engine/draw/Camera.h"
#include "engine/toolkit/Picture.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "ui/effects/FlipstageCreateTexture.h"
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

// A picture of its own above a screen: a camera that sees nothing but the layer's effects.
class FlipstageEffectLayer {
public:
    static constexpr const char* LayerName = "FlipstageLayer";  // the render layer of all that it shows

    Vyxo::VyxoGUI LayerGUI;
    Asset<Target> RenderTexture;
    Ref<Picture> RawImage;
    Ref<::Camera> Camera;
    Vyxo::VyxoGUI ViewGUI;        // where effects are put
    Vyxo::VyxoGUI Button;         // may be missing; on while somebody listens
    int TouchListenerCount = 0;
};
using FlipstageLayer = std::shared_ptr<FlipstageEffectLayer>;

class FlipstageEffectManager : public Vyxo::SceneBehaviourSingleton<FlipstageEffectManager> {
    COMPONENT(FlipstageEffectManager, SceneBehaviour)
public:
    std::vector<Ref<SceneObject>> TargetLayerList;  // become the preset layers

    // None when no part could be made.
    template <class EffectType>
    std::shared_ptr<EffectType> CreateEffect(std::span<const FlipstageEffectAnimation> iEffectAnimation, bool isAutoDestroy) {
        auto effect = std::make_shared<EffectType>();
        return Begin(effect, iEffectAnimation, isAutoDestroy) ? effect : nullptr;
    }
    bool DestroyEffect(int iEffectID);
    bool IsExistEffect(const FlipstageEffectBase* iEffectBase) const;

    FlipstageLayer GetPresetLayer(int iLayerIndex) const;
    // On an object like UI/Common/EffectLayer; none when it lacks a piece.
    static FlipstageLayer CreateLayer(SceneObject* iLayerSceneObject);
    static bool TerminateLayer(const FlipstageLayer& iLayer);
    static bool SetLayerActive(const FlipstageLayer& iLayer, bool iActive);
    static bool SetLayerClearColor(const FlipstageLayer& iLayer, Color iClearColor);

    FlipstageCreateTexture* CreateTexture() const { return mCreateTexture_.get(); }  // none before the start

    // Whether touches ask running effects to be skipped, and whether one has.
    void SetSkipEnable(bool isEnable) { mIsSkipEnable_ = isEnable; }
    void SetSkipControl(bool isSkip) { mIsSkipControl_ = isSkip; }
    bool IsSkipControl() const { return mIsSkipControl_; }

    void OnStart() override;
    void OnStep() override;
    void OnDestroyed() override;

private:
    bool Begin(const std::shared_ptr<FlipstageEffectBase>& effect, std::span<const FlipstageEffectAnimation> parts, bool isAutoDestroy);

    std::vector<FlipstageLayer> layerList_;
    std::vector<std::shared_ptr<FlipstageEffectBase>> effectList_;
    std::unique_ptr<FlipstageCreateTexture> mCreateTexture_;
    bool mIsSkipEnable_ = false, mIsSkipControl_ = false;
};

}  // namespace Ovra
