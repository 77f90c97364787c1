// What the posts of a guild allow towards other members, and how many may hold one.
#pragma once

namespace PROTO_CLIENT_FLEET {
struct TMember;
}

bool MayExpel(const PROTO_CLIENT_FLEET::TMember& member);   // the player, this one
bool MayChangePost(const PROTO_CLIENT_FLEET::TMember& member);
bool MayHandOutGoods();
bool MayPayForRaids();   // with the guild's money

struct PostCount {
  int held = 0, most = 0;
};
PostCount GetPostCount(int job);   // EFleetJob
