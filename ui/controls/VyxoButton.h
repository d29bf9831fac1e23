// A push button. OvraButton adds a click sound.
#pragma once
#include "engine/core/Event.h"
#include "ui/controls/VyxoButtonToggleGUIBase.h"
#include "ui/core/TextSource.h"

namespace Vyxo::CustomGUI {

class VyxoButton : public VyxoButtonToggleGUIBase {
    COMPONENT(VyxoButton, VyxoButtonToggleGUIBase)
public:
    static constexpr float LongPressTime = 0.5f;

    std::string TextKey;  // set by templates; at the start, all texts without a key get this one
    ImageSetInfo ImageSet;
    TextSetInfo TextSet;
    Event<> OnClick;
    Event<> OnLongPress;
    bool ValidOnLongPress = true;

    // Replaces all listeners, also the template's. Further arguments are passed to the callback:
    //   button->SetOnClickEvent([this] { ... });   button->SetOnClickEvent(&CommonSelectDisplay::OnClickMove, this, true);
    template <class Call, class... Arguments>
    void SetOnClickEvent(Call callback, Arguments... arguments) {
        ClearOnClickEvent();
        isSetOnClick_ = true;
        OnClick.Add([=] { std::invoke(callback, arguments...); });
    }
    void ClearOnClickEvent();
    bool IsSetOnClick() const { return isSetOnClick_; }

    template <class Call, class... Arguments>
    void SetOnLongPressEvent(Call callback, Arguments... arguments) {
        ClearOnLongPressEvent();
        OnLongPress.Add([=] { std::invoke(callback, arguments...); });
        isSetOnLongPress_ = ValidOnLongPress = true;
    }
    void ClearOnLongPressEvent();

    // Sets the key of all texts, or of one. The next Refresh shows the new text.
    template <class... Arguments>
    void SetText(std::string_view textKey, const Arguments&... arguments) {
        for (size_t i = 0; i < TextSet.Base.size(); ++i) TextSet.SetKey(i, JoinKey(textKey, arguments...));
    }
    template <class... Arguments>
    void SetText(int index, std::string_view textKey, const Arguments&... arguments) {
        TextSet.SetKey(index, JoinKey(textKey, arguments...));
    }

    void OnStep() override;

protected:
    void OnInitialize() override;
    void RunClick() override;
    virtual void OnAcceptedClick() {}  // called before OnClick
    ImageInfo* GetImageInfo(const ::Image* image, StatusType status) override;
    TextInfo* GetTextInfo(const ::Text* text, StatusType status) override;

private:
    bool isSetOnClick_ = false, isSetOnLongPress_ = false;
    float pressTime_ = 0;  // -1 when this press has been reported as a long one
};

}  // namespace Vyxo::CustomGUI
