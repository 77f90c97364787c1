// A class of the platform's own side, which knows the maker's programs: the store, the phone, the game hall. It is told
// things and answers questions by the names of its methods.
//   static const NativeClass kStore("com.games.Zunq.SDK.SDKConnector");
//   kStore.Do("Pay", orderId, 6.0f);   kStore.Ask<std::string>("GetChannelCode")
// Its other end is the address "platform" (core/device/services.h). Without one nothing leaves, and answers are
// neutral.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <variant>

#include "engine/lang/list.h"

using NativeValue = std::variant<std::string, bool, float, double, std::int32_t, std::int64_t, List<std::int64_t>>;

class NativeClass {
 public:
  explicit constexpr NativeClass(const char* name) : mName(name) {}
  template <class... Values>
  void Do(const char* method, const Values&... values) const {   // nobody waits for it
    Call(method, {NativeValue(values)...});
  }
  // `held` is let go once the other end has heard it, or can't.
  template <class... Values>
  void DoHolding(std::shared_ptr<const void> held, const char* method, const Values&... values) const {
    Call(method, {NativeValue(values)...}, std::move(held));
  }
  // What it said when the client started.
  template <class Value>
  Value Ask(const char* method, const Value& otherwise = {}) const {
    const NativeValue* answer = Answer(method);
    const Value* value = answer ? std::get_if<Value>(answer) : nullptr;
    return value ? *value : otherwise;
  }

 private:
  void Call(const char* method, const List<NativeValue>& values, std::shared_ptr<const void> held = nullptr) const;
  const NativeValue* Answer(const char* method) const;
  const char* mName;
};

// Once, at the start: asks for all answers, and hears what the platform reports (platform_messages.h).
void ConnectPlatform();
void AskPlatformAnew(std::function<void()> told = {});   // `told`: at once where there is no platform
