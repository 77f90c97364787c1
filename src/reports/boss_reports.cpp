/*
 * Fills the reports of battles against a boss, one for a fleet's boss and one for everybody's.
 * Both ask the server for the personal figures when shown, then share the banner, the time and the
 * player's damage by kind. The fleet's report ranks its members from the GuildBoss data, not from
 * the battle report, and can fill that list by itself. The other builds its list from the players
 * of the battle report.
 */
#include "reports/boss_reports.h"

#include "core/lookups/report_fields.h"
#include "core/text/durations.h"
#include "data/global/guild/bosses.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/view/controls.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdWarship.h"
using namespace PROTO_MATCH;

const TemplateOf<BattleBossPveReportUILogic> kTemplate{"BattleBossPveReportFrame"};
const TemplateOf<BattleWorldBossReportUILogic> kWorldTemplate{"BattleWorldBossReportFrame"};

// The order here is the order of the rows.
constexpr int kDamages[] = {
    EReportField_ArtilleryDamage, EReportField_SubCannosDamage,    EReportField_TorpedoDamage,
    EReportField_MineDamage,      EReportField_TorpedePlaneDamage, EReportField_BomberPlaneDamage,
    EReportField_FireDamage,      EReportField_WaterDamage,        EReportField_MissileDamage};

void BossReport::ShowUI(const Any& param) {
  // Sent at each showing, also when the page comes back from behind another, and before the report
  // is filled.
  SendToServerBossPersonalInfo();
  ReportScreen::ShowUI(param);
}
void BossReport::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  mBanner->Show(ReportBanner::Over);
  mTime->text = GameUtil::FormatTimerStringMinuteSecond(report.FightTime);
  mDamages.Fill(std::size(kDamages), [&](BattlePersnalTotal::BattleBottomData& row, int i) {
    const int damage = BattleReports::GetReportPlayerField(own, std::uint32_t(kDamages[i]));
    row.InitData(kDamages[i], view::GroupedNumber(damage));
  });
}

// A fleet's boss

void BattleBossPveReportUILogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  BossReport::Fill(report, own);
  UpdateMemberInfo();
}

void BattleBossPveReportUILogic::UpdateMemberInfo() {
  constexpr std::size_t kMost = 10;
  static constexpr const char* kMedals[] = {"排行榜_第一名", "排行榜_第二名", "排行榜_第三名"};
  // Until there is an answer the list is empty: the damage reads 0, the rank is blank and no rows
  // appear.
  const auto info = Datas<GuildBoss>().BossPersonalInfo;
  auto members = info ? info->info : List<Ref<PROTO_FLEET_BOSS::TPERSONAINFO>>();
  std::ranges::stable_sort(members, std::greater(), [](auto& member) { return member->fleetbossdamage; });
  const auto isOwn = [](auto& member) { return member->roleid.Get() == Datas<Player>().RoleId(); };
  // Searched in the whole sorted list, not just in the rows that are shown: who is 14th still
  // reads 14, though the list ends after kMost.
  const auto own = std::ranges::find_if(members, isOwn);
  mMyHurt->text = own == members.end() ? "0" : view::GroupedNumber(std::int64_t((*own)->fleetbossdamage));
  mMyRank->text = own == members.end() ? "" : Localise("ID_GuildBossReportMyRank", own - members.begin() + 1);
  mReportRankItems.Fill(std::min(members.size(), kMost), [&](ReportRankItem& row, int i) {
    const auto& member = *members[i];
    const auto ship = FindMetaData<StdWarship>(int(member.fleetbossshipid));
    // The first three have a medal in place of a number; the fourth row is the first to show one,
    // "4".
    const bool hasMedal = i < int(std::size(kMedals));
    row.mRankBg->spriteName = hasMedal ? kMedals[i] : "排行榜_奖励颜色_2";
    row.mRank->text = hasMedal ? "" : Format("{0}", i + 1);
    row.mBgLeft->spriteName = i % 2 ? "lan" : "hong";
    row.mName->text = member.rolename.Get();
    row.mShip->text = ship ? std::string(ship->name) : "-";
    row.mHurt->text = view::GroupedNumber(std::int64_t(member.fleetbossdamage));
    row.mSelf.SetActive(isOwn(members[i]));
  });
}

// Everybody's boss

void BattleWorldBossReportUILogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  BossReport::Fill(report, own);
  PveCarrerReportItem::Figures most;
  std::int64_t sum = 0;
  List<Ref<ReportPlayer>> friends;
  for (const auto& player : report.Players) {
    // Raised before the camp is checked, so the highest figures are those of the whole battle,
    // while the list and the sum hold the own camp only. For an onlooker both stay empty.
    most.Raise(PveCarrerReportItem::FiguresOf(player));
    if (!own || player->Camp != own->Camp) continue;
    friends.push_back(player);
    sum += BattleReports::GetReportPlayerField(player, EReportField_AtkOut);
  }
  std::ranges::stable_sort(friends, std::greater(), [](auto& player) {
    return BattleReports::GetReportPlayerField(player, EReportField_AtkOut);
  });
  // The damage of the whole camp, not of the player alone.
  mMyHurt->text = view::GroupedNumber(sum);
  mMyRank->text = "";
  // Each row gets the same highest figures, so the loop above has to be through with all players
  // first.
  mReportList.Fill(friends.size(), [&](PveCarrerReportItem& row, int i) { row.InitReport(friends[i], most); });
}
