// What players of a battle say to each other.
#include "core/doors/chat.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "data/global/battle/battle_chat.h"
#include "data/global/social/chat_messages.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_ARENA_CHAT.h"
#include "tests/fixtures/battle_screen.h"
using namespace PROTO_ARENA_CHAT;

namespace {
struct Talk : Screened {
  Talk() {
    Datas<Player>().PlayerInfo->MilitaryRank = 5;   // who has just begun can't talk
    GetUI<BattleUILogic>().CheckBattleChatOpen(), Pass(0.1f);
  }
  void Hear(const std::string& role, const std::string& text) {
    Receive(TSM_CHAT{.Type = emChatChannel_Camp,
                     .RoleId = role,
                     .RoleName = role,
                     .Text = text,
                     .VivudezInfo = PROTO_ARENA_CHAT::TVivudezInfo{}});
    Pass(0.5f);
  }
  void HearInRoom(const std::string& role, const std::string& text, const std::string& tag) {
    using namespace CHAT_SERVICE;
    const MessageInfoExt about{.Channel = SocialChatChannel_AREANALL,
                               .ChatType = std::uint32_t(SocialChatType::COMMON),
                               .RoleInfoExt = RoleInfoExt{.RoleName = role, .RoleId = role}};
    const ChatMessage line{.Attach = text, .Ext = ToJson(about), .NotifyTag = "{\"tag\":\"" + tag + "\"}"};
    GameManager::HandleMessage(MsgType_Chat, MsgCmd_Chat_MsgRecive, New<MessageAdapter>(line));
    Pass(0.5f);
  }
  void Write(const std::string& text) { Node("ChatInput").Get<InputField>()->Set(text), Tap("Send"), Pass(1); }
};
}

TEST(BattleChat, TheNewestLineSlidesInAndTheButtonOpensAll) {
  Talk battle;
  EXPECT_FALSE(battle.Node("ChatBar").IsActive());
  battle.Hear("me", R"({"Msg":"[ff0000]attack A"})");
  EXPECT_EQ(battle.Text("ChatBarText"), "me: [ff0000]attack A");
  EXPECT_TRUE(battle.Node("ChatRedPoint").IsActive());
  battle.Pass(6);
  EXPECT_FALSE(battle.Node("ChatBar").IsActive());
  battle.Tap("ChatButton"), battle.Pass(0.3f);
  EXPECT_TRUE(battle.Node("ChatPanel").IsActive());
  EXPECT_FALSE(battle.Node("ChatRedPoint").IsActive());
}

TEST(BattleChat, TheBattlesRoomPassesOnWhatIsMeantForHim) {
  Talk battle;
  battle.HearInRoom("enemy", "good luck", "0");
  EXPECT_EQ(battle.Text("ChatBarText"), "enemy: good luck") << "though he speaks to his own side";
  battle.AddShip(3, 1, "mate", 11010, {0, 0, 40});
  battle.HearInRoom("mate", "attack A", "1");
  const auto& heard = Datas<BattleChats>().BattleChat;
  ASSERT_EQ(heard.size(), 2u);
  EXPECT_EQ(heard[1]->Type, emChatChannel_Camp);
}

TEST(BattleChat, ThePlayerSpeaksOnceInFiveSeconds) {
  Talk battle;
  battle.Tap("ChatButton"), battle.Pass(0.3f);
  battle.Write("hold the line"), battle.Write("again");
  ASSERT_EQ(battle.Sent<TCM_CHAT>().size(), 1u);
  EXPECT_EQ(battle.Sent<TCM_CHAT>()[0].Text.Get(), R"({"Msg":"hold the line"})");
  battle.Pass(5), battle.Write("again");
  EXPECT_EQ(battle.Sent<TCM_CHAT>().size(), 2u);
}
