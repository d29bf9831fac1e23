/*
 * Plays an effect and moves a window when a state machine calls, and answers it with events on the
 * same object. OnStart must set the text callback before Shine plays, since that callback ends the
 * effect at "stop".
 */
#include "debug/MotionTrial.h"

#include "engine/core/Log.h"
#include "engine/motion/SpriteMotion.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"

DESCRIBE(MotionTrial, FIELDS(burst, window, stage), HANDLERS(Shine, Fade, Dip))

void MotionTrial::Send(const char* event) { Host()->Get<StateMachine>()->Send(event); }

void MotionTrial::OnStart() {
    burst->onText = [this](const SpriteMotion::Text& passed) {
        if (passed.text == "stop") {
            passed.root.Stop();
            Send("resting");
        } else {
            Log::Info("the effect says: " + passed.text);
        }
    };
}

void MotionTrial::Shine() { burst->Play(burst->Label("start")); }
void MotionTrial::Fade() { burst->Play(burst->Label("out")); }

void MotionTrial::Dip() {
    Sequence sequence;
    // The return runs from 0.6 to 1.1 s, so the shake at 1 s starts just before the window
    // settles.
    sequence.At(0, Tween::AnchoredY(window, -60, 0.3f)).At(0.6f, Tween::AnchoredY(window, 80, 0.5f, EaseType::OutBack));
    sequence.At(1, Tween::Shake(stage, 0.4f, 12, 8)).OnEnd([this] { Send("dipped"); });
}
