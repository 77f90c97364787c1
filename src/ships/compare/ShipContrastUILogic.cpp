// Lists ships, takes those that are let go over a half, and shows both.
#include "ships/compare/ShipContrastUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_names.h"
#include "data/global/battle/battle_items.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/six_star_skills.h"
#include "data/global/ships/warships.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "tables/StdWarship.h"
#include "ui/cells/ShipContrastDragDropItem.h"

// Fills a list of ships by type and stars, and lets the player drag one of them to either side of
// a comparison. OnOpen puts the given ship on the left and sets the list to match her. A drag
// starts in Pick, which sets mPicked, and ends in OnShipItemDragDropEnd, which checks mPicked
// before she becomes the left or the right ship. Two ships that are compared have the same type
// and different ids, so a new ship on the left can empty the right side.
const TemplateOf<ShipContrastUILogic> kTemplate{"ShipContrastFrame"};

void ShipContrastUILogic::LoadResource() {
  // A repeated call must stop here, or the drag layer would get a second DragDropRoot.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mDragLayer->Add<DragDropRoot>();
  // The type follows from the place in mTabs: the first tab gets 1, the fifth gets 5.
  for (int i = 0; i < kTypes; ++i) mTabs[i]->type = i + 1;
}

void ShipContrastUILogic::OnOpen(const Any& param) {
  // Opened without a ship, the screen keeps its sides, type and filter from before.
  if (const auto* ship = param.TryGet<Ref<AWarship>>(); ship && *ship) {
    const auto row = (*ship)->GetStdWarship();
    mPicked = *ship;
    // Has to run before mLeftShip is replaced: the old left ship stands for the type that the
    // right one shares.
    if (mLeftShip && mLeftShip->GetStdWarship()->type != row->type) mRightShip = nullptr;
    mLeftShip = *ship;
    // With A on the left and B on the right, opening with B moves her to the left and leaves the
    // right empty.
    if (mRightShip && mRightShip->StdWarshipID() == mLeftShip->StdWarshipID()) mRightShip = nullptr;
    mFilter.stars = row->level;
    mFilter.isPromote = row->level == kSixStars;
    // A ship whose type is above 5 has no tab, so the list falls back to a type that has one.
    mType = row->type <= kTypes ? row->type : int(Ship_Type_XunYangJian);
  }
  mScreenBtns.SetActive(false);
}
void ShipContrastUILogic::ShowUI(const Any& param) {
  if (mRightShip) mRightShip = GetAwarShip(int(mRightShip->StdWarshipID()));   // she may be his by now
  Screen::ShowUI(param);
}

void ShipContrastUILogic::ReloadDatas() {
  ListShips();
  ShowSides();
}

// The list

void ShipContrastUILogic::TypeTab::OnChange() {
  // The tab that goes off reports a change too; only the one that goes on may choose the type.
  if (mToggle->Value()) Owner<ShipContrastUILogic>().SelectType(type);
}
void ShipContrastUILogic::SelectType(int type) {
  if (type == Ship_Type_HangMu && !GameUtil::IsDomesticArea() &&
      !GameUtil::IsFunctionActive(FunctionSwitch::CarrierResearch))
    ShowToast(Localise("ID_WorkNotPublic"));
  else
    mType = type;
  mScreenBtns.SetActive(false);
  // Needed after a refusal as well: mType is unchanged then, and ListShips sets the tabs from it,
  // which moves the mark back.
  ListShips();
  mShipItems.ShowFromStart();
}
void ShipContrastUILogic::OnScreenStarBtnClick(SceneObject& button) {
  // The last character of the button's name is the number of stars: "BtnScreen4" gives '4' - '0' =
  // 4. A name must therefore end in a single digit.
  mFilter.stars = button.name.back() - '0';
  mFilter.isPromote = mFilter.stars == kSixStars;
  mScreenBtns.SetActive(false);
  ListShips();
  mShipItems.ShowFromStart();
}

void ShipContrastUILogic::ListShips() {
  mShips.clear();
  for (const TreeSection& section : SectionsOf(mType, mFilter))
    for (const auto& ship : section.ships)
      if (!mShips.Contains(ship)) mShips.push_back(ship);
  mShipItems.Fill(mShips.size());
  // Set quietly because a reported change would lead through SelectType back into this method.
  for (const auto& tab : mTabs) tab->mToggle->SetQuietly(tab->type == mType);
  mStars->spriteName = GameUtil::GetUIBigStarLevelName(mFilter.stars);
}

void ShipContrastUILogic::ShipContrasItem::Init() {
  auto& drag = mRoot->Add<ShipContrastDragDropItem>();
  drag.cloneOnDrag = true;
  drag.restriction = DragDropItem::Restriction::Vertical;   // sideways the list moves
  auto& screen = Owner<ShipContrastUILogic>();
  drag.OnDragDropStartDelegate = [&screen](Weak<SceneObject> dragged) {
    // The id comes from the component on the dragged object, so the handlers need to capture
    // nothing but the screen.
    screen.Pick(dragged->Get<ShipContrastDragDropItem>()->ShipId);
  };
  drag.OnDragDropEndDelegate = [&screen](Weak<SceneObject> dragged) { screen.OnShipItemDragDropEnd(*dragged); };
}
void ShipContrastUILogic::ShipContrasItem::Init(const AWarship& ship, bool isPicked) {
  mFace->Show(ship, ShipFace::Page);
  mHighlight.SetActive(isPicked);
  mRoot->Get<ShipContrastDragDropItem>()->ShipId = int(ship.StdWarshipID());
}
void ShipContrastUILogic::ShowShip(ShipContrasItem& cell, int row) {
  // Compared by id and not by reference, so the mark holds even if the list has another object for
  // the same ship.
  cell.Init(*mShips[row], mPicked && mPicked->StdWarshipID() == mShips[row]->StdWarshipID());
}

// The halves

void ShipContrastUILogic::Pick(int shipId) {
  // An id of 0 drops the pick and turns all highlights off. The cells are changed in place,
  // without a new Fill.
  mPicked = shipId ? GetAwarShip(shipId) : nullptr;
  for (int i = 0; i < mShipItems.Size(); ++i) {
    auto& cell = mShipItems[i];
    cell.mHighlight.SetActive(shipId && cell.GetGameObject()->Get<ShipContrastDragDropItem>()->ShipId == shipId);
  }
}

void ShipContrastUILogic::OnShipItemDragDropEnd(const SceneObject& dragged) {
  const glm::vec3 place = dragged.WorldPosition();
  const bool isLeft = place.x <= mRoot->WorldPosition().x;
  // The order matters: the checks dereference mPicked, and they show a toast when they refuse,
  // which must not happen for a ship that is merely dropped back on the list. A drop exactly on
  // the middle line counts as left.
  const bool isTaken = mPicked && place.y > mBelow->WorldPosition().y &&
                       (isLeft ? CheckUpdateLeftShipInfo() : CheckUpdateRightShipInfo());
  if (!isTaken) return Pick(0);
  if (!isLeft) {
    mRightShip = mPicked;
  } else {
    if (mLeftShip && mLeftShip->GetStdWarship()->type != mPicked->GetStdWarship()->type) mRightShip = nullptr;
    mLeftShip = mPicked;
  }
  ShowSides();
}

static bool Refuse(const char* why) {
  ShowToast(Localise(why));
  return false;
}
static bool AreSame(const Ref<AWarship>& one, const Ref<AWarship>& other) {
  return one && one->StdWarshipID() == other->StdWarshipID();
}
// A different type is no reason to refuse here, since the caller then empties the right side.
bool ShipContrastUILogic::CheckUpdateLeftShipInfo() const {
  return !AreSame(mRightShip, mPicked) || Refuse("ID_Comparison_WarshipSame");
}
bool ShipContrastUILogic::CheckUpdateRightShipInfo() const {
  // The left ship sets the type that the right one must have, so she has to be there first.
  if (!mLeftShip) return Refuse("ID_Comparison_WarshipSelect");
  if (mLeftShip->GetStdWarship()->type != mPicked->GetStdWarship()->type) return Refuse("ID_Comparison_WarshipLimit");
  return !AreSame(mLeftShip, mPicked) || Refuse("ID_Comparison_WarshipSame");
}

void ShipContrastUILogic::ShowSides() {
  mLeft->Show(mLeftShip, nullptr);
  mRight->Show(mRightShip, mLeftShip);
}
void ShipContrastUILogic::Side::Show(const Ref<AWarship>& ship, const Ref<AWarship>& other) {
  mEmpty.SetActive(!ship);
  mInfo.SetActive(bool(ship));
  // Called before the return, so that the figures are updated for an empty side too.
  mFigures->UpdateShipContrast(ship, other);
  if (!ship) return;
  mFace->Show(*ship, ShipFace::Page);
  ShowSkills(*ship);
  const auto items = SuppliesOf(*ship);
  mSuppliesTitle.SetActive(!items.empty());
  mSupplies.Fill(items.size(), [&](ShipSupply& cell, int i) { cell.Show(items[i]); });
}
void ShipContrastUILogic::Side::ShowSkills(const AWarship& ship) {
  // A ship of rank 0 is shown with the skills of rank 1.
  const int id = int(ship.StdWarshipID()), rank = std::max(int(ship.Rank()), 1);
  const auto skills = ship.GetStdWarship()->level == kSixStars ? SixStarSkillsAt(id, rank) : List<SixStarSkill>();
  mSkills.Fill(skills.size(), [&](ShipUpgradeSKillItem& cell, int i) {
    cell.Init(skills[i].skill, id, std::uint32_t(rank), Tip_Left, true, true, 0);
  });
}
