// Base of GashaView and WrapupGashaView: fetches the list of gashas, shows the jewel count, opens web pages with details, and runs the draws.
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

    static void PlayMusic();  // the music of the gasha's sales screens; does nothing if it is already playing

    void OnClickGashaDetail(Category category);
    void OnClickCardDetail(Category category);

protected:
    GashaSalesView() = default;

    Routine OnBeginView() override;
    void OnJumpViewing(Ovra::ViewType to) override;

    // Starts the music and fetches the list of gashas. Returns false if the screen can't open; another one has then been requested.
    RoutineOf<bool> InitializeGashaStatus();
    const Connection::GashaStatus* Status(Category category) const;  // null if the category has no gasha now
    Routine InitializeGashaImage(Ref<Image> logo, int gashaId);
    void ShowEndDate(const Vyxo::VyxoGUI& text, const Connection::GashaStatus& status) const;

    Routine RunExecuteCastGasha(int gashaId, int count);
    void GoToLottery();  // opens the presentation of a successful draw
    void RefreshJewelCount() const;
    virtual void RefreshMedalCount() {}

    GashaUtility::Sequence sequenceArgs_;
    std::map<Category, const Connection::GashaStatus*> displayCategory2GashaStatus_;  // the first gasha of each category in sequenceArgs_->list
    bool isMaintenance_ = true;
};

}  // namespace Ovra::Lumeth
