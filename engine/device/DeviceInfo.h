// Describes the program and its device, for servers and for look-ups in tables.
#pragma once
#include <string>

struct DeviceInfo {
    std::string appVersion;     // three numbers: "1.0.0"
    std::string engineVersion;  // numbers joined by dots
    std::string model;          // tells whether the desktop has a graphics card
    std::string system;         // the third word is the version
    std::string platform;
    std::string package;
    std::string country;   // two letters, "**" if unknown
    std::string deviceId;  // "0" if unknown

    static constexpr const char *Desktop = "Desktop", *DesktopWithoutCard = "Desktop without graphics card";

    static const DeviceInfo& Get();  // read once, from the settings and the desktop
};
