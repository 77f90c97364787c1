// The academy of the port: whom it finds, and what it teaches.
#include "data/gains/member_properties.h"
#include "data/global/records.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NP_MILITARY_ACADEMY.h"
#include "tables/StdCardReward.h"
#include "tables/StdMemberProp.h"
#include "tables/StdNPMemberRecruit.h"
#include "tables/StdNPMemberTrain.h"
#include "tables/StdNPWorkQueue.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/once.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_MEMBER;
using namespace PROTO_NAVALPORTBUILDING;
using namespace PROTO_NP_MILITARY_ACADEMY;

namespace standin {
// Client requests start works in the port's shared work list, and later requests end them: a
// recruit work becomes a new member in Welcome, a training work becomes experience in HandOver.
// Retiring needs no work and happens at once. What research, boosts and commanders add to learning
// is summed in ten-thousandths, told to the client by TellAcademy and computed afresh when
// experience is paid out. A refused request gets an error message and leaves members and works as
// they were.
constexpr std::uint32_t kAcademyBuilding = 1006;
constexpr std::uint32_t kLuck = 106, kCrewTraining = 107, kCommanderTraining = 108;   // kinds of effects
enum Places : std::uint32_t { kRecruits = 3, kCrewPlaces, kCommanderPlaces };         // StdNPWorkQueue

static void RefuseAcademy(Room& room, std::uint32_t error) {
  room.Send(PROTO_NP_MILITARY_ACADEMY::SM_ERROR, {.error_code = error});
}
// What helps everybody to learn there, in ten-thousandths; research is for crews or commanders. A new captain's card
// brings a medal for crews.
constexpr int kPercent = 100;
// PortEffect and the commanders' help count in ten-thousandths, boosts in whole percents, hence
// the factor. Research worth 500 and a boost of 10 percent make 500 + 1000 = 1500, or 15 percent,
// before commanders. Each commander in the member list adds his help, whether he serves or not.
// PortEffect caps its own part, but this sum has no cap.
static std::uint32_t TrainingGain(Room& room, std::uint32_t research) {
  std::uint32_t gain = PortEffect(room, research, kAcademyBuilding) + kPercent * PercentOf(room, Boost::Learning);
  for (const auto& member : room.Kept(SM_MEMBER_LIST).members)
    if (member->member_type == kCommander) gain += std::uint32_t(MemberHelp::GetAcademyHelp(*member));
  return gain;
}
// The card counts only while it has something left in Remain. Its attribute is in whole percents,
// so 20 adds 2000. Without the card or its row the plain gain remains.
static std::uint32_t CrewTraining(Room& room) {
  using namespace PROTO_DIAMOND;
  constexpr int kNewCaptains = 4;
  const auto card = FindBy(room.Kept(SM_CARD_LIST).Cards, &TCard::Id, ECardId_NewPlayer);
  const auto row = card && card->Remain ? FindMetaData<StdCardReward>(kNewCaptains) : Row<StdCardReward>();
  return TrainingGain(room, kCrewTraining) + (row ? std::uint32_t(row->attribute) * kPercent : 0);
}
static std::uint32_t CommanderTraining(Room& room) { return TrainingGain(room, kCommanderTraining); }

const NumberName kAcademyBadLuck{"academy bad luck"};
// Rebuilds the whole kept message, which KeepTold later compares with. TellEffects calls this
// last, since PortEffect reads the effect list that has just been renewed there.
void TellAcademy(Room& room) {
  auto& info = room.Kept(SM_UPDATE_RECRUIT_INFO);
  info = {.RecruitHightMemFaildCount = std::uint32_t(room.Number(kAcademyBadLuck)),
          .HightMemerExtraPer = PortEffect(room, kLuck, kAcademyBuilding),
          .TrainMemberExtraPer = CrewTraining(room),
          .TrainCommanderExtraPer = CommanderTraining(room)};
  room.Send(SM_UPDATE_RECRUIT_INFO, info);
}
static void KeepTold(Room& room) {   // commanders learn, and boosts come and go
  const auto& told = room.Kept(SM_UPDATE_RECRUIT_INFO);
  // Nobody is there to be told. At the next login TellEffects brings the numbers up to date.
  if (!room.isThere()) return;
  // Only the two training gains are compared, because they can change without a new effect list.
  // The luck comes from that list alone, and TellEffects ends by telling the academy anyway.
  if (told.TrainMemberExtraPer != CrewTraining(room) || told.TrainCommanderExtraPer != CommanderTraining(room))
    TellAcademy(room);
}
const Events kTrainingGains{{EachSecond, KeepTold}};

// A place is a queue row of this kind whose ConValue the academy's level has reached. With rows at
// levels 1, 5 and 10, level 6 gives two places. Only running works fill them, so a finished one
// that waits to be fetched blocks nobody.
static bool HasRoom(Room& room, Places kind) {
  std::uint32_t places = 0, busy = 0;
  for (const auto [id, row] : GetMetaDataMap<StdNPWorkQueue>())
    places += row->UnlockCon == int(kAcademyBuilding) && row->QueueID == int(kind) &&
              row->ConValue <= int(PortLevel(room, kAcademyBuilding));
  for (const auto& work : PortWorks(room))
    busy += work->buildingid == kAcademyBuilding && work->workqueue == kind && work->status == WorkStatus_running;
  return busy < places;
}

static void Recruit(Room& room, const TCM_RECRUIT& ask) {
  for (const auto [id, row] : GetMetaDataMap<StdNPMemberRecruit>()) {
    // The first row that fits both types decides; its level is checked before the places.
    if (row->WarshipType != int(ask.WarshipType) || row->MemberType != int(ask.MemberType)) continue;
    if (row->UnlockBuild > int(PortLevel(room, kAcademyBuilding)))
      return RefuseAcademy(room, PROTO_ERROR::eError_NavalPort_LevelTooLow);
    if (!HasRoom(room, kRecruits))
      return RefuseAcademy(room, PROTO_ERROR::eError_NP_MilitaryAcademy_NotExistRecruitQueue);
    // The row's id travels in produceid, where Welcome finds it again when the work is done.
    return BeginWork(room,
                     {.buildingid = kAcademyBuilding,
                      .worktype = WorkType_03,
                      .workqueue = kRecruits,
                      .produceid = std::uint32_t(id),
                      .producenum = 1},
                     row->RecruitTime);
  }
}
// Only a running work can be called off, and nothing is given for it. A finished one has to be
// fetched instead.
static void CancelWork(Room& room, const Text& id) {
  const auto work = PortWorkOf(room, id);
  if (work && work->status == WorkStatus_running) return RemoveWork(room, work);
  RefuseAcademy(room, PROTO_ERROR::eError_NP_MilitaryAcademy_NotExistRecruitQueue);
}
static void CancelRecruit(Room& room, const TCM_CANCEL_RECRUIT& ask) { CancelWork(room, ask.WorkId); }

// The better, the rarer. Research brings top crew more often.
constexpr int kTopStars = 4;
// Who has s stars goes into the pool 6 - s times. With one candidate for each of 1 to 5 stars that
// makes 15 entries, and the best has one of them. A lucky draw keeps only 4 and 5 stars, so the
// same best then has one chance in three. An empty pool gives 0, which Welcome takes as a refusal,
// and the work stays.
static int WhoComes(Room& room, const StdNPMemberRecruit& post) {
  // The remainder runs from 0 to 9999, so an effect of 0 is never lucky and one of 10,000 always
  // is.
  const bool isLucky = gChance() % 10'000 < PortEffect(room, kLuck, kAcademyBuilding);
  List<int> pool;
  for (const auto [id, row] : GetMetaDataMap<StdMemberProp>())
    if (row->ship_type == post.WarshipType && row->membertype == post.MemberType && row->expmember == 0 &&
        (!isLucky || row->memberstar >= kTopStars))
      for (int i = row->memberstar; i < 6; ++i) pool.push_back(id);
  return pool.empty() ? 0 : Drawn(pool);
}
static void Welcome(Room& room, const TCM_GET_RECRUIT_MEMBER& ask) {
  const auto work = FinishedWork(room, ask.WorkId);
  const auto post = work ? GetMetaData<StdNPMemberRecruit>(int(work->produceid)) : Row<StdNPMemberRecruit>();
  const int who = post ? WhoComes(room, *post) : 0;
  if (!who) return RefuseAcademy(room, PROTO_ERROR::eError_NP_MilitaryAcademy_InRecruiting);
  const auto stage = std::uint32_t(GetMetaData<StdMemberProp>(who)->start_stage);
  room.Send(SM_RECRUIT_RESULT, {.WarshipType = std::uint32_t(post->WarshipType),
                                .MemberType = std::uint32_t(post->MemberType),
                                .Members = {TAddMember{.member_id = std::uint32_t(who), .stage = stage, .level = 1}}});
  AddMember(room, who);   // after the result, which tells whether he is new
  Report(room, PortNews::Recruited, std::uint32_t(who));
  DidAtPort(room, PortDeed::Recruited, work->buildingid);
  RemoveWork(room, work);
  std::int64_t& failed = room.Number(kAcademyBadLuck);
  // Counts recruits below four stars in a row; a better one sets it back to 0. The name is a
  // reference into the room, so this assignment stores the count that TellAcademy sends next.
  failed = GetMetaData<StdMemberProp>(who)->memberstar < kTopStars ? failed + 1 : 0;
  TellAcademy(room);
}

// StartLevel is compared with the member's stars, not with the level he has reached. No fitting
// row means an empty one, and Train refuses.
static Row<StdNPMemberTrain> TrainingFor(const TMemberProp& member) {
  const auto who = GetMetaData<StdMemberProp>(int(member.std_id));
  for (const auto [id, row] : GetMetaDataMap<StdNPMemberTrain>())
    if (who && row->WarshipType == who->ship_type && row->MemberType == who->membertype &&
        row->StartLevel == who->memberstar)
      return row;
  return Row<StdNPMemberTrain>();
}
static void Train(Room& room, const TCM_TRAIN_MEMBER& ask) {
  const auto member = Member(room, ask.MemberObjId);
  const auto training = member ? TrainingFor(*member) : Row<StdNPMemberTrain>();
  if (!training) return RefuseAcademy(room, PROTO_ERROR::eError_Member_LevelFull);
  // A member can have one training at a time. One that is finished but not yet fetched counts too.
  for (const auto& work : PortWorks(room))
    if (work->membertrain_memberobjid == ask.MemberObjId)
      return RefuseAcademy(room, PROTO_ERROR::eError_NavalPortArsenal_Produceing);
  const bool isCommander = member->member_type == kCommander;
  // Crews take their own places first and turn to the commanders' when those are full; commanders
  // have only theirs. The next line therefore checks the place that was really chosen.
  const Places place = !isCommander && HasRoom(room, kCrewPlaces) ? kCrewPlaces : kCommanderPlaces;
  if (!HasRoom(room, place)) return RefuseAcademy(room, PROTO_ERROR::eError_NP_MilitaryAcademy_NotExistRecruitQueue);
  BeginWork(room,
            {.buildingid = kAcademyBuilding,
             .worktype = std::uint32_t(isCommander ? WorkType_05 : WorkType_04),
             .workqueue = place,
             .produceid = std::uint32_t(training->ID),
             .membertrain_memberobjid = ask.MemberObjId},
            training->TrainTime);
}

// Who is called away has learned a part of it.
static void HandOver(Room& room, const Ref<PortWork>& work, bool isCancel) {
  // An unknown work, or one EndTrain found unfinished, comes here as null and is refused.
  const auto member = work ? Member(room, work->membertrain_memberobjid) : Ref<TMemberProp>();
  const auto training = work ? GetMetaData<StdNPMemberTrain>(int(work->produceid)) : Row<StdNPMemberTrain>();
  if (!member || !training) return RefuseAcademy(room, PROTO_ERROR::eError_Member_LevelFull);
  // Clamping keeps the share between nothing and the whole, even if the work is long overdue.
  const std::int64_t whole = work->duetime - work->starttime,
                     done = std::clamp<std::int64_t>(room.time() - work->starttime, 0, whole);
  // Called away after 900 of 3600 seconds, a training worth 1000 gives 250. A work of no length
  // gives the full amount, which also avoids dividing by zero.
  const std::int64_t exp = isCancel && whole ? training->Exp * done / whole : training->Exp;
  const bool isCommander = work->worktype == WorkType_05;
  // The gain is the one in force now, not at the start: with 1500, the 250 bring 37 more.
  const std::int64_t science = exp * (isCommander ? CommanderTraining : CrewTraining)(room) / 10'000;
  // Old level and experience have to be noted before the teaching below, the new level after it.
  TSM_TRAIN_RESULT result{.IsCancel = isCancel,
                          .MemberObjId = member->obj_id,
                          .AwardExp = std::uint32_t(exp),
                          .AwardScienceExp = std::uint32_t(science),
                          .OldLevel = member->level,
                          .OldExp = member->level_exp};
  (member->member_type == kCommander ? TeachCommander : TeachCrew)(room, *member, exp + science);
  result.NewLevel = member->level;
  Report(room, isCommander ? PortNews::CommanderTrained : PortNews::CrewTrained, member->std_id, exp + science,
         member->level);
  DidAtPort(room, PortDeed::Trained, work->buildingid);
  RemoveWork(room, work);
  room.Send(SM_TRAIN_RESULT, result);
}
static void CancelTrain(Room& room, const TCM_CANCEL_TRAIN& ask) { HandOver(room, PortWorkOf(room, ask.WorkId), true); }
static void EndTrain(Room& room, const TCM_GET_TRAIN_EXP& ask) {
  HandOver(room, FinishedWork(room, ask.WorkId), false);
}

static void Retire(Room& room, const TCM_RETIRE_MEMBER& ask) {
  // The first pass only checks, so one member who can't go stops the whole request before anything
  // is given.
  for (const Text& id : ask.member_obj_ids) {
    const auto member = Member(room, id);
    const auto row = member ? GetMetaData<StdMemberProp>(int(member->std_id)) : Row<StdMemberProp>();
    if (!row || !row->isretire || Serves(room, *member))
      return RefuseAcademy(room, PROTO_ERROR::eError_Member_CanNotEat);
  }
  std::array<int, 6> retired{};   // by their stars
  // Who is named twice is paid for once.
  for (const Text& id : Once(ask.member_obj_ids)) {
    const auto member = Member(room, id);
    const auto row = GetMetaData<StdMemberProp>(int(member->std_id));
    // Stars from 0 to 5 fit; at() throws for others.
    ++retired.at(std::size_t(row->memberstar));
    // The column depends on the stage: stage 2 reads retireitem2num. If it is absent, no int or
    // not positive, nothing is given.
    const Any count = GetProperty(row, "retireitem" + std::to_string(member->stage) + "num");
    if (const int* number = count.TryGet<int>(); number && *number > 0)
      Give(room, std::uint32_t(row->retireitemid), std::uint32_t(*number));
  }
  // Comes after the loop, which still looks the members up by their ids.
  RemoveMembers(room, ask.member_obj_ids);
  if (retired[3] + retired[4] + retired[5] > 0)   // others aren't worth a line
    Report(room, PortNews::Retired, retired[3], retired[4], retired[5]);
}

const Answers kAcademyAnswers{
    {CM_RECRUIT, Recruit},     {CM_CANCEL_RECRUIT, CancelRecruit}, {CM_GET_RECRUIT_MEMBER, Welcome},
    {CM_TRAIN_MEMBER, Train},  {CM_CANCEL_TRAIN, CancelTrain},     {CM_GET_TRAIN_EXP, EndTrain},
    {CM_RETIRE_MEMBER, Retire}};
}
