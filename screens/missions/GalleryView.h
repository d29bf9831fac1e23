// The producer's gallery: the map of the theatre's fame, the achievements, and the records.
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
}  // namespace Vyxo::CustomGUI

namespace Ovra::Lumeth {

class GalleryView : public ViewBase {
    COMPONENT(GalleryView, ViewBase)
public:
    enum class HistoryCategory { Default, Event, Num, Begin = Default };

    Ref<SceneObject> menuPanel_, historyPanel_, notFoundText_;
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> tabs_;
    std::vector<Ref<SceneObject>> goHistoryElement_;  // row templates, indexed by HistoryCategory
    Ref<SceneObject> irNaviT_;

    void OnMenuBtn(int aMenuId);  // 0: the map of the theatre's fame, 1: achievements, 2: records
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
