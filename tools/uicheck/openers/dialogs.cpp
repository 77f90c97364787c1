// Questions and notices.
#include "../opener.h"
#include "core/doors/dialogs.h"

static Ref<DialogData> Question() { return New<DialogData>("Set sail?", "Yes", Callback(), "No"); }
const Opener kOpeners[] = {
    {"DialogUILogic", [] { ShowDialog(Question()); }},
    {"NewDialogUILogic", [] { ShowNewDialog(Question()); }},
    {"EnsureDialogUI", [] { ShowCountDownDialog(Question()); }},
    {"QuitGameDialogUILogic", [] { ShowQuitConfirmDialog(Question()); }},
    {"CostDialogUILogic", [] { ShowCostDialog(New<CostDialogData>("Repair?", "It costs 5", 1, 5, "Yes")); }},
    {"ConfirmDialogUILogic", [] { ShoConfirmDialog("Sure?", {}, 0); }},
    {"TipsNotTodayDialogUILogic", [] { AskUnlessNotToday("sample", "Again?", {}); }},
    {"MessageBoxLogic", [] { ShowMessageBox("Ready"); }},
};
