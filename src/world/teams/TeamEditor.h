// What the cells of a team ask of the screen on which the player changes it. Those of a screen that isn't a TeamEditor
// only show.
#pragma once
#include <cstdint>

class TeamEditor {
 public:
  virtual bool MayChange() = 0;                               // no: the player is told why
  virtual std::uint32_t ShipAt(int place) = 0;                // 0: the place is empty
  virtual void Put(int place, std::uint32_t ship) = 0;        // 0: nobody
  virtual std::uint32_t Leader() = 0;                         // 0: nobody
  virtual void Lead(std::uint32_t commander) = 0;             // 0: nobody
  virtual int TeamLedBy(std::uint32_t commander) const = 0;   // the number of his team; below 0: none
  virtual void ChooseShip(int place) = 0;                     // opens a list
  virtual void ChooseCommander();                             // opens the list of commanders
  virtual void TeamChanged() = 0;                             // draw it anew

 protected:
  ~TeamEditor() = default;
};

// Saved teams: those of convoys and of the board of voyages, in Datas<WorldMapTeams>(). The one on screen is
// NowSLGTeamId.
class SavedTeamEditor : public TeamEditor {
 public:
  bool MayChange() override { return true; }
  std::uint32_t ShipAt(int place) override;
  void Put(int place, std::uint32_t ship) override;
  std::uint32_t Leader() override;
  void Lead(std::uint32_t commander) override;
  int TeamLedBy(std::uint32_t commander) const override;   // of the board of voyages alone, which has several teams
  void ChooseShip(int place) override;                     // a full team takes no further touch

  virtual int GetTeamType() const = 0;   // ETeamType

 protected:
  ~SavedTeamEditor() = default;
};
