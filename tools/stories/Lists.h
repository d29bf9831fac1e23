// What developers' tools are told of all stories and of the places where they happen.
#pragma once
#include <string>
#include <string_view>

#include "story/engine/StoryLists.h"
#include "tools/stories/Story.h"

namespace stories {

class Lists {
public:
    explicit Lists(const Idols& idols) : idols_(idols) {}

    // `source` is its file; one for developers is mute.
    void Add(const Story& story, std::string source, bool isForDevelopers);
    // A place is told by the remark that its drawing begins with, its light and ambience by the local data; what has
    // no light is no place.
    void AddPlace(const std::string& name, std::string_view drawing, std::string_view localData);
    void Sort();  // main stories first, as they are read, and those for developers last

    Ovra::SerializedMainScriptOptionList scripts{.Title = "All stories but memories", .List = {}};
    Ovra::SerializedScriptOptionList memories{.Title = "Memories", .List = {}};
    Ovra::SerializedCommuBG2DList places{.Title = "Places", .List = {}};

private:
    std::string About(const Story& story) const;

    const Idols& idols_;
};

}  // namespace stories
