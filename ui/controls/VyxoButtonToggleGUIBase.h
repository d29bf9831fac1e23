// What buttons and toggles share: a state that follows the pointer, a look for each state, and the check whether a click counts.
#pragma once
#include <functional>

#include "engine/toolkit/PointerEvents.h"
#include "ui/controls/ControlLooks.h"
#include "ui/controls/VyxoCustomGUIBase.h"

namespace Vyxo::CustomGUI {

class VyxoButtonToggleGUIBase : public VyxoCustomGUIBase,
                                public IPointerEnter,
                                public IPointerExit,
                                public IPointerDown,
                                public IPointerUp,
                                public IPointerClick {
    COMPONENT(VyxoButtonToggleGUIBase, VyxoCustomGUIBase)
public:
    std::vector<Ref<::Image>> ImageList;  // their looks change with the state
    std::vector<Ref<::Text>> TextList;
    bool IgnoreClick = false;  // ignores clicks, though it looks normal; call Refresh after a change

    bool Enable() const { return mStatus != STATUS_INVALID; }
    void SetEnable(bool enable) { SetStatus(enable ? STATUS_NONE : STATUS_INVALID); }
    StatusType Status() const { return mStatus; }
    void SetStatus(StatusType status);
    void Refresh();  // shows the present state; needed after changes of texts and flags

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

protected:
    VyxoButtonToggleGUIBase() = default;
    void OnInitialize() override;
    virtual void RunClick() {}
    virtual ImageInfo* GetImageInfo(const ::Image* image, StatusType status) { return nullptr; }
    virtual TextInfo* GetTextInfo(const ::Text* text, StatusType status) { return nullptr; }

private:
    void ChangeStatus(StatusType status, bool condition = true);

    bool mEnable = true;  // whether it is enabled at the start
    StatusType mStatus = STATUS_NONE;
    bool onClickFlg_ = false;  // pressed, and the pointer hasn't left: a release is a click
};

}  // namespace Vyxo::CustomGUI
