// Small services of the desktop. All work without a window, as far as they can.
#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

namespace System {

void SetClipboard(const std::string& text);
std::string Clipboard();
bool OpenAddress(const std::string& url);  // web and mail addresses only; false for others
bool IsNetworkReachable();

// Lines for whoever looks into a crash; they go to the log.
void Report(std::string_view text, std::initializer_list<std::pair<std::string_view, std::string_view>> attributes = {});
void SetReportUser(std::string_view id);

}  // namespace System
