// The producer's gallery: the map, the titles, and the records.
#pragma once
#include <array>

#include "shell/views/ViewBase.h"
#include "wire/Missions.h"

namespace Vyxo {
class VyxoGUI;
}
namespace Vyxo::CustomGUI {
class VyxoScroll;
class VyxoToggleGroup;
}

namespace Ovra::Lumeth {

class GalleryView : public ViewBase {
    COMPONENT(GalleryView, ViewBase)
public:
    enum class HistoryCategory { Default, Event, Num, Begin = Default };

    Ref<SceneObject> menuPanel_, historyPanel_, notFoundText_;
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> tabs_;
    std::vector<Ref<SceneObject>> goHistoryElement_;  // rows, by HistoryCategory
    Ref<SceneObject> irNaviT_;

    void OnMenuBtn(int aMenuId);  // the map, titles, records
    void OnChangeHistoryToggle(int iSelectToggleId, int iPrevToggleId);
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    Routine _OnPublicity();
    void ShowHistory(bool isHistory);
    void InitScroll(HistoryCategory category);
    void ShowEvent(const Vyxo::VyxoGUI& row, const Connection::GalleryEventStatus& event) const;

    Connection::GalleryStatus galleryStatus_;
    int albumNum_ = 0;
    HistoryCategory currentType_ = HistoryCategory::Default;
};

}  // namespace Ovra::Lumeth
