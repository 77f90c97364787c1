// Opens what every screen may open, with something to say.
#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/social/notices.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CHAT.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "ui/common/help.h"
#include "ui/gallery/gallery.h"
#include "ui/notices/ClickPlayerCheckInfoUILogic.h"
#include "ui/notices/GameNoticeUILogic.h"
#include "ui/notices/NoticeUILogic.h"

// Lists named samples, each with a function that opens one kind of dialog, toast, tip or notice.
// Most hand their text straight to the call that opens it. The banner and the notice board instead
// write into the shared data first and then open their screen, so what they add stays there after
// the sample has run.
static constexpr const char* kQuestion = "今晚 20:00 出海吗？ Shall we sail at 20:00?";

static void ShowItemTip(SceneObject& button) {
  // The return ends the loop in its first pass, so the tip is for whichever item the table yields
  // first. With an empty table nothing opens.
  for (const auto& [id, item] : GetMetaDataMap<StdItem_Stuff>()) return ShowTip(TipData(id), &button);
}
static void ShowToasts() {
  ForceToast(ToastData{.mDesc = "舰船强化成功 Refit done", .mMsgType = Positive});
  ForceToast(ToastData{.mDesc = "钻石不足 Too few diamonds", .mMsgType = Refusal});
  ForceToast(ToastData{.mDesc = "获得称号 New title", .mMsgType = Honour});
}
static void ShowBanner() {
  // Added before ShowUI, so that the text is there when the banner opens. Each run adds one more.
  Datas<Notices>().Items.push_back({.mNoticeContentData = PROTO_CHAT::TSM_HORSE_LAMP{.Text = kQuestion}});
  GetUI<NoticeUILogic>().ShowUI();
}

static void ShowNotices() {
  // The result is dropped here: the call is made for what getting the screen does, before the
  // notices are touched.
  GetUI<GameNoticeUILogic>();
  auto& notices = Datas<Activities>().GameNotice;
  const auto add = [&](const char* name, PROTO_ACTIVITY::ENoticeStatus status) {
    // The size is read before the notice is added, so in an empty list the first gets id 1 and the
    // second 2.
    notices.push_back(PROTO_ACTIVITY::TNotice{.id = std::uint32_t(notices.size() + 1),
                                              .name = name,
                                              .title = name,
                                              .Content = kQuestion,
                                              .GuideId = 1,
                                              .status = status});
  };
  // Only an empty list is filled: running the sample again adds nothing twice, and notices that
  // are there already stay as they are.
  if (notices.empty()) {
    add("秋季海试 Autumn trials", PROTO_ACTIVITY::emNoticeStatus_HOT);
    add("维护公告 Service", {});
  }
  Open<GameNoticeUILogic>();
  // The announcement follows 0.3 seconds after the opening. The function captures nothing, so it
  // needs none of the locals here, which are gone by then.
  GetUI<GameNoticeUILogic>().RegisteAndStartTimer(0.3f, [] { DelegateOnReceiveActivityNotice(); });
}
// A function takes either nothing or the button, which the tips and the player's box are handed as
// their object.
static const GallerySample kSamples[] = {
    {"question", [] { ShowDialog(DialogData(kQuestion, "OK", {}, "Cancel")); }},
    {"count-down", [] { ShowCountDownDialog(DialogData(kQuestion, "OK", {}, "Cancel")); }},
    {"price", [] { ShowCostDialog(CostDialogData(kQuestion, "", 1, 240, "OK", {}, "Cancel")); }},
    {"quit", [] { ShowQuitConfirmDialog(DialogData(kQuestion, "OK", {}, "Cancel"), true); }},
    {"not today", [] { AskUnlessNotToday("gallery", kQuestion, [] {}); }},
    {"confirm", [] { ShoConfirmDialog(kQuestion, {}, 0); }},
    {"one line", [] { ShowMessageBox(kQuestion); }},
    {"toasts", ShowToasts},
    {"item tip", ShowItemTip},
    {"bubble", [](SceneObject& button) { ShowBattleTip({kQuestion}, &button); }},
    {"player", [](SceneObject& button) { ShowClickPlayerCheckInfo(&button, "1", 0); }},
    {"banner", ShowBanner},
    {"notice board", ShowNotices},
    {"help", [] { ShowHelp(kQuestion, "帮助 Help"); }},
};
