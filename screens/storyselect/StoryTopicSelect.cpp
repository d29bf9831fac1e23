/*
 * Shows the archive's topics in three tabs, with one row for each icon that topics share.
 * Initialize fetches the list, groups it for every tab and reads the dates up to which the player
 * has seen topics. PlayIn and each change of tab then go through _SetTopicSelect, which stores the
 * new date and has ShowList filter the groups and hand them to the rows. The dates kept in tabs_
 * are not updated during a visit, so the marks for new topics stay until the next one.
 */
#include "screens/storyselect/StoryTopicSelect.h"

#include <algorithm>

#include "assets/SpriteAssetManager.h"
#include "catalog/IdolUtility.h"
#include "catalog/StoryUtility.h"
#include "engine/core/Format.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/SimpleToggleGroupContent.h"
#include "net/ConnectionManager.h"
#include "screens/storyselect/StorySelectView.h"
#include "screens/storyselect/TopicContent.h"
#include "screens/storyselect/TopicHitokomaContent.h"
#include "ui/controls/OvraButton.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

using Connection::TopicsStatus;
using Stamp = TimeUtility::NewIconTimeStampType;

// Groups appear in the order in which their icon first occurs, and topics keep their order within
// a group. Icons 5, 3, 5 give the group 5 with two topics, then the group 3 with one.
StoryTopicSelect::Groups StoryTopicSelect::GroupsOf(std::span<const TopicsStatus> topics, TopicType tab) {
    // Indexed by TopicType, so the order must follow the enum. Num is not a valid tab here.
    constexpr bool (*tests[])(const TopicsStatus&) = {StoryUtility::IsIdolTopic, StoryUtility::IsLumethTopic, StoryUtility::IsHitokoma};
    Groups groups;
    for (const TopicsStatus& topic : topics) {
        if (!tests[size_t(tab)](topic)) continue;
        auto group = std::ranges::find(groups, topic.mst_topics_icon_id, &Group::key);
        // The insertion can move the vector's elements, so the iterator is replaced by the one
        // that insert returns.
        if (group == groups.end()) group = groups.insert(group, {topic.mst_topics_icon_id});
        group->topics.push_back(topic);
    }
    return groups;
}

bool StoryTopicSelect::IsNewTab(const Groups& groups, DateTime stamp) {
    return std::ranges::any_of(groups, [stamp](const Group& group) {
        // Only topics that fit in a row count. A newer topic in ninth place does not mark the tab,
        // since the player could not find it there.
        const auto shown = std::span(group.topics).first(std::min<size_t>(group.topics.size(), subItemMax_));
        return std::ranges::any_of(shown, [stamp](const TopicsStatus& topic) { return TimeUtility::GetDateTime(topic.release_date) > stamp; });
    });
}

Routine StoryTopicSelect::Initialize() {
    // The cache is read right after this, so the wait must come first.
    co_await ConnectionManager::Instance()->RequireKept(&Connection::Cache::getTopicsListReply, &Connection::ServerCalls::GetTopicsList);
    const auto reply = Connection::Connection::Instance()->GetTopicsListFromCache();
    const Ref<SceneObject> marks[] = {irIdolTabNew_, irLumethTabNew_, irHitokomaTabNew_};
    for (size_t i = 0; i < tabs_.size(); ++i) {
        // The index serves as Stamp, as TopicType and as position in marks, so all three must keep
        // the same order.
        tabs_[i].stamp = TimeUtility::GetNewIconTimeStamp(Stamp(i));
        tabs_[i].all = GroupsOf(reply->topics_status_list, TopicType(i));
        marks[i]->SetActive(IsNewTab(tabs_[i].all, tabs_[i].stamp));
    }
    co_await NextFrame();
}

Routine StoryTopicSelect::PlayIn() {
    // The comics' rows take their pictures from this set while the list is being filled, so it is
    // loaded before _SetTopicSelect.
    co_await SpriteAssetManager::Instance()->LoadAndCacheAllSpriteAsset("hitokoma");
    _SetTopicSelect();
    View().SetCategory(StorySelectView::Category::TopicSelect);
    co_await View().PlayIn(false, false, true);
    co_await EndOfFrame();
}

Routine StoryTopicSelect::PlayOut() {
    co_await View().PlayOut(false, false, true);
    co_await EndOfFrame();
}

// ---- tabs ----

void StoryTopicSelect::OnChangeTopicTab(int iTabId, int) {
    SystemSounds::Play(SEType::Decide);
    // Ids outside 0 to 2 fall back to the idol tab, which keeps the index into tabs_ valid.
    currentTopicTab_ = iTabId >= 0 && iTabId < int(TopicType::Num) ? TopicType(iTabId) : TopicType::Idol;
    _SetTopicSelect();
}

// Stores the date of the open tab's newest topic, so that the tab marks only newer ones at the next visit.
void StoryTopicSelect::_SetTopicSelect() {
    // Starting from the old date means that the stored one never moves back, and that a tab
    // without topics writes the same date again.
    DateTime newest = Current().stamp;
    for (const Group& group : Current().all)
        for (const TopicsStatus& topic : group.topics) newest = std::max(newest, TimeUtility::GetDateTime(topic.release_date));
    TimeUtility::SetNewIconTimeStamp(Stamp(currentTopicTab_), newest);
    LeadHome();
    irFilter_->SetActive(currentTopicTab_ != TopicType::Lumeth);
    irTab_->Select(int(currentTopicTab_));
    ShowList();
}

void StoryTopicSelect::ShowList() {
    SetHeader(TextOf("story_topics_title"), TextOf(Format("story_topics_desc_{0:D2}", int(currentTopicTab_))), false);
    shown_ = Current().all;
    // Filters a copy, so a later change of filter can bring groups back. Groups whose key is no
    // idol's id have no type and drop out under any filter but 0. The Lumeth tab's filter stays 0,
    // because the filter button never writes to it.
    if (const int type = Current().filter)
        std::erase_if(shown_, [type](const Group& group) {
            const auto* idol = IdolUtility::GetStatus(group.key);
            return !idol || int(idol->idol_type) != type;
        });
    // Rows look up their group by index in shown_, so shown_ must not change without a new call of
    // SetList.
    SetList((currentTopicTab_ == TopicType::Hitokoma ? irHitokomaItem : irTopicItem_).Get(), int(shown_.size()),
            [this](int i, const Vyxo::VyxoGUI& row) { ShowGroup(shown_[size_t(i)], row); });
}

void StoryTopicSelect::OnTopicIdolFilterBtn() {
    SystemSounds::Play(SEType::Decide);
    static const std::string types[] = {"common_type_03", "common_type_00", "common_type_01", "common_type_02"};
    Tab& tab = tabs_[size_t(currentTopicTab_ == TopicType::Idol ? TopicType::Idol : TopicType::Hitokoma)];
    // The callback needs the popup, but it is created before ShowPopup returns one. The shared
    // holder is captured empty and filled by the assignment.
    const auto content = std::make_shared<Ref<SimpleToggleGroupContent>>();
    *content = SimpleToggleGroupContent::ShowPopup(
        "story_topics_filter_title_00", "story_topics_filter_head_00", types,
        {
            {.ID = PopupAnswer::Cancel, .ClickSE = PopupButtonClickSE::Cancel, .TextKey = "common_popup_btn_cancel"},
            {.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "story_topics_filter_popup_btn"},
        },
        tab.filter, [this, content, &tab](PopupAnswer answer) {
            // Writes to the tab for which the popup was opened. The reference stays valid as long
            // as this page does, because tabs_ is an array of fixed size. An unchanged choice does
            // not rebuild the list.
            if (answer == PopupAnswer::Ok && *content && tab.filter != (*content)->GetSelectToggleId()) {
                tab.filter = (*content)->GetSelectToggleId();
                ShowList();
            }
            return true;
        });
}

// ---- rows ----

void StoryTopicSelect::ShowGroup(const Group& group, const Vyxo::VyxoGUI& row) {
    const bool isComic = currentTopicTab_ == TopicType::Hitokoma;
    // The Lumeth tab is excluded because its keys number other icons, and such a number could
    // equal an idol's id.
    const bool isIdol = currentTopicTab_ != TopicType::Lumeth && IdolUtility::GetStatus(group.key);
    // Keys that are no idol get a numbered text: key 7 gives "story_hitokoma_name_007" among the
    // comics and "story_topics_name_007" elsewhere.
    const std::string name =
        isIdol ? IdolUtility::GetFullName(group.key) : TextOf(Format(isComic ? "story_hitokoma_name_{0:D3}" : "story_topics_name_{0:D3}", group.key));
    row.GetGUI("Name").SetText(isComic ? name : TextOf("story_topics_00", name));
    if (const auto thumb = row.GetGUI("Thumb"))
        View().PasteDefaultIcon("icon_" + (isIdol ? IdolUtility::GetResourceId(group.key) : std::to_string(group.key)), thumb.Image.Get());
    // The slots are named from 1, so topic 0 goes to Item1. With three topics, Item4 to Item8 are
    // switched off; topics after the eighth are not shown.
    for (int i = 0; i < subItemMax_; ++i) {
        const auto item = row.GetGUI("SubItems/Item{0}", i + 1);
        if (!item) continue;
        item.SetActive(size_t(i) < group.topics.size());
        if (size_t(i) < group.topics.size()) ShowTopic(group.topics[size_t(i)], row, item);
    }
}

void StoryTopicSelect::ShowTopic(const TopicsStatus& topic, const Vyxo::VyxoGUI& row, const Vyxo::VyxoGUI& item) const {
    if (const auto mark = item.GetGUI("NewIcon"))
        mark.SetActive(tabs_[size_t(currentTopicTab_)].stamp < TimeUtility::GetDateTime(topic.release_date));
    const int id = topic.mst_topics_id;
    const std::string title = TextOf(Format("ld_topics_title_{0}", id));
    if (currentTopicTab_ == TopicType::Hitokoma) {
        const Asset<Sprite> picture = StoryUtility::GetHitokomaSprite(id);
        item.GetGUI("Image").SetSprite(picture);
        item.VyxoButton->SetOnClickEvent([=] {
            SystemSounds::Play(SEType::Decide);
            TopicHitokomaContent::ShowPopup(title, picture, {}, {});
        });
        return;
    }
    item.GetGUI("Title").SetText(title);
    // The title, id and row are captured by copy, since the click comes long after this call. The
    // body text and the thumbnail are looked up only at the click.
    item.VyxoButton->SetOnClickEvent([=] {
        SystemSounds::Play(SEType::Decide);
        TopicContent::ShowPopup(title, TextOf(Format("ld_topics_body_{0}", id)), row.GetGUI("Thumb").Image->sprite, {}, {});
    });
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::StoryTopicSelect, FIELDS(irTopicItem_, irHitokomaItem, irFilter_, irTab_, irIdolTabNew_, irLumethTabNew_, irHitokomaTabNew_),
         HANDLERS(OnChangeTopicTab, OnTopicIdolFilterBtn))
