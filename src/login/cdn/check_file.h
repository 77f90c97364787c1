// What the network of download servers (CDN) offers of one kind of content: a text with four lines for each file.
//   md5Hash=0CC175B9C0F1B6A831C399E269772661
//   dataFileName=data_1.bin
//   dataSize=12 KB
//   dataSizeByte=12288
#pragma once
#include <cstdint>
#include <string>

#include "engine/lang/list.h"

struct DownloadData {
  std::string dataSizeStr, dataFileName;
  std::string md5Hash;   // of the file as it is served
  std::int64_t dataSizeByte = 0;
};
List<DownloadData> ReadCheckFile(std::string_view text);   // what it says is not checked here

// A client may ship with the public key of whoever makes its updates, as Datas/Setting/UpdateKey.pem. Then it takes
// only what he has signed: the text's last line is "signature=", and the signature of all that stands before it, in
// base 64. Without a key it takes what nobody on the way could change, neither from `url` nor from the launcher that
// names it.
bool IsGenuine(std::string_view checkFile, const std::string& url, const std::string& publicKey);
// Signed lists have a line "kind=data", so that nobody offers them as another one, and perhaps "number=7": once that
// one is installed, no list of its kind with a lower number is taken any more.
std::string SignedValue(std::string_view checkFile, const std::string& name);
// Why this client can't use it, for whoever operates the servers; empty: it can.
std::string FaultOf(std::string_view checkFile, const std::string& kind, const std::string& url,
                    const std::string& publicKey);
