// What the launcher passed on: words of the form NAME=value. Options of the client itself: app/options.h.
#pragma once
#include <string>

namespace ProcessCommandLine {
std::string GetCommandLineParameterValue(const std::string& key);   // of the first such word; empty when there is none
std::string FindParameter(const std::string& commandLine, const std::string& key, std::string_view between = " ");
}
