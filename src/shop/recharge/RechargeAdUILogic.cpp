// Texts lie over the pictures: "1&Double today;4&Only 6 yuan".
#include "shop/recharge/RechargeAdUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/shops/recharge_ads.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_RECHARGE_IMAGE.h"
#include "ui/notices/AsyncImageDownload.h"

// Pages through the recharge adverts of the day and passes control on when it closes. OnOpen takes
// the list once, and ReloadDatas later only removes entries from it and refills the pages. When
// none is left, it closes by the same path as the button does.
const TemplateOf<RechargeAdUILogic> kTemplate{"RechargeAdFrame"};

void RechargeAdUILogic::OnOpen(const Any& param) {
  if (const Closed* closed = param.TryGet<Closed>()) mClosed = *closed;
  // The list is taken before this showing is counted, so an advert that reaches its limit with
  // this showing is still in it.
  mAdverts = Datas<RechargeAds>().ShowRechargeAdList();
  mCircle->Refersh(true);
  Datas<RechargeAds>().AddRechargeAdTodayShowCount();
  mCircle->StartFlip();
}
void RechargeAdUILogic::ReloadDatas() {
  std::erase_if(mAdverts, [](const auto& advert) { return IsBoughtOut(*advert); });
  if (mAdverts.empty()) return OnClose();
  mAdTextureList.Fill(mAdverts.size(), [&](AdTextureItem& page, int i) { page.ReloadDatas(mAdverts[i]); });
  mCircle->Refersh(false);
  mLeft.SetActive(mAdverts.size() > 1);
  mRight.SetActive(mAdverts.size() > 1);
}
void RechargeAdUILogic::OnClose() {
  Close();
  // The callback is swapped out before it is called, so a second OnClose can't run it again.
  if (const Closed closed = std::exchange(mClosed, nullptr)) closed(0);
}
void RechargeAdUILogic::Move(int pages) {
  // Adding count keeps the remainder from going negative: from page 0 of 3, one step left gives (0
  // - 1 + 3) % 3 = 2. Without pages nothing is divided.
  if (const int count = mCircle->ChildCount()) mCircle->Selected((mCircle->GetCurIndex() + pages + count) % count);
}

void RechargeAdUILogic::AdTextureItem::ReloadDatas(const Ref<PROTO_RECHARGE_IMAGE::TImageInfo>& advert) {
  mData = advert;
  AsyncImageDownload::SetAsyncImage(ToText(advert->image_data->image_url), &*mTexture);
  const List<std::string> texts =
      Where(Split(ToText(advert->image_data->text), ";"), [](const std::string& text) { return !text.empty(); });
  mTextList.Fill(texts.size(), [&](TextDate& label, int i) {
    const List<std::string> parts = Split(texts[i], "&");
    const bool isWhole = parts.size() > 1;
    // A text without "&" becomes an empty label at place 0.
    label.SetText(isWhole ? ParseOrZero(parts[0]) : 0, isWhole ? parts[1] : "");
  });
}
void RechargeAdUILogic::AdTextureItem::OnTextureClick() {
  if (!mData || !ProductOfAdvert(mData->image_data->id)) return;
  if (!mData->is_can_buy) return ShowToast(Localise("ID_RechargeAd_cannotbuy"), Positive);
  BuyByAdvert(mData->image_data->id);
}
void RechargeAdUILogic::TextDate::SetText(int place, const std::string& text) {
  constexpr float kLeft = -500, kTop = 300;   // of the picture
  mLabel->text = text;
  // Places run in columns of two: place 0 is at y 300 less the height, place 1 above it at 300,
  // and place 2 starts the next column, one label width to the right.
  mRoot->position = {kLeft + float(mLabel->width * (place / 2)), kTop - float(mLabel->height * ((place + 1) % 2)), 0};
}
