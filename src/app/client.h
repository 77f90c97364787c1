// The running client: its window, its frames, its end.
#pragma once
#include <set>

#include "app/options.h"
#include "app/robots/script.h"
#include "engine/view/world.h"

class Client : public Tracked {
 public:
  explicit Client(const Options& options);   // throws GameError when there is no window
  ~Client();
  int Run();   // until the player leaves; the program's status

 private:
  void HandleInput();
  void Frame(float seconds);
  view::Frame Picture();   // what this frame shows
  void FollowChanges();
  float KeptPart() const;   // of the picture before the last change of the ground
  void FollowQuality();
  void FollowPCViewSet();
  void ChooseQuality();
  void Shoot(const std::string& file, bool isFilm);   // a film sees what moves, a single picture waits for it
  void TellPictures() const;
  bool IsOver() const;

  Options mOptions;
  view::Screen mScreen;
  std::optional<Script> mScript;
  view::World mWorld;
  view::Canvas mCanvas;
  bool IsLookedAt();
  double mLookedAt = -1;
  double mChangedAt = -1000;   // the ground, in the time of movements
  bool mHasBackdrop = false, mHasInput = false;
  bool mHasSkipped = false;        // frames that weren't drawn
  std::set<std::string> mAlbums;   // folders of the script's pictures
};
