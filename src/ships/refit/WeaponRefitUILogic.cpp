// Two tabs for one weapon, and what an answer looks like.
#include "ships/refit/WeaponRefitUILogic.h"

#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "engine/lang/localise.h"
#include "tables/StdWeaponChange.h"
#include "ui/common/help.h"

// Switches one screen between rolling properties and handing them on, and plays an effect before
// an answer is drawn. OnOpen fixes the weapon by its id, ShowUI closes the screen again if that
// weapon has gone or has no refit rules, and ShowTab decides which panel is visible. OnRolled and
// OnChanged check the tab and the weapon, then leave the drawing to a timer.
const TemplateOf<WeaponRefitUILogic> kTemplate{"WeaponRefitFrame"};

Ref<AWeapon> WeaponRefitUILogic::Weapon() const { return Datas<Weapons>().GetWeapon(int(mWeaponId)); }

void WeaponRefitUILogic::OnOpen(const Any& param) {
  // An empty Ref sets the id to 0; a param of another type leaves the id as it was.
  if (const auto* weapon = param.TryGet<Ref<AWeapon>>()) mWeaponId = *weapon ? (*weapon)->WeaponID() : 0;
  mTransfer->Begin(mWeaponId);
  ShowTab(false);
}
void WeaponRefitUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  const Ref<AWeapon> weapon = Weapon();
  if (weapon && RefitRulesOf(*weapon)) return;
  // A weapon that is there but has no rules gets a toast; one that has gone closes the screen
  // without a word.
  if (weapon) ShowToast(Localise("ID_StdStrong_weikaiqi"), Refusal);
  Close();
}

void WeaponRefitUILogic::ShowTab(bool isTransfer) {
  mIsTransfer = isTransfer;
  mTitleRefit->normalSprite = isTransfer ? "none" : "tabOn";
  mTitleTransfer->normalSprite = isTransfer ? "tabOn" : "none";
  mBookButton.SetActive(!isTransfer);
  // An effect of the tab just left would otherwise stay on over the new one.
  for (const Node* effect : {&mRolledEffect, &mKeptEffect, &mMovedEffect}) effect->SetActive(false);
  isTransfer ? mRefit->HideUI() : mTransfer->HideUI();
  isTransfer ? mTransfer->ShowUI() : mRefit->ShowAnew();
}
void WeaponRefitUILogic::OnClickHelpButton() { ShowHelp(mIsTransfer ? "ID_TransferHelp" : "ID_RefitHelp"); }

// Answers: the effect comes first, and under it the new texts.

constexpr float kUnderTheEffect = 0.5f;   // seconds
void WeaponRefitUILogic::Celebrate(const Node& effect, int sound) {
  // Compared by address, so the node passed in must be one of these three members.
  for (const Node* other : {&mRolledEffect, &mKeptEffect, &mMovedEffect}) other->SetActive(other == &effect);
  UISoundPlayer::PlayUISound(sound);
}
void WeaponRefitUILogic::OnRolled(std::uint32_t weapon) {
  constexpr int kRolled = 138;   // in StdUiSound, as those below
  // The answer can arrive after the player has gone to the other tab. It is dropped then, and
  // ShowAnew draws the panel when he comes back.
  if (weapon != mWeaponId || mIsTransfer) return;
  Celebrate(mRolledEffect, kRolled);
  RegisteAndStartTimer(kUnderTheEffect, {this, [this] { mRefit->ShowRolled(); }});
}
void WeaponRefitUILogic::OnChanged(std::uint32_t weapon) {
  constexpr int kKept = 139, kMoved = 140;
  // A transfer involves a second weapon, so there the panel decides whether the answer matters;
  // for a refit the id must match.
  if (mIsTransfer ? !mTransfer->Concerns(weapon) : weapon != mWeaponId) return;
  mIsTransfer ? Celebrate(mMovedEffect, kMoved) : Celebrate(mKeptEffect, kKept);
  RegisteAndStartTimer(kUnderTheEffect, {this, &WeaponRefitUILogic::Redraw});
}
// The tab is read when the timer fires, not when the answer came, so a switch within that half
// second redraws the tab that is open now.
void WeaponRefitUILogic::Redraw() { mIsTransfer ? mTransfer->ReloadDatas() : mRefit->ShowAnew(); }

void WeaponRefitPropertyShow::ReloadDatas() {
  const Ref<AWeapon> weapon = Owner<WeaponRefitUILogic>().Weapon();
  // Without a weapon the list is empty, which clears the rows instead of leaving old ones.
  const List<RefitLine> lines = weapon ? RefitBookOf(*weapon) : List<RefitLine>();
  mRows.Fill(lines.size(), [&](BookRow& row, int i) {
    row.mName->text = lines[i].name;
    row.mValue->text = lines[i].value;
    row.mScore->text = lines[i].score;
    row.mName->color = row.mValue->color = lines[i].colour;
  });
}
