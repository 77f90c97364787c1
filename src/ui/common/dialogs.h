// Questions and notices that the player answers. Texts are shown as they are: look them up first.
//   ShowDialog(DialogData(Localise("ID_Guild_Quit"), Localise("ID_OK"), {this, &Guild::Quit}, Localise("ID_Cancel")));
#pragma once
#include "core/callback.h"

struct DialogData {
  DialogData(std::string Desc, std::string OKDesc, Callback OKCallback = {}, std::string CancelDesc = "",
             Callback CancelCallback = {}, std::string Title = "", int P = 4, bool Back = true, int Timer = 0,
             bool isInverse = false);
  ~DialogData();
  DialogData(const DialogData&);
  void SetToggleCallback(Callback ToggleCallback);      // adds a check box: runs on OK when it is ticked

  std::string mTitle, mDesc, mOKDesc, mCancelDesc;      // no title: "Notice"; no cancel caption: one button
  int mTimer = 0;                                       // seconds until it cancels itself; 0: never
  Callback mToggleCallback, mOKCallback, mCancelCallback;
  std::string mToggleDesc;
  std::function<std::string()> mRelfashCallback;        // gives the text each time the dialog lays itself out
  bool mCanBackOneByOne = true;                         // false: only OK and cancel close it
  bool ResponseAtOnce = false;                          // true: OK acts inside the click, not after the dialog has gone
  bool mIsBtnInverse = false;                           // cancel on the right
  int mPivot = 4;                                       // of the text, 0 to 8: top left to bottom right
};

void ShowDialog(Ref<DialogData> Data);                  // over a loading screen too
void ShowNewDialog(Ref<DialogData> Data);               // in the lobby and on the world map only
