// The player puts the controls of the battle's screen where he likes them: one finger drags, two change the size, as
// the wheel does. Each type of ship has a layout of its own.
#pragma once
#include "battle/hud/HudParking.h"
#include "ui/framework/screen.h"

struct StdFightUILayout;

class ArenaLayoutController : public Screen {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnUpdate() override;
  void OnClose() override {}   // the back key would lose too much

  void ChangeLayoutShipType(int shipType);
  void ChangeLayoutBattleType(bool isDiamondBattle);

 private:
  struct ArenaLayoutBattleSkillButton : GUIGridCell {   // stands for one of the skill bar
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mSkillName{this, "Name"};
  };
  void InitControls();
  void InitPlaceholders();
  void InitChoices();

  // What stands where
  void ShowLayout();   // the player's, or else the usual one
  void ResetLayout();
  void RecommandLayout();
  void ShowForShipAndBattle();

  // Touches
  void OnPressUIElementZoom(SceneObject& node, bool pressed);
  void OnDragUIElement(SceneObject& node, glm::vec2 by);
  void OnScrollUIElement(SceneObject& node, float steps);
  void Select(SceneObject& node);
  void MoveBy(glm::vec2 way);
  void Pinch(glm::vec2 finger, float span);
  void ScaleTo(glm::vec3 scale);

  void AskAndThen(const char* question, Callback action);
  void IfUnchanged(Callback action);   // or when the player doesn't mind
  void OnShipTypeChosen();
  void OnBattleTypeChosen();
  void OnClickClose();
  void OnClickRecommend();
  void OnClickReset();
  void OnClickSave();
  void OnClickHelp();
  void SaveLayout();

  Node mControls{this, "Controls"};
  Child<Sprite> mFrame{this, "SelectFrame"};
  Click mLayoutCloseButton{this, "LayoutCloseButton", &ArenaLayoutController::OnClickClose, "ID_Layout_Close"};
  Click mLayoutRecomButton{this, "LayoutRecomButton", &ArenaLayoutController::OnClickRecommend, "ID_Layout_Recommand"};
  Click mLayoutSaveButton{this, "LayoutSaveButton", &ArenaLayoutController::OnClickSave, "ID_Layout_Save"};
  Click mLayoutResetButton{this, "LayoutResetButton", &ArenaLayoutController::OnClickReset, "ID_Shop_VIPReset"};
  Click mLayoutHelpButton{this, "LayoutHelpButton", &ArenaLayoutController::OnClickHelp};
  Child<PopupList> mShipTypes{this, "LayoutShipButton", &ArenaLayoutController::OnShipTypeChosen};
  Child<PopupList> mBattleTypes{this, "LayoutBattleButton", &ArenaLayoutController::OnBattleTypeChosen};
  Dict<std::string, std::unique_ptr<ArenaLayoutBattleSkillButton>> mUiFireDic;

  int mShipType = 1;
  bool mIsDiamondBattle = false, mLayoutChange = false;
  HudParking mBattle;   // the battle's own controls, while this covers them

  Weak<SceneObject> mSelectUI, mScaleUI;   // chosen last; what of it is scaled
  Row<StdFightUILayout> mLayout;
  bool mIsHeld = false;
  int mFingers = 0;   // that were down in the last frame
  glm::vec2 touchPos1{0};
  float mSpan = 0;   // between two fingers when the second one came
  glm::vec3 zoomBegin{1};
};
