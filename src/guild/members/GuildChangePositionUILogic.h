// Gives a member another post.
#pragma once
#include "guild/GuildDialog.h"

// A dialog that holds one member's role id and one chosen post. A touched slot reports the post it
// shows, not its place in the row of slots. Touching only changes the choice; the OK button sends
// it.
class GuildChangePositionUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;   // the member's role id
  void ReloadDatas() override;

 private:
  struct Position : GUIGridCell {
    void Show(int job);
    void OnClickPosition() { Owner<GuildChangePositionUILogic>().OnClickPosition(mJob); }
    Click mTouch{this, ".", &Position::OnClickPosition};
    Child<Label> mNameLabel{this, "NameLabel"}, mNumLabel{this, "NumLabel"};
    Node mCheckmark{this, "Chosen"};
    // The post this slot stands for now, written by Show; it can differ from the slot's place, as
    // one slot changes its post with the member.
    int mJob = 0;
  };
  void OnClickPosition(int job);
  void OnClickOKButton();

  Child<Label> mTitleLabel{this, "TitleLabel"};
  Slot<Position> mPositions[7]{{this, "Position1"}, {this, "Position2"}, {this, "Position3"}, {this, "Position4"},
                               {this, "Position5"}, {this, "Position6"}, {this, "Position7"}};
  Click mOKButton{this, "OKButton", &GuildChangePositionUILogic::OnClickOKButton, "ID_OK"};
  Click mCloseButton{this, "CloseButton", &GuildChangePositionUILogic::OnClose};
  std::string mRoleId;
  int mChosen = 0;   // EFleetJob
};
