// The three pages of a profile, the changes to the player's own, and the actions on another producer's.
#pragma once
#include "assets/SpritePack.h"
#include "engine/core/SceneBehaviour.h"
#include "screens/community/FriendCommonContent.h"
#include "screens/community/ProfileParameter.h"
#include "screens/community/ProfileView.h"

class Image;

namespace Ovra {

class Achievement;

namespace Lumeth {

class ProfileViewImpl : public SceneBehaviour {
    COMPONENT(ProfileViewImpl, SceneBehaviour)
public:
    enum class ProfileNo { Default, LiveInfo, Guest, Num };  // pages
    // The types of the cards that are lent, in order.
    static constexpr Connection::IdolType SlotTypes[] = {Connection::IdolType::All, Connection::IdolType::Princess, Connection::IdolType::Fairy,
                                                         Connection::IdolType::Angel};

    Ref<SceneObject> TopPanel, LeftPanel, RightPanelDefault, RightPanelLiveInfo, GuestPanel, MoviePanel;
    std::vector<Ref<SceneObject>> GuestDeleteObject, GuestActiveObject;  // shown on the player's own profile; on others'
    Ref<SceneObject> ProducerName, Birthday, PageNo, GameId, ProducerRank, PLv, LumethLv, LumethFan, Comment, AlbumSong, CommuClear;
    std::vector<Ref<SceneObject>> Lp;
    Ref<Image> ProducerRankIcon;
    Ref<Ovra::Achievement> Achievement;
    Ref<SceneObject> Clear, Full;  // a text for each course
    Ref<SceneObject> FriendButton, LoungeButton, FlowerButton;

    bool lookReturnKey = false;  // a popup is open: the back button is locked

    void SetParam(ProfileView::ProfileType type, const ProfileDefaultArg& arg);
    Routine InitializeImpl();
    bool IsOwn() const { return profileType_ == ProfileView::ProfileType::User; }

    void OnClickNextPage() { ShowPage(int(profileNo_) + 1); }
    void OnClickBeforePage() { ShowPage(int(profileNo_) - 1); }
    void ChangeGuestPanel();
    void OnClickIdol();
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);  // of the songs that were played

    // ---- the player's own ----
    void ClickNameChangeButton();
    void ClickBirthDayChangeButton();
    void ClickCommentEditButton();
    void ClickGameIdCopyButton();
    void ChangeIdolButton();
    void ChangeGuestIdolButton(int id);  // for all songs, and for those of each type

    // ---- another one's ----
    void OnClickRelease();
    void OnClickSendFlower();
    void OnClickCommnet();

private:
    void SetProfileData();
    void ShowOther();
    void ShowBirthday();
    void SetGuestIdolInfo();
    void LoadFavoriteIdol();
    void ShowPage(int page);
    using Edit = void (*)(Connection::SetSelfProfileArgs& saved, const Connection::SetSelfProfileArgs& edited);
    RoutineOf<bool> ProfileEdit(ProfileParameter edited, Edit edit);  // returns whether it is saved
    Routine SaveBirthday(ProfileParameter edited);
    void OnEdited(bool isSaved, std::string_view textKey);  // called when its popup has closed

    ProfileView::ProfileType profileType_ = ProfileView::ProfileType::User;
    ProfileNo profileNo_ = ProfileNo::Default;
    std::string userId_;
    ProfileParameter profileParameter_;
    Connection::GetProfileReply dataGuestProfile_;
    Asset<SpritePack> pRankSpritePack_;
};

}  // namespace Lumeth
}  // namespace Ovra
