// What the player takes along into an e-sports battle, chosen from what the room lends. OK sends only a change.
#pragma once
#include "match/preparation/CompanionCards.h"
#include "ui/framework/screen.h"

class MatchSelect : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;   // the choice begins with what he has now

 protected:
  MatchSelect(const char* title) : mTitle{this, "PetGoOnShipTitle", title} {}
  virtual List<Companion> All() const = 0;
  virtual std::uint32_t Current() const = 0;   // 0: none yet
  virtual void Send(std::uint32_t chosen) const = 0;

 private:
  void OnClickGoOnBoardButton();
  Child<Label> mTitle;
  Slot<CompanionCards> mCards{this, "."};
  Click mGoOnBoardButton{this, "SureBtn", &MatchSelect::OnClickGoOnBoardButton, "ID_StdESportsLanguage_010"};
  Click mCloseButton{this, "CloseButton", &MatchSelect::Close};
};

struct MatchPetSelectUILogic : MatchSelect {
  MatchPetSelectUILogic() : MatchSelect("ID_StdESportsLanguage_006") {}
  List<Companion> All() const override;
  std::uint32_t Current() const override;
  void Send(std::uint32_t chosen) const override;
};
struct MatchCommanderSelectUILogic : MatchSelect {
  MatchCommanderSelectUILogic() : MatchSelect("ID_StdESportsLanguage_007") {}
  List<Companion> All() const override;
  std::uint32_t Current() const override;
  void Send(std::uint32_t chosen) const override;
};
struct MatchSpecialSelectUILogic : MatchSelect {   // devices
  MatchSpecialSelectUILogic() : MatchSelect("ID_StdESportsLanguage_009") {}
  List<Companion> All() const override;
  std::uint32_t Current() const override;
  void Send(std::uint32_t chosen) const override;
};
void CloseMatchSelects();   // nothing can be chosen any more
