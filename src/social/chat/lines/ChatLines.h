// A talk as a list of bubbles. Who reads its end stays there when a line comes; who reads further up isn't disturbed.
#pragma once
#include "engine/widgets/controls.h"
#include "social/chat/lines/ChatRow.h"
#include "teams/clips.h"
#include "ui/lists/GUITable.h"

class ChatLineCell : public GUIGridCell {
 public:
  void Init() override;
  void Show(const ChatRow& row, float widest);   // of its text

 private:
  void PlaceText(const ChatRow& row, float widest);
  void OnClickFace();
  void OnClickText();
  void OnClickButton();

  Child<Label> mTime{this, "TimeTip"}, mText{this, "Text"};
  Child<Label> mName{this, "Label?"}, mRank{this, "Rank?"}, mNote{this, "Note?"};
  Child<Texture> mHead{this, "HeadIcon?"};
  Child<Sprite> mBubble{this, "BG"}, mIcon{this, "Icon?"}, mLadder{this, "Ladder?"}, mFlag{this, "Flag?"};
  Node mHorn{this, "laba?"}, mFoot{this, "Foot"};
  Click mFace{this, "Texture?", &ChatLineCell::OnClickFace}, mTouch{this, "BG", &ChatLineCell::OnClickText};
  Click mJoin{this, "Join?", &ChatLineCell::OnClickButton};
  std::optional<ChatClickItemData> mSpeaker;
  std::function<void()> mAct, mPress;
  float mLeft = 0;   // where bubbles begin; for the player's own, where they end
};

class ChatLines : public GUIGridCell {
 public:
  using RowAt = std::function<ChatRow(int row)>;
  void Fill(const std::string& talk, int count, RowAt rowAt);   // shows the end, unless he reads further up in it
  bool IsReadFurtherUp(const std::string& talk) const { return talk == mTalk && !mLines.IsOnBottom(); }
  void Leave() { mTalk.clear(); }   // the next time he begins at the end
  void Init() override;
  void Add(bool isOwn);   // one more, of the same source, as soon as the lines may move
  void Renew();           // the same lines read otherwise; the view stays where it is
  int Count() const { return mLines.Count(); }

 private:
  struct Pace;
  void ShowNew();
  const ChatRow& Row(int row);
  int KindOf(int row) { return Row(row).look; }
  void ShowLine(ChatLineCell& cell, int row);
  GUITable<ChatLineCell> mLines{this,
                                "Lines",
                                {"ChatItem", "ChatItemSelf", "SystemChatItem", "TipChatItem"},
                                &ChatLines::KindOf,
                                &ChatLines::ShowLine};
  WhileShown mClips{this, &ChatLines::Renew, OnClipChanged};
  std::string mTalk;
  RowAt mRowAt;
  ChatRow mRow;   // the last that was asked for
  int mAt = -1;
  int mNew = 0;   // lines that wait
  bool mHasOwn = false;
  double mMovedAt = -10;   // by another one's line
};

inline Notification<const ChatClickItemData&> OnFaceTouched;   // the window opens its box
