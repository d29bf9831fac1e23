// The parts of an event's ranking screen: the list of a tab, which loads more ranks as it scrolls; the picker for ranges of ranks;
// the panel with the player's rank and the borders (see EventCRankingData.h), and for each of these a button that scrolls the list to it.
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
        std::array<Asset<Sprite>, 3> places;  // marks for ranks 1 to 3
        Asset<Sprite> own;
        Asset<SpritePack> producerRanks;
    };

    Ref<Vyxo::CustomGUI::VyxoScroll> Scroll;

    void Initialize(std::shared_ptr<EventCRankingData> data, Marks marks);
    void RefreshPosition();
    void ScrollUpdate();  // must be called in every frame; loads more ranks if needed
    void SetActive(bool isActive);
    bool IsLoadRank(int rank) const;
    void JumpRank(int rank);  // does nothing if the rank isn't loaded
    void LoadRanking(int rank, std::function<void(bool)> callback);
    int DisplayMinRank() const { return displayMinRank_; }  // the rank in the first visible row; -1: none

    void RefreshElement(int iItemIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    Routine Load(int rank, std::function<void(bool)> callback);
    void Show(EventRankingStatusChain::Run run);
    void _LoadPrevRanking();
    void _LoadNextRanking();

    std::shared_ptr<EventCRankingData> data_;
    Marks marks_;
    Vyxo::VyxoGUI scrollGroupGUI_;
    EventRankingStatusChain::Run shown_;  // the listed ranks, one row for each
    std::set<int> unavailableRanks_;      // ranks whose page was empty or invalid; scrolling doesn't request them again
    bool hasFailed_ = false;              // a request has failed: scrolling loads nothing until the player drags the list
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
    void SetRank(int rank);  // selects the range that contains the rank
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
    // Texts: the player's name, the ranking's name, rank and score of five rows, the time of the last update. The first row is
    // the player's, the others are rank 1 and the borders. Each row has a button.
    std::vector<Ref<Text>> SettingTexts;
    std::vector<Ref<OvraButton>> JumpButtons;

    void Initialize(const Asset<Sprite>& buttonSprite);
    void SetRankingData(const EventCRankingData& data);
    void SetAllInvalidButton();
    void SetClickTarget(int buttonIndex);  // marks the button whose rank the list has jumped to
    void ClearTarget();
};

}  // namespace Ovra::Lumeth
