// A switch with looks of its own for on and off.
#pragma once
#include "engine/core/Event.h"
#include "ui/controls/VyxoButtonToggleGUIBase.h"
#include "ui/core/TextSource.h"

namespace Vyxo::CustomGUI {

class VyxoToggle : public VyxoButtonToggleGUIBase {
    COMPONENT(VyxoToggle, VyxoButtonToggleGUIBase)
public:
    std::string TextKey;  // for templates: becomes the key of all its texts at the start
    ImageSetInfo OffImageSet, OnImageSet;
    TextSetInfo OffTextSet, OnTextSet;
    int ToggleID = 0;
    bool IsOn = false;                // shown with the next Refresh
    Event<int, bool> OnChangeToggle;  // its id and whether it is on now, after a click

    void SetOn(bool isOn) {
        IsOn = isOn;
        Refresh();
    }

    // Of all its texts in both positions, or of one in one position. Shown with the next Refresh.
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
    virtual void OnAcceptedClick() {}  // before the event
    ImageInfo* GetImageInfo(const ::Image* image, StatusType status) override;
    TextInfo* GetTextInfo(const ::Text* text, StatusType status) override;
};

}  // namespace Vyxo::CustomGUI
