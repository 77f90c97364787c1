// Finds mails by their ids, sorts them, and knows what they hold.
#include "data/global/social/mail.h"

#include <cstdio>

#include "core/text/dates.h"
#include "data/global/records.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_EMAIL.h"
using namespace PROTO_EMAIL;

// The mail functions share one EmailList, which is null until the mails are there. Lookup, removal
// and sorting then do nothing, AddEmail creates the list, and HasMailNews falls back on the
// server's count of unread mails. What a mail encloses is worked out from the mail itself on each
// call.
Ref<TEmail> Mail::GetEmail(std::uint32_t id) const {
  if (EmailList)
    for (const Ref<TEmail>& mail : EmailList->Emails)
      if (mail->EmailId == id) return mail;
  return nullptr;
}
void Mail::AddEmail(const Ref<TEmail>& mail) {
  if (!mail) return;
  if (!EmailList) EmailList = TSM_LIST{};
  // Overwrites the contents behind the known Ref, so the mail keeps its place and those who hold
  // it see the change.
  if (const Ref<TEmail> known = GetEmail(mail->EmailId)) return void(*known = *mail);   // told twice
  EmailList->Emails.push_back(mail);
}
bool Mail::RemoveEmail(std::uint32_t id) {
  const Ref<TEmail> mail = GetEmail(id);
  return mail && std::erase(EmailList->Emails, mail) > 0;
}
void Mail::EmailSort() {
  if (!EmailList) return;
  Sort(EmailList->Emails, [](const Ref<TEmail>& a, const Ref<TEmail>& b) {
    // An unreadable time counts as 0, which puts that mail behind the dated ones of its group.
    return a->isread != b->isread ? b->isread : SentAt(*a) > SentAt(*b);
  });
}

List<Ref<TItemInfo>> GlobalDatas::EnclosedIn(const TEmail& mail) {
  if (mail.Template != Mail_MarketBought && mail.Template != Mail_MarketReturned) return mail.items;
  const auto& values = mail.TemplateParam;
  // Values "501", "x", "20" mean 20 of item 501. Without values, or with a last one that reads as
  // 0, nothing is enclosed.
  const auto count = values.empty() ? 0 : ParseOrZero<std::uint32_t>(values.back().Get());
  if (count == 0) return {};
  return {TItemInfo{.id = ParseOrZero<std::uint32_t>(values.front().Get()), .count = count}};
}
bool GlobalDatas::HoldsPrizes(const TEmail& mail) { return !mail.is_get_reward && !EnclosedIn(mail).empty(); }

std::int64_t GlobalDatas::SentAt(const TEmail& mail) {   // "2026-03-01 08:30:00" or "2026/3/1 8:30"
  DateTime time;
  const int read = std::sscanf(mail.SendTime.Get().c_str(), "%d%*1[-/]%d%*1[-/]%d%*1[ T]%d:%d:%d", &time.year,
                               &time.month, &time.day, &time.hour, &time.minute, &time.second);
  // The skipped separators don't count, so "2026/3/1 8:30" reads 5 fields and a bare date 3, the
  // least that is accepted.
  return read < 3 ? 0 : UnixSecondsOf(time);
}

bool HasMailNews() {
  const auto& mail = Datas<Mail>();
  if (!mail.EmailList) return mail.EmailTotalCount && mail.EmailTotalCount->noreadcount > 0;
  return AnyOf(mail.EmailList->Emails, [](auto& letter) { return !letter->isread; });
}
