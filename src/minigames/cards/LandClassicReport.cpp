// A title, a jingle, and two buttons. The beans stand at the seats.
#include "minigames/cards/LandClassicReport.h"

#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "engine/widgets/tween.h"
#include "minigames/cards/LandClassicLogic.h"
#include "ui/framework/objects.h"

void LandClassicReport::OpenUI(bool isWin, bool isSpring) {
  constexpr float kSpringLasts = 2;   // seconds
  mSprTitleBG->spriteName = isWin ? "jiesuan_sldi0101" : "jiesuan_sbdi0101";
  mSprTitleFlag->spriteName = isWin ? "jiesuan_sl" : "jiesuan_zi";
  SetRootActive(true);
  // Starts at a fifth of its width and full height, so the title unfolds sideways within 0.2
  // seconds.
  mSprTitleBG.Object().scale = {0.2f, 1, 1};
  TweenScale::Begin(mSprTitleBG.Object(), 0.2f, glm::vec3(1));
  // Made at the first spring and used again afterwards. The handle is weak, so an effect that has
  // been destroyed in the meantime is made anew.
  if (isSpring && !mSpring)
    mSpring = GameUtil::CreateParticleGameObject(mEffectPre, "YRLA_fx_ui_PokerGameClassicFrame_chuntian");
  // Also entered without a spring if an earlier hand left the effect behind; Replay is then given
  // false.
  if (mSpring) {
    Replay(mSpring, isSpring);
    // The timer holds a weak copy, tested when it fires, because the effect may be gone after two
    // seconds.
    Owner<LandClassicLogic>().RegisteAndStartTimer(kSpringLasts, [spring = mSpring] {
      if (spring) spring->SetActive(false);
    });
  }
  UISoundPlayer::PlayUISound(isWin ? "Poker/sound/card_final" : "Poker/sound/card_loss");
}
void LandClassicReport::OnBtnBackClick() { Owner<LandClassicLogic>().Close(); }
void LandClassicReport::OnBtnBeginGameClick() { Owner<LandClassicLogic>().PlayAgain(); }
