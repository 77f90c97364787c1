// The support officers of a type of ship, and the chosen one at large. His other screens open from here.
#pragma once
#include "core/type_events.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"
#include "handlers/items/items.h"
#include "laboratory/officers/OfficerPortrait.h"
#include "laboratory/officers/SupportOfficerInfoUILogic.h"
#include "ui/framework/screen.h"

namespace PROTO_SUPPORT_OFFICER {
struct TSM_SUPPORT_OFFICER_APPEND;
struct TSM_SUPPORT_OFFICER_CHANGE;
struct TSM_SUPPORT_OFFICER_INFO;
struct TSM_SUPPORT_OFFICER_LIST;
struct TSM_SUPPORT_OFFICER_UPDATE_NAME;
}

// Keeps two pieces of state, the type of ship and the chosen officer, and derives the list, the
// portrait, the buttons and the info page from them. FleshUI is the way in from outside, as it
// sets both before the screen is used. Inside, the choice changes through ChooseSupportOfficer, so
// that the list's marks and the details stay in step.
class SupportOfficerUILogic : public Screen {
 public:
  void FleshUI(int shipType, const Row<StdSupportOfficer>& officer);   // 0: every type; none: the first officer
  void ReloadDatas() override;
  // Gives a reference to the member itself, so it follows later choices and may be an empty row.
  const Row<StdSupportOfficer>& GetSupportOfficer() const { return mOfficer; }

 private:
  // A cell of the list. It is told from outside whether it is the chosen one, and it reports a
  // touch by handing its own row to the screen.
  struct PrefabSupportOfficer : GUIGridCell {
    void Update(const Row<StdSupportOfficer>& officer, bool isChosen);
    void OnClick() { Owner<SupportOfficerUILogic>().ChooseSupportOfficer(mOfficer); }
    Child<Texture> mIcon{this, "texIcon"};
    Child<Sprite> mShip{this, "sprShip"};
    Node mSelect{this, "sprSelect"}, mRedPoint{this, "goRedPoint"};
    Click mTouch{this, ".", &PrefabSupportOfficer::OnClick};
    // Written at each Update, since a reload can give the same cell another officer.
    Row<StdSupportOfficer> mOfficer;
  };
  // Redraws even if the officer is the same, and lets a newly chosen one speak if he is owned.
  void ChooseSupportOfficer(const Row<StdSupportOfficer>& officer);
  // Draws everything outside the list from mOfficer. ReloadDatas calls it last, so a reload
  // refreshes both halves.
  void ShowChosen();
  void OnClickVoice();
  void OnClickAddIntimacy();
  void OnClickSkin();
  void OnClickStory();
  void OnClickChangeName();
  void Receive_CHANGE(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_CHANGE& msg);

  GUIGrid<PrefabSupportOfficer> mOfficers{this, "listGrdSupportOfficer", "prefabSupportOfficer"};
  Slot<OfficerPortrait> mPortrait{this, "goSupportOfiicer"};
  Child<Label> mName{this, "lblName"}, mLevel{this, "lblLV"}, mNotHave{this, "lblNotHave", "ID_Ship_NotGet"},
      mIntimacy{this, "lblIntimacy"};
  Node mOwned{this, "goHave"}, mNotOwned{this, "goNotHave"};
  GUIGrid<OfficerStar> mStars{this, "listGrdStar", "prefabStar"};
  // Lays out the buttons that ShowChosen switches on and off.
  Child<Grid> mButtons{this, "grdBtns"};
  Click mAddIntimacy{this, "btnAddIntimacy", &SupportOfficerUILogic::OnClickAddIntimacy, "ID_SupportOfficer_Intimacy"},
      mVoice{this, "btnVoice", &SupportOfficerUILogic::OnClickVoice, "ID_SupportOfficer_Voice"},
      mSkin{this, "btnSkin", &SupportOfficerUILogic::OnClickSkin, "ID_PokemenSkin_AttTitle"},
      mStory{this, "btnStory", &SupportOfficerUILogic::OnClickStory, "ID_SupportOfficer_Story"},
      mChangeName{this, "goChangeName", &SupportOfficerUILogic::OnClickChangeName};
  // Filled by ShowChosen with the officer and the type of ship, and hidden when nobody is chosen.
  Page<SupportOfficerInfoUILogic> mInfo{this, "RTAnchor"};
  // These events need no details, because ReloadDatas reads the player's data afresh.
  WhileShown mChanges{this,
                      &SupportOfficerUILogic::ReloadDatas,
                      TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_LIST>(),
                      TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO>(),
                      TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_UPDATE_NAME>(),
                      TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_APPEND>(),
                      OnReceiveStorageUpdate};
  // Kept apart from mChanges because the toast needs the message, which tells who moved and to
  // which ship. Its handler reloads as well.
  WhileShown mPosts{this, &SupportOfficerUILogic::Receive_CHANGE,
                    TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_CHANGE>()};
  int mShipType = 0;                 // EWarShipType; 0: every one
  // Survives reloads, and ReloadDatas compares it with each row to mark the chosen cell.
  Row<StdSupportOfficer> mOfficer;   // the chosen one; none: nobody helps these ships
};
