// Leads the client's own events to those who listen. Callers use GameManager::HandleMessage and RegisteMsgFunc.
#pragma once
#include "core/subsystem.h"
#include "engine/lang/any.h"

// An object and its method; the method takes the event's body or nothing.
using MessageProcessor = Notification<const Any&>::Method;

class EventDispatcherSubsystem : public ISubsystem {
 public:
  void RegisterMessageProcessor(int cmdType, int cmd, const MessageProcessor& func);
  void UnRegisterMessageProcessor(int cmdType, int cmd, const MessageProcessor& func);
  void ProcessMessage(int cmdType, int cmd, const Any& body) const;   // one that fails stops those after it

 private:
  std::unordered_map<int, List<MessageProcessor>> mEventProcessors;
};
