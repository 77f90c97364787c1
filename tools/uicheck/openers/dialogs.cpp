// Questions and notices.
#include "core/doors/dialogs.h"
#include "../opener.h"
#include "ui/common/dialogs/InputDialogUILogic.h"

static Ref<DialogData> Question() { return New<DialogData>("Set sail?", "Yes", Callback(), "No"); }
const Opener kOpeners[] = {
    {"DialogUILogic", [] { ShowDialog(Question()); }},
    {"NewDialogUILogic", [] { ShowNewDialog(Question()); }},
    {"InputDialogUILogic",
     [] {
       const auto question = New<InputDialogData>("What is she called?", "Yes", Callback(), "No");
       question->mOpenType = InputDialogData::InputAndText, question->mInputDesc = "Her name";
       Open<InputDialogUILogic>(Ref<DialogData>(question));
     }},
    {"EnsureDialogUI", [] { ShowCountDownDialog(Question()); }},
    {"QuitGameDialogUILogic", [] { ShowQuitConfirmDialog(Question()); }},
    {"CostDialogUILogic", [] { ShowCostDialog(New<CostDialogData>("Repair?", "It costs 5", 1, 5, "Yes")); }},
    {"ConfirmDialogUILogic", [] { ShoConfirmDialog("Sure?", {}, 0); }},
    {"TipsNotTodayDialogUILogic", [] { AskUnlessNotToday("sample", "Again?", {}); }},
    {"MessageBoxLogic", [] { ShowMessageBox("Ready"); }},
};
