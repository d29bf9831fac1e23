// Lists of stories and places, for developers' tools.
#pragma once
#include <string>
#include <string_view>

#include "story/engine/StoryLists.h"
#include "tools/stories/Story.h"

namespace tools::stories {

class Lists {
public:
    explicit Lists(const Idols& idols) : idols_(idols) {}

    // `source` is the story's file. Stories for developers have no voices.
    void Add(const Story& story, std::string source, bool isForDevelopers);
    // A place's title comes from the comment with which its drawing begins, its light and ambience from the local data. Places
    // for which the local data has no light are skipped.
    void AddPlace(const std::string& name, std::string_view drawing, std::string_view localData);
    void Sort();  // main stories first, in the order of the plot; stories for developers last

    Ovra::SerializedMainScriptOptionList scripts{.Title = "All stories but memories", .List = {}};
    Ovra::SerializedScriptOptionList memories{.Title = "Memories", .List = {}};
    Ovra::SerializedCommuBG2DList places{.Title = "Places", .List = {}};

private:
    std::string About(const Story& story) const;

    const Idols& idols_;
};

}  // namespace tools::stories
