// All screens of the main scene.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

// Numbers the screens from 0 in the order written here, as no value is set by hand. The constant
// below the list is the last value plus one, so it equals the count only while LoginBonus2 stays
// last: a new screen goes before it, or that constant must name the new last one. A value put in
// the middle raises the number of each later screen by one, which matters wherever a number is
// kept.
enum class ViewType {
    Initialize, Title, RegisterAndLogin, DownLoad, Greeting, LoginBonus, RestartCheck, Home,
    IdolUnitSetting, IdolCardSelect, IdolCostumeSelect, IdolFavoriteCardSelect,
    IdolNormalLessonCardSelect, IdolNormalLesson, IdolNormalLessonEffect, IdolNormalLessonResult,
    IdolAwakening, IdolAwakeningEffect, IdolAwakeningResult,
    BrevantLessonCardSelect, BrevantLesson, BrevantLessonEffect, BrevantLessonResult, IdolCardList,
    StorySelect, JobSelect, JobResult, SongSelect, GuestSelect, UnitSelect, LiveResult,
    Gasha, GashaLottery, GashaResult, Navi, Shop, Item, ItemDetail, Profile, Support, Achievement, ProducerRank,
    Friend, FriendList, ApplyingList, PendingList, Comment, ProducerSearch,
    LoungeChatTop, LoungeDetailInfo, LoungeInviteList, LoungeMemberList, LoungeSearchCondition, LoungeSearch, LoungeTopCtrl, LoungeTop,
    Gallery, CostumeCheck, PanelMisson, SceneTransition, Offer, TutorialCtrl, TutorialLiveResult,
    EventA, EventB, CoinGasha, CoinGashaEffect, CoinGashaResult, EventC, EventCReward, EventCRanking,
    EventD, EventDReward, EventDRanking, EventDPreparationTour, CampaignGasha, WrapupGasha, SelectionTicket, LoginBonus2
};
ENUM_NAMES(ViewType)

constexpr int ViewTypeVal = int(ViewType::LoginBonus2) + 1;

}  // namespace Ovra
