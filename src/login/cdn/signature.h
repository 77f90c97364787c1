// Who has written a download.
#pragma once
#include <string>
#include <string_view>

bool IsSignedBy(const std::string& publicKey, std::string_view text, std::string_view signature);   // a PEM file's text
