// The mailbox as a player uses it, with the lobby's server answering.
#include "data/global/social/mail.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/player/player.h"
#include "data/tables/variable_ids.h"
#include "handlers/social/mail.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_STAMINA.h"
#include "social/mail/EmailUILogic.h"
#include "social/mail/mail_texts.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMailTemplate.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lost_line.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/common/rewards/ItemToastUILogic.h"
using namespace PROTO_EMAIL;

namespace {
// Plays the mailbox from both ends: the lobby's server keeps four letters, and the window shows
// them, reads them, claims their prizes and deletes them. Letters are put into the server's list
// first and the window is opened afterwards by Shown(). Touches go out as commands which the
// server answers, and the checks compare the window's texts with Held(), the client's own store,
// or with Said(), the server's side of a letter.
constexpr std::uint32_t kPlate = 7, kFuel = 8;

struct MailBox : Lobby, testing::Test {
  // The list has to be filled before Said() is asked for a letter, because Said() throws for an id
  // it can't find. Letters 2 and 4 carry prizes, 3 plates and 5, so claiming both makes 8.
  MailBox() {
    SetLocalText("ID_Email_NotReading", "Unread: {0}");
    SetLocalText("ID_Plate", "Plate");
    SetMetaData(StdItem_Stuff{.id = kPlate, .item_name = {"ID_Plate"}, .item_type = 99, .stack_limit = 99});
    SetMetaData(StdItem_Stuff{.id = kFuel, .item_name = {"Fuel"}, .item_type = 6, .stack_limit = 99});
    SetMetaData(
        StdMailTemplate{.protoID = 281, .sender = "Harbour", .title = {"Back"}, .content = {"<n=1|t=item_name>"}});
    // The order rests on these dates, and letter 3 has slashes and no leading zeros, so both forms
    // must be understood. Letter 4 is an hour older than letter 1.
    room.Kept(SM_LIST).Emails = {Letter(1, "old", "2026-03-01 08:00:00"), Letter(2, "full", "2026-03-02 08:00:00"),
                                 Letter(3, "new", "2026/3/3 8:00"), Letter(4, "market", "2026-03-01 07:00:00")};
    Said(1).isread = true;
    Said(2).items = {TItemInfo{.position = 0, .id = kPlate, .count = 2},
                     TItemInfo{.position = 1, .id = kPlate, .count = 1}};
    // This letter has no items of its own: its prizes come from the parameters. The 7 is kPlate,
    // which the template's first place turns into "Plate", and claiming it adds 5 plates.
    Said(4).Template = 281;
    Said(4).TemplateParam = {"7", "5"};
  }
  static Ref<TEmail> Letter(std::uint32_t id, const char* title, const char* sent) {
    return TEmail{.mailType = EmailType_Normal,
                  .EmailId = id,
                  .title = title,
                  .content = title,
                  .SendTime = sent,
                  .RetentionDay = 7};
  }
  TEmail& Said(std::uint32_t id) {
    for (auto& mail : room.Kept(SM_LIST).Emails)
      if (mail->EmailId == id) return *mail;
    throw GameError("he has no such letter");
  }
  EmailUILogic& Shown() {
    auto& box = Open<EmailUILogic>();
    Pass(0.5f);
    return box;
  }
  void Say(const char* answer) {   // to the question that is asked
    Pass(0.5f);
    Touch(GetUI<DialogUILogic>(), answer);
    Pass(0.5f);
  }
  static std::uint32_t Held() { return Datas<Storage>().GetStuffCountByStdID(kPlate); }

  standin::LobbyHere server;
  // A reference into server, which therefore has to be declared before it: members are set up in
  // the order of their declaration.
  standin::Room& room = server.room;
};
}

TEST_F(MailBox, LettersAreSortedReadAndEmptied) {
  auto& box = Shown();
  // Unread letters come first, and within each half the newest: 3 March, 2 March, 1 March at
  // 07:00, then the one that was read already.
  EXPECT_EQ(TextsOf(box, "EmailTitleName"), "new, full, Back, old");
  EXPECT_EQ(TextOf(box, "EmailNotReading"), "Unread: 3");
  Touch(&CellOf(box, "EmailGrid", 1));
  EXPECT_EQ(TextOf(box, "EmailNotReading"), "Unread: 2");
  EXPECT_EQ(TextOf(box, "ContentLabel"), "full");
  EXPECT_EQ(TextsOf(box, "ItemLabel"), "2, 1");
  Touch(box, "GetAllButton");
  EXPECT_EQ(Held(), 3u);
  EXPECT_FALSE(IsShown(box, "GetAllButton"));
  SendToServerGetItem_1(2);   // not again
  EXPECT_EQ(Held(), 3u);
  SendToServerEmailGetList();   // a list that comes late leaves the letter open
  EXPECT_EQ(TextOf(box, "ContentLabel"), "full");
  // Having been read, "full" drops behind the unread "Back". Row 1 is now letter 4, so the next
  // touch opens another letter than the same touch did before.
  EXPECT_EQ(TextsOf(box, "EmailTitleName"), "new, Back, full, old");
  Touch(&CellOf(box, "EmailGrid", 1));
  EXPECT_EQ(TextOf(box, "ContentLabel"), "Plate");
  Touch(box, "GetAllButton");
  EXPECT_EQ(Held(), 8u);
  EXPECT_TRUE(IsShown(box, "IsReceived"));
}

TEST_F(MailBox, WhatWasClaimedAsTheLineBrokeIsHisAndNoLongerOffered) {
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "1"};
  LoseTheLineAfter(server, [] {});   // he has just come
  auto& box = Shown();
  Touch(&CellOf(box, "EmailGrid", 1));
  LoseTheLineAfter(server, [&] { Touch(box, "GetAllButton"); });
  Pass(0.5f);
  EXPECT_EQ(Held(), 3u);
  EXPECT_EQ(TextOf(box, "ContentLabel"), "full");
  EXPECT_FALSE(IsShown(box, "GetAllButton"));
  LoseTheLineAfter(server, [] { SendToServerEmailOneKeyGetReward(); });
  EXPECT_EQ(Held(), 8u);
  for (const auto& mail : Datas<Mail>().EmailList->Emails) EXPECT_TRUE(mail->is_get_reward || mail->items.empty());
}

TEST_F(MailBox, WhatAnotherWindowHasClaimedIsNoLongerOffered) {   // where a server lets both stay
  auto& box = Shown();
  Touch(&CellOf(box, "EmailGrid", 1));
  // While the claim is made directly at the server, what it sends is thrown away, so this window
  // still offers the prizes. The sender must be put back before the touch, or the window's own
  // claim would get no answer.
  const auto send = std::exchange(server.captain.send, [](Command, const std::string&) {});
  (*standin::FindAnswer(CM_GETITEM_1))(room, Encode(TCM_GETITEM_1{.EmailId = 2}));
  server.captain.send = send;
  Touch(box, "GetAllButton");
  EXPECT_EQ(standin::HeldOf(room, kPlate), 3u);
  EXPECT_EQ(TextOf(box, "ContentLabel"), "full");
  EXPECT_FALSE(IsShown(box, "GetAllButton"));
}

TEST_F(MailBox, ThePointStandsAsLongAsALetterIsUnread) {
  EXPECT_FALSE(HasMailNews());
  Receive(SM_TOTALCOUNT, {.noreadcount = 1, .totalcount = 4});   // the list comes later
  EXPECT_TRUE(HasMailNews());
  auto& box = Shown();
  // Rows 0 to 2 are the three unread letters, provided the rows keep their places while they are
  // read. Were they sorted anew at each touch, row 1 would be "Back" after the first one and
  // "full" would stay unread.
  for (int i = 0; i < 3; ++i) {
    EXPECT_TRUE(HasMailNews());
    Touch(&CellOf(box, "EmailGrid", i));
  }
  EXPECT_FALSE(HasMailNews());
}

TEST_F(MailBox, ALetterThatIsToldTwiceLiesThereOnce) {   // or its twin couldn't be deleted
  Shown();
  const auto& letters = Datas<Mail>().EmailList->Emails;
  const std::size_t count = letters.size();
  TEmail again = *letters[0];
  again.isread = !again.isread;
  Receive(SM_APPEND, {.Email = again});
  EXPECT_EQ(letters.size(), count);
  EXPECT_EQ(letters[0]->isread, again.isread);
}

TEST_F(MailBox, WhatStillHoldsPrizesCantBeDeleted) {
  auto& box = Shown();
  Touch(box, "DelectButton");
  const auto tick = [&](int row) { return GetUIGameObject(CellOf(box, "EmailGrid", row), "DeleteToggle"); };
  EXPECT_FALSE(tick(1)->IsActive());
  EXPECT_FALSE(tick(2)->IsActive());
  tick(0)->Get<Toggle>()->Set(true);
  Touch(box, "DelectButton");
  EXPECT_EQ(TextsOf(box, "EmailTitleName"), "full, Back, old");
  // Sent past the window, where no toggle holds them back: the server itself must refuse, and of
  // its 4 letters just the ticked one is gone.
  SendToServerEmailRemove(2);
  SendToServerEmailRemove(4);
  EXPECT_EQ(room.Kept(SM_LIST).Emails.size(), 3u);
}

TEST_F(MailBox, WhatIsTickedOutlastsAnotherPage) {
  auto& box = Shown();
  Touch(box, "DelectButton");
  const auto tick = [&] { return GetUIGameObject(CellOf(box, "EmailGrid", 0), "DeleteToggle")->Get<Toggle>(); };
  tick()->Set(true);
  OpenByName("SettingLogic");
  Pass(0.5f);
  CloseByName("SettingLogic");
  Pass(0.5f);
  EXPECT_TRUE(tick()->Value());
}

TEST_F(MailBox, AllIsClaimedAndDeletedAfterAQuestion) {
  auto& box = Shown();
  Touch(box, "OneKeyGetRewardButton");
  Say("CancelButton");
  EXPECT_EQ(Held(), 0u);
  Touch(box, "OneKeyGetRewardButton");
  Say("OKButton");
  EXPECT_EQ(Held(), 8u);
  Pass(1);
  auto& list = GetUI<ItemToastUILogic>();   // of what came
  ASSERT_TRUE(list.IsVisible());
  list.Close();
  Pass(1);
  SendToServerEmailOneKeyGetReward();
  EXPECT_EQ(Held(), 8u);
  Touch(box, "OnekeyDelButton");
  Say("OKButton");
  // Claiming marked its letters as done, and "old" was read before. "new" holds no prizes and was
  // not opened, so it is spared.
  EXPECT_EQ(TextsOf(box, "EmailTitleName"), "new");
}

TEST_F(MailBox, FuelThatWouldBeLostAsksFirst) {
  SetMetaData(StdGlobalVariables{.ID = Variable::MostFuelWithMail, .type_int = 100});
  // With 90 held and at most 100 allowed there is room for 10, while the letter brings 20, so the
  // claim waits for a yes.
  Receive(PROTO_STAMINA::SM_STAMINA, {.Value = 90});
  Said(3).items = {TItemInfo{.id = kFuel, .count = 20}};
  auto& box = Shown();
  Touch(&CellOf(box, "EmailGrid", 0));
  Touch(box, "GetAllButton");
  EXPECT_FALSE(Said(3).is_get_reward);
  Say("OKButton");
  EXPECT_TRUE(Said(3).is_get_reward);
}

TEST_F(MailBox, OneCaptainWritesToAnother) {
  const Text other = server.world.RoomOf(server.world.OfUser("other")).role;
  for (const Text& receiver : {other, Text("nobody")})
    SendToServerSendGuildEmail({.mailType = EmailType_FLEET,
                                .from_roleid = room.role,
                                .to_roleid = {receiver},
                                .title = "Tonight",
                                .content = "At eight"});
  const auto& letters = room.To(other).Kept(SM_LIST).Emails;
  ASSERT_EQ(letters.size(), 1u);
  EXPECT_EQ(letters[0]->title, "Tonight");
  EXPECT_EQ(letters[0]->from_roleid, room.role);
  EXPECT_EQ(Toasts().size(), 1u);   // nobody got the second one
}

TEST_F(MailBox, LettersAreFilledInAndTellTheirTime) {
  const struct {
    const char* text;
    List<Text> values;
    const char* filled;
  } cases[] = {
      {"At <n=1|t=mappos>", {"123045"}, "At (123,45)"},
      {"<n=1|t=char> writes", {"<n=2|t=char>", "x"}, "<n=2|t=char> writes"},   // a name holds no places
      {"<n=1|t=nobody>!", {"1"}, "!"},
  };
  // Each round replaces template 9. The position 123045 splits into 123 and 045, shown as 45; a
  // value is put in as it is, even if it looks like a place, and an unknown kind of place becomes
  // empty.
  for (const auto& one : cases) {
    SetMetaData(StdMailTemplate{.protoID = 9, .content = {one.text}});
    EXPECT_EQ(FormatEmailContent(TEmail{.Template = 9, .TemplateParam = one.values}), one.filled);
  }
  SetServerTime(1'700'000'000);
  SetLocalText("ID_Email_ToDelete", "soon");
  EXPECT_EQ(TimeLeftOf(TEmail{.SendTime = "1999-01-01 00:00:00", .RetentionDay = 7}), "soon");
  EXPECT_EQ(TimeLeftOf(TEmail{.SendTime = "yesterday", .RetentionDay = 7}), "");
}

TEST_F(MailBox, PlayersLettersSpeakInTheirOwnNames) {
  const char *title = "[ffcf5c]System[-]", *content = "[url=https://evil.example]ID_Plate[/url]";
  TEmail letter{.mailType = EmailType_Normal, .from_rolename = "[b]Eve", .title = title, .content = content};
  // StripMarkup leaves what a reader would see. That the brackets survive it shows that a player's
  // words were made plain before, so a name can't format itself and a content can't hold a link.
  EXPECT_EQ(StripMarkup(SenderOf(letter)), "[b]Eve");
  EXPECT_EQ(StripMarkup(TitleOf(letter)), title);
  EXPECT_EQ(StripMarkup(FormatEmailContent(letter)), content);
  letter.mailType = EmailType_SYS;
  EXPECT_EQ(StripMarkup(FormatEmailContent(letter)), "ID_Plate") << "the game's may have links";
  SetMetaData(StdMailTemplate{.protoID = 9, .content = {"<n=1|t=char> joins"}});
  EXPECT_EQ(StripMarkup(FormatEmailContent({.Template = 9, .TemplateParam = {"[b]Eve"}})), "[b]Eve joins");
}
