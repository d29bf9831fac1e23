/*
 * Sorts the rewards of a reply, fills a grid with them as closed boxes and opens these in a
 * routine. Initialize loads the icons and fills the grid, so it has to finish before
 * StartDropRewardOpen. An index means the same box in the sorted list and in the grid. OpenAll
 * goes through the list in groups, waits for the popups of Introduce, and leaves the cards already
 * owned to MakeTickets at the end. Skip only sets isSkipped_, which OpenAll reads between its
 * steps and which is cleared after an effect and after a popup.
 */
#include "screens/items/DropReward.h"

#include <algorithm>
#include <set>

#include "assets/SpritePack.h"
#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/LumethSoundManager.h"
#include "engine/draw/Afterimage.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "screens/cards/CardDetailContent.h"
#include "screens/cards/CardIconM.h"
#include "screens/cards/CardPopup.h"
#include "screens/cards/CostumeDetailContent.h"
#include "screens/cards/CostumeIconM.h"
#include "screens/items/ItemDetailContent.h"
#include "shell/views/Effect2dGenerator.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"
#include "ui/core/VyxoGridLayout.h"

namespace Ovra::Lumeth {

using Connection::DropRewardGroupType;
using Connection::RewardItemStatus;
using Connection::RewardType;

namespace {

// Used for the time an effect gets, for the pause between two groups, and for the ticket effect.
constexpr int PauseFrames = 20;
constexpr float FadeSeconds = 0.15f;

// Only such boxes may share a group in OpenAll. An item in another group type opens alone.
bool IsNormalItem(const Connection::DropRewardBoxStatus& box) {
    return box.drop_reward_group_type == DropRewardGroupType::Normal && box.drop_reward_item.reward_type == RewardType::Item;
}

}  // namespace

// Negative if a comes first, positive if b does. The group type decides before the kind of reward,
// and the id only between rewards of the same kind.
int DropReward::CompareByID(const Box& a, const Box& b) {
    const RewardItemStatus &x = a.drop_reward_item, &y = b.drop_reward_item;
    const auto rank = [](RewardType type) { return type == RewardType::Card ? 0 : type == RewardType::Costume ? 1 : 2; };
    if (a.drop_reward_group_type != b.drop_reward_group_type) return int(a.drop_reward_group_type) - int(b.drop_reward_group_type);
    if (x.reward_type != y.reward_type) return rank(x.reward_type) - rank(y.reward_type);
    switch (x.reward_type) {
        case RewardType::Item: return x.mst_item_id - y.mst_item_id;
        case RewardType::Costume: return x.mst_costume_id - y.mst_costume_id;
        // For the same card the difference is -1 if only x is new, which puts the new one in front
        // of its duplicate.
        case RewardType::Card: return x.mst_card_id != y.mst_card_id ? x.mst_card_id - y.mst_card_id : int(y.is_new) - int(x.is_new);
        // Equal boxes keep the order of the reply, because the sort is stable.
        default: return 0;
    }
}

// ---- preparation ----

Routine DropReward::Initialize(Connection::LiveResultDropReward iReward) {
    // Sets, so that an icon is asked for once even if several boxes have the same reward. Rewards
    // without any id add nothing.
    std::set<int> cards, costumes, items;
    for (const Box& box : iReward.drop_reward_box_list) {
        const RewardItemStatus& reward = box.drop_reward_item;
        if (reward.mst_card_id > 0) cards.insert(reward.mst_card_id);
        else if (reward.mst_costume_id > 0) costumes.insert(reward.mst_costume_id);
        else if (reward.mst_item_id > 0) items.insert(reward.mst_item_id);
    }
    const auto list = [](const std::set<int>& ids) { return std::vector<int>(ids.begin(), ids.end()); };
    co_await CardUtility::LoadCardIconSprite(list(cards), "m");
    co_await ItemUtility::LoadIconSprite(list(items));
    co_await CostumeUtility::LoadCostumeIconSprite(list(costumes), "m");
    // Comes after the loading, since this attaches the icons to the boxes.
    SetDropReward(std::move(iReward));
    co_await NextFrame();
}

// Takes over the reward, adds up its money and rebuilds the grid. The flag is reset because an
// earlier reward may have set it.
void DropReward::SetDropReward(Connection::LiveResultDropReward reward) {
    dataResultDropReward_ = std::move(reward);
    int money = 0;
    isEventMoney_ = false;
    for (const Box& box : dataResultDropReward_.drop_reward_box_list) {
        if (box.drop_reward_item.item_type != Connection::ItemType::Money) continue;
        isEventMoney_ = true;
        money += box.drop_reward_item.amount;
    }
    // Only the text is prepared here. OpenAll shows the object once the boxes are open.
    if (irEventMonny) Vyxo::GetGUI(irEventMonny, "Text").SetText(TextOf("live_result_38", money));
    // Must happen before InitSetting, which ties each box to the element with its index, and
    // before OpenAll, which groups neighbours only.
    std::ranges::stable_sort(dataResultDropReward_.drop_reward_box_list, [](const Box& a, const Box& b) { return CompareByID(a, b) < 0; });
    InitSetting();
}

void DropReward::InitSetting() const {
    // Without a grid the rewards still get their popups, since the methods that use elements
    // accept that there are none.
    if (!glGridLayout) return;
    const auto pack = SpritePack::Load("DropIconSpritePack");
    if (glGridLayout->IsInitialized) glGridLayout->RefreshElement(false);
    else glGridLayout->Initialize();  // at once, since OnStart of the grid would replace the elements later
    for (int i = 0; i < glGridLayout->GetElementVal(); ++i) {
        const Vyxo::VyxoGUI element = glGridLayout->GetElement(i);
        // A grid with more elements than boxes hides the rest: with 3 boxes, elements 0 to 2 stay
        // visible.
        element.SetActive(i <= Last());
        if (i > Last()) continue;
        const Box& box = dataResultDropReward_.drop_reward_box_list[size_t(i)];
        element.GetGUI("Empty").SetSprite(ItemUtility::GetSpriteEmpty(box, *pack));
        // The content is filled while the box is still closed, so that opening only has to switch
        // the two children.
        ShowContent(element, box);
        element.GetGUI("Empty").SetActive(true);
        element.GetGUI("Reward").SetActive(false);
    }
}

// Exactly one of the three children is switched on. The item one also serves every kind of reward
// that is neither card nor costume.
void DropReward::ShowContent(const Vyxo::VyxoGUI& element, const Box& box) const {
    const RewardItemStatus& reward = box.drop_reward_item;
    const bool isCard = reward.reward_type == RewardType::Card, isCostume = reward.reward_type == RewardType::Costume;
    const auto item = element.GetGUI("Reward/Item");
    element.GetGUI("Reward/CardIconM").SetActive(isCard);
    element.GetGUI("Reward/CostumeIconM").SetActive(isCostume);
    item.SetActive(!isCard && !isCostume);
    if (isCard) {
        CardIconMOption option;
        // The reward is a single card, so the rank of the player's own copy would mislead here.
        option.MasterRankIcon = false;
        option.NewIcon = reward.is_new;
        ShowCard(element, reward.mst_card_id, option);
    } else if (isCostume) {
        const auto* costume = CostumeUtility::GetStatus(reward.mst_costume_id);
        // A costume that the catalog does not know gets default parameters.
        element.GetGUI("Reward/CostumeIconM").GetComponent<CostumeIconM>()->SetCostumeParam(costume ? CostumeParam(*costume) : CostumeParam());
    } else if (reward.mst_item_id > 0) {
        ItemUtility::AttachIconSprite(reward.mst_item_id, item.GetGUI("Image").Image);
        if (const auto count = item.GetGUI("Count")) count.SetText("× {0:#,0}", reward.amount);
        // The handler keeps just the id, so it does not depend on the reward list.
        if (item.VyxoButton)
            item.VyxoButton->SetOnLongPressEvent([id = reward.mst_item_id] {
                SystemSounds::Play(SEType::Decide);
                ItemDetailContent::ShowPopup(id);
            });
    }
}

// Shows the card as not awakened, even if the player's own card is awakened.
void DropReward::ShowCard(const Vyxo::VyxoGUI& element, int mstCardId, const CardIconMOption& option) const {
    const auto icon = element.GetGUI("Reward/CardIconM").GetComponent<CardIconM>();
    const auto* card = CardUtility::GetStatus(mstCardId);
    CardParam param = card ? CardParam(*card, false) : CardParam();
    param.Awakening = false;
    icon->Initialize();
    icon->Option = option;
    icon->SetCardParam(param);
}

// A null element is a normal result that callers have to check.
Vyxo::VyxoGUI DropReward::Element(int index) const { return glGridLayout && index <= Last() ? glGridLayout->GetElement(index) : nullptr; }

// ---- opening ----

void DropReward::StartDropRewardOpen() { StartRoutine(OpenAll()); }

// Opens one group per pass. With a card and two normal items in the list, the first pass opens box
// 0 and the second opens boxes 1 and 2.
Routine DropReward::OpenAll() {
    isSkipped_ = false;
    for (int next = 0; next <= Last();) {
        // This refers into the stored list across the waits below, so no new reward may be set
        // while the routine runs.
        const Box& box = Boxes()[size_t(next)];
        int end = next + 1;
        // Normal items open together.
        while (IsNormalItem(box) && end <= Last() && IsNormalItem(Boxes()[size_t(end)])) ++end;
        Afterimage::Keep(0, FadeSeconds);  // the boxes fade into what was in them
        // After a skip the boxes open without effect, sound or waiting.
        for (; next < end; ++next) Open(next, !isSkipped_);
        if (!isSkipped_) {
            SystemSounds::Play(SEType::Work_item_get);
            co_await Frames(PauseFrames);
            isSkipped_ = false;  // a tap counts only when the effect is over
        }
        // Waits for the popup if the reward has one. Only the first box of a group needs this, as
        // larger groups hold nothing but normal items.
        co_await Introduce(box.drop_reward_item);
        // A tap ends this pause and stays in force, so the following groups open at once until a
        // popup clears the flag.
        for (int frame = 0; frame < PauseFrames && !isSkipped_; ++frame) co_await NextFrame();
    }
    co_await MakeTickets();
    if (isEventMoney_ && irEventMonny) ShowSoftly(irEventMonny, true, FadeSeconds);
    // Set last, because callers wait for it and may leave the screen then.
    bEndRewardOpen = true;
}

void DropReward::Play(const Asset<SceneObject>& effect, int index) const {
    const auto element = Element(index);
    if (!element || !effect) return;
    // The position is that of the item child for cards and costumes too, so the effects of all
    // boxes are placed alike.
    if (const auto effects = Effect2dGenerator::Instance()) effects->Play(effect.Get(), element.GetGUI("Reward/Item").TF().Position());
}

void DropReward::Open(int index, bool hasEffect) const {
    const auto element = Element(index);
    if (!element) return;
    element.GetGUI("Empty").SetActive(false);
    element.GetGUI("Reward").SetActive(true);
    if (hasEffect) Play(efDropIcon, index);
}

// Opens the popup of a costume or a new card. Other rewards have none.
Routine DropReward::Introduce(RewardItemStatus reward) {
    // Both pointers are null for other rewards and for ids that the catalog does not know. Then
    // nothing is shown and a skip stays in force.
    const auto* costume = reward.reward_type == RewardType::Costume ? CostumeUtility::GetStatus(reward.mst_costume_id) : nullptr;
    const auto* card = reward.reward_type == RewardType::Card && reward.is_new ? CardUtility::GetStatus(reward.mst_card_id) : nullptr;
    if (costume) co_await AnswerTo(CostumeDetailContent::Show(*costume));
    if (card) co_await IntroduceCard(*card);
    // A skip ends at a popup, so the next group plays its effect again.
    if (costume || card) isSkipped_ = false;
}

// Shows the card's picture first, then its values.
Routine DropReward::IntroduceCard(Connection::CardStatus card) {
    if (card.rarity == Connection::Rarity::SSR) co_await CardUtility::LoadCardBgSprite(card.resource_id, card.is_awakened);
    else co_await CardUtility::LoadCardSprite(card.resource_id, card.is_awakened);
    // If there is no picture popup, the details follow directly.
    if (const auto art = CardPopup::Show(card, card.is_awakened)) {
        art->Name = IdolUtility::GetFullName(card.mst_idol_id);
        art->Words = CardPopup::WordsOf(card, card.is_awakened);
        LumethSoundManager::Instance()->PlayCardVoice(card.resource_id, card.is_awakened ? CardVoiceType::Flavor2 : CardVoiceType::Flavor1, false);
        // The details must wait for this answer, or both popups would be open together.
        co_await AnswerTo(art);
    }
    co_await AnswerTo(CardDetailContent::Show(card));
}

// Cards that the player already had become tickets.
Routine DropReward::MakeTickets() {
    // Collected first, so that all the effects start together with a single sound.
    std::vector<int> owned;
    for (int i = 0; i <= Last(); ++i) {
        const RewardItemStatus& reward = Boxes()[size_t(i)].drop_reward_item;
        if (reward.reward_type == RewardType::Card && !reward.is_new) owned.push_back(i);
    }
    if (owned.empty()) co_return;
    for (const int box : owned) Play(efTicket, box);
    SystemSounds::Play(SEType::Ticket_w);
    // The icons change only after the effect has had its time.
    co_await Frames(PauseFrames);
    CardIconMOption option;
    option.ToTicket = true;
    option.MasterRankIcon = false;
    for (const int box : owned)
        if (const auto element = Element(box)) ShowCard(element, Boxes()[size_t(box)].drop_reward_item.mst_card_id, option);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::DropReward, FIELDS(glGridLayout, efDropIcon, efTicket, irEventMonny))
