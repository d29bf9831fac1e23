// Banners that rotate on the home, by themselves or by a swipe. A touch opens a banner's target.
#pragma once
#include <functional>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Texture.h"
#include "engine/toolkit/PointerEvents.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra::Lumeth::Home {

class ScrollBannar : public SceneBehaviour, public IBeginDrag, public IDrag, public IEndDrag {
    COMPONENT(ScrollBannar, SceneBehaviour)
public:
    static constexpr const char* resourcesPath_ = "UI/ScrollBannar";

    struct BannarInfo {
        std::string name;                          // the banner's id; also names the object that shows it
        Asset<Texture> texture;                    // may be null
        std::function<void(int)> onClickCallBcak;  // null: it has no target
    };

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irToggleGroup_;  // marks the current banner
    Ref<SceneObject> irToggleGroupObj_;
    Ref<Vyxo::CustomGUI::VyxoToggle> irToggleOrg_;
    std::vector<Ref<SceneObject>> irPanels_;  // two, which take turns to show a banner
    float irAutoShiftTimeThr = 5;             // seconds for which each banner is shown

    static SceneObject* Create(std::vector<BannarInfo> iBannerInfo, bool fix);  // null without banners
    void Initialize(std::vector<BannarInfo> iBannerInfo, bool fix);
    void OnBannr();

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent&) override {}
    void OnEnabled() override { isLock_ = false; }
    void OnStep() override;

private:
    Routine Shift(int iForce);  // below 0: to the next one, above: to the previous one
    void ShowPicture(int panel, int banner);

    int currentPanel_ = 0;
    bool isLock_ = false;  // true while the banners move
    int bannerNum_ = 4, currentBanner_ = 0;
    float autoShiftTime_ = 0;
    std::vector<BannarInfo> bannerInfo_;
    bool isFixMode_ = false;
};

}  // namespace Ovra::Lumeth::Home
