// Copies the server's settings into the store. Those that the client saves come back, and only then count here.
#include "handlers/player/settings.h"

#include "core/doors/toasts.h"
#include "data/global/player/button_layouts.h"
#include "data/global/player/server_settings.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SETTING.h"
#include "net/codec/handlers.h"
using namespace PROTO_SETTING;

// Moves settings between the server and two stores, ServerSettings and ButtonLayouts.
// SetServerIntValue and SetServerStringValue send a value and store it at once, without waiting
// for an answer. SendServerSettingOpt and SendServerSaveKeyboard just send, and the store changes
// when the server's message comes back through kSettings.
inline namespace NetDataReceiver_Depot {
// Once the tutorial's progress is here, this device knows better.
static void OnReceiveSetting(const TSM_SETTING& msg) {
  // Skips the whole message, not just the entry for the tutorial. The test stands before the loop,
  // so a list that itself brings PrefsType_GuideAbout is still taken in completely.
  if (Datas<ServerSettings>().GetServerSetting(PrefsType_GuideAbout)) return;
  for (const auto& setting : msg.Settings) Datas<ServerSettings>().AddServerSetting(setting, true);
}
static void OnReceiveSM_SETTING2(const TSM_SETTING2& msg) {
  Datas<ServerSettings>().AddAllSettings(msg);
  OnReceiveServerSettings2();
}

static void Keep(const TOptSetting& option) { Datas<ServerSettings>().AddSetting(option.Id, option.nValue); }
static void OnReceiveSaveSettingOptlist(const TSM_SETTING_OPTLIST& msg) {
  // All options are stored before the one notification, so a listener never sees half of the list.
  for (const auto& option : msg.toptSetting) Keep(*option);
  OnDelegateReceiveSaveSettingOptlist();
}
static void OnReceiveSaveSettingOpt(const TSM_SETTING_OPT& msg) {
  Keep(*msg.toptSetting);
  OnDelegateReceiveSaveSettingOptlist();
}

static void ReceiveSettingButtonList(const TSM_SETTING_BUTTON_LIST& msg) {
  Datas<ButtonLayouts>().ButtonSettings = msg.Buttons;
}
static void ReceiveSettingButtonSave(const TSM_SETTING_BUTTON_SAVE& msg) {
  Datas<ButtonLayouts>().ResiveSettingButtonSave(msg.Button);
  ForceToast({.mDesc = Localise("eError_Project_SaveSuccess")});
}

void OnSendToServerSetting(const Ref<TCltSetting>& setting) { Send(CM_SETTING, {.Settings = {setting}}); }
static void Save(const Ref<TCltSetting>& setting) {
  OnSendToServerSetting(setting);
  Datas<ServerSettings>().AddServerSetting(setting, false);
}
void SetServerIntValue(PrefsType key, int value) {
  Save(TCltSetting{.Id = std::uint32_t(key), .nValue = value, .sValue = ""});
}

// "guide,step|guide": an entry with a step makes way for the news of its guide; the latest entries come first.
static std::string WithGuide(const std::string& entries, const std::string& news) {
  // The guide is the part before the first comma: "2" for "2,9", and "3" for "3".
  const std::string guide = Split(news, ",")[0];
  bool isReplaced = false;
  std::string text;
  // Empty text counts as no entries, so the first news comes back alone, without a bar.
  for (const std::string& entry : entries.empty() ? List<std::string>() : Split(entries, "|")) {
    const List<std::string> fields = Split(entry, ",");
    // Only an entry that has a step can be replaced. With news "2,9" the entry "2,8" becomes
    // "2,9"; with news "2" it becomes "2". An entry "2" has one field and stays.
    const bool isNews = fields.size() > 1 && fields[0] == guide;
    isReplaced |= isNews;
    text = (isNews ? news : entry) + (text.empty() ? "" : "|" + text);
  }
  // News that replaced nothing is put in front: "3" added to "2,8" gives "3|2,8".
  return isReplaced ? text : news + (text.empty() ? "" : "|" + text);
}
void SetServerStringValue(PrefsType key, const std::string& value) {
  const auto last = Datas<ServerSettings>().GetServerSetting(key);
  // Merging needs an earlier value. Without one, or for another key, the value is saved as given.
  // After a merge the whole text is sent, not just the news.
  const bool isGuide = key == PrefsType_GuideAbout && last;
  Save(TCltSetting{.Id = std::uint32_t(key), .sValue = isGuide ? WithGuide(last->sValue.Get(), value) : value});
}

void OnSendToServerSetting() { Send(CM_SETTING2); }
void SendServerSettingOpt(int option, int value) {
  Send(CM_SETTING_OPT, {.toptSetting = TOptSetting{.Id = ESettingOpt(option), .nValue = value}});
}
void SendServerSaveKeyboard(std::uint32_t battle, std::uint32_t shipType, const std::string& json) {
  Send(CM_SETTING_BUTTON_SAVE,
       {.Button = TButtonSetting{.ArenaType = battle, .WarshipType = shipType, .Buttons = json}});
}

const Handlers kSettings{
    {SM_SETTING, OnReceiveSetting},
    {SM_SETTING2, OnReceiveSM_SETTING2},
    {SM_SETTING_OPTLIST, OnReceiveSaveSettingOptlist, HideWaiting},
    {SM_SETTING_OPT, OnReceiveSaveSettingOpt, HideWaiting},
    {SM_SETTING_BUTTON_LIST, ReceiveSettingButtonList},
    {SM_SETTING_BUTTON_SAVE, ReceiveSettingButtonSave},
};
}
