// Deals the cards, and turns them over in turn. Those that need the player's attention hold up the ones after them.
#include "ui/common/rewards/ItemToastOneUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/enumeration.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/tween.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "ui/common/rewards.h"
#include "ui/framework/gui_timer.h"
#include "ui/framework/touch.h"

const TemplateOf<ItemToastOneUILogic> kTemplate{"ItemToastFrameOne"};

// If the screen is visible already, the new rewards are handed to it by OnPushedAgain() instead of
// pushing it a second time.
void ShowItemToastOne(const List<ToastData>& data, const std::string& addedText, int soundId, int rowNum,
                      bool bIsheap) {
  auto& cards = GetUI<ItemToastOneUILogic>();
  const ItemToastOneUILogic::Param param{data, addedText, soundId, rowNum, bIsheap};
  cards.IsVisible() ? cards.OnPushedAgain(param) : PushUI(cards, param);
}

// A card

void ItemToastOneUILogic::ToastItem::Init() {
  GainedItem::Init();
  AddPressCallback(mContent, {this, &ToastItem::OnPress});
  AddClickCallback(mContent, {this, &ToastItem::OnTap});
}
// Letting go after a hold isn't a tap, so reading what a card is for doesn't close the screen.
void ItemToastOneUILogic::ToastItem::OnTap() {
  if (!WasHeld()) Owner<ItemToastOneUILogic>().OnMask();
}

// A card has one timer. Each step stops the one before it, so a single Stop() breaks off the whole
// chain of dealing and turning.
void ItemToastOneUILogic::ToastItem::After(float seconds, Callback action) {
  Stop();
  mWait = Owner<UIBase>().RegisteAndStartTimer(seconds, std::move(action));
}

void ItemToastOneUILogic::ToastItem::UpdataItemData(const ItemToastData& data) {
  mData = data;
  UpdateData(data.itemId, ToText(data.mNumber));
  // -1 leaves the effect to the item's own row. Any other value wins, even 0, which makes the card
  // plain although its item would glow.
  mEffectType = data.Effect_type == -1 ? Item()->effect_type : data.Effect_type;
  // A commander shows a portrait in place of the item's icon; if either row is missing, the icon
  // set by UpdateData() stays.
  if (const auto commander = FindMetaData<StdMemberProp>(Commander()))
    if (const auto looks = GetMetaData<StdMember>(commander->membericonid))
      mIcon->path = PathManager::GetIconHeadPath(looks->zhihuiguandatu);
  for (auto* face : {&mContent, &mGlow, &mFlash}) face->SetActive(false);
  mBack.SetActive(true);
}

// The item must be of the member type, and the row that its item_to_xxx_param1 points to must have
// membertype 10; otherwise the answer is 0.
int ItemToastOneUILogic::ToastItem::Commander() const {
  constexpr int kCommander = 10;   // membertype
  if (Item()->item_type != EItemType_Member) return 0;
  const auto member = GetMetaData<StdMemberProp>(Item()->item_to_xxx_param1);
  return member && member->membertype == kCommander ? member->memberid : 0;
}

void ItemToastOneUILogic::ToastItem::PlayDealCards(float delay, Callback landed) {
  constexpr float kSeconds = 0.2f;
  mTween->scale = glm::vec3(1);
  mTween->position = {0, -700, 0};
  TweenPosition::Begin(*mTween, kSeconds, glm::vec3(0)).delay = delay;
  After(delay + kSeconds, std::move(landed));
}

// A card that glows does so for one second before it turns. The callback waits in mTurned while
// the two halves of the turn use the timer.
void ItemToastOneUILogic::ToastItem::TweenRotation(float delay, Callback turned) {
  mTurned = std::move(turned);
  mGlow.SetActive(Glows());
  After(delay + (Glows() ? 1.f : 0.f), {this, &ToastItem::Turn});
}

// Until only its edge is seen, and back.
void ItemToastOneUILogic::ToastItem::Turn() {
  constexpr float kHalf = 0.16f;
  TweenScale::Begin(*mTween, kHalf, {0, 1, 1});
  // Back and face are exchanged when the width has reached 0, so the change isn't seen. The turn
  // takes 0.32 seconds in all.
  After(kHalf, {this, [this] {
                  ShowFace();
                  TweenScale::Begin(*mTween, kHalf, glm::vec3(1));
                  After(kHalf, std::exchange(mTurned, {}));
                }});
}

void ItemToastOneUILogic::ToastItem::ShowFace() {
  mBack.SetActive(false);
  mGlow.SetActive(false);
  mContent.SetActive(true);
  mFlash.SetActive(true);
}

void ItemToastOneUILogic::ToastItem::Stop() { Owner<UIBase>().UnregisteTimer(mWait); }
// With the timer stopped, neither landed nor turned is called any more, so OnMask() has to do
// their counting itself. The tweens of no length put the card where the broken ones would have
// left it.
void ItemToastOneUILogic::ToastItem::SkipAim() {
  Stop();
  TweenPosition::Begin(*mTween, 0, glm::vec3(0));
  TweenScale::Begin(*mTween, 0, glm::vec3(1));
  ShowFace();
}

// All of them

void ItemToastOneUILogic::OnOpen(const Any& param) {
  const auto* rewards = param.TryGet<Param>();
  if (!rewards) return;   // opened by its name alone
  mRewards.Add(rewards->toasts, rewards->isHeap);
  if (mRewards.main.empty()) return;
  mCards->Get<Grid>()->maxPerLine = rewards->rowNum;
  mLblCloseTips->text = Localise("ID_ModeSelect_CloseSkipTips");
  Deal();
  ShowAdded(rewards->addedText);
  UISoundPlayer::PlayUISound(rewards->soundId);
}
void ItemToastOneUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  if (mRewards.main.empty()) End();   // also when what covered them has gone
}

// The counters, the waiting indices and the rewards belong together and are reset together. The
// card timers are stopped first, so that none of them counts towards the next deal.
void ItemToastOneUILogic::HideUI() {
  OneByOne::HideUI();
  for (int i = 0; i < Count(); ++i) mCards[i].Stop();
  mRewards.Clear();
  mFollowUps.clear();
  mIsPopUpDue = false;
  mLanded = mNext = mTurned = 0;
}

void ItemToastOneUILogic::Deal() {
  // Ten cards at most are dealt. Count() is the number of these cards, not of the rewards, and all
  // the counters run up to it.
  constexpr std::size_t kMost = 10;
  mCards.Fill(std::min(mRewards.main.size(), kMost), [&](ToastItem& card, int i) {
    card.UpdataItemData(mRewards.main[i]);
    // The cards follow each other by 0.1 seconds: the one with index 3 starts after 0.5 and lies
    // after 0.7.
    card.PlayDealCards(0.2f + 0.1f * float(i), {this, &ItemToastOneUILogic::OnLanded});
  });
}

void ItemToastOneUILogic::ShowAdded(const std::string& text) {
  constexpr std::size_t kMost = 5;
  List<std::string> names;
  mAddedRewardGrid.Fill(std::min(mRewards.added.size(), kMost), [&](Common2023Item& cell, int i) {
    const ItemToastData& reward = mRewards.added[i];
    cell.UpdateData(reward.itemId, ToText(reward.mNumber));
    names.push_back(Counted(ToText(cell.Item()->item_name), ToText(reward.mNumber)));
  });
  // This must come after Fill(), which collects the names: the text lists just the rewards that
  // have a cell, five at most.
  mTextLeabel->text = text.empty() ? "" : Localise(text, Enumerate(names));
}

void ItemToastOneUILogic::OnLanded() {
  // Turning begins only when the last card lies, since each card has but one timer for both.
  if (++mLanded == Count()) TurnNext();
}

// Starts the cards up to and including the first that glows or was converted. With plain, plain,
// glowing, plain, the cards 0 to 2 are told to turn and mNext stays at 3; the last one waits until
// Continue() comes back here.
void ItemToastOneUILogic::TurnNext() {
  constexpr float kStep = 1 / 9.f;   // seconds from card to card
  bool holds = false;
  for (; mNext < Count() && !holds; ++mNext) {
    ToastItem& card = mCards[mNext];
    holds = card.Glows() || card.Data().converItem;
    // The delay goes by the place among all cards, not within this group: card 3 in a second group
    // still waits 4/9 of a second.
    card.TweenRotation(kStep * float(mNext + 1), {this, &ItemToastOneUILogic::OnTurned});
  }
}

// A glowing card that is neither a commander nor converted holds up the others while it turns, but
// has no pop-up.
static bool HasPopUp(const ItemToastOneUILogic::ToastItem& card) {
  return card.Data().converItem || (card.Glows() && card.Commander());
}

// mTurned doubles as the index of the card that has just turned. This holds because cards finish
// in order: delays grow with the index, and only the last card of a group can glow. Once mTurned
// reaches mNext, the whole group is face up.
void ItemToastOneUILogic::OnTurned() {
  if (HasPopUp(mCards[mTurned])) mFollowUps.push_back(mTurned);
  if (++mTurned == mNext) Continue();
}

static void ShowSpecialItems(const List<ItemToastData>& rewards) {
  for (const ItemToastData& reward : rewards) ShowSpecialItem(*GetMetaData<StdItem_Stuff>(reward.itemId));
}

// First what has to be said of the cards that are face up, then the next ones.
void ItemToastOneUILogic::Continue() {
  // A pop-up may call back when this screen is gone already.
  if (!IsVisible()) return;
  if (!mFollowUps.empty()) {
    const ToastItem& card = mCards[mFollowUps[0]];
    // Taken off the list before its pop-up opens, so that the callback finds the next one.
    mFollowUps.erase(mFollowUps.begin());
    const Callback then{this, &ItemToastOneUILogic::Continue};
    // Set for the half second before the pop-up opens: in that time a touch must neither close the
    // screen nor start a second round of Continue().
    mIsPopUpDue = true;
    RegisteAndStartTimer(0.5f, {this, [this, data = card.Data(), commander = card.Commander(), then] {
                                  mIsPopUpDue = false;
                                  // The conversion goes first: a commander who was converted gets
                                  // that pop-up alone.
                                  data.converItem ? ShowChangeGood(*data.converItem, then)
                                                  : ShowCommonderToast(commander, then);
                                }});
  } else if (mNext < Count()) {
    TurnNext();
  } else {
    mLblCloseTips->text = Localise("ID_ModeSelect_CloseTips");
    // The rewards are copied because HideUI() clears the list. The copy holds all of them, also
    // those beyond the ten cards.
    RegisteAndStartTimer(0.5f, {this, [shown = mRewards.main] { ShowSpecialItems(shown); }});   // even if it is closed
  }
}

void ItemToastOneUILogic::End() {
  Close();
  OnDelegateReceiveItemToastClickClose();
}
// Closes only if all cards are face up and no pop-up is due or waiting. Otherwise it turns up the
// rest, noting in their order which of them still need a pop-up.
void ItemToastOneUILogic::OnMask() {
  if (mTurned == Count() && !mIsPopUpDue && mFollowUps.empty()) return End();
  for (; mTurned < Count(); ++mTurned) {
    mCards[mTurned].SkipAim();
    if (HasPopUp(mCards[mTurned])) mFollowUps.push_back(mTurned);
  }
  // The stopped timers won't report any more, so the counters are set to the end by hand; else
  // Continue() would turn cards that are face up.
  mLanded = mNext = Count();
  // A pop-up that is due will call Continue() when it closes; calling it here as well would open
  // two at a time.
  if (!mIsPopUpDue) Continue();
}
