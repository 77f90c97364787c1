// Bytes written as letters, digits, "+" and "/".
#pragma once
#include <optional>
#include <string>
#include <string_view>

std::optional<std::string> FromBase64(std::string_view text);   // none when it is no such text
std::string ToBase64(const std::string& bytes);
