// The lights and the title of a panel of rewards.
#include "ui/common/rewards/RewardPanel.h"

#include "core/sound/ui_sound_player.h"
#include "engine/widgets/tween.h"

static constexpr float kReach = 330;      // of the lights, to both sides
static constexpr int kRewardSound = 80;   // of StdUiSound

void RewardPanel::PlayLights() {
  // The hidden title is also the state: AreLightsRunning() asks just for this, so it must stay
  // hidden until EndLights().
  mTitle.SetActive(false);
  mLblCloseTips->SetAlpha(0);
  mLeft->position.x = mRight->position.x = 0;
  TweenPosition::Begin(*mLeft, 0.3f, {-kReach, mLeft->position.y, 0});
  // Both lights take equally long, so only the right one reports the end.
  TweenPosition::Begin(*mRight, 0.3f, {kReach, mRight->position.y, 0}).onFinished = {this, &RewardPanel::EndLights};
}

// Reached by the tween's end or by a touch halfway. The tweens are switched off and the lights set
// to -330 and 330, so that both ways end alike.
void RewardPanel::EndLights() {
  for (const auto& [light, side] : {std::pair(&mLeft, -1), std::pair(&mRight, 1)}) {
    (*light)->Get<TweenPosition>()->SetEnabled(false);
    (*light)->position.x = side * kReach;
  }
  mTitle.SetActive(true);
  mTitle->scale = glm::vec3(1.3f);
  TweenScale::Begin(*mTitle, 0.2f, glm::vec3(1));
  TweenAlpha::Begin(mLblCloseTips.Object(), 0.5f, 1);
  // The title is active by now, so a panel that asks AreLightsRunning() in here is told no.
  ShowRewards();
  UISoundPlayer::PlayUISound(kRewardSound);
}

void RewardPanel::OnClose() { AreLightsRunning() ? EndLights() : Close(); }
