// Which frame a machine has is said in the rules.
#include "events/capsules/GachaMachineLogic.h"

#include "data/tables/queries.h"
#include "tables/StdCapsule.h"
#include "ui/common/QuickUI.h"
#include "ui/lists/ActivityPage.h"

// Opens a capsule machine in one of two frames, or shows it as a page of the activity centre. Both
// jumps go through OpenMachine, which picks the frame by UIIndex and pushes a pair, machine number
// and shop flag, for OnOpen to read. Frame and page alike turn their CapsuleMachine part to a
// machine before they show it.
const TemplateOf<GachaMachineLogic> kTemplate{"GachaMachineFrame"};
const TemplateOf<GachaMachineTwoUILogic> kSecondTemplate{"GachaMachineTwoFrame"};

static void OpenMachine(const Any& argument, bool atShop) {
  const std::string text = QuickUI::TextIn(argument);
  // A jump without an argument means machine 1.
  const int machine = text.empty() ? 1 : std::atoi(text.c_str());
  const auto row = FindMetaData<StdCapsule>(machine);
  // An unknown machine, or a UIIndex other than 1 or 2, opens nothing.
  if (!row || row->UIIndex < 1 || row->UIIndex > 2) return;
  GachaMachineLogic& screen = row->UIIndex == 1 ? GetUI<GachaMachineLogic>() : GetUI<GachaMachineTwoUILogic>();
  PushUI(screen, List<int>{machine, atShop});
}
const QuickUI::Jump kJumps[]{{QuickUI_GachaMachine, [](const Any& machine) { OpenMachine(machine, false); }},
                             {QuickUI_GachaMachineShop, [](const Any& machine) { OpenMachine(machine, true); }}};

void GachaMachineLogic::OnOpen(const Any& param) {
  const auto* where = param.TryGet<List<int>>();   // machine; whether at its shop
  // Without the pair the number stays as it was, which is 1 at first.
  if (where) mNumber = (*where)[0];
  if (const auto row = FindMetaData<StdCapsule>(mNumber)) {
    mActivity = row->ActivityID;
    mMoney->SetAllCurrency({row->MoneyType, row->FailedMoneyType});
  }
  mMachine->TurnTo(mNumber);
  // Comes before ShowShop, because it would close the shop that was just asked for.
  mMachine->CloseWindow();
  if (where && (*where)[1]) mMachine->ShowShop();
}
void GachaMachineLogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mMachine->ShowUI();
}
void GachaMachineLogic::OnClose() {
  if (!mMachine->CloseWindow()) Close();
}

// In the centre
class GachaMachineLogicSub : public ActivityPage {
  void Draw() override {
    const auto rows = RowsWhere(&StdCapsule::ActivityID, int(Activity().id));
    const int machine = rows.empty() ? 1 : rows.back()->StdCapsuleID;
    // Once hidden, the part goes through ShowUI below, which asks the server about the new
    // machine; ReloadDatas alone would only redraw.
    if (std::exchange(mShown, machine) != machine) mMachine->HideUI();   // the other event's
    mMachine->TurnTo(machine);
    mMachine->IsVisible() ? mMachine->ReloadDatas() : mMachine->ShowUI();
  }
  int mShown = 0;
  Part<CapsuleMachine> mMachine{this, "Machine"};
  WhileShown mChanges{this, &GachaMachineLogicSub::ReloadDatas, OnCapsuleChange, OnCapsuleTried};   // its red point
};
const TemplateOf<GachaMachineLogicSub> kPageTemplate{"ActivityCapsules"};
const ActivityPageOf<GachaMachineLogicSub> kPage{PROTO_ACTIVITY::ID_GachaMachine};
