// Opens and closes screens, and counts what stays behind.
#include "pushes.h"

#include <SDL_keycode.h>
#include <malloc.h>

#include <filesystem>

#include "core/device/game_prefs.h"
#include "core/game_manager.h"
#include "core/text/server_time.h"
#include "data/global/store.h"
#include "engine/assets/interface_check.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/enter_button.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/scroll_view.h"
#include "lobby.h"
#include "net/codec/handlers.h"
#include "opener.h"
#include "screens.h"
#include "tests/fixtures/noise.h"
#include "ui/framework/singletons.h"
#include "ui/framework/stands_once.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/InputUIConnector.h"
#include "ui/gamepad/light.h"
#include "ui/gamepad/menu_keys.h"
#include "ui/gamepad/next_button.h"

// Drives the running game through its screens and collects what goes wrong in one shared list of
// faults. PushScreens sets up the game and the hooks, then visits every chosen screen once per
// round through PushAndPop, which opens it, tries its tabs, fields and lists, and closes it again.
// Objects and memory after this many rounds are compared with those at the end. Presses of Enter
// and of the gamepad come last. PourNoise is a separate entry that feeds random messages to the
// lobby.
constexpr int kWarmUp = 5;   // rounds after which nothing may grow any more

// The map is a local static because Opener objects in other files are built during static
// initialisation, in no fixed order between files. It comes into being at the first call,
// whichever file is first.
Dict<std::string, Opener::Open>& Opener::All() {
  static Dict<std::string, Open> openers;
  return openers;
}
Opener::Opener(const char* className, Open open) { All().Add(className, open); }

namespace {
// Filled by the checks below and by the hooks for faults and error logs. Whoever has visited a
// screen empties it with std::exchange, so that a fault is credited to the right screen.
List<std::string> gFaults;
// May be empty. Then the extra second for a picture and the search for cut texts are skipped.
std::function<void(const std::string&)> gShown;
Noise gNoise;

// Leaves out handlers without a known message from the server, and messages that would end the
// stay in the lobby, after which further noise would no longer meet it.
List<const CommandEntry*> MessagesOfLobby() {
  List<const CommandEntry*> messages;
  for (const NamedHandler& handler : kLobbyHandlers)
    if (const CommandEntry* entry = FindCommand(Direction::FromServer, handler.command))
      if (!EndsTheStay(handler.command)) messages.push_back(entry);
  return messages;
}

void Open(const std::string& name, UIBase& screen) {
  // An opener has precedence, since it supplies the data a screen needs. Without one the screen is
  // pushed bare.
  const auto* opener = Opener::All().TryGet(name);
  const int before = GameManager::UIManager().GetCurrentUICount();
  opener ? (*opener)() : PushUI(screen, nullptr);
  // Ends as soon as the stack has grown. A screen outside the stack never makes it grow, so its
  // wait takes the full 2 seconds.
  PassUntil(2, [&] { return GameManager::UIManager().GetCurrentUICount() > before; });
  if (opener && !screen.IsVisible()) gFaults.push_back("doesn't open");
}

// Some open others, some lie outside the stack.
void CloseAllDownTo(int count, UIBase& screen) {
  UIManagerSubsystem& manager = GameManager::UIManager();
  while (manager.GetCurrentUICount() > count) {
    const int now = manager.GetCurrentUICount();
    manager.PopUIPlugin();
    // Closing may take time, so each pop waits up to 3 seconds for the count to fall. If it
    // doesn't, the loop is left with a fault, as it would otherwise go on forever.
    PassUntil(3, [&] { return manager.GetCurrentUICount() < now; });
    if (manager.GetCurrentUICount() == now) return gFaults.push_back("stays on the stack");
  }
  // A screen outside the stack isn't met by the loop and has to be hidden directly. One that is on
  // top at the wanted count was there before and stays.
  if (screen.IsVisible() && manager.GetTopUI().Get() != &screen) screen.HideUI();
}

// A tab of another screen counts when that is on top.
bool IsOnTop(const UIBase& screen) {
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  return top && screen.IsVisible() && screen.GetGameObject()->IsBelow(*top->GetGameObject());
}
void NoteReach(const UIBase& screen) {
  // When something else lies over the screen, its buttons are rightly out of reach and would give
  // false faults.
  if (!IsOnTop(screen)) return;
  // This runs again after every tab, and the same button would be reported each time without the
  // test for duplicates.
  for (const std::string& fault : CheckReach(*screen.GetGameObject()))
    if (!gFaults.Contains(fault)) gFaults.push_back(fault);
  for (const SceneObject* button : OutOfReach()) {
    const std::string fault = Format("a gamepad doesn't reach {0}/{1}", button->Parent()->name, button->name);
    if (!gFaults.Contains(fault)) gFaults.push_back(fault);
  }
}

// Cut texts are printed only. They don't enter gFaults and so don't appear in the report.
void TellCuts(const std::string& name, const UIBase& screen) {
  if (!screen.GetGameObject()) return;
  for (const std::string& cut : CheckCuts(*screen.GetGameObject())) std::printf("%s: %s\n", name.c_str(), cut.c_str());
}

// It belongs to the field alone, unless that names a button.
void PressEnterIn(const Weak<InputField>& field) {
  if (field->Object().Get<EnterButton>()) return;
  // Copied now, since the key may close the screen and take the field with it.
  const std::string name = field->Object().name;
  const int before = GameManager::UIManager().GetCurrentUICount();
  // Discards what was counted before, so that only requests caused by the key remain.
  TakeRequests();
  // The menu gets the key first, and the general handler only if the menu didn't answer it.
  if (!AnswerMenuKey(SDLK_RETURN)) KeyPressed(SDLK_RETURN);
  // Taken before any time passes, so requests that come by themselves in the next tenth of a
  // second aren't blamed on the key.
  const int requests = TakeRequests();
  PassUntil(0.1f, [] { return false; });
  if (requests || GameManager::UIManager().GetCurrentUICount() != before)
    gFaults.push_back("Enter does more than leave " + name);
}

// The servers' news draw every screen anew. Whoever is writing must not notice.
void WriteAmidNews(const UIBase& screen) {
  if (!screen.IsVisible()) return;
  for (const Weak<InputField>& field : screen.GetGameObject()->GetBelow<InputField>()) {
    // Earlier rounds of this loop redraw the screen and press Enter, so a field may be gone by
    // now. One that can't be clicked can't be written in either.
    if (!field || !ClickPoint(field->Object())) continue;
    field->SetSelected(true);
    field->Set("7");
    // Read back instead of assuming "7", because a field may refuse or change what is set.
    const std::string written = field->Value();
    GameManager::UIManager().Reflesh();
    // A field that the redraw removed isn't a fault here. The tests that follow are repeated
    // because each step can destroy it.
    if (field && field->Value() != written) gFaults.push_back("news take what is written in " + field->Object().name);
    if (field) PressEnterIn(field);
    if (field) field->SetSelected(false);
  }
}

// It comes back as it was left.
void CoverWhatIsWritten(const UIBase& screen) {
  if (!IsOnTop(screen)) return;
  const auto fields = screen.GetGameObject()->GetBelow<InputField>();
  for (const Weak<InputField>& field : fields)
    if (field && ClickPoint(field->Object())) field->Set("7");
  // Joins the values into one text to compare. Two fields give "7|7|", and if the second is
  // destroyed meanwhile "7|gone|", so a lost field counts as a change, unlike in WriteAmidNews.
  const auto written = [&] {
    std::string all;
    for (const Weak<InputField>& field : fields) all += field ? field->Value() + "|" : "gone|";
    return all;
  };
  const std::string before = written();
  UIManagerSubsystem& manager = GameManager::UIManager();
  const int count = manager.GetCurrentUICount();
  // The covering page must be another than the one tested, so mail is covered by the settings and
  // everything else by mail.
  UIBase& other = manager.GetUIPlugin(screen.GetUIID() == "EmailUILogic" ? "SettingLogic" : "EmailUILogic");
  Open(other.GetUIID(), other);
  PassUntil(0.3f, [] { return false; });
  // Goes back to the count from before the cover, so the tested screen itself stays open.
  CloseAllDownTo(count, other);
  PassUntil(0.3f, [] { return false; });
  if (written() != before)
    gFaults.push_back(Format("a page over it takes what was written: {0} {1}", before, written()));
}

// Every button must be reached by a finger and every text be whole, also those that other tabs bring.
void CheckTabs(const std::string& name, const UIBase& screen) {
  NoteReach(screen);
  for (const Weak<Toggle>& tab : screen.GetGameObject()->GetBelow<Toggle>()) {
    // Only toggles of a group are tabs. One that is already on has been checked, and a click while
    // another screen lies on top would land there. That is asked anew for each tab, as the
    // previous click may have opened something.
    const auto point = tab && tab->group && !tab->Value() && IsOnTop(screen) ? ClickPoint(tab->Object()) : std::nullopt;
    if (!point) continue;
    PointerDown(0, *point);
    PointerUp(0, *point);
    PassUntil(0.6f, [] { return false; });
    NoteReach(screen);
    // Texts on the first tab have been searched by PushAndPop already, so here it is done after
    // each switch.
    if (gShown) TellCuts(name, screen);
  }
}

// Whose lists have a place of their own.
const Dict<std::string, const char*> kOwnPlaces{{"DepotMainUILogic", "adverts take turns"},
                                                {"DepotLotteryNewUILogic", "adverts take turns"},
                                                {"RechargeAdUILogic", "adverts take turns"},
                                                {"BourseMainUILogic", "kinds that he has opened stay open"},
                                                {"TacticalBookIillustratedUILogic", "his skill stays chosen"}};
// Smaller shifts are taken for rounding or settling, both when choosing lists and when judging
// whether one has moved.
constexpr float kUnseen = 3;   // units

// A list that can be scrolled, with two positions to compare against later. The view is held
// weakly, since a redraw or closing may destroy it.
struct LongList {
  Weak<ScrollView> view;
  glm::vec3 start, place;   // of the view, before and after he read on
};
List<LongList> ReadOn(const UIBase& screen) {
  constexpr float kStep = 150;   // units
  List<LongList> lists;
  for (const Weak<ScrollView>& view : screen.GetGameObject()->GetBelow<ScrollView>()) {
    if (view->ContentBounds().isEmpty || !view->GetPanel().clipping) continue;   // one that cuts nothing off is a map
    const glm::vec3 start = view->Object().position;
    // Moves up by 150 if the list runs vertically, otherwise to the left, which is reading on in
    // both cases.
    view->MoveRelative(view->CanMoveVertically() ? glm::vec3(0, kStep, 0) : glm::vec3(-kStep, 0, 0));
    // Pulls the view back where the content has ended. A list that then lies 2 units from its
    // start has nothing more to read and is left out, one that lies 40 away is kept.
    view->RestrictWithinBounds(true);
    if (const glm::vec3 place = view->Object().position; glm::distance(start, place) > kUnseen)
      lists.push_back({view, start, place});
  }
  return lists;
}
// The member pointer chooses the position to compare with: place after news, start after a new
// visit. If place had y = 150 and the view is at 0 again, the fault ends with "by 0,-150".
void NoteMoved(const List<LongList>& lists, glm::vec3 LongList::* where, const char* fault) {
  for (const LongList& list : lists) {
    const Weak<SceneObject> view = list.view ? &list.view->Object() : nullptr;
    const glm::vec3 by = view ? view->position - list.*where : glm::vec3(0);   // units
    // Views that are destroyed or hidden have no reader and are passed over.
    if (glm::length(by) > kUnseen && view->IsActiveInHierarchy())
      gFaults.push_back(Format("{0} {1}/{2} by {3:0},{4:0}", fault, view->name, view->Child(0)->name, by.x, by.y));
  }
}
// News leave a reader where he is, and his next visit begins at the start.
void ReadLists(const std::string& name, UIBase& screen) {
  if (kOwnPlaces.Contains(name)) return;
  UIManagerSubsystem& manager = GameManager::UIManager();
  const int before = manager.GetCurrentUICount();
  const auto open = [&] {
    Open(name, screen);
    PassUntil(1, [] { return false; });
  };
  const auto close = [&] {
    CloseAllDownTo(before, screen);
    PassUntil(0.3f, [] { return false; });
  };
  open();
  const List<LongList> lists = ReadOn(screen);
  // Draws every screen anew, as news would. The lists have to be where ReadOn left them.
  manager.Reflesh();
  PassUntil(0.3f, [] { return false; });
  NoteMoved(lists, &LongList::place, "news move the reader of");
  close();
  // Without a list that moved, a second visit could show nothing, and its time is saved.
  if (lists.empty()) return;
  open();
  // The remembered views are compared again, so this tells something only for screens that keep
  // their objects between visits.
  NoteMoved(lists, &LongList::start, "a new visit begins further down in");
  close();
}

// Holds only screens whose depth isn't 0, so being in the map means being lifted. PushAndPop
// relies on that when it compares the maps from before and after.
std::map<std::string, float> Depths() {   // of all that can be shown
  std::map<std::string, float> depths;
  for (const KnownScreen& known : KnownScreens())
    if (const Weak<SceneObject> root = GameManager::UIManager().GetUIPlugin(known.uiid, false).GetGameObject())
      if (root->position.z != 0) depths[known.uiid] = root->position.z;
  return depths;
}

// Bars of money lead from page to page, and back to the first one. What it asks then must lie over all of them.
void AskOverPageOpenedTwice(const std::string& name, UIBase& page) {
  if (dynamic_cast<const StandsOnce*>(&page)) return;   // the second one waits for its turn
  UIManagerSubsystem& manager = GameManager::UIManager();
  const std::string other = name == "EmailUILogic" ? "SettingLogic" : "EmailUILogic";
  UIBase& dialog = manager.GetUIPlugin("DialogUILogic");
  const int before = manager.GetCurrentUICount();
  Open(name, page);
  // Only a page that hides those before it and really came to the top can be part of such a chain.
  // Others are just closed again.
  if (page.IsHidePreUI() && manager.GetTopUI().Get() == &page) {
    // The order builds the case: the page, another one, the page a second time, then the question.
    // The question must end up above the page, though that was first opened further down.
    Open(other, manager.GetUIPlugin(other));
    Open(name, page);
    PassUntil(0.3f, [] { return false; });   // some open the next one by themselves
    Open("DialogUILogic", dialog);
    bool isWithinReach = false;   // once he can have seen it
    // Waits up to a second and stops once the button can be clicked. The lambda stores its result,
    // so that the reason for stopping is known afterwards.
    PassUntil(1,
              [&] { return isWithinReach = bool(ClickPoint(*GetUIGameObject(*dialog.GetGameObject(), "OKButton"))); });
    if (!isWithinReach) gFaults.push_back("a question over it can't be answered");
  }
  CloseAllDownTo(before, page);
  PassUntil(0.3f, [] { return false; });
}

// One full visit of a screen. The first opening serves the tabs, the fields and the count of
// requests. ReadLists and AskOverPageOpenedTwice open it again themselves, so they come after it
// has been closed.
void PushAndPop(const std::string& name) {
  UIManagerSubsystem& manager = GameManager::UIManager();
  const int before = manager.GetCurrentUICount();
  UIBase& screen = manager.GetUIPlugin(name);
  // Noted before opening, since some screens may be lifted already and aren't this one's doing.
  const auto home = Depths();
  Open(name, screen);
  PassUntil(0.6f, [] { return false; });
  if (gShown) {
    PassUntil(1, [] { return false; });
    gShown(name);
    TellCuts(name, screen);
  }
  CheckTabs(name, screen);
  WriteAmidNews(screen);
  CoverWhatIsWritten(screen);
  // Throws away the requests from opening and testing. What is counted next comes from one redraw
  // and 0.6 quiet seconds, of which up to three are accepted.
  TakeRequests();
  manager.Reflesh();
  PassUntil(0.6f, [] { return false; });
  if (const int requests = TakeRequests(); requests > 3)
    gFaults.push_back(Format("asks the server {0} times, though nothing happens", requests));
  CloseAllDownTo(before, screen);
  PassUntil(0.3f, [] { return false; });
  ReadLists(name, screen);
  AskOverPageOpenedTwice(name, screen);
  // Reports screens that have become lifted, not those whose depth merely changed from one value
  // to another.
  for (const auto& [lifted, depth] : Depths())
    if (!home.contains(lifted)) gFaults.push_back(lifted + " doesn't go back to its depth");
}

void PressOnce(bool isByPad) {
  auto& pad = TSingleton<InputManagerCompat>::GetInstance();
  if (!isByPad) {
    AnswerMenuKey(SDLK_RETURN);
    return gLight.Release();
  }
  // Pressed in one update and let go in the next. Without the second, the following press would
  // find the button still down.
  pad.Update({.buttons = {true}});
  pad.Update({});
}
// Whoever presses on without reading pays nothing, wherever that leads him.
List<std::string> PressOn(const std::string& name) {
  constexpr int kPresses = 8;
  constexpr float kPause = 0.9f;   // seconds
  List<std::string> faults;
  // The screen is opened afresh for each way of pressing. Eight presses with pauses of 0.9 seconds
  // make 7.2 seconds for each.
  for (const bool isByPad : {false, true}) {
    UIBase& screen = GameManager::UIManager().GetUIPlugin(name);
    Open(name, screen);
    // Forgets what was paid earlier, so that what is taken after the presses belongs to them.
    TakePaid();
    for (int i = 0; i < kPresses; ++i) {
      PressOnce(isByPad);
      PassUntil(kPause, [] { return false; });
    }
    for (const std::string& paid : TakePaid())
      faults.push_back(Format("{0}: {1} alone pays {2}", name, isByPad ? "A" : "Enter", paid));
    OpenByName("DepotMainUILogic");   // it closes what lies over it
    if (screen.IsVisible()) screen.HideUI();
    PassUntil(1, [] { return false; });
  }
  return faults;
}

// Tries a screen that has no opener by a whole visit. A fault about a value of another type is
// taken as the sign that it was opened without its data. The faults of this trial are thrown away,
// and the rounds find the others again.
bool NeedsSomethingToShow(const std::string& name) {
  PushAndPop(name);
  const List<std::string> faults = std::exchange(gFaults, {});
  return std::any_of(faults.begin(), faults.end(),
                     [](auto& fault) { return fault.find("a value of another type") != fault.npos; });
}

// A measure of what exists at one moment, taken after the warm-up and at the end.
struct Size {
  std::map<std::string, int> objects;   // by name
  double megabytes = 0;
};
Size CountAll() {
  Size size;
  Scene().Top().Walk([&](const SceneObject& object) {
    ++size.objects[object.name];
    return true;
  });
  // uordblks is the number of bytes in use from malloc, so 3,145,728 become 3.0.
  size.megabytes = double(mallinfo2().uordblks) / (1 << 20);
  return size;
}

// Keeps names that contain one of the given parts, and everything when no parts are given.
// "Storage" keeps StorageBreakUILogic but not StorgaeComposeUILogic. The list is taken by value,
// so the caller's stays whole.
List<std::string> ScreensCalled(const List<std::string>& names, List<std::string> screens) {
  std::erase_if(screens, [&](const std::string& name) {
    return !names.empty() && std::ranges::none_of(names, [&](auto& part) { return name.find(part) != name.npos; });
  });
  return screens;
}
// Those of the client's own list, and tabs that an opener shows. Whoever names another one gets it, too.
List<std::string> ScreensFor(const List<std::string>& names) {
  List<std::string> screens = RegisteredScreens(), all;
  // Takes out screens that are listed but not built, as there is nothing to open.
  std::erase_if(screens, [missing = ProgressOfScreens().missing](auto& name) { return missing.Contains(name); });
  for (const KnownScreen& known : KnownScreens()) {
    all.push_back(known.uiid);
    const bool isTab = known.templateName.find("FrameSub/") != std::string::npos;
    if (isTab && Opener::All().Contains(known.uiid) && !screens.Contains(known.uiid)) screens.push_back(known.uiid);
  }
  const List<std::string> usual = ScreensCalled(names, screens);
  // The wider list of all known screens is consulted only when the usual one has no match. With no
  // names given, the usual one is returned whole.
  return usual.empty() ? ScreensCalled(names, all) : usual;
}
}

// Faults are to be expected, and each ends one step. None may eat all memory.
static void OnNoisyFault(const std::string& fault) {
  // Tells only of faults from memory running out or from impossible vector sizes. The flush brings
  // the line out even if the process dies right after.
  if (fault.find("bad_alloc") != fault.npos || fault.find("vector::") != fault.npos) {
    std::printf("  %s\n", fault.c_str());
    std::fflush(stdout);
  }
}
void PourNoise(int frames) {
  static const List<const CommandEntry*> messages = MessagesOfLobby();
  // The hooks in use are put aside and given back at the end, so that noise doesn't fill the
  // faults of a caller who collects them.
  const auto onFault = std::exchange(gOnFault, OnNoisyFault);
  const auto onLog = std::exchange(gOnLog, [](const LogLine&) {});
  for (int frame = 0; frame < frames; ++frame) {
    // Three messages, then a twentieth of a second: 60 frames pour 180 messages in 3 seconds.
    for (int i = 0; i < 3; ++i) {
      const CommandEntry& entry = *messages[std::size_t(gNoise.Dice(int(messages.size())))];
      Dispatch(entry.command, entry.body ? gNoise.Body(*entry.body) : "");
    }
    PassUntil(0.05f, [] { return false; });
  }
  // The noise has left nonsense in the player's data, so it is dropped and fetched anew. This
  // happens before the hooks return.
  ForgetPlayer();
  LogIn();
  gOnFault = onFault;
  gOnLog = onLog;
}

PushReport PushScreens(const List<std::string>& names, int rounds, std::function<void(const std::string& name)> shown,
                       Share share) {
  // Set before the game starts, because the hooks also serve the start. What they gather up to the
  // lobby is cleared below.
  gOnFault = [](const std::string& fault) { gFaults.push_back(fault); };
  gOnLog = [](const LogLine& line) {
    if (line.level >= LogLevel::Error) gFaults.push_back(line.text);
  };
  // The process id is part of the name, so runs side by side don't write into the same folder.
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / Format("uicheck{0}", getpid());
  std::filesystem::create_directories(folder);
  StartGame();
  SetPersistentFolder(folder.string());   // an earlier run may have ticked "not today", or chosen another ship
  GamePrefs::LoadGamePrefs();
  EnterLobby();
  PassUntil(10, [] { return false; });   // the lobby has its first questions
  gFaults.clear();                       // of messages that nobody reads yet
  PushReport report;
  // Screen and fault together, so that a fault is reported once per screen and not in every round.
  List<std::string> told;
  Size warm;
  List<std::string> screens = ScreensFor(names);
  int place = 0;
  // Places count from 1. With of = 3, first = 1 keeps places 1, 4 and 7, and first = 3 keeps 3, 6
  // and 9, since both sides are taken modulo 3. Together the shares cover the list without
  // overlap.
  std::erase_if(screens, [&](const std::string&) { return ++place % share.of != share.first % share.of; });
  // Runs after the split, so that each share tries only its own screens. Those that need data are
  // reported and left out of the rounds.
  std::erase_if(screens, [&](const std::string& name) {
    const bool needsOpener = !Opener::All().Contains(name) && NeedsSomethingToShow(name);
    if (needsOpener) report.withoutOpener.push_back(name);
    return needsOpener;
  });
  // Set after the trial visits above, which therefore show nothing to the caller.
  gShown = std::move(shown);
  const std::int64_t start = CurServerTime();
  for (int round = 1; round <= rounds; ++round) {
    SetServerTime(start);   // a round takes a quarter of an hour, and some things are only there in the evening
    for (const std::string& name : screens) {
      PushAndPop(name);
      for (const std::string& fault : std::exchange(gFaults, {}))
        if (!told.Contains(name + fault)) {
          told.push_back(name + fault);
          report.faults.push_back(name + ": " + fault);
        }
    }
    // Stays empty in shorter runs, which is why the comparisons below ask for more rounds than the
    // warm-up.
    if (round == kWarmUp) warm = CountAll();
  }
  report.screens = int(screens.size());
  const Size now = CountAll();
  if (rounds > kWarmUp)   // lists grow when somebody has won meanwhile; what is forgotten grows in every round
    for (const auto& [name, count] : now.objects)
      if (const int before = warm.objects[name]; count - before >= rounds - kWarmUp)
        report.faults.push_back(
            Format("{0} {1} after {2} rounds, {3} after {4}", before, name, kWarmUp, count, rounds));
  // Allows one percent of growth: from 200 MB, anything above 202 is reported.
  if (rounds > kWarmUp && now.megabytes > warm.megabytes * 1.01)
    report.faults.push_back(
        Format("{0:0.00} MB after {1} rounds, {2:0.00} after {3}", warm.megabytes, kWarmUp, now.megabytes, rounds));
  InputUIConnector::Instance();
  // Comes after counting, so that whatever the presses open or leave isn't taken for growth.
  for (const std::string& name : screens)
    for (const std::string& fault : PressOn(name)) report.faults.push_back(fault);
  // The hooks are global and would go on collecting after the report is done. gShown may also hold
  // things of the caller.
  gOnFault = nullptr;
  gOnLog = nullptr;
  gShown = nullptr;
  std::filesystem::remove_all(folder);
  return report;
}
