// Who logs in: a device's guest by a secret of its own, anybody else by a name and a password.
#include <openssl/crypto.h>
#include <openssl/evp.h>

#include <nlohmann/json.hpp>

#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "tools/standin/servers/world/digest.h"
#include "tools/standin/servers/world/world.h"

namespace standin {
namespace {
// Finds the captain a login belongs to, and settles who counts as the servers' owner. A login with
// a user name and a password is checked against the salted digests in a captain's `logins`; any
// other is known by the digest of its whole text, in `account`. FindAccount only looks, LetIn
// writes the login down, and OfAccount does both in that order; OfVisitor and OfOwner build on it
// and set the marks that Owner and MayGiveOrders read.
struct NameAndPassword {
  std::string name, password;
};
std::optional<NameAndPassword> NamedIn(std::string_view login) {   // none: a guest's, or a store's
  const nlohmann::json words = ParseJson(login);
  const auto name = words.find("username"), password = words.find("password");
  // Both have to be strings, since get<std::string> throws on a number or null. A login that fails
  // here goes on as one without a name.
  if (name == words.end() || !name->is_string() || password == words.end() || !password->is_string()) return {};
  return NameAndPassword{name->get<std::string>(), password->get<std::string>()};
}

bool IsGuest(std::string_view login) {
  const nlohmann::json words = ParseJson(login);
  return words.contains("account") && words.contains("secret");
}

// Slow on purpose: who has got hold of the file can only guess.
std::string Salted(const std::string& salt, const std::string& password) {
  // The count is part of what a kept digest means: with another one, no password written down
  // before would match.
  constexpr int kRounds = 100'000;
  unsigned char digest[32];
  if (!PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                         int(salt.size()), kRounds, EVP_sha256(), sizeof digest, digest))
    throw GameError("no digest of a password");
  return HexText({reinterpret_cast<const char*>(digest), sizeof digest});
}
bool IsRight(const NamedLogin& known, const std::string& password) {
  const std::string given = Salted(known.salt, password);
  // CRYPTO_memcmp takes as long wherever the first difference lies. The sizes come first, or it
  // would read beyond the shorter text.
  return given.size() == known.digest.size() && CRYPTO_memcmp(given.data(), known.digest.data(), given.size()) == 0;
}

// Nobody sees a blank before or behind a name. Earlier versions kept some with one.
bool IsSameName(const std::string& one, const std::string& other) { return Trim(one) == Trim(other); }
std::string KnownAs(const List<Captain*>& captains, const std::string& name) {
  std::string similar = name;
  for (const Captain* captain : captains)
    for (const NamedLogin& known : captain->logins) {
      // The exact name wins, wherever it stands in the list; a similar one is only remembered. If
      // "sailor " alone is kept, "sailor" becomes "sailor "; if both are kept, each finds its own.
      if (known.name == name) return name;
      if (IsSameName(known.name, name)) similar = known.name;
    }
  return similar;
}

// A captain has one digest for each guest and store that lead to him, with commas between.
bool LeadsTo(const Captain& captain, const std::string& digest) {
  // A plain search is enough: each digest has 64 digits and a comma is none, so a match can't
  // reach across two of them.
  return captain.account.find(digest) != std::string::npos;
}
}

// Null when nobody has this login. A kept name decides at once, with its captain or WrongPassword,
// even if a digest has matched before; without one, the last captain whose account holds the
// digest is found.
Captain* World::FindAccount(std::string_view login) {
  const auto named = NamedIn(login);
  const std::string digest = Digest(login);   // earlier versions kept names and passwords so, too
  const List<Captain*> all = Played();
  const std::string name = named ? KnownAs(all, named->name) : "";
  Captain* found = nullptr;
  for (Captain* captain : all) {
    if (LeadsTo(*captain, digest)) found = captain;
    for (const NamedLogin& known : captain->logins)
      if (named && known.name == name)
        return IsRight(known, named->password) ? captain : throw WrongPassword("a wrong password");
  }
  return found;
}

// Checks no password, so FindAccount has to come first. A second call with the same login changes
// nothing.
void World::LetIn(Captain& captain, std::string_view login) {
  if (captain.token.empty()) captain.token = NewSecret();
  const auto named = NamedIn(login);
  const std::string digest = Digest(login);
  if (!named) {
    // An empty account becomes "A", then "A,B" with a second device; "A" again adds nothing.
    if (!LeadsTo(captain, digest)) captain.account += (captain.account.empty() ? "" : ",") + digest;
    return;
  }
  // He was known by the plain digest of name and password. It goes, and a salted one takes its
  // place below.
  if (captain.account == digest) captain.account.clear();
  for (const NamedLogin& known : captain.logins)
    if (IsSameName(known.name, named->name)) return;
  // A salt for each login: two captains with the same password still get different digests.
  const std::string salt = NewSecret();
  captain.logins.push_back({.salt = salt, .digest = Salted(salt, named->password), .name = named->name});
}

bool World::HasLoggedIn(const std::string& user, const std::string& token) {
  const auto hasToken = [](const Line& line) { return line.text.find("$token") != line.text.npos; };
  const auto login = mScenario.servers.find("login");
  bool givesTokens = false;
  if (login != mScenario.servers.end())
    for (const auto& [question, lines] : login->second.answers) givesTokens |= std::ranges::any_of(lines, hasToken);
  // A captain who has never been let in has an empty token, which an empty one from outside must
  // not match.
  const auto isHe = [&](const Captain* one) { return one->user == user && !token.empty() && one->token == token; };
  return !givesTokens || std::ranges::any_of(Played(), isHe);
}

bool World::IsNewName(std::string_view login) { return NamedIn(login) && !FindAccount(login); }
Captain& World::OfAccount(std::string_view login) {
  Captain* known = FindAccount(login);
  // A wrong password has thrown by now, so it leaves no new captain behind.
  Captain& captain = known ? *known : NewCaptain("");
  LetIn(captain, login);
  return captain;
}

// Only the presence of these keys is read. A mark is taken away by erasing it; a value of 0 would
// still count.
const NumberName kIsOwner{"is the owner of the servers"}, kIsVisitor{"came from another device"};
static bool HasNameAlone(const Captain& captain) {   // and his password to come back with
  return captain.account.empty() && !captain.logins.empty();
}
Captain* World::Owner() {
  Captain* owner = nullptr;   // earlier versions didn't write down who it is: the first one
  for (Captain* one : Played()) {
    if (!HasPlayed(*one) || HasNameAlone(*one) || one->numbers.contains(kIsVisitor.words)) continue;
    // The first candidate stays unless a later one bears the mark: of A, B and C with B marked, A
    // is taken, then B, and C changes nothing.
    if (!owner || one->numbers.contains(kIsOwner.words)) owner = one;
  }
  return owner;
}
bool World::MayGiveOrders(const Captain& captain) { return !captain.numbers.contains(kIsVisitor.words) || !Owner(); }
Captain& World::OfVisitor(std::string_view login) {
  // Asked before OfAccount, after which the login is always known.
  const bool isNew = !FindAccount(login);
  Captain& captain = OfAccount(login);
  if (isNew) captain.numbers[kIsVisitor.words] = 1;
  return captain;
}
static void TellOfOthers(const List<Captain*>& captains) {
  const auto isVisitor = [](const Captain* one) { return one->numbers.contains(kIsVisitor.words); };
  const auto hasAccount = [](const Captain* one) { return HasNameAlone(*one); };
  if (!gTellPlayer) return;
  if (std::ranges::any_of(captains, hasAccount))
    gTellPlayer("You begin anew. Whoever has an account here goes on with it: \"Account\" at the title.");
  if (std::ranges::any_of(captains, isVisitor))
    gTellPlayer("You begin anew. Whoever has played with --data goes on with the same --data.");
}
// His game's folder may be gone, or on another computer, and with it the only thing that opened his captain.
Captain& World::OfOwner(std::string_view login) {
  Captain* owner = IsGuest(login) && !FindAccount(login) ? Owner() : nullptr;
  // Before OfAccount, which then finds the owner by this login instead of making a captain.
  if (owner) LetIn(*owner, login);
  if (owner && gTellPlayer)
    gTellPlayer("The game's folder is a new one; you go on with your captain. To begin anew: --captains FILE");
  Captain& captain = OfAccount(login);
  captain.numbers.erase(kIsVisitor.words);
  // Whoever hasn't played yet doesn't get the owner's mark, so the one before him remains the
  // owner until he has.
  if (!HasPlayed(captain)) {
    List<Captain*> others = Played();
    std::erase_if(others, [](const Captain* one) { return !HasPlayed(*one); });
    TellOfOthers(others);
    return captain;
  }
  for (Captain* one : Played()) one->numbers.erase(kIsOwner.words);
  captain.numbers[kIsOwner.words] = 1;
  return captain;
}

PROTO_SVRLIST::EBindError World::Bind(const std::string& user, std::string_view login) {
  using namespace PROTO_SVRLIST;
  Captain* captain = nullptr;
  for (Captain* one : Played())
    if (one->user == user) captain = one;
  if (!captain) return EBindError_TokenInvalid;
  // A wrong password throws before anything has changed, and both captains stay as they were.
  try {
    Captain* other = FindAccount(login);
    if (other && other != captain) {
      if (HasPlayed(*other)) return EBindError_NewAccountNoEmpty;
      // A captain who never played gives the login up; otherwise it would lead to two of them.
      other->account.clear();
      other->logins.clear();
    }
    LetIn(*captain, login);
    return EBindError_Sccess;
  } catch (const WrongPassword&) {
    return EBindError_PasswdWrong;
  }
}
}
