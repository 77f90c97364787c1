// Notes whether he has asked for it.
#include "ui/gamepad/question.h"

#include "engine/assets/templates.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/touch_count.h"

const ComponentWord kWord{"Question", AddPlain<Question>};

void Question::OnEnable() {
  ++gQuestions;
  isAsked = IsAskedFor() && !gWasUnread && !gWasUnchosen;
  if (gClicked && gClicked->IsBelow(Object())) gClicked = nullptr;   // that was another question, in the same window
  gAgreedTo = nullptr;
  NoteNews(Object());
}
