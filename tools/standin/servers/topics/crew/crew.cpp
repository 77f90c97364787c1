// The captain's crew: who serves where, who eats whom, and who rises.
#include "tools/standin/servers/topics/crew/crew.h"

#include "data/global/records.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/WARSHIP.h"
#include "tables/StdBreakthroughFormula.h"
#include "tables/StdBreakthroughPlan.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberLevel.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberStage.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"
using namespace PROTO_MEMBER;
using namespace PROTO_ERROR;

namespace standin {
// Answers the client's requests about the crew, each message led to its handler by the table kCrew
// at the end. The roster lives in the room's kept SM_MEMBER_LIST, and who serves where in the kept
// SM_MEMBER_GET_2, whose places hold only an obj_id that must be looked up in the roster again.
// Handlers check the whole request first, then take the payment, and only then change the kept
// records and tell the client, so a refused request leaves roster and places as they were. Crew
// cards among the goods come in through AddCards, which turns repeated commanders into other
// items.
Ref<TMemberProp> Member(Room& room, const Text& id) {
  for (const auto& member : room.Kept(SM_MEMBER_LIST).members)
    if (ToText(member->obj_id) == ToText(id)) return member;
  return nullptr;
}
void RefuseCrew(Room& room, std::uint32_t error) { room.Send(SM_MEMBER_ERROR, {.error = error}); }

const NumberName kCrewMade{"crew"};
// Puts a new member on the roster at level 1 and the stage his row starts with; an unknown stdId
// does nothing. The counter is raised before it is used, so after 6 the next obj_id is crew-n7. He
// must be on the roster before RewardCountry is asked, so that he counts among his country's
// commanders.
static void Join(Room& room, int stdId) {
  const auto row = GetMetaData<StdMemberProp>(stdId);
  if (!row) return;
  const TMemberProp member{.std_id = std::uint32_t(stdId),
                           .obj_id = Format("crew-n{0}", ++room.Number(kCrewMade)),
                           .member_type = std::uint32_t(row->membertype),
                           .ship_type = std::uint32_t(row->ship_type),
                           .level = 1,
                           .stage = std::uint32_t(row->start_stage)};
  room.Kept(SM_MEMBER_LIST).members.push_back(member);
  room.Send(SM_MEMBER_ADD, {.members = {member}});
  if (member.member_type == kCommander) RewardCountry(room, row->itemcountry);
}
constexpr int kCrewCards = 5;   // item_type
// Doesn't look whether a commander is there already, as AddCards does for each card.
void AddMember(Room& room, int stdId) {
  NoteThing(room, kCrewCards, std::uint32_t(stdId));
  Join(room, stdId);
}
// A commander comes once. After that his card brings commissions, with which others of his country are engaged.
static bool HasCommander(Room& room, const StdMemberProp& row) {
  // False for all but commanders, so any number of the same ordinary member may join; StageUp
  // needs such copies.
  return row.membertype == int(kCommander) &&
         FindBy(room.Kept(SM_MEMBER_LIST).members, &TMemberProp::std_id, std::uint32_t(row.memberid));
}
// The first row for his country counts. With no such row the empty Substitute comes back, and
// AddCards reads an item of 0 as nothing to give.
static Substitute CommissionsFor(const StdMemberProp& commander) {
  for (const ServerRow& instead : ServerList("crew/server/repeated"))
    if (instead.Number("Country") == std::uint32_t(commander.itemcountry))
      return {instead.Number("Item"), instead.Number("Count")};
  return {};
}
// Only a question: nothing is given or noted here. For items of type kCrewCards,
// item_to_xxx_param1 is the id of the member's row; other items get the empty Substitute.
Substitute InsteadOfCommander(Room& room, std::uint32_t item) {
  const auto card = FindMetaData<StdItem_Stuff>(int(item));
  const auto row = card && card->item_type == kCrewCards ? FindMetaData<StdMemberProp>(card->item_to_xxx_param1)
                                                         : Row<StdMemberProp>();
  return row && HasCommander(room, *row) ? CommissionsFor(*row) : Substitute{};
}
static bool AddCards(Room& room, const StdItem_Stuff& card, std::uint32_t count) {
  const auto row = GetMetaData<StdMemberProp>(card.item_to_xxx_param1);
  if (!row) return true;
  std::uint32_t repeated = 0;
  // Asked anew for each card, because Join changes the answer. Three cards of a commander not yet
  // on the roster make him join once and leave repeated at 2; at 10 commissions a card, 20 are
  // given below.
  for (std::uint32_t i = 0; i < count; ++i)
    if (HasCommander(room, *row))
      ++repeated;
    else
      Join(room, row->memberid);
  const Substitute other = repeated ? CommissionsFor(*row) : Substitute{};
  if (!other.item) return true;
  const std::uint32_t number = repeated * other.count;
  Give(room, other.item, number);
  room.Send(SM_MEMBER_COMMANDER_GET_REPEATED, {.std_id = std::uint32_t(row->memberid),
                                               .item = {MEMBER_EXPEND_ITEM{.std_id = other.item, .count = number}}});
  return true;
}
const Goods kCards{kCrewCards, AddCards};

static void Crew(Room& room) {
  room.Tell(SM_MEMBER_GET_INIT);
  room.Tell(SM_MEMBER_GET_2);
  constexpr std::size_t kPage = 100;
  const auto& all = room.Kept(SM_MEMBER_LIST).members;
  // Rounded up, and at least one: 250 members go out as pages of 100, 100 and 50, and an empty
  // roster still sends one empty page, so the client gets its answer.
  const std::size_t pages = std::max<std::size_t>(1, (all.size() + kPage - 1) / kPage);
  for (std::size_t page = 0; page < pages; ++page) {
    TSM_MEMBER_LIST list{.index = std::uint32_t(page + 1), .group_num = std::uint32_t(pages)};
    for (std::size_t i = page * kPage; i < std::min(all.size(), (page + 1) * kPage); ++i)
      list.members.push_back(all[i]);
    room.Send(SM_MEMBER_LIST, list);
  }
}

// Service

static List<Ref<TGroupUnit>>& GroupOf(Room& room, std::uint32_t shipType) {   // from 1
  // Missing groups are made on the way, so asking for type 3 when one group exists adds two. The
  // type must not be 0, as it is used less one as an index; Change and Service rule that out
  // first. What comes back is the kept list itself, so adding to it puts a man into service.
  auto& groups = room.Kept(SM_MEMBER_GET_2).groups;
  while (groups.size() < shipType) groups.push_back(TShipGroup{});
  auto& units = groups[shipType - 1]->ship_unit;
  if (units.empty()) units.push_back(TGroup{});
  return units[0]->unit;
}
static Ref<TGroupUnit> PlaceOf(Room& room, std::uint32_t shipType, const Text& id) {   // none: he doesn't serve there
  for (const auto& unit : GroupOf(room, shipType))
    if (ToText(unit->obj_id) == ToText(id)) return unit;
  return nullptr;
}
// Places whose obj_id is no longer on the roster are passed over.
List<Ref<TMemberProp>> CrewOf(Room& room, std::uint32_t shipType) {
  List<Ref<TMemberProp>> crew;
  for (const auto& unit : GroupOf(room, shipType))
    if (const auto member = Member(room, unit->obj_id)) crew.push_back(member);
  return crew;
}
Ref<TMemberProp> CommanderOf(Room& room, std::uint32_t shipType) {
  for (const auto& member : CrewOf(room, shipType))
    if (member->member_type == kCommander) return member;
  return nullptr;
}
// All six types are searched, since a commander may have a place in more than one.
bool Serves(Room& room, const TMemberProp& member) {
  constexpr std::uint32_t kShipTypes = 6;
  for (std::uint32_t type = 1; type <= kShipTypes; ++type)
    if (PlaceOf(room, type, member.obj_id)) return true;
  return false;
}
// For a commander this is whatever the client asked for, 0 included, so callers must test it. For
// others the asked type is ignored.
static std::uint32_t PostOn(const TMemberProp& member, std::uint32_t shipType) {   // commanders lead any type
  return member.member_type == kCommander ? shipType : member.ship_type;
}

// What the client is told has the two the other way round.
static void Change(Room& room, const TCM_MEMBER_CHANGE& ask) {
  const auto comes = Member(room, ask.new_obj_id), goes = Member(room, ask.old_obj_id);
  // Both must be on the roster and alike in role and ship type, so the exchange can't break the
  // rule of one man for each role that Service keeps.
  if (!comes || !goes || comes->member_type != goes->member_type || comes->ship_type != goes->ship_type)
    return RefuseCrew(room, eError_Member_NotSameType);
  const std::uint32_t type = PostOn(*goes, ask.ship_type);
  const auto place = type ? PlaceOf(room, type, ask.old_obj_id) : Ref<TGroupUnit>();
  // The one who goes must serve there and the one who comes must not, or he would hold two places
  // in the same group.
  if (!place || PlaceOf(room, type, ask.new_obj_id)) return RefuseCrew(room, eError_Member_CannotChange);
  // The place is a reference into the kept group, so this alone makes the exchange, and the
  // newcomer stands where the other stood.
  place->obj_id = ask.new_obj_id;
  room.Send(SM_MEMBER_CHANGE, {.new_obj_id = ask.old_obj_id, .old_obj_id = ask.new_obj_id, .ship_type = type});
}
static void Service(Room& room, const TCM_MEMBER_SERVICE& ask) {
  const auto member = Member(room, ask.obj_id);
  const std::uint32_t type = member ? PostOn(*member, ask.ship_type) : 0;
  // A type of 0 stands for an unknown member too, so past this line member is not null.
  if (!type || PlaceOf(room, type, ask.obj_id)) return RefuseCrew(room, eError_Member_CannotChange);
  // One man for each member_type in a group; a second has to come through Change.
  for (const auto& unit : GroupOf(room, type))
    if (const auto other = Member(room, unit->obj_id); other && other->member_type == member->member_type)
      return RefuseCrew(room, eError_Member_SameType);
  GroupOf(room, type).push_back(TGroupUnit{.obj_id = ask.obj_id});
  room.Send(SM_MEMBER_SERVICE, {.obj_id = ask.obj_id, .group_id = ask.group_id, .ship_type = type});
  Did(room, member->member_type == kCommander ? Goal::COMMANDER : Goal::CREW);
}

// Levels

static int ColumnOf(const Row<StdMemberLevel>& row, const char* prefix, int star) {
  const Any value = row ? GetProperty(row, prefix + std::to_string(star)) : Any();
  const int* number = value.TryGet<int>();
  return number ? *number : 0;
}
// A fixed expmember wins. Otherwise it is returnExp percent of the expTotal for his level and
// star, cut to a whole number: 50 percent of 1001 gives 500. Experience gathered towards his next
// level doesn't count.
static int Worth(const TMemberProp& member) {   // as food
  const auto row = FindMetaData<StdMemberProp>(int(member.std_id));
  if (!row || row->expmember > 0) return row ? row->expmember : 0;
  const auto level = FindMetaData<StdMemberLevel>(int(member.level));
  return int(double(row->returnExp * float(ColumnOf(level, "expTotal", row->memberstar))) * 0.01);
}
// Any rank but 1 and 2 has the plain max_level; BreakThrough is what raises the rank.
static int HighestLevel(const TMemberProp& member, const StdMemberProp& row) {
  return member.pormote_rank == 1   ? row.limit_maxlevel1
         : member.pormote_rank == 2 ? row.limit_maxlevel2
                                    : row.max_level;
}
// Adds experience to what he has and climbs as far as it reaches. With 30 in hand, 200 more and
// needs of 100 and then 150, he rises one level and keeps 130. The client is told even when no
// level is gained.
void TeachCrew(Room& room, TMemberProp& member, std::int64_t exp) {
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  // Without a row this is 0, which keeps the loop from running and so from reading the row.
  const int highest = row ? HighestLevel(member, *row) : 0;
  exp += member.level_exp;
  while (int(member.level) < highest) {
    const int need = ColumnOf(FindMetaData<StdMemberLevel>(int(member.level)), "exp", row->memberstar);
    // ColumnOf gives 0 where the table has no need for this level; stopping there keeps him from
    // rising for nothing.
    if (need < 1 || exp < need) break;
    exp -= need;
    ++member.level;
  }
  // At the highest level what is left over is dropped.
  member.level_exp = int(member.level) < highest ? std::uint32_t(exp) : 0;
  room.Send(SM_MEMBER_LEVEL_UP,
            {.obj_id = member.obj_id, .level_now = member.level, .level_exp_now = member.level_exp});
}
// Those with a fixed expmember are only food and can't grow. An unknown id is refused in the same
// way, so callers just return on null.
static Ref<TMemberProp> WhoCanGrow(Room& room, const Text& id) {   // none: the client knows why
  const auto member = Member(room, id);
  const auto row = member ? GetMetaData<StdMemberProp>(int(member->std_id)) : Row<StdMemberProp>();
  if (row && row->expmember == 0 && int(member->level) < HighestLevel(*member, *row)) return member;
  RefuseCrew(room, eError_Member_LevelFull);
  return nullptr;
}

// All of them are there, ashore and may be eaten; or none is touched.
static bool AreFood(Room& room, const Text& eater, const List<Text>& food) {
  for (const Text& id : food) {
    const auto member = Member(room, id);
    const auto row = member ? GetMetaData<StdMemberProp>(int(member->std_id)) : Row<StdMemberProp>();
    // One who serves can't be eaten, since RemoveMembers doesn't clear his place. An id named
    // twice is refused because its worth would be counted twice for one man.
    if (!row || !row->CanEat || ToText(id) == ToText(eater) || Serves(room, *member) ||
        std::count(food.begin(), food.end(), id) > 1) {
      RefuseCrew(room, eError_Member_CanNotEat);
      return false;
    }
  }
  return true;
}
// Only the roster is changed, so whoever calls must have made sure that none of them serves.
void RemoveMembers(Room& room, const List<Text>& food) {
  auto& members = room.Kept(SM_MEMBER_LIST).members;
  for (const Text& id : food) std::erase(members, Member(room, id));
  if (!food.empty()) room.Send(SM_MEMBER_DELETE, {.obj_id = food});
}

std::optional<std::int64_t> TakeManuals(Room& room, const List<Ref<MEMBER_EXPEND_ITEM>>& manuals) {
  std::int64_t exp = 0;
  std::map<std::uint32_t, std::uint32_t> counts;
  for (const auto& one : manuals) {
    const auto item = FindMetaData<StdItem_Stuff>(int(one->std_id));
    std::uint32_t& count = counts[one->std_id];
    // The sum for one item is checked before it is made, so it can't wrap: with 4294967290
    // counted, 5 more fit and 10 are refused. Nothing has been taken yet.
    if (!item || item->item_to_xxx_param1 <= 0 || one->count > ~0u - count) return std::nullopt;
    count += one->count;
    exp += std::int64_t(item->item_to_xxx_param1) * one->count;
  }
  return TakeAll(room, counts) ? std::optional(exp) : std::nullopt;
}
static void LevelUp(Room& room, const TCM_MEMBER_LEVEL_UP& ask) {
  const auto member = WhoCanGrow(room, ask.obj_id);
  if (!member || !AreFood(room, ask.obj_id, ask.food)) return;
  const auto manuals = TakeManuals(room, ask.food_instead);
  if (!manuals) return;
  std::int64_t exp = *manuals;
  // Their worth has to be added up before they are removed, for Member finds them no more
  // afterwards. AreFood has made sure that each is there.
  for (const Text& id : ask.food) exp += Worth(*Member(room, id));
  RemoveMembers(room, ask.food);
  TeachCrew(room, *member, exp);
}
static void LevelUpByItems(Room& room, const TCM_MEMBER_LEVEL_UP_ITEM& ask) {
  const auto member = WhoCanGrow(room, ask.MemberID);
  const auto item = FindMetaData<StdItem_Stuff>(int(ask.ItemID));
  if (!member) return;
  if (!item || item->item_to_xxx_param1 <= 0 || !ask.ItemNum) return Refuse(room, PROTO_ERROR::eError_PacketParamErr);
  // Experience is reckoned in 64 bits, since a price times a large ItemNum may not fit in 32.
  if (Take(room, ItemOfKind(room, ask.ItemID), ask.ItemNum))
    TeachCrew(room, *member, std::int64_t(item->item_to_xxx_param1) * ask.ItemNum);
}

// Stages: copies of himself, or an item for each that is lacking.
static void StageUp(Room& room, const TCM_MEMBER_STAGE_UP& ask) {
  const auto member = Member(room, ask.obj_id);
  const auto row = member ? GetMetaData<StdMemberProp>(int(member->std_id)) : Row<StdMemberProp>();
  if (!row || int(member->stage) >= row->max_stage) return RefuseCrew(room, eError_Member_StageFull);
  const auto step = GetMetaData<StdMemberStage>(row->memberstar);
  // The column is named after the stage to be reached: from stage 1 it is eat_memberNum_2.
  const Any needed = step ? GetProperty(step, "eat_memberNum_" + std::to_string(member->stage + 1)) : Any();
  const int* copies = needed.TryGet<int>();
  if (!copies || !AreFood(room, ask.obj_id, ask.food_id)) return;
  // More copies than needed are refused, not eaten in vain.
  if (int(ask.food_id.size()) > *copies) return RefuseCrew(room, eError_Member_StageUpErrorFood);
  for (const Text& id : ask.food_id)
    if (Member(room, id)->std_id != member->std_id) return RefuseCrew(room, eError_Member_StageUpErrorFood);
  // If 3 copies are needed and 1 is given, 2 are lacking; with ItemInsteadNum at 5, ten of the
  // item are taken.
  const int lacking = std::max(0, *copies - int(ask.food_id.size()));
  if (lacking && (!ask.food_instead || int(ask.food_instead->std_id) != step->ItemInstead))
    return RefuseCrew(room, eError_Member_StageUpErrorFood);
  // The last step that can fail, so it comes before anyone is removed.
  if (lacking && !Take(room, ItemOfKind(room, ask.food_instead->std_id), std::uint32_t(lacking * step->ItemInsteadNum)))
    return;
  RemoveMembers(room, ask.food_id);
  room.Send(SM_MEMBER_STAGE_UP, {.obj_id = ask.obj_id, .stage_now = ++member->stage});
}

// Beyond his highest level
static void BreakThrough(Room& room, const TCM_MEMBER_PORMOTE& ask) {
  const auto member = Member(room, ask.MemberSID);
  const auto plan = member ? FindMetaData<StdBreakthroughPlan>(int(member->std_id)) : Row<StdBreakthroughPlan>();
  // Ranks go up one at a time; none can be skipped or bought twice.
  if (!plan || ask.PormoteRank != member->pormote_rank + 1)
    return RefuseCrew(room, eError_Member_Pormote_StdBreakthroughPlan);
  if (int(member->level) < plan->PreGrade || int(member->stage) < plan->PreOrder)
    return RefuseCrew(room, eError_Member_Pormote_RankNotEnough);
  const int formulaId = ask.PormoteRank == 1 ? plan->BreakthroughPlan1 : plan->BreakthroughPlan2;
  const auto formula = FindMetaData<StdBreakthroughFormula>(formulaId);
  // Rank 3 and above also look up the second formula, but are turned away here before anything is
  // taken.
  if (!formula || ask.PormoteRank > 2) return RefuseCrew(room, eError_Member_Pormote_Max);
  if (!TakeAll(room, formula, "ConsumeItemId", "CurrencyItemIdNum")) return;
  // His level stays as it is; only the bound that HighestLevel gives moves.
  member->pormote_rank = ask.PormoteRank;
  room.Send(SM_MEMBER_PORMOTE, {.PormoteRank = ask.PormoteRank, .MemberSID = ask.MemberSID});
}

const Answers kCrew{{CM_MEMBER_GET, Crew},
                    {CM_MEMBER_CHANGE, Change},
                    {CM_MEMBER_SERVICE, Service},
                    {CM_MEMBER_LEVEL_UP, LevelUp},
                    {CM_MEMBER_LEVEL_UP_ITEM, LevelUpByItems},
                    {CM_MEMBER_STAGE_UP, StageUp},
                    {CM_MEMBER_PORMOTE, BreakThrough}};
}
