// Topics in the archive: short texts about idols and about the troupe, and little comics, in one row for each subject.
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
    static constexpr int subItemMax_ = 8;  // in a row
    enum class TopicType { Begin = 0, Idol = 0, Lumeth, Hitokoma, Num };

    struct Group {
        int key = 0;  // an idol, or a picture's number
        std::vector<Connection::TopicsStatus> topics;
    };
    using Groups = std::vector<Group>;
    static Groups GroupsOf(std::span<const Connection::TopicsStatus> topics, TopicType tab);  // in the server's order
    static bool IsNewTab(const Groups& groups, DateTime stamp);  // whether one of its rows has a mark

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
        int filter = 0;   // the idol type; 0: all
        DateTime stamp;   // the player's last visit before this one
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
