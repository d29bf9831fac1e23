// A line that somebody says: it is typed into the message window, character by character.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class TextActor : public ICutActorInterface {
public:
    std::string MessagerName;  // on the name plate; empty for none
    std::string comment;       // the line, with its markup
    std::string FullTextWithoutTag;
    std::string cuesheet, cuename;  // its voice
    std::string characterId;        // who says it

    explicit TextActor(const Sequences& row);
    void AssignProducerName();  // also updates the texts
    bool IsNovoice() const { return cuesheet == "se_system"; }
    int GetFrameLengthFromText() const;
    static float SecondsForOne(std::string_view text);  // how long one of its characters takes
    void UpdateActorFromTo();   // sets its end: that of the text or the voice, whichever is later
    void DispName() const;

    void onEnter() override;
    void update() override;
    void onExit() override;
    void onBreak() override { onExit(); }
    void onSkip() override { onExit(); }

private:
    std::string rowDisplayCharacterId_, rowMessageId_;
    float secondsForOne_ = 0;  // from the text before the producer's name is inserted
    int frameCount_ = 0;
};

}  // namespace Ovra
