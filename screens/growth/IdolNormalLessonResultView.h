// The result of a lesson: experience, levels, and perhaps a higher skill level.
#pragma once
#include "screens/growth/IdolLessonResultViewBase.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth {

// Rows: experience, level, life, vocal, dance, visual, skill name, skill level, skill; experience to the next level; what
// N cards show in place of a skill.
class IdolNormalLessonResultView : public IdolLessonResultViewBase {
    COMPONENT(IdolNormalLessonResultView, IdolLessonResultViewBase)
public:
    Ref<SceneObject> NextExpBarObject;
    std::vector<Asset<SceneObject>> EffectBlueprintList;  // a level, the last one; a skill level, the last one

protected:
    Connection::CardStatus _GetCardStatus() const override { return reply_->after_card_status; }
    Routine _InitializeResult() override;
    Routine _UpdateResult() override;
    Routine _CancelUpdate() override;

private:
    Routine OnInitialize() override;
    void _SetNextExpBar(float iExp, int iMaxLv);
    Routine _AdvanceExp(int iFromExp, int iToExp);
    void ShowLevel();
    void ShowSkill();
    void PlayEffect(int kind, bool isLast) const;

    std::optional<Connection::NormalLessonReply> reply_;
    float barMaxWidth_ = 0;
    int progressStatus_ = 0;  // 1: the level is shown, 2: the skill, too
};

}  // namespace Ovra::Lumeth
