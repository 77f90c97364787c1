// What a ship's bar says besides hit points.
#include "battle/control/NetPlayerInfo.h"
#include "battle/handlers/combat.h"
#include "battle/hud/modes.h"
#include "battle/hud/sights/LocalHud.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdClanWarsBattle.h"

// Fills the signs round a ship's bar from the ship's own state. Update reads nearly everything
// anew on each call, but searches for the camp flag only when the bar passes to a ship with
// another RemoteIndex. The eagle mark outranks the boss marks, and either of them keeps the title
// away.
constexpr int kLevelBuff = 353;   // its layers are the ship's level in this battle

void LocalHudSigns::Update(ShipController& ship) {
  const auto level = ship.ABufferManager().GetBufferLayerCount(kLevelBuff);
  mStorey->text = level ? Localise("ID_UtilityLV_1", level) : "";
  const bool isWatched = ship.NetFlagEnable(kEagleMark);
  const bool isMarked = ship.NetFlagEnable(kBossMarkBlue) || ship.NetFlagEnable(kBossMarkRed);
  mLieying.SetActive(isWatched);
  const auto own = PlayerShipController::GetActivePlayerController();
  const std::uint32_t hits = own ? EagleHits(*own, ship) : 0;
  mLieyingNum->text = hits ? Format("{0}", hits) : "";
  mBoss.SetActive(isMarked && !isWatched);
  // Blue wins if both boss flags are set.
  mBoss->color = ship.NetFlagEnable(kBossMarkBlue) ? Colour4{0.36f, 0.78f, 1, 1} : Colour4{1, 0.42f, 0.33f, 1};
  mRallyFlag.SetActive(ship.Signs.isRallyPoint);
  const auto info = ship.Player().NetInfo;
  // Requiring info here is what lets the next line read the bounty from it.
  mBounty.SetActive(BattleMode() == WARSHIP::emBattleType_Bounty && info);
  if (mBounty.IsActive()) mBountyNum->text = Format("{0}", info->mBounty);
  mTitle->Show(info && !isWatched && !isMarked ? int(info->Role->RoleTitleStdID) : 0, true);
  // The exchange returns the old index while storing the new one, so the player list is not
  // searched on every call.
  if (std::exchange(mUnit, ship.RemoteIndex) != ship.RemoteIndex) ShowOwnArena(ship);
}

// In wars between fleets each ship wears the sign of the camp that she fights for.
void LocalHudSigns::ShowOwnArena(const ShipController& ship) {
  // Hidden first, so that each early return below leaves no flag of the ship shown before.
  mOwnArena.SetActive(false);
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle) return;
  for (const auto& player : battle->players) {
    if (player->roleid.Get() != ship.GetRoleID()) continue;
    // Camps run from 1 to 4, and 3 gives "flag/3"; with another number the flag stays hidden.
    if (player->clanid < 1 || player->clanid > 4) return;
    const auto war = FirstRow(&StdClanWarsBattle::type, std::int32_t(battle->BattleManagerBattleType));
    if (!war) return;
    mOwnArena->spriteName = Format("flag/{0}", player->clanid);
    return mOwnArena.SetActive(war->isshow == 1);
  }
}
