#include "login/cdn/signature.h"

#include <openssl/evp.h>
#include <openssl/pem.h>

#include <memory>

#include "core/device/path_manager.h"
#include "core/versions.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"

static const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

bool IsSignedBy(const std::string& publicKey, std::string_view text, std::string_view signature) {
  const std::unique_ptr<BIO, decltype(&BIO_free)> pem(BIO_new_mem_buf(publicKey.data(), int(publicKey.size())),
                                                      BIO_free);
  const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(
      PEM_read_bio_PUBKEY(pem.get(), nullptr, nullptr, nullptr), EVP_PKEY_free);
  const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> check(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  return key && EVP_DigestVerifyInit(check.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
         EVP_DigestVerify(check.get(), Bytes(signature), signature.size(), Bytes(text), text.size()) == 1;
}

static std::string NumberFile(const std::string& kind) { return PathManager::GetPersistentPath() + "patched_" + kind; }
static std::string Ours() { return Format("{0} ", VERSION); }
// Lists serve all versions of the client. A patch is signed for one, and each of them counts anew.
static std::uint64_t Highest(const std::string& kind) {
  const std::string last = ReadFile(NumberFile(kind)).value_or("");
  const bool counts = last.starts_with(Ours()) || kind.starts_with(kListKind);
  return counts ? ParseOrZero<std::uint64_t>(last.substr(last.find(' ') + 1)) : 0;
}
bool IsNewest(const std::string& kind, const std::string& number) {
  return ParseOrZero<std::uint64_t>(number) >= Highest(kind);
}
bool KeepNumber(const std::string& kind, const std::string& number) {
  return ParseOrZero<std::uint64_t>(number) <= Highest(kind) || WriteFileAtomically(NumberFile(kind), Ours() + number);
}
