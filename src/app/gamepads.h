// Game controllers that are plugged in, also later on.
#pragma once

void PollGamepads();   // once a frame, after the window's events
