// Shows the controls over the blurred scene, with a sign on each, and lets fingers move them.
#include "battle/hud/layout/ArenaLayoutController.h"

#include "battle/hud/BattleUILogic.h"
#include "battle/hud/layout/stored_layouts.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/device/game_quality.h"
#include "core/doors/battle.h"
#include "core/doors/dialogs.h"
#include "core/game_manager.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/scenes/geometry.h"
#include "core/stages/where.h"
#include "engine/widgets/interface.h"
#include "handlers/player/settings.h"
#include "tables/StdFightUIHideElement.h"
#include "tables/StdFightUILayout.h"
#include "ui/common/help.h"
#include "ui/framework/ui_manager.h"
using namespace WARSHIP;

const TemplateOf<ArenaLayoutController> kTemplate{"ArenaLayout"};
void EditBattleLayout() { Open<ArenaLayoutController>(); }

constexpr int kRoyale = emBattleType_DiamondBattle, kOthers = 0;   // as the server tells layouts apart
// A part of the present scale for each step of the wheel: from 1 to 1.05, then to 1.1025.
constexpr float kWheelStep = 0.05f;
// The order matters: a ship's type is its place here plus 1, both for the names and for what is
// chosen in the list.
constexpr const char* kShipTypes[] = {"ID_Ship_XunYangJian", "ID_Ship_QuZhuJian", "ID_Ship_ZhanLieJian",
                                      "ID_Ship_HangMu",      "ID_Ship_QianTing",  "ID_Ship_Special"};

// Null outside a battle, so callers test it before use.
static Weak<PlayerShipController> Own() {
  return IsInBattle() ? PlayerShipController::GetMainPlayerController() : nullptr;
}
// The type has to be from 1 to 6; type 1 reads entry 0.
static std::string GetShipTypeName(int type) { return Localise(kShipTypes[type - 1]); }
static std::string GetBattleTypeName(bool isDiamondBattle) {
  return Localise(isDiamondBattle ? "ID_DiamondBattleTitle" : "ID_Other_BattleType");
}

// What the buttons stand for

namespace {
// The key is both the node's name and the key in mUiFireDic. A null inRoyales means the same
// picture in both kinds of battle.
struct Placeholder {
  const char *key, *text, *icon;
  const char* number = "";
  const char* inRoyales = nullptr;   // its picture there; "": it isn't there
};
}
// Some buttons share a text and differ by their number: SkillFire7 and SkillFire10 have the same
// name, followed by 1 and 2.
constexpr Placeholder kPlaceholders[] = {{"CommonFire", "ID_FightLayout_FireCommon", "shell"},
                                         {"SkillFire1", "ID_FightLayout_Fire1", "salvo"},
                                         {"SkillFire2", "ID_FightLayout_Fire2", "torpedo"},
                                         {"SkillFire3", "ID_FightLayout_Fire3", "attack+", "", "salvo"},
                                         {"SkillFire4", "ID_FightLayout_Fire4", "armour+", "", "salvo"},
                                         {"SkillFire5", "ID_FightLayout_Fire5", "speed+", "", "salvo"},
                                         {"SkillFire51", "ID_FightLayout_Fire51", "repair"},
                                         {"SkillFire7", "ID_FightLayout_Fire7", "crew", "1", "mine"},
                                         {"SkillFire8", "ID_FightLayout_Fire8", "radar", "1", ""},
                                         {"SkillFire9", "ID_FightLayout_Fire8", "smoke", "2", ""},
                                         {"SkillFire10", "ID_FightLayout_Fire7", "crew", "2", ""},
                                         {"SkillFire11", "ID_FightLayout_Fire11", "gear", "", ""},
                                         {"SkillFire12", "ID_FightLayout_Fire12", "fire", "", ""},
                                         {"ArenaItemSkill1", "ID_FightLayout_Fire30", "crate", "", ""},
                                         {"ArenaItemSkill2", "ID_FightLayout_Fire31", "crate", "", ""},
                                         {"ArenaItemSkill3", "ID_FightLayout_Fire32", "crate", "", ""},
                                         {"ArenaItemSkill4", "ID_FightLayout_Fire33", "crate", "", ""},
                                         {"ArenaItemSkill5", "ID_FightLayout_Fire34", "crate", "", ""},
                                         {"PetSkillFire", "ID_FightLayout_PetSkillFire", "pet_1_head"},
                                         {"PassiveSkillFire1", "ID_FightLayout_Passive", "energy", "1"},
                                         {"PassiveSkillFire2", "ID_FightLayout_Passive", "energy", "2"},
                                         {"PassiveSkillFire3", "ID_FightLayout_Passive", "energy", "3"},
                                         {"PassiveSkillFire4", "ID_FightLayout_Passive", "energy", "4"},
                                         {"RallyFireSkill", "", "signal"},
                                         {"DefendSkill", "", "armour"}};

void ArenaLayoutController::LoadResource() {
  // A second run would give each node another collider and another set of listeners.
  if (bInitUI) return;
  Screen::LoadResource();
  for (const auto& [id, row] : GetMetaDataMap<StdFightUIHideElement>())
    if (const auto node = GetUIGameObject(*mControls, row->elementName)) node->SetActive(false);
  InitControls();
  // Fills mUiFireDic, from which ShowForShipAndBattle takes the buttons, so it has to come first.
  InitPlaceholders();
  ShowForShipAndBattle();
}

// Each node takes touches as a whole; its own controls are deaf.
void ArenaLayoutController::InitControls() {
  for (const auto& [id, row] : GetMetaDataMap<StdFightUILayout>()) {
    const auto node = GetUIGameObject(*mControls, row->nodeName);
    if (!node) continue;
    // Done before the new collider is added, so that this loop can't turn that one off as well.
    for (const auto& collider : node->GetBelow<BoxCollider>(true)) collider->SetEnabled(false);
    BoxCollider& whole = node->Add<BoxCollider>();
    whole.center = GameUtil::ConvertVector(row->colliderCenter);
    // The same size from the table, times the scale, gives the frame that OnUpdate draws round the
    // selected node.
    whole.size = GameUtil::ConvertVector(row->colliderSize);
    EventListener& listener = EventListener::Get(*node);
    listener.onPress += {this, &ArenaLayoutController::OnPressUIElementZoom};
    listener.onDrag += {this, &ArenaLayoutController::OnDragUIElement};
    listener.onScroll += {this, &ArenaLayoutController::OnScrollUIElement};
  }
}

void ArenaLayoutController::InitPlaceholders() {
  for (const Placeholder& one : kPlaceholders) {
    const auto node = GetUIGameObject(*mControls, one.key);
    if (!node) continue;
    auto& button = mUiFireDic[one.key] = std::make_unique<ArenaLayoutBattleSkillButton>();
    button->Bind(*this, node);
    button->mSkillName.SetActive(true);
    button->mSkillName->text = Localise(one.text) + one.number;
    button->mSkillName->width = 64;
    button->mSkillName->fontSize = 11;
    button->mSkillName->pivot = Pivot::Centre;
    button->mSkillName.Object().position = {0, -16, 0};   // within its button: others stand round it
    for (const char* unused : {"BreakSprite", "Tag", "CanUpSkillEx"})
      if (const auto part = GetUIGameObject(*node, unused)) part->SetActive(false);
    // Covers are emptied rather than hidden: with a fill of 0 a filled sprite draws nothing. The
    // background stays whole.
    for (const auto& cover : node->GetBelow<Sprite>(true))
      if (!cover->Object().name.starts_with("Background")) cover->fillAmount = 0;
  }
}

void ArenaLayoutController::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  CameraEffectManager::EnableCameraBlur();
  // The battle's own interface is put away while its controls are edited here; HideUI brings it
  // back.
  if (const auto battle = GameManager::UIManager().GetStackUI<BattleUILogic>())
    mBattle.ParkAll(*battle->GetGameObject());
  // Outside a battle the kind that was edited last stays. It has to be settled before the next
  // line, which looks up the ship type for it.
  if (IsInBattle()) mIsDiamondBattle = BattleMode() == emBattleType_DiamondBattle;
  // In a battle it is the type of the player's ship, otherwise the one that HideUI kept.
  mShipType = Own() ? Own()->GetShipType() : LastEditedShipType(mIsDiamondBattle, mShipType);
  InitChoices();
  ShowLayout();
}
void ArenaLayoutController::HideUI() {
  KeepLastEditedShipType(mShipType, mIsDiamondBattle);
  CameraEffectManager::DisableCameraBlur();
  mBattle.Return();
  // If the screen closes under a finger, its release may never arrive, and a hold left over would
  // make the next press count as a second finger.
  mIsHeld = false;
  Screen::HideUI();
}

// In a battle it is about that ship and that battle.
void ArenaLayoutController::InitChoices() {
  // The lists are filled at each showing, and a battle leaves just one choice in each.
  mShipTypes->items.clear();
  mBattleTypes->items.clear();
  for (int type = 1; type <= int(std::size(kShipTypes)); ++type)
    if (!IsInBattle() || type == mShipType) mShipTypes->items.push_back(GetShipTypeName(type));
  // The royale comes second, and OnBattleTypeChosen relies on that: index 1 means royale.
  for (const bool isDiamondBattle : {false, true})
    if (!IsInBattle() || isDiamondBattle == mIsDiamondBattle)
      mBattleTypes->items.push_back(GetBattleTypeName(isDiamondBattle));
}

// What stands where

void ArenaLayoutController::ShowLayout() {
  mShipTypes->SetQuietly(GetShipTypeName(mShipType));
  mBattleTypes->SetQuietly(GetBattleTypeName(mIsDiamondBattle));
  // Defaults first, then the stored layout: what that one doesn't set would otherwise keep its
  // place from the ship shown before.
  ResetLayout();
  LoadLayout(*mControls, mShipType, mIsDiamondBattle);
  ShowForShipAndBattle();
  // What has just been loaded counts as unchanged, so leaving now asks nothing.
  mLayoutChange = false;
  // Without a selection OnUpdate hides the frame.
  mSelectUI = nullptr;
}

void ArenaLayoutController::ResetLayout() {
  for (const auto& [id, row] : GetMetaDataMap<StdFightUILayout>()) {
    const auto node = GetUIGameObject(*mControls, row->nodeName);
    if (!node) continue;
    node->position = GameUtil::ConvertVector(row->originPos);
    // The node that is scaled may be another than the one that is moved; ScaledBy finds it from
    // the row.
    if (const auto scaled = ScaledBy(*row, node)) scaled->scale = GameUtil::ConvertVector(row->originScale);
  }
  LoadAntiAircraftGunLayout(*mControls);
}
void ArenaLayoutController::RecommandLayout() {
  for (const auto& [id, row] : GetMetaDataMap<StdFightUILayout>()) {
    const auto node = GetUIGameObject(*mControls, row->nodeName);
    if (!node) continue;
    node->position = GameUtil::ConvertVector(row->recommandPos);
    // The recommended scale is a factor on the original one: 1.2 with a factor of 0.5 gives 0.6.
    if (const auto scaled = ScaledBy(*row, node))
      scaled->scale = GameUtil::ConvertVector(row->originScale) * row->recommandScale;
  }
  LoadAntiAircraftGunLayout(*mControls);
  // A recommended layout still has to be saved, so closing the screen after it asks first.
  mLayoutChange = true;
}

void ArenaLayoutController::ShowForShipAndBattle() {
  for (const Placeholder& one : kPlaceholders) {
    const auto button = mUiFireDic.TryGet(one.key);
    if (!button) continue;
    // True only in royales and for entries with a picture of their own there: SkillFire3 changes
    // from attack+ to salvo, while SkillFire1 keeps its salvo.
    const bool isOther = mIsDiamondBattle && one.inRoyales;
    (*button)->mIcon->path = Format("Skill/{0}", isOther ? one.inRoyales : one.icon);
    (*button)->SetRootActive(!isOther || *one.inRoyales);
  }
  const auto show = [this](const char* name, bool isShown) {
    if (const auto node = GetUIGameObject(*mControls, name)) node->SetActive(isShown);
  };
  // Whether a special ship has aircraft is known only from the player's own ship in a battle;
  // outside one she counts as having none.
  const bool isCarrier = mShipType == Ship_Type_HangMu,
             hasAircraft = isCarrier || (mShipType == Ship_Type_Special && Own() && Own()->HaveAirforce());
  const bool isByHand = !GameQuality::AutoCtlMode(), isRightHand = GameQuality::RightHandCam();
  show("SkillFire6Node", false);   // has the place of 7
  show("BulletViewNode", !isCarrier && !mIsDiamondBattle);
  show("AirforceViewNode", hasAircraft);
  // Missing only for carriers in royales.
  show("TopViewNode", !mIsDiamondBattle || !isCarrier);
  show("VoiceButtonNode", !mIsDiamondBattle);
  show("Passive", mIsDiamondBattle);
  // One of the two camera keys is shown, never both; the same goes for the two firing types below.
  show("CamZoomNode", isRightHand);
  show("CamZoomLNode", !isRightHand);
  show("ManualType", isByHand);
  show("AutoType", !isByHand);
}

// Touches

void ArenaLayoutController::Select(SceneObject& node) {
  // The node itself is scaled unless its row names another one, which is looked up below.
  mSelectUI = mScaleUI = &node;
  // Emptied first, so that a node without a row doesn't get the limits of the one before. It can
  // be moved, but not scaled.
  mLayout = Row<StdFightUILayout>();
  for (const auto& [id, row] : GetMetaDataMap<StdFightUILayout>())
    if (row->nodeName == node.name) mLayout = row;
  if (mLayout)
    if (const auto scaled = ScaledBy(*mLayout, mSelectUI)) mScaleUI = scaled;
}
void ArenaLayoutController::OnPressUIElementZoom(SceneObject& node, bool pressed) {
  // Only the release of the selected node ends the hold. With one finger on each of two nodes,
  // lifting the one that came second changes nothing.
  if (!pressed) return void(mIsHeld = mIsHeld && mSelectUI.Get() != &node);
  if (std::exchange(mIsHeld, true)) return;   // a second finger, on another one
  Select(node);
  // Makes the next pinch start afresh, with its own span and scale.
  mFingers = 0;
}
void ArenaLayoutController::OnDragUIElement(SceneObject&, glm::vec2 by) {
  // With two fingers down Pinch does the moving; doing it here as well would move the node twice.
  if (mSelectUI && mFingers < 2) MoveBy(by);
}
void ArenaLayoutController::OnScrollUIElement(SceneObject& node, float steps) {
  // The wheel needs no press: it selects the node it turns over, but doesn't hold it.
  Select(node);
  ScaleTo(mScaleUI->scale * (1 + steps * kWheelStep));
}

void ArenaLayoutController::OnUpdate() {
  mFrame.SetActive(bool(mSelectUI));
  if (!mSelectUI) return;
  const List<TouchPoint> fingers = FingersDown();
  if (mIsHeld && fingers.size() > 1) Pinch(fingers[0].point, glm::distance(fingers[0].point, fingers[1].point));
  // Set after Pinch, which needs the number from the frame before to notice that the second finger
  // has just come down.
  mFingers = mIsHeld ? int(fingers.size()) : 0;
  // Taken after Pinch, so that the frame already fits the new scale.
  const glm::vec3 size = GameUtil::ConvertVector(mLayout ? mLayout->colliderSize : "") * mScaleUI->scale;
  // The frame is 28 wider than the scaled control: 100 at a scale of 1.2 gives 148.
  mFrame->width = size.x + 28;
  mFrame->height = size.y + 28;
  mFrame.Object().SetWorldPosition(mSelectUI->WorldPosition());
}

void ArenaLayoutController::MoveBy(glm::vec2 way) {
  mSelectUI->position += glm::vec3(way, 0);
  mLayoutChange = true;
}
void ArenaLayoutController::Pinch(glm::vec2 finger, float span) {   // the first finger still moves it
  // The finger's place is stored even when the pinch has only begun, so that the next frame
  // measures its way from here.
  const glm::vec2 by = finger - std::exchange(touchPos1, finger);
  // The first frame with two fingers only notes the span and the scale to start from.
  if (mFingers < 2) {
    mSpan = span;
    zoomBegin = mScaleUI->scale;
    return;
  }
  if (by != glm::vec2(0)) MoveBy(by);
  // Reckoned from the start of the pinch, not from the last frame, so steps don't add up: a span
  // that grows from 200 to 300 gives 1.5 times the first scale. A span of 0 at the start would
  // divide by zero and scales nothing.
  if (mSpan > 0 && span != mSpan) ScaleTo(zoomBegin * (span / mSpan));
}
void ArenaLayoutController::ScaleTo(glm::vec3 scale) {
  mLayoutChange = true;
  // A scale beyond the limits is refused, not cut down to them: with a maximum of 1.5, a step from
  // 1.45 would give 1.5225, so it stays at 1.45.
  const auto fits = [this](float part) { return part >= mLayout->scaleMin && part <= mLayout->scaleMax; };
  // The row is tested first, because fits reads its limits.
  if (mLayout && fits(scale.x) && fits(scale.y)) mScaleUI->scale = scale;
}

// The buttons at the top

void ArenaLayoutController::AskAndThen(const char* question, Callback action) {
  ShowDialog(DialogData(Localise(question), Localise("ID_OK"), action, Localise("ID_Cancel")));
}
// The action runs at once, or later when the player agrees, or not at all. Whatever depends on his
// consent therefore belongs inside it.
void ArenaLayoutController::IfUnchanged(Callback action) {
  mLayoutChange ? AskAndThen("ID_Layout_Leave_Tips", action) : action();
}

void ArenaLayoutController::OnClickClose() {
  IfUnchanged({this, [this] { Close(); }});
}
void ArenaLayoutController::OnClickRecommend() { IfUnchanged({this, &ArenaLayoutController::RecommandLayout}); }
void ArenaLayoutController::OnClickReset() { IfUnchanged({this, &ArenaLayoutController::ResetLayout}); }
void ArenaLayoutController::OnClickSave() {
  AskAndThen("ID_Layout_Save_Tips", {this, &ArenaLayoutController::SaveLayout});
}
void ArenaLayoutController::OnClickHelp() { ShowHelp(Localise("ID_Layout_RuleText"), Localise("ID_Layout_RuleTitle")); }

void ArenaLayoutController::SaveLayout() {
  // Written out once, so that the server and the device get the same text.
  const std::string layout = LayoutOf(*mControls);
  SendServerSaveKeyboard(mIsDiamondBattle ? kRoyale : kOthers, mShipType, layout);
  KeepLayout(layout, mShipType, mIsDiamondBattle);
  mLayoutChange = false;
}

// Gives the number of items if the value isn't among them.
static int ChoiceIn(const PopupList& list) {
  return int(std::find(list.items.begin(), list.items.end(), list.Value()) - list.items.begin());
}
void ArenaLayoutController::OnShipTypeChosen() {
  // In a battle the list has a single entry, whose index says nothing about the type, so the
  // present one stays. Elsewhere the third entry has index 2 and gives type 3.
  const int type = IsInBattle() ? mShipType : ChoiceIn(*mShipTypes) + 1;
  mShipTypes->SetQuietly(GetShipTypeName(mShipType));   // until it is certain
  if (type != mShipType) ChangeLayoutShipType(type);
}
void ArenaLayoutController::OnBattleTypeChosen() {
  const bool isDiamondBattle = IsInBattle() ? mIsDiamondBattle : ChoiceIn(*mBattleTypes) == 1;
  // As with the ship types, the list goes back to the old name; ShowLayout sets the new one once
  // the change is made.
  mBattleTypes->SetQuietly(GetBattleTypeName(mIsDiamondBattle));
  if (isDiamondBattle != mIsDiamondBattle) ChangeLayoutBattleType(isDiamondBattle);
}
void ArenaLayoutController::ChangeLayoutShipType(int type) {
  // The type is captured by value, since the dialog may call this long after the method has
  // returned.
  IfUnchanged({this, [this, type] {
                 mShipType = type;
                 ShowLayout();
               }});
}
void ArenaLayoutController::ChangeLayoutBattleType(bool isDiamondBattle) {
  IfUnchanged({this, [this, isDiamondBattle] {
                 // Changed only on consent, so after a refusal the kind of battle still matches
                 // the controls on the screen.
                 mIsDiamondBattle = isDiamondBattle;
                 ShowLayout();
               }});
}
