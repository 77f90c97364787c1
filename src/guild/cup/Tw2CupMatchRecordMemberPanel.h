// What each member of a fleet did in a cup.
#pragma once
#include "handlers/guild/guild_cup.h"
#include "ui/common/PopUp.h"

namespace PROTO_CW_CUP {
// A forward declaration is enough here, because the panel holds these details only through Ref;
// code that reads their fields has to include the full message header.
struct TCWC_Player_Detail;
}

class Tw2CupMatchRecordMemberPanel : public PopUp {
 public:
  struct Which {   // its parameter
    std::uint32_t cup = 0;
    std::string fleet;
    // Two are equal only when cup and fleet both match. Since the operator is defaulted, a field
    // added here joins the comparison by itself.
    bool operator==(const Which&) const = default;
  };
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;

 private:
  struct CupMatchRecordMemeberItem : GUIGridCell {
    Child<Label> mName{this, "NameValue"}, mMvp{this, "MvpValue"}, mKills{this, "KillValue"},
        mHelped{this, "HelpKillValue"}, mDealt{this, "HurtValue"}, mTaken{this, "TakeDamageValue"};
    Node mGround{this, "Bg"};
  };
  void ShowMember(CupMatchRecordMemeberItem& cell, int row);
  void OnMembers(const PROTO_CW_CUP::TSM_CWCUP_MEMBER_DETAIL& detail);

  Child<Label> mFleet{this, "TitleLabel"}, mNobody{this, "MemberIsNullLabel", "ID_Tw2CupMemberRecordMemberIsNull"},
      mHeads[6]{{this, "NameLabel", "ID_Tw2CupMatchName"}, {this, "MvpLabel", "ID_Tw2CupMatchMVP"},
                {this, "KillLabel", "ID_Tw2CupMatchKill"}, {this, "HelpKillLabel", "ID_Tw2CupMatchHelpKill"},
                {this, "HurtLabel", "ID_Tw2CupMatchHurt"}, {this, "TakeDamageLabel", "ID_Tw2CupMatchTakeDamage"}};
  Click mClose{this, "CloseButton", &Tw2CupMatchRecordMemberPanel::OnClose};
  GUIGrid<CupMatchRecordMemeberItem> mList{this, "Grid", &Tw2CupMatchRecordMemberPanel::ShowMember, "Item"};
  // Ties OnMembers to the delegate only while the panel is shown, so an answer that comes when it
  // is hidden does not reach it this way.
  WhileShown mNews{this, &Tw2CupMatchRecordMemberPanel::OnMembers, OnDelegateReceiveCwcubMemberBetail};
  Which mWhich;
  List<Ref<PROTO_CW_CUP::TCWC_Player_Detail>> mMembers;
};
