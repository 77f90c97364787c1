// Reads her lines from the rules, and finds room for hints.
#include "guide/lesson/GuideUILogic.h"

#include "battle/hud/room.h"
#include "core/device/path_manager.h"
#include "core/sound/ui_sound_player.h"
#include "engine/lang/parse.h"
#include "engine/widgets/interface.h"
#include "guide/GuideHand.h"
#include "tables/StdGuid.h"
#include "ui/common/toasts/free_place.h"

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
// Where nothing is named it covers nothing, but stays where it is while the rest of the screen moves.
void GuideUILogic::ShowTiniTips(const std::string& text, const SceneObject& beside, const Weak<SceneObject>& spared) {
  constexpr float kGap = 18, kEdge = 14, kHand = 60, kAir = 8;
  const bool isNew = !mTip.IsActive() || mTipText->text != text;
  mTip.SetActive(true);
  mTipText->text = text;
  const Bounds control = BoundsOnScreen(beside);
  const glm::vec2 half = BoundsOf(*mTip, *mTip).Size() * ScreenScale(*mTip) / 2.f;
  const auto [width, height] = InterfaceSize();
  const bool isHandAbove = GuideHand::IsAbove(control);
  const float above = control.top + kGap + half.y + (isHandAbove ? kHand : 0);
  const float below = control.bottom - kGap - half.y - (isHandAbove ? 0 : kHand);
  const float y = above + half.y < height / 2 ? above : below, room = width / 2 - kEdge - half.x;
  glm::vec2 place(std::clamp(control.Centre().x, -room, room), y);
  if (spared && spared->IsActiveInHierarchy()) {
    List<Bounds> taken{BoundsOnScreen(*spared)};
    taken[0].top += kAir;
    place.y += RoomAbove({place.x - half.x, place.y - half.y, place.x + half.x, place.y + half.y, false}, taken);
  } else if (isNew || glm::distance(place, mTipWanted) > 1) {
    mTipWanted = place;
    place = FreePlaceNear(place, *mTip, half);
  } else {
    return;
  }
  mTip->position = glm::vec3(PointIn(*mTip->Parent(), place), 0);
}
