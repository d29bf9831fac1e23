// The songs whose best scores count for the player's live points.
#pragma once
#include "assets/SpritePack.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Account.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class LivePointContent : public ViewPopupContentBase {
    COMPONENT(LivePointContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Live/LivePointContent";
    using Points = std::vector<Connection::LpSongStatus>;

    Ref<Text> irSumLp_;
    Ref<SceneObject> irNoMsg;
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;

    static Ref<LivePointContent> ShowPopup(Points iList, int lp, HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
    static void Sort(Points& list);  // the best first

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    static inline Points dataLpStatus_;  // set by ShowPopup for the popup that it opens
    static inline int iLp_ = 0;
    Asset<SpritePack> rankingIconSpritePack_, typeIconSpritePack_, liveCourseSpritePack_;
};

}  // namespace Ovra
