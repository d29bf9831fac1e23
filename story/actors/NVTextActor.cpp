/*
 * Types a line without a voice into the message window. The constructor fetches the texts once.
 * After that, onEnter shows the name, update works out the visible characters anew from the frame
 * count, and onExit shows the whole line, even if the typing isn't done.
 */
#include "story/actors/NVTextActor.h"

#include "frame/data/TextManager.h"
#include "session/CommuSettings.h"
#include "story/actors/TextActor.h"
#include "story/flow/CommuMessageWindowCtrl.h"

namespace Ovra {

static const CutRow textNv({"actor_text_nv"}, AddActor<NVTextActor>);

NVTextActor::NVTextActor(const Sequences& row) : ICutActorInterface(row), characterId(row.arg4) {
    const TextManager& texts = *TextManager::Instance();
    comment = texts.GetText(row.arg6);
    if (row.arg5 != "null") MessagerName = texts.GetText("display_character_" + row.arg5);
}

void NVTextActor::DispName() const { CommuMessageWindowCtrl::Instance()->SetNameWindow(MessagerName); }

void NVTextActor::onEnter() {
    frameCount_ = 0;
    DispName();
    CommuMessageWindowCtrl::Instance()->SetLine(comment, 0);
}
void NVTextActor::update() {
    // Doubling the time per character halves the speed. At 30 frames a second and 0.125 seconds
    // per character, frame 30 gives 1 / 0.25 = 4 characters.
    const float characters = float(++frameCount_) / float(CommuSettings::TARGET_FRAME_RATE) / (2 * TextActor::SecondsForOne(comment));
    CommuMessageWindowCtrl::Instance()->SetLine(comment, int(characters));
}
void NVTextActor::onExit() { CommuMessageWindowCtrl::Instance()->SetLine(comment); }

}  // namespace Ovra
