// All gifts that are on offer for a short time; what ends first comes first. A page of the gifts' screen.
#pragma once
#include "engine/widgets/picture.h"
#include "handlers/shops/limited_gifts.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

class LimitedTimeGift;
namespace PROTO_MYSTERY_GIFT {
struct TGiftInfo;
}

class WelfareLimitedTimeGift : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct GiftTag : TagItem {
    void Show(const Ref<PROTO_MYSTERY_GIFT::TGiftInfo>& gift);
    void ShowTime();
    void Selected(bool isChosen) override { mSelect.SetActive(isChosen); }
    Child<Label> mName{this, "Name"}, mTime{this, "Time"};
    Child<Texture> mPicture{this, "Texture"}, mFrame{this, "Frame"};
    Node mSelect{this, "Choice"};
    Ref<PROTO_MYSTERY_GIFT::TGiftInfo> mGift;
  };
  void OnTag(int index);
  TagUI<GiftTag> mTags{this, "Grid", &WelfareLimitedTimeGift::OnTag, "Tag"};
  Page<LimitedTimeGift> mGiftPage{this, "Page"};
  WhileShown mGifts{this, &WelfareLimitedTimeGift::ReloadDatas, OnDelegateReceiveGIFT_LISTSuccess,
                    OnDelegateReceiveGIFT_BUYSuccess};
  int mGift = 0;   // whose page is shown
  double mTickAt = 0;
};
