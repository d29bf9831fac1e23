#include "story/engine/CommuMain.h"

#include <map>
#include <stdexcept>

#include "session/CommuSettings.h"

namespace Ovra {

void CommuMain::OnWake() {
    // The handlers are found by their class names, since this folder must not include the headers of some of them.
    // clang-format off
    static const std::map<CommuType, const char*> handlers = {
        {CommuType::debug, "Ovra::DebugCommuHandler"},
        {CommuType::from_lumeth, "LumethCommuHandler"},
        {CommuType::from_live, "Ovra::LiveCommuHandler"},
        {CommuType::archive_story, "Ovra::ArchiveStoryCommuHandler"},
        {CommuType::jobselect, "Ovra::JobSelectHandler"},
        {CommuType::jobexec, "Ovra::JobExecHandler"},
        {CommuType::jobstory, "Ovra::JobStoryHandler"},
        {CommuType::tutorial, "Ovra::TutorialCommuHandler"},
    };
    // clang-format on
    const auto handler = handlers.find(CommuSettings::commuType);
    const ClassInfo* info = handler == handlers.end() ? nullptr : Classes::Find(handler->second);
    if (!info) throw std::runtime_error("CommuSettings not found or unknown parameter");
    Host()->Add(*info);
}

}  // namespace Ovra

DESCRIBE(Ovra::CommuMain)
