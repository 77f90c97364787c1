// The player's VIP gifts.
#pragma once

void SendToServerGetState(bool isShowUI, int ShowLevel);   // true: the answer opens the VIP screen, at that level
