// Passwords that outlast the program: encrypted in a file, under a key that only the user may read. This guards against
// copies and backups of the settings, not against someone with the user's account. Several clients may share the file:
// each writes only what it has changed itself.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/lang/list.h"

class Secrets {
 public:
  using ByName = std::map<std::string, std::string>;

  // The folder holds secrets.bin, secrets.key and a copy of each. What can't be read any more is put aside, and counts
  // as empty. No folder: nothing is written.
  void Open(const std::string& folder);
  std::optional<std::string> Get(const std::string& name) const;
  // Written at once. False: the disk refused. The change holds in this run, and the next one tries to write it, too.
  bool Set(const std::string& name, const std::string& secret);
  bool Remove(const std::string& name);
  bool Clear();
  bool Change(std::function<void(ByName&)> change);   // several names in one step
  bool Save();                                        // only tries again what the disk refused
  // Whoever asks first makes it, for all clients.
  std::string GetOrMake(const std::string& name, const std::function<std::string()>& make);
  bool IsKept(const std::string& name) const;               // the next start will find it
  bool HasLost() const { return Get(kLost).has_value(); }   // all that was kept had to be put aside
  void ForgetLoss() { Remove(kLost); }                      // the player has read it

 private:
  static constexpr const char* kLost = "lost";   // is kept with the others: he may end the game before he reads it
  std::optional<ByName> Read();
  bool Write(const ByName& secrets);
  std::string mFolder, mKey;
  bool mIsWhole = true;         // of the files, when they were last read: each has its copy
  List<std::string> mDamaged;   // of them: to be put aside before others are written
  ByName mSecrets, mKept;       // what holds in this run, and what the disk has
  List<std::function<void(ByName&)>> mUnsaved;
};

// AES-256-GCM with a fresh nonce: the nonce, the text, the tag. None when the key is wrong or a byte was changed.
std::string Encrypt(std::string_view key, std::string_view text);
std::optional<std::string> Decrypt(std::string_view key, std::string_view sealed);
// AES-256-CBC, as some services want their signatures. Empty: key or vector are too short.
std::string EncryptCbc(std::string_view key, std::string_view vector, std::string_view text);
