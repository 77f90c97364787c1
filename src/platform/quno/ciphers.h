// AES-CBC as the publisher's servers read it. A key has 16, 24 or 32 letters, and its first 16 are the vector; what
// doesn't fit throws. Their peers want it so: what the client keeps for itself is sealed by engine/device/secrets.h.
#pragma once
#include <string>
#include <utility>

namespace qunousdk {
namespace QunoUsdkaes256 {
std::string GenerateSaltKey(const std::string& password);   // Base64: 16 bytes of fresh salt, 32 of the key
std::string GenerateKey(const std::string& password, const std::string& salt);   // 32 bytes
std::string Encrypt(const std::string& text, const std::string& key);            // Base64
std::string Decrypt(const std::string& sealed, const std::string& key);          // with what filled the last block
}
namespace Encrypt {
std::string Decrypt(const std::string& sealed, const std::string& key);   // the text alone
std::string BaseStringEncodeOrDecode(const std::string& text);            // letters change places; twice gives it back
std::pair<int, int> WidthAndHeight(int screenWidth, int screenHeight);    // of the publisher's window
}
}
