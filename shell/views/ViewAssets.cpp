/*
 * Turns a ViewType into the template of its screen. The enum value picks a path from mViewList, a
 * setting named after the type can replace that path, and the loaded template is handed out only
 * if it carries a ViewBase. Callers therefore need just one null check.
 */
#include "shell/views/ViewAssets.h"

#include "engine/core/Format.h"
#include "engine/data/Resources.h"
#include "engine/data/Settings.h"
#include "shell/views/ViewBase.h"

namespace Ovra {

// The names become part of a settings key, such as View.Home, so renaming an entry also renames
// the option that replaces its template.
DESCRIBE_ENUM(ViewType, Initialize, Title, RegisterAndLogin, DownLoad, Greeting, LoginBonus, RestartCheck, Home, IdolUnitSetting,
              IdolCardSelect, IdolCostumeSelect, IdolFavoriteCardSelect, IdolNormalLessonCardSelect, IdolNormalLesson,
              IdolNormalLessonEffect, IdolNormalLessonResult, IdolAwakening, IdolAwakeningEffect, IdolAwakeningResult,
              BrevantLessonCardSelect, BrevantLesson, BrevantLessonEffect, BrevantLessonResult, IdolCardList, StorySelect, JobSelect,
              JobResult, SongSelect, GuestSelect, UnitSelect, LiveResult, Gasha, GashaLottery, GashaResult, Navi, Shop, Item, ItemDetail,
              Profile, Support, Achievement, ProducerRank, Friend, FriendList, ApplyingList, PendingList, Comment, ProducerSearch,
              LoungeChatTop, LoungeDetailInfo, LoungeInviteList, LoungeMemberList, LoungeSearchCondition, LoungeSearch, LoungeTopCtrl,
              LoungeTop, Gallery, CostumeCheck, PanelMisson, SceneTransition, Offer, TutorialCtrl, TutorialLiveResult, EventA, EventB,
              CoinGasha, CoinGashaEffect, CoinGashaResult, EventC, EventCReward, EventCRanking, EventD, EventDReward, EventDRanking,
              EventDPreparationTour, CampaignGasha, WrapupGasha, SelectionTicket, LoginBonus2)

Asset<SceneObject> ViewAssets::GetBlueprint(ViewType type) const {
    // at throws std::out_of_range when the list is shorter than the enum, so a new ViewType needs
    // its path at the same position.
    const std::string& path = mViewList.at(size_t(type));
    auto blueprint = Resources::Get<SceneObject>(Settings::Text(Format("View.{0}", DescribeEnum(type).NameOf(int(type))), path));
    return blueprint && blueprint->Get<ViewBase>() ? blueprint : nullptr;
}

}  // namespace Ovra

DESCRIBE(Ovra::ViewAssets, FIELDS(mViewList))
