/*
 * Fills a popup with a button for each id in _paramLoungeStamp and keeps the chosen id in
 * _dataSelectStamp. The ids must be set before Initialize runs and stay in the same order
 * afterwards, because goStamp_ is matched to them by index.
 */
#include "screens/lounges/LoungeStampContent.h"

#include "screens/lounges/LoungeUtility.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void LoungeStampContent::Initialize() {
    constexpr int Columns = 5, ShownAtOnce = 15;
    constexpr float RowHeight = 150, Margin = 140;
    for (const int id : _paramLoungeStamp) {
        const Vyxo::VyxoGUI stamp = Clone(irStamp.Get(), irStampParent.Get());
        // Comes from the cache only, so the stamps have to be loaded before the popup opens.
        stamp.GetGUI("Stamp").SetSprite(LoungeUtility::GetStampSprite(id));
        stamp.SetActive(true);
        stamp.VyxoButton->SetOnClickEvent([this, id] {
            _dataSelectStamp = id;
            SetStampImage();
        });
        goStamp_.push_back(stamp.GO);
    }
    const int count = int(_paramLoungeStamp.size());
    // With 20 stamps, this gives 4 rows * 150 + 140 = 740. Up to 15 stamps, the area keeps its
    // size.
    if (count > ShownAtOnce) Vyxo::GetGUI(irContent).SetSize({0, float(count / Columns) * RowHeight + Margin});
    if (count > 0) _dataSelectStamp = _paramLoungeStamp[0];
    SetStampImage();
    ViewPopupContentBase::Initialize();
}

void LoungeStampContent::SetStampImage() const {
    for (size_t i = 0; i < goStamp_.size(); ++i) goStamp_[i]->Find("Frame")->SetActive(_paramLoungeStamp[i] == _dataSelectStamp);
}

}  // namespace Ovra

DESCRIBE(Ovra::LoungeStampContent, FIELDS(irStamp, irStampParent, irContent))
