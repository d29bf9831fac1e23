/*
 * Fills the board in Initialize: the first three lines get an idol's name and a task, further
 * lines are hidden, and the line at Watched gets a button that opens AdvVoiceDLContent. While the
 * popup is active, OnActiveStep lets the back key close it.
 */
#include "home/screen/ScheduleBoardPopup.h"

#include "catalog/IdolUtility.h"
#include "engine/data/Resources.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AdvVoiceDLContent.h"
#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"

namespace Ovra {

namespace {

constexpr int Records = 3, Watched = 2;  // Watched: the index of the line with a button

}  // namespace

Ref<PopupBase> ScheduleBoardPopup::ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    return PopupManager::Instance()->ShowPopup(Resources::Get<SceneObject>("Popup/Home/ScheduleBoardPopup").Get(), std::move(iOnHiddenCallback),
                                               std::move(iOnDestroyCallback));
}

void ScheduleBoardPopup::Initialize() {
    PopupBase::Initialize();
    scheduleNum_ = Records;
    // The loop runs over goRecords_, so a board with fewer lines than Records just shows fewer.
    for (int i = 0; i < int(goRecords_.size()); ++i) {
        const auto record = Vyxo::GetGUI(goRecords_[i], "Active");
        if (!record) continue;
        record.SetActive(i < scheduleNum_);
        if (i >= scheduleNum_) continue;
        record.GetGUI("Target").SetText(IdolUtility::GetFullName(i + 1));
        record.GetGUI("Action").SetText(TextOf(Format("schedule_todo_{0:D2}", i + 1)));
        const auto time = record.GetGUI("EndTime/Text"), button = record.GetGUI("EndTime/Btn");
        if (!time || !button) continue;
        time.SetActive(false);
        button.SetActive(i == Watched);
        if (i == Watched) button.VyxoButton->SetOnClickEvent([] { AdvVoiceDLContent::ShowPopup(); });
    }
}

void ScheduleBoardPopup::OnActiveStep() {
    // Another popup, such as the one that the button opens, may be in front; the back key must not
    // close the board behind it.
    if (GeneralUtility::IsPressBackKey() && Vyxo::Dialog::VyxoDialogSystem::Instance()->GetForegroundDialog() == this) OnCloseBtn();
}

}  // namespace Ovra

DESCRIBE(Ovra::ScheduleBoardPopup, FIELDS(goRecords_), HANDLERS(OnCloseBtn))
