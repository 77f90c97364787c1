// The PVE career: sea areas with stages in three difficulties (EDiffType). Which stages are open and passed, and the
// line-up for each. Stages go by their id in StdCampaignCheckPoint, areas by their number (serialNumber, serialID).
#pragma once
#include <functional>

#include "data/global/store.h"

struct StdCampaignAward;
struct StdCampaignCheckPoint;
struct StdCampaignSeaArea;
struct StdWarshipAI;
struct StdWarshipAIObject;
namespace PROTO_MYCAREER {
struct TCustoms;
struct TSCM_MYCAREER_BOSS_TIMES;
struct TSCM_MYCAREER_CUSTOMS;
struct TSCM_MYCAREER_GETAWARD;
struct TSCM_MYCAREER_INFO;
struct TSCM_MYCAREER_OPEN_SEA;
}
namespace PROTO_MYCAREER_PACK {
struct TPack;
}

inline namespace GlobalDatas {
// A place in the line-up for a stage.
struct ShipAddData {
  enum { Ordinary, Leader, Assist, AIShip };

  int mShipId = 0;   // a warship; for an AI ship its StdWarshipAI
  int mShipuid = 0;
  int mDataType = Ordinary;
  int mShipAiId = 0;
  int mAiGroup = 0;   // the group whose warShipID3 marks escorts; 0: none
  Row<StdWarshipAIObject> mAiObj = Row<StdWarshipAIObject>();
};
struct PVECarrerAIShipData {
  Row<StdWarshipAI> StdShipAi;
  int Num = 1;   // AI objects that share this ship
  Row<StdWarshipAIObject> AiObj;
};

struct Career : Facet {
  List<Ref<PROTO_MYCAREER::TSCM_MYCAREER_INFO>> CarrerAreanInfos;   // one for each area and difficulty
  List<std::uint32_t> mLevelAreansOpen;                             // stages; the newest last until the next login
  Dict<std::uint32_t, std::uint32_t> mLevelAreanBossTimes;          // by difficulty
  int EndBattleId = 0;                                              // the stage of the last battle; 0: none
  List<int> UnLockMapCache;          // stages reported since the last battle's report, which empties it
  Dict<int, std::int64_t> endTime;   // of the welfare awards, by difficulty
  Dict<int, int> payNumber;          // welfare awards taken, by difficulty
  List<Ref<PROTO_MYCAREER_PACK::TPack>> PveCarrerPackList;
  bool PveCarrerPackShow = false;   // the lobby has yet to show the packs

  void AddOrUpdateBossTimes(const PROTO_MYCAREER::TSCM_MYCAREER_BOSS_TIMES& times);
  void AddAreanInfos(const PROTO_MYCAREER::TSCM_MYCAREER_OPEN_SEA& infos);
  void AddAreanInfos(const PROTO_MYCAREER::TSCM_MYCAREER_INFO& infos);
  // New hard stages raise red points; they are what it gives.
  List<Row<StdCampaignCheckPoint>> UpdateAreanInfos(const PROTO_MYCAREER::TSCM_MYCAREER_CUSTOMS& infos);
  void UpdateAreanInfo(const PROTO_MYCAREER::TSCM_MYCAREER_GETAWARD& getaward);

  std::uint32_t GetPveCarrerBossTimes(std::uint32_t difftype) const;
  int GetPayNumber(int difftype) const;
  Ref<PROTO_MYCAREER::TSCM_MYCAREER_INFO> GetCarrerAreanInfo(int areanId, int type) const;
  Ref<PROTO_MYCAREER::TCustoms> GetCarrerAreanLevelInfo(int levelId) const;   // a stage's progress
  Ref<PROTO_MYCAREER::TCustoms> GetCarrerAreanMapInfo(std::uint32_t mapId) const;

  // Where the player goes on: of all, of one area.
  Row<StdCampaignCheckPoint> GetNearUnLockArean() const;
  Row<StdCampaignCheckPoint> GetNearUnLockPoint(int arenId, int type) const;
  std::uint32_t GeUnLockedNormalMapId(int arenId, int type) const;   // the furthest normal stage; 0: none
  bool IsCarrerMapPassed(std::uint32_t mapId) const;
  bool IsCarrerAreanUnLock(std::uint32_t mapId) const;
  bool IsDiffCanOpen(int serId, int diff) const;
  std::uint32_t GetGivenDifficultyNewOpenStageID(int difficultyLevel) const;   // 0: none
  List<Row<StdCampaignSeaArea>> GetUnLockCampaignSeaAreas() const;

  // The line-up for a stage, kept for one visit to the career.
  List<ShipAddData>& GetShipAddDatas(const Row<StdCampaignCheckPoint>& campaignCheckPoint);
  void UpdateShipDats(int mapId, int addShip, int addUid, int addIndex, int dataType, int aiId);
  int GetShipAddDatasShipTypeNum(int mapId, int shipType) const;
  void ClearShipAddDatas() { mShipAddDatas.Clear(); }
  void DropLostShips();   // that the player no longer has

  // What waits for the lobby to be on screen.
  void PushPveCarrerAction(std::function<void()> action);
  void PopAllPveCarrerAction();

  // Stages whose unlocking the player hasn't seen; remembered between runs.
  void SaveUnLockRedPointByArean(int pointId);
  bool GetUnLockRedPointByArean(int areanId, int diff);   // diff 0: any
  void ClearLockRedPoint(int areanId, int diff);

 private:
  bool Open(const Row<StdCampaignCheckPoint>& stage);   // true: it is news for the player
  List<int>& UnLockRedPoints();

  Dict<int, List<ShipAddData>> mShipAddDatas;
  List<std::function<void()>> mUnLockActionPop;
  std::optional<List<int>> mUnLockRedPoints;
};

// The rules, by area, difficulty and group.
List<Row<StdCampaignSeaArea>> GetCampaignSeaAreas();
List<Row<StdCampaignCheckPoint>> GetCarrerMapDatas(int arenId);
List<Row<StdCampaignCheckPoint>> GetCarrerMapDatasByDiffType(int arenId, int type);
List<Row<StdCampaignCheckPoint>> GetCarrerMapDatasByDiffTypeAndLevel(int arenId, int type, int level);
List<Row<StdCampaignAward>> GetCampaignAwardList(int groupId);
// `filer`: equal ships are counted together.
List<PVECarrerAIShipData> GetAIGroupList(std::uint32_t groupId, bool filer);

// Effects that were played once; remembered between runs.
void SetPveCarrerEffectState(int type, bool finished);
bool GetPveCarrerEffectState(int type);
}
