// The servers deliver it to everybody.
#include "guild/settings/GuildSendMailUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/text/text_filter.h"
#include "data/global/guild/guild.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/written.h"
#include "guild/GuildDialog.h"
#include "handlers/social/mail.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdSendFleetMailParam.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
using namespace PROTO_CLIENT_FLEET;

// Lets an officer write a letter to the guild, shows what it costs and sends it once he has
// agreed. The limits and fees come from StdSendFleetMailParam through Rule, and the number of
// letters sent today comes from the server into mFleetEmailSendCnt, on which both the fee and the
// daily limit rest. Pressing send first runs WhatIsMissing, then asks, then sends and fetches the
// count again.
const TemplateOf<GuildSendMailUILogic> kTemplate{"GuildFrameSub/SendMail"};

namespace {
// The values are row ids in the table, so the order matters: FeeCurrency is 4, FirstFee 5, and so
// on up to ContentLength with 8. 2 is left out.
enum Param { LettersADay = 1, FreeLetters = 3, FeeCurrency, FirstFee, FeeGrowth, TitleLength, ContentLength };
}
static int Rule(Param param) {   // of StdSendFleetMailParam
  const auto row = GetMetaData<StdSendFleetMailParam>(param);
  // A missing row counts as 0. For LettersADay that means no letter can be sent.
  return row ? row->Param : 0;
}
static int LengthOf(const std::string& text) {   // in letters
  // In UTF-8 the further bytes of a letter have the form 10xxxxxx and are left out. An "é" is the
  // bytes C3 A9: A9 & C0 is 80, so only C3 counts, which makes one letter.
  return int(std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xC0) != 0x80; }));
}

void GuildSendMailUILogic::LoadResource() {
  if (IsInitUI()) return;
  GuildDialog::LoadResource();
  mTitleInput->defaultText = Localise("ID_SendFleetMailParam006");
  mTitleInput->characterLimit = Rule(TitleLength);
  mContentInput->defaultText = Localise("ID_SendFleetMailParam007");
  mContentInput->characterLimit = Rule(ContentLength);
  mContentInput->isMultiline = true;
  GameUtil::SetCurrency(&*mGoldIcon, Rule(FeeCurrency));
}
// The answer comes later, through DelegateOnReceiveFleetEmailSend; without a guild nothing is
// asked.
static void AskForCount() {
  if (const auto guild = Datas<Guild>().GuildInfo) OnSendServerFleetEmail(guild->fleetid);
}
void GuildSendMailUILogic::ShowUI(const Any& param) {
  GuildDialog::ShowUI(param);
  // Called by hand, so that the counter is right before anything is typed.
  OnSubmit();
  AskForCount();
}
int GuildSendMailUILogic::Fee() const {
  // Counts the paid letters before this one; below 0, the letter is still free. With 2 free, a
  // first fee of 100 and a growth of 50, the third letter of the day costs 100, the fourth 150 and
  // the fifth 200.
  const int paid = mFleetEmailSendCnt - Rule(FreeLetters);
  return paid < 0 ? 0 : Rule(FirstFee) + paid * Rule(FeeGrowth);
}
void GuildSendMailUILogic::ReloadDatas() {
  mMailNum->text = Localise("ID_SendFleetMailParam008", Rule(LettersADay) - mFleetEmailSendCnt, Rule(LettersADay));
  mGoldNumber->text = ToText(Fee());
  mGoldIcon.SetActive(Fee() > 0);
  mGoldNumber.SetActive(Fee() > 0);
}
void GuildSendMailUILogic::DelegateOnReceiveFleetEmailSend(const TSM_UPDATE_FLEET_EMAIL_SENDCNT& answer) {
  // The server's count replaces the old one and isn't added to it, as others in the guild send
  // letters too.
  mFleetEmailSendCnt = int(answer.DailySendCnt);
  ReloadDatas();
}
void GuildSendMailUILogic::OnSubmit() {
  // Counts letters and not bytes, so that text outside ASCII isn't shown as longer than it is.
  mNumber->text = Format("{0}/{1}", LengthOf(mContentInput->Value()), Rule(ContentLength));
}
void GuildSendMailUILogic::OnClickHelpButton() { ShowHelp("ID_SendFleetMailParam013"); }

// Gives only the first obstacle, in this order: empty text, the day's limit, money, forbidden
// words. The player learns of the next one when he tries again.
std::string GuildSendMailUILogic::WhatIsMissing() const {
  if (mTitleInput->Value().empty() || mContentInput->Value().empty()) return Localise("ID_SendFleetMailParam010");
  if (mFleetEmailSendCnt >= Rule(LettersADay)) return Localise("ID_SendFleetMailParam011", Rule(LettersADay));
  if (GameUtil::GetCurrencyNum(Rule(FeeCurrency)) < Fee()) return Localise("ID_SendFleetMailParam012");
  // Title and text are both searched, and the word that was found is named to the player.
  for (const std::string& text : {mTitleInput->Value(), mContentInput->Value()})
    if (const auto word = TextContentFilter::Instance().HasBadWords(text)) return Localise("ID_WarshipRank015", *word);
  return "";
}
void GuildSendMailUILogic::OnClickSendButton() {
  if (const std::string missing = WhatIsMissing(); !missing.empty()) return ShowToast(missing);
  const std::string self = Datas<Player>().RoleId();
  const std::string post = GameUtil::GetGuildPositionName(Datas<Guild>().GetGuildMemberJob(self));
  const std::string name = WithoutNoMarks(Datas<Player>().PlayerInfo->Name.Get());
  // Put together before the question, so what goes out is what stood there when he pressed send.
  // The writer's post and name are worked into the content.
  const PROTO_EMAIL::TCM_SEND mail{.mailType = PROTO_EMAIL::EmailType_FLEET,
                                   .from_roleid = self,
                                   .title = mTitleInput->Value(),
                                   .content = Localise("ID_ETemplate_FleetContent", post, name, mContentInput->Value()),
                                   .ex = true};
  // Fee is handed over as a function and not as a number, so it can be worked out anew when he
  // agrees.
  AskInGuild(DialogData(Localise("ID_WarshipRank016"), Localise("ID_OK"),
                        AtPrice([this] { return Fee(); },   // another officer may write meanwhile
                                {this,
                                 [mail] {
                                   SendToServerSendGuildEmail(mail);
                                   // Asked after the letter has gone, so that the new count, and
                                   // with it the next fee, can take it in.
                                   AskForCount();
                                 }}),
                        Localise("ID_Cancel")));
}
