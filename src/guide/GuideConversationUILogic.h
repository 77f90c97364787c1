// The adjutant speaks between two presses of a tour; the screen below stays in view. `Open<…>(step)`
#pragma once
#include "guide/SpeechBox.h"

class GuideConversationUILogic : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;   // a Row<StdSteps>
  bool IsHidePreUI() const override { return false; }
  void OnClose() override { OnClickNext(); }   // the back key goes on, too
  void OnClickNext();
  bool IsOver() const { return mIsOver; }   // the player has read it
  // Before it is opened, which takes a frame. What she speaks of stays in view.
  void Expect(Weak<SceneObject> spokenOf = nullptr) {
    mIsOver = false;
    mSpokenOf = spokenOf;
  }

 private:
  struct Box : SpeechBox {
    Box() : SpeechBox({"lblTitle", "lblDescription", "texGuideGir", "btnNext", "lblNext"}) {}
  };
  Slot<Box> mSpeech{this, "Speech"};
  Child<Sprite> mShade{this, "Shade"};
  Weak<SceneObject> mSpokenOf;
  bool mIsOver = false;
};
