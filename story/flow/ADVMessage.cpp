/*
 * Types a line of text into a window, character by character, and calls back when the whole line
 * is visible. Init must finish first, because Show takes the name plates from the array that it
 * fills. DoMessage only stores the callback and sets a flag; OnFixedStep then does the typing.
 * DoMessageImmediate shows the whole line at once and stops any typing under way, without calling
 * the pending callback.
 */
#include "story/flow/ADVMessage.h"

#include <stdexcept>

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "story/flow/ADVUIResourceManager.h"
#include "story/flow/CommuMessageWindowCtrl.h"

namespace Ovra {

Routine ADVMessage::Init() {
    const auto pictures = ADVUIResourceManager::Instance();
    // Empties the shared list first, since both ways of loading append to it.
    pictures->Init();
    if (UseLocal) pictures->LoadLocal();
    else co_await pictures->Download();
    if (!pictures->Error.empty()) throw std::runtime_error("dl failed");
    const auto picture = [&](const char* child) -> Asset<Sprite>& { return Host()->Find(child)->Get<Image>()->sprite; };
    picture("bgImage") = pictures->GetADVUISprite("adv_textwindow");
    picture("Image") = pictures->GetADVUISprite("adv_textwindow_next");
    for (size_t i = 0; i < plates_.size(); ++i) plates_[i] = pictures->GetADVUISprite("adv_name_window_00" + std::to_string(i));
}

void ADVMessage::Show(const std::string& name, const std::string& comment, int characters) {
    Host()->Find("Name")->Get<Text>()->text = CommuMessageWindowCtrl::IsNobody(name) ? "" : name;
    Image& plate = *Host()->Find("NameImage")->Get<Image>();
    plate.sprite = plates_[CommuMessageWindowCtrl::PlateOf(name)];
    plate.TakeSpriteSize();
    Text& line = *Host()->Find("Comment")->Get<Text>();
    line.text = comment;
    line.shownCharacters = characters;
    Host()->Find("Image")->SetActive(characters < 0);  // the sign that a touch continues
}

void ADVMessage::DoMessage(const std::string& name, const std::string& comment, std::function<void()> onComplete) {
    Show(name, comment, 0);
    doMessageOnComplete_ = std::move(onComplete);
    bDoMessage_ = true;
    doFrameCount_ = 0;
}
void ADVMessage::DoMessageImmediate(const std::string& name, const std::string& comment) {
    Show(name, comment, -1);
    bDoMessage_ = false;
}

void ADVMessage::OnFixedStep() {
    if (!bDoMessage_) return;
    Text& line = *Host()->Find("Comment")->Get<Text>();
    // Counts steps, not elapsed time, so FrameRate must match the rate of the fixed steps. With
    // the defaults, step 15 gives 15 / 60 / 0.1 = 2.5, so 2 characters are visible.
    line.shownCharacters = int(float(++doFrameCount_) / FrameRate / TextRateSeconds);
    // An empty comment has 0 characters and is thus complete at the first step.
    if (line.shownCharacters < line.CharacterCount()) return;
    line.shownCharacters = -1;
    Host()->Find("Image")->SetActive(true);
    bDoMessage_ = false;
    if (doMessageOnComplete_) doMessageOnComplete_();
}

}  // namespace Ovra

DESCRIBE(Ovra::ADVMessage, FIELDS(UseLocal, FrameRate, TextRateSeconds))
