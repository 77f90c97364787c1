// The rules of a feature, behind its help button; and a line that the player writes.
#pragma once
#include <functional>
#include <string>

// A key or a text; "/r/n" separates its rules. `previewType` adds a button to the preview of that feature.
void ShowHelp(const std::string& desc, const std::string& title = "", int previewType = 0,
              const std::string& previewDesc = "");

void AskForText(std::function<void(const std::string& text)> written);
