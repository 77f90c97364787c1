// Draws the tree once, and what changes in it by itself when the server tells of works.
#include "port/factories/ProductionScreen.h"

#include "core/doors/dialogs.h"
#include "core/doors/port.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "data/global/port/building_levels.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_view.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"
using namespace NavalPortHelper;

// Lets the player pick a product of a factory by kind, group and cell, then start, cancel or speed
// up its work. ShowTree filters the factory's products by the chosen kind and fills the groups;
// ShowProduct and ShowCount then draw the selected product and its price. ShowWorks refreshes
// marks and details without rebuilding the tree. The selection is kept as an id, and works are
// looked up afresh whenever they are needed.
const TemplateOf<NavalPortArsenalProduceFrameUILogic> kArsenal{"NavalPortArsenalProduceFrame"};
const TemplateOf<NavalPortShipyardProduceFrameUILogic> kShipyard{"NavalPortShipyardProduceFrame"};
NavalPortArsenalProduceFrameUILogic::NavalPortArsenalProduceFrameUILogic()
    : ProductionScreen(FactoryOf(BING_GONG_CHANG)) {}
NavalPortShipyardProduceFrameUILogic::NavalPortShipyardProduceFrameUILogic() : ProductionScreen(FactoryOf(CHUAN_WU)) {}

int ProductionScreen::Level() const {
  return int(Datas<PortBuildings>().GetNavalBuildingLevel(std::uint32_t(mFactory.buildingId)));
}
Ref<PortWorks::Work> ProductionScreen::WorkOf(std::uint32_t product) const {
  return Datas<PortWorks>().GetNavalPortProductWork(mFactory.buildingId, product, std::uint32_t(mFactory.workType));
}
// Null if the selected id isn't in the current kind. The pointer goes into mProducts, so it must
// not be kept across ShowTree, which replaces that list.
const Product* ProductionScreen::Chosen() const {
  const auto found = std::ranges::find(mProducts, mSelectProduceId, &Product::id);
  return found == mProducts.end() ? nullptr : &*found;
}

void ProductionScreen::OnOpen(const Any&) {
  constexpr int kUnfolds = 90;
  // A default kind is chosen only the first time; FollowWork comes second so that a running work
  // can override it.
  if (!mHasKind) ChooseKind();
  FollowWork();
  UISoundPlayer::PlayUISound(kUnfolds);
}
// Selects the product of the first work in the list. With no work the earlier selection stays.
void ProductionScreen::FollowWork() {
  const auto works = Datas<PortWorks>().GetNavalWorkList(std::uint32_t(mFactory.buildingId), mFactory.workType);
  if (works.empty()) return;
  for (const Product& product : mFactory.products()) {
    const bool hasKind = product.class_1 >= 1 && product.class_1 <= int(mFactory.kinds.size());
    if (product.id != works[0]->produceid || !hasKind) continue;
    mHasKind = true;
    // Kinds count from 1 in the product rows and from 0 in the tags, so class_1 of 3 selects tag
    // 2.
    mKinds.SetCurTagIndex(product.class_1 - 1);
    mSelectProduceGroup = product.class_2;
    // The count survives if the same product is followed again.
    if (mSelectProduceId != product.id) mProductionNum = 1;
    mSelectProduceId = product.id;
  }
}
void ProductionScreen::ChooseKind() {
  const auto open = std::ranges::find_if(
      mFactory.kinds, [](const Factory::Kind& kind) { return GameUtil::IsFunctionActive(kind.function); });
  // With every kind switched off mHasKind stays false, and ShowTree then looks for kind 0, which
  // none of the tags stands for.
  if (open == mFactory.kinds.end()) return;
  mHasKind = true;
  mKinds.SetCurTagIndex(int(open - mFactory.kinds.begin()));
}

void ProductionScreen::ReloadDatas() {
  // Kinds that are switched off are hidden, not left out, so a tag's index still matches its place
  // in mFactory.kinds.
  mKinds.Fill(mFactory.kinds.size(), [&](LabelledTag& tag, int i) {
    tag.mLabel->text = Localise(mFactory.kinds[i].name);
    tag.SetRootActive(GameUtil::IsFunctionActive(mFactory.kinds[i].function));
  });
  ShowTree();
  ShowProduct();
}
void ProductionScreen::OnKind(int) {
  // Id 0 clears the selection, so that ShowTree picks the first product of the new kind.
  mSelectProduceId = 0;
  mSelectProduceGroup = 0;
  mProductionNum = 1;
  ShowTree();
  ShowProduct();
  if (const auto scroll = mGroups.GetParentScrollView()) scroll->ResetPosition();
}

void ProductionScreen::ShowTree() {
  const int kind = mHasKind ? mKinds.CurTagIndex() + 1 : 0, level = Level();
  mProducts = mFactory.products();
  std::erase_if(mProducts, [=](const Product& product) { return product.class_1 != kind; });
  List<int> groups;   // as the rules list them
  for (const Product& product : mProducts)
    if (!groups.Contains(product.class_2)) groups.push_back(product.class_2);
  // Takes the first product in the rules' order, before the sorting below, so it need not be the
  // top cell of its group.
  if (!Chosen() && !mProducts.empty()) {
    const Product& first = mProducts[0];
    mSelectProduceId = first.id;
    mSelectProduceGroup = first.class_2;
    mProductionNum = 1;
  }

  // What is being made comes first, what is locked last.
  const auto place = [&](const Product& product) {
    // False sorts before true. At level 5 a product in work leads even if it is locked, then come
    // the unlocked ones, and one that unlocks at 8 goes last; sort and ItemId settle the rest.
    return std::tuple(!WorkOf(product.id), product.UnLockLeve > level, product.sort, product.ItemId);
  };
  mGroups.Fill(groups.size(), [&](ProductGroup& group, int i) {
    List<Product> products = mProducts;
    std::erase_if(products, [&](const Product& product) { return product.class_2 != groups[i]; });
    std::ranges::stable_sort(products, {}, place);
    group.Show(groups[i], products);
  });
}

void ProductionScreen::ProductGroup::Show(int id, const List<Product>& products) {
  const auto& screen = Owner<ProductionScreen>();
  const Factory::Kind& kind = screen.Kind();
  const bool isOfShips = screen.mKinds.CurTagIndex() == 0;
  mGroupId = id;
  mProducts = products;
  // Group ids count from 1: with three names, id 2 takes kind.groups[1], while ids 0 and 4 take
  // the common name.
  mNameLabel->text = Localise(id >= 1 && id <= int(kind.groups.size()) ? kind.groups[id - 1] : kind.otherGroups);
  mShipIcon.SetActive(isOfShips);
  if (isOfShips) mShipIcon->spriteName = PlayerShipHelper::GetShipType(id);
  // Cleared before Open, or an open group would keep the cells of the products it showed before.
  mIsFilled = false;
  Open(id == screen.mSelectProduceGroup);
}
void ProductionScreen::ProductGroup::Open(bool isOpen) {
  mbShowChildItem = isOpen;
  mTreeGrid.Object().SetActive(isOpen);
  mSelect.SetActive(isOpen);
  mNotSelect.SetActive(!isOpen);
  const int level = Owner<ProductionScreen>().Level();
  // Cells are filled when the group first opens. The test of isOpen comes first, so a closed group
  // doesn't use up the flag.
  if (isOpen && !std::exchange(mIsFilled, true))
    mTreeGrid.Fill(mProducts.size(), [&](ProductCell& cell, int i) { cell.UpdateInfo(mProducts[i], level); });
  UpdateState();
}
void ProductionScreen::ProductGroup::UpdateState() {
  const auto& screen = Owner<ProductionScreen>();
  // The mark is set on both headers, so a closed group also shows that something in it is being
  // made.
  const bool isBusy =
      std::ranges::any_of(mProducts, [&](const Product& product) { return bool(screen.WorkOf(product.id)); });
  mSelectRedPoint.SetActive(isBusy);
  mNotSelectRedPoint.SetActive(isBusy);
  // Cells of a closed group are skipped; Open calls this method again once they are visible.
  for (int i = 0; mbShowChildItem && i < mTreeGrid.Size(); ++i) mTreeGrid[i].UpdateState();
}

void ProductionScreen::ProductCell::UpdateInfo(const Product& product, int buildingLevel) {
  mId = product.id;
  const auto item = GetMetaData<StdItem_Stuff>(product.ItemId);
  mLabel->text = item ? ToText(item->item_name) : "";
  mIcon->path = item ? GameUtil::GetItemTexture2DPath(item) : "";
  // A product without an item row still gets a background, that of quality 1.
  mQuality->spriteName = GameUtil::GoodsGround(item ? item->item_quality : 1);
  mLockCondition.SetActive(buildingLevel < product.UnLockLeve);
}
void ProductionScreen::ProductCell::UpdateState() {
  const auto& screen = Owner<ProductionScreen>();
  mSelect.SetActive(screen.mSelectProduceId == mId);
  mBuilding.SetActive(bool(screen.WorkOf(mId)));
}

// Opens one group and closes the others, but leaves the selected product and its details alone.
// Reposition follows the loop because opening and closing changes the groups' heights.
void ProductionScreen::OpenGroup(int id) {
  mSelectProduceGroup = id;
  for (int i = 0; i < mGroups.Size(); ++i) mGroups[i].Open(mGroups[i].mGroupId == id);
  mGroups.Reposition();
  if (const auto scroll = mGroups.GetParentScrollView()) scroll->ResetPosition();
}
void ProductionScreen::SetSelectProduceId(std::uint32_t id) {
  // Another click on the selected product keeps the count the player has set.
  if (id == mSelectProduceId) return;
  mSelectProduceId = id;
  mProductionNum = 1;
  ShowWorks();
}
void ProductionScreen::ShowWorks() {
  for (int i = 0; i < mGroups.Size(); ++i) mGroups[i].UpdateState();
  ShowProduct();
}

void ProductionScreen::ShowProduct() {
  const Product* product = Chosen();
  // The panel is hidden when nothing is chosen, so the early return below leaves no old product in
  // view.
  mItemInfo.SetActive(product);
  if (!product) return;
  if (const auto item = GetMetaData<StdItem_Stuff>(product->ItemId)) {
    mItemName->text = ToText(item->item_name);
    mItemDesc->text = GameUtil::GetItemDesc(item);
    mItemQuality->spriteName = GameUtil::GoodsGround(item->item_quality);
    mItemIcon->path = GameUtil::GetItemTexture2DPath(item);
    mItemStar.SetActive(item->warshiporweapon_star != 0);
    mItemStar->spriteName = PlayerShipHelper::GetHugeStar(item->warshiporweapon_star);
  }
  const int level = Level();
  // The second test keeps a product with unlock level 0 locked while the building itself is at
  // level 0.
  const bool isOpen = level >= product->UnLockLeve && level > 0, isMade = bool(WorkOf(product->id));
  StandsFor(*mRoot, Format("{0} {1}", product->id, isMade));   // the next one costs money
  mItemUnLock.SetActive(isOpen);
  mItemLock.SetActive(!isOpen);
  mItemLockDesc->text = Localise("ID_ArsenaProduceUnlock", product->UnLockLeve);
  mProducting.SetActive(isMade);
  mNotProducting.SetActive(!isMade);
  // Where at most one can be made at a time, the plus and less buttons have no use and are hidden.
  const bool hasChoice = product->MaxCount(level) > 1;
  mLessButton.SetActive(hasChoice);
  mPlusButton.SetActive(hasChoice);
  // If the player already has the ship of this item, the button is disabled and says so.
  const bool isOwn = Datas<Warships>().HasShipOf(product->ItemId);
  mProduceButton->isEnabled = !isOwn;
  mProduceButton.SetText(Localise(isOwn ? "ID_Shop_Have" : "ID_NavalPortProduce"));
  ShowCount();
}
// Brings the count into range, then derives time and price from it, so it must run after each
// change of count or product.
void ProductionScreen::ShowCount() {
  const Product* product = Chosen();
  if (!product) return;
  // The inner max keeps the upper bound from falling below 1, which std::clamp doesn't allow. With
  // a maximum of 5 a count of 6 becomes 5; with a maximum of 0 it becomes 1.
  mProductionNum = std::clamp(mProductionNum, 1, std::max(1, product->MaxCount(Level())));
  mProductionNumber->text = ToText(mProductionNum);
  const std::int64_t each = ReducedTime(product->BuildTime, MakesFaster, mFactory.buildingId);
  // The reduction applies to one piece before multiplying: if it brings 600 s down to 540, three
  // pieces show 1620 s.
  mProductionTimeValue->text = GameUtil::FormatTimerStringClock(each * mProductionNum);
  const Cost cost(product->moneytype, product->moneynum * mProductionNum);
  mProductionMoney.SetActive(cost.money > 0);
  if (cost.money > 0) ShowPrice(cost, *mProductionMoneyValue, *mProductionMoneyIcon);
  mProductionGrid->Reposition();
}
void ProductionScreen::OnUpdate() {
  Screen::OnUpdate();
  // Looked up on each update, so the bar stops being written as soon as the work is gone.
  const auto work = WorkOf(mSelectProduceId);
  if (!work) return;
  const WorkClock clock(*work);
  mCurProgressBar->Set(clock.Done());
  mCurProductionTime->text = clock.IsDue()
                                 ? Localise("ID_ArsenalComingToAnEnd")
                                 : Localise("ID_NavaPortRemainingTime", GameUtil::FormatTimerStringClock(clock.Left()));
}

// May step one past the limit, as ShowCount pulls the number back before it is shown; the less
// button relies on the same.
void ProductionScreen::OnClickPlusButton() {
  ++mProductionNum;
  ShowCount();
}
void ProductionScreen::OnClickLessButton() {
  --mProductionNum;
  ShowCount();
}
void ProductionScreen::OnClickProduceButton() {
  if (Chosen()) mFactory.produce(mSelectProduceId, std::uint32_t(mProductionNum));
}
void ProductionScreen::OnClickCancelProduceButton() {
  // Captures the product by value, since the selection may change while the dialog is open. The
  // work is looked up again on confirmation, and if it has ended by then nothing is sent.
  const auto cancel = [this, product = mSelectProduceId] {
    if (const auto work = WorkOf(product)) mFactory.cancel(ToText(work->workid), product);
  };
  if (WorkOf(mSelectProduceId))
    ShowNavalPortDialog(
        DialogData(Localise("ID_Navalport_CancelProduce_Ask_Info"), Localise("ID_OK"), cancel, Localise("ID_Cancel")));
}
void ProductionScreen::OnClickSpeedUpButton() {
  // The dialog gets the id of the work, not of the product, and doesn't open if there is no work.
  if (const auto work = WorkOf(mSelectProduceId)) Open<NavalPortSpeedUpFrameUILogic>(ToText(work->workid));
}
