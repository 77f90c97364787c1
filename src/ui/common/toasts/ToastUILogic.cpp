// Toasts: at most three lines at a time, one after the other; many waiting ones make them hurry.
#include "ui/common/toasts/ToastUILogic.h"

#include "core/lookups/items.h"
#include "core/stages/depot_stage.h"
#include "core/stages/naval_stage.h"
#include "core/stages/slg_stage.h"
#include "core/stages/where.h"
#include "core/text/StringMessageLoc.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/presence.h"
#include "engine/widgets/tween.h"
#include "messages/EErrorCode.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/rewards/item_batch.h"

const TemplateOf<ToastUILogic> kTemplate{"ToastFrame"};

// Stands on what celebrates: toasts wait until it has gone.
struct HoldsToasts : Component {};
const ComponentWord kHoldsToasts{"HoldsToasts", AddPlain<HoldsToasts>};

// Stands on what toasts speak of, and on words that can't wait: they keep away from it as from a dialog.
struct SparedByToasts : Component {};
const ComponentWord kSparedByToasts{"SparedByToasts", AddPlain<SparedByToasts>};

static constexpr float kHurriedSeconds = 0.3f;

// One stage that is ready is enough.
static bool IsClientReady() { return DepotStage::DepotReady || NavalStage::NavalReady || SLGStage::DepotReady; }

void ShowToast(const ToastData& Data, bool Force) {
  const bool isAnswerAtSea = Data.mMsgType == Refusal && IsAtSea();   // news can wait, a touch can't
  // What comes too early is dropped, not kept for later. Force or a refusal at sea gets past this,
  // but not past AllPause below.
  if (!Force && !isAnswerAtSea && !IsClientReady()) return;
  auto& toasts = GetUI<ToastUILogic>();
  if (toasts.pauseType == PauseType::AllPause) return;
  // Listeners hear of a toast before it is queued, so they also learn of those that Add puts into
  // a batch or adds to another toast.
  OnToast(Data);
  toasts.Add(Data);
}
// Why a touch did nothing, and whole sentences, are there until they can be read. At sea they soon make room.
static ToastData Words(const std::string& text, MsgType type) {
  const auto ends = [&](const char* mark) { return text.ends_with(mark); };
  const bool isSentence =
      std::ranges::any_of(std::initializer_list<const char*>{".", "!", "?", "。", "！", "？"}, ends);
  ToastData toast{.mDesc = text, .mMsgType = type};
  // Other words, and all words at sea, keep the default time of ToastData.
  if ((type == Refusal || isSentence) && !IsAtSea()) toast.mTime = kToastToRead;
  return toast;
}
void ShowToast(const std::string& text, MsgType type) { ShowToast(Words(text, type)); }

static void ShowUnlessEmpty(const std::string& text, bool force, MsgType type = Refusal) {
  if (!text.empty()) ShowToast(Words(text, type), force);
}
static void ShowCode(const std::string& about, std::uint32_t error, bool force) {
  const std::string code = ToText(PROTO_ERROR::EErrorCode(error));
  // The name of the code decides the colour, by its ending and in each of these spellings. Any
  // other code counts as a refusal.
  const bool isGood = code.ends_with("Success") || code.ends_with("Sucess") || code.ends_with("Succ");
  ShowUnlessEmpty(about + StringMessageLoc::ParseError(code), force, isGood ? Positive : Refusal);
}
void ShowErrorMsg(std::uint32_t Error, bool Force) { ShowCode("", Error, Force); }
void ShowMessageError(const std::string& msgId, bool Force) { ShowUnlessEmpty(Localise(msgId), Force); }
void ShowMessageError(std::uint32_t Error, const std::string& memberName) { ShowCode(memberName + " ", Error, false); }

void SetPauseToast(bool IsPause) { GetUI<ToastUILogic>().mIsPauseToast = IsPause; }
void SetPauseType(PauseType pauseType) { GetUI<ToastUILogic>().pauseType = pauseType; }
// Only those that wait are dropped; lines under way slide to their end.
void SetClearToast() { GetUI<ToastUILogic>().mToastDatas.clear(); }

bool AreToastsShown() { return GetUI<ToastUILogic>().IsBusy(); }

ToastUILogic::ToastUILogic() = default;

// Two separate reasons to wait: the switch of SetPauseToast, and anything in the scene that
// carries HoldsToasts. Both must be gone before the next line starts.
bool ToastUILogic::IsHeld() const { return mIsPauseToast || !Scene().Top().GetBelow<HoldsToasts>().empty(); }
bool ToastUILogic::IsBusy() const {
  // Toasts kept back by the pause don't count as shown, but a line that still slides does, even
  // during the pause.
  bool isBusy = !mToastDatas.empty() && !mIsPauseToast;
  for (auto& line : mToasts) isBusy |= line.IsActive();
  return isBusy;
}

// Adds a toast to one of the same kind. They are alike if the sum's own wording, given the new
// amount, yields exactly the new text: after a gain of 5, a gain of 3 makes it 8. Gains and losses
// stay apart, as do toasts without mTextOf.
static bool IsAddedTo(ToastData& sum, const ToastData& toast) {
  const bool isSame = sum.mTextOf && toast.mTextOf && (sum.mAmount < 0) == (toast.mAmount < 0) &&
                      sum.mTextOf(toast.mAmount) == toast.mDesc;
  if (isSame) sum.mDesc = sum.mTextOf(sum.mAmount += toast.mAmount);
  return isSame;
}
bool ToastUILogic::IsAddedToAnother(const ToastData& toast) {
  constexpr double kUnread = 0.3;   // seconds
  // A line on the screen takes more only in its first moments, before its number has been read;
  // one that waits takes more at any time.
  for (auto& line : mToasts)
    if (line.IsActive() && gClock.seconds - line->mBeganAt < kUnread && IsAddedTo(line->mData, toast)) {
      // Just the text and the width of its ground change; the slide goes on as before.
      line->ShowText();
      return true;
    }
  return std::ranges::any_of(mToastDatas, [&](ToastData& waiting) { return IsAddedTo(waiting, toast); });
}

void ToastUILogic::Add(const ToastData& toast) {
  ItemBatch& batch = Datas<ItemBatch>();
  // While a batch is open, its items are kept for a common screen and don't enter the queue. Under
  // any pause type they are queued as usual.
  if (batch.isOpen && toast.mItemToastData && pauseType == PauseType::NoPause) return batch.toasts.push_back(toast);
  // Before the push, so that a toast which was added to another doesn't appear a second time.
  if (IsAddedToAnother(toast)) return;
  mToastDatas.push_back(toast);
  if (mIsPauseToast && toast.mItemToastData) mToastDatas.back().mTime = kToastToRead;   // he waits for it
  ShowUI(nullptr);
  // The tenth waiting toast starts the hurry. It lasts until OnUpdate has emptied the queue, so
  // lines are told to hurry once and not with each further toast.
  if (mToastDatas.size() < 10 || IsSpeedUp) return;
  IsSpeedUp = true;
  // Lines under way must hurry too, because a new one takes at least as long as the slowest of
  // them.
  for (auto& line : mToasts) line->HurryUp();
}

// How much of what must stay readable lies between two heights of the screen: open dialogs, what a template spares, and
// what a finger is on.
static float CoveredBetween(float low, float high) {
  constexpr float kFinger = 40;
  float covered = 0;
  // The part of a stretch that lies between low and high, or 0 if they don't meet. With -24 and
  // 144, a finger at 100 reaches from 60 to 140 and adds 80. Stretches that overlap each other are
  // counted twice, which is enough for comparing heights.
  const auto add = [&](float from, float to) { covered += std::max(0.f, std::min(to, high) - std::max(from, low)); };
  for (const Weak<Presence>& panel : Scene().Top().GetBelow<Presence>()) {
    // Only panels that grow and have a widget of known height count as dialogs.
    const Weak<Widget> sheet = panel->way == Presence::Way::Grow ? panel->Object().Get<Widget>() : nullptr;
    if (!sheet) continue;
    const float middle = PlaceOnScreen(panel->Object()).y, half = sheet->height * ScreenScale(panel->Object()) / 2;
    add(middle - half, middle + half);
  }
  for (const Weak<SparedByToasts>& spared : Scene().Top().GetBelow<SparedByToasts>()) {
    const Bounds place = BoundsOnScreen(spared->Object());
    add(place.bottom, place.top);
  }
  for (const TouchPoint& finger : FingersDown()) add(finger.point.y - kFinger, finger.point.y + kFinger);
  return covered;
}

// How much text of other screens they would slide over between two heights.
float ToastUILogic::TextBetween(float low, float high) const {
  constexpr float kHalf = 230;   // of a usual line
  float covered = 0;
  for (const Weak<Label>& label : Scene().Top().GetBelow<Label>()) {
    // Their own lines are left out, or toasts would flee from themselves.
    if (label->text.empty() || label->Object().IsBelow(*mRoot)) continue;
    const Bounds text = BoundsOf(label->Object(), *mRoot->Parent());
    const float across = std::min(text.right, kHalf) - std::max(text.left, -kHalf);
    const float up = std::min(text.top, high) - std::max(text.bottom, low);
    // The area is divided by the width of a line, which gives a height like that of
    // CoveredBetween: a label 20 high counts 20 if it spans the whole line, and 10 if it spans
    // half.
    if (!text.isEmpty && across > 0 && up > 0) covered += across * up / (2 * kHalf);
  }
  return covered;
}

// They stay where they are as long as that covers nothing; once under way, they make room for what must stay readable
// only.
void ToastUILogic::KeepAway() {
  // The first line at height 0 thus takes up the screen from -24 to 144, at 190 from 166 to 334.
  constexpr float kHeights[] = {0, 190, -330}, kBelow = 24, kAbove = 144;   // of the first line, and all reach from it
  constexpr float kImportant = 100;                                         // a question, beside other text
  const bool isUnderWay =
      std::any_of(std::begin(mToasts), std::end(mToasts), [](auto& line) { return line.IsActive(); });
  const auto covered = [&](float height) {
    const float low = height - kBelow, high = height + kAbove;
    // One unit of a dialog weighs as much as 100 of plain text. Once a line slides, text no longer
    // counts, so that labels changing below don't make the toasts jump.
    return kImportant * CoveredBetween(low, high) + (isUnderWay ? 0 : TextBetween(low, high));
  };
  float& height = mRoot->position.y;
  // The present height is measured first and another must be strictly better, so equal places
  // cause no move. With a finger at 100, height 0 covers 80 and 190 covers nothing; -330 is no
  // better, so it stays at 190.
  float least = covered(height);
  for (const float other : kHeights)
    if (const float there = covered(other); there < least) {
      height = other;
      least = there;
    }
}

void ToastUILogic::OnUpdate() {
  Screen::OnUpdate();
  // With nothing to show, the root goes back to 0, from where the next toast looks for a place.
  if (IsBusy())
    KeepAway();
  else
    mRoot->position.y = 0;
  if (mToastDatas.empty() || IsHeld()) return;
  // The next line waits until the last has moved on: 0.35 seconds after a slide of 1 second, about
  // 0.1 after a hurried one.
  if (gClock.seconds - mLastTime <= 0.35f * mLastSlide) return;
  float slowest = 0;   // nobody overtakes it
  // A line that started later and moved faster would run into those above it, so the longest
  // duration under way is the least for the next.
  for (auto& line : mToasts)
    if (line.IsActive()) slowest = std::max(slowest, line.Object().Get<TweenPosition>()->duration);
  for (auto& line : mToasts) {
    // The first free line takes the oldest toast, and the return allows one start per update. If
    // all lines are busy, the queue is left as it is.
    if (!line.Object().IsActive()) {
      ToastData next = mToastDatas[0];
      mToastDatas.erase(mToastDatas.begin());
      const bool isHurried = IsSpeedUp && !next.mTextOf;   // a sum stays to be read
      // With a slide of 1 second still under way, even a hurried toast gets 1 second and not 0.3.
      next.mTime = std::max(isHurried ? kHurriedSeconds : next.mTime, slowest);
      line->InitToast(next);
      mLastTime = gClock.seconds;
      // Before mLastSlide, which depends on it: the last toast of a rush already counts with at
      // least 1 second, so what comes next keeps the usual distance.
      IsSpeedUp = IsSpeedUp && !mToastDatas.empty();
      mLastSlide = IsSpeedUp ? next.mTime : std::max(next.mTime, 1.f);
      return;
    }
  }
}

void ToastUILogic::ToastItem::Init() {
  // Remembered because each slide moves the line away; InitToast puts it back here before the next
  // one.
  mStart = mRoot->position;
  mRoot->SetActive(false);
}

// Gains show what was gained.
static std::string FaceOf(const ToastData& data) {
  if (data.mMsgType == Refusal) return "toast/cross";
  if (data.mMsgType == Honour) return "toast/medal";
  if (data.mMsgType != Positive) return "toast/notice";
  // A gain without an item, or with one that the table doesn't know, falls back to the medal.
  const auto item = FindMetaData<StdItem_Stuff>(data.mItemToastData ? data.mItemToastData->itemId : 0);
  return "toast/" + (item ? GameUtil::GetItemTexture2DPath(item) : "medal");
}

static Colour4 RimOf(MsgType type) {
  constexpr Colour4 kGood{0.39f, 0.85f, 0.55f}, kBad{1, 0.39f, 0.32f}, kGold{1, 0.81f, 0.36f},
      kPlain{0.35f, 0.84f, 0.93f};
  return type == Positive ? kGood : type == Refusal ? kBad : type == Honour ? kGold : kPlain;
}

void ToastUILogic::ToastItem::ShowText() {
  const std::string text(Trim(mData.mDesc));
  mDescLabel->text = text.empty() ? "Unknown" : text;
  // Measured after the text is set, so ShowText must run again whenever mDesc changes, as it does
  // when a sum grows.
  mMsgBg->width = mDescLabel->PrintedSize().x + 90;   // its icon stands before the text
}
// Prepares a line that may have shown another kind of toast before, so each part is set or
// switched both ways. Flower and Egg show a picture with a number in place of the text.
void ToastUILogic::ToastItem::InitToast(const ToastData& data) {
  const bool isText = data.mMsgType != Flower && data.mMsgType != Egg;
  mData = data;
  // IsAddedToAnother counts from here how long the line can still take in more.
  mBeganAt = gClock.seconds;
  ShowText();
  const bool isNews = data.mMsgType == UnPositive || data.mMsgType == Refusal;
  mDescLabel->color =
      isNews ? Colour4{232 / 255.f, 238 / 255.f, 248 / 255.f} : Colour4{251 / 255.f, 228 / 255.f, 192 / 255.f};
  mMsgBg.SetActive(isText);
  mMsgBg->spriteName = FaceOf(data);
  mMsgBg->color = RimOf(data.mMsgType);
  for (auto* picture : {&mFlowerOrEgg, &mFlowerOrEggBg}) picture->SetActive(!isText);
  mFlowerOrEggNum.SetActive(!isText);
  mFlowerOrEgg->spriteName = data.mMsgType == Flower ? "tian_hua" : "tian_xie";
  mFlowerOrEggBg->spriteName = data.mMsgType == Flower ? "tian_huadi" : "tian_xiedi";
  mFlowerOrEggNum->text = Format("x{0}", data.mParam);

  mRoot->position = mStart;
  mRoot->SetActive(true);
  // The way is the same for all toasts, so mTime sets both how long a line is there and how fast
  // it moves.
  auto& slide = TweenPosition::Begin(*mRoot, data.mTime, {0, 120, 0});
  slide.method = Tweener::Method::Linear;   // else a line would catch up with the one above
  slide.onFinished = {this, &ToastItem::ToastFinished};
}

// An inactive line is a free one: this is what lets OnUpdate use it again.
void ToastUILogic::ToastItem::ToastFinished() { mRoot->SetActive(false); }
void ToastUILogic::ToastItem::HurryUp() {
  // The running slide is shortened, not started anew. Lines at rest get their time from the next
  // InitToast.
  if (mRoot->IsActive()) mRoot->Get<TweenPosition>()->duration = kHurriedSeconds;
}
