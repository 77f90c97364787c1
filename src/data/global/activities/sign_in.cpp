// Works out which rewards wait.
#include "data/global/activities/sign_in.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SIGN_IN.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdMonthsign.h"
using namespace PROTO_SIGN_IN;

void SignIn::AddSignInData(int id, const Ref<TSignInInfo>& data) {
  if (!mSignInData.Contains(id)) mSignInData.Add(id, data);
}
Ref<TSignInInfo> SignIn::GetSignInDataByIndex(int id) const { return ValueAt(mSignInData, id); }

bool SignIn::bIsAlreadyReceivedMonthSignIn(std::uint32_t days) const {
  const auto record = MonthSignInfo ? FindBy(MonthSignInfo->MonthSignRecord, &TMonthRecord::SignCount, days) : nullptr;
  return record && record->bAward;
}
bool SignIn::bIsMonthSignInCanAward() const {
  const auto month = MonthSignInfo ? GetMetaData<StdMonthsign>(MonthSignInfo->Cur_Month) : Row<StdMonthsign>();
  if (!month) return false;
  // Goes through the numbered SignCount columns and ends at the first below 1, so the steps must
  // stand without gaps. With steps 3, 7 and 15, a count of 8 and only step 3 taken, step 7 gives
  // true. Steps needn't be taken in order.
  for (int n = 1;; ++n) {
    const int days = NumberedColumn(month, "SignCount", n);
    if (days < 1) return false;
    if (int(MonthSignInfo->MonthSignCount) >= days && !bIsAlreadyReceivedMonthSignIn(days)) return true;
  }
}

// The order matters: The8dayIsAllDone treats everything below Taken as unfinished, so a status
// added above it would count as done.
enum { CanTake = 1, Taken };   // status
// With no tasks at all this is true, so IsThe8DayDue stays false until SignInTaskRewardDic has
// been filled.
bool SignIn::The8dayIsAllDone() const {
  for (const auto& [id, task] : SignInTaskRewardDic)
    if (task->status < Taken) return false;
  return true;
}
bool SignIn::CanReceive8DAYReward() const {
  for (const auto& [id, task] : SignInTaskRewardDic)
    if (task->status == CanTake) return true;
  return false;
}

bool IsThe8DayDue() { return !Datas<SignIn>().The8dayIsAllDone(); }
bool HasThe8DayNews() { return Datas<SignIn>().CanReceive8DAYReward(); }
