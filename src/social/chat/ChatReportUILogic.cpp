// The form stays until the service has taken the report.
#include "social/chat/ChatReportUILogic.h"

#include <map>

#include "core/doors/toasts.h"
#include "core/switches.h"
#include "core/text/dates.h"
#include "core/text/text_shield.h"
#include "data/global/player/player.h"
#include "engine/device/web_requests.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
#include "ui/chat/chat_texts.h"

// Takes a reason for reporting a player, posts it as a signed form and tells how it went. OnOpen
// gives each form a number; the request carries that number, and OnReply compares it, so that a
// late answer neither closes nor unlocks a newer form.
const TemplateOf<ChatReportUILogic> kTemplate{"ChatReportPanel"};

// The request

static std::string FormEncoded(const std::string& text) {
  std::string encoded;
  for (const char letter : text) {
    // Bytes are escaped singly, so a letter of two bytes, C3 A9, becomes %C3%A9. Without the cast
    // such bytes could be negative, which std::isalnum doesn't allow.
    const auto byte = static_cast<unsigned char>(letter);
    if (std::isalnum(byte) || letter == '*' || letter == '-' || letter == '.' || letter == '_')
      encoded += letter;
    else
      encoded += letter == ' ' ? "+" : "%" + NumberText(std::uint64_t(byte), "X2");
  }
  return encoded;
}
std::string BuildPostParamStr(const ReportParameter& report, const std::string& game, const std::string& key,
                              const std::string& time) {
  const std::pair<const char*, std::string> fields[] = {
      {"game_id", game},
      {"server_id", report.server_id},
      {"from_role_id", report.from_role_id},
      {"from_role_name", report.from_role_name},
      {"to_role_id", report.to_role_id},
      {"to_role_name", report.to_role_name},
      {"level", report.level},
      {"text", report.text},
      {"remark", report.remark},
      {"add_time", time},
  };
  std::string body, toSign;
  for (const auto& [name, value] : fields) body += std::string(name) + "=" + FormEncoded(value) + "&";
  // The map sorts the fields by name, add_time first. Values are signed as they are, but travel
  // escaped and in the array's order. The key is joined to the signed text alone and isn't part of
  // the body.
  for (const auto& [name, value] : std::map<std::string, std::string>(std::begin(fields), std::end(fields)))
    toSign += (toSign.empty() ? "" : "&") + name + "=" + value;
  return body + "sign=" + SignatureOf(SignatureOf(toSign + key));
}

// The form

void ChatReportUILogic::OnOpen(const Any& param) {
  if (const auto* who = param.TryGet<ChatClickItemData>()) mData = *who;
  ++mForm;
  mInput->defaultText = Localise("ID_Chat_Contentinput1");
  mInput->Set("");
}
void ChatReportUILogic::ReloadDatas() { mTitle->text = Localise("ID_ChatReportTips") + AsTyped(mData.mRoleName); }

void ChatReportUILogic::OnClickOKButton() {
  if (mInput->Value().empty()) return ShowToast(Localise("ID_ChatReportError"), Refusal);
  const auto& player = Datas<Player>().PlayerInfo;
  // A second press does nothing while this form's report is under way.
  if (mSending == mForm || !player) return;
  // A GroupID of 0 means the player's own server, whose number is put in.
  const ReportParameter report{.server_id = ToText(mData.GroupID ? mData.GroupID : player->SvrID),
                               .from_role_id = player->Id,
                               .from_role_name = player->Name,
                               .to_role_id = mData.mRoleID,
                               .to_role_name = mData.mRoleName,
                               .level = ToText(mData.mLevel),
                               .text = mData.mContent,
                               .remark = mInput->Value()};
  const SignedService& service = gSwitches.ChatReport;
  // Set before the request, or a reply that came at once would have its reset overwritten.
  mSending = mForm;
  Request({.url = service.url,
           .body = BuildPostParamStr(report, service.game, service.key, ToText(Now(), "yyyy-MM-dd HH:mm:ss")),
           .headers = {"Content-Type: application/x-www-form-urlencoded; charset=UTF-8"},
           .timeout = 3},
          [screen = Weak<ChatReportUILogic>(this), form = mForm](const WebReply& reply) {
            // The screen may be gone by now, hence the weak reference. Any answer but exactly "ok"
            // counts as a failure.
            if (screen) screen->OnReply(form, reply && reply.body == "ok");
          });
}
void ChatReportUILogic::OnReply(int form, bool isTaken) {
  ShowToast(Localise(isTaken ? "ID_ChatReportSuccees" : "ID_ChatReport_Failed"), isTaken ? Positive : UnPositive);
  if (form != mForm) return;   // the next one is being written
  // mForm is at least 1 once opened, so 0 matches no form; after a failure the same text can be
  // sent again.
  mSending = 0;
  if (isTaken) Close();
}
