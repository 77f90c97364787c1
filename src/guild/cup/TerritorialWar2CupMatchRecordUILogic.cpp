/*
 * Shows the results of cups that are over: the fleets by score and the three best players. Choose
 * is the one way to a cup: it empties the page, redraws it and asks the server, whose answer
 * arrives in OnFleets and OnBest. The fleets are kept in mRecords and drawn by ReloadDatas, but
 * the best players are written straight into their places. The list of cups is built anew from the
 * tables whenever it is needed, and its order links the names shown to the index chosen.
 */
#include "guild/cup/TerritorialWar2CupMatchRecordUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/territorial_war.h"
#include "core/lookups/player_names.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "guild/cup/Tw2CupMatchRecordMemberPanel.h"
#include "guild/cup/cup_rules.h"
#include "messages/PROTO_CW_CUP.h"
#include "tables/StdCwCupGlobal.h"
#include "tables/StdWarship.h"
using namespace PROTO_CW_CUP;

const TemplateOf<TerritorialWar2CupMatchRecordUILogic> kTemplate{"TerritorialWar2CupMatchRecordFrame"};
void OpenCupRecords() { Open<TerritorialWar2CupMatchRecordUILogic>(); }

static List<Row<StdCwCupGlobal>> OldCups() {
  auto cups =
      RowsWhere<StdCwCupGlobal>([](const StdCwCupGlobal& cup) { return cup.CwCupInquire >= 1 && IsCupOver(cup); });
  // Sorted by id, so the newest is at the back, where LastCup looks for it.
  Sort(cups, [](const auto& a, const auto& b) { return a->StdCwCupGlobalID < b->StdCwCupGlobalID; });
  return cups;
}
static std::uint32_t LastCup() {   // the present one, if it is over, else the one before it
  const auto& info = Datas<ClanWarCup>().CwcubInfoSimple;
  const auto now = info ? FindMetaData<StdCwCupGlobal>(int(info->stdid)) : Row<StdCwCupGlobal>();
  // Gives 0 when the present cup is unknown or has none before it.
  const int last = !now ? 0 : IsCupOver(*now) ? now->StdCwCupGlobalID : now->LastCwCup;
  const auto cups = OldCups();
  // With 0 the newest cup that is over steps in; if there is none, the 0 is passed on and Choose
  // asks for nothing.
  return std::uint32_t(last || cups.empty() ? last : cups.back()->StdCwCupGlobalID);
}

TerritorialWar2CupMatchRecordUILogic::TerritorialWar2CupMatchRecordUILogic() {
  // The index refers to the names that ReloadDatas put into mCups. Both go through OldCups, so the
  // filter and order there must stay the same for the two.
  mCups->onChosen = [this](int index) { Choose(std::uint32_t(OldCups()[std::size_t(index)]->StdCwCupGlobalID)); };
}
void TerritorialWar2CupMatchRecordUILogic::OnOpen(const Any&) {
  mCup = LastCup();
  // The empty list is what makes ShowUI call Choose; without it a reopened screen would keep the
  // records of another cup.
  mRecords.clear();
}
void TerritorialWar2CupMatchRecordUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  if (mRecords.empty()) Choose(mCup);   // old cups change no more
}
void TerritorialWar2CupMatchRecordUILogic::Choose(std::uint32_t cup) {
  mCup = cup;
  // What belongs to the former cup goes before the request, so it does not stand under the new
  // name while the answer is on its way.
  mRecords.clear();
  mBestFleet->text = "";
  for (auto* hero : {&*mMvp, &*mKiller, &*mHelper}) hero->Show(nullptr);
  ReloadDatas();
  if (cup) SendToServerCwcupFleetRecord(cup);
}
void TerritorialWar2CupMatchRecordUILogic::ReloadDatas() {
  constexpr const char* kPlaces[] = {"guanjun", "yajun", "place_3"};
  List<std::string> names;
  // Stays -1 when the cup is not in the list, for instance with mCup 0.
  int chosen = -1;
  for (const auto& cup : OldCups()) {
    if (cup->StdCwCupGlobalID == int(mCup)) chosen = int(names.size());
    names.push_back(ToText(cup->Name));
  }
  mCups->Show(CupName(mCup), names, chosen);
  mMvp->mRole->text = Localise("ID_Rank_CubMatch_Mvp");
  mKiller->mRole->text = Localise("ID_Rank_CubMatch_Kill");
  mHelper->mRole->text = Localise("ID_Rank_CubMatch_HelpKill");
  mFleets.Fill(mRecords.size(), [&](Tw2CupMatchTeamItem& cell, int i) {
    // The first three rows have a medal and the fourth begins with the number 4. Both nodes are
    // switched in each row, since a cell may be filled again for another place.
    const bool hasMedal = i < int(std::size(kPlaces));
    cell.mPlace.SetActive(hasMedal);
    cell.mNumber.SetActive(!hasMedal);
    if (hasMedal) cell.mPlace->spriteName = kPlaces[i];
    cell.mNumber->text = ToText(i + 1);
    cell.mName->text = mRecords[std::size_t(i)]->fleetname;
    cell.mScore->text = ToText(mRecords[std::size_t(i)]->score);
  });
}
void TerritorialWar2CupMatchRecordUILogic::OnFleets(const TSM_CWCUP_FLEET_RECORD& record) {
  // An answer with stdid 0 names no cup and is accepted; one for cup 4 is dropped when cup 5 is
  // now chosen.
  if (record.stdid && record.stdid != mCup) return;   // another one was chosen meanwhile
  mRecords = record.fleetrecord;
  // Fleets of equal score keep the order in which the server sent them.
  std::stable_sort(mRecords.begin(), mRecords.end(), [](const auto& a, const auto& b) { return a->score > b->score; });
  ReloadDatas();
}
void TerritorialWar2CupMatchRecordUILogic::OnBest(const TSM_CWCUP_MEMBER_BEST& best) {
  // These values are not kept anywhere else. ReloadDatas leaves them alone, so it does not matter
  // whether this or OnFleets comes first.
  mBestFleet->text = best.fleetname;
  mMvp->Show(best.member_mvp);
  mKiller->Show(best.member_atk_kill);
  mHelper->Show(best.member_atk_assist);
}
void TerritorialWar2CupMatchRecordUILogic::Tw2CupMatchRecordPlayerItem::Show(const Ref<TCWC_Player_Detail>& player) {
  constexpr int kPlainFace = 1001;
  // A null player, as Choose passes, hides the whole figure; the old texts may then stay in it
  // unseen.
  mHero.SetActive(bool(player));
  if (!player) return;
  const auto ship = FindMetaData<StdWarship>(int(player->WarshipStdid));
  mName->text = player->role_name;
  // A headicon of 0 means that none is set and gives the plain face.
  mHead->path = GameUtil::SmallHeadIcon(player->headicon ? int(player->headicon) : kPlainFace);
  mShip.SetActive(bool(ship));
  if (ship) mShip->path = PathManager::GetShipIconPath(ship->icon_id);
}
void TerritorialWar2CupMatchRecordUILogic::ShowMembers(int row) {
  // The row is an index into mRecords as sorted by OnFleets, the same order in which the grid was
  // filled.
  Open<Tw2CupMatchRecordMemberPanel>(Tw2CupMatchRecordMemberPanel::Which{mCup, mRecords[std::size_t(row)]->fleetid});
}
