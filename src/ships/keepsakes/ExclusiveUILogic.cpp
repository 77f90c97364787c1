// Decides which pages a ship's equipment allows, and lets them take turns.
#include "ships/keepsakes/ExclusiveUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/ships/keepsakes.h"
#include "engine/lang/localise.h"
#include "ships/keepsakes/ExclusiveMainSubUILogic.h"
#include "ships/keepsakes/ExclusiveRepositorySubUILogic.h"
#include "ships/keepsakes/ExclusiveTaskSubUILogic.h"
#include "ships/keepsakes/KeepsakeStrongerSubUIUILogic.h"
#include "ui/common/help.h"

// Frame with a row of buttons, each for one page, of which one is open at a time. ReloadDatas
// works out from the store which buttons may be used, and LoadSubUI swaps the page and moves the
// mark. Opening forgets the page, so ShowUI picks the first one allowed; if the frame is merely
// shown again, it returns to mChosen.
const TemplateOf<ExclusiveUILogic> kTemplate{"Exclusive/ExclusiveFrame"};

ExclusiveUILogic::ExclusiveUILogic() = default;
ExclusiveUILogic::~ExclusiveUILogic() = default;

void ExclusiveUILogic::OnOpen(const Any& param) {
  if (const int* ship = param.TryGet<int>()) mShipId = std::uint32_t(*ship);
  mChosen = None;
}
void ExclusiveUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mChosen == None ? ChooseFirst() : LoadSubUI(mChosen);
}
void ExclusiveUILogic::HideUI() {
  PopAllUI();
  Screen::HideUI();
}

void ExclusiveUILogic::ReloadDatas() {
  // Two different questions: whether she wears a keepsake now, and whether there is one that she
  // could wear.
  const bool isEquip = bool(Datas<Keepsakes>().GetKeepsakeByShipID(mShipId));
  const bool isHave = !Datas<Keepsakes>().GetCanEqiupKeepsakeByShipId(int(mShipId)).empty();
  grdFun.Fill(kPages, [&](PrefabFunBtn& button, int i) {
    button.InitUI(PageFun(i), isEquip, isHave);
    button.Choose(i == mChosen);
  });
}

void ExclusiveUILogic::PrefabFunBtn::InitUI(PageFun page, bool isEquip, bool isHave) {
  mPage = page;
  // Tasks are open to each ship. Wearing a keepsake opens all four pages, merely having a suitable
  // one adds just the repository.
  mCanClick = page == Task || isEquip || (page == Repository && isHave);
  // Texts are numbered from 1 and pages from 0: Repository is 2 and takes "ID_Exclusive_Desc_3".
  lblName->text = Localise(Format("ID_Exclusive_Desc_{0}", int(page) + 1));
  lblName->SetAlpha(mCanClick ? 1 : 0.5f);
  goDeActive.SetActive(!mCanClick);
}
void ExclusiveUILogic::PrefabFunBtn::OnClick() { Owner<ExclusiveUILogic>().ClickBtnFun(*this); }

void ExclusiveUILogic::ClickBtnFun(PrefabFunBtn& button) {
  // A dimmed button still takes clicks, so that the player learns why nothing opens.
  if (!button.mCanClick) return ShowToast(Localise("ID_Exclusive_Desc_12"));
  LoadSubUI(button.mPage);
}
void ExclusiveUILogic::ChooseFirst() {
  // Needs buttons that ReloadDatas has filled. The order of the pages decides: Main if she wears a
  // keepsake, Repository if she just could, otherwise Task.
  for (int i = 0; i < grdFun.Size(); ++i)
    if (grdFun[i].mCanClick) return LoadSubUI(PageFun(i));
}

UIBase& ExclusiveUILogic::PageOf(PageFun page) {
  switch (page) {
    case Intensify: return *mStronger;
    case Repository: return *mRepository;
    case Task: return *mTask;
    default: return *mMain;
  }
}
void ExclusiveUILogic::LoadSubUI(PageFun page) {
  mChosen = page;
  for (int i = 0; i < grdFun.Size(); ++i) grdFun[i].Choose(i == page);
  // The pages share one place in the frame, so the old one has to go before the new one is pushed.
  PopAllUI();
  PushUIBase(&PageOf(page), mShipId);
}

// Without any that she could take, only the tasks are left.
void ExclusiveUILogic::ReceiveRemove() {
  // Comes first, because ChooseFirst goes by the mCanClick that is renewed here.
  ReloadDatas();
  if (Datas<Keepsakes>().GetCanEqiupKeepsakeByShipId(int(mShipId)).empty()) ChooseFirst();
}
void ExclusiveUILogic::ClickHelp() { ShowHelp("ID_keepsake_fun", Localise("ID_Exclusive")); }
