// The client's own screens, opened without servers, window or sound.
#pragma once
#include "engine/assets/screen_check.h"

List<ScreenToCheck> ScreensToCheck();                   // those of the client, then templates without a class
void ChooseLanguage(int column);                        // of the text files: 1 Chinese, 2 English
