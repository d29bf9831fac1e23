// A row of buttons that a button of the footer opens.
#pragma once
#include <any>
#include <functional>

#include "engine/core/SceneObject.h"
#include "frame/data/ViewType.h"

namespace Ovra {

class UIFooterButtonGroupBase : public SceneBehaviour {
    COMPONENT(UIFooterButtonGroupBase, SceneBehaviour)
public:
    std::vector<Ref<SceneObject>> ButtonObjectList;

    // Refresh sets the next two members, which the footer reads. The footer sets CloseCallback, which gets the screen that opens.
    bool IsNew = false;
    std::string CampaignText;
    std::function<void(ViewType)> CloseCallback;

    void Reset();
    virtual bool Opens(ViewType) const { return false; }  // whether one of the buttons opens this screen
    virtual void Refresh(ViewType) {}                     // shows the buttons as they are while this screen's button is marked
    void OnClickButton(int iButtonIndex);

protected:
    UIFooterButtonGroupBase() = default;
    virtual ViewType Follow(int iButtonIndex) { return ViewType::Initialize; }  // handles the click; returns the screen that it opens
    void JumpView(ViewType iViewType, std::any iParameter = {});

    struct Face {
        bool isSelected, isEnabled, isNew = false;
    };
    // Updates all buttons. Button i shows the campaign FooterCampaigns::Of(firstCampaign + i).
    void ShowButtons(int firstCampaign, const std::function<Face(int index)>& faceOf);
};

}  // namespace Ovra
