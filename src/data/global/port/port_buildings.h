// The buildings of the player's home port (NAVAL_BUILGING_TYPE), what they wear, and what they give.
#pragma once
#include "data/global/store.h"

namespace PROTO_NAVALPORTBUILDING {
struct NPBuildingData;
struct NPEffectData;
struct NPRewardBuffData;
}
namespace PROTO_NAVALPORTSKIN {
struct NPSkin;
}

namespace NavalPortHelper {
// From 2001 on: defence; from 3001 on: decoration
enum NAVAL_BUILGING_TYPE {
  YI_SHI_TING = 1001,   // council hall
  BING_GONG_CHANG,      // arsenal
  CHUAN_WU,             // shipyard
  SHANG_HUI,            // chamber of commerce
  WU_ZI_ZHONG_XIN,      // materials
  JUN_XIAO,             // academy
  HAI_SHI_ZHONG_XIN,    // maritime centre
  HUA_GONG_CHANG,       // chemical plant
  RONG_LIAN_CHANG,      // smelter
};
}

inline namespace GlobalDatas {
struct PortBuildings : Facet {
  using Building = PROTO_NAVALPORTBUILDING::NPBuildingData;
  using Skin = PROTO_NAVALPORTSKIN::NPSkin;
  using Buff = PROTO_NAVALPORTBUILDING::NPRewardBuffData;

  Dict<std::uint32_t, Ref<Building>> NavalBuildDataDic;   // by building id
  List<Ref<PROTO_NAVALPORTBUILDING::NPEffectData>> NavalPortEffectList;

  Ref<Building> GetNavalBuildingDataBybuildId(std::uint32_t buildId) const;
  std::uint32_t GetNavalBuildingLevel(std::uint32_t buildId) const;   // 0: not there
  std::uint32_t GetPlayerBuildLevel(int buildId) const;               // 1: not there
  std::uint32_t GetPlayerBuildSkin(int buildId) const;
  bool IsBuildingUnlock(std::uint32_t buildId) const;
  bool GetIsBuildingUnlocked(std::uint32_t buildId) const;   // and built
  std::string GetMaxCollectCountByBuildLevel(std::uint32_t buildID) const;

  // Skins that the player owns, by id
  const List<Ref<Skin>>& GetNavalportSkinList() const { return mNavalportSkinList; }
  void SetNavalportSkinList(const List<Ref<Skin>>& list);
  void AddNavalportSkin(const Ref<Skin>& skin);
  void UpdateNavalportSkin(const Skin& skin);
  void RemoveNavalportSkin(std::uint32_t skinId);
  Ref<Skin> GetNavalportSkinData(int skinId) const;
  bool HaveNavalportSkin(int skinId) const { return bool(GetNavalportSkinData(skinId)); }
  Ref<Skin> GetNavalportBuildingSkinData(int buildId) const;
  bool IsUsingNavalportSkin(int skinId) const;

  // Buffs that the port gave as rewards
  const List<Ref<Buff>>& GetNavalPortBufferList() const { return mNavalPortBufferList; }
  List<Ref<Buff>> GetInTimeNavalPortBufferList() const;   // that still last
  void SetNavalPortBufferList(const List<Ref<Buff>>& bufferList) { mNavalPortBufferList = bufferList; }
  void AddNavalPortBuffer(const Ref<Buff>& buffer);

  // By how many ten-thousandths a duration is shorter. `type`: a NavalPortHelper::TimeEffect.
  std::uint32_t GetNavalPortEffectReduceTime(int type, std::uint32_t buildid) const;

 private:
  List<Ref<Skin>> mNavalportSkinList;
  List<Ref<Buff>> mNavalPortBufferList;
};
}
