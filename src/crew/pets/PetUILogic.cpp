// Leads to the pets' screens.
#include "crew/pets/PetUILogic.h"

#include "core/doors/pets.h"
#include "core/doors/tips.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "messages/WARSHIP.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using namespace WARSHIP;

const TemplateOf<PetUILogic> kTemplate{"PetFrame"};

constexpr int kStardustItem = 2129;

void PetUILogic::LoadResource() {
  if (IsInitUI()) return;
  static constexpr const char* kCaptions[] = {"ID_Pet_PetButtonName", "ID_Pet_ShopButtonName", "ID_Pet_FreeButtonName",
                                              "ID_Pet_PackButtonName", "ID_Pet_HandbookButtonName"};
  Screen::LoadResource();
  for (std::size_t i = 0; i < std::size(kCaptions); ++i) {
    constexpr Colour4 kDimmed{171 / 255.f, 218 / 255.f, 240 / 255.f, 1};
    mPetButtons[i]->mLabel->text = Localise(kCaptions[i]);
    mPetButtons[i]->mLabel->color = i == 0 ? Colour4() : kDimmed;
    mPetButtons[i]->mButtonBg->spriteName = i == 0 ? "通用页签x" : "通用页签y";
  }
  AddPressCallback(mIntegralBtn, {this, &PetUILogic::OnPressIntegralBtn});
  AddPressCallback(mStarBtn, {this, &PetUILogic::OnPressStarBtn});
}

void PetUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendServerPOKEMON_GOT_AWARD_INFO();
  mPetWarehouseUILogic->Begin();
  PushUIToTop(&*mPetWarehouseUILogic);
}
void PetUILogic::HideUI() {
  PopAllUI();
  Screen::HideUI();
}

void PetUILogic::ReloadDatas() {
  mPlayerGoldDiamond->UpdateGoldDiamond();
  mIntegral->text = GameUtil::SpiltMoney(std::uint32_t(GameUtil::GetCurrencyNum(ECurrencyType_Score)));
  mStar->text = ToText(GameUtil::GetCurrencyNum(ECurrencyType_Stardust));
  mPetButtons[1]->mRedPoint.SetActive(PetShopHaveCostFreeItem());
  mPetButtons[4]->mRedPoint.SetActive(HavePetCanCom() &&
                                      !Datas<RedPontStateController>().HaveState(RedPontStateController::ePetCom));
}

void PetUILogic::OnClickShopButton() { ShowPetShop(); }
void PetUILogic::OnClickFreeButton() { ShowPetRelease(); }
void PetUILogic::OnClickPackButton() { ShowPetPackage(); }
void PetUILogic::OnClickHandbookButton() { ShowPetHandBook(); }
void PetUILogic::OnClickHelpButton() { ShowHelp("ID_PetHelpDesc"); }

void PetUILogic::OnPressIntegralBtn(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowBattleTip({Localise("ID_DisplayMilitary"), Tip_Bottom}, &pressed) : HideBattleTip();
}
void PetUILogic::OnPressStarBtn(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowTip(TipData(kStardustItem), &pressed) : HideTip();
}
