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
    void AssignProducerName();  // and all texts anew
    bool IsNovoice() const { return cuesheet == "se_system"; }
    int GetFrameLengthFromText() const;
    static float SecondsForOne(std::string_view text);  // how long one of its characters takes
    void UpdateActorFromTo();   // its end, by the longer of text and voice
    void DispName() const;

    void onEnter() override;
    void update() override;
    void onExit() override;
    void onBreak() override { onExit(); }
    void onSkip() override { onExit(); }

private:
    std::string rowDisplayCharacterId_, rowMessageId_;
    float secondsForOne_ = 0;  // by the text itself, whatever the producer is called
    int frameCount_ = 0;
};

}  // namespace Ovra
