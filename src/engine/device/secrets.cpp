// The file of secrets: JSON, sealed with AES-256-GCM.
#include "engine/device/secrets.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <unistd.h>

#include <filesystem>
#include <memory>
#include <nlohmann/json.hpp>

#include "engine/device/file_lock.h"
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

// The result is nonce, encrypted text and tag in a row, so 100 bytes become 128. Each call draws a
// new nonce, because GCM must not use one twice with the same key.
std::string Encrypt(std::string_view key, std::string_view text) {
  const std::string nonce = RandomBytes(kNonceSize);
  std::string sealed(text.size(), '\0'), tag(kTagSize, '\0');
  int size = 0;
  const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  if (key.size() != kKeySize ||
      !EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(std::string_view(nonce))) ||
      !EVP_EncryptUpdate(cipher.get(), Bytes(sealed), &size, Bytes(text), int(text.size())) ||
      !EVP_EncryptFinal_ex(cipher.get(), Bytes(tag), &size) ||
      !EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, kTagSize, tag.data()))
    throw GameError("a secret can't be encrypted");
  return nonce + sealed + tag;
}

// None for a key of the wrong length, for less than 28 bytes, and when the tag doesn't fit the key
// and the bytes.
std::optional<std::string> Decrypt(std::string_view key, std::string_view sealed) {
  if (key.size() != kKeySize || sealed.size() < kNonceSize + kTagSize) return std::nullopt;
  const std::string_view nonce = sealed.substr(0, kNonceSize);
  std::string tag(sealed.substr(sealed.size() - kTagSize));
  sealed = sealed.substr(kNonceSize, sealed.size() - kNonceSize - kTagSize);
  std::string text(sealed.size(), '\0'), rest(kTagSize, '\0');
  int size = 0;
  const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  // The tag has to be set before the final step, which checks it; until then the decrypted text is
  // unproven and isn't handed out.
  const bool isWhole = EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(nonce)) &&
                       EVP_DecryptUpdate(cipher.get(), Bytes(text), &size, Bytes(sealed), int(sealed.size())) &&
                       EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, kTagSize, tag.data()) &&
                       EVP_DecryptFinal_ex(cipher.get(), Bytes(rest), &size) > 0;
  return isWhole ? std::optional(text) : std::nullopt;
}

// A longer key or vector counts with its first 32 or 16 bytes; a shorter one gives an empty
// result.
std::string EncryptCbc(std::string_view key, std::string_view vector, std::string_view text) {
  constexpr std::size_t kBlock = 16;
  if (key.size() < kKeySize || vector.size() < kBlock) return "";
  // The padding adds 1 to 16 bytes: 5 bytes become 16, and 16 become 32.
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

// The files. Each has a copy, so that one damaged byte costs nothing.

constexpr const char *kFile = "/secrets.bin", *kKey = "/secrets.key", *kCopy = ".copy";

namespace {
// Tells three cases apart: missing (no bytes, not refused), read in full, and refused. Read needs
// this to know whether it may start anew.
struct Contents {
  explicit Contents(const std::string& path) : path(path) {
    std::error_code fault;
    const auto size = std::filesystem::file_size(path, fault);
    if (fault == std::errc::no_such_file_or_directory) return;
    bytes = ReadFile(path);
    // The size is compared as well, so that a file read in part counts as refused and not as
    // damaged.
    isRefused = fault || !bytes || bytes->size() != size;
  }
  std::string path;
  std::optional<std::string> bytes;
  bool isRefused = false;   // it is there, but the disk doesn't give it
};
}

static Secrets::ByName Parse(const std::string& text) {
  Secrets::ByName secrets;
  const auto read = ParseJson(text);
  for (const auto& [name, secret] : read.items())
    if (secret.is_string()) secrets[name] = secret.get<std::string>();
  return secrets;
}

static bool PutAside(const std::string& path) {
  std::string aside = path + ".damaged";
  // Looks for a free name, .damaged, then .damaged2 and so on, since rename would replace an
  // earlier one.
  for (int i = 2; std::filesystem::exists(aside); ++i) aside = Format("{0}.damaged{1}", path, i);
  LogError(App, "{0} can't be read any more, and is kept as {1}", path, aside);
  return rename(path.c_str(), aside.c_str()) == 0;
}

// None: the disk refuses now what it may give later.
std::optional<Secrets::ByName> Secrets::Read() {
  // The first file is tried with both keys before the copy is, so the copy decides just when the
  // first can't be opened.
  const Contents files[] = {Contents(mFolder + kFile), Contents(mFolder + kFile + kCopy)},
                 keys[] = {Contents(mFolder + kKey), Contents(mFolder + kKey + kCopy)};
  mDamaged.clear();
  for (const Contents& file : files)
    for (const Contents& key : keys) {
      const auto text = file.bytes && key.bytes ? Decrypt(*key.bytes, *file.bytes) : std::nullopt;
      if (!text) continue;
      mKey = *key.bytes;
      // If a copy is missing or differs, Save writes everything again even without a change.
      mIsWhole = files[0].bytes == files[1].bytes && keys[0].bytes == keys[1].bytes;
      // The copy was opened although the first file is there: Write must put that one aside before
      // it takes its place.
      if (&file != files && (files[0].bytes || files[0].isRefused)) mDamaged = {files[0].path};
      return Parse(*text);
    }
  mKey = keys[0].bytes.value_or("");
  // Has to come before the damage is judged, or files that are unreadable for a moment would be
  // put aside and replaced.
  if (files[0].isRefused || files[1].isRefused || keys[0].isRefused || keys[1].isRefused) return std::nullopt;
  if (files[0].bytes || files[1].bytes) {
    for (const Contents* one : {&files[0], &files[1], &keys[0], &keys[1]})
      if (one->bytes) mDamaged.push_back(one->path);
    // No key opens anything, so Write is made to draw a new one.
    mKey.clear();
    mIsWhole = false;
    return mKept.empty() ? ByName{{kLost, "1"}} : mKept;   // it may have been damaged just now
  }
  // With no files and nothing kept there is nothing to write; if secrets were kept, the files have
  // vanished and Save makes them again.
  mIsWhole = mKept.empty();
  return mKept;
}

// The keys are written before the file: a file sealed with a key that isn't on the disk could not
// be opened again.
bool Secrets::Write(const ByName& secrets) {
  for (const std::string& path : std::exchange(mDamaged, {}))
    if (!PutAside(path)) return false;
  if (mKey.size() != kKeySize) mKey = RandomBytes(kKeySize);
  for (const std::string& path : {mFolder + kKey, mFolder + kKey + kCopy})
    if (ReadFile(path) != mKey && !WriteFileAtomically(path, mKey, true)) return false;
  const std::string sealed = Encrypt(mKey, JsonText(nlohmann::json(secrets))), copy = mFolder + kFile + kCopy;
  if (!WriteFileAtomically(mFolder + kFile, sealed, true)) return false;
  if (!WriteFileAtomically(copy, sealed, true)) unlink(copy.c_str());   // it would bring back what was removed
  return true;
}

void Secrets::Open(const std::string& folder) {
  mFolder = folder;
  mKey.clear();
  mSecrets.clear();
  // Read falls back on mKept, so secrets left from an earlier folder would be written into this
  // one.
  mKept.clear();
  mUnsaved.clear();
  Save();
}

// What others have changed meanwhile holds from the next start on: a name and its password stay together.
bool Secrets::Save() {
  if (mFolder.empty()) {
    mUnsaved.clear();
    mKept = mSecrets;
    return true;
  }
  // Held from reading to writing. Without the lock Save still reads, but it doesn't write.
  const FileLock lock(mFolder + "/secrets.lock");
  const auto kept = Read();
  ByName all = kept.value_or(mKept);
  // The changes are replayed on what the disk has now: if another client has added B and this one
  // sets A, both are written.
  for (const auto& change : mUnsaved) change(all);
  // Names new since the last reading are taken over; after Open that is all of them, as mKept is
  // empty. A known name keeps the value it has here.
  for (const auto& [name, secret] : all)
    if (!mKept.contains(name)) mSecrets[name] = secret;
  if (kept) mKept = *kept;
  const bool isThere = mIsWhole && all == mKept;
  // On failure mUnsaved stays, and the next Save replays it.
  if (!kept || (!isThere && !(lock && Write(all)))) return false;
  mKept = std::move(all);
  mUnsaved.clear();
  return true;
}
// The change runs at once on mSecrets and again in each Save until one succeeds, so it must bear
// repeating and own what it captures. False means that it holds in memory but isn't on the disk
// yet.
bool Secrets::Change(std::function<void(ByName&)> change) {
  change(mSecrets);
  mUnsaved.push_back(std::move(change));
  return Save();
}

std::optional<std::string> Secrets::Get(const std::string& name) const {
  const auto found = mSecrets.find(name);
  return found == mSecrets.end() ? std::nullopt : std::optional(found->second);
}
bool Secrets::Set(const std::string& name, const std::string& secret) {
  return Change([=](ByName& all) { all[name] = secret; });
}
bool Secrets::Remove(const std::string& name) {
  return Change([=](ByName& all) { all.erase(name); });
}
bool Secrets::Clear() {
  return Change([](ByName& all) { all.clear(); });
}
std::string Secrets::GetOrMake(const std::string& name, const std::function<std::string()>& make) {
  // The secret is made once, outside the change, so that each replay stores the same one.
  // try_emplace lets a value win that another client has stored meanwhile; Save takes it over,
  // which is why Get is asked again.
  if (!Get(name)) Change([name, made = make()](ByName& all) { all.try_emplace(name, made); });
  return *Get(name);
}
// False while the value in use differs from the one last known to be on the disk, as after a
// failed Save.
bool Secrets::IsKept(const std::string& name) const {
  const auto kept = mKept.find(name);
  return kept != mKept.end() && kept->second == Get(name);
}
