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

bool UpdateLanguageMetaData(std::string_view datas, const std::string& version) {
  const auto texts = Gunzip(datas);
  return texts && WriteFileAtomically(GetLanguageDataPath(LangType), *texts) &&
         WriteFileAtomically(GetLanguageDataHotMD5Path(LangType), version);
}

// The digest decides whether a pack is unpacked again. A damaged pack leaves the texts that are there.
static void UnpackIfChanged(const std::string& pack, const std::string& version) {
  const std::string data = GetLanguageDataPath(LangType);
  if (std::filesystem::exists(data) && ReadFile(GetLanguageDataHotMD5Path(LangType)) == version) return;
  if (!UpdateLanguageMetaData(ReadFile(pack).value_or(""), version))
    LogError(Data, "cannot unpack the texts {0}", pack);
}

// Count, then key, four unused bytes and text for each; the first text of a key counts.
static TextsByKey ReadTexts(std::string_view data) {
  TextsByKey texts;
  Guard("a language file", [&] {
    ByteReader reader(data);
    for (auto left = reader.Read(); left > 0; --left) {
      std::string key = FromUtf8(reader.ReadText());
      reader.Read();
      texts.try_emplace(std::move(key), Replace(FromUtf8(reader.ReadText()), "\\n", "\n"));
    }
  });
  return texts;
}

void ReloadLanguageByte() {
  const std::string downloaded = GetLanguageDataHotPath(LangType);
  if (std::filesystem::exists(downloaded))
    UnpackIfChanged(downloaded, Md5OfFile(downloaded));
  else if (const auto version = ReadFile(Shipped(LangType, "MD5")))
    UnpackIfChanged(Shipped(LangType), *version);
  const auto data = ReadFile(GetLanguageDataPath(LangType));
  SetLocalTexts(data ? ReadTexts(*data) : TextsByKey());
}

void InitLoc() {
  LangType = Language_SimpleChinese;
  ReloadLanguageByte();
}
}
