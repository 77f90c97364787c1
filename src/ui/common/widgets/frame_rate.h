// The frame rate in a corner, over all screens and through all scenes, but not in battles.
#pragma once

void ShowFrameRate();
