// Four amounts that look and act alike.
#include "ui/cells/PlayerGoldDimaondUI.h"

#include "core/doors/tips.h"
#include "core/lookups/player_names.h"
#include "data/global/player/player.h"
#include "engine/widgets/controls.h"
#include "messages/WARSHIP.h"
#include "ui/cells/purse_watch.h"
#include "ui/common/currency_sources.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"

using namespace WARSHIP;

// Shows the player's currencies as a row of buttons that is laid out from right to left. Init
// binds each Amount to its button and starts watching the purse. UpdateGoldDiamond writes the
// texts and, where needed, measures every amount with LayOut and moves the next one by the result.
// The order of mAmounts carries this: it fixes who is whose neighbour, matches the button names in
// Init, and is relied on by index when something is placed left of the last amount.
struct PlayerGoldDimaondUI::Amount : Tracked {
  Amount(int type, float gap) : type(type), gap(gap) {}
  void Bind(SceneObject& object);
  void OnPress(SceneObject& pressed, bool isPressed) {
    GameUtil::JumpCurrencyAcquisitionPress(type, &pressed, isPressed, "", Tip_Bottom);
  }
  bool IsKnown() const;
  // LayOut uses all four without asking, so an amount that lacks one of them gets its text but is
  // not laid out.
  bool HasRoomToLayOut() const { return label && icon && line && box; }

  const int type;    // ECurrencyType; 0: fuel
  const float gap;   // to the next amount on the left
  Weak<SceneObject> button;
  Weak<Label> label;
  Weak<Sprite> icon, line;
  Weak<BoxCollider> box;
};

void PlayerGoldDimaondUI::Amount::Bind(SceneObject& object) {
  button = &object;
  // Label, icon and line are looked up by name, but the collider is taken from the button itself.
  label = GetUIComponet<Label>(object, "Label");
  icon = GetUIComponet<Sprite>(object, "Icon");
  line = GetUIComponet<Sprite>(object, "Icon (1)");
  box = object.Get<BoxCollider>();
  AddPressCallback(button, {this, &Amount::OnPress});
}

bool PlayerGoldDimaondUI::Amount::IsKnown() const {   // before the lobby has told, nothing is written
  // Gold needs PlayerInfo and fuel needs PlayerStaminaInfo; the two kinds of diamonds count as
  // known at once.
  if (type == ECurrencyType_Gold) return bool(Datas<Player>().PlayerInfo);
  return type != 0 || Datas<Player>().PlayerStaminaInfo;
}

PlayerGoldDimaondUI::PlayerGoldDimaondUI() {
  // From right to left. Other methods take gold as index 2 and fuel as index 3, so a new amount in
  // between would shift them.
  for (const auto& [type, gap] : {std::pair(int(ECurrencyType_SuperDiamond), 20.f),
                                  {ECurrencyType_Diamond, 0.f},
                                  {ECurrencyType_Gold, 60.f},
                                  {0, 0.f}})
    mAmounts.push_back(std::make_unique<Amount>(type, gap));
}
PlayerGoldDimaondUI::~PlayerGoldDimaondUI() = default;

void PlayerGoldDimaondUI::Init() {
  // Matched to mAmounts by index, so both lists must keep the same order.
  const std::pair<const char*, ClickHandler> buttons[] = {
      {"UserSuperDiamond", {this, &PlayerGoldDimaondUI::OnClickBuySuperDiamond}},
      {"UserDiamond", {this, &PlayerGoldDimaondUI::OnClickBuyDiamond}},
      {"UserGold", {this, &PlayerGoldDimaondUI::OnClickBuyGold}},
      {"UserEngery", {this, &PlayerGoldDimaondUI::OnClickBuyEngery}}};
  for (std::size_t i = 0; i < mAmounts.size(); ++i) {
    const auto button = GetUIGameObject(*mRoot, buttons[i].first);
    // An amount without a button stays unbound; its empty pointers make the later methods pass
    // over it.
    if (!button) continue;
    mAmounts[i]->Bind(*button);
    // The handlers are virtual, so a derived class that overrides one gets the click without
    // binding anything itself.
    AddClickCallback(button, buttons[i].second);
  }
  WatchPurse(*mRoot, {this, &PlayerGoldDimaondUI::UpdateGoldDiamond});
}

void PlayerGoldDimaondUI::OnClickBuyEngery() { GameUtil::JumpCurrencyAcquisitionClick(0); }
void PlayerGoldDimaondUI::OnClickBuyGold() { GameUtil::JumpCurrencyAcquisitionClick(ECurrencyType_Gold); }
void PlayerGoldDimaondUI::OnClickBuyDiamond() { GameUtil::JumpCurrencyAcquisitionClick(ECurrencyType_Diamond); }
void PlayerGoldDimaondUI::OnClickBuySuperDiamond() {
  GameUtil::JumpCurrencyAcquisitionClick(ECurrencyType_SuperDiamond);
}

void PlayerGoldDimaondUI::UpdateGoldDiamond() {
  // The first call makes room in any case, as the texts of the template say nothing about the real
  // widths.
  bool needsRoom = std::exchange(isInit, false);
  // Must run before the texts are overwritten, since it compares the old length with the new one.
  // From "950" to "1200" grows from 3 to 4 and needs room; the way back does not, and the wider
  // spacing stays.
  for (const auto& amount : mAmounts)
    if (amount->label && amount->IsKnown()) needsRoom |= amount->label->text.size() < AmountText(amount->type).size();
  UpdateGoldDiamond(needsRoom ? 2 : 1);
}

void PlayerGoldDimaondUI::UpdateGoldDiamond(int Type) {
  float step = 0;
  const Amount* right = nullptr;   // the neighbour, which was placed before
  for (const auto& amount : mAmounts) {
    if (amount->label && amount->IsKnown()) {
      amount->label->text = AmountText(amount->type);
      // A neighbour without a button offers no position to start from, so the amount then keeps
      // its place. The first amount has no neighbour: it is measured but not moved.
      if (Type != 1 && amount->HasRoomToLayOut() && (!right || right->button)) {
        // With the neighbour at x 300 and a step of 120 this button goes to 180. Height and depth
        // are taken over from the neighbour too.
        if (right) amount->button->position = right->button->position - glm::vec3(step, 0, 0);
        step = LayOut(*amount);
      }
    }
    right = amount.get();
  }
  UpdateScores();
}

// Amounts end at the right; the icon stands before them, and a line before that. How far the next button is to the
// left.
float PlayerGoldDimaondUI::LayOut(Amount& amount) {
  // The label has to be fitted to its new text before its width is read below.
  amount.label->overflow = Label::Overflow::ResizeFreely;
  amount.label->Fit();
  const float iconWidth = amount.icon->width, left = amount.label->Object().position.x - amount.label->width;
  const float span = std::trunc(amount.label->width) + iconWidth;
  glm::vec3& icon = amount.icon->Object().position;
  // The icon moves first, because the line copies its position, height included, and then goes one
  // icon width further left.
  icon.x = left;
  amount.line->Object().position = icon - glm::vec3(iconWidth, 0, 0);
  amount.box->center = {left - iconWidth + span / 2, 20, 0};
  amount.box->size = {span, 40, 0};
  return span + amount.line->width + amount.gap;
}

void PlayerGoldDimaondUI::UpdateScores() {
  const auto show = [](const Node& button, int type) {
    if (const auto face = button ? button->Get<Button>() : nullptr) face->SetText(AmountText(type));
  };
  // The camp score waits for PlayerInfo, as gold does; the athletics points are written without
  // that condition.
  if (Datas<Player>().PlayerInfo) show(mCampFightCurrency, ECurrencyType_CampFightScore);
  show(mAthleticsPoint, ECurrencyType_AthleticsPoint);
}

// Left of a button and all that it reaches over.
static void PutLeftOf(const SceneObject& button, const BoxCollider& box, float labelWidth, Weak<SceneObject> go) {
  // The larger of the box's width and the label plus half the box: a box of 100 with a label of 80
  // reaches 130, with a label of 30 it reaches 100.
  const float reach = std::max(box.size.x, labelWidth + box.size.x / 2);
  if (go) go->position = {button.position.x - reach, go->position.y, 0};
}

void PlayerGoldDimaondUI::GetLastIconStartPosition(Weak<SceneObject> go) {
  const Amount &fuel = *mAmounts[3], &silver = *mAmounts[2];
  // Fuel is the last amount only while its button is there and active. What is called silver is
  // the amount of type ECurrencyType_Gold.
  const Amount& last = fuel.button && fuel.button->IsActive() ? fuel : silver;
  if (last.button && last.box && last.label) PutLeftOf(*last.button, *last.box, last.label->width, go);
}

void PlayerGoldDimaondUI::GetLastIconStartPositionEx(Weak<SceneObject> Last, Weak<SceneObject> go) {
  // If Last is missing, hidden or has no such label, the place is reckoned from the ordinary last
  // amount. Otherwise the gold button's box lends its width.
  const auto count = Last && Last->IsActive() ? GetUIComponet<Label>(*Last, "Count") : nullptr;
  const Amount& silver = *mAmounts[2];
  if (count && silver.box)
    PutLeftOf(*Last, *silver.box, count->width, go);
  else
    GetLastIconStartPosition(go);
}

void PlayerGoldDimaondUI::SetGuideButtonLayer(int Layer) {
  // Fuel is left out and keeps its layer.
  for (const auto& amount : mAmounts)
    if (amount->button && amount->type != 0) SetLayer(*amount->button, Layer);
}

void PlayerVIP::Init() { UpdateVIP(Datas<Player>().PlayerVIPLevel); }

void PlayerVIP::UpdateVIP(int vipLevel, bool Old) {
  mVIPIcon.Set(&Sprite::spriteName, Old ? GameUtil::GetVIPQuality(vipLevel) : GameUtil::GetNewVipName(vipLevel));
  // The label is written only for the old look; the new one leaves its text untouched.
  if (Old) mVIPLVLabel.Set(&Label::text, GameUtil::GetVipName(vipLevel));
}
