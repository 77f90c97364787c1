// Tabs on the left, the chosen notice on the right.
#include "ui/notices/GameNoticeUILogic.h"

#include "core/scenes/scene_objects.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/activities/activity_entries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_ACTIVITY.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/touch.h"
#include "ui/notices/AsyncImageDownload.h"
#include "ui/notices/pop_up_queue.h"
using namespace PROTO_ACTIVITY;

const TemplateOf<GameNoticeUILogic> kTemplate{"GameNoticeFrame"};
static constexpr float kSpacingTime = 7;   // seconds for each picture

GameNoticeUILogic::GameNoticeUILogic() = default;
GameNoticeUILogic::~GameNoticeUILogic() = default;

void GameNoticeUILogic::OnOpen(const Any& param) {
  const int* id = param.TryGet<int>();
  // Without an id this is 0, and OnLoadLeftItem falls back on the first notice if none has that
  // id.
  mDefultSelect = id ? *id : 0;
}
void GameNoticeUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  OnLoadLeftItem();   // what is known so far
  // Set before the request goes out, so that the answer finds it and fills the board once more.
  mIsNewOpen = true;
  SendToServerHeadGameNotice();
}

void GameNoticeUILogic::HideUI() {   // the lobby shows what else waits to be seen
  Screen::HideUI();
  // Its own entry leaves the queue before the queue is asked to open something.
  Datas<PopUpQueue>().RemoveMainUIElasticFrame(MainUIElasticFrameEnum::GameNotice);
  Datas<PopUpQueue>().OpenMainUIElasticFrame();
}

void GameNoticeUILogic::OnReceiveActivityNotice() {
  // Just the first answer after an opening fills the board; later ones would throw the player back
  // to the top of the notice.
  if (std::exchange(mIsNewOpen, false)) OnLoadLeftItem();
}

void GameNoticeUILogic::OnLoadLeftItem() {
  const auto& notices = Datas<Activities>().GameNotice;
  mNoticeGrid.Fill(notices.size(), [&](GameNoticeItem& item, int i) { item.ReloadDatas(*notices[i]); });
  Ref<TNotice> selected = FindNotice(mDefultSelect);
  if (!selected && !notices.empty()) selected = notices[0];
  mInfo.SetActive(bool(selected));
  mNoNews.SetActive(!selected);
  // This follows Fill, because it marks the tabs by the ids that Fill has given them.
  if (selected) OnGameNoticeItemClick(*selected);
}

Ref<TNotice> GameNoticeUILogic::FindNotice(std::uint32_t id) const {
  for (const auto& notice : Datas<Activities>().GameNotice)
    if (notice->id == id) return notice;
  return nullptr;
}

// The tabs

void GameNoticeUILogic::GameNoticeItem::Init() {
  AddClickCallback(mRoot, {this, &GameNoticeItem::OnClickItem});
  OnSelect(false);
}
void GameNoticeUILogic::GameNoticeItem::OnClickItem() {
  auto& board = Owner<GameNoticeUILogic>();
  // Remembered, so that the next OnLoadLeftItem comes back to this notice and not to the one the
  // board was opened with.
  board.mDefultSelect = mNoticeId;
  if (const auto notice = board.FindNotice(mNoticeId)) board.OnGameNoticeItemClick(*notice);
}

void GameNoticeUILogic::GameNoticeItem::ReloadDatas(const TNotice& notice) {
  static constexpr struct {
    ENoticeStatus status;
    const char *sprite, *text;
  } marks[] = {{emNoticeStatus_HOT, "Notice_Spr_CornerMarker_Hot", "ID_Notice_Popular"},
               {emNoticeStatus_NEW, "Notice_Spr_CornerMarker_Hot", "ID_Notice_Newest"},
               {emNoticeStatus_Recharge, "Notice_Spr_CornerMarker_Hot", "ID_Recharge"},
               {emNoticeStatus_Consume, "Notice_Spr_CornerMarker_New", "ID_Match_Consume"},
               {emNoticeStatus_Special, "Notice_Spr_CornerMarker_New", "ID_Special"},
               {emNoticeStatus_Welfare, "Notice_Spr_CornerMarker_New", "ID_FuLi"},
               {emNoticeStatus_Active, "Notice_Spr_CornerMarker_New", "ID_HuoYue"}};
  mNoticeId = notice.id;
  mTEXTValue->text = notice.name;
  // A tab that is filled again may still show its last mark, so it is hidden first; a status that
  // the table lacks leaves it hidden.
  mMarkSprite.SetActive(false);
  for (const auto& mark : marks) {
    if (mark.status != notice.status) continue;
    mMarkSprite.SetActive(true);
    mMarkSprite->spriteName = mark.sprite;
    mMarkLabel->text = Localise(mark.text);
  }
}

void GameNoticeUILogic::GameNoticeItem::OnSelect(bool isSelected) {
  mTagBG->spriteName = isSelected ? "Notice_Btn_Selected" : "Notice_Btn_Gray";
  mTEXTValue->color = isSelected ? Colour4{} : Colour4{171 / 255.f, 218 / 255.f, 240 / 255.f, 1};
  mTEXTValue.Object().scale = glm::vec3(isSelected ? 1.12f : 1);
}

// The chosen notice

// "url,url;url,url": one part for each language, which is named in it; the first one serves all others.
static List<std::string> PicturesOf(const std::string& image) {
  // LangType is the index into this table, so the order matters. The spellings are searched for in
  // the addresses and must stay as they are.
  static constexpr const char* languages[] = {"SimpleChinese", "OldChinese",      "English",  "Thai",    "Japanese",
                                              "Keroa",         "Russan",          "Idonesia", "Vietnam", "German",
                                              "EnglishMarsel", "EnglishRavelund", "French",   "Turkish", "Italy",
                                              "Spain",         "Portuguese"};
  List<std::string> variants = Split(image, ";");
  // Without the empty parts a stray ";" does no harm, and variants[0] is a real one.
  std::erase(variants, "");
  if (variants.empty()) return {};
  std::string chosen = variants[0];
  const int language = StringMessageLoc::LangType;
  // For "a,b;c_Language_Thai,d" a Thai player gets the two pictures c_Language_Thai and d, a
  // German one a and b.
  for (const std::string& variant : variants)
    if (language >= 0 && language < Language_MAX &&
        variant.find(std::string("Language_") + languages[language]) != variant.npos) {
      chosen = variant;
      break;
    }
  List<std::string> urls = Split(chosen, ",");
  std::erase(urls, "");
  return urls;
}

void GameNoticeUILogic::OnGameNoticeItemClick(const TNotice& notice) {
  // Set before SetTexture, since OnTexture compares the id of each picture with it.
  mCurSelectedItemId = notice.id;
  for (int i = 0; i < mNoticeGrid.Size(); ++i) mNoticeGrid[i].OnSelect(mNoticeGrid[i].mNoticeId == notice.id);
  // The old picture goes first, so that SetNoticeBoxColider lays out the text alone until a new
  // one arrives.
  mNoticeTexture.SetActive(false);
  mNoticeTitle->text = Localise(notice.title.Get());
  mNoticeContent->text = Localise(notice.Content.Get());
  mShareButton.SetActive(SocialNetwork::CanShare());
  mGotoButton.SetActive(notice.GuideId != 0 || !notice.strGuideId.Get().empty());
  mUrls = PicturesOf(notice.Image);
  mImageIndex = 0;
  mUpdateTime = kSpacingTime;
  SetNoticeBoxColider();
  mInfoScrollView->Get<ScrollView>()->ResetPosition();
  SetTexture();
}

// mImageIndex is the picture to show next, and OnTexture moves it on once one is there. With three
// pictures it runs 0, 1, 2, and at 3 starts over. If a fetch fails it stays, so the same address
// is tried again at the next turn.
void GameNoticeUILogic::SetTexture() {
  if (mUrls.empty()) return;
  if (mImageIndex >= mUrls.size()) {
    if (mUrls.size() == 1) return;   // a single picture stays
    mImageIndex = 0;
  }
  const std::string url = mUrls[mImageIndex];
  if (const RemotePicture* known = mImages.TryGet(url)) return OnTexture(*known, mCurSelectedItemId);
  FetchPicture(url,
               [board = Weak<GameNoticeUILogic>(this), url, id = mCurSelectedItemId](const RemotePicture& picture) {
                 if (!board) return;
                 // Kept even if the player has moved on to another notice, so that coming back
                 // needs no second download.
                 board->mImages[url] = picture;
                 board->OnTexture(picture, id);
               });
}

void GameNoticeUILogic::OnTexture(const RemotePicture& picture, std::uint32_t noticeId) {
  // A picture that comes late for a notice no longer chosen must not replace the current one.
  if (noticeId != mCurSelectedItemId) return;
  // Wide pictures shrink to the width of the text, and small ones are not enlarged: 1000 x 500
  // over a text 800 wide gives 0.8, so 800 x 400. A width of 0 counts as 1 in the division.
  const float widest = mNoticeContent->width, fits = std::min(1.f, widest / float(std::max(picture.width, 1)));
  mNoticeTexture->path = picture.path;
  mNoticeTexture->width = float(picture.width) * fits;
  mNoticeTexture->height = float(picture.height) * fits;
  mNoticeTexture.SetActive(true);
  if (mImageIndex++ == 0) SetNoticeBoxColider();
}

void GameNoticeUILogic::OnUpdate() {
  Screen::OnUpdate();
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  // The time starts anew before the picture is there, so a slow download doesn't cause a request
  // in each frame.
  mUpdateTime = kSpacingTime;
  SetTexture();
}

// The picture, the text below it, and an area behind both by which they are dragged.
void GameNoticeUILogic::SetNoticeBoxColider() {
  constexpr float kGap = 15;
  const bool hasPicture = mNoticeTexture.IsActive();
  // A picture 400 high puts the text at -415. With a text 600 high the area is 1015 high and its
  // centre lies at -507.5, since everything hangs down from 0.
  const float below = hasPicture ? mNoticeTexture->height + kGap : 0;
  if (hasPicture) mNoticeTexture.Object().position.y = 0;
  mNoticeContent.Object().position.y = -below;
  mNoticeContent->overflow = Label::Overflow::ResizeHeight;
  // The text must be fitted to its height before that height is read below.
  mNoticeContent->Fit();
  const float height = below + mNoticeContent->height;
  if (const auto area = mNoticePanel->Get<BoxCollider>()) {
    area->size = {mNoticeContent->width, height, 0};
    area->center.y = -height / 2;
  }
}

// Where it leads

void GameNoticeUILogic::OnClickGotoButton() {
  // Goto is handed over as the animation's callback, and looks the notice up again by its id,
  // because the list may have changed.
  GameUtil::PlayAnimation(mGotoButton.Object().Get<SpriteAnimation>(), GameUtil::EAnimationType::Button_XiangBinSe,
                          {this, &GameNoticeUILogic::Goto});
}

void GameNoticeUILogic::Goto() {
  const auto notice = FindNotice(mCurSelectedItemId);
  if (!notice) return;
  // The number goes before the text: strGuideId is read only if GuideId is 0. A target that
  // QuickUI doesn't have leaves the board open.
  if (notice->GuideId > 0) {
    if (!QuickUI::HasQuickUI(int(notice->GuideId))) return;
    QuickUI::ShowQuickUI(int(notice->GuideId));
    return Close();
  }
  List<std::string> parts = Split(notice->strGuideId.Get(),
                                  ",");   // a panel and what it shall show, or a web page
  std::erase(parts, "");
  if (parts.empty()) return;
  // A single part of more than 5 characters is taken for a web page, a shorter one for a panel's
  // number. "12,3" opens panel 12 with "3" as its parameter.
  if (parts.size() == 1 && parts[0].size() > 5) {
    // The bar with the notice's title stays up with the web page until OnClickWebCloseButton hides
    // it.
    mTitleBar.SetActive(true);
    mAdName->text = notice->title;
    return QuickUI::ShowQuickUI(QuickUI_OpenURL, parts[0]);
  }
  const int panel = ParseOrZero(parts[0]);
  if (!QuickUI::HasQuickUI(panel)) return;
  QuickUI::ShowQuickUI(panel, parts.size() > 1 ? parts[1] : std::string());
  HideUI();   // it stays open behind the other screen, with its selection
}

void GameNoticeUILogic::OnClickWebCloseButton() { mTitleBar.SetActive(false); }
