/*
 * Drives the message window through two texts owned by ADVManager and a name plate chosen by the
 * length of the speaker's name. Init has to run before any name is set, because it fills the
 * plates that SetNameWindow shows.
 */
#include "story/flow/CommuMessageWindowCtrl.h"

#include "engine/core/Strings.h"
#include "engine/draw/Afterimage.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "story/flow/ADVManager.h"
#include "story/flow/ADVUIResourceManager.h"

namespace Ovra {

void CommuMessageWindowCtrl::Init() {
    // The five pictures are "adv_name_window_000" to "adv_name_window_004".
    for (size_t i = 0; i < plates_.size(); ++i)
        plates_[i] = ADVUIResourceManager::Instance()->GetADVUISprite("adv_name_window_00" + std::to_string(i));
    SetNameWindow("");
    restY = window->place.Rect()->AnchoredPosition().y;
}

int CommuMessageWindowCtrl::PlateOf(std::string_view name) {
    if (IsNobody(name)) return 3;
    const int length = Strings::Length(name);
    // The index doesn't grow with the width: 3 characters give plate 0, 5 give 4, 8 give 1 and 9
    // give 2.
    return length <= 3 ? 0 : length <= 6 ? 4 : length <= 8 ? 1 : 2;
}

void CommuMessageWindowCtrl::SetNameWindow(const std::string& name) {
    ADVManager::Instance()->nameText->text = name;
    nameImage->sprite = plates_[PlateOf(name)];
    nameImage->TakeSpriteSize();
}

void CommuMessageWindowCtrl::SetLine(const std::string& line, int characters) {
    Text& text = *ADVManager::Instance()->messageText;
    // Revealing a line step by step calls this repeatedly with the same text, so only the
    // character count changes then.
    if (text.text != line) text.text = line;
    text.shownCharacters = characters;
}

void CommuMessageWindowCtrl::AddText(const std::string& text) { SetLine(ADVManager::Instance()->messageText->text + text); }

void CommuMessageWindowCtrl::SetActive(bool enable) {
    // The comparison keeps a repeated call from starting another fade.
    if (enable != window->IsActive()) Afterimage::Keep(0, 0.1f);  // a short fade instead of an abrupt change
    window->SetActive(enable);
}

void CommuMessageWindowCtrl::NextButtonSetActive(bool enable) { nextImage->SetEnabled(enable); }

}  // namespace Ovra

DESCRIBE(Ovra::CommuMessageWindowCtrl, FIELDS(window, nameImage, nextImage))
