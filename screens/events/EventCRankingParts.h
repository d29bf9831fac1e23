// The parts of an event's ranking screen: the endless list of a tab, the picker for the ranges of rewards, and the panel with the
// player's rank and buttons to the borders.
#pragma once
#include <array>
#include <set>

#include "assets/SpritePack.h"
#include "engine/core/SceneBehaviour.h"
#include "screens/events/EventCRankingData.h"
#include "ui/core/VyxoGUI.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {
class OvraButton;
}

namespace Ovra::Lumeth {

class EventCRankingScroll : public SceneBehaviour {
    COMPONENT(EventCRankingScroll, SceneBehaviour)
public:
    struct Marks {
        std::array<Asset<Sprite>, 3> places;  // the first three ranks
        Asset<Sprite> own;
        Asset<SpritePack> producerRanks;
    };

    Ref<Vyxo::CustomGUI::VyxoScroll> Scroll;

    void Initialize(std::shared_ptr<EventCRankingData> data, Marks marks);
    void RefreshPosition();
    void ScrollUpdate();  // every frame: loads the next page if needed
    void SetActive(bool isActive);
    bool IsLoadRank(int rank) const;
    void JumpRank(int rank);  // needs a loaded rank
    void LoadRanking(int rank, std::function<void(bool)> callback);
    int DisplayMinRank() const { return displayMinRank_; }  // of the first row in view; -1: none

    void RefreshElement(int iItemIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    Routine Load(int rank, std::function<void(bool)> callback);
    void Show(EventRankingStatusChain::Run run);
    void _LoadPrevRanking();
    void _LoadNextRanking();

    std::shared_ptr<EventCRankingData> data_;
    Marks marks_;
    Vyxo::VyxoGUI scrollGroupGUI_;
    EventRankingStatusChain::Run shown_;  // one row for each rank
    std::set<int> unavailableRanks_;  // ranks whose page can't be joined to the loaded ones
    bool hasFailed_ = false;          // nothing more is loaded until the player moves the list
    int displayMinRank_ = -1;
    bool isActive_ = false;
};

class EventCRankingBorderSelector : public SceneBehaviour {
    COMPONENT(EventCRankingBorderSelector, SceneBehaviour)
public:
    using Border = EventCRankingData::Border;

    Ref<OvraButton> Button;
    Ref<Text> RankLabelText;

    void SetRankingData(const EventCRankingData& data);
    void SetRank(int rank);  // selects the range that holds it
    void Click(std::function<void()> callback);
    void Refresh();
    const Border* SelectBorder() const { return selectBorderIndex_ < 0 ? nullptr : &borders_[size_t(selectBorderIndex_)]; }

private:
    std::vector<Border> borders_;
    std::vector<std::string> pickerLabelTexts_, firstLabels_;
    int selectBorderIndex_ = -1;
};

class EventCRankingInfomation : public SceneBehaviour {
    COMPONENT(EventCRankingInfomation, SceneBehaviour)
public:
    // Texts: whose it is, the ranking's name, rank and score of five rows, the time of the count. The first row is the player's,
    // the others are the borders; each has a button.
    std::vector<Ref<Text>> SettingTexts;
    std::vector<Ref<OvraButton>> JumpButtons;

    void Initialize(const Asset<Sprite>& buttonSprite);
    void SetRankingData(const EventCRankingData& data);
    void SetAllInvalidButton();
    void SetClickTarget(int buttonIndex);  // marks the button whose rank is at the top of the list
    void ClearTarget();
};

}  // namespace Ovra::Lumeth
