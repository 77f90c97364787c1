// Lists the letters; deletes them, and claims what all of them hold.
#include "social/mail/EmailUILogic.h"

#include "core/doors/dialogs.h"
#include "core/lookups/feature_switches.h"
#include "data/global/social/mail.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_EMAIL.h"
#include "social/mail/mail_texts.h"
using namespace PROTO_EMAIL;

// Keeps the list of letters and the open letter in step with the mail store. A new list, a claim
// or a click on a letter ends in ShowMails, which refills the grid through UpdateEmailInfo. Which
// letter is open is known only to mEmailItemContent, so that has to be updated before the rows are
// drawn. Ticks for deletion are kept by letter id and so survive a new sorting.
const TemplateOf<EmailUILogic> kTemplate{"EmailFrame"};

EmailUILogic::EmailUILogic() = default;
EmailUILogic::~EmailUILogic() = default;

void EmailUILogic::OnOpen(const Any&) {
  mEmailItemContent->OnShowTaskItemContent(nullptr);
  mEmailDeleteDesc.Set(&Label::text, GameUtil::IsDomesticArea() ? "" : Localise("ID_Mail prompt_Help"));
  SetPicking(false);
}
void EmailUILogic::ShowUI(const Any& param) {
  SendToServerEmailGetList();
  // The answer to the request may come later, so what the store already holds is sorted for the
  // first display.
  Datas<Mail>().EmailSort();
  Screen::ShowUI(param);
}

void EmailUILogic::ReloadDatas() {
  ShowUnread();
  const Ref<TEmail> open = mEmailItemContent->CheckMail();   // a list that comes late leaves it open
  // Looked up again by id, because a new list may hold another object for the same letter and
  // UpdateEmailInfo marks the open row by comparing Refs. If the letter is gone, the nullptr
  // closes it.
  const Ref<TEmail> mail = open ? Datas<Mail>().GetEmail(open->EmailId) : nullptr;
  // The newly found object may still count as unread although the player has it open.
  if (mail) mail->isread = true;
  mEmailItemContent->OnShowTaskItemContent(mail);
  ShowMails();
}
void EmailUILogic::OnListChanged() {   // only then: rows don't move while the player reads
  Datas<Mail>().EmailSort();
  ReloadDatas();
}
void EmailUILogic::ShowUnread() {
  const auto counts = Datas<Mail>().EmailTotalCount;
  mEmailNotReading->text = Localise("ID_Email_NotReading", counts ? counts->noreadcount : 0);
}
void EmailUILogic::ShowMails() {
  const auto list = Datas<Mail>().EmailList;
  const std::size_t count = list ? list->Emails.size() : 0;
  mEmailItemContent.SetActive(count > 0);
  // A missing list also counts as 0, so the notice needs a list that is there and empty. Until one
  // has come, neither letters nor the notice are shown.
  mNoMails.SetActive(list && count == 0);
  mMoreBelow.SetActive(count > 5);
  mEmailGrid.Fill(count);
}

static std::string FaceOf(const TEmail& mail, bool isOpen) {
  const bool isReport = mail.Template == Mail_ReportUpheld || mail.Template == Mail_ReportDropped;
  return std::string(isReport ? "举报邮件_" : "邮件_") + (isOpen ? "选中" : "未选中");
}
void EmailUILogic::UpdateEmailInfo(EmailItemButton& cell, int row) {
  const Ref<TEmail> mail = Datas<Mail>().EmailList->Emails[row];
  // A letter that still holds prizes gets no toggle, so it can't be picked for deletion.
  const bool holdsAny = !EnclosedIn(*mail).empty(), canGo = mIsPicking && !HoldsPrizes(*mail);
  cell.mEmailId = mail->EmailId;
  cell.mBGSprint->spriteName = FaceOf(*mail, mail == mEmailItemContent->CheckMail());
  cell.mReadingMark->spriteName = mail->isread ? "邮件打开" : "邮件未打开";
  cell.mEmailTitleName->text = TitleOf(*mail);
  cell.mEmailTime->text = mail->SendTime;
  cell.mFleetTag.SetActive(mail->mailType == EmailType_FLEET);
  cell.mAnnexoObj.SetActive(HoldsPrizes(*mail));
  cell.mReceivedObj.SetActive(holdsAny && mail->is_get_reward);
  cell.mDeleteToggle.SetActive(canGo);
  cell.mDeleteToggle->SetQuietly(canGo && mTicked.contains(mail->EmailId));
}

void EmailUILogic::OnClickTaskItem(std::uint32_t mailId) {
  const Ref<TEmail> mail = Datas<Mail>().GetEmail(mailId);
  if (!mail) return;
  // Marked here at once, so that ShowMails below draws the row as read without waiting for the
  // server.
  mail->isread = true;
  SendToServerMarkRead(mailId);
  // Has to come before ShowMails, which asks CheckMail for the row to highlight.
  mEmailItemContent->OnShowTaskItemContent(mail);
  ShowMails();
}
void EmailUILogic::OnPrizesClaimed() {
  mEmailItemContent->RefreshContent();
  ShowMails();
}

void EmailUILogic::Tick(std::uint32_t mailId, bool isTicked) {
  if (isTicked)
    mTicked.insert(mailId);
  else
    mTicked.erase(mailId);
}
void EmailUILogic::SetPicking(bool isPicking) {
  mIsPicking = isPicking;
  // Ticks last for one round of picking: entering, leaving and opening the screen all start with
  // none.
  mTicked.clear();
  mDelectBtn->normalSprite = isPicking ? "email_c1" : "email_f1";
  mDelectBtn.SetText(Localise(isPicking ? "ID_Email_DeleteSelectEmail" : "ID_Email_DeleteEmail"));
  ShowMails();
}
// The first press finds no ticks, so it sends nothing and only turns picking on. The second
// collects the ticked letters, turns picking off and sends one removal for each.
void EmailUILogic::OnClickDelectBtn() {
  List<std::uint32_t> ticked;   // in the order of the list, which changes with each answer
  // Collected before SetPicking, which empties mTicked. Prizes are checked once more here, because
  // a tick is only an id and says nothing about the letter's present state.
  if (const auto list = Datas<Mail>().EmailList)
    for (const auto& mail : list->Emails)
      if (mTicked.contains(mail->EmailId) && !HoldsPrizes(*mail)) ticked.push_back(mail->EmailId);
  SetPicking(!mIsPicking);
  for (const std::uint32_t id : ticked) SendToServerEmailRemove(id);
}

void EmailUILogic::OnClickOnekeyDelButton() {
  ShowDialog(DialogData(
      Localise("ID_Email_OnekeyDel"), Localise("ID_OK"), [] { SendToServerEmailOneKeyDel(); }, Localise("ID_Cancel")));
}
void EmailUILogic::OnClickOneKeyGetRewardButton() {
  ShowDialog(DialogData(
      Localise("ID_Email_OneKeyGetReward"), Localise("ID_OK"), [] { SendToServerEmailOneKeyGetReward(); },
      Localise("ID_Cancel")));
}
