// Reads her lines from the rules, and finds room for hints.
#include "guide/lesson/GuideUILogic.h"

#include "battle/hud/room.h"
#include "core/device/path_manager.h"
#include "core/sound/ui_sound_player.h"
#include "engine/lang/parse.h"
#include "engine/widgets/interface.h"
#include "guide/GuideHand.h"
#include "tables/StdGuid.h"

const TemplateOf<GuideUILogic> kTemplate{"GuideFrame"};

void GuideUILogic::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  HideBase();
  HideTiniTips();
  mSpeech->onNext = [this] { mHasRead = true; };
}

void GuideUILogic::Say(int words, bool asks, const std::string& instead) {
  const auto row = GetMetaData<StdGuid>(words);
  const std::string story = row ? ToText(row->story1) : "";
  Tell(instead.empty() ? story : story.substr(0, story.rfind('|') + 1) + instead);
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

// Above the control, or below one that stands high; always within the screen, beyond the hand and above what is spared.
void GuideUILogic::ShowTiniTips(const std::string& text, const SceneObject& beside, const Weak<SceneObject>& spared) {
  constexpr float kGap = 18, kEdge = 14, kHand = 60, kAir = 8;
  mTip.SetActive(true);
  mTipText->text = text;
  const Bounds control = BoundsOnScreen(beside);
  const glm::vec2 half = BoundsOf(*mTip, *mTip).Size() * ScreenScale(*mTip) / 2.f;
  const auto [width, height] = InterfaceSize();
  const bool isHandAbove = GuideHand::IsAbove(control);
  const float above = control.top + kGap + half.y + (isHandAbove ? kHand : 0);
  const float below = control.bottom - kGap - half.y - (isHandAbove ? 0 : kHand);
  const float y = above + half.y < height / 2 ? above : below, room = width / 2 - kEdge - half.x;
  const glm::vec2 place(std::clamp(control.Centre().x, -room, room), y);
  List<Bounds> taken;
  if (spared && spared->IsActiveInHierarchy()) {
    taken.push_back(BoundsOnScreen(*spared));
    taken[0].top += kAir;
  }
  const float rise = RoomAbove({place.x - half.x, place.y - half.y, place.x + half.x, place.y + half.y, false}, taken);
  mTip->position = glm::vec3(PointIn(*mTip->Parent(), place + glm::vec2(0, rise)), 0);
}
