// A captain and his fleet: he finds or founds one, lives in it, and leaves.
#include "core/doors/guild.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "engine/widgets/scroll_view.h"
#include "guild/GuildMainUILogic.h"
#include "guild/finding/GuildCreateUILogic.h"
#include "guild/home/GuildUpdateNoticeUILogic.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/captain/fleets.h"
using namespace PROTO_CLIENT_FLEET;
using standin::Room;

namespace {
struct InFleet : CaptainHere {
  InFleet() {
    Datas<Servers>().ServerVersionInfo = PROTO_ROOM_MAIN::TSM_READY{.version = "2.0.0"};
    lobby.world.Meet(lobby.captain), lobby.world.Enter(lobby.captain);
  }
  void Visit(EGuildTagType tab = T_Home_ID) { OpenGuild(tab), Pass(1), Skip(); }
  void Skip() {   // what a feature says of itself at the first visit
    if (const auto preview = GameManager::UIManager().GetTopUI(); preview.Get() != &hub) preview->OnClose(), Pass(1);
  }
  Room NewCaptain(const char* login) {
    standin::Captain& captain = lobby.world.OfAccount(login);
    lobby.world.Meet(captain);
    return lobby.world.RoomOf(captain);
  }
  void Leave() {   // somebody else takes command, and he goes
    standin::MemberOf(fleet, room.role)->job = EFleetJob_Member;
    OnSendToServerGuildQuit();
    Pass(1);
  }
  Room fleet = standin::FleetOf(room);
  GuildMainUILogic& hub = GetUI<GuildMainUILogic>();
};
}

TEST_F(InFleet, WhoIsRemovedFindsTheSearchAndFoundsOneOfHisOwn) {
  Visit();
  EXPECT_EQ(TextOf(hub, "GuildName"), "破晓舰队");
  Open<GuildUpdateNoticeUILogic>(0);
  Pass(1);
  Leave();
  EXPECT_FALSE(hub.IsVisible() || GetUI<GuildUpdateNoticeUILogic>().IsVisible());
  EXPECT_FALSE(Datas<Guild>().GuildInfo || !Datas<Guild>().GuildApply.empty());

  Visit();
  EXPECT_FALSE(IsShown(hub, "TagGrid"));
  Tap(hub, "FindCreateButton");
  auto& founding = GetUI<GuildCreateUILogic>();
  for (const char* name : {"", "   ", "A", "eight by"}) {
    GetUIComponet<InputField>(*founding.GetGameObject(), "CreateInput")->Set(name);
    Tap(founding, "CreateButton");
    EXPECT_TRUE(founding.IsVisible()) << name;
  }
  GetUIComponet<InputField>(*founding.GetGameObject(), "CreateInput")->Set(" 海风 ");
  Tap(founding, "CreateButton");
  Pass(1);
  EXPECT_FALSE(founding.IsVisible());
  EXPECT_TRUE(IsShown(hub, "TagGrid"));
  EXPECT_EQ(TextOf(hub, "GuildName"), "海风");
  EXPECT_EQ(TextOf(hub, "NumberValue"), "1/50");
}

TEST_F(InFleet, WhatOthersChangeIsSeenAtOnce) {
  Room other = NewCaptain("ben");
  standin::TakeIn(fleet, standin::CardOf(other));
  const auto ben = standin::MemberOf(fleet, other.role);
  Visit();
  EXPECT_TRUE(IsShown(hub, "SettingButton") && IsShown(hub, "DissolveButton"));
  standin::MemberOf(fleet, room.role)->job = EFleetJob_Member;
  room.Send(SM_UPDATE_JOB, {.roleid = room.role, .new_job = EFleetJob_Member});
  EXPECT_FALSE(IsShown(hub, "SettingButton") || IsShown(hub, "DissolveButton") || IsShown(hub, "NoticeButton"));
  EXPECT_TRUE(IsShown(hub, "QuitButton"));
  room.Send(SM_UPDATE_NOTICE, {.type = ENoticeType_Notice, .text = "At dawn"});
  room.Send(SM_UPDATE_FLEET_NAME, {.name = "Dawn"});
  EXPECT_EQ(TextOf(hub, "Notice"), "At dawn");
  EXPECT_EQ(TextOf(hub, "GuildName"), "Dawn");
}

TEST_F(InFleet, TheFilterFindsAllThatTakeEverybody) {
  Leave();
  Visit();
  Tap(hub, "FindRecommendButton");   // all of them
  Tap(hub, "Filtrate");
  auto& list = *GetUIComponet<ScrollView>(*hub.GetGameObject(), "GuildScroll");
  for (int i = 0; i < 30; ++i) list.onPulledPastBottom(), Pass(2.1f);
  EXPECT_EQ(hub.GetSubUI<GuildFindUILogic>()->CountShown(), 20);
}
