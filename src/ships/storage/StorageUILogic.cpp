// The storage: tabs with the player's goods, a search, and what the player can pay with.
#include "ships/storage/StorageUILogic.h"

#include "core/game_manager.h"
#include "data/global/items/ammunition.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/widgets/layout.h"
#include "ships/storage/CannonBallRankUpDialog.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/touch.h"

const TemplateOf<StorageUILogic> kTemplate{"StorageFrame"};

static List<const StorageTab*>& Tabs() {
  static List<const StorageTab*> tabs;
  return tabs;
}
StorageTab::StorageTab(StorageSub sub, const char* button, const char* caption, const std::type_info& screen)
    : sub(sub), button(button), caption(caption), screen(screen) {
  Tabs().push_back(this);
}

// A tab's button, and its screen once it was opened.
struct StorageUILogic::TabButton : Tracked {
  StorageUILogic* storage;
  const StorageTab* tab;
  Weak<SceneObject> object, redPoint;
  std::unique_ptr<UIBase> screen;
  void OnClick() { storage->Choose(*this, true); }
};

const QuickUI::Jump kJumps[]{{QuickUI_CangKuWuQi, [](const Any&) { Open<StorageUILogic>(); }},
                             {QuickUI_CangKuFuPeiJian, [](const Any&) { Open<StorageUILogic>(ViceEquipmentSub); }},
                             {QuickUI_CangKu_Compose, [](const Any&) { Open<StorageUILogic>(ComposeSub); }}};

StorageUILogic::StorageUILogic() = default;
StorageUILogic::~StorageUILogic() = default;

void StorageUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  for (std::size_t i = 0; i < mStorageType->ChildCount(); ++i) mStorageType->Child(i)->SetActive(false);
  for (const StorageTab* tab : Tabs()) {
    const Weak<SceneObject> object = GetUIGameObject(*mStorageType, tab->button);
    if (!object) continue;
    auto& button = *mTabs.emplace_back(std::make_unique<TabButton>());
    button.storage = this, button.tab = tab, button.object = object;
    button.redPoint = GetUIGameObject(*object, "RedPoint");
    object->SetActive(true);
    GetUIComponet<Label>(*object, "Label")->text = Localise(tab->caption);
    AddClickCallback(object, {&button, &TabButton::OnClick});
  }
  if (auto grid = mStorageType->Get<Grid>()) grid->Reposition();
}

void StorageUILogic::ShowUI(const Any& Param) {
  if (const StorageSub* sub = Param.TryGet<StorageSub>()) mCurrentSub = *sub;
  Screen::ShowUI(Param);
  mSearchInput->Set(Datas<Storage>().StrogeSearchString, false);
  if (mTabs.empty()) return;
  TabButton* chosen = mTabs[0].get();
  for (auto& tab : mTabs)
    if (tab->tab->sub == mCurrentSub) chosen = tab.get();
  Choose(*chosen, false);
}

void StorageUILogic::ReloadDatas() {
  const auto& money = Datas<Currencies>();
  mGold->text = GameUtil::SpiltMoney(money.GetCurrencyNum(2));
  mSkinMoney->text = GameUtil::SpiltMoney(money.GetCurrencyNum(3));
  mBuildMaterial->text = GameUtil::SpiltMoney(money.GetCurrencyNum(12));
  mStarMoney->text = GameUtil::SpiltMoney(money.GetCurrencyNum(19));
  ShowRedPoints();
}

void StorageUILogic::ShowRedPoints() {
  for (auto& tab : mTabs)
    if (tab->redPoint)
      tab->redPoint->SetActive(tab->tab->sub == CannonBallSub && Datas<Ammunition>().StorageCannonBallRedPoint);
}

// A tab is made when it is first opened, and kept.
void StorageUILogic::Choose(TabButton& tab, bool byTouch) {
  if (!tab.screen) tab.screen = NewPage(tab.tab->screen, *mSubBase, this);
  if (auto toggle = tab.object->Get<Toggle>()) toggle->Set(true, false);
  mCurrentSub = tab.tab->sub;
  mCannonBallRankButton.SetActive(mCurrentSub == CannonBallSub);
  if (byTouch && mCurrentSub == CannonBallSub) Datas<Ammunition>().StorageCannonBallRedPoint = false;
  ShowRedPoints();
  if (GetSubTopUI().Get() == tab.screen.get()) return;
  PopUIBase();
  PushUIBase(tab.screen.get(), true);
}

void StorageUILogic::OnSearchInput() {
  Datas<Storage>().StrogeSearchString = mSearchInput->Value();
  GameManager::HandleMessage(MsgType_Logic, MsgCmd_StorgeSearchInputChange);
}

void StorageUILogic::OnClickCannonBallRankButton() { Open<CannonBallRankUpDialog>(); }

void StorageUILogic::HideUI() {
  Screen::HideUI();
  Datas<Storage>().StrogeSearchString.clear();
}
