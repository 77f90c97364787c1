// The storage: tabs with the player's goods, a search, and what the player can pay with.
#include "ships/storage/StorageUILogic.h"

#include "core/game_manager.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/feature_ids.h"
#include "data/global/player/money.h"
#include "handlers/player/currencies.h"
#include "ships/storage/CannonBallRankUpDialog.h"
#include "ui/common/QuickUI.h"
#include "ui/common/lobby_entries.h"

const TemplateOf<StorageUILogic> kTemplate{"StorageFrame"};

const QuickUI::Jump kJumps[]{{QuickUI_CangKuWuQi, [](const Any&) { Open<StorageUILogic>(); }},
                             {QuickUI_CangKuFuPeiJian, [](const Any&) { Open<StorageUILogic>(ViceEquipmentSub); }},
                             {QuickUI_CangKu_Compose, [](const Any&) { Open<StorageUILogic>(ComposeSub); }}};

void StorageUILogic::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  mSearchInput->Set(Datas<Storage>().StrogeSearchString, false);
  const int* tab = Param.TryGet<int>();
  mTabs.Choose(tab ? *tab : mTabs.Chosen());
}
void StorageUILogic::OnTab() { mCannonBallRankButton.SetActive(mTabs.Chosen() == CannonBallSub); }

void StorageUILogic::ReloadDatas() {
  const auto& money = Datas<Currencies>();
  mGold->text = GameUtil::SpiltMoney(money.GetCurrencyNum(2));
  mSkinMoney->text = GameUtil::SpiltMoney(money.GetCurrencyNum(3));
  mBuildMaterial->text = GameUtil::SpiltMoney(money.GetCurrencyNum(12));
  mStarMoney->text = GameUtil::SpiltMoney(money.GetCurrencyNum(19));
  mTabs.ShowNews();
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

// In the lobby

static void OnClickComposeButton() {
  constexpr std::uint32_t kWorkshopMoney = 19;
  SendToServerGetCurrency({kWorkshopMoney});
  Open<StorageUILogic>(ComposeSub1);
}

const LobbyEntry kEntries[]{
    {"StorageButton", "ID_Storage", "StorageUILogic", FunctionPreviewHelper::CangKu, {.hasNews = HasStorageNews}},
    {"ComposeButton", "ID_StorageCompose_CLHC1", OnClickComposeButton, FunctionPreviewHelper::CaiLiaoDuiHuan},
};
