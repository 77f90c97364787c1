/*
 * Lets the player pick a convoy from a list, pay for a new list or for more raids, and send his
 * escort team against the chosen one. ShowUI sends the requests, and ReloadDatas draws the cells,
 * settles the choice and ends with ShowToday, which works out prices and remaining raids. The
 * choice lives in mChosen as an id that the cells, the details and the raid share. A raid's result
 * comes through mResults and is shown as an animation first, then as a result page.
 */
#include "world/raids/DazuZaVarePlunderUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/worldmap/escorts.h"
#include "data/global/worldmap/teams.h"
#include "data/prices/shops.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/escorts.h"
#include "handlers/worldmap/raids.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "tables/StdSLGCountry.h"
#include "tables/StdSLGEscort.h"
#include "tables/StdSLGEscortParam.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
#include "ui/lists/reading.h"
#include "world/raids/PlunderAnimationResultLogic.h"
#include "world/raids/PlunderMemberInfoUILogic.h"
#include "world/raids/PlunderReportInfoUILogic.h"
#include "world/raids/PlunderResultInfoUILogic.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;

const TemplateOf<DazuZaVarePlunderUILogic> kTemplate{"DazuZaVarePlunderFrame"};
constexpr int kTeam = PROTO_SOCIAL_SLG_COUNTRY::ETeamEscort;

DazuZaVarePlunderUILogic::DazuZaVarePlunderUILogic()
    : mNews(this, &DazuZaVarePlunderUILogic::ReloadDatas, OnDelegateReciveSLGPlunderList,
            OnDelegateReciveSLGEscortInfo),
      mResults(this, &DazuZaVarePlunderUILogic::OnReciveSLGPlunderResult, OnDelegateReciveSLGPlunderResult) {}

void DazuZaVarePlunderUILogic::ShowUI(const Any& param) {
  SendSLGGetEscortENEMY_LIST();
  SendSLGGetPlunderInfoList();
  Screen::ShowUI(param);
}
// Searches the current list each time, so a convoy that is still in a new list stays chosen, and
// one that has left it gives an empty Ref.
Ref<TPlunder> DazuZaVarePlunderUILogic::Chosen() const {
  return FindBy(Datas<Escorts>().PlunderList, &TPlunder::EscortId, mChosen);
}
void DazuZaVarePlunderUILogic::ReloadDatas() {
  const auto& convoys = Datas<Escorts>().PlunderList;
  // This must come before Fill, since the cells compare their ids with mChosen to draw the
  // selection. With 9 chosen, a new list of 7 and 9 keeps 9, while a list of 3 and 4 moves the
  // choice to 3 and scrolls back to the start.
  if (!Chosen()) {
    mChosen = convoys.empty() ? "" : ToText(convoys[0]->EscortId);
    ReadFromStart(*mRoot);   // he must see whom he would raid
  }
  StandsFor(mPlunder.Object(), mChosen);
  mConvoys.Fill(convoys.size(), [&](Convoy& convoy, int i) { convoy.Show(convoys[std::size_t(i)]); });
  mPlunder->isEnabled = mDetails->isEnabled = !convoys.empty();
  ShowToday();
}
void DazuZaVarePlunderUILogic::OnUpdate() {
  // Run on update, so that the countdowns move without a reload of the whole list.
  for (int i = 0; i < mConvoys.Size(); ++i) mConvoys[i].UpdateTime();
}

// A convoy

void DazuZaVarePlunderUILogic::Convoy::Show(const Ref<TPlunder>& convoy) {
  mPlunderInfo = convoy;
  ShowCargo(convoy->CargoLevel, convoy->CargoStdId, convoy->CompleteCargoStdId);
  // A country without a table row gets a blank name and the sprite "none", so a reused cell
  // doesn't keep the flag of the convoy before.
  const auto country = FindMetaData<StdSLGCountry>(int(convoy->CountryID));
  mOwner->text = ToText(convoy->RoleName);
  mCountry->text = country ? ToText(country->des) : "";
  mFlag->spriteName = country ? ToText(country->CountryFlag) : "none";
  mEnemy.SetActive(Datas<Escorts>().EnemyRoleList.Contains(ToText(convoy->RoleID)));
  mSelect.SetActive(Owner<DazuZaVarePlunderUILogic>().mChosen == ToText(convoy->EscortId));
  UpdateTime();
}
void DazuZaVarePlunderUILogic::Convoy::UpdateTime() {
  const auto rules = FindMetaData<StdSLGEscortParam>(1);
  // RestTime is the moment of the end on the server's clock, not a duration: 1000 against a server
  // time of 940 leaves 60 seconds. The widening comes before the subtraction, so a moment already
  // past gives a negative number and not a huge one.
  const std::int64_t left = std::int64_t(mPlunderInfo->RestTime) - CurServerTime();
  // The raid limit is tested first, so a convoy raided often enough says so even while its time
  // still runs. Without the rules row just the time counts.
  mTime->text = rules && int(mPlunderInfo->BePlunderNum) >= rules->EscortBePlunderTimes
                    ? Localise("ID_SLG_BePlunderCountOver")
                : left < 1 ? Localise("ID_SLG_PlunderTimeOver")
                           : GameUtil::RefreshTimeString(left, true);
}
void DazuZaVarePlunderUILogic::Convoy::OnTouch() {
  auto& screen = Owner<DazuZaVarePlunderUILogic>();
  screen.mChosen = ToText(mPlunderInfo->EscortId);
  // A full reload is needed to take the selection mark off the old cell as well as to put it on
  // this one.
  screen.ReloadDatas();
}

// What is left today, and what more costs

static int PriceOfRaid(const Row<StdSLGEscortParam>& rules, std::uint32_t bought) {
  const int purchase = std::min(int(bought) + 1, rules->BuyPlunderNum);
  return purchase < 1 ? 0 : NumberedColumn(rules, "BuyCost", purchase);
}
void DazuZaVarePlunderUILogic::ShowToday() {
  const auto rules = FindMetaData<StdSLGEscortParam>(1);
  // Without the rules row the prices, counters and buttons keep what they showed before.
  if (!rules) return;
  const auto& today = Datas<Escorts>().EscortInfo;
  // The price is stored as well as shown, because the refresh dialog names it later; the local
  // reference is mPrice itself. Until today's numbers are known it is worked out for zero
  // refreshes.
  const PriceTag& price = mPrice = PriceOfPrey(*rules, today ? int(today->FreshEscortNumToday) : 0);
  // An item goes before money, and just the first item of the price is shown.
  const bool takesItem = !price.items.empty();
  const int amount = takesItem ? price.items[0].count : price.money;
  mCost->text = amount < 1 ? Localise("ID_Free") : ToText(amount);
  NameCurrency(*mCost, amount < 1 ? 0 : takesItem ? price.items[0].id : price.currency);
  StandsFor(mRefresh.Object(), !today ? "" : amount < 1 ? kFreeNow : Format("{0} {1}", takesItem, amount));
  mCostItem.SetActive(takesItem);
  mCostType.SetActive(!takesItem && amount > 0);
  if (takesItem) mCostItem->path = GameUtil::GetItemIcon(price.items[0].id);
  mCostType->spriteName = GameUtil::GetNewCurrencyIcon(price.currency);

  // The casts to int let the difference go below zero, where max catches it: 5 allowed and 3 used
  // leave 2, while 5 allowed and 6 used leave 0. Unknown numbers count as none left, which also
  // brings up the buy button.
  const int left = today ? std::max(int(today->PlunderMaxNumToday) - int(today->PlunderNumToday), 0) : 0;
  mLeft->text = Localise("ID_SLG_PlunderLeftNum", left);
  mBuy.SetActive(left < 1);   // one may raid all the same: the server counts, too
  mRobberyIcon->spriteName = GameUtil::GetNewCurrencyIcon(rules->BuyPlunderNumCurrencyType);
  mRobberyCost->text = ToText(PriceOfRaid(rules, today ? today->BuyPlunderNumToday : 0)) + Localise("ID_SLG_goumai001");
}

void DazuZaVarePlunderUILogic::ClickPlunderRefersh() {
  constexpr int kWorthMuch = 7;
  const auto row = FindMetaData<StdSLGEscort>(kWorthMuch);
  const int level = row ? row->Param : 0;
  // The question is asked only if the list holds a convoy at or above the level from the table, as
  // a new list might lose it. An empty list is refreshed at once. If the row is missing the level
  // is 0, so a convoy of level 0 is enough to ask.
  if (!AnyOf(Datas<Escorts>().PlunderList, [&](const auto& convoy) { return int(convoy->CargoLevel) >= level; }))
    return SendSLGGetPlunderRefershList();
  ShowNewDialog(DialogData(WithPrice(Localise("ID_SLG_jielueshuaxin"), mPrice), Localise("ID_OK"),
                           AtPrice(*mCost, {this, SendSLGGetPlunderRefershList}), Localise("ID_Cancel")));
}
void DazuZaVarePlunderUILogic::ClickBuyRobberyNum() {
  const auto rules = FindMetaData<StdSLGEscortParam>(1);
  const auto& today = Datas<Escorts>().EscortInfo;
  if (!rules || !today) return;
  // Reads the count at the time of the call, not the one from when the dialog was built, since the
  // price hangs on it. The -1 can't be a real count, so missing data isn't taken for zero
  // purchases.
  const auto bought = [] {   // each costs more than the one before
    const auto& now = Datas<Escorts>().EscortInfo;
    return now ? int(now->BuyPlunderNumToday) : -1;
  };
  ShowNewDialog(DialogData(Localise("ID_SLG_goumai002", rules->BuyPlunderNum, today->BuyPlunderNumToday,
                                    PriceOfRaid(rules, today->BuyPlunderNumToday),
                                    GameUtil::GetCurrencyText(rules->BuyPlunderNumCurrencyType)),
                           Localise("ID_OK"), AtPrice(bought, {this, SendToServerBuyRobberyNum}),
                           Localise("ID_Cancel")));
}

// The raid

void DazuZaVarePlunderUILogic::ClickPlunder() {
  const auto& teams = Datas<WorldMapTeams>();
  // One index serves the limit check, the commander and the ships, so what was checked is what is
  // sent. The check comes before the look at the choice, so a team that can't go is reported even
  // if no convoy is chosen.
  const std::uint32_t team = teams.GetDefaultTeamIndex(kTeam);
  if (const std::string why = teams.CheckEscortWarshipLimit(kTeam, team); !why.empty()) return ShowToast(why, Refusal);
  // The chosen convoy may have left the list; then nothing is sent.
  if (!Chosen()) return;
  SendSLGPlunderItem(mChosen, teams.GetEscortCommonderId(kTeam, team), teams.GetEscortWarshipList(kTeam, team));
}
void DazuZaVarePlunderUILogic::OnReciveSLGPlunderResult(const TSCM_ESCORT_PLUNDER_RESULT& result) {
  // The callback holds the result through this Ref, because it runs when the animation is closed,
  // long after this handler has returned.
  const Ref<TSCM_ESCORT_PLUNDER_RESULT> told = result;
  PlunderAnimationResultLogic::Show(ToText(result.FightId), [told] { PlunderResultInfoUILogic::Show(told); });
}

void DazuZaVarePlunderUILogic::ClickDetials() {
  if (const auto convoy = Chosen()) PlunderMemberInfoUILogic::Show(convoy);
}
void DazuZaVarePlunderUILogic::ClickPlunderReport() { Open<PlunderReportInfoUILogic>(); }
void DazuZaVarePlunderUILogic::ClickHelp() { ShowHelp("ID_SLG_miaoshu006"); }
