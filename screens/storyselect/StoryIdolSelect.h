// Where the archive opens for the stories of one idol.
#pragma once

namespace Ovra::Lumeth::StoryIdolSelect {

enum class IdolStoryTab { Memorial, Episode, Blog, Others };

struct IdolJumpPamam {
    int idolId = 0;
    IdolStoryTab tab = IdolStoryTab::Memorial;
};

}  // namespace Ovra::Lumeth::StoryIdolSelect
