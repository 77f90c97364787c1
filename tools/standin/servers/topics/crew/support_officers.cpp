// The captain's support officers: invited by letters, taught by notes, won over by presents.
#include "data/gains/gains.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerFormula.h"
#include "tables/StdSupportOfficerIntimacy.h"
#include "tables/StdSupportOfficerLvUP.h"
#include "tables/StdSupportOfficerSkinBase.h"
#include "tables/StdSupportOfficerStarUP.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/ships/equipment.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::support_officers {
using namespace PROTO_SUPPORT_OFFICER;
using namespace PROTO_ERROR;
using PROTO_SUPPORT_OFFICER::TExpendItem;
using PROTO_SUPPORT_OFFICER::TPropInfo;

static void RefuseOfficer(Room& room, std::uint32_t error) { room.Send(SM_SUPPORT_OFFICER_ERROR, {.error = error}); }
// A reference into the room's kept list message, not a copy, so officers added or changed through
// it stay in the room's roster.
static auto& Officers(Room& room) { return room.Kept(SM_SUPPORT_OFFICER_LIST).SuOfficerList; }
static Row<StdSupportOfficer> RulesOf(const TSupportOfficerData& officer) {   // none: an earlier version had him
  return FindMetaData<StdSupportOfficer>(int(officer.SuOfficerStdid));
}
// Besides finding him, this makes sure that his rules row exists, so a caller who gets an officer
// may use RulesOf without checking it. On null the error is already sent and the caller just
// returns.
static Ref<TSupportOfficerData> Officer(Room& room, std::uint32_t id) {   // none: he was told
  const auto officer = FindBy(Officers(room), &TSupportOfficerData::SuOfficerStdid, id);
  if (officer && RulesOf(*officer)) return officer;
  RefuseOfficer(room, eError_SuOfficer_NotExist);
  return nullptr;
}
// His level is the sum of his properties' levels: lines at 3, 1 and 2 make level 6. It is worked
// out on each call, so LevelUp changes it without storing anything more.
static int LevelOf(const TSupportOfficerData& officer) {
  int level = 0;
  for (const auto& line : officer.SuOfficerProp) level += int(line->proplv);
  return level;
}

// Sends him whole and then the powers, so a handler calls it last, when all his fields are final.
static void Tell(Room& room, const Ref<TSupportOfficerData>& officer) {
  room.Send(SM_SUPPORT_OFFICER_INFO, {.SuOfficerData = officer});
  TellPowers(room);
}
static void TellAll(Room& room) {
  room.Tell(SM_SUPPORT_OFFICER_LIST);
  room.Tell(SM_SUPPORT_OFFICER_SKIN_LIST);
  TellPowers(room);
}

// His post

static void Move(Room& room, TSupportOfficerData& officer, std::uint32_t shipType) {
  // A ship type of 0 means that he has no post.
  officer.WarshipType = shipType;
  room.Send(SM_SUPPORT_OFFICER_CHANGE, {.WarshipType = shipType, .SuOfficerStdId = officer.SuOfficerStdid});
}
// Posts an officer on a ship type, or takes him off with 0. For 0 neither his permitted types nor
// the other officers are looked at, since many may be without a post at once.
static void Change(Room& room, const TCM_SUPPORT_OFFICER_CHANGE& ask) {
  const auto officer = Officer(room, ask.SuOfficerStdid);
  if (!officer) return;
  // Comes first, or the loop below would find him as the holder of that post and move him off,
  // only to move him on again.
  if (officer->WarshipType == ask.WarshipType) return RefuseOfficer(room, eError_SuOfficer_NoChange);
  if (ask.WarshipType && RulesOf(*officer)->EffectType.find(ToText(ask.WarshipType)) == std::string::npos)
    return RefuseOfficer(room, eError_SuOfficer_WarshipType);
  // One officer to a ship type: the holder is moved off before the new one is moved on, so the
  // messages don't show two in the same post.
  for (const auto& other : Officers(room))
    if (ask.WarshipType && other->WarshipType == ask.WarshipType) Move(room, *other, 0);
  Move(room, *officer, ask.WarshipType);
  TellPowers(room);
}
static void Rename(Room& room, const TCM_SUPPORT_OFFICER_CHANGE_NAME& ask) {
  const auto officer = Officer(room, ask.SuOfficerStdid);
  if (!officer) return;
  const auto rules = RulesOf(*officer);
  const Bill price{.money = {{std::uint32_t(rules->ChangeNameMoneyType), std::uint32_t(rules->ChangeNameMoneyCons)}},
                   .items = {}};
  // The name he already has costs nothing and is still answered. A new one is paid for before it
  // is written, so a failed payment leaves the old name.
  if (officer->SuOfficerName != ask.SuOfficerName && !PayBill(room, price, RefuseOfficer)) return;
  officer->SuOfficerName = ask.SuOfficerName;
  room.Send(SM_SUPPORT_OFFICER_UPDATE_NAME,
            {.SuOfficerStdId = officer->SuOfficerStdid, .Name = officer->SuOfficerName});
}

// How he grows

static int Worth(std::uint32_t item) {
  // An item without a row here is worth 0 and adds nothing to the sum in Spend.
  const auto row = FindMetaData<StdItem_Stuff>(int(item));
  return row ? row->item_to_xxx_param1 : 0;
}
// What the items are worth together, which are gone then. 0: he was told why not.
static int Spend(Room& room, const List<Ref<TExpendItem>>& items, const List<int>& accepted) {
  // The whole list is checked and added up before anything is paid, so one unaccepted item refuses
  // all of it and nothing is taken. Three items worth 10 and two worth 50 make 130, paid with one
  // bill.
  int worth = 0;
  Bill bill;
  for (const auto& item : items) {
    if (!accepted.Contains(int(item->ItemID))) {
      RefuseOfficer(room, eError_SuOfficer_StarItemInconformity);
      return 0;
    }
    // Added rather than set: an item listed twice is counted twice in worth, so it has to be
    // billed twice as well.
    bill.items[item->ItemID] += item->Count;
    worth += Worth(item->ItemID) * int(item->Count);
  }
  // An empty list, counts of 0 and items worth nothing end here, so nothing is taken without a
  // gain.
  if (!worth) {
    RefuseOfficer(room, eError_SuOfficer_ItemNotEnough);
    return 0;
  }
  // A failed payment gives 0 like the refusals above, so callers have one value to stop on and
  // send no error of their own.
  return PayBill(room, bill, RefuseOfficer) ? worth : 0;
}

// Too low a level: his experience rises, and the star waits.
static void GainStars(Room& room, TSupportOfficerData& officer, int highest) {
  constexpr int kItem = 2;   // GiveType
  const auto steps = GetMetaData<StdSupportOfficerStarUP>(RulesOf(officer)->RankId);
  // One payment may bring several stars. If star 2 needs 100 and star 3 needs 200, 350 points at
  // star 1 buy star 2, leave 250, buy star 3 and leave 50, provided his level suffices for both.
  // Where either need isn't met the loop returns and the points are kept for later.
  while (int(officer.SuOfficerStar) < highest) {
    const int next = int(officer.SuOfficerStar) + 1, need = NumberedColumn(steps, "needexper", next);
    if (int(officer.SuOfficerStarExp) < need || LevelOf(officer) < NumberedColumn(steps, "needlevel", next)) return;
    officer.SuOfficerStarExp -= std::uint32_t(need);
    officer.SuOfficerStar = std::uint32_t(next);
    // The gift belongs to the star just reached, so it is handed out inside the loop, and two
    // stars at once bring both gifts.
    if (NumberedColumn(steps, "GiveType", next) == kItem)
      Give(room, std::uint32_t(NumberedColumn(steps, "GiveItem", next)),
           std::uint32_t(NumberedColumn(steps, "ItemNum", next)));
  }
  // Reached only at the highest star, as the loop's other way out returns. Points left over have
  // nothing more to buy and are dropped.
  officer.SuOfficerStarExp = 0;
}
// Turns items into star experience. His level is not asked for here: the points are stored even if
// he is too low, and LevelUp calls GainStars again when it may have become enough.
static void StarUp(Room& room, const TCM_SUPPORT_OFFICER_START_UP& ask) {
  const auto officer = Officer(room, ask.SuOfficerStdid);
  if (!officer) return;
  const auto rules = RulesOf(*officer);
  // Asked before Spend, so that no items are taken for an officer whose stars can't rise.
  if (int(officer->SuOfficerStar) >= rules->MaxStar) return RefuseOfficer(room, eError_SuOfficer_StarMax);
  const auto steps = GetMetaData<StdSupportOfficerStarUP>(rules->RankId);
  const int exp = Spend(room, ask.StarUpItem, GetPropertyList<int>(steps, "UpStarItemId_"));
  if (!exp) return;
  officer->SuOfficerStarExp += std::uint32_t(exp);
  GainStars(room, *officer, rules->MaxStar);
  Tell(room, officer);
}

// Raises one property by one level, at the price in that level's numbered columns.
static void LevelUp(Room& room, const TCM_SUPPORT_OFFICER_LV_UP& ask) {
  const auto officer = Officer(room, ask.SuOfficerStdid);
  const auto row = FindMetaData<StdSupportOfficerLvUP>(int(ask.PropStdid));
  if (!officer) return;
  // The row must be of his own property group, or he could learn what belongs to other officers.
  if (!row || row->PropGroupId != RulesOf(*officer)->PropGroupId)
    return RefuseOfficer(room, eError_SuOfficer_PropNotExist);
  // No line means that he hasn't learnt this property yet. The first level is then the one to buy,
  // and the line is added only once it is paid.
  auto line = FindBy(officer->SuOfficerProp, &TPropInfo::propid, ask.PropStdid);
  const int next = line ? int(line->proplv) + 1 : 1;
  // MaxLv bounds each property by itself, not the sum that LevelOf makes of them.
  if (next > RulesOf(*officer)->MaxLv) return RefuseOfficer(room, eError_SuOfficer_LvMax);
  Bill bill;
  // A level may cost an item, money or both; a column without a positive number adds nothing to
  // the bill.
  if (const int item = NumberedColumn(row, "ItemId_", next); item > 0)
    bill.items[std::uint32_t(item)] = std::uint32_t(NumberedColumn(row, "ItemNum_", next));
  if (const int money = NumberedColumn(row, "MoneyType_", next); money > 0)
    bill.money[std::uint32_t(money)] = std::uint32_t(NumberedColumn(row, "MoneyTypeNum_", next));
  // Nothing of the officer has changed up to here, so a failed payment needs no undoing.
  if (!PayBill(room, bill, RefuseOfficer)) return;
  // A new line is stored and added to his list in one step, so the level written next reaches the
  // list's entry.
  if (!line) officer->SuOfficerProp.push_back(line = TPropInfo{.propid = ask.PropStdid});
  line->proplv = std::uint32_t(next);
  GainStars(room, *officer, RulesOf(*officer)->MaxStar);   // one may have waited for this level
  Tell(room, officer);
}

// Presents raise his intimacy up to the EXP of the last step in his group. The last row serves as
// the top, so the table must have its steps in rising order.
static void Befriend(Room& room, const TCM_SUPPORT_OFFICER_INTIMACY_UP& ask) {
  const auto officer = Officer(room, ask.SuOfficerStdid);
  if (!officer) return;
  const auto steps = RowsWhere(&StdSupportOfficerIntimacy::IntimacyGroupID, RulesOf(*officer)->IntimacyGroupID);
  // A group without steps counts as complete, and asking that first keeps back() from being used
  // on an empty list.
  if (steps.empty() || int(officer->Intimacy) >= steps.back()->EXP)
    return RefuseOfficer(room, eError_SuOfficer_IntimacyMax);
  // The accepted presents are read from the last step alone, whichever step he has reached.
  const int worth = Spend(room, ask.ExpendItem, GetPropertyList<int>(steps.back(), "GiveItem"));
  if (!worth) return;
  // Capped at the top: with a top of 1000, 950 and presents worth 80 give 1000. The presents are
  // paid in full and the other 30 points are lost.
  officer->Intimacy = std::min(officer->Intimacy + std::uint32_t(worth), std::uint32_t(steps.back()->EXP));
  Tell(room, officer);
}

// Skins, and new ones aboard

static void Dress(Room& room, const TCM_SUPPORT_OFFICER_EQUIP_SKIN& ask) {
  const auto officer = Officer(room, ask.SuOfficerStdid);
  if (!officer) return;
  const auto skin = FindMetaData<StdSupportOfficerSkinBase>(int(ask.SkinID));
  // Group holds an officer's id, so the skin must be made for him, and it must also be among those
  // the player owns.
  if (!skin || skin->Group != int(ask.SuOfficerStdid) ||
      !room.Kept(SM_SUPPORT_OFFICER_SKIN_LIST).SkinList.Contains(ask.SkinID))
    return RefuseOfficer(room, eError_SuOfficer_SkinNotExist);
  // Taking off sets 0 whichever skin he wears, though the skin named in the request must still
  // pass the check above.
  officer->SkinID = ask.IsEquip ? ask.SkinID : 0;
  Tell(room, officer);
}
static bool HasOfficerSkin(Room& room, const StdItem_Stuff& card) {
  return room.Kept(SM_SUPPORT_OFFICER_SKIN_LIST).SkinList.Contains(std::uint32_t(card.item_to_xxx_param1));
}
// False means that the skin was owned already, and then nothing is added or sent.
static bool AddOfficerSkin(Room& room, const StdItem_Stuff& card, std::uint32_t) {
  auto& skins = room.Kept(SM_SUPPORT_OFFICER_SKIN_LIST).SkinList;
  const auto skin = std::uint32_t(card.item_to_xxx_param1);
  if (skins.Contains(skin)) return false;
  skins.push_back(skin);
  room.Send(SM_SUPPORT_OFFICER_SKIN_APPEND, {.SkinID = skin});
  return true;
}
static bool Engage(Room& room, std::uint32_t id) {   // false: he is aboard already
  // Cards and letters both bring officers aboard through here, so this one check keeps anyone from
  // being listed twice.
  if (FindBy(Officers(room), &TSupportOfficerData::SuOfficerStdid, id)) return false;
  // He starts with the first star as given, not through GainStars, so no gift comes with it.
  Officers(room).push_back(TSupportOfficerData{.SuOfficerStdid = id, .SuOfficerStar = 1});
  room.Send(SM_SUPPORT_OFFICER_APPEND, {.pokemon_data = {Officers(room).back()}});
  return true;
}
static bool AddOfficer(Room& room, const StdItem_Stuff& card, std::uint32_t) {
  return Engage(room, std::uint32_t(card.item_to_xxx_param1));
}
static bool HasOfficer(Room& room, const StdItem_Stuff& card) {
  return bool(FindBy(Officers(room), &TSupportOfficerData::SuOfficerStdid, std::uint32_t(card.item_to_xxx_param1)));
}
static void Invite(Room& room, const TCM_SUPPORT_OFFICER_COMPOSITE& ask) {
  const auto rules = FindMetaData<StdSupportOfficer>(int(ask.SuOfficerStdid));
  const auto letters =
      rules ? FindMetaData<StdSupportOfficerFormula>(rules->FormulaID) : Row<StdSupportOfficerFormula>();
  // An unknown officer and one without a formula row both leave letters empty, and get the same
  // answer.
  if (!letters) return RefuseOfficer(room, eError_SuOfficer_StdFormula);
  // Engage would turn him away too, but only after TakeAll had taken the letters.
  if (FindBy(Officers(room), &TSupportOfficerData::SuOfficerStdid, ask.SuOfficerStdid))
    return RefuseOfficer(room, eError_SuOfficer_NoChange);
  if (TakeAll(room, letters, "item_id_", "item_num_")) Engage(room, ask.SuOfficerStdid);
}

constexpr int kOfficerCards = 85, kOfficerSkins = 87;   // item_type
const Goods kCards{kOfficerCards, AddOfficer, HasOfficer}, kSkins{kOfficerSkins, AddOfficerSkin, HasOfficerSkin};
const Answers kSupportOfficers{{CM_SUPPORT_OFFICER_LIST, TellAll},       {CM_SUPPORT_OFFICER_CHANGE, Change},
                               {CM_SUPPORT_OFFICER_CHANGE_NAME, Rename}, {CM_SUPPORT_OFFICER_START_UP, StarUp},
                               {CM_SUPPORT_OFFICER_LV_UP, LevelUp},      {CM_SUPPORT_OFFICER_INTIMACY_UP, Befriend},
                               {CM_SUPPORT_OFFICER_EQUIP_SKIN, Dress},   {CM_SUPPORT_OFFICER_COMPOSITE, Invite}};

// At sea: the skill of his star, what he has learnt, what only friends are shown, and his skin

static void AddStats(ShipGains& gains, const TSupportOfficerData& officer) {
  enum { kProperty = 2 };   // UnlockType
  // The value is that of the level reached, not a sum over levels: a line at level 3 reads the
  // third PropValue column.
  for (const auto& line : officer.SuOfficerProp)
    if (const auto row = FindMetaData<StdSupportOfficerLvUP>(int(line->propid)); row && line->proplv)
      gains.AddStored(ShipGain::Unlisted, row->PropID, float(NumberedColumn(row, "PropValue", int(line->proplv))));
  // Steps add up: with an intimacy of 500, property steps at 100 and 400 both count and one at 900
  // doesn't.
  for (const auto& step : RowsWhere(&StdSupportOfficerIntimacy::IntimacyGroupID, RulesOf(officer)->IntimacyGroupID))
    if (step->UnlockType == kProperty && int(officer.Intimacy) >= step->EXP)
      gains.AddStored(ShipGain::Unlisted, step->PropID, float(step->PropValue));
  if (const auto skin = FindMetaData<StdSupportOfficerSkinBase>(int(officer.SkinID)))
    AddSkill(gains, skin->Skill, 1, 1);
}
static void AddOfficer(Boarding& boarding) {
  for (const auto& officer : Officers(boarding.room)) {
    const auto rules = RulesOf(*officer);
    // Only an officer posted on this type of ship helps. One without rules is passed over before
    // AddStats, which uses his rules unchecked.
    if (int(officer->WarshipType) != boarding.ship.type || !rules) continue;
    AddStats(boarding.captain.gains, *officer);
    const auto stars = GetMetaData<StdSupportOfficerStarUP>(rules->RankId);
    // The column is chosen by his present star alone, so a new star replaces the skill of the one
    // before. Without a positive number the star brings no skill.
    const int skill = NumberedColumn(stars, "skillID", int(officer->SuOfficerStar));
    if (skill > 0) boarding.captain.skills.push_back({.id = std::uint32_t(skill)});
  }
}
// Two functions are called AddOfficer by now; the type expected here picks the one that takes a
// Boarding.
const Aboard kOfficerAboard{AddOfficer, PROTO_WARSHIP::EFIGHT_CAPACITY_SupportOfficer};
}
