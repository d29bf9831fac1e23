/*
 * Lists the songs whose sound files are on the device, lets the player tick them, and returns the
 * choice as the popup's answer. The ticks live in soundData_, not in the rows: a row is filled
 * from its entry whenever the list refreshes it, and a click changes the entry first. Both buttons
 * depend on the tab and the number of ticks, so RefreshButtons has to follow each change of
 * either. Nothing is deleted here; GetClearList hands out the ticked songs.
 */
#include "title/DataClearContent.h"

#include <algorithm>

#include "assets/SpritePack.h"
#include "catalog/SongUtility.h"
#include "engine/toolkit/Image.h"
#include "frame/popups/KeyPopup.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

void DataClearContent::Initialize() {
    idolTypeSpritePack_ = SpritePack::Load("IdolTypeSpritePack");
    const auto isListed = [this](const std::string& sounds) {  // an event's version of a song uses the same files
        return std::ranges::any_of(soundData_, [&](const SoundData& data) { return data.song.resource_id == sounds; });
    };
    // The first song with a given resource_id gets the row and later ones are skipped. Two songs
    // that share their files thus make one row, and one tick covers both.
    for (const auto& song : SongUtility::GetStatusList())
        if (SongUtility::IsBGMFileExists(song.resource_id) && !isListed(song.resource_id)) soundData_.push_back({song});
    irScroll_->Host()->SetActive(!soundData_.empty());
    irNoData_->SetActive(soundData_.empty());
    // Added before the number of items is set, so that the first rows find their listener and
    // don't stay unfilled.
    irScroll_->RefreshElementCallback.Add(this, [this](int item, int, Ref<SceneObject> element) { RefreshElementEvent(item, element); });
    SelectTabIndex = Sound;
    ViewPopupContentBase::Initialize();
    irScroll_->SetScrollItemVal(int(soundData_.size()));
    irScroll_->SetScrollPosition(0);
}

std::vector<DataClearContent::SoundData> DataClearContent::GetClearList() const {
    std::vector<SoundData> ticked;
    // The member itself serves as the test: copy_if keeps the entries whose isCheck is true, in
    // the order of the list.
    std::ranges::copy_if(soundData_, std::back_inserter(ticked), &SoundData::isCheck);
    return ticked;
}

int DataClearContent::CheckNum() const { return int(std::ranges::count(soundData_, true, &SoundData::isCheck)); }

// ---- the window ----

void DataClearContent::OnChangeContentTab(int iTabIndex) {
    ViewPopupContentBase::OnChangeContentTab(iTabIndex);
    RefreshButtons();
}

void DataClearContent::RefreshButtons() {
    const bool isSound = SelectTabIndex == Sound;
    // With 3 songs and 2 ticks both buttons work; with 3 ticks there is nothing left to select.
    // For an empty list 0 < 0 is false, so both are off on the sound tab.
    Window->SetButtonEnable(AllSelect, isSound && CheckNum() < int(soundData_.size()));
    Window->SetButtonEnable(Apply, !isSound || CheckNum() > 0);
}

void DataClearContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Cancel) Hidden(answer);
    else if (answer == AllSelect) SelectAll();
    else if (answer == Apply) SelectTabIndex == Sound ? AskSoundClear() : Hidden(CacheClear);
}

void DataClearContent::SelectAll() {
    if (SelectTabIndex != Sound) return;
    for (SoundData& data : soundData_) data.isCheck = true;
    // The rows in view still show their old marks, and the reset has them filled again from the
    // changed entries.
    irScroll_->ResetDisplay();
    RefreshButtons();
}

void DataClearContent::AskSoundClear() {
    // Checked here as well as by the button's state, so an empty choice can't lead to the
    // question.
    if (CheckNum() == 0) return;
    // The answer comes later, when this popup may be gone, so the callback holds a Ref and tests
    // it.
    KeyPopup::Show("navi_dataclear_02", "navi_dataclear_03", MessagePopupButtonType::YesNo,
                   [content = Ref<DataClearContent>(this)](PopupAnswer answer) {
                       if (answer == PopupAnswer::Ok && content) content->Hidden(SoundClear);
                   });
}

// ---- rows ----

void DataClearContent::RefreshElementEvent(int iElementIndex, Ref<SceneObject> element) {
    const SoundData& data = soundData_.at(size_t(iElementIndex));
    const auto row = Vyxo::GetGUI(element);
    row.GetGUI("Name").SetText(SongUtility::GetName(data.song.mst_song_id));
    // A row may lack a jacket or a type picture, and each is filled only if it is there.
    if (const auto jacket = row.GetGUI("Jacket")) SongUtility::AttachJacketSprite(data.song, jacket.Image);
    if (const auto type = row.GetGUI("Type")) idolTypeSpritePack_->Paste(int(data.song.idol_type), type.Image);
    const auto box = row.GetGUI("CheckBox"), mark = box.GetGUI("Checked");
    mark.SetActive(data.isCheck);
    // The same element shows other songs as the list scrolls, so each refresh must bind the click
    // to the current index. With the index of an earlier song, the click would tick the wrong one.
    box.VyxoButton->SetOnClickEvent([this, iElementIndex, mark] {
        bool& isCheck = soundData_[size_t(iElementIndex)].isCheck;
        isCheck = !isCheck;
        mark.SetActive(isCheck);
        RefreshButtons();
    });
}

}  // namespace Ovra

DESCRIBE(Ovra::DataClearContent, FIELDS(irScroll_, irNoData_))
