// By way of the window system.
#include "engine/widgets/clipboard.h"

#include <SDL_clipboard.h>

#include "engine/lang/written.h"

void CopyToClipboard(const std::string& text) { SDL_SetClipboardText(WithoutNoMarks(text).c_str()); }
