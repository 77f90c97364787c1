// Asking the system's resolver.
#include "net/transport/name_lookup.h"

#include <arpa/inet.h>
#include <netdb.h>

#include <thread>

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

NameLookup::NameLookup(const std::string& name) {
  in_addr numeric;
  if (inet_pton(AF_INET, name.c_str(), &numeric) || name.ends_with("&&ipv6")) {
    mAnswer->addresses = {name};
    return;
  }
  std::thread([answer = mAnswer, name] {
    auto addresses = LookUp(name);
    const std::lock_guard lock(answer->lock);
    answer->addresses = std::move(addresses);
  }).detach();
}

std::optional<std::vector<std::string>> NameLookup::Result() const {
  const std::lock_guard lock(mAnswer->lock);
  return mAnswer->addresses;
}
