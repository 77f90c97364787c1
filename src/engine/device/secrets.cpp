// The file of secrets: JSON, sealed with AES-256-GCM.
#include "engine/device/secrets.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <nlohmann/json.hpp>

#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/json.h"

constexpr std::size_t kKeySize = 32, kNonceSize = 12, kTagSize = 16;
using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

static unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
static const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

static std::string RandomBytes(std::size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(Bytes(bytes), int(count)) != 1) throw GameError("no random bytes");
  return bytes;
}

std::string Encrypt(std::string_view key, std::string_view text) {
  const std::string nonce = RandomBytes(kNonceSize);
  std::string sealed(text.size(), '\0'), tag(kTagSize, '\0');
  int size = 0;
  const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  if (key.size() != kKeySize || !EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(std::string_view(nonce))) ||
      !EVP_EncryptUpdate(cipher.get(), Bytes(sealed), &size, Bytes(text), int(text.size())) ||
      !EVP_EncryptFinal_ex(cipher.get(), Bytes(tag), &size) ||
      !EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, kTagSize, tag.data()))
    throw GameError("a secret can't be encrypted");
  return nonce + sealed + tag;
}

std::optional<std::string> Decrypt(std::string_view key, std::string_view sealed) {
  if (key.size() != kKeySize || sealed.size() < kNonceSize + kTagSize) return std::nullopt;
  const std::string_view nonce = sealed.substr(0, kNonceSize);
  std::string tag(sealed.substr(sealed.size() - kTagSize));
  sealed = sealed.substr(kNonceSize, sealed.size() - kNonceSize - kTagSize);
  std::string text(sealed.size(), '\0'), rest(kTagSize, '\0');
  int size = 0;
  const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  const bool isWhole = EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(nonce)) &&
                       EVP_DecryptUpdate(cipher.get(), Bytes(text), &size, Bytes(sealed), int(sealed.size())) &&
                       EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, kTagSize, tag.data()) &&
                       EVP_DecryptFinal_ex(cipher.get(), Bytes(rest), &size) > 0;
  return isWhole ? std::optional(text) : std::nullopt;
}

std::string EncryptCbc(std::string_view key, std::string_view vector, std::string_view text) {
  constexpr std::size_t kBlock = 16;
  if (key.size() < kKeySize || vector.size() < kBlock) return "";
  std::string sealed(text.size() + kBlock, '\0');
  int size = 0, rest = 0;
  const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  if (!EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, Bytes(key), Bytes(vector)) ||
      !EVP_EncryptUpdate(cipher.get(), Bytes(sealed), &size, Bytes(text), int(text.size())) ||
      !EVP_EncryptFinal_ex(cipher.get(), Bytes(sealed) + size, &rest))
    throw GameError("a text can't be encrypted");
  sealed.resize(std::size_t(size + rest));
  return sealed;
}

void Secrets::Open(const std::string& folder) {
  mFile.clear(), mSecrets.clear();
  if (folder.empty()) return;
  mFile = folder + "/secrets.bin";
  mKey = ReadFile(folder + "/secrets.key").value_or("");
  if (mKey.size() != kKeySize) {
    mKey = RandomBytes(kKeySize);
    WriteFileAtomically(folder + "/secrets.key", mKey, true);
  }
  const auto sealed = ReadFile(mFile);
  const auto text = sealed ? Decrypt(mKey, *sealed) : std::nullopt;
  if (sealed && !text) LogWarn(App, "the stored passwords can't be read and are forgotten");
  const auto secrets = ParseJson(text.value_or("{}"));
  for (const auto& [name, secret] : secrets.items())
    if (secret.is_string()) mSecrets[name] = secret.get<std::string>();
}

std::optional<std::string> Secrets::Get(const std::string& name) const {
  const auto found = mSecrets.find(name);
  return found == mSecrets.end() ? std::nullopt : std::optional(found->second);
}
bool Secrets::Set(const std::string& name, const std::string& secret) { return mSecrets[name] = secret, Save(); }
bool Secrets::Remove(const std::string& name) { return mSecrets.erase(name) == 0 || Save(); }
bool Secrets::Clear() { return mSecrets.clear(), Save(); }

bool Secrets::Save() {
  if (mFile.empty()) return true;
  const std::string text = JsonText(nlohmann::json(mSecrets));
  return WriteFileAtomically(mFile, Encrypt(mKey, text), true);
}
