// What players of a battle say to each other.
#include "core/doors/battle.h"
#include "core/game_manager.h"
#include "data/global/battle/battle_chat.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/chat_messages.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_ARENA_CHAT.h"
#include "messages/PROTO_SETTING.h"
#include "net/codec/record_json.h"
#include "tests/fixtures/battle_screen.h"
#include "ui/gamepad/light.h"
using namespace PROTO_ARENA_CHAT;
using PROTO_SETTING::TQuickChat, PROTO_SETTING::TQuickChatWhich;

namespace {
// Lets the player hear and write in a battle's chat and looks at the bar for the newest line, the
// panel, the key focus and what is sent. Lines come in by two ways, as the arena's TSM_CHAT
// through Hear and as chat service messages through GameManager, and both end in the same bar.
// Hear and Write let time pass themselves, which counts in tests about showing times and the pause
// between lines. Channel, blacklist and rank lie in Datas, outside the screen.
struct Talk : Screened {
  Talk() {
    // Has to stand before CheckBattleChatOpen, which decides by it whether there is a chat.
    Datas<Player>().PlayerInfo->MilitaryRank = 5;   // who has just begun can't talk
    GetUI<BattleUILogic>().CheckBattleChatOpen();
    Pass(0.1f);
  }
  // The role serves as both id and name. The half second lets the line slide in and is part of
  // every time reckoned afterwards.
  void Hear(const std::string& role, const std::string& text) {
    Receive(TSM_CHAT{.Type = emChatChannel_Camp,
                     .RoleId = role,
                     .RoleName = role,
                     .Text = text,
                     .VivudezInfo = PROTO_ARENA_CHAT::TVivudezInfo{}});
    Pass(0.5f);
  }
  void Write(const std::string& text) {
    Node("ChatInput").Get<InputField>()->Set(text);
    Tap("Send");
    Pass(1);
  }
};
}

TEST(BattleChat, TheNewestLineSlidesInAndTheButtonOpensAll) {
  Talk battle;
  EXPECT_FALSE(battle.Node("ChatBar").IsActive());
  // A text may be JSON, of which Msg is shown, or plain like the next one, which is shown as it
  // is.
  battle.Hear("me", R"({"Msg":"[ff0000]attack A"})");
  EXPECT_EQ(battle.Text("ChatBarText"), "me: [ff0000]attack A");
  EXPECT_TRUE(battle.Node("ChatRedPoint").IsActive());
  battle.Tap("ChatBar");
  battle.Pass(0.5f);
  EXPECT_FALSE(battle.Node("ChatBar").IsActive()) << "he has read it";
  battle.Hear("me", "once more");
  EXPECT_TRUE(battle.Node("ChatBar").IsActive());
  // With the half second in Hear this makes 5.15 s, so the next line arrives while the bar is on
  // its way out.
  battle.Pass(4.65f);   // it slides out
  battle.Hear("me", "at last");
  // 0.5 + 4 = 4.5 s after the new line it must still stand. Had the old line's time run on, it
  // would be gone by now. Two seconds later, at 6.5 s, its own time is over.
  battle.Pass(4);
  EXPECT_TRUE(battle.Node("ChatBar").IsActive()) << "as long as any other";
  battle.Pass(2);
  EXPECT_FALSE(battle.Node("ChatBar").IsActive());
  battle.Tap("ChatButton");
  battle.Pass(0.3f);
  EXPECT_TRUE(battle.Node("ChatPanel").IsActive());
  EXPECT_FALSE(battle.Node("ChatRedPoint").IsActive());
}

TEST(BattleChat, EnterSendsTheLineAndNothingElse) {
  for (const bool isSunk : {false, true}) {
    SCOPED_TRACE(isSunk);
    Talk battle;
    if (isSunk) {
      Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Moba);
      battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
      // Offers her return for a price, so there is something else on the screen that Enter could
      // confirm while he writes.
      battle.Receive(TSM_RELIVE_INFO_MOBA{.time = 28, .support_price = 50, .price_type = 1, .canbuy_flag = true});
      battle.Pass(2);
    }
    battle.Key(SDLK_RETURN);
    battle.Tap("ChatInput");
    TextTyped("hello");
    battle.Key(SDLK_RETURN);
    EXPECT_TRUE(battle.Node("ChatPanel").IsActive());
    EXPECT_EQ(battle.Sent<TCM_CHAT>().size(), 1u);
    EXPECT_EQ(bool(InputField::Selected()), isSunk) << "at the helm the keys steer again";
    // At the helm the field has let go after sending and needs another Enter; a sunk player's
    // field has kept the focus. From here both go the same way, and Enter on an empty line closes
    // the panel.
    if (!isSunk) battle.Key(SDLK_RETURN);
    EXPECT_TRUE(InputField::Selected()) << "for the next line";
    battle.Key(SDLK_RETURN);
    EXPECT_FALSE(battle.Node("ChatPanel").IsActive()) << "he has nothing more to say";
    EXPECT_EQ(battle.Sent<TCM_RELIVE>().size(), 0u);
  }
}

// An empty name stands for no focus at all.
static std::string Lit() { return gKeyFocus ? gKeyFocus->name : ""; }
TEST(BattleChat, ArrowKeysLeadFromTheFieldToWhatStandsBesideIt) {
  Talk battle;
  Datas<BattleChats>().UpdateBattleChatQucikSettings({TQuickChat{.info = {TQuickChatWhich{.text = "Aye"}}}});
  // Asked again because the constructor did so before there was any phrase.
  GetUI<BattleUILogic>().CheckBattleChatOpen();
  battle.Key(SDLK_RETURN);
  battle.Key(SDLK_RIGHT);
  EXPECT_EQ(Lit(), "QuickChat");
  battle.Key(SDLK_RETURN);
  battle.Key(SDLK_UP);
  battle.Key(SDLK_RETURN);
  EXPECT_EQ(battle.Sent<TCM_CHAT>().size(), 1u) << "a phrase";
  battle.Key(SDLK_RETURN);
  TextTyped("hi");
  // With letters in the field this key belongs to the cursor. After the step up the same key leads
  // out to the channel button.
  battle.Key(SDLK_LEFT);
  EXPECT_TRUE(InputField::Selected()) << "to the letter before";
  battle.Key(SDLK_UP);
  battle.Key(SDLK_LEFT);
  EXPECT_EQ(Lit(), "ChatChangeChannel");
  battle.Key(SDLK_RETURN);
  EXPECT_EQ(Datas<BattleChats>().BattleChatChannel, emChatChannel_All);
}

TEST(BattleChat, ThePlayerSpeaksOnceInFiveSeconds) {
  Talk battle;
  battle.Tap("ChatButton");
  battle.Pass(0.3f);
  battle.Write("hold the line");
  // Comes one second after the first, since Write lets that pass, and is refused. The third try is
  // made at 1 + 1 + 5 = 7 s and goes through.
  battle.Write("again");
  ASSERT_EQ(battle.Sent<TCM_CHAT>().size(), 1u);
  EXPECT_EQ(battle.Sent<TCM_CHAT>()[0].Text.Get(), R"({"Msg":"hold the line"})");
  battle.Pass(5);
  battle.Write("again");
  EXPECT_EQ(battle.Sent<TCM_CHAT>().size(), 2u);
}

TEST(BattleChat, ALineThatHasToWaitGivesTheHelmBack) {
  Talk battle;
  const auto& input = *battle.Node("ChatInput").Get<InputField>();
  for (const char* line : {"hold the line", "again"}) {
    battle.Key(SDLK_RETURN);
    TextTyped(line);
    // The second line falls within the pause. It isn't sent, yet the field must let go of the keys
    // all the same and keep the text.
    battle.Key(SDLK_RETURN);
    EXPECT_FALSE(input.IsSelected());
  }
  EXPECT_EQ(battle.Sent<TCM_CHAT>().size(), 1u);
  EXPECT_EQ(input.Value(), "again") << "he can send it later";
}

TEST(BattleChat, ShowsWhatTheChatServiceBringsUnlessHeDoesntWantIt) {
  Talk battle;
  battle.AddShip(3, 1, "mate", 11012, {60, 0, 0});
  // Builds a line as the chat service sends it, with sender and tag as JSON inside the message.
  // The tag is "1" for a line to his side alone. The text serves as MsgId too, so different lines
  // have different ids.
  const auto hear = [&](const char* role, const char* tag, const char* text, const char* name = "") {
    const CHAT_SERVICE::RoleInfoExt sender{.RoleName = *name ? name : role, .RoleId = role};
    const CHAT_SERVICE::MessageInfoExt ext{.Channel = SocialChatChannel_AREANALL, .ChatType = 1, .RoleInfoExt = sender};
    const auto line = New<MessageAdapter>(CHAT_SERVICE::ChatMessage{
        .MsgId = text, .Attach = text, .Ext = ToJson(ext), .NotifyTag = "{\"tag\":\"" + std::string(tag) + "\"}"});
    GameManager::HandleMessage(MsgType_Chat, MsgCmd_Chat_MsgRecive, line);
    battle.Pass(0.5f);
  };
  hear("mate", "1", "to my side");
  EXPECT_EQ(battle.Text("ChatBarText"), "mate: to my side");
  SetBattleChatAllOpen(false);
  hear("foe", "0", "unheard");
  EXPECT_EQ(battle.Text("ChatBarText"), "mate: to my side") << "he reads his own side only";
  SetBattleChatAllOpen(true);
  hear("foe", "0", "to all");
  EXPECT_NE(battle.Text("ChatBarText").find("to all"), std::string::npos) << "though he speaks to his side only";
  const auto& lines = Datas<BattleChats>().BattleChat;
  const auto before = lines.size();
  // Two chats are on the screen now and both could take the line in. It must be stored once, and
  // closing the second must not add it again.
  ShowRollRewards(true);
  battle.Pass(1);   // with a chat of its own
  hear("mate", "1", "the crate is mine");
  EXPECT_EQ(lines.size(), before + 1);
  ShowRollRewards(false);
  battle.Pass(0.5f);
  EXPECT_EQ(lines.size(), before + 1);

  Datas<BattleChats>().BattleChatChannel = emChatChannel_All;
  // The sender has a name but no id, and a name alone isn't enough to let the line in.
  hear("", "0", "follow me", "mate");
  EXPECT_EQ(lines.size(), before + 1) << "nobody knows who that is";
  // The line calls him "another" while the battle lists him as "foe". The blacklist is asked for
  // the battle's name, so he can't get round it with a different one.
  Datas<Arena>().ArenaLoadingInfo->players[1]->rolename = "foe";
  Datas<ChatBlacklists>().BattleShieldPlayerInfo["foe"] = true;
  hear("foe", "0", "hello", "another");
  EXPECT_EQ(lines.size(), before + 1) << "the battle knows his name";
  // Put back, since these data don't belong to the fixture.
  Datas<ChatBlacklists>().BattleShieldPlayerInfo.Clear();
  Datas<BattleChats>().BattleChatChannel = emChatChannel_Camp;
}

TEST(BattleChat, EachBattleBeginsAmongHisOwnSide) {
  {
    Talk battle;
    Datas<BattleChats>().BattleChatChannel = emChatChannel_All;
  }
  Talk next;
  EXPECT_EQ(Datas<BattleChats>().BattleChatChannel, emChatChannel_Camp);
}
