/*
 * Shows one science of the country and takes donations of a currency or an item for it; some jobs
 * may also mark it as preferred. Every lookup starts from mScienceId: Science gives the fixed row,
 * Own the country's progress or null, and Level the row of the level reached. ReloadDatas draws
 * all of it anew after news and hands effects, needs and donations to three methods that count on
 * its check of the science. The click handlers only check and send, so a change is seen when the
 * news of it arrives.
 */
#include "world/academy/DazuZaVareScienceDialogUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/colours.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/sciences.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/sciences.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGEffect.h"
#include "tables/StdSLGScience.h"
#include "tables/StdSLGScienceLv.h"
#include "ui/framework/touch.h"

const TemplateOf<DazuZaVareScienceDialogUILogic> kTemplate{"DazuZaVareScienceDialogFrame"};

// The player's own role is listened to for the daily donation counters, which ShowDonations
// writes.
DazuZaVareScienceDialogUILogic::DazuZaVareScienceDialogUILogic()
    : mNews(this, &DazuZaVareScienceDialogUILogic::ReloadDatas, OnDelegateReciveSLGScienceInfo,
            OnDelegateReciveSLGCountrySelfRoleInfo) {}

void DazuZaVareScienceDialogUILogic::OnOpen(const Any& param) {
  // Without an int the id stays as it was; ReloadDatas draws nothing if no science has it.
  if (const int* id = param.TryGet<int>()) mScienceId = *id;
}

// Null means that the country hasn't unlocked the science, which is not the same as level 0; the
// callers tell the two apart.
static Ref<PROTO_SOCIAL_SLG_COUNTRY::TCScience> Own(int id) { return Datas<CountrySciences>().GetSLGScienceInfo(id); }
Row<StdSLGScience> DazuZaVareScienceDialogUILogic::Science() const { return FindMetaData<StdSLGScience>(mScienceId); }
Row<StdSLGScienceLv> DazuZaVareScienceDialogUILogic::Level(int more) const {
  const auto own = Own(mScienceId);
  // Rows are numbered science times 100 plus level: science 12 at level 3 reads 1203, and Level(1)
  // reads 1204. Without progress the count starts from 0, so Level(1) is 1201. Levels have to stay
  // below 100, or they run into the rows of science 13. The row is empty if the tables have none.
  return FindMetaData<StdSLGScienceLv>(mScienceId * 100 + (own ? int(own->Lv) : 0) + more);
}
std::uint32_t DazuZaVareScienceDialogUILogic::CountryId() const {
  const auto role = Datas<Countries>().CountryRoleInfo();
  return role ? role->CountryID : 0;
}

void DazuZaVareScienceDialogUILogic::ReloadDatas() {
  constexpr std::uint32_t kPrefer = 2;   // an action of country jobs
  const auto science = Science();
  // The Show methods read Science() without a test of their own, so they may run only after this.
  if (!science) return;
  const auto own = Own(mScienceId);
  const auto level = Level();
  const auto role = Datas<Countries>().CountryRoleInfo();
  const bool isTop = own && int(own->Lv) >= science->LvMax;
  // Exp counts on through the levels, so the bar shows the part within this one: from 100 to 300
  // with 150 gathered gives a span of 200, the text 50/200 and a bar of a quarter.
  const int span = level ? level->ExpMax - level->ExpMin : 0;
  const int now = own && level ? std::max(int(own->Exp) - level->ExpMin, 0) : 0;
  mTitle->text = ToText(science->ScienceName);
  mDesc->text = ToText(science->ScienceDis);
  mIcon->spriteName = science->icon;
  mLevelLabel->text = Localise("ID_UtilityLV_1", own ? own->Lv : 0);
  mExp->text = isTop ? Localise("ID_SLGScience_MaxLevel") : own && span > 0 ? Format("{0}/{1}", now, span) : "";
  // Full at the top level, or for an unlocked science whose level has no span; the test for a span
  // above 0 also keeps the division from 0. More Exp than the level holds stops at 1.
  mBar->Set(isTop || (own && span < 1) ? 1 : span > 0 ? std::min(float(now) / float(span), 1.f) : 0);
  const bool mayPrefer = role && IsHaveKob(kPrefer, role->CJobRole);
  // Officers with the job see the button on any unlocked science below the top. Others see it only
  // where the mark is set, and can't press it.
  mPriority.SetActive(own && !isTop && (mayPrefer || own->Is_Priority));   // everybody sees which one comes first
  mPriority->isEnabled = mayPrefer;
  mPriority.SetText((own && own->Is_Priority ? "★ " : "☆ ") + Localise("ID_KOSSC_FirstChoose"));
  ShowEffects();
  ShowNeeds();
  ShowDonations();
}

static std::string EffectOf(const Row<StdSLGScienceLv>& level) {
  std::string text;
  // An unset column is passed over and doesn't end the loop, so later effects still show. An empty
  // row gives an empty text, which ShowEffects uses to drop the line.
  for (int i = 1; level && i <= 4; ++i) {
    const int id = NumberedColumn(level, "BindEffect", i);
    const auto effect = id > 0 ? FindMetaData<StdSLGEffect>(id) : Row<StdSLGEffect>();
    if (effect) text += (text.empty() ? "" : "\n") + ToText(effect->EffectDis1);
  }
  return text;
}
void DazuZaVareScienceDialogUILogic::ShowEffects() {   // now, and with the next level; or what it can become
  List<std::string> lines;
  const bool hasBegun = bool(Own(mScienceId));
  // Without progress Level counts from 0, so LvMax leads to the row of the top level: 1210 for
  // science 12 with ten levels.
  if (const std::string now = EffectOf(Level(hasBegun ? 0 : Science()->LvMax)); !now.empty()) lines.push_back(now);
  if (const std::string next = hasBegun ? EffectOf(Level(1)) : ""; !next.empty()) lines.push_back("[5CC6E3]→ " + next);
  mEffects.Fill(lines.size(), [&](Line& line, int i) { line.mText->text = lines[std::size_t(i)]; });
}
void DazuZaVareScienceDialogUILogic::ShowNeeds() {
  const auto science = Science();
  List<std::string> lines;
  for (int i = 1; i <= 4; ++i) {
    const int id = NumberedColumn(science, "PreScienceid", i), level = NumberedColumn(science, "PreLevel", i);
    // Here the first unset pair ends the list, unlike in EffectOf: needs have to fill the columns
    // from 1 on without a gap.
    if (id < 1 || level < 1) break;
    const auto other = FindMetaData<StdSLGScience>(id);
    const auto own = Own(id);
    // A science the country hasn't unlocked never meets a need; one at level 2 doesn't meet a need
    // of 3.
    const bool isMet = own && int(own->Lv) >= level;
    if (other) lines.push_back(Marked(isMet, Localise("ID_KoSSLockInfoText", ToText(other->ScienceName), level)));
  }
  // Once the science is unlocked its needs no longer matter, so they are hidden even if there are
  // some.
  mNeedsNode.SetActive(!Own(mScienceId) && !lines.empty());
  mNeeds.Fill(lines.size(), [&](Line& line, int i) { line.mText->text = lines[std::size_t(i)]; });
}
void DazuZaVareScienceDialogUILogic::ShowDonations() {
  const auto own = Own(mScienceId);
  const auto level = Level();
  // While the country prefers one science, the others take no donations.
  const bool isOtherPreferred = own && Datas<CountrySciences>().CheckSLGScienceHavePriority() && !own->Is_Priority;
  mDonations.SetActive(own && level && int(own->Lv) < Science()->LvMax && !isOtherPreferred);
  // Prices are written even while the donations are hidden; only a missing row leaves them as they
  // were.
  if (level) {
    mMoneyIcon->spriteName = GameUtil::GetNewCurrencyIcon(level->ExpendCurrencyType);
    mMoney->text = ToText(level->ExpendCurrencyNum);
    mItemIcon->path = GameUtil::GetItemIcon(level->ExpendItem);
    mItem->text = ToText(level->ExpendItemNum);
    StandsFor(mDonate1.Object(), level->ExpendCurrencyNum);   // others may reach the next level, where it costs more
    StandsFor(mDonate2.Object(), level->ExpendItemNum);
  }
  // Until the player's role has arrived, both counters keep the text they had.
  if (const auto& self = Datas<Countries>().SLGMyRoleInfo) {
    mMoneyCount->text =
        Localise("ID_KoSScienceMyDonateMoneyTxt", self->Counter_DayDonate_Money, self->MaxCounter_DayDonate_Money);
    mItemCount->text =
        Localise("ID_KoSScienceMyDonateItemTxt", self->Counter_DayDonate_Item, self->MaxCounter_DayDonate_Item);
  }
}

// Each test makes the next one possible, so the order counts: the country and the row are read
// only once they are known to exist. A level that asks for country level 5 is refused at 4 and
// passes at 5. As it shows a toast, call it on clicks only.
bool DazuZaVareScienceDialogUILogic::CheckCountryLevelIsEnoughByScience() {
  const auto country = Datas<Countries>().GetSLGMyCountryInfo();
  const auto level = Level();
  std::string why;
  if (!country)
    why = Localise("ID_SLGScienceCountryInfoIsNull");
  else if (!Own(mScienceId))
    why = Localise("ID_SLGScienceInfoNotUnlocked");
  else if (!level)
    why = Localise("ID_SLGScienceStdDataIsNull");
  else if (int(country->Lv) < level->UnLockCountry)
    why = Localise("ID_SLGScienceLevelUnlockByCountry", level->UnLockCountry);
  if (!why.empty()) ShowToast(why, Refusal);
  return why.empty();
}
void DazuZaVareScienceDialogUILogic::OnClickDonateBtn1() {
  if (!CheckCountryLevelIsEnoughByScience()) return;
  // Can be read without a test, because the check above refuses when there is no row.
  const auto level = Level();
  const int held = GameUtil::GetCurrencyNum(level->ExpendCurrencyType);
  // Having just enough will do. Nothing is taken off here; the request names the currency and the
  // amount.
  if (held < level->ExpendCurrencyNum)
    return ShowToast(Localise("ID_SLGScienceDonateCurrencyNotEnough", held), Refusal);
  SendSLGScienceAddMoney(CountryId(), std::uint32_t(mScienceId), std::uint32_t(level->ExpendCurrencyType),
                         std::uint32_t(level->ExpendCurrencyNum));
}
void DazuZaVareScienceDialogUILogic::OnClickDonateBtn2() {
  if (!CheckCountryLevelIsEnoughByScience()) return;
  const auto level = Level();
  // Made an int before it is compared with the price, so that both sides are signed.
  const int held = int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(level->ExpendItem)));
  if (held < level->ExpendItemNum) return ShowToast(Localise("ID_SLGScienceDonateItemNotEnough", held), Refusal);
  SendSLGScienceAddItem(CountryId(), std::uint32_t(mScienceId), std::uint32_t(level->ExpendItem),
                        std::uint32_t(level->ExpendItemNum));
}
void DazuZaVareScienceDialogUILogic::OnClickPriorityTogle() {
  const auto own = Own(mScienceId);
  // The job isn't asked for again, since ReloadDatas disables the button for those without it.
  if (!own) return;
  ShowNewDialog(DialogData(Localise(own->Is_Priority ? "ID_KoSScienceCancels_Tips" : "ID_KoSScienceTrueChoose_Tips"),
                           Localise("ID_OK"),
                           {this,
                            [this] {
                              // Looks the science up again on OK, since news may have come while
                              // the dialog was open. If it is gone, nothing is sent.
                              if (const auto now = Own(mScienceId))
                                SendSLGSciencePriority(CountryId(), now->ScienceID, !now->Is_Priority);
                            }},
                           Localise("ID_Cancel")));
}
