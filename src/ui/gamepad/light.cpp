// Finds what is meant.
#include "ui/gamepad/light.h"

#include <algorithm>
#include <cmath>

#include "core/doors/guide.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/rest.h"
#include "ui/gamepad/menu_keys.h"
#include "ui/gamepad/next_button.h"
#include "ui/gamepad/question.h"

constexpr int kHand = -3, kFinger = -7;   // it rests on what is lit, and presses it; the keyboard's mark is -2

bool KeyLight::IsLit() const { return gIsKeyLightOn && gKeyFocus && IsInReach(*gKeyFocus); }
bool KeyLight::IsLed() const { return !gIsKeyLightPale && IsLit(); }

void KeyLight::Light(SceneObject& there, bool isLed) {
  if (gKeyFocus && !mIsStart && !IsLit()) mLeft.push_back(gKeyFocus);
  gKeyFocus = &there;
  gIsKeyLightPale = !isLed;
  mIsStart = false;
  mPoint = ReachPoint(there).value_or(mPoint);
  PointerMoved(kHand, mPoint);   // it looks as under the mouse
}
void KeyLight::PutOut() {
  constexpr glm::vec2 kNowhere{1e5f, 1e5f};
  if (gKeyFocus && gKeyFocus == HoveredObject()) PointerMoved(kHand, kNowhere);
  gKeyFocus = nullptr;
}

// Moving it

void KeyLight::Lead(SceneObject& there) {
  Release();
  gIsKeyLightOn = true;
  ScrollTo(there);
  Light(there, true);
}

// False: nothing was lit. Now it is, and he sees first where he is.
bool KeyLight::HasBegun() {
  if (const Weak<InputField> field = InputField::Selected()) {   // he goes on from there
    gIsKeyLightOn = true;
    gKeyFocus = &field->Object();
    SelectObject(nullptr);
  }
  if (IsLit()) return true;
  const Weak<SceneObject> meant = Find().there, first = meant ? meant : FirstButton();
  if (first) Lead(*first);
  return !first;
}
void KeyLight::Move(glm::vec2 way) {
  if (!HasBegun() || (gKeyFocus && MoveSlider(*gKeyFocus, way.x))) return;
  const Weak<SceneObject> next = NextButton(gKeyFocus, way), there = next ? next : gKeyFocus;
  if (there) Lead(*there);
}
void KeyLight::MoveOn(bool isBackwards) {
  const Weak<SceneObject> next = HasBegun() ? NextInText(gKeyFocus, isBackwards) : nullptr;
  if (next) Lead(*next);
}

// What is lit by itself

static Weak<SceneObject> RefusalOf(const SceneObject& question) {   // "Cancel", or the cross
  Weak<SceneObject> cross;
  for (const Weak<Button>& button : question.GetBelow<Button>()) {
    SceneObject& object = button->Object();
    if (!IsInReach(object)) continue;
    if (object.name == "CancelButton") return &object;
    if (IsWayOut(object)) cross = &object;
  }
  return cross;
}
static Weak<SceneObject> AnswerTo(const Question& question) {   // whoever hasn't asked leaves all as it is
  const Weak<SceneObject> refusal = question.isAsked || question.isEitherOr ? nullptr : RefusalOf(question.Object());
  return refusal ? refusal : GoldenAnswer(question.Object());
}

Weak<SceneObject> KeyLight::TakeLeft(const SceneObject& page) {
  const List<PlacedPanel> panels = Arrange();
  const auto left = std::find_if(mLeft.rbegin(), mLeft.rend(), [&](const Weak<SceneObject>& one) {
    return one && one->IsBelow(page) && ReachPoint(*one, panels);
  });
  if (left == mLeft.rend()) return nullptr;
  const Weak<SceneObject> there = *left;
  mLeft.erase(left.base() - 1, mLeft.end());
  return there;
}
static bool HasAgreed(const SceneObject& answer, const Weak<SceneObject>& there) {   // to what he means by it
  const Weak<Question> question = answer.GetInParents<Question>();
  const bool isRefusal = answer.name == "CancelButton" || IsWayOut(answer);
  const bool isHis = question && (question->isAsked || (there && there == gAgreedTo));
  return isHis && gClicked.Get() == &answer && !isRefusal;
}
KeyLight::Meant KeyLight::Find() {
  const SceneObject& page = PageMeant();
  for (const Weak<Question>& question : page.GetBelow<Question>())   // all have the same buttons
    if (const auto answer = AnswerTo(*question)) return {answer, question->isAsked};
  const Weak<SceneObject> before = gKeyFocus, next = before ? ButtonAt(mPoint) : nullptr;
  const bool hasTurned = next && next->Parent() == before->Parent() && next->IsBelow(page);   // adverts do
  const Weak<SceneObject> there = hasTurned ? next : TakeLeft(page);
  if (there) gKeyFocus = nullptr;   // he doesn't go back to that one
  return {there, before && HasAgreed(*before, there) && !gIsKeyLightPale};
}

static bool IsSeaInView() { return IsBattleInView() || (IsLessonInView() && &PageMeant() == &Scene().Top()); }
void KeyLight::Search() {
  mSearchedAt = gClock.seconds;
  if (IsSeaInView() && (gHasHelm || !IsLit())) return PutOut();   // the keys are hers, or he has to choose
  if (InputField::Selected() || (IsLit() && !mIsStart)) return;
  const auto [meant, isLed] = IsLit() ? Meant() : Find();
  const Weak<SceneObject> there = meant ? meant : FirstButton();
  if (!there || there == gKeyFocus) return;
  Light(*there, isLed && meant);
  mIsStart = !meant;
  const Weak<SceneObject> hit = IsLessonInView() ? nullptr : ObjectAt(mPoint);
  if (hit) Rest(*hit);   // a second press by habit is meant for what was lit before
}

void KeyLight::Follow() {
  constexpr double kGap = 0.2;   // seconds, as it takes a while
  if (mPressed) return;
  if (!gIsKeyLightOn) {
    PutOut();
    mLeft.clear();
  } else if (std::abs(gClock.seconds - mSearchedAt) >= kGap)
    Search();
}

static std::optional<glm::vec2> Ground() {   // where a page has nothing to light
  const Weak<SceneObject> ground = ObjectAt({0, 0});
  return ground && IsWide(*ground) && !IsBattleInView() ? std::optional(glm::vec2(0)) : std::nullopt;
}
static void NoteChoice() {
  gIsUnchosen = gIsKeyLightPale;
  if (ForcedGuideStep()) gIsUnread = gIsUnchosen = false;   // it leaves no choice
}
void KeyLight::Press() {
  Release();
  gIsKeyLightOn = true;
  mIsStart = false;   // he means this one
  Search();
  const bool isLit = IsLit();
  const auto point = isLit ? ReachPoint(*gKeyFocus) : Ground();
  if (!point || (isLit && gKeyFocus->Get<Slider>())) return;
  if (!isLit) gIsKeyLightPale = true;   // what he comes back to
  PointerDown(kFinger, *point);
  NoteChoice();
  mPressed = point;
  const Weak<SceneObject> pressed = ObjectAt(*point);
  if (pressed && IsResting(*pressed)) Release();   // however long he holds it
}
void KeyLight::Release() {
  const auto point = std::exchange(mPressed, std::nullopt);
  if (!point) return;
  NoteChoice();   // another finger may have come down meanwhile
  PointerUp(kFinger, *point);
}
