// Small games whose state is no more than what the server tells: the shooting range and the machines for capsules.
#pragma once
#include "data/global/store.h"

namespace PROTO_GASHAPON {
struct TAwardInfo;
}
namespace PROTO_SHOOTING {
struct TSM_SHOOTINGINFO;
}

inline namespace GlobalDatas {
struct Gacha {
  std::uint32_t gachaMachineId = 0, buycnt = 0, temporaryGachaID = 0, temporaryGachaLv = 0;
  bool isSuccess = false;
  std::uint32_t gachaID = 0, gachaLv = 0, appendNum = 0, addType = 0;
  Ref<PROTO_GASHAPON::TAwardInfo> awardInfo;
  Dict<std::string, std::uint32_t> gachaItemInfo;
};

struct SmallGames : Facet {
  Ref<PROTO_SHOOTING::TSM_SHOOTINGINFO> StInfo;
  Dict<std::uint32_t, Gacha> GachaDic;   // by machine
};
}
