// A spoken line or narration: it is typed into the message window, character by character.
#pragma once
#include "story/engine/ICutActorInterface.h"

struct Cue;

namespace Ovra {

class TextActor : public ICutActorInterface {
public:
    std::string MessagerName;  // the speaker's name on the name plate; empty: no name
    std::string comment;       // the line, with its markup
    std::string FullTextWithoutTag;
    std::string cuesheet, cuename;  // its voice
    std::string characterId;        // the idol who says it; empty if the speaker is no idol

    explicit TextActor(const Sequences& row);
    void AssignProducerName();  // builds the texts with the producer's present name
    bool IsNovoice() const { return cuesheet == "se_system"; }
    const Cue* Voice() const;  // null if nobody speaks the line, or if its voice isn't loaded
    int GetFrameLengthFromText() const;
    static float SecondsForOne(std::string_view text);  // the time for typing one character of this text
    void UpdateActorFromTo();                           // sets `to`, the last frame: when the typing or the voice ends, whichever is later
    void DispName() const;

    void onEnter() override;
    void update() override;
    void onExit() override;
    void onBreak() override { onExit(); }
    void onSkip() override { onExit(); }

private:
    std::string rowDisplayCharacterId_, rowMessageId_;
    float secondsForOne_ = 0;  // computed from the text before the producer's name is inserted
    int frameCount_ = 0;
};

}  // namespace Ovra
