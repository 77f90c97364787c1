// The captain's commanders: whom he engages, and what they learn.
#include "data/gains/countries.h"
#include "data/global/records.h"
#include "data/tables/commander_skills.h"
#include "data/tables/queries.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdCardReward.h"
#include "tables/StdCommanderPromotion.h"
#include "tables/StdCommanderStage.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberCollect.h"
#include "tables/StdMemberCollectCond.h"
#include "tables/StdMemberLevel.h"
#include "tables/StdMemberMarshalStage.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tables/StdMemberSkin.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/ships/equipment.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_MEMBER;
using namespace PROTO_ERROR;

namespace standin {
// Runs what commanders go through between battles, and brings their skills aboard for one.
// Requests about a member pass through Commander, which refuses wrong ids; the price is collected
// next, and only then does the member change. Experience from books, failed promotions and old
// levels goes through TeachCommander, and stages rise in RaiseStage, so that the kept member and
// the client's view change together. Deeds and logins fill the list of commanders he has earned,
// which PayFor reads. AddCommander and AddCountries work at boarding and add to the captain's
// skills and gains.
static Row<StdMemberProp> RowOf(const TMemberProp& member) { return GetMetaData<StdMemberProp>(int(member.std_id)); }
// What it returns has a StdMemberProp row, which is why callers read RowOf(*member) without a
// test. On null the refusal has been sent, so they just return.
static Ref<TMemberProp> Commander(Room& room, const Text& id) {   // none: the client knows why
  const auto member = Member(room, id);
  if (member && member->member_type == kCommander && RowOf(*member)) return member;
  RefuseCrew(room, eError_Member_NotSameType);
  return nullptr;
}

// Engaged for money, for merit, or for commissions of his country
static bool PayFor(Room& room, const StdMemberProp& row) {
  enum { kForMoney = 1, kForMerit, kForItems };   // AcquisitionMode
  // For money and items, GetCondition is the kind and GetConditionalValues the amount. Merit costs
  // nothing: the commander only has to stand on the list that Appoint fills.
  const auto kind = std::uint32_t(row.GetCondition), count = std::uint32_t(row.GetConditionalValues);
  if (row.AcquisitionMode == kForMoney) return Pay(room, kind, count);
  if (row.AcquisitionMode == kForItems) return Take(room, ItemOfKind(room, kind), count);
  const auto& due = room.Kept(SM_MEMBER_CANBUY_COMMANDER).std_id;
  if (row.AcquisitionMode == kForMerit && std::count(due.begin(), due.end(), std::uint32_t(row.memberid))) return true;
  RefuseCrew(room, eError_Member_BUYCONDITION);
  return false;
}
// The same commander can't be engaged twice. Payment comes after both checks, so a refusal there
// costs nothing.
static void Engage(Room& room, const TCM_MEMBER_COMMANDER_BUY& ask) {
  const auto row = GetMetaData<StdMemberProp>(int(ask.std_id));
  for (const auto& member : room.Kept(SM_MEMBER_LIST).members)
    if (member->std_id == ask.std_id) return RefuseCrew(room, eError_Member_SameType);
  if (!row || row->membertype != int(kCommander)) return RefuseCrew(room, eError_Member_NotSameType);
  if (PayFor(room, *row)) AddMember(room, row->memberid);
}

// Some are earned: by days of service, a rank, the tasks of the first week.
static void Appoint(Room& room, Goal goal, std::uint32_t) {
  auto& due = room.Kept(SM_MEMBER_CANBUY_COMMANDER).std_id;
  for (const ServerRow& merit : ServerList("crew/server/merits")) {
    const std::uint32_t commander = merit.Number("Commander");
    if (merit.Number("Goal") != std::uint32_t(goal) || due.Contains(commander) ||
        DoneSoFar(room, goal) < merit.Number("Count"))
      continue;
    due.push_back(commander);
    room.Tell(SM_MEMBER_CANBUY_COMMANDER);
  }
}
const Deeds kAppointments{Appoint};
// Goes through all merits at login as if their goals had just been served, which catches those
// reached without a call of Appoint.
static void AppointForOldMerits(Room& room) {
  for (const ServerRow& merit : ServerList("crew/server/merits")) Appoint(room, Goal(merit.Number("Goal")), 0);
}
const Events kOldMerits{{EachLogin, AppointForOldMerits}};

// Who has all commanders of a country is given something once.
const NumberName kCountryRewarded{"country {0} complete"};
void RewardCountry(Room& room, int country) {
  const auto row = FirstRow(&StdMemberCollect::MemberCountry, country);
  const auto& own = room.Kept(SM_MEMBER_LIST).members;
  const bool isComplete = row && std::ranges::all_of(MemberHelp::CommandersOf(row), [&](int id) {
                            return bool(FindBy(own, &TMemberProp::std_id, id));
                          });
  // The order matters: while a commander is missing, && stops before the exchange and the flag
  // stays 0. Once the country is complete, the old 0 lets Give run, and the 1 blocks it from then
  // on.
  if (isComplete && !std::exchange(room.Number(kCountryRewarded, country), 1))
    Give(room, std::uint32_t(row->Item100ID), std::uint32_t(row->Num100));
}

// Books

void TeachCommander(Room& room, TMemberProp& member, std::int64_t exp) {
  const int highest = RowOf(member)->max_level;
  for (exp += member.level_exp; int(member.level) < highest; ++member.level) {
    const auto level = GetMetaData<StdMemberLevel>(int(member.level));
    if (!level || exp < level->commanderexp) break;
    exp -= level->commanderexp;
  }
  member.level_exp = int(member.level) < highest ? std::uint32_t(exp) : 0;
  room.Send(SM_MEMBER_LEVEL_UP,
            {.obj_id = member.obj_id, .level_now = member.level, .level_exp_now = member.level_exp});
}
static void Teach(Room& room, const TCM_MEMBER_LEVEL_UP_COMMANDER& ask) {
  const auto member = Commander(room, ask.obj_id);
  if (!member || !ask.expItem) return;
  if (int(member->level) >= RowOf(*member)->max_level) return RefuseCrew(room, eError_Member_LevelFull);
  const auto book = FindMetaData<StdItem_Stuff>(int(ask.expItem->std_id));
  // item_to_xxx_param1 is the experience in one copy; an item without any is turned away before
  // Take, so it isn't used up.
  const bool teaches = book && book->item_to_xxx_param1 > 0;
  if (!teaches || !Take(room, ItemOfKind(room, ask.expItem->std_id), ask.expItem->count)) return;
  TeachCommander(room, *member, std::int64_t(book->item_to_xxx_param1) * ask.expItem->count);
}

// Earlier versions ended at level 60 with the strength of level 100 now. What was learned then keeps its worth.
const NumberName kGrowsTo100{"commanders grow to level 100"};
static void KeepStrength(Room& room) {
  constexpr std::uint32_t kStepsBefore = 59, kSteps = 99;
  // The flag lets this run once for a captain; a second pass would stretch the levels again.
  if (std::exchange(room.Number(kGrowsTo100), 1)) return;
  for (const auto& member : room.Kept(SM_MEMBER_LIST).members) {
    const auto row = RowOf(*member);
    if (member->member_type != kCommander || member->level < 1 || !row) continue;
    // Maps the 59 steps from level 1 to 60 onto 99. Level 60 gives (59 * 99 + 58) / 59 = 99 steps
    // and so level 100; level 30 gives (2871 + 58) / 59 = 49 and so 50; level 1 stays. The test
    // above for a level of at least 1 keeps level - 1 from going below zero.
    const std::uint32_t steps = ((member->level - 1) * kSteps + kStepsBefore - 1) / kStepsBefore;   // rounded up
    member->level = std::min(1 + steps, std::uint32_t(row->max_level));
    TeachCommander(room, *member, 0);   // what he had towards the next level
  }
}
// Marks a new captain as done, or the next start would raise commanders who have grown on the
// present scale from the beginning.
static void BeginAsNow(Room& room) { room.Number(kGrowsTo100) = 1; }
const Events kHigherLevels{{FirstLogin, BeginAsNow}, {EachStart, KeepStrength}};

// Stages

void RaiseStage(Room& room, TMemberProp& member) {
  member.fail_cnt = 0;
  member.stage_exp_value = 0;
  room.Send(SM_MEMBER_STAGE_UP, {.obj_id = member.obj_id, .stage_now = ++member.stage});
}
// 2500 is true for draws from 0 to 2499, about a quarter of them; 0 never succeeds, and 10000 or
// more can't fail.
static bool IsLucky(int perTenThousand) { return int(gChance() % 10000) < perTenThousand; }
static bool HasGloryMedal(Room& room) {   // the member's card brings it
  const auto card =
      FindBy(room.Kept(PROTO_DIAMOND::SM_CARD_LIST).Cards, &PROTO_DIAMOND::TCard::Id, PROTO_DIAMOND::ECardId_Member);
  return card && card->Remain;
}

// The items are gone whether he rises or not, but each failure adds UpRate to the next chance, up
// to MaxRate. With BeginRate 1000, UpRate 500 and 3 failures it is 2500, if MaxRate allows; a
// medal with CardRateUp 2000 adds a fifth of that, 500, and may go past MaxRate.
static void RiseAsMarshal(Room& room, TMemberProp& member) {
  const auto row = GetMetaData<StdMemberMarshalStage>(int(member.std_id));
  if (!row || !TakeAll(room, row, "GrandUpItem", "GrandUpNum")) return;
  const int rate = std::min(row->MaxRate, row->BeginRate + int(member.fail_cnt) * row->UpRate);
  if (IsLucky(rate + (HasGloryMedal(room) ? rate * row->CardRateUp / 10'000 : 0))) return RaiseStage(room, member);
  ++member.fail_cnt;
  // UpRate is in ten-thousandths, so dividing by 100 makes percent: 500 adds 5.
  member.stage_exp_value = std::min(100u, member.stage_exp_value + std::uint32_t(row->UpRate) / 100);
  room.Send(SM_MEMBER_STAGE_UP_FAIL, {.exp = std::uint32_t(row->FailConversion)});
  TeachCommander(room, member, row->FailConversion);
  room.Send(SM_MEMBER_STAGE_UP, {.obj_id = member.obj_id,
                                 .stage_now = member.stage,
                                 .fail_cnt = member.fail_cnt,
                                 .stage_exp_value = member.stage_exp_value});
}
// There are two ways up. Where the rank row numbered stage + 2 has a rank_formula, RiseAsMarshal
// decides; otherwise he offers between numMin and numMax of one item, and from stage 3 the row
// RankUpID + 4 sets the terms. The items are spent in both outcomes, and a failure turns them into
// experience.
static void Promote(Room& room, const TCM_MEMBER_RANK_UP& ask) {
  const auto member = Commander(room, ask.obj_id);
  if (!member) return;
  if (int(member->stage) >= RowOf(*member)->max_stage) return RefuseCrew(room, eError_Member_StageFull);
  const auto rank = GetMetaData<StdMemberRank>(int(member->stage) + 2);
  if (rank && rank->rank_formula) return RiseAsMarshal(room, *member);
  const auto step = GetMetaData<StdCommanderStage>(RowOf(*member)->RankUpID + int(member->stage) + 1);
  const int count = ask.food ? int(ask.food->count) : 0;
  if (!step || int(ask.food->std_id) != step->rankUpItem || count < step->numMin || count > step->numMax)
    return RefuseCrew(room, eError_Member_ItemWrong);
  if (!Take(room, ItemOfKind(room, ask.food->std_id), ask.food->count)) return;
  constexpr int kCommandersCard = 5;   // StdCardReward
  const auto medal = HasGloryMedal(room) ? GetMetaData<StdCardReward>(kCommandersCard) : Row<StdCardReward>();
  // In percent: each full itemToPercentNum above numMin adds one. From 20, with 12 items above
  // numMin and 5 to a percent, it is 22. The max avoids a division by zero.
  const int rate = step->beginPercent + (count - step->numMin) / std::max(1, step->itemToPercentNum);
  // Times 100 turns percent into the ten-thousandths of IsLucky; a medal with an attribute of 10
  // makes 2420 of 22 instead of 2200.
  if (IsLucky(rate * (100 + (medal ? medal->attribute : 0)))) return RaiseStage(room, *member);
  room.Send(SM_MEMBER_STAGE_UP_FAIL, {.exp = std::uint32_t(count * step->itemexp)});
  TeachCommander(room, *member, std::int64_t(count) * step->itemexp);
}

// Or by a task

static Ref<PROTO_TASK::TTaskInfo> CommandersTask(Room& room, int id) {
  for (const auto& task : room.Kept(PROTO_TASK::SM_LIST).tasks)
    if (int(task->taskid) == id) return task;
  return nullptr;
}
static void TakeTask(Room& room, const TCM_MEMBER_TASKGET& ask) {
  const auto member = Commander(room, ask.obj_id);
  const auto row = member ? FindMetaData<StdCommanderPromotion>(int(member->std_id)) : Row<StdCommanderPromotion>();
  if (!member) return;
  if (!row || int(member->stage) != row->Stage) return RefuseCrew(room, eError_Member_AcceptTaskFail);
  if (CommandersTask(room, row->task)) return RefuseCrew(room, eError_Member_TaskExist);
  auto& list = room.Kept(PROTO_TASK::SM_LIST);
  list.tasks.push_back(
      PROTO_TASK::TTaskInfo{.taskid = std::uint32_t(row->task), .status = PROTO_TASK::ETaskStatus_runing});
  room.Send(PROTO_TASK::SM_LIST, list);
}
// With the task no longer runing, the right stage and the items, he rises without a draw.
// Afterwards his stage differs from the row's, so the same task can't raise him twice.
static void PromoteByTask(Room& room, const TCM_MEMBER_TASKSTAGE_UP& ask) {
  const auto member = Commander(room, ask.obj_id);
  const auto row = member ? FindMetaData<StdCommanderPromotion>(int(member->std_id)) : Row<StdCommanderPromotion>();
  if (!member) return;
  const auto task = row ? CommandersTask(room, row->task) : Ref<PROTO_TASK::TTaskInfo>();
  if (!task || task->status == PROTO_TASK::ETaskStatus_runing || int(member->stage) != row->Stage)
    return RefuseCrew(room, eError_Member_TaskCantFinish);
  if (TakeAll(room, row, "rankUpItem", "num")) RaiseStage(room, *member);
}

// Skins

static void TellSkins(Room& room) { room.Tell(SM_MEMBER_SKIN_INFO); }
static void Dress(Room& room, const TCM_MEMBER_SKIN& ask) {
  auto& skins = room.Kept(SM_MEMBER_SKIN_INFO);
  const auto member = Commander(room, ask.MemberID);
  const auto row = FindMetaData<StdMemberSkin>(int(ask.SkinStdID));
  if (!member) return;
  if (!row || row->AppMember != int(member->std_id) ||
      !std::count(skins.SkinList.begin(), skins.SkinList.end(), ask.SkinStdID))
    return RefuseCrew(room, eError_Member_NotSameType);
  // The former skin goes first, so that one entry at most remains for a commander.
  std::erase_if(skins.EquipSkin, [&](auto& worn) { return ToText(worn->MemberID) == ToText(ask.MemberID); });
  skins.EquipSkin.push_back(TMemberSkin{.MemberID = ask.MemberID, .SkinStdID = ask.SkinStdID});
  room.Send(SM_MEMBER_SKIN, {.MemberID = ask.MemberID, .SkinStdID = ask.SkinStdID});
}
static bool HasSkin(Room& room, const StdItem_Stuff& card) {
  return room.Kept(SM_MEMBER_SKIN_INFO).SkinList.Contains(std::uint32_t(card.item_to_xxx_param1));
}
// False for a skin that he has already: the list keeps one of each, and the client isn't told.
static bool AddSkin(Room& room, const StdItem_Stuff& card, std::uint32_t) {
  if (HasSkin(room, card)) return false;
  room.Kept(SM_MEMBER_SKIN_INFO).SkinList.push_back(std::uint32_t(card.item_to_xxx_param1));
  room.Send(SM_MEMBER_SKIN_UPDEATE, {.Skin = {std::uint32_t(card.item_to_xxx_param1)}});
  return true;
}
constexpr int kSkinCards = 81;   // item_type
const Goods kSkins{kSkinCards, AddSkin, HasSkin};

const Answers kCommanders{{CM_MEMBER_COMMANDER_BUY, Engage},
                          {CM_MEMBER_LEVEL_UP_COMMANDER, Teach},
                          {CM_MEMBER_RANK_UP, Promote},
                          {CM_MEMBER_TASKGET, TakeTask},
                          {CM_MEMBER_TASKSTAGE_UP, PromoteByTask},
                          {CM_MEMBER_SKIN_INFO, TellSkins},
                          {CM_MEMBER_SKIN, Dress}};

// At sea

// Skills that work together: the first one is his.
static List<int> WithCompanions(int skill) {
  static const List<List<int>> kGroups{{70006, 70007, 70012, 70008}, {70030, 70031}};
  for (const List<int>& group : kGroups)
    if (group[0] == skill) return group;
  return {skill};
}
// A choice for the match goes before the ship's type. If the chosen one isn't among the members
// the result is null, without falling back on the type.
Ref<TMemberProp> CommanderAboard(Boarding& boarding) {
  const auto chosen = ChosenFor(boarding.room, boarding.match);
  return chosen ? FindBy(boarding.room.Kept(SM_MEMBER_LIST).members, &TMemberProp::std_id, chosen->commander)
                : CommanderOf(boarding.room, std::uint32_t(boarding.ship.type));
}
// Skills go aboard in two ways: the commander's own, with his stage and level, into
// captain.skills; those of his pieces through AddSkill into captain.gains. Without a commander
// neither is added.
static void AddCommander(Boarding& boarding) {
  const auto commander = CommanderAboard(boarding);
  if (!commander) return;
  const int stage = int(commander->stage), level = int(commander->level);
  const auto add = [&](int skill) {
    boarding.captain.skills.push_back(
        {.id = std::uint32_t(skill), .rank = commander->stage, .level = commander->level});
  };
  if (const auto active = CommanderHelper::GetCommanderPoitiveSkill(commander->std_id, stage, level))
    for (const int skill : WithCompanions(active->mSkillId)) add(skill);
  for (const auto& passive : CommanderHelper::GetCommanderNegativeSkills(commander->std_id, stage, level))
    if (!passive.mNegativeExchange && stage >= passive.mUnlockStage && level >= passive.mUnlockLevel)
      add(passive.mSkillId);
  for (const auto& piece : WornBy(boarding.room, *commander)) {   // the best ones have a skill for each star
    const auto row = FindMetaData<StdMemberCEquipItem>(int(piece->EquipStdID));
    // The star picks the column, so a piece brings only the skill of the star it has, not those of
    // the lower ones too.
    if (row) AddSkill(boarding.captain.gains, NumberedColumn(row, "Skill", int(piece->EquipStar)), 1, 1);
  }
}
const Aboard kCommanderAboard{AddCommander, PROTO_WARSHIP::EFIGHT_CAPACITY_Commander};

// Looks at all the commanders he has, not at who is aboard, and so works without one. Each bonus
// is tested by itself, so several of them, from several countries, can hold at once.
static void AddCountries(Boarding& boarding) {   // what so many commanders of one country give all ships
  const auto own =
      Where(boarding.room.Kept(SM_MEMBER_LIST).members, [](auto& member) { return member->member_type == kCommander; });
  for (const auto& country : EveryRow<StdMemberCollect>())
    for (const auto& bonus : MemberHelp::BonusesOf(country))
      if (MemberHelp::IsMet(*bonus, MemberHelp::CommandersOf(country), own))
        AddSkill(boarding.captain.gains, bonus->SkillID, 1, 1);
}
const Aboard kCountriesAboard{AddCountries, PROTO_WARSHIP::EFIGHT_CAPACITY_Commander};
}
