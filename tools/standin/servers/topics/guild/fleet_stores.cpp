// What a fleet has: experience, sciences and the common stores, all from what its members give; and red packages.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/WARSHIP.h"
#include "tables/StdCurrency.h"
#include "tables/StdFleetLevel.h"
#include "tables/StdFleetRedPack.h"
#include "tables/StdFleetScience.h"
#include "tables/StdFleetScienceDonate.h"
#include "tables/StdFleetSupplies.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSendFleetMailParam.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_CLIENT_FLEET;
using namespace PROTO_ERROR;

namespace standin {
// Keeps what a fleet owns and grows by, and changes it as members give, ask or pay. A gift is
// checked, then taken, then turned into points for the giver and experience for the fleet or for
// one science. The same points fill the daily red packages, and purchases fill the weekly ones.
// Stores and fill belong to the fleet's room, while each member's own room keeps how far he has
// got with the packages. Whoever changes a store must call TellStore afterwards, and full packages
// must be handed out before their numbers are cleared.
enum SafeItems { kSilver = 2101, kGold = 2102 };   // of the fleet: the same numbers stand for a captain's own money

// Common stores

std::uint64_t& InStore(Room& fleet, std::uint32_t item) {
  return FindOrAdd(fleet.Kept(SM_SHARE_POOL).share_items, &TShareItem::unStdId, {.unStdId = item}).llCount;
}
// The last count told of each item lets TellStore see a fall, which the new count alone wouldn't
// show.
struct StoresTold {   // by fleet
  std::map<std::string, std::map<std::uint32_t, std::uint64_t>> counts;
  std::map<std::string, double> shrunk;   // when
};
void TellStore(Room& fleet, std::uint32_t item) {
  const std::uint64_t count = InStore(fleet, item);
  auto& told = fleet.State<StoresTold>();
  // An item not told before starts at the highest 64-bit number, so its first telling counts as a
  // fall too. For a known item insert changes nothing and gives the count told last.
  const auto before = told.counts[fleet.role].insert({item, ~0ull}).first;
  if (std::exchange(before->second, count) > count) told.shrunk[fleet.role] = fleet.now();
  TellFleet(fleet, SM_UPDATE_SHARE_ITEM, {.share_item = TShareItem{item, count}});
}
bool HasStoreJustShrunk(Room& fleet) {
  constexpr double kOnTheWay = 3;   // seconds
  const auto& shrunk = fleet.State<StoresTold>().shrunk;
  const auto last = shrunk.find(fleet.role);
  // A fall at second 100 counts until just before 103. A fleet with no fall noted gives false.
  return last != shrunk.end() && fleet.now() < last->second + kOnTheWay;
}
static bool MayHandOut(Room& room, Room& fleet) {
  const auto self = MemberOf(fleet, room.role);
  if (self && (self->job == EFleetJob_Captain || HoldsPower(fleet, *self, Power::Quartermaster))) return true;
  TellFleet(room, eError_Fleet_NotEnough_Limit);
  return false;
}
// Hands items from the common store to one member. If the store is short and the item is for sale,
// one batch is bought with the fleet's money first. With 2 held and a DistributionNum of 10, a
// request for 5 leaves 7; a request for 20 is refused, and the 12 stay in the store.
static void HandOut(Room& room, const TCM_ASK_DISPATCH_SHARE_ITEM& ask) {
  Room fleet = FleetOf(room);
  if (!MayHandOut(room, fleet)) return;
  const auto target = MemberOf(fleet, ask.tar_RoleId);
  if (!target) return TellFleet(room, eError_Fleet_Target_NotExist, {ask.tar_RoleId});
  std::uint64_t& held = InStore(fleet, ask.unStdId);
  const auto supply = FindMetaData<StdFleetSupplies>(int(ask.unStdId));
  if (held < ask.llCount && supply && supply->Sale == 1) {   // bought for the fleet's own money
    const auto money = std::uint32_t(supply->SaleCurrencyType);
    const std::uint64_t price = std::uint64_t(supply->SaleCurrencyNum);
    if (InStore(fleet, money) < price) return TellFleet(room, eError_Fleet_Not_Enough_Item);
    InStore(fleet, money) -= price;
    TellStore(fleet, money);
    InStore(fleet, ask.unStdId) += std::uint64_t(supply->DistributionNum);
  }
  // Looks the count up again because the purchase may have raised it. A request for 0 never buys,
  // as no count is below 0, and is refused here.
  if (ask.llCount == 0 || InStore(fleet, ask.unStdId) < ask.llCount) {
    TellStore(fleet, ask.unStdId);
    return TellFleet(room, eError_Fleet_Not_Enough_Item);
  }
  InStore(fleet, ask.unStdId) -= ask.llCount;
  TellStore(fleet, ask.unStdId);
  if (room.roles().Contains(std::string(ask.tar_RoleId))) {
    Room his = room.To(ask.tar_RoleId);
    Give(his, ask.unStdId, std::uint32_t(ask.llCount));
  }
  Note(fleet, *MemberOf(fleet, room.role), EDynamicType_DispatchPool,
       {target->name, std::to_string(ask.unStdId), std::to_string(ask.llCount)});
  TellFleet(room, eError_Fleet_Dispatch_Sucess);
}

// Experience

void OpenSciences(Room& fleet) {
  TSM_FLEET_INFO& info = InfoOf(fleet);
  TSM_ADD_SCIENCE opened;
  for (const auto& row : EveryRow<StdFleetScience>())
    if (int(info.level) >= int(row->Unlock) &&
        !FindBy(info.ScienceData, &TScienceData::ScienceID, std::uint32_t(row->id)))
      opened.ScienceData.push_back(TScienceData{.ScienceID = std::uint32_t(row->id)});
  if (opened.ScienceData.empty()) return;
  for (const auto& science : opened.ScienceData) info.ScienceData.push_back(*science);
  TellFleet(fleet, SM_ADD_SCIENCE, opened);
}
void GainExperience(Room& fleet, std::uint32_t experience) {
  TSM_FLEET_INFO& info = InfoOf(fleet);
  // A max_exp of 0 marks the highest level, where experience is no longer gathered.
  if (info.max_exp <= 0) return;
  info.exp += experience;
  // One gift can bring several levels. With 250 experience and needs of 100 and then 120, the
  // first round leaves 150, the second 30. The need is read anew after each round because the
  // level has changed it.
  for (int needed = info.max_exp; needed > 0 && int(info.exp) >= needed; needed = info.max_exp) {
    info.exp -= std::uint32_t(needed);
    const auto next = GetMetaData<StdFleetLevel>(int(++info.level));
    info.max_exp = next ? next->MaxExp : 0;
    // At the top nothing is left to fill, so the rest is dropped.
    if (info.max_exp == 0) info.exp = 0;
    TellFleet(fleet, SM_LEVEL_UP,
              {.old_level = info.level - 1, .new_level = info.level, .is_max_level = info.max_exp == 0});
    // Must follow the new level, which decides what is unlocked.
    OpenSciences(fleet);
    ReviewRaids(fleet);
  }
  TellFleet(fleet, SM_UPDATE_LEVEL_INFO,
            {.level = info.level, .exp = info.exp, .max_exp = info.max_exp, .max_member = info.max_member});
}
// Credits the same points three times: to the member's contribution, to his own fleet score and to
// the fleet's daily red packages. The caller must have made sure that he is a member, for the
// entry is used without a check.
static void Thank(Room& room, Room& fleet, std::uint32_t points) {
  TellFleet(room, eError_Fleet_Donate_Success);
  const auto self = MemberOf(fleet, room.role);
  self->contribute += points;
  TellFleet(fleet, SM_UPDATE_CONTRIBUTE, {.mem_roleId = room.role, .contribute = self->contribute});
  Earn(room, WARSHIP::ECurrencyType_FleetScore, points);
  AddActivity(fleet, points);
  Did(room, Goal::DONATE);
}
static void Donate(Room& room, const TCM_DONATE& ask) {
  constexpr int kDonations = 24;   // item_type
  if (!IsInFleet(room)) return TellFleet(room, eError_Fleet_NotExistFleet);
  Room fleet = FleetOf(room);
  const auto item = FindMetaData<StdItem_Stuff>(int(ask.id));
  if (!item || item->item_type != kDonations || !ask.num) return TellFleet(room, eError_Fleet_Donate_ItemError);
  const auto held = ItemOfKind(room, ask.id);
  if (!held || held->Count < ask.num) return TellFleet(room, eError_Fleet_Donate_ItemLack);
  // Asked before anything is taken, so a fleet at its highest level costs the giver no items.
  if (InfoOf(fleet).max_exp <= 0) return TellFleet(room, eError_Fleet_Max_Fleet_Level);
  Take(room, held, ask.num);
  // Three items with a param2 of 5 and a param1 of 20 give 15 points to the member and 60
  // experience to the fleet.
  Thank(room, fleet, ask.num * std::uint32_t(item->item_to_xxx_param2));
  GainExperience(fleet, ask.num * std::uint32_t(item->item_to_xxx_param1));
  NoteOfToday(fleet, *MemberOf(fleet, room.role), EDynamicType_Donate, ask.id, ask.num);
}

// Sciences

struct Gift {   // one of the ways to bring a science on
  std::uint32_t step = 0, points = 0, experience = 0;
};
// The ways to give stand side by side in one row, told apart by the number at the end of the
// column names. The first whose type and value both match is taken. No match gives a step of 0,
// which Research refuses.
static Gift GiftOf(const Row<StdFleetScienceDonate>& row, const TCM_FleetScience_AddExp& ask) {
  for (const int place : {1, 11, 2, 22}) {
    // The numbers become unsigned, so a negative one is made 0 instead of a huge amount.
    const auto column = [&](const char* name) { return std::uint32_t(std::max(NumberedColumn(row, name, place), 0)); };
    if (column("donate_type") == ask.DonateType && column("donate_type_value") == ask.DonateTypeValue)
      return {column("donate_type_num"), column("donate_integral"), column("donate_exp")};
  }
  return {};
}
// Takes the price from the member's money, the fleet's store or, for any other type, the member's
// items. It takes DonateNum as it stands, so Research has to cut that down beforehand. On false
// the refusals made here have been told, and the caller must give nothing.
static bool Collect(Room& room, Room& fleet, const TCM_FleetScience_AddExp& ask) {
  if (ask.DonateType == EDonateTYpe_Currency) {
    if (CanPay(room, ask.DonateTypeValue, ask.DonateNum)) return Pay(room, ask.DonateTypeValue, ask.DonateNum);
    TellFleet(room, eError_Fleet_NotEnough_Money, {std::to_string(ask.DonateTypeValue), std::to_string(ask.DonateNum)});
    return false;
  }
  if (ask.DonateType == EDonateTYpe_Fleet_Currency) {
    if (!MayInFleet(room, fleet, "FleetGoldShow")) return false;
    if (InStore(fleet, ask.DonateTypeValue) < ask.DonateNum) {
      TellFleet(room, eError_Fleet_Not_Enough_Item);
      return false;
    }
    InStore(fleet, ask.DonateTypeValue) -= ask.DonateNum;
    TellStore(fleet, ask.DonateTypeValue);
    return true;
  }
  const auto held = ItemOfKind(room, ask.DonateTypeValue);
  if (!held || held->Count < ask.DonateNum) {
    TellFleet(room, eError_Fleet_Donate_ItemLack);
    return false;
  }
  return Take(room, held, ask.DonateNum);
}
// How many steps the science can still use before its last level. With 30 experience and needs of
// 100 and 200 ahead, 270 are missing; at 50 a step that is (270 + 49) / 50 = 6, rounded up.
static std::uint32_t StepsToTop(const TScienceData& science, const Row<StdFleetScience>& row, const Gift& gift) {
  std::int64_t missing = -std::int64_t(science.ScienceExp);
  // The first level without a positive need ends the sum, as it lies beyond the top.
  for (int level = int(science.ScienceLevel) + 1, exp; (exp = NumberedColumn(row, "exp", level)) > 0; ++level)
    missing += exp;
  // At least 1, for a gift without experience would otherwise divide by 0.
  const std::int64_t each = std::max(gift.experience, 1u);
  return std::uint32_t(std::max<std::int64_t>((missing + each - 1) / each, 1));
}
// Brings one science on by a gift in whole steps. All checks come before Collect, and all changes
// to the science after it, so a refused payment leaves the science as it was.
static void Research(Room& room, const TCM_FleetScience_AddExp& wanted) {
  TCM_FleetScience_AddExp ask = wanted;
  if (!IsInFleet(room)) return TellFleet(room, eError_Fleet_NotExistFleet);
  Room fleet = FleetOf(room);
  const auto science = FindBy(InfoOf(fleet).ScienceData, &TScienceData::ScienceID, ask.ScienceID);
  const auto row = GetMetaData<StdFleetScience>(int(ask.ScienceID));
  const auto gifts = row ? GetMetaData<StdFleetScienceDonate>(row->upgrade_Id) : Row<StdFleetScienceDonate>();
  if (!science || !gifts) return TellFleet(room, eError_Fleet_NotFIndScience);
  const Gift gift = GiftOf(gifts, ask);
  if (!gift.step || ask.DonateNum < gift.step) return TellFleet(room, eError_Fleet_Donate_ItemError);
  // Reads the level at each call, so after a rise the same words mean the level after that.
  const auto next = [&](const char* column) { return NumberedColumn(row, column, int(science->ScienceLevel) + 1); };
  if (next("exp") < 1 || int(InfoOf(fleet).level) < next("fleet_level"))
    return TellFleet(room, eError_Fleet_ScienceExpFull);
  const std::uint32_t times = std::min(ask.DonateNum / gift.step, StepsToTop(*science, row, gift));
  // Only whole, usable steps are paid for: 25 offered at a step of 10 makes 2 steps and takes 20.
  ask.DonateNum = times * gift.step;   // others may have given the rest
  if (!Collect(room, fleet, ask)) return;
  science->ScienceExp += times * gift.experience;
  while (next("exp") > 0 && int(science->ScienceExp) >= next("exp")) {
    science->ScienceExp -= std::uint32_t(next("exp"));
    ++science->ScienceLevel;
    Note(fleet, *MemberOf(fleet, room.role), EDynamicType_Science_LevelUp,
         {std::to_string(ask.ScienceID), std::to_string(science->ScienceLevel)});
  }
  // Past the last level there is no need to count towards, so the surplus is dropped.
  if (next("exp") < 1) science->ScienceExp = 0;
  // A new level may have raised the number of places, so they are counted now and not at the next
  // second.
  ReviewPlaces(fleet);
  Thank(room, fleet, times * gift.points);
  TellFleet(fleet, SM_UPDATE_SCIENCE, {.ScienceData = *science});
  NoteOfToday(fleet, *MemberOf(fleet, room.role), EDynamicType_Donate, ask.DonateTypeValue, ask.DonateNum,
              ask.DonateType == EDonateTYpe_Fleet_Currency);
}
static void ChooseTarget(Room& room, const TCM_DONATE_CHANGESCIENCE& ask) {
  Room fleet = FleetOf(room);
  if (!MayInFleet(room, fleet, "DonateChange")) return;
  InfoOf(fleet).DonateChangeID = ask.ScienceID;
  TellFleet(fleet, SM_UPDATE_DONATECHANGE, {.ScienceID = ask.ScienceID});
}

// Red packages: all fill them together, and each opens his own; the next one waits behind it.

static std::uint32_t& Filled(Room& fleet, int kind) {
  auto& all = fleet.Kept(SM_FLEET_REDPACKAGE_INFO).fleetRedPackageInfo;
  while (all.size() < Reacharge) all.push_back(TFleetRedPackageInfo{});
  return all[std::size_t(kind - 1)]->process;
}
// Kept in each member's room for each kind, as the id of the package he may open next. 0 means he
// hasn't begun, and TellPackages then puts in the first one for the fleet's level.
const NumberName kNextPackage{"red package {0}"};
// Having opened all needs a mark of its own, because the next id stays on the last package.
const NumberName kPackagesOver{"opened all red packages {0}"}, kSawPackages{"saw red packages {0}"};
static Row<StdFleetRedPack> FirstPackage(int kind, int level) {
  return FirstRow<StdFleetRedPack>(
      [=](const StdFleetRedPack& row) { return row.TaskType == kind && row.FleetLevel == level; });
}
void GoOnWithPackages(Room& room) {   // who changed back and forth would have them all anew
  Room fleet = FleetOf(room);
  for (const int kind : {int(Active), int(Reacharge)}) {
    std::int64_t& next = room.Number(kNextPackage, kind);
    const auto old = FindMetaData<StdFleetRedPack>(int(next));
    const auto first = FirstPackage(kind, int(InfoOf(fleet).level));
    // Keeps his place in the row when the level differs. If he was at 105 where the old level
    // began at 103, and the new one begins at 203, he goes on at 205. This needs the ids of one
    // kind and level to follow each other.
    if (old && first) next = first->id + old->id - FirstPackage(kind, old->FleetLevel)->id;
  }
}
void TellPackages(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  TSM_FLEET_REDPACKAGE_INFO told;
  for (const int kind : {int(Active), int(Reacharge)}) {
    std::int64_t& next = room.Number(kNextPackage, kind);
    const auto first = FirstPackage(kind, int(InfoOf(fleet).level));
    if (!next && first) next = first->id;
    // Fill tells absent members as well, so only one who is there gets the mark that
    // SendPackagesAfter asks for.
    if (room.isThere()) room.Number(kSawPackages, kind) = 1;
    told.fleetRedPackageInfo.push_back(
        TFleetRedPackageInfo{std::uint32_t(next), Filled(fleet, kind), room.Number(kPackagesOver, kind) != 0});
  }
  room.Send(SM_FLEET_REDPACKAGE_INFO, told);
}
static Row<StdFleetRedPack> FullPackage(Room& room, int kind) {   // his next one; none: it isn't full, or he had all
  Room fleet = FleetOf(room);
  const auto row = FindMetaData<StdFleetRedPack>(int(room.Number(kNextPackage, kind)));
  // The fill is compared and not used up, so one member's opening takes nothing from the others,
  // and a single large gift can make several packages full in a row.
  const bool isFull = row && !room.Number(kPackagesOver, kind) && int(Filled(fleet, kind)) >= row->Param;
  return isFull ? row : Row<StdFleetRedPack>();
}
// Moves the member on to his next package and draws the amount, so it must be called once for each
// package and only with one that FullPackage gave.
static std::uint32_t TakeOut(Room& room, const Row<StdFleetRedPack>& package) {   // what is in it
  const auto next = FindMetaData<StdFleetRedPack>(package->id + 1);
  // Ids run on into other kinds and levels, so a following row alone doesn't mean that there is
  // more for him.
  const bool isLast = !next || next->TaskType != package->TaskType || next->FleetLevel != package->FleetLevel;
  if (isLast)
    room.Number(kPackagesOver, package->TaskType) = 1;
  else
    room.Number(kNextPackage, package->TaskType) = next->id;
  // Both limits can be drawn: 10 to 15 gives a difference of 5, and a remainder by 6 adds 0 to 5.
  // An upper limit below the lower one always gives the lower.
  const int more = std::max(package->UpperLimit_1 - package->LowerLimit_1, 0);
  return std::uint32_t(package->LowerLimit_1) + std::uint32_t(gChance() % std::size_t(more + 1));
}
static void Fill(Room& fleet, int kind, std::uint32_t points) {
  Filled(fleet, kind) += points;
  for (const std::string& role : PlayedMembers(fleet)) {
    Room his = fleet.To(role);
    TellPackages(his);
  }
}
void AddActivity(Room& fleet, std::uint32_t points) { Fill(fleet, Active, points); }
void AddPurchase(Room& fleet, std::uint32_t diamonds) { Fill(fleet, Reacharge, diamonds); }
static void CountPurchase(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  constexpr std::uint32_t kDiamond = 10;   // its price, whatever else was bought for as much
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  // Whole diamonds only: a price of 65 counts as 6.
  AddPurchase(fleet, product.Price / kDiamond);
}
const PaymentSeen kPurchasesOfMembers{CountPurchase};
static void Open(Room& room, const TCM_FLEET_REDPACKAGE& ask) {
  if (!IsInFleet(room)) return TellFleet(room, eError_Fleet_NotExistFleet);
  const auto row = FindMetaData<StdFleetRedPack>(int(ask.redpackageID));
  const auto full = row ? FullPackage(room, row->TaskType) : row;
  // Only his next package can be opened, so asking again for one already opened, or for a later
  // one, is refused.
  if (!full || full->id != row->id) return Refuse(room, eError_Task_CannotGetReward);
  // TakeOut runs before the answer is built, so the message below already carries the next id and
  // whether he is through.
  Earn(room, std::uint32_t(row->CurrencyType_1), TakeOut(room, row));
  room.Send(SM_FLEET_REDPACKAGE, {.redpackageID = std::uint32_t(room.Number(kNextPackage, row->TaskType)),
                                  .redPackageGet = room.Number(kPackagesOver, row->TaskType) != 0});
}
// Who was there and hasn't opened all of them has what is in the others.
static void SendPackagesAfter(Room& his, int kind) {
  PlacePrizes left;
  // Each TakeOut moves him on, so the loop ends at the first package that isn't full or after the
  // last. Amounts of the same item are added up and go out together.
  while (const auto row = his.Number(kSawPackages, kind) ? FullPackage(his, kind) : Row<StdFleetRedPack>())
    left[std::uint32_t(GetMetaData<StdCurrency>(row->CurrencyType_1)->ItemStdID)] += TakeOut(his, row);
  SendAfter(his, left);
  // Without the mark a second call sends nothing more until he has seen the packages again.
  his.Number(kSawPackages, kind) = 0;
}
void SendPackagesAfter(Room& leaver) {
  for (const int kind : {int(Active), int(Reacharge)}) SendPackagesAfter(leaver, kind);
}
static void HandOutPackages(Room& fleet, int kind) {   // before they are emptied
  for (const std::string& role : PlayedMembers(fleet)) {
    Room his = fleet.To(role);
    SendPackagesAfter(his, kind);
  }
  Filled(fleet, kind) = 0;
}
// Runs for each member, yet the first one hands out everybody's packages and empties the fill, so
// the others skip that step. His own numbers are cleared only afterwards, because FullPackage
// needs them. Someone without a fleet just has his numbers cleared.
static void Renew(Room& room, int kind) {
  Room fleet = FleetOf(room);
  if (IsInFleet(room) && Filled(fleet, kind)) HandOutPackages(fleet, kind);
  room.Number(kNextPackage, kind) = room.Number(kPackagesOver, kind) = 0;
  TellPackages(room);
}
static void RenewDaily(Room& room) { Renew(room, Active); }
static void RenewWeekly(Room& room) { Renew(room, Reacharge); }

// Letters to all

static int MailRule(int id) {
  const auto row = GetMetaData<StdSendFleetMailParam>(id);
  return row ? row->Param : 0;
}
const NumberName kLettersToday{"letters today"};
static void TellLetters(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  room.Send(SM_UPDATE_FLEET_EMAIL_SENDCNT,
            {.FleetSID = fleet.role, .DailySendCnt = std::uint32_t(fleet.Number(kLettersToday))});
}
// Takes the fee for a letter to the whole fleet and gives the roles to write to. An empty list
// means that it may not be sent.
List<std::string> PayForFleetMail(Room& room) {
  Room fleet = FleetOf(room);
  if (!MayInFleet(room, fleet, "SendFleetMail")) return {};
  std::int64_t& sent = fleet.Number(kLettersToday);
  // Below 0 while free letters are left. With 3 free, a fee of 100 and 50 more each time, the
  // fourth letter costs 100 and the fifth 150.
  const int paid = int(sent) - MailRule(ESendFleetMailParam_EmailFreeCnt);
  const int fee = paid < 0 ? 0
                           : MailRule(ESendFleetMailParam_EmailCurrencyCnt) +
                                 paid * MailRule(ESendFleetMailParam_EmailCurrencyAddCnt);
  if (sent >= MailRule(ESendFleetMailParam_EmailMaxCnt)) {
    TellFleet(room, eError_Fleet_NotEnough_Limit);
    return List<std::string>();
  }
  if (!Pay(room, std::uint32_t(MailRule(ESendFleetMailParam_EmailCurrencyType)), std::uint32_t(fee))) return {};
  // Counted only once the fee is paid, so a refused payment uses up none of the day's letters.
  ++sent;   // the next one costs more, whoever writes it
  for (const std::string& role : PlayedMembers(fleet)) {
    Room member = room.To(role);
    TellLetters(member);
  }
  return PlayedMembers(fleet);
}
static void ForgetLetters(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  fleet.Number(kLettersToday) = 0;
}

const Answers kFleetStores{{CM_ASK_DISPATCH_SHARE_ITEM, HandOut},  {CM_DONATE, Donate},
                           {CM_FleetScience_AddExp, Research},     {CM_DONATE_CHANGESCIENCE, ChooseTarget},
                           {CM_FLEET_ASKREDPACKAGE, TellPackages}, {CM_FLEET_REDPACKAGE, Open},
                           {CM_FLEET_EMAIL_SENDCNT, TellLetters}};
const Events kNewPackages{{EachMorning, RenewDaily}, {EachMonday, RenewWeekly}, {EachMorning, ForgetLetters}};
}
