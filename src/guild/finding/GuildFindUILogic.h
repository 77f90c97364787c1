// For who has no guild: those that want or would take him, all of them by their ranking, or those of a name.
#pragma once
#include "guild/finding/guild_list.h"
#include "handlers/guild/guild.h"
#include "handlers/guild/guild_recruiting.h"
#include "handlers/player/role_queries.h"
#include "ui/lists/TabPage.h"
#include "ui/lists/UIListManager.h"

// A tab page that keeps three guild lists side by side and shows one of them as rows of cells.
// mStatus picks the list, ReloadDatas turns it into mRows, and mGuilds calls ShowGuild to fill a
// cell and AskForMore to get further pages. Because mRows is worked out beforehand, a change to
// mLists, mStatus or mIsFiltered is seen only after ReloadDatas. Answers reach the page through
// its WhileShown members, so it hears them while it is shown.
class GuildFindUILogic : public TabPage {
 public:
  GuildFindUILogic();
  ~GuildFindUILogic() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  int CountShown() const { return int(mRows.size()); }

 private:
  // The values index mLists, so they must run from 0 without gaps and match its size.
  enum E_UIShowStatus { ALL, Recommend, Find };
  struct FindGuildItem : GUIGridCell {
    // praise is the key of a text to localise; if it is empty, the cell goes by the guild's
    // ranking.
    void ReloadDatas(const PROTO_CLIENT_FLEET::TBaseInfoShow& guild, bool isInviting, const std::string& praise);
    void OnClickApply();
    Child<Texture> mArms{this, "Arms"};
    Child<Sprite> mRankBg{this, "RankBg"};
    Child<Label> mRankNumber{this, "RankNumber"}, mGuildName{this, "GuildName"}, mLevel{this, "Level"},
        mCapaion{this, "Capaion"}, mNumber{this, "Number"}, mCondition{this, "Condition"},
        mDeclaration{this, "Declaration"};
    Click mApplyButton{this, "ApplyButton", &FindGuildItem::OnClickApply, "ID_Guild_ApplyBtnText"};
    std::string mGuildId;
    // Kept with mGuildId for the click: it decides between accepting an invitation and applying.
    bool mIsInviting = false;
  };
  GuildList& Shown() { return mLists[mStatus]; }
  void ShowGuild(FindGuildItem& cell, int row);
  void AskForMore(int from);
  void Ask(E_UIShowStatus list);
  void UIShowStatusChange(E_UIShowStatus status);
  void OnReceiveGuildFindResult(const PROTO_CLIENT_FLEET::TSM_FIND_FLEET_RESULT& answer);
  void OnReceiveGuildRecommendResult(const PROTO_CLIENT_FLEET::TSM_FLEET_RECOMMEND_RESULT& answer);
  void OnRefused(std::uint32_t error);
  void OnReceiveGuildListResult(E_UIShowStatus list, const List<Ref<PROTO_CLIENT_FLEET::TBaseInfoShow>>& page);
  void OnSubmit();
  void OnClickFindButton();
  void OnClickFindCreateButton();
  void OnClickFindRecommendButton();
  void OnClickFiltrate();
  void OnClickAcceptInvite();

  Child<InputField> mFindInput{this, "FindInput", &GuildFindUILogic::OnSubmit};
  Click mFindButton{this, "FindButton", &GuildFindUILogic::OnClickFindButton, "ID_Guild_Find"};
  Click mFindRecommendButton{this, "FindRecommendButton", &GuildFindUILogic::OnClickFindRecommendButton};
  Click mFindCreateButton{this, "FindCreateButton", &GuildFindUILogic::OnClickFindCreateButton, "ID_Guild_CreateGuild"};
  Click mFiltrate{this, "Filtrate", &GuildFindUILogic::OnClickFiltrate};
  Node mFiltrateSprite{this, "FiltrateSprite"};
  Child<Label> mFriendNumber{this, "FriendNumber"};
  Node mFriendNumberIcon{this, "FriendNumberIcon"};
  // Both callbacks depend on the current rows, so Fill has to be called with the new size after
  // each rebuild of mRows.
  UIListManager<FindGuildItem> mGuilds{this, "GuildGrid", &GuildFindUILogic::ShowGuild, &GuildFindUILogic::AskForMore,
                                       "GuildItem"};
  Click mAcceptInvite{this, "AcceptInviteTop", &GuildFindUILogic::OnClickAcceptInvite};
  Node mAcceptsInvites{this, "AcceptInviteTop/Select"};
  WhileShown mListAnswers{this, &GuildFindUILogic::OnReceiveGuildFindResult, DelegateOnReceiveGuildFindResult};
  WhileShown mRecommendations{this, &GuildFindUILogic::OnReceiveGuildRecommendResult,
                              DelegateOnReceiveGuildRecommendResult};
  // Without it a refused page would leave isAsked set, and Ask would send nothing more for that
  // list.
  WhileShown mRefusals{this, &GuildFindUILogic::OnRefused, OnReceiveGuildRefusal};
  // Invitations and captains' names are read from the stores in ReloadDatas, so these events need
  // only rebuild the rows.
  WhileShown mInvitations{this,
                          &GuildFindUILogic::ReloadDatas,
                          DelegateOnReceiveFleetRecruitInviteList,
                          DelegateOnReceiveFleetRecruitMemberRefuse,
                          DelegateOnReceiveFleetRecruitChooseAccept,
                          OnReceiveQueryRoleInfoBat};

  // Each list keeps its guilds when the player switches, so coming back shows them at once.
  GuildList mLists[3];
  E_UIShowStatus mStatus = Recommend;
  List<E_UIShowStatus> mAsked;   // searches and pages of the ranking share their answer: it belongs to the first one
  List<Ref<PROTO_CLIENT_FLEET::TBaseInfoShow>> mRows;
  // It is 0 unless mStatus is Recommend. ShowGuild compares row numbers with it, so it must be set
  // anew whenever mRows is.
  int mInviting = 0;          // of them, the first ones
  bool mIsFiltered = false;   // only those who take everybody at once
};
