// Owns the 2D effects and the preset layers, which show effects above the screens. Screens use FlipstageEffectUtility.
#pragma once
#include "engine/draw/Camera.h"
#include "engine/toolkit/Picture.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "ui/effects/FlipstageCreateTexture.h"
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

// A layer above the screens: a camera that sees only 2D effects draws them into a picture.
class FlipstageEffectLayer {
public:
    static constexpr const char* LayerName = "FlipstageLayer";  // the render layer of all that it shows

    Vyxo::VyxoGUI LayerGUI;
    Asset<Target> RenderTexture;
    Ref<Picture> RawImage;
    Ref<::Camera> Camera;
    Vyxo::VyxoGUI ViewGUI;  // the parent of the effects' objects
    Vyxo::VyxoGUI Button;   // may be missing; active while it has touch listeners
    int TouchListenerCount = 0;
};
using FlipstageLayer = std::shared_ptr<FlipstageEffectLayer>;

class FlipstageEffectManager : public Vyxo::SceneBehaviourSingleton<FlipstageEffectManager> {
    COMPONENT(FlipstageEffectManager, SceneBehaviour)
public:
    std::vector<Ref<SceneObject>> TargetLayerList;  // objects from which OnStart makes the preset layers

    // Null if no part could be made.
    template <class EffectType>
    std::shared_ptr<EffectType> CreateEffect(std::span<const FlipstageEffectAnimation> iEffectAnimation, bool isAutoDestroy) {
        auto effect = std::make_shared<EffectType>();
        return Begin(effect, iEffectAnimation, isAutoDestroy) ? effect : nullptr;
    }
    bool DestroyEffect(int iEffectID);
    bool IsExistEffect(const FlipstageEffectBase* iEffectBase) const;

    FlipstageLayer GetPresetLayer(int iLayerIndex) const;
    // Makes a layer from an object like the template UI/Common/EffectLayer. Returns null if a part other than the button is missing.
    static FlipstageLayer CreateLayer(SceneObject* iLayerSceneObject);
    static bool TerminateLayer(const FlipstageLayer& iLayer);
    static bool SetLayerActive(const FlipstageLayer& iLayer, bool iActive);
    static bool SetLayerClearColor(const FlipstageLayer& iLayer, Color iClearColor);

    FlipstageCreateTexture* CreateTexture() const { return mCreateTexture_.get(); }  // null before OnStart

    // While skipping is enabled, a touch sets the flag IsSkipControl, which effects can check.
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
