// Lets the player choose a stamp for the chat.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class LoungeStampContent : public ViewPopupContentBase {
    COMPONENT(LoungeStampContent, ViewPopupContentBase)
public:
    Ref<SceneObject> irStamp;        // the button to clone; its child "Frame" marks the chosen one
    Ref<SceneObject> irStampParent;  // holds the buttons
    Ref<SceneObject> irContent;      // the scrolled area; grows if there are many stamps

    std::vector<int> _paramLoungeStamp;  // ids of the stamps that the lounge has
    int _dataSelectStamp = 0;            // id of the chosen stamp

    void Initialize() override;

private:
    void SetStampImage() const;

    std::vector<Ref<SceneObject>> goStamp_;
};

}  // namespace Ovra
