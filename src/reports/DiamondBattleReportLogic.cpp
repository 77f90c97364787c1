/*
 * Fills the end screen of a free-for-all battle from the player's own line of the report. Fill
 * first settles between won and failed through HasGoneWell, then writes the place, the kills and
 * the ship, and last the earnings. The earnings come from two reward groups, the first for income
 * and the second for points, and either may be missing. Item and ship details are looked up in the
 * static tables, and a row that isn't found hides or blanks the widgets that depend on it.
 */
#include "reports/DiamondBattleReportLogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/report_fields.h"
#include "core/text/enumeration.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/money.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"

const TemplateOf<DiamondBattleReportLogic> kTemplate{"DiamondBattleReportFrame"};

bool DiamondBattleReportLogic::HasGoneWell(const Report&, const Ref<ReportPlayer>& own) const {
  // Reads own without a check, so it must not be null; Fill calls it only after its own test.
  return own->Rank_index <= 1;   // the last of those afloat
}
void DiamondBattleReportLogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  if (!own) return mBanner->Hide();
  const bool isLast = HasGoneWell(report, own);
  mBanner->Show(isLast ? ReportBanner::Won : ReportBanner::Failed);   // the others' battle is over
  const std::string& sunkBy = Datas<BattleState>().SunkBy;
  // Being last afloat is tested first, so a name in SunkBy matters only to a player who lost.
  // Without such a name the plain finish text is shown.
  mDesc->text = isLast           ? Localise("ID_DiamondBattle_ReportWin")
                : sunkBy.empty() ? Localise("ID_DiamondBattle_ReportFinish")
                                 : sunkBy;
  mName->text = own->RoleName;
  mKill->text = Format("{0}{1}", Localise("ID_DiamondBattleKillCount"),
                       BattleReports::GetReportPlayerField(own, EReportField_AtkKill));
  mRank->text = Format("{0}{1}", Localise("ID_DiamondBattleRank"), own->Rank_index);
  const auto ship = FindMetaData<StdWarship>(int(own->Warship->StdWarShipID));
  mShip.SetActive(bool(ship));
  mShipStar.SetActive(bool(ship));
  mShipName->text = ship ? std::string(ship->name) : "";
  if (ship) {
    mShip->path = PathManager::GetShipIconPath(ship->icon_id);
    mShipStar->spriteName = Format("stars/{0}", ship->level);
  }

  // Two groups: what the sunk ships brought, and points.
  constexpr int kMoney = 1;   // item_type
  // Gives the first item of a group, or null when the group doesn't exist or holds nothing.
  const auto firstOf = [&](std::size_t group) {
    const bool isThere = own->Reward_Item.size() > group && !own->Reward_Item[group]->item.empty();
    return isThere ? own->Reward_Item[group]->item[0] : nullptr;
  };
  const auto income = firstOf(0), points = firstOf(1);
  const auto item = income ? FindMetaData<StdItem_Stuff>(int(income->stdId)) : Row<StdItem_Stuff>();
  std::uint32_t sum = 0;
  // The whole group is added up, while name and icon come from its first item alone: entries of
  // 300 and 200 show as +500 of the first one's kind.
  if (income)
    for (const auto& one : own->Reward_Item[0]->item) sum += one->num;
  const std::string what = !item                       ? ""
                           : item->item_type == kMoney ? GameUtil::GetCurrencyText(item->item_to_xxx_param1)
                                                       : std::string(item->item_name);
  mBoxIcon.SetActive(bool(item));
  if (item) mBoxIcon->path = GameUtil::GetItemIcon(item);
  mEarnDesc->text = item ? Localise("ID_DiamondBattleEarnDesc", what) : "";
  mEarnNum->text = item ? "+" + GameUtil::SpiltMoney(std::uint32_t(sum)) : "";
  const auto worth = points ? FindMetaData<StdItem_Stuff>(int(points->stdId)) : Row<StdItem_Stuff>();
  // Points are multiplied by the item's worth, which counts as at least 1: 5 points worth 10 give
  // 50, and 5 with a worth of 0 or no table row give 5. Without points the score is 0.
  mScore->text =
      Labelled(Localise("ID_DiamondBattleScore"),
               ToText(points ? points->num * std::uint32_t(worth ? std::max(worth->item_to_xxx_param2, 1) : 1) : 0));
}
