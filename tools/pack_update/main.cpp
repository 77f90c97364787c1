// Packs a folder as a server offers it for download: pack_update KIND FOLDER OUT
// KIND is data, DataLang, resource, ResMini … as the launcher's answer names it. OUT gets check.txt, to which that
// answer leads, and beside it the packs, of about 20 MB each. For clients that want a signature
// (login/cdn/check_file.h), with a number that grows from update to update, such as 7:
//   openssl genpkey -algorithm ed25519 -out KEY.pem                          once; and for the clients:
//   openssl pkey -in KEY.pem -pubout -out assets/Datas/Setting/UpdateKey.pem
//   echo number=7 >> check.txt
//   echo "signature=$(openssl pkeyutl -sign -rawin -inkey KEY.pem -in check.txt | base64 -w0)" >> check.txt
// The folder of a patch (login/cdn/patches.h) holds Assembly-CSharp.patch.bytes, a shared library made with -shared
// -fPIC and this client's switches, and its seal, with the client's VERSION and a number that grows, too:
//   (printf '1200010.1.1\nscript1\n7\n'; cat Assembly-CSharp.patch.bytes) > signed
//   (echo 7; openssl pkeyutl -sign -rawin -inkey KEY.pem -in signed) > Assembly-CSharp.patch.bytes.sig
// and its operator's clients know the key as patches=$(openssl pkey -in KEY.pem -pubout | sed '/-/d')
#include <filesystem>
#include <iostream>

#include "core/device/files.h"
#include "engine/lang/format.h"
#include "login/cdn/container.h"
#include "login/cdn/install.h"
#include "login/cdn/installed.h"

constexpr std::size_t kPackSize = 20 << 20;

static std::string Pack(const std::string& out, int number, const std::string& content) {
  const std::string bytes = GameUtil::GZipMemory(content), name = Format("{0}.bin", number);
  if (!GameUtil::SaveByteToFile(out + "/" + name, bytes)) throw GameError("can't write to " + out);
  return Format("md5Hash={0}\ndataFileName={1}\ndataSize={2}\ndataSizeByte={3}\n", GameUtil::GetMd5Hash(bytes), name,
                CDNHelper::HumanReadableFilesize(double(bytes.size())), bytes.size());
}

// What every client refuses isn't offered.
static std::string Encode(const std::string& kind, const CDNFiles& files) {
  const bool isResources = CDNHelper::CodePatchFile(kind).empty() && kind != "data" && kind != "DataLang";
  const std::string content = (isResources ? EncodeResources : EncodeCDNFiles)(files);
  const std::string fault = FaultIn(kind, *DecodeCDNFiles(content));
  if (!fault.empty()) throw GameError(fault);
  return content;
}

static void PackFolder(const std::string& kind, const std::filesystem::path& folder, const std::string& out) {
  if (kind == "data" && !std::filesystem::exists(folder / "MetaData.bytes"))
    throw GameError("rules are one file, MetaData.bytes, as the build makes it in build/*/assets/Datas");
  std::string check;
  int number = 0;
  std::size_t size = 0;
  CDNFiles files;
  const auto finish = [&] {
    if (files.Count() > 0) check += Pack(out, number++, Encode(kind, std::exchange(files, {})));
    size = 0;
  };
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    files[entry.path().lexically_relative(folder).string()] =
        GameUtil::GetByteFromFile(entry.path().string()).value_or("");
    if ((size += entry.file_size()) > kPackSize) finish();
  }
  finish();
  if (check.empty()) throw GameError("the folder is empty");
  if (!GameUtil::SaveStringToFile(out + "/check.txt", check + "kind=" + kind + "\n", false))
    throw GameError("can't write to " + out);
}

int main(int count, char** words) try {
  if (count != 4 || !CDNHelper::CDNTypes.Contains(words[1])) {
    std::cerr << "pack_update KIND FOLDER OUT\n";
    return 2;
  }
  PackFolder(words[1], words[2], words[3]);
} catch (const std::exception& fault) {
  std::cerr << "nothing is packed: " << fault.what() << "\n";
  return 1;
}
