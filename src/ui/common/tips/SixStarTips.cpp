// Makes room for texts of any length.
#include "engine/widgets/interface.h"
#include "ui/common/six_star_tips.h"
#include "ui/common/tips/TipUILogic.h"
#include "ui/framework/touch.h"

constexpr float kPress = 0.1f;             // seconds
constexpr float kFrame = 98, kEdge = 20;   // height that title and foot take, and where they stand

namespace {
// The explanation of a skill, whose height follows its description. mAutoClose decides whether it
// goes with the finger or waits for the next touch.
class ShipUpgradeSkillTipsUILogic : public AnyTip {
 public:
  ShipUpgradeSkillTipsUILogic() : AnyTip("Sprite") {}
  void Show(const SkillTipData& data, Weak<SceneObject> owner) {
    // Copied, because the tip appears only after kPress, when the caller's data may be gone.
    mData = data;
    ShowAfter(kPress, owner, data.mType);
  }
  void LoadResource() override {
    // Once only, or each load would add another click callback to the ground.
    if (IsInitUI()) return;
    AnyTip::LoadResource();
    AddClickCallback(mBg, {this, &ShipUpgradeSkillTipsUILogic::OnClickMask}, false);
  }
  void ReloadDatas() override {
    const DesignSize screen = InterfaceSize();
    mTitle->text = mData.Title;
    mDesc->text = mData.Desc;
    mUnlock->text = mData.UnlockDes;
    mDesc->overflow = Label::Overflow::ResizeHeight;
    mDesc->Fit();
    // The description must be fitted first, as its height counts here: 100 gives 198, and title
    // and foot then stand at 79 and -79 from the middle. A very long text stops at the height of
    // the screen.
    mBg->height = std::min(mDesc->height + kFrame, float(screen.height));
    mTitle.Object().position.y = mBg->height / 2 - kEdge;
    mUnlock.Object().position.y = kEdge - mBg->height / 2;
    // Twice the screen, since the tip may stand far from the middle: even with its centre on an
    // edge, the collider still reaches the opposite edge.
    mBg.Object().GetOrAdd<BoxCollider>().size = {2 * screen.width, 2 * screen.height, 0};   // any touch closes it
  }

 private:
  void OnRelease() override {
    if (mData.mAutoClose) HideUI();
  }
  // True also lets the tip appear when the finger was lifted before kPress was over.
  bool Stays() const override { return !mData.mAutoClose; }
  void OnClickMask() { HideUI(); }
  Child<Label> mTitle{this, "SkillName"}, mDesc{this, "SkillDes"}, mUnlock{this, "TipsTitle"};
  SkillTipData mData;
};
const TemplateOf<ShipUpgradeSkillTipsUILogic> kSkillTip{"SixStarShipSkillTipFrame"};

// The explanation of a part, one grid row for each line. It keeps what AnyTip does on release, so
// it goes with the finger.
class ShipUpgradePartTipsUILogic : public AnyTip {
 public:
  ShipUpgradePartTipsUILogic() : AnyTip("Sprite") {}
  void Show(const PartTipsData& data, Weak<SceneObject> owner) {
    mData = data;
    ShowAfter(kPress, owner, data.mType);
  }
  void ReloadDatas() override {
    constexpr float kLine = 30, kRest = 90;
    mTitle->text = mData.Title;
    mUnlock->text = mData.UnlockDes;
    mLines.Fill(mData.Desc.size(), [&](PartTipItem& cell, int i) {
      cell.mLabel->text = mData.Desc[i].text;
      // Cells may be used again for other lines, so the icon is switched both ways.
      cell.mIcon.SetActive(!mData.Desc[i].icon.empty());
      cell.mIcon->spriteName = mData.Desc[i].icon;
    });
    // Counted from the lines, not measured: three give 3 * 30 + 90 = 180. A text that wraps
    // wouldn't add to it.
    mBg->height = float(mData.Desc.size()) * kLine + kRest;
    mTitle.Object().position.y = mBg->height / 2 - kEdge;
    mUnlock.Object().position.y = kEdge - mBg->height / 2;
  }

 private:
  struct PartTipItem : GUIGridCell {
    Child<Sprite> mIcon{this, "Icon"};
    Child<Label> mLabel{this, "Label"};
  };
  Child<Label> mTitle{this, "SkillName"}, mUnlock{this, "TipsTitle"};
  GUIGrid<PartTipItem> mLines{this, "Grid", "Item"};
  PartTipsData mData;
};
}   // namespace
const TemplateOf<ShipUpgradePartTipsUILogic> kPartTip{"SixStarShipPartTipFrame"};

void ShowSixStarShipSkillTip(const SkillTipData& data, Weak<SceneObject> owner) {
  GetUI<ShipUpgradeSkillTipsUILogic>().Show(data, owner);
}
void ShowSixStarShipPartTip(const PartTipsData& data, Weak<SceneObject> owner) {
  GetUI<ShipUpgradePartTipsUILogic>().Show(data, owner);
}
