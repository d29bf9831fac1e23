// Chooses a stamp for the chat.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class LoungeStampContent : public ViewPopupContentBase {
    COMPONENT(LoungeStampContent, ViewPopupContentBase)
public:
    Ref<SceneObject> irStamp;        // one button, with "Stamp" and the mark "Frame" of the chosen one
    Ref<SceneObject> irStampParent;  // of the buttons
    Ref<SceneObject> irContent;      // scrolls, when there are many

    std::vector<int> _paramLoungeStamp;  // those that the lounge has
    int _dataSelectStamp = 0;            // the chosen one

    void Initialize() override;
    void OnClickButton(int iButtonID) override;

private:
    void SetStampImage() const;

    std::vector<Ref<SceneObject>> goStamp_;
};

}  // namespace Ovra
