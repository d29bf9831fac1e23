/*
 * Drives one SpriteMotion and the animations nested in it, as a tree of instances that share one
 * FlipstageEffectPart. Initialize must come first: it hooks onText and builds the tree, and each
 * nested instance does the same for its own objects. Text that the motion passes goes to
 * OnUserData and line by line to RunCommand, which finds the target in the tree and then plays,
 * stops, sends a message or plays a sound. Terminate clears root_ and animation_ together, so the
 * playing methods test root_ before they read animation_.
 */
#include "ui/effects/FlipstageInstance.h"

#include "engine/core/Event.h"
#include "engine/core/Strings.h"
#include "engine/draw/Layers.h"
#include "ui/core/SystemSounds.h"
#include "ui/effects/FlipstageEffectManager.h"

namespace Ovra {

void FlipstageInstance::Initialize(SpriteMotion& root, std::shared_ptr<FlipstageEffectPart> part) {
    root_ = &root;
    animation_ = std::move(part);
    // The instance must already be owned by a shared_ptr, or weak_from_this gives an empty
    // pointer. The weak pointer keeps the motion from holding the instance alive; the locked one
    // keeps it alive until its commands have run, even if one of them ends the effect.
    root.onText = [self = weak_from_this()](const SpriteMotion::Text& passed) {
        if (const auto instance = self.lock()) instance->OnUserData(passed.text);
    };
    root.Stop();
    FindNested(*root.Host());
}

void FlipstageInstance::FindNested(::SceneObject& object) {
    Layers::Set(object, FlipstageEffectLayer::LayerName);
    for (::SceneObject* child : object.Children()) {
        SpriteMotion* nested = child->Part<SpriteMotion>();
        if (!nested) {
            FindNested(*child);
            continue;
        }
        auto instance = std::make_shared<FlipstageInstance>();
        instance->Initialize(*nested, animation_);
        instance->parent_ = this;
        // The key is the name of the containing object, not of the nested one: a motion on
        // "star_anim" inside "star" is found with Item("star"). A second motion directly inside
        // "star" would take the place of the first.
        instanceList_[object.Name()] = std::move(instance);
    }
}

void FlipstageInstance::Terminate() {
    for (const auto& [name, instance] : instanceList_) instance->Terminate();
    ReceiveMessageEvent = nullptr;
    PlaySoundEvent = nullptr;
    // Has to run while root_ is set, since Release puts the original materials back only then.
    ReleaseMaterialTexturesAll();
    if (root_) {
        root_->Stop();
        root_->onText = nullptr;
    }
    root_ = nullptr;
    parent_ = nullptr;
    animation_ = nullptr;
}

std::shared_ptr<FlipstageInstance> FlipstageInstance::Item(std::string_view name) const {
    const auto found = instanceList_.find(name);
    return found == instanceList_.end() ? nullptr : found->second;
}

std::vector<std::string> FlipstageInstance::ChildNameList() const {
    std::vector<std::string> names;
    for (const auto& [name, instance] : instanceList_) names.push_back(name);
    return names;
}

// ---- playing ----

void FlipstageInstance::Play(std::string_view iLabel) {
    if (root_ && animation_->IsEffectActive) root_->Play(root_->Label(iLabel));
}

void FlipstageInstance::Stop(std::string_view iLabel) {
    if (!root_ || !animation_->IsEffectActive) return;
    const int label = root_->Label(iLabel);
    if (label < 0) root_->Stop();
    else root_->Play(label, 0, label, 0);
}

Routine FlipstageInstance::WaitAnimation(bool isEnableSkip) {
    while (root_ && animation_->IsEffectActive && IsPlay() && !(isEnableSkip && isWaitSkip_)) co_await EndOfFrame();
}

// iCheckInstance is taken by value, so it stays alive over the frames of waiting. If it is
// terminated meanwhile, its root_ is null and the wait ends.
Routine FlipstageInstance::Prepare(std::shared_ptr<FlipstageInstance> iCheckInstance, int iWaitCount) {
    if (isPrepare_) co_return;
    SetWaitSkip(false, true);
    Play();
    while (iCheckInstance && iCheckInstance->root_ && !iCheckInstance->IsPlay()) co_await EndOfFrame();
    for (int i = 0; i < iWaitCount; ++i) co_await EndOfFrame();
    isPrepare_ = true;
}

void FlipstageInstance::SetWaitSkip(bool isSkip, bool isChild) {
    isWaitSkip_ = isSkip;
    if (isChild)
        for (const auto& [name, instance] : instanceList_) instance->SetWaitSkip(isSkip, true);
}

// ---- parts ----

bool FlipstageInstance::SetVisible(int iPartsNumber, bool isVisible, bool isSubParts) {
    return root_ && root_->SetHidden(iPartsNumber, !isVisible, isSubParts);
}

bool FlipstageInstance::SetAnimationPartActive(bool isActive) {
    if (!animation_ || animation_->IsEffectActive == isActive) return false;
    animation_->EffectGUI.SetActive(isActive);
    animation_->IsEffectActive = isActive;
    return true;
}

bool FlipstageInstance::SetRootActive(bool isActive) {
    ::SceneObject* holder = root_ ? root_->Host()->Parent() : nullptr;
    if (holder) holder->SetActive(isActive);
    return holder;
}

// ---- materials ----

static bool IsMarked(const Material& material, std::string_view key) {
    // The key "star" fits "mat_star_01", but neither "mat_starry_01" nor "star_01".
    return material.Name().find("_" + std::string(key) + "_") != std::string::npos;
}

bool FlipstageInstance::ReplaceMaterialTextures(std::string_view iMaterialFindKey, const Asset<Texture>& iReplaceTexture) {
    if (!root_ || !iReplaceTexture) return false;
    bool hasReplaced = false;
    std::vector<Asset<Material>>& materials = root_->Materials();
    for (size_t i = 0; i < materials.size(); ++i) {
        if (!materials[i] || !IsMarked(*materials[i], iMaterialFindKey)) continue;
        // try_emplace keeps an existing entry, so after a second replacement the saved material is
        // still the original and not the first copy.
        replaceMaterials_.try_emplace(i, materials[i]);
        materials[i] = materials[i]->Copy();
        materials[i]->SetMainTexture(iReplaceTexture);
        hasReplaced = true;
    }
    return hasReplaced;
}

bool FlipstageInstance::ReleaseMaterialTextures(std::string_view iMaterialFindKey) {
    return Release([&](const Material& material) { return IsMarked(material, iMaterialFindKey); });
}

bool FlipstageInstance::Release(const std::function<bool(const Material&)>& isMeant) {
    return std::erase_if(replaceMaterials_, [&](const auto& replaced) {
               const auto& [number, original] = replaced;
               if (!isMeant(*original)) return false;
               if (root_ && number < root_->Materials().size()) root_->Materials()[number] = original;
               return true;
           }) > 0;
}

// ---- commands on the frames ----

void FlipstageInstance::OnUserData(std::string_view text) {
    for (const std::string& line : Strings::Split(text, "\n")) Guarded("motion command", root_.Get(), [&] { RunCommand(Strings::Trim(line)); });
}

void FlipstageInstance::RunCommand(std::string_view line) {
    // this.star.gotoAndPlay("in"); splits into "this", "star" and the call. The first piece
    // chooses where the path starts, the middle ones lead down through Item, and the last one is
    // run. A call without a path acts on this instance.
    const std::vector<std::string> pieces = Strings::Split(line, ".");
    FlipstageInstance* target = this;
    if (pieces.size() > 1) {
        if (pieces[0] == "_root")
            while (target->parent_) target = target->parent_;
        else if (pieces[0] != "this") return;
    }
    for (size_t i = 1; i + 1 < pieces.size(); ++i) {
        target = target->Item(pieces[i]).get();
        if (!target) return;
    }

    const std::string call = Strings::Trim(pieces.back());
    // The search from index 1 demands a name before the bracket. In gotoAndPlay("loop"); open is
    // 11 and close is 18, so the argument is the 6 characters between them, quotes included. What
    // follows the bracket is ignored.
    const size_t open = call.find('(', 1), close = call.find(')', open);
    if (open == std::string::npos || close == std::string::npos) return;
    const std::string function = call.substr(0, open);
    std::string argument = call.substr(open + 1, close - open - 1);
    // Cuts one character off each end. The minimum keeps size() - 2 from going below zero; with 2,
    // an empty pair of quotes becomes an empty name, for which PlaySE starts no sound.
    const auto stripQuotes = [&](size_t shortest) {
        if (argument.size() >= shortest) argument = argument.substr(1, argument.size() - 2);
    };

    if (function == "stop") {
        if (target->root_) target->root_->Stop();
    } else if (function == "gotoAndStop") {
        stripQuotes(3);
        target->Stop(argument);
    } else if (function == "gotoAndPlay") {
        stripQuotes(3);
        target->Play(argument);
    } else if (function == "sendMessage" && ReceiveMessageEvent) {
        // Messages and sounds go to the handlers of the instance whose frame holds the command,
        // even if the path names another target.
        std::vector<std::string> arguments;
        for (const std::string& piece : Strings::Split(argument, ",")) {
            std::string_view one = arguments.emplace_back(Strings::Trim(piece));
            if (one.starts_with('"')) one.remove_prefix(1);
            if (one.ends_with('"')) one.remove_suffix(1);
            arguments.back() = std::string(one);
        }
        const auto receive = ReceiveMessageEvent;  // a copy, since the call may end the effect
        receive(arguments);
    } else if (function == "playSE" || function == "PlaySE") {
        stripQuotes(2);
        PlaySE(argument);
    }
}

void FlipstageInstance::PlaySE(const std::string& name) const {
    // The handler is asked before the checks below, so it also hears of sounds that
    // mIsDisableAutoSE keeps from being played here.
    if (PlaySoundEvent && !PlaySoundEvent(name)) return;
    if (name.empty() || !animation_ || animation_->mIsDisableAutoSE) return;
    SystemSounds::Play(name);
}

}  // namespace Ovra
