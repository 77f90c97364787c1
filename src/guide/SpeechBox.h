// What the adjutant says: her face, who speaks, the words, and a button to go on. Fragment `GuideSpeech`; a class whose
// template has other names gives them.
#pragma once
#include <functional>

#include "engine/scene/routine.h"
#include "ui/framework/screen.h"

class Sprite;
class Texture;

struct Speech {
  std::string name, mood, words;
};

class SpeechBox : public GUIGridCell {
 public:
  struct Nodes {
    const char *name, *words, *face, *button, *caption;
  };
  SpeechBox();
  ~SpeechBox() override;
  void Init() override;
  void Say(const Speech& speech, float rest = 0);   // seconds until the button wakes
  void MakeRoomFor(Weak<SceneObject> spokenOf);     // it stays in view; none: the box lies at the bottom
  void LeadOn(bool leads);                          // the button is the next thing to press; else what she speaks of is
  std::function<void()> onNext;

 protected:
  explicit SpeechBox(const Nodes& nodes);

 private:
  void Wake();
  void OnClickNext();
  Routine WakeAfter(float seconds);
  Child<Label> mName, mWords, mCaption;
  Child<Texture> mFace;
  Node mNext;
  Child<Sprite> mArrow{this, "YRLA_ui_xinshouyindao_jiantou?"};
  int mSaid = 0;   // speeches so far: only the latest one wakes the button
};
