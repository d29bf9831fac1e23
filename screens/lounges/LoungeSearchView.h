// Lounges to join: recommended ones, those that meet the player's conditions, or the one whose id the player has typed.
#pragma once
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra::Lumeth {

// JumpView opens this screen with a GetLoungeListArgs, with a lounge's id as text, or without an argument.
class LoungeSearchView : public ViewBase {
    COMPONENT(LoungeSearchView, ViewBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> irGoNothing, irRecommendButton, irUpdateButton;

    void OnClickUpdate();
    void OnClickSearch();
    void OnClickRecommend();
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    void OnUpdate() override;

private:
    Routine Load();
    Routine _GetSearchLounge(Connection::GetLoungeListArgs args);
    Routine _GetSearchLoungeFromId(std::string id);
    Routine ProducerUpdate();
    Routine Reload();
    void _ParseItemParameter();
    void OnClickLoungeDetail(const Connection::LoungeStatus& lounge);
    bool IsRecommended();  // true if the search had neither conditions nor an id

    struct Search {
        Connection::GetLoungeListArgs conditions;  // with the cursor of the next page
        std::vector<Connection::LoungeStatus> lounges;
        std::any given;  // the conditions or the id; passed back to LoungeSearchConditionView
    };
    Search& Last() { return Remembered<Search>(); }

    RoutineHandle page_;  // loads the next page
    float lastPosition_ = 0;
};

}  // namespace Ovra::Lumeth
