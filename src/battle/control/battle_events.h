// What the battle's own events carry (MsgType_Arena), for the screens that show them.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

namespace PROTO_ARENA_LOGIC {
struct TSM_INIT_ROLE;
}

class ActorController;

// What sinks a ship besides weapons: TSM_DIE::BulletType is one of these, or an EShipWeaponSlotType.
enum SinkingCause { SunkByFire = 12, SunkByFlood = 13, SunkByPoison = 107, SunkByVolcano = 108 };

constexpr int kFirstBlood = 999;   // InKillCount: nobody had sunk anyone yet
struct BattleDeathNotice {         // MsgCmd_PlayerKillInfo: the player sank somebody
  std::string WName, DName;        // the winner's, the other's
  bool WRed = false;
  int InKillCount = 0;
  int Winner = 0;   // the winner's ship; 0: the player's
  int weapon = 0;   // as TSM_DIE names it
};
// Small guns and fires work by themselves: he reads of them.
std::string WithWeapon(const std::string& deed, int weapon);
struct BattleKillShowNotice {   // MsgCmd_NoticePlayerDie
  Ref<PROTO_ARENA_LOGIC::TSM_INIT_ROLE> killer, victim;
  int BulletType = 0;
};
enum BATTLE_SKILL_NOTICE_TYPE {
  FIRST_KILL,
  DOUBLE_KILL,
  TRIPLE_KILL,
  CONTINUOUS_KILL,
  STOP_CONTINUOUS_KILL,
  KILL_BOSS
};
struct BattleKillNoticeData {   // MsgCmd_NoticeMobaLocal
  int type = FIRST_KILL;
  std::string killer, victim;
  int param = 0;
  int ship = 0;   // the killer's; 0: the player's
};
// The player has used, found or been given something: its name, and what it does.
inline Notification<const std::string&, const std::string&> OnNewToPlayer;
// He has touched a sign, or something that can't be used now.
inline Notification<const std::string&, const std::string&> OnAskedByPlayer;
inline Notification<const std::string&> OnWoundedBy;         // an enemy, by name, has hit the player's ship
inline Notification<const glm::vec3&, int> OnOwnShellDown;   // of the player's main guns: where, and on what (HitType)
inline Notification<const glm::vec3&, float, bool> OnOwnBombDown;   // of his aircraft: where, their course, and a hit
inline Notification<bool> OnOwnTorpedoDown;   // of his ship or aircraft: whether it has struck somebody
inline Notification<ActorController&, int, int> OnDamageShown;   // what did it (DamageTipType), and the change
