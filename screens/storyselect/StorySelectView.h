// The story archive: so far its categories, which the footer chooses.
#pragma once
#include "frame/views/PlaceholderView.h"

namespace Ovra::Lumeth {

class StorySelectView : public PlaceholderView {
    COMPONENT(StorySelectView, PlaceholderView)
public:
    enum class Category {
        None, MainGroupSelect, MainStorySelect, MainChapterSelect, IdolSelect, IdolStorySelect, EventSelect, EventStorySelect,
        ExtraSelect, ExtraStorySelect, TopicSelect
    };
    static inline Category CurrentCategory = Category::None;
    static inline bool IsChanging = false;

    void ChangeCategory(Category iCategory) { CurrentCategory = iCategory; }
};

}  // namespace Ovra::Lumeth
