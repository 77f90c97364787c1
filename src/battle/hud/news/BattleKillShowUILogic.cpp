// One card after the other.
#include "battle/hud/news/BattleKillShowUILogic.h"

#include "battle/control/ActorController.h"
#include "battle/hud/modes.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/player_names.h"
#include "core/scenes/scene_objects.h"
#include "data/global/battle/arena_items.h"
#include "data/tables/switch_ids.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"

// Shows kills as cards from a queue, each for two seconds with a second's pause after it. The
// first entry of mDatas is the card on show, and later kills wait behind it. With mUpdateShow at
// zero or less, OnUpdate lets ShowFirst fill the card and set the three seconds; from then on it
// moves the weapon, greys the victim, hides the card and at last erases the entry.
constexpr float kKillStays = 2, kPause = 1, kDrops = 0.25f;

void BattleKillShowUILogic::LoadResource() {
  // Called again, this would otherwise hide a card in the middle of its time.
  if (bInitUI) return;
  Screen::LoadResource();
  mKillShowInfo.SetActive(false);
}

void BattleKillShowUILogic::OnNoticePlayerDieShow(const Any& notice) {
  if (HasScores() && GameUtil::IsFunctionActive(FunctionSwitch::KillShow)) AddMData(notice.Get<BattleKillShowNotice>());
}

static const char* WeaponOf(int bulletType) {   // an EShipWeaponSlotType, fire or flood
  // The place in the list is the weapon's number, so the order has to follow the enumeration, with
  // fire at 12 and flood at 13. Numbers outside, such as -1 or 14, get the first icon.
  static constexpr const char* icons[] = {"boost", "salvo", "shell", "torpedo", "salvo",   "salvo", "torpedo",
                                          "salvo", "salvo", "mine",  "mine",    "missile", "fire",  "flood"};
  return bulletType >= 0 && bulletType < int(std::size(icons)) ? icons[bulletType] : icons[0];
}

static glm::vec4 FlareOf(int bulletType) {   // fire of guns, water of torpedoes and mines, the blue of skills
  switch (bulletType) {
    case Ship_Weapon_MainWeapon:
    case Ship_Weapon_ViceWeapon:
    case Ship_Weapon_BomberFly: return {1, 0.55f, 0.2f, 1};
    case Ship_Weapon_Torpedo:
    case Ship_Weapon_TorpedoFly:
    case Ship_Weapon_WaterBomb: return {0.6f, 0.95f, 1, 1};
    default: return {0.3f, 0.6f, 1, 1};
  }
}

void BattleKillShowUILogic::ShowFirst() {
  // Needs an entry in the queue with both players set; OnUpdate checks just that the queue isn't
  // empty.
  const auto &killer = *mDatas[0].killer, &victim = *mDatas[0].victim;
  const std::uint32_t mine = Datas<Arena>().GetMyLoadingCamp();
  mLeftPlayerIcon->path = GameUtil::GetOwnHeadIcon(killer.headicon);
  mRightPlayerIcon->path = GameUtil::GetOwnHeadIcon(victim.headicon);
  mLeftFace->spriteName = "avatar/" + killer.Name.Get();
  mRightFace->spriteName = "avatar/" + victim.Name.Get();
  mLeftPlayerName->text = killer.Name.Get();
  mRightPlayerName->text = victim.Name.Get();
  mLeftPlayerBG->spriteName = killer.Camp == mine ? "levelbox/ally" : "levelbox/enemy";
  mRightPlayerBG->spriteName = victim.Camp == mine ? "levelbox/ally" : "levelbox/enemy";
  mKillType->spriteName = WeaponOf(mDatas[0].BulletType);
  // Some wear an effect that takes the weapon's place.
  const std::string effect = GetPlayerArenaSpecialEffectName(
      killer.special_effect, PROTO_CLIENT_ARENA_SPECIAL_EFFECT::EspecialEffect_KillBroadcast, 1);
  // Exactly one of the two is visible, and both are set for each card because the last one may
  // have used the other.
  mKillType.SetActive(effect.empty());
  mKillType_Effect.SetActive(!effect.empty());
  GameUtil::CreateParticle(mKillType_Effect, effect);
  mUpdateShow = kKillStays + kPause;
  mKillShowInfo.SetActive(true);
}

void BattleKillShowUILogic::OnUpdate() {
  if (mDatas.empty()) return;
  if (mUpdateShow <= 0) return ShowFirst();
  // The time shown before and after this frame. Comparing both with kDrops lets the flare start
  // once, in the frame that goes from, say, 0.24 to 0.26 seconds.
  const float before = kKillStays + kPause - mUpdateShow;
  mUpdateShow -= gClock.delta;
  const float shown = kKillStays + kPause - mUpdateShow;
  // Falls from 60 to 0: at 0.125 seconds it is at 30, and from 0.25 on it rests.
  mKillType.Object().position.y = 60 * (1 - glm::clamp(shown / kDrops, 0.f, 1.f));   // drops between them
  // The victim's picture turns grey once the weapon has landed; before that it gets its normal
  // colour back, which the last card had taken.
  mRightPlayerIcon->color = mRightFace->color = shown > kDrops ? Colour4{0.45f, 0.45f, 0.45f, 1} : Colour4{};
  if (before < kDrops && shown >= kDrops) {
    mFlare->colour = FlareOf(mDatas[0].BulletType);
    mFlare->Play();
  }
  // The card goes at two seconds but its entry stays until three, which makes the pause; the next
  // kill mustn't become the first before then.
  if (shown >= kKillStays) mKillShowInfo.SetActive(false);
  if (mUpdateShow <= 0) mDatas.erase(mDatas.begin());
}
