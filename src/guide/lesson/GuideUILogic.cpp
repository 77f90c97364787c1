// Reads her lines from the rules, and finds room for hints.
#include "guide/lesson/GuideUILogic.h"

#include "core/device/path_manager.h"
#include "core/sound/ui_sound_player.h"
#include "engine/lang/parse.h"
#include "engine/widgets/interface.h"
#include "guide/GuideFinger.h"
#include "tables/StdGuid.h"

const TemplateOf<GuideUILogic> kTemplate{"GuideFrame"};

void GuideUILogic::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  HideBase(), HideTiniTips();
  mSpeech->onNext = [this] { mHasRead = true; };
}

void GuideUILogic::Say(int words, bool asks) {
  const auto row = GetMetaData<StdGuid>(words);
  Tell(row ? ToText(row->story1) : "");
  mSpeech->LeadOn(!asks);
}
void GuideUILogic::Tell(const std::string& story) {
  constexpr float kRest = 1;   // second
  mHasRead = false;
  const List<std::string> parts = Split(story, "|");
  const bool isWhole = parts.size() == 4;
  mSpeech->Say(isWhole ? Speech{parts[0], parts[1], parts[3]} : Speech{}, kRest);
  if (isWhole) UISoundPlayer::PlayUISound(parts[2]);
}

// Above the control, or below one that stands high; always within the screen, and beyond the hand.
void GuideUILogic::ShowTiniTips(const std::string& text, const SceneObject& beside) {
  constexpr float kGap = 18, kEdge = 14, kHand = 60;
  mTip.SetActive(true);
  mTipText->text = text;
  const Bounds control = GuideFinger::BoundsOnScreen(beside);
  const glm::vec2 half = BoundsOf(*mTip, *mTip).Size() * ScreenScale(*mTip) / 2.f;
  const auto [width, height] = InterfaceSize();
  const bool isHandAbove = GuideFinger::IsHandAbove(control);
  const float above = control.top + kGap + half.y + (isHandAbove ? kHand : 0);
  const float below = control.bottom - kGap - half.y - (isHandAbove ? 0 : kHand);
  const float y = above + half.y < height / 2 ? above : below, room = width / 2 - kEdge - half.x;
  mTip->position = glm::vec3(PointIn(*mTip->Parent(), {std::clamp(control.Centre().x, -room, room), y}), 0);
}
