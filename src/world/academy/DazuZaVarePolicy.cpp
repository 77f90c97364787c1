/*
 * Lets officers lay policies into the boxes of their country and publish the whole layout in one
 * message. News runs ReloadDatas, which copies the published layout into mLaid; clicks change only
 * mLaid and redraw, and OnClickSendPolicyButton sends what mLaid holds. Draw fills one Kind for
 * each type of box, and each Kind fills its boxes and policies by asking the screen for mLaid.
 * Presses run beside the clicks: Hold shows the tip and sets mHasRead on release, so the release
 * has to be reported before the click that it should stop.
 */
#include "world/academy/DazuZaVarePolicy.h"

#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/text/durations.h"
#include "core/text/enumeration.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/sciences.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/sciences.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGEffect.h"
#include "tables/StdSLGPolicy.h"
#include "tables/StdSLGPolicyBox.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using PROTO_SOCIAL_SLG_COUNTRY::TPolicyBox;

const TemplateOf<DazuZaVarePolicy> kTemplate{"DazuZaVareNationalPolicy"};

// The country's own news is among these because IsInEffect reads its publishing times: the button
// and the countdown depend on them.
DazuZaVarePolicy::DazuZaVarePolicy()
    : mNews(this, &DazuZaVarePolicy::ReloadDatas, OnDelegateReciveSLGPolicyBoxList, OnDelegateReciveSLGPolicyList,
            OnDelegateReciveSLGPolicyEquip, OnDelegateReciveSLGCountryInfo) {}

// Drops a layout that was left unpublished the last time. With both maps empty, the first list
// that has a box differs from mPublished and is taken over by ReloadDatas.
void DazuZaVarePolicy::OnOpen(const Any&) { mLaid = mPublished = {}; }
void DazuZaVarePolicy::ShowUI(const Any& param) {
  // Without a role in a country there is nobody to ask for, so nothing is sent; the screen is
  // shown all the same.
  if (const auto role = Datas<Countries>().CountryRoleInfo()) {
    SendSLGetPolicyList(role->CountryID);
    SendSLGetPolicyBoxList(role->CountryID);
  }
  Screen::ShowUI(param);
}
void DazuZaVarePolicy::ReloadDatas() {   // other news leave alone what an officer lays out
  std::map<std::uint32_t, std::string> published;
  // Every box in the list gets a key, with an empty string if nothing is in it. Place and the
  // count in Draw rely on these keys to know which boxes the country has.
  for (const auto& box : Datas<CountrySciences>().mSLGPolicyBoxList) published[box->PolicyBoxID] = box->Equip_PolicyID;
  // With {1: a, 2: empty} published and b laid into 2, news with the same list leaves b alone. A
  // list that has c in 2 differs from mPublished, so it replaces the whole layout, b included.
  if (published != mPublished) mLaid = mPublished = published;
  Draw();
}

// Draw hides the publish button by this, and MayArrange refuses by it without a word. No role
// counts as no say.
static bool HasSay() {
  constexpr std::uint32_t kPublish = 3;   // an action of country jobs
  const auto role = Datas<Countries>().CountryRoleInfo();
  return role && IsHaveKob(kPublish, role->CJobRole);
}
// Goes by whether a time is set, not by the clock: the policies count as in effect until both
// times are 0 in the country's record.
bool DazuZaVarePolicy::IsInEffect() const {
  const auto country = Datas<Countries>().GetSLGMyCountryInfo();
  return country && (country->PolicyPubTimeStart != 0 || country->PolicyPubTimeStop != 0);
}
// May show a toast, so it belongs in click handlers and not in drawing; OnUpdate asks IsInEffect
// instead.
bool DazuZaVarePolicy::MayArrange() {
  if (!HasSay()) return false;
  if (!Datas<Countries>().GetSLGMyCountryInfo()) {
    ShowToast(Localise("ID_DazuZaVarePolicyMyCountryIsNull"), Refusal);
    return false;
  }
  if (IsInEffect()) {
    ShowToast(Localise("ID_DazuZaVarePolicyIssue"), Refusal);
    return false;
  }
  return true;
}

// Takes the id of the country's own policy, as mLaid holds it, and goes through that policy's
// PolicyStdid to the row of the tables. The row is empty if the id is empty or the country has no
// such policy.
static Row<StdSLGPolicy> PolicyOf(const std::string& id) {
  const auto policy = id.empty() ? nullptr : Datas<CountrySciences>().FindPolicyByEquipid(id);
  return policy ? FindMetaData<StdSLGPolicy>(int(policy->PolicyStdid)) : Row<StdSLGPolicy>();
}
// An empty string means an empty box or one that mLaid doesn't know; where the difference matters,
// ask mLaid.contains as Place does.
std::string DazuZaVarePolicy::In(std::uint32_t box) const {
  const auto laid = mLaid.find(box);
  return laid == mLaid.end() ? "" : laid->second;
}

void DazuZaVarePolicy::Draw() {
  // Types in the order of their first row, each once: rows of types 1, 1, 2, 1 give the kinds 1
  // and 2.
  List<int> types;
  for (const auto& box : EveryRow<StdSLGPolicyBox>())
    if (!types.Contains(box->PolicyBoxType)) types.push_back(box->PolicyBoxType);
  int laid = 0;
  // Adds 1 for each box that isn't empty: {1: a, 2: empty, 3: b} shows 2/3.
  for (const auto& [box, policy] : mLaid) laid += !policy.empty();
  mCount->text = Format("{0}{1}/{2}", Localise("ID_eError_SLG_Escort_StdSLGPolicy10"), laid, mLaid.size());
  mKinds.Fill(types.size(), [&](Kind& kind, int i) { kind.Show(types[std::size_t(i)]); });
  mPublish.SetActive(HasSay());
  // Sets the button and the countdown at once, so that they match what was just drawn.
  OnUpdate();
}
void DazuZaVarePolicy::OnUpdate() {
  const auto country = Datas<Countries>().GetSLGMyCountryInfo();
  // Widened before the subtraction, so a stop time that is past gives a negative number: stop 1000
  // at time 940 leaves 60, at 1010 it leaves -10 and the label stays empty.
  const std::int64_t left = country ? std::int64_t(country->PolicyPubTimeStop) - CurServerTime() : 0;
  mPublish->isEnabled = !IsInEffect();
  mPublish.SetText(
      Localise(IsInEffect() ? "ID_eError_SLG_Escort_StdSLGPolicy04" : "ID_eError_SLG_Escort_StdSLGPolicy11"));
  mTime->text =
      left > 0 ? Localise("ID_eError_SLG_Escort_StdSLGPolicy05") + GameUtil::FormatVavUzTimerString(left) : "";
}

void DazuZaVarePolicy::Kind::Show(int type) {
  auto& screen = Owner<DazuZaVarePolicy>();
  mType = type;
  const auto boxes = PolicyBoxesOfType(type);
  int lock = 0;   // the lowest level that opens one more
  // Looks only at boxes the country doesn't have yet. If those open at levels 5 and 3, lock goes
  // from 0 to 5 to 3; it stays 0 when none is missing.
  for (const auto& box : boxes)
    if (!Datas<CountrySciences>().FindPolicyBoxByid(std::uint32_t(box->id)) &&
        (lock == 0 || box->UnLockCountryLv < lock))
      lock = box->UnLockCountryLv;
  mName->text = boxes.empty() ? "" : ToText(boxes[0]->Describe);
  // More than a picture: Policy::OnClickItem reads whether this panel is active and lays nothing
  // while it is, so it has to be set on each fill.
  mLockPanel.SetActive(lock > 0);
  mLock->text = Localise("ID_eError_SLG_Escort_StdSLGPolicy02", lock);
  mBoxes.Fill(boxes.size(), [&](Box& cell, int i) {
    cell.Show(*boxes[std::size_t(i)], screen.In(std::uint32_t(boxes[std::size_t(i)]->id)));
  });
  // Only policies the country has. The fill below looks each one up again and reads it without a
  // test, which holds because of this filter.
  const auto policies = Where(PoliciesOfType(type), [](const auto& policy) {
    return bool(Datas<CountrySciences>().FindPolicyByid(std::uint32_t(policy->id)));
  });
  mPolicies.Fill(policies.size(), [&](Policy& cell, int i) {
    const auto own = Datas<CountrySciences>().FindPolicyByid(std::uint32_t(policies[std::size_t(i)]->id));
    bool isPlaced = false;
    // Compares the text of the country's own PolicyID, the form mLaid keeps, and not the row's id.
    // A hit in any box marks the policy as placed.
    for (const auto& [box, policy] : screen.mLaid) isPlaced |= policy == ToText(own->PolicyID);
    cell.Show(*policies[std::size_t(i)], isPlaced);
  });
}

static std::string EffectsOf(const StdSLGPolicy& policy) {
  std::string effects;
  // Counts the effects that are found, not the columns: ids 12, 0 and 15 are numbered 1 and 2 if
  // both rows exist.
  int number = 0;
  for (const int id : GetPropertyList<int>(policy, "BindEffect"))
    if (const auto effect = id > 0 ? FindMetaData<StdSLGEffect>(id) : Row<StdSLGEffect>())
      effects += (effects.empty() ? "" : "\n") + Numbered(++number, ToText(effect->EffectDis1));
  return effects;
}
static void TellPolicy(const StdSLGPolicy& policy, SceneObject& pressed) {
  const auto own = Datas<CountrySciences>().FindPolicyByid(std::uint32_t(policy.id));
  const auto kind = FindMetaData<StdSLGPolicyBox>(policy.PolicyBoxType);
  const bool isUnlimited = policy.LimitTimes == 0 || (own && own->Surplus_Count < 0);
  // A policy the country lacks is tested first, so the last case can read own. A limit of 0 or a
  // negative rest means unlimited; a rest of 2 with a limit of 5 shows 2/5.
  const std::string uses = !own          ? ""
                           : isUnlimited ? Localise("ID_zhengce_tishixinxi004")
                                         : Format("{0}/{1}", own->Surplus_Count, policy.LimitTimes);
  ShowPolicyTip({.Tex = "Gui/Icons/PolicyNational/" + policy.IconInlay,
                 .TypeTex = "Gui/Icons/PolicyNational/" + policy.SmallIcon,
                 .Name = ToText(policy.PolicyNames),
                 .PolicyDesc1 = kind ? ToText(kind->Describe) : "",
                 .PolicyDesc2 = uses,
                 .Desc = EffectsOf(policy)},
                &pressed);
}

// Whoever held it for so long has read it, and doesn't want to move it.
void DazuZaVarePolicy::Hold(Row<StdSLGPolicy> policy, SceneObject& pressed, bool isPressed) {
  constexpr double kReads = 0.4;   // seconds
  if (isPressed) mPressedAt = gClock.seconds;
  // Pressed at 10.0 and let go at 10.3, it was a click; let go at 10.6, it was reading, and the
  // click handlers do nothing. The next press sets this back to false.
  mHasRead = !isPressed && gClock.seconds - mPressedAt > kReads;
  // Pressing an empty box hides the tip too, since there is no row to tell about.
  isPressed&& policy ? TellPolicy(*policy, pressed) : HidePolicyTip();
}

void DazuZaVarePolicy::Box::Init() { AddPressCallback(mRoot, {this, &Box::OnPress}); }
void DazuZaVarePolicy::Box::OnPress(SceneObject& pressed, bool isPressed) {
  auto& screen = Owner<DazuZaVarePolicy>();
  screen.Hold(PolicyOf(screen.In(mBox)), pressed, isPressed);
}
// Cells are filled again on every Draw, so both the filled and the empty look are written each
// time. mBox is what later presses and clicks go by.
void DazuZaVarePolicy::Box::Show(const StdSLGPolicyBox& box, const std::string& policy) {
  const auto row = PolicyOf(policy);
  mBox = std::uint32_t(box.id);
  mEmpty.SetActive(!row);
  mIcon.SetActive(bool(row));
  // An empty box shows a plus if the country has it and a lock if not.
  mEmpty->spriteName = Datas<CountrySciences>().FindPolicyBoxByid(mBox) ? "plus" : "lock";
  mIcon->spriteName = row ? row->IconInlay : "";
  mName->text = row ? ToText(row->PolicyNames) : "";
}
void DazuZaVarePolicy::Box::OnClickItem() {   // takes it out
  auto& screen = Owner<DazuZaVarePolicy>();
  // MayArrange comes last because it may show a toast: a long press or a click on an empty box
  // should stay silent.
  if (screen.mHasRead || screen.In(mBox).empty() || !screen.MayArrange()) return;
  // Emptied, not erased: without its key the box would drop out of the total in Draw, and Place
  // would no longer find it.
  screen.mLaid[mBox] = "";
  screen.Draw();
}

void DazuZaVarePolicy::Policy::Init() { AddPressCallback(mRoot, {this, &Policy::OnPress}); }
void DazuZaVarePolicy::Policy::OnPress(SceneObject& pressed, bool isPressed) {
  Owner<DazuZaVarePolicy>().Hold(GetMetaData<StdSLGPolicy>(mId), pressed, isPressed);
}
void DazuZaVarePolicy::Policy::Show(const StdSLGPolicy& policy, bool isPlaced) {
  mId = policy.id;
  const auto own = Datas<CountrySciences>().FindPolicyByid(std::uint32_t(policy.id));
  mIcon->spriteName = policy.IconInlay;
  mName->text = ToText(policy.PolicyNames);
  mEffect->text = EffectsOf(policy);
  // Unlimited policies, with a negative rest, and used up ones show no number here.
  mUses->text = own && own->Surplus_Count >= 1 ? Format("×{0}", own->Surplus_Count) : "";
  // Also the mark by which OnClickItem knows that the policy is already laid.
  mState.SetActive(isPlaced);
}
void DazuZaVarePolicy::Policy::OnClickItem() {
  auto& screen = Owner<DazuZaVarePolicy>();
  if (screen.mHasRead || mState.IsActive() || !screen.MayArrange()) return;
  if (Owner<Kind>().mLockPanel.IsActive()) return ShowToast(Localise("ID_DazuZaVarePolicyBoxLock"), Refusal);
  screen.Place(mId);
}

// Into the first free place of its kind; where there is none, into the first one, if the player wants that.
void DazuZaVarePolicy::Place(int id) {
  const auto own = Datas<CountrySciences>().FindPolicyByid(std::uint32_t(id));
  const auto policy = FindMetaData<StdSLGPolicy>(id);
  if (!own || !policy) return;
  // Only boxes that mLaid has a key for, so a locked one is never offered.
  const auto places = Where(PolicyBoxesOfType(policy->PolicyBoxType),
                            [&](const auto& box) { return mLaid.contains(std::uint32_t(box->id)); });
  // Keeps the policy's id as its own copy, since the dialog below may call this long after Place
  // has returned.
  const auto lay = [this, policy = ToText(own->PolicyID)](int box) {
    mLaid[std::uint32_t(box)] = policy;
    Draw();
  };
  for (const auto& box : places)
    if (In(std::uint32_t(box->id)).empty()) return lay(box->id);
  // With boxes 4 and 5 both taken, OK puts the policy into 4 and the one that was there is no
  // longer laid; Cancel changes nothing. No places at all means no dialog.
  if (!places.empty())
    ShowNewDialog(DialogData(Localise("点击确定替换政策，点击取消取消选中"), Localise("ID_OK"),
                             {this, [=, first = places[0]->id] { lay(first); }}, Localise("ID_Cancel")));
}

void DazuZaVarePolicy::OnClickSendPolicyButton() {
  if (!MayArrange()) return;
  List<Ref<TPolicyBox>> boxes;   // copies: the country's own change when the server says so
  // Goes through the country's list and not mLaid, because CountryID comes from there. Empty boxes
  // are left out: of three boxes with one empty, two are sent.
  for (const auto& box : Datas<CountrySciences>().mSLGPolicyBoxList)
    if (const std::string policy = In(box->PolicyBoxID); !policy.empty())
      boxes.push_back(
          TPolicyBox{.PolicyBoxID = box->PolicyBoxID, .CountryID = box->CountryID, .Equip_PolicyID = policy});
  if (boxes.empty()) return ShowToast(Localise("ID_DazuZaVarePolicyEquipInfoIsNull"), Refusal);
  // The list is fixed when the dialog opens, and mLaid isn't read again on OK. Nothing is marked
  // as published here; that comes with the news.
  ShowNewDialog(DialogData(Localise("ID_SlgPolicyPublishTips"), Localise("ID_OK"),
                           {this, [=] { SendSLpublishPolicy(boxes); }}, Localise("ID_Cancel")));
}
void DazuZaVarePolicy::OnClickInfoBtn() { ShowHelp("ID_eError_SLG_Escort_StdSLGPolicy12"); }
