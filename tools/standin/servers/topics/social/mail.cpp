// Letters: read, emptied and thrown away. What still holds something stays until its time is up.
#include <algorithm>
#include <ctime>
#include <utility>

#include "data/global/records.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_ROLE.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::mail {
using namespace PROTO_EMAIL;
using PROTO_EMAIL::CM_SEND;
using PROTO_EMAIL::SM_ERROR;
using PROTO_EMAIL::TCM_SEND;

// Keeps a captain's letters in the SM_LIST message that his room holds, and answers what his
// client asks about them. New letters, whether from the servers or from other captains, pass
// through Deliver, which numbers, dates and stores them, makes room and then tells the client.
// HoldsPrizes decides what may happen to a letter: one that still holds something can't be removed
// by request, and one that goes because of age or size is emptied into the purse first. Changes to
// what is there or what is read end with TellCount, so that the client's numbers keep up.
static const char* const kTimeForm = "%Y-%m-%d %H:%M:%S";
// Writes local time, which IsOver reads back with the same form and mktime; both sides must change
// together. The text takes 19 characters, and strftime's result gives the string its length.
static std::string TimeText(std::int64_t seconds) {
  const std::time_t time = seconds;
  char text[32];
  return std::string(text, std::strftime(text, sizeof text, kTimeForm, std::localtime(&time)));
}
static bool IsOver(const TEmail& mail, std::int64_t now) {
  std::tm sent{};
  // With -1, mktime finds out itself whether summer time applied on that date. A plain 0 would
  // shift letters sent in summer by an hour.
  sent.tm_isdst = -1;
  // A date that can't be parsed, such as an empty one, never runs out. With RetentionDay 7 a
  // letter is over exactly 604800 seconds after it was sent, that second included.
  return strptime(mail.SendTime.Get().c_str(), kTimeForm, &sent) &&
         std::mktime(&sent) + mail.RetentionDay * std::int64_t(86400) <= now;
}

static List<Ref<TEmail>>& Letters(Room& room) { return room.Kept(SM_LIST).Emails; }
static Ref<TEmail> LetterOf(Room& room, std::uint32_t id) {
  // The result shares the letter with the kept list, so what callers change through it is stored.
  // An unknown number gives null, which they must check.
  for (const auto& mail : Letters(room))
    if (mail->EmailId == id) return mail;
  return nullptr;
}
static void TellCount(Room& room) {
  const auto& all = Letters(room);
  const auto unread = std::count_if(all.begin(), all.end(), [](auto& mail) { return !mail->isread; });
  room.Send(SM_TOTALCOUNT, {.noreadcount = std::uint32_t(unread), .totalcount = std::uint32_t(all.size())});
}
static void RefuseMail(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.error = error}); }

// The market writes what it sends into the values: the item first, its count last.
static bool IsOfMarket(const TEmail& mail) { return mail.Template == 279 || mail.Template == 281; }
// Market letters carry no items: with values "1001" first and "5" last, five of item 1001 are
// still inside. Once is_get_reward is set, nothing counts as held, even if the items are still
// listed.
static bool HoldsPrizes(const TEmail& mail) {
  if (mail.is_get_reward) return false;
  return IsOfMarket(mail) ? !mail.TemplateParam.empty() && ParseOrZero(mail.TemplateParam.back().Get()) > 0
                          : !mail.items.empty();
}
static void Empty(Room& room, TEmail& mail) {
  // Callers must check HoldsPrizes first: it makes sure that a market letter has values, without
  // which front and back would be undefined. The items stay in the letter, so this flag is what
  // prevents a second payment.
  mail.is_get_reward = mail.isread = true;
  if (IsOfMarket(mail))
    Give(room, ParseOrZero<std::uint32_t>(mail.TemplateParam.front().Get()),
         ParseOrZero<std::uint32_t>(mail.TemplateParam.back().Get()));
  else
    for (const auto& item : mail.items) Give(room, item->id, item->count);
}
static Ref<TEmailReward> Emptied(const TEmail& mail) {
  return TEmailReward{
      .EmailId = mail.EmailId, .is_get_reward = true, .isread = true, .RetentionDay = mail.RetentionDay};
}

static void TellAll(Room& room) {
  room.Send(SM_LIST, room.Kept(SM_LIST));
  TellCount(room);
}
static void Read(Room& room, const TCM_MARKREAD& ask) {
  if (const auto mail = LetterOf(room, ask.EmailId)) mail->isread = true;
  TellCount(room);
}
static void Claim(Room& room, const TCM_GETITEM_1& ask) {
  const auto mail = LetterOf(room, ask.EmailId);
  // This also refuses a second claim, since the first one set is_get_reward.
  if (!mail || !HoldsPrizes(*mail)) return RefuseMail(room, PROTO_ERROR::eError_Task_CannotGetReward);
  Empty(room, *mail);
  TSM_REMOVEITEM taken{.EmailId = mail->EmailId};
  // The client is told which positions became free, so they are gathered before the items are
  // cleared.
  for (const auto& item : mail->items) taken.Positions.push_back(item->position);
  mail->items.clear();
  room.Send(SM_REMOVEITEM, taken);
  TellCount(room);
}
static void ClaimAll(Room& room) {
  TSM_ONEKEYGETREWARD emptied;
  const Together panel(room);
  for (const auto& mail : Letters(room))
    if (HoldsPrizes(*mail)) {
      Empty(room, *mail);
      emptied.Emails.push_back(Emptied(*mail));
    }
  if (emptied.Emails.empty()) return RefuseMail(room, PROTO_ERROR::eError_Task_CannotGetReward);
  room.Send(SM_ONEKEYGETREWARD, emptied);
  TellCount(room);
}
static void Remove(Room& room, const TCM_REMOVE& ask) {
  const auto mail = LetterOf(room, ask.EmailId);
  // What a letter holds must be claimed before the letter can be thrown away.
  if (!mail || HoldsPrizes(*mail)) return RefuseMail(room, PROTO_ERROR::eError_UnkownItem);
  std::erase(Letters(room), mail);
  room.Send(SM_REMOVE, {.EmailId = ask.EmailId});
  TellCount(room);
}
static void RemoveRead(Room& room) {
  TSM_ONEKEYDEL removed;
  // The condition runs once for each letter, so it can note the number of those that go. The
  // answer is sent even when none did.
  std::erase_if(Letters(room), [&](const auto& mail) {
    const bool goes = mail->isread && !HoldsPrizes(*mail);
    if (goes) removed.EmailId.push_back(mail->EmailId);
    return goes;
  });
  room.Send(SM_ONEKEYDEL, removed);
  TellCount(room);
}

// All of them go in one message. When they are too many, the oldest make room: what they hold arrives.
static void MakeRoom(Room& room) {
  constexpr std::size_t kMost = 60'000;   // bytes
  std::size_t size = Encode(room.Kept(SM_LIST)).size();
  // The last letter stays, even if it alone is over the limit.
  while (size > kMost && Letters(room).size() > 1) {
    // Deliver gives each new letter the highest number, so the smallest marks the oldest. The
    // copied Ref keeps the letter alive after it is erased, for the message below.
    const Ref<TEmail> oldest = *std::ranges::min_element(Letters(room), {}, [](auto& mail) { return mail->EmailId; });
    if (HoldsPrizes(*oldest)) Empty(room, *oldest);
    // The whole list is encoded only once, then each letter's own size is taken off: 61000 less
    // 1500 leaves 59500, and the loop ends. The min keeps the unsigned size from wrapping below
    // zero.
    size -= std::min(size, Encode(*oldest).size());
    std::erase(Letters(room), oldest);
    room.Send(SM_REMOVE, {.EmailId = oldest->EmailId});
  }
}
static void Deliver(Room& room, TEmail mail) {
  // The new number is one above the highest that is kept: after 3 and 7 comes 8, and in an empty
  // list 1.
  for (const auto& other : Letters(room)) mail.EmailId = std::max(mail.EmailId, other->EmailId);
  ++mail.EmailId;
  mail.SendTime = TimeText(room.time());
  Letters(room).push_back(mail);
  // The new letter is already in the list, so its size counts too. Having the highest number, it
  // is the last that would have to go.
  MakeRoom(room);
  room.Send(SM_APPEND, {.Email = mail});
  TellCount(room);
}

// From one captain to others: words only, and in his own name.
static void Write(Room& room, TCM_SEND ask) {
  const auto all = room.roles();
  const bool isForFleet = ask.mailType == EmailType_FLEET && ask.ex;
  // One unknown receiver refuses the whole letter, before anything is paid or delivered. An empty
  // list passes here and is caught below unless the letter is for the fleet.
  const bool isKnown = std::all_of(ask.to_roleid.begin(), ask.to_roleid.end(),
                                   [&](const auto& id) { return all.Contains(std::string(id)); });
  constexpr std::size_t kLongest = 6000;   // bytes; pages allow less
  const bool isLong = ToText(ask.title).size() + ToText(ask.content).size() > kLongest;
  if ((ask.to_roleid.empty() && !isForFleet) || !isKnown || !ask.items.empty() || isLong)
    return RefuseMail(room, PROTO_ERROR::eError_Social_EmailSendFaild);
  if (isForFleet)
    for (const std::string& role : PayForFleetMail(room)) ask.to_roleid.push_back(role);   // none: he was told why
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  for (const auto& id : ask.to_roleid) {
    Room other = room.To(id);
    // The sender comes from the room and not from the request, and any type but the fleet's
    // becomes a normal letter, so a client can't write as the system.
    Deliver(other, {.mailType = ask.mailType == EmailType_FLEET ? EmailType_FLEET : EmailType_Normal,
                    .opType = EOPType_ReadNoDel,
                    .from_roleid = room.role,
                    .from_rolename = role ? role->Name : Text(),
                    .title = ask.title,
                    .content = ask.content,
                    .RetentionDay = 7});
  }
  TellCount(room);
}

static void DateFirstLetters(Room& room) {   // the newest came just now, others five hours apart
  std::int64_t sent = room.time();
  // Letters that have a date keep it and don't move the clock. Three undated ones at 12:00 get
  // 12:00, 07:00 and 02:00, in the order of the list.
  for (const auto& mail : Letters(room))
    if (mail->SendTime.Get().empty()) mail->SendTime = TimeText(std::exchange(sent, sent - 5 * 3600));
}
static void ThrowOldAway(Room& room) {
  const auto isOver = [&](const auto& mail) { return IsOver(*mail, room.time()); };
  const auto old = Where(Letters(room), isOver);
  for (const auto& mail : old)
    if (HoldsPrizes(*mail)) Empty(room, *mail);   // he may have been away for long
  // No message went out for single letters, so the client gets the whole list anew, but only if
  // something was erased.
  if (std::erase_if(Letters(room), isOver) > 0) TellAll(room);
}

const Answers kMail{{CM_LIST, TellAll},
                    {CM_MARKREAD, Read},
                    {CM_GETITEM_1, Claim},
                    {CM_ONEKEYGETREWARD, ClaimAll},
                    {CM_REMOVE, Remove},
                    {CM_ONEKEYDEL, RemoveRead},
                    {CM_SEND, [](Room& room, const TCM_SEND& ask) { Write(room, ask); }}};
const Events kPostman{{FirstLogin, DateFirstLetters}, {EachLogin, TellCount}, {EachMorning, ThrowOldAway}};
}

void standin::WriteLetter(Room& room, std::uint32_t letter, const List<Text>& values,
                          const std::map<std::uint32_t, std::uint32_t>& goods) {
  using namespace PROTO_EMAIL;
  TEmail mail{.mailType = EmailType_SYS,
              .opType = EOPType_ReadDel,
              .RetentionDay = 30,
              .Template = letter,
              .TemplateParam = values};
  // The size is read before the item is added, so positions run 0, 1, 2 in the order of the kinds.
  for (const auto& [kind, count] : goods)
    mail.items.push_back(TItemInfo{.position = std::uint32_t(mail.items.size()), .id = kind, .count = count});
  // Before :: only namespaces and types are looked up, so the local variable mail doesn't hide the
  // namespace.
  mail::Deliver(room, std::move(mail));
}
void standin::RenewLetter(Room& room, std::uint32_t letter, std::map<std::uint32_t, std::uint32_t> goods) {
  using namespace PROTO_EMAIL;
  // Earlier letters of this template that were already emptied stay. If one still holds 3 of an
  // item and 5 are new, the new letter brings 8.
  std::erase_if(room.Kept(SM_LIST).Emails, [&](const Ref<TEmail>& mail) {
    if (mail->Template != letter || !mail::HoldsPrizes(*mail)) return false;
    for (const auto& item : mail->items) goods[item->id] += item->count;
    room.Send(SM_REMOVE, {.EmailId = mail->EmailId});
    return true;
  });
  // This comes after the removals because the new letter may get the number of one just erased;
  // the client must hear of the removal first. Its 30 days start afresh.
  WriteLetter(room, letter, {}, goods);
}
