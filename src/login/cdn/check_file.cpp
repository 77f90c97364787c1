// Reads the lists of what can be downloaded.
#include "login/cdn/check_file.h"

#include <openssl/evp.h>
#include <openssl/pem.h>

#include <memory>

#include "engine/device/web_requests.h"
#include "engine/lang/base64.h"
#include "engine/lang/parse.h"

static void TakeLine(DownloadData& data, const std::string& line) {
  const std::size_t equals = line.find('=');
  if (equals == line.npos) return;
  const std::string_view key = Trim(std::string_view(line).substr(0, equals));
  const std::string value = line.substr(equals + 1);
  if (key.find("md5Hash") != key.npos)
    data.md5Hash = value;
  else if (key == "dataFileName")
    data.dataFileName = value;
  else if (key == "dataSize")
    data.dataSizeStr = value;
  else if (key == "dataSizeByte")
    data.dataSizeByte = ParseOrZero<std::int64_t>(value);
}

static const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

static bool IsSignedBy(const std::string& publicKey, std::string_view text, std::string_view signature) {
  const std::unique_ptr<BIO, decltype(&BIO_free)> pem(BIO_new_mem_buf(publicKey.data(), int(publicKey.size())), BIO_free);
  const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(PEM_read_bio_PUBKEY(pem.get(), nullptr, nullptr, nullptr),
                                                                EVP_PKEY_free);
  const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> check(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  return key && EVP_DigestVerifyInit(check.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
         EVP_DigestVerify(check.get(), Bytes(signature), signature.size(), Bytes(text), text.size()) == 1;
}

bool IsGenuine(std::string_view text, const std::string& url, const std::string& publicKey) {
  constexpr std::string_view kMark = "signature=";
  if (publicKey.empty()) return IsTrustedUrl(url);
  const std::size_t end = text.rfind(kMark);
  const auto signature = end == text.npos ? std::nullopt : FromBase64(Trim(text.substr(end + kMark.size())));
  return signature && IsSignedBy(publicKey, text.substr(0, end), *signature);
}

List<DownloadData> ReadCheckFile(std::string_view text) {
  constexpr std::size_t kLinesOfOne = 4;
  List<std::string> lines;
  for (std::string& line : Split(Replace(text, "\r", ""), "\n"))
    if (!line.empty()) lines.push_back(std::move(line));
  List<DownloadData> files(lines.size() < kLinesOfOne ? std::min<std::size_t>(lines.size(), 1)
                                                      : lines.size() / kLinesOfOne);
  for (std::size_t i = 0; i < lines.size() && i / kLinesOfOne < files.size(); ++i)
    TakeLine(files[i / kLinesOfOne], lines[i]);
  return files;
}
