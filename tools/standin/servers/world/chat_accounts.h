// Under which account the chat's service knows a role.
#pragma once
#include <algorithm>
#include <string>

namespace standin {
inline std::string ChatAccountOf(const std::string& role) { return "im" + role; }
inline std::string RoleOfChatAccount(const std::string& account) {
  return account.substr(std::min<std::size_t>(2, account.size()));
}
}
