// The search for a match, with what helps the player in it: his ship, offers, the ladder, and what his team says.
#pragma once
#include "handlers/matches/ladder.h"
#include "handlers/matches/match_search.h"
#include "handlers/matches/rankings.h"
#include "handlers/minigames/shooting.h"
#include "handlers/social/team.h"
#include "match/queue/offers/ItemOffers.h"
#include "match/queue/offers/LadderPush.h"
#include "match/queue/offers/PushChat.h"
#include "match/queue/offers/ShipOffers.h"
#include "ui/framework/ends_with.h"

// Holds the search screen's widgets, its small state and the events that refresh it. A started
// search and a purchase both redraw the whole through UpdateMatchInfo, while rankings, shots and
// ladder fights touch only their own part. The event members are declared after the widgets, so
// they are destroyed before the widgets that their handlers write to.
class GamePushMatchUILogic : public Screen {
 public:
  ~GamePushMatchUILogic() override;
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override {   // the back key
    // The back key doesn't close the screen; it asks to leave the queue under the same conditions
    // as the button, and does nothing while that is hidden.
    if (mCancelButton.IsActive()) OnClickCancel();
  }

 private:
  struct BuffItem : GUIGridCell {   // a card that guards or doubles the ladder's points
    void Init() override;
    void ShowCard();
    void OnPress(SceneObject& pressed, bool isPressed);
    // Built by ShowCard and kept, because the tip opens only later, on a press.
    std::string mDescription;
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mCount{this, "Count"};
  };
  void OnGameMatchEnter();
  void OnGameMatchCancel();
  void OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& ranking);
  // The answer's content is not read; the offers are taken again from the search data, which tells
  // what is active now.
  void OnReceiveGameMatchBuyResult(const PROTO_MATCH::TSM_ROOM_MATCH_BUY_RESULT&) { UpdateMatchInfo(); }
  void OnUpdataLadderFightCount() { mHighLadderPush->UpdateLadderFightCount(); }
  void OnClickCancel();
  void OnClickGiveUpThePushToggle();
  void OnClickPreparation();

  void RandomBg();
  void UpdateMatchInfo();
  void UpdateCounts();
  void UpdatePushUpperPartInfo();
  void ShowMyShipItem(PushPlace place);
  // One offer at a time; None leaves the player's own ship alone in the middle.
  enum Offer { None, Ship, Paint, Skills };
  // A place other than PushPlace_Any also keeps the offered ship in view, beside skills for
  // instance.
  void ShowOffer(Offer offer, PushPlace place = PushPlace_Any);
  // Taken from the server's can_Cancel at each UpdateMatchInfo and cleared when a cancel is
  // confirmed; OnUpdate carries it over to the button.
  bool mMayCancel = true;   // unless a match is found

  Child<Texture> mMask{this, "Mask"};
  Child<Label> mTitleLabel{this, "Title"}, mTimeLabel{this, "TimeLabel"};
  Child<Label> mShootActiveNum{this, "ShootActiveNum"}, mMaxShootNum{this, "MaxShootNum"},
      mPVPRankNum{this, "PVPRankNum"};
  Slot<BuffItem> mBuffItem{this, "Buff"};
  Slot<PushShipItem> mMyShipItem{this, "MyShipItem"};
  Slot<ShipPush> mShipPush{this, "ShipPush"};
  Slot<PaintingPush> mPaintingPush{this, "PaintingPush"};
  Slot<SkillPush> mSkillPush{this, "SkillPush"};
  Slot<NomalMatchItemPush> mNomalMatchItemPush{this, "NomalMatchPush"};
  Slot<HighLadderPush> mHighLadderPush{this, "HighLadderPush"};
  Slot<PushChat> mChatUI{this, "Chat"};
  // A click stores the choice in MatchSearch, from where ReloadDatas restores it.
  Child<Toggle> mGiveUpThePushToggle{this, "GiveUpThePushToggle", &GamePushMatchUILogic::OnClickGiveUpThePushToggle};
  Click mCancelButton{this, "CancelButton", &GamePushMatchUILogic::OnClickCancel, "ID_Match_Cancel"};
  Click mReadyUIShow{this, "ReadyUIShow", &GamePushMatchUILogic::OnClickPreparation, "ID_zhanqianzhengbei_039"};

  WhileShown mBegun{this, &GamePushMatchUILogic::OnGameMatchEnter, ::OnGameMatchEnter};
  WhileShown mCancelled{this, &GamePushMatchUILogic::OnGameMatchCancel, ::OnGameMatchCancel};
  EndsWith mOver{this, OnGameMatchLeave};
  WhileShown mBought{this, &GamePushMatchUILogic::OnReceiveGameMatchBuyResult, ::OnReceiveGameMatchBuyResult};
  WhileShown mRanking{this, &GamePushMatchUILogic::OnReceiveRankData, ::OnReceiveRankData};
  WhileShown mShots{this, &GamePushMatchUILogic::UpdateCounts, OnReceiveShootInfoDelegate};
  WhileShown mFights{this, &GamePushMatchUILogic::OnUpdataLadderFightCount, OnDelegateReceiveLadderFightCount};
};
