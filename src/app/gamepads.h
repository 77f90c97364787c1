// Game controllers that are plugged in, also later on.
#pragma once

void PollGamepads();           // once a frame, after the window's events
void TapGamepad(int button);   // was pressed since the last poll, even if it is up again
