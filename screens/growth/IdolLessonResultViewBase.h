// Base of the result screens of lessons and awakenings: the card's values count up; a touch shows the final values at once. Then the OK
// and back buttons return to the lesson or to the list of cards.
//
//   class DanceResultView : public IdolLessonResultViewBase {
//   protected:
//       Connection::CardStatus _GetCardStatus() const override;  the card as it is now
//       Routine _InitializeResult() override;                    fills the rows and countUpInfoList_
//       Routine _UpdateResult() override;                        co_await _CountUpUpdate(); ... _EndUpdate();
//       Routine _CancelUpdate() override;                        after a touch: calls the base version, then shows its own final state
//   };
#pragma once
#include <optional>
#include <vector>

#include "shell/views/ViewBase.h"
#include "shell/views/ViewManager.h"
#include "ui/core/VyxoGUI.h"
#include "wire/Common.h"

namespace Ovra::Lumeth {

class LessonResultCommon;

class IdolLessonResultViewBase : public ViewBase {
    COMPONENT(IdolLessonResultViewBase, ViewBase)
public:
    std::vector<Ref<SceneObject>> ParameterTextList;  // rows; Value() returns their child "Text"
    Ref<LessonResultCommon> mResultCommon;

    void OnClickOK() { OnClickViewReturn(); }
    void OnClickViewReturn() override;

    static std::string _GetParamString(int iParam, int iUpParam);                 // 12(+3)
    static std::string _GetParamString(int iParam, int iMaxParam, int iUpParam);  // 12/40(+3)

protected:
    struct CountUpInfo {
        Vyxo::VyxoGUI TargetText;
        int BeforeParam, UpParam;
    };

    IdolLessonResultViewBase() = default;
    // Reads the reply from the previous screen. If there is none, since the player came back from a later screen, opens `list`.
    template <class Reply>
    bool Take(std::optional<Reply>& reply, Ovra::ViewType list) {
        if (const auto* given = Given<Reply>()) reply = *given;
        else {
            JumpView(list);
            ViewManager::Instance()->ClearViewStack(ViewType);
        }
        return reply.has_value();
    }
    virtual Connection::CardStatus _GetCardStatus() const = 0;
    virtual Routine _InitializeResult() = 0;
    virtual Routine _UpdateResult() = 0;
    virtual Routine _CancelUpdate();

    Routine _CountUpUpdate();
    void _EndUpdate() { updateFlg_ = false; }
    Vyxo::VyxoGUI Value(int row) const;
    void CountUp(int row, int before, int after);

    Routine OnInitialize() override;
    void OnUpdate() override;
    Routine OnUpdateCoroutine() override;
    Routine OnEndView() override;

    Connection::CardStatus cardStatus_;
    std::vector<CountUpInfo> countUpInfoList_;

private:
    bool updateFlg_ = false, touchEvent_ = false;
};

}  // namespace Ovra::Lumeth
