#include "shell/boot/BuildInfo.h"

#include "engine/data/Resources.h"

void BuildInfo::Init() {
    if (!instance) instance = Resources::Get<BuildInfo>("BuildInfo");
}

int BuildInfo::Revision() {
    Init();
    return instance ? instance->revision : 0;
}

std::optional<std::string> BuildInfo::ExText() {
    Init();
    return instance ? std::optional(instance->extext) : std::nullopt;
}

DESCRIBE(BuildInfo, FIELDS(revision, extext))
