// Commands of scripts, and the tree that they print.
#include "app/script.h"

#include <SDL_keyboard.h>
#include <fcntl.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <limits>
#include <map>

#include "app/keys.h"
#include "app/script_pad.h"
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

// Runs a script line by line over many frames. Text from a file or a pipe is cut into words and
// queued; Step hands the current line to Do, again and again until Do says that it is done, so a
// command that takes time returns false and later gets the same words once more. What it needs in
// between lies in members such as mFrames, mHeld and mPilot, and its time counts from mLineStart.
// A fault travels as an exception: it ends the script of a file, while a pipe goes on with the
// next line. DescribeScene makes the tree, out of active objects alone.
constexpr double kPatience = 30;   // seconds for which a line may wait, unless it says otherwise

// Words stand between blanks; one with blanks stands in quotes.
static List<std::string> WordsOf(std::string_view line) {
  List<std::string> words;
  for (line = Trim(line); !line.empty(); line = Trim(line)) {
    const bool quoted = line.starts_with('"');
    const std::size_t end = quoted ? line.find('"', 1) : line.find(' ');
    if (quoted && end == line.npos) throw GameError("a quote is left open");
    // For "Ann Lee" in quotes the closing one is at 8: 7 letters are taken from place 1 on, and 9
    // dropped. Two quotes with nothing between them give an empty word.
    words.emplace_back(line.substr(quoted, end == line.npos ? end : end - quoted));
    line.remove_prefix(end == line.npos ? line.size() : end + quoted);
  }
  return words;
}

Script::Script(const std::string& path, Shoot shoot) : mShoot(std::move(shoot)) {
  if (std::filesystem::is_fifo(path)) {
    // Opened for writing too, the pipe doesn't report an end when the one who writes closes it, so
    // others can write later. O_NONBLOCK makes read return at once if nothing was typed, instead
    // of holding up the frame.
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
    ++number;
    // Blank lines and remarks aren't queued but still count, so that a fault names the line as an
    // editor shows it. In a pipe the numbers begin at 1 with each read.
    if (const auto words = WordsOf(line); !words.empty() && words[0][0] != '#') mLines.push_back({number, words});
  }
}

// True means that more may come: a pipe says so even if nothing was there to read, a file never
// does.
bool Script::Await() {
  char typed[4096];
  const ssize_t length = mPipe < 0 ? 0 : read(mPipe, typed, sizeof typed);
  if (length > 0) Guard("what was typed", [&] { Add({typed, std::size_t(length)}); });
  return mPipe >= 0;
}

void Script::Step() {
  // Lines that are done at once follow each other within one frame; the first that has to wait
  // ends the round.
  while (!mOver) {
    // The queue is looked at again after Await, which may just have filled it. A pipe with nothing
    // new stays open until the next frame; a file falls through and is over.
    if (mNext == mLines.size() && Await() && mNext == mLines.size()) return;
    if (mNext == mLines.size()) return void(mOver = true);
    const Line& line = mLines[mNext];
    // Set at the first try only, and back to -1 once the line is done or has failed, so that
    // Waited counts over all the frames that it takes.
    if (mLineStart < 0) mLineStart = gClock.seconds;
    try {
      if (!Do(line.words)) return;
      if (mPipe >= 0) {
        std::printf("> done: %s\n", line.words[0].c_str());
        std::fflush(stdout);
      }
      ++mNext;
      mLineStart = -1;
    } catch (const std::exception& fault) {
      std::fprintf(stderr, "script, line %d: %s\n", line.number, fault.what());
      if (mPipe < 0) return void(mOver = mFailed = true);
      ++mNext;
      mLineStart = -1;
    }
  }
}

bool Script::Waited(double seconds) const { return gClock.seconds - mLineStart >= seconds; }

// Lets the pilot step in each frame until the time is up or he has enough kills: "pilot 60 3" ends
// after 60 seconds or with the third kill. Without the last number time alone ends it.
bool Script::Fight(const List<std::string>& words) {
  if (!mPilot) mPilot.emplace();
  mPilot->Step();
  const int kills = words.size() > 2 ? ParseStrict<int>(words[2]) : std::numeric_limits<int>::max();
  const bool isOver = Waited(ParseStrict<double>(words[1])) || mPilot->Kills() >= kills;
  if (!isOver) return false;
  std::printf("%s\n", mPilot->Report().c_str());
  std::fflush(stdout);
  mPilot->Release();
  mPilot.reset();
  return true;
}

// Has two parts: the wanderer steps for the given seconds, then GoHome is called until it is true.
// With "wander 120 7" the way home begins at 120 seconds, and the line fails at 720 if he hasn't
// arrived. Seed 1 serves where none is given, so the dice fall alike in each run.
bool Script::Wander(const List<std::string>& words) {
  constexpr double kWayHome = 600;   // with a battle that has just begun
  if (!mWanderer) mWanderer.emplace(words.size() > 2 ? ParseStrict<std::uint32_t>(words[2]) : 1);
  fastClock = !Wanderer::IsServersTurn();
  const double seconds = ParseStrict<double>(words[1]);
  if (!Waited(seconds)) {
    Guard("a touch", [&] { mWanderer->Step(); });
    return false;
  }   // the evening goes on
  if (Waited(seconds + kWayHome)) throw GameError("no way back to the lobby");
  if (!mWanderer->GoHome()) return false;
  fastClock = false;
  std::printf("%s\n", mWanderer->Report().c_str());
  std::fflush(stdout);
  return true;
}

static void PrintPurse() {
  std::map<std::string, std::int64_t> all;
  for (const auto& [type, amount] : Datas<Currencies>().CurrencyDic) all[Format("money {0}", type)] = amount;
  // Entries that share an id add up. The map sorts by name, so two purses print in the same order
  // and can be compared.
  for (const auto& item : Datas<Storage>().mStorageItemsList) all[Format("item {0}", item->StdItemId)] += item->Count;
  all["ships"] = Datas<Warships>().GetWarshipCount();
  std::string text = "purse";
  for (const auto& [name, amount] : all) text += Format(", {0}: {1}", name, amount);
  std::printf("%s\n", text.c_str());
  std::fflush(stdout);
}

// Lifts the limit on frames while it measures, and puts the old target back at the end. That
// target is static because the measuring spans many calls.
bool Script::TimeFrames(double seconds) {
  constexpr int kUnbound = 1000;   // frames a second
  static int target = 0;
  isWatched = true;
  if (mFrames++ == 0) {
    target = std::exchange(FrameRate::gTarget, kUnbound);
    mLongest = 0;
  }
  mLongest = std::max(mLongest, gClock.delta);
  const double passed = gClock.seconds - mLineStart;
  if (passed < seconds) return false;
  // The first call only marks the start, so n calls enclose n - 1 frames: calls at 0, 10 and 20 ms
  // make 20 / 2 = 10 ms. mFrames must be 0 again afterwards, since film counts with it too.
  std::printf("%.1f ms, the longest %.1f ms\n", passed * 1000 / (std::exchange(mFrames, 0) - 1), mLongest * 1000);
  std::fflush(stdout);
  FrameRate::gTarget = target;
  return true;
}

bool Script::Film(const std::string& name, int count, double seconds) {
  if (GameManager::Exists() && GameManager::SceneManager().IsEmpty()) return false;   // the window keeps its picture
  // Picture i is due at seconds * i / count: 4 pictures in 2 seconds come at 0, 0.5, 1 and 1.5. A
  // call takes one at most, so after a slow frame the late ones follow in the next calls.
  if (Waited(seconds * mFrames / count)) mShoot(Format("{0}{1}.png", name, mFrames++), true);
  if (mFrames < count) return false;
  mFrames = 0;
  return true;
}

// Happens within a single call; the ten moves let listeners see the finger travel rather than
// jump.
static void Drag(glm::vec2 from, glm::vec2 by) {
  PointerDown(0, from);
  for (int step = 1; step <= 10; ++step) PointerMoved(0, from + by * (step / 10.f));
  PointerUp(0, from + by);
}

// As a finger does that turns the view: beside the controls, and over several frames.
bool Script::Swipe(glm::vec2 from, glm::vec2 by, double seconds) {
  constexpr int kFinger = 77;
  // The first call falls on the line's own start, so part is 0 and the finger goes down. Later it
  // is capped at 1, which makes the comparison exact and lifts the finger right at from + by. The
  // number 77 keeps it apart from 0, which clicks, and from those of PutFinger.
  const float part = std::min(float((gClock.seconds - mLineStart) / seconds), 1.f);
  const glm::vec2 place = from + by * part;
  if (part == 0) PointerDown(kFinger, from);
  PointerMoved(kFinger, place);
  if (part == 1) PointerUp(kFinger, place);
  return part == 1;
}

// Several fingers at once, as on the stick and a trigger.
static void PutFinger(const List<std::string>& words) {
  // Kept between lines, as lifting needs the last place. "finger 1 100 50" puts finger 81 down,
  // "finger 1 120 50" moves it, and "finger 1" lifts it at 120, 50; lifting one that isn't down
  // does nothing.
  static std::map<int, glm::vec2> places;
  const int finger = 80 + ParseStrict<int>(words[1]);
  if (words.size() < 4) {
    if (const auto found = places.find(finger); found != places.end()) {
      PointerUp(finger, found->second);
      places.erase(found);
    }
    return;
  }
  const glm::vec2 place{ParseStrict<float>(words[2]), ParseStrict<float>(words[3])};
  if (places.insert_or_assign(finger, place).second)
    PointerDown(finger, place);
  else
    PointerMoved(finger, place);
}

bool Script::LetGo(const List<std::string>& words) {
  if (gClock.seconds - mHeldSince < ParseStrict<double>(words[2])) return false;
  // The picture comes before the finger is lifted, so it shows the control while it is pressed.
  if (words.size() > 3) mShoot(words[3], false);
  PointerUp(0, *std::exchange(mHeld, std::nullopt));
  return true;
}

static SDL_Keycode KeyOf(const std::string& name) {
  const SDL_Keycode key = SDL_GetKeyFromName(name.c_str());
  if (key == SDLK_UNKNOWN) throw GameError(Format("no key {0}", name));
  return key;
}

// "=Game" or "=ID_GameSetting": what answers a touch where that text is shown; "Tabs/=Game" below that node.
static Weak<SceneObject> Named(const std::string& name) {
  // This is 0 for "=Game" and 4 for "Tabs/=Game"; a name with neither form is looked up as a path.
  const std::size_t shown = name.starts_with('=') ? 0 : name.find("/=");
  if (shown == name.npos) return Scene().Find(name);
  const Weak<SceneObject> above = shown ? Scene().Find(name.substr(0, shown)) : Weak<SceneObject>(&Scene().Top());
  if (!above) return nullptr;
  const std::string text = Localise(name.substr(name.find('=') + 1));
  for (const Weak<Label>& label : above->GetBelow<Label>()) {
    if (label->text != text || !label->Object().IsActiveInHierarchy()) continue;
    // Asks what a touch on the label would hit. If the parent of that also holds the label, the
    // two belong together and the hit object is the answer; otherwise it is the nearest Touchable
    // above the label. Without one, the next label with this text gets its turn.
    const auto there = ObjectAt(PlaceOnScreen(label->Object()));
    if (there && there->Parent() && label->Object().IsBelow(*there->Parent())) return there;   // lies over the card
    if (const auto hearer = label->Object().GetInParents<Touchable>()) return &hearer->Object();
  }
  return nullptr;
}

static void TypeIntoConsole(const List<std::string>& words) {   // all that stands behind `console`
  std::string typed = words[1];
  for (std::size_t i = 2; i < words.size(); ++i) typed += " " + words[i];
  GameManager::Find<ConsoleSubSystem>(SubSystemType::ConsoleManager)->ConsoleOKCallback(typed);
}

// True means done, false that Step shall try again in the next frame. Commands down to "console"
// need no object of the scene; the later ones name theirs in words[1].
bool Script::Do(const List<std::string>& words) {
  const std::string& command = words[0];
  if (command == "quit") return mOver = true;
  if (command == "watch") return isWatched = true;
  if (command == "tree") {
    std::fputs(DescribeScene().c_str(), stdout);
    std::fflush(stdout);
    return true;
  }
  if (command == "wait") return Waited(ParseStrict<double>(words[1]));
  if (command == "clock") {
    fastClock = words[1] == "fast";
    return true;
  }
  if (command == "frames") return TimeFrames(ParseStrict<double>(words[1]));
  if (command == "pilot") return Fight(words);
  if (command == "wander") return Wander(words);
  if (command == "purse") {
    PrintPurse();
    return true;
  }
  if (command == "shot") {
    mShoot(words[1], false);
    return true;
  }
  if (command == "film") return Film(words[1], ParseStrict<int>(words[2]), ParseStrict<double>(words[3]));
  if (command == "key") {
    PressKey(KeyOf(words[1]));
    ReleaseKey(KeyOf(words[1]));
    return true;
  }
  if (command == "hold") {
    PressKey(KeyOf(words[1]));
    return true;
  }
  if (command == "release") {
    ReleaseKey(KeyOf(words[1]));
    return true;
  }
  if (command == "pad") {
    // The pad is told in each frame that the button is held, and the call that ends the line
    // releases it.
    const bool isOver = Waited(words.size() > 2 ? ParseStrict<double>(words[2]) : 0.1);
    HoldPad(words[1], !isOver);
    return isOver;
  }
  if (command == "pad-hold" || command == "pad-release") {
    HoldPad(words[1], command == "pad-hold");
    return true;
  }
  if (command == "swipe")
    return Swipe({0, -80}, {ParseStrict<float>(words[1]), ParseStrict<float>(words[2])}, ParseStrict<double>(words[3]));
  if (command == "tap") return Swipe({ParseStrict<float>(words[1]), ParseStrict<float>(words[2])}, {}, 0.1);
  if (command == "finger") {
    PutFinger(words);
    return true;
  }
  if (command == "pause" || command == "resume") {
    GameManager::OnApplicationPause(command == "pause");
    return true;
  }
  if (command == "console") {
    TypeIntoConsole(words);
    return true;
  }

  // Comes before search and patience: the object may be gone by now, and a press may last longer
  // than kPatience.
  if (command == "press" && mHeld) return LetGo(words);
  const double patience = command == "wait-for" && words.size() > 2 ? ParseStrict<double>(words[2]) : kPatience;
  if (Waited(patience)) throw GameError(Format("{0} {1}: not within {2} s", command, words[1], patience));
  const Weak<SceneObject> object = Named(words[1]);
  // To be found is enough here; the commands below also need a point to click, and try again while
  // there is none.
  if (command == "wait-for") return bool(object);
  const std::optional<glm::vec2> place = object ? ClickPoint(*object) : std::nullopt;
  if (!place) return false;
  if (command == "click") {
    PointerDown(0, *place);
    PointerUp(0, *place);
  } else if (command == "press") {
    PointerDown(0, *place);
    mHeld = *place;
    mHeldSince = gClock.seconds;
    // Not done yet: from the next frame on, the same line goes to LetGo.
    return false;
  } else if (command == "drag")
    Drag(*place, {ParseStrict<float>(words[2]), ParseStrict<float>(words[3])});
  else if (command == "type") {
    // TextTyped isn't told a field, so this touch has to select it first.
    PointerDown(0, *place);
    PointerUp(0, *place);
    TextTyped(words[2]);
  } else
    throw GameError(Format("no command {0}", command));
  return true;
}

// The first kind that fits wins, so a button that also carries a sprite is printed as a button.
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
  if (!object.IsActive()) return;
  text += std::string(depth * 2, ' ') + object.name + " " + KindOf(object);
  // Line breaks are written out as \n, so that each object keeps to one line of the tree.
  if (const Weak<Label> label = object.Get<Label>()) text += " \"" + Replace(label->text, "\n", "\\n") + "\"";
  text += "\n";
  for (std::size_t i = 0; i < object.ChildCount(); ++i) Describe(*object.Child(i), depth + 1, text);
}

std::string DescribeScene() {
  std::string text;
  for (std::size_t i = 0; i < Scene().Top().ChildCount(); ++i) Describe(*Scene().Top().Child(i), 0, text);
  return text;
}
