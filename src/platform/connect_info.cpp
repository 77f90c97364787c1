// The launcher's answer.
#include "platform/connect_info.h"

void InitConnectInfo(Callback, Callback onError) {
  NOT_BUILT_YET("the launcher's answer");
  onError();
}
