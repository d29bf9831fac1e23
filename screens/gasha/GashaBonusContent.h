// The popup for the presents that a draw gave besides its cards.
#pragma once
#include "screens/gasha/GainListContent.h"
#include "wire/Common.h"

namespace Ovra {

class GashaBonusContent : public GainListContent {
    COMPONENT(GashaBonusContent, GainListContent)
public:
    static constexpr std::string_view BlueprintPath = "Gasha/GashaBonusContent";

    // Returns null if the popup can't be created. Both callbacks may be left out.
    static Ref<GashaBonusContent> ShowPopup(std::string_view iTitleKey, std::vector<Connection::PresentStatus> iList, std::string_view iWarning,
                                            HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

private:
    // Entries with item id 0 count too, as they take up a blank row.
    size_t Count() const override { return list_.size(); }
    void ShowRow(size_t index, const Vyxo::VyxoGUI& row) const override;

    // The popup owns its list; ShowRow expects an index below its size.
    std::vector<Connection::PresentStatus> list_;
};

}  // namespace Ovra
