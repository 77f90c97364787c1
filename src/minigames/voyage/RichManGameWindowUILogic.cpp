/*
 * Fills a window over the board from one data record: texts, owner, remaining time, price and one
 * or two buttons. Opening copies the record into the screen, and ReloadDatas writes the widgets
 * from that copy. A button runs the record's OnClose, then its own callback, and closes the
 * window; the close button runs OnClose alone.
 */
#include "minigames/voyage/RichManGameWindowUILogic.h"

#include "core/text/durations.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "ui/cells/prices.h"

const TemplateOf<RichManGameWindowUILogic> kTemplate{"RichManGameWindowFrame"};

void RichManGameWindowUILogic::ShowRichManGameWindow(const RichManGameWindowData& data) {
  Open<RichManGameWindowUILogic>(data);
}
void RichManGameWindowUILogic::OnOpen(const Any& param) {
  if (const auto* given = param.TryGet<RichManGameWindowData>()) data = *given;
}
void RichManGameWindowUILogic::ReloadDatas() {
  mProductionTitle->text = data.Title;
  mDescribe->text = data.Describe;
  mNotes->text = data.Notes;
  mOwnerCenter->text = data.OwnerCenter;
  mOwnerL->text = data.PlayerName.empty() ? "" : Localise("ID_RichManRoomMaster", data.PlayerName);
  mPropertyRightBg.SetActive(data.PropertyRightTime > 0);
  mPropertyRight.SetActive(data.PropertyRightTime > 0);
  mPropertyRight->text = Localise("ID_RichManRoom3", GameUtil::FormatTimerString(data.PropertyRightTime));
  mScore.SetActive(!data.ScoreText.empty());
  mScoreIcon.SetActive(!data.ScoreText.empty());
  GameUtil::SetCurrency(&*mScoreIcon, data.ScoreType);
  mScore->text = data.ScoreText;
  mScoreParam->text = data.ScoreTextParam;
  mGoldIcon.SetActive(data.GoldPrice > 0);
  mPrice.SetActive(data.GoldPrice > 0);
  GameUtil::SetCurrency(&*mGoldIcon, data.GoldType);
  mPrice->text = ToText(data.GoldPrice);
  NameCurrency(*mPrice, data.GoldType);
  mSprite->spriteName = data.Sprite;
  // An empty second text picks the layout with one button. mBtn and mBtn1 carry the same text and
  // both lead to Click1, so Click2 can be reached through mBtn2 alone.
  mOneBtn.SetActive(data.BtnText2.empty());
  mTwnBtn.SetActive(!data.BtnText2.empty());
  mBtn.SetText(data.BtnText1);
  mBtn1.SetText(data.BtnText1);
  mBtn2.SetText(data.BtnText2);
}

void RichManGameWindowUILogic::OnClose() {
  data.OnClose();
  Close();
}
void RichManGameWindowUILogic::Answer(const Callback& click) {   // he may be asked whether to pay: until then it stays
  // click refers into this screen's own data, so the record has to stay in place until the call
  // has returned: Close comes last.
  data.OnClose();
  click();
  Close();
}
