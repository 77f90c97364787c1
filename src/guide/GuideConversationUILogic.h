// The adjutant speaks between two presses of a tour; the screen below stays in view. `Open<…>(step)`
#pragma once
#include "guide/SpeechBox.h"

class GuideConversationUILogic : public Screen {
 public:
  void LoadResource() override;
  void ShowUI(const Any& Param) override;   // a Row<StdSteps>
  bool IsHidePreUI() const override { return false; }
  void OnClose() override { OnClickNext(); }   // the back key goes on, too
  void OnClickNext();
  bool IsOver() const { return mIsOver; }   // the player has read it
  void Expect() { mIsOver = false; }        // before it is opened, which takes a frame

 private:
  struct Box : SpeechBox {
    Box() : SpeechBox({"lblTitle", "lblDescription", "texGuideGir", "btnNext", "lblNext"}) {}
  };
  Slot<Box> mSpeech{this, "Speech"};
  bool mIsOver = false;
};
