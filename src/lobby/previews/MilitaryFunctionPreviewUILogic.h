// Introduces a feature when the player first gets there: pages with a picture, a few words, and up to two frames round
// what they speak of. Opened with the feature's id.
#pragma once
#include "ui/framework/screen.h"

struct StdFuncitonPreview;

class MilitaryFunctionPreviewUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override { OnClickNextStepButton(); }   // the back key leafs too

 private:
  // A part of the picture that stays clear, in a frame that breathes.
  struct Highlight : GUIGridCell {
    bool Show(const std::string& place, const std::string& size, const std::string& picture);   // false: none is meant
    void Breathe(int wider);
    Node mWindow{this, "Window"};
    Child<Texture> mPicture{this, "Window/Picture"};
    Child<Sprite> mFrame{this, "Frame"};
    glm::vec2 mSize{0};
  };
  void OnClickNextStepButton();

  Child<Label> mTitle{this, "Title"}, mWords{this, "Label"};
  Child<Texture> mPicture{this, "Texture"};
  Node mMask{this, "Mask1"};
  Slot<Highlight> mHighlights[2]{{this, "Rectangle1"}, {this, "Rectangle2"}};
  Child<Label> mPage{this, "Page"};
  Click mNextButton{this, "NextButton", &MilitaryFunctionPreviewUILogic::OnClickNextStepButton};

  int mFeature = 0, mShowIndex = 0;
  List<Row<StdFuncitonPreview>> mPages;
  float mSeconds = 0;
};
