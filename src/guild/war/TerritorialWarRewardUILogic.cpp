/*
 * Shows what the held sea yields and lets a member claim the daily share. Showing the page sends a
 * request, and ReloadDatas draws whatever reward the ClanWar data holds at that time. The claim
 * and the way to the preparation page each check their conditions on the click.
 */
#include "guild/war/TerritorialWarRewardUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/matches/clan_war.h"
#include "engine/lang/localise.h"
#include "guild/war/TerritorialWarReadyUILogic.h"
#include "guild/war/war_rules.h"
#include "tables/StdClanWarsArea.h"
#include "ui/cells/prizes.h"
using namespace PROTO_FLEET_CLANWARS;

const TemplateOf<TerritorialWarRewardUILogic> kTemplate{"TerritorialWarRewardFrame"};

TerritorialWarRewardUILogic::TerritorialWarRewardUILogic()
    : WarPage("ID_TerritorialWar_RewardTitle", "ID_TerritorialWarRewardHelpInfo") {}

void TerritorialWarRewardUILogic::ShowUI(const Any& param) {
  SendToServerClanWarReaward();
  WarPage::ShowUI(param);
}
// Compares by order, both ends included, so a state inserted between sign and calculate in the
// enum would count as near too.
static bool IsNextWarNear() { return WarState() >= EClanWarsState_sign && WarState() <= EClanWarsState_calculate; }

static List<CostItem> PrizesOf(const List<Ref<TItem>>& items) {
  List<CostItem> prizes;
  for (const auto& item : items) prizes.push_back({int(item->itemid), int(item->num)});
  return prizes;
}
void TerritorialWarRewardUILogic::ReloadDatas() {
  mTarget->UpdataInfo();
  // Without a row for the sea, both texts keep what they showed before.
  if (const auto row = AreaRow(ShownArea())) {
    mDesc->text = ToText(row->AreaDesc2);
    mSkill->text = ToText(row->zonebufftest);
  }
  const auto& reward = Datas<ClanWar>().ClanWarsReward;
  // With no reward data the three lists are filled with nothing, which clears prizes left from an
  // earlier pass.
  ShowPrizes(mFleetBaseItemAwardList, reward ? PrizesOf(reward->FleetRewardUp) : List<CostItem>());
  ShowPrizes(mFleetItemAwardList, reward ? PrizesOf(reward->FleetRewardDown) : List<CostItem>());
  ShowPrizes(mMyItemAwardList, reward ? PrizesOf(reward->RoleReward) : List<CostItem>());
  const bool isTaken = reward && reward->isgettoday;
  mReceive.SetText(Localise(isTaken ? "ID_Task_StatusFinished" : "ID_Receive"));
  // Enabled only when a reward is known and not yet taken. With no data the button still reads
  // "ID_Receive" but is disabled.
  mReceive->isEnabled = reward && !isTaken;
}
void TerritorialWarRewardUILogic::OnClickReceive() {
  const auto& reward = Datas<ClanWar>().ClanWarsReward;
  // Tests the reward again on the click and also requires that the guild is an occupier, which the
  // button's state does not reflect.
  if (reward && !reward->isgettoday && Datas<ClanWar>().IsClanWarsOccupyGuild()) SendToServerClanWarGetReaward();
}
void TerritorialWarRewardUILogic::OnClickReady() {
  if (!IsNextWarNear()) return ShowToast(Localise("ID_TerritorialWarNotSignError"), Refusal);
  Open<TerritorialWarReadyUILogic>();
}
void TerritorialWarRewardUILogic::OnClickRank() { ShowCaptainRanking(SignedArea()); }
