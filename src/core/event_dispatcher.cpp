// Handlers by event, in the order in which they came.
#include "core/event_dispatcher.h"

static const StartSubsystem<EventDispatcherSubsystem> kStart{SubSystemType::EventDispatcher};

// Type 3 with command 25 gives 30025. Commands must stay within 0 to 9999, or two pairs could
// share a key.
static int GetKey(int cmdType, int cmd) { return cmdType * 10000 + cmd; }

void EventDispatcherSubsystem::RegisterMessageProcessor(int cmdType, int cmd, const MessageProcessor& func) {
  mEventProcessors[GetKey(cmdType, cmd)].push_back(func);
}

void EventDispatcherSubsystem::UnRegisterMessageProcessor(int cmdType, int cmd, const MessageProcessor& func) {
  const auto found = mEventProcessors.find(GetKey(cmdType, cmd));
  if (found == mEventProcessors.end()) return;
  auto& chain = found->second;
  // Searching from the back removes only the latest of equal registrations; the others keep their
  // order.
  const auto last = std::find(chain.rbegin(), chain.rend(), func);
  if (last != chain.rend()) chain.erase(std::next(last).base());
}

static void Call(const Listener& handler, const Any& body) {
  // The owner may have gone without unregistering; its handler is then passed over.
  Tracked* owner = handler.object.Get();
  if (!owner) return;
  if (handler.takesArguments)
    (owner->*std::bit_cast<void (Tracked::*)(const Any&)>(handler.method))(body);
  else
    (owner->*handler.method)();
}

void EventDispatcherSubsystem::ProcessMessage(int cmdType, int cmd, const Any& body) const {
  const auto found = mEventProcessors.find(GetKey(cmdType, cmd));
  if (found == mEventProcessors.end()) return;   // no open screen listens: most draw what they show in each frame
  // The chain is copied because a handler may register or unregister others while it runs; this
  // round still follows the old list.
  Guard("an event", [&, chain = found->second] {
    for (const MessageProcessor& handler : chain) Call(handler, body);
  });
}
