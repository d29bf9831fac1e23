// The popup in which the player chooses which idols the archive lists, and in which order.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/storyselect/StoryIdolSelect.h"

namespace Ovra::Lumeth {

class StorySortContent : public ViewPopupContentBase {
    COMPONENT(StorySortContent, ViewPopupContentBase)
public:
    using Choice = StoryIdolSelect::Choice;

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irTgTypeFilter_, irTgNameFilter_, irTgSort_;

    // Both callbacks get Ok if confirmed.
    static Ref<StorySortContent> ShowPopup(const Choice& choice, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);
    bool IsChanged() const { return choice_ != before_; }
    const Choice& Selected() const { return choice_; }

    void Initialize() override;
    void OnChangeTypeFilterToggle(int iSelectToggleID, int iPrevToggleID);
    void OnChangeNameFilterToggle(int iSelectToggleID, int iPrevToggleID);
    void OnChangeSortToggle(int iSelectToggleID, int iPrevToggleID);

private:
    Choice choice_, before_;
};

}  // namespace Ovra::Lumeth
