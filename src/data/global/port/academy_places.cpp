// Counts works. One that the rules don't know takes no place.
#include "data/global/port/academy_places.h"

#include <tuple>

#include "data/gains/member_properties.h"
#include "data/global/crew/members.h"
#include "data/global/port/port_buildings.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "tables/StdMemberProp.h"
#include "tables/StdNPMemberRecruit.h"
#include "tables/StdNPMemberTrain.h"
#include "tables/StdNPWorkQueue.h"
using namespace NavalPortHelper;
using namespace PROTO_NAVALPORTBUILDING;
using PROTO_MEMBER::TMemberProp;

// Works out how many places the academy has, how many are in use and who may be trained there.
// Places are rows of StdNPWorkQueue that the level of JUN_XIAO unlocks; works come from PortWorks,
// and RoomFor weighs one against the other. A member's training may also run on a commander's
// place, so such lent places are counted apart from the members' own. The lists at the end put
// crew and commanders in order for the choice, and find those in training through TrainingOf.
static int AcademyLevel() { return int(Datas<PortBuildings>().GetNavalBuildingLevel(JUN_XIAO)); }
static List<Row<StdNPWorkQueue>> PlacesOf(QueueType type) {
  return RowsWhere<StdNPWorkQueue>(
      [=](const StdNPWorkQueue& row) { return row.UnlockCon == JUN_XIAO && row.QueueID == int(type); });
}
// The added levels allow a look ahead: with places at levels 1, 3 and 5, an academy of level 3 has
// two, and with addToLevel 2 it has three.
int NavalPortMemberHelp::GetQueueTotalCount(QueueType type, int addToLevel) {
  const int level = AcademyLevel() + addToLevel;
  return int(Where(PlacesOf(type), [=](auto& place) { return place->ConValue <= level; }).size());
}
// Takes the first locked place in the order of the rows, so it is the nearest level only while
// they ascend. 0 means that nothing is left to unlock.
int NavalPortMemberHelp::GetQueueAddNextLv(QueueType type) {
  for (const auto& place : PlacesOf(type))
    if (place->ConValue > AcademyLevel()) return place->ConValue;
  return 0;
}

// A training is on a lent place when its queue differs from the one in its row. If the row is
// unknown, the answer is false for both values of isLent, so the work is counted on neither side.
static bool IsTraining(const NPWorkData& work, bool isLent) {   // in a place of its own, or one of the commanders'
  const auto row = FindMetaData<StdNPMemberTrain>(int(work.produceid));
  return row && (int(work.workqueue) != row->QueueID) == isLent;
}
bool NavalPortMemberHelp::IsOnLentPlace(const NPWorkData& training) {
  // The type is checked first because produceid is an id of the training table only for trainings;
  // for a recruitment it belongs to StdNPMemberRecruit.
  return training.worktype == std::uint32_t(QueueType::Member) && IsTraining(training, true);
}
static int CountRunning(QueueType type, auto counts) {
  const auto works = Datas<PortWorks>().GetNavalPortWorkListWithType(int(type));
  return int(std::ranges::count_if(
      works, [&](const auto& work) { return work->status == WorkStatus_running && counts(*work); }));
}
// For members this leaves out those on lent places, which GetWorkingMemberQueueEx counts.
int NavalPortMemberHelp::GetWorkingQueueCount(QueueType type) {
  return CountRunning(type, [type](auto& work) { return type != QueueType::Member || IsTraining(work, false); });
}
int NavalPortMemberHelp::GetWorkingMemberQueueEx() {
  return CountRunning(QueueType::Member, [](auto& work) { return IsTraining(work, true); });
}

NavalPortMemberHelp::Room NavalPortMemberHelp::RoomFor(QueueType type) {
  const int lent = GetWorkingMemberQueueEx(), forCommanders = GetQueueTotalCount(QueueType::Commander),
            commanders = GetWorkingQueueCount(QueueType::Commander);
  // Lent places count against commanders: with two places, one commander in training and one lent
  // to a member, the next commander gets None.
  if (type == QueueType::Commander) return lent + commanders < forCommanders ? Room::Own : Room::None;
  if (GetWorkingQueueCount(type) < GetQueueTotalCount(type)) return Room::Own;
  return type == QueueType::Member && lent < forCommanders && commanders < forCommanders ? Room::Lent : Room::None;
}

Row<StdNPMemberRecruit> NavalPortMemberHelp::GetStdMemberRecruit(int memberType, int warshipType) {
  return FirstRow<StdNPMemberRecruit>(
      [=](const StdNPMemberRecruit& row) { return row.WarshipType == warshipType && row.MemberType == memberType; });
}
// The row must match ship type, member type and star; a member whose std_id has no row gives an
// empty result.
Row<StdNPMemberTrain> NavalPortMemberHelp::GetStdMemberTrain(const TMemberProp& member) {
  const auto who = FindMetaData<StdMemberProp>(int(member.std_id));
  if (!who) return Row<StdNPMemberTrain>();
  return FirstRow<StdNPMemberTrain>([&](const StdNPMemberTrain& row) {
    return row.WarshipType == int(member.ship_type) && row.MemberType == int(member.member_type) &&
           row.StartLevel == who->memberstar;
  });
}
// Looks through both queues whatever the status of the work, so a member whose training has ended
// stays "in training" as long as that work is in the list.
Ref<NPWorkData> NavalPortMemberHelp::TrainingOf(const std::string& member) {
  for (const auto type : {QueueType::Member, QueueType::Commander})
    for (const auto& work : Datas<PortWorks>().GetNavalPortWorkListWithType(int(type)))
      if (ToText(work->membertrain_memberobjid) == member) return work;
  return nullptr;
}
// A recruitment carries no member yet, so it is found by the id of its row. Null means no such row
// or no such work.
Ref<NPWorkData> NavalPortMemberHelp::RecruitmentOf(int memberType, int warshipType) {
  const auto row = GetStdMemberRecruit(memberType, warshipType);
  return row ? FindBy(Datas<PortWorks>().GetNavalPortWorkListWithType(int(QueueType::Recruit)), &NPWorkData::produceid,
                      row->ID)
             : nullptr;
}

Growth GrowthOf(const TMemberProp& member) {
  return member.member_type == Members::kCommander ? Commander::GrowthOf(member) : MemberHelp::GrowthOf(member);
}
static bool IsInTraining(const Ref<TMemberProp>& member) {
  return bool(NavalPortMemberHelp::TrainingOf(member->obj_id));
}
static bool CanTrain(const Ref<TMemberProp>& member) {
  // Comes before the rules so that someone in training stays on the list even when his growth is
  // full or his row is missing.
  if (IsInTraining(member)) return true;
  const auto row = FindMetaData<StdMemberProp>(int(member->std_id));
  return row && row->istrain && !GrowthOf(*member).IsFull();
}
static bool AreEqual(const TMemberProp& a, const TMemberProp& b) {
  return std::tie(a.std_id, a.level, a.stage, a.level_exp) == std::tie(b.std_id, b.level, b.stage, b.level_exp);
}
static void BestFirst(List<Ref<TMemberProp>>& members) {   // whatever their posts
  const auto key = [](const TMemberProp& member) {
    const auto row = FindMetaData<StdMemberProp>(int(member.std_id));
    // Values to be sorted downwards are negated, after the cast to int, so that the order holds
    // for unsigned fields too. Star outweighs the rest: five stars at level 1 come before four
    // stars at level 60. An unknown member counts as having no stars.
    return std::tuple(row ? -row->memberstar : 0, -int(member.stage), -int(member.level), member.member_type,
                      member.std_id);
  };
  Sort(members, [&](auto& a, auto& b) { return key(*a) < key(*b); });
}
// Of those ashore who are quite the same, one stands for all: he who is in training.
List<Ref<TMemberProp>> CrewToTrain(int warshipType, const std::set<std::string>& stay) {
  // The ship type counts from 1 here, but the member list counts from 0. Ids in stay keep a member
  // past CanTrain, which would otherwise drop him once he is full.
  const auto type = std::uint32_t(warshipType - 1);
  const auto isListed = [&](const auto& member) { return CanTrain(member) || stay.contains(member->obj_id); };
  List<Ref<TMemberProp>> all = Where(Datas<Members>().GetMemberPropList(type, true), isListed), ashore;
  List<Ref<TMemberProp>> free = Where(Datas<Members>().GetMemberPropList(type, false), isListed);
  BestFirst(all);
  BestFirst(free);
  // Must run before the loop below, which keeps the first of several equals: if B is in training
  // and C is his equal, B has to be met first for C to be dropped. Two equals who are both in
  // training both stay.
  std::ranges::stable_partition(free, IsInTraining);
  for (const auto& member : free)
    if (IsInTraining(member) || !AnyOf(ashore, [&](auto& other) { return AreEqual(*other, *member); }))
      ashore.push_back(member);
  all.insert(all.end(), ashore.begin(), ashore.end());
  // Brings everyone in training to the front and keeps the order otherwise. With A from the first
  // list idle, B ashore in training and D ashore idle, A, B, D becomes B, A, D.
  std::ranges::stable_partition(all, IsInTraining);
  return all;
}
List<Ref<TMemberProp>> CommandersToTrain() {
  List<Ref<TMemberProp>> all = Datas<Members>().GetCommanderList();
  MemberSort(all);
  // The partition is stable, so MemberSort's order holds within those in service, who come first,
  // and within the others.
  std::ranges::stable_partition(all, [](auto& one) { return Datas<Members>().GetMemberIsServiceing(one->obj_id); });
  return all;
}

List<Ref<TMemberProp>> CommandersWhoHelpAcademy() {
  return Where(Datas<Members>().GetCommanderList(), [](auto& one) { return MemberHelp::GetAcademyHelp(*one) > 0; });
}
// Sums whole ten-thousandths and divides once at the end: 150 and 250 give 0.04. An empty list
// gives 0.
float CommandersGainForAcademy(const List<Ref<TMemberProp>>& commanders) {
  int sum = 0;
  for (const auto& one : commanders) sum += MemberHelp::GetAcademyHelp(*one);
  return float(sum) / 10'000;
}
