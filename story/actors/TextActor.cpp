/*
 * Types a spoken line into the message window and works out how long it lasts. One row becomes
 * three actors, for text, voice and mouth, and the text's last frame is handed to the other two.
 * The constructor builds the texts and the typing speed, on which UpdateActorFromTo then relies.
 * While the cut runs, the visible part of the line follows from the frame count alone.
 */
#include "story/actors/TextActor.h"

#include <algorithm>
#include <stdexcept>

#include "engine/audio/CueSheet.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Markup.h"
#include "frame/data/TextManager.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "story/actors/LipActors.h"
#include "story/actors/VoiceActor.h"
#include "story/flow/CommuMessageWindowCtrl.h"

namespace Ovra {
namespace {

// One frame at 60 frames per second.
constexpr float frameMilliseconds = 16.666668f;

std::string WithoutTags(const std::string& text) {
    std::string plain;
    Markup markup;
    markup.Begin(text, {}, true);
    while (markup.Next()) Strings::Append(plain, markup.character);
    return plain;
}

// The text's end must be known before it is copied. The mouth gets it first as a default, which
// UpdateActorLength may then replace by the length of the lip movements.
const CutRow row({"actor_text", "add_text"}, [](const Sequences& row, Cut& cut) {
    auto text = std::make_unique<TextActor>(row);
    text->UpdateActorFromTo();
    auto voice = std::make_unique<VoiceActor>(row);
    voice->to = text->to;
    auto mouth = std::make_unique<VoiceMouthCorvaultActor>(row, text->cuename);
    mouth->to = text->to;
    mouth->UpdateActorLength();
    AddTo(cut, std::move(mouth));
    AddTo(cut, std::move(voice));
    AddTo(cut, std::move(text));
});

}  // namespace

TextActor::TextActor(const Sequences& row)
    : ICutActorInterface(row), cuesheet(row.arg7), cuename(row.arg8), characterId(row.arg4), rowDisplayCharacterId_(row.arg5),
      rowMessageId_(row.arg6) {
    AssignProducerName();
}

// Calling this again renews the texts but not `to`, which needs another UpdateActorFromTo if the
// name's length has changed.
void TextActor::AssignProducerName() {
    TextManager& texts = *TextManager::Instance();
    const auto& ticket = CommuSettings::lumethAdvScenario;
    const std::string producer = ticket ? ticket->ProducerNameWithoutP : "";
    const std::string callKey = "ld_idol_p_call_" + characterId;
    // An idol may have her own way to address the producer. If no such text is registered, the
    // plain name is used.
    const std::string called = texts.IsRegistTextKey(callKey) ? texts.GetText(callKey, producer) : producer;
    const std::string text = texts.GetText(rowMessageId_);
    // Measured before the name goes in: a Japanese name in a line of Latin letters would otherwise
    // change the typing speed of the whole line.
    secondsForOne_ = SecondsForOne(text);
    comment = Strings::Replace(text, CommuSettings::MESSAGE_PRODUCER_TAG, called);
    FullTextWithoutTag = WithoutTags(comment);

    if (Strings::EqualIgnoringCase(rowDisplayCharacterId_, "p")) MessagerName = producer + "P";
    else MessagerName = rowDisplayCharacterId_ == "null" ? "" : texts.GetText("display_character_" + rowDisplayCharacterId_);
    if (CommuMessageWindowCtrl::IsNobody(MessagerName)) MessagerName.clear();
}

// One such byte anywhere gives the whole text the full time per character. The cast matters
// because char may be signed, and 0xE3 would then compare as a negative number.
float TextActor::SecondsForOne(std::string_view text) {
    // Japanese characters begin with such a byte.
    const bool isOfLetters = std::ranges::none_of(text, [](char byte) { return uint8_t(byte) >= 0xE3; });
    return CommuSettings::TEXT_1CHAR_SPEED_SEC * (isOfLetters ? CommuSettings::TEXT_LETTER_SHARE : 1);
}

int TextActor::GetFrameLengthFromText() const {
    // At 0.125 seconds per character and 30 frames a second, 20 characters take 75 frames. An
    // empty line still gets one frame.
    return std::max(1, int(secondsForOne_ * float(Strings::Length(comment)) * float(CommuSettings::TARGET_FRAME_RATE)));
}

const Cue* TextActor::Voice() const { return IsNovoice() ? nullptr : Sonex::SoundManager::getCueInfo(cuesheet, cuename); }

void TextActor::UpdateActorFromTo() {
    int frames = GetFrameLengthFromText();
    if (CommuSettings::isVoice) {
        // With voices on, a row without a cue sheet or cue name keeps the end it already has.
        if (cuesheet.empty() || cuename.empty()) return;
        const Cue* voice = Voice();
        if (voice && voice->length > 0) {
            // Fractions are dropped: 1010 ms give 60 frames. If typing takes 75, the line lasts
            // 75. A voice shorter than one frame gives 0 and throws.
            const int heard = int(float(voice->Milliseconds()) / frameMilliseconds);
            if (heard < 1) throw std::runtime_error("TextActor's voice_frame_count <= 0 is not permitted. something wrong. ");
            frames = std::max(frames, heard);
        }
    }
    to = from_cut + frames;
}

void TextActor::DispName() const { CommuMessageWindowCtrl::Instance()->SetNameWindow(MessagerName); }

void TextActor::onEnter() {
    frameCount_ = 0;
    DispName();
    CommuMessageWindowCtrl::Instance()->SetLine(comment, 0);
}
void TextActor::update() {
    // The count goes on rising after the last character if the voice lasts longer than the typing.
    const float characters = float(++frameCount_) / float(CommuSettings::TARGET_FRAME_RATE) / secondsForOne_;
    CommuMessageWindowCtrl::Instance()->SetLine(comment, int(characters));
}
void TextActor::onExit() { CommuMessageWindowCtrl::Instance()->SetLine(comment); }

}  // namespace Ovra
