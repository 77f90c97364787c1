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

  void AddExtraPart(const Ref<Part>& UT);   // takes the place of the one with its partid
  void DelExtraPart(const std::string& partid);
  Ref<Part> GetExtraPart(const std::string& partid) const;
  int GetExtrpPartCount(int ID) const;                                          // of a kind, fitted or not
  Ref<Part> HaveSubPartPropertyBYId(const std::string& partid, int Id) const;   // none when it lacks that property

  List<Ref<Part>> GetExtraPartsSubListByShipId(std::uint32_t ShipId) const;
  // Not fitted to a ship
  List<Ref<Part>> GetExtrapartsSubListByType(int Type) const;
  List<Ref<Part>> GetViceEquipListByType(int Type) const;   // as the storage searches; 0: all types
};
}
