/*
 * Fills the detail popup of one mission and, on Ok, opens the screen where it can be done.
 * SetParameter has to come first: it splits the jump type into jumpTypeSplit_ and keeps option_,
 * and JumpChallenge reads both once the button is clicked.
 */
#include "screens/missions/MissionDetailContent.h"

#include <algorithm>

#include "assets/SpritePack.h"
#include "catalog/SongJumpParam.h"
#include "catalog/SongUtility.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Image.h"
#include "screens/growth/JobStart.h"
#include "screens/storyselect/StorySelectView.h"
#include "shell/views/ViewManager.h"
#include "ui/core/Extensions.h"

namespace Ovra {

using Vyxo::GetGUI;

namespace {

// Looks the name up in the enum's description and gives nullopt for a name that ViewType doesn't
// have.
std::optional<ViewType> ViewOf(const std::string& name) {
    const auto number = DescribeEnum(ViewType()).NumberOf(name);
    return number ? std::optional(ViewType(*number)) : std::nullopt;
}

}  // namespace

void MissionDetailContent::SetParameter(const MissionParameter& setParam) {
    // An empty jump type counts as "SongSelect", so part 0 is a view name even then.
    jumpTypeSplit_ = Strings::Split(setParam.jumpType.empty() ? "SongSelect" : setParam.jumpType, ",");
    option_ = setParam.option;
    const auto view = ViewOf(jumpTypeSplit_[0]);
    // Without a view to go to, Cancel is the sole button. JumpChallenge depends on this, as it
    // dereferences ViewOf without a check.
    if (!view || *view == ViewType::Home) ButtonInfoList = {{.ID = PopupAnswer::Cancel, .ClickSE = PopupButtonClickSE::Cancel}};

    songTitle->SetActive(setParam.mission_class_id == MissionUtility::SongClass());
    if (songTitle->IsActive()) {
        const int song = MissionUtility::SongOfDay();
        GetGUI(songTitle).SetText(SongUtility::GetName(song));
        if (const auto* status = SongUtility::GetStatus(song)) SpritePack::Load("IdolTypeSpritePack")->Paste(int(status->idol_type), songIcon.Get());
    }
    GetGUI(missionTitle).SetText(setParam.title);
    GetGUI(progressBar).SetShare(setParam.Ratio());
    // Rounded down, so that an unfinished percentage isn't shown as 100.000.
    GetGUI(progressText).SetText(setParam.ProgressText(true));
    GetGUI(rewardText).SetText(setParam.RewardText());
    if (setParam.type == MissionParameter::RewardType::Achievement) GetGUI(rewardIcon->Host()).SetSprite(achivementIco);
    else MissionUtility::AttachRewardIcon(setParam, rewardIcon.Get());
}

void MissionDetailContent::OnClickButton(PopupAnswer answer) {
    Hidden(answer);
    if (answer == PopupAnswer::Ok) JumpChallenge();
}

void MissionDetailContent::JumpChallenge() const {
    const ViewType view = *ViewOf(jumpTypeSplit_[0]);
    // The popup is already hidden here, so a closed JobSelect leaves the player on the present
    // screen.
    if (view == ViewType::JobSelect && !Lumeth::JobUtility::CheckOpen()) return;
    std::any parameter;
    if (view == ViewType::StorySelect) {  // opens the category of the previous visit, or the main story if that was the topics
        using Lumeth::StorySelectView;
        using enum StorySelectView::Category;
        parameter = StorySelectView::CurrentCategory() == TopicSelect ? MainGroupSelect : None;
    }
    if (view == ViewType::SongSelect) {
        const auto& songs = SongUtility::GetStatusList();
        // Compares ids as text, so an empty option_ matches no song and needs no parsing.
        const auto asked = std::ranges::find(songs, option_, [](const auto& song) { return std::to_string(song.mst_song_id); });
        // A second part in the jump type wins over option_ and selects the song of the day. With
        // neither, parameter stays empty.
        if (jumpTypeSplit_.size() > 1) parameter = Lumeth::SongJumpParam{.songId = MissionUtility::SongOfDay()};
        else if (asked != songs.end()) parameter = Lumeth::SongJumpParam{.songId = asked->mst_song_id};
    }
    ViewManager::Instance()->JumpView(view, parameter);
}

}  // namespace Ovra

DESCRIBE(Ovra::MissionDetailContent, FIELDS(missionTitle, songTitle, progressBar, progressText, rewardText, songIcon, rewardIcon,
                                            achivementIco))
