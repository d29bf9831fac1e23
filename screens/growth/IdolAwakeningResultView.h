// The awakened card, its new values, and the story that it has unlocked.
#pragma once
#include "screens/growth/IdolLessonResultViewBase.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth {

// Rows of ParameterTextList: level, life, vocal, dance, visual, the idol's line.
class IdolAwakeningResultView : public IdolLessonResultViewBase {
    COMPONENT(IdolAwakeningResultView, IdolLessonResultViewBase)
public:
    void OnClickFlavorText();

protected:
    Connection::CardStatus _GetCardStatus() const override { return reply_->after_card; }
    Routine _InitializeResult() override;
    Routine _UpdateResult() override;
    Routine _CancelUpdate() override;

private:
    Routine OnInitialize() override;
    Routine _FinishUpdate();
    Routine _ReleaseEpisode();

    std::optional<Connection::AwakeLessonReply> reply_;
};

}  // namespace Ovra::Lumeth
