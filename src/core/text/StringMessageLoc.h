// The language in use, and its data files: the shipped pack gives the texts that a downloaded one lacks.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/lang/list.h"

enum SLanguageType {
  Language_SimpleChinese,
  Language_OldChinese,
  Language_English,
  Language_Thai,
  Language_Japanese,
  Language_Keroa,
  Language_Russan,
  Language_Idonesia,
  Language_Vietnam,
  Language_German,
  Language_EnglishMarsel,
  Language_EnglishRavelund,
  Language_French,
  Language_Turkish,
  Language_Italy,
  Language_Spain,
  Language_Portuguese,
  Language_MAX
};

namespace GameUtil {
std::string GetCurLanguage();   // the number of the language in use, as web services want it
}

namespace StringMessageLoc {
extern int LangType;   // SLanguageType

void InitLoc();              // at the start, once PersistentFolder() is set
void ReloadLanguageByte();   // a pack was downloaded, or LangType was changed

List<int> Languages();   // that there are texts for: what settings offer
// For this run and the next ones. Screens show it when they are made anew. False: there are no texts for it.
bool ChooseLanguage(int language);
// Such as "en_GB.UTF-8", until he chooses one. The domestic edition is Chinese, or English where the system is.
void FollowSystem(std::string_view locale);

// The language for a device's tag, such as "zh-Hans-CN" or "pt-BR", in editions that follow the device; else the
// edition's own.
int GetLanguage(std::string_view tag);
int DefaultLanguage();
const char* LanguageName();                 // of the one in use, as servers spell it: "Language_English"
inline bool mIsAutoCheckLanguage = false;   // the edition follows the device: DefaultLanguage() finds out

void ChooseTextVariants();   // some accounts, servers and channels have texts of their own

// The text of an error's key: many have theirs under "ID_" and the key.
std::string ParseError(const std::string& key);
std::string GetRanNamePathByName();   // of the list of names for new players

std::string GetLanguageDataHotPath(int language);      // where the download of a pack puts it
std::string GetLanguageDataPath(int language);         // the pack in use, unpacked
std::string GetLanguageDataHotMD5Path(int language);   // the digest of that pack
void CheckLanguageData();                              // unpacks a pack that is new
bool UpdateLanguageMetaData(std::string_view datas, const std::string& version);
}
