// Shows the number of the current page of a list, between two arrows that turn the pages.
#pragma once
#include <functional>

#include "engine/toolkit/Text.h"
#include "ui/core/NestBlueprint.h"

namespace Ovra::Lumeth {

class PageDisplay : public NestBlueprintSceneBehaviour {
    COMPONENT(PageDisplay, NestBlueprintSceneBehaviour)
public:
    Ref<SceneObject> LeftMoveButton, RightMoveButton;
    Ref<SceneObject> DisplayIndexObject;  // holds the text
    Ref<Text> DisplayIndexText;
    int SelectPageIndex = 0;
    int PageValue = 0;
    std::function<void(int)> OnChangePageCallback;

    void SetPageInfo(int iPageValue, bool iDisplayPageInfoFlg);  // call SetPageIndex afterwards: the old index may be too large
    void SetPageIndex(int iPageIndex);
    void MoveNextPage() { Turn(1); }  // after the last page comes the first
    void MovePrevPage() { Turn(-1); }

private:
    void Turn(int by);
    void ShowText();
};

}  // namespace Ovra::Lumeth
