// Small services of the desktop. They can be called without a window, too.
#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

namespace System {

void SetClipboard(const std::string& text);
std::string Clipboard();
bool OpenAddress(const std::string& url);  // opens only web and mail addresses; false if nothing was opened
bool IsNetworkReachable();

// For developers: each call writes a line to stderr, even when the log is silent.
void Report(std::string_view text, std::initializer_list<std::pair<std::string_view, std::string_view>> attributes = {});
void SetReportUser(std::string_view id);

}  // namespace System
