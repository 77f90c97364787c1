// How the client was started.
#pragma once
#include <optional>
#include <string>

#include "core/text/StringMessageLoc.h"
#include "engine/view/screen.h"

struct Options {
  std::string data;       // the persistent folder: nothing is written outside
  std::string launcher;   // replaces the launcher's whole address
  std::string packages;   // where packages of assets are downloaded; empty: nowhere
  std::string script;
  std::optional<SLanguageType> language;   // none: the one in use
  bool gallery = false;                    // shows what screens share, in place of the login
  bool headless = false;                   // draws off screen, makes no sound
  bool fastClock = false;                  // each frame is 1/30 s, however long it takes
  glm::ivec2 size{1280, 720};
  std::optional<view::Quality> quality;   // none: by what draws
};

// Throws GameError, with a text for the player, when a switch can't be read.
Options ReadOptions(int count, const char* const* words);
