// The storage: tabs with the player's goods, a search, and what the player can pay with.
#include "ships/storage/StorageUILogic.h"

#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/lookups/feature_switches.h"
#include "data/global/items/recipes.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/player/server_settings.h"
#include "data/tables/feature_ids.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "handlers/player/currencies.h"
#include "messages/WARSHIP.h"
#include "ships/storage/CannonBallRankUpDialog.h"
#include "ships/storage/StorageBreakUILogic.h"
#include "ships/storage/StorgaeComposeUILogic.h"
#include "ui/common/QuickUI.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/touch.h"
using namespace WARSHIP;

// Shows the storage's tabs, the currencies and the search, and opens the dialogs for breaking up,
// composing and ranking up. OnOpen picks the tab; OnTab fits the buttons to it. The search text is
// shared through the storage data: it is copied from the field on showing and on input, and
// cleared on hiding. LeaveTab keeps in mSeenTab which tab is in front, so that leaving the extra
// parts puts out their red point.
const TemplateOf<StorageUILogic> kTemplate{"StorageFrame"};

const QuickUI::Jump kJumps[]{{QuickUI_CangKuWuQi, [](const Any&) { Open<StorageUILogic>(); }},
                             {QuickUI_CangKuFuPeiJian, [](const Any&) { Open<StorageUILogic>(ViceEquipmentSub); }},
                             {QuickUI_CangKu_Compose, [](const Any& kind) {
                                // The storage has to open first: its OnOpen calls PopAllUI, which
                                // would take away a compose dialog opened before it.
                                Open<StorageUILogic>(StuffSub);
                                Open<StorgaeComposeUILogic>(QuickUI::NumberIn(kind, 0));
                              }}};

static bool IsActiveHereOr(int function) { return GameUtil::IsDomesticArea() || GameUtil::IsFunctionActive(function); }

void StorageUILogic::LoadResource() {
  // A second run would add the press callbacks once more.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mSearchInput->defaultText = Localise("ID_StorageItem_SearchTip");
  mUserSkinMoneyObj.SetActive(IsActiveHereOr(FunctionSwitch::Paints));
  AddPressCallback(mUserSkinMoneyObj, {this, &StorageUILogic::OnPressSkinMoney});
  AddPressCallback(mUserBuildMaterialObj, {this, &StorageUILogic::OnPressBuildMaterial});
}

void StorageUILogic::OnOpen(const Any& param) {
  PopAllUI();   // a tab begins afresh, without the dialog that was left open
  mSearchInput->SetQuietly("");
  Datas<Storage>().StrogeSearchString.clear();
  const int* asked = param.TryGet<int>();
  const int sub = asked ? *asked : mTabs.Chosen();
  // BreakSub is no page of its own: asked for 6, the storage chooses the weapons, 0, and then
  // opens the bulk break dialog over them if its switch allows.
  mTabs.Choose(sub == BreakSub ? WeaponSub : sub);
  if (sub == BreakSub) OnClickBatchBreakButton();
}
void StorageUILogic::ShowUI(const Any& Param) {
  // HideUI cleared the shared text but not the field, so showing again brings the text back.
  Datas<Storage>().StrogeSearchString = mSearchInput->Value();
  Screen::ShowUI(Param);
  LeaveTab(mTabs.Chosen());
}

// Asked for the button and again on the click, since OnOpen can reach the click without the
// button.
static bool HasBatchBreak() { return IsActiveHereOr(FunctionSwitch::BreakingUpInBulk); }
void StorageUILogic::OnTab() {
  LeaveTab(mTabs.Chosen());
  mBatchBreakButton.SetActive(mTabs.Chosen() == WeaponSub && HasBatchBreak());
  mComposeButton.SetActive(mTabs.Chosen() == StuffSub);
  mCannonBallRankButton.SetActive(mTabs.Chosen() == CannonBallSub);
}

// New extra parts are no news any more, though nobody touched their tab: the storage may have opened there.
void StorageUILogic::LeaveTab(int next) {
  // The new tab is stored before the test, so the early return leaves mSeenTab right too. From 3
  // to 0 the red point goes out; from 3 to 3 or from 1 to 3 it stays.
  const int left = std::exchange(mSeenTab, next);
  if (left != ViceEquipmentSub || next == left) return;
  Datas<LobbyFlags>().StorageViceEquipRedPoint = false;
  mTabs.ShowNews();
}

void StorageUILogic::ReloadDatas() {
  mUserSkinMoney->text = GameUtil::SpiltMoney(GameUtil::GetCurrencyNum(ECurrencyType_Skin));
  mUserBuildMaterial->text = GameUtil::SpiltMoney(GameUtil::GetCurrencyNum(ECurrencyType_Building));
  mUserStarMoney->text = GameUtil::SpiltMoney(GameUtil::GetCurrencyNum(ECurrencyType_Stardust));
  mComposeRedPoint.SetActive(GetHasCanComposeItem());
  mTabs.ShowNews();
}

void StorageUILogic::OnSearchInput() {
  Datas<Storage>().StrogeSearchString = mSearchInput->Value();
  // The text has to be stored before the message goes out, because a shown tab reloads its list on
  // it.
  GameManager::HandleMessage(MsgType_Logic, MsgCmd_StorgeSearchInputChange);
}

static void Explain(const char* key, SceneObject& pressed, bool isPressed) {
  if (isPressed)
    ShowBattleTip({Localise(key), Tip_Bottom}, &pressed);
  else
    HideBattleTip();
}
void StorageUILogic::OnPressSkinMoney(SceneObject& pressed, bool isPressed) {
  Explain("ID_DisplayCoat", pressed, isPressed);
}
void StorageUILogic::OnPressBuildMaterial(SceneObject& pressed, bool isPressed) {
  Explain("ID_DisplayTheAbsorption", pressed, isPressed);
}

void StorageUILogic::OnClickBatchBreakButton() {
  if (!HasBatchBreak()) return ShowToast(Localise("ID_WorkNotPublic"));
  Open<StorageBreakUILogic>();
}
void StorageUILogic::OnClickComposeButton() { Open<StorgaeComposeUILogic>(); }
void StorageUILogic::OnClickCannonBallRankButton() { Open<CannonBallRankUpDialog>(); }

void StorageUILogic::HideUI() {
  Screen::HideUI();
  // Hiding counts as leaving the tab, with the weapons as the next one: the red point of the extra
  // parts goes out if they were in front.
  LeaveTab(WeaponSub);
  Datas<Storage>().StrogeSearchString.clear();
}

const LobbyEntry kEntry{
    "StorageButton", "ID_Storage", "StorageUILogic", FunctionPreviewHelper::CangKu, {.hasNews = HasStorageNews}};
