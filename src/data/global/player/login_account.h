// How the player logs in, and what he got for it.
#pragma once
#include <optional>

#include "data/global/store.h"
#include "messages/PROTO_SVRLIST.h"

inline namespace GlobalDatas {
// Name and password, for accounts that log in with them. No name: the player is this device's guest.
struct LoginAccount : Facet {
  std::string UserId() const;
  std::string Password() const;
  void Remember(const std::string& id, const std::string& password);   // the password is kept encrypted
  // What he has typed is remembered once it has let him in: mistyped, it would take the place of his own.
  void Try(const std::string& id, const std::string& password) { mTried = {id, password}; }
  // `isUnknown`: nobody here has that name. What was remembered then waits until he types it again, and he is a guest:
  // asked for once more, it would become a new account.
  void EndTry(bool isIn, bool isUnknown);

 private:
  std::optional<std::pair<std::string, std::string>> mTried;
  static inline bool sIsUnknown = false;   // as long as the client runs
};

struct Account : Facet {
  Ref<PROTO_SVRLIST::TSM_LOGIN2> SvrListLoginData;   // the login server's answer: the way into every lobby
  std::string sQuilletWebToken;                      // from the lobby server, for its shop on the web
};
}
