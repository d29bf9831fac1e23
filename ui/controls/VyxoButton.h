// The push button of every screen.
#pragma once
#include "engine/core/Event.h"
#include "ui/controls/VyxoButtonToggleGUIBase.h"
#include "ui/core/TextSource.h"

namespace Vyxo::CustomGUI {

class VyxoButton : public VyxoButtonToggleGUIBase {
    COMPONENT(VyxoButton, VyxoButtonToggleGUIBase)
public:
    static constexpr float LongPressTime = 0.5f;

    std::string TextKey;  // for templates: becomes the key of all its texts at the start
    ImageSetInfo ImageSet;
    TextSetInfo TextSet;
    Event<> OnClick;
    Event<> OnLongPress;
    bool ValidOnLongPress = true;

    // The only listener from now on, those of the template included. Further arguments are kept for the calls:
    //   button->SetOnClickEvent([this] { ... });   button->SetOnClickEvent(&HomeView::OnMenu, this, 3);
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

    // Of all its texts, or of one. Shown with the next Refresh.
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
    virtual void OnAcceptedClick() {}  // before the event
    ImageInfo* GetImageInfo(const ::Image* image, StatusType status) override;
    TextInfo* GetTextInfo(const ::Text* text, StatusType status) override;

private:
    bool isSetOnClick_ = false, isSetOnLongPress_ = false;
    float pressTime_ = 0;  // -1 once the long press of this press has been told
};

}  // namespace Vyxo::CustomGUI
