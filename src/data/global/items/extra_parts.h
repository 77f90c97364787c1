// Extra parts for ships: each is one of its own, with the properties that it was given.
#pragma once
#include "data/global/store.h"

namespace PROTO_EXTRAPART {
struct ExtraPartUnit;
}

inline namespace GlobalDatas {
struct ExtraParts : Facet {
  using Part = PROTO_EXTRAPART::ExtraPartUnit;

  List<Ref<Part>> mExtraPartList;   // in order of arrival

  void AddExtraPart(const Ref<Part>& ut);   // takes the place of the one with its partid
  void DelExtraPart(const std::string& partid);
  Ref<Part> GetExtraPart(const std::string& partid) const;
  int GetExtrpPartCount(int id) const;                                          // of a kind, fitted or not
  Ref<Part> HaveSubPartPropertyBYId(const std::string& partid, int id) const;   // none when it lacks that property

  List<Ref<Part>> GetExtraPartsSubListByShipId(std::uint32_t shipId) const;
  // Not fitted to a ship
  List<Ref<Part>> GetExtrapartsSubListByType(int type) const;
  List<Ref<Part>> GetViceEquipListByType(int type) const;   // as the storage searches; 0: all types
};
}
