// Lets the pages of the workshop take turns.
#include "ships/workshop/CultivateUILogic.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "lobby/showcase/DepotShipController.h"
#include "ships/equipment/ShipUnitsChangeSubUILogic.h"
#include "ships/equipment/ShipWeaponReplaceUILogic.h"
#include "ships/page/page_buttons.h"
#include "ships/workshop/CultivateSelectShipSubUILogic.h"

// Runs the frame of the workshop, where tabs choose a page and a selection screen can lie over it.
// Pages register themselves by name; ChangePageFun turns a tab into such a name, and LoadSubUI
// makes the page once, keeps it and pushes it alone. Screens over a page go through ShowOverPage,
// which hides the tabs, and OnClose reads the tabs to tell what to close. The ship is kept as an
// id and looked up at each use.
const TemplateOf<CultivateUILogic> kTemplate{"Cultivate/CultivateFrame"};

// A static within a function, because WorkshopPage objects in other files register during static
// initialisation, when a table at file level might not exist yet.
static Dict<std::string, const std::type_info*>& Pages() {
  static Dict<std::string, const std::type_info*> pages;
  return pages;
}
// A type_info lives until the program ends, so the table can hold bare pointers.
WorkshopPage::WorkshopPage(const char* name, const std::type_info& page) { Pages()[name] = &page; }
const std::type_info* WorkshopPageNamed(const std::string& name) {
  const auto* page = Pages().TryGet(name);
  return page ? *page : nullptr;
}

// Defined here, where the screens that the header only declares are complete types; making and
// destroying the members that hold them needs that.
CultivateUILogic::CultivateUILogic() = default;
CultivateUILogic::~CultivateUILogic() = default;

void CultivateUILogic::Open(const Ref<AWarship>& ship, PageFun page, PageFunSecond second) {
  // Stopped here because OnOpen reads the ship out of the data without a check.
  if (!ship) return LogError(Ui, "the workshop needs a ship");
  ::Open<CultivateUILogic>(CultivateOpenData{ship, page, second});
}

Ref<AWarship> CultivateUILogic::PreviewShipData() const { return GetAwarShip(mShipId); }

void CultivateUILogic::OnOpen(const Any& param) {
  if (const auto* opened = param.TryGet<CultivateOpenData>()) {
    mShipId = int(opened->Warship->StdWarshipID());
    mPage = opened->PageFun;
    mSecond = opened->PageFunSecond;
  }
  // If the id yields no ship, the player's selected one steps in. If there is none either, the id
  // stays as it is and ShowUI stops early.
  if (!PreviewShipData())
    if (const Ref<AWarship> chosen = Datas<Warships>().SelectPlayerShip()) mShipId = int(chosen->StdWarshipID());
  // ShowUI takes hidden tabs to mean that a screen lay over the page, so a fresh opening must show
  // them first.
  mTabs.SetActive(true);
}
void CultivateUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  const Ref<AWarship> ship = PreviewShipData();
  if (!ship) return;
  DepotShipController::NewDepotShipController(ship, ship->Rank() == 0);
  // Has to be read before ChangePageFun, which shows the tabs again. If a screen lay over the page
  // when the frame was hidden, it is then put back.
  const bool isOverPage = !mTabs.IsActive();
  ChangePageFun(mPage, mSecond);
  if (isOverPage) ShowOverPage(*mOver, mIsHeadOver);
}

void CultivateUILogic::HideUI() {
  // Empties the stack so that no page stays up under a hidden frame; ShowUI builds it again from
  // mPage and mSecond.
  PopAllUI();
  Screen::HideUI();
}

void CultivateUILogic::ReloadDatas() {
  mTopBar->Init(Localise("ID_Cultivate_Title"));
  mTopBar->EventCloseButton({this, &CultivateUILogic::OnClose});
  mFunctions.Fill(std::size_t(PageFun::Max), [](PrefabFunBtn& button, int i) { button.Show(PageFun(i)); });
  const Ref<AWarship> ship = PreviewShipData();
  mFunctions[int(PageFun::Paint)].SetRootActive(false);   // paints have a workshop of their own
  mFunctions[int(PageFun::Reinforcement)].SetRootActive(ship && IsOffered(ShipCommand::Increase, *ship));
  // Closes the gaps of the hidden buttons. They keep their index, which ShowTabs compares with
  // mPage.
  mFunctions.Reposition();
  ShowTabs();
}

// Pages

void CultivateUILogic::PrefabFunBtn::Show(PageFun page) {
  // The page's number is the index, so the order must be that of PageFun.
  static constexpr const char* names[] = {
      "ID_Cultivate_BtnName_Info",     "ID_Qianghua", "ID_Weapon", "ID_ShipPreviewTitle",
      "ID_Comparison_WarshipIncrease", "ID_Paint"};
  mPage = page;
  mName->text = Localise(names[int(page)]);
  // The sprites count from 1: page 0 takes "icon1a", and "icon1b" for when it is chosen.
  mIcon->spriteName = Format("icon{0}a", int(page) + 1);
  mChosenIcon->spriteName = Format("icon{0}b", int(page) + 1);
  mRedPoint.SetActive(false);
}
void CultivateUILogic::PrefabFunBtn::Choose(bool isChosen) {
  mChosen.SetActive(isChosen);
  mOther.SetActive(!isChosen);
}
void CultivateUILogic::PrefabFunBtn::OnClick() { Owner<CultivateUILogic>().ChangePageFun(mPage); }

void CultivateUILogic::ShowTabs() {
  for (int i = 0; i < mFunctions.Size(); ++i) mFunctions[i].Choose(i == int(mPage));
  mSecondRow.SetActive(mPage == PageFun::Strengthen);
  for (int i = 0; i < int(std::size(mChosenSecond)); ++i) mChosenSecond[i].SetActive(i == int(mSecond));
}

// Strengthen has no page of its own, so the second row decides: Strengthen with Jump gives "Jump",
// but Weapon with Jump still gives "Weapon".
static std::string NameOf(PageFun page, PageFunSecond second) {
  static constexpr const char* pages[] = {"Info", "", "Weapon", "Part", "Reinforcement", "Paint", ""};
  static constexpr const char* seconds[] = {"Advanced", "Jump", "Improvement"};
  return page == PageFun::Strengthen ? seconds[int(second)] : pages[int(page)];
}
void CultivateUILogic::ChangePageFun(PageFun page, PageFunSecond second) {
  // If no page has registered under the name, the present page and its tabs stay as they are.
  if (!LoadSubUI(NameOf(page, second))) return;
  mPage = page;
  mSecond = second;
  ShowTabs();
}

// All that lie over each other go first: one below the next page would ask its server again at each change.
bool CultivateUILogic::LoadSubUI(const std::string& name) {
  const std::type_info* type = WorkshopPageNamed(name);
  if (!type) return false;
  // A reference into the table, so a page made here is found again the next time.
  auto& page = mPages[name];
  if (!page) page = NewPage(*type, *mPagesPlace, this);
  PopAllUI();
  PushUIBase(page.get(), mShipId);
  mHead.SetActive(true);
  mTabs.SetActive(true);
  return true;
}

// What lies over the page

void CultivateUILogic::ShowOverPage(UIBase& screen, bool withHead, const Any& param) {
  PushUIBase(&screen, param);
  mHead.SetActive(withHead);
  mTabs.SetActive(false);
  // Remembered for ShowUI, which pushes the same screen again if the frame was hidden beneath it.
  // The param isn't kept.
  mOver = &screen;
  mIsHeadOver = withHead;
}
void CultivateUILogic::ClickSelectShip() { ShowOverPage(*mShipList, false); }
void CultivateUILogic::ShowWeaponsFor(const WeaponPlace& place) { ShowOverPage(*mWeaponReplace, true, place); }
void CultivateUILogic::ShowPartsFor(const PartPlace& place) {
  mPartReplace->closesWhenFitted = true;
  ShowOverPage(*mPartReplace, true, place);
}

void CultivateUILogic::OnClose() {
  // Visible tabs mean that nothing lies over the page, so the workshop itself closes. Otherwise
  // only the top screen goes, and head and tabs come back for the page below.
  if (mTabs.IsActive()) return Close();
  PopUIBase();
  mHead.SetActive(true);
  mTabs.SetActive(true);
}
