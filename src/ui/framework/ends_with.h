// Closes a screen once what it is about is over, also while another one covers it or before its turn has come:
// EndsWith mOver{this, OnGameMatchLeave};
#pragma once
#include "ui/framework/screen.h"

class EndsWith : public Tracked {
 public:
  template <std::derived_from<AnyNotification>... Notifications>
  explicit EndsWith(const UIBase* screen, Notifications&... over) : mScreen(*screen) {
    (over.Add({this, &EndsWith::Close}), ...);
  }

 private:
  void Close() { CloseByName(mScreen.GetUIID()); }
  const UIBase& mScreen;
};
