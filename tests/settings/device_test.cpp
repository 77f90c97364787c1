// What the settings make of the device, and of the pages outside.
#include <gtest/gtest.h>

#include "core/device/device_quality.h"
#include "settings/RavelundJapaneseHelpUILogic.h"
#include "ui/common/widgets/operator_lines.h"
#include "ui/gamepad/battle_keys.h"

// Calls the device and text helpers directly, with no screen open. Short rule lists, device names,
// key names and markup go in as literals, and the returned quality, label or list is compared at
// once. Only the quality test touches shared state, namely the stored PrefsType_GameQuality and
// the current level.
TEST(Device, NamesTellWhatItCanDraw) {
  // Line ends are mixed on purpose, and the last line has no fields, so reading must pass over it.
  // Case is ignored: g76 finds Mali-G76 and gives 1, Quality_Middle.
  const char* rules = "Tegra|gtx|2\r\nTegra|rtx|3\r\nMali|g76|1\nbroken";
  EXPECT_EQ(QualityOfGraphics(rules, "NVIDIA GeForce RTX 3060/PCIe/SSE2"), Quality_Ultra);
  EXPECT_EQ(QualityOfGraphics(rules, "Mali-G76"), Quality_Middle);
  for (const char* unknown : {"", "Mesa Intel(R) UHD", "NVIDIA"})
    EXPECT_FALSE(QualityOfGraphics(rules, unknown)) << unknown;
  // A byte order mark and a heading come before the rows. The fuller SM8150 wins over sm8,
  // although sm8 stands first.
  EXPECT_EQ(QualityOfProcessor("\uFEFFname,rank\r\nsm8,3\r\nSM8150,1", "sm8150"), Quality_High);
  EXPECT_EQ(QualityOfProcessor("sm8,3", "AMD Ryzen"), Quality_Middle) << "none that is known";
}

TEST(Device, ThePlayersChoiceStaysWhenItsRulesComeLate) {
  // Without a stored choice each suggestion replaces the last one; after SetQuality a suggestion
  // changes nothing.
  GamePrefs::ClearKey(PrefsType_GameQuality);
  for (const EQuality known : {Quality_High, Quality_Middle}) {   // first its graphics, then its processor
    SuggestQuality(known);
    EXPECT_EQ(GameQuality::Quality(), known);
  }
  GameQuality::SetQuality(Quality_Ultra);
  SuggestQuality(Quality_Low);
  EXPECT_EQ(GameQuality::Quality(), Quality_Ultra);
}

TEST(Device, KeysAreCalledAsTheyAreLabelled) {
  for (const auto& [name, shown] : {std::pair("Alpha1", "1"),
                                    {"LeftShift", "Shift"},
                                    {"Space", "Space"},
                                    {"LeftControl", "Ctrl"},
                                    {"LeftContrl", "Ctrl"}})
    EXPECT_EQ(KeyName(name), shown);
}

TEST(Device, AddressesCarryAnyText) {
  // An empty value keeps its "w=", and the emoji, being beyond 16 bits, is written as two
  // surrogates.
  EXPECT_EQ(ConvertURLParams({{"w", ""}, {"d", "a b&é海😀"}}), "?w=&d=a+b%26%u00e9%u6d77%ud83d%ude00");
  EXPECT_EQ(ConvertURLParams({}), "");
}

TEST(Device, OperatorsListsAreRead) {
  const auto sets =
      ReadCommandSets(R"(<config><CmdSet Name="A &amp; B" Desc="/gold amount"/><Other Desc="x"/></config>)");
  ASSERT_EQ(sets.size(), 1u);
  EXPECT_EQ(sets[0].name, "A & B");
  EXPECT_EQ(sets[0].words, (List<std::string>{"/gold", "amount"}));
  EXPECT_TRUE(ReadCommandSets("<html>").empty());
}
