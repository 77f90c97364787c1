// A captain's lobby with the stand-in's answers, without servers or a window.
#pragma once
#include <functional>

#include "engine/lang.h"

inline float gAnswerDelay = 0;   // seconds; 0: in the next frame

void EnterLobby();   // its main screen comes up in the next frames
void LogIn();        // anew
void PassUntil(float seconds, const std::function<bool()>& isDone);
int TakeRequests();             // sent to the server since it was last called
List<std::string> TakePaid();   // of them those that take money or goods
