#include "ui/controls/VyxoDialogSystem.h"

#include <algorithm>
#include <utility>

#include "engine/toolkit/TouchArea.h"
#include "ui/core/VyxoGUI.h"

namespace Vyxo::Dialog {

VyxoDialogBase* VyxoDialogSystem::ShowDialog(SceneObject* dialogObject, uint32_t priority) {
    const auto dialog = dialogObject->Get<VyxoDialogBase>();
    if (!dialog) return nullptr;
    dialog->DialogID = nextDialogID_++;
    dialogObject->SetName("Dialog" + std::to_string(dialog->DialogID));
    dialogObject->SetParent(&*DialogParentObject, false);
    dialogObject->SetActive(false);
    dialogList_.push_back({dialog, dialog->DialogID, priority});
    return dialog;
}

// ---- queries ----

bool VyxoDialogSystem::IsShowDialog(uint32_t id) const {
    return std::ranges::any_of(dialogList_, [id](auto& info) { return info.DialogID == id; });
}

Routine VyxoDialogSystem::WaitHiddenDialog(uint32_t id) {
    while (IsShowDialog(id)) co_await EndOfFrame();
}

Ref<VyxoDialogBase> VyxoDialogSystem::GetDialog(uint32_t id) const {
    for (const DialogInfo& info : dialogList_)
        if (info.DialogID == id) return info.Dialog;
    return nullptr;
}

// The dialog that is drawn last, in front of the others.
const VyxoDialogSystem::DialogInfo* VyxoDialogSystem::Foreground(std::optional<DialogStatus> status) const {
    const DialogInfo* found = nullptr;
    int index = -1;
    for (const DialogInfo& info : dialogList_) {
        if (!info.Dialog || (status && info.Dialog->Status != *status)) continue;
        const int own = info.Dialog->Host()->SiblingIndex();
        if (own > index) found = &info, index = own;
    }
    return found;
}

Ref<VyxoDialogBase> VyxoDialogSystem::GetForegroundDialog(std::optional<DialogStatus> status) const {
    const DialogInfo* info = Foreground(status);
    return info ? info->Dialog : nullptr;
}

std::vector<Ref<VyxoDialogBase>> VyxoDialogSystem::GetShowDialogList(std::optional<DialogStatus> status) const {
    std::vector<Ref<VyxoDialogBase>> list;
    for (const DialogInfo& info : dialogList_)
        if (info.Dialog && (!status || info.Dialog->Status == *status)) list.push_back(info.Dialog);
    return list;
}

// ---- hiding ----

void VyxoDialogSystem::Hide(DialogInfo& info) {
    if (!std::exchange(info.HiddenFlg, true)) info.QuestionsEnd = nextDialogID_;
}

void VyxoDialogSystem::HiddenDialog(uint32_t id) {
    for (DialogInfo& info : dialogList_)
        if (info.DialogID == id) return Hide(info);
}

void VyxoDialogSystem::HiddenAllDialog() {
    for (DialogInfo& info : dialogList_) Hide(info);
}

// ---- every frame ----

void VyxoDialogSystem::OnLateStep() {
    if (!askers_.empty()) DestroyAskers();
    if (dialogList_.empty()) return;
    AppearDialogs();
    DisappearDialogs();
    DestroyDialogs();
}

// Finds the highest priority among the waiting dialogs and opens all that have it, unless the active dialog in front has a higher one.
void VyxoDialogSystem::AppearDialogs() {
    std::optional<uint32_t> priority;
    for (const DialogInfo& info : dialogList_)
        if (info.Dialog && info.Dialog->Status == DialogStatus::Init) priority = std::max(priority.value_or(0), info.Priority);
    if (!priority) return;
    if (const DialogInfo* front = Foreground(DialogStatus::Active); front && front->Priority > *priority) return;

    // Collects the dialogs before it opens any: those that are added to dialogList_ meanwhile wait for the next frame.
    std::vector<Ref<VyxoDialogBase>> appearing;
    for (const DialogInfo& info : dialogList_)
        if (info.Dialog && info.Dialog->Status == DialogStatus::Init && info.Priority == *priority) appearing.push_back(info.Dialog);
    for (const Ref<VyxoDialogBase>& dialog : appearing) {
        if (!dialog) continue;
        dialog->Status = DialogStatus::Appear;
        StartRoutine(AppearDialog(dialog));
    }
}

void VyxoDialogSystem::DisappearDialogs() {
    for (size_t i = 0; i < dialogList_.size(); ++i) {
        const DialogInfo info = dialogList_[i];
        if (!info.HiddenFlg || !info.Dialog || info.Dialog->Status != DialogStatus::Active) continue;
        info.Dialog->Status = DialogStatus::Dissapear;
        StartRoutine(DisappearDialog(info.Dialog));
    }
}

// Removes closed dialogs, the newest first. A dialog that other code has destroyed is also reported as closed, since callers wait for that.
void VyxoDialogSystem::DestroyDialogs() {
    for (size_t i = dialogList_.size(); i-- > 0;) {
        if (i >= dialogList_.size()) continue;
        const DialogInfo info = dialogList_[i];
        if (info.Dialog && info.Dialog->Status != DialogStatus::Term) continue;
        if (info.Dialog) {
            if (IsAsking(info.DialogID, info.QuestionsEnd)) {
                const VyxoGUI gui(info.Dialog->Host());
                gui.SetAlpha(0);
                gui.SetEnableCollision(false);
                askers_.push_back({info.Dialog->Host(), info.DialogID, info.QuestionsEnd});
            } else Destroy(info.Dialog->Host());
        }
        dialogList_.erase(dialogList_.begin() + i);
        HiddenEvent(info.DialogID);
    }
}

bool VyxoDialogSystem::IsAsking(uint32_t id, uint32_t questionsEnd) const {
    return std::ranges::any_of(dialogList_, [=](const DialogInfo& info) { return info.DialogID > id && info.DialogID < questionsEnd; });
}

// Destroys an Asker one frame after the last dialog that it waited for has closed. By then, its code has received the answer.
void VyxoDialogSystem::DestroyAskers() {
    std::erase_if(askers_, [this](const Asker& asker) {
        if (IsAsking(asker.DialogID, asker.QuestionsEnd)) return false;
        if (asker.Dialog) Destroy(asker.Dialog.Get());
        return true;
    });
}

namespace {

// While a dialog opens or closes, neither it nor those behind it get touches.
struct Cover {
    explicit Cover(const SceneObject& dialog) : area(SceneObject::Create("Cover", dialog.Parent())) {
        area->place.MakeRect().SetAnchors({0, 0}, {1, 1});
        area->place.Rect()->SetSizeDelta({});
        area->Add<TouchArea>();
        area->SetSiblingIndex(dialog.SiblingIndex() + 1);
    }
    Cover(const Cover&) = delete;
    ~Cover() {
        if (area) Destroy(area.Get());
    }

    const Ref<SceneObject> area;
};

}  // namespace

// A dialog whose routine fails is closed, so that its callers continue.
Routine VyxoDialogSystem::AppearDialog(Ref<VyxoDialogBase> dialog) {
    const Cover cover(*dialog->Host());
    VyxoGUI gui(dialog->Host());
    gui.SetActive(true);
    gui.SetAlpha(0);
    co_await EndOfFrame();
    try {
        dialog->Initialize();
        ShowEvent(dialog->DialogID);
        co_await StartRoutine(dialog->Appear());
        co_await StartRoutine(dialog->BeSeen());
        dialog->Status = DialogStatus::Active;
    } catch (...) {
        LogFailure("dialog", dialog.Get());
        if (!dialog) co_return;
        dialog->Status = DialogStatus::Term;
        dialog->Terminate();
    }
}

Routine VyxoDialogSystem::DisappearDialog(Ref<VyxoDialogBase> dialog) {
    const Cover cover(*dialog->Host());
    try {
        co_await StartRoutine(dialog->Disappear());
    } catch (...) {
        LogFailure("dialog", dialog.Get());
    }
    if (!dialog) co_return;
    dialog->Status = DialogStatus::Term;
    dialog->Terminate();
}

}  // namespace Vyxo::Dialog

DESCRIBE(Vyxo::Dialog::VyxoDialogSystem, FIELDS(DialogParentObject, ShowEvent, HiddenEvent))
