// The three pages of a profile, and its buttons: players edit their own profile, and send others friend requests and the like.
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
    static constexpr Connection::IdolType SlotTypes[] = {Connection::IdolType::All, Connection::IdolType::Princess, Connection::IdolType::Fairy,
                                                         Connection::IdolType::Angel};  // types of the cards that a producer lends, by slot

    Ref<SceneObject> TopPanel, LeftPanel, RightPanelDefault, RightPanelLiveInfo, GuestPanel, MoviePanel;
    // GuestDeleteObject is shown only on the player's own profile, GuestActiveObject only on those of other producers.
    std::vector<Ref<SceneObject>> GuestDeleteObject, GuestActiveObject;
    Ref<SceneObject> ProducerName, Birthday, PageNo, GameId, ProducerRank, PLv, LumethLv, LumethFan, Comment, AlbumSong, CommuClear;
    std::vector<Ref<SceneObject>> Lp;
    Ref<Image> ProducerRankIcon;
    Ref<Ovra::Achievement> Achievement;
    Ref<SceneObject> Clear, Full;  // each has a text for every course
    Ref<SceneObject> FriendButton, LoungeButton, FlowerButton;

    bool lookReturnKey = false;  // true: the back button does nothing

    void SetParam(ProfileView::ProfileType type, const ProfileDefaultArg& arg);
    Routine InitializeImpl();
    bool IsOwn() const { return profileType_ == ProfileView::ProfileType::User; }

    void OnClickNextPage() { ShowPage(int(profileNo_) + 1); }
    void OnClickBeforePage() { ShowPage(int(profileNo_) - 1); }
    void ChangeGuestPanel();
    void OnClickIdol();
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);  // fills the row of a played song

    // ---- buttons on the player's own profile ----
    void ClickNameChangeButton();
    void ClickBirthDayChangeButton();
    void ClickCommentEditButton();
    void ClickGameIdCopyButton();
    void ChangeIdolButton();
    void ChangeGuestIdolButton(int id);  // an index into SlotTypes

    // ---- buttons on another producer's profile ----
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
    Routine FetchProfile();
    using Edit = void (*)(Connection::SetSelfProfileArgs& saved, const Connection::SetSelfProfileArgs& edited);
    RoutineOf<bool> ProfileEdit(ProfileParameter edited, Edit edit);  // returns whether the edit was saved
    Routine SaveBirthday(ProfileParameter edited);
    void OnEdited(bool isSaved, std::string_view textKey);  // ends an edit; if it was saved, tells the player

    ProfileView::ProfileType profileType_ = ProfileView::ProfileType::User;
    ProfileNo profileNo_ = ProfileNo::Default;
    std::string userId_;
    ProfileParameter profileParameter_;
    Connection::GetProfileReply dataGuestProfile_;
    Asset<SpritePack> pRankSpritePack_;
};

}  // namespace Lumeth
}  // namespace Ovra
