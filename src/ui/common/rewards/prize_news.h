// What a draw has brought is told once, wherever he is then: by the server that gives it, or else by us when the light
// stands on it, or when he has left before.
#pragma once

void AwaitPrize();                     // a draw begins
void KeepPrize(int item, int count);   // the light runs to it
void TellPrize();                      // in a moment, unless the server has
