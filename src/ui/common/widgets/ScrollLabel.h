// Lets a label whose text is too long run through its place, again and again. Templates name it beside the label.
#pragma once
#include "engine/widgets/label.h"

class ScrollLabel : public Component {
 public:
  void Start() override;
  void Update() override;

 private:
  void PutIntoWindow(SceneObject& object);
  void ShowCopy();
  void Rest(float offset);

  Weak<Label> mLabel, mCopy;   // the copy follows the text, so that the loop has no gap
  float mWidth = 0;            // that can be seen
  float mOffset = 0;           // how far the text has run from its place
  float mWaited = 0;           // seconds, before each run
};
