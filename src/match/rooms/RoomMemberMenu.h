// What can be done with a member of a room: `Slot<RoomMemberMenu> mMenu{this, "OperatingPanel"};`, fragment
// `RoomMemberMenu`. It goes by his role, so that nobody else is meant when members move up.
//   mMenu->Open(role, name, {{Localise("ID_Room_KickRoomButton"), isOwner, [=] { Kick(role); }}, …}, seat);
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class RoomMemberMenu : public GUIGridCell {
 public:
  struct Entry {
    std::string text;
    bool isAllowed = true;   // false: it isn't listed
    std::function<void()> action;
  };
  void Open(const std::string& roleId, const std::string& name, const List<Entry>& entries, const SceneObject& beside);
  void Close() { SetRootActive(false); }
  const std::string& RoleId() const { return mRoleId; }   // close it when he has left

 private:
  struct Item : GUIGridCell {
    void OnClick() { Owner<RoomMemberMenu>().OnChoice(Index()); }
    Click mButton{this, ".", &Item::OnClick};
  };
  void OnChoice(int index);
  std::string mRoleId;
  List<Entry> mEntries;

  Click mBeside{this, "Mask", &RoomMemberMenu::Close};
  Node mBoard{this, "Operating"};
  Child<Sprite> mGround{this, "BombBackground"};
  Child<Label> mName{this, "BombFriendName"};
  GUIGrid<Item> mItems{this, "Grid"};
};
