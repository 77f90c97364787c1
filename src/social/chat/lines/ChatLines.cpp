// Gives each bubble the size of its text.
#include "social/chat/lines/ChatLines.h"

#include "engine/scene/clock.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/scroll_view.h"

// Lays out the bubbles of a talk and decides when the list may move. ChatLineCell fits the text
// into the width left by picture and button, then places everything round it. ChatLines holds no
// rows of its own: it asks the function given to Fill and keeps the last answer. Add only counts a
// new line; ShowNew, which Pace also calls on every update, brings the waiting lines in once
// nothing speaks against it.
constexpr float kBeside = 15, kAbove = 11, kIcon = 54, kButton = 124;   // round the text, and what stands beside it

// PlaceText moves the bubble, so its first position is kept here for all later rows of this cell.
void ChatLineCell::Init() { mLeft = mBubble.Object().position.x; }

// Measures without a limit first, so that short texts get narrow bubbles. With a limit of 300, a
// text 120 wide stays at 120, while one of 700 is wrapped at 300 and grows in height.
static void FitText(Label& label, const std::string& text, float widest) {
  label.text = text;
  label.overflow = Label::Overflow::ResizeFreely;
  label.Fit();
  if (label.width <= widest) return;
  label.overflow = Label::Overflow::ResizeHeight;
  label.width = widest;
  label.Fit();
}

void ChatLineCell::Show(const ChatRow& row, float widest) {
  mSpeaker = row.speaker;
  mAct = row.act;
  mPress = row.press;
  mTime.SetActive(!row.time.empty());
  mTime->text = row.time;
  mName.Set(&Label::text, row.name);
  mRank.Set(&Label::text, row.rank);
  if (mRank) {
    // The rank's height has to be known before PlaceText, because Lowest uses it.
    mRank->overflow = Label::Overflow::ResizeHeight;
    mRank->Fit();
  }
  if (mHead) mHead->path = row.head;
  mHorn.SetActive(row.isHorn);
  for (const auto& [mark, sprite] : {std::pair(&mLadder, &row.ladder), {&mFlag, &row.flag}}) {
    mark->SetActive(!sprite->empty());
    mark->Set(&Sprite::spriteName, *sprite);
  }
  // Set before PlaceText, which measures the text at this size.
  mText->fontSize = row.isLarge ? 36 : row.look == ChatRow::Tip ? 13 : 16;
  PlaceText(row, widest);
}

// How far down the face and the rank reach
static float Lowest(const ChatRow& row, const Child<Label>& rank) {
  return row.look == ChatRow::Tip ? 0 : row.rank.empty() || !rank ? 50 : 54 + rank->height;
}

// The picture, then text and note one below the other, then the button.
void ChatLineCell::PlaceText(const ChatRow& row, float widest) {
  // A picture or button takes room only if the row asks for it and this kind of cell has one. With
  // both, a width of 400 leaves 222 for the text.
  const float before = row.icon.empty() || !mIcon ? 0 : kIcon, behind = row.button.empty() || !mJoin ? 0 : kButton;
  FitText(*mText, row.text, widest - before - behind);
  float width = mText->width, height = mText->height;
  mNote.SetActive(!row.note.empty());
  if (mNote && !row.note.empty()) {
    FitText(*mNote, row.note, widest - before - behind);
    width = std::max(width, mNote->width);
    height += mNote->height + 4;
  }
  mBubble->width = width + before + behind + 2 * kBeside;
  // For a text 100 wide and 20 high beside a picture, the bubble is 184 wide and 66 high: 100 + 54
  // + 30, and 44 + 22.
  mBubble->height = std::max(height, before > 0 ? 44.f : behind > 0 ? 40.f : 0.f) + 2 * kAbove;
  const glm::vec3 corner = mBubble.Object().position;
  // The player's own bubbles grow leftwards from mLeft, tips are centred on 0, and others grow to
  // the right.
  const float left = row.look == ChatRow::OwnTalk ? mLeft - mBubble->width
                     : row.look == ChatRow::Tip   ? -mBubble->width / 2
                                                  : mLeft;
  mBubble.Object().position.x = left;
  // Centres text and note in a bubble that the picture or button has made higher than they are.
  const float top = corner.y - (mBubble->height - height) / 2;
  mText.Object().position = {left + kBeside + before, top, 0};
  if (mNote) mNote.Object().position = {left + kBeside + before, top - mText->height - 4, 0};
  const float middle = corner.y - mBubble->height / 2;
  mIcon.SetActive(before > 0);
  if (before > 0) {
    mIcon->spriteName = row.icon;
    mIcon.Object().position = {left + kBeside + 22, middle, 0};
  }
  mJoin.SetActive(behind > 0);
  if (behind > 0) {
    mJoin.SetText(row.button);
    mJoin.Object().position = {left + mBubble->width - kBeside - 54, middle, 0};
  }
  // Only a bubble with an action takes touches.
  if (const auto collider = mBubble.Object().Get<BoxCollider>()) collider->SetEnabled(bool(row.act));
  // Positions run downwards as negative numbers, so the smaller one is the lower. A bubble ending
  // at -58 beside a face reaching 50 down puts the foot at -63.
  mFoot.Object().position.y = std::min(corner.y - mBubble->height, -Lowest(row, mRank)) - 5;
}

void ChatLineCell::OnClickFace() {
  if (!mSpeaker) return;
  ChatClickItemData touched = *mSpeaker;
  touched.mUIobj = mFace;
  OnFaceTouched(touched);
}
void ChatLineCell::OnClickText() {
  // A copy is run, since the action may refill this cell and replace mAct meanwhile.
  if (const auto act = mAct) act();
}

void ChatLineCell::OnClickButton() {
  if (!mPress) return OnClickText();
  const auto press = mPress;
  press();
}

// The list

const ChatRow& ChatLines::Row(int row) {
  // The table asks for a row's kind and then for its content; keeping the last row saves building
  // it twice. Whoever changes the source must set mAt to -1.
  if (mAt != row) {
    mRow = mRowAt(row);
    mAt = row;
  }
  return mRow;
}
void ChatLines::ShowLine(ChatLineCell& cell, int row) {
  constexpr float kBesideBubbles = 160;   // faces, and air at the other end
  const auto view = mLines.Object().GetInParents<ScrollView>();
  cell.Show(Row(row), view->GetPanel().FinalClipRegion().z - kBesideBubbles);
}
void ChatLines::Fill(const std::string& talk, int count, RowAt rowAt) {
  // Asked before mTalk and the lines change, as it depends on both.
  const bool readsOn = IsReadFurtherUp(talk);
  mTalk = talk;
  mRowAt = std::move(rowAt);
  mAt = -1;
  // The count given already covers lines that were waiting; adding them again would ask for rows
  // past the end.
  mNew = 0;
  mHasOwn = false;
  mLines.Fill(std::size_t(count));
  if (!readsOn) mLines.MoveToLast();
}
void ChatLines::Renew() {
  if (!mRowAt) return;
  mAt = -1;
  // Uses the number of lines shown, so waiting ones go on waiting for ShowNew.
  mLines.Fill(std::size_t(Count()));
}

// A touch means the line that stood there. While a finger is on them, lines don't move; what others say moves them now
// and then at most, and for a moment after it they take no touch. So a lively room can be touched, too.
struct ChatLines::Pace : Component {
  Weak<ChatLines> lines;
  void Update() override {
    if (lines) lines->ShowNew();
  }
};
void ChatLines::Init() { GetGameObject()->Add<Pace>().lines = this; }

static bool IsTouched(const SceneObject& view) {
  for (const TouchPoint& finger : FingersDown())
    for (const Weak<ScrollView>& scroll : HitAt(finger.point).scrolls)
      if (scroll && &scroll->Object() == &view) return true;
  return false;
}
void ChatLines::Add(bool isOwn) {
  ++mNew;
  mHasOwn |= isOwn;
  ShowNew();
}
void ChatLines::ShowNew() {
  constexpr double kStill = 1.5;   // seconds
  if (!mNew) return;
  const SceneObject& view = mLines.Object().GetInParents<ScrollView>()->Object();
  const bool reads = mLines.IsOnBottom(), isSoon = gClock.seconds < mMovedAt + kStill;
  // A finger holds back every line, even the player's own. Otherwise only a reader at the end
  // waits: after a move at 10.0, another's line at 10.5 comes in at 11.5, together with those that
  // followed. An own line skips this pause.
  if (IsTouched(view) || (reads && isSoon && !mHasOwn)) return;
  mAt = -1;
  mLines.AddRows(std::exchange(mNew, 0));
  const bool isOwn = std::exchange(mHasOwn, false);
  const float before = view.position.y;
  if (reads || isOwn) mLines.MoveToLast();
  // The pause starts only when somebody else's line has really moved the view.
  if (isOwn || view.position.y == before) return;
  mMovedAt = gClock.seconds;
  Rest(mLines.Object());
}
