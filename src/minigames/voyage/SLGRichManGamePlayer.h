// A ship on the board: it hops from space to space to where the server says its player is.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "ui/framework/screen.h"

struct StdRichManBoxCard;

class SLGRichManGamePlayer : public GUIGridCell {
 public:
  using EWalkStatus = PROTO_SOCIAL_RICH_MAN::EWalkStatus;
  void Begin(const std::string& role);
  void Move(int lattice, EWalkStatus status);   // after the walks that are under way
  void ReloadDatas();                           // his face and name
  void ShowName(bool isOnTop);                  // of several on one space, only that of the one on top can be read
  void SelfInspectionIsActive();                // shown while its country is
  void UseCard(const StdRichManBoxCard& card);

  const std::string& PlayerId() const { return mPlayerId; }
  int PlayerIndex() const { return mPlayerIndex; }   // where it stands; 0: nowhere yet
  int Destination() const { return mTargets.empty() ? mHeading : mTargets.back().lattice; }
  bool IsMoveOk() const { return !mWalk || mWalk->IsOver(); }
  bool IsOwn() const;

 private:
  struct MoveStruct {
    int lattice = 0;
    EWalkStatus status{};
  };
  Routine Walk();
  void Stand(int lattice);
  glm::vec3 PlaceOn(int lattice) const;   // several ships on one space lie side by side

  Child<Texture> mFace{this, "."};
  Child<Label> mPlayerName{this, "PlayerName"};
  Node mPoint{this, "point"}, mBuff{this, "Buff"};
  std::string mPlayerId;
  int mPlayerIndex = 0, mHeading = 0;
  List<MoveStruct> mTargets;
  std::optional<Routine> mWalk;
};
