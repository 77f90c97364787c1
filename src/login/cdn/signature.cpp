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
  const std::unique_ptr<BIO, decltype(&BIO_free)> pem(BIO_new_mem_buf(publicKey.data(), int(publicKey.size())), BIO_free);
  const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(PEM_read_bio_PUBKEY(pem.get(), nullptr, nullptr, nullptr),
                                                                EVP_PKEY_free);
  const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> check(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  return key && EVP_DigestVerifyInit(check.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
         EVP_DigestVerify(check.get(), Bytes(signature), signature.size(), Bytes(text), text.size()) == 1;
}

bool IsNewest(const std::string& kind, const std::string& number) {
  const std::string file = PathManager::GetPersistentPath() + "patched_" + kind, ours = Format("{0} ", VERSION),
                    last = ReadFile(file).value_or("");
  const auto before = last.starts_with(ours) ? ParseOrZero<std::uint64_t>(last.substr(ours.size())) : 0;
  const auto own = ParseOrZero<std::uint64_t>(number);
  return own == before || (own > before && WriteFileAtomically(file, ours + number));
}
