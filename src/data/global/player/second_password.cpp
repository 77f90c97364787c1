// Answers what may be told of the second password.
#include "data/global/player/second_password.h"

#include "core/text/server_time.h"
#include "messages/PROTO_SECOND_PASSWORD.h"

// Holds the last state that SetPasswordInfo was given; until one comes, the password counts as
// needed but not as had, the phone is empty and the wait is 0.
void SecondPassword::SetPasswordInfo(const PROTO_SECOND_PASSWORD::TSM_PASSWORD_INFO& info) { mPasswordInfo = info; }
bool SecondPassword::IsNeedPassword() const { return !mPasswordInfo || mPasswordInfo->need_validation; }
bool SecondPassword::IshaveSecondPassword() const { return mPasswordInfo && mPasswordInfo->have_password; }
std::string SecondPassword::GetPhone() const {
  const std::string phone = mPasswordInfo ? mPasswordInfo->phone.Get() : "";
  return phone.size() == 11 ? phone.substr(0, 3) + "****" + phone.substr(7) : "";
}
// A moment already past gives 0, not a negative wait: unlock_time 1000 at server time 1030 is -30,
// which is raised to 0.
std::int64_t SecondPassword::GetInputPwdRemaindTime() const {
  return mPasswordInfo ? std::max<std::int64_t>(std::int64_t(mPasswordInfo->unlock_time) - CurServerTime(), 0) : 0;
}
