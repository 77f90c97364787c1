// Events that the servers send page by page, mostly the newest first, while new ones are put on top.
#pragma once
#include <functional>

#include "engine/lang.h"

namespace PROTO_CLIENT_FLEET {
struct TDynamicNode;
}

class EventPages {
 public:
  using Event = Ref<PROTO_CLIENT_FLEET::TDynamicNode>;
  explicit EventPages(std::function<void(int start, int count)> ask) : mAsk(std::move(ask)) {}
  void Begin();        // anew, with the first page
  void AskForMore();   // one page at a time, until there are no more; again, if there was no answer
  void Receive(std::uint32_t start, const List<Event>& page);   // start 0: the server doesn't tell
  void Push(const Event& event);
  const List<Event>& All() const { return mEvents; }   // as they came
  List<Event> NewestFirst() const;

 private:
  const std::function<void(int, int)> mAsk;
  List<Event> mEvents;
  int mAskedFrom = 0;        // 0: nothing is awaited
  std::size_t mPushed = 0;   // since then: they have moved the numbers of all others
  bool mIsWhole = false;
};
