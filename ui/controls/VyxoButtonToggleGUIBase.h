// What buttons and toggles share: a state that follows the pointer, a look for each state, and the gate for clicks.
#pragma once
#include <functional>

#include "engine/toolkit/PointerEvents.h"
#include "ui/controls/ControlLooks.h"
#include "ui/controls/VyxoCustomGUIBase.h"

namespace Vyxo::CustomGUI {

class VyxoButtonToggleGUIBase : public VyxoCustomGUIBase,
                                public IPointerEnter, public IPointerExit, public IPointerDown, public IPointerUp, public IPointerClick {
    COMPONENT(VyxoButtonToggleGUIBase, VyxoCustomGUIBase)
public:
    std::vector<Ref<::Image>> ImageList;  // what is restyled
    std::vector<Ref<::Text>> TextList;
    bool IgnoreClick = false;             // looks normal, but nothing happens; the look changes with Refresh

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

    bool mEnable = true;  // as the template wants it to begin
    StatusType mStatus = STATUS_NONE;
    bool onClickFlg_ = false;  // armed by a press, until the pointer leaves
};

}  // namespace Vyxo::CustomGUI
