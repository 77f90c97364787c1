// Each visit begins with free places.
#include "guild/boss/GuildBossPersonalSelectShipUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/guild/hunted_boss.h"
#include "engine/lang/localise.h"
#include "handlers/guild/guild_boss.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "tables/StdFleetBossRandom.h"
#include "tables/StdTeamMode.h"

// Lets a lone player choose a main ship and escorts against the boss. OnOpen() lays out empty
// places, LimitShipStarOrType() gives the base class the stars that the rules take, and the
// confirm button sends place 0 as the main ship and the others as escorts.
const TemplateOf<GuildBossPersonalSelectShipUILogic> kTemplate{"GuildFrameSub/GuildBossPersonalSelectShip"};

void GuildBossPersonalSelectShipUILogic::OnOpen(const Any&) {
  const auto boss = HuntedBoss();
  // One place more than AssistFightMax, for the main ship: 3 escorts make 4 places. With no boss
  // known, only the main place is there.
  InitShipList(List<Ref<GuildBossShipAIData>>(std::size_t(boss ? boss->AssistFightMax : 0) + 1));
}
SelectFleetBase::Stars GuildBossPersonalSelectShipUILogic::LimitShipStarOrType() {
  constexpr int kMostStars = 7;
  const auto mode = HuntersShips();
  if (!mode) return {1, kMostStars};
  mSelectDescLabel->text = mode->dis_name;
  return {mode->min_ship_level, mode->max_ship_level ? mode->max_ship_level : kMostStars};   // 0: any
}
void GuildBossPersonalSelectShipUILogic::OnClickSureOkButton() {
  if (!Places()[0]) return ShowToast(Localise("ID_GuildBossMainShipIsMust"), Refusal);
  List<Ref<PROTO_FLEET_BOSS::TShipAi>> escorts;
  // Free places are skipped, so the escorts close up: with places 1 and 3 taken, two are sent.
  for (std::size_t i = 1; i < Places().size(); ++i)
    if (const auto& ship = Places()[i])
      escorts.push_back(PROTO_FLEET_BOSS::TShipAi{.shipid = ship->ShipId, .aiid = std::uint32_t(ship->ActionId())});
  SendToServerBossEnterSingle(Places()[0]->ShipId, escorts);
}
