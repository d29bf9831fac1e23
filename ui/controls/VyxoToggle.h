// A switch that has different images and texts for on and off.
#pragma once
#include "engine/core/Event.h"
#include "ui/controls/VyxoButtonToggleGUIBase.h"
#include "ui/core/TextSource.h"

namespace Vyxo::CustomGUI {

class VyxoToggle : public VyxoButtonToggleGUIBase {
    COMPONENT(VyxoToggle, VyxoButtonToggleGUIBase)
public:
    std::string TextKey;  // set by templates; at the start, all texts without a key get this one
    ImageSetInfo OffImageSet, OnImageSet;
    TextSetInfo OffTextSet, OnTextSet;
    int ToggleID = 0;
    bool IsOn = false;                // shown with the next Refresh
    Event<int, bool> OnChangeToggle;  // after a click: ToggleID, and whether it is on now

    void SetOn(bool isOn) {
        IsOn = isOn;
        Refresh();
    }

    // Sets the key of all its texts in both states, or of one text in one state. Shown with the next Refresh.
    template <class... Arguments>
    void SetText(std::string_view textKey, const Arguments&... arguments) {
        for (size_t i = 0; i < OnTextSet.Base.size(); ++i) {
            SetText(int(i), true, textKey, arguments...);
            SetText(int(i), false, textKey, arguments...);
        }
    }
    template <class... Arguments>
    void SetText(int index, bool isOn, std::string_view textKey, const Arguments&... arguments) {
        (isOn ? OnTextSet : OffTextSet).SetKey(index, JoinKey(textKey, arguments...));
    }

protected:
    void OnInitialize() override;
    void RunClick() override;
    virtual void OnAcceptedClick() {}  // called before OnChangeToggle
    ImageInfo* GetImageInfo(const ::Image* image, StatusType status) override;
    TextInfo* GetTextInfo(const ::Text* text, StatusType status) override;
};

}  // namespace Vyxo::CustomGUI
