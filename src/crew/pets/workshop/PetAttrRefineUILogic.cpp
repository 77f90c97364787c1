// Draws properties, and keeps those that the player likes.
#include "crew/pets/workshop/PetAttrRefineUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pets.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/paid_once.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdPokemonItem.h"
#include "ui/common/help.h"
using namespace PROTO_POKEMON;

const TemplateOf<PetAttrRefineUILogic> kTemplate{"PetFrameSub/PetAttrRefineFrame"};

constexpr int kBestColour = 6, kColours = 3;   // that a run may look for

void PetAttrRefineUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  for (int i = 0; i < kColours; ++i)
    mChooseColor->items.push_back(Localise("ID_PetAttr_Color") + ToText(kBestColour - i));
  mChooseColor->SetQuietly(mChooseColor->items[0]);
}
void PetAttrRefineUILogic::OnOpen(const Any& param) {
  if (const int* uid = param.TryGet<int>()) mCurSelectPetuId = std::uint32_t(*uid);
  mIsTen = false;
  mRoll = &kPetRefit;
  TakeLocks();
}
void PetAttrRefineUILogic::ShowUI(const Any& param) {
  if (mHandleType == EHandleType::Replace) TakeLocks();   // it may have been answered meanwhile
  std::erase_if(mLocks, [lines = int(LinesNow().size())](int place) { return place >= lines; });   // it has lost some
  Screen::ShowUI(param);
  SendWarShipPockemon(mCurSelectPetuId);
}
void PetAttrRefineUILogic::HideUI() {
  EndRun();
  Screen::HideUI();
}

// What it knows

Ref<TPokemonData> PetAttrRefineUILogic::Pet() const { return ValueAt(Datas<Pets>().PokemonDataDic, mCurSelectPetuId); }
PetAttrRefineUILogic::Lines PetAttrRefineUILogic::LinesNow() const {
  return Pet() ? GetProps(*Pet(), {EnPropType_None, EnPropType_Refine}) : Lines();
}
PetAttrRefineUILogic::Lines PetAttrRefineUILogic::LinesDrawn() const {
  return Pet() ? GetProps(*Pet(), {mRoll->result}) : Lines();
}
template <class... Values>
std::string PetAttrRefineUILogic::TextOf(const char* what, const Values&... values) const {
  return Localise(Format("ID_PetAttr_{0}{1}", mRoll->texts, what), values...);
}
std::uint32_t PetAttrRefineUILogic::Score(PROTO_WARSHIP::EFIGHT_CAPACITY_DETAIL type) const {
  return std::uint32_t(Datas<Pets>().GetPokemonPropCapatity(mCurSelectPetuId, type));
}
int PetAttrRefineUILogic::MostLocks() const {
  const auto card = Pet() ? PetCardOf(*Pet()) : Row<StdPokemonItem>();
  return card ? (*card).*mRoll->mostLocks : 0;
}
Cost PetAttrRefineUILogic::Price() const { return CostOfPetRoll(*mRoll, *Pet(), int(mLocks.size())); }

// Drawing the screen

void PetAttrRefineUILogic::Choose(const PetRoll& roll) {
  EndRun();
  mRoll = &roll;
  TakeLocks();
  ReloadDatas();
}
void PetAttrRefineUILogic::TakeLocks() {
  mLocks.clear();
  const Lines lines = LinesNow();
  for (std::size_t i = 0; mRoll == &kPetRefit && i < lines.size(); ++i)
    if (lines[i]->islock) mLocks.push_back(int(i));
}
void PetAttrRefineUILogic::ReloadDatas() {
  if (!Pet()) return Close();
  const bool isRefinery = mRoll == &kPetRefinery;
  mTitleRefit->normalSprite = isRefinery ? "none" : "tabOn";
  mTitleTransfer->normalSprite = isRefinery ? "tabOn" : "none";
  mTen.SetActive(isRefinery);
  mExtra.SetActive(isRefinery);
  mOldTitle->text = TextOf("_OrigProp");
  mNewTitle->text = TextOf("_NewProp1");
  mOldTips->text = TextOf("_ShowProp2", MostLocks());
  mNoneDrawn->text = TextOf("_ShowProp3");
  mNewTips->text = TextOf("_ShowProp4");
  mDesc->text = TextOf("_Desc");
  mCostTitle->text = TextOf("_Consume1");
  mSkipLabel->text = TextOf("ItemSkip");
  mRefitButton.SetText(TextOf("_Button"));
  mReplaceOldProperty.SetText(TextOf("_OrigPropChange"));
  mChangeRefineryCnt.SetText(Localise(mIsTen ? "ID_PetAttr_Refinery_ChangeCnt" : "ID_PetAttr_Refinery_ChangeCnt1"));
  mEffect.SetActive(false);
  ShowLines();
  ShowScores();
  ShowPrice();
  if (isRefinery) ShowExtra();
}
void PetAttrRefineUILogic::ShowLines() {
  const Lines now = LinesNow(), drawn = LinesDrawn();
  mOldPropertys.Fill(now.size(), [&](PropertyCell& cell, int i) {
    cell.ReloadData(*now[i]);
    cell.SetLockState(mLocks.Contains(i), int(mLocks.size()) < MostLocks());
  });
  mNewPropertys.Fill(drawn.size(), [&](PropertyCell& cell, int i) { cell.ReloadData(*drawn[i]); });
  mNoneDrawn.SetActive(drawn.empty());
  mNewTips.SetActive(!drawn.empty());
  mReplaceOldProperty.SetActive(!drawn.empty());
  const bool isRaw = std::any_of(now.begin(), now.end(), [](auto& line) { return line->proptype == EnPropType_None; });
  mRefitButton->isEnabled = mRoll == &kPetRefit || !isRaw;
}
void PetAttrRefineUILogic::ShowScores() {
  const std::uint32_t now = Score(PROTO_WARSHIP::PokemonRandProp), drawn = Score(mRoll->score);
  mOldScore->text = TextOf("_Score", now);
  mNewScore->text = TextOf("_Score", drawn);
  mHoist.SetActive(now < drawn);
}
void PetAttrRefineUILogic::ShowPrice() {
  if (!Pet()) return;
  const Cost price = Price();
  List<CostItem> all{{GameUtil::GetCurrencyItemID(price.currency), price.money}};
  all.insert(all.end(), price.items.begin(), price.items.end());
  mItemGrid.Fill(price ? all.size() : 0, [&](CostCell& cell, int i) { cell.Show(all[i]); });
}
void PetAttrRefineUILogic::ShowExtra() {
  constexpr Colour4 kEarned = ColourOf(232, 217, 137), kNotEarned = ColourOf(109, 137, 149);
  const auto extra = GetExtraProp(*Pet());
  const PetLine line = extra ? PetLineOf(*extra) : PetLine();
  mExtra->text = extra ? Format("{0}\n{1} {2}", TextOf("_ShowExtraProp"), line.name, line.value) : "";
  mExtra->color = HaveExtraProp(*Pet()) ? kEarned : kNotEarned;
}

void PetAttrRefineUILogic::OnLock(int place) {
  const Lines now = LinesNow();
  if (now[std::size_t(place)]->proptype == EnPropType_None)
    return ShowToast(Localise("ID_PetAttr_NotAllowLock"), Refusal);
  if (std::erase(mLocks, place) == 0) mLocks.insert(std::lower_bound(mLocks.begin(), mLocks.end(), place), place);
  ShowLines();
  ShowPrice();
}

// Drawing properties

void PetAttrRefineUILogic::OnRefitButton() {
  if ((mRun && !mRun->IsOver()) || !Pet() || MustWait()) return;
  const Lines now = LinesNow();
  if (!Price().CanPay()) return ShowToast(TextOf("ItemNotEnough"), Refusal);
  if (mRoll == &kPetRefinery && mLocks.size() == now.size()) return ShowToast(Localise("ID_PetAttr_LockAll"), Refusal);
  const bool isBetter = Score(PROTO_WARSHIP::PokemonRandProp) < Score(mRoll->score);
  if (!isBetter && mToggle->Value()) return Start();
  const auto card = PetCardOf(*Pet());
  const int drawn = card ? (*card).*mRoll->mostDrawn - int(mLocks.size()) : 0;
  const std::string question =
      Format("{0}\n{1}", TextOf("_MaxRandom", drawn), TextOf(isBetter ? "HaveHoistIsRefresh" : "_IfContinue"));
  ShowDialog(DialogData(question, Localise("ID_OK"), {this, &PetAttrRefineUILogic::Start}, Localise("ID_Cancel")));
}
void PetAttrRefineUILogic::Start() {
  if (mRoll == &kPetRefinery && mIsTen)
    mRun = RunOfTen();
  else
    Send();
}
// Each lock travels as its own place among all that the pet has: two equal lines are two.
void PetAttrRefineUILogic::Send() {
  const Lines now = LinesNow();
  const auto& all = Pet()->pokemon_prop;
  List<std::uint32_t> places;
  for (const int lock : mLocks)
    for (std::size_t i = 0; i < all.size(); ++i)
      if (all[i] == now[std::size_t(lock)]) places.push_back(std::uint32_t(i));
  mHandleType = EHandleType::Roll;
  if (mRoll == &kPetRefit)
    SendServerPOKEMON_REFINE({.pokemon_uid = mCurSelectPetuId, .LockPropIndex = places});
  else
    SendServerPOKEMON_REFINERY({.pokemon_uid = mCurSelectPetuId, .LockPropIndex = places});
}

Routine PetAttrRefineUILogic::RunOfTen() {
  constexpr int kMost = 10;
  constexpr float kPause = 0.33f;   // seconds
  mCollider.SetActive(true);
  for (int rolls = 0; rolls < kMost; ++rolls) {
    if (!Pet() || !Price().CanPay()) {
      ShowToast(TextOf("ItemNotEnough"), Refusal);
      break;
    }
    Send();
    co_await Until([] { return !IsPaying(); });
    const auto choice = std::find(mChooseColor->items.begin(), mChooseColor->items.end(), mChooseColor->Value());
    const int wanted = kBestColour - int(choice - mChooseColor->items.begin());
    const bool isUnanswered = mHandleType == EHandleType::Roll;   // also if he was asked, and has cancelled
    if (isUnanswered || !Pet() || GetMaxPokemomChangePropColor(*Pet(), mLocks) >= wanted) break;
    co_await Seconds(kPause);
  }
  mCollider.SetActive(false);
}
void PetAttrRefineUILogic::EndRun() {
  if (mRun) mRun->Stop();
  mRun.reset();
  mCollider.SetActive(false);
}
void PetAttrRefineUILogic::OnRefused() {
  mHandleType = EHandleType::None;
  EndRun();
}
void PetAttrRefineUILogic::OnClickChangeRefineryCnt() {
  EndRun();
  mIsTen = !mIsTen;
  ReloadDatas();
}

// Keeping them

void PetAttrRefineUILogic::OnReplaceOldProperty() {
  if (MustWait()) return;
  const std::uint32_t now = Score(PROTO_WARSHIP::PokemonRandProp), drawn = Score(mRoll->score);
  const char* worse = mRoll == &kPetRefit ? "ID_WeaponRefitNoHoist" : "ID_PetAttr_RefineryNoHoist";
  const Lines lines = LinesDrawn();
  mTipsTitle->text = TextOf("_OrigPropChange");
  mTipsScore->text = TextOf("_Score", drawn);
  mTipsQuestion->text = Localise(drawn < now ? worse : "ID_IsReplaceOldProperty");
  mTips.SetActive(true);
  mTipsPropertys.Fill(lines.size(), [&](PropertyCell& cell, int i) { cell.ReloadData(*lines[i]); });
}
void PetAttrRefineUILogic::OnOkButton() {
  HideTips();
  Replace();
}
void PetAttrRefineUILogic::Replace() {
  mHandleType = EHandleType::Replace;
  mRoll == &kPetRefit ? SendServerPOKEMON_CHANGE_PROP_REPLACE(mCurSelectPetuId)
                      : SendServerPOKEMON_CHANGE_PROP_REFINERY(mCurSelectPetuId);
}

void PetAttrRefineUILogic::OnUpdateProps(const TSM_POKEMON_UPDATE_CHANGE_PROP& msg) {
  constexpr int kRefitted = 138, kReplaced = 139, kRefined = 140;
  if (msg.pokemon_uid != mCurSelectPetuId) return;
  const EHandleType type = std::exchange(mHandleType, EHandleType::None);
  if (type == EHandleType::Replace || mRoll == &kPetRefit) TakeLocks();
  ReloadDatas();
  if (type == EHandleType::None) return;
  UISoundPlayer::PlayUISound(type == EHandleType::Replace ? kReplaced : mRoll == &kPetRefit ? kRefitted : kRefined);
  mEffect.SetActive(true);
}

// Explanations

void PetAttrRefineUILogic::OnIllustratedHandbook() {
  const auto lines = Pet() ? PetLineBook(*Pet()) : List<PetLine>();
  mBook.SetActive(true);
  mBookRows.Fill(lines.size(), [&](BookRow& row, int i) {
    row.mName->text = lines[i].name;
    row.mValue->text = lines[i].value;
    row.mScore->text = lines[i].score;
    row.mName->color = row.mValue->color = lines[i].colour;
  });
}
void PetAttrRefineUILogic::OnClickHelpButton() {
  ShowHelp(mRoll == &kPetRefit ? "ID_PetAttr_Refinery_xilian" : "ID_PetAttr_Refinery_jinglian");
}
