// Loads the texts of the current language.
#include "core/text/StringMessageLoc.h"

#include <filesystem>

#include "core/device/edition.h"
#include "core/device/game_prefs.h"
#include "core/doors/account.h"
#include "data/tables/MetaDataSerializer.h"
#include "data/tables/byte_reader.h"
#include "data/tables/unpack.h"
#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/figures.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"

// Chooses the language of the client and loads its texts. InitLoc() sets LangType from the
// preferences; FollowSystem() and ChooseLanguage() may change it later. Each of them ends in
// ReloadLanguageByte() when texts must be loaded: it unpacks a changed pack to disk, reads the
// result, fills gaps from the shipped pack and hands everything to SetLocalTexts(). The paths are
// built from LangType, so it has to be set before a reload.
std::string GameUtil::GetCurLanguage() { return ToText(StringMessageLoc::LangType); }

namespace StringMessageLoc {
// Also the index into kNames, so it must stay from 0 to below Language_MAX.
int LangType = Language_SimpleChinese;

// As the names of the files spell them.
static constexpr const char* kNames[Language_MAX] = {
    "Language_SimpleChinese", "Language_OldChinese",      "Language_English",  "Language_Thai",    "Language_Japanese",
    "Language_Keroa",         "Language_Russan",          "Language_Idonesia", "Language_Vietnam", "Language_German",
    "Language_EnglishMarsel", "Language_EnglishRavelund", "Language_French",   "Language_Turkish", "Language_Italy",
    "Language_Spain",         "Language_Portuguese"};

static int LanguageOfEdition() {
  switch (VeridaSDKTypeDefine::GetSDKType()) {
    case Normal: return Language_SimpleChinese;
    case VeridaTaiwan:
    case VeridaTaiwanGoogle: return Language_OldChinese;
    case VeridaJapanese: return Language_Japanese;
    case VeridaKorea: return Language_Keroa;
    case VeridaEnglish: return Language_EnglishRavelund;
    case Vietnam: return Language_Vietnam;
    case VeridaMarsel: return Language_EnglishMarsel;
    default: return Language_English;
  }
}
int DefaultLanguage() {
  const SDKType edition = VeridaSDKTypeDefine::GetSDKType();
  const bool hasOneLanguage = edition == Normal || edition == Vietnam || VeridaSDKTypeDefine::IsRavelundChannel();
  // A side effect that GetLanguage() relies on: editions with one language ignore the system's.
  mIsAutoCheckLanguage = !hasOneLanguage;
  return LanguageOfEdition();
}
const char* LanguageName() { return kNames[LangType]; }

static std::string Lower(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  return lower;
}

// -1: the part names no language.
static int LanguageOf(const std::string& part, const List<std::string>& all) {
  static const Dict<std::string, int> codes{
      {"en", Language_English},   {"th", Language_Thai},     {"ja", Language_Japanese}, {"ko", Language_Keroa},
      {"ru", Language_Russan},    {"id", Language_Idonesia}, {"vi", Language_Vietnam},  {"de", Language_German},
      {"fr", Language_French},    {"tr", Language_Turkish},  {"it", Language_Italy},    {"es", Language_Spain},
      {"pt", Language_Portuguese}};
  static const List<std::string> simple{"cn", "hans", "chs"}, traditional{"mo", "tw", "hk", "hant", "cht"};
  // Must come before the table, where "en" would give plain English.
  if (part == "en" && VeridaSDKTypeDefine::IsMarselChannel()) return Language_EnglishMarsel;
  if (const int* language = codes.TryGet(part)) return *language;
  if (part != "zh") return -1;
  // "zh" alone doesn't tell which script is meant, so the parts after it decide, the first known
  // one winning: "zh-hant-tw" gives Language_OldChinese at "hant". A bare "zh" names nothing, and
  // the edition's language is used.
  for (std::size_t i = 1; i < all.size(); ++i) {
    if (simple.Contains(all[i])) return Language_SimpleChinese;
    if (traditional.Contains(all[i])) return Language_OldChinese;
  }
  return -1;
}
int GetLanguage(std::string_view tag) {
  // Called before the test below because it sets mIsAutoCheckLanguage.
  const int otherwise = DefaultLanguage();
  if (!mIsAutoCheckLanguage) return otherwise;
  const List<std::string> parts = Split(Lower(tag), "-");
  // The first part that names a language wins. "fr-CA" becomes "fr" and "ca" and gives French at
  // once.
  for (const std::string& part : parts)
    if (const int language = LanguageOf(part, parts); language >= 0) return language;
  return otherwise;
}

void ChooseTextVariants() {
  const std::string channel = "_ChannelCode" + SDKConnectorManager::GetChannelCode();
  if (SDKConnectorManager::IsExamineAccounts())
    SetTextVariants({"_905", channel});
  else
    SetTextVariants({channel});
}

std::string ParseError(const std::string& key) {
  const std::string text = Localise(key);
  // An empty text, or the key itself, counts as not found; then key "1001" is looked up as
  // "ID_1001".
  return text.empty() || text == key ? Localise("ID_" + key) : text;
}

std::string GetRanNamePathByName() {
  switch (LangType) {
    case Language_SimpleChinese: return "Datas/Text/ranname";
    case Language_OldChinese: return "Datas/Text/TaiwanRanname";
    case Language_Japanese: return "Datas/Text/JapanRanname";
    case Language_Keroa: return "Datas/Text/KeroaRanname";
    default: return "Datas/Text/EnglishRanname";
  }
}

static std::string Folder() { return PersistentFolder() + kDataVersion; }
// The downloaded pack, still compressed. The two paths below are for its unpacked texts and for
// the digest of the pack they came from.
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
    // Skips the unused bytes; without it the text would be read from the wrong place.
    reader.Read();
    // The text is read even when the key is there already, which keeps the reader in step for the
    // next entry.
    texts.try_emplace(std::move(key), Replace(FromUtf8(reader.ReadText()), "\\n", "\n"));
  }
  return texts;
}

bool UpdateLanguageMetaData(std::string_view datas, const std::string& version) {
  const auto texts = Gunzip(datas);
  // The texts are parsed once as a trial and the result is dropped, so that data that can't be
  // read never replaces the file on disk. The digest is written last: if a write fails, the old
  // digest stays and the next check tries again.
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
  // Without the unpacked file a digest left behind counts for nothing, so the pack is unpacked
  // again.
  const std::string saved = isUnpacked ? ReadFile(GetLanguageDataHotMD5Path(LangType)).value_or("") : "";
  const std::string downloaded = GetLanguageDataHotPath(LangType);
  // The shipped pack gets its turn only when there is no download, or when it can't be unpacked
  // and no digest is saved. With "a" saved and a damaged download "b", the texts of "a" stay.
  if (const std::string version = Md5OfFile(downloaded); !version.empty())
    if (version == saved || Unpack(downloaded, version) || !saved.empty()) return;
  const std::string version = ReadFile(Shipped(LangType, "MD5")).value_or("");
  // Without a shipped digest nothing is written here; ShippedTexts() can still read that pack
  // directly.
  if (!version.empty() && version != saved) Unpack(Shipped(LangType), version);
}

static TextsByKey TextsOf(const std::optional<std::string>& data) {
  TextsByKey texts;
  // Assigned only once ReadTexts() is through, so a failure midway leaves no half-filled map.
  if (data) Guard("the texts", [&] { texts = ReadTexts(*data); });
  return texts;
}

static int ReadByMost() {   // abroad, English is read by more players than Chinese
  return VeridaSDKTypeDefine::IsVerIdaSDK() ? Language_English : Language_SimpleChinese;
}
static TextsByKey ShippedTexts() {
  auto pack = ReadFile(Shipped(LangType));
  if (!pack) pack = ReadFile(Shipped(ReadByMost()));
  // Unpacked in memory, so it works without any room on disk.
  return TextsOf(pack ? Gunzip(*pack) : std::nullopt);
}
static void FillGaps(TextsByKey& texts) {
  // ParseError() tries the plain key before "ID_" + key. Adding a shipped plain key beside a
  // downloaded "ID_" one would hide the newer text.
  for (const auto& [key, text] : ShippedTexts())
    if (!texts.contains("ID_" + key)) texts.try_emplace(key, text);   // there an error has its text, too
}

void ReloadLanguageByte() {
  // Comes first, as it may replace the very file that is read next.
  CheckLanguageData();
  TextsByKey texts = TextsOf(ReadFile(GetLanguageDataPath(LangType)));
  const bool isDownloaded = std::filesystem::exists(GetLanguageDataHotPath(LangType));   // it may lack some
  if (isDownloaded || texts.empty()) FillGaps(texts);                                    // none: the disk is full
  SetLocalTexts(std::move(texts));
  // True for all three English variants, as their names share this beginning.
  gDrawsThrees = std::string_view(LanguageName()).starts_with("Language_English");
}

static bool HasTexts(int language) {
  // Checked before any path is built, because the number may come from the preferences and would
  // index kNames out of range.
  if (language < 0 || language >= Language_MAX) return false;
  return std::filesystem::exists(GetLanguageDataPath(language)) || std::filesystem::exists(Shipped(language)) ||
         std::filesystem::exists(GetLanguageDataHotPath(language));
}
List<int> Languages() {
  List<int> languages;
  for (int language = 0; language < Language_MAX; ++language)
    if (HasTexts(language)) languages.push_back(language);
  return languages;
}

constexpr const char* kChosen = "Language";   // of the preferences

static int Readable(int language) {
  // In order of preference; a saved language whose files are gone falls through to the edition's
  // own.
  for (const int one : {language, DefaultLanguage(), ReadByMost(), int(Language_SimpleChinese)})
    if (HasTexts(one)) return one;
  return DefaultLanguage();
}
void InitLoc() {
  LangType = Readable(GamePrefs::GetInt(kChosen, DefaultLanguage()));
  ReloadLanguageByte();
}
static int LanguageFor(std::string_view locale) {   // "en_GB.UTF-8"
  // "en_GB.UTF-8" is cut at the dot to "en_GB" and becomes "en-GB", the form that GetLanguage()
  // splits.
  if (VeridaSDKTypeDefine::IsVerIdaSDK())
    return GetLanguage(Replace(std::string(locale.substr(0, locale.find_first_of(".@"))), "_", "-"));
  return locale.starts_with("en") ? int(Language_English) : DefaultLanguage();
}
void FollowSystem(std::string_view locale) {
  // The player's own choice wins. The default is -1 because 0 is a language too. What the system
  // suggests isn't saved, so it is worked out anew each time.
  if (GamePrefs::GetInt(kChosen, -1) >= 0) return;
  const int language = Readable(LanguageFor(locale));
  // LangType changes first, since the reload reads it; the same language costs no reload.
  if (std::exchange(LangType, language) != language) ReloadLanguageByte();
}
bool ChooseLanguage(int language) {
  if (!HasTexts(language)) return false;
  // Saved even when the language is current already, so that FollowSystem() leaves it alone from
  // now on.
  GamePrefs::SetInt(kChosen, language);
  if (std::exchange(LangType, language) != language) ReloadLanguageByte();
  return true;
}
}
