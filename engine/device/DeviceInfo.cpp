/*
 * Fills the single DeviceInfo at the first Get. Each field comes from a setting, with a fallback
 * that is a fixed text or is found on the desktop. The fallbacks are worked out even where a
 * setting exists, as they are plain arguments.
 */
#include "engine/device/DeviceInfo.h"

#include <cstdlib>

#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/draw/Graphics.h"
#include "engine/link/Codecs.h"

namespace {

// "JP" for the locale "ja_JP.UTF-8".
std::string Country() {
    // The first variable that isn't empty decides, even if it names no country: LC_ALL "C" gives
    // "**" without a look at LANG.
    for (const char* variable : {"LC_ALL", "LC_CTYPE", "LANG"}) {
        const char* value = std::getenv(variable);
        if (!value || !*value) continue;
        std::string_view locale = value;
        size_t mark = locale.find('_');
        // "ja_JP" has its mark at 2 and needs at least 5 characters.
        return mark == locale.npos || locale.size() < mark + 3 ? "**" : std::string(locale.substr(mark + 1, 2));
    }
    return "**";
}

// Returns a part of a hash of the machine's id, since that id itself must stay private.
std::string DeviceId() {
    auto machine = Files::Read("/etc/machine-id");
    if (!machine || machine->size() < 32) return "0";
    return Codecs::ToHex(Codecs::Md5("lumeth " + *machine)).substr(0, 16);
}

}  // namespace

const DeviceInfo& DeviceInfo::Get() {
    static const DeviceInfo info{
        .appVersion = Settings::Text("AppVersion", "1.0.0"),
        .engineVersion = Settings::Text("EngineVersion", "1.0.0"),
        .model = Settings::Text("DeviceModel", Graphics::IsSoftware() ? DesktopWithoutCard : Desktop),
        .system = Settings::Text("SystemText", "Android OS 9"),
        .platform = Settings::Text("PlatformName", "Android"),
        .package = Settings::Text("PackageId", "org.lumeth.client"),
        .country = Settings::Text("Country", Country()),
        .deviceId = Settings::Text("DeviceId", DeviceId()),
    };
    return info;
}
