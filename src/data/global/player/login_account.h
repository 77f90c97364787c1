// Name and password, for accounts that log in with them: what was typed, else what was remembered.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
struct LoginAccount : Facet {
  std::string UserId() const;
  std::string Password() const;
  void SetUserId(const std::string& id) { mUserId = id; }
  void SetPassword(const std::string& password) { mPassword = password; }
  void Remember() const;   // for the next run; the password is kept encrypted

 private:
  std::string mUserId, mPassword;
};
}
