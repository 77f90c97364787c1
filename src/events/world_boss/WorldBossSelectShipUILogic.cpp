// Ships that one of the boss's skills is made for are warned of.
#include "events/world_boss/WorldBossSelectShipUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/guild/bosses.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "handlers/guild/world_boss.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "tables/StdWarship.h"
#include "tables/StdWorldBoss.h"
#include "tables/StdWorldBossLimit.h"
#include "tables/StdWorldBossSkill.h"

// Lets the player pick a main ship and escorts for the world boss and sends them into battle.
// OnOpen makes the places, LimitShipStarOrType narrows which ships may be chosen, and
// SetWarShipOtherData warns of ships whose type matches one of the boss's skills. The places
// belong to the base class; mShown remembers who was on board at the last look, so that a warning
// is not repeated.
const TemplateOf<WorldBossSelectShipUILogic> kTemplate{"WorldBossSelectShip"};

void WorldBossSelectShipUILogic::OnOpen(const Any& param) {
  const auto rules = FindMetaData<StdWorldBoss>(1);
  mShown.clear();
  // One place more than aiNumber, for the main ship at 0: an aiNumber of 3 makes four places.
  // Without rules only the main ship's place is left.
  InitShipList(List<Ref<GuildBossShipAIData>>(std::size_t(rules ? rules->aiNumber : 0) + 1));
  SelectFleetBase::OnOpen(param);
}
SelectFleetBase::Stars WorldBossSelectShipUILogic::LimitShipStarOrType() {
  constexpr int kMostStars = 7;
  mSelectDescLabel->text = Localise("ID_FleetBoss_Condition1");
  const auto rules = FindMetaData<StdWorldBoss>(1);
  const auto limit = rules ? FindMetaData<StdWorldBossLimit>(rules->shipLimit) : Row<StdWorldBossLimit>();
  if (!limit) return {};   // any
  // A 0 in the table leaves that end open: 0 and 0 become 1 to 7.
  return {std::max(limit->shipStarMin, 1), limit->shipStarMax ? limit->shipStarMax : kMostStars};
}

// The text of the first skill that fits, or an empty one if none does.
static std::string WarningFor(int shipType) {
  const auto& boss = Datas<WorldBoss>().WorldBossInfo;
  if (boss)
    for (const auto& skills : boss->boss_skill)
      for (const std::uint32_t id : skills->skill_id)
        if (const auto skill = FindMetaData<StdWorldBossSkill>(int(id)); skill && skill->kind == shipType)
          return skill->describe;
  return "";
}
void WorldBossSelectShipUILogic::SetWarShipOtherData() {
  List<std::uint32_t> ships;
  for (const auto& place : Places())
    if (place) {
      ships.push_back(place->ShipId);
      if (mShown.Contains(place->ShipId)) continue;
      const std::string warning = WarningFor(place->ShipData->GetStdWarship()->type);
      if (!warning.empty()) ShowToast(warning, Refusal);
    }
  // Replaced, not added to: a ship that was taken off and comes back later is warned of again.
  mShown = ships;
}
void WorldBossSelectShipUILogic::OnClickSureOkButton() {
  if (!Places()[0]) return ShowToast(Localise("ID_GuildBossMainShipIsMust"), Refusal);
  List<Ref<PROTO_WORLDBOSS::TShipAi>> escorts;
  // Empty places are skipped, so the escorts are sent without gaps.
  for (std::size_t i = 1; i < Places().size(); ++i)
    if (const auto& ship = Places()[i])
      escorts.push_back(PROTO_WORLDBOSS::TShipAi{.shipid = ship->ShipId, .aiid = std::uint32_t(ship->ActionId())});
  SendServerWorldBossEnter(Places()[0]->ShipId, escorts);
}
