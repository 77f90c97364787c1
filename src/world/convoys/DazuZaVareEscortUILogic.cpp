/*
 * Lets the player choose one of the cargoes on offer and send his escort team with it. ShowUI asks
 * for all the data, the answers land in shared stores, and their events run ReloadDatas, which
 * redraws the cargoes, the team, its bonuses and the day's counts. A touch on a cargo keeps its
 * index together with an encoded copy, and ReloadDatas drops the choice once the offer at that
 * index differs from the copy. ClickEscortStart first asks WhyNot for a reason to refuse, and only
 * then sends the chosen cargo with the team's commander and ships.
 */
#include "world/convoys/DazuZaVareEscortUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/calendar.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/escort_bonuses.h"
#include "data/global/worldmap/escorts.h"
#include "data/global/worldmap/teams.h"
#include "data/prices/shops.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/escorts.h"
#include "handlers/worldmap/sciences.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "net/codec/codec.h"
#include "tables/StdMember.h"
#include "tables/StdSLGEscortLevel.h"
#include "tables/StdSLGEscortParam.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
#include "world/convoys/DazuZaVareEscortReportUILogic.h"
#include "world/raids/DazuZaVarePlunderUILogic.h"
#include "world/raids/PlunderReportInfoUILogic.h"
#include "world/teams/EscortPropertyItem.h"
#include "world/teams/FormationUILogic.h"

const TemplateOf<DazuZaVareEscortUILogic> kTemplate{"DazuZaVareEscortFrame"};
constexpr int kTeam = PROTO_SOCIAL_SLG_COUNTRY::ETeamEscort;

DazuZaVareEscortUILogic::DazuZaVareEscortUILogic()
    : mNews(this, &DazuZaVareEscortUILogic::ReloadDatas, OnDelegateReciveSLGEscortInfo,
            OnDelegateReciveSLGEscortingList, OnDelegateReciveSLGEscortList, OnDelegateReciveSLGReadFightRecord,
            OnDelegateReciveSLGScienceList, OnDelegateReciveSLGPolicyBoxList, OnDelegateReciveSLGPolicyList),
      mStarts(this, &DazuZaVareEscortUILogic::OnReciveSLGStartEscort, OnDelegateReciveSLGEscortStart) {}

static std::uint32_t TeamId() { return Datas<WorldMapTeams>().GetDefaultTeamIndex(kTeam); }

// An index from an earlier opening could point at a different offer by now.
void DazuZaVareEscortUILogic::OnOpen(const Any&) { mChosen = -1; }
void DazuZaVareEscortUILogic::ShowUI(const Any& param) {
  SendSLGGetEscortInfo();
  SendSLGGetEscortItemList();
  SendSLGEscortItemList();
  // Sciences and policies are asked for by country, so without a role in one there is no id to ask
  // with.
  if (const auto role = Datas<Countries>().CountryRoleInfo()) {
    SendGetSLGScienceList(role->CountryID);
    SendSLGetPolicyList(role->CountryID);
    SendSLGetPolicyBoxList(role->CountryID);
  }
  Screen::ShowUI(param);
}

void DazuZaVareEscortUILogic::OnClose() {   // a team that was changed stays so
  // The team is sent at each closing if there is one, without a look at whether it has changed.
  if (const auto team = Datas<WorldMapTeams>().GetTCltTeamData(kTeam, TeamId()))
    SendToServerSLGCountryCOUNTRY_SAVE_TEAMDATA(kTeam, team);
  Close();
}

// The whole record becomes one string, so two offers can be compared by content. An index outside
// the list, -1 among them, gives an empty string.
static std::string CargoAt(int index) {   // all that is known of it
  const auto& offers = Datas<Escorts>().EscortList;
  return index >= 0 && index < int(offers.size()) ? Encode(*offers[std::size_t(index)]) : "";
}
void DazuZaVareEscortUILogic::ReloadDatas() {
  // If he chose index 2 and another cargo now lies there, the strings differ and the choice is
  // dropped. The same happens when only two offers are left, as index 2 then gives an empty
  // string. This has to come before the Fill, because Cargo::Show compares mChosen with its own
  // index to set the mark.
  if (CargoAt(mChosen) != mCargo) mChosen = -1;   // others have come, at last
  mCargoes.Fill(Datas<Escorts>().EscortList.size(), [](Cargo& cargo, int i) { cargo.Show(i); });
  ShowTeam();
  ShowBonuses();
  ShowToday();
}
void DazuZaVareEscortUILogic::Cargo::Show(int index) {
  const auto& cargo = *Datas<Escorts>().EscortList[std::size_t(index)];
  ShowCargo(cargo.CargoLevel, cargo.EscortCargoStdId, cargo.CompleteCargoStdId);
  const auto level = FindMetaData<StdSLGEscortLevel>(cargo.CargoLevel);
  mTime->text = level ? GameUtil::FormatVavUzTimerString(level->CostTimes) : "";
  mSelect.SetActive(Owner<DazuZaVareEscortUILogic>().mChosen == index);
}
void DazuZaVareEscortUILogic::Cargo::OnTouch() {
  auto& screen = Owner<DazuZaVareEscortUILogic>();
  // Index and copy are set together before ReloadDatas runs; with a stale copy it would throw the
  // new choice away at once.
  screen.mChosen = Index();
  screen.mCargo = CargoAt(Index());
  screen.ReloadDatas();
}

void DazuZaVareEscortUILogic::ShowTeam() {
  const auto& teams = Datas<WorldMapTeams>();
  const auto commander = FindMetaData<StdMember>(teams.GetEscortCommonderId(kTeam, TeamId()));
  mCommander->text = commander ? ToText(commander->name) : "";
  List<Row<StdWarship>> ships;
  // An id of 0 is skipped without a lookup, and ids that have no row are left out as well, so the
  // grid shows no gaps.
  for (const std::uint32_t id : teams.GetEscortWarshipList(kTeam, TeamId()))
    if (const auto ship = id ? FindMetaData<StdWarship>(id) : Row<StdWarship>()) ships.push_back(ship);
  mShips.Fill(ships.size(), [&](ShipPicture& cell, int i) { SetShipPicture(*ships[std::size_t(i)], *cell.mPicture); });
}

static void ListBonuses(Label& label, const List<EscortProperty>& bonuses) {
  std::string text;
  // The numbers start at 1 and a line break goes before each bonus but the first: two bonuses give
  // "1. ", a break, then "2. ".
  for (std::size_t i = 0; i < bonuses.size(); ++i)
    text += (i ? "\n" : "") + EscortPropertyItem::GetPrpoerty(bonuses[i], Format("[8D9096]{0}.[-] ", i + 1));
  label.text = bonuses.empty() ? Localise("ID_Rank_NotAvailable") : text;
  label.Fit();
}
void DazuZaVareEscortUILogic::ShowBonuses() {   // the commander's are those of the team that ShowTeam read
  ListBonuses(*mCommanderBonuses, GetCommonderProperty());
  ListBonuses(*mShipBonuses, GetEscortShipProperty());
  ListBonuses(*mCountryBonuses, GetScienceAndPolicyProperty());
}

void DazuZaVareEscortUILogic::ShowToday() {
  const auto rules = GetMetaData<StdSLGEscortParam>(1);
  if (!rules) return;
  const auto& told = Datas<Escorts>().EscortInfo;
  // Until the info has come an empty record takes its place, so the lines below can read it
  // without checks.
  const auto today = told ? told : Ref<PROTO_SOCIAL_SLG_ESCORT::TSCM_ESCORT_INFO>({});
  mEscorting->text = Localise("ID_SLG_EscortingNum", today->EscortingNum, rules->SimultaneousEscortNum);
  mToday->text = Localise("ID_SLG_EscortDailyNum", today->EscortNumToday, today->EscortMaxNumToday);
  mRedPoint.SetActive(HasWorldMapNews());
  mNewReports.SetActive(today->NoReadFightRecord != 0);
  const bool isLeft = today->EscortNumToday < today->EscortMaxNumToday;   // else he asks, and is told why not
  mStart->SetState(isLeft ? Button::State::Normal : Button::State::Disabled, true);
  ShowPriceOfCargoes(*rules, int(today->FreshCargoNumToday));
}
void DazuZaVareEscortUILogic::ShowPriceOfCargoes(const StdSLGEscortParam& rules, int refreshes) {
  // The assignment yields mPrice itself, so price refers to the stored member, and the dialog in
  // ClickRefersh names the same price as this label.
  const PriceTag& price = mPrice = PriceOfCargoes(rules, refreshes);
  const bool takesItem = !price.items.empty();
  // An item goes before money, and only the first item counts. Three pieces of an item show 3 with
  // the item's picture, 50 of a currency shows 50 with its sprite, and a money price of 0 shows
  // ID_Free without a sprite.
  const int amount = takesItem ? price.items[0].count : price.money;
  mCost->text = amount < 1 ? Localise("ID_Free") : ToText(amount);
  NameCurrency(*mCost, amount < 1 ? 0 : takesItem ? price.items[0].id : price.currency);
  StandsFor(mRefresh.Object(), amount < 1 ? kFreeNow : Format("{0} {1}", takesItem, amount));
  mCostItem.SetActive(takesItem);
  mCostType.SetActive(!takesItem && amount > 0);
  if (takesItem) mCostItem->path = GameUtil::GetItemIcon(price.items[0].id);
  mCostType->spriteName = GameUtil::GetNewCurrencyIcon(price.currency);
}

// The first reason found is the one he is told: closed hours, then the limits of the team, then an
// empty list, and last a missing choice.
std::string DazuZaVareEscortUILogic::WhyNot() const {
  const auto rules = GetMetaData<StdSLGEscortParam>(1);
  const auto isNow = [](const std::string& open, const std::string& close) {
    // A window that lacks its opening or closing time counts as open.
    return open.empty() || close.empty() || GameUtil::TheTimeSpan(-1, open, close, CurServerTime());
  };
  // One open window is enough; the refusal needs both to be shut. Without a rules row the hours
  // refuse nothing.
  if (rules && !isNow(rules->DailyOpenTimes1, rules->DailyCloseTimes1) &&
      !isNow(rules->DailyOpenTimes2, rules->DailyCloseTimes2))
    return Localise("ID_SLG_EscortTimeTips", rules->DailyOpenTimes1, rules->DailyCloseTimes1, rules->DailyOpenTimes2,
                    rules->DailyCloseTimes2);
  if (const std::string why = Datas<WorldMapTeams>().CheckEscortWarshipLimit(kTeam, TeamId()); !why.empty()) return why;
  if (Datas<Escorts>().EscortList.empty()) return Localise("ID_SLG_EscortListNull");
  return mChosen < 0 ? Localise("ID_SLG_EscortListSelectTips") : "";
}
void DazuZaVareEscortUILogic::ClickEscortStart() {
  if (const std::string why = WhyNot(); !why.empty()) return ShowToast(why, Refusal);
  const auto& teams = Datas<WorldMapTeams>();
  // WhyNot has already turned away a choice below 0, so only the upper end remains to be checked
  // here.
  if (mChosen < int(Datas<Escorts>().EscortList.size()))
    SendSLGEscortStart(Datas<Escorts>().EscortList[std::size_t(mChosen)]->CargoIndexId,
                       teams.GetEscortCommonderId(kTeam, TeamId()), teams.GetEscortWarshipList(kTeam, TeamId()));
}
void DazuZaVareEscortUILogic::OnReciveSLGStartEscort() {
  // The cargo is under way, so the mark has to go; the ReloadDatas below redraws the cells without
  // it.
  mChosen = -1;
  ShowToast(Localise("ID_SLG_EscortStartTip"), Positive);
  UISoundPlayer::PlayUISound("SLGTransport");
  ReloadDatas();
}

void DazuZaVareEscortUILogic::ClickRefersh() {
  const auto refresh = [this] {
    SendSLGRefershEscortItem();
    // The choice isn't cleared by the click itself but by the action handed to OnceHeAgrees, so it
    // isn't lost merely by asking.
    OnceHeAgrees({this, [this] { mChosen = -1; }});
  };
  // With no high cargo among the offers the request goes out at once. Otherwise a dialog names the
  // price first, and the same refresh runs from its OK button.
  if (!Datas<Escorts>().IsHasHightCargoLevel()) return refresh();
  ShowNewDialog(DialogData(WithPrice(Localise("ID_SLG_HighCargoLevelTip"), mPrice), Localise("ID_OK"),
                           AtPrice(*mCost, {this, refresh}), Localise("ID_Cancel")));
}
void DazuZaVareEscortUILogic::ClickTeam() {
  FormationUILogic::ShowFormation(0, TeamId(), FormationUILogic::Edit, kTeam);
}
void DazuZaVareEscortUILogic::ClickEscortDetials() { Open<DazuZaVareEscortReportUILogic>(); }
void DazuZaVareEscortUILogic::ClickPlunder() {
  // Raiding puts the escort team to the same test as a start does in WhyNot, but needs no cargo
  // and no opening hours.
  const std::string why = Datas<WorldMapTeams>().CheckEscortWarshipLimit(kTeam, TeamId());
  if (!why.empty()) return ShowToast(why, Refusal);
  Open<DazuZaVarePlunderUILogic>();
}
void DazuZaVareEscortUILogic::ClickReport() {
  // The count is zeroed in the store as well. Hiding the mark alone wouldn't last, since the next
  // ShowToday would read the old count and light it again.
  if (const auto& today = Datas<Escorts>().EscortInfo) today->NoReadFightRecord = 0;
  mNewReports.SetActive(false);
  Open<PlunderReportInfoUILogic>();
}
void DazuZaVareEscortUILogic::ClickHelp() { ShowHelp("ID_SLG_miaoshu004"); }
