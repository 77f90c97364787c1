// Questions and notices that the player answers. Texts are shown as they are: look them up first.
//   ShowDialog(DialogData(Localise("ID_Guild_Quit"), Localise("ID_OK"), {this, &Guild::Quit}, Localise("ID_Cancel")));
#pragma once
#include "core/callback.h"

struct DialogData {
  DialogData(std::string Desc, std::string OKDesc, Callback OKCallback = {}, std::string CancelDesc = "",
             Callback CancelCallback = {}, std::string Title = "", int P = 4, bool Back = true, int Timer = 0,
             bool isInverse = false);
  virtual ~DialogData();
  DialogData(const DialogData&);
  void SetToggleCallback(Callback toggleCallback);   // adds a check box: runs on OK when it is ticked

  std::string mTitle, mDesc, mOKDesc, mCancelDesc;   // no title: "Notice"; no cancel caption: one button
  int mTimer = 0;                                    // seconds until it cancels itself; 0: never
  Callback mToggleCallback, mOKCallback, mCancelCallback;
  std::string mToggleDesc;
  std::function<std::string()> mRelfashCallback;   // gives the text each time the dialog lays itself out
  bool mCanBackOneByOne = true;                    // false: only OK and cancel close it
  bool ResponseAtOnce = false;                     // true: OK acts inside the click, not after the dialog has gone
  bool mIsBtnInverse = false;                      // cancel on the right
  bool mIsCancelGolden = false;                    // who presses on without reading cancels
  int mPivot = 4;                                  // of the text, 0 to 8: top left to bottom right
  std::function<bool()> mIsDue;                    // once it says no, the question goes without an answer
};

// Over a loading screen too. While one question is open, others that are asked so are lost.
void ShowDialog(Ref<DialogData> data, std::function<bool()> isDue = {});
void AskBeforeLeaving(const std::string& question, Callback leave);   // the battle
void AskBeforeLosing(const std::string& question, Callback ok);       // who presses on without reading keeps it
void ShowNewDialog(Ref<DialogData> data);                             // in the lobby and on the world map only
void ShowCountDownDialog(Ref<DialogData> data);                       // for what can't be undone: OK answers after 20 s
void ShowQuitConfirmDialog(Ref<DialogData> data, bool forceShow = false);   // lies over everything, outside the stack

// What he must know about his money or his account. It waits until no battle is on, lies over all else, and comes up
// again when a change of scene has swept it away. Once it isn't due any more, he needn't read it.
struct MustRead {
  std::string text;
  Callback read = {};   // he has touched its button
  std::function<bool()> isDue = {};
};
void ShowUntilRead(const MustRead& news);

// What others ask him ("Join in?"), also in a battle. It waits for its turn, lies over his own questions, and comes up
// again when a change of scene has swept it away. However he closes it, he has cancelled.
void ShowUntilAnswered(const DialogData& question, std::function<bool()> isDue);

// A question about money: also shows what the player has of one currency.
struct CostDialogData : DialogData {
  CostDialogData(std::string desc, std::string desc2, int moneyType, int moneyNum, std::string oKDesc,
                 Callback OKCallback = {}, std::string CancelDesc = "", Callback CancelCallback = {},
                 std::string Title = "", int P = 4, bool Back = true, int Timer = 0, bool isInverse = false);
  ~CostDialogData() override;
  std::string mDesc2;
  int mMoneyType, mMoneyNum;
};
void ShowCostDialog(Ref<CostDialogData> data);

// Type 0: OK or close; others: a notice that a touch beside it takes away.
void ShoConfirmDialog(const std::string& tip, Callback callBack, int type);
void ShowMessageBox(const std::string& msg);   // one line; the next touch takes it away

// Asks, with a box "not again today": once that was ticked for this `sign`, the answer is yes until tomorrow.
void AskUnlessNotToday(const std::string& sign, const std::string& question, Callback ok);
