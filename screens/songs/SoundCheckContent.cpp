/*
 * Gathers the cleared normal songs, marks those that are new since the stored time stamp, and
 * shows them in a scroll whose rows open SoundPlayerContent. ShowPopup fills soundData_ only after
 * the content exists, and Initialize reads it, so Initialize has to run after that. The badge
 * check in IsNew uses the same MakeList, so badge and rows follow one rule.
 */
#include "screens/songs/SoundCheckContent.h"

#include <algorithm>

#include "catalog/SongUtility.h"
#include "engine/core/Strings.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "screens/songs/SoundPlayerContent.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using enum TimeUtility::NewIconTimeStampType;

std::vector<SoundCheckContent::SoundData> SoundCheckContent::MakeList() {
    // Read once before the loop, so all songs are compared with the same moment. A song first
    // cleared exactly at that moment isn't new, as the comparison is strict.
    const DateTime seen = TimeUtility::GetNewIconTimeStamp(SoundCheck);
    std::vector<SoundData> list;
    for (const Connection::SongStatus& song : SongUtility::GetStatusList())
        if (song.is_cleared && song.song_type == Connection::SongType::Normal)
            list.push_back({song, seen < TimeUtility::GetDateTime(song.first_cleared_date)});
    return list;
}

// Builds the list afresh on each call and leaves the time stamp alone, so asking doesn't mark
// songs as seen.
bool SoundCheckContent::IsNew() { return std::ranges::any_of(MakeList(), &SoundData::isNew); }

Ref<SoundCheckContent> SoundCheckContent::ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<SoundCheckContent>("Home/SoundCheckContent", std::move(iOnHiddenCallback),
                                                                                  std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->soundData_ = MakeList();
    // Songs with an equal sort_id keep the order of GetStatusList.
    std::ranges::stable_sort(content->soundData_, {}, [](const SoundData& data) { return data.song.sort_id; });
    for (SoundData& data : content->soundData_) {
        data.name = SongUtility::GetName(data.song.mst_song_id);
        data.desc = SongUtility::GetDesc(data.song.mst_song_id);
        // A description of three or more lines is rebuilt from its first two: "a\nb\nc" passes a
        // and b to the text. "a\nb" stays as it is.
        if (const auto lines = Strings::Split(data.desc, "\n"); lines.size() >= 3) data.desc = TextOf("home_soundcheck_01", lines[0], lines[1]);
    }
    // Must come after MakeList: with the stamp moved first, the songs cleared since the last visit
    // would no longer be marked as new.
    TimeUtility::SetNewIconTimeStamp(SoundCheck, TimeUtility::GetNowTime());
    return content;
}

void SoundCheckContent::Initialize() {
    ViewPopupContentBase::Initialize();
    irScroll_->Host()->SetActive(!soundData_.empty());
    irEmpryMsg_->SetActive(soundData_.empty());
    if (soundData_.empty()) return;
    // Added before the item count is set, so the callback is in place once the scroll has rows to
    // fill.
    irScroll_->RefreshElementCallback.Add(this, [this](int item, int, const Ref<SceneObject>& element) { RefreshElementEvent(item, element); });
    irScroll_->SetScrollItemVal(int(soundData_.size()));
    irScroll_->SetScrollPosition(0);
}

void SoundCheckContent::RefreshElementEvent(int iElementIndex, SceneObject* iElementObject) {
    // The scroll's count is the size of soundData_; an index outside it would make at() throw.
    const SoundData& data = soundData_.at(iElementIndex);
    const auto gui = Vyxo::GetGUI(iElementObject);
    gui.GetGUI("Title").SetText(data.name);
    gui.GetGUI("Desc").SetText(data.desc);
    SongUtility::AttachJacketSprite(data.song, gui.GetGUI("Jacket").Image);
    gui.GetGUI("New").SetActive(data.isNew);
    // Holds its own id and resource instead of the reference to the list's entry.
    gui.VyxoButton->SetOnClickEvent([id = data.song.mst_song_id, resource = data.song.resource_id] {
        const auto music = Lumeth::LumethBGMPlayer::Instance();
        music->StopMainBGM();
        music->StopSoundPlayerBGM();
        SoundPlayerContent::ShowPopup(id, resource);
    });
}

}  // namespace Ovra

DESCRIBE(Ovra::SoundCheckContent, FIELDS(irScroll_, irEmpryMsg_))
