// The client's own screens, opened without servers, window or sound.
#pragma once
#include "engine/assets/screen_check.h"
#include "ui/framework/screen.h"

List<ScreenToCheck> ScreensToCheck();   // those of the client, then templates without a class
void ChooseLanguage(int column);        // of the text files: 1 Chinese, 2 English

// How far the client is: the screens of schema/screens.txt, and those whose class is there.
struct Progress {
  int registered = 0, built = 0;
  List<std::string> missing;    // classes
  List<std::string> waiting;    // their templates, laid out ahead
  List<std::string> misnamed;   // built, but with another template
};
Progress ProgressOfScreens();
List<std::string> RegisteredScreens();   // their classes, in order

void StartGame();   // as much of it as screens need
Weak<SceneObject> ShowScreen(const KnownScreen& kind, const std::string& templateName);   // until the next one
