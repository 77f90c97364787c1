// What a draw has brought is told once, wherever he is then: by the server that gives it, or else by us when the light
// stands on it, or when he has left before.
#pragma once
#include "engine/scene/routine.h"

class UIBase;

void AwaitPrize();                     // a draw begins
void KeepPrize(int item, int count);   // the light runs to it
void TellPrize();                      // in a moment, unless the server has

// Toasts wait while he pays for a draw, and then for what turns on its page.
Routine HoldToasts(Weak<UIBase> page, std::function<bool()> isTurning);

// The server's news of a draw: an open page runs the light to the prize, and tells it then. If he has left, it is told
// now.
template <class News>
void RunToPrize(Notification<const News&>& page, const News& drawn) {
  page(drawn);
  if (!page.Count()) TellPrize();
}
