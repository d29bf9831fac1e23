// The screen on which the player chooses a song, its course or video, and how to pay for a live.
#pragma once
#include <array>
#include <optional>

#include "assets/SpritePack.h"
#include "catalog/SongJumpParam.h"
#include "frame/data/LiveModes.h"
#include "frame/popups/CommonPopupWindow.h"
#include "screens/songs/SongOrder.h"
#include "shell/views/ViewBase.h"
#include "ui/core/TouchLock.h"
#include "wire/Events.h"

class Image;
class Text;

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

class OvraButton;
class OvraToggle;

namespace Lumeth {

class LiveTicketPanel;
namespace SongSelect {
class ComingSongs;
class JacketManager;
}  // namespace SongSelect

class SongSelectView : public ViewBase {
    COMPONENT(SongSelectView, ViewBase)
public:
    using SongJumpParam = Lumeth::SongJumpParam;
    using Filter = SongSelect::Filter;
    using Sort = SongSelect::Sort;
    using ToggleGroup = Ref<Vyxo::CustomGUI::VyxoToggleGroup>;

    enum class NextBtn { Cost, Download, MV, EventItem, Num, Begin = Cost };
    struct CouceSettng {
        int lane, difficulty;
    };
    static constexpr std::array<CouceSettng, 7> couce2Setting_{{{2, 0}, {2, 0}, {2, 0}, {2, 1}, {4, 0}, {6, 0}, {6, 1}}};
    static constexpr int LiveCouseMV_ = 7;  // id of the toggles for videos; those for courses have the values of LiveCourse as ids

    // ---- set in the template ----

    Ref<SceneObject> body;                               // everything except the header and the footer
    Ref<SceneObject> irEmptyOffGroup_, irEmptyOnGroup_;  // irEmptyOnGroup_: shown if the list is empty; irEmptyOffGroup_: if it isn't
    Ref<SongSelect::ComingSongs> comingSongs_;           // beside the player's songs
    std::vector<ToggleGroup> irSongTiypTab;              // [0]: tabs for normal and limited songs; [1]: normal and event; [2]: all three
    Ref<Text> irFilterBtnText_;
    std::vector<Ref<SceneObject>> irCousePanel_;  // indexed by screen mode
    std::vector<ToggleGroup> irCourceToggleGroup_;
    ToggleGroup modeToggleGroup;
    std::vector<Ref<OvraToggle>> irCourceToggle_;  // indexed by course; the first one is null
    std::vector<Ref<OvraToggle>> irMVToggle_;      // indexed by screen mode
    std::vector<Ref<SceneObject>> irNextBtn_;      // indexed by NextBtn
    Ref<Text> irSongName_, irLP_, irSongLv_, irCost_;
    Ref<Image> irSongType_;
    Ref<SceneObject> selectedEffect;  // marks the chosen course or video
    Ref<OvraButton> ticketButton, irKakeraBtn_, irRehearsalBtn_;
    Ref<LiveTicketPanel> ticketPanel;
    Ref<SceneObject> rankingButton, songRewardButton, irEventBtn_, eventItemCount, eventLiveButtonDetail;

    // ---- called by the template's controls ----

    void OnChangeSongTypeToggleGroup(int iSelectedId, int iPrevId);
    void OnChangeCourseToggleGroup(int iSelectedId, int iPrevId);
    void OnChangeModeToggleGroupe(int iSelectedId, int iPrevId);
    void OnSongFilterButton();

    void OnDecideVitalBtn();
    void OnDecideLiveTicketBtn();
    void OnDecideEventItem();
    void OnDecideMVBtn();
    void OnDecideRehearsalBtn();
    void OnDownloadBtn();

    void OnLPBtn();
    void OnSongInfoBtn();
    void OnSongRewardBtn();
    void OnSongRankingBtn();
    void OnPlayInfoBtn();

    std::string PlaceFor(const std::any& jumpParam) const override;
    void OnQuit() override;

    static int GetRehearsalMoneyCost();  // INT_MAX if the settings are missing
    static bool IsRehearsalOK();
    static std::string GetSongLevelText(int level);  // coloured if it is high

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;
    Routine OnTerminate() override;

private:
    using Song = Connection::SongStatus;
    using Course = Connection::CourseStatus;

    // Lock blocks touches on the screen, for example while the jackets move. Locking twice, or unlocking without a lock, is harmless.
    bool IsLock() const { return lock_.has_value(); }
    void Lock() {
        if (!lock_) lock_.emplace();
    }
    void UnLock() { lock_.reset(); }
    DestroyCallback Unlocking() {
        return [this](PopupAnswer) { UnLock(); };
    }

    const Song* SelectedSong() const;
    const Course* SelectedCourse() const;  // null for videos, and while the list is empty

    // ---- the list ----
    Routine InitializeSongList(int songId);
    bool RefreshSongList(int songId);  // puts that song in the middle if it is listed; false if the list is empty
    void ShowFilterName();
    void RefreshSongUI(bool force);
    void RefreshSongFrameUI(const Song& song);
    void BeginDragCallBack();
    void EndDragCallBack(int songId);

    // ---- how it is played ----
    const ToggleGroup& CurrentGroup() const { return irCourceToggleGroup_[size_t(screenMode_)]; }
    Connection::LiveCourse FirstCourse() const;
    Connection::LiveCourse OpenCourse() const;
    bool IsMV() const { return OpenCourse() == Connection::LiveCourse::None; }
    void ChooseCourse(Connection::LiveCourse course);
    void ShowCourse(const Song& song);
    void RefreshTicketButton();
    void RefreshNextBtn();
    void ShowRehearsal();
    void SetLiveSetting();
    void Jump2GuestSelect();
    void Jump2UnitSelect();
    Routine Download(int songId);
    Routine RecoveryPopupShowAndWait();

    // ---- the last setting ----
    void OverwriteLastSetting();
    void StoreLastSetting();
    Routine CheckAndSetLastSetting();
    bool IsListed(int songId) const;

    // ---- events and details ----
    Routine InitializeEvent();
    Routine StartShowSongReward();

    Ref<SongSelect::JacketManager> jackets_;  // hidden while the list is empty
    Filter filter_ = Filter::Defalut;
    Sort sort_ = Sort::Defalut;
    Connection::LiveCourse liveCourse_ = Connection::LiveCourse::TwoMixHorizontal;  // the chosen course; None for videos
    Live::ScreenMode screenMode_ = Live::ScreenMode::Landscape;
    bool isToNext_ = false;  // true once the player goes on to a live or a video
    int selectedSong_ = 0;   // 0 while the list is empty
    Connection::SongType selectedSongType_ = Connection::SongType::Normal;
    std::array<SongSelect::Songs, 4> songTypeGroup_;  // indexed by SongType
    ToggleGroup songTypeTab_;
    Asset<SpritePack> idolTypeSpritePack_;
    std::vector<Ref<SceneObject>> toggleOnClearIcons_;  // marks for courses that the player has cleared, from course 1 to 6
    std::optional<TouchLock> lock_;

    Connection::EventScheduleType eventScheduleType_ = Connection::EventScheduleType::None;
    Asset<Sprite> eventBonusSprite_;
    Connection::EventLiveInfoStatus currentEventInfo_;
    Connection::EventMacaroonStatus userKakeraStatus_;
    bool isKakeraEvent_ = false;    // today's event has a song that costs items
    bool isUseKakeraSong_ = false;  // the event's song is in the middle now
    Ref<CommonPopupWindow> playInfoPopup_;
};

}  // namespace Lumeth
}  // namespace Ovra
