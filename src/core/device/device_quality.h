// How fine a picture this device can keep up with, until the player chooses.
#pragma once
#include <optional>
#include <string>

#include "core/device/game_quality.h"

void SuggestQuality(EQuality level);   // changes nothing that the player has chosen

// By the name of what draws. The rules are lines of a family, a word of its devices' names and a level:
// "Tegra|rtx|3". None: no rule fits.
std::optional<EQuality> QualityOfGraphics(const std::string& rules, const std::string& device);

// By the processor: lines of a name and a rank from 1, the strongest. "ryzen 7,1". The middle when none fits.
EQuality QualityOfProcessor(const std::string& rules, const std::string& processor);
void CheckProcessor();   // once for each installation, with the rules of the assets' server
