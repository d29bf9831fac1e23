// The tabs of EventDGameSelectContent: for a tour, for a rehearsal, for an MV.
#pragma once
#include <functional>
#include <map>

#include "engine/core/SceneBehaviour.h"
#include "wire/Lives.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

class EventDGameSelectContent;

class EventDGameSelectTabBase : public SceneBehaviour {
    COMPONENT(EventDGameSelectTabBase, SceneBehaviour)
public:
    std::map<Connection::LiveCourse, int> CourseCosts;
    Connection::SongStatus EventSongStatus;
    int PlayableCount = 0;
    Ref<EventDGameSelectContent> Content;
    bool IsEnableOK = false;  // whether the popup's OK button is enabled

    virtual void Initialize() {}
    virtual void Refresh() {}
    virtual void Decide() {}  // opens the next screen with the player's choice
    virtual std::string TitleTextKey() const { return ""; }
};

class EventDGameSelectLiveRehearsalTabBase : public EventDGameSelectTabBase {
    COMPONENT(EventDGameSelectLiveRehearsalTabBase, EventDGameSelectTabBase)
public:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> CategoryToggleGroup;  // 0: one idol, else a unit
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> SoloCourseToggleGroup, UnitCourseToggleGroup;
    Ref<Text> UseResourceText;

    Connection::LiveCourse SelectLiveCourse = Connection::LiveCourse::None;
    bool IsSelectSolo() const;

    void Initialize() override;
    void Refresh() override;

protected:
    virtual void _Refresh() {}  // shows the price
    virtual std::string CourseSaveKey() const { return ""; }
    void SetUseResource(int current, int use);
};

class EventDGameSelectLiveTab : public EventDGameSelectLiveRehearsalTabBase {
    COMPONENT(EventDGameSelectLiveTab, EventDGameSelectLiveRehearsalTabBase)
public:
    // True: the caller can go on. False: the player is asked first; iDecideAction is called after a yes.
    bool CheckDecide(std::function<void()> iDecideAction);
    void OnClickReward();

    void Decide() override;
    std::string TitleTextKey() const override { return "eventview_ed_gamesel_pop_t0_label_0"; }

protected:
    void _Refresh() override;
    std::string CourseSaveKey() const override { return "EventDGSLiveSelectCourse"; }

private:
    Routine AskAnyway(std::function<void()> decide);
    Routine _ShowRewardPopup();
};

class EventDGameSelectRehearsalTab : public EventDGameSelectLiveRehearsalTabBase {
    COMPONENT(EventDGameSelectRehearsalTab, EventDGameSelectLiveRehearsalTabBase)
public:
    void Initialize() override;
    void Decide() override;
    std::string TitleTextKey() const override { return "eventview_ed_gamesel_pop_t1_label_0"; }

protected:
    void _Refresh() override;
    std::string CourseSaveKey() const override { return "EventDGSRehaSelectCourse"; }
};

class EventDGameSelectMVTab : public EventDGameSelectTabBase {
    COMPONENT(EventDGameSelectMVTab, EventDGameSelectTabBase)
public:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> ModeToggleGroup;  // even IDs: portrait, odd IDs: landscape; IDs 0 and 1: rehearsals

    void OnChangeMVMode(int iSelectedId, int iPrevId);

    void Initialize() override;
    void Decide() override;
    std::string TitleTextKey() const override { return "eventview_ed_gamesel_pop_t2_label"; }
};

}  // namespace Ovra
