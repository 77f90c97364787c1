// What somebody says in the middle of a battle: a face, a name, a line that is typed out. Voice, time and the battle's
// rest belong to the words that are shown, and end with them. Fragment `StoryPanel`.
#pragma once
#include "engine/scene/routine.h"
#include "engine/world/audio_source.h"
#include "ui/common/widgets/small_widgets.h"
#include "ui/framework/screen.h"

struct StdPveDialog;

Weak<AudioSource> PlayVoice(const StdPveDialog& row);   // none: these words are only written

class StoryPanel : public GUIGridCell {
 public:
  enum class Form { Speaker, Tip };
  void Init() override;
  Routine Show(Row<StdPveDialog> row,
               Form form = Form::Speaker);   // over once they were read, or others took their place
  void Hide();
  float StaysFor() const { return mStaysFor; }   // seconds; 0: until they are touched; below 0: also until others speak

 private:
  void Write(const StdPveDialog& row, Form form);
  void ShowFace(const StdPveDialog& row);
  void Enter(const StdPveDialog& row);
  bool IsRead(const StdPveDialog& row, double passed) const;
  void OnClickNext() { mIsTouched = true; }

  Node mSpeaker{this, "Speaker"}, mTip{this, "TiniTips"};
  Child<Texture> mHead{this, "Head"};
  Child<Label> mName{this, "Name"}, mTitle{this, "Title"}, mDescription{this, "Description"}, mTips{this, "Tips"};
  Click mNext{this, "NextButton", &StoryPanel::OnClickNext};
  Weak<AudioSource> mVoice;
  glm::vec3 mHome{0};
  float mStaysFor = 0;
  bool mIsTouched = false;
  int mShown = 0;   // words so far: earlier ones notice that they are over
};
