// Messages that answer a request take the waiting screen away.
#include "net/codec/handlers.h"
#include "ui/common/waiting.h"

static const bool kLinked = [] {
  gLink.hideWaiting = HideWaitingUI;
  return true;
}();
