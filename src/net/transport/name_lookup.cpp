// Asking the system's resolver.
#include "net/transport/name_lookup.h"

#include <arpa/inet.h>
#include <netdb.h>

#include <deque>

#include "engine/lang/thread.h"

// Resolves host names on at most kAtATime detached threads, so that callers can poll Result
// instead of blocking. The constructor either answers at once or queues a weak reference to its
// answer at the desk; Work takes the entries in order, and Find fills in the answers that somebody
// still holds. The desk's lock guards the queue and the count of threads, each answer's own lock
// its addresses.
static std::vector<std::string> LookUp(const std::string& name) {
  std::vector<std::string> addresses;
  const addrinfo wanted{.ai_family = AF_INET, .ai_socktype = SOCK_STREAM};
  addrinfo* found = nullptr;
  if (getaddrinfo(name.c_str(), nullptr, &wanted, &found) != 0) return addresses;
  for (const addrinfo* entry = found; entry; entry = entry->ai_next) {
    char text[INET_ADDRSTRLEN];
    inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(entry->ai_addr)->sin_addr, text, sizeof text);
    addresses.push_back(text);
  }
  freeaddrinfo(found);
  return addresses;
}

// A few at a time, the rest wait: a server may name any number of hosts that take a minute to be found.
namespace {
using Answer = NameLookup::Answer;
struct Desk {
  std::mutex lock;
  std::deque<std::pair<std::weak_ptr<Answer>, std::string>> waiting;
  int busy = 0;
};
}   // namespace
static Desk& TheDesk() {
  static Desk* desk = new Desk;   // its threads may outlive the program's end
  return *desk;
}

static void Find(const std::weak_ptr<Answer>& asked, const std::string& name) {
  if (asked.expired()) return;   // nobody wants to know any more
  auto addresses = LookUp(name);
  if (const auto answer = asked.lock()) {
    const std::lock_guard lock(answer->lock);
    answer->addresses = std::move(addresses);
  }
}
static void Work() {
  Desk& desk = TheDesk();
  for (std::unique_lock lock(desk.lock);;) {
    // The count drops under the lock that also guards queueing. A name added at that moment is
    // either seen here or finds the lower count and gets a new thread.
    if (desk.waiting.empty()) return void(--desk.busy);
    const auto [asked, name] = std::move(desk.waiting.front());
    desk.waiting.pop_front();
    lock.unlock();
    Find(asked, name);
    lock.lock();
  }
}

NameLookup::NameLookup(const std::string& name) {
  in_addr numeric;
  // A name with the IPv6 mark passes through unparsed: "::1&&ipv6" comes back as it is, mark
  // included.
  if (inet_pton(AF_INET, name.c_str(), &numeric) || name.ends_with("&&ipv6")) {
    mAnswer->addresses = {name};
    return;
  }
  Desk& desk = TheDesk();
  const std::lock_guard lock(desk.lock);
  std::erase_if(desk.waiting, [](const auto& one) { return one.first.expired(); });
  desk.waiting.emplace_back(mAnswer, name);
  if (desk.busy < kAtATime) {
    ++desk.busy;
    Thread(Work).detach();
  }
}

std::optional<std::vector<std::string>> NameLookup::Result() const {
  const std::lock_guard lock(mAnswer->lock);
  return mAnswer->addresses;
}
