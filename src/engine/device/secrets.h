// Passwords that outlast the program: encrypted in a file, under a key that only the user may read. This guards against
// copies and backups of the settings, not against someone with the user's account.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

class Secrets {
 public:
  // The folder holds secrets.bin and secrets.key; damaged ones count as empty. No folder: nothing is written.
  void Open(const std::string& folder);
  std::optional<std::string> Get(const std::string& name) const;
  bool Set(const std::string& name, const std::string& secret);   // written at once; false: the disk refused
  bool Remove(const std::string& name);
  bool Clear();

 private:
  bool Save();
  std::string mFile, mKey;
  std::map<std::string, std::string> mSecrets;
};

// AES-256-GCM with a fresh nonce: the nonce, the text, the tag. None when the key is wrong or a byte was changed.
std::string Encrypt(std::string_view key, std::string_view text);
std::optional<std::string> Decrypt(std::string_view key, std::string_view sealed);
// AES-256-CBC, as some services want their signatures. Empty: key or vector are too short.
std::string EncryptCbc(std::string_view key, std::string_view vector, std::string_view text);
