// The road of messages through the client: Send on the way out, Handlers on the way in.
#pragma once
#include <functional>

#include "net/codec/codec.h"
#include "net/codec/registry.h"

// What the client's other half gives: the sessions and the waiting screen.
struct Link {
  std::function<void(Command, std::string body)> send;
  std::function<void()> hideWaiting;
};
inline Link gLink;
void SendBytes(Command command, std::string body);

// A message that has nothing to say stays here: servers know commands without a body by ToServer<>.
template <class Body>
void Send(ToServer<Body> command, const std::type_identity_t<Body>& body) {
  std::string bytes = Encode(body);
  if (!bytes.empty()) SendBytes(command, std::move(bytes));
}
inline void Send(ToServer<> command) { SendBytes(command, ""); }

enum Waiting { KeepWaiting, HideWaiting };   // the waiting screen, before anything else

// One handled message. The compiler checks that the handler takes its command's body. One without arguments also runs
// when the body is damaged.
struct HandlerRow {
  template <class Body>
  HandlerRow(FromServer<Body> command, void (*handle)(const std::type_identity_t<Body>&), Waiting waiting = KeepWaiting)
      : command(command),
        waiting(waiting),
        body(&SchemaOf<Body>()),
        handle(reinterpret_cast<void (*)()>(handle)),
        call([](void (*handle)(), const void* body) {
          reinterpret_cast<void (*)(const Body&)>(handle)(*static_cast<const Body*>(body));
        }) {}
  template <class Body>
  HandlerRow(FromServer<Body> command, void (*handle)(), Waiting waiting = KeepWaiting)
      : command(command), waiting(waiting), handle(handle), call([](void (*handle)(), const void*) { handle(); }) {}

  Command command;
  Waiting waiting;
  const Schema* body = nullptr;   // none: the handler takes no body
  void (*handle)();
  void (*call)(void (*handle)(), const void* body);
};

// The messages that a file handles: `const Handlers kCannonBalls{{SM_X, OnX}, …};`
struct Handlers {
  Handlers(std::initializer_list<HandlerRow> rows);
};
const List<HandlerRow>& HandlersOf(Command command);   // in the order in which they came

struct NamedHandler {
  Command command;
  const char* name;
};
// Built or not, by command: schema/lobby_handlers.txt, arena_handlers.txt
extern const std::span<const NamedHandler> kLobbyHandlers, kArenaHandlers;

// Main thread. A handler that fails ends its message, nothing else. An empty message reaches only those without body.
void Dispatch(Command command, const AnyMessage& message);
void Dispatch(Command command, std::string_view body);
