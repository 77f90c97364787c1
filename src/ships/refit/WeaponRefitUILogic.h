// The refit of a weapon: `OpenByName("WeaponRefitUILogic", weapon)`. She rolls other properties, or hands hers on.
#pragma once
#include "handlers/ships/weapon_refits.h"
#include "ships/refit/WeaponPropertyTransferPanel.h"
#include "ships/refit/WeaponRefitPanel.h"
#include "ships/refit/WeaponRefitTipsPanel.h"

// Joins the refit panel, the transfer panel, a dialog for questions and the book of possible
// properties into one screen for one weapon. The screen holds the shared state, the weapon's id
// and the open tab, and the book reaches it through Owner and Weapon(). Ask passes questions on to
// the one dialog. The answers to rolls and changes are heard while the screen is shown, and lead
// to an effect and then to a new drawing of the panel.
class WeaponRefitPropertyShow : public Screen {   // all that the weapon can get
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct BookRow : GUIGridCell {
    Child<Label> mName{this, "PropertyDesc"}, mValue{this, "PropertyValue"}, mScore{this, "Score"};
  };
  Child<Label> mTitle{this, "TitleLabel", "ID_StdWeaponChange_AllProp"},
      mTag1{this, "Tag1", "ID_StdWeaponChange_PropName"}, mTag2{this, "Tag2", "ID_StdWeaponChange_PropRange"},
      mTag3{this, "Tag3", "ID_StdWeaponChange_PropScore"};
  GUIGrid<BookRow> mRows{this, "Propertys", "BookRow"};
  Click mClose{this, "CloseButton", &WeaponRefitPropertyShow::Close};
};

// OnOpen has to run before ShowUI, which looks the weapon up by the id that was set there and
// closes the screen if it finds none.
class WeaponRefitUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // a Ref<AWeapon>
  void ShowUI(const Any& param) override;
  Ref<AWeapon> Weapon() const;   // none: it has gone
  // Public, so that a panel inside the screen can ask something without a dialog of its own.
  void Ask(const WeaponRefitTipsPanel::Question& question) { mTips->Ask(question); }

 private:
  void ShowTab(bool isTransfer);
  void OnTitleRefit() { ShowTab(false); }
  void OnTitleTransfer() { ShowTab(true); }
  void OnIllustratedHandbook() { mBook->ShowUI(); }
  void OnClickHelpButton();
  void OnRolled(std::uint32_t weapon);
  void OnChanged(std::uint32_t weapon);
  void Celebrate(const Node& effect, int sound);
  void Redraw();

  Click mTitleRefit{this, "TitleRefitButton", &WeaponRefitUILogic::OnTitleRefit, "ID_StdWeaponChange1"};
  Click mTitleTransfer{this, "TitleTransferButton", &WeaponRefitUILogic::OnTitleTransfer,
                       "ID_StdWeaponChange_PropShift"};
  Part<WeaponRefitPanel> mRefit{this, "RefitPanel"};
  Part<WeaponPropertyTransferPanel> mTransfer{this, "PropertyTransferPanel"};
  Part<WeaponRefitTipsPanel> mTips{this, "RefitTipsPanel"};
  Part<WeaponRefitPropertyShow> mBook{this, "IillustratedHandbookPanel"};
  Node mRolledEffect{this, "YRLA_fx_ui_WeaponRefitFrame_gaizao"},
      mKeptEffect{this, "YRLA_fx_ui_WeaponRefitFrame_gaizao_1"},
      mMovedEffect{this, "YRLA_fx_ui_WeaponRefitFrame_gaizao_2"};
  Click mBookButton{this, "IillustratedHandbookButton", &WeaponRefitUILogic::OnIllustratedHandbook,
                    "ID_StdWeaponChange_PropBook"};
  Click mHelpButton{this, "HelpButton", &WeaponRefitUILogic::OnClickHelpButton};
  Click mCloseButton{this, "CloseButton", &WeaponRefitUILogic::Close};
  // A roll and a change are told apart by their messages: a roll brings candidates beside the
  // present properties, a change alters the weapon's own.
  WhileShown mRolls{this, &WeaponRefitUILogic::OnRolled, OnDelegateReceiveWeaponUpdateFreshChangeProps};
  WhileShown mChanges{this, &WeaponRefitUILogic::OnChanged, OnDelegateReceiveWeaponUpdateChangeProps};
  // The id is kept rather than the Ref, so that Weapon() finds the weapon as it is now, or none.
  std::uint32_t mWeaponId = 0;
  // Set by ShowTab; the answers, the redraw and the help text depend on it, so a tab must not be
  // switched past that method.
  bool mIsTransfer = false;
};
