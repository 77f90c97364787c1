// In editions for players abroad, a touch on what another one wrote puts it into the player's language, and back.
#pragma once
#include "engine/lang.h"

struct ChatRow;

void OfferTranslation(ChatRow& row, const std::string& text);   // of a line by somebody else
inline Notification<> OnLineTranslated;                         // lines are to be drawn anew
