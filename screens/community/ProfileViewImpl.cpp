/*
 * Fetches a profile, fills the pages with it and switches between them. SetParam must come before
 * InitializeImpl, because the stored type and user ID decide which server call is made and what is
 * shown. FetchProfile stores the reply in profileParameter_ and calls SetProfileData, which
 * spreads it over the panels. ShowPage only changes which panels are active and fetches nothing.
 * FetchProfile can therefore run again later, and the player stays on the same page.
 */
#include "screens/community/ProfileViewImpl.h"

#include "catalog/CardUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "net/ConnectionManager.h"
#include "screens/cards/CardDetailContent.h"
#include "screens/cards/CardIconL.h"
#include "screens/community/ProducerRow.h"
#include "screens/lounges/LoungeButton.h"
#include "screens/missions/Achievement.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Connection::FriendState;
using Vyxo::GetGUI;

namespace {

constexpr int ArtParts = 6;

// Examples, since the server doesn't send the songs that were played. The panel that lists them is never shown.
struct MovieParameter {
    const char *SongName, *SongCourse;
    int Lv, Score, PlayCount;
    const char* PlayDate;
} constexpr Movies[] = {{"Letters in the Rain", "2 Mix", 3, 214300, 12, "2027/01/04"},
                        {"Paper Comets", "4 Mix", 8, 387150, 7, "2027/01/06"},
                        {"Sugar Thunder", "6 Mix", 11, 502880, 3, "2027/01/09"},
                        {"Harbour Lanterns", "Vantor Mix", 14, 641020, 1, "2027/01/10"}};

// The names in the table are those of the objects below the panel, so both panels, for cleared
// songs and for full combos, need the same layout.
void ShowCounts(const Ref<SceneObject>& panel, const ProfileParameter::SongCounts& counts) {
    const std::pair<const char*, int> texts[] = {
        {"2Mix", counts.TwoMix},         {"4Mix", counts.FourMix},  {"6Mix", counts.SixMix},
        {"VantorMix", counts.VantorMix}, {"2MixV", counts.TwoMixV}, {"2MixVPlus", counts.TwoMixVPlus},
    };
    for (const auto& [course, count] : texts) GetGUI(panel, "{0}/Text", course).SetText("{0:#,0}", count);
}

}  // namespace

// ---- loading ----

void ProfileViewImpl::SetParam(ProfileView::ProfileType type, const ProfileDefaultArg& arg) {
    profileType_ = type;
    userId_ = arg.UserId;
    // Only Guest opens the page of lent cards; No and Favorite both lead to the default page.
    profileNo_ = arg.Mode == ProfileViewMode::Guest ? ProfileNo::Guest : ProfileNo::Default;
}

Routine ProfileViewImpl::InitializeImpl() {
    // Must be loaded before FetchProfile, since SetProfileData takes the rank icon from it.
    pRankSpritePack_ = SpritePack::Load("PRankSpritePack");
    co_await FetchProfile();
    ShowPage(int(profileNo_));
    co_await NextFrame();
}

Routine ProfileViewImpl::FetchProfile() {
    const auto manager = ConnectionManager::Instance();
    if (IsOwn()) {
        const auto profile = co_await manager->Require(&Connection::ServerCalls::GetSelfProfile);
        // The player's own profile is put together from two sources: the cached self and the reply
        // just fetched.
        profileParameter_ = ProfileParameter(*ProfileUtility::GetSelf(), *profile);
    } else {
        // The server is also told the name of the screen from which the profile was opened.
        const auto from = DescribeEnum(ViewType()).NameOf(int64_t(ViewManager::Instance()->PrevViewType()));
        // The whole reply is kept, because ShowOther needs friend_state and sendable, which
        // ProfileParameter doesn't have.
        dataGuestProfile_ =
            *co_await manager->Require([&](auto& connection) { return connection.GetProfile({.user_id = userId_, .from_page = std::string(from)}); });
        profileParameter_ = ProfileParameter(dataGuestProfile_);
    }
    SetProfileData();
}

// ---- showing ----

void ProfileViewImpl::SetProfileData() {
    const ProfileParameter& profile = profileParameter_;
    // The two lists are switched in opposite ways, so an object that belongs to both kinds of
    // profile must be in neither list.
    for (const auto& object : GuestDeleteObject) object->SetActive(IsOwn());
    for (const auto& object : GuestActiveObject) object->SetActive(!IsOwn());
    // The game ID is filled in only for the player; for others, ShowOther sets up the lounge,
    // friend and flower buttons instead.
    if (IsOwn()) GetGUI(GameId).SetText(profile.GameId);
    else ShowOther();
    ShowBirthday();
    GetGUI(ProducerName).SetPlainText(profile.Pname);
    Achievement->SetAchievementID(profile.Achievement);
    GetGUI(ProducerRank).SetText(ProfileUtility::GetProducerRank(profile.PRank));
    pRankSpritePack_->Paste(profile.PRank, ProducerRankIcon);
    GetGUI(PLv).SetText("{0:#,0}", profile.PLv);
    for (const auto& text : Lp) GetGUI(text).SetText("{0:#,0}", profile.Lp);
    GetGUI(LumethLv).SetText(ProfileUtility::ToRecognitionString(profile.LumethLv, 3));
    GetGUI(LumethFan).SetText(ProfileUtility::GetFanText(profile.LumethFun));
    GetGUI(Comment).SetPlainText(profile.Comment);
    ShowCounts(Clear, profile.Clear);
    ShowCounts(Full, profile.FullComp);
    GetGUI(AlbumSong, "Text").SetText("{0:#,0}", profile.AlbumSong);
    GetGUI(CommuClear, "Text").SetText("{0:#,0}", profile.CommuClear);
    SetGuestIdolInfo();
    LoadFavoriteIdol();
}

void ProfileViewImpl::ShowOther() {
    const FriendParameter who(profileParameter_);
    LoungeParameter lounge{who.lounge_id, who.lounge_name, who.lounge_user_state, LoungeTransition::GuestProfile};
    // ProfileView reads this ID when it is opened with a LoungeParameter, so the way back from a
    // lounge leads to this producer and not to the player's own profile.
    lounge.profileUserId = who.user_id;
    GetGUI(LoungeButton).GetComponent<Lumeth::LoungeButton>()->InitSetting(lounge, who, FriendSort::Plv, [this](auto what) {
        // An invitation changes what the server reports, so the profile is fetched and shown anew.
        // Other results leave it as it is.
        if (what == Lumeth::LoungeButton::Invited) StartRoutine(FetchProfile());
    });

    // Indexed by the number of friend_state: the order must follow FriendState, with one label for
    // each state below Num.
    constexpr const char* labels[] = {"community_f_psearch_02", "community_f_apply_02", "profile_f_btn_00", "community_f_list_02"};
    const auto button = GetGUI(FriendButton).VyxoButton;
    // A state of Num or above would read past the labels, so the button then keeps its text.
    if (dataGuestProfile_.friend_state < FriendState::Num) button->SetText(labels[int(dataGuestProfile_.friend_state)]);
    button->Refresh();
    const auto flower = GetGUI(FlowerButton).VyxoButton;
    // The server decides whether a flower can be sent to this producer.
    flower->SetEnable(dataGuestProfile_.sendable);
    flower->Refresh();
}

void ProfileViewImpl::ShowBirthday() {
    const auto text = GetGUI(Birthday);
    // Players see their own birthday even if it is hidden from others. On another producer's
    // profile, a hidden one takes the whole text away.
    text.SetActive(IsOwn() || profileParameter_.EnableBirthDay);
    // Month 0 means that there is no birthday, and a fixed text stands in for the date.
    text.SetText(profileParameter_.BirthMonth != 0 ? TextOf("profile_01", profileParameter_.BirthMonth, profileParameter_.BirthDay)
                                                   : TextOf("profile_popup_birthday_06"));
}

void ProfileViewImpl::SetGuestIdolInfo() {
    for (int i = 0; i < int(std::size(SlotTypes)); ++i) {
        const auto* card = profileParameter_.Helper(SlotTypes[i]);
        // The objects count from 1 and SlotTypes from 0: the card for IdolType::All is in
        // BaseBg_1.
        const auto slot = GetGUI(GuestPanel, "BaseGuest/BaseBg/BaseBg_{0}", i + 1);
        // On another producer's profile, the slots are only for looking at.
        slot.VyxoButton->IgnoreClick = !IsOwn();
        slot.VyxoButton->Refresh();
        const auto icon = slot.GetGUI("CardIconL").GetComponent<CardIconL>();
        icon->Initialize();
        // A missing card, or one without a resource ID, gets an empty CardParam, so the icon
        // doesn't go on showing a card from an earlier call.
        icon->SetCardParam(card && !card->resource_id.empty() ? CardParam(*card, true) : CardParam());
        // The values below are read from the card, so a slot without one ends here, after its icon
        // has been set.
        if (!card) continue;
        slot.GetGUI("Lv/Text").SetText(TextOf("common_value_0s1", card->level, card->level_max));
        slot.GetGUI("Appeal/Text").SetText("{0:#,0}", CardUtility::GetTotalAppeal(*card));
        slot.GetGUI("CenterEffect/Desc").SetText(CardUtility::GetCenterEffectDescription(*card));
        const auto values = slot.GetGUI("Parameter");
        values.GetGUI("Life/Text").SetText("{0:#,0}", card->life);
        values.GetGUI("Vocal/Text").SetText("{0:#,0}", card->vocal);
        values.GetGUI("Dance/Text").SetText("{0:#,0}", card->dance);
        values.GetGUI("Visual/Text").SetText("{0:#,0}", card->visual);
    }
}

void ProfileViewImpl::LoadFavoriteIdol() {
    const Connection::CardStatus& card = profileParameter_.favaritCard;
    // Without a resource ID there is no art to look up, so the picture is left alone.
    if (card.resource_id.empty()) return;
    std::vector<Image*> parts;
    // The art is spread over several images, Parts0 to Parts5, which are handed over in this
    // order.
    for (int i = 0; i < ArtParts; ++i) parts.push_back(GetGUI(LeftPanel, "Idol/Idol/Parts{0}", i).Image);
    // False if the card isn't awakened, or if its owner prefers the earlier look. The art and the
    // background must use the same value to match.
    const bool isAwakened = profileParameter_.IsFavoriteAwakened();
    CardUtility::AttachCardSprite(card.resource_id, isAwakened, true, parts);
    // Only SSR cards get a background here. It loads in a routine of its own, so the rest of the
    // profile doesn't wait for it.
    if (card.rarity == Connection::Rarity::SSR) StartRoutine(CardUtility::LoadCardBgSprite(card.resource_id, isAwakened));
}

void ProfileViewImpl::ShowPage(int page) {
    constexpr int pages = int(ProfileNo::Num);
    // Wraps around at both ends. With three pages, going back from the first gives (-1 + 3) % 3 =
    // 2, and going on from the last gives (3 + 3) % 3 = 0.
    profileNo_ = ProfileNo((page + pages) % pages);
    const bool isGuest = profileNo_ == ProfileNo::Guest;
    TopPanel->SetActive(!isGuest);
    LeftPanel->SetActive(!isGuest);
    RightPanelDefault->SetActive(profileNo_ == ProfileNo::Default);
    RightPanelLiveInfo->SetActive(profileNo_ == ProfileNo::LiveInfo);
    GuestPanel->SetActive(isGuest);
    if (!isGuest) MoviePanel->SetActive(false);
    if (isGuest) {
        // The page opens with the centre effects each time, whatever the toggle showed before;
        // ChangeGuestPanel then brings the slots into line with it.
        GetGUI(GuestPanel, "Title/GuestToggle").VyxoToggle->IsOn = true;
        ChangeGuestPanel();
    }
    GetGUI(PageNo).SetText("{0}/{1}", int(profileNo_) + 1, pages);
}

void ProfileViewImpl::ChangeGuestPanel() {
    const auto toggle = GetGUI(GuestPanel, "Title/GuestToggle").VyxoToggle;
    toggle->Refresh();
    // The centre effect and the parameters take turns: in a slot, exactly one of the two is
    // switched on.
    for (int i = 1; i <= int(std::size(SlotTypes)); ++i) {
        const auto slot = GetGUI(GuestPanel, "BaseGuest/BaseBg/BaseBg_{0}", i);
        slot.GetGUI("CenterEffect").SetActive(toggle->IsOn);
        slot.GetGUI("Parameter").SetActive(!toggle->IsOn);
    }
}

void ProfileViewImpl::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // A negative index becomes a huge number through the cast, so this one comparison covers both
    // ends. Rows from index 4 on stay as they are.
    if (size_t(iElementIndex) >= std::size(Movies)) return;
    const MovieParameter& movie = Movies[iElementIndex];
    const auto row = GetGUI(iElementObject);
    row.GetGUI("SongName").SetText(movie.SongName);
    row.GetGUI("Course").SetText("{0}  Lv {1}", movie.SongCourse, movie.Lv);
    row.GetGUI("Score").SetText("{0:#,0}", movie.Score);
    row.GetGUI("PlayTime").SetText(movie.PlayDate);
    row.GetGUI("PlayCount").SetText("{0}×", movie.PlayCount);
}

void ProfileViewImpl::OnClickIdol() {
    SystemSounds::Play(SEType::Decide);
    // Opens the card in the same form, awakened or not, as the art on the page.
    CardDetailContent::Show(profileParameter_.favaritCard, profileParameter_.IsFavoriteAwakened());
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::ProfileViewImpl,
         FIELDS(TopPanel, LeftPanel, RightPanelDefault, RightPanelLiveInfo, GuestPanel, MoviePanel, GuestDeleteObject, GuestActiveObject,
                ProducerName, Birthday, PageNo, GameId, ProducerRank, PLv, LumethLv, LumethFan, Comment, AlbumSong, CommuClear, Lp,
                ProducerRankIcon, Achievement, Clear, Full, FriendButton, LoungeButton, FlowerButton),
         HANDLERS(OnClickNextPage, OnClickBeforePage, ChangeGuestPanel, OnClickIdol, RefreshElement, ClickNameChangeButton,
                  ClickBirthDayChangeButton, ClickCommentEditButton, ClickGameIdCopyButton, ChangeIdolButton, ChangeGuestIdolButton,
                  OnClickRelease, OnClickSendFlower, OnClickCommnet))
