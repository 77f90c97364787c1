// What the player copies, for other programs.
#pragma once
#include <string>

void CopyToClipboard(const std::string& text);
