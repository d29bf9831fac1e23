// Shows a list of costumes as icons, page by page.
#pragma once
#include <functional>

#include "screens/cards/CostumeIconM.h"
#include "shell/views/PageDisplay.h"

namespace Ovra::Lumeth {

// Children: IconGroup with as many medium icons as a page holds, PageDisplay, and Message for an empty list.
class CostumeListDisplay : public NestBlueprintSceneBehaviour {
    COMPONENT(CostumeListDisplay, NestBlueprintSceneBehaviour)
public:
    std::function<void(const CostumeParam&)> OnSelectCostumeCallback;
    std::function<void(CostumeIconM&, const CostumeParam&)> OnRefreshCostumeIcon;  // called before an icon shows a costume
    bool ValidLongPress = true;

    void SetCostumeParamList(std::vector<CostumeParam> iCostumeList, int iPageIndex = 0);
    PageDisplay& Pages();

private:
    void Prepare();
    void ShowPage();

    std::vector<Ref<CostumeIconM>> costumeIcons_;  // the icons of one page
    Ref<PageDisplay> pageDisplay_;
    std::vector<CostumeParam> displayParams_;
};

}  // namespace Ovra::Lumeth
