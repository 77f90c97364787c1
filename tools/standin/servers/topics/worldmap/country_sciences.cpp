// What the six countries research, and the policies that they follow.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGEffect.h"
#include "tables/StdSLGPolicy.h"
#include "tables/StdSLGPolicyBox.h"
#include "tables/StdSLGRankingReward.h"
#include "tables/StdSLGScience.h"
#include "tables/StdSLGScienceLv.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/worldmap/convoys.h"
#include "tools/standin/servers/topics/worldmap/countries.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::country_sciences {
using namespace PROTO_SOCIAL_SLG_COUNTRY;

static Room CountryRoom(Room& room, std::uint32_t country) { return room.To(Format("country-{0}", country)); }
// The level takes the last two digits of the id: science 12 at level 3 is row 1203. Null if there
// is no such row.
static Row<StdSLGScienceLv> LevelOf(const TCScience& science) {
  return FindMetaData<StdSLGScienceLv>(int(science.ScienceID * 100 + science.Lv));
}

// A science begins when those before it have come far enough.
static List<Ref<TCScience>>& SciencesOf(Room& room, std::uint32_t country) {
  // Each call adds what has opened since the last, to the kept list itself, so what callers change
  // in it stays.
  auto& sciences = CountryRoom(room, country).Kept(SCM_COUNTRY_SCIENCE_LIST).CScience_List;
  // Read before the loop fills the list: only the first filling gives levels in advance.
  const bool isNew = sciences.empty();
  const auto info = CountryBy(room, country);
  // By id, so that a science begun in this pass can at once open one with a higher id.
  for (const auto& science : SortedBy(&StdSLGScience::id, EveryRow<StdSLGScience>())) {
    bool isOpen = !FindBy(sciences, &TCScience::ScienceID, std::uint32_t(science->id)) && info &&
                  int(info->Lv) >= science->UnLockCountryLv;
    // Up to four predecessors, each with the level it must have; a number below 1 asks for none.
    for (int i = 1; isOpen && i <= 4; ++i) {
      const int before = NumberedColumn(science, "PreScienceid", i);
      const auto other = FindBy(sciences, &TCScience::ScienceID, std::uint32_t(before));
      isOpen = before < 1 || (other && int(other->Lv) >= NumberedColumn(science, "PreLevel", i));
    }
    if (!isOpen) continue;
    TCScience begun{.CountryID = country, .ScienceID = std::uint32_t(science->id)};
    // The first three start at level 5, the next three at 4, and from the thirteenth on at 1, none
    // above its LvMax. With seven begun, 5 - 7 / 3 gives 3. Sciences that open later skip this.
    if (isNew) begun.Lv = std::uint32_t(std::min(science->LvMax, std::max(1, 5 - int(sciences.size()) / 3)));
    // A third of the way into the level: between 100 and 400 it is 200. At ExpMax or above, the
    // next donation would raise the science at once.
    if (const auto level = LevelOf(begun)) begun.Exp = std::uint32_t((level->ExpMin * 2 + level->ExpMax) / 3);
    sciences.push_back(begun);
  }
  return sciences;
}
static void TellSciences(Room& captain, const TCSM_COUNTRY_SCIENCE_LIST& ask) {
  captain.Send(SCM_COUNTRY_SCIENCE_LIST, {.CScience_List = SciencesOf(captain, ask.CountryID)});
}

static void TellCompatriots(Room& captain, std::uint32_t country, auto message, const auto& body) {
  for (const std::string& role : captain.roles())
    if (Room other = captain.To(role); CountryOf(other) == country) other.Send(message, body);
}
// An ask with an item is held against ExpendItemNum, one without against ExpendCurrencyNum. Only
// the amount is compared; what Donate takes comes from the level's row.
static bool NamesPriceOf(const StdSLGScienceLv& level, const TCSM_COUNTRY_SCIENCE_ADDEXP& ask) {
  return ask.Expend_Item.empty() ? int(ask.Expend_Currency->Currency_Num) == level.ExpendCurrencyNum
                                 : int(ask.Expend_Item[0]->Item_Num) == level.ExpendItemNum;
}
// All that can refuse comes before the first change, with the payment last. Only then do the
// counter, his merit and the science go up, so a refusal leaves them as they were.
static void Donate(Room& captain, const TCSM_COUNTRY_SCIENCE_ADDEXP& ask) {
  const auto science = FindBy(SciencesOf(captain, ask.CountryID), &TCScience::ScienceID, ask.ScienceID);
  const auto level = science ? LevelOf(*science) : Row<StdSLGScienceLv>();
  const auto& self = captain.Kept(SCM_COUNTRY_ROLE_MYSELF).Role_Myself;
  // The last level has no span: ExpMin and ExpMax are the same in its row, and it takes no more
  // donations.
  const bool isAtTop = level && level->ExpMax == level->ExpMin;
  if (!level || isAtTop || !self || ask.CountryID != CountryOf(captain))
    return captain.Send(SCM_COUNTRY_ERROR, {.Error = PROTO_ERROR::eError_SLG_Country_InvalidScience});
  if (!NamesPriceOf(*level, ask)) {   // others have reached the next level, which he hasn't seen
    // Goes out ahead of the error, so that his client has the present level and can ask again at
    // its price.
    captain.Send(SCM_COUNTRY_SCIENCE_INFO, {.CScience_Info = science});
    return captain.Send(SCM_COUNTRY_ERROR, {.Error = PROTO_ERROR::eError_SLG_Country_DayDonate_CurrencyCntError});
  }
  const bool isItem = !ask.Expend_Item.empty();
  // A reference into his kept role, so ++count is remembered and goes out with
  // SCM_COUNTRY_ROLE_MYSELF.
  auto& count = isItem ? self->Counter_DayDonate_Item : self->Counter_DayDonate_Money;
  if (count >= (isItem ? self->MaxCounter_DayDonate_Item : self->MaxCounter_DayDonate_Money))
    return captain.Send(SCM_COUNTRY_ERROR,
                        {.Error = std::uint32_t(isItem ? PROTO_ERROR::eError_SLG_Country_DayDonate_Item_CountMax
                                                       : PROTO_ERROR::eError_SLG_Country_DayDonate_Money_CountMax)});
  if (isItem ? !TakeAll(captain, {{std::uint32_t(level->ExpendItem), std::uint32_t(level->ExpendItemNum)}})
             : !Pay(captain, std::uint32_t(level->ExpendCurrencyType), std::uint32_t(level->ExpendCurrencyNum)))
    return;
  ++count;
  // Merit gets the plain AddExp, as EarnMerit raises it by its own boost; raising it here would
  // count that twice. The science gets the boost for research.
  EarnMerit(captain, std::uint32_t(level->AddExp));
  science->Exp += Raised(captain, Boost::Research, std::uint32_t(level->AddExp));
  // Exp isn't set back at a rise, and one donation brings one level at most.
  const bool isRisen = int(science->Exp) >= level->ExpMax;
  if (isRisen) ++science->Lv;
  captain.Send(SCM_COUNTRY_ROLE_MYSELF, captain.Kept(SCM_COUNTRY_ROLE_MYSELF));
  TellCompatriots(captain, science->CountryID, SCM_COUNTRY_SCIENCE_INFO,
                  TSCM_COUNTRY_SCIENCE_INFO{.CScience_Info = science});
  // The new level may be what another science waited for; SciencesOf begins it now.
  if (isRisen) captain.Send(SCM_COUNTRY_SCIENCE_LIST, {.CScience_List = SciencesOf(captain, ask.CountryID)});
}
static void BeginDonationDay(Room& captain) {
  const auto& self = captain.Kept(SCM_COUNTRY_ROLE_MYSELF).Role_Myself;
  if (!self) return;
  self->Counter_DayDonate_Money = self->Counter_DayDonate_Item = 0;
  captain.Tell(SCM_COUNTRY_ROLE_MYSELF);
}
static void Prefer(Room& captain, const TCSM_COUNTRY_SCIENCE_PRIORITY& ask) {
  for (const auto& science : SciencesOf(captain, ask.CountryID)) {
    // At most one science has priority. If 3 has it and he asks for 7, 3 is cleared, 7 is set, and
    // only these two are sent. With Is_Priority off, whichever has it is cleared.
    const bool isIt = science->ScienceID == ask.ScienceID && ask.Is_Priority;
    if (isIt == science->Is_Priority) continue;
    science->Is_Priority = isIt;
    captain.Send(SCM_COUNTRY_SCIENCE_INFO, {.CScience_Info = science});
  }
}

static void TellBoxes(Room& captain, const TCSM_COUNTRY_POLICYBOX_LIST& ask) {
  auto& boxes = CountryRoom(captain, ask.CountryID).Kept(SCM_COUNTRY_POLICYBOX_LIST).PolicyBox_List;
  const auto country = CountryBy(captain, ask.CountryID);
  // Only missing boxes are added, so those already there keep the policy they hold.
  for (const auto& box : SortedBy(&StdSLGPolicyBox::id, EveryRow<StdSLGPolicyBox>()))
    if (country && int(country->Lv) >= box->UnLockCountryLv &&
        !FindBy(boxes, &TPolicyBox::PolicyBoxID, std::uint32_t(box->id)))
      boxes.push_back(
          TPolicyBox{.PolicyBoxID = std::uint32_t(box->id), .CountryID = ask.CountryID, .Equip_PolicyID = ""});
  captain.Send(SCM_COUNTRY_POLICYBOX_LIST, {.PolicyBox_List = boxes});
}
static List<Ref<TPolicy>>& PoliciesOf(Room& room, std::uint32_t country) {
  // Below 0 the uses aren't counted, at 0 they are spent; Publish and GrantPolicies rely on this.
  // A limit of 0 in the table means none, and left as it is would read as spent.
  constexpr int kForEver = -1;
  auto& policies = CountryRoom(room, country).Kept(SCM_COUNTRY_POLICY_LIST).Policy_List;
  // Filled once; later only the uses change. The text made from the id, such as policy-12, is what
  // a box holds in Equip_PolicyID, and PoliciesInEffect builds the same text to compare.
  if (policies.empty())
    for (const auto& policy : SortedBy(&StdSLGPolicy::id, EveryRow<StdSLGPolicy>()))
      policies.push_back(TPolicy{.PolicyID = Format("policy-{0}", policy->id),
                                 .PolicyStdid = std::uint32_t(policy->id),
                                 .CountryID = country,
                                 .Surplus_Count = policy->LimitTimes ? policy->LimitTimes : kForEver});
  return policies;
}
static void TellPolicies(Room& captain, const TCSM_COUNTRY_POLICY_LIST& ask) {
  captain.Send(SCM_COUNTRY_POLICY_LIST, {.Policy_List = PoliciesOf(captain, ask.CountryID)});
}
static void Publish(Room& captain, const TCSM_COUNTRY_POLICY_PUBLISH& ask) {
  constexpr std::uint32_t kDay = 86400;
  constexpr int kPublish = 3;   // StdSLGCountryJobAction
  const std::uint32_t id = CountryOf(captain);
  const auto country = CountryBy(captain, id);
  // A stop time other than 0 means that policies are running. Until EndPolicies sets it back, no
  // others can be published.
  if (!country || country->PolicyPubTimeStop)
    return captain.Send(SCM_COUNTRY_ERROR, {.Error = PROTO_ERROR::eError_SLG_Country_PolicyPublish_PreRuning});
  if (!MayInCountry(captain, kPublish))
    return captain.Send(SCM_COUNTRY_ERROR, {.Error = PROTO_ERROR::eError_SLG_Country_CJobActionNotHandle});
  const auto chosen = Where(PoliciesOf(captain, id), [&](const auto& policy) {
    return FindBy(ask.PolicyBox_List, &TPolicyBox::Equip_PolicyID, policy->PolicyID) != nullptr;
  });
  // One spent policy refuses the whole ask, and does so before the counting down, so that no use
  // is lost.
  if (AnyOf(chosen, [](const auto& policy) { return policy->Surplus_Count == 0; }))
    return captain.Send(SCM_COUNTRY_ERROR, {.Error = PROTO_ERROR::eError_SLG_Country_PolicyNotHave});
  for (const auto& policy : chosen)
    if (policy->Surplus_Count > 0) --policy->Surplus_Count;
  auto& boxes = CountryRoom(captain, id).Kept(SCM_COUNTRY_POLICYBOX_LIST).PolicyBox_List;
  for (const auto& box : ask.PolicyBox_List) PutBy(boxes, box, &TPolicyBox::PolicyBoxID);
  country->PolicyPubTimeStart = std::uint32_t(captain.time());
  // In seconds: published at 1000, they stop at 87400.
  country->PolicyPubTimeStop = country->PolicyPubTimeStart + kDay;
  TellCompatriots(captain, id, SCM_COUNTRY_POLICY_LIST,
                  TSCM_COUNTRY_POLICY_LIST{.Policy_List = PoliciesOf(captain, id)});
  TellCompatriots(captain, id, SCM_COUNTRY_POLICY_PUBLISH, TSCM_COUNTRY_POLICY_PUBLISH{.PolicyBox_List = boxes});
  TellCompatriots(captain, id, SCM_COUNTRY_INFO, TSCM_COUNTRY_INFO{.Country_Info = country});
}
static void EndPolicies(Room& captain) {
  const std::uint32_t id = CountryOf(captain);
  const auto country = id ? CountryBy(captain, id) : nullptr;
  // The first captain whose turn comes at or after the stop time ends the policies for the whole
  // country; the others then find 0 and leave. The 0 also lets Publish through again.
  if (!country || country->PolicyPubTimeStop == 0 || country->PolicyPubTimeStop > captain.time()) return;
  auto& boxes = CountryRoom(captain, id).Kept(SCM_COUNTRY_POLICYBOX_LIST).PolicyBox_List;
  for (const auto& box : boxes) box->Equip_PolicyID = "";
  country->PolicyPubTimeStart = country->PolicyPubTimeStop = 0;
  TellCompatriots(captain, id, SCM_COUNTRY_POLICYBOX_LIST, TSCM_COUNTRY_POLICYBOX_LIST{.PolicyBox_List = boxes});
  TellCompatriots(captain, id, SCM_COUNTRY_INFO, TSCM_COUNTRY_INFO{.Country_Info = country});
}

static bool HelpsConvoys(int effect) {
  constexpr int kConvoys = 5;
  const auto row = effect > 0 ? FindMetaData<StdSLGEffect>(effect) : Row<StdSLGEffect>();
  return row && row->EffectGroup == kConvoys;
}
// Published ones; a country without players always follows one.
static List<Row<StdSLGPolicy>> PoliciesInEffect(Room& captain, std::uint32_t country) {
  const auto all = SortedBy(&StdSLGPolicy::id, EveryRow<StdSLGPolicy>());
  // Any country but the captain's own gets a fixed policy by its number: 22 the first, 23 the
  // second. The table needs two rows at least for this.
  if (country != CountryOf(captain)) return {all[country % 2]};
  const auto& boxes = CountryRoom(captain, country).Kept(SCM_COUNTRY_POLICYBOX_LIST).PolicyBox_List;
  return Where(all, [&](const auto& policy) {
    return FindBy(boxes, &TPolicyBox::Equip_PolicyID, Format("policy-{0}", policy->id)) != nullptr;
  });
}
static int RaisedByCountry(Room& captain, Boost kind) {
  const std::uint32_t country = CountryOf(captain);
  int sum = 0;
  const auto add = [&](int effect) {
    const auto row = effect > 0 ? FindMetaData<StdSLGEffect>(effect) : Row<StdSLGEffect>();
    if (row && row->EffectType == int(kind)) sum += row->EffectValue;
  };
  // Comes before the lists are asked for, as SciencesOf would otherwise go to the room of a
  // country 0.
  if (!country) return 0;
  // Only the row of the present level counts, so its effect is the whole bonus and not a step on
  // top of lower levels.
  for (const auto& science : SciencesOf(captain, country))
    if (const auto level = LevelOf(*science)) add(level->BindEffect1);
  for (const auto& policy : PoliciesInEffect(captain, country)) {
    add(policy->BindEffect1);
    add(policy->BindEffect2);
  }
  return sum;
}
const Boosts kCountryBoosts{RaisedByCountry};
static void SendFuel(Room& captain) {   // what his country has for him each morning
  // The base is 0, so the boosts alone make up the fuel, and without them nothing is given.
  if (const std::uint32_t fuel = Raised(captain, Boost::DailyFuel, 0)) Give(captain, kFuelItem, fuel);
}
const Events kPolicyEvents{{EachSecond, EndPolicies}, {EachMorning, SendFuel}, {EachMorning, BeginDonationDay}};
const Answers kCountrySciences{{CSM_COUNTRY_SCIENCE_LIST, TellSciences}, {CSM_COUNTRY_SCIENCE_ADDEXP, Donate},
                               {CSM_COUNTRY_SCIENCE_PRIORITY, Prefer},   {CSM_COUNTRY_POLICYBOX_LIST, TellBoxes},
                               {CSM_COUNTRY_POLICY_LIST, TellPolicies},  {CSM_COUNTRY_POLICY_PUBLISH, Publish}};
}

standin::ConvoyHelp standin::ConvoyHelpOf(Room& captain, std::uint32_t country) {
  using namespace country_sciences;
  // Sciences are passed on with their levels, policies by their effects alone; one with two such
  // effects gives two entries. For a country other than the captain's the policy is the fixed one
  // of PoliciesInEffect.
  ConvoyHelp help;
  for (const auto& science : SciencesOf(captain, country))
    if (const auto level = LevelOf(*science); level && HelpsConvoys(level->BindEffect1))
      help.sciences.push_back({science->ScienceID, science->Lv});
  for (const auto& policy : PoliciesInEffect(captain, country))
    for (const int effect : {policy->BindEffect1, policy->BindEffect2})
      if (HelpsConvoys(effect)) help.effects.push_back(std::uint32_t(effect));
  return help;
}

void standin::GrantPolicies(Room& room, std::uint32_t country, std::uint32_t place) {   // further uses
  using namespace country_sciences;
  constexpr int kCountries = 2000;   // of StdSLGRankingReward
  // A row counts if its RankTop is the place. Its numbered columns are read up to the first
  // without a policy, so a gap hides those after it.
  for (const auto& row : RowsWhere(&StdSLGRankingReward::SLGRankingStdID, kCountries))
    for (int i = 1; row->RankTop == int(place) && NumberedColumn(row, "RewardPolicyId", i) > 0; ++i) {
      const auto policy = FindBy(PoliciesOf(room, country), &TPolicy::PolicyStdid,
                                 std::uint32_t(NumberedColumn(row, "RewardPolicyId", i)));
      // Spent policies can be used again: 0 and 2 make 2. Those at -1 are left out, as adding 2
      // would make 1 and turn a policy without limit into one with a single use.
      if (policy && policy->Surplus_Count >= 0) policy->Surplus_Count += NumberedColumn(row, "PolicyCount", i);
    }
}
