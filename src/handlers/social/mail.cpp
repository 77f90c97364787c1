// Keeps the player's mail box.
#include "handlers/social/mail.h"

#include "core/doors/toasts.h"
#include "data/global/social/mail.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_EMAIL.h"
#include "net/codec/handlers.h"
using namespace PROTO_EMAIL;

// Turns mail packets into changes of Datas<Mail>() and then, for the most part, into
// notifications, so that listeners find the box already changed. The SendToServer functions leave
// the box alone; it changes when an answer comes in through the table at the end. Both ways of
// claiming also raise the flag in MailClaim, which the answer or an error lowers again.
inline namespace NetDataReceiver_Depot {
namespace {
// One flag serves the single claim and the one-key claim, so it tells that a claim is out but not
// which.
struct MailClaim : Facet {
  bool isOpen = false;   // it has no answer yet
};
}
static void OnReceiveHandleReceiveEmailError(const PROTO_EMAIL::TSM_ERROR& msg) {
  ShowErrorMsg(msg.error);
  // Reads and lowers the flag in one step, so a claim leads to one reload at most; an error with
  // no claim open only shows its message.
  const bool wasClaim = std::exchange(Datas<MailClaim>().isOpen, false);
  if (wasClaim) SendToServerEmailGetList();   // another window may have been quicker
}
static void OnReceiveHandleReceiveClearAllEmail() {
  Datas<Mail>().EmailList = TSM_LIST{};
  OnReceiveRemoveEmail();
}
static void OnReceiveHandleReceiveEmailList(const TSM_LIST& msg) {
  Datas<Mail>().EmailList = msg;
  OnReceiveRemoveEmail();
}
static void OnReceiveHandleReceiveAddend(const TSM_APPEND& msg) { Datas<Mail>().AddEmail(msg.Email); }

static void Remove(const List<std::uint32_t>& ids) {
  bool wasThere = false;
  // `|=` calls RemoveEmail for each id, where `||` would stop at the first hit. Listeners are told
  // once for the whole batch, or not at all if none of the ids was held.
  for (const std::uint32_t id : ids) wasThere |= Datas<Mail>().RemoveEmail(id);
  if (!wasThere) return;
  OnReceiveRemoveEmail();
}
static void OnReceiveHandleReceiveRemoveEmail(const TSM_REMOVE& msg) { Remove({msg.EmailId}); }
static void OnReceiveHandleReceiveEmailOnekeyDEL(const TSM_ONEKEYDEL& msg) { Remove(msg.EmailId); }

static void OnReceiveHandleReceiveRemoveItem(const TSM_REMOVEITEM& msg) {
  // Comes before the lookup, so that the claim is closed even if the mail has gone in the
  // meantime.
  Datas<MailClaim>().isOpen = false;
  const Ref<TEmail> mail = Datas<Mail>().GetEmail(msg.EmailId);
  if (!mail) return;
  // With items at positions 1, 2 and 3 and Positions {1, 3}, the item at 2 stays and the mail is
  // not yet marked as claimed.
  std::erase_if(mail->items, [&](const auto& item) { return msg.Positions.Contains(item->position); });
  if (mail->items.empty()) mail->is_get_reward = true;   // the market's letters have their goods in their text
  OnReceiveRemoveItem(msg);
}
static void OnReceiveHandleReceiveTotalCount(const TSM_TOTALCOUNT& msg) {
  Datas<Mail>().EmailTotalCount = msg;
  OnReceiveTotalCount();
}
static void OnReceiveHandleReceiveEmailOnekeyGetReward(const TSM_ONEKEYGETREWARD& msg) {
  Datas<MailClaim>().isOpen = false;
  bool hasChanged = false;
  // Mails that are no longer held are skipped; if that leaves none, nobody is told.
  for (const auto& reward : msg.Emails)
    if (const Ref<TEmail> mail = Datas<Mail>().GetEmail(reward->EmailId)) {
      mail->is_get_reward = reward->is_get_reward;
      mail->isread = reward->isread;
      mail->RetentionDay = reward->RetentionDay;
      hasChanged = true;
    }
  if (hasChanged) OnReceiveEmailOnekeyGetReward(msg);
}

void SendToServerEmailGetList() { Send(CM_LIST); }
void SendToServerMarkRead(std::uint32_t mail) { Send(CM_MARKREAD, {.EmailId = mail}); }
void SendToServerGetItem_1(std::uint32_t mail) {
  Datas<MailClaim>().isOpen = true;
  Send(CM_GETITEM_1, {.EmailId = mail});
}
void SendToServerEmailRemove(std::uint32_t mail) { SendAndWait(CM_REMOVE, {.EmailId = mail}); }
void SendToServerEmailOneKeyDel() { SendAndWait(CM_ONEKEYDEL); }
void SendToServerEmailOneKeyGetReward() {
  Datas<MailClaim>().isOpen = true;
  SendAndWait(CM_ONEKEYGETREWARD);
}
void SendToServerSendGuildEmail(const PROTO_EMAIL::TCM_SEND& mail) { Send(PROTO_EMAIL::CM_SEND, mail); }

const Handlers kMail{
    {PROTO_EMAIL::SM_ERROR, OnReceiveHandleReceiveEmailError, HideWaiting},
    {SM_CLEAR, OnReceiveHandleReceiveClearAllEmail},
    {SM_LIST, OnReceiveHandleReceiveEmailList},
    {SM_APPEND, OnReceiveHandleReceiveAddend},
    {SM_REMOVE, OnReceiveHandleReceiveRemoveEmail, HideWaiting},
    {SM_ONEKEYDEL, OnReceiveHandleReceiveEmailOnekeyDEL, HideWaiting},
    {SM_REMOVEITEM, OnReceiveHandleReceiveRemoveItem, HideWaiting},
    {SM_TOTALCOUNT, OnReceiveHandleReceiveTotalCount},
    {SM_ONEKEYGETREWARD, OnReceiveHandleReceiveEmailOnekeyGetReward, HideWaiting},
};
}
