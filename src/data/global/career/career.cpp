// Keeps how far the player is, and who sails in which stage.
#include "data/global/career/career.h"

#include "core/device/game_prefs.h"
#include "core/text/numbers.h"
#include "data/global/career/stages.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_MYCAREER_PACK.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdCampaignSeaArea.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipAI.h"
#include "tables/StdWarshipAIObject.h"
using namespace PROTO_MYCAREER;
using Stage = Row<StdCampaignCheckPoint>;

static Stage StageOf(int id) { return GetMetaData<StdCampaignCheckPoint>(id); }

void Career::AddOrUpdateBossTimes(const TSCM_MYCAREER_BOSS_TIMES& times) {
  for (const auto& entry : times.bosstimes) mLevelAreanBossTimes[entry->diff_type] = entry->diff_times;
}
std::uint32_t Career::GetPveCarrerBossTimes(std::uint32_t difficulty) const {
  return ValueAt(mLevelAreanBossTimes, difficulty);
}
int Career::GetPayNumber(int difficulty) const { return ValueAt(payNumber, difficulty); }

void Career::AddAreanInfos(const TSCM_MYCAREER_OPEN_SEA& infos) {
  for (const std::uint32_t id : infos.customsid)
    if (!mLevelAreansOpen.Contains(id)) mLevelAreansOpen.push_back(id);
  std::sort(mLevelAreansOpen.begin(), mLevelAreansOpen.end());
}
void Career::AddAreanInfos(const TSCM_MYCAREER_INFO& infos) {
  PutBy(CarrerAreanInfos, Ref<TSCM_MYCAREER_INFO>(infos), &TSCM_MYCAREER_INFO::domain_id,
        &TSCM_MYCAREER_INFO::diff_type);
}

bool Career::Open(const Stage& stage) {
  if (mLevelAreansOpen.Contains(stage->id)) return false;
  mLevelAreansOpen.push_back(stage->id);
  if (stage->difficultyLevel <= EDiffType_Normal) return false;
  SaveUnLockRedPointByArean(stage->id);
  return true;
}
List<Stage> Career::UpdateAreanInfos(const TSCM_MYCAREER_CUSTOMS& infos) {
  List<Stage> news;
  for (const auto& progress : infos.customs_info) {
    const Stage stage = StageOf(progress->customs_id);
    if (!stage) continue;
    Ref<TSCM_MYCAREER_INFO> area = GetCarrerAreanInfo(stage->serialNumber, stage->difficultyLevel);
    if (!area)
      CarrerAreanInfos.push_back(area = TSCM_MYCAREER_INFO{.domain_id = std::uint32_t(stage->serialNumber),
                                                           .diff_type = EDiffType(stage->difficultyLevel)});
    PutBy(area->customsInfo, progress, &TCustoms::customs_id);
    if (Open(stage)) news.push_back(stage);
    UnLockMapCache.push_back(stage->id);
  }
  return news;
}
void Career::UpdateAreanInfo(const TSCM_MYCAREER_GETAWARD& award) {
  if (const auto stage = GetCarrerAreanMapInfo(award.customs_id)) stage->bGotChapterAward = award.bGotChapterAward;
}

Ref<TSCM_MYCAREER_INFO> Career::GetCarrerAreanInfo(int area, int difficulty) const {
  for (const auto& info : CarrerAreanInfos)
    if (int(info->domain_id) == area && info->diff_type == difficulty) return info;
  return nullptr;
}
Ref<TCustoms> Career::GetCarrerAreanMapInfo(std::uint32_t id) const {
  const Stage stage = StageOf(id);
  const auto area = stage ? GetCarrerAreanInfo(stage->serialNumber, stage->difficultyLevel) : nullptr;
  return area ? FindBy(area->customsInfo, &TCustoms::customs_id, id) : nullptr;
}
Ref<TCustoms> Career::GetCarrerAreanLevelInfo(int id) const { return GetCarrerAreanMapInfo(id); }

Stage Career::GetNearUnLockArean() const {
  if (const Stage last = EndBattleId ? StageOf(EndBattleId) : Stage()) return last;
  for (auto id = mLevelAreansOpen.rbegin(); id != mLevelAreansOpen.rend(); ++id)
    if (const Stage stage = StageOf(*id); stage && stage->type == NormalStage) return stage;
  if (!mLevelAreansOpen.empty() && mLevelAreansOpen.back() != 0) return StageOf(mLevelAreansOpen.back());
  const auto areas = GetCampaignSeaAreas();
  const auto stages = areas.empty() ? List<Stage>() : GetCarrerMapDatas(areas[0]->serialID);
  return stages.empty() ? Stage() : stages[0];
}
// A normal stage that wasn't passed yet, the furthest one; else the last of the other kinds.
Stage Career::GetNearUnLockPoint(int areaId, int difficulty) const {
  const auto area = GetCarrerAreanInfo(areaId, difficulty);
  Stage next, boss, elite;
  for (const auto& progress : area ? area->customsInfo : List<Ref<TCustoms>>()) {
    const Stage stage = StageOf(progress->customs_id);
    if (!stage) continue;
    if (stage->type == BossStage) boss = stage;
    if (stage->type == EliteStage) elite = stage;
    if (stage->type == NormalStage && progress->isfirstpass != 1 && (!next || stage->checkPoint > next->checkPoint))
      next = stage;
  }
  if (next) return next;
  return boss ? boss : elite;
}
std::uint32_t Career::GeUnLockedNormalMapId(int areaId, int difficulty) const {
  const auto area = GetCarrerAreanInfo(areaId, difficulty);
  Stage furthest;
  for (const auto& progress : area ? area->customsInfo : List<Ref<TCustoms>>()) {
    const Stage stage = StageOf(progress->customs_id);
    if (stage && stage->open != kClosedStage && stage->type == NormalStage &&
        (!furthest || stage->checkPoint > furthest->checkPoint))
      furthest = stage;
  }
  return furthest ? furthest->id : 0;
}
bool Career::IsCarrerMapPassed(std::uint32_t id) const {
  const Stage stage = StageOf(id);
  if (!stage || stage->open == kClosedStage) return false;
  if (stage->type == NormalStage) {
    const std::uint32_t furthest = GeUnLockedNormalMapId(stage->serialNumber, stage->difficultyLevel);
    const int reached = furthest ? StageOf(furthest)->checkPoint : 0;
    if (!furthest || stage->checkPoint != reached) return furthest && stage->checkPoint < reached;
  }
  const auto progress = GetCarrerAreanMapInfo(id);
  return progress && progress->isfirstpass == 1;
}
bool Career::IsCarrerAreanUnLock(std::uint32_t id) const {
  const Stage stage = StageOf(id);
  if (!stage || stage->open == kClosedStage || Datas<Player>().MilitaryRank() < stage->rank) return false;
  if (stage->type != NormalStage) return bool(GetCarrerAreanMapInfo(id));
  const std::uint32_t furthest = GeUnLockedNormalMapId(stage->serialNumber, stage->difficultyLevel);
  return furthest && StageOf(furthest)->checkPoint >= stage->checkPoint;
}

static bool IsIn(int id, int area, int difficulty) {   // difficulty 0: any
  const Stage stage = StageOf(id);
  return stage && stage->serialNumber == area && (difficulty <= 0 || stage->difficultyLevel == difficulty);
}
static bool AnyIn(const auto& ids, int area, int difficulty) {
  return std::any_of(ids.begin(), ids.end(), [=](int id) { return IsIn(id, area, difficulty); });
}
bool Career::IsDiffCanOpen(int area, int difficulty) const {
  return difficulty > 0 && AnyIn(mLevelAreansOpen, area, difficulty);
}
std::uint32_t Career::GetGivenDifficultyNewOpenStageID(int difficulty) const {
  for (auto id = mLevelAreansOpen.rbegin(); id != mLevelAreansOpen.rend(); ++id)
    if (const Stage stage = StageOf(*id); stage && stage->difficultyLevel == difficulty) return *id;
  return 0;
}
List<Row<StdCampaignSeaArea>> Career::GetUnLockCampaignSeaAreas() const {
  return Where(GetCampaignSeaAreas(), [&](auto& area) { return AnyIn(mLevelAreansOpen, area->serialID, 0); });
}

List<ShipAddData>& Career::GetShipAddDatas(const Stage& stage) {
  if (List<ShipAddData>* lineUp = mShipAddDatas.TryGet(stage->id)) return *lineUp;
  List<ShipAddData>& lineUp = mShipAddDatas[stage->id];
  lineUp.resize(std::clamp(stage->positionNum, 0, 30));   // damaged rules say anything
  if (!lineUp.empty()) lineUp.front().mDataType = ShipAddData::Leader;
  if (!lineUp.empty() && stage->assist == 1) lineUp.back().mDataType = ShipAddData::Assist;
  for (const PVECarrerAIShipData& ship : GetAIGroupList(stage->AIGroup1, false))
    lineUp.push_back({.mShipId = ship.StdShipAi->id,
                      .mDataType = ShipAddData::AIShip,
                      .mAiGroup = stage->AIGroup3,
                      .mAiObj = ship.AiObj});
  return lineUp;
}
void Career::UpdateShipDats(int stage, int ship, int uid, int index, int type, int aiId) {
  List<ShipAddData>* lineUp = mShipAddDatas.TryGet(stage);
  if (!lineUp || index < 0 || index >= int(lineUp->size())) return;
  ShipAddData& place = (*lineUp)[index];
  place.mShipId = ship;
  place.mShipuid = uid;
  place.mDataType = type;
  place.mShipAiId = aiId;
}
void Career::DropLostShips() {
  for (auto& [stage, lineUp] : mShipAddDatas)
    for (ShipAddData& place : lineUp)
      if (place.mDataType != ShipAddData::AIShip && !Datas<Warships>().GetWarship(place.mShipId))
        place = {.mDataType = place.mDataType};
}
static int TypeOf(const ShipAddData& place) {   // 0: nobody sails there
  const auto ship = place.mShipId ? FindMetaData<StdWarship>(place.mShipId) : Row<StdWarship>();
  const auto other = place.mShipAiId ? FindMetaData<StdWarshipAI>(place.mShipId) : Row<StdWarshipAI>();
  return ship ? ship->type : other ? other->type : 0;
}
int Career::GetShipAddDatasShipTypeNum(int stage, int shipType) const {
  const List<ShipAddData> lineUp = ValueAt(mShipAddDatas, stage);
  return int(std::count_if(lineUp.begin(), lineUp.end(), [=](auto& place) { return TypeOf(place) == shipType; }));
}

void Career::PushPveCarrerAction(std::function<void()> action) { mUnLockActionPop.push_back(std::move(action)); }
void Career::PopAllPveCarrerAction() {
  while (!mUnLockActionPop.empty())   // an action may bring the next one
    for (const auto& action : std::exchange(mUnLockActionPop, {})) Guard("news of the career", action);
}

static std::string RedPointKey() { return "PveCarrerUnLock_" + Datas<Player>().RoleId(); }
List<int>& Career::UnLockRedPoints() {
  if (!mUnLockRedPoints) {
    mUnLockRedPoints = GameUtil::ConvertStr2List(GamePrefs::GetString(RedPointKey()));
    std::erase(*mUnLockRedPoints, 0);
  }
  return *mUnLockRedPoints;
}
void Career::SaveUnLockRedPointByArean(int stage) {
  UnLockRedPoints().push_back(stage);
  GamePrefs::SetString(RedPointKey(), GameUtil::ConvertList2Str(UnLockRedPoints()));
}
bool Career::GetUnLockRedPointByArean(int area, int difficulty) { return AnyIn(UnLockRedPoints(), area, difficulty); }
void Career::ClearLockRedPoint(int area, int difficulty) {
  if (difficulty <= 0) return;
  std::erase_if(UnLockRedPoints(), [=](int id) { return IsIn(id, area, difficulty); });
  GamePrefs::SetString(RedPointKey(), GameUtil::ConvertList2Str(UnLockRedPoints()));
}

static std::string EffectKey(int type) { return Format("PveCarrer_{0}_{1}", Datas<Player>().RoleId(), type); }
void GlobalDatas::SetPveCarrerEffectState(int type, bool finished) { GamePrefs::SetInt(EffectKey(type), finished); }
bool GlobalDatas::GetPveCarrerEffectState(int type) { return GamePrefs::GetInt(EffectKey(type)) > 0; }
