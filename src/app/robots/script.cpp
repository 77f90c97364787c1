// Commands of scripts, and the tree that they print.
#include "app/robots/script.h"

#include <SDL_keyboard.h>
#include <fcntl.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <limits>
#include <map>

#include "app/keys.h"
#include "app/robots/script_pad.h"
#include "core/frame_rate.h"
#include "core/game_manager.h"
#include "core/scenes/scene_manager.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/ships/warships.h"
#include "engine/device/files.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "messages/PROTO_ITEM.h"

using Words = List<std::string>;
// Plays a script line by line against the running client and prints what it finds. The constructor
// fills mLines from a file, or opens a pipe that is read as text comes in. Step is called in each
// frame and hands the current line to Do, which looks up its command. A command that answers false
// is tried again in the next frame, so a long one keeps its progress in members and measures time
// from mLineStart. Faults are thrown as exceptions and caught in Step alone, which decides whether
// the script goes on.
constexpr double kPatience = 30;   // seconds for which a line may wait, unless it says otherwise

// Words stand between blanks; one with blanks stands in quotes.
static List<std::string> WordsOf(std::string_view line) {
  List<std::string> words;
  for (line = Trim(line); !line.empty(); line = Trim(line)) {
    const bool quoted = line.starts_with('"');
    const std::size_t end = quoted ? line.find('"', 1) : line.find(' ');
    if (quoted && end == line.npos) throw GameError("a quote is left open");
    // The bool counts as 0 or 1 here, to leave out the quotes. For "My Button" in quotes, end is
    // 10, so nine letters are taken from place 1, and 11 are then cut off with both quotes. A last
    // word without quotes has no end and takes all that is left.
    words.emplace_back(line.substr(quoted, end == line.npos ? end : end - quoted));
    line.remove_prefix(end == line.npos ? line.size() : end + quoted);
  }
  return words;
}

Script::Script(const std::string& path, Shoot shoot) : mShoot(std::move(shoot)) {
  if (std::filesystem::is_fifo(path)) {
    // Opened for writing too, the pipe always has a writer, so that read doesn't report its end
    // when the other side closes. Without O_NONBLOCK an empty pipe would hold up the frame.
    mPipe = open(path.c_str(), O_RDWR | O_NONBLOCK | O_CLOEXEC);
  } else {
    const auto text = ReadFile(path);
    if (!text) throw GameError(Format("no script {0}", path));
    Add(*text);
  }
}

void Script::Add(std::string_view text) {
  int number = 0;
  for (const std::string& line : Split(text, "\n")) {
    // Blank lines and remarks count too, so that a fault names the line as an editor shows it.
    // From a pipe the count starts again with each piece that is read.
    ++number;
    if (const auto words = WordsOf(line); !words.empty() && words[0][0] != '#') mLines.push_back({number, words});
  }
}

// Tells whether there is a pipe, not whether anything came: an empty one makes read give -1 and
// adds nothing. Step therefore looks at mLines again afterwards.
bool Script::Await() {
  char typed[4096];
  const ssize_t length = mPipe < 0 ? 0 : read(mPipe, typed, sizeof typed);
  if (length > 0) Guard("what was typed", [&] { Add({typed, std::size_t(length)}); });
  return mPipe >= 0;
}

void Script::Step() {
  while (!mOver) {
    // The pipe is read only when all lines are played. If nothing new came, the next frame asks
    // again; for a file Await says false, and the next line ends the script.
    if (mNext == mLines.size() && Await() && mNext == mLines.size()) return;
    if (mNext == mLines.size()) return void(mOver = true);
    const Line& line = mLines[mNext];
    // Set at the first try only. A start that moved with each frame would keep Waited from ever
    // coming true.
    if (mLineStart < 0) mLineStart = gClock.seconds;
    try {
      // Not done yet: mNext and mLineStart stay, so the next frame tries the same line. Lines that
      // are done follow one another within one frame.
      if (!Do(line.words)) return;
      if (mPipe >= 0) {
        std::printf("> done: %s\n", line.words[0].c_str());
        // Whoever feeds the pipe may wait for this answer, and stdout keeps it back when it isn't
        // a terminal.
        std::fflush(stdout);
      }
      ++mNext;
      mLineStart = -1;
    } catch (const std::exception& fault) {
      std::fprintf(stderr, "script, line %d: %s\n", line.number, fault.what());
      // In a file later lines build on earlier ones, so the first fault ends the script and sets
      // the status to 1. From a pipe the line is dropped and the next one gets a fresh start.
      if (mPipe < 0) return void(mOver = mFailed = true);
      ++mNext;
      mLineStart = -1;
    }
  }
}

bool Script::Waited(double seconds) const { return gClock.seconds - mLineStart >= seconds; }

// Moves the pilot once a frame until the time is up or enough are sunk, whichever comes first. The
// pilot lives from the first try of the line to its last, so each such line counts its kills
// afresh.
bool Script::Fight(const Words& words) {
  if (!mPilot) mPilot.emplace();
  mPilot->Step();
  // Without a number no count of kills is reached in practice, and time alone ends the fight.
  const int kills = words.size() > 2 ? ParseStrict<int>(words[2]) : std::numeric_limits<int>::max();
  const bool isOver = Waited(ParseStrict<double>(words[1])) || mPilot->Kills() >= kills;
  if (!isOver) return false;
  std::printf("%s\n", mPilot->Report().c_str());
  std::fflush(stdout);
  mPilot->Release();
  mPilot.reset();
  return true;
}

// Has two parts: touching at random for the given time, then going home. With 60 seconds it
// touches until 60, looks for the lobby from then on, and fails at 660.
bool Script::Wander(const Words& words) {
  constexpr double kWayHome = 600;   // with a battle that has just begun
  // Kept after the line is over, so a second wander goes on with the same counts of touches, and
  // its seed isn't used.
  if (!mWanderer) mWanderer.emplace(words.size() > 2 ? ParseStrict<std::uint32_t>(words[2]) : 1);
  // Chosen anew in each frame, because a touch may lead into a battle or out of it at any time.
  fastClock = !Wanderer::IsServersTurn();
  const double seconds = ParseStrict<double>(words[1]);
  if (!Waited(seconds)) {
    Guard("a touch", [&] { mWanderer->Step(); });
    return false;
  }   // the evening goes on
  if (Waited(seconds + kWayHome)) throw GameError("no way back to the lobby");
  if (!mWanderer->GoHome()) return false;
  // From here the real clock runs, even if the client was started with the fast one.
  fastClock = false;
  std::printf("%s\n", mWanderer->Report().c_str());
  std::fflush(stdout);
  return true;
}

static void PrintPurse(const Words&) {
  // A sorted map gives the same order each time, so that two printed purses can be compared as
  // text.
  std::map<std::string, std::int64_t> all;
  for (const auto& [type, amount] : Datas<Currencies>().CurrencyDic) all[Format("money {0}", type)] = amount;
  // Added up, as several entries may share an id: counts of 3 and 4 are printed as 7.
  for (const auto& item : Datas<Storage>().mStorageItemsList) all[Format("item {0}", item->StdItemId)] += item->Count;
  all["ships"] = Datas<Warships>().GetWarshipCount();
  std::string text = "purse";
  for (const auto& [name, amount] : all) text += Format(", {0}: {1}", name, amount);
  std::printf("%s\n", text.c_str());
  std::fflush(stdout);
}

// Counts its own calls, one a frame, and divides the time between the first and the last by the
// gaps between them. mFrames is 0 between lines, which is how the first call is known.
bool Script::TimeFrames(const Words& words) {
  const double seconds = ParseStrict<double>(words[1]);
  constexpr int kUnbound = 1000;   // frames a second
  // Holds the usual rate from the first call to the last, which are in different frames.
  static int target = 0;
  isWatched = true;
  if (mFrames++ == 0) {
    target = std::exchange(FrameRate::gTarget, kUnbound);
    mLongest = 0;
  }
  mLongest = std::max(mLongest, gClock.delta);
  const double passed = gClock.seconds - mLineStart;
  if (passed < seconds) return false;
  // 121 calls enclose 120 gaps, so 2 seconds make 16.7 ms. The exchange also sets the count back
  // for the next line that times or films.
  std::printf("%.1f ms, the longest %.1f ms\n", passed * 1000 / (std::exchange(mFrames, 0) - 1), mLongest * 1000);
  std::fflush(stdout);
  // Must be put back here, or the client would go on drawing at the unbound rate.
  FrameRate::gTarget = target;
  return true;
}

bool Script::Film(const Words& words) {
  const int count = ParseStrict<int>(words[2]);
  const double seconds = ParseStrict<double>(words[3]);
  // Time runs on meanwhile, so pictures that fell due are taken afterwards, one in each frame.
  if (GameManager::Exists() && GameManager::SceneManager().IsEmpty()) return false;   // the window keeps its picture
  // Picture k is due after k/count of the time: 4 within 2 seconds come at 0, 0.5, 1 and 1.5. One
  // call takes at most one, so a slow client needs longer than was asked.
  if (Waited(seconds * mFrames / count)) mShoot(Format("{0}{1}.png", words[1], mFrames++), true);
  if (mFrames < count) return false;
  mFrames = 0;
  return true;
}

// The whole way within one frame, in ten moves rather than one leap. The divisor is a float, since
// whole numbers would give 0 for the first nine steps.
static void DragFinger(glm::vec2 from, glm::vec2 by) {
  PointerDown(0, from);
  for (int step = 1; step <= 10; ++step) PointerMoved(0, from + by * (step / 10.f));
  PointerUp(0, from + by);
}

// As a finger does that turns the view: beside the controls, and over several frames.
bool Script::Swipe(glm::vec2 from, glm::vec2 by, double seconds) {
  // A number of its own, apart from 0 for clicks and 80 and up for PutFinger, so that a swipe can
  // go on beside them.
  constexpr int kFinger = 77;
  // Exactly 0 at the first try, when the line starts, and held to exactly 1 at the end. The
  // comparisons below rest on this: one puts the finger down, the other lifts it.
  const float part = std::min(float((gClock.seconds - mLineStart) / seconds), 1.f);
  const glm::vec2 place = from + by * part;
  if (part == 0) PointerDown(kFinger, from);
  PointerMoved(kFinger, place);
  if (part == 1) PointerUp(kFinger, place);
  return part == 1;
}

// Several fingers at once, as on the stick and a trigger.
static void PutFinger(const Words& words) {
  // Kept from line to line: a finger must be lifted where it lies, and only this map tells whether
  // it is down already.
  static std::map<int, glm::vec2> places;
  const int finger = 80 + ParseStrict<int>(words[1]);
  // No place is given, so the finger goes up. One that isn't down is passed over.
  if (words.size() < 4) {
    if (const auto found = places.find(finger); found != places.end()) {
      PointerUp(finger, found->second);
      places.erase(found);
    }
    return;
  }
  const glm::vec2 place{ParseStrict<float>(words[2]), ParseStrict<float>(words[3])};
  // True when the finger wasn't in the map: then it goes down, otherwise it moves.
  if (places.insert_or_assign(finger, place).second)
    PointerDown(finger, place);
  else
    PointerMoved(finger, place);
}

bool Script::LetGo(const Words& words) {
  if (gClock.seconds - mHeldSince < ParseStrict<double>(words[2])) return false;
  // Before the finger goes up, as the picture is to show the pressed state.
  if (words.size() > 3) mShoot(words[3], false);
  // Emptied in the same step, for Press takes a set mHeld to mean that its finger is down.
  PointerUp(0, *std::exchange(mHeld, std::nullopt));
  return true;
}

static SDL_Keycode KeyOf(const std::string& name) {
  const SDL_Keycode key = SDL_GetKeyFromName(name.c_str());
  // A misspelt key fails the line instead of pressing nothing.
  if (key == SDLK_UNKNOWN) throw GameError(Format("no key {0}", name));
  return key;
}

// "=Game" or "=ID_GameSetting": what answers a touch where that text is shown; "Tabs/=Game" below that node.
static Weak<SceneObject> Named(const std::string& name) {
  // For "Tabs/=Game" this is 4: "Tabs" is looked up as the node, and "Game" is the text. For
  // "=Game" it is 0, and the whole scene is searched. Other names go to the plain search.
  const std::size_t shown = name.starts_with('=') ? 0 : name.find("/=");
  if (shown == name.npos) return Scene().Find(name);
  const Weak<SceneObject> above = shown ? Scene().Find(name.substr(0, shown)) : Weak<SceneObject>(&Scene().Top());
  if (!above) return nullptr;
  const std::string text = Localise(name.substr(name.find('=') + 1));
  for (const Weak<Label>& label : above->GetBelow<Label>()) {
    // Several labels may bear the same text; those that are hidden are passed over.
    if (label->text != text || !label->Object().IsActiveInHierarchy()) continue;
    // Asks first what a finger would hit at the label itself. That object counts if its parent
    // also holds the label; otherwise the nearest touchable one above the label is taken. If there
    // is neither, the next label gets its turn.
    const auto there = ObjectAt(PlaceOnScreen(label->Object()));
    if (there && there->Parent() && label->Object().IsBelow(*there->Parent())) return there;   // lies over the card
    if (const auto hearer = label->Object().GetInParents<Touchable>()) return &hearer->Object();
  }
  return nullptr;
}

// Words are joined by one blank each, so a command may be written with or without quotes. Only
// quotes keep several blanks in a row.
static void TypeIntoConsole(const Words& words) {   // all that stands behind `console`
  std::string typed = words[1];
  for (std::size_t i = 2; i < words.size(); ++i) typed += " " + words[i];
  GameManager::Find<ConsoleSubSystem>(SubSystemType::ConsoleManager)->ConsoleOKCallback(typed);
}

static void PrintTree(const Words&) {
  std::fputs(DescribeScene().c_str(), stdout);
  std::fflush(stdout);
}
static void HoldKey(const Words& words) { PressKey(KeyOf(words[1])); }
static void LetGoOfKey(const Words& words) { ReleaseKey(KeyOf(words[1])); }
// Down and up within one frame; HoldKey and LetGoOfKey serve keys that must stay down for longer.
static void TapKey(const Words& words) {
  HoldKey(words);
  LetGoOfKey(words);
}
static void HoldPadButton(const Words& words) { HoldPad(words[1], true); }
static void LetGoOfPadButton(const Words& words) { HoldPad(words[1], false); }
static void Pause(const Words&) { GameManager::OnApplicationPause(true); }
static void Resume(const Words&) { GameManager::OnApplicationPause(false); }

// Assigns and answers true at once. The loop in Step then stops, and the lines behind this one
// aren't played.
bool Script::Quit(const Words&) { return mOver = true; }
bool Script::Watch(const Words&) { return isWatched = true; }
bool Script::Wait(const Words& words) { return Waited(ParseStrict<double>(words[1])); }
bool Script::SetClock(const Words& words) {
  fastClock = words[1] == "fast";
  return true;
}
bool Script::Shot(const Words& words) {
  mShoot(words[1], false);
  return true;
}
// Presses again in each frame until the time is over, then lets go in the same call that ends the
// line. It lasts 0.1 seconds unless told otherwise.
bool Script::TapPad(const Words& words) {
  const bool isOver = Waited(words.size() > 2 ? ParseStrict<double>(words[2]) : 0.1);
  HoldPad(words[1], !isOver);
  return isOver;
}
bool Script::SwipeBeside(const Words& words) {
  return Swipe({0, -80}, {ParseStrict<float>(words[1]), ParseStrict<float>(words[2])}, ParseStrict<double>(words[3]));
}
// A swipe that goes nowhere: the finger lies still for 0.1 seconds, so down and up fall into
// different frames.
bool Script::Tap(const Words& words) {
  return Swipe({ParseStrict<float>(words[1]), ParseStrict<float>(words[2])}, {}, 0.1);
}

// What the line names

Weak<SceneObject> Script::Find(const Words& words, double patience) const {
  if (Waited(patience)) throw GameError(Format("{0} {1}: not within {2} s", words[0], words[1], patience));
  return Named(words[1]);
}
// An object that is there but can't be clicked gives no place either. As Find throws by time
// alone, this too fails after kPatience.
std::optional<glm::vec2> Script::PlaceOf(const Words& words) const {   // none: not yet
  const Weak<SceneObject> object = Find(words, kPatience);
  return object ? ClickPoint(*object) : std::nullopt;
}
// Asks only that the object is found, not that it can be clicked.
bool Script::WaitFor(const Words& words) {
  return bool(Find(words, words.size() > 2 ? ParseStrict<double>(words[2]) : kPatience));
}
bool Script::Click(const Words& words) {
  const auto place = PlaceOf(words);
  if (!place) return false;
  PointerDown(0, *place);
  PointerUp(0, *place);
  return true;
}
// First waits for a place and puts the finger down, then leaves the later frames to LetGo. The
// place is kept, so the finger goes up where it went down even if the object has moved.
bool Script::Press(const Words& words) {
  if (mHeld) return LetGo(words);
  mHeld = PlaceOf(words);
  // Set again with each vain try, so in the end it holds the moment of the press, not the start of
  // the line.
  mHeldSince = gClock.seconds;
  if (mHeld) PointerDown(0, *mHeld);
  return false;
}
bool Script::Drag(const Words& words) {
  const auto place = PlaceOf(words);
  if (place) DragFinger(*place, {ParseStrict<float>(words[2]), ParseStrict<float>(words[3])});
  return bool(place);
}
// The click comes first, as the text itself names no field. Only one word is typed, so a text with
// blanks needs quotes.
bool Script::Type(const Words& words) {
  const bool isThere = Click(words);
  if (isThere) TextTyped(words[2]);
  return isThere;
}

// Commands in the first table are always done at once; those in the second may answer false and be
// called again in the next frame. A new command belongs in the table that fits it.
bool Script::Do(const Words& words) {
  static const Dict<std::string, void (*)(const Words&)> atOnce{{"tree", PrintTree},
                                                                {"purse", PrintPurse},
                                                                {"key", TapKey},
                                                                {"hold", HoldKey},
                                                                {"release", LetGoOfKey},
                                                                {"pad-hold", HoldPadButton},
                                                                {"pad-release", LetGoOfPadButton},
                                                                {"finger", PutFinger},
                                                                {"pause", Pause},
                                                                {"resume", Resume},
                                                                {"console", TypeIntoConsole}};
  static const Dict<std::string, bool (Script::*)(const Words&)> tried{
      {"quit", &Script::Quit},        {"watch", &Script::Watch},       {"wait", &Script::Wait},
      {"clock", &Script::SetClock},   {"frames", &Script::TimeFrames}, {"pilot", &Script::Fight},
      {"wander", &Script::Wander},    {"shot", &Script::Shot},         {"film", &Script::Film},
      {"pad", &Script::TapPad},       {"swipe", &Script::SwipeBeside}, {"tap", &Script::Tap},
      {"wait-for", &Script::WaitFor}, {"click", &Script::Click},       {"press", &Script::Press},
      {"drag", &Script::Drag},        {"type", &Script::Type}};
  if (const auto command = atOnce.TryGet(words[0])) {
    (*command)(words);
    return true;
  }
  const auto command = tried.TryGet(words[0]);
  if (!command) throw GameError(Format("no command {0}", words[0]));
  return (this->**command)(words);
}

// The first match counts, so the order is part of the result: a button that also has a sprite is
// printed as a button.
static std::string KindOf(const SceneObject& object) {
  if (object.Get<InputField>()) return "input";
  if (object.Get<Toggle>()) return "toggle";
  if (object.Get<Button>()) return "button";
  if (object.Get<ProgressBar>()) return "bar";
  if (object.Get<Label>()) return "label";
  if (object.Get<Texture>()) return "texture";
  if (object.Get<Sprite>()) return "sprite";
  return "object";
}

static void Describe(const SceneObject& object, int depth, std::string& text) {
  // A hidden object takes everything below it out of the tree.
  if (!object.IsActive()) return;
  text += std::string(depth * 2, ' ') + object.name + " " + KindOf(object);
  // Line breaks are written out as signs, so that each object keeps to one line.
  if (const Weak<Label> label = object.Get<Label>()) text += " \"" + Replace(label->text, "\n", "\\n") + "\"";
  text += "\n";
  for (std::size_t i = 0; i < object.ChildCount(); ++i) Describe(*object.Child(i), depth + 1, text);
}

std::string DescribeScene() {
  std::string text;
  // Starts with the children, so the top node itself isn't printed and they stand without
  // indentation.
  for (std::size_t i = 0; i < Scene().Top().ChildCount(); ++i) Describe(*Scene().Top().Child(i), 0, text);
  return text;
}
