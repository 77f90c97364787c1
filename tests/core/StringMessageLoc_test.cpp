// Where the texts on screen come from.
#include "core/text/StringMessageLoc.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "core/device/edition.h"
#include "engine/device/files.h"
#include "engine/lang/localise.h"

using namespace StringMessageLoc;

// Checks which text Localise gives when shipped texts, a downloaded pack, a chosen language, the
// system's locale and the edition compete. The fixture gives each process a folder of its own;
// most tests fill it, call InitLoc as a start of the program would, and then ask for texts.
// Counted and Pack write packs by hand: a length of four bytes in the machine's own order, then
// the bytes, so "ab" becomes a 2 and two letters. The last test needs no files and sets the texts
// and their variants directly.
static std::string Counted(const std::string& text) {
  const auto length = static_cast<std::int32_t>(text.size());
  return std::string(reinterpret_cast<const char*>(&length), sizeof length) + text;
}
// The number of texts comes first, as four bytes. It is taken from the length before a string of
// that many blanks: three texts give three blanks, and substr keeps the 3 and drops the blanks.
static std::string Pack(const std::vector<std::pair<std::string, std::string>>& texts) {
  std::string pack = Counted(std::string(texts.size(), ' ')).substr(0, 4);
  for (const auto& [key, text] : texts) pack += Counted(key) + "????" + Counted(text);
  return pack;
}

// Texts and variants are shared by the whole process, so they are emptied afterwards, or a later
// test would find them.
class Language : public testing::Test {
 protected:
  Language() { SetPersistentFolder(mFolder); }
  ~Language() override {
    std::filesystem::remove_all(mFolder);
    SetLocalTexts({});
    SetTextVariants({});
  }
  std::string mFolder = testing::TempDir() + "brackmoor_language_" + std::to_string(getpid());
};

TEST_F(Language, TheShippedTextsAreUnpackedOnce) {
  InitLoc();
  EXPECT_EQ(Localise("ID_Activity"), "活动");
  const auto unpacked = std::filesystem::last_write_time(GetLanguageDataPath(LangType));
  InitLoc();
  EXPECT_EQ(std::filesystem::last_write_time(GetLanguageDataPath(LangType)), unpacked);
}

TEST_F(Language, WhereNothingCanBeWrittenTheShippedTextsAreShown) {
  // /dev/null is not a folder, so nothing can be created below it, whoever runs the test.
  SetPersistentFolder("/dev/null/nowhere/");
  InitLoc();
  EXPECT_EQ(Localise("ID_Activity"), "活动");
  SetPersistentFolder(mFolder);
}

TEST_F(Language, AChoiceHoldsForTheNextRunsToo) {
  InitLoc();
  EXPECT_EQ(Languages(), (List<int>{Language_SimpleChinese, Language_English}));
  EXPECT_TRUE(ChooseLanguage(Language_English));
  EXPECT_FALSE(ChooseLanguage(Language_Thai));   // there are no such texts
  // Plays the next start. "Events" also shows that the refused Thai left the choice of English
  // alone.
  InitLoc();
  EXPECT_EQ(Localise("ID_Activity"), "Events");
  ChooseLanguage(Language_SimpleChinese);
  EXPECT_EQ(Localise("ID_Activity"), "活动");
}

TEST_F(Language, IsTheSystemsUntilOneIsChosen) {
  for (const auto& [locale, text] : {std::pair("", "活动"), {"fr_FR.UTF-8", "活动"}, {"en_GB.UTF-8", "Events"}}) {
    InitLoc();
    FollowSystem(locale);
    EXPECT_EQ(Localise("ID_Activity"), text) << locale;
  }
  for (const auto& [edition, locale, text] :
       {std::tuple(VeridaSEA, "fr_FR.UTF-8", "Events"), {VeridaTaiwan, "zh_CN.UTF-8", "活动"}}) {
    VeridaSDKTypeDefine::gEdition = edition;
    InitLoc();
    FollowSystem(locale);
    EXPECT_EQ(Localise("ID_Activity"), text) << "abroad, " << locale;
  }
  VeridaSDKTypeDefine::gEdition = Normal;
  InitLoc();
  EXPECT_EQ(Localise("ID_Activity"), "活动") << "nobody has chosen";
  // Choosing the language that is already shown still counts as a choice: the English locale after
  // it changes nothing.
  ChooseLanguage(Language_SimpleChinese);
  FollowSystem("en_GB.UTF-8");
  EXPECT_EQ(Localise("ID_Activity"), "活动");
}

TEST_F(Language, ADownloadedPackWinsUnlessItIsDamaged) {
  const std::string pack = GetLanguageDataHotPath(Language_SimpleChinese);
  ASSERT_TRUE(WriteFileAtomically(pack, Pack({{"a", "one\\ntwo"}, {"a", "later"}, {"b", ""}}) + "more"));
  InitLoc();
  EXPECT_EQ(Localise("a"), "one\ntwo");
  EXPECT_EQ(Localise("b"), "");
  EXPECT_EQ(Localise("ID_Activity"), "活动") << "what a server's pack lacks";
  // None of these has even the four bytes of the count. A reload that fails keeps the texts
  // already in memory.
  for (const char* damaged : {"\x1F\x8B\x08", "", "xx"}) {
    ASSERT_TRUE(WriteFileAtomically(pack, damaged));
    ReloadLanguageByte();
    EXPECT_EQ(Localise("a"), "one\ntwo");
  }
  std::filesystem::remove(pack);
  ReloadLanguageByte();
  EXPECT_EQ(Localise("ID_Activity"), "活动");
}

TEST_F(Language, ADownloadedOneThatIsNotShippedHasItsGapsFilledToo) {
  const std::string pack = Pack({{"ID_Activity", "กิจกรรม"}, {"ID_eError_LevelLack", "เลเวล"}});
  ASSERT_TRUE(WriteFileAtomically(GetLanguageDataHotPath(Language_Thai), pack));
  InitLoc();
  ASSERT_TRUE(ChooseLanguage(Language_Thai));
  EXPECT_EQ(Localise("ID_Activity"), "กิจกรรม");
  EXPECT_EQ(Localise("ID_OK"), "确定");
  // ParseError puts ID_ before the name, so this finds the pack's second text; the next name is
  // not in the pack and gets the Chinese one.
  EXPECT_EQ(ParseError("eError_LevelLack"), "เลเวล");
  EXPECT_EQ(ParseError("eError_GoldLack"), "金币不足");
  ChooseLanguage(Language_SimpleChinese);
}

TEST_F(Language, TextsOfAnEditionWinOverThePlainOnes) {
  SetLocalTexts({{"a", "plain"}, {"a_ChannelCode56", "channel"}, {"b", "plain"}, {"b_905", ""}});
  // Endings are tried on the key: "a_905" is missing, so "a_ChannelCode56" is taken. An empty
  // variant still wins over the plain text, and a key without a text comes back itself.
  SetTextVariants({"_905", "_ChannelCode56"});
  EXPECT_EQ(Localise("a"), "channel");
  EXPECT_EQ(Localise("b"), "");
  EXPECT_EQ(Localise("c"), "c");
}
