// Fills the box, and lets nobody press on before he could have read.
#include "guide/SpeechBox.h"

#include "core/text/colours.h"
#include "engine/lang/localise.h"
#include "engine/scene/routine.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "guide/GuideFinger.h"
#include "ui/common/widgets/GuideGirl.h"
#include "ui/framework/touch.h"

// Puts a speech on the screen and holds its button back until the rest is over. Say fills in the
// texts and the face, counts the speech, and wakes the button at once or through the routine
// WakeAfter. A press then calls whatever the owner has put into onNext.
SpeechBox::SpeechBox() : SpeechBox({"Title", "Description", "GuideGirlTexture", "NextButton", "NextButton/Label"}) {}
SpeechBox::SpeechBox(const Nodes& nodes)
    : mName(this, nodes.name),
      mWords(this, nodes.words),
      mCaption(this, nodes.caption),
      mFace(this, nodes.face),
      mNext(this, nodes.button) {}
SpeechBox::~SpeechBox() = default;

void SpeechBox::Init() { AddClickCallback(mNext, {this, &SpeechBox::OnClickNext}); }

void SpeechBox::Say(const Speech& speech, float rest) {
  constexpr float kLetter = 0.05f, kLongest = 3;   // seconds
  SetRootActive(true);
  mName->text = speech.name;
  mWords->text = speech.words;
  // The face gets 0.05 seconds for each byte of the words: 20 bytes make one second, and from 60
  // on it stays at 3.
  GuideGirl::On(*mFace).Show(speech.mood, std::min(kLetter * float(speech.words.size()), kLongest));
  ++mSaid;
  mNext.SetActive(false);
  if (rest > 0)
    WakeAfter(rest);
  else
    Wake();
}

void SpeechBox::MakeRoomFor(Weak<SceneObject> spokenOf) {
  constexpr float kLow = 90;   // above the middle
  const bool isLow = spokenOf && BoundsOnScreen(*spokenOf).top < kLow;
  // Only the sign changes, so the box keeps its distance from the middle however often this is
  // called. A target whose top is below 90 sends it to the upper half.
  float& height = GetGameObject()->position.y;
  height = isLow ? std::abs(height) : -std::abs(height);
}

void SpeechBox::LeadOn(bool leads) {
  mNext->Get<Button>()->normalSprite = leads ? "primary" : "secondary";
  mCaption->color = leads ? ColourOf(7, 17, 28) : ColourOf(243, 247, 251);
  mArrow.Set(&Sprite::color, mCaption->color);
}

Routine SpeechBox::WakeAfter(float seconds) {
  // A speech that comes during the wait raises mSaid. The older routine then finds another number
  // and leaves the button to the newer one.
  const int said = mSaid;
  co_await Seconds(seconds);
  if (said == mSaid) Wake();
}
void SpeechBox::Wake() {
  mNext.SetActive(true);
  mCaption->text = Localise("ID_Guide_Continue");
  mArrow.SetActive(true);
}
void SpeechBox::OnClickNext() {
  if (const auto next = onNext) next();   // it may change onNext
}
