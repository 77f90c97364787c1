// What lies over what: pushes and pops in their turn, the back key, a change of scene.
#include "tests/fixtures/interface.h"

#include "engine/widgets/tween.h"
#include "ui/common/OneByOne.h"
#include "ui/framework/ends_with.h"
#include "ui/framework/gui_timer.h"
#include "ui/framework/touch.h"

namespace {
// Opens, covers and closes small test screens on the UI manager's stack and checks what is shown,
// what is hidden and in which order. The screens write to this shared log as they are shown and
// hidden, and a test lets time pass, then compares the whole string, so a missing, doubled or
// misplaced call fails it. Reading through Steps() empties the log, so an expected string covers
// what happened since the last read.
std::string gSteps;

// The number makes every instance a type of its own, which GetUI and Open need to tell the screens
// apart, and it is also the page's mark in the log: Page<2> writes "+2" when shown, "+2again" when
// it comes back into view and "-2" when hidden.
template <int Number>
struct Page : Screen {
  void ShowUI(const Any& param) override {
    gSteps += Format("+{0}{1}", Number, IsShowUIRestored() ? "again" : "");
    // A string as parameter makes the page fail on purpose. The step is already logged by then,
    // but Screen::ShowUI is not reached.
    if (param.TryGet<std::string>()) throw GameError("a page that can't be shown");
    Screen::ShowUI(param);
  }
  void HideUI() override {
    gSteps += Format("-{0}", Number);
    Screen::HideUI();
  }
};
using One = Page<1>;
using Two = Page<2>;
using Sheet = Page<8>;
using Note = Page<9>;
struct Popup : Page<3> {
  bool IsHidePreUI() const override { return false; }
};
struct Haven : Page<4> {
  bool IsMainUI() const override { return true; }
};
struct Tip : Page<5> {
  bool IsHidePreUI() const override { return false; }
};
Notification<> OnVisitorsGone;
struct Visitors : Page<6> {
  // Ties the screen's stay to the notification: once OnVisitorsGone is raised, the screen has to
  // leave the stack, or not arrive at all if it is still waiting.
  EndsWith mGone{this, OnVisitorsGone};
};
struct News : OneByOne<Screen> {
  void ShowUI(const Any& param) override {
    // Without a text in the parameter the old one stays, so a piece of news that comes back into
    // view can still be read.
    if (const auto* text = param.TryGet<std::string>()) mText = *text;
    Screen::ShowUI(param);
  }
  bool IsHidePreUI() const override { return false; }
  std::string mText;
};
struct Album : Page<7> {   // each time that it comes up, it opens its sheet
  void ShowUI(const Any& param) override {
    Page::ShowUI(param);
    PushUIBase(mSheet);
  }
  void HideUI() override {
    // The sheet must go before the page logs its own end; this order gives "-8-7" where showing
    // gave "+7+8".
    PopAllUI();
    Page::HideUI();
  }
  // Doesn't own the sheet: the test keeps it and has to set this before the album is first shown.
  Weak<UIBase> mSheet;
};
struct Chapter : Screen {
  void OnOpen(const Any& param) override { gSteps += Format("chapter {0} ", param ? param.Get<int>() : 0); }
};
// Book and Chapter log in OnOpen and not in ShowUI, so the log tells when a visit begins, not how
// often something is shown. A missing parameter is logged as 0.
struct Book : Screen {   // opened at a page; it shows its first chapter at once, the second one on the way back
  void OnOpen(const Any& param) override { gSteps += Format("book {0} ", param ? param.Get<int>() : 0); }
  void ShowUI(const Any& param) override {
    Screen::ShowUI(param);
    mFirst->ShowUI(1);
    if (IsShowUIRestored()) mSecond->ShowUI(2);
  }
  // Reached when the book is opened while it already lies on top. Showing itself anew with the new
  // parameter lets the first chapter begin again: Open<Book>(9) logs "book 9 chapter 1 ".
  void OnPushedAgain(const Any& param) override { ShowUI(param); }
  Part<Chapter> mFirst{this, "First"};
  struct Other : Chapter {};
  Part<Other> mSecond{this, "Second"};
};
const TemplateOf<Book> kBook{"Book"};
const TemplateOf<One> kOne{"One"};
// Several types may share a template: Album and Visitors borrow that of One, News that of Popup.
// The type and not the template decides which screen is meant.
const TemplateOf<Album> kAlbum{"One"};
const TemplateOf<Visitors> kVisitors{"One"};
const TemplateOf<News> kNews{"Popup"};
const TemplateOf<Two> kTwo{"Two"};
const TemplateOf<Popup> kPopup{"Popup"};
const TemplateOf<Haven> kLobby{"Haven"};
const TemplateOf<Tip> kTip{"Tip"};

struct Stack : Interface, testing::Test {
  Stack() {
    // Two has an animation of 0.5 seconds and is therefore the slow one to leave. Tests that need
    // a change still under way put Two on the stack first; the others give way at once.
    AddTemplates(
        "@ One page\n@ Two page play tween.alpha=0.5\n@ Popup popup size=600,400\n@ Haven page\n"
        "@ Tip popup size=600,400\n@ Book page\n  First panel\n  Second panel\n",
        "test.ui");
    // A new fixture is made for each test, but the log is global and would carry over the steps of
    // the test before.
    gSteps.clear();
  }
  UIManagerSubsystem& manager = GameManager::UIManager();
  std::string Steps() { return std::exchange(gSteps, {}); }
};
}

TEST_F(Stack, OneChangeBeginsPerFrame) {
  Open<One>();
  Open<Two>();
  Frame();
  // Both pages were asked for before the frame, yet one change begins in it; the second waits for
  // the next frame.
  EXPECT_EQ(Steps(), "+1");
  Frame();
  EXPECT_EQ(Steps(), "-1+2");
  GetUI<Two>().Close();
  GetUI<Two>().Close();   // a second touch closes nothing else
  Pass(1);
  EXPECT_EQ(Steps(), "-2+1again");
  EXPECT_EQ(manager.GetTopUI().Get(), &GetUI<One>());
}

TEST_F(Stack, AScreenGoesWhenItsAnimationHasEnded) {
  Open<Two>();
  Pass(1);
  Open<One>();
  Pass(0.3f);
  // After 0.3 of the 0.5 seconds Two is still leaving, so neither its "-2" nor the "+1" of the
  // page that waits for it may be logged. At 0.8 seconds both are.
  EXPECT_EQ(Steps(), "+2");
  Pass(0.5f);
  EXPECT_EQ(Steps(), "-2+1");
}

TEST_F(Stack, AnAnimationThatNeverEndsHoldsUpNobody) {
  Open<Two>();
  Pass(1);
  GetUI<Two>().GetGameObject()->Get<TweenAlpha>()->duration = 1e6;
  Open<One>();
  // The wait for an animation has a limit, whatever its duration says: at 0.9 seconds One is still
  // held up, at 1.2 it has been let in.
  Pass(0.9f);
  EXPECT_EQ(Steps(), "+2");
  Pass(0.3f);
  EXPECT_EQ(Steps(), "-2+1");
}

TEST_F(Stack, APopupLeavesTheScreenBelowInView) {
  Open<One>();
  Open<Popup>();
  Pass(0.3f);
  EXPECT_TRUE(GetUI<One>().IsVisible());
  EXPECT_EQ(GetUI<Popup>().GetGameObject()->position.z, -100);
  manager.BackUIFrame();
  Frame();
  // No "-1" and no "+1again": the page below a popup is neither hidden nor shown anew.
  EXPECT_EQ(Steps(), "+1+3-3");
  EXPECT_EQ(GetUI<Popup>().GetGameObject()->position.z, 0);
}

TEST_F(Stack, TheUppermostPageAndThePopupsOverItAreInView) {
  const std::map<char, UIBase*> screens{
      {'H', &GetUI<Haven>()}, {'A', &GetUI<One>()}, {'B', &GetUI<Two>()}, {'p', &GetUI<Popup>()}, {'t', &GetUI<Tip>()}};
  // Capitals are pages, small letters popups, each opened in turn. In "HpA-A" One covers the lobby
  // and its popup, and closing it brings both back: "Hp". In "HApB-A-B" One is closed while Two
  // covers it, so the popup ends up over the lobby.
  struct Case {
    std::string steps, inView;   // -x closes x
  } cases[]{{"HpA", "A"},        {"HpA-A", "Hp"},    {"HptA-A", "Hpt"},    {"HptA-A-t", "Hp"}, {"HApB-B", "Ap"},
            {"HApBt", "Bt"},     {"HApBt-B", "Apt"}, {"HApB-p-B", "A"},    {"HAp-A", "Hp"},    {"HAp-A-p", "H"},
            {"HApB-A-B", "Hp"},  {"HAptB-p", "B"},   {"HAptB-p-B", "At"},  {"pA-A", "p"},      {"HABAp", "Ap"},
            {"HApBA-A-B", "Ap"}, {"HABAHp", "Hp"},   {"HptAp-p-A", "Hpt"}, {"HptpB-B", "Hpt"}};
  for (auto& [steps, inView] : cases) {
    for (std::size_t i = 0; i < steps.size(); ++i) {
      // After a minus the index moves on to the letter behind it, so that letter isn't taken for
      // an opening too. The second that passes next outlasts Two's animation, so each step starts
      // from a settled stack.
      steps[i] == '-' ? manager.CloseUI(screens.at(steps[++i])) : PushUI(*screens.at(steps[i]), nullptr);
      Pass(1);
      // What lies at this point must belong to the top screen; being visible isn't enough if
      // something else lies over it.
      EXPECT_TRUE(ObjectAt({0, 0})->IsBelow(*manager.GetTopUI()->GetGameObject())) << steps.substr(0, i + 1);
    }
    std::string seen;
    // Letters are gathered in this fixed order, so the expected strings follow it and not the
    // order of opening.
    for (const char letter : std::string("HABpt"))
      if (screens.at(letter)->IsVisible()) seen += letter;
    EXPECT_EQ(seen, inView) << steps;
    while (manager.GetCurrentUICount() > 0) manager.PopUIPlugin(manager.GetTopUI());
    // The same screens serve the next case, so no depth may be left over from this one.
    for (auto& [letter, screen] : screens) EXPECT_EQ(screen->GetGameObject()->position.z, 0) << steps;
  }
}

TEST_F(Stack, TheWayHomeClosesPagesAndNoNews) {
  Open<Haven>();
  Open<One>();
  Pass(1);
  Open<Two>();
  Open<Popup>();   // on their way when the player asks for the lobby
  manager.PopAllUIS();
  Open<Haven>();
  Pass(3);
  // The lobby and the popup: pages on their way are dropped, while the popup that was still
  // waiting arrives over the lobby. Later the popup lies in the stack beneath One, and opening the
  // lobby clears it away too, which leaves 1.
  EXPECT_EQ(manager.GetCurrentUICount(), 2);
  EXPECT_EQ(manager.GetTopUI().Get(), &GetUI<Popup>());
  EXPECT_TRUE(GetUI<Haven>().IsVisible());
  Open<One>();
  Pass(1);
  Open<Haven>();   // alone, too
  Pass(2);
  EXPECT_EQ(manager.GetCurrentUICount(), 1);
}

TEST_F(Stack, APageThatWasOpenedTwiceIsThereUntilItIsClosedTwice) {
  Open<Haven>();
  Open<One>();
  Open<Popup>();
  Open<Two>();
  Open<One>();
  Pass(3);
  const auto close = [&] {
    manager.BackUIFrame();
    Pass(2);
  };
  // The stack is lobby, One, Popup, Two, One. The first call takes the upper One and the second
  // takes Two; the lower One must have survived with its popup.
  close();
  close();   // One and Two: the pop-up lies over One again
  EXPECT_TRUE(GetUI<Popup>().IsVisible());
  EXPECT_TRUE(GetUI<One>().IsVisible());
  close();
  EXPECT_TRUE(GetUI<One>().IsVisible());
  close();
  EXPECT_TRUE(GetUI<Haven>().IsVisible());
}

TEST_F(Stack, WhatIsClosedBelowOthersComesBackWhereItLay) {
  Open<Popup>();
  Open<Two>();
  Pass(1);
  manager.PopUIPlugin(&GetUI<Popup>());
  // The popup was covered when it was taken out, and its depth must be reset all the same.
  EXPECT_EQ(GetUI<Popup>().GetGameObject()->position.z, 0);
}

TEST_F(Stack, TheLobbyStaysWhenItStandsAlone) {
  Open<Haven>();
  Open<One>();
  Pass(0.3f);
  manager.PopAllUIS1();
  Pass(0.5f);
  EXPECT_EQ(manager.GetTopUI().Get(), &GetUI<Haven>());
  EXPECT_TRUE(GetUI<Haven>().IsVisible());
}

TEST_F(Stack, AScreenThatCantBeShownCanBeClosed) {
  Open<One>(std::string("bad"));
  Frame();
  ExpectFault("a page that can't be shown");
  // The fault is reported, but the page stays on the stack and in view, so the back key has
  // something to close.
  EXPECT_TRUE(GetUI<One>().IsVisible());
  manager.BackUIFrame();
  Frame();
  EXPECT_EQ(manager.GetCurrentUICount(), 0);
}

TEST_F(Stack, AScreenWithoutATemplateHidesNothing) {
  RemoveTemplate("Two");
  Open<One>();
  Open<Two>();
  Pass(0.2f);
  // Two can't be built, so the page it would have covered must not be hidden for it.
  EXPECT_TRUE(GetUI<One>().IsVisible());
  EXPECT_GE(Logged("has nothing to show"), 1);
}

TEST_F(Stack, TheStageMayAnswerTheBackKey) {
  struct Answering : IStage {
    bool OnBackKey() override { return true; }
  };
  Open<One>();
  Frame();
  GameManager::StageManager().EnterStage(std::make_unique<Answering>());
  manager.BackUIFrame();
  Frame();
  // The stage returns true and so has dealt with the key itself; the page stays.
  EXPECT_EQ(manager.GetCurrentUICount(), 1);
}

TEST_F(Stack, TheBackKeyClosesTheInnermostFirst) {
  struct Inner : Screen {
    explicit Inner(bool handles) : handles(handles) {}
    void OnClose() override {
      gSteps += "x";
      if (!handles) UIBase::OnClose();   // and its owner too
    }
    const bool handles;
  };
  Open<One>();
  Frame();
  List<std::unique_ptr<Inner>> inner;
  UIBase* owner = &GetUI<One>();
  // Builds a chain in which One owns the first, the first the second and the second the third;
  // just the middle one handles its closing. The back key starts at the third, which logs "x" and
  // passes it on to its owner; the second logs "x" and stops there. The first and the page hear
  // nothing.
  for (int i = 0; i < 3; ++i) {
    inner.push_back(std::make_unique<Inner>(i == 1));
    inner[i]->Init(owner, &owner->GetGameObject()->NewChild("inner"));
    owner->PushUIBase(inner[i].get());
    owner = inner[i].get();
  }
  Steps();
  manager.BackUIFrame();
  Frame();
  EXPECT_EQ(Steps(), "xx") << "the middle one has its own way";
  EXPECT_EQ(manager.GetCurrentUICount(), 1);
}

TEST_F(Stack, PartsKnowTooThatTheyWereCovered) {
  Album& album = GetUI<Album>();
  Sheet sheet;
  Note note;
  for (UIBase* part : std::initializer_list<UIBase*>{&sheet, &note}) {
    part->Init(&album, &album.GetGameObject()->NewChild("part"));
    album.AddSubUI(part);
  }
  album.mSheet = &sheet;
  // Each case goes on from the state the last one left. Covering the album hides its sheet first
  // and then the page; coming back, both are told "again". The note is a page within the album and
  // so hides the sheet. After a real close the next opening is a new one, without "again".
  const struct {
    std::function<void()> happens;
    const char* steps;
  } cases[]{{[] { Open<Album>(); }, "+7+8"},
            {[] { Open<One>(); }, "-8-7+1"},
            {[] { GetUI<One>().Close(); }, "-1+7again+8again"},
            {[&] { album.PushUIBase(&note); }, "-8+9"},
            {[&] { album.PopUIBase(); }, "-9+8again"},
            {[&] { album.Close(); }, "-8-7"},
            {[] { Open<Album>(); }, "+7+8"}};
  Steps();
  for (const auto& [happens, steps] : cases) {
    happens();
    Pass(1);
    EXPECT_EQ(Steps(), steps);
  }
}

TEST_F(Stack, AVisitBeginsOnceWhateverCoversItsPage) {
  // The cases build on each other. The first return from Two begins chapter 2, which hadn't been
  // shown yet; the second return begins nothing, as both chapters are already open. Opening the
  // book at 8 over Two starts another visit, and once that and Two are closed, the older one
  // begins anew with its own 7.
  const struct {
    std::function<void()> happens;
    const char* steps;
  } cases[]{{[] { Open<Book>(7); }, "book 7 chapter 1 "},
            {[] { Open<Two>(); }, "+2"},
            {[] { GetUI<Two>().Close(); }, "-2chapter 2 "},
            {[] { Open<Two>(); }, "+2"},
            {[] { GetUI<Two>().Close(); }, "-2"},
            {[] { Open<Two>(); }, "+2"},
            {[] { Open<Book>(8); }, "-2book 8 chapter 1 "},
            {[] { GetUI<Book>().Close(); }, "+2again"},
            {[] { GetUI<Two>().Close(); }, "-2book 7 chapter 1 "},
            {[] { Open<Book>(9); }, "book 9 chapter 1 "},
            {[] { GetUI<Book>().Close(); }, ""},
            {[] { Open<Book>(); }, "book 0 chapter 1 "}};
  for (const auto& [happens, steps] : cases) {
    happens();
    Pass(1);
    EXPECT_EQ(Steps(), steps);
  }
}

TEST_F(Stack, AVisitBeginsWithoutTheDialogsOfTheLastOne) {
  struct Inner : Screen {
    explicit Inner(bool isPage) : isPage(isPage) {}
    bool IsHidePreUI() const override { return isPage; }
    const bool isPage;
  };
  // The popup and the choices start hidden while the sheet starts in view. A new visit has to put
  // back that state, so the sheet must remain while the other two go.
  AddTemplates(
      "@ One page\n  Popup popup=dark at=0,0 size=600,400 hidden\n  Sheet popup at=0,0 size=600,400\n"
      "  Choices stack at=0,0 size=200,300 hidden\n    Beside tap at=0,0 size=3000,2000\n",
      "one.ui");
  Screen& screen = GetUI<One>();
  const auto newPart = [](UIBase& owner, bool isPage) {
    auto part = std::make_unique<Inner>(isPage);
    part->Init(&owner, &owner.GetGameObject()->NewChild("part"));
    return part;
  };
  const auto page = newPart(screen, true);
  const auto question = newPart(screen, false);
  const auto menu = newPart(*page, false);
  screen.AddSubUI(page.get());
  page->AddSubUI(menu.get());
  const Weak<SceneObject> popup = GetUIGameObject(*screen.GetGameObject(), "Popup");
  const Weak<SceneObject> choices = GetUIGameObject(*screen.GetGameObject(), "Choices");
  const Weak<SceneObject> sheet = GetUIGameObject(*screen.GetGameObject(), "Sheet");
  const auto openAll = [&] {
    // Dialogs may be opened again while the page is still there; it must not be pushed a second
    // time.
    if (!screen.GetSubTopUI()) screen.PushUIBase(page.get());
    screen.PushUIBase(question.get());
    // Shown directly and not pushed, so the menu is in no stack and has to be closed by way of the
    // page that owns it.
    menu->ShowUI();
    popup->SetActive(true);
    choices->SetActive(true);
  };
  const std::map<char, std::function<void()>> steps{
      {'o', [] { Open<One>(); }},   {'x', [&] { screen.Close(); }},      {'d', openAll},
      {'c', [] { Open<Two>(); }},   {'u', [] { GetUI<Two>().Close(); }}, {'.', [&] { Pass(1); }},
      {'h', [] { Open<Haven>(); }}, {'j', [&] { manager.PopAllUIS1(); }}};
  const struct {
    const char *what, *steps;
    bool areDialogsOpen;
  } cases[]{{"closed, and opened again", "x.o", false},  {"led home, and back", "h.j.o", false},
            {"closed and opened at once", "xo", false},  {"opened again while it was covered", "c.o", false},
            {"opened at its dialogs", "x.odo", true},    {"covered for a while", "c.u", true},
            {"asked for while it is in view", "o", true}};
  for (auto& [what, happens, areDialogsOpen] : cases) {
    // Each case starts with the screen open and its dialogs up, and ends with a second to settle.
    // "x.odo" thus runs as "o.dx.odo.": the dialogs opened in the new visit survive the last "o",
    // as that finds the screen already in view.
    for (const char step : std::string("o.d") + happens + ".") steps.at(step)();
    EXPECT_TRUE(page->IsVisible() && sheet->IsActiveInHierarchy()) << what;
    EXPECT_EQ(question->IsVisible(), areDialogsOpen) << what;
    EXPECT_EQ(menu->IsVisible(), areDialogsOpen) << what;
    EXPECT_EQ(popup->IsActiveInHierarchy(), areDialogsOpen) << what;
    EXPECT_EQ(choices->IsActiveInHierarchy(), areDialogsOpen) << what;
  }
}

TEST_F(Stack, WindowsGoBeforeAJump) {
  Open<Haven>();
  Open<One>();
  Open<Popup>();
  Pass(0.5f);
  manager.PopAllWinsowUI();
  // Checked without letting time pass: the popup has left the stack as soon as the call returns.
  EXPECT_EQ(manager.GetTopUI().Get(), &GetUI<One>());
  manager.PushSpecifyUIToTop(&GetUI<Two>());
  Pass(0.5f);
  EXPECT_EQ(manager.GetTopUI().Get(), &GetUI<Two>());
}

TEST_F(Stack, AllNewsAreReadWhateverComesBetweenThem) {
  for (const std::string came : {"abc", "atbc", "aPb", "atbPc", "taPbtc"}) {   // t: a tip, P: a page
    for (const char one : came) {
      if (one == 'P')
        Open<Two>();
      else if (one == 't')
        Open<Tip>();
      else
        Open<News>(std::string(1, one));
    }
    std::string read;
    // Closes from the top until nothing is left and notes the text whenever news lies uppermost.
    // News that is lost, shown twice or out of turn would change the string: "atbPc" must still
    // read "abc".
    for (Pass(4); manager.GetCurrentUICount() > 0; Pass(1)) {
      EXPECT_TRUE(manager.GetTopUI()->IsVisible()) << came;
      if (manager.GetTopUI().Get() == &GetUI<News>()) read += GetUI<News>().mText;
      manager.CloseUI(manager.GetTopUI());
    }
    EXPECT_EQ(read, came.ends_with("c") ? "abc" : "ab") << came;
  }
}

TEST_F(Stack, WhatIsOverStaysNowhere) {
  Open<Haven>();
  Pass(1);
  enum { Shown, Covered, Coming, Asked };
  for (const int when : {Shown, Covered, Coming, Asked}) {
    // For Coming and Asked, Two has to leave first. With 0.3 of its 0.5 seconds gone the visitors
    // are still waiting; with Asked not even a frame has passed since they were opened. The
    // notification must reach them in all four states.
    if (when >= Coming) Open<Two>();   // it goes slowly
    Pass(1);
    Open<Visitors>();
    if (when != Asked) Pass(when == Coming ? 0.3f : 1);
    if (when == Covered) Open<One>();
    if (when == Covered) Pass(1);
    OnVisitorsGone();
    Pass(2);
    EXPECT_FALSE(manager.GetStackUI<Visitors>()) << when;
    EXPECT_FALSE(GetUI<Visitors>().IsVisible()) << when;
    manager.PopAllUIS();
    Pass(2);
  }
  Steps();
  OnVisitorsGone();   // there are none
  Pass(1);
  EXPECT_EQ(Steps(), "");
}

TEST_F(Stack, AChangeOfSceneEndsScreens) {
  Open<One>();
  Frame();
  const Weak<One> before = &GetUI<One>();
  EnterStage(StageType_Arena);   // the lobby is left
  manager.ClearAllUI();
  // The screen itself is gone, not just hidden: the weak reference is empty.
  EXPECT_FALSE(before);
  EXPECT_EQ(manager.GetCurrentUICount(), 0);
}

TEST_F(Stack, WhatWaitsToBeOpenedGoesWithItsPlace) {
  for (const StageType left : {StageType_Login, StageType_Naval}) {
    EnterStage(left);
    Open<One>();
    EnterStage(StageType_Depot);
    manager.ClearAllUI();
    Pass(0.5f);
    // The bool counts as 1 or 0: a screen asked for at the login is still opened in the next
    // stage, one asked for in the other stage is dropped.
    EXPECT_EQ(manager.GetCurrentUICount(), left == StageType_Login) << "the login opens what comes after it";
    manager.PopUIPlugin(&GetUI<One>());
  }
}

TEST_F(Stack, AChangeOfSceneAmidAPushLeavesNothingBehind) {
  Open<Two>();
  Pass(0.2f);
  GetUI<Two>().RegisteAndStartTimer(0.1f, [] { gSteps += "late"; }, true);
  Open<One>();
  // Three things are now under way: Two is leaving, One waits for it, and the popup is asked for
  // next. Two's timer is pending as well. None of them may log anything after the clearing.
  Frame();   // Two is on its way out
  Open<Popup>();
  EnterStage(StageType_Arena);
  manager.ClearAllUI();
  Steps();
  Pass(2);
  EXPECT_EQ(Steps(), "");
  EXPECT_EQ(manager.GetCurrentUICount(), 0);
  Open<One>();
  Pass(0.2f);
  // The next push doesn't wait for the animation that was cut short; the page is there within 0.2
  // seconds.
  EXPECT_EQ(Steps(), "+1");
  EXPECT_EQ(Logged("isn't there"), 0);
}

TEST_F(Stack, TimersThatAreOverAreLetGo) {
  const auto held = std::make_shared<int>();
  Open<One>();
  GetUI<One>().RegisteAndStartTimer(0.2f, [held] {});
  const Ref<GUITimer> again = GetUI<One>().RegisteAndStartTimer(0.2f, [held] { gSteps += "!"; });
  Frame();
  // The test's own pointer and one copy in each of the two callbacks. When both timers have run,
  // the first is released with its copy; the second is kept by the reference in "again", which
  // leaves 2.
  EXPECT_EQ(held.use_count(), 3);
  Pass(0.3f);
  EXPECT_EQ(held.use_count(), 2) << "one may still be started again";
  again->Start();
  Pass(0.3f);
  EXPECT_EQ(Steps(), "+1!!");
}

TEST_F(Stack, AnotherTemplateMakesAnotherScreen) {
  AddTemplates("@ Night\n  Moon label\n", "test.ui");
  EXPECT_EQ(manager.GetUIPluginPrefabName(typeid(One)), "One");
  const Weak<One> before = &Open<One>();
  Frame();
  // Throws away the screen built from the old template, even though it is open, and takes it off
  // the stack; the next GetUI builds it from the new one.
  manager.SetUIPluginPrefabName(typeid(One), "Night", true);
  EXPECT_FALSE(before);
  EXPECT_EQ(manager.GetCurrentUICount(), 0);
  EXPECT_EQ(GetUI<One>().GetRootName(), "Night");
}

TEST_F(Stack, OnlyKnownScreensOpenByName) {
  // An unknown name is answered with false and one line in the log, not with an exception.
  EXPECT_FALSE(OpenByName("ShopUILogik"));
  EXPECT_EQ(Logged("no screen is called ShopUILogik"), 1);
}
