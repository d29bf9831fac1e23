/*
 * Loads the asset when it is first needed and keeps it until Dispose.
 */
#include "shell/boot/BuildInfo.h"

#include "engine/data/Resources.h"

void BuildInfo::Init() {
    // If the asset wasn't found, instance_ stays null and the next call tries again.
    if (!instance_) instance_ = Resources::Get<BuildInfo>("BuildInfo");
}

int BuildInfo::Revision() {
    Init();
    return instance_ ? instance_->revision : 0;
}

std::optional<std::string> BuildInfo::ExText() {
    Init();
    return instance_ ? std::optional(instance_->extext) : std::nullopt;
}

DESCRIBE(BuildInfo, FIELDS(revision, extext))
