// The revision of this build and an extra text, both from content/BuildInfo.record.json.
#pragma once
#include <optional>

#include "engine/core/Fields.h"
#include "engine/core/Object.h"

class BuildInfo : public Object {
    OBJECT(BuildInfo, void)
public:
    int revision = 0;
    std::string extext;

    static void Init();
    static int Revision();                       // 0 when unknown
    static std::optional<std::string> ExText();  // none when unknown
    static void Dispose() { instance_ = nullptr; }

private:
    static inline Asset<BuildInfo> instance_;
};
