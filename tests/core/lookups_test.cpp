// What the rules make of numbers: names, sprites, switches, prices.
#include <gtest/gtest.h>

#include "core/device/edition.h"
#include "core/device/path_manager.h"
#include "core/lookups/battle_names.h"
#include "core/lookups/chat_tabs.h"
#include "core/lookups/crew_names.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/items.h"
#include "core/lookups/nations.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_names.h"
#include "core/lookups/theme_paintings.h"
#include "core/switches.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdCountryFlag.h"
#include "tables/StdCountrySorting.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdSports.h"
#include "tables/StdThemePainting.h"
#include "tables/StdVip.h"
#include "tables/StdWarship.h"
#include "tables/StdZoom.h"
#include "tables/StdZoomProperty.h"

using namespace GameUtil;

namespace {
// Puts rows, player data and texts in place and checks the names, sprites and numbers the lookups
// make of them. Several checks join results into one string or number, so one comparison covers
// them together. The fixture forgets the player and the texts before or after each test, but it
// takes back neither rows nor the edition. Tests that change the edition therefore set it back
// themselves, and most rows have ids from 990001 on.
struct Lookups : testing::Test {
  Lookups() { ForgetPlayer(); }
  ~Lookups() override {
    ForgetPlayer();
    SetLocalTexts({});
  }
};
}

TEST_F(Lookups, SwitchesOfTheRules) {
  EXPECT_TRUE(IsFunctionActive(990001)) << "no row";
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::SpecialAmmunition, .status = 0, .active = 1});
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::DailyTopUpEntry, .status = 1, .active = 2});
  EXPECT_TRUE(IsFunctionActive(FunctionSwitch::SpecialAmmunition));
  EXPECT_FALSE(IsFunctionFinished(FunctionSwitch::SpecialAmmunition));
  EXPECT_FALSE(IsFunctionActive(FunctionSwitch::DailyTopUpEntry));
  // The switch's own row is unchanged; this one variable is enough to turn it off.
  SetMetaData(StdGlobalVariables{.ID = Variable::StoreReview, .type_int = 1});
  EXPECT_FALSE(IsFunctionActive(FunctionSwitch::SpecialAmmunition)) << "a store looks on";
  EXPECT_EQ(PathManager::GetShipCosplayModePath("11077", "11077_PF"), "");
  EXPECT_EQ(PathManager::GetShipCosplayModePath("11077", "x"), "Models/Ships/HighModuleShips/11077/x");

  SetMetaData(StdGlobalVariables{.ID = Variable::HonourBadges, .type_string = "1|0|1"});
  EXPECT_TRUE(IsShowHonorInRoomMode());
  const bool shown[] = {false, false, true, false, false, false, false};
  // The setting has three parts and there are seven modes, so modes without a part of their own
  // have to come out as false.
  for (int mode = 0; mode < 7; ++mode) EXPECT_EQ(IsShowHonorInMatchMode(mode), shown[mode]) << mode;
  EXPECT_EQ(GetVersion("1.10.2"), 1102);
  // A text that isn't a version gives 0 and doesn't fail.
  EXPECT_EQ(GetVersion("x1"), 0);
}

TEST_F(Lookups, NoticesForSomePlayers) {
  auto& player = Datas<Player>();
  player.PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Level = 20, .MilitaryRank = 5};
  const struct {
    const char* condition;
    int vip;
    bool isShown;
  } cases[] = {{"1&3&20&5", 3, false}, {"1&3&20&5", 2, true}, {"2&3&21&6", 3, false},
               {"2&3&21&6", 2, true},  {"1&3", 3, false},     {"1&3", 2, true},
               {"3&0&0&0", 9, true},   {"abc", 9, true},      {"", 9, true}};
  for (const auto& c : cases) {
    player.PlayerVIPLevel = c.vip;
    EXPECT_EQ(SetLoadingTextrue(c.condition), c.isShown) << c.condition << " VIP " << c.vip;
  }
}

TEST_F(Lookups, Money) {
  EXPECT_EQ(GetCurrencyItemID(1), 908888);
  // A number that is no known currency comes back unchanged.
  EXPECT_EQ(GetCurrencyItemID(-3), -3);
  auto& money = Datas<Currencies>();
  // A debt is shown as 0 by one function and as it is by the other, so the two can't be exchanged.
  money.SetAmount(2, -50);
  EXPECT_EQ(GetCurrencyNum(2), 0);
  EXPECT_EQ(GetMoneyCount(2), -50);
  EXPECT_TRUE(CheckEngery()) << "nothing known of the fuel";
  // Digits are grouped by four from the right, not by three.
  for (auto [amount, text] : {std::pair(1234u, "1234"), {12345u, "1,2345"}, {123456789u, "1,2345,6789"}})
    EXPECT_EQ(SpiltMoney(amount), text);
  SetLocalTexts({{"ID_UtilityK_1", "{0}.{1}K"}, {"ID_UtilityP_1", "{0}.{1}P"}});
  EXPECT_EQ(FormatNumberString(-5000), "-5000");
  // The digit after the point is cut, not rounded: 1999 is 1.9K, and 999.95P stays 999.9P where
  // rounding would give 1000.
  EXPECT_EQ(FormatNumberString(1999), "1.9K");
  EXPECT_EQ(FormatNumberString(999'950'000'000'000'000), "999.9P");
  // Beyond the last unit there is no text. Negative numbers, as above, get no unit at all.
  EXPECT_EQ(FormatNumberString(1'000'000'000'000'000'000), "");
}

TEST_F(Lookups, QualitiesAndItems) {
  // Three results in a row: S_grey, d_bai and S_orange. Quality 9 still gets a frame.
  EXPECT_EQ(GoodsFrame(0) + GoodsGround(0) + GoodsFrame(9), "S_greyd_baiS_orange");
  // With a border, level 6 takes the S_Tube sprites and level 5 the plain ones. Quality 11 has a
  // sprite at level 6 and falls back to grey at level 5.
  const std::tuple<int, int, bool, const char*> weapons[] = {
      {3, 6, true, "S_Tubeorange"}, {10, 6, false, "tupo_物品颜色_红"}, {10, 5, true, "S_orange"},
      {0, 6, true, "S_Tubeorange"}, {11, 6, true, "S_Tubered"},         {11, 5, true, "S_grey"}};
  for (auto [quality, level, isBorder, sprite] : weapons)
    EXPECT_EQ(GetWeaponGoodsQuality(quality, level, isBorder), sprite);
  SetMetaData(StdItem_Stuff{.id = 990001, .item_icon = "cat", .item_type = EItemType_Pokemon});
  EXPECT_EQ(GetItemIcon(990001), "Gui/Textures/512/Pokemon/cat");
  // An item without a row has no icon, and an empty row can be asked about too.
  EXPECT_EQ(GetItemIcon(990002), "");
  EXPECT_FALSE(ItemIsExpMember(Row<StdItem_Stuff>()));
}

TEST_F(Lookups, PostsOfACrew) {
  EXPECT_EQ(GetMemberTypeName(5, 4), "ID_Member_Pilot");
  // From 5 on the key carries the second number less one: 5 gives Member4 and 6 gives Member5,
  // while 4 and 1 give no number here.
  EXPECT_EQ(GetMemberTypeName(5, 5), "ID_Member4_Pilot");
  EXPECT_EQ(GetMemberTypeName(9, 6), "ID_Member5_AviationRepairman");
  EXPECT_EQ(GetMemberTypeName(10, 1), "ID_Member_Commander");
  // The posts end at 10; a number after that gives an empty name.
  EXPECT_EQ(GetMemberTypeName(11, 1), "");
  EXPECT_EQ(GetChoseMemberTitleName(5, 4), "ID_Member_Job6");
  EXPECT_EQ(GetChoseMemberTitleName(5, 1), "ID_Member1_Pilot");
  EXPECT_EQ(GetMemberTypeSprite(5, 5), "成员_声呐员");
  EXPECT_EQ(GetMemberTypeSprite(6, 9), "成员_空战指挥官");
  EXPECT_EQ(GetMemberTypeSprite(8, 3), "成员_战役参谋");
}

TEST_F(Lookups, Ships) {
  // The second number changes the first letter, k or J. Type 0 adds nothing to the joined text.
  EXPECT_EQ(GetUIShipType(3, 1) + GetUIShipType(3, 2) + GetUIShipType(0, 1), "k_战列舰J_战列舰");
  EXPECT_EQ(GetUIShipType_HJOther(6), "J_梦魇");
  // Rank 0 gives sprite 1 at level 3 but sprite 100 at level 6.
  EXPECT_EQ(GetWeaponRankSprite(0, 3) + GetWeaponRankSprite(0, 6) + GetWeaponRankSprite(4, 5),
            "jinjie_1jinjie_100jinjie_4");
  SetMetaData(StdWarship{.id = 990001, .type = 5});
  // Both ships have the same type, so the differences below come from Timeline_type: where it is
  // set it names the ending, and the scale is 1.
  SetMetaData(StdWarship{.id = 990002, .type = 5, .Timeline_type = 25});
  const auto plain = GetMetaData<StdWarship>(990001), staged = GetMetaData<StdWarship>(990002);
  EXPECT_EQ(GetTimelineShipShowName(plain) + GetTimelineNewShipShowName(plain), "ShowTimeLineP02TL_Show_4");
  EXPECT_EQ(GetTimelineShipEndScale(plain), 0.369f);
  EXPECT_EQ(GetTimelineNewShipEndName(staged), "TL_End_25");
  EXPECT_EQ(GetTimelineShipEndScale(staged), 1.f);
}

TEST_F(Lookups, PlayersAndNations) {
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::Area, .AreaMark = 0});
  EXPECT_EQ(GetVIPQuality(0), "VIPF0");
  // A level far beyond the table still gets a sprite, as does a rank without a row below.
  EXPECT_EQ(GetVIPQuality(990000), "VIPF1");
  EXPECT_EQ(SetVip(0), "");
  EXPECT_EQ(GetMilitaryRankIcon(990001), "Gui/Icons/MilitaryRank/0列兵");
  EXPECT_EQ(GetLevelStarSprint(7, true), "星空小1");
  // The colour stands in brackets before the text, and [-] ends it.
  EXPECT_EQ(GetRoltTitleColor(3, "Admiral"), "[307ae9]Admiral[-]");
  EXPECT_EQ(GetShipBanner(15) + GetShipBanner(21), "japan");
  // With the other mark the same nation 15 gets another banner.
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::Area, .AreaMark = 1});
  EXPECT_EQ(GetShipBanner(15), "Japan_r");
  // The two functions count nations differently: 7 is "other" for the first and China for the
  // second.
  EXPECT_EQ(GetSLGCountryName(2) + GetSLGCountryName(7) + GetCountryName(7),
            "ID_CountryName_AmericanID_CountryName_OtherID_CountryName_China");
}

TEST_F(Lookups, FlagsStandInTheOrderOfTheEdition) {
  for (const int place : {1, 2}) {
    SetMetaData(StdCountryFlag{.id = place, .flag2 = "flag"});
    // The columns hold opposite orders: flag 1 has 2 in Sdk6 and 1 in Sdk11, flag 2 the reverse.
    // An edition that read the wrong column would put the wrong flag first.
    SetMetaData(StdCountrySorting{.id = place, .Sdk6 = 3 - place, .Sdk11 = place});
  }
  gSwitches.NationalFlagShow = false;
  const auto first = [](SDKType edition) {
    const SDKType own = std::exchange(VeridaSDKTypeDefine::gEdition, edition);
    const List<int> flags = PlayersFlags();
    // The edition is put back before at(0), which throws if the list is empty.
    VeridaSDKTypeDefine::gEdition = own;
    return flags.at(0);
  };
  EXPECT_EQ(first(Normal), 1);
  EXPECT_EQ(first(VeridaJapanese), 2);
}

TEST_F(Lookups, ChatTabs) {
  using enum SocialChatTagType;
  EXPECT_EQ(GetSocialChatTypesFromFunction(SocialChatFunction::Battle),
            (List<SocialChatTagTypeClass>{{ROOM, "1"}, {AREANALL}}));
  // No id and an empty id are different things: the first gives a fleet's tab, the second none.
  EXPECT_TRUE(GetSocialChatTagTypeClass(FLEET, std::nullopt));
  EXPECT_FALSE(GetSocialChatTagTypeClass(FLEET, ""));
  // A room with an id and one without lead to different features, 8000 and 8001.
  EXPECT_EQ(GetSocialChatMessageFeature({ROOM, "0"}), 8000u);
  EXPECT_EQ(GetSocialChatMessageFeature({ROOM}), 8001u);
  EXPECT_EQ(GetSocialChatMessageFeature({FLEET}), 3u);
  EXPECT_EQ(SocialChatTagTypeToChannel(ALL) * 10 + SocialChatTagTypeToChannel(ALLSERVER), 10);
}

TEST_F(Lookups, Battles) {
  // One of the two functions has no text for field 30, so the joined result is a single key.
  EXPECT_EQ(GetBattleReportFieldText(30) + GetBattleReportFieldText1(30), "ID_BattlePartBreak");
  EXPECT_EQ(GetBattleReportFieldIcon(47), "统计_主炮");
  EXPECT_EQ(GetBattleReportFieldIcon(54), "统计_漏水");
  for (int field : {0, 26, 43, 60}) EXPECT_EQ(GetBattleReportFieldSprite(field), "") << field;
  EXPECT_EQ(GetPveDifficultyName(2), "[FFF281]ID_checkpointtypedescribe2[-]");
  // An unknown difficulty gets the name of the fourth, without a colour.
  EXPECT_EQ(GetPveDifficultyName(9), "ID_PVE_Difficulty4");
  EXPECT_EQ(GetPlayTypeName(5) + GetPlayTypeName(9), "ID_Room_Zhanling_PlayTypeID_Room_ShangJin_PlayType");
  EXPECT_EQ(GetSprotsIconName(12, 2) + GetSprotsIconName(12, 4), "G-12x");
  EXPECT_EQ(GetLadderParagraphIconName({.icon = "3", .paragraphIcon = "2", .ranktype = 1}), "o3-2");
  // Paragraph "0" means there is no icon, not an icon ending in -0.
  EXPECT_EQ(GetLadderParagraphIconName({.icon = "3", .paragraphIcon = "0", .ranktype = 1}), "");
}

TEST_F(Lookups, Properties) {
  SetLocalTexts({{"armour", "Armour"}, {"%", "%"}});
  SetMetaData(StdPropShow{.Id = 990001, .Name = {"armour"}, .Conversion = 100, .Display = {"%"}});
  SetMetaData(StdPropShow{.Id = 990002, .Name = {"speed"}, .AttrFormat = 1});
  // 1550 divided by the conversion of 100 is 15.5, and the sign comes from Display.
  EXPECT_EQ(GetPropShow(2, 990001, 1550), "Armour 15.5%");
  EXPECT_EQ(GetPropShow(2, 990009, 1550), "");
  SetMetaData(StdSkill{.id = 990001,
                       .propid1 = 990002,
                       .propid1_up_type = 2,
                       .propid1_par1 = 250,
                       .propid2 = 990001,
                       .propid2_up_type = 3,
                       .propid2_par1 = 0.125f});
  auto list = GetAttributeList(990001);
  // The skill's 0.125 counts as 12.5 in the list, and the 2 added to the same property makes 14.5.
  // It is added to the entry that is there; no second one appears.
  AddAttributeList(list, {{.PropId = 990001, .Result = 2}});
  EXPECT_EQ(AttributeToString(list), "Armour[44E873]+14.5%[-]  speed[44E873]+250[-]  ");
  // Here the properties stand in the skill's own order, and 250 is shown as 2.5%.
  EXPECT_EQ(GetSkillBufferAttributeList(990001),
            (List<std::string>{"speed[44E873] 2.5%[-]  ", "Armour[44E873] 12.5%[-]  "}));
  EXPECT_EQ(GetIncreasePropValue(990001, 2, 1234.5f), 12.345f);
  EXPECT_EQ(GetIncreasePropValue(990002, 1, 50), 0.5f);
}

TEST_F(Lookups, LevelsOfAShipAddUp) {
  SetMetaData(StdZoomProperty{.ID = 990001, .PropID1 = 5, .Mode1 = 1, .Value1 = 2});
  SetMetaData(StdZoomProperty{.ID = 990002, .PropID1 = 5, .Mode1 = 1, .Value1 = 3, .PropID2 = 6, .Value2 = 7});
  SetMetaData(StdZoom{.ShipId = 990001, .LevelMax = 2, .Property1 = 990001, .Property2 = 990002});
  const auto zoom = GetMetaData<StdZoom>(990001);
  const auto first = GetZoomProperty(zoom, 1, false, true);
  ASSERT_EQ(first.size(), 2u);
  // Value and AddValue are packed into one number: 203 is 2 now and 3 more at the next level.
  EXPECT_EQ(first[0].Value * 100 + first[0].AddValue, 203);
  // Property 6 first comes with the second level, so it is listed with 0 now and 7 to gain.
  EXPECT_EQ(first[1].Value * 100 + first[1].AddValue, 7);
  const auto both = GetZoomProperty(zoom, 2, false, true);
  // Both levels add up, 2 + 3 = 5, and nothing is left to gain.
  EXPECT_EQ(both[0].Value * 100 + both[0].AddValue, 500) << "there is no third level";
}

TEST_F(Lookups, PaintingsThatReplaceOthers) {
  SetMetaData(StdThemePainting{.Id = 990001,
                               .is_replace_flag = 7203,
                               .is_replace_weapon = 1,
                               .weapon_type1 = 1,
                               .weapon_res1 = "a",
                               .weapon_type2 = 3,
                               .weapon_type3 = 5,
                               .weapon_res3 = "c"});
  EXPECT_EQ(HaveSpecialThemePainting({990000, 990001}), 990001);
  EXPECT_EQ(GetThemeReplacePaintingIds(990001), List<int>{7203});
  // The second type has no picture, and the third isn't counted after it although it has one: the
  // result is 1, not 2.
  EXPECT_EQ(IsThemePaintingReplaceWeapon(990001).Count(), 1u);
  SetAllPaintingHide(true);
  // Eleven bits are set. Showing painting 3 again clears one of them, so they are no longer all
  // hidden.
  EXPECT_EQ(Datas<Warships>().PaintingHideData, 2047);
  SetPaintingHide(3, false);
  EXPECT_FALSE(AllPaintingHide());
  EXPECT_FALSE(HasPaintingHide(3));
}

TEST_F(Lookups, LanguagesOfDevices) {
  using namespace StringMessageLoc;
  EXPECT_EQ(GetLanguage("en-US"), Language_SimpleChinese) << "this edition doesn't ask the device";
  // The first edition goes by the device: the case of letters doesn't matter, "de-AT" is matched
  // by its language, and Chinese needs a region or script, as "zh" alone gets 2 like an empty tag.
  // Others have a language of their own, whatever the device says: "en-US" gives 4 in one and 8 in
  // another.
  const std::tuple<SDKType, const char*, int> tags[] = {
      {VeridaSEA, "en-US", 2},   {VeridaSEA, "zh-Hant-TW", 1}, {VeridaSEA, "zh-CN", 0},  {VeridaSEA, "zh", 2},
      {VeridaSEA, "pt-BR", 16},  {VeridaSEA, "de-AT", 9},      {VeridaSEA, "KO-kr", 5},  {VeridaSEA, "", 2},
      {VeridaTaiwan, "xx", 1},   {VeridaJapanese, "en-US", 4}, {VeridaMarsel, "en", 10}, {VeridaMarsel, "de", 9},
      {VeridaEnglish, "de", 11}, {Vietnam, "en-US", 8}};
  for (const auto& [edition, tag, language] : tags) {
    VeridaSDKTypeDefine::gEdition = edition;
    EXPECT_EQ(GetLanguage(tag), language) << edition << tag;
  }
  // The edition is global, and the tests after this one expect the normal one.
  VeridaSDKTypeDefine::gEdition = Normal;
  SetLocalTexts({{"a", "one"}, {"b", ""}, {"ID_b", "two"}});
  // The plain key is tried first, then the one with ID_. An empty text counts as missing here, so
  // "b" gives "two"; "c" has neither and shows its key.
  EXPECT_EQ(ParseError("a") + ParseError("b") + ParseError("c"), "onetwoID_c");
}
