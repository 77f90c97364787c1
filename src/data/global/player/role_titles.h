// Titles that the player owns or may get; one of them is worn. Each adds to the ships' properties.
#pragma once
#include "data/global/store.h"

class AProperty;
struct StdRoleTitle;
struct StdRoleTitleType;
namespace PROTO_ROLETITLE {
struct RoleTitleInfo;
struct TitleCondion;
}

inline namespace GlobalDatas {
struct RoleTitles : Facet {
  using Title = PROTO_ROLETITLE::RoleTitleInfo;

  List<Ref<Title>> mRoleTitleInfos;                              // owned, in the server's order
  std::uint32_t mQuipedTitleID = 0;                              // the worn one, of StdRoleTitle; 0: none
  std::uint32_t mRoleTitleSortType = 0;                          // chosen on the screen of titles; 0: all types
  List<Ref<PROTO_ROLETITLE::TitleCondion>> RoleTitleCondition;   // how far the player is

  void AddRoleTitle(const Ref<Title>& data) { mRoleTitleInfos.push_back(data); }
  void DelRoleTitle(const std::string& id);
  void UpdateRoleTitle(const Ref<Title>& data);

  bool HaveGetRoleTitle(std::uint32_t stdId) const;
  std::uint32_t LookOf(std::uint32_t stdId) const;   // another title's, where it was changed to one that the rules know
  Ref<PROTO_ROLETITLE::TitleCondion> GetRoleTitleCondition(int titleId) const;
  Ref<Title> GetRoleTitleData(std::uint32_t stdid) const;     // of all
  Ref<Title> GetRoleTitleData(const std::string& id) const;   // of those owned

  List<Ref<Title>> RoleTitleAllInfos() const;                   // owned, then the feature titles that aren't
  List<Ref<Title>> GetRleiTitleSortList(int titletype) const;   // the worn one first; 0: all types
  // The title itself, then those that it may become. Empty rows fill it up to five.
  List<Row<StdRoleTitle>> GetCanChangeTitles(std::uint32_t titleId) const;
};

List<Row<StdRoleTitle>> GetFeatureRoleTitle();         // that everyone sees
List<Row<StdRoleTitleType>> mRoleTitleSortDatas();     // what the screen of titles may be sorted by
Ref<AProperty> GetRoleTitlePropData(int stdTitleID);   // in the order of display; none for an unknown title
}

bool HasTitleToWear();     // and wears none
bool HasFrameToWear();     // likewise, once his rank allows frames
bool HasRoleTitleNews();   // any of both: for the lobby's button
