// On OpenSSL.
#include "platform/quno/ciphers.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>

#include "core/device/services.h"
#include "engine/lang.h"
#include "engine/lang/base64.h"
#include "platform/signed_form.h"

namespace qunousdk {
// Derives keys from passwords and turns text into Base64 of AES in CBC mode and back, with
// OpenSSL. Both directions share Run, where the key's length picks the kind of AES.
// QunoUsdkaes256::Decrypt leaves the filling at the end of the text, and Encrypt::Decrypt builds
// on it and takes the filling off. What fails in deriving, encrypting or decrypting is thrown as a
// GameError.
constexpr std::size_t kBlock = 16;

static unsigned char* BytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
static const unsigned char* BytesOf(const std::string& text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

std::string QunoUsdkaes256::GenerateKey(const std::string& password, const std::string& salt) {
  // Rounds, salt and length all shape the key: with another value the same password no longer
  // opens what was encrypted before.
  constexpr int kRounds = 10000;
  std::string key(32, '\0');
  if (PKCS5_PBKDF2_HMAC_SHA1(password.data(), int(password.size()), BytesOf(salt), int(salt.size()), kRounds,
                             int(key.size()), BytesOf(key)) != 1)
    throw GameError("no key from that password");
  return key;
}
std::string QunoUsdkaes256::GenerateSaltKey(const std::string& password) {
  std::string salt(16, '\0');
  if (RAND_bytes(BytesOf(salt), int(salt.size())) != 1) throw GameError("no random bytes");
  // The salt stands in front because the key can't be derived again without it: 16 and 32 bytes
  // make 48, or 64 characters of Base64.
  return ToBase64(salt + GenerateKey(password, salt));
}

static std::string Run(bool isEncrypting, const std::string& text, const std::string& key) {
  const EVP_CIPHER* kind = key.size() == 16   ? EVP_aes_128_cbc()
                           : key.size() == 24 ? EVP_aes_192_cbc()
                           : key.size() == 32 ? EVP_aes_256_cbc()
                                              : throw GameError("a key of another length");
  // Owned by the pointer, so the context is freed on the throw below too.
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               EVP_CIPHER_CTX_free);
  // Filling adds 1 to 16 bytes: 5 bytes become 16, and 16 become 32. The string is cut to the real
  // size at the end.
  std::string made(text.size() + kBlock, '\0');
  int size = 0, rest = 0;
  // The steps must run in this order, and the first that fails skips the rest. Padding is on only
  // for encrypting; in decrypting the filling stays in the text, and input that isn't whole blocks
  // of 16 fails in the last step.
  if (!EVP_CipherInit_ex(cipher.get(), kind, nullptr, BytesOf(key), BytesOf(key), isEncrypting) ||
      !EVP_CIPHER_CTX_set_padding(cipher.get(), isEncrypting) ||
      !EVP_CipherUpdate(cipher.get(), BytesOf(made), &size, BytesOf(text), int(text.size())) ||
      !EVP_CipherFinal_ex(cipher.get(), BytesOf(made) + size, &rest))
    throw GameError("no text for that cipher");
  made.resize(std::size_t(size + rest));
  return made;
}
std::string QunoUsdkaes256::Encrypt(const std::string& text, const std::string& key) {
  return ToBase64(Run(true, text, key));
}
std::string QunoUsdkaes256::Decrypt(const std::string& sealed, const std::string& key) {
  const auto bytes = FromBase64(sealed);
  if (!bytes) throw GameError("no Base64");
  return Run(false, *bytes, key);
}

std::string Encrypt::Decrypt(const std::string& sealed, const std::string& key) {
  std::string text = QunoUsdkaes256::Decrypt(sealed, key);
  // The last byte tells how many were filled in. "hello" comes with eleven bytes of value 11 and
  // is cut back to 5. If the end doesn't fit that pattern, the text is returned whole. The cast
  // keeps bytes above 127 from turning negative.
  const std::size_t filled = text.empty() ? 0 : std::size_t(static_cast<unsigned char>(text.back()));
  const bool isFilled = filled > 0 && filled <= kBlock && text.ends_with(std::string(filled, char(filled)));
  if (isFilled) text.resize(text.size() - filled);
  return text;
}
std::string Encrypt::BaseStringEncodeOrDecode(const std::string& text) {
  return SwapPlaces(text, Services::Value("quno.cipher_places"));
}
std::pair<int, int> Encrypt::WidthAndHeight(int screenWidth, int screenHeight) {
  // Each side is chosen by itself: 2560 x 1440 gives 1920 x 1080, 1280 x 720 gives 1120 x 630, and
  // 2400 x 1000 gives 1920 x 630.
  return {screenWidth >= 1920 ? 1920 : 1120, screenHeight >= 1080 ? 1080 : 630};
}
}
