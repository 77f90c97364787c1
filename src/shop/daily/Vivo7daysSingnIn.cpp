// Seven daily rewards for players who start the game from the store's own list. Others read where that is.
#include "core/doors/account.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/picture.h"
#include "handlers/shops/privilege.h"
#include "messages/PROTO_PRIVILEGE.h"
#include "ui/cells/ItemCell.h"
#include "ui/common/PopUp.h"
#include "ui/common/lobby_entries.h"
using namespace PROTO_PRIVILEGE;

// Offers daily rewards to players who came through the store's game centre, and shows others a
// button that leads there. ShowUI picks one of the two views and requests the list just for the
// first. PrivilegeInfo then builds a cell for each award, a click on a cell sends its day, and
// PrivilegeAward marks that day once the server confirms it.
class Vivo7daysSingnIn : public PopUp {
 public:
  void ShowUI(const Any& param) override;

 private:
  static constexpr std::uint32_t kSevenDays = 2;   // of the store's two rewards
  // SetState uses these values as indices into its texts, so both must keep the same order.
  enum State { Coming, Today, Claimed };
  struct VivoAwardItem : ItemCell {
    VivoAwardItem() : ItemCell({"Item", "Name", "Count?", "Star?", "LimitTime?", "LimitTimeValue?"}) {
      mListsContents = false;
    }
    void Show(const TGetAward& award, State state);
    void SetState(State state);
    // The day comes from the cell itself, so Show must have set mUDay before.
    void OnClaim() { SendServerPrivilegeGetAward(kSevenDays, mUDay); }
    Child<Label> mDay{this, "Day"}, mStateTex{this, "stateTex"};
    Node mToday{this, "Glow"}, mDone{this, "Sprite"};
    Click mClaim{this, ".", &VivoAwardItem::OnClaim};
    std::uint32_t mUDay = 0;
  };
  void PrivilegeInfo(const TSCM_PRIVILEGE_INFO& info);
  void PrivilegeAward(const TSCM_PRIVILEGE_GETAWARD& award);
  // The popup closes as well, since in this view it has nothing more to offer.
  void OnClickEntervivo() {
    SDKConnectorManager::OpenGameCentre();
    Close();
  }

  Child<Label> mTitle{this, "TitleLabel", "ID_Sundrel_Activity_1002biaoti"},
      mFor{this, "VivoLabel", "ID_CharRedPacket_vivogamer"};
  GUIGrid<VivoAwardItem> mAwards{this, "Days", "AwardItem"};
  Node mHint{this, "Hint"};
  Click mEnter{this, "GetAward", &Vivo7daysSingnIn::OnClickEntervivo, "ID_CharRedPacket_vivoenter"};
  Click mCloseButton{this, "CloseButton", &Vivo7daysSingnIn::Close};
  WhileShown mInfo{this, &Vivo7daysSingnIn::PrivilegeInfo, OnDelegateRecivePrivilegeInfo};
  WhileShown mAward{this, &Vivo7daysSingnIn::PrivilegeAward, OnDelegateRecivePrivilegeGetAward};
};
const TemplateOf<Vivo7daysSingnIn> kTemplate{"VivoSingnInFrame"};
static bool IsDue() {
  using namespace SDKConnectorManager;
  // Players from elsewhere see the button only if there is a game centre to send them to.
  return GetChannelCode() == "2" && (gIsFromGameCentre || HasGameCentre());
}
const LobbyEntry kEntry{"VivoButton",
                        "ID_Sundrel_Activity_1002biaoti",
                        "Vivo7daysSingnIn",
                        FunctionPreviewHelper::VivoButtonState,
                        {.isDue = IsDue}};

void Vivo7daysSingnIn::ShowUI(const Any& param) {
  const bool isFromThere = SDKConnectorManager::gIsFromGameCentre;
  PopUp::ShowUI(param);
  mAwards.SetActive(isFromThere);
  mEnter.SetActive(!isFromThere);
  mHint.SetActive(!isFromThere);
  // Drops the cells of an earlier showing, so that no old state can be seen or clicked before the
  // new list arrives.
  mAwards.Fill(0, [](auto&, int) {});
  if (isFromThere) SendServerPrivilegeInfo(kSevenDays);
}
void Vivo7daysSingnIn::PrivilegeInfo(const TSCM_PRIVILEGE_INFO& info) {
  // False once today's reward was taken, which keeps the following day at Coming until the server
  // says otherwise.
  const bool hasToday = info.IsCanGet && !info.todayIsGet;
  mAwards.Fill(info.Awardlist.size(), [&](VivoAwardItem& cell, int i) {
    const TGetAward& award = *info.Awardlist[std::size_t(i)];
    // With info.day 2, days 1 and 2 are Claimed; day 3 is Today if a claim is open, else Coming,
    // like all later ones. Past days are tested first, so they stay Claimed even when IsCanGet is
    // false.
    cell.Show(award, award.Days <= info.day ? Claimed : hasToday && award.Days == info.day + 1 ? Today : Coming);
  });
}
void Vivo7daysSingnIn::PrivilegeAward(const TSCM_PRIVILEGE_GETAWARD& award) {
  // A refused claim ends the loop before its first step and leaves the cells as they are.
  for (int i = 0; award.isget && i < mAwards.Size(); ++i)
    if (mAwards[i].mUDay == award.day) mAwards[i].SetState(Claimed);
}
void Vivo7daysSingnIn::VivoAwardItem::Show(const TGetAward& award, State state) {
  mUDay = award.Days;
  mDay->text = Localise("ID_Carnival_Day", award.Days);
  // The name label carries the count, and is left alone if the item couldn't be shown.
  if (ShowItem(award.ItemID, "")) mName->text = Format("×{0}", award.Count);
  SetState(state);
}
void Vivo7daysSingnIn::VivoAwardItem::SetState(State state) {
  // One text for each State, in its order: Coming, Today, Claimed.
  static constexpr const char* kTexts[] = {"ID_CharRedPacket_waitforhave", "ID_SixShip_UpgradeComplete",
                                           "ID_CharRedPacket_IsReceive"};
  mStateTex->text = Localise(kTexts[state]);
  // Both marks are set each time, so a cell that goes from Today to Claimed loses its glow.
  mToday.SetActive(state == Today);
  mDone.SetActive(state == Claimed);
}
