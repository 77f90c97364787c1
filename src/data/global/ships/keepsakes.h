// Keepsakes: equipment for one ship, or one type of ship. Ship and keepsake name each other.
#pragma once
#include "data/global/store.h"

namespace PROTO_KEEPSAKE {
struct TKeepsake;
struct TSCM_KEEPSAKE_REFINE;
struct TSCM_TASK_INFO;
}
namespace PROTO_WARSHIP {
struct TSM_CHANGE_KEEPSAKE;
}

struct RefineValueChange {    // of a property that was refined; a failure leaves it as it was
  std::uint32_t propID = 0;   // of StdKeepsakeProp
  int lastValue = 0, curValue = 0;
  std::uint32_t times = 0;   // above 1: a lucky stroke
};
struct KeepsakeRefinement {
  std::string keepsakeId;
  List<RefineValueChange> changes;
};

inline namespace GlobalDatas {
struct Keepsakes : Facet {
  using TKeepsake = PROTO_KEEPSAKE::TKeepsake;

  Dict<std::string, Ref<TKeepsake>> KeepsakeList;                   // by KeepsakeID
  Dict<std::uint32_t, Ref<PROTO_KEEPSAKE::TSCM_TASK_INFO>> Tasks;   // by ship: how far she is on the way to her own

  void AddKeepsakeList(const List<Ref<TKeepsake>>& list);
  void UpdateKeepsakeInfo(const Ref<TKeepsake>& keepsake);
  KeepsakeRefinement UpdateKeepsakeRefine(const PROTO_KEEPSAKE::TSCM_KEEPSAKE_REFINE& data);
  void ChangeKeepsake(const PROTO_WARSHIP::TSM_CHANGE_KEEPSAKE& msg);   // puts it on a ship, or takes hers off
  Ref<PROTO_KEEPSAKE::TKeepsake> RemoveKeepsake(const std::string& keepsakeId);   // what went: the player is told

  Ref<TKeepsake> GetKeepsakeByID(const std::string& keepsakeId) const;
  Ref<TKeepsake> GetKeepsakeByShipID(std::uint32_t shipId) const;
  List<Ref<TKeepsake>> GetCanEqiupKeepsakeByShipId(int shipId) const;
};
}
