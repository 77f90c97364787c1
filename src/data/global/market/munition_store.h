// The arms dealer: goods, and boxes of cards that lie face down.
#pragma once
#include "data/global/store.h"

namespace PROTO_MUNITION_STORE {
struct TCardInfo;
struct TSCM_MUNITION_STORE_BOX;
struct TSCM_MUNITION_STORE_BOX_INFO;
struct TSCM_MUNITION_STORE_BUY;
struct TSCM_MUNITION_STORE_GET;
struct TSCM_MUNITION_STORE_INFO;
}

inline namespace GlobalDatas {
struct MunitionStore : Facet {
  Ref<PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_INFO> MunitionStoreInfo;
  Ref<PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_BOX_INFO> MunitionBoxInfo;
  bool IsMunitionBoxGet = false;       // cards are being turned over
  bool ExtaMunitionStoreGet = false;   // there are more draws than before; the lobby has yet to say so

  void UpdateMunitionStoreInfo(const PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_INFO& info);
  void UpdateMunitionStoreInfo(const PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_BUY& info);
  void UpdateMunitionBoxInfo(const PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_BOX_INFO& info);
  void UpdateMunitionBoxInfo(const PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_BOX& info);
  void UpdateMunitionBoxInfo(const PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_GET& info);
  Ref<PROTO_MUNITION_STORE::TCardInfo> GetMunitionCardInfoByIndex(std::uint32_t cardidx) const;   // its place, from 1
  int GetMunitionCardSelectdCount() const;
};

// The picture on the cards' backs: drawn once for each box, and remembered between runs.
std::string GetRandomMunitionCardPic();
void ClearRandomMunitionCardPic();
}

// For the lobby's button, and whoever else asks
bool HasArmsDealerNews();
