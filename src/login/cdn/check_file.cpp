// Reads the lists of what can be downloaded.
#include "login/cdn/check_file.h"

#include "core/device/account_secrets.h"
#include "engine/device/web_requests.h"
#include "engine/lang/base64.h"
#include "engine/lang/format.h"
#include "engine/lang/parse.h"
#include "login/cdn/signature.h"

// Turns the text of a list into records and decides whether a client may use that list.
// ReadCheckFile drops empty lines, cuts the rest into groups of four and has TakeLine fill one
// record from each group; it judges nothing. FaultOf judges: it asks IsGenuine first and, where
// there is a key, compares the kind and number that SignedValue reads from the signed part.
static void TakeLine(DownloadData& data, const std::string& line) {
  const std::size_t equals = line.find('=');
  if (equals == line.npos) return;
  const std::string_view key = Trim(std::string_view(line).substr(0, equals));
  const std::string value = line.substr(equals + 1);
  // This key may have other characters around it, such as a byte-order mark at the start of the
  // text; the other keys must match exactly.
  if (key.find("md5Hash") != key.npos)
    data.md5Hash = value;
  else if (key == "dataFileName")
    data.dataFileName = value;
  else if (key == "dataSize")
    data.dataSizeStr = value;
  else if (key == "dataSizeByte")
    data.dataSizeByte = std::clamp<std::int64_t>(ParseOrZero<std::int64_t>(value), 0, 1ll << 40);   // as sums go on
}

constexpr std::string_view kBeforeSignature = "signature=";
bool IsGenuine(std::string_view text, const std::string& url, const std::string& publicKey) {
  if (publicKey.empty()) return IsTrustedUrl(gLauncherUrl) && IsTrustedUrl(url);
  // The last marker counts, so the same word further up is still part of what is signed. The line
  // break before the marker is signed, too.
  const std::size_t end = text.rfind(kBeforeSignature);
  const auto signature = end == text.npos ? std::nullopt : FromBase64(Trim(text.substr(end + kBeforeSignature.size())));
  return signature && IsSignedBy(publicKey, text.substr(0, end), *signature);
}

std::string SignedValue(std::string_view text, const std::string& name) {
  // Cuts at the same marker as IsGenuine, so a line behind the signed part is not found. The first
  // match wins.
  for (const std::string& line :
       Split(Replace(std::string(text.substr(0, text.rfind(kBeforeSignature))), "\r", ""), "\n"))
    if (line.starts_with(name + "=")) return line.substr(name.size() + 1);
  return "";
}

std::string FaultOf(std::string_view text, const std::string& kind, const std::string& url,
                    const std::string& publicKey) {
  if (!IsGenuine(text, url, publicKey))
    return publicKey.empty() ? "launcher and list have to be asked over https, as this client ships without a key"
                             : "its list isn't signed with the key that this client ships with";
  if (publicKey.empty()) return "";
  if (SignedValue(text, "kind") != kind) return Format("its signed list has no line kind={0}", kind);
  return IsNewest(kListKind + kind, SignedValue(text, "number")) ? "" : "a list with a higher number is installed";
}

List<DownloadData> ReadCheckFile(std::string_view text) {
  constexpr std::size_t kLinesOfOne = 4;
  List<std::string> lines;
  for (std::string& line : Split(Replace(text, "\r", ""), "\n"))
    if (!line.empty()) lines.push_back(std::move(line));
  // One to three lines still make a record, and a remainder behind full groups is dropped: one
  // file's four lines plus kind, number and signature are seven, and 7 / 4 gives one record. Such
  // extra lines have to stand behind the files, or they would shift the groups.
  List<DownloadData> files(lines.size() < kLinesOfOne ? std::min<std::size_t>(lines.size(), 1)
                                                      : lines.size() / kLinesOfOne);
  for (std::size_t i = 0; i < lines.size() && i / kLinesOfOne < files.size(); ++i)
    TakeLine(files[i / kLinesOfOne], lines[i]);
  return files;
}
