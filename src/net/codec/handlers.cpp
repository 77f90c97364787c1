// Finds the handlers of a message and calls them.
#include "net/codec/handlers.h"

#include <map>
#include <set>

#include "engine/lang/log.h"
#include "net/codec/awaited.h"

static std::map<Command, List<HandlerRow>>& Rows() {
  static std::map<Command, List<HandlerRow>> rows;   // filled before main starts
  return rows;
}

Handlers::Handlers(std::initializer_list<HandlerRow> rows) {
  for (const HandlerRow& row : rows) Rows()[row.command].push_back(row);
}

const List<HandlerRow>& HandlersOf(Command command) {
  static const List<HandlerRow> none;
  const auto rows = Rows().find(command);
  return rows == Rows().end() ? none : rows->second;
}

void SendBytes(Command command, std::string body) {
  if (!gLink.send) return;   // pages that end with the client have nobody left to tell
  if (gPaidOnce.maySend(command, body)) gLink.send(command, std::move(body));
}

static void Call(const HandlerRow& row, const AnyMessage& message) {
  if (row.waiting == HideWaiting) {
    gAwaited.reset();
    gLink.hideWaiting();
  }
  if (!row.body || row.body == message.Type()) row.call(row.handle, message.Get());
}

static void TellUnhandled(Command command) {   // once: servers repeat themselves
  static std::set<Command> told;
  if (told.insert(command).second) LogWarn(Net, "no handler for {0}", NameOf(Direction::FromServer, command));
}

void Dispatch(Command command, const AnyMessage& message) {
  gPaidOnce.hear(command);
  const List<HandlerRow>& rows = HandlersOf(command);
  if (rows.empty()) return TellUnhandled(command);
  Guard(NameOf(Direction::FromServer, command).c_str(), [&] {
    for (const HandlerRow& row : rows) Call(row, message);
  });
}

void Dispatch(Command command, std::string_view body) {
  AnyMessage message;   // stays empty when the body is damaged
  Guard(NameOf(Direction::FromServer, command).c_str(),
        [&] { message = DecodeBody(Direction::FromServer, command, body); });
  Dispatch(command, message);
}
