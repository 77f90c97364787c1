// Four amounts that look and act alike.
#include "ui/common/PlayerGoldDimaondUI.h"

#include "core/lookups/currency.h"
#include "core/lookups/items.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/tips.h"
#include "ui/doors.h"
#include "ui/framework/touch.h"

// Shows four amounts through one type, which holds what differs between them. The constructor
// lists them, Init ties each to its node in the template, and UpdateGoldDiamond writes the
// numbers, so Init has to come first. The callbacks keep plain pointers to the amounts; each is
// allocated on its own, so its address stays the same while the list grows.
struct PlayerGoldDimaondUI::Amount : Tracked {
  Amount(int type, const char* node, const char* tip) : type(type), node(node), tip(tip) {}
  void OnClick() { OpenCurrencyShop(type); }
  void OnPress(SceneObject& pressed, bool isPressed);

  const int type;   // ECurrencyType; 0: fuel
  const char *const node, *const tip;
  Weak<Label> label;
};

PlayerGoldDimaondUI::PlayerGoldDimaondUI() {
  // Nodes are found by name, so this order doesn't decide where they stand. The number is the type
  // for the shop, the amount and the tip alike.
  mAmounts.push_back(std::make_unique<Amount>(0, "UserEngery", "ID_DisplayFuel"));
  mAmounts.push_back(std::make_unique<Amount>(2, "UserGold", "ID_DisplaySilverCoin"));
  mAmounts.push_back(std::make_unique<Amount>(1, "UserDiamond", "ID_DisplayGoldCoin"));
  mAmounts.push_back(std::make_unique<Amount>(11, "UserSuperDiamond", "ID_DisplayDiamond"));
}
// It stands here because Amount is incomplete in the header, and unique_ptr needs the whole type
// to delete it.
PlayerGoldDimaondUI::~PlayerGoldDimaondUI() = default;

void PlayerGoldDimaondUI::Init() {
  for (auto& amount : mAmounts) {
    const Weak<SceneObject> button = GetUIGameObject(*mRoot, amount->node);
    // A node that the template leaves out is passed over, and its label stays empty, which
    // UpdateGoldDiamond tests for.
    if (!button) continue;
    amount->label = GetUIComponet<Label>(*button, "Label");
    AddClickCallback(button, {amount.get(), &Amount::OnClick});
    AddPressCallback(button, {amount.get(), &Amount::OnPress});
  }
}

void PlayerGoldDimaondUI::UpdateGoldDiamond() {
  for (auto& amount : mAmounts)
    if (amount->label) amount->label->text = GameUtil::SpiltMoney(GameUtil::GetCurrencyNum(amount->type));
}

void PlayerGoldDimaondUI::Amount::OnPress(SceneObject& pressed, bool isPressed) {
  // Letting go arrives here too, with isPressed false, and takes the tip away.
  if (!isPressed) return HideTip();
  TipData data(GameUtil::GetCurrencyItemID(type));
  // The tip is built for the currency's item, then gets this amount's own description.
  data.Desc = Localise(tip);
  data.mType = Tip_Bottom;
  ShowTip(data, &pressed);
}
