#include "handlers/send_and_wait.h"

bool IsAwaited(Command command, const std::string& body) {
  static std::pair<Command, std::string> gLatest;
  std::pair asked(command, body);
  return std::exchange(gLatest, std::move(asked)) == std::pair(command, body) && IsWaitingUIVisible();
}
