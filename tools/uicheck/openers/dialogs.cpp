// Questions and notices.
#include "core/doors/dialogs.h"
#include "../opener.h"

static Ref<DialogData> Question() { return New<DialogData>("Set sail?", "Yes", Callback(), "No"); }
const Opener kOpeners[] = {
    {"DialogUILogic", [] { ShowDialog(Question()); }},
    {"NewDialogUILogic", [] { ShowNewDialog(Question()); }},
    {"EnsureDialogUI", [] { ShowCountDownDialog(Question()); }},
    {"QuitGameDialogUILogic", [] { ShowQuitConfirmDialog(Question()); }},
    {"CostDialogUILogic", [] { ShowCostDialog(New<CostDialogData>("Repair?", "It costs 5", 1, 5, "Yes")); }},
    {"InvationCostDialogUILogic",
     [] {
       ShowInvationCostDialog(New<InvationCostDialogData>("Carnival Pass", "Unlocks all level rewards of Carnival Pass",
                                                          "¥ 30", "gift", "OK", Callback(), "Cancel"));
     }},
    {"ConfirmDialogUILogic", [] { ShoConfirmDialog("Sure?", {}, 0); }},
    {"TipsNotTodayDialogUILogic", [] { AskUnlessNotToday("sample", "Again?", {}); }},
    {"MessageBoxLogic", [] { ShowMessageBox("Ready"); }},
};
