// The result of a lesson: experience, levels, and perhaps a higher skill level.
#pragma once
#include "screens/growth/IdolLessonResultViewBase.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth {

// Rows of ParameterTextList: experience, level, life, vocal, dance, visual, skill name, skill level, skill description, experience to the
// next level, and the text that N cards show in place of a skill.
class IdolNormalLessonResultView : public IdolLessonResultViewBase {
    COMPONENT(IdolNormalLessonResultView, IdolLessonResultViewBase)
public:
    Ref<SceneObject> NextExpBarObject;
    std::vector<Asset<SceneObject>> EffectBlueprintList;  // in this order: new level, highest level, new skill level, highest skill level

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
    int progressStatus_ = 0;  // 0: the new levels of card and skill must still be shown; 1: only the skill's; 2: neither
};

}  // namespace Ovra::Lumeth
