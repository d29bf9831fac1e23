/*
 * Opens the popup with the caller's filter and sort order and selects the matching toggles.
 * ShowPopup has to store both values before Initialize runs, since Initialize copies them for the
 * later comparison.
 */
#include "screens/songs/SongFilterContent.h"

#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoToggleGroup.h"

namespace Ovra::Lumeth {

Ref<SongFilterContent> SongFilterContent::ShowPopup(Filter iFilter, Sort iSort, HiddenCallback iOnHiddenCallback,
                                                    DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<SongFilterContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->filter_ = iFilter;
    content->sort_ = iSort;
    return content;
}

void SongFilterContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // Copied before the toggles are selected, so IsChanged compares with the caller's values.
    prevFilter_ = filter_;
    prevSort_ = sort_;
    if (tgFilter_) tgFilter_->Select(int(filter_));
    if (tgSort_) tgSort_->Select(int(sort_));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::SongFilterContent, FIELDS(tgFilter_, tgSort_), HANDLERS(OnChangeFilterToggle, OnChangeSortToggle))
