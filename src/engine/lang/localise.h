// The player's texts: every text on screen is looked up by its key.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

using TextsByKey = std::unordered_map<std::string, std::string>;

std::string Localise(std::string_view key);             // the key itself when there is no such text
bool HasLocalText(std::string_view key);
void SetLocalTexts(TextsByKey texts);                   // replaces all: a language was chosen
void SetLocalText(const std::string& key, const std::string& text);
