// What the buildings of the home port are busy with: their next level, science, or something that they make. And what
// the maritime centre and the academy keep.
#pragma once
#include "data/global/store.h"

namespace PROTO_NAVALPORTBUILDING {
struct NPWorkData;
struct TSM_NP_WORKQUEUE_INFO;
}
namespace PROTO_NAVALPORT_ARSENAL {
struct TSM_GET_ITEM;
}
namespace PROTO_NAVALPORT_OCEANCENTRE {
struct TAREACOUNT;
struct TSUPPORT;
struct TSUPPORTLIST;
}
namespace PROTO_NAVALPORT_SHIPYARD {
struct TSM_GET_ITEM;
}
namespace PROTO_NP_MILITARY_ACADEMY {
struct TSM_RECRUIT_RESULT;
struct TSM_TRAIN_RESULT;
struct TSM_UPDATE_RECRUIT_INFO;
}

inline namespace GlobalDatas {
bool IsUpgrade(const PROTO_NAVALPORTBUILDING::NPWorkData& work);
bool IsProduction(const PROTO_NAVALPORTBUILDING::NPWorkData& work);

struct PortWorks : Facet {
  using Work = PROTO_NAVALPORTBUILDING::NPWorkData;

  Dict<std::string, Ref<Work>> NavalWrokDic;                           // by workid
  Ref<PROTO_NAVALPORTBUILDING::TSM_NP_WORKQUEUE_INFO> workQuenuInfo;   // how many may run at a time

  // Harvests that wait to be shown, the first one first
  List<Ref<PROTO_NAVALPORT_ARSENAL::TSM_GET_ITEM>> NavalProtArsenalGetItemList;
  List<Ref<PROTO_NAVALPORT_SHIPYARD::TSM_GET_ITEM>> NavalProtShipyardGetItemList;

  Ref<Work> GetNavalWorkInfoByWorkId(const std::string& workid) const;
  List<Ref<Work>> GetNavalWorkList(std::uint32_t buildId, int workType) const;   // -1: all types
  List<Ref<Work>> GetNavalPortWorkListWithType(int workType) const;              // NPWorkType

  // A building
  bool GetIsPlayerBuildLevelUp(int buildId) const;
  bool GetIsPlayerBuildScienceUp(int buildId) const;
  bool GetIsPlayerBuildProducing(int buildId) const;
  bool GetIsPlayerBuildHarvest(int buildId) const;   // something waits to be taken

  List<Ref<Work>> GetNavalPortBuildLevelAndScienceUpQueue() const;
  List<Ref<Work>> GetNavalPortBuildProducingQueue() const;
  List<Ref<Work>> GetNavalPortBuildFinishQueue() const;

  // Who makes that
  Ref<Work> GetArsenalProductWork(std::uint32_t produceId) const;
  Ref<Work> GetShipyardProductWork(std::uint32_t produceId) const;
  Ref<Work> GetNavalPortProductWork(int buildType, std::uint32_t produceId, std::uint32_t workType) const;
  Ref<Work> GetOceanCentreExploreWorkData(std::uint32_t exploreId) const;
};

// Buildings that earn money and materials by themselves.
struct MoneyBuildings : Facet {
  struct Earned {                                                        // as the server told it last
    std::uint32_t mCurCollectCount = 0, mCollectLimit = 0, mSpeed = 0;   // an hour
  };
  Dict<int, Earned> EarnedDic;   // by building id
  Dict<int, bool> Collecting;    // the server has yet to answer; the port itself shows what comes then
  bool IsCollecting(int buildId) const { return Collecting.Contains(buildId); }
  bool CanCollect(int buildId) const;   // it is worth a walk
  bool IsFull(int buildId) const;       // and earns nothing more
};

struct MaritimeAwardItem {
  std::uint32_t mItemId = 0, mItemNum = 0;
};
struct OceanCentre : Facet {
  using Support = PROTO_NAVALPORT_OCEANCENTRE::TSUPPORT;
  using FriendSupport = PROTO_NAVALPORT_OCEANCENTRE::TSUPPORTLIST;
  using AreaCount = PROTO_NAVALPORT_OCEANCENTRE::TAREACOUNT;

  List<Ref<Support>> mOceanCentreOwnSupportList;            // ships that the player lends
  List<Ref<FriendSupport>> mOceanCentreFriendSupportList;   // that friends lend
  List<Ref<AreaCount>> mOceanCentreAreaLastCount;           // explorations that are left
  List<std::uint32_t> mOceanCentreUnlockAreaList, mOeanCentreLockShipList;

  // The exploration that is being prepared
  int mOceanCentreExploreId = 0;
  Dict<std::uint32_t, std::uint32_t> mOceanCentreSelectShipDic;
  Ref<FriendSupport> mOceanCentreSupportShip;

  Ref<Support> GetOceanCentreOwnSupportByIndex(std::uint32_t index) const;
  std::uint32_t GetOceanCentreAreaLastCount(std::uint32_t typeId) const;
  Ref<AreaCount> GetOceanCentreAreaLastCountData(std::uint32_t typeId) const;
};

struct Academy : Facet {
  Ref<PROTO_NP_MILITARY_ACADEMY::TSM_UPDATE_RECRUIT_INFO> RecruitInfo;
  // Wait to be shown, the first one first
  List<Ref<PROTO_NP_MILITARY_ACADEMY::TSM_RECRUIT_RESULT>> RecruitResultQueue;
  List<Ref<PROTO_NP_MILITARY_ACADEMY::TSM_TRAIN_RESULT>> TrainResultQueue;
};
}

// For the lobby's button, and whoever else asks
bool IsHomePortDue();
bool HasPortNews();
