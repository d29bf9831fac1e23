// The archive's topics: short texts about idols and the theatre, and small comics. Each row has the topics of one subject.
#pragma once
#include <array>
#include <vector>

#include "engine/core/DateTime.h"
#include "screens/storyselect/StorySelectPage.h"
#include "wire/Stories.h"

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

class SimpleToggleGroupContent;

namespace Lumeth {

class StoryTopicSelect : public StorySelectPage {
    COMPONENT(StoryTopicSelect, StorySelectPage)
public:
    static constexpr int subItemMax_ = 8;  // a row shows no more topics than this
    enum class TopicType { Begin = 0, Idol = 0, Lumeth, Hitokoma, Num };

    struct Group {
        int key = 0;  // the icon that the topics share: an idol's id, or the number of another icon
        std::vector<Connection::TopicsStatus> topics;
    };
    using Groups = std::vector<Group>;
    static Groups GroupsOf(std::span<const Connection::TopicsStatus> topics, TopicType tab);  // in the server's order
    static bool IsNewTab(const Groups& groups, DateTime stamp);  // whether the tab shows a topic that is newer than `stamp`

    Ref<SceneObject> irTopicItem_, irHitokomaItem, irFilter_;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irTab_;
    Ref<SceneObject> irIdolTabNew_, irLumethTabNew_, irHitokomaTabNew_;

    Routine Initialize();
    Routine PlayIn();
    Routine PlayOut();
    void OnChangeTopicTab(int iTabId, int iPrevTabId);
    void OnTopicIdolFilterBtn();

private:
    struct Tab {
        Groups all;
        int filter = 0;  // the idol type; 0: all
        DateTime stamp;  // date of the newest topic that the player had seen before this visit
    };
    Tab& Current() { return tabs_[size_t(currentTopicTab_)]; }
    void _SetTopicSelect();
    void ShowList();
    void ShowGroup(const Group& group, const Vyxo::VyxoGUI& row);
    void ShowTopic(const Connection::TopicsStatus& topic, const Vyxo::VyxoGUI& row, const Vyxo::VyxoGUI& item) const;

    std::array<Tab, size_t(TopicType::Num)> tabs_;
    Groups shown_;
    TopicType currentTopicTab_ = TopicType::Idol;
};

}  // namespace Lumeth
}  // namespace Ovra
