// Finds mails by their ids.
#include "data/global/social/mail.h"

#include "data/global/records.h"
#include "messages/PROTO_EMAIL.h"
using namespace PROTO_EMAIL;

Ref<TEmail> Mail::GetEmail(std::uint32_t id) const {
  if (EmailList)
    for (const Ref<TEmail>& mail : EmailList->Emails)
      if (mail->EmailId == id) return mail;
  return nullptr;
}
void Mail::AddEmail(const Ref<TEmail>& mail) {
  if (!EmailList) EmailList = TSM_LIST{};
  EmailList->Emails.push_back(mail);
}
bool Mail::RemoveEmail(std::uint32_t id) {
  const Ref<TEmail> mail = GetEmail(id);
  return mail && std::erase(EmailList->Emails, mail) > 0;
}

bool HasMailNews() {
  const auto mails = Datas<Mail>().EmailList;
  return mails && AnyOf(mails->Emails, [](auto& mail) { return !mail->isread; });
}
