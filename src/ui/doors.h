// Ways from here into features that stand above: they fill these in, or define the function beside their screen.
#pragma once
#include <string>

#include "core/callback.h"

// The tutorial
inline bool (*gIsForcedGuideStep)() = nullptr;          // true: only what it points at may be touched
inline bool (*gOnBackKey)() = nullptr;                  // true: it has answered the back key itself

<<<<<<< HEAD
// The start
void ShowLoadingScreen();
void OpenLoginScreens();

// The lobby
void OpenLobbyScreens();      // the report of the battle that just ended, or the main screen
void UpdateLobbyPopUps();     // in each frame: opens at most one that is due

// Over everything
enum class Outage { Lost = 1, Reconnected = 2 };
void ShowNetWorkOutageUI(Outage form);   // Reconnected only changes one that is shown
void HideNetWorkOutageUI();
struct Question {
  std::string text, ok = "ID_OK", cancel;   // keys of texts; without `cancel` there is one button
  Callback onOk, onCancel;
  bool canGoBack = true;   // by the back key
};
void Ask(const Question& question);
=======
// The lobby
inline void (*gShowFunctionPreview)(int feature) = nullptr;
>>>>>>> refs/heads/framework
