/*
 * Offers the clipboard, the opening of addresses, a network check and report lines so that they
 * work with or without a desktop. The clipboard and OpenAddress ask HasDesktop first: without one,
 * texts stay in a string of this process and no address is opened.
 */
#include "engine/device/System.h"

#include <cstdio>
#include <memory>

#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <net/if.h>

#include "engine/data/Settings.h"
#include "engine/link/Address.h"

namespace {

// SDL's "dummy" and "offscreen" drivers initialise video too, yet show nothing to a player, so
// they count as no desktop.
bool HasDesktop() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return false;
    std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver != "dummy" && driver != "offscreen";
}

std::string ownClipboard;  // used without a desktop, or when its clipboard has no text

void WriteReport(const std::string& line) { std::fprintf(stderr, "report: %s\n", line.c_str()); }

}  // namespace

namespace System {

void SetClipboard(const std::string& text) {
    ownClipboard = text;
    if (HasDesktop()) SDL_SetClipboardText(text.c_str());
}

std::string Clipboard() {
    if (!HasDesktop() || !SDL_HasClipboardText()) return ownClipboard;
    // SDL allocates this text, so SDL_free has to release it once it is copied.
    std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text.get();
}

bool OpenAddress(const std::string& url) {
    std::string scheme = Address::Scheme(url);
    if (scheme != "https" && scheme != "http" && scheme != "mailto") return false;
    return HasDesktop() && SDL_OpenURL(url.c_str()) == 0;
}

bool IsNetworkReachable() {
    if (Settings::Flag("Offline")) return false;
    // A server on this machine needs no network, and the scan below skips loopback interfaces.
    if (Address::IsThisMachine(Settings::Text("ServerRoot"))) return true;
    ifaddrs* list = nullptr;
    getifaddrs(&list);
    bool found = false;
    // An interface may have no address, hence the null test before its family is read.
    for (ifaddrs* entry = list; entry && !found; entry = entry->ifa_next)
        found = entry->ifa_addr && (entry->ifa_addr->sa_family == AF_INET || entry->ifa_addr->sa_family == AF_INET6) &&
                (entry->ifa_flags & IFF_RUNNING) && !(entry->ifa_flags & IFF_LOOPBACK);
    freeifaddrs(list);
    return found;
}

void Report(std::string_view text, std::initializer_list<std::pair<std::string_view, std::string_view>> attributes) {
    std::string line(text);
    // Report("load", {{"id", "7"}}) writes "report: load id=7".
    for (auto [name, value] : attributes) line.append(" ").append(name).append("=").append(value);
    WriteReport(line);
}

void SetReportUser(std::string_view id) { WriteReport("the user is " + std::string(id)); }

}  // namespace System
