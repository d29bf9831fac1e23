// Which idols stand where in the home, and what they want to tell.
#pragma once
#include <string>
#include <vector>

#include "frame/views/ViewType.h"
#include "net/wire/Stories.h"

namespace Ovra::Lumeth::Home {

struct ArrangementData {
    std::string advScenarioName;
    Connection::LumethContactCategoryType contactCategoryType = Connection::LumethContactCategoryType::None;
    int mstMainStoryId = 0, mstLumethContactScheduleId = 0, mstLumethContactId = 0, mstLumethMainStoryId = 0, mstLumethBlogId = 0;
    int mstLumethCostumeBlogId = 0, mstEventStoryId = 0, mstLumethEventStoryId = 0;
    std::string eventBeginDate, eventEndDate;
    ViewType eventViewType = ViewType::Initialize;
};

struct LumethIdolArrangement {
    std::vector<ArrangementData> arrangementList;
    void FromLumethStatus(const Connection::LumethStatus&) { arrangementList.clear(); }  // the home's own rules come with it
};

}  // namespace Ovra::Lumeth::Home
