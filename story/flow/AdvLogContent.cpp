/*
 * Shows the story's lines in a scroll list within a popup. ShowPopup hands over the log,
 * Initialize sets the number of items and scrolls to the end, and the list calls
 * RefreshElementEvent to fill an element. The item number is the index into log_, so the log must
 * not shrink while the list is in use.
 */
#include "story/flow/AdvLogContent.h"

#include "engine/toolkit/Image.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "story/flow/ADVBacklogManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<AdvLogContent> AdvLogContent::ShowPopup(std::vector<LogContent> log, HiddenCallback onHidden, DestroyCallback onDestroyed) {
    const auto content = PopupManager::Instance()->ShowContent<AdvLogContent>("Adv/AdvLogContent", std::move(onHidden), std::move(onDestroyed));
    // Initialize takes the number of items from log_, so the log has to be in place before that
    // runs.
    if (content) content->log_ = std::move(log);
    return content;
}

void AdvLogContent::Initialize() {
    ViewPopupContentBase::Initialize();
    icons_ = SpritePack::Load("DefaultIconSpritePack", true);
    // Registered before the count is set, so that elements refreshed by that call are filled, too.
    irScroll_->RefreshElementCallback.Add(this, [this](int item, int page, Ref<SceneObject> element) { RefreshElementEvent(item, page, element); });
    irScroll_->SetScrollItemVal(int(log_.size()));
    irScroll_->SetScrollPosition(irScroll_->MaxScrollPosition());
}

void AdvLogContent::RefreshElementEvent(int item, int, Ref<SceneObject> element) {
    const LogContent& line = log_[size_t(item)];
    const auto gui = Vyxo::GetGUI(element);
    icons_->Paste("icon_" + line.CharacterId, element->Find("Icon")->Get<Image>());
    gui.GetGUI("Name").SetText(line.name);
    gui.GetGUI("Msg").SetText(line.content);

    const auto voice = gui.GetGUI("VoiceBtn");
    voice.SetActive(CommuSettings::isVoice && !line.cuesheet.empty() && !line.cuename.empty() && line.cuesheet != "se_system");
    // Captures copies of the names, since the click comes long after the reference `line` has gone
    // out of scope.
    voice.VyxoButton->SetOnClickEvent([sheet = line.cuesheet, cue = line.cuename] {
        using Sonex::SoundManager;
        ADVBacklogManager::Instance()->AddPlayback(SoundManager::Instance()->playBack(SoundManager::SE, sheet, cue, 0, false, true));
    });
}

}  // namespace Ovra

DESCRIBE(Ovra::AdvLogContent, FIELDS(irScroll_))
