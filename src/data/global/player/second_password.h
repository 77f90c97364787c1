// A second password guards trades. Only its state is known here, never the password.
#pragma once
#include "data/global/store.h"

namespace PROTO_SECOND_PASSWORD {
struct TSM_PASSWORD_INFO;
}

inline namespace GlobalDatas {
struct SecondPassword : Facet {
  bool IsKnown() const { return bool(mPasswordInfo); }   // the server has told
  bool IsNeedPassword() const;                           // until the server says otherwise
  void SetPasswordInfo(const PROTO_SECOND_PASSWORD::TSM_PASSWORD_INFO& passwordInfo);
  bool IshaveSecondPassword() const;
  std::string GetPhone() const;                  // 138****5678; empty: none
  std::int64_t GetInputPwdRemaindTime() const;   // seconds until it may be tried again

 private:
  Ref<PROTO_SECOND_PASSWORD::TSM_PASSWORD_INFO> mPasswordInfo;
};
}
