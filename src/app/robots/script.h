// Plays the client from a file, one command a line, on the road that real input takes:
//   wait SECONDS                  wait-for NAME [SECONDS]      click NAME       type NAME TEXT
//   press NAME SECONDS [FILE.png]: holds it down for so long, and takes a picture before it lets go
//   drag NAME DX DY               key NAME                     shot FILE.png    tree            quit
//   film NAME COUNT SECONDS: so many pictures of what moves, NAME0.png and on, within that time
//   pad NAME [SECONDS]: holds a button or stick of a gamepad; pad-hold NAME, pad-release NAME (script_pad.h)
//   hold KEY, release KEY         swipe DX DY SECONDS: beside the controls
//   tap X Y: on what stands in the scene there, from the middle, as templates place things
//   finger N X Y: puts a finger there, or moves it on; finger N lifts it
//   pause, resume: the window is put away and brought back     console "COMMAND …": one of the developers'
//   clock fast|real: as the switch --clock
//   watch: from here on each frame is drawn, as for somebody who looks on
//   frames SECONDS: draws as fast as it can for so long, and prints how many milliseconds a frame took, and the longest
//   pilot SECONDS [KILLS]: fights for so long, or until so many are sunk, and prints how it went
//   wander SECONDS [SEED]: touches whatever is there for so long, goes back to the lobby, and prints what it has seen;
//   by the fast clock, but for battles and hands of cards
//   purse: prints the player's money, items and ships
// From a pipe (mkfifo) it plays each line as it comes, and one that fails ends nothing.
// "Parent/Child" picks one of several equal names, =TEXT and Parent/=TEXT what shows that text (or the one that has
// this key); names with blanks stand in quotes.
#pragma once
#include <functional>
#include <string>

#include "app/robots/pilot.h"
#include "app/robots/wanderer.h"
#include "engine/lang.h"

class SceneObject;

class Script {
 public:
  using Shoot = std::function<void(const std::string& file, bool isFilm)>;
  Script(const std::string& path, Shoot shoot);   // throws when it can't be read

  void Step();   // in each frame: does what can be done now
  bool IsOver() const { return mOver; }
  bool isWatched = false;
  std::optional<bool> fastClock;           // none: as the client was started
  int Status() const { return mFailed; }   // of the program: 1 when a line failed, which was printed

 private:
  struct Line {
    int number = 0;
    List<std::string> words;
  };
  void Add(std::string_view text);
  bool Await();   // the next line of a pipe
  bool Waited(double seconds) const;

  using Words = List<std::string>;   // of a line; the first is its command
  bool Do(const Words& words);       // false: not yet, as each of these says
  bool Quit(const Words& words);
  bool Watch(const Words& words);
  bool Wait(const Words& words);
  bool SetClock(const Words& words);
  bool TimeFrames(const Words& words);
  bool Fight(const Words& words);
  bool Wander(const Words& words);
  bool Shot(const Words& words);
  bool Film(const Words& words);
  bool TapPad(const Words& words);
  bool SwipeBeside(const Words& words);
  bool Tap(const Words& words);
  bool WaitFor(const Words& words);
  bool Click(const Words& words);
  bool Press(const Words& words);
  bool Drag(const Words& words);
  bool Type(const Words& words);

  Weak<SceneObject> Find(const Words& words, double patience) const;   // throws when it doesn't come
  std::optional<glm::vec2> PlaceOf(const Words& words) const;
  bool Swipe(glm::vec2 from, glm::vec2 by, double seconds);
  bool LetGo(const Words& words);   // what is pressed, once it was held for so long

  Shoot mShoot;
  int mPipe = -1;
  List<Line> mLines;
  std::size_t mNext = 0;
  std::optional<Pilot> mPilot;
  std::optional<Wanderer> mWanderer;   // remembers what he has touched
  std::optional<glm::vec2> mHeld;
  double mHeldSince = 0;
  int mFrames = 0;          // that were timed or filmed
  float mLongest = 0;       // of them, in seconds
  double mLineStart = -1;   // when the current line was first tried
  bool mOver = false, mFailed = false;
};

// One line for each visible object: indentation, name, kind, and the text it shows.
std::string DescribeScene();
