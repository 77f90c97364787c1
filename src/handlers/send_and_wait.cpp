// Keeps in mind what the player waits for.
#include "handlers/send_and_wait.h"

#include "core/doors/waiting.h"
#include "handlers/paid_once.h"
#include "net/codec/awaited.h"

bool BeginWaiting(Command command, std::string body) {
  const std::pair<Command, std::string> request{command, std::move(body)};
  if (IsWaitingUIVisible() && gAwaited == request) return false;   // without an answer one may ask again after 5 s
  if (!MayPay(command, request.second)) return false;
  gAwaited = request;
  ShowWaitingUI();
  return true;
}
