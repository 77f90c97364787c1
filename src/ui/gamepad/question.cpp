// Notes whether he has asked for it.
#include "ui/gamepad/question.h"

#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/touch_count.h"

const ComponentWord kWord{"Question", AddPlain<Question>};

void Question::OnEnable() {
  ++gQuestions;
  isAsked = gClickedAt >= 0 && gClock.seconds - gClickedAt < kRest && !gIsUnread;
  NoteNews(Object());
}
