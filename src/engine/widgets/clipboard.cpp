// By way of the window system.
#include "engine/widgets/clipboard.h"

#include <SDL_clipboard.h>

void CopyToClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }
