// Draws a letter and claims what is enclosed.
#include "social/mail/EmailItemContent.h"

#include "core/doors/dialogs.h"
#include "core/doors/links.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/social/mail.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "handlers/social/mail.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "social/mail/mail_texts.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_EMAIL;

// Shows one letter with what is enclosed, and sends the claim for it. OnShowTaskItemContent stores
// the letter and RefreshContent draws from it, or shows a notice when there is none. A claim
// starts in OnClickGetAll, which checks whether gold or fuel would pass their limits. GetEmall
// then sends it at once, or after the player agrees in a dialog.
EmailItemContent::~EmailItemContent() = default;

void EmailItemContent::Init() { AddLinkClickEvevnt(&*mContent); }

void EmailItemContent::OnShowTaskItemContent(const Ref<TEmail>& mail) {
  mCheckMail = mail;
  RefreshContent();
}

void EmailItemContent::RefreshContent() {
  mLetter.SetActive(bool(mCheckMail));
  mNothingOpen.SetActive(!mCheckMail);
  if (!mCheckMail) return;
  mTitle->text = SenderOf(*mCheckMail);
  mContent->text = FormatEmailContent(*mCheckMail);
  mRetentionTime->text = TimeLeftOf(*mCheckMail);
  const auto enclosed = EnclosedIn(*mCheckMail);
  mGetAllButton.SetActive(HoldsPrizes(*mCheckMail));
  // The received flag isn't enough by itself: a letter with nothing enclosed must not carry the
  // mark.
  mIsReceived.SetActive(!enclosed.empty() && mCheckMail->is_get_reward);
  mEnclosed.SetActive(!enclosed.empty());
  if (enclosed.empty()) return;
  mGrid.Fill(enclosed.size(), [&](EmailContentItem& cell, int i) { cell.UpdateEmailItem(*mCheckMail, *enclosed[i]); });
}

EmailItemContent::EmailContentItem::EmailContentItem()
    : ItemCell({"ItemIcon", "Name", "ItemLabel", "Star", "LimitTime", "LimitTime/LimitTimeValue"}) {}

void EmailItemContent::EmailContentItem::UpdateEmailItem(const TEmail& mail, const TItemInfo& enclosed) {
  // A cell may have shown another item before, and the branch for unknown items doesn't touch this
  // mark.
  mExpSprite.SetActive(false);
  if (ShowItem(enclosed.id, ToText(enclosed.count))) {
    mBGSprite->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
    mLockCondition.SetActive(Item()->item_type == EItemType_Condition);
    const bool isExperience = GameUtil::ItemIsExpMember(Item());
    mExpSprite.SetActive(isExperience);
    if (isExperience) mStar.SetActive(false);
  } else {
    mName->text = Localise("ID_Data_Error");
  }
  // Has to follow ShowItem, because a manual replaces the item's picture and name with its own.
  // Letters about a market sale skip this, so their cells keep showing the enclosed item.
  if (const auto manual = mail.Template == Mail_MarketSold ? nullptr : ManualIn(mail)) {
    GameUtil::GetTacticalBookIcon(&*mIcon, int(manual->ManualStdID), int(manual->Skill[0]->ID));
    mName->text = NameOf(*manual);
  }
  // Rewound first, so that a cell used again plays from its beginning.
  mTweenScale->ResetToBeginning();
  mTweenScale->PlayForward();
}

// Returns the names of what would pass its limit, joined by a comma, or an empty text when nothing
// would. It needs an open letter. Amounts are summed over all items first, as they may pass the
// limit only together: 900 held, a limit of 1000 and two items of 60 make 1020.
std::string EmailItemContent::CheckCurrencyOfTheEmallIsFull() const {
  std::int64_t gold = 0, fuel = 0;
  std::string fuelName;
  for (const auto& one : mCheckMail->items) {
    const auto item = GetMetaData<StdItem_Stuff>(int(one->id));
    // An item without a table row has no known type and counts towards neither sum.
    if (!item) continue;
    if (item->item_type == EItemType_Currency && item->item_to_xxx_param1 == WARSHIP::ECurrencyType_Gold)
      gold += one->count;
    if (item->item_type == EItemType_Stamina) {
      fuel += one->count;
      fuelName = ToText(item->item_name);
    }
  }
  const auto tank = Datas<Player>().PlayerStaminaInfo;
  std::string names;
  // Reaching the limit exactly is still fine. A letter without gold gives no warning, even if the
  // player already holds more than the limit.
  if (gold > 0 && GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold) + gold >
                      GameUtil::GetStdGlobalVariablesInt(Variable::MostGoldWithMail))
    names = GameUtil::GetCurrencyText(WARSHIP::ECurrencyType_Gold);
  // Without stamina data the tank counts as 0, so only the enclosed fuel is compared.
  if (fuel > 0 && (tank ? tank->Value : 0) + fuel > GameUtil::GetStdGlobalVariablesInt(Variable::MostFuelWithMail))
    names += (names.empty() ? "" : ",") + fuelName;
  return names;
}

void EmailItemContent::OnClickGetAll() {
  constexpr int kTaken = 73;   // of StdUiSound
  UISoundPlayer::PlayUISound(kTaken);
  const std::string full = CheckCurrencyOfTheEmallIsFull();
  if (full.empty()) return GetEmall();
  // This only warns: OK claims the letter all the same.
  ShowDialog(DialogData(Localise("ID_EmailGetItemCurrencyFull", full), Localise("ID_OK"),
                        {this, &EmailItemContent::GetEmall}, Localise("ID_Cancel")));
}
void EmailItemContent::GetEmall() {
  // The dialog can call this some time later, when no letter may be open any more.
  if (mCheckMail) SendToServerGetItem_1(mCheckMail->EmailId);
}
