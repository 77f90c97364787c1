// Where an advert leads stands in its notice: a product's number, or "panel,parameter", or the address of a page.
#include "shop/recharge/LoginAdUILogic.h"

#include "core/device/game_prefs.h"
#include "core/scenes/scene_objects.h"
#include "core/text/dates.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/parse.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_RECHARGE.h"
#include "ui/common/QuickUI.h"

// Shows the front entry of an advert list that is shared with the opener. ShowUI copies that entry
// into mShown, and drawing and touches then work on the copy. OnClose takes the front entry off
// the list before it runs the callback, so whoever shows the next advert finds it at the front.
const TemplateOf<LoginAdUILogic> kTemplate{"LoginAdFrame"};

void LoginAdUILogic::ShowUI(const Any& Param) {
  const LoginAds* ads = Param.TryGet<LoginAds>();
  if (!ads || (*ads)->empty()) return Close();
  mAds = *ads;
  mShown = mAds->front();
  PopUp::ShowUI(Param);
  mNotToday->SetQuietly(false);
  mTitleBar.SetActive(false);
}
void LoginAdUILogic::ReloadDatas() {
  mGotoButton.SetActive(mShown.Notice->GuideId != 0 || !ToText(mShown.Notice->strGuideId).empty());
  mPicture->path = mShown.AdTexture;
  mPicture.SetActive(!mShown.AdTexture.empty());
}
void LoginAdUILogic::OnClose() {
  if (!mAds->empty()) mAds->erase(mAds->begin());
  Close();
  if (mClosed) mClosed();
}

// A ticked toggle stores "0" and an unticked one "1", under a key joined from the notice's id, its
// name and the current date.
void LoginAdUILogic::OnChangeIsPopupToggle() {
  const auto& notice = *mShown.Notice;
  GamePrefs::SetString(Format("{0}{1}{2}", notice.id, ToText(notice.name), ToText(Now(), "yyyyMd")),
                       mNotToday->Value() ? "0" : "1");
}

void LoginAdUILogic::OnClickGotoButton() {
  GameUtil::PlayAnimation(mGotoButton.Object().Get<SpriteAnimation>(), GameUtil::EAnimationType::Button_XiangBinSe,
                          {this, &LoginAdUILogic::Goto});
}
void LoginAdUILogic::Goto() {
  constexpr std::size_t kLongestJump = 5;   // digits; whatever is longer is a page's address
  const auto& notice = *mShown.Notice;
  // A product number wins over the text, and the method ends here even when the store doesn't know
  // the product.
  if (const int product = int(notice.GuideId); product > 0) {
    if (const auto item = Datas<Recharge>().GetRechargeById(product)) Pay(item);
    return;
  }
  List<std::string> parts = Split(ToText(notice.strGuideId), ",");
  // Empty parts go first, so "12," counts as one part and an empty text as none, which gives panel
  // 0.
  std::erase(parts, "");
  if (parts.size() == 1 && parts[0].size() > kLongestJump) {
    mAdName->text = ToText(notice.title);
    return mTitleBar.SetActive(true);
  }
  const int panel = parts.empty() ? 0 : ParseOrZero(parts[0]);
  if (!QuickUI::HasQuickUI(panel)) return;
  // Closing waits until the panel is known to exist, so an unknown number leaves the advert open.
  Close();
  QuickUI::ShowQuickUI(panel, parts.size() > 1 ? parts[1] : std::string());
}
