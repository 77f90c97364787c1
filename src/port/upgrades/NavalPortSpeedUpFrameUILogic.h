// A work that ends sooner: at once for diamonds, or by items that take time off. Opened with the work's id:
//   Open<NavalPortSpeedUpFrameUILogic>(ToText(work->workid));
#pragma once
#include "handlers/items/items.h"
#include "handlers/port/port_buildings.h"
#include "ui/cells/ItemCell.h"
#include "ui/common/PopUp.h"
#include "ui/common/purchases/HeldButton.h"

namespace PROTO_ITEM {
// Declared here so that the Pile alias works without the whole message header; the .cpp includes
// it.
struct TCltItemInfo;
}

// Two things come from outside and change on their own: the work, looked up by mStrworkId, and the
// server's quote for it. Choice and number belong to the window and are fitted to both in
// ShowCount. Opening or any change of the work asks for a new quote, and its answer redraws the
// window.
class NavalPortSpeedUpFrameUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  using Pile = PROTO_ITEM::TCltItemInfo;
  // One pile in the grid, with the time that a single piece takes off.
  struct NavalPortSpeedUpItem : ItemCell {
    NavalPortSpeedUpItem()
        : ItemCell({"StuffIcon", "StuffName", "StuffCount", "StarLevel", "LimitTime", "LimitTimeValue"}) {}
    void UpdataInfo(const Pile& item);
    // The cell doesn't mark itself: Select does it for the whole grid, so that the former mark
    // goes out too.
    void OnClickItem() { Owner<NavalPortSpeedUpFrameUILogic>().Select(mItemId); }
    Child<Sprite> mQuality{this, "Sprite"};
    Node mSelectSprite{this, "SelectSprite"};
    Child<Label> mTime{this, "Time"};
    Click mClick{this, ".", &NavalPortSpeedUpItem::OnClickItem};
    std::uint32_t mItemId = 0;
  };
  void Select(std::uint32_t itemId);
  // Empty if the work is gone as well as when no pile fits; ReloadDatas then disables the item
  // button.
  List<Ref<Pile>> FilterSpeedUpItems() const;
  std::uint32_t Most(const Pile& item) const;   // of it, that the work can take
  void ShowWork();
  // Not just display: it also lowers mnUseNum to what can be used now, so it has to run after
  // anything that may lower the limit.
  void ShowCount();

  void AskForQuote();
  // Answers are matched by the work's id, since the signal isn't limited to this window's work.
  void OnQuote(const PROTO_NAVALPORTROLE::TSM_NP_REQUEST_ACCELERATE& quote);
  void OnWork(const Ref<PROTO_NAVALPORTBUILDING::NPWorkData>& work);
  void OnClickGoldSpeedUpButton();
  void OnClickItemSpeedUpButton();
  void OnClickLessButton() { Count(-1); }
  void OnClickPlusButton() { Count(1); }
  // Both buttons end here with a step of -1 or 1; the result stays between 0 and Most.
  void Count(int step);

  Child<Label> mSpeedUpTitle{this, "SpeedUpTitle", "ID_NavalPortTimeSpeedUpTitle"};
  Child<Label> mBuildName{this, "BuildName"}, mWorkName{this, "WorkName"}, mWorkState{this, "WorkState"};
  Child<ProgressBar> mAllProgressBar{this, "AllProgressBar"}, mCanSpeedUpProgressBar{this, "CanSpeedUpProgressBar"};
  Child<Label> mRemaining{this, "Remaining"}, mRemainingTime{this, "RemainingTime"};
  Child<Label> mCanSpeedUp{this, "CanSpeedUp", "ID_NavalPortItemCanSpeedUpTime"},
      mCanSpeedUpTime{this, "CanSpeedUpTime"};
  Child<Label> mSelectLabel{this, "SelectSpeedUpItemLabel", "ID_NavalPortConsumptionItem"};
  GUIGrid<NavalPortSpeedUpItem> mGrid{this, "SelectGrid", "SelectItem"};
  Child<Label> mNotHaveItemLabel{this, "NotHaveItemLabel", "ID_NotHaveCanSpeedUpItem"};
  HeldButton mLessButton{this, "LessButton", &NavalPortSpeedUpFrameUILogic::OnClickLessButton};
  HeldButton mPlusButton{this, "PlusButton", &NavalPortSpeedUpFrameUILogic::OnClickPlusButton};
  Child<Label> mUseNumber{this, "UseNumber"}, mItemSpeedUpDesc{this, "ItemSpeedUpDesc", "ID_NavalPortSpeedUpTime"},
      mItemSpeedUpValue{this, "ItemSpeedUpValue"};
  Click mGoldSpeedUpButton{this, "GoldSpeedUpButton", &NavalPortSpeedUpFrameUILogic::OnClickGoldSpeedUpButton,
                           "ID_NavalPortAtOnce"};
  Child<Sprite> mGoldSpeedUpNeedIcon{this, "GoldSpeedUpNeedIcon"};
  Child<Label> mGoldSpeedUpCount{this, "GoldSpeedUpCount"};
  Click mItemSpeedUpButton{this, "ItemSpeedUpButton", &NavalPortSpeedUpFrameUILogic::OnClickItemSpeedUpButton,
                           "ID_NavalPortBuy"};
  Click mCloseButton{this, "SpeedUpCloseButton", &NavalPortSpeedUpFrameUILogic::Close};
  // OnQuote is the one place where mQuote gets a value.
  WhileShown mQuoted{this, &NavalPortSpeedUpFrameUILogic::OnQuote, OnDelegateReceiveNavalRequestAccelerate};
  // Updates and deletions share a handler, which tells them apart by looking the work up.
  WhileShown mWorks{this, &NavalPortSpeedUpFrameUILogic::OnWork, OnDelegateReceiveNavalPortWorkUpdate,
                    OnDelegateReceiveNavalPortWorkDel};
  // Using up a pile leads here as well: ReloadDatas then chooses another one.
  WhileShown mItems{this, &NavalPortSpeedUpFrameUILogic::ReloadDatas, OnReceiveStorageUpdate};

  // The id is kept and not the work itself, so an ended work can't be used by mistake.
  std::string mStrworkId;
  struct Quote {
    std::uint32_t diamonds = 0, seconds = 0;   // seconds: that can still be taken off
  };
  // Empty between a request and its answer; Most, Count and both speed-up buttons depend on it.
  std::optional<Quote> mQuote;   // of this work, by the server
  // mSelectItemId is the ItemID of a pile, not its kind; mnUseNum is the number of pieces and may
  // fall to 0.
  std::uint32_t mSelectItemId = 0, mnUseNum = 1;
  // Cleared by OnOpen, by a step down and by the choice of another pile, after which the hint may
  // appear once more.
  bool bShowToast = false;   // it was told that more are of no use
};
