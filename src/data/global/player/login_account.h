// Name and password, for accounts that log in with them. No name: the player is this device's guest.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
struct LoginAccount : Facet {
  std::string UserId() const;
  std::string Password() const;
  void Remember(const std::string& id, const std::string& password);   // the password is kept encrypted
};
}
