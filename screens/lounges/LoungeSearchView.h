// Lounges to join: recommended ones, those that meet some conditions, or the one with an id.
#pragma once
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra::Lumeth {

// Opened with a GetLoungeListArgs, a lounge's id as text, or nothing.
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
    bool IsRecommended();  // without a condition

    struct Search {
        Connection::GetLoungeListArgs conditions;  // with the cursor of the next page
        std::vector<Connection::LoungeStatus> lounges;
        std::any given;  // the conditions or the id, for the screen of conditions
    };
    Search& Last() { return Remembered<Search>(); }

    RoutineHandle page_;        // the further page that is loading
    float lastPosition_ = 0;
};

}  // namespace Ovra::Lumeth
