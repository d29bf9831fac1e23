// Lets the player choose which songs are listed, and in which order.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/songs/SongOrder.h"

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra::Lumeth {

class SongFilterContent : public ViewPopupContentBase {
    COMPONENT(SongFilterContent, ViewPopupContentBase)
public:
    using Filter = SongSelect::Filter;
    using Sort = SongSelect::Sort;
    static constexpr std::string_view BlueprintPath = "SongSelect/SongFilterContent";

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> tgFilter_, tgSort_;  // the toggles' ids are the enums' values

    // Returns null if the popup couldn't be shown, so the caller has to check before asking for
    // the choice.
    static Ref<SongFilterContent> ShowPopup(Filter iFilter, Sort iSort, HiddenCallback iOnHiddenCallback = {},
                                            DestroyCallback iOnDestroyCallback = {});

    // Compares with the values at the opening, not with the last tap: going from Angel to Fairy
    // and back gives false.
    bool IsChanged() const { return filter_ != prevFilter_ || sort_ != prevSort_; }
    Filter GetSelectedFilter() const { return filter_; }
    Sort GetSelectedSort() const { return sort_; }

    void Initialize() override;
    // The id is cast without a range check, so a toggle must not have an id outside the enum.
    void OnChangeFilterToggle(int iSelectedId, int iPrevId) { filter_ = Filter(iSelectedId); }
    void OnChangeSortToggle(int iSelectedId, int iPrevId) { sort_ = Sort(iSelectedId); }

private:
    // Taps change filter_ and sort_, while the prev values stay fixed after Initialize.
    Filter filter_ = Filter::Defalut, prevFilter_ = Filter::Defalut;
    Sort sort_ = Sort::Defalut, prevSort_ = Sort::Defalut;
};

}  // namespace Ovra::Lumeth
