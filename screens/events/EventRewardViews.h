// The rewards of an event in three lists: for points, for ranks by points, for ranks by the best score. The data come
// from replies that the event's top screen has cached.
#pragma once
#include "assets/BindingAssetBundleUI.h"
#include "screens/events/EventRewardRows.h"
#include "shell/views/ViewBase.h"

class Text;

namespace Vyxo {
class VyxoGUI;
namespace CustomGUI {
class VyxoScroll;
class VyxoToggleGroup;
}  // namespace CustomGUI
}  // namespace Vyxo

namespace Ovra::Lumeth {

class EventRewardViewBase : public ViewBase {
    COMPONENT(EventRewardViewBase, ViewBase)
public:
    static constexpr float RewardHeight = 128, RankHeight = 45, HeightInterval = 12;

    Ref<Text> txtLeftUpTitle, txtLeftUpValue;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irVyxoToggleGroup_;
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<BindingAssetBundleUI> bindingUI;

    void OnClickViewReturn() override;
    void OnChangeTab(int iTabId, int iPrevTabId);
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

protected:
    struct Standing {
        int points = 0;
        Connection::RankingReleaseState state = Connection::RankingReleaseState::None;
    };
    virtual std::string_view Letter() const = 0;  // the letter that stands for the event's kind in text keys
    virtual Standing Now() const = 0;

    Routine OnInitialize() override;

private:
    using CommonElement = EventRewardRows::CommonElement;
    using ElementType = EventRewardRows::ElementType;

    template <class... Values> std::string EventTextOf(std::string_view name, const Values&... values) const;
    const EventRewardRows::List& Shown() const { return commonElementList_[size_t(tab_)]; }
    void InitializeTab(int tab);
    Routine CacheIcons();
    void SetIconAndName(const Vyxo::VyxoGUI& gui, const CommonElement& element) const;

    std::shared_ptr<Connection::GetEventRankingRewardListReply> reply_;
    std::array<EventRewardRows::List, 3> commonElementList_;
    int tab_ = 0;
};

class EventCRewardView : public EventRewardViewBase {
    COMPONENT(EventCRewardView, EventRewardViewBase)
protected:
    std::string_view Letter() const override { return "c"; }
    Standing Now() const override;
};

class EventDRewardView : public EventRewardViewBase {
    COMPONENT(EventDRewardView, EventRewardViewBase)
protected:
    std::string_view Letter() const override { return "d"; }
    Standing Now() const override;
};

}  // namespace Ovra::Lumeth
