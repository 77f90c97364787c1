// Dialogs, toasts and the waiting screen, as the player meets them.
#include "tests/fixtures/interface.h"

#include "core/doors/waiting.h"
#include "engine/widgets/touch_count.h"
#include "guide/GuideConversationUILogic.h"
#include "handlers/slow_answers.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_COLOR_EGG.h"
#include "messages/PROTO_EMAIL.h"
#include "ui/common/dialogs/InputDialogUILogic.h"
#include "ui/common/dialogs/small_dialogs.h"
#include "ui/common/toasts/ToastUILogic.h"
#include "ui/common/toasts/WaitingUILogic.h"

namespace {
// Plays through dialogs, toasts and the waiting screen by touching buttons, pressing the back key
// and letting time pass. Answers arrive through callbacks that add words to mSaid, so its text
// shows which came and in what order. Many answers come a few frames after a dialog has closed, so
// tests run frames or wait before they look. Pages with a Buy button stand below some dialogs to
// catch touches that were meant for something else.
struct CoveringPage : Screen {};
const TemplateOf<CoveringPage> kCoveringPage{"CoveringPage"};

struct PrizeShelf : Screen {
  void OnBuy() { ++mBought; }
  Click mBuy{this, "Buy", &PrizeShelf::OnBuy};
  int mBought = 0;
};
const TemplateOf<PrizeShelf> kPrizeShelf{"PrizeShelf"};
struct PrizeInHand : PopUp {
  Click mTake{this, "Take", &PrizeInHand::OnClose};
};
const TemplateOf<PrizeInHand> kPrizeInHand{"PrizeInHand"};

struct Dialogs : Interface, testing::Test {
  Dialogs() { SetLocalText("ID_Common_Prompt", "Notice"); }
  // Keeps the pointer and not a copy of the word, so the text must live until the answer comes;
  // the tests pass literals.
  Callback Say(const char* word) {
    return {this, [this, word] { mSaid += word; }};
  }
  const DialogUILogic& dialog = GetUI<DialogUILogic>();
  std::string mSaid;
};
}

TEST_F(Dialogs, AQuestionIsAnsweredOnceTheDialogHasGone) {
  ShowDialog(DialogData("Sell it?", "Yes", Say("sold"), "No", Say("kept")));
  Frame();
  EXPECT_EQ(TextOf(dialog, "Title"), "Notice");
  EXPECT_EQ(TextOf(dialog, "Description"), "Sell it?");
  EXPECT_EQ(TextOf(dialog, "CancelLabel"), "No");
  Touch(dialog, "OKButton");
  Frame();
  EXPECT_FALSE(dialog.IsVisible());
  // The dialog is gone already, but its answer waits for the next frames. Code that asks can't
  // count on the answer in the frame of the touch.
  EXPECT_EQ(mSaid, "");
  Frame();
  Frame();
  EXPECT_EQ(mSaid, "sold");
}

TEST_F(Dialogs, EachQuestionWaitsUnderPagesUntilItIsAnswered) {
  AddTemplates("@ CoveringPage page\n", "test.ui");
  // Three kinds of question go through the same steps; each brings its way of asking and the name
  // of its yes button.
  struct Kind {
    std::function<void(const char*)> ask;
    const char* yes;
  } kinds[]{{[&](const char* word) { ShowDialog(DialogData(word, "Yes", Say(word), "No")); }, "OKButton"},
            {[&](const char* word) { ShoConfirmDialog(word, Say(word), 0); }, "ConfirmButton"},
            {[&](const char* word) { AskUnlessNotToday(word, word, Say(word)); }, "OKButton"}};
  for (const Kind& kind : kinds) {
    mSaid.clear();
    const auto answer = [&] {
      Touch(*GameManager::UIManager().GetTopUI(), kind.yes);
      Pass(0.5f);
    };
    kind.ask("first ");
    // In the first round a second question is asked on top of the page and answered there. In the
    // second the page merely covers the first question and leaves again. The first must still be
    // there at the end, hence "second first ".
    for (const char* second : {"second ", ""}) {
      Pass(0.2f);
      Open<CoveringPage>();
      Pass(0.2f);
      if (*second) kind.ask(second);
      Pass(0.2f);
      if (*second) answer();
      GetUI<CoveringPage>().Close();
    }
    Pass(0.2f);
    answer();
    EXPECT_EQ(mSaid, "second first ");
    EXPECT_EQ(GameManager::UIManager().GetCurrentUICount(), 0);
  }
}

TEST_F(Dialogs, WhoTouchesAPrizeAwayOnceTooOftenBuysNoOther) {
  AddTemplates("@ PrizeShelf page\n  Buy button at=0,0\n@ PrizeInHand screen\n  Take button at=0,0\n", "test.ui");
  const PrizeShelf& shelf = Open<PrizeShelf>();
  Pass(1);
  const PrizeInHand& prize = Open<PrizeInHand>();
  Pass(1);
  const auto touch = [this](float pause) {   // never on the same spot
    static int times = 0;
    // The side changes with every touch, so two in a row never share a spot, while all stay near
    // the button.
    const glm::vec2 place{++times % 2 * 20, times % 3 * 8};
    PointerDown(0, place);
    PointerUp(0, place);
    Pass(pause);
  };
  touch(0.42f);
  EXPECT_FALSE(prize.IsVisible());
  // After the prize has closed, touches 0.42 seconds apart are all swallowed, even the one 1.26
  // seconds after it. Each swallowed touch starts the wait anew, and a quiet 0.6 seconds ends it.
  for (const float pause : {0.42f, 0.42f, 0.6f}) touch(pause);
  EXPECT_EQ(shelf.mBought, 0) << "there might have been more of them";
  touch(0);
  EXPECT_EQ(shelf.mBought, 1) << "he has seen the shelf again";
}

TEST_F(Dialogs, ATouchThatComesTooLateForAQuestionBuysNothingBelowIt) {
  AddTemplates("@ PrizeShelf page\n  Buy button at=0,0\n", "test.ui");
  const PrizeShelf& shelf = Open<PrizeShelf>();
  const auto touch = [] {
    PointerDown(0, {0, 0});
    PointerUp(0, {0, 0});
  };
  bool isDue = true;
  for (const int seconds : {0, 2}) {   // others have ended it, or its time is over
    Pass(1);
    const int before = shelf.mBought;
    // With 0 seconds there is no countdown and the question ends because isDue turns false. With 2
    // it stays due and runs out by itself.
    ShowUntilAnswered(DialogData("Join in?", "Yes", Say("yes"), "No", Say("no"), "", 4, true, seconds),
                      [&] { return isDue; });
    Pass(1);
    ASSERT_TRUE(GetUI<MustReadDialogUI>().IsVisible());
    isDue = seconds > 0;
    while (GetUI<MustReadDialogUI>().IsVisible()) Frame();
    touch();
    // The touch at 0.3 seconds still falls into the guarded time; 0.6 more without one opens the
    // shelf again.
    Pass(0.3f);
    touch();
    EXPECT_EQ(shelf.mBought, before);
    Pass(0.6f);
    touch();
    EXPECT_EQ(shelf.mBought, before + 1) << "he has seen the shelf again";
    isDue = true;
  }
}

TEST_F(Dialogs, ATouchThatWasMeantForThePageBuysNothingFromWhatComesByItself) {
  AddTemplates("@ PrizeShelf page\n  Buy button at=0,0\n@ PrizeInHand\n  Take button at=300,0\n", "test.ui");
  const PrizeShelf& shelf = Open<PrizeShelf>();
  const auto touch = [](float x) {
    PointerDown(0, {x, 0});
    PointerUp(0, {x, 0});
  };
  Pass(1);
  touch(0);
  Pass(3);
  const PrizeInHand& offer = Open<PrizeInHand>();
  // One frame after the offer has come up by itself, a touch on its button must not count yet. The
  // button lies at 300, so these touches can't hit Buy at 0.
  Frame();
  touch(300);
  Pass(0.6f);
  EXPECT_TRUE(offer.IsVisible()) << "he hadn't seen it";
  touch(300);
  Pass(0.6f);
  EXPECT_FALSE(offer.IsVisible());
  EXPECT_EQ(shelf.mBought, 1);
}

TEST_F(Dialogs, ANoticeThatCantWaitTakesTheQuestionsPlaceAndStays) {
  DialogData notice("You were sent away", "OK", Say("out"));
  // The notice takes the place of "Buy it?", and the later "Sell it?" can't push it aside.
  // Clearing the pages and windows leaves it standing too. At the end "out" is the only answer,
  // and no question comes back.
  notice.mCanBackOneByOne = false;
  notice.ResponseAtOnce = true;
  ShowDialog(DialogData("Buy it?", "Yes", Say("bought"), "No"));
  Frame();
  ShowDialog(notice);
  ShowDialog(DialogData("Sell it?", "Yes", Say("sold"), "No"));
  Pass(0.2f);
  EXPECT_EQ(TextOf(dialog, "Description"), "You were sent away");
  Open<InputDialogUILogic>();
  GameManager::UIManager().PopAllUIS();
  GameManager::UIManager().PopAllWinsowUI();
  Pass(0.5f);
  Touch(dialog, "OKButton");
  Pass(0.5f);
  EXPECT_EQ(mSaid, "out");
  EXPECT_FALSE(dialog.IsVisible());
}

TEST_F(Dialogs, TheBackKeyLeavesAQuestionThatNeedsAnAnswer) {
  // The last argument forbids closing without an answer: the back key does nothing and the close
  // button isn't shown.
  ShowDialog(DialogData("Try again?", "Yes", Say("yes"), "Quit", Say("quit"), "", 4, false));
  Pass(0.2f);
  GameManager::UIManager().BackUIFrame();
  Pass(0.5f);
  EXPECT_TRUE(dialog.IsVisible() && !IsShown(dialog, "CloseButton"));
  Touch(dialog, "CancelButton");
  Pass(0.5f);
  EXPECT_TRUE(!dialog.IsVisible() && mSaid == "quit");
}

TEST_F(Dialogs, WhatOthersAskIsAnsweredHoweverItIsClosed) {
  const auto& asked = GetUI<MustReadDialogUI>();
  static bool isDue;
  // The close button, the back key and the end of the 4 seconds all count as "No". In the last row
  // the question lapses, since isDue turns false, and then neither callback is called.
  const struct {
    std::function<void()> close;
    std::string said;
  } ways[]{{[&] { Touch(asked, "OKButton"); }, "joins "},
           {[&] { Touch(asked, "CancelButton"); }, "stays "},
           {[&] { Touch(asked, "CloseButton"); }, "stays "},
           {[] { GameManager::UIManager().BackUIFrame(); }, "stays "},
           {[&] { Pass(4); }, "stays "},
           {[] { isDue = false; }, ""}};
  for (const auto& way : ways) {
    isDue = true;
    mSaid.clear();
    // This question lies below the whole time and must still take its own answer afterwards.
    ShowDialog(DialogData("Buy it?", "Yes", Say("bought"), "No"));
    Pass(0.2f);
    ShowUntilAnswered(DialogData("Join in?", "Yes", Say("joins "), "No", Say("stays "), "", 4, true, 4),
                      [] { return isDue; });
    Pass(1.5f);
    EXPECT_EQ(TextOf(asked, "Description"), "Join in?");
    way.close();
    Pass(0.5f);
    EXPECT_FALSE(asked.IsVisible());
    Touch(dialog, "OKButton");
    Pass(0.5f);
    EXPECT_EQ(mSaid, way.said + "bought");
  }
}

TEST_F(Dialogs, ALateTouchDoesntAnswerTheQuestionBelow) {
  const auto& asked = GetUI<MustReadDialogUI>();
  ShowDialog(DialogData("Disband it?", "Yes", Say("disbanded"), "No"));
  Pass(0.2f);
  ShowUntilAnswered(DialogData("Join in?", "Yes", Say("joins "), "No"), [] { return true; });
  Pass(1.5f);
  // The spot of the lower dialog's yes button is taken while the other dialog covers it, so the
  // later touches land just there.
  const glm::vec2 yes = PlaceOnScreen(*GetUIGameObject(*dialog.GetGameObject(), "OKButton"));
  Touch(asked, "OKButton");
  const auto touch = [&] {
    PointerDown(0, yes);
    PointerUp(0, yes);
  };
  // Five hasty touches within half a second are ignored. After a pause of 1.1 seconds the same
  // touch answers.
  for (int i = 0; i < 4; ++i) {
    Pass(0.1f);
    touch();
  }
  Pass(0.05f);
  touch();
  Pass(1.1f);   // he reads it
  EXPECT_EQ(mSaid, "joins ");
  EXPECT_TRUE(dialog.IsVisible());
  touch();
  Pass(0.5f);
  EXPECT_EQ(mSaid, "joins disbanded");
}

TEST_F(Dialogs, ALateBackKeyDoesntCloseTheQuestionBelow) {
  ShowDialog(DialogData("Buy it?", "Yes", Say("bought"), "No", Say("not bought")));
  Pass(0.2f);
  ShowUntilAnswered(DialogData("Join in?", "Yes", Say("joins "), "No", Say("stays ")), [] { return true; });
  Pass(1.5f);
  const auto back = [] { GameManager::UIManager().BackUIFrame(); };
  back();
  // The back key is guarded like a touch: presses 0.1 seconds apart do nothing, and after half a
  // second of quiet one closes the question.
  for (int i = 0; i < 4; ++i) {
    Pass(0.1f);
    back();
  }
  EXPECT_EQ(mSaid, "stays ");
  EXPECT_TRUE(dialog.IsVisible());
  Pass(0.5f);
  back();
  Pass(0.5f);
  EXPECT_FALSE(dialog.IsVisible());
}

TEST_F(Dialogs, WhatOthersAskComesBackAfterAChangeOfScene) {
  ShowUntilAnswered(DialogData("Join in?", "Yes", {}, "No", Say("stays")), [] { return true; });
  Pass(0.5f);
  EnterStage(StageType_SLG);
  // Clearing takes the question away, but its condition still holds, so it is put up again within
  // half a second and can be answered as before.
  GameManager::UIManager().ClearAllUI();
  EXPECT_FALSE(IsOpenByName("MustReadDialogUI"));
  Pass(0.5f);
  ASSERT_TRUE(IsOpenByName("MustReadDialogUI"));
  GameManager::UIManager().BackUIFrame();
  Pass(0.5f);
  EXPECT_TRUE(mSaid == "stays" && !IsOpenByName("MustReadDialogUI"));
}

TEST_F(Dialogs, WithoutACancelCaptionThereIsOneButton) {
  DialogData kick("You were sent away", "OK", Say("out"));
  kick.ResponseAtOnce = true;
  ShowDialog(kick);
  Frame();
  EXPECT_FALSE(IsShown(dialog, "CancelButton"));
  // A single button stands in the middle, at x = 0.
  EXPECT_EQ(GetUIGameObject(*dialog.GetGameObject(), "OKButton")->position, glm::vec3(0, -120, 0));
  Touch(dialog, "OKButton");
  // ResponseAtOnce skips the usual wait of a few frames, so the word is there right after the
  // touch.
  EXPECT_EQ(mSaid, "out");
}

TEST_F(Dialogs, TheCountdownCancelsOnceUnlessTheStageHasChanged) {
  for (const bool leaves : {false, true}) {
    mSaid.clear();
    ShowDialog(DialogData("Join?", "Yes", Say("yes"), "No", Say("no"), "", 4, true, 3));
    Pass(0.1f);
    // With about 2.9 seconds left the caption says 3, and with about 2.1 it says 2, so the number
    // isn't rounded up.
    EXPECT_EQ(TextOf(dialog, "CancelLabel"), "No(3)");
    Pass(0.8f);
    EXPECT_EQ(TextOf(dialog, "CancelLabel"), "No(2)");
    while (dialog.IsVisible()) Frame();
    EXPECT_EQ(mSaid, "");
    // The stage changes after the dialog has closed but before its answer is given, and the answer
    // is then dropped.
    if (leaves) EnterStage(StageType_SLG);
    Pass(2);
    EXPECT_EQ(mSaid, leaves ? "" : "no");
  }
}

TEST_F(Dialogs, OverALoadingScreenAnswersCountToo) {
  GameManager::UIManager().ShowLoadingUI(std::make_unique<Screen>());
  const auto& over = GetUI<LoadingDialog>();
  const DialogData data("Try again?", "Yes", Say("yes "), "No", Say("no "), "", 4, true, 1);
  // While a loading screen is up, the same call opens LoadingDialog in place of the usual dialog.
  // Its answers are tried by a touch and by the countdown of 1 second.
  ShowDialog(data);
  Frame();
  EXPECT_FALSE(dialog.IsVisible());
  Touch(over, "OKButton");
  Pass(0.5f);
  ShowDialog(data);
  Pass(2);
  EXPECT_EQ(mSaid, "yes no ");
}

TEST_F(Dialogs, AnAnswerCanBeWritten) {
  // The test keeps its own reference to the question, because the dialog writes the typed text
  // into mInputString of that same object.
  const auto question = New<InputDialogData>("Her name?", "Yes", Say("named"), "No", Say("no"), "", 4, true, 2);
  auto& naming = Open<InputDialogUILogic>(Ref<DialogData>(question));
  Frame();
  const auto field = GetUIComponet<InputField>(*naming.GetGameObject(), "Input");
  EXPECT_EQ(field->defaultText, "Her name?");
  field->Set("Dawn of the Northern Sea");
  Frame();
  EXPECT_EQ(question->mInputString, "Dawn of the Northe") << "18 letters";
  Pass(3);
  EXPECT_TRUE(!naming.IsVisible() && mSaid == "no") << "it cancels itself";
}

TEST_F(Dialogs, ATickedBoxActsAfterTheAnswer) {
  DialogData data("Go?", "Yes", Say("go "));
  data.SetToggleCallback(Say("never ask again"));
  // The first round leaves the box alone, as mSaid is still empty, and the second ticks it. The
  // box must start unticked each time, and its callback comes after the answer.
  for (const char* expected : {"go ", "go go never ask again"}) {
    ShowDialog(data);
    Frame();
    EXPECT_FALSE(IsShown(dialog, "ToggleSprite"));
    if (!mSaid.empty()) Touch(dialog, "ToggleButton");
    Touch(dialog, "OKButton");
    Pass(0.5f);
    EXPECT_EQ(mSaid, expected);
  }
}

TEST_F(Dialogs, NewsLeaveAQuestionAsItStands) {
  // Has the open pages draw themselves again, as news from the server may at any moment. A ticked
  // box, a typed name and a running countdown must all outlast it.
  const auto bringNews = [] { GameManager::UIManager().Reflesh(); };
  DialogData data("Go?", "Yes", Say("go "));
  data.SetToggleCallback(Say("never ask again "));
  ShowDialog(data);
  Frame();
  Touch(dialog, "ToggleButton");
  bringNews();
  Touch(dialog, "OKButton");
  Pass(0.5f);
  const auto name = New<InputDialogData>("Her name?", "Yes", Callback(), "No");
  auto& naming = Open<InputDialogUILogic>(Ref<DialogData>(name));
  Frame();
  GetUIComponet<InputField>(*naming.GetGameObject(), "Input")->Set("Dawn");
  bringNews();
  Frame();
  EXPECT_EQ(name->mInputString, "Dawn");
  naming.Close();
  Pass(0.5f);
  ShowCountDownDialog(DialogData("Part?", "Yes", Say("parted"), "No"));
  // Three times 7 make 21 seconds, just past the 20 after which the button works. Had a redraw
  // started the count again, the touch would come too early.
  for (int i = 0; i < 3; ++i) {
    Pass(7);
    bringNews();
  }
  Pass(0.1f);
  Touch(GetUI<EnsureDialogUI>(), "OKButton");
  EXPECT_EQ(mSaid, "go never ask again parted") << "after 20 seconds";
}

TEST_F(Dialogs, ToastsSlideOneAfterTheOther) {
  const auto& toasts = GetUI<ToastUILogic>();
  const auto lines = [&] {
    std::string shown;
    for (const char* line : {"Toast1", "Toast2", "Toast3"})
      if (IsShown(toasts, line)) shown += TextOf(toasts, Format("{0}/Description", line)) + " ";
    return shown;
  };
  // Five toasts share three lines and start about 0.4 seconds apart, so the fourth takes the first
  // line again. The blank text comes out as "Unknown".
  for (const char* text : {"a", "b", "c", "d", " "}) ShowToast(text);
  Frame();
  EXPECT_EQ(lines(), "a ");
  Pass(0.85f);
  EXPECT_EQ(lines(), "a b c ");
  Pass(0.4f);
  EXPECT_EQ(lines(), "d b c ");
  Pass(0.4f);
  EXPECT_EQ(lines(), "d Unknown c ");
  Pass(2);
  EXPECT_EQ(lines(), "");
  EnterStage(StageType_Login);
  // During these two stages, entered from the login, ShowToast drops its text, while ForceToast
  // still gets through.
  for (const StageType loading : {StageType_Naval, StageType_SLG}) {
    EnterStage(loading);
    ShowToast("too early");
  }
  ForceToast(ToastData{.mDesc = "important"});
  EXPECT_EQ(Toasts().back(), "important");
  EXPECT_EQ(std::count(Toasts().begin(), Toasts().end(), "too early"), 0);
}

TEST_F(Dialogs, ServersCodesAreRefusalsOrGoodNews) {
  using namespace PROTO_ERROR;
  const auto& toasts = GetUI<ToastUILogic>();
  for (const auto& [code, face] : {std::pair(eError_Fleet_Create_Success, "toast/medal"),
                                   {eError_Fleet_ChangeName_Succ, "toast/medal"},
                                   {eError_Warship_RankMax, "toast/cross"}}) {
    ShowErrorMsg(code);
    Pass(0.1f);
    EXPECT_EQ(GetUIComponet<Sprite>(*toasts.GetGameObject(), "Toast1/Background")->spriteName, face);
    // Waits until the toast has gone, so that the next one begins in the first line again.
    Pass(5);
  }
}

TEST_F(Dialogs, ASentenceCanBeReadAndNoToastOvertakesIt) {
  const auto& toasts = GetUI<ToastUILogic>();
  const auto height = [&](const char* line) { return GetUIGameObject(*toasts.GetGameObject(), line)->position.y; };
  // The long toast stays for kToastToRead and the short one starts after it. As long as both are
  // seen, the later must keep more than 35 below the earlier.
  ForceToast({.mDesc = "Done: first battle (Gold +2000)", .mTime = kToastToRead});
  ShowToast("Gold +2000");
  for (float seconds = 0; seconds < kToastToRead - 0.3f; seconds += 0.1f) {
    Pass(0.1f);
    ASSERT_TRUE(IsShown(toasts, "Toast1")) << seconds;
    if (IsShown(toasts, "Toast2")) EXPECT_GT(height("Toast1") - height("Toast2"), 35) << seconds;
  }
  Pass(kToastToRead);
  EXPECT_FALSE(toasts.IsBusy());
}

TEST_F(Dialogs, ToastsKeepAwayFromAQuestion) {
  const auto& toasts = GetUI<ToastUILogic>();
  const auto height = [&] { return PlaceOnScreen(*GetUIGameObject(*toasts.GetGameObject(), "Toast1")).y; };
  ShowToast("news");
  Pass(0.1f);
  EXPECT_LT(height(), 60);
  ShowDialog(DialogData("Leave?", "OK", {}, "Cancel"));
  Pass(0.2f);
  const Weak<SceneObject> sheet = GetUI<DialogUILogic>().GetGameObject();
  // The sheet's upper edge is its middle plus half its height, scaled to the screen. The toast has
  // to clear that edge with 20 to spare.
  EXPECT_GT(height() - 20, PlaceOnScreen(*sheet).y + sheet->Get<Widget>()->height * ScreenScale(*sheet) / 2);
}

TEST_F(Dialogs, ToastsBeginWhereTheyCoverNoText) {
  const auto& toasts = GetUI<ToastUILogic>();
  const auto height = [&] { return GetUIGameObject(*toasts.GetGameObject(), "Toast1")->WorldPosition().y; };
  ShowToast("news");
  Pass(0.1f);
  const float usual = height();
  // The first toast must be gone before the text appears, because this is about where a new toast
  // begins.
  Pass(5);
  SceneObject& page = toasts.GetGameObject()->Parent()->NewChild("Page");
  page.Add<Label>().text = "much to be read\nin the middle\nof the screen";
  ShowToast("news");
  Pass(0.1f);
  EXPECT_NE(height(), usual);
}

TEST_F(Dialogs, AToastUnderWayLeavesTheAdjutantsWordsFree) {
  const auto& toasts = GetUI<ToastUILogic>();
  const auto height = [&] { return PlaceOnScreen(*GetUIGameObject(*toasts.GetGameObject(), "Toast1")).y; };
  SceneObject& page = toasts.GetGameObject()->Parent()->NewChild("Page");
  page.Add<Label>().text = "much to be read\nin the middle\nand above\nof the screen";
  page.position.y = 130;
  // The text is made four times as large so that the toast has to start below it. The check that
  // follows makes sure of that, for otherwise opening the conversation would move nothing.
  page.scale = glm::vec3(4);
  ShowToast("news");
  Pass(0.1f);
  ASSERT_LT(height(), -200) << "below the text";
  const auto& girl = Open<GuideConversationUILogic>();
  Pass(0.1f);
  const Bounds words = BoundsOnScreen(*GetUIGameObject(*girl.GetGameObject(), "Speech"));
  EXPECT_TRUE(toasts.IsBusy());
  EXPECT_GT(height() - 20, words.top);
}

TEST_F(Dialogs, WhatOnePressCostsInSeveralStepsIsToldAsOneSum) {
  const auto& toasts = GetUI<ToastUILogic>();
  const auto pay = [](int gold) {
    // The toast carries the amount and a way to write it, not a finished text, so a sum can be
    // written anew when more is added.
    ShowToast(AmountToast(-gold, [](int amount) { return Format("{0} gold", amount); }));
  };
  pay(1300);
  Frame();   // it slides already as the next answers come
  ShowToast("stronger");
  pay(2400);
  pay(100);
  Pass(0.5f);
  // 1300, 2400 and 100 make 3800, added to the toast that is already on its way, although
  // "stronger" came in between.
  EXPECT_EQ(TextOf(toasts, "Toast1/Description"), "-3800 gold");
  EXPECT_TRUE(toasts.mToastDatas.empty());
  // Half a second later the sum is closed, and 50 gets a toast of its own in the third line.
  pay(50);
  Pass(0.5f);
  EXPECT_EQ(TextOf(toasts, "Toast1/Description") + TextOf(toasts, "Toast3/Description"), "-3800 gold-50 gold");
}

TEST_F(Dialogs, ManyToastsHurry) {
  const auto& toasts = GetUI<ToastUILogic>();
  List<double> starts;
  std::size_t waiting = 12;
  for (int i = 0; i < 12; ++i) ShowToast("x");
  ShowToast("x");
  waiting = 13;
  while (!toasts.mToastDatas.empty()) {
    // Steps of 0.01 seconds measure the starts finely enough for the tolerance of 0.03.
    Pass(0.01f, 0.01f);
    if (toasts.mToastDatas.size() < waiting) {
      starts.push_back(gClock.seconds);
      waiting = toasts.mToastDatas.size();
    }
  }
  // With many waiting, one starts about every 0.1 seconds. Once the queue is empty, the next has
  // to wait between 0.33 and 0.38 again.
  for (std::size_t i = 1; i < starts.size(); ++i) EXPECT_NEAR(starts[i] - starts[i - 1], 0.1, 0.03) << i;
  ShowToast("the next one takes its time");
  Pass(0.33f, 0.01f);
  EXPECT_EQ(toasts.mToastDatas.size(), 1u);
  Pass(0.05f, 0.01f);
  EXPECT_TRUE(toasts.mToastDatas.empty());
}

TEST_F(Dialogs, TheWaitingScreenGoesWithTheAnswerOrByItself) {
  const auto& waiting = GetUI<WaitingUILogic>();
  ShowWaitingUI();
  ShowWaitingUI();
  EXPECT_TRUE(IsWaitingUIVisible());
  // Shows aren't counted: one hide ends two of them.
  HideWaitingUI();
  EXPECT_FALSE(waiting.IsVisible());
  ShowWaitingUI();
  IsCanHideWaitingUI(false);
  // This hide is ignored while hiding is forbidden, and allowing it again doesn't make up for it.
  // The screen then goes by itself after about 5 seconds.
  HideWaitingUI();
  IsCanHideWaitingUI(true);
  Pass(4.9f);
  EXPECT_TRUE(waiting.IsVisible());
  Pass(0.3f);
  EXPECT_FALSE(waiting.IsVisible());
  EnterStage(StageType_Arena);
  // In the arena the waiting screen doesn't come up at all.
  ShowWaitingUI();
  EXPECT_FALSE(waiting.IsVisible());
}

TEST_F(Dialogs, AfterATouchALineThatHangsShowsUntilTheServerSpeaks) {
  ++gTouches;
  // This message is never answered, so it must not start the wait. The next one is, and after 9
  // seconds without a word the screen is up.
  NoteAsked(PROTO_EMAIL::CM_MARKREAD);   // has no answer
  Pass(3);
  EXPECT_FALSE(IsWaitingUIVisible());
  NoteAsked(PROTO_COLOR_EGG::CSM_EGG_OPEN);
  Pass(1);
  EXPECT_FALSE(IsWaitingUIVisible());
  Pass(8);
  EXPECT_TRUE(IsWaitingUIVisible());
  NoteHeard();
  EXPECT_FALSE(IsWaitingUIVisible());
}

TEST_F(Dialogs, ALostConnectionIsCountedAndItsReturnTold) {
  SetLocalText("ID_NetWorkOutageTips", "Lost ");
  SetLocalText("ID_NetWorkLessTimeTips", "try {0}");
  SetLocalText("ID_NetWorkConnecttedTips", "Back");
  const auto& outage = GetUI<NetWorkOutageUILogic>();
  // Nothing was lost before, so there is no return to tell.
  ShowNetWorkOutageUI(Reconnected);
  EXPECT_FALSE(outage.IsVisible());
  gConnectTime = 3;
  ShowNetWorkOutageUI(Reconnecting);
  EXPECT_EQ(TextOf(outage, "Tips"), "Lost try [FF0000]3[-].");
  Pass(0.2f);
  // The text is written again as time passes, with one more dot at the end.
  EXPECT_EQ(TextOf(outage, "Tips"), "Lost try [FF0000]3[-]..");
  ShowNetWorkOutageUI(Reconnected);
  EXPECT_EQ(TextOf(outage, "Tips"), "Back");
  Pass(4.2f);
  EXPECT_FALSE(outage.IsVisible());
  EXPECT_EQ(gConnectTime, 0);
}

TEST_F(Dialogs, TheWaitingWheelStandsBesideWhatIsThereAlready) {
  const auto place = [this] {
    Pass(0.3f);
    return glm::vec2(GetUIGameObject(*GetUI<WaitingUILogic>().GetGameObject(), "Wheel")->position);
  };
  ShowWaitingUI();
  // With nothing else open the wheel stands in the middle; the dialog then makes it move aside.
  EXPECT_EQ(place(), glm::vec2(0));
  ShowDialog(DialogData("Sell it?", "Yes", Say("yes"), "No", Say("no")));
  EXPECT_NE(place(), glm::vec2(0));
}
