/*
 * Keeps the running effects and the layers that show them. OnStart builds the layers from
 * TargetLayerList; a layer's camera draws the effects below its view into a texture, and its
 * picture shows that texture. Begin copies the templates into the views, registers the effect and
 * starts its setup, OnStep updates the effects and decides which layers are drawn, and
 * DestroyEffect takes an effect out. Layers start switched off, so SetLayerActive is needed before
 * an effect can be seen.
 */
#include "ui/effects/FlipstageEffectManager.h"

#include "engine/core/Format.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Touches.h"

namespace Ovra {

using Vyxo::VyxoGUI;

static void SetDrawn(const FlipstageEffectLayer& layer, bool isDrawn) {
    if (layer.Camera) layer.Camera->SetEnabled(isDrawn);
    if (layer.RawImage) layer.RawImage->SetEnabled(isDrawn);
}

void FlipstageEffectManager::OnStart() {
    // Objects that CreateLayer rejects are left out, so the indexes of GetPresetLayer can differ
    // from those of TargetLayerList: if the second of three is unusable, the third gets index 1.
    for (const Ref<SceneObject>& object : TargetLayerList)
        if (FlipstageLayer layer = CreateLayer(object)) layerList_.push_back(std::move(layer));
    mCreateTexture_ = std::make_unique<FlipstageCreateTexture>();
    mCreateTexture_->Initialize();
}

void FlipstageEffectManager::OnStep() {
    if (mIsSkipEnable_ && Touches::IsDown(0)) mIsSkipControl_ = true;
    for (size_t i = 0; i < effectList_.size(); ++i) {  // by index, since an effect may end itself or others in Update
        // The copy keeps the effect alive if Update removes it from the list.
        const std::shared_ptr<FlipstageEffectBase> effect = effectList_[i];
        effect->Update();
    }

    // A layer that has neither an effect nor a background isn't drawn, even if it is on.
    for (const FlipstageLayer& layer : layerList_) {
        const auto isOn = [&](const auto& effect) {
            return std::ranges::any_of(effect->mAnimation, [&](const auto& part) { return part->Layer == layer; });
        };
        // The alpha tells whether there is a background: SetLayerClearColor sets it to 1, and
        // switching the layer off sets it to 0.
        if (layer->Camera) SetDrawn(*layer, layer->Camera->background.a > 0 || std::ranges::any_of(effectList_, isOn));
    }
}

void FlipstageEffectManager::OnDestroyed() {
    mCreateTexture_ = nullptr;
    // The list is emptied before the loop, so a DestroyEffect called during Terminate finds
    // nothing. Effects go before layers, since they need the layers' buttons to remove their
    // listeners.
    for (const auto& effect : std::exchange(effectList_, {})) effect->Terminate(true);
    for (const FlipstageLayer& layer : std::exchange(layerList_, {})) TerminateLayer(layer);
}

// ---- effects ----

bool FlipstageEffectManager::Begin(const std::shared_ptr<FlipstageEffectBase>& effect, std::span<const FlipstageEffectAnimation> parts,
                                   bool isAutoDestroy) {
    // Entries without a template or a usable layer are skipped, so part indexes count just the
    // copies: if the first of two is skipped, the second becomes part 0. Without any copy, the
    // effect isn't registered.
    std::vector<FlipstageEffectAnimation> made;
    for (const auto& [blueprint, layer] : parts) {
        if (!blueprint || !layer || !layer->ViewGUI) continue;
        SceneObject* instance = Clone(blueprint.Get(), layer->ViewGUI.GO.Get());
        Layers::Set(*instance, FlipstageEffectLayer::LayerName);
        instance->SetName(Format("{0}_{1}", blueprint->Name(), made.size() + 1));
        made.push_back({instance, layer});
    }
    if (made.empty()) return false;
    int id = 0;
    // One above the highest id in use: with 0 and 3 alive, the next is 4. An id can come back once
    // its effect is gone.
    for (const auto& live : effectList_) id = std::max(id, live->EffectID + 1);
    effect->Initialize(made, id, isAutoDestroy);
    effectList_.push_back(effect);
    // The layers are drawn from now on, not just from the next OnStep.
    for (const auto& [instance, layer] : made) SetDrawn(*layer, true);
    StartRoutine(effect->RunInitializeTree());
    return true;
}

bool FlipstageEffectManager::DestroyEffect(int iEffectID) {
    const auto found = std::ranges::find(effectList_, iEffectID, &FlipstageEffectBase::EffectID);
    if (found == effectList_.end()) return false;
    // Held here, since the list may have had the last pointer. The effect leaves the list first,
    // so a second call from OnTerminate finds nothing. It loses its id last; as ids are reused,
    // IsExistEffect could otherwise take a newer effect for this one.
    const std::shared_ptr<FlipstageEffectBase> effect = *found;
    effectList_.erase(found);
    effect->Terminate(true);
    effect->EffectID = -1;
    return true;
}

bool FlipstageEffectManager::IsExistEffect(const FlipstageEffectBase* iEffectBase) const {
    return iEffectBase && std::ranges::find(effectList_, iEffectBase->EffectID, &FlipstageEffectBase::EffectID) != effectList_.end();
}

// ---- layers ----

FlipstageLayer FlipstageEffectManager::GetPresetLayer(int iLayerIndex) const {
    return iLayerIndex >= 0 && iLayerIndex < int(layerList_.size()) ? layerList_[size_t(iLayerIndex)] : nullptr;
}

// The picture needs memory for a whole screen with four samples a pixel. The memory is allocated when the layer is drawn, and freed
// when it is switched off. With software drivers, pixels have only one sample, since more samples take much longer to draw.
static void MakePicture(FlipstageEffectLayer& layer) {
    const SceneObject& object = *layer.LayerGUI.GO;
    const Vector2 size = object.place.Rect()->Size();
    layer.RenderTexture = Target::Make(object.Name(), {.width = int(size.x), .height = int(size.y), .samples = Graphics::IsSoftware() ? 1 : 4});
    layer.RenderTexture->SetDensity(Screen::PixelsPerUnit());
    // Picture and camera must both get the new target, or one of them would go on with the old
    // one.
    layer.RawImage->texture = layer.RenderTexture;
    layer.Camera->SetTarget(layer.RenderTexture);
}

FlipstageLayer FlipstageEffectManager::CreateLayer(SceneObject* iLayerSceneObject) {
    SceneObject* object = iLayerSceneObject;
    const Rectangle* rect = object ? object->place.Rect() : nullptr;
    SceneObject* picture = rect ? object->Find("RawImage") : nullptr;
    SceneObject* eye = rect ? object->Find("Camera") : nullptr;
    SceneObject* view = eye ? eye->Find("View") : nullptr;
    // The object needs a RawImage child with a Picture, and a Camera child with a camera and a
    // View below it; the button may be missing. If null is returned, the object is unchanged.
    if (!picture || !picture->Get<Picture>() || !view || !eye->Get<::Camera>()) return nullptr;

    auto layer = std::make_shared<FlipstageEffectLayer>();
    layer->LayerGUI = object;
    layer->RawImage = picture->Get<Picture>();
    layer->Camera = eye->Get<::Camera>();
    layer->ViewGUI = view;
    layer->Button = picture->Find("Button");
    for (SceneObject* seen : {object, eye, view}) Layers::Set(*seen, FlipstageEffectLayer::LayerName);
    layer->Camera->layers = Layers::Mask(FlipstageEffectLayer::LayerName);

    object->SetActive(false);
    MakePicture(*layer);
    // The weak pointer keeps this callback from holding the layer in memory. After TerminateLayer,
    // LayerGUI is empty and no new target is made.
    Screen::Changed().Add(object, [known = std::weak_ptr(layer)] {
        if (const auto layer = known.lock(); layer && layer->LayerGUI) MakePicture(*layer);
    });
    return layer;
}

bool FlipstageEffectManager::TerminateLayer(const FlipstageLayer& iLayer) {
    if (!iLayer) return false;
    iLayer->ViewGUI = iLayer->Button = {};
    // Camera and picture let go of the target before it is destroyed.
    if (iLayer->Camera) iLayer->Camera->SetTarget(nullptr);
    if (iLayer->RawImage) iLayer->RawImage->texture = nullptr;
    iLayer->Camera = nullptr;
    iLayer->RawImage = nullptr;
    Destroy(iLayer->RenderTexture);
    if (!iLayer->LayerGUI) return false;
    iLayer->LayerGUI.SetActive(false);
    iLayer->LayerGUI = {};
    return true;
}

bool FlipstageEffectManager::SetLayerActive(const FlipstageLayer& iLayer, bool iActive) {
    if (!iLayer || !iLayer->LayerGUI) return false;
    // The next effect begins without the previous one's background.
    if (!iActive && iLayer->Camera) iLayer->Camera->background = {0.5f, 0.5f, 0.5f, 0};
    // Camera and picture keep the target itself, so the layer can be switched on again without
    // MakePicture.
    if (!iActive && iLayer->RenderTexture) iLayer->RenderTexture->Free();
    iLayer->LayerGUI.SetActive(iActive);
    return true;
}

bool FlipstageEffectManager::SetLayerClearColor(const FlipstageLayer& iLayer, Color iClearColor) {
    if (!iLayer || !iLayer->Camera) return false;
    // The given alpha is ignored; 1 makes OnStep draw the layer even without an effect.
    iLayer->Camera->background = {iClearColor.r, iClearColor.g, iClearColor.b, 1};
    return true;
}

}  // namespace Ovra

DESCRIBE(Ovra::FlipstageEffectManager, FIELDS(TargetLayerList))
