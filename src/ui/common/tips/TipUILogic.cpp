// Explanations beside what the player holds down.
#include "ui/common/tips/TipUILogic.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/tween.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/gui_timer.h"
#include "ui/framework/ui_manager.h"

const TemplateOf<TipUILogic> kTip{"TipsFrame"};
const TemplateOf<PolicyTipUILogic> kPolicyTip{"PolicyTipsFrame"};

void ShowTip(const TipData& Data, Weak<SceneObject> Owner) { GetUI<TipUILogic>().Show(Data, Owner); }
void HideTip(bool byClick) {
  // With the new tips, only a click hides it here; otherwise the tip itself decides when the
  // finger is up.
  if (byClick || !GameUtil::IsUseNewTips()) GetUI<TipUILogic>().HideUI();
}
void ShowPolicyTip(const PolicyTipData& Data, Weak<SceneObject> Owner) { GetUI<PolicyTipUILogic>().Show(Data, Owner); }
void HidePolicyTip() { GetUI<PolicyTipUILogic>().HideUI(); }

TipData::TipData(int cfgID) : mcfgID(cfgID) {
  const auto stuff = GetMetaData<StdItem_Stuff>(cfgID);
  if (!stuff) return;
  const std::string special = Localise(stuff->tips_special.key);
  mIsExpMember = GameUtil::ItemIsExpMember(*stuff);
  Tex = GameUtil::GetItemTexture2DPath(*stuff, stuff->item_type == EItemType_Member);
  Name = Format("[ffff00]{0}[-]", stuff->item_name);
  Desc = GameUtil::GetItemDesc(stuff);
  Source = ToText(stuff->item_source);
  // A special source goes on its own line below the usual one, or stands alone if there is none.
  if (!special.empty()) Source += (Source.empty() ? "" : "\n") + special;
  Star = mIsExpMember ? 0 : stuff->warshiporweapon_star;
  mType = Tip_Auto;
  mSize = 120;
}

AnyTip::AnyTip(const char* ground) : mBg(this, ground) { OnUIShown += {this, &AnyTip::OnOtherScreen}; }
AnyTip::~AnyTip() = default;

void AnyTip::OnOtherScreen() {   // which it would cover
  if (mRoot) HideUI();
}

// Starts the wait for a tip. Its owner and side are kept until Appear places it, and a tip asked
// for without an owner isn't tied to one.
void AnyTip::ShowAfter(float seconds, Weak<SceneObject> owner, TipsType side) {
  mBeside = owner;
  mSide = side;
  mHasOwner = bool(owner);
  mIsHeld = !FingersDown().empty();   // tests and scripts may ask without one
  // A new request replaces the one that still waits, so two presses in a row don't bring up two
  // tips.
  UnregisteTimer(mPress);
  mPress = RegisteAndStartTimer(seconds, {this, &AnyTip::Appear}, false, true);
}

// Also calls off a tip that hasn't appeared yet; with the timer left running, it would come up
// after it was hidden.
void AnyTip::HideUI() {
  mHasOwner = false;
  UnregisteTimer(mPress);
  Screen::HideUI();
}

// Whoever was pressed may be gone before it could tell that the finger is up. A tip that stays goes with its page.
void AnyTip::OnUpdate() {
  Screen::OnUpdate();
  // Returns at once, so that OnRelease isn't called for a tip that has just been hidden.
  if (mHasOwner && !(mBeside && mBeside->IsActiveInHierarchy())) return HideUI();
  if (mIsHeld && FingersDown().empty()) {
    // Cleared first, so OnRelease is told once for a press and a tip that stays isn't asked again
    // on the next update.
    mIsHeld = false;
    OnRelease();
  }
}

void AnyTip::Appear() {
  // A press that ended during the wait shows nothing, unless the tip stays. If there was no finger
  // at the start, mIsHeld is false and the tip appears.
  if (!Stays() && mIsHeld && FingersDown().empty()) return;
  ShowUI();
  // After ShowUI, because placing needs the root and the size of the ground.
  if (mBeside) PlaceBeside(*mBeside);
  mRoot->scale = glm::vec3(0.5f);
  TweenScale::Begin(*mRoot, 0.1f, glm::vec3(1));
}

// To the left, in line or to the right; below, in line or above: -1, 0, 1.
static glm::vec2 DirectionOf(TipsType side) {
  // Indexed by TipsType, so the order must match that of the enum. Tip_Auto and what follows it
  // have no entry and give no direction, which puts the tip on its owner.
  static constexpr glm::vec2 directions[] = {{-1, 0}, {-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}};
  return side < Tip_Auto ? directions[side] : glm::vec2(0);
}

static TipsType SideWithRoom(glm::vec2 place, glm::vec2 screen) {
  // The tip goes to where the screen is free. On a screen of 1000 by 600, an owner at (-350, 100)
  // is left of -300 and above 60, so the tip stands to its right and below.
  const bool isHigh = place.y > 0.1f * screen.y;   // 0 is the middle
  if (place.x < -0.3f * screen.x) return isHigh ? Tip_Right_Bottom : Tip_Right_Top;
  if (place.x > 0.3f * screen.x) return isHigh ? Tip_Lift_Bottom : Tip_Left_Top;
  return isHigh ? Tip_Bottom : Tip_Top;
}

void AnyTip::PlaceBeside(const SceneObject& owner) {
  const DesignSize size = InterfaceSize();
  const glm::vec2 screen(size.width, size.height), own(mBg->width, mBg->height), place = PlaceOnScreen(owner);
  const glm::vec2 direction = DirectionOf(mSide == Tip_Auto ? SideWithRoom(place, screen) : mSide);
  const auto box = owner.Get<BoxCollider>();
  // An owner without a collider counts as a point, and only the tip's own size keeps it away.
  const glm::vec4 bounds = box ? box->LocalBounds() : glm::vec4(0);
  const glm::vec2 pressed = glm::vec2(bounds.z - bounds.x, bounds.w - bounds.y) * ScreenScale(owner);
  // At a corner it stands above or below, and reaches out to the side.
  const glm::vec2 gap = direction.y == 0 ? pressed + own : glm::vec2(own.x, (pressed.y + own.y) * 1.05f);
  // How far the centre may go from the middle: a tip 300 wide on a screen of 1000 gets 350 to each
  // side. One larger than the screen gets 0 and is centred; a negative room would turn the limits
  // of clamp round.
  const glm::vec2 room = glm::max(screen - own, glm::vec2(0)) / 2.f;
  // The gap holds whole sizes, so half of it lies between the centres: an owner 80 wide and a tip
  // 300 wide stand 190 apart, edge to edge.
  mRoot->position = glm::vec3(glm::clamp(place + direction * gap / 2.f, -room, room), mRoot->position.z);
}

void TipUILogic::Show(const TipData& data, Weak<SceneObject> owner) {
  mData = data;
  // OnRelease compares this with the place where the finger was lifted.
  mTouch = LastHitPoint();
  ShowAfter(0.3f, owner, data.mType);
}

void TipUILogic::ReloadDatas() {
  const auto item = FindMetaData<StdItem_Stuff>(mData.mcfgID);
  mNameLebal->text = mData.Name;
  mDescLabel->text = mData.Desc;
  mSourceLabel->text = mData.Source;
  mPicture->spriteName = GameUtil::GoodsFrame(item ? item->item_quality : 0);
  mIcon.SetActive(!mData.Tex.empty());
  mIcon->path = mData.Tex;
  mStarSprite.SetActive(mData.Star != 0 && !mData.mIsExpMember);
  mStarSprite->spriteName = PlayerShipHelper::GetShipStar(mData.Star);
  mExpSprite.SetActive(mData.mIsExpMember);
  mMask.SetActive(false);
  // Before FitToContent, which asks whether the sources are shown to decide on the line and the
  // height. With the old tips, 0 is passed instead of the item.
  ItemGainPn->InitItems(GameUtil::IsUseNewTips() ? mData.mcfgID : 0);
  FitToContent();
}

// As high as its texts and sources need.
void TipUILogic::FitToContent() {
  constexpr float kEdge = 16;
  mSourceLabel.SetActive(!mData.Source.empty());
  mLine.SetActive(!mData.Source.empty() || ItemGainPn.IsActive());
  // The labels need their final heights before the table is arranged, and the table before its
  // bounds are measured: contents 200 high make a ground of 232.
  for (Label* label : {&*mDescLabel, &*mSourceLabel}) {
    label->overflow = Label::Overflow::ResizeHeight;
    label->Fit();
  }
  mTip->pivot = Pivot::Centre;
  mTip->Reposition();
  mBg->height = BoundsOf(mTip.Object(), mTip.Object()).Size().y + 2 * kEdge;
}

// One with sources stays for the player to choose, unless the finger went elsewhere. A key has none for the ground
// beside it, which closes it.
void TipUILogic::OnRelease() {
  // Lifted 50 away from where the press began, it may stay; at 80 it closes. The mask is switched
  // on only now, so that a touch beside the tip closes it.
  const bool stays = ItemGainPn.IsActive() && !gIsKeyLightOn && glm::distance(mTouch, LastHitPoint()) < 75;
  stays ? mMask.SetActive(true) : HideUI();
}

void PolicyTipUILogic::Show(const PolicyTipData& data, Weak<SceneObject> owner) {
  mData = data;
  ShowAfter(0.1f, owner, data.mType);
}

void PolicyTipUILogic::ReloadDatas() {
  mNameLebal->text = mData.Name;
  mDescLabel->text = mData.Desc;
  mValue1->text = mData.PolicyDesc1;
  mValue2->text = mData.PolicyDesc2;
  if (!mData.Tex.empty()) mIcon->path = mData.Tex;
  // This node may be missing from the template, so it is tested before use.
  if (mTypeIcon && !mData.TypeTex.empty()) mTypeIcon->path = mData.TypeTex;
}
