// Keeps the crew sorted by who serves, and answers questions about commanders.
#include "data/global/crew/members.h"

#include <limits>
#include <tuple>

#include "core/lookups/items.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdCommanderStage.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberExpItem.h"
#include "tables/StdMemberLevel.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
using PROTO_MEMBER::TMemberProp;

// Holds each member in mTotalMemberProp by obj_id and again in the serving or the free list of his
// own ship_type, with the records shared between them. Members handed to ClearMemberData wait
// unsorted until GetMemberPropList is called, and lookups before that don't find them.
// AddMemberProp asks MemberGroups who serves, so the groups should be known by then, or SortAnew
// be called afterwards. Questions about commanders combine these lists with the groups, the tables
// and the storage.
Ref<TMemberProp> Members::GetMemberProp(const std::string& objId) const { return ValueAt(mTotalMemberProp, objId); }
Ref<TMemberProp> Members::GetMemberProp(int stdid) const {
  // Several members can share a std_id. This gives the first one the dictionary yields.
  const auto found = GetMembersWithStdId(stdid);
  return found.empty() ? nullptr : found[0];
}

// Commanders serve in the group of whichever type they lead.
bool Members::Serves(const TMemberProp& prop) const {
  const auto& groups = Datas<MemberGroups>();
  // If the groups have a list for his own type, that list decides. Otherwise a commander, type 7,
  // serves if his id is in at least one group, and anybody else doesn't.
  if (const auto* own = groups.mMemberShipGroup.TryGet(prop.ship_type)) return own->Contains(prop.obj_id);
  return prop.ship_type == kCommanderShipType && groups.GetMemberShipGroup(prop.obj_id) > 0;
}
void Members::AddMemberProp(const Ref<TMemberProp>& prop) {
  // Has to be asked before the record is stored, or everybody would seem known and newcomers would
  // land in no list.
  const bool isKnown = mTotalMemberProp.Contains(prop->obj_id);
  mTotalMemberProp[prop->obj_id] = prop;
  if (!isKnown) return (Serves(*prop) ? mMemberList_Service : mMemberList_NoService)[prop->ship_type].push_back(prop);
  // For a known member the new record takes the place of the old one wherever it stands. Whether
  // he serves isn't asked again, so a change in the groups shows only after SortAnew or an
  // explicit move.
  for (auto* lists : {&mMemberList_Service, &mMemberList_NoService})   // he keeps his place
    for (auto& [type, members] : *lists) ReplaceBy(members, prop, &TMemberProp::obj_id);
}
void Members::SortAnew() {
  List<Ref<TMemberProp>> all;
  // Emptying the dictionary makes each member new to AddMemberProp, which then asks again where he
  // belongs. Were they still known, it would look for them in the cleared lists and add them to
  // none.
  for (const auto& [id, member] : std::exchange(mTotalMemberProp, {})) all.push_back(member);
  mMemberList_Service.Clear();
  mMemberList_NoService.Clear();
  // Sorted before they are added, since AddMemberProp appends and each list so gets its order.
  MemberSort(all);
  for (const auto& member : all) AddMemberProp(member);
}
void Members::ClearMemberData(const List<Ref<TMemberProp>>& props) {
  mTotalMemberProp.Clear();
  mMemberList_Service.Clear();
  mMemberList_NoService.Clear();
  mTempMemberProp = props;
}

Ref<TMemberProp> Members::SetMemberPropLevel(const std::string& objId, std::uint32_t level, std::uint32_t exp) {
  const Ref<TMemberProp> member = GetMemberProp(objId);
  // The lists share this record, so they show the new level at once, but their order stays until
  // SortAnew. An unknown id changes nothing and gives null.
  if (member) {
    member->level = level;
    member->level_exp = exp;
  }
  return member;
}
Ref<TMemberProp> Members::SetMemberPropStage(const std::string& objId, std::uint32_t stage, std::uint32_t failures,
                                             std::uint32_t exp) {
  const Ref<TMemberProp> member = GetMemberProp(objId);
  if (member) {
    member->stage = stage;
    member->fail_cnt = failures;
    member->stage_exp_value = exp;
  }
  return member;
}
Ref<TMemberProp> Members::SetMemberBreakThrogh(const std::string& objId, std::uint32_t rank) {
  const Ref<TMemberProp> member = GetMemberProp(objId);
  if (member) member->pormote_rank = rank;
  return member;
}

static void Join(Members::ByShipType& lists, std::uint32_t type, const Ref<TMemberProp>& member) {
  auto* list = lists.TryGet(type);
  // TryGet makes no list, so a type without one is passed over, and nobody joins the same list
  // twice. Joining doesn't take him out of the other list: a move needs the matching Remove call
  // as well.
  if (list && !FindBy(*list, &TMemberProp::obj_id, member->obj_id)) list->push_back(member);
}
static void Leave(Members::ByShipType& lists, std::uint32_t type, const std::string& objId) {
  if (auto* list = lists.TryGet(type)) RemoveBy(*list, &TMemberProp::obj_id, objId);
}
void Members::AddMemberList_Service(std::uint32_t type, const Ref<TMemberProp>& prop) {
  Join(mMemberList_Service, type, prop);
}
void Members::AddMemberList_NoService(std::uint32_t type, const Ref<TMemberProp>& prop) {
  Join(mMemberList_NoService, type, prop);
}
void Members::RemoveMemberList_Service(std::uint32_t type, const std::string& objId) {
  Leave(mMemberList_Service, type, objId);
}
void Members::RemoveMemberList_NoService(std::uint32_t type, const std::string& objId) {
  Leave(mMemberList_NoService, type, objId);
}

void Members::SleepCommonderProp(const std::string& objId) {
  // One who isn't in a serving list is left alone, which keeps a second call from adding him to
  // the free list again.
  const Ref<TMemberProp> commander = GetMemberIsServiceing(objId) ? GetMemberProp(objId) : nullptr;
  if (!commander) return;
  // Unlike Join, this makes the free list if the type has none yet.
  mMemberList_NoService[commander->ship_type].push_back(commander);
  RemoveMemberList_Service(commander->ship_type, objId);
  // Takes him out of the first group that has him and ends there, as the loop mustn't go on with
  // an erased place.
  for (auto& [type, ids] : Datas<MemberGroups>().mMemberShipGroup)
    if (const auto place = std::find(ids.begin(), ids.end(), objId); place != ids.end()) return void(ids.erase(place));
}

void Members::AddMemberPropList(std::uint32_t type, bool isService, const Ref<TMemberProp>& prop) {
  // Changes a list and nothing else: mTotalMemberProp and the groups are up to the caller. Type 0
  // goes to key 1.
  if (isService)
    PutBy(mMemberList_Service[type + 1], prop, &TMemberProp::obj_id);
  else
    mMemberList_NoService[type + 1].push_back(prop);
}
List<Ref<TMemberProp>> Members::GetMemberPropList(std::uint32_t type, bool isService, int memberType) {
  MemberSort(mTempMemberProp);
  // The waiting list is emptied as it is taken, so each member is sorted in once, and later calls
  // find nothing left to do.
  for (const auto& member : std::exchange(mTempMemberProp, {})) AddMemberProp(member);
  return Where(ValueAt(isService ? mMemberList_Service : mMemberList_NoService, type + 1),
               [=](auto& member) { return memberType < 0 || int(member->member_type) == memberType; });
}
Ref<TMemberProp> Members::GetServiceCommonder(std::uint32_t type) const {
  // GetMemberProp of the groups adds 1 to the type itself. Ids without a record are passed over,
  // and the commander is known by his ship_type of 7, since crew stand in the same group.
  for (const std::string& id : Datas<MemberGroups>().GetMemberProp(type)) {
    const Ref<TMemberProp> member = GetMemberProp(id);
    if (member && member->ship_type == kCommanderShipType) return member;
  }
  return nullptr;
}

bool Members::GetMemberIsServiceing(const std::string& objId) const {
  // Goes by the serving lists, not by the groups, so the two have to be changed together.
  for (const auto& [type, members] : mMemberList_Service)
    if (FindBy(members, &TMemberProp::obj_id, objId)) return true;
  return false;
}
int Members::GetMemberAllNotServedCount(const std::string& objId) const {
  int count = 0;
  for (const auto& [type, members] : mMemberList_NoService)
    for (const auto& member : members) count += ToText(member->obj_id) != objId;
  return count;
}

static List<Ref<TMemberProp>> MembersWhere(const Members& crew, auto keep) {
  List<Ref<TMemberProp>> found;
  // Walks through the whole crew, and what it finds comes in the dictionary's order, not in that
  // of MemberSort.
  for (const auto& [id, member] : crew.mTotalMemberProp)
    if (keep(*member)) found.push_back(member);
  return found;
}
static bool IsCommander(const TMemberProp& member) { return member.member_type == Members::kCommander; }

List<Ref<TMemberProp>> Members::GetMembersWithStdId(int stdid) const {
  return MembersWhere(*this, [=](auto& member) { return int(member.std_id) == stdid; });
}
// Anyone with this std_id counts here, while GetCommanderProp also asks for the member_type of a
// commander.
bool Members::HasCommander(int stdid) const { return !GetMembersWithStdId(stdid).empty(); }
bool Members::HasCommanderOf(int itemId) const {
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  // For an item of this type, the first parameter is the std_id of the member it stands for.
  return item && item->item_type == EItemType_Member && GetCommanderProp(item->item_to_xxx_param1);
}
Ref<TMemberProp> Members::GetCommanderProp(int stdid) const {
  for (const auto& member : GetMembersWithStdId(stdid))
    if (IsCommander(*member)) return member;
  return nullptr;
}
int Members::GetCommanderCount() const { return int(MembersWhere(*this, IsCommander).size()); }
List<Ref<TMemberProp>> Members::GetCommanderList() const {
  // Leaves out commanders the tables don't know, so this can be shorter than GetCommanderCount
  // says.
  return MembersWhere(*this,
                      [](auto& member) { return IsCommander(member) && GetMetaData<StdMemberProp>(member.std_id); });
}
List<Ref<TMemberProp>> Members::GetCommanderList(std::uint32_t type) const {
  const auto key = [&](const TMemberProp& member) {
    if (!GetMemberIsServiceing(member.obj_id)) return std::pair(1, member.std_id);
    // The wanted type is passed along because a commander may lead several. One who leads 2 and 5
    // gets 0 for either and 2 for type 3, while a free one gets 1. Equal ones go by std_id.
    const bool leadsIt = Datas<MemberGroups>().GetCommanderServiceShipType(member.obj_id, type) == type;
    return std::pair(leadsIt ? 0 : 2, member.std_id);
  };
  List<Ref<TMemberProp>> commanders = GetCommanderList();
  Sort(commanders, [&](auto& a, auto& b) { return key(*a) < key(*b); });
  return commanders;
}
bool Members::GetHasCommanderServicingOnShipType(std::uint32_t shipType) const {
  for (const auto& [type, members] : mMemberList_Service)
    for (const auto& member : members) {
      const auto row = GetMetaData<StdMemberProp>(member->std_id);
      // Type and kind are read from the table's row here, not from the member's record.
      if (row && row->ship_type == int(kCommanderShipType) && row->membertype == int(kCommander) &&
          Datas<MemberGroups>().GetCommanderServiceShipType(member->obj_id, shipType) == shipType)
        return true;
    }
  return false;
}

bool Members::GetHasCommanderCanGoBattleField(int shipType) const {
  // Ship types count from 1 and GetServiceCommonder from 0. There is something to do when nobody
  // leads this type and at least one commander is free.
  return !GetServiceCommonder(shipType - 1) && !ValueAt(mMemberList_NoService, kCommanderShipType).empty();
}
bool Members::GetHasBattleCommanderCanUpgrade(int shipType) const {
  const Ref<TMemberProp> leader = GetServiceCommonder(shipType - 1);
  if (!leader || !FindMetaData<StdMemberRank>(leader->stage + 1)) return false;
  const auto row = GetMetaData<StdMemberProp>(leader->std_id);
  // The stage rows of a commander follow his RankUpID: with 100 and stage 2, the next one is row
  // 103.
  const auto next = row ? FindMetaData<StdCommanderStage>(row->RankUpID + leader->stage + 1) : Row<StdCommanderStage>();
  return next && int(Datas<Storage>().GetStuffCountByStdID(next->rankUpItem)) >= next->numMin;
}
bool Members::GetHasBattleCommanderCanLevelUp(int shipType) const {
  const Ref<TMemberProp> leader = GetServiceCommonder(shipType - 1);
  if (!leader || !FindMetaData<StdMemberLevel>(leader->level + 1)) return false;
  // One experience item in the storage is enough, however little it gives.
  return bool(
      FirstRow<StdMemberExpItem>([](auto& row) { return Datas<Storage>().GetStuffCountByStdID(row.item_id) > 0; }));
}

// Those who only give experience come last, the richest of them first. So do members that the rules lack.
void GlobalDatas::MemberSort(List<Ref<TMemberProp>>& members) {
  const auto key = [](const TMemberProp& member) {
    const auto row = GetMetaData<StdMemberProp>(member.std_id);
    if (!row) return std::tuple(std::numeric_limits<int>::max(), 0, 0, 0, 0, 0);
    // Among members of one member_type, those who give no experience get the lowest number and
    // come first. Of the others, one who gives 500 has -500 and stands before one with -100.
    const int experience = row->expmember > 0 ? -row->expmember : std::numeric_limits<int>::min();
    // The minus signs put the highest first. Stage and level are made int before that, since a
    // negated unsigned number would wrap around.
    return std::tuple(int(member.member_type), experience, -row->memberstar, -int(member.stage), -int(member.level),
                      row->memberid);
  };
  Sort(members, [&](auto& a, auto& b) { return key(*a) < key(*b); });
}
