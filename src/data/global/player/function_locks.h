// Features that the server has locked for the player, by FuncType.
#pragma once
#include "data/global/store.h"

namespace PROTO_ROLE_LOCK {
struct TFuncLock;
}

inline namespace GlobalDatas {
struct FunctionLocks : Facet {
  List<Ref<PROTO_ROLE_LOCK::TFuncLock>> RoleFuncLockList;

  void UpdateRoleFuncLock(const Ref<PROTO_ROLE_LOCK::TFuncLock>& lock);
  void RemoveRoleFuncLock(std::uint32_t funcType);
  Ref<PROTO_ROLE_LOCK::TFuncLock> GetRoleFuncLock(std::uint32_t funcType) const;
};
}
