// Announcements: their texts, and how they run across the screen.
#include "tests/fixtures/lobby.h"

#include "core/device/game_prefs.h"
#include "data/global/player/server_settings.h"
#include "data/global/social/notices.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SETTING.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "tables/StdNotice.h"
#include "tables/StdServerName.h"
#include "tables/StdWarship.h"
#include "ui/notices/NoticeUILogic.h"
#include "ui/notices/notice_texts.h"

namespace {
struct Banner : Lobby, testing::Test {
  Banner() {
    SetLocalText("ID_Aurora", "Aurora");
    SetMetaData(StdWarship{.id = 11010, .name = {"ID_Aurora"}});
    SetLocalText("ID_Farstar", "Port Farstar");
    SetMetaData(StdServerName{.serverid = 12, .servername = {"ID_Farstar"}});
    Datas<ServerSettings>().AddServerSetting(PROTO_SETTING::TCltSetting{.Id = PrefsType_GuideAbout, .sValue = "1|2"},
                                             true);
    GetUI<NoticeUILogic>();   // it listens from the start of the lobby on
  }
  std::string Filled(const std::string& text, const List<Text>& params, bool isSocial) {
    SetMetaData(StdNotice{.protoID = 7, .describe = {text}});
    if (isSocial)
      return FormatContent(
          {.mNoticeSocialData = PROTO_SOCIAL_CHAT::TSCM_CHAT_HORSE{.TemplateID = 7, .Params = params}});
    return FormatContent({.mNoticeData = PROTO_COMMON::TSM_TEMPLATE_NOTICE{.TemplateId = 7, .Params = params}});
  }
  std::string Running() {
    return GetUI<NoticeUILogic>().IsVisible() ? TextOf(GetUI<NoticeUILogic>(), "NoticeLabel") : "nothing";
  }
};
}

TEST_F(Banner, TemplatesAreFilledByTheTypeOfEachValue) {
  const struct {
    const char* text;
    List<Text> params;
    const char* filled;
    bool isSocial = false;
  } cases[] = {
      {"<a=1,b=warship_name> joins", {"11010"}, "Aurora joins"},
      {"<a=1,b=char> and <a=1,b=char>", {"Ann"}, "Ann and Ann"},
      {"<a=1,b=char><a=2,b=char><a=3,b=char><a=4,b=char><a=5,b=char><a=6,b=char><a=7,b=char>",
       {"1", "2", "3", "4", "5", "6", "7"},
       "123456<a=7,b=char>"},
      {"a <a=1> b", {"x"}, ""},
      {"<a=1,b=char> <a=3,b=char> <a=2,b=char>", {"x", "y"}, "x <a=3,b=char> <a=2,b=char>"},
      {"<a=0,b=char>!", {"x"}, "<a=0,b=char>!"},
      {"<a=1,b=char> wins", {"<a=2,b=char>", "secret"}, "<a=2,b=char> wins"},   // a player's name stays what it is
      {"<a=1,b=percentage>", {"1250"}, "12.5%", true},
      {"<a=1,b=percentage>", {"100"}, "1%", true},
      {"<a=1,b=percentage>", {"100"}, ""},
      {"<a=1,b=server>", {"12"}, "Port Farstar", true}};
  for (const auto& one : cases) EXPECT_EQ(Filled(one.text, one.params, one.isSocial), one.filled) << one.text;
  ExpectFault("a text with places");
  ExpectFault("a text with places");
}

TEST_F(Banner, OneRunsAfterTheOther) {
  SetMetaData(StdNotice{.protoID = 7, .describe = {"<a=1,b=char> won"}});
  Receive(PROTO_CHAT::SM_HORSE_LAMP, {.Text = "First"});
  Receive(PROTO_COMMON::SM_TEMPLATE_NOTICE, {.TemplateId = 7, .Params = {"Ann"}});
  Receive(PROTO_SOCIAL_CHAT::SCM_CHAT_HORSE, {.TemplateID = 99, .Params = {"Ann"}});   // the rules lack it
  EXPECT_EQ(Running(), "First");
  Pass(4);
  EXPECT_EQ(Running(), "First");
  Pass(2);
  EXPECT_EQ(Running(), "Ann won");
  auto ship = std::make_unique<UIBase>();
  PauseNotices(ship.get());
  Receive(PROTO_CHAT::SM_HORSE_LAMP, {.Text = "Last"});
  EXPECT_EQ(Running(), "nothing");
  PauseNotices(nullptr);
  EXPECT_EQ(Running(), "Last");
  Pass(20);
  EXPECT_EQ(Running(), "nothing");
  PauseNotices(ship.get());
  ship.reset();   // a battle has begun, and ended
  Receive(PROTO_CHAT::SM_HORSE_LAMP, {.Text = "Later"});
  EXPECT_EQ(Running(), "Later");
}

TEST_F(Banner, NoneBeginsInATeamsRoom) {
  Receive(PROTO_CHAT::SM_HORSE_LAMP, {.Text = "First"});
  HoldNotices();
  Receive(PROTO_CHAT::SM_HORSE_LAMP, {.Text = "Second"});
  EXPECT_EQ(Running(), "First") << "it ends its way";
  Pass(6);
  EXPECT_EQ(Running(), "nothing");
  ReleaseNotices();
  EXPECT_EQ(Running(), "Second");
}

TEST_F(Banner, TheyRunOnTheWorldMapToo) {
  EnterStage(StageType_SLG);
  GameManager::UIManager().ClearAllUI();
  SLGStage::SLGReady = true;
  Receive(PROTO_CHAT::SM_HORSE_LAMP, {.Text = "First"});
  EXPECT_EQ(Running(), "nothing") << "the map is still loading";
  Datas<Notices>().Items.clear();
  SLGStage::DepotReady = true;
  ShowNoticeUILogic();
  Receive(PROTO_CHAT::SM_HORSE_LAMP, {.Text = "Second"});
  EXPECT_EQ(Running(), "Second");
  SLGStage::SLGReady = false;
}

TEST_F(Banner, PlayersWhoDontWantThemSeeNone) {
  GamePrefs::SetBoolValue(PrefsType_PushNotification_HorseRaceLamp, false);
  Receive(PROTO_CHAT::SM_HORSE_LAMP, {.Text = "First"});
  GamePrefs::SetBoolValue(PrefsType_PushNotification_HorseRaceLamp, true);
  EXPECT_EQ(Running(), "nothing");
  EXPECT_TRUE(Datas<Notices>().Items.empty());
}
