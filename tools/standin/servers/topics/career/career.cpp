// The career: one stage opens the next; a sea's leader opens the next sea, and the same sea at the next level. Ships
// that wait at the furthest stage bring home supplies.
#include "core/lookups/career_stages.h"
#include "core/lookups/match_modes.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_MYCAREER_PACK.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdCampaignAIGroup.h"
#include "tables/StdCampaignAward.h"
#include "tables/StdCampaignBoss.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdCampaignHanguUpItem.h"
#include "tables/StdPVEAIGroup.h"
#include "tables/StdPackagePush.h"
#include "tables/StdWarshipAI.h"
#include "tables/StdWarshipAIObject.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/works.h"

namespace standin::career {
using namespace PROTO_MYCAREER;
using namespace PROTO_MYCAREER_PACK;
using Stage = Row<StdCampaignCheckPoint>;

// Handles a captain's way through the career stages; its state lies in the Room's kept messages,
// which are also what the client is sent. Fight checks a request and either wins at once for items
// or begins a mission whose prize function runs after the battle. Both ways meet in Win, which
// picks awards, marks the stage as passed and lets OpenNext unlock others; a defeat leads to
// OfferPack. Patrols and chapter awards are claimed apart from fights. StagesOf, BossTimes and
// Patrols fill their lists on first use, so code should go through them.
constexpr int kFirstStage = 1101;
static Stage StageOf(std::uint32_t id) { return FindMetaData<StdCampaignCheckPoint>(int(id)); }

// All that are open to him, those that he has passed too
static List<Ref<TCustoms>>& StagesOf(Room& room) {
  // An empty list means that he hasn't begun, and the first stage is put in here. Callers
  // therefore never see it empty.
  auto& stages = room.Kept(SCM_MYCAREER_CUSTOMS).customs_info;
  if (stages.empty()) stages.push_back(TCustoms{.customs_id = kFirstStage});
  return stages;
}
static Ref<TCustoms> Find(Room& room, std::uint32_t stage) {
  return FindBy(StagesOf(room), &TCustoms::customs_id, stage);
}
static void Forbid(Room& room, std::uint32_t error) { room.Send(SCM_MYCAREER_ERROR, {.error = error}); }

static void TellOpen(Room& room) {
  TSCM_MYCAREER_OPEN_SEA open;
  for (const auto& stage : StagesOf(room)) open.customsid.push_back(stage->customs_id);
  room.Send(SCM_MYCAREER_OPEN_SEA, open);
}
static void TellSea(Room& room, const TCSM_MYCAREER_INFO& ask) {
  TSCM_MYCAREER_INFO sea{.domain_id = ask.domain_id, .diff_type = ask.diff_type};
  for (const auto& progress : StagesOf(room))
    if (const Stage stage = StageOf(progress->customs_id);
        stage && stage->serialNumber == int(ask.domain_id) && stage->difficultyLevel == ask.diff_type)
      sea.customsInfo.push_back(progress);
  room.Send(SCM_MYCAREER_INFO, sea);
}
static void TellStage(Room& room, const TCSM_MYCAREER_CUSTOMS& ask) {
  if (const auto stage = Find(room, ask.customs_id)) room.Send(SCM_MYCAREER_CUSTOMS, {.customs_info = {stage}});
}

static auto& BossTimes(Room& room) {   // today's fights, by difficulty
  // The entries must stand in the order of levels 1, 2, 3, because MayFight and Win index them by
  // difficultyLevel - 1. One count serves for all bosses of a difficulty, whatever their sea.
  auto& times = room.Kept(SCM_MYCAREER_BOSS_TIMES).bosstimes;
  if (times.empty())
    for (const std::uint32_t level : {1, 2, 3}) times.push_back(TBossTimesInfo{.diff_type = level});
  return times;
}
static void TellBossTimes(Room& room) {
  // Called for its side effect: it fills an empty list before the kept message goes out.
  BossTimes(room);
  room.Tell(SCM_MYCAREER_BOSS_TIMES);
}

// Fights

static bool MayFight(Room& room, const StdCampaignCheckPoint& stage, const TCustoms& progress) {
  // A stage not yet passed can be tried without limit. After that an elite stage is open until its
  // times reach challengesNum, a boss until its difficulty's count reaches frequency, and other
  // stages not at all. Only victories are counted, in Win, so a defeat uses up nothing.
  if (!progress.isfirstpass) return true;
  if (stage.type == EliteStage) return int(progress.times) < stage.challengesNum;
  if (stage.type != BossStage) return false;
  const auto bosses = FirstRow(&StdCampaignBoss::difficultyLevel, stage.difficultyLevel);
  return bosses && int(BossTimes(room)[stage.difficultyLevel - 1]->diff_times) < bosses->frequency;
}

static void OpenNext(Room& room, const StdCampaignCheckPoint& passed, List<Ref<TCustoms>>& news) {
  constexpr int kSea = 1000, kLevel = 100;   // of a stage's number: 2310 is the last one of the second sea, hell
  // Integer division drops the last two digits: 2310 gives 2301, the first stage of that sea and
  // level. Adding kSea then gives 3301, adding kLevel 2401.
  const int first = passed.id / kLevel * kLevel + 1;
  const auto open = [&](int id) {
    // A number without a row opens nothing, which ends the chain. Find matters because two ways
    // can lead to one stage: 2201 is 1201 + kSea and also 2101 + kLevel.
    if (!StageOf(std::uint32_t(id)) || Find(room, std::uint32_t(id))) return;
    StagesOf(room).push_back(TCustoms{.customs_id = std::uint32_t(id)});
    news.push_back(StagesOf(room).back());
  };
  if (passed.type != BossStage) return open(passed.id + 1);
  open(first + kSea);
  open(first + kLevel);
}

using Items = List<Ref<PROTO_MATCH::TItem>>;   // that the battle's report pays
// Nothing is handed out here: the caller gives what lands in won and wonOnce, which may be the
// same list. The stage must be open to him already, since progress isn't tested.
static void Win(Room& room, const StdCampaignCheckPoint& stage, std::int64_t began, Items& won, Items& wonOnce) {
  const auto progress = Find(room, std::uint32_t(stage.id));
  // Read before isfirstpass is set below, for both the awards and the unlocking depend on the old
  // value.
  const bool isFirst = !progress->isfirstpass;
  for (const auto& award : RowsWhere(&StdCampaignAward::awardGroup, stage.awardGroup)) {
    // A chance award comes in about half of the victories. First-pass awards skip the toss and
    // depend on isFirst alone; other types are paid each time.
    const bool isLucky = award->awardType != ChanceAward || gChance() % 2;
    if (award->awardType == FirstPassAward ? !isFirst : !isLucky) continue;
    Items& pile = award->awardType == FirstPassAward ? wonOnce : won;
    pile.push_back(PROTO_MATCH::TItem{std::uint32_t(award->item), std::uint32_t(award->itemNum)});
  }
  progress->isfirstpass = 1;
  const bool isOfToday = began >= MorningOf(room.time());   // else it counted for the day on which it began
  // A fight begun before this morning and won after it adds 0, so it doesn't use up one of
  // today's.
  progress->times += isOfToday;
  if (stage.type == BossStage && isOfToday) {
    ++BossTimes(room)[stage.difficultyLevel - 1]->diff_times;
    TellBossTimes(room);
  }
  List<Ref<TCustoms>> news{progress};
  if (isFirst) {
    OpenNext(room, stage, news);
    Did(room, Goal::CAREER);
    Did(room, Goal::CAREER_STAGE, std::uint32_t(stage.id));
  }
  room.Send(SCM_MYCAREER_CUSTOMS, {.customs_info = news});
}

// Who is beaten in a sea may buy a pack that helps there.
static std::string PackOf(std::uint32_t sea) { return Format("career_{0}", sea); }
static void OfferPack(Room& room, std::uint32_t sea) {
  constexpr std::int64_t kOpen = 3 * 60 * 60;   // seconds
  if (IsSparedOffers(room)) return;
  auto& packs = room.Kept(SM_LIST).packs;
  const auto row = FindMetaData<StdPackagePush>(int(sea));
  // A pack stays in the list after its sale too, so a sea isn't offered again while its entry
  // lasts; TellPacks drops it at a login after its time. Nor is it offered to someone who has its
  // main reward for good.
  if (FindBy(packs, &TPack::ID, sea) || (row && HasForGood(room, std::uint32_t(row->mainrewardid)))) return;
  packs.insert(packs.begin(), TPack{.ID = sea,
                                    .UnlockTime = std::uint32_t(room.time()),
                                    .ExpireTime = std::uint32_t(room.time() + kOpen),
                                    .ItemID = PackOf(sea)});
  room.Send(SM_UPDATE, {.pack = packs[0]});
}
static void SellPack(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  const auto row = FirstRow<StdPackagePush>([&](auto& one) { return product.ItemID == PackOf(std::uint32_t(one.id)); });
  if (!row) return;
  // The goods come before the look at the list, so a payment that outlasts the offer still brings
  // them.
  Give(room, std::uint32_t(row->mainrewardid), std::uint32_t(row->mainrewardnum));
  GiveAll(room, row, "rewardid", "rewardnum");
  const auto pack = FindBy(room.Kept(SM_LIST).packs, &TPack::ItemID, product.ItemID);
  if (!pack) return;   // it has ended while he paid
  pack->BuyStatus = EPackStatus_finish;
  room.Send(SM_UPDATE, {.pack = pack});
}
const Paid kPacks{SellPack};
static void TellPacks(Room& room) {
  auto& packs = room.Kept(SM_LIST).packs;
  std::erase_if(packs, [&](auto& pack) { return pack->ExpireTime < room.time(); });
  if (!packs.empty()) room.Tell(SM_LIST);
}

// Reads up to ten numbered AIID columns. A gap, or a person without a ship, is passed over, so the
// fleet may be smaller; a missing group gives an empty one.
static List<Sailor> FleetOf(int group) {   // of StdCampaignAIGroup
  constexpr int kMost = 10;
  const auto row = FindMetaData<StdCampaignAIGroup>(group);
  const auto fleet = row ? GetMetaData<StdPVEAIGroup>(row->AIShipGroupID) : Row<StdPVEAIGroup>();
  List<Sailor> sailors;
  for (int i = 1; fleet && i <= kMost; ++i) {
    const auto person = FindMetaData<StdWarshipAIObject>(NumberedColumn(fleet, "AIID", i));
    if (const auto ship = person ? GetMetaData<StdWarshipAI>(person->warshipID) : Row<StdWarshipAI>())
      sailors.push_back({.name = ToText(person->WarshipName), .ship = ship->warshipID, .rank = ship->rank});
  }
  return sailors;
}
constexpr float kNear = 0.6f;   // in the first sea: newcomers meet their enemies within a minute
// Assembles the battle without starting it: his other ships and the allies of AIGroup1 on his
// side, AIGroup2 against him. The prize function carries the row and the starting time along,
// since it runs only after the battle, perhaps on another day.
static Mission MissionFor(Room& room, const Stage& stage, const TCSM_MYCAREER_BATTER& ask) {
  Mission mission{.ship = int(ask.shipid),
                  .mode = WARSHIP::emBattleType_MyCareer,
                  .kind = 19,   // EMatch_Type_MyCareer
                  .stage = std::uint32_t(stage->id)};
  for (const auto& own : ask.warshiplist)
    if (const auto ship = WarshipOf(room, own->warship_id)) {
      SeaCaptain owner{.ship = int(ship->StdWarshipID), .rank = int(ship->Rank)};
      GoAboard(room, emMatchMode_MyCareer, owner);
      // The friend holds its own copy of owner, which outlives this loop, so GoAboard has to be
      // done with owner before the copy is made.
      mission.fleets.friends.push_back({.name = "ID_Battle_Mate",
                                        .ship = owner.ship,
                                        .rank = owner.rank,
                                        .order = kSkirmishes,   // there is no flag that she would make for
                                        .owner = std::make_shared<SeaCaptain>(owner)});
    }
  for (const Sailor& ally : FleetOf(stage->AIGroup1)) mission.fleets.friends.push_back(ally);
  mission.fleets.enemies = FleetOf(stage->AIGroup2);
  if (stage->serialNumber == 1) mission.fleets.apart = kNear;
  mission.prize = [stage, began = room.time()](Room& home, PROTO_MATCH::TReportPlayer& entry, bool hasWon) {
    const auto progress = Find(home, std::uint32_t(stage->id));
    // Has to be worked out before Win, which sets isfirstpass.
    entry.isFirstPass = hasWon && !progress->isfirstpass;
    if (hasWon) {
      const Items usual = std::exchange(entry.PVEAwardItems, {});   // the first victory has more of its own
      entry.PVE_RandItems.insert(entry.PVE_RandItems.end(), usual.begin(), usual.end());
      Win(home, *stage, began, entry.PVE_RandItems, entry.PVEAwardItems);
    } else {
      OfferPack(home, std::uint32_t(stage->serialNumber));
    }
    home.Send(SCM_MYCAREER_END_CUSTOMSID, {.customsid = std::uint32_t(stage->id)});
  };
  return mission;
}

// With useItem he skips the battle: items and fuel are spent and Win follows at once. Otherwise a
// mission begins, and its prize function calls Win later.
static void Fight(Room& room, const TCSM_MYCAREER_BATTER& ask) {
  if (IsBoarding(room)) return Forbid(room, PROTO_ERROR::eError_Task_CannotGetReward);
  const Stage stage = StageOf(ask.customs_id);
  const auto progress = stage ? Find(room, ask.customs_id) : nullptr;
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // The order guards the dereferences: progress is null when the stage has no row, so MayFight is
  // reached only with both.
  if (!progress || !MayFight(room, *stage, *progress) || !role || int(role->MilitaryRank) < stage->rank)
    return Forbid(room, PROTO_ERROR::eError_Task_CannotGetReward);
  const auto fuel = std::uint32_t(stage->fuelOil);
  // Only asks whether there is fuel. It is burned further down, after the items are taken, so
  // whoever is short of one keeps the other.
  if (!CanBurn(room, fuel)) return;
  if (ask.useItem && !Take(room, ItemOfKind(room, std::uint32_t(stage->item)), std::uint32_t(stage->itemNum))) return;
  if (!ask.useItem) return BurnAtSea(BeginMission(room, MissionFor(room, stage, ask)), room, fuel);
  Burn(room, fuel);
  Items won;
  Win(room, *stage, room.time(), won, won);
  for (const auto& item : won) Give(room, item->stdId, item->num);   // there is no report
}

// Patrols

constexpr std::int64_t kPatrol = 4 * 60 * 60;   // seconds
// One patrol for each difficulty, in the order that the index difficultyLevel - 1 relies on. The
// first ones return four hours after the list is first read.
static List<Ref<EWelfareInfo>>& Patrols(Room& room) {
  auto& patrols = room.Kept(SCM_MYCAREER_WELFARE_INFO).welfareinfo;
  if (patrols.empty())
    for (const auto level : {EDiffType_Normal, EDiffType_Diff, EDiffType_Hell})
      patrols.push_back(EWelfareInfo{.difftype = level, .time = room.time() + kPatrol});
  return patrols;
}
static void TellPatrols(Room& room) {
  Patrols(room);
  room.Tell(SCM_MYCAREER_WELFARE_INFO);
}
const Works kPatrols{[](Room& room, const Sooner& sooner) {
  for (const auto& patrol : Patrols(room)) sooner(patrol->time);
  TellPatrols(room);
}};
// getAward_cnt counts the claims since the patrol was last sent out. The free claim is possible
// only as the first; paid ones go on up to PayNumber, priced from the columns of the claim's
// number.
static void ClaimPatrol(Room& room, const TCSM_MYCAREER_WELFARE_GETAWARD& ask) {
  const Stage stage = StageOf(ask.customs_id);
  const auto prize = FindMetaData<StdCampaignHanguUpItem>(int(ask.customs_id));
  if (!stage || !prize || !Find(room, ask.customs_id)) return Forbid(room, PROTO_ERROR::eError_Task_CannotGetReward);
  auto& patrol = *Patrols(room)[stage->difficultyLevel - 1];
  const bool isPaid = ask.getAward_type == EGetAwardType_Consume;
  const int next = int(patrol.getAward_cnt) + 1;
  if (patrol.time > room.time() || (isPaid ? next > prize->PayNumber : next > 1))
    return Forbid(room, PROTO_ERROR::eError_Task_CannotGetReward);
  if (isPaid && !Pay(room, std::uint32_t(NumberedColumn(prize, "item_id_", next)),
                     std::uint32_t(NumberedColumn(prize, "item_num_", next))))
    return;
  // From a count of 0, a paid claim makes the loop run twice: the goods come twice, the count
  // becomes 2, and the next claim is priced as number 3.
  const bool isFreeDue = isPaid && next == 1;   // it isn't offered after a paid one
  for (int i = 0; i <= int(isFreeDue); ++i) {
    ++patrol.getAward_cnt;
    GiveAll(room, prize, "Award", "Num");
  }
  room.Send(SCM_MYCAREER_WELFARE_GETAWARD, {.customs_id = ask.customs_id, .getAward_cnt = patrol.getAward_cnt});
}
// Sends the patrol out again once it is back; a request before that is ignored. What wasn't
// claimed is lost, because the count starts anew.
static void EndPatrol(Room& room, const TCSM_MYCAREER_WELFARE_GET_END& ask) {
  const Stage stage = StageOf(ask.customs_id);
  if (!stage) return;
  auto& patrol = *Patrols(room)[stage->difficultyLevel - 1];
  if (patrol.time > room.time()) return;
  patrol.time = room.time() + kPatrol;
  patrol.getAward_cnt = 0;
  TellPatrols(room);
}

// Given once, and only for a passed stage that has a ChapterAwardGroup. Unlike in Win, all rows of
// the group are paid, whatever their awardType.
static void ClaimChapter(Room& room, const TCSM_MYCAREER_GETAWARD& ask) {
  const Stage stage = StageOf(ask.customs_id);
  const auto progress = Find(room, ask.customs_id);
  if (!stage || !stage->ChapterAwardGroup || !progress || !progress->isfirstpass || progress->bGotChapterAward)
    return Forbid(room, PROTO_ERROR::eError_Task_CannotGetReward);
  progress->bGotChapterAward = true;
  for (const auto& award : RowsWhere(&StdCampaignAward::awardGroup, stage->ChapterAwardGroup))
    Give(room, std::uint32_t(award->item), std::uint32_t(award->itemNum));
  room.Send(SCM_MYCAREER_GETAWARD, {.customs_id = ask.customs_id, .bGotChapterAward = true});
}

// Boss counts and elite stages start again each morning. Other stages keep their times, which
// MayFight doesn't read for them.
static void Renew(Room& room) {
  for (const auto& times : BossTimes(room)) times->diff_times = 0;
  for (const auto& progress : StagesOf(room))
    if (const Stage stage = StageOf(progress->customs_id); stage && stage->type == EliteStage) progress->times = 0;
  TellBossTimes(room);
}

const Answers kCareer{{CSM_MYCAREER_INFO, TellSea},
                      {CSM_MYCAREER_CUSTOMS, TellStage},
                      {CSM_MYCAREER_BOSS_TIMES, TellBossTimes},
                      {CSM_MYCAREER_OPEN_SEA, TellOpen},
                      {CSM_MYCAREER_BATTER, Fight},
                      {CSM_MYCAREER_WELFARE_INFO, TellPatrols},
                      {CSM_MYCAREER_WELFARE_GETAWARD, ClaimPatrol},
                      {CSM_MYCAREER_WELFARE_GET_END, EndPatrol},
                      {CSM_MYCAREER_GETAWARD, ClaimChapter}};
const Contests kCareers{{.type = PROTO_RANKING::eRankingType_MyCareerPass,
                         .deed =
                             [](Room& room, std::uint32_t) {
                               // The score is the number of stages passed, not of victories, so
                               // winning one again doesn't raise it.
                               return std::uint64_t(std::ranges::count_if(
                                   StagesOf(room), [](const auto& stage) { return stage->isfirstpass != 0; }));
                             },
                         .best = 168}};
const Events kMornings{{EachMorning, Renew}, {EachLogin, TellOpen}, {EachLogin, TellPacks}};
}
