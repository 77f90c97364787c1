// Questions and notices.
#include "../sample.h"
#include "ui/common/small_dialogs.h"

// Gives question screens data to open with, four of them sharing one question, and hands the cost
// data to its Any as a Ref<DialogData> rather than as the derived type.
static Any Question() { return Any(New<DialogData>("Set sail?", "Yes", Callback(), "No")); }
const SampleFor kDialogs[] = {
    {"DialogUILogic", Question},
    {"NewDialogUILogic", Question},
    {"EnsureDialogUI", Question},
    {"QuitGameDialogUILogic", Question},
    {"TipsNotTodayDialogUILogic",
     [] {
       return Any(TipsNotTodayDialogUILogic::Question{"Again?", "sample", {}});
     }},
    {"CostDialogUILogic",
     [] { return Any(Ref<DialogData>(New<CostDialogData>("Repair?", "It costs 5", 1, 5, "Yes"))); }},
};
