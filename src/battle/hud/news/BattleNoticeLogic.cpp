// Shows one notice for three seconds; a new one takes its place at once.
#include "battle/hud/news/BattleNoticeLogic.h"

#include "battle/control/NetPlayerInfo.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/lookups/feature_switches.h"
#include "core/scenes/scene_objects.h"
#include "data/global/battle/arena_items.h"
#include "data/tables/switch_ids.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"

using namespace PROTO_CLIENT_ARENA_SPECIAL_EFFECT;

// Tells the player of his kills with words, stars, a sound and a burst of particles. A kill
// message reaches ShowNotice, which picks what to show by the kill count and sets CurTime to 0;
// OnUpdate then places and scales the notice and at last clears it. ShowNotice takes an empty
// label as the sign that there is nothing to show, so OnUpdate empties it when the time is over.
constexpr float ShowTime = 3;
constexpr int kKillNotice = 5001;   // a sound
static const List<CurvePoint> kPop{{0, 1}, {0.2f, 1.6f}, {0.4f, 1}};

void BattleNoticeLogic::LoadResource() {
  // Once bInitUI is set this must do nothing: ShowNotice calls it for every notice, and hiding
  // mOffset again would cut off one that still stands when the kill show takes over.
  if (bInitUI) return;
  Screen::LoadResource();
  mOffset.SetActive(false);
}

void BattleNoticeLogic::ShowStars(int count) {   // one stands in the middle
  for (int i = 0; i < 3; ++i) mStars[i]->SetAlpha(count == 1 ? i == 1 : i < count);
}

void BattleNoticeLogic::PlayKillEffect() {   // the one that the player wears, or the usual one
  const auto ship = PlayerShipController::GetMainPlayerController();
  std::string effect;
  if (ship)
    effect = GetPlayerArenaSpecialEffectName(ship->Player().NetInfo->Role->special_effect, EspecialEffect_Kill, 1);
  GameUtil::CreateParticle(mKillParticle, effect.empty() ? "Vorsk_fx_ui_jisha" : effect);
}

// Over the sight, or under one that is near the top: the player goes on aiming.
void BattleNoticeLogic::KeepClearOfSight() {
  constexpr float kOver = 130, kUnder = 160, kHighest = 200;
  constexpr float kLowest = -14;   // there announcements begin
  const auto sight = GetUIGameObject(*GetGameObject()->Parent(), "CamViewCollimation");
  if (!sight) return;
  const float middle = PlaceOnScreen(*sight).y;
  // A sight at 50 puts the notice at 180. At 100 it would be 230, too high, so it goes under,
  // where -60 is lifted to -14; a sight at 180 puts it at 20.
  mOffset->position.y = middle + kOver > kHighest ? std::max(middle - kUnder, kLowest) : middle + kOver;
}

void BattleNoticeLogic::ShowNotice(const BattleDeathNotice& notice) {
  LoadResource();
  const int kills = notice.InKillCount;
  if (kills == 1) {
    mWinDeathLabel->text = WithWeapon(Localise("ID_PlayerKill", Localise(notice.DName)), notice.weapon);
    PlayerShipController::PlayerAddLocEffectNotify(kKillNotice);
    PlayKillEffect();
  }
  if (kills >= 1 && kills <= 3) ShowStars(kills);
  if (kills == 2 || kills == 3 || kills == kFirstBlood) {
    // Leaves before CurTime is touched, so a notice already on screen runs out its own time.
    if (GameUtil::IsFunctionActive(FunctionSwitch::KillShow) && HasScores())
      return;   // the kill show tells of them there
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_NoticeMobaLocal,
                               BattleKillNoticeData{kills == kFirstBlood ? FIRST_KILL
                                                    : kills == 2         ? DOUBLE_KILL
                                                                         : TRIPLE_KILL,
                                                    Localise(notice.WName), "", 0, notice.Winner});
  }
  CurTime = 0;
  // Only a single kill writes words. Other counts give words that still stand another three
  // seconds, and with an empty label nothing is shown.
  mOffset.SetActive(!mWinDeathLabel->text.empty());
}

void BattleNoticeLogic::OnUpdate() {
  if (CurTime < 0) return;
  CurTime += gClock.delta;
  KeepClearOfSight();
  mWinDeathLabel.Object().scale = glm::vec3(ValueOf(kPop, CurTime));
  if (CurTime <= ShowTime) return;
  CurTime = -1;
  mWinDeathLabel->text = "";
  mOffset.SetActive(false);
}
