// Keeps the locks of features.
#include "data/global/player/function_locks.h"

#include "data/global/records.h"
#include "messages/PROTO_ROLE_LOCK.h"
using PROTO_ROLE_LOCK::TFuncLock;

// Storing, removing and finding all go by the same field, FuncType, so the three agree on which
// lock is meant.
void FunctionLocks::UpdateRoleFuncLock(const Ref<TFuncLock>& lock) {
  PutBy(RoleFuncLockList, lock, &TFuncLock::FuncType);
}
void FunctionLocks::RemoveRoleFuncLock(std::uint32_t type) { RemoveBy(RoleFuncLockList, &TFuncLock::FuncType, type); }
Ref<TFuncLock> FunctionLocks::GetRoleFuncLock(std::uint32_t type) const {
  return FindBy(RoleFuncLockList, &TFuncLock::FuncType, type);
}
