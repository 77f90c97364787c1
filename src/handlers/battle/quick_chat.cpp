// Keeps the pages of phrases, and sends the player's changes without bad words.
#include "handlers/battle/quick_chat.h"

#include "core/doors/toasts.h"
#include "core/text/text_filter.h"
#include "data/global/battle/battle_chat.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SETTING.h"
#include "net/codec/handlers.h"
using namespace PROTO_SETTING;

// Passes the phrase pages between the server and Datas<BattleChats>(). Pages that arrive are
// stored before listeners hear of them, while a saved change only raises a notification and stores
// nothing here. Going out, names and phrases run through the text filter first.
inline namespace NetDataReceiver_Depot {
static void OnReciveBattleChatSetting(const TSMQuickChatGet& msg) {
  Datas<BattleChats>().UpdateBattleChatQucikSettings(msg.settings);
  OnDelegateBattleChatSettingChange();
}
static void OnReciveBattleChatSettingChanged(const TSMQuickChatChange& msg) {
  // A failure ends here, so listeners of the success notification hear only of changes that were
  // kept.
  if (!msg.isSucc) return ShowToast(Localise("ID_BattleChatSetting_SaveFailed"), Refusal);   // what he typed stays
  OnDelegateBattleChatSettingChangeSucess();
}
static void OnReciveBattleChatOpenSetting(const TSMQuickChatOpenPage&) { OnDelegateBattleChatOpenSetting(); }
static void OnReciveBattleChaSettingError(const TSMQuickChatError& msg) { ShowErrorMsg(int(msg.eErr)); }

void SendSeverBattleChatSetting() { Send(CM_SETTING_QUICKCHAT_GET); }
// The filter writes into the pages that the caller passed, so he holds the masked texts afterwards
// too. Empty references are skipped, and the request goes out even if no page remains.
void SendSeverBattleChatChangeSetting(const List<Ref<TQuickChat>>& changes) {
  const auto masked = [](const Text& text) { return TextContentFilter::Instance().Replace(text.Get()); };
  TCMQuickChatChange request;
  for (const auto& page : changes) {
    if (!page) continue;
    page->name = masked(page->name);
    for (const auto& phrase : page->info) phrase->text = masked(phrase->text);
    request.settings.push_back(page);
  }
  Send(CM_SETTING_QUICKCHAT_CHANGE, request);
}
void SendSeverBattleOpenSetting(int page) { Send(CM_SETTING_QUICKCHAT_OPENPAGE, {.nPage = std::uint32_t(page)}); }

const Handlers kQuickChat{
    {SM_SETTING_QUICKCHAT_GET, OnReciveBattleChatSetting},
    {SM_SETTING_QUICKCHAT_CHANGE, OnReciveBattleChatSettingChanged},
    {SM_SETTING_QUICKCHAT_OPENPAGE, OnReciveBattleChatOpenSetting},
    {SM_SETTING_QUICKCHAT_ERROR, OnReciveBattleChaSettingError},
};
}
