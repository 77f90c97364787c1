// Lists suits, and rolls the properties of those that are active.
#include "ships/refit/WeaponSuitUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "data/global/items/cost.h"
#include "data/global/items/part_properties.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/shared_ships.h"
#include "data/prices/steps.h"
#include "engine/lang/localise.h"
#include "handlers/paid_once.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponSuit.h"
#include "tables/StdWeaponSuitProp.h"
#include "ui/common/help.h"
#include "ui/framework/objects.h"
using PROTO_WEAPON::TWeaponSuit;
using PROTO_WEAPON::TWeaponSuitProp;

// Lets the player browse suits, activate one, roll its random properties and keep or discard the
// result. ReloadDatas builds the list, keeps the selection valid and ends in ShowSelected, which
// draws the details. Rolling, replacing and discarding go through Ask, which may open a
// confirmation before Send. The answer reaches OnSuit, which plays the effect after a roll and
// draws everything again from Datas<WeaponSuits>. Whether mShip is set decides between the suits
// of one ship and those of a type.
const TemplateOf<WeaponSuitUILogic> kTemplate{"WeaponSuitFrame"};

// A suit is active when WeaponSuits holds an entry for it; that entry also carries its present and
// its rolled properties.
static Ref<TWeaponSuit> ActiveSuit(int suit) { return Datas<WeaponSuits>().GetTWeaponSuit(std::uint32_t(suit)); }
Ref<TWeaponSuit> WeaponSuitUILogic::Own() const { return ActiveSuit(mCurrentSuitID); }
// Without a ship no suit is complete, so none can be activated from the list of all suits.
bool WeaponSuitUILogic::IsComplete(const StdWeaponSuit& suit) const { return mShip && HasSuitWeapons(*mShip, suit.ID); }

void WeaponSuitUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  // Types start at 1 and follow the order of mTabs: mTabs[0] gets 1, mTabs[5] gets 6.
  for (int i = 0; i < kTypes; ++i) mTabs[i]->type = i + 1;
}
void WeaponSuitUILogic::OnOpen(const Any& param) {
  const auto* ship = param.TryGet<Ref<AWarship>>();
  mShip = ship ? *ship : nullptr;
  // With 0 nothing is selected, and ReloadDatas takes the first suit of the new list.
  mCurrentSuitID = 0;
  mPanel.SetActive(false);
}
void WeaponSuitUILogic::ShowUI(const Any& param) {
  // The answer comes back to ReloadDatas through mLists; until then the screen shows what is
  // already held.
  SendWeaponSuitList();
  Screen::ShowUI(param);
  mRolled.SetActive(false);
}

// The list

void WeaponSuitUILogic::ReloadDatas() {
  // Taken anew before anything else, since the list and the tests for complete suits read her
  // weapons.
  mShip = AsSheIsNow(mShip);
  // Looks for a type only while none is chosen. If types 1 and 2 have no suits and 3 has some,
  // mType becomes 3 and the loop ends; if no type has any, it stays 0.
  for (int type = 1; mType == 0 && type <= kTypes; ++type)
    if (GetWeaponSuitShipWarNum(type) > 0) mType = type;
  const auto& suits = Datas<WeaponSuits>();
  mSuitDataList =
      mShip ? suits.GetWeaponSuitList(mShip->GetHaveWeaponSuitList(), mShip) : suits.GetWeaponSuitList(mType);
  mTypes.SetActive(!mShip);
  for (auto& tab : mTabs) tab->mToggle->SetQuietly(tab->type == mType);
  // The selection survives a reload as long as its suit is still listed. Otherwise the first one
  // is taken, or 0 for an empty list.
  const bool isListed =
      std::ranges::any_of(mSuitDataList, [this](const Suit& suit) { return suit->ID == mCurrentSuitID; });
  if (!isListed) mCurrentSuitID = mSuitDataList.empty() ? 0 : mSuitDataList[0]->ID;
  mSuits.Fill(mSuitDataList.size());
  ShowSelected();
}
void WeaponSuitUILogic::TypeTab::OnChange() {
  // A tab that is switched off reports a change too, and must not select its type.
  if (mToggle->Value()) Owner<WeaponSuitUILogic>().SelectType(type);
}
void WeaponSuitUILogic::SelectType(int type) {
  if (type == mType) return;
  // A type without suits leaves mType alone, and the reload below puts the toggles back to the tab
  // that was open.
  if (GetWeaponSuitShipWarNum(type) > 0) {
    mType = type;
    mCurrentSuitID = 0;
  } else
    ShowToast(Localise("ID_WeaponSuit_haveNoSuit"));
  ReloadDatas();
  mSuits.ShowFromStart();
}
void WeaponSuitUILogic::Select(int suit) {
  mCurrentSuitID = suit;
  // The size is the same, but the cells have to be filled again to move the mark of the selection.
  mSuits.Fill(mSuitDataList.size());
  ShowSelected();
}

void WeaponSuitUILogic::ShowSuit(SuitItem& cell, int row) {
  cell.Show(*mSuitDataList[row], mShip, mSuitDataList[row]->ID == mCurrentSuitID);
}
void WeaponSuitUILogic::SuitItem::Show(const StdWeaponSuit& row, const Ref<AWarship>& ship, bool isSelected) {
  const auto weapon = GetMetaData<StdWeapon>(row.ID);
  const bool isOwn = bool(ActiveSuit(row.ID)), isComplete = ship && HasSuitWeapons(*ship, row.ID);
  suit = row.ID;
  mName->text = weapon ? ToText(weapon->name) : "";
  mIcon->path = weapon ? PathManager::GetItemIconPath(weapon->icon_id) : "";
  mStars->spriteName = PlayerShipHelper::GetHugeStar(weapon ? weapon->weapon_star : 0);
  mSelect.SetActive(isSelected);
  // On a ship an active suit counts only while she carries its weapons; without a ship, being
  // active is enough. The two marks below need a complete suit and so stay off in the list of all
  // suits.
  mIsActive.SetActive(isOwn && (!ship || isComplete));
  mIsCanActive.SetActive(!isOwn && isComplete);
  mPower->text = isOwn && isComplete ? Localise("ID_WeaponSuit_SuitActive") : "";
  // Carried over needed: two out of three weapons read 2/3.
  mNum->text = ship && weapon ? Format("{0}/{1}", ship->GetHaveWeaponSuitNum(row.ID).size(),
                                       ship->GetWeaponSuitNeedNum(weapon->Type))
                              : "";
}

// The one that is selected

static std::string ValueText(const StdWeaponSuitProp& rule, float value) {
  return Format("{0}{1}", GameUtil::PropShownValue(rule.PropID, value), GameUtil::PropUnit(rule.PropID));
}
static std::string NameOf(const StdWeaponSuitProp& rule) {
  const auto shown = FindMetaData<StdPropShow>(rule.PropID);
  return shown ? ToText(shown->Name) : "";
}
static std::string TextOf(const TWeaponSuitProp& property) {
  const auto rule = FindMetaData<StdWeaponSuitProp>(int(property.ID));
  // A property without a row in the table gives an empty text, though it still takes up a line in
  // the lists below.
  if (!rule) return "";
  const float value = float(property.Value);
  const int quality = ShipUnitsUtil::GetSuitUnitsTypeByValue(rule, value);
  // The [-] ends the colour, so that it covers the value and its unit but not the name.
  return Format("{0} +{1}{2}[-]", NameOf(*rule), ShipUnitsUtil::GetSuitQualityColor(quality), ValueText(*rule, value));
}
static std::string TextOf(const List<Ref<TWeaponSuitProp>>& properties) {
  std::string text;
  for (const auto& property : properties) text += TextOf(*property) + "\n";
  return text;
}

void WeaponSuitUILogic::ShowSelected() {
  const auto suit = FindMetaData<StdWeaponSuit>(mCurrentSuitID);
  // An id without a row, as when no suit is listed, hides the details, and nothing below may read
  // them.
  mInfo.SetActive(bool(suit));
  if (!suit) return;
  const auto weapon = GetMetaData<StdWeapon>(suit->ID);
  mName->text = weapon ? ToText(weapon->name) : "";
  ShowSkill(*suit);
  ShowProperties(*suit);
  ShowButtons(*suit);
  ShowPrice();
}

// On a ship it works once her weapons are strong enough.
void WeaponSuitUILogic::ShowSkill(const StdWeaponSuit& suit) {
  const auto skill = FindMetaData<StdSkill>(suit.SkillID);
  const auto weapon = GetMetaData<StdWeapon>(suit.ID);
  mSkill->text = skill ? ASkill::GetSkillDesc(skill->id, 1, 1, 0) : "";
  mSkillTitle->text = Localise("ID_WeaponSuit_SuitSkill");
  mSkillNeed->text = "";
  // The rest depends on her weapons; without a ship the description stands alone.
  if (!mShip || !weapon || !skill) return;
  // The capacities are added up, so a strong weapon can make up for a weak one. With three weapons
  // needed and an UntieSkillFraction of 1000 the sum must reach 3000: 1500, 900 and 600 are
  // enough.
  std::int64_t score = 0;
  for (const auto& one : mShip->GetHaveWeaponSuitNum(suit.ID))
    score += Datas<WeaponSuits>().GetTWeaponModuleFightCapacity(one->WeaponID(), PROTO_WARSHIP::WeaponChange);
  // Widened before the multiplication, so that the product is reckoned in 64 bits.
  const std::int64_t required = std::int64_t(mShip->GetWeaponSuitNeedNum(weapon->Type)) * suit.UntieSkillFraction;
  const bool isActive = Own() && score >= required && IsComplete(suit);
  mSkillTitle->text += Localise(isActive ? "ID_WeaponSuit_SkillActive" : "ID_WeaponSuit_SkillUnActive");
  // The need is also told when the score is reached but the suit isn't active or complete. The
  // colour is then green instead of red.
  if (!isActive)
    mSkillNeed->text = Localise("ID_WeaponSuit_SuitSkillLockStr", weapon->name, score, required,
                                score < required ? "FF0000" : "34E944");
}

void WeaponSuitUILogic::ShowProperties(const StdWeaponSuit& suit) {
  constexpr Colour4 kAsleep = ColourOf(0xc3, 0xc3, 0xc3), kBright = ColourOf(0xb7, 0xf7, 0xff);
  const Ref<TWeaponSuit> own = Own();
  // Marks an active suit that the ship no longer completes. One that was never activated gets no
  // mark here, as its texts are grey already.
  const std::string state = own && mShip && !IsComplete(suit) ? Localise("ID_WeaponSuit_SkillUnActive") : "";
  mFixedTitle->text = Localise("ID_WeaponSuit_SuitStaticPro ") + state;
  mRandomTitle->text = Localise("ID_WeaponSuit_SuitRandomPro") + state;
  mFixed->text = "";
  // The 1 asks for the fixed properties, whose value is taken from Min.
  for (const auto& rule : GetWeaponSuitProList(suit.AttributeID, 1))
    mFixed->text += Format("{0} +{1}\n", NameOf(*rule), ValueText(*rule, rule->Min));
  mFixed->color = own ? Colour4{} : kAsleep;
  mSkill->color = own ? kBright : kAsleep;
  // An active suit gets a line for each property it has. Otherwise there are as many placeholders
  // as the table promises.
  const std::size_t count = own ? own->Props.size() : std::size_t(suit.AttributeNum);
  mRandom.Fill(count, [&](AttrItem& cell, int i) {
    // Rolled properties are paired with the present ones by position. The list is empty before a
    // roll and may be shorter, so the index is checked before it is read.
    const bool isRolled = own && i < int(own->FreshProps.size());
    cell.Show(own ? own->Props[i] : nullptr, isRolled ? own->FreshProps[i] : nullptr);
  });
}
void WeaponSuitUILogic::AttrItem::Show(const Property& now, const Property& next) {
  mNow->text = now ? TextOf(*now) : Localise("ID_WeaponSuit_SuitUnlokPro");
  mNow->color = now ? Colour4{} : ColourOf(0xc3, 0xc3, 0xc3);
  // Emptied when there is nothing rolled, or the text of an earlier roll would stay after it was
  // kept or discarded.
  mNext->text = now && next ? TextOf(*next) : "";
  mLine.SetActive(now && next);
}

void WeaponSuitUILogic::ShowButtons(const StdWeaponSuit& suit) {
  const Ref<TWeaponSuit> own = Own();
  // A roll can only wait on an active suit and activation needs an inactive one, so these two are
  // never both true.
  const bool isRolled = own && !own->FreshProps.empty(), canActivate = !own && IsComplete(suit);
  mCost.SetActive(bool(own));
  mUnLock.SetActive(!own);
  mActive.SetActive(canActivate);
  mNotice.SetActive(!canActivate);
  mSure.SetActive(isRolled);
  mDelete.SetActive(isRolled);
  // While a roll waits to be kept or discarded, rolling again is no longer the main button.
  mRefresh->normalSprite = isRolled ? "secondary" : "primary";
}
void WeaponSuitUILogic::ShowPrice() {
  // Stock updates call this directly, also when nothing is selected, so the suit is looked up and
  // checked here again.
  if (const auto suit = FindMetaData<StdWeaponSuit>(mCurrentSuitID)) ShowCosts(mCosts, PriceOfSuitRoll(*suit));
}

// What the player does with it

void WeaponSuitUILogic::OnActiveClick() {
  // Cleared, so that OnSuit doesn't take an answer to the activation for that of a roll.
  mIsRoll = false;
  if (mShip) SendWeaponSuitActive(mShip->StdWarshipID(), std::uint32_t(mCurrentSuitID));
}
void WeaponSuitUILogic::OnRefreshClick() {
  const auto suit = FindMetaData<StdWeaponSuit>(mCurrentSuitID);
  // The price is checked before the question, so nobody confirms a roll that can't be paid.
  if (!suit || !Cost(PriceOfSuitRoll(*suit)).HasItems()) return ShowToast(Localise("ID_PetAddIntimacyItemIsNull"));
  Ask(Fresh);
}

static bool& IsIgnored(int question) {
  auto& suits = Datas<WeaponSuits>();
  // Questions count from 1 and the array from 0: Replace is 2 and reads all[1]. The order must
  // follow the enum. The flags live in the shared data, so a tick outlasts this screen.
  bool* const all[] = {&suits.isIgnoreFresh, &suits.isIgnoreReplace, &suits.isIgnoreDelete};
  return *all[question - 1];
}
static int QualityOf(const List<Ref<TWeaponSuitProp>>& properties) {
  // Sums the quality steps, so properties of quality 2, 3 and 4 give 9. Only the sum is compared,
  // not one property with another.
  int sum = 0;
  for (const auto& property : properties)
    sum += ShipUnitsUtil::GetSuitUnitsTypeByValue(FindMetaData<StdWeaponSuitProp>(int(property->ID)),
                                                  float(property->Value));
  return sum;
}
void WeaponSuitUILogic::Ask(Question question) {
  struct Texts {
    const char *title, *notice, *ok;
  };
  static constexpr Texts kTexts[] = {
      {"ID_WeaponSuit_RefreshTitle", "ID_WeaponSuit_RefreshNotice", "ID_WeaponSuit_RefreshOK"},
      {"ID_WeaponSuit_ReplaceTitle", nullptr, "ID_WeaponSuit_SuitSaveLb"},
      {"ID_WeaponSuit_DeleteTitle", "ID_WeaponSuit_DeleteNotice", "ID_WeaponSuit_DeleteOK"}};
  const Ref<TWeaponSuit> own = Own();
  if (!own || MustWait()) return;
  // A roll worth 11 against 9 now gives 2. With nothing rolled the gain is 0, so no warning
  // arises.
  const int gain = own->FreshProps.empty() ? 0 : QualityOf(own->FreshProps) - QualityOf(own->Props);
  // Replacing loses something when the roll is worse; rolling again or discarding loses it when
  // the roll is better. An equal sum counts as no loss.
  const bool losesBest = question == Replace ? gain < 0 : gain > 0;   // told whatever was ticked
  if (IsIgnored(question) && !losesBest) return Send(question);
  // A copy, so that the other notice below holds for this one question and the table stays as it
  // is.
  Texts texts = kTexts[question - 1];
  if (question == Fresh && losesBest) texts.notice = "ID_WeaponRefitHaveHoistIsRefresh";
  mQuestion = question;
  mPanel.SetActive(true);
  mPanelTitle->text = Localise(texts.title);
  mPanelNotice->text = texts.notice ? Localise(texts.notice) : "";
  // Replacing has no notice and shows the properties before and after instead; the other two show
  // their text.
  mPanelNotice.SetActive(texts.notice);
  mReplace.SetActive(!texts.notice);
  mBefore->text = TextOf(own->Props);
  mAfter->text = TextOf(own->FreshProps);
  mSave.SetText(Localise(texts.ok));
  mSkip->SetQuietly(false);
}
// Takes effect with the tick itself, even if the player then cancels.
void WeaponSuitUILogic::OnNoticeSetToggle() { IsIgnored(mQuestion) = mSkip->Value(); }
void WeaponSuitUILogic::OnSaveClick() {
  mPanel.SetActive(false);
  Send(mQuestion);
}
void WeaponSuitUILogic::Send(Question question) {
  const auto suit = std::uint32_t(mCurrentSuitID);
  // OnSuit gets no arguments, so what was asked for is remembered here.
  mIsRoll = question == Fresh;
  if (question == Fresh) SendWeaponSuitProRefresh(suit);
  if (question == Replace) SendWeaponSuitProRePlace(suit);
  if (question == Discard) SendWeaponSuitProDelete(suit);
}
void WeaponSuitUILogic::OnSuit() {
  // The flag is cleared as it is read, so a roll plays its effect once and the next answer isn't
  // mistaken for another.
  Replay(mRolled, std::exchange(mIsRoll, false));
  ReloadDatas();
}

void WeaponSuitUILogic::OnProShowClick() { OpenByName("WeaponSuitProShowUILogic", mCurrentSuitID); }
void WeaponSuitUILogic::ClickHelp() { ShowHelp("ID_WeaponSuitHelpStr"); }
