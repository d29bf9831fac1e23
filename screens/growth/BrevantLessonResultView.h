// The result of a master lesson. At the highest rank, the idol may get a costume.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/growth/IdolLessonResultViewBase.h"
#include "wire/Cards.h"

class Image;

namespace Ovra {

class GetCostumeContent : public ViewPopupContentBase {
    COMPONENT(GetCostumeContent, ViewPopupContentBase)
public:
    Ref<Image> IconImage;
    int CostumeID = 0;
    void Initialize() override;
};

namespace Lumeth {

// Rows of ParameterTextList: level, life, vocal, dance, visual, skill name, skill level, skill, and what N cards show in place of a skill.
class BrevantLessonResultView : public IdolLessonResultViewBase {
    COMPONENT(BrevantLessonResultView, IdolLessonResultViewBase)
protected:
    Connection::CardStatus _GetCardStatus() const override { return reply_->after_card; }
    Routine _InitializeResult() override;
    Routine _UpdateResult() override;
    Routine _CancelUpdate() override;

private:
    Routine OnInitialize() override;
    Routine _FinishUpdate();
    Routine _CheckGetCostume();
    void PlayVoice() const;

    std::optional<Connection::MasterLessonReply> reply_;
};

}  // namespace Lumeth
}  // namespace Ovra
