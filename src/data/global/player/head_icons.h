// How the player looks to others: portraits, what surrounds them, and frames.
#pragma once
#include "data/global/store.h"

namespace PROTO_FRAME {
struct FrameUnit;
}
namespace PROTO_HEAD_ICON {
struct THeadIconData;
}

inline namespace GlobalDatas {
struct HEAD_SKIN {
  std::uint32_t wearID = 0;
  Dict<std::uint32_t, std::uint32_t> ObtainSkin;   // owned: when each ends, as the server told
  std::uint32_t SkinShowId = 0;                    // what others see
};

struct HeadIcons : Facet {
  using Icon = PROTO_HEAD_ICON::THeadIconData;

  HEAD_SKIN HeadSkin;
  Dict<std::uint32_t, Ref<PROTO_FRAME::FrameUnit>> FrameUnitDic;   // by stdframeid

  void AddNewHeads(const List<Ref<Icon>>& Heads) { mHeadList = Heads; }
  void AddNewHead(const Ref<Icon>& head);
  void DeleteNewHead(std::uint32_t id);   // by head_icon_stdid, as below
  const List<Ref<Icon>>& GetNewHeadList() const { return mHeadList; }
  Ref<Icon> GetNewHeadIcon(int id) const;

  const HEAD_SKIN& GetHEAD_SKIN() const { return HeadSkin; }
  void SetWearID(std::uint32_t wearID) { HeadSkin.wearID = wearID; }
  void SetHeadSkinShowID(std::uint32_t showId) { HeadSkin.SkinShowId = showId; }
  void UpdateObtainSkin(std::uint32_t skinID, std::uint32_t overTime) { HeadSkin.ObtainSkin[skinID] = overTime; }
  void DeleteObtainSkin(std::uint32_t skinID);   // he wears it no more

 private:
  List<Ref<Icon>> mHeadList;
};
}
