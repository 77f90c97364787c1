// Chooses, names and saves sets.
#include "ships/loadouts/SavedSets.h"

#include "core/doors/toasts.h"
#include "core/text/role_names.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "ui/framework/touch.h"

// Draws the whole screen from one chosen id, which is a listed set, kNew or kNone. Adding,
// choosing and the answers that derived classes take end in ReloadDatas, which asks Sets() afresh,
// so nothing of the list is kept here. A click on save goes to Save if the id belongs to a listed
// set, otherwise to Create with the typed name.
void SavedSets::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mNewName->defaultText = mUserName->defaultText = Localise("ID_SaveProject_9");
}

std::optional<SavedSets::Set> SavedSets::ChosenSet() const {
  for (const Set& set : Sets())
    if (set.id == mChosen) return set;
  return std::nullopt;
}
// The set must be in Sets() by now, or ReloadDatas replaces the choice at once.
void SavedSets::Choose(std::int64_t id) {
  mChosen = id;
  ReloadDatas();
}

// One that is gone leaves its place to the first.
void SavedSets::ReloadDatas() {
  const List<Set> sets = Sets();
  // kNew is spared, as no list holds it. With sets 4 and 7, a choice of 5 becomes 4; with no sets
  // it becomes kNone.
  if (mChosen != kNew && !ChosenSet()) mChosen = sets.empty() ? std::int64_t(kNone) : sets[0].id;
  const bool isNew = mChosen == kNew;
  StandsFor(*mRoot, mChosen == kNone ? "" : ToText(mChosen));   // "delete" doesn't reach the next one, too
  mList.Fill(sets.size(), [&](PrefabProject& cell, int i) {
    cell.id = sets[i].id;
    cell.mName->text = sets[i].name;
    cell.mChoose.SetActive(sets[i].id == mChosen);
    cell.mEquip.SetActive(sets[i].isWorn);
  });
  mList.SetActive(!sets.empty());   // the page says it when there is none
  mAddChoose.SetActive(isNew);
  mAdd->normalSprite = sets.empty() && !isNew ? "primary" : "secondary";
  mContents.SetActive(mChosen != kNone);
  mNoneYet.SetActive(mChosen == kNone);
  mNewName.SetActive(isNew);
  mNameLine.SetActive(!isNew);
  mDelete.SetActive(!isNew);
  mApply.SetActive(!isNew);
  mSave->normalSprite = isNew ? "primary" : "secondary";
  mName->text = ChosenSet().value_or(Set()).name;
  if (mChosen != kNone) ShowContents(mChosen);
}

void SavedSets::OnAdd() {
  if (!CanCreate()) return;
  mNewName->Set("");
  Choose(kNew);
}

// Takes lengths from 2 to 6 as GetStringLength counts them, and tells the player of others; an
// empty name gets a message of its own.
static bool IsGoodName(const std::string& name) {
  constexpr int kShortest = 2, kLongest = 6;
  const int length = NameManager::GetStringLength(name, false);
  const bool isGood = length >= kShortest && length <= kLongest;
  if (!isGood) ShowMessageError(name.empty() ? "ID_SaveProject_1" : "ID_SaveProject_12", true);
  return isGood;
}
void SavedSets::ClickSave() {
  // Ids are unsigned, so kNew (-1) matches no set and goes on to Create.
  if (const auto set = ChosenSet()) return Save(*set);
  if (IsGoodName(mNewName->Value())) Create(mNewName->Value());
}
void SavedSets::ClickReName() {
  mUserName->Set("");
  mRenamed = std::uint32_t(mChosen);
  mRename.SetActive(true);
}
void SavedSets::ClickOk() {   // it stays until the answer
  if (IsGoodName(mUserName->Value())) Rename(mRenamed, mUserName->Value());
}
