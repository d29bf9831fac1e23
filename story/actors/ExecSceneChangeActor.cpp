/*
 * Plays a wipe over the screen with its sound. onEnter starts the effect and keeps it, update
 * counts frames and may push it forward, and a pause sets the speed of its animation to 0 until
 * the story resumes.
 */
#include "story/actors/ExecSceneChangeActor.h"

#include "sound/SoundManager.h"
#include "story/flow/ADVFlipstageExecuter.h"
#include "ui/effects/SceneChangeEffect.h"

namespace Ovra {

static const CutRow execSceneChange({"actor_exec_scene_change"}, AddActor<ExecSceneChangeActor>);

void ExecSceneChangeActor::onEnter() {
    frame_ = 0;
    effect_ = ADVFlipstageExecuter::Instance()->ExecSceneChangeEffect(ctype_ == "2" ? SceneChangeEffect::CHANGE_2 : SceneChangeEffect::CHANGE_1,
                                                                      {.bReverse = dir_ == "1"});
    using Sonex::SoundManager;
    SoundManager::Instance()->playOneShot(SoundManager::SE, "se_system", "wipe_common", 0);
}

void ExecSceneChangeActor::update() {
    constexpr int covered = 30;
    // The count goes up on each update, whatever the effect does. From the 30th update on, the
    // effect is skipped forward if it is still in the step CHANGE.
    if (++frame_ >= covered && effect_ && effect_->GetStep() == SceneChangeEffect::CHANGE) effect_->Skip();
}

void ExecSceneChangeActor::SetSpeed(float speed) {
    // Each link of this chain may be null, for example effect_ before onEnter, and then the speed
    // stays as it is.
    const auto root = effect_ ? effect_->GetRootInstance(0) : nullptr;
    const auto wipe = root ? root->Item("main") : nullptr;
    if (wipe && wipe->GetFlipstageRoot()) wipe->GetFlipstageRoot()->speed = speed;
}

}  // namespace Ovra
