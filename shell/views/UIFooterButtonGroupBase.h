// A row of buttons that a button of the footer unfolds.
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

    // For the footer, as of the last refresh.
    int SelectIndex = -1;
    bool IsNew = false;
    std::string CampaignText;
    std::function<void(ViewType)> CloseCallback;

    void Reset();
    virtual void Refresh(ViewType iRootViewType) { SelectIndex = -1; }
    void OnClickButton(int iButtonIndex);

protected:
    UIFooterButtonGroupBase() = default;
    virtual ViewType Follow(int iButtonIndex) { return ViewType::Initialize; }  // answers where it leads
    void JumpView(ViewType iViewType, std::any iParameter = {});

    struct Face {
        bool isSelected, isEnabled, isNew = false;
    };
    // Draws all buttons. Their campaigns have numbers in a row.
    void ShowButtons(int firstCampaign, const std::function<Face(int index)>& faceOf);
};

}  // namespace Ovra
