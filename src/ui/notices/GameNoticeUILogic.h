// The notice board: what the server announces, with pictures and a way to what it is about.
#pragma once
#include "core/doors/notice_board.h"
#include "ui/framework/screen.h"
#include "ui/sharing/share_for_gift.h"

namespace PROTO_ACTIVITY {
struct TNotice;
}
struct RemotePicture;

class GameNoticeUILogic : public Screen {
 public:
  GameNoticeUILogic();
  ~GameNoticeUILogic() override;
  bool IsHidePreUI() const override { return false; }
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // the id of the notice to select; none: the first
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnUpdate() override;

 private:
  using TNotice = PROTO_ACTIVITY::TNotice;
  struct GameNoticeItem : GUIGridCell {
    void Init() override;
    void ReloadDatas(const TNotice& notice);
    void OnClickItem();
    void OnSelect(bool isSelected);
    Child<Sprite> mMarkSprite{this, "MarkSprite"}, mTagBG{this, "TagBG"};
    Child<Label> mTEXTValue{this, "TEXTValue"}, mMarkLabel{this, "MarkLabel"};
    std::uint32_t mNoticeId = 0;
  };

  void OnReceiveActivityNotice();
  void OnLoadLeftItem();
  void OnGameNoticeItemClick(const TNotice& notice);
  void OnClickGotoButton();
  void Goto();
  void OnClickWebCloseButton();
  void SetTexture();
  void OnTexture(const RemotePicture& picture, std::uint32_t noticeId);
  void SetNoticeBoxColider();
  Ref<TNotice> FindNotice(std::uint32_t id) const;

  GUIGrid<GameNoticeItem> mNoticeGrid{this, "NoticeGrid", "NoticeItem"};
  Node mInfo{this, "Info"}, mInfoScrollView{this, "InfoScrollView"}, mNoticePanel{this, "NoticePanel"};
  Node mTitleBar{this, "TitleBar"}, mNoNews{this, "NoNews"};
  Child<Label> mNoticeTitle{this, "Info/NoticeTitle"}, mNoticeContent{this, "Info/NoticeContent"};
  Child<Label> mAdName{this, "AdName"};
  Child<Texture> mNoticeTexture{this, "NoticeTexture"};
  Click mGotoButton{this, "Info/GotoButton", &GameNoticeUILogic::OnClickGotoButton, "ID_Check"};
  Click mShareButton{this, "Info/ShareButton", [] { ShareForGift(SocialNetwork::Other); }, "ID_Share"};
  Click mCloseButton{this, "CloseButton", &GameNoticeUILogic::Close};
  Click mWebCloseButton{this, "WebCloseButton", &GameNoticeUILogic::OnClickWebCloseButton};
  WhileShown mNotices{this, &GameNoticeUILogic::OnReceiveActivityNotice, DelegateOnReceiveActivityNotice};

  bool mIsNewOpen = false;                                   // the first list after a show makes the tabs, later
                                                             // ones leave them
  std::uint32_t mDefultSelect = 0, mCurSelectedItemId = 0;   // 0: none
  List<std::string> mUrls;                                   // pictures of the selected notice, which take turns
  Dict<std::string, RemotePicture> mImages;                  // those that have arrived
  std::size_t mImageIndex = 0;
  float mUpdateTime = 0;
};
