/*
 * Draws gift packages in chapters and sends off the ids of those the player takes. A derived
 * screen supplies the chapters and the function that asks for a package; both kinds of button end
 * in that function. WhyNot is the one test behind marks, buttons and clicks: null means that a
 * package can be taken now, anything else is the key of the text that says why not. Opening arms
 * one scroll, which the first fill with something waiting uses up.
 */
#include "events/privileges/PrivilegeScreen.h"

#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "ui/lists/into_view.h"

PrivilegeScreen::PrivilegeScreen(const char* title, void (*take)(int package))
    : mTake(take), mTitle(this, "Title", title) {}

void PrivilegeScreen::OnOpen(const Any&) { mIsNew = true; }
void PrivilegeScreen::ReloadDatas() {
  const auto chapters = Chapters();
  bool isAny = false;
  mChapters.Fill(chapters.size(), [&](ChapterRow& row, int i) {
    const auto& [title, packages] = chapters[std::size_t(i)];
    row.mTitle->text = Localise(title);
    row.mPackages.Fill(packages.size(), [&](PackageCell& cell, int n) { cell.Show(packages[std::size_t(n)]); });
    const auto waits = std::ranges::find_if(packages, [](auto& package) { return !WhyNot(package); });
    // Ends this row only; the chapters after it are still filled.
    if (waits == packages.end()) return;
    isAny = true;
    if (mIsNew) BringIntoView(*row.mPackages[int(waits - packages.begin())].GetGameObject());
  });
  // Stays set while nothing waits, so packages that arrive after opening are still scrolled to.
  // Once one was found, later reloads leave the lists where the player moved them.
  mIsNew = mIsNew && !isAny;
  mOneKey->SetState(isAny ? Button::State::Normal : Button::State::Disabled, true);   // a grey one tells why
}
void PrivilegeScreen::OnClickOneKeyGet() {
  bool isAny = false;
  for (const auto& chapter : Chapters())
    for (const auto& package : chapter.packages)
      if (!WhyNot(package)) {
        mTake(package.id);
        isAny = true;
      }
  if (!isAny) ShowToast(Localise("ID_NoRaward"), Refusal);
}

std::string NameOf(const PrivilegePackage& package) {
  using P = PrivilegePackage;
  if (package.kind == P::Growth) return GameUtil::GetMilitaryRankName(package.rank);
  if (package.kind == P::Newcomer) return Localise("ID_QQ_BlueDiamond_NewTitle");
  // Super and yearly are tested before the level, so a level in such a package is not shown. A
  // normal one of level 3 reads "Lv.3", one of level 0 the daily title.
  if (package.member == P::Super) return Localise("ID_QQ_BlueDiamond_SuperTitle");
  if (package.member == P::Yearly) return Localise("ID_QQ_BlueDiamond_YearTitle");
  return package.level ? Format("Lv.{0}", package.level) : Localise("ID_QQ_Game_DayTitle");
}
void PrivilegeScreen::PackageCell::Show(const PrivilegePackage& package) {
  mPackage = package;
  const bool isTaken = IsTaken(package), isWaiting = !WhyNot(package);
  mName->text = NameOf(package);
  mRank->path = package.kind == PrivilegePackage::Growth ? GameUtil::GetMilitaryRankIcon(package.rank) : "";
  ShowPrizes(mPrizes, package.items);
  for (int i = 0; i < mPrizes.Size(); ++i)
    mPrizes[i].SetMark(isTaken ? PrizeCell::Mark::Taken : isWaiting ? PrizeCell::Mark::Due : PrizeCell::Mark::None);
  mGet->SetState(isWaiting ? Button::State::Normal : Button::State::Disabled, true);   // grey ones tell why
  mGet.SetText(Localise(isTaken ? "ID_Task_StatusFinished" : "ID_Receive"));
}
void PrivilegeScreen::PackageCell::OnClickGetButton() {
  if (const char* why = WhyNot(mPackage)) return ShowToast(Localise(why), Refusal);
  Owner<PrivilegeScreen>().mTake(mPackage.id);
}
