// What a space of the board is, and what one may do there.
#pragma once
#include "core/callback.h"
#include "ui/framework/screen.h"

struct RichManGameWindowData {
  std::string Title, Describe, Notes, Sprite, OwnerCenter;
  std::string PlayerName;                  // whose it is
  std::string ScoreText, ScoreTextParam;   // what passing costs, and what was added
  int ScoreType = 0;                       // the currency of that
  std::int64_t PropertyRightTime = 0;      // seconds for which it is bought
  int GoldPrice = 0, GoldType = 0;         // what it costs, and in which currency; 0: nothing is for sale
  std::string BtnText1, BtnText2;          // the second may be missing
  Callback Click1, Click2, OnClose;
};

class RichManGameWindowUILogic : public Screen {
 public:
  static void ShowRichManGameWindow(const RichManGameWindowData& data);
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;

 private:
  void Answer(const Callback& click);
  void OnFirst() { Answer(data.Click1); }
  void OnSecond() { Answer(data.Click2); }
  RichManGameWindowData data;
  Child<Label> mProductionTitle{this, "ProductionTitle"}, mOwnerCenter{this, "OwnerCenter"}, mOwnerL{this, "OwnerL"},
      mDescribe{this, "Describe"}, mPropertyRight{this, "PropertyRight"}, mScore{this, "Score"},
      mScoreParam{this, "Score/Param1"}, mNotes{this, "Notes"}, mPrice{this, "Price"};
  Child<Texture> mScoreIcon{this, "ScoreSprite"}, mGoldIcon{this, "GoldIcon"};
  Node mPropertyRightBg{this, "PropertyRightBg"}, mOneBtn{this, "OneBtn"}, mTwnBtn{this, "TwnBtn"};
  Child<Sprite> mSprite{this, "UISprite"};
  Click mClose{this, "Close", &RichManGameWindowUILogic::OnClose},
      mBtn{this, "Btn", &RichManGameWindowUILogic::OnFirst, nullptr, "touziyinxiao008"},
      mBtn1{this, "Btn1", &RichManGameWindowUILogic::OnFirst, nullptr, "touziyinxiao008"},
      mBtn2{this, "Btn2", &RichManGameWindowUILogic::OnSecond, nullptr, "touziyinxiao008"};
};
