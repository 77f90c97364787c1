// For what closes by itself, since its time is over or others have ended it.
#pragma once

class UIBase;

// Say so before it closes: a touch that was meant for it comes too late, and buys nothing on the page below.
void EndsByItself(const UIBase& screen);
