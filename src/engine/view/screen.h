// The window, or its off-screen stand-in, and everything that is drawn into it.
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/view/canvas.h"
#include "engine/view/image.h"
#include "engine/view/lens.h"
#include "engine/view/world.h"

struct SDL_Window;

namespace view {

enum class Quality { Lowest, Low, Medium, High, Picture };

// What players may switch by itself, to save time.
struct Extras {
  bool shadows = true, reflections = true, fineWaves = true;
  bool levelSea = false;   // waves are painted on it
  bool operator==(const Extras&) const = default;
};

struct ScreenOptions {
  std::string title;
  ivec2 size{1280, 720};            // pixels
  bool headless = false;            // off screen; without any OpenGL nothing is drawn at all
  std::string cacheFolder;          // where the driver may keep compiled programs; empty: where it likes
  std::optional<Quality> quality;   // none: chosen by what draws (software or a graphics card)
};

// What one frame shows.
struct Frame {
  const World* world = nullptr;   // behind the interface; none: a plain dark ground
  float backdrop = 0;             // 1: blurred and dark, for menus; drawn once and kept
  const Canvas* canvas = nullptr;
  Lens lens;
  bool isAwaited = false;   // the player has just done something, and looks whether it is answered
  float kept = 0;           // 1: what Screen::Keep kept stands in place of the world; it fades as this falls
};

class Screen {
 public:
  explicit Screen(const ScreenOptions& options);   // throws GameError when a window was asked for and none opens
  ~Screen();

  bool CanDraw() const;          // false: a headless run on a machine without OpenGL
  SDL_Window* Window() const;    // for text input and the pointer; none when headless without SDL
  ivec2 Pixels() const;          // of the picture; a narrow window has bars above and below it
  float PixelsPerUnit() const;   // 720 units high
  Canvas MakeCanvas() const;     // of this screen's size and scale; make a new one after resizing
  void Resize();                 // after the window's size changed
  // In the middle of its display, maximised no longer. False: all of it is in view, but smaller than that.
  bool PlaceWindow(ivec2 size);
  void Refresh();   // the next Show draws even if nothing changed: after the window was covered

  std::string Device() const;   // what draws, as its driver calls it; empty when nothing does
  bool IsSoftware() const;      // drawn by the processor: everything costs more
  Quality Level() const;
  void SetLevel(Quality quality, const Extras& extras = {});

  // Draws and presents. False when nothing had changed since the last frame, so that nothing was drawn.
  bool Show(const Frame& frame);
  // Of what was shown last, so that a cut can become a change: the scene, or the interface over it too.
  void Keep(bool withInterface);
  // One frame at a level of its own, complete in every picture; the running frames aren't disturbed.
  Image Shot(const Frame& frame, Quality quality = Quality::Picture);
  bool SavePng(const Frame& frame, const std::string& path, Quality quality = Quality::Picture);

 private:
  struct Parts;
  std::unique_ptr<Parts> mParts;
};

}
