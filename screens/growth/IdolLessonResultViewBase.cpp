/*
 * Runs the course of a result screen: load the card, let the derived class fill its rows, play the
 * presentation, and jump to the final state on a touch. The derived class queues values with
 * CountUp during initialization; the counting and the cancel step both read that queue. The
 * presentation runs as a routine of its own, and the main routine watches it through two flags,
 * one for its end and one for a touch.
 */
#include "screens/growth/IdolLessonResultViewBase.h"

#include "catalog/CardUtility.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Touches.h"
#include "screens/growth/LessonResultCommon.h"
#include "shell/views/Effect2dGenerator.h"
#include "sound/RepeatingSound.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"

namespace Ovra::Lumeth {

namespace {
// Time for one value. Values count one after another, so three of them take three seconds.
constexpr float CountSeconds = 1;
}

// A gain of 0 or less adds no suffix.
std::string IdolLessonResultViewBase::_GetParamString(int iParam, int iUpParam) {
    return Vyxo::NumberFormat(iParam) + (iUpParam < 1 ? "" : Format("(<color=#2800FF>+{0:#,0}</color>)", iUpParam));
}
std::string IdolLessonResultViewBase::_GetParamString(int iParam, int iMaxParam, int iUpParam) {
    return iUpParam < 1 ? Format("{0}/{1}", iParam, iMaxParam)
                        : Format("<color=#2800FF>{0}</color>/{1}(<color=#2800FF>+{2}</color>)", iParam, iMaxParam, iUpParam);
}

Vyxo::VyxoGUI IdolLessonResultViewBase::Value(int row) const { return Vyxo::GetGUI(ParameterTextList.at(size_t(row)), "Text"); }
// Stores the gain, not the final value: 100 to 150 is kept as 100 and 50.
void IdolLessonResultViewBase::CountUp(int row, int before, int after) { countUpInfoList_.push_back({Value(row), before, after - before}); }

// ---- stages ----

Routine IdolLessonResultViewBase::OnInitialize() {
    co_await NextFrame();
    FitWidth(*Host()->Find("Body"));
    // Calls into the derived class, which must already hold its reply at this point.
    cardStatus_ = _GetCardStatus();
    co_await CardUtility::LoadCardSprite(std::vector{cardStatus_});
    co_await _InitializeResult();
    // Shows old values with their gain, such as 100(+50), once _InitializeResult has queued them.
    for (const CountUpInfo& value : countUpInfoList_) value.TargetText.SetText(_GetParamString(value.BeforeParam, value.UpParam));
    mResultCommon->Initialize(cardStatus_);
}

// Notices touches even while touch input is locked.
void IdolLessonResultViewBase::OnUpdate() { touchEvent_ |= Touches::IsDown(0); }

// Ends the wait when the presentation calls _EndUpdate, finishes or is interrupted by a touch. If
// _EndUpdate wasn't called, the final state is set by _CancelUpdate; if it was, the routine may
// run on by itself.
Routine IdolLessonResultViewBase::OnUpdateCoroutine() {
    const TouchLock lock;
    updateFlg_ = true;
    RoutineHandle presentation = StartRoutine(_UpdateResult());
    while (updateFlg_ && presentation.IsRunning() && !touchEvent_) co_await NextFrame();
    if (updateFlg_) {
        updateFlg_ = false;
        // Stopped first, so that it can't overwrite the final values.
        presentation.Stop();
        co_await _CancelUpdate();
    }
    mResultCommon->EnableShowDetail = true;
}

Routine IdolLessonResultViewBase::OnEndView() {
    Effect2dGenerator::Instance()->DeleteAll();
    co_return;
}

// Until the result is complete, back only skips the presentation; after that it leaves the screen.
void IdolLessonResultViewBase::OnClickViewReturn() {
    if (mResultCommon->EnableShowDetail) ReturnView(cardStatus_.resource_id);
    else touchEvent_ = true;
}

// ---- what counts up ----

Routine IdolLessonResultViewBase::_CountUpUpdate() {
    const Sonex::RepeatingSound counting("se_system", "count_up");
    // Loops over a copy, since the routine waits between steps and the member could change
    // meanwhile.
    for (const CountUpInfo& value : std::vector(countUpInfoList_))
        for (float elapsed = 0; elapsed < CountSeconds;) {
            co_await NextFrame();
            elapsed = std::min(elapsed + FrameTime::Delta(), CountSeconds);
            const float shown = float(value.BeforeParam) + elapsed / CountSeconds * float(value.UpParam);
            // The last step uses the integer sum, so float rounding can't leave the value one
            // short. Halfway from 100 to 150 it shows 125.
            value.TargetText.SetText(_GetParamString(elapsed < CountSeconds ? int(shown) : value.BeforeParam + value.UpParam, value.UpParam));
        }
}

Routine IdolLessonResultViewBase::_CancelUpdate() {
    for (const CountUpInfo& value : countUpInfoList_) value.TargetText.SetText(_GetParamString(value.BeforeParam + value.UpParam, value.UpParam));
    co_await NextFrame();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolLessonResultViewBase, FIELDS(ParameterTextList, mResultCommon), HANDLERS(OnClickOK))
