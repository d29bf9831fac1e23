/*
 * Plays the wipe on the child "main" and tracks its step. OnRun sets CHANGE at the start and END
 * once the animation is over; between them, messages from the animation or calls of Skip move the
 * step on.
 */
#include "ui/effects/SceneChangeEffect.h"

namespace Ovra {

std::string SceneChangeEffect::GetBlueprintPathName(enTYPE in_enType) {
    switch (in_enType) {
        case CHANGE_1: return "scene_change1/root_Control";
        case CHANGE_2: return "scene_change2/root_Control";
    }
    return {};
}

Routine SceneChangeEffect::OnRun() {
    instanceMain_ = GetChild("main");
    if (!instanceMain_) co_return;
    instanceMain_->ReceiveMessageEvent = [this](const std::vector<std::string>& arguments) { ReceiveMessage(arguments); };
    enStep_ = CHANGE;
    instanceMain_->Play(Label("start"));
    co_await instanceMain_->WaitAnimation(true);
    enStep_ = END;
}

bool SceneChangeEffect::Skip() {
    if (enStep_ != CHANGE && enStep_ != HIDE) return false;
    // The step moves on here as well, so a later "hide" message finds HIDE and is ignored. With
    // bReverse, CHANGE plays "hide2".
    instanceMain_->Play(Label(enStep_ == CHANGE ? "hide" : "hide_end"));
    enStep_ = enStep_ == CHANGE ? HIDE : HIDE_END;
    return true;
}

void SceneChangeEffect::ReceiveMessage(const std::vector<std::string>& iArgs) {
    if (iArgs.empty()) return;
    if (iArgs[0] == "hide" && enStep_ == CHANGE) enStep_ = HIDE;
    if (iArgs[0] == "hide_end" && enStep_ == HIDE) enStep_ = HIDE_END;
}

}  // namespace Ovra
