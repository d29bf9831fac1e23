// Base of the screens that sell draws: the list of gashas, banners, jewels, web pages with details, and the draw itself.
#pragma once
#include <map>

#include "screens/gasha/GashaUtility.h"
#include "shell/views/ViewBase.h"

class Image;
class Text;

namespace Vyxo {
class VyxoGUI;
}

namespace Ovra::Lumeth {

class GashaBanners;

class GashaSalesView : public ViewBase {
    COMPONENT(GashaSalesView, ViewBase)
public:
    using Category = GashaStatusDisplayCategory;

    Ref<SceneObject> irMaintenance_;
    Ref<Text> irPlatinumJewelFree_, irPlatinumJewelPayment_;
    std::vector<Ref<SceneObject>> mainPanelObjects_;
    Ref<GashaBanners> banners_;

    static void PlayMusic();  // of all screens that sell draws; it goes on from one to the next

    void OnClickGashaDetail(Category category);
    void OnClickCardDetail(Category category);

protected:
    GashaSalesView() = default;

    Routine OnBeginView() override;
    void OnJumpViewing(Ovra::ViewType to) override;

    // Music, list and status table. False if the screen can't open; it has then requested another one.
    RoutineOf<bool> InitializeGashaStatus();
    const Connection::GashaStatus* Status(Category category) const;  // none when there is no such draw
    Routine InitializeGashaImage(Ref<Image> logo, int gashaId);
    void ShowEndDate(const Vyxo::VyxoGUI& text, const Connection::GashaStatus& status) const;

    Routine RunExecuteCastGasha(int gashaId, int count);
    void GoToLottery();  // after a successful draw
    void RefreshJewelCount() const;
    virtual void RefreshMedalCount() {}

    GashaUtility::Sequence sequenceArgs_;
    std::map<Category, const Connection::GashaStatus*> displayCategory2GashaStatus_;  // the first of each, in the list of the sequence
    bool isMaintenance_ = true;
};

}  // namespace Ovra::Lumeth
