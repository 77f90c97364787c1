// Cards that show what the rules and the player's fleet say of a ship.
#include "ui/cells/Common2025UIShip.h"

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/doors/lobby.h"
#include "core/lookups/items.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/ship_lists.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/QuickUI.h"
#include "ui/common/widgets/widget_setters.h"
#include "ui/framework/touch.h"

// Fills the cards of a ship: one for lists, one for a ship just drawn, and a plate over a ship in
// the scene. Each finds the player's AWarship and its StdWarship row and stops early without them,
// so the texts and pictures of the ship before stay. The id kept in mShipId ties the filling to
// what comes later, the score, the effect and the click that opens the ship, so a card must be
// filled before it is used.
static void OpenShip(int shipId) { QuickUI::ShowQuickUI(QuickUI_Specific_Ship, ToText(shipId)); }
// For the names of sprites, which are numbered 1 to 3; a quality of 0 becomes 1.
static int QualityOf(const StdWarship& ship) { return std::clamp(ship.Ship_Quality, 1, 3); }   // 4 looks like 3

// The parent takes over the scene object, while the caller owns the card that drives it. Null if
// the prefab can't be loaded, so callers have to check.
template <class Card>
static std::unique_ptr<Card> MakeCard(MemberOwner& owner, SceneObject& parent, const std::string& path, float scale) {
  auto object = ResourceManagerSubsystem::LoadResourceInstance(path);
  if (!object) return nullptr;
  SceneObject& made = parent.Adopt(std::move(object));
  made.position = glm::vec3(0);
  made.scale = glm::vec3(scale);
  auto card = std::make_unique<Card>();
  card->Bind(owner, &made);
  return card;
}

// In lists

std::unique_ptr<Common2025UIShip> Common2025UIShip::Create(MemberOwner& owner, SceneObject& parent, float scale) {
  return MakeCard<Common2025UIShip>(owner, parent, "Gui/DepotPrefab/ShipResearchFrameSub/goprefab2025UIShip", scale);
}

void Common2025UIShip::Init() {   // hints breathe and bob
  AddClickCallback(mRoot, {this, &Common2025UIShip::OnClick});
  mLeapTip->spriteName = "UpJianTou01";
  auto& fade = mTips->GetOrAdd<TweenAlpha>();
  fade.from = 1;
  fade.to = 0.6f;
  fade.style = Tweener::Style::PingPong;
  auto& move = mTips->GetOrAdd<TweenPosition>();
  // Bobs two units about the place the prefab gave it: resting at 10, it moves between 12 and 8.
  // That place is read once, here, so moving the hints later would not move the path.
  move.from = mTips->position + glm::vec3(0, 2, 0);
  move.to = mTips->position - glm::vec3(0, 2, 0);
  move.duration = 0.8f;
  move.style = Tweener::Style::PingPong;
}

void Common2025UIShip::OnClick() {
  // The screen's own action comes on top of opening the ship, not instead of it.
  if (mAction) mAction(mShipId);
  OpenShip(mShipId);
}

void Common2025UIShip::RefreshData() { RefreshData(GetAwarShip(mShipId)); }
void Common2025UIShip::RefreshData(const Ref<AWarship>& warship) {
  const auto ship = warship ? warship->GetStdWarship() : Row<StdWarship>();
  if (!ship) return;
  const bool isRefitted = ship->level >= kSixStars;
  mShipId = ship->id;
  mRoot->name = ToText(mShipId);
  mName->text = ship->name;
  SetShipPicture(*warship, *mPicture);
  mQuality->spriteName = Format("chuan_bg{0}", QualityOf(*ship));
  mType->spriteName = Format("shipType{0}", ship->type);
  mRefit.Set(&Sprite::spriteName, isRefitted ? "gaijian_hou" : "gaijian");
  mStars->spriteName = isRefitted ? "Star2" : "Star1";
  const float starWidth = mStars->height * (isRefitted ? 1 : 19 / 17.f);
  // The width counts whole stars: at a height of 17 a plain one is 19 wide, so level 3 makes 57.
  // The stars of a refitted ship are square, and a level above 5 still gets five.
  mStars->width = std::clamp(ship->level, 1, 5) * starWidth;
  mRank->text = Format("+{0}", warship->Rank());
  GameUtil::SetWidgetColor(&*mRank, isRefitted ? "F96734" : "FFFFFF");
  // Rank 0 stands for a ship that the player hasn't got; the click on a drawn card goes by the
  // same rule.
  mLock.SetActive(warship->Rank() == 0);
  // Looks the ship up again by mShipId, so it has to come after that is set.
  UpdateScore();
  ShowHints(*warship);
}

// Can be called alone when only the score has changed. A ship that isn't found counts as 0, which
// hides the score.
void Common2025UIShip::UpdateScore() {
  const auto warship = GetAwarShip(mShipId);
  const std::uint32_t score = warship ? warship->GetServerShipCapacity() : 0;
  mScore->text = GameUtil::SpiltMoney(score);
  mScoreNode.SetActive(score != 0);
}

void Common2025UIShip::ShowHints(const AWarship& warship) {
  using namespace ShipAdvancement;
  mProgress.SetActive(HasZoom(warship));
  // Step i lights up once the level is above i: level 3 lights the first three of five.
  for (int i = 0; i < 5; ++i) mSteps[i].SetActive(i < GetZoomLv(warship));
  mLeapTip.SetActive(IsPermitUpZoomLv(warship));
  const bool canRise = JudgeShipIsNotStageUp(warship);
  // One arrow serves two hints; if both hold, the sprite for rising in rank wins over the one for
  // promotion.
  mRankTip->spriteName = canRise ? "UpJianTou02" : "UpJianTou03";
  mRankTip.SetActive(canRise || CanPromoteSixShip(warship));
  // Last, because the lines above decide which hints are there to be laid out.
  if (const auto grid = mTips->Get<Grid>()) grid->Reposition();
}

// Drawn

void Common2025UILotteryShip::Init() { AddClickCallback(mRoot, {this, &Common2025UILotteryShip::OnClick}); }

void Common2025UILotteryShip::RefreshData(const CommonShipConvertItemData& convert) {
  // Stands before the early return, so that a card filled again doesn't keep the effect of the
  // ship before, whatever is found.
  mEffect.SetActive(false);
  const auto warship = GetAwarShip(convert.ShipId);
  const auto ship = warship ? warship->GetStdWarship() : Row<StdWarship>();
  if (!ship) return;
  mShipId = ship->id;
  mRoot->name = ToText(mShipId);
  mName->text = ship->name;
  mQuality->path = Format("Gui/Textures/MilitarySuppliesRaffle/lianChouCard0{0}", QualityOf(*ship));
  mPicture->path = PathManager::GetShipIconPath(ship->icon_id);
  mType->spriteName = Format("shipType{0}", ship->type);
  // New needs both, no items and a Param of 0, so a card marked as highest is never marked as new
  // too.
  mNew.SetActive(convert.Items.empty() && convert.Param == 0);
  mIsHighest.SetActive(convert.Param == 1);
  ShowConversion(*warship, *ship, convert.Items);
}

void Common2025UILotteryShip::ShowConversion(const AWarship& warship, const StdWarship& ship,
                                             const List<Common2023ItemData>& items) {
  constexpr int kAll = 9999;
  // Only the first item counts, and only if it is this ship's own ZoomId_lottery; after any other
  // conversion these parts stay hidden.
  const bool isIncrease = !items.empty() && int(items[0].ItemId) == ship.ZoomId_lottery;
  mItemIcon->path.clear();
  mItemCount->text = isIncrease ? ToText(items[0].ItemCount) : "";
  mItemIcon.SetActive(isIncrease);
  mItemCount.SetActive(isIncrease);
  mItemName.SetActive(isIncrease);
  mMayLeap.SetActive(false);
  if (!isIncrease) return;
  GameUtil::SetCurrency(&*mItemIcon, int(items[0].ItemId));
  mItemName->text = GameUtil::GetItemName(int(items[0].ItemId));
  const int reach = ShipAdvancement::GetPermitUpMaxZoomLv(warship);
  // A reach of exactly kAll picks the wording for the maximum.
  mMayLeap->text = Localise(reach == kAll ? "ID_ObtainWarShipItemUseLeapMax" : "ID_ObtainWarShipItemUseLeap");
  // Offered only while there are levels left to leap: shown at level 4 with a reach of 5, hidden
  // at 5.
  mMayLeap.SetActive(ShipAdvancement::GetZoomLv(warship) < reach);
}

void Common2025UILotteryShip::PlayEffects() {
  const auto ship = FindMetaData<StdWarship>(mShipId);
  // Tests the quality as the table has it, so 3 and 4 both get the effect. Play it after
  // RefreshData, which stores the id and hides the effect again.
  if (!ship || ship->Ship_Quality <= 2 || !mEffect) return;
  mEffect.SetActive(true);
  mEffect->Play();
}

void Common2025UILotteryShip::OnClick() {   // her six-star self, if the player has that
  int target = mShipId;
  if (const auto warship = GetAwarShip(mShipId)) {
    const auto sixStars = GetSixShip(warship);
    // Without a six-star self, or with one of rank 0, the drawn ship itself is opened.
    if (sixStars && sixStars->Rank() != 0) target = int(sixStars->StdWarshipID());
  }
  RevertDrawCards();
  OpenShip(target);
}

// Over a ship in the scene

void CommonShipQualify::Refresh(Row<StdWarship> ship) {
  if (!ship) return;
  static constexpr const char* names[] = {"ID_collection_41_system", "ID_collection_40_system",
                                          "ID_collection_39_system", "ID_collection_39_system"};
  mSign.Set(&Sprite::spriteName, Format("shipPinjie0{0}", QualityOf(*ship)));
  const int quality = ship->Ship_Quality;
  // Guards the index into names. The sign above is set for any quality, but outside 1 to 4 the
  // words stay as they were. Qualities 3 and 4 share a word, and mAdvanced tells them apart.
  if (quality < 1 || quality > 4) return;
  mWord.Set(&Label::text, Localise(names[quality - 1]));
  mAdvanced.SetActive(quality == 4);
  mAdvanced.Set(&Label::text, Localise("ID_collection_38_system"));
}

std::unique_ptr<Common2025UIPrefabShipInfo> Common2025UIPrefabShipInfo::Create(MemberOwner& owner,
                                                                               SceneObject& parent) {
  auto plate = MakeCard<Common2025UIPrefabShipInfo>(owner, parent, "Gui/DepotPrefab/Common2025UIPrefabShipInfo", 1);
  if (plate) plate->GetGameObject()->name = "Common2025UIPrefabShipInfo";
  return plate;
}

void Common2025UIPrefabShipInfo::Init() { AddClickCallback(mRoot, {this, &Common2025UIPrefabShipInfo::OnClick}); }

void Common2025UIPrefabShipInfo::Refresh(int id, glm::vec3 position, int mode) {
  // Id and place are set before the look-up, so the plate moves, and a click goes by the new id,
  // even if the ship isn't found.
  mShipId = id;
  mRoot->position = position;
  const auto warship = GetAwarShip(id);
  const auto ship = warship ? warship->GetStdWarship() : Row<StdWarship>();
  if (!ship) return;
  // Any other mode leaves pointer and ground as they are. Only mode 2 colours the ground by
  // quality.
  if (mode == 1 || mode == 2) {
    mPointer.Set(&Sprite::spriteName, mode == 2 ? "nameDi" : "shipTextDi2");
    mGround.Set(&Sprite::spriteName, mode == 2 ? Format("PinzhiDi0{0}", QualityOf(*ship)) : "shipTextDi");
  }
  mQualify->Refresh(ship);
  mName->text = ship->name;
  mType->spriteName = Format("shipType{0}", ship->type);
}

void Common2025UIPrefabShipInfo::OnClick() {
  // The plate answers clicks only while mTouched is active, so that node is its switch.
  if (!mTouched.IsActive()) return;
  RevertDrawCards();
  OpenShip(mShipId);
}

// Has to be called before PlayTweenAlpha, which does nothing while mFade is null. The duration set
// here is only a start, since each play brings its own.
void Common2025UIPrefabShipInfo::AddCommonTweenAlpha() {
  mRoot->GetOrAdd<Widget>();
  mFade = &mRoot->GetOrAdd<TweenAlpha>();
  mFade->style = Tweener::Style::Once;
  mFade->duration = 1;
  mFade->tweenGroup = 10;
}
void Common2025UIPrefabShipInfo::PlayTweenAlpha(float startDelay, float duration) {
  if (!mFade) return;
  mFade->duration = duration;
  mFade->delay = startDelay;
  mFade->from = 0.01f;
  mFade->to = 1;
  // Comes after the new values, so that a replay begins at 0.01 again and not where the last one
  // ended.
  mFade->ResetToBeginning();
  mFade->PlayForward();
}
