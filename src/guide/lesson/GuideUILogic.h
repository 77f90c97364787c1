// Over the battle's screen while the lesson runs: what the adjutant says, and short hints beside a control.
#pragma once
#include "guide/SpeechBox.h"

class GuideUILogic : public Screen {
 public:
  void LoadResource() override;
  bool IsHidePreUI() const override { return false; }
  bool IsBaseUI() const override { return true; }
  void OnClose() override {}   // the back key ends no lesson

  // Of StdGuid; she asks for something that counts at once. `instead`: the words, if not empty.
  void Say(int words, bool asks = false, const std::string& instead = "");
  void Tell(const std::string& story);   // "name|mood|voice|words"; the button wakes after a second
  void HideBase() { mSpeech->SetRootActive(false); }
  bool HasRead() const { return mHasRead; }
  bool TakeRead() { return std::exchange(mHasRead, false); }   // true once
  Weak<SceneObject> NextButton() const { return mNextButton; }
  void ShowTiniTips(const std::string& text, const SceneObject& beside, const Weak<SceneObject>& spared = nullptr);
  void HideTiniTips() { mTip.SetActive(false); }

 protected:
  Slot<SpeechBox> mSpeech{this, "Speech"};

 private:
  Node mNextButton{this, "NextButton"}, mTip{this, "TiniTip"};
  Child<Label> mTipText{this, "TiniTip/Tips"};
  glm::vec2 mTipWanted{0};
  bool mHasRead = false;
};
