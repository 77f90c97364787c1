// Opens what every screen may open, with something to say.
#include "engine/scene/scene_tree.h"
#include "ui/common/dialogs.h"
#include "ui/common/help.h"
#include "ui/common/tips.h"
#include "ui/common/toasts.h"
#include "ui/common/waiting.h"
#include "ui/framework/lookup.h"
#include "ui/gallery/gallery.h"
#include "ui/notices/ClickPlayerCheckInfoUILogic.h"
#include "ui/notices/NoticeUILogic.h"

static constexpr const char* kQuestion = "今晚 20:00 出海吗？ Shall we sail at 20:00?";

static Weak<SceneObject> Anchor() { return GetUIGameObject(Scene().Top(), "GalleryDialogs"); }
static void ShowItemTip() { ShowTip(TipData(1), Anchor()); }
static void ShowBubble() { ShowBattleTip({kQuestion}, Anchor()); }
static void ShowToasts() {
  ShowToast(ToastData{.mDesc = "舰船强化成功 Refit done", .mMsgType = Positive}, true);
  ShowToast(ToastData{.mDesc = "钻石不足 Too few diamonds"}, true);
}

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
    {"bubble", ShowBubble},
    {"player", [] { ShowClickPlayerCheckInfo(Anchor(), "1", 0); }},
    {"banner", [] { AddNotice({.mText = kQuestion}), GetUI<NoticeUILogic>().ShowUI(); }},
};
