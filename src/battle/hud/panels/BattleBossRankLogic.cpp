/*
 * Fills the table of the player's side: ReloadDatas picks the ships that count, and the grid has
 * each row show one of them from its controller and its network record. Both screens registered
 * here share this code and differ in their templates.
 */
#include "battle/hud/panels/BattleBossRankLogic.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"
#include "core/console.h"
#include "core/lookups/ship_grades.h"
#include "engine/view/controls.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdWarship.h"

const TemplateOf<BattleBossRankLogic> kTemplate{"BattleBossRankFrame"};
const TemplateOf<BattlePveRankUILogic> kPveTemplate{"BattlePveRankFrame"};

void SideRecord::ReloadDatas() {
  constexpr int kFirstOfTowers = 7;   // types of ships
  List<Weak<ShipController>> ships;
  // Types 0 to 6 pass; towers and summoned helpers get no row.
  for (const auto& ship : Battle().GetTeamControllers())
    if (ship && ship->GetShipType() < kFirstOfTowers && !ship->IsSummonAI()) ships.push_back(ship);
  mPlayerGrid.Fill(ships.size(), [&](RankPlayerCell& row, int i) { row.Show(*ships[i]); });
}

void SideRecord::RankPlayerCell::Show(const ShipController& ship) {
  // NetInfo and its Role have to be there before a row is shown, whereas a missing ship row just
  // leaves the name blank.
  const NetPlayerInfo& player = *ship.Player().NetInfo;
  const auto row = ship.ShipData();
  const int isElite = int(player.Role->Elite);
  mName->text = ship.GetPlayerRoleName(false);
  mTeamName->text = player.Role->Team_Name.Get();
  mShipName->text = row ? std::string(row->name) : "";
  mShipElite->spriteName = PlayerShipHelper::GetShipType(ship.GetShipType(), isElite);
  // The mark is for grade 1 alone, though each grade goes into the choice of the sprite above.
  mShipType.SetActive(isElite == 1);
  mDamage->text = view::GroupedNumber(player.GetPlayerDamageCount());
  mCureCounter.Set(&Label::text, view::GroupedNumber(player.GetPlayerCureCount()));
  mKillCounter.Set(&Label::text, Format("{0}", player.GetPlayerKillCount()));
  mAssistCounter.Set(&Label::text, Format("{0}", player.GetPlayerZhuGongCount()));
  mBGOwn.SetActive(ship.IsMainActor());
  mDieSprite.SetActive(ship.IsDie());
}
