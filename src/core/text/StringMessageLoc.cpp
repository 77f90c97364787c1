// Loads the texts of the current language.
#include "core/text/StringMessageLoc.h"

#include <filesystem>

#include "data/tables/MetaDataSerializer.h"
#include "data/tables/byte_reader.h"
#include "data/tables/unpack.h"
#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"

namespace StringMessageLoc {
int LangType = Language_SimpleChinese;

// As the names of the files spell them.
static constexpr const char* kNames[Language_MAX] = {
    "Language_SimpleChinese", "Language_OldChinese",      "Language_English",  "Language_Thai",    "Language_Japanese",
    "Language_Keroa",         "Language_Russan",          "Language_Idonesia", "Language_Vietnam", "Language_German",
    "Language_EnglishMarsel", "Language_EnglishRavelund", "Language_French",   "Language_Turkish", "Language_Italy",
    "Language_Spain",         "Language_Portuguese"};

static std::string Folder() { return PersistentFolder() + kDataVersion; }
std::string GetLanguageDataHotPath(int language) { return Format("{0}/{1}.bytes", Folder(), kNames[language]); }
std::string GetLanguageDataPath(int language) { return Format("{0}/Lan0/{1}.bytes", Folder(), kNames[language]); }
std::string GetLanguageDataHotMD5Path(int language) {
  return Format("{0}/Lan0/{1}MD5.txt", Folder(), kNames[language]);
}

static std::string Shipped(int language, const char* ending = "") {
  return AssetFile(Format("Datas/Languages/{0}{1}.bytes", kNames[language], ending));
}

// Count, then key, four unused bytes and text for each; the first text of a key counts.
static TextsByKey ReadTexts(std::string_view data) {
  TextsByKey texts;
  ByteReader reader(data);
  for (auto left = reader.Read(); left > 0; --left) {
    std::string key = FromUtf8(reader.ReadText());
    reader.Read();
    texts.try_emplace(std::move(key), Replace(FromUtf8(reader.ReadText()), "\\n", "\n"));
  }
  return texts;
}

bool UpdateLanguageMetaData(std::string_view datas, const std::string& version) {
  const auto texts = Gunzip(datas);
  return texts && Guard("new texts", [&] { ReadTexts(*texts); }) &&
         WriteFileAtomically(GetLanguageDataPath(LangType), *texts) &&
         WriteFileAtomically(GetLanguageDataHotMD5Path(LangType), version);
}

static bool Unpack(const std::string& pack, const std::string& version) {
  if (UpdateLanguageMetaData(ReadFile(pack).value_or(""), version)) return true;
  LogError(Data, "cannot unpack the texts {0}", pack);
  return false;
}

// The digest tells whether the pack changed. A damaged download leaves the texts that are there.
void CheckLanguageData() {
  const bool isUnpacked = std::filesystem::exists(GetLanguageDataPath(LangType));
  const std::string saved = isUnpacked ? ReadFile(GetLanguageDataHotMD5Path(LangType)).value_or("") : "";
  const std::string downloaded = GetLanguageDataHotPath(LangType);
  if (const std::string version = Md5OfFile(downloaded); !version.empty())
    if (version == saved || Unpack(downloaded, version) || !saved.empty()) return;
  const std::string version = ReadFile(Shipped(LangType, "MD5")).value_or("");
  if (!version.empty() && version != saved) Unpack(Shipped(LangType), version);
}

void ReloadLanguageByte() {
  CheckLanguageData();
  TextsByKey texts;
  if (const auto data = ReadFile(GetLanguageDataPath(LangType))) Guard("the texts", [&] { texts = ReadTexts(*data); });
  SetLocalTexts(std::move(texts));
}

void InitLoc() {
  LangType = Language_SimpleChinese;
  ReloadLanguageByte();
}
}
