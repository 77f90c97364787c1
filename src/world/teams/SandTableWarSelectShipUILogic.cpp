/*
 * Lets the player pick several ships for one war team. ReloadDatas takes the ships of the chosen
 * filter, drops those that the rules or another place in a team exclude, and notes in mHeld what
 * the team has already. Touches put ids into mSelectShipArray or take them out, and ShowCounts
 * weighs both lists against the limits. The team stays as it is until OnSureOk passes the choice
 * to SLGMapFormationUILogic::AddShips.
 */
#include "world/teams/SandTableWarSelectShipUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "core/text/colours.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/worldmap/war_rules.h"
#include "data/global/worldmap/war_teams.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/world_map.h"
#include "lobby/ship_strip/ship_order.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarship.h"
#include "tables/StdWarship.h"
#include "world/teams/EscorAddShipItem.h"
#include "world/teams/SLGMapFormationUILogic.h"

const TemplateOf<SandTableWarSelectShipUILogic> kTemplate{"SandTableWarSelectShipFrame"};

constexpr int kTypes = 6, kAll = 8;   // types of ships; the rule that limits a whole team
static int MostOfType(int type) {     // the last two share a rule
  constexpr int kFirst = 10, kLast = 14;
  // Type 1 reads parameter 10 and type 5 reads 14; type 6 would read 15 but is held at 14.
  return WarParam(std::min(kFirst + type - 1, kLast));
}

SandTableWarSelectShipUILogic::SandTableWarSelectShipUILogic()
    : mNews(this, &SandTableWarSelectShipUILogic::OnUpdate, OnReceiveSLGWarhipList) {}

static bool SailsInATeam(std::uint32_t ship) {
  return AnyOf(Datas<WarTeams>().RoleWarTeam, [&](const auto& team) {
    // Looks at the teams with their unsaved changes, so a ship just put into another team is
    // taken. The team being filled is searched, too, which keeps its own ships out of the list.
    const auto shown = Datas<WarTeams>().GetSettingTeamWar(team->TeamID);
    return AnyOf(shown->WarshipList, [&](const auto& one) { return one->WarshipStdId == ship; });
  });
}

void SandTableWarSelectShipUILogic::OnOpen(const Any& param) {
  constexpr int kCruisers = 1;
  if (const auto* team = param.TryGet<std::string>()) mTeam = *team;
  mSelectShipArray.clear();
  ReloadDatas();   // only types that are offered can be chosen
  mFilters->Choose(kCruisers);
  // The first ReloadDatas ran before the type was chosen, so the list is built again for it.
  OnFilter();
}
void SandTableWarSelectShipUILogic::ShowUI(const Any& param) {
  SendSLGGetWarhipList();
  Screen::ShowUI(param);
}

static bool IsAdmitted(const AWarship& ship) {
  const SLGMapParam rules = GetSLGMapParam();
  const auto row = ship.GetStdWarship();
  const int rank = int(ship.Rank());
  // Both bounds are included: with stars from 3 to 5, a ship whose level is 3 or 5 passes and one
  // of 6 doesn't. Rank 0 fails whatever the lower bound is.
  return row && rank > 0 && FindMetaData<StdSLGWarship>(row->id) && row->level >= rules.ShipMinStar &&
         row->level <= rules.ShipMaxStar && rank >= rules.ShipMinRank && rank <= rules.ShipMaxRank;
}

void SandTableWarSelectShipUILogic::ReloadDatas() {
  mHeld.clear();
  if (const auto team = Datas<WarTeams>().GetSettingTeamWar(mTeam))
    for (const auto& ship : team->WarshipList)
      if (ship->WarshipStdId) mHeld.push_back(ship->WarshipStdId);
  std::erase_if(mSelectShipArray, SailsInATeam);   // meanwhile
  mFilters->Offer({GetSLGMapParam().ShipMinStar, GetSLGMapParam().ShipMaxStar}, [](int) { return true; });
  mShipLists = Where(mFilters->Ships(), [](const Ref<AWarship>& ship) {
    return IsAdmitted(*ship) && !SailsInATeam(ship->StdWarshipID());
  });
  // Sorted before the grid is filled, because ShowMember finds a ship by her row in mShipLists.
  SortByStrength(mShipLists, 0);
  mShipMember.Fill(mShipLists.size());
  ShowCounts();
}
void SandTableWarSelectShipUILogic::OnFilter() {
  ReloadDatas();
  mShipMember.ShowFromStart();
}
void SandTableWarSelectShipUILogic::OnUpdate() {
  for (int i = 0; i < mShipMember.Size(); ++i) mShipMember[i].Compute();
}

// A ship

void SandTableWarSelectShipUILogic::ShowMember(Member& cell, int row) {
  const Ref<AWarship>& ship = mShipLists[std::size_t(row)];
  // The choice is kept by id, not by row, so it outlasts a change of filter or order.
  cell.Show(ship, mSelectShipArray.Contains(ship->StdWarshipID()));
}
static float FigureOf(std::uint32_t ship, int property) {
  const auto rules = FindMetaData<StdSLGWarship>(int(ship));
  return rules ? EscortShipProperty::Of(rules, 0, property, {}).value : 0;
}
void SandTableWarSelectShipUILogic::Member::Show(const Ref<AWarship>& ship, bool isChosen) {
  enum { kAttack = 2, kSpeed, kRounds };
  mShip = ship->StdWarshipID();
  mFace->Show(*ship);
  mSelect.SetActive(isChosen);
  mShipAttack->text = ToText(int(FigureOf(mShip, kAttack)));
  mShipSpeed->text = ToText(int(FigureOf(mShip, kSpeed)));
  mShipRound->text = ToText(int(FigureOf(mShip, kRounds)));
  Compute();
}
void SandTableWarSelectShipUILogic::Member::Compute() {
  const float most = FigureOf(mShip, 1);
  const auto known = ValueAt(Datas<WarTeams>().mWarhipDic, mShip);
  // A ship that isn't in mWarhipDic is taken to be at full strength, with no time left to wait.
  const int now =
      known ? GetSLGWarshipCurHp(float(known->CurHp), most, known->RecoverEndTime, known->RecoverStartTime) : int(most);
  const std::int64_t left = known ? std::int64_t(known->RecoverEndTime) - CurServerTime() : 0;
  mShipHp->text = Format("{0}/{1}", Marked(true, ToText(std::min(now, int(most)))), int(most));
  // Without a row in StdSLGWarship most is 0, and the bar stays empty instead of dividing by it.
  // With 300 of 1200 it stands at 0.25.
  mStrengthBar->Set(most > 0 ? float(now) / most : 0);
  mHpTime->text = GameUtil::TimeLeft(left);
}
void SandTableWarSelectShipUILogic::Member::OnSelectTop() {
  auto& screen = Owner<SandTableWarSelectShipUILogic>();
  auto& chosen = screen.mSelectShipArray;
  if (chosen.Contains(mShip))
    std::erase(chosen, mShip);
  else
    chosen.push_back(mShip);
  // A touch isn't refused when there are too many: ShowCounts marks the excess, and OnSureOk turns
  // it down.
  mSelect.SetActive(chosen.Contains(mShip));
  screen.ShowCounts();
}

// How many

int SandTableWarSelectShipUILogic::CountOfType(int type) const {
  int count = 0;
  for (const auto* ships : {&mHeld, &mSelectShipArray})
    for (const std::uint32_t ship : *ships) {
      const auto row = FindMetaData<StdWarship>(int(ship));
      // Adds 1 or 0. A ship without a row belongs to no type here but still counts in the total.
      count += row && row->type == type;
    }
  return count;
}
static std::string Counted(int count, int most) {
  const std::string text = Format("{0}/{1}", count, most);
  // Reaching the limit is allowed: 3/3 stays plain, 4/3 is marked.
  return count > most ? Marked(false, text) : text;
}
void SandTableWarSelectShipUILogic::ShowCounts() {
  const int all = int(mHeld.size() + mSelectShipArray.size()), most = WarParam(kAll);
  mTypes.Fill(kTypes, [&](TypeCount& cell, int i) {
    cell.mIcon->spriteName = PlayerShipHelper::GetNewShipType_D(i + 1);
    cell.mCount->text = Counted(CountOfType(i + 1), MostOfType(i + 1));
  });
  mSelectShipAllCountLabel->text =
      Localise("ID_StdSLGWarjiemianmiaoshu008", all > most ? Marked(false, ToText(all)) : ToText(all), most);
}

void SandTableWarSelectShipUILogic::OnSureOk() {
  bool isTooMany = int(mHeld.size() + mSelectShipArray.size()) > WarParam(kAll);
  for (int type = 1; type <= kTypes; ++type) isTooMany |= CountOfType(type) > MostOfType(type);
  if (isTooMany) return ShowToast(Localise("ID_SandTableWarSelectShipUILogic_SureOkToast"));
  // AddShips asks once more whether the team may change; this screen closes whatever the outcome.
  GetUI<SLGMapFormationUILogic>().AddShips(mSelectShipArray);
  Close();
}
