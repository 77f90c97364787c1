// Shows a step of a part before it is paid, and celebrates it afterwards.
#include "ships/page/ShipPartResearchUILogic.h"

#include <ranges>

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_grades.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/numbers.h"
#include "data/gains/AProperty.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_gains.h"
#include "data/global/ships/warships.h"
#include "data/tables/have_type_ids.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/page/ShipPartRemouldPlanSelectDialog.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/page/ShipResearchPartItem.h"
#include "ships/page/page_buttons.h"
#include "ships/page/rise.h"
#include "tables/StdAmendParts.h"
#include "tables/StdAmendPartsPlan.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdFightparts.h"
#include "tables/StdPropShow.h"
#include "tables/StdRoleRank.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
#include "ui/common/purchases.h"
#include "ui/common/purchases/QuickBuyMaterialUILogic.h"

// Draws one part of the previewed ship under one of three tabs and sends the player's next step to
// the server. What is shown is worked out anew from the ship, the part index, the tab and the
// chosen plan. Turning to another part, choosing a plan and messages only mark the screen, and
// OnUpdate then draws it; opening and a change of tab draw at once. IsLast and CostOf answer for
// both the drawing and the button, so the price shown and the checks on a click follow the same
// rules.
const TemplateOf<ShipPartResearchUILogic> kTemplate{"ShipResearchFrameSub/ShipPartsResearchSub"};
ShipPartResearchUILogic::ShipPartResearchUILogic() = default;
ShipPartResearchUILogic::~ShipPartResearchUILogic() = default;

// Without an int in param the part shown before is kept. A pause left over from an earlier showing
// is lifted here, or the button would stay deaf until its timer ran out.
void ShipPartResearchUILogic::ShowUI(const Any& param) {
  if (const int* part = param.TryGet<int>()) mPartIndex = *part;
  mIsPausing = false;
  Screen::ShowUI(param);
  for (int i = 0; i < mPropertyList.Size(); ++i) mPropertyList[i].StopAnimation();
  for (auto& item : mStuffItems) item->StopAnimation();
  Draw();
}
// The chosen plan goes with the screen, so the next showing starts with an empty place for it.
void ShipPartResearchUILogic::HideUI() {
  mCurSelectPlan = Row<StdAmendPartsPlan>();
  Screen::HideUI();
}
void ShipPartResearchUILogic::OnUpdate() {
  Screen::OnUpdate();
  if (mIsChanged) Draw();
}

// The page that owns this one decides where closing leads: while a sub page is current, its close
// button goes back to the main page.
void ShipPartResearchUILogic::OnClose() { Owner<ShipResearchBaseUILogic>().OnClickCloseButton(); }

// What there is

static Row<StdFightparts> RowOf(const AWarship& ship, int part) {
  // The key is the ship's id with two digits for the part: ship 1203 and part 2 give 120302.
  return FindMetaData<StdFightparts>(int(ship.StdWarshipID()) * 100 + part);
}
std::uint32_t ShipPartResearchUILogic::AmendPartId(const AWarship& ship) const {
  // The same number as RowOf's key. It also finds the StdAmendParts row, the player's amendment
  // and the plans, and names the part to the server.
  return ship.StdWarshipID() * 100 + std::uint32_t(mPartIndex);
}
Row<StdAmendPartsProp> ShipPartResearchUILogic::Amendment(const AWarship& ship) const {
  return Datas<ShipCollections>().GetSixShipAmendPartProp(AmendPartId(ship));
}
// A remould can be repeated without end. Missing data is read in opposite ways: training without a
// row or a property is not last, so ShowCost has to ask for the property as well, while research
// without a row counts as last and offers nothing.
bool ShipPartResearchUILogic::IsLast(const AWarship& ship, PartTagType tag) const {
  if (tag == PartTagType::PART_REMOULD) return false;
  if (tag == PartTagType::PART_LEVELUP) {
    const auto row = FindMetaData<StdAmendParts>(int(AmendPartId(ship)));
    const auto now = Amendment(ship);
    return row && now && now->level >= row->level_max;
  }
  const auto row = RowOf(ship, mPartIndex);
  return !row || ship.GetWarshipPartLv(mPartIndex) >= row->rank_max;
}
// An empty Cost means that there is no step to pay for: the last one is reached, the part has no
// other property yet, or no plan is chosen. Research is answered before the property is looked up,
// because it doesn't need one.
Cost ShipPartResearchUILogic::CostOf(const AWarship& ship, PartTagType tag) const {
  if (IsLast(ship, tag)) return Cost();
  if (tag == PartTagType::PART_RESEARCH) return ShipResearchUtil::CostOfPart(ship, mPartIndex);
  if (!Amendment(ship)) return Cost();
  if (tag == PartTagType::PART_LEVELUP) return ShipResearchUtil::CostOfTraining(ship, mPartIndex);
  return mCurSelectPlan ? ShipResearchUtil::CostOfRemould(ship, *mCurSelectPlan) : Cost();
}

// Drawing

void ShipPartResearchUILogic::Draw() {
  // Cleared before the early return, so a missing ship doesn't bring a new attempt every frame;
  // the next ReloadDatas does.
  mIsChanged = false;
  const Ref<AWarship> ship = Owner<ShipResearchBaseUILogic>().PreviewShipData();
  if (!ship || !ship->GetStdWarship()) return;
  // Has to come first: it may put mTag back to research, and the steps after it read mTag.
  ShowTags(*ship);
  ShowRedPoints(*ship);
  ShowPart(*ship);
  ShowProperties(*ship);
  ShowAmendment(*ship);
  ShowPlan(*ship);
  ShowCost(*ship);
}

void ShipPartResearchUILogic::ShowTags(const AWarship& ship) {
  const bool canBeRemoulded = CanBeRemoulded(ship, mPartIndex);
  // In the order of PartTagType and of mTags, since one number indexes all three.
  const bool isShown[] = {true, canBeRemoulded && GameUtil::IsFunctionActive(FunctionSwitch::PartRemoulds),
                          canBeRemoulded && GameUtil::IsFunctionActive(FunctionSwitch::PartTraining)};
  // The tab outlives a turn to another part, which may not have it. Research is shown for any
  // part, so it is the one to fall back on.
  if (!isShown[int(mTag)]) mTag = PartTagType::PART_RESEARCH;
  // Research alone needs no row of tabs.
  mTagButtonsPanel.SetActive((isShown[1] || isShown[2]) && !AuditIsOpen());
  for (int i = 0; i < 3; ++i) {
    mTags[i].SetActive(isShown[i]);
    mTags[i]->mToggle->SetQuietly(int(mTag) == i);
  }
}
// Each toggle reports its own change, so one switch of tabs can lead here twice. Once mTag has
// followed, the toggle that is on matches it and nothing is drawn again.
void ShipPartResearchUILogic::OnTag() {
  for (int i = 0; i < 3; ++i)
    if (mTags[i]->mToggle->Value() && int(mTag) != i) {
      mTag = PartTagType(i);
      Draw();
    }
}

// Red points want more than the price, as the rules write it.
static bool HasMoreThan(const Cost& cost) {
  // With 10 wanted, 10 held gives no point and 11 does. Money only has to pass HasMoney, and an
  // empty cost gives no point.
  return cost && cost.HasMoney() &&
         std::ranges::all_of(cost.items, [](const CostItem& item) { return item.Held() > item.mCount; });
}
void ShipPartResearchUILogic::ShowRedPoints(const AWarship& ship) {
  // The cost of a remould is empty until a plan is chosen, so that tab has no point before then.
  for (int i = 0; i < 3; ++i) mTags[i]->mRedPoint.SetActive(HasMoreThan(CostOf(ship, PartTagType(i))));
}

// The rank is passed in and not read from the ship, because ShowPart also draws the rank that
// comes next. Below rank 1 the part isn't built, and its pictures are tinted black.
void ShipPartResearchUILogic::PartView::Show(const AWarship& ship, int part, int rank) {
  const int stars = ship.GetStdWarship()->level;
  const auto row = RowOf(ship, part);
  const Colour4 tint = rank < 1 ? Colour4{0, 0, 0, 1} : Colour4();
  mName->text = NameOfPart(part, CanBeRemoulded(ship, part));
  mStage->spriteName = PlayerShipHelper::SetPartsInfoTyStage(rank, stars);
  mGround->color = mStage->color = mIconGround->color = tint;
  mIcon->color = tint;
  if (row) mIcon->path = PathManager::GetPartsIconPath(row->icon);
  mRemouldBg.SetActive(stars >= kSixStars);
  mLeaf->Show(rank, stars);
}
void ShipPartResearchUILogic::ShowPart(const AWarship& ship) {
  const int rank = ship.GetWarshipPartLv(mPartIndex);
  // Two views stand side by side only on the research tab with a rank still to come: at rank 3 of
  // 5 they show 3 and 4. At rank 5, and on the other two tabs, mMaxPart shows the present rank
  // alone.
  const bool rises = mTag == PartTagType::PART_RESEARCH && !IsLast(ship);
  mCommonObject.SetActive(rises);
  mMaxPart.SetActive(!rises);
  if (!rises) return mMaxPart->Show(ship, mPartIndex, rank);
  mSourPart->Show(ship, mPartIndex, rank);
  mNowPart->Show(ship, mPartIndex, rank + 1);
  mCanStage.SetActive(CostNow(ship).CanPay());
}

static List<Ref<PropDetail>> FromNothing(const AProperty& first) {   // what a part that isn't there yet will bring
  List<Ref<PropDetail>> rows;
  for (const auto& gain : InOrderOfDisplay(first)) {
    // Copies are set to zero because ShowProperties still reads the originals for the next values.
    // The ids stay, so a gain of 30 is found by its id and shown as 0 beside 30.
    rows.push_back(gain->Clone());
    std::ranges::fill(rows.back()->mList, 0.f);
  }
  return rows;
}
void ShipPartResearchUILogic::ShowProperties(AWarship& ship) {
  const Ref<AProperty> now = ship.GetWarShipPartsProperty(mPartIndex),
                       next = ship.GetWarShipPartsNextProperty(mPartIndex);
  List<Ref<PropDetail>> rows = now ? InOrderOfDisplay(*now) : List<Ref<PropDetail>>();
  // The rows follow the present rank if it has any; the next rank's gains are listed only when
  // there are none. Without a next rank the cells get no value to compare with.
  if (rows.empty() && next) rows = FromNothing(*next);
  mPropertyList.Fill(rows.size(), [&](PropertyItem& cell, int i) {
    cell.Init(*rows[i], next ? next->GetPropDetailWithPropId(rows[i]->mId) : nullptr, 1, false,
              mTag == PartTagType::PART_RESEARCH);
  });
}

static std::string NameOf(int property) {
  const auto row = FindMetaData<StdPropShow>(property);
  return row ? ToText(row->Name) : "";
}
static float ShownOf(const StdAmendPartsProp& gain, int value) {
  constexpr int kHundredths = 2;
  // Such values are stored in hundredths: 1250 is shown as 12.5. Others are converted by the rule
  // for their property.
  return gain.param == kHundredths ? GameUtil::Round(float(value) * 0.01f, 2)
                                   : GameUtil::PropShownValue(gain.propID, float(value));
}
static std::string ValueOf(const StdAmendPartsProp& gain, int value) {
  return ToText(ShownOf(gain, value)) + GameUtil::PropUnit(gain.propID);
}

void ShipPartResearchUILogic::ShowAmendment(const AWarship& ship) {
  const auto now = Amendment(ship);
  mRemouldProperty.SetActive(now && FindMetaData<StdPropShow>(now->propID));
  if (!now) return;
  // Show blanks the fields for a plan and for training before the current tab fills its own, so
  // nothing drawn for another tab stays behind.
  mRemouldProperty->Show(*now);
  if (mTag == PartTagType::PART_REMOULD && mCurSelectPlan) mRemouldProperty->ShowPlan(*mCurSelectPlan);
  if (mTag == PartTagType::PART_LEVELUP) mRemouldProperty->ShowTraining(*now, IsLast(ship));
  mRemouldProperty->mArrowEffect.SetActive(CostNow(ship).CanPay());
}
void ShipPartResearchUILogic::AmendedProperty::Show(const StdAmendPartsProp& now) {
  mName->text = NameOf(now.propID);
  mValue->text = ValueOf(now, now.value);
  mNextValue->text = "";
  mNew.SetActive(false);
}
void ShipPartResearchUILogic::AmendedProperty::ShowPlan(const StdAmendPartsPlan& plan) {
  // A plan without a property id leaves the outcome open: it gets the text for a random property
  // and no value. A plan with one shows that property at level 1 of the plan's group, and the new
  // part stays hidden if no such row is found.
  const bool isRandom = plan.propID < 1;
  const auto gain =
      isRandom ? Row<StdAmendPartsProp>() : GetSixShipAmendPartProp(std::uint32_t(plan.propGroup), 1, plan.propID);
  mNew.SetActive(isRandom || gain);
  mNewName->text = isRandom ? Localise("ID_SixShip_Remould_RandomPro") : NameOf(plan.propID);
  mNewValue->text = gain ? ValueOf(*gain, gain->value) : "";
}
void ShipPartResearchUILogic::AmendedProperty::ShowTraining(const StdAmendPartsProp& now, bool isLast) {
  if (isLast) return void(mNextValue->text = Localise("ID_SixPart_Remould_MaxLevel"));
  const auto next = GetSixShipAmendPartProp(std::uint32_t(now.propGroup), now.level + 1, now.propID);
  // The gain is the difference to the next level of the same group and property: 1200 now and 1350
  // next give 150, which in hundredths is shown as +1.5 with its unit. Without a next row it is 0
  // and gets no plus. A loss brings its own minus.
  const int gain = next ? next->value - now.value : 0;
  mNextValue->text = (ShownOf(now, gain) > 0 ? "+" : "") + ValueOf(now, gain);
}

void ShipPartResearchUILogic::ShowPlan(const AWarship& ship) {
  // A remould replaces a property, so a part that has none yet is offered neither a place for a
  // plan nor the quick choice.
  const bool canRemould = mTag == PartTagType::PART_REMOULD && Amendment(ship);
  mPlanItem.SetActive(canRemould);
  mFastAddPartButton.SetActive(canRemould);
  mHelpButton.SetActive(mTag != PartTagType::PART_RESEARCH);
  mHavePlan.SetActive(bool(mCurSelectPlan));
  mNoPlan.SetActive(!mCurSelectPlan);
  if (!mCurSelectPlan) return;
  mPlanIcon->path = PathManager::GetItemIconPath(mCurSelectPlan->icon);
  mPlanName->text = mCurSelectPlan->name;
}

void ShipPartResearchUILogic::ShowCost(const AWarship& ship) {
  const Cost cost = CostNow(ship);
  const bool isLast = IsLast(ship), isTraining = mTag == PartTagType::PART_LEVELUP;
  for (std::size_t i = 0; i < std::size(mStuffItems); ++i) {
    // A cost of three items fills the first three places and hides the other two, which may still
    // hold what an earlier step wanted.
    mStuffItems[i].SetActive(i < cost.items.size());
    if (i < cost.items.size()) mStuffItems[i]->UpdateResearchItem(cost.items[i], int(ship.Rank()));
  }
  mMoneyType.SetActive(bool(cost));
  mMoneyNum.SetActive(bool(cost));
  if (cost) ShowPrice(cost, *mMoneyNum, *mMoneyType);
  const auto now = Amendment(ship);
  mMaxLabel.SetActive(isLast);
  // Remould and training both need a property to work on, and research doesn't. Asking for it here
  // also covers the case where IsLast says no for want of data.
  mButton.SetActive(!isLast && (now || mTag == PartTagType::PART_RESEARCH));
  mMaxLabel->text = Localise(isTraining ? "ID_SixPart_LevelUpMax" : "ID_WeaponMaxLevel");
  const char* research = ship.GetWarshipPartLv(mPartIndex) < 1 ? "ID_Research" : "ID_RankUp";
  mButton.SetText(Localise(mTag == PartTagType::PART_REMOULD ? "ID_Remould" : isTraining ? "ID_Train" : research));
  // Only the look changes when the cost can't be paid. The button still takes the click, and
  // OnClickResearch then tells what is lacking.
  mButton->normalSprite = cost.CanPay() ? "primary" : "secondary";
  // The glow asks for a cost that isn't empty too, so it stays off while no plan is chosen,
  // whatever CanPay says of an empty one.
  mGlow.SetActive(cost.CanPay() && cost);
  mLevelTips.SetActive(isTraining && now);
  if (now)
    mLevelTips->text =
        isLast ? Localise("ID_SixShip_PartProperty_MaxLevel") : Localise("ID_SixShip_PartRemouldLevel", now->level);
}

// What the player does

void ShipPartResearchUILogic::OnClickResearch() {
  const Ref<AWarship> ship = Owner<ShipResearchBaseUILogic>().PreviewShipData();
  if (!ship || !ship->GetStdWarship() || mIsPausing) return;
  if (mTag == PartTagType::PART_RESEARCH) return ResearchPart(*ship);
  // Asked before the cost, which would be empty without a plan and end the click without a word.
  if (mTag == PartTagType::PART_REMOULD && !mCurSelectPlan) return ShowToast(Localise("ID_Error_NoSelectPlanItem"));
  const Cost cost = CostNow(*ship);
  if (!cost) return;
  if (!cost.HasItems()) return ShowSkipShopUI(cost.Lacking());
  if (!cost.HasMoney()) return TellLack(*ship, mPartIndex, GameUtil::GetCurrencyText(cost.currency));
  if (mTag == PartTagType::PART_LEVELUP) return SendToServerAmendPartLevelUp(AmendPartId(*ship));
  AskUnlessNotToday("ShipPartRemould", Localise("ID_SixShip_RemouldTips"), {this, &ShipPartResearchUILogic::Remould});
}

void ShipPartResearchUILogic::ResearchPart(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  // The rank that the ship asks for is waived if she is of the bought kind, and below also if the
  // player has her already.
  const bool isHighEnough = Datas<Player>().MilitaryRank() >= row->Roleinfo || row->have_type == HaveType::Bought;
  if (!isHighEnough && !Datas<Warships>().GetWarship(row->id)) {
    const auto rank = FindMetaData<StdRoleRank>(row->Roleinfo);
    return ShowToast(
        rank ? Localise("ID_PlayerRoleinfoToResearch", ToText(rank->rankname)) : Localise("ID_Error_RoleLevelLow"),
        Refusal);
  }
  const Cost cost = CostNow(ship);
  if (!cost) return ShowToast(Localise("ID_Data_Error"));
  constexpr int kWays = 2;   // in Stdshopskip
  if (!cost.HasItems() && !MemberGetApproachUILogic::ShowWaysTo(cost, kWays))
    ShowToast(Localise("ID_Error_ItemStuffLack"), Refusal);
  else if (cost.HasItems() && !cost.HasMoney() && !OfferSilver(cost, kWays))
    TellLack(ship, mPartIndex, GameUtil::GetCurrencyText(cost.currency));
  // The branches above only tell or offer something. A cost that still can't be paid ends here, so
  // no request goes out for it.
  if (!cost.CanPay()) return;
  OnSendToServerResearchPart(ship.StdWarshipID(), mPartIndex, cost.PilesInOrder<PROTO_WARSHIP::TExpendItem>());
}

void ShipPartResearchUILogic::Remould() {
  // The answer to the question comes later than the click, so the ship and the plan are looked up
  // again and not carried over.
  const Ref<AWarship> ship = Owner<ShipResearchBaseUILogic>().PreviewShipData();
  if (ship && mCurSelectPlan) SendToServerAmendPartReform(AmendPartId(*ship), std::uint32_t(mCurSelectPlan->ID), 1);
  // The choice is dropped even if nothing was sent, so each remould needs a plan chosen for it.
  OnSelectPlanCallback(Row<StdAmendPartsPlan>());
}

void ShipPartResearchUILogic::OnClickFastAddPartButton() {
  const Ref<AWarship> ship = Owner<ShipResearchBaseUILogic>().PreviewShipData();
  const auto plans = PlansFor(AmendPartId(*ship));
  // Takes the first plan in the order of PlansFor, by the same callback that an ordinary choice
  // uses, so the cost and the preview follow.
  plans.empty() ? ShowToast(Localise("ID_SixShip_Remould_NoPlan")) : OnSelectPlanCallback(plans[0]);
}
void ShipPartResearchUILogic::OnClickShowSelectPlanDialog() {
  const Ref<AWarship> ship = Owner<ShipResearchBaseUILogic>().PreviewShipData();
  const auto plans = PlansFor(AmendPartId(*ship));
  if (plans.empty()) return ShowToast(Localise("ID_SixShip_Remould_NoPlan"));
  PushUIBase(&*mPlanSelectDialog, plans);
}
// An empty row is allowed and takes the choice back. The redraw brings the new cost, preview and
// button.
void ShipPartResearchUILogic::OnSelectPlanCallback(Row<StdAmendPartsPlan> plan) {
  mCurSelectPlan = plan;
  ReloadDatas();
}

void ShipPartResearchUILogic::Turn(int by) {
  mIsPausing = false;
  // Plans are looked up by part, so a choice made for one must not follow to the next.
  mCurSelectPlan = Row<StdAmendPartsPlan>();
  // Adding kParts keeps the sum from going below zero, where % would give a negative index: with
  // four parts, back from 0 is (0 - 1 + 4) % 4 = 3, and on from 3 is 4 % 4 = 0.
  mPartIndex = (mPartIndex + by + AWarship::kParts) % AWarship::kParts;
  for (int i = 0; i < mPropertyList.Size(); ++i) mPropertyList[i].StopAnimation();
  ReloadDatas();
}

void ShipPartResearchUILogic::OnPartUpate(const Ref<AWarship>& ship) {
  constexpr int kRisen = 55;   // in StdUiSound
  const auto row = RowOf(*ship, mPartIndex);
  // The ship comes with the message, and her rank is read as the one just reached: arriving at
  // rank_max gets another effect than the ranks before it.
  const bool isLast = row && ship->GetWarshipPartLv(mPartIndex) == row->rank_max;
  UISoundPlayer::PlayUISound(kRisen);
  GameUtil::CreateParticle(mEffects, isLast ? "YRLA_ui_hecheng" : "YRLA_ui_peijianshengji");
  for (int i = 0; i < mPropertyList.Size(); ++i) mPropertyList[i].PlayAnimation(1);
  for (auto& item : mStuffItems)
    if (item.IsActive()) item->PlayAnimation();
  // This only marks the screen, so the animations above start on the cells as they were before the
  // rise, and the new rank is drawn later.
  ReloadDatas();
  // Rank 1 means that the part has just been built.
  if (ship->GetWarshipPartLv(mPartIndex) == 1 && IsBuiltOfParts(*ship)) PauseBeforeNextRank();
}

// The button that has built the part raises it now, which a beginner's second touch doesn't mean.
void ShipPartResearchUILogic::PauseBeforeNextRank() {
  constexpr float kGlance = 0.8f;   // seconds
  // While this is set OnClickResearch returns at once. The timer clears it, and so do Turn and
  // ShowUI, since a touch after either is meant for what is then shown.
  mIsPausing = true;
  RegisteAndStartTimer(kGlance, {this, [this] { mIsPausing = false; }});
}

void ShipPartResearchUILogic::ShowQuickBuy(const CostItem& item) { PushUIBase(&*mQuickBuy, item); }
void ShipPartResearchUILogic::OnHelpButtonClick() { ShowHelp("ID_ShipPartsResearch_HelpInfo"); }
