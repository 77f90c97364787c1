// Everything is drawn anew from the store with each message about a raid.
#include "guild/raids/GuildDuplicateUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_grades.h"
#include "data/global/guild/raid_seats.h"
#include "data/global/matches/guild_pve.h"
#include "data/global/matches/match_records.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "guild/GuildDialog.h"
#include "guild/GuildMainUILogic.h"
#include "guild/prize_columns.h"
#include "guild/raids/DuplicateRewardIntroduce.h"
#include "tables/StdPVE.h"
#include "tables/StdPVEAward.h"
#include "tables/StdPVEBuyChallege.h"
#include "tables/StdPVERoundAward.h"
#include "ui/cells/prices.h"
#include "ui/cells/prizes.h"
using namespace PROTO_PVE_ROOM;

// Runs the raid page of the guild window: the list, the chosen raid with its prizes, its team and
// the chat. ShowUI asks the servers for data, and ReloadDatas redraws the parts from the store.
// Their order matters, since UpdateDuplicateList may set mSelectDulicateId, which the description
// and the team then read. The team buttons only send requests or open dialogs; the page changes
// once the store has. The tab depends on the FleetRaids switch.
static bool IsThere() { return GameUtil::IsFunctionActive(FunctionSwitch::FleetRaids); }
const TemplateOf<GuildDuplicateUILogic> kTemplate{"GuildFrameSub/Duplicate"};
const TabOf<GuildMainUILogic> kTab{T_Duplicate_Id, "DuplicateTab", "ID_DupliCate", typeid(GuildDuplicateUILogic),
                                   nullptr,        nullptr,        IsThere};

static const GuildPve& Raids() { return Datas<GuildPve>(); }

// The status becomes a position in kKeys by subtracting PVE_STATUS_CLOSE, so the keys must keep
// the order of the status values: PVE_STATUS_CLOSE gives 0 and "ID_Pve_DuplicateStatus_close". A
// value outside the list gives an empty text, which DuplicateItem takes as a reason to hide its
// mark.
std::string GuildDuplicateUILogic::TextOf(PVE_STATUS status) {
  constexpr const char* kKeys[] = {"close", "cost_open", "open", "in_challenge", "pass", "over", "not_open"};
  const int index = int(status) - PVE_STATUS_CLOSE;
  return index >= 0 && index < int(std::size(kKeys)) ? Localise(std::string("ID_Pve_DuplicateStatus_") + kKeys[index])
                                                     : "";
}

void GuildDuplicateUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  SendToServerPVEInfoList();
  SendToServerPveOpenPveUI();
}
void GuildDuplicateUILogic::OnUpdate() {
  TabPage::OnUpdate();
  // Only the countdowns need to move each frame; the rest waits for ReloadDatas.
  for (int i = 0; i < mRaids.Size(); ++i) mRaids[i].UpdatePveCd();
}
void GuildDuplicateUILogic::ReloadDatas() {
  // The main window can name a raid to show. Reading it also sets it back to 0, so it counts once
  // and later redraws do not undo the player's own choice.
  if (const auto asked = std::exchange(Owner<GuildMainUILogic>().CurSelectDuplicateid, 0)) mSelectDulicateId = asked;
  UpdateDuplicateList();
  UpdataDuplicateDesc();
  UpdataTeamShip();
  mDuplicateChat->UpdateChatData();
}
void GuildDuplicateUILogic::Select(std::uint32_t raid) {
  // std::exchange returns the former choice: going from 5 to 7 redraws the page, while touching 7
  // again does nothing.
  if (std::exchange(mSelectDulicateId, raid) != raid) ReloadDatas();
}

void GuildDuplicateUILogic::UpdateDuplicateList() {
  List<Row<StdPVE>> rows;
  // Raids without a table row are left out, because the cells take their name and picture from it.
  for (const auto& [id, raid] : Raids().GetAllPveInfos())
    if (const auto row = GetMetaData<StdPVE>(int(id))) rows.push_back(row);
  rows = SortedBy(&StdPVE::Sort, rows);
  // Zero means that nothing is chosen yet. This comes after the sorting so that the topmost raid
  // is taken; with an empty list the choice stays 0.
  if (!mSelectDulicateId && !rows.empty()) mSelectDulicateId = std::uint32_t(rows[0]->Id);
  mRaids.Fill(rows.size(), [&](DuplicateItem& cell, int i) {
    const std::uint32_t id = std::uint32_t(rows[i]->Id);
    cell.UpdatePveInfo(Raids().GetPveInfo(id), id == mSelectDulicateId);
  });
}

// The chosen raid

void GuildDuplicateUILogic::UpdataDuplicateDesc() {
  mAddButton.SetText(Format("{0} {1}", Localise("ID_Pve_ChallengeCount"), Raids().GetAllChallageCount()));
  const auto info = Raids().GetPveInfo(mSelectDulicateId);
  const auto raid = FindMetaData<StdPVE>(int(mSelectDulicateId));
  // The challenge count above belongs to no single raid, so it is updated even when the chosen one
  // is not known yet.
  if (!info || !raid) return;
  mPicture->path = PathManager::GetPvePicPath(raid->Picture);
  mDuplicateName->text = raid->Name;
  mDuplicateDesc->text = raid->Describe;
  mDuplicateQT->spriteName = PlayerShipHelper::GetPveDifficultyName(raid->Difficulty);
  mPass->text = TextOf(info->pve->status);
  UpdataRecommendedShipList(raid->RecommendedNumber);
  UpdataAwardList(*raid, info->pve->status == PVE_STATUS_PASS);
}
// "4#2,5,1#1" gives two cells, type 4 with ×2 and type 1 with ×1; the 5 has no count and is
// skipped.
void GuildDuplicateUILogic::UpdataRecommendedShipList(const std::string& advice) {   // "2#3,1#1": type and count
  List<List<std::string>> types;
  for (const std::string& one : Split(advice, ","))
    if (const auto parts = Split(one, "#"); parts.size() == 2) types.push_back({parts[0], parts[1]});
  mShipTypes.Fill(types.size(), [&](DuplicateShipCl& cell, int i) {
    cell.mShipIcon->spriteName = PlayerShipHelper::GetShipType(ParseOrZero(types[i][0]));
    cell.mShipNum->text = Format("×{0}", ParseOrZero(types[i][1]));
  });
}
// A short preview of at most three prizes; the full list is in DuplicateRewardIntroduce. Raids
// paid by rounds show the personal prizes of their last round, the others their sure prizes,
// filled up with possible ones.
void GuildDuplicateUILogic::UpdataAwardList(const StdPVE& raid, bool isPassed) {
  constexpr std::size_t kShown = 3;
  constexpr int kByRounds = 2;   // AwardType
  List<CostItem> prizes;
  if (raid.AwardType == kByRounds) {
    // Sorting puts the highest round at the back: of rounds 5, 10 and 20, the prizes of 20 are
    // shown. A group without rounds shows none.
    const auto rounds =
        SortedBy(&StdPVERoundAward::PVERoundAward, RowsWhere(&StdPVERoundAward::group, raid.RoundAwardGroupId));
    if (!rounds.empty()) prizes = PrizesIn(rounds.back(), "Personal{0}Reward", "Personal{0}RewardNum");
  } else if (const auto award = FindMetaData<StdPVEAward>(AwardOfRaid(raid, isPassed))) {
    prizes = PrizesIn(award, "MustAwardId_{0}", "MustAwardCount_{0}");
    // Possible prizes fill only the places beyond the sure ones, position by position: sure A with
    // possible X, Y, Z shows as A, Y, Z.
    const auto chances = PrizesIn(award, "AccessAwardId_{0}", "AccessAwardCount_{0}");
    while (prizes.size() < chances.size()) prizes.push_back(chances[prizes.size()]);   // where none is sure
  }
  if (prizes.size() > kShown) prizes.resize(kShown);
  ShowPrizes(mPrizes, prizes);
}
void GuildDuplicateUILogic::OnPressAwarde() { Open<DuplicateRewardIntroduce>(mSelectDulicateId); }

// Who sails

void GuildDuplicateUILogic::UpdataTeamShip() {
  const std::uint32_t raid = mSelectDulicateId;
  const auto info = Raids().GetPveInfo(raid);
  // A raid without info counts as closed, which hides the team list and the play button.
  const PVE_STATUS status = info ? info->pve->status : PVE_STATUS_CLOSE;
  const bool isOpen = status == PVE_STATUS_OPEN || status == PVE_STATUS_IN_CHALLENGE || status == PVE_STATUS_PASS;
  const bool isIn = Raids().InThePveTeam(raid);
  mPlayList.SetActive(isOpen);
  mPlayeButton.SetActive(isOpen);
  mQuitButton.SetActive(isIn);
  mWaite.SetActive(!isOpen);
  // A raid that must first be opened reads as closed here; the offer to open it comes from
  // touching it in the list.
  mWaite->text = info ? TextOf(status == PVE_STATUS_COST_OPEN ? PVE_STATUS_CLOSE : status) : "";
  // These cases stand in the same order as in OnClickPlayGame, so that the text names what the
  // click does. Change both together.
  mPlayeButton.SetText(Localise(!isIn                                                  ? "ID_JoinDuplicate"
                                : Raids().IsPveCaptain(raid, Datas<Player>().RoleId()) ? "ID_StartToFight_Pve"
                                : Raids().IsPveReady(raid)                             ? "ID_Team_CancelReady"
                                                                                       : "ID_ReadyToFight_Pve"));
  if (!info) return;
  const TTeamInfo& team = *info->pve->show_team_info;
  mDuplicatePlayNum->text = Format("{0}/{1}", team.member_info.size(), team.Max_Team_Count);
  // One cell for each seat; DuplicateMember draws a null one as free.
  const auto seats = SeatsOf(team);
  mMembers.Fill(seats.size(), [&](DuplicateMember& cell, int i) { cell.UpdateItemData(seats[i], raid); });
}
static void Tell(const std::string& text) { AskInGuild(DialogData(text, Localise("ID_OK"))); }
// The captain is sorted out before readiness is looked at, so his click starts the fight whether
// or not he is marked ready. A ship is checked only on the way to getting ready, so taking
// readiness back works without one.
void GuildDuplicateUILogic::OnClickPlayGame() {
  const std::uint32_t raid = mSelectDulicateId;
  if (!Raids().InThePveTeam(raid)) return SendToServerPveJoinTeam(raid);
  if (Raids().IsPveCaptain(raid, Datas<Player>().RoleId())) return SendToServerPveMatchEnter(raid);
  if (Raids().IsPveReady(raid)) return SendToServerPveCancelReady(raid);
  if (Raids().PveIHaveShip(raid)) return SendToServerPveReady(raid);
  Tell(Localise("ID_Pve_I_donot_SelectShip"));
}
void GuildDuplicateUILogic::OnClickQuitButton() {
  // The lambda below copies this number, so a late answer still concerns the raid that was asked
  // about, even if another has been selected since.
  const std::uint32_t raid = mSelectDulicateId;
  // Ordinary members leave at once. Only the captain is asked, under a title about disbanding the
  // team.
  if (!Raids().IsPveCaptain(raid, Datas<Player>().RoleId())) return SendToServerPveQuitTeam(raid);
  AskInGuild(DialogData(
      Localise("ID_PveQuitTeam"), Localise("ID_OK"), [raid] { SendToServerPveQuitTeam(raid); }, Localise("ID_Cancel"),
      {}, Localise("ID_Team_DisbandTeamTitle")));
}
void GuildDuplicateUILogic::OnClickAddChallengeCount() {
  // More challenges are sold only when none are left.
  if (Raids().GetAllChallageCount()) return Tell(Localise("ID_Pve_NotNeed_BuyChallage"));
  // The price rows are numbered by purchase: after 2 bought, row 3 holds the next price. No such
  // row means that the limit is reached.
  const auto price = FindMetaData<StdPVEBuyChallege>(int(Raids().GetPveBuyChallage()) + 1);
  if (!price) return Tell(Localise("ID_Pve_BuyChallage_Upper_Limit"));
  const std::string money = GameUtil::GetCurrencyText(price->CurrencyType);
  if (GameUtil::GetCurrencyNum(price->CurrencyType) < price->CurrencyCount)
    return Tell(Localise("ID_Pve_BuyChallage_insufficient", money, price->CurrencyCount));
  // AtPrice gets a function and not a number, so the count can be read again when the player
  // answers, by which time it may have changed.
  const auto bought = [] { return Raids().GetPveBuyChallage(); };   // each costs more than the one before
  AskInGuild(DialogData(Localise("ID_Pve_BuyChallage", money, price->CurrencyCount), Localise("ID_OK"),
                        AtPrice(bought, SendToServerPveAskBuyChallenge), Localise("ID_Cancel"), {},
                        Localise("ID_Pve_FuBen_Name")));
}
